#include "widgets/status/CQStatusBarLine.h"

#include <QGuiApplication>

CQStatusBarLine::CQStatusBarLine(QWidget* parent) : QStatusBar(parent)
{
    connect(this, &QStatusBar::messageChanged, this, &CQStatusBarLine::NotifyMessageChanged);
    connect(qGuiApp, &QGuiApplication::fontChanged, this, &QWidget::setFont);
}

void CQStatusBarLine::SetMessage(bool error, const QString& text)
{
    m_error = error;
    m_errorText = text;
    setStyleSheet(error ? QStringLiteral("color: red") : QString());
}

void CQStatusBarLine::NotifyMessageChanged(const QString& message)
{
    if (m_error && message != m_errorText)
        SetMessage(false, {});
}
