// How one comes to the pond, a place of the farm, and to the contest at the river.
#include "abi/ActivityEnums.h"
#include "game/activities/common/RunningActivity.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/minigames/fishing/FishingSys.h"
#include "game/minigames/fishing/TimeLimitedFishingSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// The pond leads to the farm's system and passes its own fishing type along, while the contest has
// a system of its own.
const SystemEntry pond(ELimitSystemType_Fishing, ESubSys::Farm, ELimitSystemType_Fishing);
const SystemEntry contest(ELimitSystemType_TimeLimitedFishing, ESubSys::TimeLimitFishing);

void AskForContest() {
  // The check answers with a warning text; an empty one means that the contest is open.
  bool isOpen =
      PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_TimeLimitedFishing, true, true).IsEmpty();
  // Asks the server just while the data is missing, so arriving again with data at hand sends
  // nothing.
  if (isOpen && !game_client_->m_viewTimeLimitFishingData) VornCore::HandleGMCmd("playerTimeLimitFishAct");
}

const InLobby button({.button = "Button_TimeLimitedFishing",
                      .opens = [] { WalkToHostOf(ELimitSystemType_TimeLimitedFishing); },
                      .isShown = &TimeLimitedFishingSys::CheckOpen,
                      .countdown = [] { return TimeLeft(ActivityType_TimeLimitFish); },
                      .atLogin =
                          [] {
                            // The result is dropped on purpose: the call makes sure that the
                            // fishing system exists before the pond's configuration is requested.
                            FishingSys::GetInstance();
                            VornCore::HandleGMCmd("getFishPondConfigInfo");
                          },
                      .arrives = &AskForContest});

}  // namespace
