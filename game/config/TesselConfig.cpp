#include "game/config/TesselConfig.h"

#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/config/ConfigUtlis.h"

namespace {

constexpr const char* userData = "UserData";
Ref<ConfigUtlis> config;

}  // namespace

void TesselConfig::InitConfig() {
  Text path = Str(Paths::Persistent(), "/TesselConfig.ini");
  bool isNew = !Files::Exists(path);
  config = New<ConfigUtlis>(path);
  if (!isNew) return;
  config->Set(userData, "UserName", Text(""));
  config->Set(userData, "ResVersion", 0);
}

int TesselConfig::ResVersion() {
  return config->Get<int>(userData, "ResVersion");
}
void TesselConfig::SetResVersion(int version) {
  config->Set(userData, "ResVersion", version);
}
