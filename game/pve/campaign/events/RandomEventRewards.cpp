/*
 * Puts rewards on a screen's ready-made slots and takes the player from the campaign into a random
 * event's game. ShowRandomEventRewards looks the rewards up by game and player level and passes
 * them to ShowOnSlots.
 */
#include "game/pve/campaign/events/RandomEventRewards.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/PlayerRecords.h"
#include "game/core/VornCore.h"
#include "game/minigames/adventures/MiniGamesSys.h"
#include "game/native/config/MiniGameData.h"
#include "game/pve/campaign/UIFightFieldChapterPanelScript.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalUI.h"

List<Ref<ItemNormalUI>> ShowRandomEventRewards(int gameType, const Ref<GameObject>& slots) {
  constexpr int won = 2;
  int level = GameClient::game_client_->player_->player_level_;
  return ShowOnSlots(GameClient::getSceneGameRewardCell(gameType, level, won), slots);
}

List<Ref<ItemNormalUI>> ShowOnSlots(const List<Ref<GameClient::PlayerReward>>& rewards,
                                    const Ref<GameObject>& slots) {
  auto icons = List<Ref<ItemNormalUI>>::New();
  // Slots may still show an earlier list, so they are hidden before the new one is laid on them.
  for (auto slot : slots->Children()) slot->SetActive(false);
  for (auto reward : rewards) {
    // The number of icons made so far is also the next free slot: with 3 slots and 5 rewards the
    // last 2 are dropped.
    if (icons.Count() == slots->ChildCount()) break;
    auto slot = slots->Child(icons.Count());
    slot->SetActive(true);
    icons.Add(New<ItemNormalUI>(slot));
    icons.Last()->Show(PubMethod::GetItemNormalData(reward));
    icons.Last()->HideItemName();
  }
  return icons;
}

void EnterRandomEvent(int gameType, const Callback<bool>& showChapter) {
  UIFightFieldChapterPanelScript::isStartRandomEvent = true;
  VornCore::LeaveCheckSys(GameClient::ELimitSystemType_FieldNormal);
  MiniGamesSys::GetInstance()->EnterSys(gameType, showChapter);
  showChapter(false);
}
