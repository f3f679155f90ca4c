/*
 * Handles on tabs that exist already: the constructors look up the parts by name, and later calls
 * switch those that were found. ToogleInfo's Destroy also destroys the tab's object, while that of
 * ToggerBtnHelp just lets go of it.
 */
#include "game/ui/widgets/ToogleInfo.h"

#include "engine/ui/Toggle.h"
#include "game/ui/VNCommonFunc.h"

// The toggle must not be null, as its children are looked up at once.
ToogleInfo::ToogleInfo(Ref<GameObject> toggle, UIMsgDelegate msg)
    : m_toggle(toggle),
      m_point(toggle->Find("Sprite_Point")),
      m_select(toggle->Find("Selected")),
      m_unSelect(toggle->Find("UnSelected")) {
  VNCommonFunc::AddBtnMsg(toggle, msg, VNCommonFunc::Trigger::OnClick, AudioType::TabChange);
}

void ToogleInfo::Select(bool selected) {
  if (m_select) m_select->SetActive(selected);
  if (m_unSelect) m_unSelect->SetActive(!selected);
}

void ToogleInfo::Destroy() {
  ::Destroy(m_toggle);
  m_toggle = m_point = m_select = m_unSelect = nullptr;
}

ToggerBtnHelp::ToggerBtnHelp(Ref<GameObject> togger, Text Path) {
  if (!togger) return;
  m_togger = togger->FindComponent<Toggle>(Path);
  // Sought below the toggle found by the path, not below the object passed in.
  m_redPoint = m_togger ? m_togger->Owner()->Find("Sprite_Point") : nullptr;
  ShowRedTips(false);
}

void ToggerBtnHelp::ShowBtnType(bool clickBtn) {
  if (m_togger) m_togger->SetValue(clickBtn);
}
void ToggerBtnHelp::ShowRedTips(bool active) {
  if (m_redPoint) m_redPoint->SetActive(active);
}
void ToggerBtnHelp::Destroy() {
  m_togger = nullptr;
  m_redPoint = nullptr;
}
