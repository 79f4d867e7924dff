#pragma once

#include <QtGlobal>

// While one exists, no print server is found on its thread. Qt asks the server for the default printer whenever a
// QPrinter is made, and an address that is silent keeps it waiting for minutes. What is printed to a file needs neither.
class CPrintServerHider
{
public:
    CPrintServerHider();
    ~CPrintServerHider();
    Q_DISABLE_COPY(CPrintServerHider)
};
