#pragma once

#include <QString>

// The editor of report definitions is a separate program, with one instance for each file. A command is a word such as
// "line:12". These functions block the calling thread while an editor is slow to answer.

// Sends the command to the editor that has the file open, or else starts one. Returns false when neither works.
[[nodiscard]] bool OpenInEditor(const QString& path, const QString& command);
bool SendToEditor(const QString& path, const QString& command);
bool StartEditor(const QString& path, const QString& command);
