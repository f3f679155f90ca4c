/*
 * Turns the armies of a stage into the enemies to announce. Each army record is joined with its
 * card and its AI figures, and the army's own icon replaces the card's where it has one.
 */
#include "game/battle/formation/FormationInfo.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

List<Ref<FormationInfo>> EnemiesOf(const SFightFieldData& field) {
  auto enemies = List<Ref<FormationInfo>>::New();
  for (auto army : getSFightFieldArmysDatas(field.scene_data_id_, field.scene_node_id_)) {
    auto hero = getCardData(army->army_id_);
    // An army without a card is left out, so the list can be shorter than the stage's.
    if (!hero) continue;
    auto figures = getAIExData(army->army_id_);
    int level = figures ? figures->level_ : 0;  // unknown ones aren't shown
    auto info = New<FormationInfo>();
    info->m_cardData =
        PubMethod::GetNormalCardHeadData(hero, army->card_star_level_, army->card_official_rank_, level);
    info->m_cardData->Level = level ? Lang(2326, {level}) : Text("");  // "{0}"
    if (!army->army_icon_.IsEmpty()) info->m_cardData->Icon = army->army_icon_;
    info->m_boss = army->boss_flag_ == 1;
    info->m_model = hero->cardRes_;
    info->m_enemyMessage = hero->cardDesc_;
    // 0 stands for no element and leaves the name at its default.
    if (army->attribute_id_)
      info->m_elementSpriteName = NameOf(static_cast<ECardArrtibuteType>(army->attribute_id_));
    enemies.Add(info);
  }
  return enemies;
}
