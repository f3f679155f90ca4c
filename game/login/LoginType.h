// How the login is entered: after loading, from the settings, after the first run's opening battle, or
// because the connection is gone.
#pragma once

#include "engine/base/Enum.h"

ENUM(LoginType, std::uint8_t, NormalLogin = 0, ReLogin = 1, ShowSceneToLogin = 2, ExceptionToLogin = 3)
