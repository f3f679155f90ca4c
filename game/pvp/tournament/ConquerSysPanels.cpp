// The panels of the tournament's main screen that go with the clock: battles, the log, and bets.
#include "abi/CompetitionEnums.h"
#include "abi/DuelResults.h"
#include "engine/base/Numbers.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/TimerHelper.h"
#include "game/native/Client.h"
#include "game/pvp/liveduels/PVPMatchingTextMap.h"
#include "game/pvp/tournament/ConquerBetInfo.h"
#include "game/pvp/tournament/ConquerFightInfo.h"
#include "game/pvp/tournament/ConquerParts.h"
#include "game/pvp/tournament/ConquerSysUI.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using GameClient::game_client_;

namespace {

constexpr float second = 1, pollSeconds = 10;

std::int64_t LineUpTime() {
  return game_client_->conquer_system_->getEmbattleTime()->Left();
}
std::int64_t PrepareTime() {
  return game_client_->conquer_system_->getPrepareTime()->Left();
}

// One of the sentences that the log has for a battle.
Text TellBattle(const SConquerLogInfo& line) {
  constexpr int ofLog = 3;
  auto sentences = VNLocalDataManager::GetLocalDataMap<PVPMatchingTextMap>();
  int count = sentences ? sentences->GetMatchingTextCount(ofLog) : 0;
  if (!count) return "";
  // The sentence is drawn at random, so telling the same battle twice may give different words.
  // That is why the log keeps the rows it has already written.
  return sentences->GetMatchingText(ofLog, RandomInt(0, count))
      .Replace("{0}", TextLayout::Literal(line.name1_))
      .Replace("{1}", TextLayout::Literal(line.name2_))
      .Replace("{2}", Str(line.score_));
}

// Lines carry no number of their own here: two with the same names and score count as the same
// battle.
bool IsSame(const SConquerLogInfo& one, const SConquerLogInfo& other) {
  return one.name1_ == other.name1_ && one.name2_ == other.name2_ && one.score_ == other.score_;
}

void LayOut(const Ref<GameObject>& list) {
  list->Get<Layout>()->Reposition();
  list->Get<ScrollView>()->ResetPosition();
}

}  // namespace

Text ConquerSysUI::StateText(int round, int status) {
  // status is the index into this table and is not checked, so it must be 0 to 2; 1 picks 3543.
  constexpr int texts[] = {3542, 3543, 3544};
  return Str(Lang(3541), RoundName(round), Lang(texts[status]));  // "Now:"
}

// --- The player's battles.

void ConquerSysUI::ShowEmbattleButtons(bool canChange) {
  m_panels[Fight]->Find("Btn_1")->SetActive(canChange);
  m_panels[Fight]->Find("Btn_2")->SetActive(!canChange);
}

void ConquerSysUI::OpenConquerFightUI_Join() {
  auto list = m_panels[Fight]->Find("FightList");
  for (const auto& fight : m_ConquerFightInfoList) fight->Destroy();
  m_ConquerFightInfoList.Clear();
  // The field is emptied before the card is destroyed, so nothing can reach the old card through
  // it, and RefreshMatchTime stops when it finds none.
  if (auto before = std::exchange(m_ConquerApplyFightInfo, nullptr)) before->Destroy();
  if (auto conf = ConquerSystem::getConquerConf()) {
    m_isOut = false;
    // "The elimination begins at {0} (day and time)"
    Write(Fight, "Label_State", Lang(3530, {TimeOfDay(conf->conquer_begin_time_).DateAndTime()}));
  }
  Write(Fight, "Label_ShengLv", Lang(3531));    // "Rate of victory: [32ffd1]0%[-]"
  Write(Fight, "Label_ZhanKuang", Lang(3532));  // "Record: [32ffd1]0 won / 0 lost[-]"
  Write(Fight, "Label_JiFen", Lang(3533));      // "Score: [32ffd1]0[-]"
  ShowEmbattleButtons(LineUpTime() > 0);
  ShowPanels(Fight);
  auto cards = game_client_->conquer_system_->getMyFormation()->cards_;
  // The sign-up card shows the first card of the line-up. With an empty line-up there is neither a
  // row nor a countdown to start.
  if (!cards.Count()) return;
  auto row = PubMethod::GetInstanceGObyPath("ConquerSys/ConquerSysFighrItem", list);
  m_ConquerApplyFightInfo = New<ConquerApplyFightInfo>(row, m_callBack);
  m_ConquerApplyFightInfo->SetCardInfo(*cards[0]);
  LayOut(list);
  Start(m_FightUI_JoinMatchTimeTimeId, &ConquerSysUI::RefreshMatchTime, second);
}

std::int64_t ConquerSysUI::TimeToStart() {
  auto conf = ConquerSystem::getConquerConf();
  if (!conf) return 0;
  auto now = static_cast<std::int64_t>(GameClient::getDeviceSec());
  std::int64_t signUp = LineUpTime();
  // While the line-up may still change, the countdown adds the gap between the end of sign-up and
  // the first battle to the time left: with 600 seconds left, expiry at 10000 and beginning at
  // 13600, it gives 600 + 3600 = 4200. Afterwards it is measured against the device's clock, and a
  // beginning already past gives 0.
  std::int64_t left = signUp > 0 ? signUp + conf->conquer_begin_time_ - conf->join_expire_time_
                                 : conf->conquer_begin_time_ - now;
  return std::max<std::int64_t>(left, 0);
}

void ConquerSysUI::RefreshMatchTime() {
  std::int64_t left = TimeToStart();
  if (!IsOpen(Fight) || !left || !m_ConquerApplyFightInfo) return m_FightUI_JoinMatchTimeTimeId.Stop();
  m_ConquerApplyFightInfo->SetTime(left);
}

void ConquerSysUI::OpenConquerFightUI() {
  if (auto before = std::exchange(m_ConquerApplyFightInfo, nullptr)) before->Destroy();
  // Set before ShowFights, which may take the change button away again once the player is out.
  ShowEmbattleButtons(LineUpTime() > 0);
  ShowPanels(Fight);
  ShowFights();
  if (!m_ConquerFightInfoList.Count()) return;
  Start(m_FightUI_MatchTimeTimeId, &ConquerSysUI::RefreshMatchTime_Fight, second);
}

// The latest battle first.
void ConquerSysUI::ShowFights() {
  auto tournament = game_client_->conquer_system_;
  auto battles = tournament->getElimBattles();
  if (tournament->getStage() == EConquerStage_Peak) battles.AddRange(tournament->getPeakBattles());
  auto list = m_panels[Fight]->Find("FightList");
  // Rows are kept between calls and hidden first. A new one is made only when the battles
  // outnumber them: with 3 rows and 5 battles, 2 are added.
  for (const auto& fight : m_ConquerFightInfoList) fight->Row()->SetActive(false);
  int shown = 0, wins = 0, losses = 0, score = 0, before = m_ConquerFightInfoList.Count();
  // Running from the end puts the latest battle on card 0, and RefreshMatchTime_Fight relies on
  // that when it sets the time there.
  for (int i = battles.Count() - 1; i >= 0; --i, ++shown) {
    if (shown == m_ConquerFightInfoList.Count()) {
      auto row = PubMethod::GetInstanceGObyPath("ConquerSys/ConquerSysFighrItem", list);
      m_ConquerFightInfoList.Add(New<ConquerFightInfo>(row, m_callBack));
    }
    const auto& battle = battles[i];
    m_ConquerFightInfoList[shown]->SetCardInfo(battle);
    // A battle still to be decided has its card but does not enter the record, the score or the
    // rate.
    if (battle->status() != EConquerBattleStatus_Over) continue;
    int status = battle->unit1_ ? battle->unit1_->status_ : EConquerUnitStatus_Default;
    wins += status == EConquerUnitStatus_Victory;
    losses += status == EConquerUnitStatus_Defeat;
    if (battle->result_) score += battle->result_->score_;
  }
  // LayOut also scrolls back to the start, so it is left out when no row was added and the player
  // keeps his place.
  if (before != m_ConquerFightInfoList.Count()) LayOut(list);
  constexpr float percent = 100;
  // Testing wins first avoids dividing 0 by 0 before any battle is decided. The cast cuts the
  // fraction off: 2 won and 1 lost give 66.
  int rate =
      wins ? static_cast<int>(static_cast<float>(wins) / static_cast<float>(wins + losses) * percent) : 0;
  Write(Fight, "Label_ZhanKuang", Lang(3538, {wins, losses}));   // "Record: [32ffd1]{0} won / {1} lost[-]"
  Write(Fight, "Label_JiFen", Lang(3539, {score}));              // "Score: [32ffd1]{0}[-]"
  Write(Fight, "Label_ShengLv", Str(Lang(3540), rate, "%[-]"));  // "Rate of victory: [32ffd1] (the number..."
  ShowFightsState(losses);
}

void ConquerSysUI::ShowFightsState(int losses) {
  auto tournament = game_client_->conquer_system_;
  auto battle = tournament->BattleNow();
  bool isPeak = tournament->getStage() == EConquerStage_Peak;
  // Between battles of the elimination a player with fewer losses than the limit is still in and
  // merely waits. In the peak stage, having no battle now is enough to be out.
  // RefreshMatchTime_Fight reads this flag every second.
  m_isOut = !battle && (isPeak || losses >= mostTournamentLosses);
  if (battle) return Write(Fight, "Label_State", StateText(tournament->getRound(), battle->status()));
  if (m_isOut) ShowEmbattleButtons(false);
  Write(Fight, "Label_State", Lang(isPeak ? 3537 : m_isOut ? 3535 : 3536));
}

void ConquerSysUI::RefreshMatchTime_Fight() {
  ShowEmbattleButtons(!m_isOut && LineUpTime() > 0);
  // There is no return here: the last tick still passes the zero on, so the card does not stay at
  // the second before.
  if (!IsOpen(Fight) || !PrepareTime()) m_FightUI_MatchTimeTimeId.Stop();
  if (IsOpen(Fight) && m_ConquerFightInfoList.Count()) m_ConquerFightInfoList[0]->SetTime(PrepareTime());
}

// --- The log of a round. It is asked for again and again: what it has told stays as it stands, wherever the
// player has scrolled to, and only new lines are added.

void ConquerSysUI::OpenConquerLogUI(const Lines& logList, std::uint8_t logRound) {
  ShowPanels(Log);
  auto list = m_panels[Log]->Find("LogList");
  auto add = [&](const char* path, const Text& text) {
    Widgets::SetText(PubMethod::GetInstanceGObyPath(path, list), "Label_Description", text);
  };
  // known becomes the length of the common beginning. With 5 lines told and 7 given, the same
  // first 5 make it 5 and two rows are added; if the third differs it is 2, less than 5, and the
  // list is built afresh.
  int known = 0;
  while (known < std::min(logList.Count(), m_told.Count()) && IsSame(*logList[known], *m_told[known]))
    ++known;
  // An empty list also leaves known at 0, so the title and the note about no battles are written
  // even when the round is the same.
  bool isAnother = m_toldRound != logRound || !known || known < m_told.Count();
  if (isAnother) {
    for (const auto& child : list->Children()) child->DestroyNow();
    add("ConquerSys/ConquerSysLogTitleItem", RoundName(logRound));
    Widgets::Show(m_panels[Log], "Label_NoBattles", !logList.Count());
    Write(Log, "Label_NoBattles", Lang(10770));  // "The log of the tournament before its first battles"
    m_told.Clear();
    m_toldRound = logRound;
    known = 0;
  }
  for (int i = known; i < logList.Count(); ++i) {
    add("ConquerSys/ConquerSysLogItem", TellBattle(*logList[i]));
    m_told.Add(logList[i]);
  }
  list->Get<Layout>()->Reposition();
  // Only a list built afresh goes back to its start; added lines leave the scroll position alone.
  if (isAnother) list->Get<ScrollView>()->ResetPosition();
  bool isNow = game_client_->conquer_system_->getRound() == logRound;
  // Only the log of the current round can still grow, so no other is polled.
  if (isNow) PollLogSoon();
  ShowLogState();
  Start(m_LogUI_MatchTimeTimeId, &ConquerSysUI::RefreshMatchTime_LogUI, second);
}

// After a round it says when the next one begins.
void ConquerSysUI::ShowLogState() {
  auto tournament = game_client_->conquer_system_;
  int round = tournament->getRound();
  EConquerBattleStatus status = tournament->StatusOfRound();
  std::int64_t left = PrepareTime();
  // Half a minute turns cutting to the minute into rounding: 19:58:20 with 99 seconds left is
  // 19:59:59, which becomes 20:00:29 and is told as 20:00, not 19:59.
  constexpr int halfMinute = 30;  // both times are cut to seconds
  TimeOfDay next(static_cast<std::int64_t>(GameClient::getDateSec()) + left + halfMinute);
  // "After a round of the tournament: which one comes next..."
  Write(Log, "Label_State",
        status == EConquerBattleStatus_Over && left
            ? Lang(10744, {RoundName(round), RoundName(round + 1), next.date, next.hour, next.minute})
            : StateText(round, status));
  m_panels[Log]->Find("Sprite_LogTime")->SetActive(left > 0);
  Write(Log, "Label_Time", left ? PubMethod::Span(left) : Text(""));
}

// As the battles begin, their log takes the place of the last one.
void ConquerSysUI::RefreshMatchTime_LogUI() {
  if (!IsOpen(Log)) return m_LogUI_MatchTimeTimeId.Stop();
  ShowLogState();
  auto tournament = game_client_->conquer_system_;
  // The countdown may end a moment before the server says that the battles have begun.
  if (PrepareTime() || tournament->StatusOfRound() == EConquerBattleStatus_Prepare) return;
  // Stopped before the tab is changed, because opening the log starts this same timer again. If
  // the log shown is already that of the current round, the tab stays and the poll brings the new
  // lines.
  m_LogUI_MatchTimeTimeId.Stop();
  if (m_toldRound < tournament->getRound()) m_callBack->ChangeTab(OfStage, false);
}

// What has happened since, while battles are fought. The answer shows the log anew, and so asks again.
void ConquerSysUI::PollLogSoon() {
  // Any poll still waiting is dropped first, so that repeated openings of the log do not add up to
  // several requests.
  StopLogPoll();
  m_LogUI_MatchTimeTimeId_0 =
      TimerHelper::SetTimer({this, &ConquerSysUI::RefreshMatchTime_LogUI_0}, pollSeconds);
}
void ConquerSysUI::RefreshMatchTime_LogUI_0() {
  // During preparation there are no new battles to ask about, so it only waits another round of
  // pollSeconds.
  if (PrepareTime()) return PollLogSoon();
  // The count of lines told serves as the index to begin at: after 12 lines (0 to 11) it asks from
  // 12. m_told must therefore match the rows on the screen.
  ConquerSystem::sendConquerLogMessage(m_told.Count(), linesOfPage);
}

// --- Bets.

void ConquerSysUI::OpenConquerBetUI() {
  auto tournament = game_client_->conquer_system_;
  // Bets are shown during the sign-up stage only; in any other the panel open now stays.
  if (!m_root || tournament->getStage() != EConquerStage_Join) return;
  ShowPanels(Bet);
  // The cells are numbered from 0 at each opening. The lambda holds this local by reference, so
  // Show has to make its calls before it returns.
  int index = 0;
  m_ConquerBetInfoList.Show(
      tournament->bet_infos_,
      [&](ConquerBetInfo& cell, const Ref<ConquerRealBetInfo>& bet) { cell.SetBetInfo(bet, index++); });
}
