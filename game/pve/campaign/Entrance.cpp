// How one comes to the campaign.
#include "abi/ActivityEnums.h"
#include "game/lobby/screen/InLobby.h"
#include "game/pve/campaign/SceneSysPara.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// Both entries lead to the same system and differ in the map they ask for. The parameters are made
// inside the lambda, so each visit gets its own.
const SystemEntry normal(ELimitSystemType_FieldNormal, ESubSys::FightFieldMapSys, 1,
                         [] { return New<SceneSysPara>(true); });
const SystemEntry elite(ELimitSystemType_FieldHard, ESubSys::FightFieldMapSys, 2,
                        [] { return New<SceneSysPara>(true, VNEnum::FightFieldMapType::Elite); });
// Opens the same screen as the normal entry, and asks for the tips of the normal campaign alone.
const InLobby button({.button = "Button_Battle",
                      .opens = [] { GoTo(New<SceneSysPara>(true)); },
                      .waits = [] { return PubMethod::CheckRetTips(ELimitSystemType_FieldNormal); },
                      .toldByMenu = true});

}  // namespace
