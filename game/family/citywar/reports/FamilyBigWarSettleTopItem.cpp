/*
 * Shows who holds a town and for how long, or an empty state when there is no ranking. SetData
 * takes the first entry of the top list as the holder and decides whether the time still grows; if
 * so, UpdateSec works it out afresh and rewrites the label. The figure's picture comes separately
 * through SetRoleRenderTex.
 */
#include "game/family/citywar/reports/FamilyBigWarSettleTopItem.h"

#include "abi/CityWarRecords.h"
#include "engine/ui/TextureWidget.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace Widgets;

FamilyBigWarSettleTopItem::FamilyBigWarSettleTopItem(Ref<GameObject> go,
                                                     Callback<Ref<FamwarCityTop>> showRanking)
    : UIWarBase(go) {
  // The ranking is looked up at the click and not when the button is bound, so it is the one from
  // the latest SetData that opens.
  VNCommonFunc::AddBtnMsg(m_root, "Btn_SettleTopList", {this, [=, this] {
                                                          // "No ranking of this town yet"
                                                          if (!m_cityTopData) return Toast(10388);
                                                          showRanking(m_cityTopData);
                                                        }});
}

void FamilyBigWarSettleTopItem::SetData(const Ref<FamBigWarTownSimpleCsvData>& csvData,
                                        const Ref<FamwarCityTop>& cityTopData) {
  if (csvData) SetText(m_root, "Label_TownName", csvData->townName);
  m_cityTopData = cityTopData;
  // This has to be off before the early return below: UpdateSec reads TopList[0] unchecked and
  // relies on the flag being true only when that entry exists.
  m_needUpdate = false;
  Widgets::Show(m_root, "None", !cityTopData);
  Widgets::Show(m_root, "Info", static_cast<bool>(cityTopData));
  Widgets::Show(m_root, "Textue_Role", static_cast<bool>(cityTopData));
  if (!cityTopData || !cityTopData->TopList || !cityTopData->TopList.Count()) return;
  auto holder = cityTopData->TopList[0];
  Widgets::SetName(m_root, "Label_FamName", holder->FamilyName);
  Widgets::SetName(m_root, "Label_PlayerName", holder->PresidentName);
  m_realOccupyDuration = FamilyBigWarDataHelper::GetRealOccupyTownTime(holder);
  // The time runs on only if a settle time is set and the computed duration exceeds what was
  // already settled; if the two are equal, the label stays as it is.
  m_needUpdate = holder->SettleTime >= 1 && m_realOccupyDuration > holder->AlreadySettleTime;
  ShowTime();
}

void FamilyBigWarSettleTopItem::SetRoleRenderTex(const Ref<Picture>& tex) {
  auto role = m_root->FindComponent<TextureWidget>("Textue_Role");
  if (role) role->SetMainTexture(tex);
}

void FamilyBigWarSettleTopItem::UpdateSec() {
  if (!CheckUpdate() || !m_needUpdate) return;
  m_realOccupyDuration = FamilyBigWarDataHelper::GetRealOccupyTownTime(m_cityTopData->TopList[0]);
  ShowTime();
}

void FamilyBigWarSettleTopItem::ShowTime() {
  SetText(m_root, "Label_Time", PubMethod::Span(m_realOccupyDuration));
}
