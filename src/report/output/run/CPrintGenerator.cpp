#include "report/output/run/CPrintGenerator.h"

#include "base/core/IsGuiThread.h"
#include "report/output/run/CPrintObjects.h"
#include "report/output/run/PrintFailure.h"

CPrintGenerator::CPrintGenerator() = default;
CPrintGenerator::~CPrintGenerator() = default;

bool CPrintGenerator::LoadDocument(const QString& presetTitle)
{
    Q_ASSERT(IsGuiThread());
    // The old documents must restore the owner's name before the new ones remember it.
    DeleteRoot();
    m_root = std::make_unique<CPrintObjects>();
    m_root->SetInteractive(IsInteractive());
    m_root->SetName(m_documentName);
    m_root->GetListeners().AddAll(m_listeners);

    bool isLoaded = false;
    RunPrintStep([&] {
        LoadCatalogue(*m_root);
        isLoaded = m_root->ChooseDefinition(GetDocument(), GetLoadFlags(), presetTitle);
    });
    if (!isLoaded)
        DeleteRoot();
    return isLoaded;
}

void CPrintGenerator::DeleteRoot()
{
    Q_ASSERT(IsGuiThread());
    m_root.reset();
}
