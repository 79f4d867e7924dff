#pragma once

#include <QByteArray>

// A growable array of bytes.
using CByteBuffer = QByteArray;
