#pragma once

#include "base/strings/QCString.h"

// Returns the text without accents: é becomes e, Æ becomes AE, ß becomes ss, and combining marks are dropped. Ø, Þ and
// other characters beyond Latin-1 stay as they are.
QCString RemoveAccents(const QString& text);

// Returns the upper-case letter or digit under which a character is searched and sorted; 0 when it has none.
ZnChar KeyCharacter(ZnChar character);

// Builds the key by which a person's name is searched: "Zoë" and "van Dijk-Ölçer" give "VANDIJKOLCER ZOE".
QCString BuildSearchKey(const QString& first, const QString& second);
