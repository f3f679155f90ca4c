// CardUpgradeSys: raises a hero's level with items, in a dialog over the hero information. A press uses one
// item; held, it uses more and more with each answer, until it is let go or nothing is left. What the player
// hasn't got can be bought.
#pragma once

#include "game/core/ServerListener.h"
#include "game/core/TimerHelper.h"
#include "game/heroes/growth/CardUpgradeUI.h"

class FightingValueChangeUI;

class CardUpgradeSys : public ServerListener {
 public:
  explicit CardUpgradeSys(Ref<FightingValueChangeUI> fightValueUI);  // which may be none
  void ShowCardUpgrade(int cardSId);
  void HideUI();
  Ref<GameObject> GetRoot() const { return m_cardUpgradeUI->GetRoot(); }
  void Destroy() override;

 private:
  using EventType = CardUpgradeUI::ECardUpgradeEventType;

  void OnUIEvent(EventType type, Ref<CardUpgradeUI::CardUpgradeNeedBoxData> box);
  void OnPress(int itemSid);
  void OnHeld();
  void OnRelease();
  void UseItem();
  int CountOfUse() const;
  void OnItemUsed();
  void OnLevelUp(std::int32_t hero);
  void Fill();
  void GotoBuyExp(int itemSid);
  void BuyExp(int itemSid, int count, int price);

  Ref<CardUpgradeUI> m_cardUpgradeUI;
  Ref<FightingValueChangeUI> m_fightValueUI;
  int m_curShowCardSId = -1, m_curUseItemSId = -1;
  bool m_toldGuide = false;                     // of the first use
  bool m_isClick = false, m_isUseItem = false;  // pressed, and held long enough to go on
  Ref<GameObject> m_touched;                    // where the pointer has to stay
  int m_curUseCount = 1, m_addFrequency = 1;    // items with the next use, and how many more each time
  Timer m_oneClickId;
};
