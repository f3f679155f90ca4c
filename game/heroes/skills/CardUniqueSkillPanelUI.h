// CardUniqueSkillPanelUI: the page of a hero's unique skill: its stars, what each of them gives, and what the
// next one takes.
#pragma once

#include "game/heroes/skills/CardUnqiueSkillData.h"
#include "game/ui/Terms.h"
#include "game/ui/Widgets.h"

class ICardInfoSystem;

class CardUniqueSkillPanelUI : public Shared {
 public:
  CardUniqueSkillPanelUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack);
  void Show(bool show) { m_root->SetActive(show); }
  void RefreshData(Ref<CardUnqiueSkillData> data, int cardID, ECardRefreshType changeType);

 private:
  void ShowCosts();
  void AddCost(const Ref<GameClient::SCostItem>& cost);
  void ShowStars();
  void ShowAttributes(bool hasGrown);
  void ShowAttribute(const Ref<GameObject>& row, const UniqueSkillActiveAttrData& data);
  Terms GetTerms() const;
  void OnLevelUp();
  void OnPressCost(const Ref<GameObject>& icon, const GameClient::SCostItem& cost);

  Ref<GameObject> m_root;
  Back<ICardInfoSystem> m_callBack;
  Widgets::SkillIcon m_icon;
  Ref<CardUnqiueSkillData> m_data;
  List<Text> m_opening = m_opening.New();  // the keys of the attributes that are opening now
  int m_cardID = 0;
};
