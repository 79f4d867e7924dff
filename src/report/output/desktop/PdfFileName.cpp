#include "report/output/desktop/PdfFileName.h"

#include "base/system/CRegistrySettings.h"
#include "base/system/KnownFolders.h"

#include <QDir>
#include <QFileDialog>

namespace {

const QLatin1String FolderSetting("DefaultPrintPath");

bool OpenSettings(CRegistrySettings& settings)
{
    return settings.Open(QStringLiteral("Zenta"), QStringLiteral("Zadeve")) == CRegistrySettings::Succeeded;
}

QString GetPdfFolder()
{
    CRegistrySettings settings;
    QString folder;
    if (OpenSettings(settings))
        settings.ReadString(FolderSetting, folder);
    for (const QString& candidate : {folder, QString(GetKnownFolderPath(CKnownFolder::Documents))}) {
        if (!candidate.isEmpty() && QDir(candidate).exists())
            return candidate;
    }
    return QDir::homePath();
}

} // namespace

QString ProposePdfFileName(const QString& documentName)
{
    const QString name = documentName.trimmed().replace('/', '-').replace('\\', '-');
    const QDir folder(GetPdfFolder());
    return name.isEmpty() ? folder.absolutePath() : folder.absolutePath() + '/' + name + QLatin1String(".pdf");
}

void RememberPdfFolder(const QString& fileName)
{
    CRegistrySettings settings;
    if (OpenSettings(settings) && settings.GetSettings()->isWritable())
        settings.GetSettings()->setValue(FolderSetting, QFileInfo(fileName).absolutePath());
}

QString AskForPdfFile(QWidget* parent, const QString& title, const QString& proposal, const QString& filter)
{
    QFileDialog dialog(parent, title, proposal, filter);
    dialog.setAcceptMode(QFileDialog::AcceptSave);
    // The dialog must add the suffix itself, so that its overwrite warning is about the right file.
    dialog.setDefaultSuffix(QStringLiteral("pdf"));
    return dialog.exec() == QDialog::Accepted ? dialog.selectedFiles().value(0) : QString();
}
