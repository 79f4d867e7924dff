#pragma once

#include "expression/nodes/CExpression.h"

class CPrintDocumentFile;
class CPrintObject;

// Where an expression of a definition stands: its document and line, and the print object
// whose names it sees. A value; it owns neither document nor object.
struct CDefinitionSource
{
    static constexpr int NoLine = -1;

    // What the expression is for. Relations that parsing creates take the number as their mode.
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
        // The expression is only read over: names of data need no current object.
        WithoutObjects = 2,
        // Set by parsing: the text names a print object that isn't defined yet.
        NamesUnknownObject = 4,
    };

    CDefinitionSource() = default;
    // Without a line it takes the one that the document's reader stands on.
    explicit CDefinitionSource(CPrintDocumentFile* document, CPrintObject* object = nullptr, int line = NoLine, Mode mode = Property,
        unsigned flags = WholeText);

    // Both take the reader's current line: SetDocument when there is none yet, Init always.
    void SetDocument(CPrintDocumentFile* newDocument);
    void Init(CPrintDocumentFile* newDocument);

    // Through the document's CreateExpression. Null without a document, and for a text that
    // is no expression, which the document reports.
    CExpressionHolder Compile(const QCString& text) const;
    // The position moves behind the expression.
    CExpressionHolder Compile(const ZnChar** position) const;
    // A text that was kept with this source, now for the object of the context. Errors name
    // the line where the text stands.
    CExpressionHolder CompileFor(const CDefinitionSource& context, const QCString& text) const;

    CPrintDocumentFile* document = nullptr;
    // Null while properties are read.
    CPrintObject* object = nullptr;
    int line = NoLine;
    Mode mode = Property;
    unsigned flags = WholeText;
};
