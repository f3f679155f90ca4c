// What the phone's package tells of the device: processor, storage, and version of the system. Each answer is
// asked for once, unless it is 0.
#pragma once

#include "engine/base/Text.h"

namespace HWInfo {

Text getCpuName();  // "" while none is known
std::uint32_t getCpuCoreNumber();
int getCpuMaxFre();  // 100 when it can't be read
int getCpuCurFre();

// In whole megabytes.
std::int64_t getRomTotleMemSize();
std::int64_t getRoamAvaliableMemSize();
std::int64_t getSDTotleMemSize();
std::int64_t getSDAvaliableMemSize();

int getSDKVersion();
inline float getIOSVersion() {
  return 0;
}

}  // namespace HWInfo
