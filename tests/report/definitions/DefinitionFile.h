#pragma once

#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/output/run/CPrintObjects.h"

#include <QTemporaryDir>

// A definition file that is read by a plain CPrintDocumentFile. Its errors are collected instead of shown.
class DefinitionFile
{
public:
    explicit DefinitionFile(const QString& text);
    // Returns a whole file in which the definition is the first entry and begins on line 1; the catalogue follows it.
    static QString WithCatalogue(const QString& definition, const QString& moreCatalogue = {});

    CPrintDocumentFile& Document() { return *m_document; }
    CPrintDocDefinition& Entry(std::size_t index = 0) { return *m_document->GetDefinitions().at(index); }
    QString Path() const { return m_folder.filePath(QStringLiteral("Reports.txt")); }

    // Loads the first entry into a new root.
    CPrintObjects& Load();
    CPrintObject& Object(const QString& name) { return *m_document->FindVariableContext(name); }
    template<class Item> Item& TopItem(std::size_t index = 0)
    {
        return dynamic_cast<Item&>(*m_document->GetTopItems().at(index));
    }

    // Returns the errors with their lines, as in "3: Proc X not found | 7: ".
    QString Messages() const;
    std::vector<CDefinitionError> errors;
    // True when the last Load succeeded.
    bool isLoaded = false;

private:
    const QTemporaryDir m_folder;
    std::unique_ptr<CPrintDocumentFile> m_document;
    std::unique_ptr<CPrintObjects> m_root;
};
