#pragma once

#include <QSaveFile>

// Puts the written file in its place. QSaveFile::commit alone also answers true when the last bytes found no room.
[[nodiscard]] inline bool CommitFile(QSaveFile& file)
{
    return file.flush() && file.commit();
}
