// The device's key-value store: small values that outlast the program. A change counts at once; it reaches
// the disk with Flush(), within ten seconds while the game runs, and at exit. A crash while writing leaves
// the older values. Keys and texts may hold any bytes.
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

void Flush();  // a disk that refuses is logged, and tried again with the next flush

}  // namespace Settings
