#pragma once

#include <QString>

#include <memory>

// Writes a cabinet (.cab) archive. Call Create, then AddFile for each file, then Finish, which does the writing.
class CCabCreate
{
public:
    enum Result { Added = 0, NoPath = 1, NotCreated = 2, Refused = 3 };

    CCabCreate();
    ~CCabCreate();
    CCabCreate(const CCabCreate&) = delete;
    CCabCreate& operator=(const CCabCreate&) = delete;

    [[nodiscard]] bool Create(const QString& path);
    // The file is stored under `name` without its folders.
    Result AddFile(const QString& source, const QString& name);
    // Returns false when the cabinet couldn't be written; a part of it may be left on the disk.
    bool Finish();

private:
    struct Cabinet;

    std::unique_ptr<Cabinet> m_cabinet;
};
