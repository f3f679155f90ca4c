/*
 * Puts a FuWenPropData on one instance of the row template. The constructor makes the row and
 * remembers where the arrow and the difference stand; SetData can then be called again and again
 * to show other data or to hide the row. The child names must match those in the template,
 * "Noraml" included.
 */
#include "game/items/runes/FuWenPropUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/items/runes/FuWenPropData.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

void MoveLeft(const Ref<GameObject>& object, float way) {
  object->SetLocalPosition(object->LocalPosition() - Vec3{way, 0, 0});
}

}  // namespace

FuWenPropUI::FuWenPropUI(Ref<GameObject> parent, bool grid)
    : m_row(PubMethod::GetInstanceGObyPath("FuWenSys/FuWenPropInfo", parent)),
      m_upDownPlace(m_row->Find("Sprite_UpDown")->LocalPosition()),
      m_upDownValuePlace(m_row->Find("Label_UpDownValue")->LocalPosition()) {
  // The places were read before these shifts, so when SetData moves the arrow it counts from where
  // the template has it.
  if (!grid) return;
  MoveLeft(m_row->Find("Label_PropValue"), 12);
  MoveLeft(m_row->Find("Sprite_UpDown"), 6);
}

void FuWenPropUI::SetData(const Ref<FuWenPropData>& data) {
  m_row->SetActive(static_cast<bool>(data));
  if (!data) return;
  m_row->Find("Noraml")->SetActive(data->m_normalMode);
  m_row->Find("Slider")->SetActive(!data->m_normalMode);
  m_row->FindComponent<Sprite>("Sprite_PropIcon")->SetSpriteName(data->m_propIcon);
  Widgets::SetText(m_row, "Label_PropName", data->m_propName);
  m_row->FindComponent<Slider>("Progress")->SetValue(data->m_value);
  Widgets::SetText(m_row, "Label_ProgressValue", data->m_progressValue);
  Widgets::SetText(m_row, "Label_PropValue", data->m_propValue);
  auto arrow = m_row->FindComponent<Sprite>("Sprite_UpDown");
  auto difference = m_row->FindComponent<Label>("Label_UpDownValue");
  arrow->SetSpriteName(data->m_upDown);
  difference->SetText(data->m_upDownValue);
  arrow->Owner()->SetActive(data->m_showUpDown);
  difference->Owner()->SetActive(data->m_showUpDown);
  // Only lines without a shown value, such as those of a comparison, go on to move the arrow and
  // the difference. Both are set from the remembered places, so repeated calls do not push them
  // further each time.
  if (data->m_showPropValue) return;
  // Beside what the row says already.
  arrow->Owner()->SetLocalPosition(m_upDownPlace - Vec3{33.7f, 0, 0});
  difference->Owner()->SetLocalPosition(m_upDownValuePlace - Vec3{141, 0, 0});
}
