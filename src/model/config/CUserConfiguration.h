#pragma once

#include "base/strings/CSafeStringBuilder.h"

#include <QStringList>

namespace Zadeve {

// A user's choices in one view, kept as one line of text for each user. One object serves every user who signs in. Used
// on the GUI thread.
class CUserConfiguration
{
public:
    virtual ~CUserConfiguration() = default;

    // The number under which the text is stored.
    virtual int GetPropertyID() const = 0;

    // Called before a user's text is read, so that nobody inherits the choices of the previous user.
    virtual void SetDefaults() = 0;
    virtual void Serialize(CSafeStringBuilder& text) const = 0;
    // A text of a later version, or a broken one, changes nothing.
    virtual void Deserialize(const QString& text) = 0;

protected:
    // Splits a stored text into its fields, of which the first is its version. The result is empty when the text has
    // too few fields or a later version.
    static QStringList SplitFields(const QString& text, int minimum, int version);
};

} // namespace Zadeve
