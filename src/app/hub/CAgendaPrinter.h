#pragma once

namespace Zadeve {
class CShowedUser;
}

// Prints the agenda of a user. The program sets one when it can print; without it the
// print menu stays hidden. GUI thread.
class CAgendaPrinter
{
public:
    virtual ~CAgendaPrinter() = default;

    virtual void Print(Zadeve::CShowedUser* user) = 0;
    virtual void PrintPreview(Zadeve::CShowedUser* user) = 0;
    virtual void PrintPDF(Zadeve::CShowedUser* user) = 0;
    // The store is about to be cleared, or the program ends: previews close, and commands that
    // are under way read nothing more.
    virtual void Close() = 0;
};
