/*
 * Shows a before-and-after comparison and hands control back when it is clicked away. CardPropInfo
 * turns two numbers into ready texts at construction, so the dialog itself does no arithmetic and
 * just copies them into labels. ShowDialogUI keeps the callback, fills both heads and goes through
 * the rows; OnBtnClick later runs that callback. The public calls check m_dialogGo first, as the
 * template may have failed to load.
 */
#include "game/heroes/growth/CardStarLevelUpDialogUI.h"

#include "engine/base/Numbers.h"
#include "engine/ui/Label.h"
#include "game/config/LanguageMap.h"
#include "game/guide/GuideSys.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using VNCommonFunc::GetComponentByName;

CardPropInfo::CardPropInfo(double preValue, double afterValue, Text nameKey, Writer write)
    : m_before(write(preValue)), m_after(write(afterValue)) {
  // The gain is taken from the written texts, not from the raw values, so that the line adds up
  // for the player. If write rounds to whole numbers, 10.4 and 12.6 show as 10 and 13, and the
  // gain reads 3 instead of 2. So write must give text that ParseDouble can read, without a unit.
  constexpr int colon = 2372;
  Text name = LanguageMap::Named(nameKey);
  m_name = Str(name, Lang(colon));
  // As the two shown values differ.
  double gain = ParseDouble(m_after).value() - ParseDouble(m_before).value();
  m_upInfo = Str("(", name, "+", write(gain), ")");
}

CardStarLevelUpDialogUI::CardStarLevelUpDialogUI(Ref<GameObject> parent)
    : m_dialogGo(PubMethod::GetInstanceGObyPath("PublicDialog/StarLevelUpDialog", parent)) {
  if (!m_dialogGo) return;
  m_preCardHead = New<NormalCardHeadUI>(m_dialogGo->Find("PreUpgrade"));
  m_afterCardHead = New<NormalCardHeadUI>(m_dialogGo->Find("AfterUpgrade"));
  VNCommonFunc::AddBtnMsg(m_dialogGo, "Btn_CloseBg", {this, &CardStarLevelUpDialogUI::OnBtnClick});
}

void CardStarLevelUpDialogUI::ShowDialogUI(Ref<NormalCardHeadData> preInfo, Ref<NormalCardHeadData> afterInfo,
                                           List<Ref<CardPropInfo>> propInfos, int preAbility,
                                           int afterAbility, Callback<> call) {
  constexpr int rows = 8;
  if (!m_dialogGo) return;
  m_callBack = call;
  m_dialogGo->SetActive(true);
  m_preCardHead->SetData(preInfo, true);
  m_afterCardHead->SetData(afterInfo, true);
  // With three properties, rows 0 to 2 are filled and 3 to 7 get nullptr, which hides what an
  // earlier showing left there. Properties past the eighth aren't shown.
  for (int i = 0; i < rows; ++i) ShowRow(i, i < propInfos.Count() ? propInfos[i] : nullptr);
  GetComponentByName<UISpriteLabel>(m_dialogGo, "PreAbility")->SetText(Str(preAbility));
  GetComponentByName<UISpriteLabel>(m_dialogGo, "AfterAbility")->SetText(Str(afterAbility));
}

void CardStarLevelUpDialogUI::ShowRow(int index, Ref<CardPropInfo> info) {
  auto row = m_dialogGo->Find(Str("PropertyItem", index));
  row->SetActive(static_cast<bool>(info));
  if (!info) return;
  Widgets::SetText(row, "Label_Name", info->m_name);
  Widgets::SetText(row, "Label_Pre", info->m_before);
  Widgets::SetText(row, "Label_After", info->m_after);
  Widgets::SetText(row, "Label_StrengthUp", info->m_upInfo);
}

void CardStarLevelUpDialogUI::HideUI() {
  if (m_dialogGo) m_dialogGo->SetActive(false);
}

void CardStarLevelUpDialogUI::OnBtnClick(Ref<GameObject>) {
  // Copied first, since the callback may show this dialog again and so replace m_callBack while it
  // runs. Hiding comes before the call for the same reason: afterwards it would close the new
  // showing.
  auto callBack = m_callBack;
  HideUI();
  callBack();
  GuideSys::ExcuteNextGuide();
}
