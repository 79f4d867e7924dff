#pragma once

#include "expression/parser/CExpressionBasicParse.h"
#include "report/definitions/expressions/CDefinitionSource.h"

class CPrintExpressionFieldLink;
class CPrintObjects;

// Names the print object in which a name is looked up, as for the name behind "Object(Name).".
class CPrintExpressionParseEnvironment : public CExpressionParseEnvironment
{
public:
    CPrintExpressionParseEnvironment(CPrintObject* object, CPrintDocumentFile* document)
        : object(object), document(document)
    {
    }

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
    // A parser flag in addition to those of the base class. It is set when the context has the flag WithoutObjects.
    static constexpr int NeedsNoCurrentObject = 1;

    // Without a context, names that need a document or an object find nothing.
    CPrintExpressionParse() = default;
    // The context outlives the parser.
    explicit CPrintExpressionParse(CDefinitionSource& context) : m_context(&context) {}

    // Parses the expression at the position and moves the position behind it. Returns null after an error, which is
    // reported to the document. Sets NamesUnknownObject in the context when the text names an unknown object.
    CExpressionHolder ParseText(const ZnChar** position);

    virtual void SetContext(CDefinitionSource& context) { m_context = &context; }

    // Returns the environment's print object, or else the context's; may be null.
    CPrintObject* GetEnvironmentObject(const CExpressionParseEnvironment* environment = nullptr) const;
    CPrintObjects* GetRootObject() const;
    CPrintDocumentFile* GetDocument() const { return m_context ? m_context->document : nullptr; }
    int GetLine() const { return m_context ? m_context->line : CDefinitionSource::NoLine; }
    CDefinitionSource::Mode GetMode() const { return m_context ? m_context->mode : CDefinitionSource::Property; }

    // Reads the next word or punctuation mark; empty at the end of the text. A quote counts as a mark, so a quoted text
    // is never taken for a name.
    static QCString ReadWord(const ZnChar** position);
    // If the next word is the given one, moves the position behind it and returns true.
    static bool TakeWord(const ZnChar** position, const ZnChar* word);

protected:
    CExpressionHolder ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment) override;
    // For both, the position stands behind the ".".
    virtual CExpressionHolder ParseObjectMember(const ZnChar** position, const CExpressionHolder& object);
    virtual CExpressionHolder ParseFieldMember(const ZnChar** position,
        const CReferencePtr<CPrintExpressionFieldLink>& field);

    // True when the result will be thrown away. No links or relations are made then, and names may be unknown.
    bool IsOnlyChecking() const;
    // Is called for the name of an object that the text needs and that doesn't exist yet. A condition is parsed again
    // when the object is there; if that never happens, the name is reported.
    void AwaitObject(const QCString& name);

    void IgnoreText(const QCString& text) override { ReportError(text); }
    // Reports the error at the context's line. Without a document it is dropped.
    void ReportError(const QCString& text);

private:
    // Each of these begins behind its keyword. The owner is the print object in which names are looked up.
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
    // Parses a name that the document adds, or a field of one of its plug-ins with its [key].
    CExpressionHolder ParseDocumentName(const ZnChar** position);
    // Parses the name behind "Object(Name).". The object is null when it isn't defined yet.
    CExpressionHolder ParseNameInObject(const ZnChar** at, CPrintObject* object);
    // Parses a single name or literal that is part of another name, such as the argument of IsFirst.
    CExpressionHolder ParseTerm(const ZnChar** position, const CExpressionParseEnvironment* environment);

    CDefinitionSource* m_context = nullptr;
    int m_termDepth = 0;
};
