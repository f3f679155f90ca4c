// CardDestinyPanelUI: the page of a hero's destinies: a row for each, with the heroes or pets that it ties
// together.
#pragma once

#include "game/ui/UIBase.h"

class ICardInfoSystem;
class PetCommonItemUIBase;
class ScrollView;
struct CardDestinyItemData;

class CardDestinyItemUI : public UIBase {
 public:
  CardDestinyItemUI(Ref<GameObject> parent, Back<ICardInfoSystem> callback);
  void SetData(Ref<CardDestinyItemData> data);
  void OnDestinyCard(Ref<GameObject> go);
  // Lets a drag that begins on the object scroll the list as well.
  static void AddDragger(Ref<GameObject> go, Ref<ScrollView> scrollView);

 private:
  void OnDetail(Ref<GameObject>);
  void AddIcons();

  Back<ICardInfoSystem> m_callback;
  Ref<ScrollView> m_list;
  Ref<CardDestinyItemData> m_data;
  List<Ref<PetCommonItemUIBase>> m_destinyIconList = m_destinyIconList.New();
};

class CardDestinyPanelUI : public UIBase {
 public:
  CardDestinyPanelUI(Ref<GameObject> parent, Back<ICardInfoSystem> callback);
  void SetData(List<Ref<CardDestinyItemData>> datas);

 private:
  Back<ICardInfoSystem> m_callback;
  List<Ref<CardDestinyItemUI>> m_cardDestinyItemList = m_cardDestinyItemList.New();
};
