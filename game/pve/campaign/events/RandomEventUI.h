// The random events that wait: one row for each.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

// Declares the panel of waiting random events and the row it is made of. The panel gives its rows
// two callbacks, one that closes the list and one that hides or shows the chapter screen.
class Grid;
class ScrollView;

class RandomEventUI : public Shared {
 public:
  class RandomEventItemUI;

  RandomEventUI(Ref<GameObject> chapterScreen, Callback<bool> showChapter);
  void Show(List<Ref<GameClient::SEventData>> list);
  void closeUI();

 private:
  void OnClose(Ref<GameObject>) { closeUI(); }

  // Null if the chapter screen has no such panel.
  Ref<GameObject> m_gameObject;
  Ref<Grid> m_listGrid;
  Ref<ScrollView> m_listScrollView;
  Callback<bool> m_showChapter;
};

class RandomEventUI::RandomEventItemUI : public Shared {
 public:
  RandomEventItemUI(Ref<GameObject> grid, Callback<> callBack, Callback<bool> showChapter);
  void Show(Ref<GameClient::SEventData> item);

 private:
  void OnGo(Ref<GameObject>);

  Ref<GameObject> m_itemGO;
  // Set by Show and used by OnGo to enter the game.
  int m_miniGameType = 0;
  Callback<> m_CallBace;  // closes the list
  Callback<bool> m_showChapter;
};
