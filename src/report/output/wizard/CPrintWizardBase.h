#pragma once

#include "report/output/listeners/CPrintLog.h"

class CPrintDocDefinition;

// The interface through which a report's root has its definition chosen, on the GUI thread. This base class chooses
// none.
class CPrintWizardBase
{
public:
    virtual ~CPrintWizardBase() = default;

    // Offers a definition; false when it isn't taken.
    virtual bool AddDefinition(CPrintDocDefinition*) { return false; }
    // Returns false when the user cancelled.
    virtual bool Run() { return false; }
    virtual CPrintDocDefinition* GetSelectedDefinition() const { return nullptr; }

    // True when the wizard offers definitions for printing, and false when it offers those for writing a file.
    bool IsPrintMode() const { return m_isPrintMode; }
    void SetPrintMode(bool isPrintMode) { m_isPrintMode = isPrintMode; }

    const QCString& GetPresetTitle() const { return m_presetTitle; }
    void SetPresetTitle(const QString& title) { m_presetTitle = title.trimmed(); }

    CPrintLog& GetLog() { return m_log; }
    void SetLogFile(const QString& path) { m_log.SetLogFile(path); }

private:
    bool m_isPrintMode = true;
    CPrintLog m_log;
    QCString m_presetTitle;
};
