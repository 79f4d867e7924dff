#pragma once

#include "model/base/TableNumber.h"

#include <QStringList>

// Returns the web service's names for a table's columns, in the table's order. The name is empty for a column that is
// never exchanged.
QStringList GetElementNames(TableNumber table);
