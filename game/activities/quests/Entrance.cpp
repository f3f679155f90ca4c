// How one comes to the tasks.
#include "abi/ActivityEnums.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_QuestSystem, ESubSys::DailyTask);
const InLobby button({.button = "Button_Task", .toldByMenu = true});

}  // namespace
