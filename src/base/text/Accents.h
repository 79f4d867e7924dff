#pragma once

#include "base/strings/QCString.h"

// The text in plain letters: é becomes e, Æ becomes AE, ß becomes ss; combining marks
// are dropped. Ø, Þ and what isn't Latin-1 stay.
QCString RemoveAccents(const QString& text);

// The upper-case letter or digit by which a character is found and sorted, 0 when it
// has none.
ZnChar KeyCharacter(ZnChar character);

// "VANDIJKOLCER ZOE" for "Zoë", "van Dijk-Ölçer".
QCString BuildSearchKey(const QString& first, const QString& second);
