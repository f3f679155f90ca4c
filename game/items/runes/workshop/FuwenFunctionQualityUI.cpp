/*
 * Keeps a row of toggles to one at most and calls m_changed after the player's change. The toggles
 * hold the choice, and Quality reads it from them when asked.
 */
#include "game/items/runes/workshop/FuwenFunctionQualityUI.h"

#include "abi/HeroEnums.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/guide/GuideSys.h"
#include "game/items/runes/FuWenSysItemUI.h"
#include "game/ui/VNCommonFunc.h"

using namespace GameClient;

FuwenFunctionQualityUI::FuwenFunctionQualityUI(Ref<GameObject> row, Callback<> changed)
    : m_ui(row), m_changed(changed) {
  // Quality and OnToggleChange use the quality as the index in m_toggleList, so the order must
  // hold and the first quality must be 0.
  for (int quality = ERuneQuality_White; quality <= ERuneQuality_Gold; ++quality) {
    auto toggle = row->FindComponent<Toggle>(Str("Toggle", quality).View());
    toggle->Owner()
        ->FindComponent<Label>(Str("lb_", quality + 3).View())
        ->SetText(FuWenSysPredefine::QualityName(quality));
    toggle->changes.Add({this, [this, quality] { OnToggleChange(quality); }});
    VNCommonFunc::AddBtnMsg(toggle->Owner(), {});
    m_toggleList.Add(toggle);
  }
}

int FuwenFunctionQualityUI::Quality() const {
  int on = m_toggleList.FindIndex([](auto& toggle) { return toggle->GetValue(); });
  return on < 0 ? ERuneQuality_Max : on;
}

void FuwenFunctionQualityUI::OnToggleChange(int quality) {
  if (m_isSetting) return;
  // Read before ResetToggle, which switches this one off too. Pressing the toggle that is on
  // therefore leaves none on.
  bool isOn = m_toggleList[quality]->GetValue();
  ResetToggle();
  // ResetToggle clears the flag when it ends, so it must be set again before this SetValue.
  m_isSetting = true;
  m_toggleList[quality]->SetValue(isOn);
  m_isSetting = false;
  m_changed();
  if (isOn) GuideSys::ExcuteNextGuide();
}

void FuwenFunctionQualityUI::ResetToggle() {
  m_isSetting = true;
  for (auto toggle : m_toggleList) toggle->SetValue(false);
  m_isSetting = false;
}

void FuwenFunctionQualityUI::SetUIActive(bool active, bool withGold) {
  m_ui->SetActive(active);
  ResetToggle();
  m_toggleList[ERuneQuality_Gold]->Owner()->SetActive(withGold);
  // Comes after gold is shown or hidden, so that the row is laid out for the toggles now in it.
  m_ui->FindComponent<Grid>("QualityToggle")->Reposition();
}
