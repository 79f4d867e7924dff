#pragma once

#include "expression/parser/CExpressionBasicParse.h"
#include "report/definitions/expressions/CDefinitionSource.h"

class CPrintExpressionFieldLink;
class CPrintObjects;

// The print object in whose place a name is looked up, as behind "Object(Name).".
class CPrintExpressionParseEnvironment : public CExpressionParseEnvironment
{
public:
    CPrintExpressionParseEnvironment(CPrintObject* object, CPrintDocumentFile* document) : object(object), document(document) {}

    bool HasObject() const override { return object != nullptr; }

    CPrintObject* object;
    CPrintDocumentFile* document;
};

// Reads the expressions of a report definition. Beside the language's own names it knows
//   Page.Number, Page.Count, PageColumn.Number, Document.Date, Collection.Index, Collection.FullIndex
//   This and Object(Name), with .Empty, .IsPrinted, .IsItsFirstPage, .PageNumber, .ColumnIndex or a variable
//   Field(Name), Field(Name).Value, &Variable; of the document
//   IsFirst(), IsLast(), RemoveDuplicates(), the variables of print objects and the fields of plug-ins
// A parser lives for one expression. A host adds names by overriding ParseIdentifier: first
// its own, then the inherited.
class CPrintExpressionParse : public CExpressionBasicParse
{
public:
    // A parser flag beside those of the base: the context's WithoutObjects.
    static constexpr int NeedsNoCurrentObject = 1;

    // Without a context, names that need a document or an object find nothing.
    CPrintExpressionParse() = default;
    // The context outlives the parser.
    explicit CPrintExpressionParse(CDefinitionSource& context) : m_context(&context) {}

    // The expression at the position, which moves behind it; null after an error, which the
    // document's reader reports. Tells the context when the text names an unknown object.
    CExpressionHolder ParseText(const ZnChar** position);

    virtual void SetContext(CDefinitionSource& context) { m_context = &context; }

    // The environment's print object, else the context's.
    CPrintObject* GetEnvironmentObject(const CExpressionParseEnvironment* environment = nullptr) const;
    CPrintObjects* GetRootObject() const;
    CPrintDocumentFile* GetDocument() const { return m_context ? m_context->document : nullptr; }
    int GetLine() const { return m_context ? m_context->line : CDefinitionSource::NoLine; }
    CDefinitionSource::Mode GetMode() const { return m_context ? m_context->mode : CDefinitionSource::Property; }

    // The next word or mark; empty at the end of the text. A quote is a mark: a quoted text
    // is never a name.
    static QCString ReadWord(const ZnChar** position);
    // Moves over the next word when it is that one.
    static bool TakeWord(const ZnChar** position, const ZnChar* word);

protected:
    CExpressionHolder ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment) override;
    // The position stands behind the ".".
    virtual CExpressionHolder ParseObjectMember(const ZnChar** position, const CExpressionHolder& object);
    virtual CExpressionHolder ParseFieldMember(const ZnChar** position, const CReferencePtr<CPrintExpressionFieldLink>& field);

    void IgnoreText(const QCString& text) override { ReportError(text); }
    // At the context's line; dropped without a document.
    void ReportError(const QCString& text);

private:
    // Each begins behind its keyword. The owner is the object in scope.
    CExpressionHolder ParsePage(const ZnChar** at, CPrintObject* owner);
    CExpressionHolder ParsePageColumn(const ZnChar** at, CPrintObject* owner);
    CExpressionHolder ParseDocument(const ZnChar** at, CPrintObject* owner);
    CExpressionHolder ParseCollection(const ZnChar** at, CPrintObject* owner);
    CExpressionHolder ParseNamedObject(const ZnChar** at, CPrintObject* owner);
    CExpressionHolder ParseThis(const ZnChar** at, CPrintObject* owner);
    CExpressionHolder ParseField(const ZnChar** at, CPrintObject* owner);
    CExpressionHolder ParseDocumentVariable(const ZnChar** at, CPrintObject* owner);

    CExpressionHolder ParsePrintFunction(const ZnChar** position, CPrintObject* owner);
    CExpressionHolder ParseObjectVariable(const ZnChar** position, CPrintObject* owner);
    // The document's own names, and the fields of its plug-ins with their [key].
    CExpressionHolder ParseDocumentName(const ZnChar** position);
    // Behind "Object(Name)."; the object is null when it isn't defined yet.
    CExpressionHolder ParseNameInObject(const ZnChar** at, CPrintObject* object);
    // A single name or literal, read as a part of another name.
    CExpressionHolder ParseTerm(const ZnChar** position, const CExpressionParseEnvironment* environment);

    // The result will be thrown away: nothing is linked or related, and names may be unknown.
    bool IsOnlyChecking() const;

    CDefinitionSource* m_context = nullptr;
    int m_termDepth = 0;
};
