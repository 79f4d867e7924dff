#include "app/printing/CProgramLook.h"

#include "app/hub/CAppData.h"
#include "app/settings/CTranslationLoader.h"
#include "report/output/desktop/PrintLook.h"

#include <QQmlProperty>
#include <QQuickWindow>

namespace {

constexpr char StyleSheetProperty[] = "stylesheet";

} // namespace

CProgramLook::CProgramLook(CAppData& hub, QQuickWindow& window) : m_hub(hub), m_window(window)
{
    QQmlProperty(&window, QLatin1String(StyleSheetProperty)).connectNotifySignal(this, SLOT(Update()));
    connect(&hub, &CAppData::LanguageChanged, this, &CProgramLook::Update);
    Update();
}

void CProgramLook::Update()
{
    CPrintLook look;
    if (const auto* style = m_window.property(StyleSheetProperty).value<QObject*>())
        ReadPrintColors(look, [style](const char* name) { return style->property(name).value<QColor>(); });
    look.locale = m_hub.GetTranslationLoader().GetLocale();
    SetPrintLook(look);
}
