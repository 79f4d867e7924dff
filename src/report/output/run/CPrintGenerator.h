#pragma once

#include "report/output/listeners/CPrintListenerList.h"

#include <memory>

class CPrintBaseDocument;
class CPrintObjects;

// Makes the root of a report and loads the definition that the user chooses into it. An application derives from it to
// supply the catalogue and the owner document. These must outlive the root, so the subclass's destructor calls
// DeleteRoot first. It is used on the GUI thread.
class CPrintGenerator
{
public:
    CPrintGenerator();
    virtual ~CPrintGenerator();

    // A definition with the preset title is taken without asking, if it needs no further wizard page. Returns false,
    // and leaves no root, when nothing was chosen or loading failed.
    [[nodiscard]] bool LoadDocument(const QString& presetTitle = {});
    CPrintObjects* GetRoot() const { return m_root.get(); }

    // Sets the name of every root that is made from now on. The name is also the path of the wizard's log file.
    void SetDocumentName(const QString& name) { m_documentName = name; }
    // These listeners are added to every root that is made from now on.
    CPrintListenerList& GetListeners() { return m_listeners; }

protected:
    // Adds the catalogue documents to a new root.
    virtual void LoadCatalogue(CPrintObjects&) {}
    // True when the root may ask the user questions.
    virtual bool IsInteractive() const { return false; }
    virtual int GetLoadFlags() const { return 0; }
    virtual CPrintBaseDocument* GetDocument() const { return nullptr; }

    void DeleteRoot();

private:
    std::unique_ptr<CPrintObjects> m_root;
    QCString m_documentName;
    CPrintListenerList m_listeners;
};
