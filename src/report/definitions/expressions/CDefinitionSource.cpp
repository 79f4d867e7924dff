#include "report/definitions/expressions/CDefinitionSource.h"

#include "report/definitions/document/CPrintDocumentFile.h"

CDefinitionSource::CDefinitionSource(CPrintDocumentFile* document, CPrintObject* object, int line, Mode mode,
    unsigned flags)
    : object(object), line(line), mode(mode), flags(flags)
{
    SetDocument(document);
}

void CDefinitionSource::SetDocument(CPrintDocumentFile* newDocument)
{
    document = newDocument;
    if (document && line == NoLine)
        line = document->GetCurrentLine();
}

void CDefinitionSource::Init(CPrintDocumentFile* newDocument)
{
    line = NoLine;
    SetDocument(newDocument);
}

CExpressionHolder CDefinitionSource::Compile(const QCString& text) const
{
    const ZnChar* position = text.GetWideBuffer();
    return Compile(&position);
}

CExpressionHolder CDefinitionSource::Compile(const ZnChar** position) const
{
    CDefinitionSource context = *this;
    return document ? document->CreateExpression(position, context) : nullptr;
}

CExpressionHolder CDefinitionSource::CompileFor(const CDefinitionSource& context, const QCString& text) const
{
    const CDefinitionSource joined(context.document ? context.document : document, context.object,
        line == NoLine ? context.line : line);
    return joined.Compile(text);
}
