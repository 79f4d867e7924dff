#include "widgets/wizard/CWizardStoreDimensions.h"

#include "base/system/CRegistrySettings.h"

#include <QResizeEvent>
#include <QtEndian>

namespace {

constexpr qint32 RecordVersion = 1;
constexpr int RecordSize = 12;
// A stored width or height up to this many pixels is taken for an accident and is not restored.
constexpr int MinSize = 100;

QString registryKey;

} // namespace

void CWidgetStoreDimensionsBase::SetRegistryKey(const QString& application)
{
    registryKey = application;
}

QCString CWidgetStoreDimensionsBase::GetWindowName(const QWidget& widget) const
{
    return m_name.isEmpty() ? QCString(widget.metaObject()->className()) : m_name;
}

void CWidgetStoreDimensionsBase::OnResize(const QResizeEvent& event, const QWidget& widget)
{
    if (!event.spontaneous())
        return;
    m_name = GetWindowName(widget);
    m_isResized = true;
}

bool CWidgetStoreDimensionsBase::OpenKey(CRegistrySettings& key)
{
    return !registryKey.isEmpty() && key.Open(QStringLiteral("Zenta"), registryKey) == CRegistrySettings::Succeeded
           && key.OpenSubKey(key, QStringLiteral("windowState")) == CRegistrySettings::Succeeded;
}

void CWidgetStoreDimensionsBase::WriteRecord(const QString& name, const QSize& size)
{
    CRegistrySettings key;
    if (!OpenKey(key) || !key.GetSettings()->isWritable())
        return;
    QByteArray record(RecordSize, '\0');
    qToLittleEndian<qint32>(RecordVersion, record.data());
    qToLittleEndian<qint32>(size.width(), record.data() + 4);
    qToLittleEndian<qint32>(size.height(), record.data() + 8);
    key.GetSettings()->setValue(name, record);
}

bool CWidgetStoreDimensionsBase::ReadRecord(const QString& name, QSize& size)
{
    CRegistrySettings key;
    if (!OpenKey(key))
        return false;
    const QByteArray record = key.GetSettings()->value(name).toByteArray();
    if (record.size() != RecordSize || qFromLittleEndian<qint32>(record.constData()) != RecordVersion)
        return false;
    size = {qFromLittleEndian<qint32>(record.constData() + 4), qFromLittleEndian<qint32>(record.constData() + 8)};
    return true;
}

void CWidgetStoreDimensionsBase::StoreDimensions(const QWidget& widget) const
{
    WriteRecord(GetWindowName(widget), widget.size());
}

void CWidgetStoreDimensionsBase::RestoreDimensions(QWidget& widget) const
{
    QSize size;
    if (ReadRecord(GetWindowName(widget), size) && size.width() > MinSize && size.height() > MinSize)
        widget.resize(size);
}

CWizardStoreDimensions::~CWizardStoreDimensions()
{
    if (IsResized())
        StoreDimensions(*this);
}

void CWizardStoreDimensions::resizeEvent(QResizeEvent* event)
{
    OnResize(*event, *this);
    CWizard::resizeEvent(event);
}
