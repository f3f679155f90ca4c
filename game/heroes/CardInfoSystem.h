// One hero: equipment, skills, growth.
#pragma once

#include "abi/HeroEnums.h"
#include "engine/base/Map.h"
#include "game/core/UnbuiltSys.h"

class CardMasterFragmentUI;
class OneKeyEquipSys;
struct CardEquipmentData;
struct CardInfoHeroData;
struct GameCard;

class CardInfoSystem : public UnbuiltSys {
 public:
  CardInfoSystem() : UnbuiltSys(ESubSys::CARDINFO) {}
  // The properties of a hero that are shown, in order.
  static constexpr std::array<const char*, 19> m_propsInfoList = {
      "command_",         "strengh_",         "intellect_",  "hp_max_",
      "attack_[1]",       "attack_[2]",       "defence_[1]", "defence_[2]",
      "critical_",        "anti_critical_",   "hit_",        "dodge_",
      "anti_defence_[1]", "anti_defence_[2]", "state_hit_",  "state_dodge_",
      "vampire_",         "heal_effect_",     "speed_"};
  void SetShowCardUpgradeDialog(bool /*show*/) {
    NotBuilt("CardInfoSystem::SetShowCardUpgradeDialog");
  }  // the window that raises levels is open
  List<Ref<CardInfoHeroData>> GetHeroesDataList() { return NotBuilt("CardInfoSystem::GetHeroesDataList"); }
  Ref<CardMasterFragmentUI> GetMasterFragmentUI() { return NotBuilt("CardInfoSystem::GetMasterFragmentUI"); }
  Ref<OneKeyEquipSys> GetOneKeyEquipUI() { return NotBuilt("CardInfoSystem::GetOneKeyEquipUI"); }
  void RefreshEquipmentPetDic() { NotBuilt("CardInfoSystem::RefreshEquipmentPetDic"); }
  void RefreshPropDic(bool /*first*/) { NotBuilt("CardInfoSystem::RefreshPropDic"); }
  void SetDestinyPanelData() { NotBuilt("CardInfoSystem::SetDestinyPanelData"); }
  void SetLeftPanelData(bool /*refresh*/) { NotBuilt("CardInfoSystem::SetLeftPanelData"); }
  void SetPropPanelData() { NotBuilt("CardInfoSystem::SetPropPanelData"); }
  void SetSkillPanelData(int /*changeType*/) { NotBuilt("CardInfoSystem::SetSkillPanelData"); }
  void SetUniqueSkillPanelData(int /*changeType*/) { NotBuilt("CardInfoSystem::SetUniqueSkillPanelData"); }
  void SetUpPropInfo(Callback<> /*callback*/) { NotBuilt("CardInfoSystem::SetUpPropInfo"); }
  // The experience in words, and its share of what the next level needs.
  Text GetExpLabel(Ref<GameCard> /*card*/, float& /*share*/) {
    return NotBuilt("CardInfoSystem::GetExpLabel");
  }
  // By slot, and how many of them are complete.
  Map<GameClient::EEquipIndex, Ref<CardEquipmentData>> GetEquipmentDataDic(int& /*complete*/) {
    return NotBuilt("CardInfoSystem::GetEquipmentDataDic");
  }
};
