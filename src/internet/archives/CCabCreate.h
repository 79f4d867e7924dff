#pragma once

#include <QString>

#include <memory>

// Writes a cabinet: Create, AddFile for each file, Finish. Without Finish there is none.
class CCabCreate
{
public:
    enum Result { Added = 0, NoPath = 1, NotCreated = 2, Refused = 3 };

    CCabCreate();
    ~CCabCreate();
    CCabCreate(const CCabCreate&) = delete;
    CCabCreate& operator=(const CCabCreate&) = delete;

    bool Create(const QString& path);
    // Stored under the name without its folders.
    Result AddFile(const QString& source, const QString& name);
    // False when the cabinet couldn't be written; a part of it may be there.
    bool Finish();

private:
    struct Cabinet;

    std::unique_ptr<Cabinet> m_cabinet;
};
