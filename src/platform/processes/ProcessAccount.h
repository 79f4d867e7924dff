#pragma once

#include <QString>

// The login name of the account that runs this process; empty when the system has no name for it.
QString ProcessAccountName();
