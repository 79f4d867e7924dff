#pragma once

#include <QStatusBar>

// A status bar that shows errors in red until another message takes their place.
class CQStatusBarLine : public QStatusBar
{
    Q_OBJECT
public:
    explicit CQStatusBarLine(QWidget* parent);

    // How the text will look once it is the bar's message; doesn't show it.
    void SetMessage(bool error, const QString& text);

public Q_SLOTS:
    void NotifyMessageChanged(const QString& message);

private:
    bool m_error = false;
    QString m_errorText;
};
