#pragma once

#include <QStringList>
#include <QtGlobal>

// Collects what Qt warns about while it lives: QML only warns of misspelt names.
class Warnings
{
public:
    Warnings()
    {
        Texts().clear();
        m_previous = qInstallMessageHandler([](QtMsgType type, const QMessageLogContext&, const QString& text) {
            if (type != QtDebugMsg && type != QtInfoMsg)
                Texts() += text;
        });
    }
    ~Warnings() { qInstallMessageHandler(m_previous); }
    Warnings(const Warnings&) = delete;
    Warnings& operator=(const Warnings&) = delete;

    QString Text() const { return Texts().join('\n'); }

private:
    static QStringList& Texts()
    {
        static QStringList texts;
        return texts;
    }
    QtMessageHandler m_previous;
};
