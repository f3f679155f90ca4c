// The random events that wait: one row for each.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Grid;
class ScrollView;
namespace GameClient {
struct SEventData;
}

class RandomEventUI : public Shared {
 public:
  class RandomEventItemUI;

  RandomEventUI(Ref<GameObject> chapterScreen, Callback<bool> hideFightUI);
  void Show(List<Ref<GameClient::SEventData>> list);
  void closeUI();

 private:
  void OnClose(Ref<GameObject>) { closeUI(); }

  Ref<GameObject> gameObject;
  Ref<Grid> ListGrid;
  Ref<ScrollView> ListScrollView;
  Callback<bool> m_hideFightUI;
};

class RandomEventUI::RandomEventItemUI : public Shared {
 public:
  RandomEventItemUI(Ref<GameObject> grid, Callback<> callBack, Callback<bool> hideFightUI);
  void Show(Ref<GameClient::SEventData> item);

 private:
  void OnGo(Ref<GameObject>);

  Ref<GameObject> ItemGO;
  int miniGameType = 0;
  Callback<> m_CallBace;  // closes the list
  Callback<bool> m_hideFightUI;
};
