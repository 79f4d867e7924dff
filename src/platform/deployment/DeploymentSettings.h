#pragma once

#include <QHash>
#include <QString>

// The address of the web service and the keys for talking to it. The administrator sets them in a file, so that no
// source file holds them; docs/administration.md lists the names. The values are secret: never log or show them.
class DeploymentSettings
{
public:
    // Reads the file that the environment variable ZENTA_DEPLOYMENT names, else
    // "deployment.conf" in the user's settings folder, else the one for the whole
    // machine. Why nothing could be read goes to standard error, and to GetProblem.
    static DeploymentSettings Read();
    static DeploymentSettings ReadFile(const QString& path);

    // Returns null when the file has no such name.
    QString GetValue(const QString& name) const { return m_values.value(name); }
    int GetNumber(const QString& name, int fallback) const;

    // Tells why no file could be read; the text is empty after a success.
    const QString& GetProblem() const { return m_problem; }

private:
    QHash<QString, QString> m_values;
    QString m_problem;
};
