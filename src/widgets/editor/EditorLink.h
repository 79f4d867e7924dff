#pragma once

#include <QString>

// The definition editor is a program of its own, one instance a file. A command is a word
// such as "line:12". GUI thread; they wait for an editor that doesn't answer.

// In the running editor of that file, else in a new one. False when neither works.
bool OpenInEditor(const QString& path, const QString& command);
bool SendToEditor(const QString& path, const QString& command);
bool StartEditor(const QString& path, const QString& command);
