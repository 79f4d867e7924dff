#pragma once

#include "app/login/CLoginRecord.h"

// Stores a login in a planner's settings file, so that the planner starts without the sign-in
// dialog. The desktop's key store is left alone.
[[nodiscard]] bool RememberLogin(const QString& settingsPath, const CLoginData& login);
