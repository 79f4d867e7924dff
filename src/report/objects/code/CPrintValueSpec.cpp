#include "report/objects/code/CPrintValueSpec.h"

#include "report/definitions/expressions/CDefinitionSource.h"

void CPrintValueText::SetText(const QCString& source, CPrintDocumentFile* sourceDocument, int sourceLine)
{
    document = sourceDocument;
    line = CDefinitionSource(sourceDocument, nullptr, sourceLine).line;
    state = State::Text;
    text = source;
    expression = nullptr;
}

void CPrintValueText::Compile(CPrintObject* object)
{
    if (state != State::Text)
        return;
    expression = text.isEmpty() ? nullptr : CDefinitionSource(document, object, line).Compile(text);
    state = expression ? State::Expression : State::NotGiven;
}

void CPrintIntSpec::Compile(CPrintObject* object)
{
    if (state != State::Text)
        return;
    bool isNumber = false;
    const int number = text.toInt(&isNumber);
    if (isNumber)
        SetConstant(number);
    else
        CPrintValueText::Compile(object);
}

int CPrintIntSpec::Get(CPrintObject* object)
{
    Compile(object);
    return CPrintValueSpec::Get(object);
}
