#include "internet/archives/CCabCreate.h"

#include "base/files/CFileInfo.h"
#include "internet/archives/CSafeAsciiPathName.h"
#include "platform/files/LocalPath.h"

#include <libgcab.h>

#include <list>

namespace {

struct ObjectDeleter
{
    void operator()(gpointer object) const { g_object_unref(object); }
};
template<class Object> using Owned = std::unique_ptr<Object, ObjectDeleter>;

struct TimeDeleter
{
    void operator()(GDateTime* time) const { g_date_time_unref(time); }
};
using OwnedTime = std::unique_ptr<GDateTime, TimeDeleter>;

// libgcab gives a member the file's time in UTC, but the times in a cabinet are local.
void SetLocalTime(GCabFile* member)
{
    const OwnedTime universal(gcab_file_get_date_time(member));
    const OwnedTime local(g_date_time_to_local(universal.get()));
    gcab_file_set_date_time(member, local.get());
}

} // namespace

struct CCabCreate::Cabinet
{
    Owned<GFile> target;
    CSafeAsciiPathName folder;
    Owned<GCabCabinet> cabinet{gcab_cabinet_new()};
    Owned<GCabFolder> files{gcab_folder_new(GCAB_COMPRESSION_MSZIP)};
    std::list<CSafeAsciiPathName> sources; // read by Finish
    // libgcab refuses to add a second file of one name, but writes it. So a member is added under its
    // number and gets its name in Finish.
    std::list<std::pair<Owned<GCabFile>, QByteArray>> members;
};

CCabCreate::CCabCreate() = default;

CCabCreate::~CCabCreate() = default;

bool CCabCreate::Create(const QString& path)
{
    m_cabinet.reset();
    if (path.isEmpty())
        return false;
    auto cabinet = std::make_unique<Cabinet>();
    cabinet->folder.SetFile(path);
    cabinet->target.reset(g_file_new_for_path(cabinet->folder.GetString()));
    if (!gcab_cabinet_add_folder(cabinet->cabinet.get(), cabinet->files.get(), nullptr))
        return false;
    m_cabinet = std::move(cabinet);
    return true;
}

CCabCreate::Result CCabCreate::AddFile(const QString& source, const QString& name)
{
    if (source.isEmpty())
        return NoPath;
    if (!m_cabinet)
        return NotCreated;
    m_cabinet->sources.emplace_back().SetFile(source);
    const Owned<GFile> file(g_file_new_for_path(m_cabinet->sources.back().GetString()));
    const QByteArray number = QByteArray::number(qulonglong(m_cabinet->members.size()));
    Owned<GCabFile> member(gcab_file_new_with_file(number.constData(), file.get()));
    if (!gcab_folder_add_file(m_cabinet->files.get(), member.get(), FALSE, nullptr, nullptr))
        return Refused;
    SetLocalTime(member.get());
    m_cabinet->members.emplace_back(std::move(member), CFileInfo(name, true).GetFileName().toUtf8());
    return Added;
}

bool CCabCreate::Finish()
{
    const std::unique_ptr<Cabinet> cabinet = std::move(m_cabinet);
    if (!cabinet)
        return false;
    for (const auto& [member, name] : cabinet->members)
        g_object_set(member.get(), "name", name.constData(), nullptr);
    const Owned<GFileOutputStream> stream(
        g_file_replace(cabinet->target.get(), nullptr, FALSE, G_FILE_CREATE_NONE, nullptr, nullptr));
    return stream
           && gcab_cabinet_write_simple(cabinet->cabinet.get(), G_OUTPUT_STREAM(stream.get()), nullptr, nullptr,
               nullptr, nullptr)
           && g_output_stream_close(G_OUTPUT_STREAM(stream.get()), nullptr, nullptr);
}
