/*
 * Makes one property row from a template under the parent and fills in its name and value, or
 * hides it when there is no data.
 */
#include "game/items/bag/BagPropBox.h"

#include "engine/ui/Label.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

BagPropBox::BagPropBox(Ref<GameObject> parent)
    : m_propGo(PubMethod::GetInstanceGObyPath("BagSys/PropNew", parent)) {}

void BagPropBox::SetPropBox(Ref<BagPropData> data) {
  if (!m_propGo) return;
  // Switched back on here too, since an earlier call without data may have hidden it.
  m_propGo->SetActive(static_cast<bool>(data));
  if (!data) return;
  Widgets::SetText(m_propGo, "Label_PropInfo", data->m_propName);
  Widgets::SetText(m_propGo, "Label_PropValue", data->m_propValue);
}
