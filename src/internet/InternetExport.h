#pragma once

#include <QtGlobal>

// Marks what programs see of ZnInternet.
#define ZN_INTERNET_EXPORT Q_DECL_EXPORT
