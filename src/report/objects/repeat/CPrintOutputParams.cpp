#include "report/objects/repeat/CPrintOutputParams.h"

#include "base/files/CFileException.h"
#include "base/files/CFileOperations.h"
#include "base/files/QcStdioFile.h"
#include "base/files/TemporaryFiles.h"
#include "base/strings/CSafeStringBuilder.h"
#include "base/text/TextUtilities.h"
#include "expression/parser/CExpressionBinaryParse.h"
#include "platform/files/LocalPath.h"
#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/definitions/expressions/CDefinitionSource.h"
#include "report/definitions/reader/CDefinitionError.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/repeat/CPrintOutputFile.h"
#include "report/output/run/CPrintObjects.h"

#include <QCoreApplication>
#include <QDir>

#include <algorithm>

namespace {

// Returns the folders in the string literal with which the expression begins; empty when there are none.
QString GetLiteralFolder(const QCString& expression)
{
    QCString literal;
    const ZnChar* end = nullptr;
    CExpressionBinaryParse::ReadStringLiteral(expression.GetWideBuffer(), literal, &end, true);
    return literal.left(std::max(literal.lastIndexOf('/'), literal.lastIndexOf('\\')) + 1);
}

QString WithoutControlCharacters(QString name)
{
    std::replace_if(
        name.begin(), name.end(), [](QChar each) { return each.category() == QChar::Other_Control; }, '_');
    return name;
}

std::unique_ptr<CStdioFile> CreateTextFile(const QString& path, CFileException& error)
{
    // If the folder can't be made, opening the file fails.
    static_cast<void>(CreateDirectoryPath(path));
    auto file = std::make_unique<CStdioFile>();
    return file->Open(path, CStdioFile::FlagCreate | CStdioFile::FlagWrite | CStdioFile::FlagText, &error)
               ? std::move(file)
               : nullptr;
}

} // namespace

QCString CPrintOutputParams::EvaluateParameter(Parameter& parameter, const QString& errorTitle)
{
    if (!parameter.expression && !parameter.text.isEmpty() && parameter.document) {
        parameter.expression =
            CDefinitionSource(parameter.document, parameter.object, parameter.line).Compile(parameter.text);
        if (!parameter.expression)
            parameter.document->ReportError(FillInMessage(errorTitle, {std::exchange(parameter.text, {})}),
                parameter.line);
    }
    QCString value;
    return parameter.expression && parameter.expression->EvaluateAs(&value) ? value : QCString();
}

QCString CPrintOutputParams::EvaluateFilename()
{
    if (!HasFilename())
        return {};
    const QString name =
        EvaluateParameter(m_filename, QCoreApplication::translate("CPrintFilename", "Invalid Filename title"));
    const QString literal = GetLiteralFolder(m_filename.text);
    const QString folder = name.startsWith(literal) ? literal : QString();
    return folder + MakeValidFileName(ToZnChars(WithoutControlCharacters(name.mid(folder.size()))));
}

CPrintEmail CPrintOutputParams::EvaluateEmail()
{
    CPrintEmail email;
    if (m_emailTo.text.isEmpty())
        return email;
    const QString errorTitle = QCoreApplication::translate("CPrintFilename", "Ongeldige email parameter: %s");
    email.to = EvaluateParameter(m_emailTo, errorTitle);
    if (email.to.isEmpty())
        return email;
    email.from = EvaluateParameter(m_emailFrom, errorTitle);
    email.body = EvaluateParameter(m_emailBody, errorTitle);
    email.subject = EvaluateParameter(m_emailSubject, errorTitle);
    return email;
}

bool CPrintOutputParams::OpenOutputFile(CPrintOutput& output, const QString& name) const
{
    CloseOutputFile(output);
    if (name.isEmpty())
        return false;
    QString path = ToLocalPath(name);
    if (const QString report = ToLocalPath(output.documentName); QDir::isRelativePath(path))
        path.prepend(report.left(report.lastIndexOf('/') + 1));

    CFileException error;
    std::unique_ptr<CStdioFile> file = CreateTextFile(path, error);
    if (!file && HasOption(AutoRedirectFilename) && QDir::isRelativePath(path)) {
        if (const QString folder = GetTempDirectory(); !folder.isEmpty())
            file = CreateTextFile(folder + QStringLiteral("Zenta/") + path, error);
    }
    if (!file) {
        CSafeStringBuilder reason;
        error.BuildErrorMessage(reason);
        ReportFileError(name, reason.GetQCString());
        return false;
    }
    if (!output.outputFile) {
        CPrintObjects* const root = m_filename.object ? m_filename.object->GetPrintObjects() : nullptr;
        output.outputFile =
            new CPrintOutputFile(root ? root->GetOutputSettings().writeEncoding : CPrintOutputSettings::Encoding::Ansi);
    }
    output.outputFile->SetFile(std::move(file));
    return true;
}

void CPrintOutputParams::CloseOutputFile(CPrintOutput& output) const
{
    if (output.outputFile && !output.outputFile->Close())
        ReportFileError(m_filename.text,
            QCoreApplication::translate("CPrintFilename", "Het bestand kon niet volledig worden geschreven."));
}

void CPrintOutputParams::ReportFileError(const QString& name, const QString& reason) const
{
    if (!m_filename.document)
        return;
    const QString pattern = QCoreApplication::translate("CPrintFilename", "Invalid filename \"%s\"=\"%s\"\n%s");
    m_filename.document->ReportError(FillInMessage(pattern, {name, name, reason}), m_filename.line);
}
