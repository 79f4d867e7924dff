#pragma once

#include "expression/nodes/CExpression.h"

class CPrintDocumentFile;
class CPrintObject;

// Where an expression of a definition stands: its document and line, and the print object
// whose names it sees. A value; it owns neither document nor object.
struct CDefinitionSource
{
    static constexpr int NoLine = -1;

    // What the expression is used for. A relation that parsing creates takes this number as its mode.
    enum Mode : int {
        Property = 1,
        Delayed = 2,
        Condition = 3,
        Declaration = 4,
        SortOrder = 5,
        // A condition that is compiled on first use.
        LateCondition = 6,
        // Errors are reported, the result is thrown away.
        SyntaxCheck = 9,
    };
    enum Flag : unsigned {
        // Only white space may follow the expression, up to the end of the text or a ';'.
        WholeText = 1,
        // The expression is only checked and skipped, so names of data need no current object.
        WithoutObjects = 2,
        // Set by parsing: the text names a print object that isn't defined yet.
        NamesUnknownObject = 4,
    };

    CDefinitionSource() = default;
    // With NoLine, the source takes the line that the document's reader stands on.
    explicit CDefinitionSource(CPrintDocumentFile* document, CPrintObject* object = nullptr, int line = NoLine,
        Mode mode = Property, unsigned flags = WholeText);

    // Both set the document. Init always takes the reader's current line; SetDocument does so only when no line is set.
    void SetDocument(CPrintDocumentFile* newDocument);
    void Init(CPrintDocumentFile* newDocument);

    // Compiles the text with the document's CreateExpression. Returns null without a document, and for an invalid
    // expression, which the document reports.
    CExpressionHolder Compile(const QCString& text) const;
    // Compiles the expression at the position, and moves the position behind it.
    CExpressionHolder Compile(const ZnChar** position) const;
    // Compiles a text that was stored with this source, for the object of the context. Errors name this source's line.
    CExpressionHolder CompileFor(const CDefinitionSource& context, const QCString& text) const;

    CPrintDocumentFile* document = nullptr;
    // Null while the properties are read, because the print object doesn't exist yet.
    CPrintObject* object = nullptr;
    int line = NoLine;
    Mode mode = Property;
    unsigned flags = WholeText;
};
