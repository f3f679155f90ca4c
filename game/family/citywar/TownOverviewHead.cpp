/*
 * Shows one town as a button with icon, box, name and status, and passes a touch on to the war
 * system. SetData must find the town's config row before a touch can lead anywhere, because it
 * stores the name that OnTouched hands to the callback. The status can also be refreshed alone
 * later.
 */
#include "game/family/citywar/TownOverviewHead.h"

#include "abi/CityWarRecords.h"
#include "abi/FamilyWarRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

TownOverviewHead::TownOverviewHead(Ref<GameObject> root, Ref<IFamilyBigWarSys> callback)
    : UIBase(root), m_callback(callback) {
  AddBtnMsg(m_root, "Btn_GoTown", {this, [this] { OnTouched(); }});
  // The prefab's status text stays hidden until RefreshTownStatus has a real one to show.
  if (auto status = m_root->Find("Label_TownStatus")) status->SetActive(false);
}

void TownOverviewHead::SetData(const Ref<PFamMyCity>& myTownInfo) {
  // Missing info and an unknown city id both give a null row. The method then returns before it
  // changes anything, so the town shown before stays whole.
  auto row = myTownInfo ? FamilyBigWarDataHelper::GetFamWarCityData(myTownInfo->cityid) : nullptr;
  if (!row || !m_root) return;
  TownID = myTownInfo->cityid;
  m_townPosName = row->MeshParent;
  if (auto icon = GetComponentByName<Sprite>(m_root, "Sprite_TownHeadIcon"); icon && !row->Icon.IsEmpty())
    icon->SetSpriteName(row->Icon);
  if (auto box = GetComponentByName<Sprite>(m_root, "Sprite_TownHeadBox"))
    box->SetSpriteName(FamilyBigWarDataHelper::GetTownHeadBoxSprName(row->CityType));
  Widgets::SetText(m_root, "Label_TownName", row->CityName);
  RefreshTownStatus(myTownInfo->status);
}

void TownOverviewHead::RefreshTownStatus(int status) {
  auto label = GetComponentByName<Label>(m_root, "Label_TownStatus");
  if (!label) return;
  label->Owner()->SetActive(true);
  label->SetText(
      FamilyBigWarDataHelper::GetTownStatusShowStr(FamilyBigWarDataHolder::GetTownStateEnum(status)));
}

void TownOverviewHead::DisableCollider(bool disable) {
  // This switches the whole button object off, not just its collider.
  if (auto button = GetGameObjectByName(m_root, "Btn_GoTown")) button->SetActive(!disable);
}

void TownOverviewHead::OnTouched() {
  if (!m_callback) return;
  // The state is asked for at the moment of the touch, not taken from the label.
  if (Holder()->GetTownState(TownID) == ETownState::eDeclareFail)
    return Toast(10370);  // "The declaration on this town failed"
  if (!m_townPosName.IsEmpty()) m_callback->OnChooseTown(m_townPosName);
}
