// The rune screen: the six slots of a hero and what is in them, what that amounts to, and all heroes beside
// them. A worn rune that is touched shows itself with what can be done to it.
#pragma once

#include <optional>

#include "game/core/TimerHelper.h"
#include "game/items/runes/FuWenCardUI.h"
#include "game/items/runes/FuWenSysDataMgr.h"
#include "game/items/runes/IFuWenHandler.h"

class FuWenPropsListUI;
class PropDesPanelUI;

class FuWenSysUI : public Shared {
 public:
  explicit FuWenSysUI(Ref<IFuWenHandler> callBack);
  void Destroy();

  void SetData(Ref<FuWenCardData> cardData);  // whose runes are shown
  void SetCardList(List<Ref<FuWenCardData>> heroes);
  void FreshCards(const List<Ref<FuWenCardData>>& heroes);  // in that list
  void SetPropsList(FuWenSysDataMgr::Props runeProps, FuWenSysDataMgr::Props suitProps);
  void SetSelectRune(int slot);
  void EquipRune(int slot, bool allEquip);  // celebrates it
  int CheckSlotLockNum() const;             // how many slots are open
  void ShowKeys(bool canEquip, bool canUnEquip);
  void SetAutoEquip() { m_autoEquip = true; }  // all slots were filled at once: told after the celebration

  // --- A rune's own panel. Without a way to close it, it stands beside the workshop.
  void ShowFuwenDetail(bool show, bool hideCloseBtn);
  bool IsDetailShown() const { return m_detail->IsActive(); }
  void InitFuwenDetail(const Ref<FuWenSysItemData>& rune);
  // What can be done to it, but for what the workshop beside it does already.
  void ShowDetailButtons(std::optional<EFuwenFuncType> underWay);

 private:
  void Bind();
  void BindDetail();
  void ShowSuits();
  void EquipHandle();

  Ref<GameObject> m_ui, m_detail;
  Ref<IFuWenHandler> m_callBack;
  List<Ref<FuWenSysItemUI>> m_equips = List<Ref<FuWenSysItemUI>>::New();
  List<Ref<FuWenCardUI>> m_cards = List<Ref<FuWenCardUI>>::New();
  Ref<FuWenPropsListUI> m_props, m_detailProps;
  Ref<FuWenSysItemUI> m_detailItem;
  Ref<PropDesPanelUI> m_desPanel;
  Ref<FuWenCardData> m_cardData;
  Timer m_timerID;
  bool m_autoEquip = false;
};
