#pragma once

namespace Zadeve {

// The rows of one save, written whole or not at all: made before the first row and
// committed after the last one. Ended without a commit, or when the commit fails, it
// undoes them and marks the objects that were written as modified again. GUI thread;
// one at a time.
class CSaveTransaction
{
public:
    virtual ~CSaveTransaction() = default;

    // From here on the rows survive the end of the program. False when nothing was kept.
    [[nodiscard]] virtual bool Commit() = 0;
};

} // namespace Zadeve
