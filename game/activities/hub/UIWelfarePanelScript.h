// The welfare hub's screen: a button for each activity, the chosen one lit.
#pragma once

#include <functional>

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"
#include "game/ui/CellPool.h"

bool IsListed(const GameClient::SActivityIndexItem& row);  // it has a button there, for this player

class UIWelfareButtonItemScript : public Shared {
 public:
  explicit UIWelfareButtonItemScript(Ref<GameObject> button);
  void Show(Ref<GameClient::SActivityIndexItem> row);
  void showEnabled(int type);  // the type of the chosen one
  void ShowRedPoint();
  Ref<GameObject> Object() const { return m_button; }

  Ref<GameClient::SActivityIndexItem> data;

 private:
  Ref<GameObject> m_button;
};

class UIWelfarePanelScript : public Shared {
 public:
  UIWelfarePanelScript();
  void show(int type = -1);  // with the page of that type, else the first
  void destroy();
  std::function<void()> Place() const;  // opens it again as it is now
  void refreshBtn();
  void showBtnEnabled(int type);
  bool IsThere() const { return static_cast<bool>(m_root); }  // it goes with the screen it lies over

 private:
  void buttonClick(Ref<UIWelfareButtonItemScript> button);

  Ref<GameObject> m_root;
  CellPool<UIWelfareButtonItemScript> m_buttons;
  List<Ref<GameClient::SActivityIndexItem>> m_rows;  // what they stand for
};
