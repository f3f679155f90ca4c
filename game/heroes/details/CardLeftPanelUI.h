// CardLeftPanelUI: the left side of the hero information: the model, its slots and the other heroes.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"
#include "game/heroes/details/CardInfoSysFuncType.h"

class CardInfoEquipmentUI;
class CardInfoHero;
class ICardInfoSystem;
class Picture;
struct CardInfoHeroData;
struct CardInfoLeftPanelData;

class CardLeftPanelUI : public Shared {
 public:
  CardLeftPanelUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack, List<Ref<CardInfoHeroData>> heroes,
                  CardInfoSysFuncType type);
  void FlashTexture(Ref<Picture> texture);  // the camera's, in front of which the hero stands
  void SetLeftPanelData(Ref<CardInfoLeftPanelData> data, CardInfoSysFuncType type);
  // What the next rank asks for: a level, or, once it is reached, coins.
  void SetLevel(int level, bool isBelow, int cost);
  void SetHighestRank();
  void SetHeroDataList(List<Ref<CardInfoHeroData>> heroes);
  void SetSelectHeroInfo(int cardID);
  void ShowAnimationGo(Callback<> callBack);  // the new rank; most buttons are deaf meanwhile
  void OnEquiped(GameClient::EEquipIndex index);
  void OnEquiped(List<GameClient::EEquipIndex> indexes);
  void OnStarUp();
  void HideEquiped();
  void ShowHeroes(bool all);  // the list in place of the one who is shown
  void DestroyUI();           // ends what goes on
  void Destroy();

 private:
  using Action = void (ICardInfoSystem::*)();

  void BindButtons();
  void AddButton(const char* name, Action action, bool isDeafMeanwhile);
  void OnHeroes(Ref<GameObject> button);
  void ShowGrowth(const CardInfoLeftPanelData& data);
  void ShowSlots(const CardInfoLeftPanelData& data);
  void ShowFashion(bool canShow);
  void ShowWayUp(bool isHighest, bool hasPrice);

  Ref<GameObject> m_root;
  Back<ICardInfoSystem> m_callBack;
  Map<GameClient::EEquipIndex, Ref<CardInfoEquipmentUI>> m_slots = m_slots.New();
  List<Ref<CardInfoHero>> m_heroes = m_heroes.New();
  bool m_isDressed = false;  // for the next rank
  bool m_canClick = true;
  Timer m_timerID;
};
