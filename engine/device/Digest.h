// Digests, as lower-case hexadecimal digits.
#pragma once

#include <string_view>

#include "engine/base/Text.h"

Text Md5(std::string_view bytes);  // 32 digits; tells files apart, protects nothing

// What to keep in place of a password; the salt differs for each that is kept.
Text NewSalt();
Text PasswordDigest(std::string_view password, std::string_view salt);
