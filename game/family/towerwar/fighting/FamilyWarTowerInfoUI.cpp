/*
 * Shows the tower that was touched: a list of places for players' troops, or one screen for the
 * computer's guards, and sets the small tip over a tower. In the list, a troop's troopId is the
 * number of its row, and SetData, ShowRow and RefreshChallengeBtnState all rely on that. SetData
 * draws a screen in full, while RefreshChallengeBtnState and SetTimeStr renew just the challenge
 * state and the time left. Presses go back to the manager.
 */
#include "game/family/towerwar/fighting/FamilyWarTowerInfoUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextureWidget.h"
#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/battle/formation/FormationHeroInListUI.h"
#include "game/family/towerwar/fighting/FamilyWarFightingData.h"
#include "game/family/towerwar/fighting/FamilyWarFightingMgr.h"
#include "game/social/players/PlayerFigure.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using Belong = EFamilyWarFightingTowerBelong;
using Mode = EFamilyWarFightingTeamViewMode;

// --- Troops of players.

FamilyWarTowerInfoUI::FamilyWarTowerInfoUI(Ref<GameObject> root, Ref<FamilyWarFightingMgr> callback,
                                           Ref<FamilyWarFightingMgr> itemCallback)
    : UIBase(root), m_items(root->Find("TeamItems")), m_itemCallback(itemCallback) {
  for (const char* name : {"Btn_CloseBg", "Btn_Close"})
    VNCommonFunc::AddBtnMsg(root, name, {this, [=] { callback->OnCloseTower(); }});
}

void FamilyWarTowerInfoUI::Destroy() {
  // The rows are destroyed one by one before the list lets go of them.
  for (const auto& row : m_familyWarTeamItemUIList) row->Destroy();
  m_familyWarTeamItemUIList.Clear();
  UIBase::Destroy();
}

void FamilyWarTowerInfoUI::SetData(const Ref<FamilyWarFightingTowerData>& data, bool rePos) {
  if (!data) return;
  constexpr float besideIcon = -192, withoutIcon = -300;
  Widgets::SetText(m_root, "Label_Title", data->name());
  m_root->Find("Sprite_ScoreTips")->SetActive(!data->isBuff());
  auto score = m_root->FindComponent<Label>("Label_ScoreTips");
  float y = score->Owner()->LocalPosition().y;
  // Moves the text sideways, as buff towers have no score icon beside it; its height is kept.
  score->Owner()->SetLocalPosition({data->isBuff() ? withoutIcon : besideIcon, y, 0});
  score->SetText(data->scorePerMinuteStr());
  Widgets::SetText(m_root, "Label_TeamCount", data->teamCountStr());
  auto& rows = m_familyWarTeamItemUIList;
  // Rows are added but never removed, so they are reused from tower to tower. After a tower of
  // five places, one of three still has five rows, and ShowRow hides those for which it finds no
  // troop.
  while (rows.Count() < data->maxTeamCount()) {
    auto row = PubMethod::GetInstanceGObyPath("FamilyWar/FamilyWarTeamItem", m_items);
    // The count is read before the row is added, so the first row gets 0, the second 1, matching
    // troopId.
    rows.Add(New<FamilyWarTeamItemUI>(row, rows.Count(), m_itemCallback));
  }
  for (int place = 0; place < rows.Count(); ++place) ShowRow(place, *data);
  m_items->Get<Layout>()->Reposition();
  if (rePos) {
    // Climbs from the list itself to the nearest scroll view above it and resets that one. Without
    // rePos the player's place in the list is kept.
    for (auto list = m_items; list; list = list->Parent()) {
      if (auto view = list->Get<ScrollView>()) {
        view->ResetPosition();
        break;
      }
    }
  }
  // The same case in which ShowRow hides the free places of an enemy tower: nobody is in it and it
  // can't be challenged.
  m_root->Find("Nothing")->SetActive(data->belong() == Belong::EnemyTeam && !data->curTeamCount() &&
                                     !data->canChallenge());
}

// Finds the troop by troopId and not by its position in the list, so the order of the records
// doesn't matter.
void FamilyWarTowerInfoUI::ShowRow(int place, const FamilyWarFightingTowerData& tower) {
  auto row = m_familyWarTeamItemUIList[place];
  auto teams = tower.GetTeamDataList();
  auto team =
      teams ? teams.Find([=](const Ref<FamilyWarFightingTeamData>& one) { return one->troopId == place; })
            : nullptr;
  bool isEnemy = tower.belong() == Belong::EnemyTeam;
  Mode mode = isEnemy ? Mode::TowerInfo4Enemy : Mode::TowerInfo4MyTeam;
  // Free places are offered in any tower that isn't the enemy's. In an enemy tower they appear
  // just while it holds no troops and can be challenged; with two troops inside, the others stay
  // hidden.
  bool canEnter = !isEnemy || (!tower.curTeamCount() && tower.canChallenge());
  row->Enable(team && (!team->isEmpty() || canEnter));
  // Also keeps the next line from reading a null troop, since a place without a record was
  // disabled above.
  if (!row->IsEnabled()) return;
  team->isEmpty() ? row->SetEmptyData(mode) : row->SetData(team, mode);
}

// Renews the buttons and the remaining time without touching heroes, names or the scroll position.
// Towers that aren't the enemy's are skipped, because their rows show no challenge state.
void FamilyWarTowerInfoUI::RefreshChallengeBtnState(const Ref<FamilyWarFightingTowerData>& data) {
  if (data->belong() != Belong::EnemyTeam || !data->curTeamCount() || !data->GetTeamDataList()) return;
  for (const auto& team : data->GetTeamDataList()) {
    // The records may name a place for which SetData has built no row yet, and a free place has no
    // challenge button to renew.
    if (team->troopId < 0 || team->troopId >= m_familyWarTeamItemUIList.Count() || team->isEmpty()) continue;
    m_familyWarTeamItemUIList[team->troopId]->SetChallengeBtnState(team->canChallenge());
    m_familyWarTeamItemUIList[team->troopId]->SetCannotChallengeLabel(team->challengeCDEndTimeStr());
  }
}

// --- The computer's guards.

FamilyWarTowerInfo4NeutralUI::FamilyWarTowerInfo4NeutralUI(Ref<GameObject> root,
                                                           Ref<FamilyWarFightingMgr> callback)
    : UIBase(root), m_figure(New<PlayerFigure>(root->FindComponent<TextureWidget>("RoleTexture"))) {
  for (const char* name : {"Btn_CloseBg", "Btn_Close"})
    VNCommonFunc::AddBtnMsg(root, name, {this, [=] { callback->OnBackFromGuards(); }});
  VNCommonFunc::AddBtnMsg(root, "Btn_Challenge", {this, [=] { callback->OnChallengeGuards(); }});
  Widgets::SetText(root, "Label_Hp", "");
}

void FamilyWarTowerInfo4NeutralUI::Enable(bool enable) {
  // Hiding the screen gives up the figure as well. Enabling doesn't bring it back; SetModel does.
  if (!enable) m_figure->Destroy();
  UIBase::Enable(enable);
}
void FamilyWarTowerInfo4NeutralUI::Destroy() {
  m_figure->Destroy();
  UIBase::Destroy();
}

void FamilyWarTowerInfo4NeutralUI::SetData(const Ref<FamilyWarFightingTowerData>& data) {
  if (!data) return;
  Widgets::SetText(m_root, "Label_Title", data->name());
  m_root->Find("Label_Hp")->SetActive(false);
  // "{0} points a minute"
  Widgets::SetText(m_root, "Label_ScoreTips",
                   data->isBuff() ? data->scorePerMinuteStr() : Lang(1020, {data->scorePerMinute()}));
  auto teams = data->GetTeamDataList();
  // Comes before the return below, so that the challenge button looks unusable when there are no
  // guards.
  SetTimeStr(data);
  if (!teams || !teams.Count()) return;
  float health = 0;
  auto heroes = teams[0]->GetFormationHeroInfoDataList();
  // The mean over the heroes: two at 0.8 and 0.4 add 0.4 and 0.2, which gives 0.6. With no heroes
  // the loop doesn't run, so nothing is divided by zero and the bar is set to 0.
  for (const auto& hero : heroes) health += hero->healthPercent / static_cast<float>(heroes.Count());
  m_root->FindComponent<Slider>("Slider_Hp")->SetValue(health);
}

void FamilyWarTowerInfo4NeutralUI::SetTimeStr(const Ref<FamilyWarFightingTowerData>& data) {
  auto teams = data->GetTeamDataList();
  // Both the tower and its first troop must allow the challenge; a missing or empty list counts as
  // no.
  LookUsable(m_root->Find("Btn_Challenge"),
             data->canChallenge() && teams && teams.Count() && teams[0]->canChallenge());
  if (teams && teams.Count()) SetTimeStr(teams[0]);
}
void FamilyWarTowerInfo4NeutralUI::SetTimeStr(const Ref<FamilyWarFightingTeamData>& data) {
  auto time = m_root->FindComponent<Label>("Label_Time");
  // The time is seen just while the guards can't be attacked; the text is written either way.
  time->Owner()->SetActive(!data->canChallenge());
  time->SetText(Lang(1021, {data->challengeCDEndTimeStr()}));  // "Can be attacked in {0}"
}

void FamilyWarTowerInfo4NeutralUI::SetModel(const Ref<PlayerModelInfoData>& modelData) {
  // Without a model the figure stays as it is.
  if (modelData) m_figure->Show(modelData);
}

// --- Tips.

void FamilyWarTowerTipsUI::SetTips(const Text& tips, bool isClosed) {
  Widgets::SetText(m_root, "Label_Tips", tips);
  // One of the two sprites is shown at a time: closed, or troops.
  Widgets::Show(m_root, "Sprite_Closed", isClosed);
  Widgets::Show(m_root, "Sprite_Troops", !isClosed);
}
void FamilyWarTowerTipsUI::SetHolder(bool isLeft, bool isRight) {
  // The sides are independent, so passing false twice shows no holder.
  m_root->Find("Sprite_OfLeft")->SetActive(isLeft);
  m_root->Find("Sprite_OfRight")->SetActive(isRight);
}
void FamilyWarTowerTipsUI::SetPos(Vec3 pos) {
  constexpr float below = 20;
  m_root->SetPosition(pos);
  // The order matters: the world position would overwrite the shift if it were set last. The 20
  // units are local, so a tip that lands at local y 100 ends at 80.
  m_root->SetLocalPosition(m_root->LocalPosition() - Vec3{0, below, 0});
}
