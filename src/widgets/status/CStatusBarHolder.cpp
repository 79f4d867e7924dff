#include "widgets/status/CStatusBarHolder.h"

#include "widgets/status/CQStatusBarLine.h"

#include <QMainWindow>

namespace {

void Install(QMainWindow& window, QStatusBar& bar)
{
    bar.setObjectName(QStringLiteral("statusbar"));
    window.setStatusBar(&bar);
}

} // namespace

void CStatusBarHolder::CreatePlain(QMainWindow* window)
{
    m_bar = new QStatusBar(window);
    Install(*window, *m_bar);
}

void CStatusBarHolder::CreateLine(QMainWindow* window)
{
    m_line = new CQStatusBarLine(window);
    m_bar = m_line;
    Install(*window, *m_bar);
}

void CStatusBarHolder::ShowStatus(const QString& text, bool firstLineOnly, bool error)
{
    if (IsHeld())
        return;
    const QCString line = FormatStatusText(text, firstLineOnly);
    SetLineMessage(error, line);
    if (m_bar)
        m_bar->showMessage(line);
}

void CStatusBarHolder::SetLineMessage(bool error, const QString& text)
{
    if (m_line)
        m_line->SetMessage(error, text);
}

QCString FormatStatusText(const QString& text, bool firstLineOnly)
{
    const int end = text.indexOf('\n');
    if (firstLineOnly && end >= 0)
        return text.left(end);
    return QString(text).replace('\n', QLatin1String(" / "));
}
