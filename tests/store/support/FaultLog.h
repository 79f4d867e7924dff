#pragma once

#include "base/system/CLogError.h"

#include <QStringList>
#include <QTemporaryDir>

#include <mutex>

// Keeps the lines that a database logs.
class FaultLog : public CLogError
{
public:
    FaultLog() { SetFileName(m_folder.filePath("faults.log")); }

    void WriteLine(const QString& text, bool) override
    {
        const std::lock_guard<std::mutex> lock(m_mutex);
        m_lines.append(text);
    }

    QStringList TakeLines()
    {
        const std::lock_guard<std::mutex> lock(m_mutex);
        QStringList lines;
        lines.swap(m_lines);
        return lines;
    }

private:
    QTemporaryDir m_folder;
    std::mutex m_mutex;
    QStringList m_lines;
};
