// TitleManagerSys: the window in which the player chooses the title that others see, or none.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "game/core/TheOne.h"
#include "game/ui/CellPool.h"

class UIBase;

class TitleManagerSys : public Shared, public Single<TitleManagerSys> {
 public:
  TitleManagerSys();
  ~TitleManagerSys() override;
  void Show(Callback<Text> changed);  // told the chosen title, "" for none
  void Destroy() { Close(); }

 private:
  void SelectedTitle(const Ref<GameClient::SSmartNameData>& title);
  void Confirm();
  void Close();

  Ref<UIBase> m_ui;
  Callback<Text> m_changed;
  CellPool<UIBase> m_buttons;
  List<Ref<GameClient::SSmartNameData>> m_titles;
  Ref<GameClient::SSmartNameData> m_picked;  // none: no title is to be shown
};
