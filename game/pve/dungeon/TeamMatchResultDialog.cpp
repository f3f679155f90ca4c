/*
 * Leads the player through the end of a team dungeon: first won or lost, then after a click the
 * rewards, and last a table of both teams. A win passes through the win rewards and the kill
 * rewards, each step handing the next one on as a callback, while a loss goes straight to the
 * table. The table is built anew from the client's records each time SetShowResult runs, and
 * m_isDamage chooses which of its two sides is seen. The dialog decides what to show, its view
 * fills the boxes, and each player's box runs its own damage bar.
 */
#include "game/pve/dungeon/TeamMatchResultDialog.h"

#include "abi/ActivityEnums.h"
#include "abi/SocialRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/LobbySysPara.h"
#include "game/native/config/SocialData.h"
#include "game/pve/dungeon/TeamMatchDialog.h"
#include "game/pve/dungeon/TeamMatchPveSys.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// The keys are the two sprite names SetResultData picks between for the title.
const Theme::Names resultNames{{"pve_win", "=討伐成功"}, {"pve_lose", "=惜敗"}};

constexpr int members = 3;

// Looked up anew on each call; the callers must be ready for none.
Ref<Dungeon_Stats> Stats() {
  return getDungeonStats(game_client_->dungeon_id_);
}

}  // namespace

// --- A player.

TeamMatchResultPersonBoxUI::TeamMatchResultPersonBoxUI(Ref<GameObject> boxGO)
    : m_boxGO(boxGO),
      m_personBox(New<MatchPersonBoxUI>(boxGO)),
      m_damageGO(boxGO->Find("DataBox")),
      m_damageWidget(m_damageGO->Get<Widget>()),
      m_damageSlider(m_damageGO->First<Slider>()) {
  constexpr int runes = 3;
  for (int i = 0; i < runes; ++i)
    m_itemList.Add(New<ItemNormalUI>(boxGO->Find("ItemBox")->Find(Str("Button_Item", i).View())));
}

// Only fills the box. The data is kept because the badges and the bar are set later, by Show.
void TeamMatchResultPersonBoxUI::SetData(Ref<TeamMatchResultPersonData> data) {
  m_personData = data;
  m_personBox->SetData(data->PersonData);
  Widgets::SetText(m_damageGO, "Label_Damage", Str(data->Damage));
  for (int i = 0; i < m_itemList.Count(); ++i) {
    m_itemList[i]->Hide();
    if (i >= data->ItemList.Count()) continue;
    m_itemList[i]->Show(data->ItemList[i], "");
    m_itemList[i]->HideItemName();
  }
}

void TeamMatchResultPersonBoxUI::Show(bool isDamage) {
  isDamage ? ShowDamage() : ShowInfo();
}
void TeamMatchResultPersonBoxUI::ShowInfo() {
  m_damageWidget->StopAllTasks();
  OprHideShow(true);
}

// The runes and the damage take turns in the same box, and the two badges belong to the side with
// the runes. Stopping the tasks keeps a bar that is still growing from running on behind the other
// side.
void TeamMatchResultPersonBoxUI::OprHideShow(bool isInfo) {
  m_damageWidget->StopAllTasks();
  m_damageGO->SetActive(!isInfo);
  m_boxGO->Find("ItemBox")->SetActive(isInfo);
  // A box that never got data has no badges to decide on.
  if (!m_personData) return;
  m_boxGO->Find("Sprite_MVP")->SetActive(isInfo && m_personData->IsMvp);
  m_boxGO->Find("Sprite_Killer")->SetActive(isInfo && m_personData->IsKiller);
}

// The player's part of the team's damage: 300 of 1200 gives 0.25. A team without damage gives 0
// instead of a division by zero. Needs m_personData, which ShowDamage checks.
float TeamMatchResultPersonBoxUI::Share() const {
  return m_personData->MaxDamage > 0
             ? static_cast<float>(m_personData->Damage) / static_cast<float>(m_personData->MaxDamage)
             : 0;
}

void TeamMatchResultPersonBoxUI::ShowDamage() {
  OprHideShow(false);
  if (!m_personData) return;
  // The bar grows only where it can be seen; a hidden box gets its final value at once.
  if (m_damageGO->IsActiveInHierarchy()) {
    m_damageWidget->StartTask({this, &TeamMatchResultPersonBoxUI::DamageEnumerator});
  } else {
    m_damageSlider->SetValue(Share());
  }
}

Task TeamMatchResultPersonBoxUI::DamageEnumerator() {
  // 50 steps of 0.04 seconds make the bar grow for about two seconds; for a share of 0.25 each
  // step adds 0.005.
  constexpr int steps = 50;
  constexpr double secondsOfStep = 0.04;
  co_await NextFrame();
  float share = Share();
  // Without a share there is nothing to grow, and the line after the loop sets the bar to 0 at
  // once.
  for (int i = 1; share > 0 && i <= steps; ++i) {
    m_damageSlider->SetValue(share * static_cast<float>(i) / steps);
    co_await Seconds(secondsOfStep);
  }
  m_damageSlider->SetValue(share);
}

// --- The view.

TeamMatchResultDialogUI::TeamMatchResultDialogUI(Ref<GameObject> dialogGO,
                                                 Ref<TeamMatchResultDialog> callBack)
    : m_dialogGO(dialogGO),
      m_winBox(dialogGO->Find("WinBox")),
      m_loseBox(dialogGO->Find("LoseBox")),
      m_resultBox(dialogGO->Find("ResultBox")),
      m_btnBox(dialogGO->Find("BtnBox")),
      m_myList(MakeBoxes("My_Team")),
      m_otherList(MakeBoxes("Other_Team")) {
  // The inner function copies callBack and what, since both are gone from the constructor by the
  // time of a click.
  auto tell = [&](const Ref<GameObject>& button, void (TeamMatchResultDialog::*what)()) {
    AddBtnMsg(button, {this, [callBack, what](Ref<GameObject>) { ((*callBack).*what)(); }});
  };
  // The whole picture is the button, whichever of the two is shown.
  tell(m_winBox, &TeamMatchResultDialog::OnWinLoseShowClick);
  tell(m_loseBox, &TeamMatchResultDialog::OnWinLoseShowClick);
  tell(m_btnBox->Find("Button_Change"), &TeamMatchResultDialog::OnChangeBtnClick);
  tell(m_btnBox->Find("Button_Share"), &TeamMatchResultDialog::OnShareBtnClick);
  tell(m_btnBox->Find("Button_ToLobby"), &TeamMatchResultDialog::OnToLobbyBtnClick);
}

// Runs while the constructor is still setting its members, and reads m_resultBox, which therefore
// has to be set by then.
TeamMatchResultDialogUI::Boxes TeamMatchResultDialogUI::MakeBoxes(const char* name) const {
  auto boxes = Boxes::New();
  for (int i = 0; i < members; ++i)
    boxes.Add(New<TeamMatchResultPersonBoxUI>(m_resultBox->Find(Str(name, i).View())));
  return boxes;
}

void TeamMatchResultDialogUI::ShowShareResult(bool win) {
  m_winBox->SetActive(win);
  m_loseBox->SetActive(!win);
  m_resultBox->SetActive(false);
  ShowBtn(false);
}
void TeamMatchResultDialogUI::HideShareResult() {
  m_winBox->SetActive(false);
  m_loseBox->SetActive(false);
}
void TeamMatchResultDialogUI::ShowBtn(bool show) {
  m_btnBox->SetActive(show);
}

// The totals and teams come already sorted into own and other. This only fills the table;
// ShowResult brings it up.
void TeamMatchResultDialogUI::SetResultData(int myTotal, int otherTotal, bool win, Team myTeams,
                                            Team otherTeams) {
  m_resultBox->FindComponent<Sprite>("Sprite_Title")->SetSpriteName(win ? "pve_win" : "pve_lose");
  m_resultBox->Find("Sprite_BgGray")->SetActive(!win);
  Widgets::SetText(m_resultBox, "Label_MyTotalDamage", Str(myTotal));
  Widgets::SetText(m_resultBox, "Label_OtherTotalDamage", Str(otherTotal));
  OprTeamSetData(m_myList, myTeams);
  OprTeamSetData(m_otherList, otherTeams);
}

void TeamMatchResultDialogUI::OprTeamSetData(const Boxes& teamList, const Team& teamDataList) {
  for (int i = 0; i < teamList.Count(); ++i) {
    // With two players in a team the third box is hidden; an empty team hides all three.
    i < teamDataList.Count() ? teamList[i]->SetData(teamDataList[i]) : teamList[i]->Hide();
  }
}

void TeamMatchResultDialogUI::ShowResult(bool isDamage) {
  // Must come before the boxes are shown: a bar grows only if its box is active in the hierarchy,
  // and would otherwise jump to its end.
  m_resultBox->SetActive(true);
  ShowBtn(true);
  for (const auto& team : {m_myList, m_otherList}) {
    // A box hidden for want of a player stays hidden, since Show switches only what is inside it.
    for (const auto& box : team) box->Show(isDamage);
  }
}

// --- The dialog.

void TeamMatchResultDialog::Init() {
  // The view is made once and lasts until Destroy, so each way into the dialog may call this.
  if (m_dialogUI) return;
  auto view = PubMethod::OnScreen("TeamMatchResultDialog/TeamMatchResultDialog");
  m_dialogUI = New<TeamMatchResultDialogUI>(view, Ref<TeamMatchResultDialog>(this));
}

void TeamMatchResultDialog::ShowWinLose() {
  Init();
  auto stats = Stats();
  // Without stats it counts as lost.
  m_dialogUI->ShowShareResult(stats && stats->win_flag_ == 1);
}

void TeamMatchResultDialog::OnWinLoseShowClick() {
  m_dialogUI->HideShareResult();
  auto stats = Stats();
  // Lost, or no stats: both rewards are passed over.
  if (!stats || stats->win_flag_ != 1) return SetShowResult();
  auto rewards = game_client_->dungeon_win_rewards_;
  // No win rewards, but there may still be some for the kill.
  if (!rewards) return AttackRewardFinish();
  ShowRewards(rewards, ToInt(ERewardBoxDialogTitleType::AttackReward),
              {this, &TeamMatchResultDialog::AttackRewardFinish});
}

// Reached from the closed win rewards or directly; without kill rewards it goes on to the table.
void TeamMatchResultDialog::AttackRewardFinish() {
  auto rewards = game_client_->dungeon_kill_rewards_;
  if (!rewards || rewards.Count() == 0) return SetShowResult();
  ShowRewards(rewards, ToInt(ERewardBoxDialogTitleType::KillReward),
              {this, &TeamMatchResultDialog::SetShowResult});
}

void TeamMatchResultDialog::ShowRewards(const Rewards& rewards, int title, Callback<> then) {
  auto dialog = RewardBoxDialogUIMgr::GetInstance();
  dialog->SetTitle(static_cast<ERewardBoxDialogTitleType>(title));
  dialog->ShowDialog(PubMethod::GetItemNormalDataList(rewards), false, then);
}

void TeamMatchResultDialog::SetShowResult() {
  // Needed here too, since this can be called without ShowWinLose before it.
  Init();
  auto dungeon = PubMethod::GetDungeonInfo();
  auto stats = Stats();
  auto own = game_client_->team_info_;
  if (!dungeon || !stats) {
    // Nothing is known, so the table shows two empty teams, no damage and a loss.
    auto nobody = TeamMatchResultDialogUI::Team::New();
    m_dialogUI->SetResultData(0, 0, false, nobody, nobody);
  } else {
    // Without a team of one's own, red is taken as the own side.
    bool isBlue = own && own->id_ == dungeon->blue_team_id_;
    auto red = GetTeamListInfo(getTeamPartnerList(dungeon->red_team_id_), stats);
    auto blue = GetTeamListInfo(getTeamPartnerList(dungeon->blue_team_id_), stats);
    int ofRed = static_cast<int>(stats->red_score_), ofBlue = static_cast<int>(stats->blue_score_);
    // Own side first: a blue player with blue at 1200 and red at 900 sees 1200 against 900. The
    // flag needs no such swap.
    m_dialogUI->SetResultData(isBlue ? ofBlue : ofRed, isBlue ? ofRed : ofBlue, stats->win_flag_ == 1,
                              isBlue ? blue : red, isBlue ? red : blue);
  }
  m_dialogUI->ShowResult(m_isDamage);
}

TeamMatchResultDialogUI::Team TeamMatchResultDialog::GetTeamListInfo(List<Ref<KTeamPartner_Pack>> players,
                                                                     Ref<Dungeon_Stats> stats) {
  auto team = TeamMatchResultDialogUI::Team::New();
  // Each player gets an entry, even one without a record in the dungeon, so the boxes still match
  // the team.
  for (const auto& player : players) team.Add(GetTeamInfo(player, stats));
  return team;
}

Ref<TeamMatchResultPersonData> TeamMatchResultDialog::GetTeamInfo(Ref<KTeamPartner_Pack> player,
                                                                  Ref<Dungeon_Stats> stats) {
  auto data = New<TeamMatchResultPersonData>();
  auto warrior = TeamMatchPveSys::GetDungeon_Warrior(player->p_id_);
  // The blank entry has no damage and no badge.
  if (!warrior) return data;
  // Used without a check, so the dungeon must be known; SetShowResult has made sure of that.
  bool isRed = player->team_id_ == PubMethod::GetDungeonInfo()->red_team_id_;
  data->PersonData = TeamMatchDialog::GetMatchBoxData(player);
  data->IsKiller = stats->last_hit_ == player->p_id_;
  data->IsMvp = stats->mvp_ == player->p_id_;
  // The total of the player's own team, so a bar compares players within a team and not across the
  // two.
  data->MaxDamage = static_cast<int>(isRed ? stats->red_score_ : stats->blue_score_);
  data->Damage = static_cast<int>(warrior->score_);
  // The runes the player has used, not those left, and without grey ones.
  data->ItemList = TeamMatchPveSys::GetWarriorItemList(warrior, true, false);
  return data;
}

void TeamMatchResultDialog::ShareFinish() {
  if (m_dialogUI) m_dialogUI->ShowBtn(true);
}

// Builds the whole table again, so the figures are read afresh and the bars grow from the start.
void TeamMatchResultDialog::OnChangeBtnClick() {
  m_isDamage = !m_isDamage;
  SetShowResult();
}

void TeamMatchResultDialog::OnToLobbyBtnClick() {
  // The view goes before the system changes, and m_isDamage is reset with it.
  Destroy();
  VornCore::HandleGMCmd("dungeon_player_end");
  VornCore::LeaveCheckSys(ELimitSystemType_Dungeon);
  PubMethod::ChangeSys(New<LobbySysPara>(true, -1));
}

void TeamMatchResultDialog::Hide() {
  // Without a view the reward box is left alone as well.
  if (!m_dialogUI) return;
  RewardBoxDialogUIMgr::GetInstance()->Destory();
  m_dialogUI->Hide();
  // The next result opens on the side with the runes again.
  m_isDamage = false;
}
void TeamMatchResultDialog::Destroy() {
  // Has to come first, as it does nothing once m_dialogUI is empty.
  Hide();
  // The member is emptied before the view is destroyed, so a second call does nothing and the next
  // Init makes a new view.
  if (auto view = std::exchange(m_dialogUI, nullptr)) view->Destroy();
}
