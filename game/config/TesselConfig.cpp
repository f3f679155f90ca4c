/*
 * Keeps the client's settings and the recently finished achievements in one INI file, through a
 * single shared ConfigUtlis object. InitConfig has to run first, because it creates the object
 * that the other functions use. An achievement is written as a name and a count joined by an
 * underscore, and is split there again when it is read.
 */
#include "game/config/TesselConfig.h"

#include "engine/base/Numbers.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/config/ConfigUtlis.h"

namespace {

constexpr const char *userData = "UserData", *achievements = "AchievementData", *owner = "UserName";
Ref<ConfigUtlis> config;

// Without what means something in such a file.
Text Plain(Text text) {
  // A name "a_b" becomes "a b". With its own underscore the line would split into three parts, and
  // RecentAchievement would leave it out.
  for (const char* sign : {"[", "]", "=", "\"", "_", "\n", "\r"}) text = text.Replace(sign, " ");
  return text;
}

}  // namespace

void TesselConfig::InitConfig() {
  Text path = Str(Paths::Persistent(), "/", ConfigPath);
  // A damaged file must not keep the game from starting.
  if (!Guarded(ConfigPath, [&] { config = New<ConfigUtlis>(path); })) {
    // The file has to go before the second attempt, which would otherwise read the same damage
    // again.
    Files::Delete(path);
    config = New<ConfigUtlis>(path);
  }
  // An existing user section keeps its values; the defaults are for a new file.
  if (config->GetSection(userData)) return;
  // Nor must a full disk.
  Guarded(ConfigPath, [] {
    config->Set(userData, "Default_IP", Text("127.0.0.1:8001"));
    config->Set(userData, "UserName", Text(""));
    config->Set(userData, "ResVersion", 0);
  });
}

int TesselConfig::ResVersion() {
  return config->Get<int>(userData, "ResVersion");
}
void TesselConfig::SetResVersion(int version) {
  config->Set(userData, "ResVersion", version);
}

// Each one is a line: number="name_count".
Ref<AchievementRecentFinish> TesselConfig::RecentAchievement() {
  auto recent = New<AchievementRecentFinish>();
  auto lines = config->GetSection(achievements);
  if (!lines) return recent;
  for (auto [key, value] : lines) {
    const Text* line = std::get_if<Text>(&value);
    if (!line) continue;
    // The player's name shares the section with the achievements and is told apart by its key
    // alone.
    if (key == owner) {
      recent->userName = *line;
    } else if (auto parts = line->Split("_"); parts.Count() == 2) {
      // A count that can't be read becomes 0, and the achievement is kept.
      recent->finished.Set(key, {parts[0], ParseInt32(parts[1]).value_or(0)});
    }
  }
  return recent;
}

void TesselConfig::SetRecentAchievement(const Ref<AchievementRecentFinish>& recent) {
  // Set only writes the keys it is given, so achievements missing from the new set would stay
  // without this.
  if (auto old = config->GetSection(achievements)) {
    for (const Text& key : old.Keys()) config->Delete(achievements, key);
  }
  config->Set(achievements, owner, Plain(recent->userName));
  for (auto [key, one] : recent->finished)
    config->Set(achievements, key, Str(Plain(one.first), "_", one.second));
}
