#pragma once

#include "model/base/TableNumber.h"

#include <QStringList>

// What the web service calls a table's columns, in the table's order. The name is empty for
// a column that stays here.
QStringList GetElementNames(TableNumber table);
