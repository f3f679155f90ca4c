// The page of a hero's unique skill.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/heroes/CardUnqiueSkillData.h"

class ICardInfoSystem;

class CardUniqueSkillPanelUI : public Shared {
 public:
  CardUniqueSkillPanelUI(Ref<GameObject> /*parent*/, ICardInfoSystem* /*callBack*/) {
    NotBuilt("CardUniqueSkillPanelUI");
  }
  void Show(bool /*show*/) { NotBuilt("CardUniqueSkillPanelUI::Show"); }
  void RefreshData(Ref<CardUnqiueSkillData> /*data*/, int /*cardID*/, ECardRefreshType /*changeType*/) {
    NotBuilt("CardUniqueSkillPanelUI::RefreshData");
  }
  void HidePath() { NotBuilt("CardUniqueSkillPanelUI::HidePath"); }
  void Destroy() { NotBuilt("CardUniqueSkillPanelUI::Destroy"); }
};
