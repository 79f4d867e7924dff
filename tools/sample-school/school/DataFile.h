#pragma once

#include <QStringList>
#include <QVector>

// Reads a file of the data folder: one record a line, cells between "|", comments in lines that begin with "#". Throws
// std::runtime_error when the file can't be read.
QVector<QStringList> ReadDataFile(const QString& path);

// Splits a cell of the form "A, B, C".
QStringList SplitList(const QString& cell);
