// The list of heroes to choose from, by their way of fighting.
#pragma once

#include "game/items/runes/FuWenCardUI.h"

class IFuWenHandler;
struct ToogleInfo;

class FuWenSysCardsUI : public Shared {
 public:
  explicit FuWenSysCardsUI(Ref<IFuWenHandler> callBack);
  void SetData(List<Ref<FuWenCardData>> dataList, Text cardType);  // the name of the toggle that is on
  void ToggleCardSelect(int cardID);
  void Destroy() { ::Destroy(m_ui); }
  bool IsThere() const { return static_cast<bool>(m_ui); }  // it goes when the player closes it

 private:
  Ref<GameObject> m_ui;
  Ref<IFuWenHandler> m_callBack;
  List<Ref<FuWenCardUI>> m_cards = List<Ref<FuWenCardUI>>::New();
  List<Ref<ToogleInfo>> m_toggles = List<Ref<ToogleInfo>>::New();
};
