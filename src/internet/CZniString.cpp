#include "internet/CZniString.h"

ZnInternet::CZniString::~CZniString() = default;
