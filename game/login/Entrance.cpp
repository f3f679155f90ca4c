// The community's pages, and the way to take one's account to another device.
#include "engine/device/Application.h"
#include "game/config/SmallTables.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/lobby/screen/InLobby.h"
#include "game/login/ZGPlatform.h"
#include "game/ui/Say.h"

namespace {

bool HasCommunity() {
  auto versions = VNLocalDataManager::GetLocalDataMap<VersionControlMap>();
  return !versions ||
         versions->VersionCheckShow(EControlType::ControlType_Lobi, Xsdk::ZGPlatform::GetAppVersion(), "");
}

Text PageOf(const char* page) {
  auto addresses = VNLocalDataManager::GetLocalDataMap<UrlMap>();
  return addresses ? addresses->GetUrlByKey(page) : "";
}

// The platform knows the square's address itself; the table tells whether there is one.
void OpenSquare() {
  constexpr int notThere = 10620;
  PageOf("Lobi").IsEmpty() ? Toast(notThere) : Xsdk::ZGPlatform::OpenLobi();
}

// Without a page of its own the game's help answers.
void OpenGuide() {
  Text address = PageOf("Lobi2");
  if (address.IsEmpty()) return NPCWordInstructionDialog::GetInstance()->ShowExplain("Guide", nullptr);
  Application::OpenUrl(address);
}

const InLobby square({.button = "Button_Lobi", .opens = &OpenSquare, .isShown = &HasCommunity});
const InLobby guide({.button = "Button_Lobi2",
                     .opens = &OpenGuide,
                     .isShown = &HasCommunity,
                     .closes = [] { NPCWordInstructionDialog::GetInstance()->DestroyAllExplain(); },
                     .place = [] { return nullptr; }});  // it explains anything
// The settings lead there.
const InLobby transfer({.button = "Btn_BindAccount", .opens = [] {}, .isShown = [] { return false; }});

}  // namespace
