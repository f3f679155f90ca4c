/*
 * Turns the native records of a battle into plain values for display. The step copies the rival's
 * data, works out how far the battle has got, and wraps rewards and heroes in objects of their
 * own. All the work is done in the constructors; whatever a record doesn't supply keeps the
 * default from the header.
 */
#include "game/pve/expedition/ExpeditionStepInfo.h"

#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "game/core/VornCore.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PveData.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Looks.h"

using namespace GameClient;

ExpeditionStepReward::ExpeditionStepReward(const Ref<PlayerReward>& reward)
    : m_itemCount(TruncateToInt(reward->reward_count_)) {
  bool isMoney = reward->reward_type_ == ERewardType_Money, isCoin = reward->reward_type_ == ERewardType_Coin;
  // Money and coins have no item row, so their icon, atlas and name are fixed here.
  if (isMoney || isCoin) {
    m_itemIcon = isMoney ? "diamond" : "GoldIcon";
    m_itemAtlas = "ShareResources/Share_Atlas";
    m_itemBack = "White";
    m_itemName = Lang(isMoney ? 544 : 545);
  } else if (reward->reward_type_ == ERewardType_Item) {
    auto item = getItemData(reward->reward_id_);
    // An unknown item keeps empty texts, but its count is already set.
    if (!item) return;
    m_itemIcon = item->itemIcon_;
    m_itemAtlas = item->itemAtlas_;
    m_itemName = item->itemName_;
  }
}

ExpeditionStepInfo::ExpeditionStepInfo(const SExpeditionInfo& rival,
                                       const List<Ref<SCardDisplayInfo>>& heroes)
    : m_idx(rival.scene_node_id_ - 1),
      m_challengerIcon(PubMethod::GetPlayerIconMaterialById(rival.headIcon_id_)),
      m_challengerLevel(rival.player_level_),
      m_challengerVipLevel(rival.player_vip_level_),
      m_challengerName(rival.playerName_),
      m_unionName(rival.unionName_),
      m_state(rival.reward_state_ == 1 ? StepState::BoxOpend
              : rival.win_flag_ == 1   ? StepState::BoxClose
                                       : StepState::Challenging),
      m_fightNum(rival.fight_ability_) {
  constexpr int mostRewards = 6;
  // The call also writes m_hasRandomReward. Rewards past the sixth are left out.
  for (const auto& reward : getExpeditionReward(rival.scene_node_id_, m_hasRandomReward)) {
    if (m_rewards.Count() < mostRewards) m_rewards.Add(New<ExpeditionStepReward>(reward));
  }
  auto shown = getCardData(rival.display_card_sid_);
  Text model = shown ? PubMethod::GetRealModelRes(shown->cardRes_) : Text("");
  // Without a hero or a model name the default "BasicBoy" stays.
  if (!model.IsEmpty()) m_resourceName = model;
  for (const auto& hero : heroes) m_heros.Add(New<EnemySquadMemberData>(hero, true, false));
}
