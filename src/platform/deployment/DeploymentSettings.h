#pragma once

#include <QHash>
#include <QString>

// Where the web service is found and the keys it is spoken to with: what those who
// run the planner fix, and no source file holds. docs/architecture.md lists the names.
// The values are secret: never log or show them.
class DeploymentSettings
{
public:
    // Reads the file that the environment variable ZENTA_DEPLOYMENT names, else
    // "deployment.conf" in the user's settings folder, else the one for the whole
    // machine. Why nothing could be read goes to standard error, and to GetProblem.
    static DeploymentSettings Read();
    static DeploymentSettings ReadFile(const QString& path);

    // Null when the file has no such name.
    QString GetValue(const QString& name) const { return m_values.value(name); }
    int GetNumber(const QString& name, int fallback) const;

    // Empty when a file was read.
    const QString& GetProblem() const { return m_problem; }

private:
    QHash<QString, QString> m_values;
    QString m_problem;
};
