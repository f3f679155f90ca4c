// The dialog in which a hero's level is raised: the hero, his experience, and the items that give it.
#pragma once

#include "game/core/TimerHelper.h"

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Atlas;

class CardUpgradeUI : public Shared {
 public:
  struct CardUpgradeNeedBoxData : Shared {
    std::uint16_t ItemSId = 0;
    Ref<Atlas> UseAtlas;
    Text BgQualityName, IconName, ItemName, ItemCount, Gives;
    Color color;  // of the name
  };
  struct CardUpgradeData : Shared {
    Ref<Atlas> UseAtlas;
    Text CardSpriteName, BgQualityName, FgQualityName, CardName, CardLevel, ExpContent;
    float ExpSliderValue = 0;
    Text m_forceType, m_attackType;
    int StarCount = 0;
    Text m_iconName;
    List<Ref<CardUpgradeNeedBoxData>> BoxDataList = List<Ref<CardUpgradeNeedBoxData>>::New();
  };
  enum class ECardUpgradeEventType { Close = 0, UseItem = 1, StopUse = 2 };  // an item is pressed, or let go

  CardUpgradeUI(Ref<GameObject> dialog,
                Callback<ECardUpgradeEventType, Ref<CardUpgradeNeedBoxData>> callBack);
  void SetData(Ref<CardUpgradeData> data);  // shows the dialog
  Ref<GameObject> GetRoot() const { return m_dialog; }
  void HideUI();
  void CardLevelUp();
  void Destroy();

 private:
  void ShowHero(const CardUpgradeData& data);
  void ShowBox(int index, const Ref<CardUpgradeNeedBoxData>& box);
  void HideLevelUp();

  Ref<GameObject> m_dialog;
  Callback<ECardUpgradeEventType, Ref<CardUpgradeNeedBoxData>> m_callBack;
  Ref<CardUpgradeData> m_data;
  Timer m_levelUpTimer;
};
