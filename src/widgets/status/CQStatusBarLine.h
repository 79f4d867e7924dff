#pragma once

#include <QStatusBar>

// A status bar that shows errors in red until another message takes their place.
class CQStatusBarLine : public QStatusBar
{
    Q_OBJECT
public:
    explicit CQStatusBarLine(QWidget* parent);

    // Tells the bar whether the text that it is about to show is an error. It doesn't show the text.
    void SetMessage(bool error, const QString& text);

public Q_SLOTS:
    void NotifyMessageChanged(const QString& message);

private:
    bool m_error = false;
    QString m_errorText;
};
