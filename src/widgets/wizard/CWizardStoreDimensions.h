#pragma once

#include "base/strings/QCString.h"
#include "widgets/wizard/CWizard.h"

class CRegistrySettings;
class QResizeEvent;

// Keeps the size of a window in the user's settings, under the name of its class. Nothing is read or written until the
// program has called SetRegistryKey.
class CWidgetStoreDimensionsBase
{
public:
    static void SetRegistryKey(const QString& application);

    QCString GetWindowName(const QWidget& widget) const;
    void StoreDimensions(const QWidget& widget) const;
    void RestoreDimensions(QWidget& widget) const;

protected:
    // Notes a size that the user gave the window.
    void OnResize(const QResizeEvent& event, const QWidget& widget);
    bool IsResized() const { return m_isResized; }

private:
    static bool ReadRecord(const QString& name, QSize& size);
    static void WriteRecord(const QString& name, const QSize& size);
    [[nodiscard]] static bool OpenKey(CRegistrySettings& key);

    bool m_isResized = false;
    QCString m_name;
};

// A wizard that stores its size when it is destroyed, if the user has resized it.
class CWizardStoreDimensions : public CWizard, public CWidgetStoreDimensionsBase
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CWizardStoreDimensions, CWizard)

    CWizardStoreDimensions() = default;
    ~CWizardStoreDimensions() override;

protected:
    void resizeEvent(QResizeEvent* event) override;
};
