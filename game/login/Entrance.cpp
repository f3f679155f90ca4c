// The community's pages, and the way to take one's account to another device.
#include "engine/device/Application.h"
#include "game/config/SmallTables.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/login/ZGPlatform.h"

namespace {

bool HasCommunity() {
  auto versions = VNLocalDataManager::GetLocalDataMap<VersionControlMap>();
  return !versions ||
         versions->VersionCheckShow(EControlType::ControlType_Lobi, Xsdk::ZGPlatform::GetAppVersion(), "");
}

void OpenGuide() {
  constexpr const char* ifTheTableNamesNone = "https://community.example.com/guide";
  auto urls = VNLocalDataManager::GetLocalDataMap<UrlMap>();
  Text address = urls ? urls->GetUrlByKey("Lobi2") : "";
  if (address.IsEmpty()) address = ifTheTableNamesNone;
  VornCore::Log(address);
  Application::OpenUrl(address);
}

const InLobby square({.button = "Button_Lobi",
                      .opens = &Xsdk::ZGPlatform::OpenLobi,
                      .isShown = &HasCommunity});
const InLobby guide({.button = "Button_Lobi2", .opens = &OpenGuide, .isShown = &HasCommunity});
// The settings lead there.
const InLobby transfer({.button = "Btn_BindAccount", .opens = [] {}, .isShown = [] { return false; }});

}  // namespace
