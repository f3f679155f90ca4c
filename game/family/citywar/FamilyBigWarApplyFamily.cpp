/*
 * Fills the list of families that declared war on a town and tells how the declaration of the
 * player's own family fares. Init takes each new set of details; m_bInit decides whether the list
 * is shown afresh from its start or updated where the player has scrolled to. Enable and a change
 * of town set that flag, and the next filling of the list uses it up.
 */
#include "game/family/citywar/FamilyBigWarApplyFamily.h"

#include "abi/CityWarRecords.h"
#include "abi/FamilyWarRecords.h"
#include "engine/ui/Label.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"

using namespace Widgets;

void FamilyBigWarApplyFamilyRecordItem::Show(const Ref<PFamWarTeamInfo>& record, Color changeColor) {
  if (!record) return;
  SetText(m_root, "Label_Name",
          FamilyBigWarDataHelper::GetNameWithServer(record->FamilyName, record->ServerId));
  SetText(m_root, "Label_Active", Str(record->Liveness));
  for (const char* name : {"Label_Name", "Label_Active"})
    m_root->FindComponent<Label>(name)->SetColor(changeColor);
}

FamilyBigWarApplyFamily::FamilyBigWarApplyFamily(Ref<GameObject> go)
    : UIWarBase(go),
      m_records(CellsOf<FamilyBigWarApplyFamilyRecordItem>(
          m_root->Find("Grid"), "FamilyBigWar/FamilyBigWarApplyFamilyRecordItem")) {
  for (const char* name : {"NoAppliedGo", "Sprite_ColumnFrame", "Sprite_Applied"})
    Widgets::Show(m_root, name, false);
}

void FamilyBigWarApplyFamily::Enable(bool enable) {
  if (enable) {
    m_bInit = true;
  } else if (m_root) {
    // Hidden until Init shows it again, so that a reopened page doesn't start with the rows of the
    // former town.
    Widgets::Show(m_root, "Scroll View", false);
  }
  UIWarBase::Enable(enable);
}

void FamilyBigWarApplyFamily::Init(const Ref<PFamWarDetailedInfo>& detailFamilyInfo) {
  if (!m_root || !detailFamilyInfo || !detailFamilyInfo->CityInfo) return;
  int town = detailFamilyInfo->CityInfo->CityId;
  // The exchange returns the town shown before; if it is another one, the place in its list means
  // nothing here.
  if (std::exchange(m_curTownID, town) != town) m_bInit = true;
  Widgets::Show(m_root, "Scroll View", true);
  ShowOwnDeclaration(detailFamilyInfo);

  auto teams = detailFamilyInfo->AllTeamInfo;
  // Without a list the rows, the frame and m_bInit stay as they were, but the own declaration
  // above is already up to date.
  if (!teams) return;
  Widgets::Show(m_root, "Sprite_ColumnFrame", teams.Count() > 0);
  Widgets::Show(m_root, "NoAppliedGo", !teams.Count());
  auto row = FamilyBigWarDataHelper::GetFamWarCityData(town);
  // Rows are coloured by their place, so the fill must meet them in the server's order. With an
  // AttackedNum of 2, places 0 and 1 are yellow and place 2 has the default colour.
  int attackers = row ? row->AttackedNum : 3, position = 0;
  auto fill = [&](FamilyBigWarApplyFamilyRecordItem& item, const Ref<PFamWarTeamInfo>& team) {
    item.Show(team, position++ < attackers ? Color::FromBytes(253, 233, 103) : Color());
  };
  if (std::exchange(m_bInit, false)) {
    m_records.Show(teams, fill);
  } else {
    m_records.Update(teams, fill);
  }
}

void FamilyBigWarApplyFamily::ShowOwnDeclaration(const Ref<PFamWarDetailedInfo>& detailFamilyInfo) {
  auto state = Holder()->GetTownState(detailFamilyInfo->CityInfo->CityId);
  // A family that holds the town has nothing to declare there, attacked or not, so the mark is
  // hidden and no result is looked up.
  bool isHeld = state == ETownState::eOccupy || state == ETownState::eDefense;
  Widgets::Show(m_root, "Sprite_Applied", !isHeld);
  // Beside the declaration there is less room.
  auto desc = m_root->Find("Label_Desc");
  desc->SetLocalPosition({isHeld ? 0.f : 64.f, desc->LocalPosition().y, 0});
  if (isHeld) return;
  auto result = FamilyBigWarDataHelper::GetDeclareRet(detailFamilyInfo);
  SetText(m_root, "Label_Applied",
          Lang(result == EDecalreRet::eSuc    ? 10342
               : result == EDecalreRet::eFail ? 10341
                                              : 10343));
}
