#pragma once

#include "report/definitions/document/CPrintDocumentFile.h"

class CPrintCell;

// A definition document that knows tables: the kinds Grid, Column, Header, Footer, Cell,
// CellVariant, CellProperty and Block, their properties, and Grid.Column and Grid.Row in
// expressions. Threads and ownership are those of the base.
class CPrintDocumentGrid : public CPrintDocumentFile
{
public:
    class CPrintGrid;
    class CColumn;
    class CBlock;
    class CCell;
    class CColumnHeader;
    class CCellVariant;
    class CCellProperty;

    // What the property LinkParams says.
    struct CCellLink
    {
        QCString name;
        int parameter = 0;
        int line = -1;
    };

    using CPrintDocumentFile::CPrintDocumentFile;

    void InitKeywordTables() override;
    [[nodiscard]] bool Load(CPrintObjects& root, CPrintDocDefinition& entry, int argument) override;
    CExpressionHolder CreateExpression(const ZnChar** position, CDefinitionSource& source) override;

    // Links the cell to the named object: at once, or at the end of Load if the name isn't known yet.
    void LinkCell(CPrintCell& cell, const CCellLink& link);

private:
    struct PendingLink
    {
        CPrintCell* cell;
        CCellLink link;
    };

    bool TryLink(CPrintCell& cell, const CCellLink& link) const;

    std::vector<PendingLink> m_pendingLinks;
};
