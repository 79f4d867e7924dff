#pragma once

namespace Zadeve {

// Makes the rows of one save reach the database together or not at all. Create it before the first row and commit it
// after the last. When it is destroyed without a commit, or the commit fails, it undoes the rows and marks their
// objects as modified again. It must end on the thread that began it.
class CSaveTransaction
{
public:
    virtual ~CSaveTransaction() = default;

    // Makes the rows durable. False when they were all undone.
    [[nodiscard]] virtual bool Commit() = 0;
};

} // namespace Zadeve
