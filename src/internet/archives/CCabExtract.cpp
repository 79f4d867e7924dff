#include "internet/archives/CCabExtract.h"

#include "base/files/CFile.h"
#include "base/files/CFileOperations.h"
#include "base/text/Cp1252.h"
#include "internet/archives/CSafeAsciiPathName.h"
#include "internet/archives/MemberName.h"
#include "platform/text/CodePage.h"

#include <mspack.h>

#include <algorithm>
#include <functional>
#include <memory>

namespace {

QString NameOf(const mscabd_file& member)
{
    if (member.attribs & MSCAB_ATTRIB_UTF_NAME)
        return QString::fromUtf8(member.filename);
    QString name = QString::fromLatin1(member.filename);
    ZnTextEncoding::Cp1252FixInPlace(name);
    return name;
}

// Gives the file the member's time and read-only flag. The other attributes have no counterpart on Linux.
void SetAttributes(const QString& path, const mscabd_file& member)
{
    CFileStatus status;
    status.modificationTime =
        COleDateTime(member.date_y, member.date_m, member.date_d, member.time_h, member.time_m, member.time_s);
    CFile::SetStatusOf(path, status);
    if (member.attribs & MSCAB_ATTRIB_RDONLY)
        QFile::setPermissions(path,
            QFile::permissions(path) & ~(QFile::WriteOwner | QFile::WriteGroup | QFile::WriteOther));
}

} // namespace

QString CCabExtract::GetTargetName(const QString& memberName, bool isTemporary) const
{
    return m_folder + ToLocalPath(memberName) + (isTemporary ? QStringLiteral(".~xt") : QString());
}

CCabExtract::Result CCabExtract::Extract(const QString& path)
{
    m_extractedFiles.clear();
    if (path.isEmpty())
        return NoPath;
    const QString file = ToLocalPath(path);
    m_folder = file.left(file.lastIndexOf('/') + 1);
    const std::unique_ptr<mscab_decompressor, decltype(&mspack_destroy_cab_decompressor)> decompressor(
        mspack_create_cab_decompressor(nullptr), mspack_destroy_cab_decompressor);
    if (!decompressor)
        return NoDecompressor;

    CSafeAsciiPathName name;
    name.SetFile(file);
    const auto close = [&](mscabd_cabinet* opened) { decompressor->close(decompressor.get(), opened); };
    const std::unique_ptr<mscabd_cabinet, std::function<void(mscabd_cabinet*)>> cabinet(
        decompressor->open(decompressor.get(), name.GetString()), close);
    if (!cabinet)
        return decompressor->last_error(decompressor.get()) == MSPACK_ERR_OPEN ? NotOpened : NoCabinet;
    m_cabinets = {QFile::encodeName(file)};
    const Result result = AppendNextCabinets(*decompressor, *cabinet) ? ExtractAll(*decompressor, *cabinet) : Failed;
    if (result == Done && m_deletesCabinet)
        CFile::Remove(file);
    return result;
}

// A cabinet is outside input, so the next cabinet must have a plain file name, lie in the first one's folder and not
// have been opened before. Closing the first cabinet closes all that were appended.
bool CCabExtract::AppendNextCabinets(mscab_decompressor& decompressor, mscabd_cabinet& first)
{
    for (mscabd_cabinet* last = &first; last->nextname; last = last->nextcab) {
        const QString name = CodePage::ToUnicode(last->nextname);
        const QByteArray path = QFile::encodeName(m_folder + name);
        if (!IsSafeMemberName(name) || ToLocalPath(name).contains('/') || m_cabinets.contains(path))
            return false;
        m_cabinets.append(path);
        mscabd_cabinet* const next = decompressor.open(&decompressor, m_cabinets.constLast().constData());
        if (!next)
            return false;
        if (decompressor.append(&decompressor, last, next) != MSPACK_ERR_OK) {
            decompressor.close(&decompressor, next);
            return false;
        }
    }
    return true;
}

bool CCabExtract::MayWrite(const QString& memberName) const
{
    const auto isReplaced = [&](const QByteArray& path) {
        const QString cabinet = QFile::decodeName(path);
        return WouldReplaceArchive(GetTargetName(memberName, false), cabinet)
               || WouldReplaceArchive(GetTargetName(memberName, true), cabinet);
    };
    return IsSafeMemberName(memberName) && std::none_of(m_cabinets.begin(), m_cabinets.end(), isReplaced);
}

CCabExtract::Result CCabExtract::ExtractAll(mscab_decompressor& decompressor, mscabd_cabinet& cabinet)
{
    for (const mscabd_file* member = cabinet.files; member; member = member->next) {
        if (!MayWrite(NameOf(*member)))
            return Failed;
    }
    for (mscabd_file* member = cabinet.files; member; member = member->next) {
        if (!ExtractMember(decompressor, *member))
            return Failed;
        m_extractedFiles.append(NameOf(*member));
    }
    return Done;
}

bool CCabExtract::ExtractMember(mscab_decompressor& decompressor, mscabd_file& member)
{
    const QString name = NameOf(member);
    const QString target = GetTargetName(name, false);
    const QString temporary = GetTargetName(name, true);
    if (decompressor.extract(&decompressor, &member, QFile::encodeName(temporary).constData()) != MSPACK_ERR_OK
        || !MoveFileCompat(temporary, target, ReplaceExisting)) {
        CFile::Remove(temporary);
        return false;
    }
    SetAttributes(target, member);
    return true;
}
