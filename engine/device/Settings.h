// The device's key-value store: small values that outlast the program. A change counts at once, and is in the
// file before anybody sees a frame with it: however the program ends then, it is found again. So that no
// frame waits for the disk, only Flush() and the program's end wait until a change would outlast a loss of
// power, too. Keys and texts may hold any bytes.
#pragma once

#include <string_view>

#include "engine/base/Text.h"

namespace Settings {

bool Has(std::string_view key);

// The other value is for a key that is missing or of the other kind.
int GetInt(std::string_view key, int otherwise = 0);
Text GetText(std::string_view key, const Text& otherwise = "");

void SetInt(std::string_view key, int value);
void SetText(std::string_view key, std::string_view value);
void DeleteAll();

void Flush();  // a disk that refuses is logged, and tried again later

}  // namespace Settings
