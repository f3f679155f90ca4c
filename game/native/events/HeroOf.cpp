/*
 * Finds the hero that an event names by looking up its command in a table of positions and reading
 * the value there. Commands missing from the table yield 0, just as if there were no hero. The
 * table takes its keys from the event objects, so a command that is changed in the lists stays in
 * step, while a change in the order of an event's values must be repeated here by hand.
 */
#include "game/native/events/HeroOf.h"

#include <string_view>
#include <unordered_map>

#include "game/core/GameEvent.h"
#include "game/native/events/AllEvents.h"

// Places count from 0: HandleEquipCardCmd has place 1, so its second value is returned, while
// HandleCardStarCmd gives its first. The value at the place has to be boxed as an int, because
// that is how it is read.
int ServerEvents::HeroOf(const FromServerData& answer) {
  // Which of its values names the hero.
  static const std::unordered_map<std::string_view, int> places = {
      {HandleCardLevelUpCmd.command, 0},
      {HandleCardExpChangeCmd.command, 0},
      {HandleCardStarCmd.command, 0},
      {HandleCardAwakenCmd.command, 1},
      {HandleCardActiveOkCmd.command, 0},
      {HandleCardOfficialRankUpCmd.command, 0},
      {HandleSkillOpen.command, 0},
      {HandleFateActiveCmd.command, 0},
      {handleExpeditionAddHpEnd.command, 0},
      {handleExpeditionReviveCard.command, 0},
      {HandleDelCardCmd.command, 0},
      {HandleEquipCardCmd.command, 1},
      {handleCardRebornRewards.command, 0},
      {HandlePetCombineCardCmd.command, 0},
      {HandlePetUncombineCardCmd.command, 0},
      {HandleEquipRuneInstCmd.command, 1},
      {HandleUnequipRuneInstCmd.command, 0},
      {HandleEquipItemCmd.command, 0},
      {HandleUnequipItemCmd.command, 0},
      {HandleSkillLevelUp.command, 0},
      {HandleChangeCardFragment.command, 0},
      {handleEquipStrengthen.command, 1},
      {handleEquipStrengthenBreak.command, 1},
      {handleEquipFeedExp.command, 1},
      {handleEquipAwaken.command, 1},
      {handleEquipDropStar.command, 1},
      {handleEquipStrengthenAll.command, 1},
      {handleEquipStrengthenBreakAll.command, 1},
      {handleEquipDropLevel.command, 1},
      {handleGatherCardRewardCmd.command, 0},
  };
  auto place = places.find(answer.m_cmd.View());
  return place == places.end() ? 0 : answer.Get<int>(place->second);
}
