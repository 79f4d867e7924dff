#pragma once

// Everything that a user of the SQLite wrapper needs.
#include "Gallery/Database/CSqLiteAccessor.h"
#include "Gallery/Database/CSqLiteDB.h"
