/*
 * Shows the player's number, the ranking, the awards and two countdowns, and plays the effects of
 * a draw and a restore. Draw sends the request through the owner, whose answer calls
 * DisplayEffect; a task then turns the number up, and ShowHits ends it with the reward. m_isShown
 * keeps both buttons still meanwhile, and m_suspense holds the ranking back. The numbers are read
 * from the owner at each refresh, so its fields must be set first.
 */
#include "game/activities/lots/SortitionSysUI.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/lots/SortitionSys.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/LotteryData.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/CutDownLeftTime.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// The widgets are numbered 1 to 5, the digits and waits 0 to 4.
constexpr int lotDigits = 5;

::Text SetLbColor(int row, const ::Text& text) {
  // Row 1 with \"x\" becomes \"[DB4FF8]x[-]\"; rows from 3 on share one colour.
  const char* colors[] = {"FBE657", "DB4FF8", "17C3FB"};
  return Str("[", row < 3 ? colors[row] : "C9EFFF", "]", text, "[-]");
}

::Text PlacesOf(const SPrayLotsRankAward& award) {
  // "Places {0} to {1}"
  if (award.m_RankBgn != award.m_RankEnd) return Lang(3117, {award.m_RankBgn, award.m_RankEnd});
  // A single place has a text of its own for 1 to 3: place 2 takes 3119. A single place beyond
  // that stays empty.
  constexpr int medals[] = {3118, 3119, 3120};
  int place = award.m_RankBgn;
  return place >= 1 && place <= 3 ? Lang(medals[place - 1]) : ::Text();
}

::Text SpriteOf(char digit) {
  return Str("cat_txt_", std::string(1, digit));
}

// Hours, and behind the point minutes: 23.45 is a quarter to twelve.
int SecondsOfDay(double time) {
  // The fraction is read as written and not as a part of an hour: 23.45 gives 23 * 3600 + 45 * 60
  // = 85500. Without a point the minutes are 0.
  std::string text = Str(time).String();
  auto point = text.find('.');
  int minutes = point == std::string::npos ? 0 : std::stoi(text.substr(point + 1));
  return static_cast<int>(time) * 3600 + minutes * 60;
}

}  // namespace

SortitionSysUI::SortitionSysUI(Back<SortitionSys> owner)
    : m_sortitionSys(owner), m_sortitionPrefabIns(PubMethod::OnScreen("SortitionSys/SortitionSys")) {
  auto leave = [this] {
    PubMethod::ToLobby();
    // Exit drops the owner's hold on this screen, so it comes last.
    m_sortitionSys->Exit();
  };
  AddBtnMsg(m_sortitionPrefabIns, "Btn_Exit", {this, leave});
  CloseWith(ActivityType_PrayLots, m_sortitionPrefabIns, {this, leave});
  BindHelp(m_sortitionPrefabIns, "Btn_CHM", "SortitionSysDes");
  AddBtnMsg(m_sortitionPrefabIns, "Btn_Sortition", {this, [this](Ref<GameObject>) { Draw(); }});
  AddBtnMsg(m_sortitionPrefabIns, "Btn_Restore", {this, [this](Ref<GameObject>) {
                                                    if (!m_isShown) m_sortitionSys->ReqRestore();
                                                  }});
  for (int i = 1; i <= lotDigits; ++i) {
    auto award = m_sortitionPrefabIns->Find(Str("lb_reward_0", i));
    // Label 1 stands for award 0. The tip shows while the label is held down.
    AddBtnMsg(award, {this, [this, i](Ref<GameObject> go) { ShowTips(go, i - 1); }}, Trigger::OnPress);
    AddBtnMsg(award, {this, &SortitionSysUI::HideTips}, Trigger::OnRelease);
  }
  RefreshInfo();
  // Before RefreshPartyLeftTime, which takes over the seconds that InitData leaves in
  // m_leftSecond.
  InitData();
  RefreshPartyLeftTime();
}

// Whoever leaves while the number turns up sees at once what it brought.
void SortitionSysUI::destory() {
  // Done while the screen still exists, because ShowHits refreshes its labels. A restore brings no
  // reward and needs none of this.
  if (m_isShown && m_sortitionSys->NeedDisplayEffect()) ShowHits();
  // Also covers leaving between the request for a draw and its answer.
  m_suspense.End();
  if (m_sortitionPrefabIns) std::exchange(m_sortitionPrefabIns, nullptr)->Destroy();
}

// --- The player's numbers.

void SortitionSysUI::RefreshInfo() {
  if (!m_sortitionPrefabIns) return;  // it was left while the reward showed
  int place = m_sortitionSys->Rank_idx();
  Widgets::SetText(m_sortitionPrefabIns, "lb_rankingNum", place < 1 ? Lang(3115) : Str(place));  // "Unranked"
  Widgets::SetText(m_sortitionPrefabIns, "lb_currScore", Str(m_sortitionSys->Score()));
  ShowDigits(Str(m_sortitionSys->Cur_num()).String());
  // The best number tells whether there was a draw; without one the labels show a dash and the
  // digits are hidden.
  bool hasDrawn = m_sortitionSys->Max_num() > 0;
  auto shown = [=](int number) { return hasDrawn ? Str(number) : Text("―"); };
  Widgets::SetText(m_sortitionPrefabIns, "lb_currNum", shown(m_sortitionSys->Cur_num()));
  Widgets::SetText(m_sortitionPrefabIns, "lb_maxNum", shown(m_sortitionSys->Max_num()));
  m_sortitionPrefabIns->Find("SortitionGrid")->SetActive(hasDrawn);
  for (const char* name : {"lb_notyetExtracts", "spt_unSortition"})
    m_sortitionPrefabIns->Find(name)->SetActive(!hasDrawn);
}

// The large number, with a glow behind the lucky digit.
void SortitionSysUI::ShowDigits(const std::string& number) {
  char lucky = Str(m_sortitionSys->LuckNum()).String()[0];
  // A shorter number, such as 0 before the first draw, fills the first places and leaves the
  // others as they were.
  for (int i = 0; i < std::min(lotDigits, static_cast<int>(number.size())); ++i) {
    Widgets::SetSprite(m_sortitionPrefabIns, Str("spt_currNum_0", i + 1).View(), SpriteOf(number[i]));
    m_sortitionPrefabIns->Find(Str("spt_luck_0", i + 1))->SetActive(number[i] == lucky);
  }
}

// --- The others, and what the places bring.

void SortitionSysUI::RefreshRankInfo() {
  // It would tell the number that is being turned up.
  if (!m_sortitionPrefabIns || Suspense::IsOn()) return;
  GetComponentByName<Sprite>(m_sortitionPrefabIns, "spt_luckNum")
      ->SetSpriteName(Str("cat_txt_", m_sortitionSys->LuckNum()));
  const SortitionSys::Ranking& ranking = m_sortitionSys->RankList();
  // The lucky number is shown even if no ranking has come yet.
  if (!ranking) return;
  ::Text names, values;
  const char* medals[] = {"spt_first", "spt_second", "spt_third"};
  for (int i = 0; i < 3; ++i) {
    // With two players the third medal is hidden and its row left out.
    m_sortitionPrefabIns->Find(medals[i])->SetActive(i < ranking.Count());
    if (i >= ranking.Count()) continue;
    int value = ranking[i]->m_RankValue;
    names = Str(names, SetLbColor(i, TextLayout::Literal(ranking[i]->m_PlayerName)), "\n");
    // Both 0 and -1 stand for no number.
    values = Str(values, SetLbColor(i, value == 0 || value == -1 ? Lang(3116) : Str(value)), "\n");  // "None"
  }
  Widgets::SetText(m_sortitionPrefabIns, "lb_rankNames", names);
  Widgets::SetText(m_sortitionPrefabIns, "lb_rankValus", values);
}

void SortitionSysUI::InitData() {
  constexpr int ofPlaces = 1;
  // Kept in a field, since ShowTips looks the pressed award up in it.
  m_awards = getPrayLotsRankCell(ofPlaces);
  ::Text places;
  for (int i = 0; i < std::min(m_awards.Count(), 5); ++i) {
    const SPrayLotsRankAward& award = *m_awards[i];
    places = Str(places, SetLbColor(i, PlacesOf(award)), "\n");
    // An award whose item is unknown keeps its label's old text, but its places are still listed.
    if (auto item = getItemData(award.m_RewardID))
      Widgets::SetText(m_sortitionPrefabIns, Str("lb_reward_0", i + 1).CStr(),
                       Str(SetLbColor(i, item->itemName_), SetLbColor(i, Str("x", award.m_RewardCount))));
  }
  Widgets::SetText(m_sortitionPrefabIns, "lb_rewardDes", places);
  for (auto [label, figure] : {std::pair("lb_rortitionCost", "GV_PrayLotsCostScore"),
                               {"lb_restoreCost", "GV_PrayLotsCostScore_Restore"}}) {
    double points = getGlobalVar(figure);
    Widgets::SetPrice(m_sortitionPrefabIns, label, Str(points),
                      [=] { return game_client_->player_->pray_lots_point_ >= points; });
  }
  RefreshLeftTime();
}

void SortitionSysUI::ShowTips(Ref<GameObject> go, int award) {
  // There are five labels, but the table may be shorter.
  if (award >= m_awards.Count()) return;
  auto item = PubMethod::GetItemNormalData(m_awards[award]->m_RewardID, false);
  CommonTipsManager::GetInstance()->showTips(VornCore::GetInstance()->GetUICameraGO(), item, go, 0);
}
void SortitionSysUI::HideTips(Ref<GameObject>) {
  CommonTipsManager::GetInstance()->LetGo();
}

// --- Its times. Both labels tick together.

void SortitionSysUI::Count(const char* label, int seconds, EventMainType atZero) {
  auto object = m_sortitionPrefabIns->Find(label);
  // Shows the full time at once; the component then counts on. At zero its event reaches
  // SortitionSys::HandleMessage, which calls the refresh of this label again.
  object->Get<Label>()->SetText(PubMethod::Span(seconds));
  object->GetOrAdd<CutDownLeftTime>()->InitLeftTime(seconds, atZero, CutDownType::HHMMSS);
}

void SortitionSysUI::RefreshLeftTime() {
  // Time until today's distribution: with its end at 23.45 and the clock at 22:00:00, 85500 -
  // 79200 = 6300 seconds. Past the end it is negative, and the other label appears.
  int left = SecondsOfDay(getGlobalVar("GV_PrayLotsDaily_EndTime")) -
             static_cast<int>(server_time().TimeOfDay().TotalSeconds());
  m_sortitionPrefabIns->Find("lb_leftTime")->SetActive(left >= 1);
  m_sortitionPrefabIns->Find("obj_leftTimeIsZero")->SetActive(left < 1);
  if (left < 1) return;
  Count("lb_leftTime", left, EventMainType::Sortition_Distribution_CDTime);
  // Left for RefreshPartyLeftTime, which uses it up.
  m_leftSecond = left;
}

void SortitionSysUI::RefreshPartyLeftTime() {
  // A closed event counts as no time left.
  double left = m_sortitionSys->IsOpenSortition() ? m_sortitionSys->EndTime() - getDateSec() : 0;
  m_sortitionPrefabIns->Find("lb_leftPartyTime")->SetActive(left > 0);
  if (left <= 0) return;
  int seconds = static_cast<int>(left);
  // Takes the seconds from the daily countdown and keeps its own whole minutes: with 3725 left of
  // the day and 7384 of the event, it starts at 7380 + 5 = 7385, so both change minutes together.
  // Afterwards m_leftSecond is 0, and a later refresh uses the plain time.
  if (int ofDay = std::exchange(m_leftSecond, 0); ofDay >= 1) seconds = ofDay % 60 + seconds / 60 * 60;
  Count("lb_leftPartyTime", seconds, EventMainType::Sortition_Party_CDTime);
}

// --- A draw or a restore.

void SortitionSysUI::Draw() {
  if (m_isShown) return;
  // Begins only for a draw that the points and the times allow; the request goes out in either
  // case.
  if (SortitionSys::CanDraw() && m_sortitionSys->IsOpenSortition()) m_suspense.Begin();
  m_sortitionSys->ReqSortition();
}

void SortitionSysUI::DisplayEffect() {
  // ShowHits or the end of the restore clears this again.
  m_isShown = true;
  auto effect = m_sortitionSys->NeedDisplayEffect() ? &SortitionSysUI::DisPlaySortitionEffect
                                                    : &SortitionSysUI::DisplayRestoreEffect;
  m_sortitionPrefabIns->Get<Panel>()->StartTask({this, effect});
}

Task SortitionSysUI::DisPlaySortitionEffect() {
  std::string number = Str(m_sortitionSys->Cur_num()).String();
  constexpr float waits[lotDigits] = {2.07f, 2.16f, 2.29f, 2.45f, 2.55f};
  // The first number is turned up as well.
  m_sortitionPrefabIns->Find("SortitionGrid")->SetActive(true);
  for (const char* name : {"lb_notyetExtracts", "spt_unSortition"})
    m_sortitionPrefabIns->Find(name)->SetActive(false);
  // Must come before the loop, which reads from the active highlights which digits are lucky.
  ShowDigits(number);
  for (int i = 0; i < lotDigits; ++i) {
    auto highlight = m_sortitionPrefabIns->Find(Str("spt_luck_0", i + 1));
    // The glow itself starts hidden, or it would give the digit away before its turn.
    highlight->Child(0)->SetActive(false);
    // Each lucky digit gets a task of its own, with copies of its highlight and its wait, as the
    // loop is over long before they wake.
    if (highlight->IsActive())
      m_sortitionPrefabIns->Get<Panel>()->StartTask(
          {this, [=, this, wait = waits[i]] { return SetEffect(highlight, wait); }});
  }
  auto effect = m_sortitionPrefabIns->Find("Effect");
  effect->SetActive(true);
  // Waits for the clip and a little longer, then lets the reward follow.
  co_await Seconds(effect->Get<ClipPlayer>()->GetLength("FXU_Luckey_Anim") + 0.3f);
  effect->SetActive(false);
  ShowHits();
}

void SortitionSysUI::ShowHits() {
  m_isShown = false;
  // Ended before RefreshRankInfo, which does nothing while a suspense is on.
  m_suspense.End();
  RefreshRankInfo();
  auto reward = m_sortitionSys->Hit_cnt() < 1 ? nullptr : getPrayLotsHitReward(m_sortitionSys->Hit_cnt());
  // Without a hit the new numbers show at once; with one they wait for the dialog's callback.
  if (!reward) return RefreshInfo();
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(PubMethod::GetItemNormalData(reward), true,
                                                  {this, &SortitionSysUI::RefreshInfo});
}

Task SortitionSysUI::SetEffect(Ref<GameObject> spt_luck_num, float waitTime) {
  // The first digit lights up after 2.07 + 0.5 = 2.57 seconds, the fifth after 3.05.
  co_await Seconds(waitTime + 0.5f);
  spt_luck_num->Child(0)->SetActive(true);
}

Task SortitionSysUI::DisplayRestoreEffect() {
  auto effect = m_sortitionPrefabIns->Find("Effect_restore");
  effect->SetActive(true);
  co_await Seconds(0.65f);
  // The number changes while the effect still covers it.
  RefreshInfo();
  effect->SetActive(false);
  m_isShown = false;
}
