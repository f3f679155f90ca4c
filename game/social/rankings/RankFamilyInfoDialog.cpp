/*
 * Shows one family's entry from the rankings in a dialog, with the member count taken from the
 * field that its board uses and set against the most that the family's level allows.
 */
#include "game/social/rankings/RankFamilyInfoDialog.h"

#include "abi/CompetitionEnums.h"
#include "engine/ui/Label.h"
#include "game/family/hall/FamilyChamberPredefine.h"
#include "game/native/config/FamilyData.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace VNCommonFunc;

RankFamilyInfoDialog::RankFamilyInfoDialog(Ref<GameObject> parent)
    : UIBase("RankingSys/RankFamilyDialog", parent) {
  // Both objects hide the dialog rather than destroy it, so the same instance can be shown again
  // for another family.
  for (const char* close : {"Btn_Close", "black"})
    AddBtnMsg(m_root, close, {this, [this] { Enable(false); }});
}

void RankFamilyInfoDialog::Show(const RankingListItemData& family) {
  Enable(true);
  // The south family board carries the member count in m_score2, and other boards are read from
  // m_score.
  bool isSouth = family.rankingType == GameClient::EBillBoardType_SouthFamily;
  int members = isSouth ? family.m_score2 : family.m_score;
  const std::pair<const char*, Text> texts[] = {
      {"familyLabel", family.family_name},
      {"leadLabel", family.family_leadName},
      {"RankLabel", Str(family.m_ranking)},
      {"countLabel", PubMethod::ASlashB(members, GameClient::getFamilyMaxMemberNum(family.m_level))},
      {"desLabel", FamilyChamberPredefine::StringPackageFunc(false, family.familyDesc)}};
  for (auto& [label, text] : texts) Widgets::SetText(m_root, label, text);
}
