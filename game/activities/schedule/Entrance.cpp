// How one comes to the day's schedule, and to the meals that it offers.
#include "abi/ActivityEnums.h"
#include "game/activities/schedule/ScheduleDialog.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

constexpr int meals = 1;  // a page

const SystemEntry entry(ELimitSystemType_Schedule, ESubSys::Schedule);
const InLobby button({.button = "Button_Activity", .system = ELimitSystemType_Schedule});
const InLobby meal({.button = "Button_GetPlayerPoint",
                    .opens =
                        [] {
                          Toast(PubMethod::ChangeSysCheckOpen(
                              ELimitSystemType_Schedule, New<ChangeSysPara>(true, ESubSys::Schedule, meals)));
                        },
                    .isShown = &ScheduleDialog::HasPlayerPointCanGet});

}  // namespace
