#include "game/items/bag/BagPropBox.h"

#include "engine/ui/Label.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

BagPropBox::BagPropBox(Ref<GameObject> parent)
    : m_propGo(PubMethod::GetInstanceGObyPath("BagSys/PropNew", parent)) {}

void BagPropBox::SetPropBox(Ref<BagPropData> data) {
  if (!m_propGo) return;
  m_propGo->SetActive(static_cast<bool>(data));
  if (!data) return;
  GetComponentByName<Label>(m_propGo, "Label_PropInfo")->SetText(data->m_propName);
  GetComponentByName<Label>(m_propGo, "Label_PropValue")->SetText(data->m_propValue);
}
