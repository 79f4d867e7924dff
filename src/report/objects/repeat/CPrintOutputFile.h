#pragma once

#include "base/core/CReferenceObject.h"
#include "report/definitions/catalogue/CPrintOutputSettings.h"

#include <memory>

class CStdioFile;

// The text file that a print run writes to in place of painting. The contexts of the run share
// it, on one thread at a time; the last one closes it.
class CPrintOutputFile : public CReferenceObject
{
public:
    explicit CPrintOutputFile(CPrintOutputSettings::Encoding encoding);
    ~CPrintOutputFile() override;

    // Takes an open file, in place of the one that it had.
    void SetFile(std::unique_ptr<CStdioFile> file);
    bool IsOpen() const { return m_file != nullptr; }
    // False when something that was written didn't reach the file.
    bool Close();

    // Line ends become CR LF; none is added. Nothing happens without a file.
    void WriteEncodedLine(const QString& text);

private:
    const CPrintOutputSettings::Encoding m_encoding;
    std::unique_ptr<CStdioFile> m_file;
};
