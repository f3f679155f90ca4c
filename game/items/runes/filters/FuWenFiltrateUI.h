// The panel that filters a list of runes by properties and suit, puts it in order, and leaves worn runes out
// or not.
#pragma once

#include "engine/base/Callback.h"
#include "game/items/runes/FuWenSysDataMgr.h"
#include "game/items/runes/filters/FuWenPropFiltrates.h"

class FuWenFiltrateTypeUI;

class FuWenFiltrateUI : public Shared {
 public:
  using Start = Callback<List<Text>, EFuWenSortType, int, bool>;
  explicit FuWenFiltrateUI(Start start);
  void Show();  // with nothing chosen
  void Hide() { m_ui->SetActive(false); }
  void Destroy();

 private:
  void ShowIncludeSuitBtn();
  void ShowSortFuWenBtn();
  void SetSortLabel(EFuWenSortType type);
  void SetSuitLabel(int suitID);
  void SetEquiped(bool included);
  void OfferReset();  // when there is something to put back

  Ref<GameObject> m_ui;
  Start m_start;
  Ref<FuWenPropFiltrates> m_props;
  Ref<FuWenFiltrateTypeUI> m_typeUI;  // while the player chooses a suit or an order
  EFuWenSortType m_sortType = EFuWenSortType::Normal;
  int m_suitID = 0;  // 0: all
};
