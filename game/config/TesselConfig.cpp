#include "game/config/TesselConfig.h"

#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/config/ConfigUtlis.h"

namespace {

constexpr const char* userData = "UserData";
Ref<ConfigUtlis> config;

}  // namespace

void TesselConfig::InitConfig() {
  Text path = Str(Paths::Persistent(), "/", ConfigPath);
  // A damaged file must not keep the game from starting.
  if (!Guarded(ConfigPath, [&] { config = New<ConfigUtlis>(path); })) {
    Files::Delete(path);
    config = New<ConfigUtlis>(path);
  }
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
