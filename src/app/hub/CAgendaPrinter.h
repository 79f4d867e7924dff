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
    // Called before the data are dropped or the program ends. Previews close, and commands that are under way read no
    // more data.
    virtual void Close() = 0;
};
