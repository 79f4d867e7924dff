#include "report/output/run/CPrintServerHider.h"

#include <cups/cups.h>

CPrintServerHider::CPrintServerHider()
{
    // This names a local socket that can't exist, so each request fails at once.
    cupsSetServer("/dev/null/cups.sock");
}

CPrintServerHider::~CPrintServerHider()
{
    cupsSetServer(nullptr);
}
