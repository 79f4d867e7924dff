#pragma once

#include <QStringList>
#include <QVector>

// A readable file of the data folder: one record a line, cells between "|", comments
// in lines that begin with "#". Throws std::runtime_error when it can't be read.
QVector<QStringList> ReadDataFile(const QString& path);

// "A, B, C" in one cell.
QStringList SplitList(const QString& cell);
