// The strip of properties beside a list of runes: whatever is switched on filters it at once.
#pragma once

#include "engine/base/Callback.h"
#include "game/items/runes/FuWenSysDataMgr.h"
#include "game/items/runes/filters/FuWenPropFiltrates.h"

class FuwenFiltrateToggleUI : public Shared {
 public:
  using Chosen = Callback<List<Text>, EFuWenSortType, int, bool>;
  FuwenFiltrateToggleUI(Ref<GameObject> strip, Chosen callBack);
  void Choose(const List<Text>& props) { m_props->Choose(props); }
  void ResetAllToggle() { m_props->Reset(); }
  void SetUIActive(bool active) { m_ui->SetActive(active); }

 private:
  Ref<GameObject> m_ui;
  Ref<FuWenPropFiltrates> m_props;
};
