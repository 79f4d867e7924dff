#pragma once

#include "base/core/CReferenceObject.h"
#include "report/definitions/catalogue/CPrintOutputSettings.h"

#include <memory>

class CStdioFile;

// The text file that a print run writes to instead of painting. The run's outputs share it, on one thread at a time,
// and it is closed when the last of them lets go.
class CPrintOutputFile : public CReferenceObject
{
public:
    explicit CPrintOutputFile(CPrintOutputSettings::Encoding encoding);
    ~CPrintOutputFile() override;

    // Takes over an open file, replacing the previous one.
    void SetFile(std::unique_ptr<CStdioFile> file);
    bool IsOpen() const { return m_file != nullptr; }
    // False when something that was written didn't reach the file.
    bool Close();

    // Writes the text with its line ends as CR LF, and adds no line end. Does nothing without a file.
    void WriteEncodedLine(const QString& text);

private:
    const CPrintOutputSettings::Encoding m_encoding;
    std::unique_ptr<CStdioFile> m_file;
};
