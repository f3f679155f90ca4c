// TesselConfig: the client's own INI file in the persistent folder.
#pragma once

#include "engine/base/Text.h"

namespace TesselConfig {

void InitConfig();  // makes the file when it is missing or damaged; called again it reads it again
int ResVersion();   // the resource patch that was applied last
void SetResVersion(int version);

inline constexpr const char* ConfigPath = "TesselConfig.ini";

}  // namespace TesselConfig
