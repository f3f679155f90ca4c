/*
 * Heads one family battle in the report with names, servers and power, and later with victory or
 * defeat. SetData comes first and locks the merit lists; ShowResult draws the outcome and unlocks
 * them, and a click on a family's button then hands its members to the parent screen. The attacker
 * is on the left and comes from the record's fields ending in 1, the defender on the right from
 * those ending in 0.
 */
#include "game/family/citywar/reports/FamilyBigWarReportTitleItem.h"

#include "abi/CityWarRecords.h"
#include "engine/draw/Theme.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/reports/FamilyBigWarReportUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace Widgets;

static const Theme::Names titleNames{{"guozhanzhanbaosheng", "victory"}, {"guozhanzhanbaobai", "defeat"}};

FamilyBigWarReportTitleItem::FamilyBigWarReportTitleItem(Ref<GameObject> go,
                                                         Ref<FamilyBigWarReportUI> parentUI)
    : UIBase(go), m_parentUI(parentUI) {
  VNCommonFunc::AddBtnMsg(m_root, "Btn_LeftFamilyData", {this, [this] { OnFamilyData(true); }});
  VNCommonFunc::AddBtnMsg(m_root, "Btn_RightFamilyData", {this, [this] { OnFamilyData(false); }});
  Widgets::Show(m_root, "Sprite_LeftFamilyRet", false);
  Widgets::Show(m_root, "Sprite_RightFamilyRet", false);
}

void FamilyBigWarReportTitleItem::SetData(const Ref<PFamWarFamilyBattle>& famBattle) {
  m_famBattle = famBattle;
  // Rows are filled again on a refresh, so a decided battle needs ShowResult after every SetData.
  m_allowShowMerit = false;
  if (!famBattle) return;
  auto show = [this](const char* side, const Text& name, int server, int power) {
    SetText(m_root, Str("Label_", side, "FamilyName"),
            FamilyBigWarDataHelper::GetNameWithServer(name, server));
    m_root->FindComponent<UISpriteLabel>(Str("SpriteLabel_", side, "FightValue"))->SetText(Str(power));
  };
  show("Left", famBattle->FamilyName1, famBattle->ServerId1, famBattle->FamilyFightAbility1);
  show("Right", famBattle->FamilyName0, famBattle->ServerId0, famBattle->FamilyFightAbility0);
}

void FamilyBigWarReportTitleItem::ShowResult() {
  m_allowShowMerit = true;
  if (!m_famBattle) return;
  // 0 means that the family on the right won. Any other value counts for the left, so exactly one
  // side gets the victory sprite.
  bool attackerWon = m_famBattle->WinnerIdx != 0;
  auto show = [this](const char* name, bool won) {
    Widgets::Show(m_root, name, true);
    SetSprite(m_root, name, won ? "guozhanzhanbaosheng" : "guozhanzhanbaobai");
  };
  show("Sprite_LeftFamilyRet", attackerWon);
  show("Sprite_RightFamilyRet", !attackerWon);
}

void FamilyBigWarReportTitleItem::OnFamilyData(bool isAttacker) {
  auto team = !m_famBattle ? nullptr : isAttacker ? m_famBattle->Team1 : m_famBattle->Team0;
  // Without a battle, a team list or a parent the click does nothing; the notice is kept for a
  // list that exists but may not be seen yet.
  if (!team || !m_parentUI) return;
  if (!m_allowShowMerit) return Toast(10365);  // "To be seen once it is decided"
  m_parentUI->ShowMeritMemberInfos(team, isAttacker);
}
