#pragma once

#include "report/output/listeners/CPrintListenerList.h"

#include <memory>

class CPrintBaseDocument;
class CPrintObjects;

// Makes a report root and loads it with the definition that the user chooses. An application
// derives from it and brings catalogue and owner document. Those must outlive the root: its
// destructor begins with DeleteRoot. GUI thread.
class CPrintGenerator
{
public:
    CPrintGenerator();
    virtual ~CPrintGenerator();

    // A definition with the preset title is taken without asking, if it needs no further page.
    // False, and no root, when nothing was chosen or loading failed.
    [[nodiscard]] bool LoadDocument(const QString& presetTitle = {});
    CPrintObjects* GetRoot() const { return m_root.get(); }

    // The name of the roots to come, and with that the path of their wizard's log.
    void SetDocumentName(const QString& name) { m_documentName = name; }
    // They listen to the roots to come.
    CPrintListenerList& GetListeners() { return m_listeners; }

protected:
    // Adds the catalogue documents to a new root.
    virtual void LoadCatalogue(CPrintObjects&) {}
    // Whether the root may ask the user questions.
    virtual bool IsInteractive() const { return false; }
    virtual int GetLoadFlags() const { return 0; }
    virtual CPrintBaseDocument* GetDocument() const { return nullptr; }

    void DeleteRoot();

private:
    std::unique_ptr<CPrintObjects> m_root;
    QCString m_documentName;
    CPrintListenerList m_listeners;
};
