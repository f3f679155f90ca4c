#include "game/items/runes/filters/FuwenFiltrateToggleUI.h"

#include "game/ui/VNPropIconDataMap.h"

FuwenFiltrateToggleUI::FuwenFiltrateToggleUI(Ref<GameObject> strip, Chosen callBack) : m_ui(strip) {
  auto isOffered = [](const VNPropIconData& property) {
    return property.m_sortIndex < 1 || property.m_sortIndex > 3;
  };
  auto changed = [=, this] { callBack(m_props->Chosen(), EFuWenSortType::Normal, 0, false); };
  m_props = New<FuWenPropFiltrates>(strip->Find("Scroll View"), isOffered, Callback<>{this, changed});
}
