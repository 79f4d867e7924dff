#pragma once

#include "base/strings/QCString.h"
#include "expression/nodes/CExpression.h"

class CPrintBaseDocument;
class CPrintDocDefinition;
class CPrintDocumentFile;
class CPrintObjects;
struct CDefinitionSource;

// A source of report definitions: it offers them to the wizard and builds the print objects of
// the chosen one. This one has none. GUI thread.
class CPrintDocument
{
public:
    // The owner may be null. It outlives the document, which gives it its former name back.
    explicit CPrintDocument(CPrintBaseDocument* owner = nullptr);
    virtual ~CPrintDocument();
    Q_DISABLE_COPY(CPrintDocument)

    CPrintBaseDocument* GetOwner() const { return m_owner; }
    const QCString& GetName() const { return m_name; }
    // Names the owner too.
    void SetName(const QString& name);

    // Definitions and pages for the root's wizard.
    virtual void AddWizardPages(CPrintObjects&) {}
    // False when nothing could be built; the document has told the user why.
    [[nodiscard]] virtual bool Load(CPrintObjects&, CPrintDocDefinition&, int /*argument*/) { return false; }
    virtual CExpressionHolder CreateExpression(const ZnChar** /*position*/, CDefinitionSource&) { return {}; }

    virtual QCString GetDefaultFileName() const { return {}; }
    virtual QCString GetFileName() const { return {}; }
    virtual QCString GetFilePath() const { return {}; }
    virtual CPrintDocumentFile* AsFileDocument() { return nullptr; }

private:
    CPrintBaseDocument* const m_owner;
    const QCString m_ownerName;
    QCString m_name;
};
