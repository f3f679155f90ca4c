#pragma once

#include <string_view>

#include "engine/base/Text.h"

// The digest as 32 lower-case hexadecimal digits.
Text Md5(std::string_view bytes);
