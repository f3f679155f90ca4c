// TesselConfig: the client's own INI file in the persistent folder.
#pragma once

#include "game/config/AchievementRecentFinish.h"

namespace TesselConfig {

void InitConfig();  // makes the file when it is missing or damaged; called again it reads it again
int ResVersion();   // the resource patch that was applied last
void SetResVersion(int version);

Ref<AchievementRecentFinish> RecentAchievement();  // an empty one until somebody has achieved something
void SetRecentAchievement(const Ref<AchievementRecentFinish>& recent);

inline constexpr const char* ConfigPath = "TesselConfig.ini";

}  // namespace TesselConfig
