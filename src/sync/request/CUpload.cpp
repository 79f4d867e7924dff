#include "sync/request/CUpload.h"

#include "base/files/CGZip.h"
#include "internet/CHttpResult.h"
#include "platform/deployment/AdministratorNotice.h"
#include "sync/CSyncHost.h"
#include "sync/request/CHttpErrorData.h"
#include "sync/request/CRequestText.h"

#include <QFile>

namespace {

// A compressed copy beside a file, which exists as long as this object lives.
class CGzippedFile
{
public:
    explicit CGzippedFile(const QString& path) : m_path(path + QStringLiteral(".gz")), m_isMade(CGZip().GzipFile(path))
    {
    }
    ~CGzippedFile() { QFile::remove(m_path); }
    Q_DISABLE_COPY(CGzippedFile)

    const QString& GetPath() const { return m_path; }
    bool IsMade() const { return m_isMade && QFile::exists(m_path); }

private:
    const QString m_path;
    const bool m_isMade;
};

// The teacher is only told that her changes weren't sent.
void TellRefusal(const CZnErrorDataPtr& result)
{
    constexpr int MaxReply = 500;
    const QString subject = QStringLiteral("upload");
    if (!CHttpBase::IsFailure(result))
        AdministratorNotice::Settle(subject);
    else if (result->GetKind() == CHttpUploadFailed::Kind)
        AdministratorNotice::Tell(AdministratorNotice::Kind::Information, subject,
            QStringLiteral("The web service takes no changes: ") + result->GetText().simplified().left(MaxReply));
}

} // namespace

CZnErrorDataPtr CUpload::Upload(const QString& path, const CLoginData& login)
{
    const CGzippedFile packed(path);
    if (!packed.IsMade())
        return new CHttpResultError(CHttpResult::CompressionFailure);

    PrepareUrl(login, login.GetUser());
    PostRequestText(CRequestText().AddLogin(login).Fill(GetRequestFormat()));
    AddFile(packed.GetPath(), QStringLiteral("Table.gz"));
    CZnErrorDataPtr result = Open();
    QString reply;
    if (!IsFailure(result))
        result = QueryToString(reply);
    if (!IsFailure(result) && !reply.contains(QLatin1String("<Succeeded>")))
        result = new CHttpUploadFailed(QStringLiteral("Upload failed\n") + reply);
    TellRefusal(result);
    return result;
}
