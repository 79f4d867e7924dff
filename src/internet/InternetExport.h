#pragma once

#include <QtGlobal>

// Marks what the shared library ZnInternet exports.
#define ZN_INTERNET_EXPORT Q_DECL_EXPORT
