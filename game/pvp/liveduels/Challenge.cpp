// A duel to which a player is called from any screen but a battle or the live duels' own.
#include "game/core/GameEvent.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/pvp/liveduels/PVPHeroChooseSysPara.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

namespace {

// Of whom the player has heard; he is led to the choice of heroes.
struct {
  int id = 0;
  std::uint8_t isFirst = 0;
} rival;

bool CanBeCalled() {
  ESubSys current = VornCore::GetInstance()->CurSubSys();
  return current != ESubSys::NONESYS && current != ESubSys::PVPSystem && current != ESubSys::FIELD;
}

void OnRival(const FromServerData& told) {
  rival = {};
  if (!CanBeCalled()) return;
  rival = {told.Get<int>(0), told.Get<std::uint8_t>(1)};
  PubMethod::ShowPvpVSDialog(+[] { VornCore::HandleGMCmd("endPvpAnimation"); });
}

void OnChoice(const FromServerData& told) {
  constexpr int nobodyIsThere = 3438, formation = 103;
  if (!CanBeCalled()) return;
  if (!GameClient::getPvpTargetData()) return Toast(nobodyIsThere);
  auto [id, isFirst] = std::exchange(rival, {});
  if (told.Get<std::uint8_t>(0) != 1 || !id) return;
  PubMethod::ChangeSys(New<PVPHeroChooseSysPara>(true, isFirst, id, FieldEnterType::PK, formation));
}

const InLobby challenge({.hears = {{ServerEvents::handleStartPvp.command, &OnRival},
                                   {ServerEvents::handleEnterPvpPick.command, &OnChoice}}});

}  // namespace
