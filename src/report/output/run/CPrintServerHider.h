#pragma once

#include <QtGlobal>

// While one exists, no print server is found on its thread. Qt asks the server for the default printer whenever a
// QPrinter is made, and an address that is silent keeps it waiting for minutes. A file needs no printer.
class CPrintServerHider
{
public:
    CPrintServerHider();
    ~CPrintServerHider();
    Q_DISABLE_COPY(CPrintServerHider)
};
