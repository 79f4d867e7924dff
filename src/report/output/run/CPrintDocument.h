#pragma once

#include "base/strings/QCString.h"
#include "expression/nodes/CExpression.h"

class CPrintBaseDocument;
class CPrintDocDefinition;
class CPrintDocumentFile;
class CPrintObjects;
struct CDefinitionSource;

// A source of report definitions: it offers them to the wizard and builds the print objects of the chosen one. This
// base class has no definitions. It is used on the GUI thread.
class CPrintDocument
{
public:
    // The owner may be null, and must outlive the document. The destructor restores the owner's former name.
    explicit CPrintDocument(CPrintBaseDocument* owner = nullptr);
    virtual ~CPrintDocument();
    Q_DISABLE_COPY(CPrintDocument)

    CPrintBaseDocument* GetOwner() const { return m_owner; }
    const QCString& GetName() const { return m_name; }
    // Also sets the owner's name.
    void SetName(const QString& name);

    // Adds the document's definitions, and any pages of its own, to the root's wizard.
    virtual void AddWizardPages(CPrintObjects&) {}
    // Returns false when nothing could be built; the document has then told the user why.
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
