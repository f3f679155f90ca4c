/*
 * Passes every reported change of the property toggles straight on, with fixed values for order,
 * suit and worn runes.
 */
#include "game/items/runes/filters/FuwenFiltrateToggleUI.h"

FuwenFiltrateToggleUI::FuwenFiltrateToggleUI(Ref<GameObject> strip, Chosen callBack) : m_ui(strip) {
  auto changed = [=, this] { callBack(m_props->Chosen(), EFuWenSortType::Normal, 0, false); };
  m_props = New<FuWenPropFiltrates>(strip->Find("Scroll View"), Callback<>{this, changed});
}
