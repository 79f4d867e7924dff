#pragma once

#include <QByteArray>

// Bytes of any length: data(), size() in use, capacity() allocated.
using CByteBuffer = QByteArray;
