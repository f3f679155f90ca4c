// How one comes to the two carnivals.
#include "abi/ActivityEnums.h"
#include "engine/scene/Clock.h"
#include "game/activities/carnival/CarnivalSysManager.h"
#include "game/activities/carnival/FestiCarnivalSysManager.h"
#include "game/activities/common/RunningActivity.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// Only the Over state yields a text here. A carnival in state None gets none from this rule,
// though systemOpen() is false for it and so its lobby button is not shown.
const OpenRule rule(ELimitSystemType_Carnival, [] {
  bool isOver = CarnivalSysManager::GetInstance()->currentState == ECarnivalSystemStatus_Over;
  return isOver ? Lang(3615) : Text("");  // "The carnival is over"
});

// One set of hooks serves both managers because they share these method names. Each hook fetches
// the singleton when it runs, so building the traits fetches no manager.
template <class Carnival>
LobbyTraits TraitsOf(const char* button, ActivityType type) {
  return {.button = button,
          .opens =
              [] {
                // Entering comes before the guide moves on, so the guide's next step runs with the
                // carnival already entered.
                Carnival::GetInstance()->Enter();
                GuideSys::ExcuteNextGuide();
              },
          .isShown = [] { return Carnival::GetInstance()->systemOpen(); },
          .waits = [] { return Carnival::GetInstance()->canGetReward(); },
          .countdown = [=] { return TimeLeft(type); },
          .atLogin = [] { Carnival::GetInstance()->Init(); },
          .updates = [] { Carnival::GetInstance()->UpdateSys(Clock::GameTime()); },
          .closes = [] { Carnival::GetInstance()->Exit(); }};
}
const InLobby firstDays(TraitsOf<CarnivalSysManager>("Button_OpenActivity", ActivityType_Carnival));
const InLobby holidays(TraitsOf<FestiCarnivalSysManager>("Button_FestiCarnival",
                                                         ActivityType_HolidayCarnival));

}  // namespace
