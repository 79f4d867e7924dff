#include "base/core/UserHooks.h"

#include "base/core/IsGuiThread.h"

#include <cstdio>
#include <utility>

namespace {

UserHooks::Asker& CurrentAsker()
{
    Q_ASSERT(IsGuiThread());
    static UserHooks::Asker asker;
    return asker;
}

UserHooks::Opener& CurrentOpener()
{
    Q_ASSERT(IsGuiThread());
    static UserHooks::Opener opener;
    return opener;
}

void Tell(const char* what, const QString& text)
{
    std::fprintf(stderr, "%s: %s\n", what, text.toUtf8().constData());
}

} // namespace

UserHooks::Asker UserHooks::SetAsker(Asker asker)
{
    return std::exchange(CurrentAsker(), std::move(asker));
}

UserHooks::Opener UserHooks::SetOpener(Opener opener)
{
    return std::exchange(CurrentOpener(), std::move(opener));
}

int UserHooks::Ask(const QString& title, const QString& text, int flags)
{
    if (const Asker& asker = CurrentAsker())
        return asker(title, text, flags);
    Tell("Nobody to ask", text);
    return Cancel;
}

bool UserHooks::Open(const QUrl& document)
{
    if (const Opener& opener = CurrentOpener())
        return opener(document);
    Tell("Nothing to open with", document.toDisplayString());
    return false;
}
