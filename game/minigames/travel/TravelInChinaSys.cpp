/*
 * Runs the journey as a chain of server answers and coroutines. Throw asks for a roll, OnRoll
 * keeps the answer, and Apply starts the player's Turn; when its reward has been shown, NpcMove
 * starts the pursuer's, which ends in a catch or in FreeThrow. m_travelData holds what the server
 * says, while m_currentPoint and m_npcPoint hold what the board shows, and these lag behind during
 * a walk. m_stage admits a new throw only at MayThrow. Answers and closing dialogs can arrive when
 * the board is gone, which is why the methods they reach check m_scenePanel.
 */
#include "game/minigames/travel/TravelInChinaSys.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameResults.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "game/config/PreserveSetting.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/DestroyOne.h"
#include "game/core/GameEventMgr.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/DialogMgr.h"
#include "game/guide/DialogUIMgr.h"
#include "game/guide/GuideSys.h"
#include "game/minigames/travel/MillionaireDataMap.h"
#include "game/minigames/travel/TravelBoardScene.h"
#include "game/minigames/travel/TravelDialogs.h"
#include "game/minigames/travel/UITextDialogPanel.h"
#include "game/minigames/travel/UITravelInChinaPanel.h"
#include "game/native/config/MiniGameData.h"
#include "game/native/events/MiniGameEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/scene/LevelMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/TellAnswer.h"
#include "game/ui/Terms.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;
using enum RoleType;

static const RedTip tip(ELimitSystemType_TravelChina,
                        [] { return TravelInChinaSys::GetInstance()->IsRed(); });

TravelInChinaSys::TravelInChinaSys() : SubSysBase(ESubSys::TravelChina) {}

Ref<TravelInChinaSys> TravelInChinaSys::GetInstance() {
  auto sys = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<TravelInChinaSys>();
  // The flag is cleared before the two calls, so a GetInstance made from within them doesn't
  // repeat them.
  if (std::exchange(sys->m_isFrist, false)) {
    sys->RegisterHandler();
    AskState();
  }
  return sys;
}

Ref<GameObject> TravelInChinaSys::GetPlayer() const {
  return m_scene ? m_scene->GetToken(RS_PLAYER) : nullptr;
}

bool TravelInChinaSys::IsRed() const {
  return m_travelData->travel_times_ != 0;
}

// --- The table.

static Ref<MillionaireDataMap> Table() {
  return VNLocalDataManager::GetLocalDataMap<MillionaireDataMap>();
}
Ref<MillionaireData> TravelInChinaSys::Settings() {
  return Table() ? Table()->getData(0) : nullptr;
}
// Gives 0 when the settings are missing, which WakePursuer reads as no chase at all.
int TravelInChinaSys::ChaseBegins() {
  auto settings = Settings();
  return settings && settings->intervalPoints.Count() ? settings->intervalPoints[0] : 0;
}
// Throw sends the same command with 1 in place of the 0, and OnRoll takes the answers to both.
void TravelInChinaSys::AskState() {
  VornCore::HandleGMCmd(Str("rollTravelChinaDice 0 ", ChaseBegins()));
}

// --- Coming and leaving.

void TravelInChinaSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  constexpr const char* Scene_Name = "Scene_DaFuWeng";
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  SubSysBase::EnterSys(time, para);
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(Text(Scene_Name),
                                                               {this, [this] { OnLevelLoaded(); }});
  VornCore::EnterCheckSys(ELimitSystemType_TravelChina);
  GuideSys::CheckGuide(m_subSysType, nullptr, false);
}

void TravelInChinaSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleRollTravelChinaDice, &TravelInChinaSys::OnRoll);
  On(ServerEvents::handleChooseTravelChinaReward, &TravelInChinaSys::OnChosen);
  On(ServerEvents::handleBuyTravelChinaTimes, &TravelInChinaSys::OnContinued);
}

void TravelInChinaSys::OnLevelLoaded() {
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  if (VornCore::GetInstance()->CurSubSys() != m_subSysType) return;  // left while it loaded
  m_stage = Stage::MayThrow;
  m_roleType = RS_PLAYER;
  m_scene = New<TravelBoardScene>();
  m_scenePanel = New<UITravelInChinaPanel>(this);
  m_winPanel = New<UIResultPanel>("TravelInChinaSys/ResultWinBox");
  m_failPanel = New<UIResultPanel>("TravelInChinaSys/ResultFailBox");
  m_textDialogPanel = New<UITextDialogPanel>();
  // The two dialogs hang under the panel's root, so the panel has to exist before them.
  m_npcDialog = New<UINpcDialog>(m_scenePanel->GetRoot());
  m_failDialogPanel = New<UIFailDialog>(m_scenePanel->GetRoot());
  m_scene->CreatPlayer(RS_PLAYER, m_currentPoint);
  m_scene->CreatPlayer(RS_NPC, m_npcPoint);
  // Until the answer comes, the figures stand on the points last known; RefreshBoard then corrects
  // them.
  AskState();
  PlayStory();
}

void TravelInChinaSys::PlayStory() {
  auto settings = Settings();
  if (PreserveSetting::GetInstance()->GameCBPtalkOpen || !settings) return;
  m_dialogMgr = New<DialogMgr>();
  // The manager is made first because the dialog's callback is bound to it; only then can it be
  // given the dialog.
  m_dialogPanel = New<DialogUIMgr>(VornCore::GetInstance()->GetUICameraGO(),
                                   Callback<>(m_dialogMgr, &DialogMgr::OnCurDialogFinished));
  m_dialogMgr->SetDialogUI(m_dialogPanel, this);
  m_dialogMgr->SetDialog(settings->dialogID);
}

void TravelInChinaSys::OnDialogFinish() {
  // Each field is emptied before its object is shut down, so a further call, such as the one from
  // Destory, finds nothing left to do.
  if (auto panel = std::exchange(m_dialogPanel, nullptr)) panel->Uninitiate();
  if (auto story = std::exchange(m_dialogMgr, nullptr)) story->Uninititate();
}

void TravelInChinaSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_dialogMgr) m_dialogMgr->UpdateDialog(time);
  if (!m_scene) return;
  // The camera moves first, as the place of the speech bubble on the screen is worked out from
  // where it stands.
  m_scene->Follow(m_roleType);
  m_scenePanel->SetBubblesData(m_allGrids, *m_scene);
  m_npcDialog->Update(*m_scene);
}

void TravelInChinaSys::ExitSys() {
  SubSysBase::ExitSys();
  RegisterHandler();  // its dot follows the throws that are left
  Destory();
}

// Whoever leaves while his figure walks sees at once what the place brings that it walks to.
void TravelInChinaSys::Destory() {
  if (!m_scene) return;
  if (m_isUntold) {
    // Walk may have been stopped halfway: a player seen on 7 on his way from 5 to 9 is put on 9,
    // so that StopReward looks up the right place.
    m_currentPoint = m_travelData->current_index_;
    // Has to come before the panels go, for StopReward still writes to m_scenePanel. The reward
    // itself appears in a shared dialog that doesn't belong to the board.
    StopReward(nullptr);
  }
  m_suspense.End();
  // Stopped before anything is destroyed, since Turn and Walk would otherwise go on using the
  // scene and its panel.
  VornCore::GetInstance()->StopCoroutine(std::exchange(m_task, -1));
  PubMethod::CloseSound({AudioType::Sound_RichRun});
  OnDialogFinish();
  DestroyOne(m_npcDialog);
  DestroyOne(m_failDialogPanel);
  DestroyOne(m_textDialogPanel);
  DestroyOne(m_winPanel);
  DestroyOne(m_failPanel);
  DestroyOne(m_scenePanel);
  DestroyOne(m_scene);
}

void TravelInChinaSys::Leave() {
  VornCore::LeaveCheckSys(ELimitSystemType_TravelChina);
  PubMethod::NormalBackToLastSysCall();
}

// --- How things stand.

void TravelInChinaSys::OnRoll(int result, Ref<CTravelChinaData> data) {
  // Kept even when there is no board, because the red dot reads the throws from it.
  if (data) m_travelData = data;
  if (!m_scenePanel) return;
  switch (result) {
    case TravelThrow::OnlyThrows:
      return m_scenePanel->SetThrowsLeft(m_travelData->travel_times_);
    case TravelThrow::Done:
      return Apply();
    case TravelThrow::NewBoard:
      return Notice(Lang(3330), {this, &TravelInChinaSys::Apply});  // "The board is a new one. On you go."
    case TravelThrow::PursuerIsNext:
      // The player's half of the turn is over already, so both figures are put in place and the
      // pursuer's half follows at once.
      RefreshBoard();
      return NpcMove();
    case TravelThrow::CantTravel: {
      RefreshBoard();
      // Both figures stand on point 1 when a journey begins, so sharing a point means a catch only
      // beyond it.
      bool isCaught = m_currentPoint > 1 && m_npcPoint == m_currentPoint;
      return isCaught ? OnLost() : Toast(3331);  // "No travelling now"
    }
    case TravelThrow::Unknown:
      return Toast(3334);  // "The journey can't be read. Please enter again"
    case TravelThrow::NoThrows:
    case TravelThrow::BagIsFull:
      // Takes back what Throw set, as no turn will follow that could do it.
      m_stage = Stage::MayThrow;
      m_suspense.End();
      return Toast(result == TravelThrow::NoThrows ? 3332 : 3333);
    default:
      return;
  }
}

void TravelInChinaSys::Apply() {
  int dice = m_travelData->current_dice_;
  if (!m_scenePanel) return;
  // A dice of 0 brings no move, and the figures are put straight on their points. Otherwise
  // m_currentPoint is left alone here, because Walk has to count it up from where the player is
  // seen.
  if (!dice) return RefreshBoard();
  m_roleType = RS_PLAYER;
  // The reward of this throw is still to be shown. StopReward clears the mark; if the player
  // leaves earlier, Destory finds it and shows the reward then.
  m_isUntold = true;
  m_scenePanel->SetThrowsLeft(m_travelData->travel_times_);
  Start({this, [=, this] { return Turn(RS_PLAYER, dice); }});
}

void TravelInChinaSys::RefreshBoard() {
  m_allGrids = getTravelChinaItems(m_travelData->current_round_);
  m_scenePanel->FlashIconData(m_allGrids);
  m_scenePanel->SetTravelUIData(*m_travelData);
  m_currentPoint = std::max(m_travelData->current_index_, 1);
  m_npcPoint = std::max(m_travelData->current_index_npc_, 1);
  if (m_currentPoint == 1) m_pursuer = Pursuer::Sleeps;  // another journey
  // The answer is dropped on purpose of order: he may be awake before NpcMove asks, and then he
  // says the line for his distance instead of his opening words.
  WakePursuer();
  // On the way back to the start only the data is renewed. Reset places the figures itself between
  // its two effects and then frees the throw.
  if (m_stage == Stage::WalksBack) return;
  m_scene->CreatPlayer(RS_PLAYER, m_currentPoint);
  m_scene->CreatPlayer(RS_NPC, m_npcPoint);
  FreeThrow();
}

// Gives the turn back to the player, however it ended: after the pursuer's walk, while he sleeps
// or pauses, on a refreshed board, after a bought continuation or after the walk back.
void TravelInChinaSys::FreeThrow() {
  m_suspense.End();
  m_roleType = RS_PLAYER;
  m_stage = Stage::MayThrow;
  m_textDialogPanel->Hide();
  m_scenePanel->SetSpriteColor(true);
  m_scene->ShowHaloEfeect(RS_PLAYER, true);
}

void TravelInChinaSys::OnChosen(int result, int index, int totalRound) {
  static const Map<int, int> refusals = {
      {TravelReward::NotNow, 3335},        // "No reward can be chosen now"
      {TravelReward::TooFewRounds, 3336},  // "Not enough rounds for the reward"
      {TravelReward::BagIsFull, 3337}};    // "The bag is full"
  if (TellAnswer(result, refusals)) return;
  if (result || !m_scenePanel) return;
  m_travelData->total_round_ = totalRound;
  auto info = getTravelChinaDataInfo();
  auto rewards = info ? info->getPlayerReward() : nullptr;
  // index counts from 0. One that is out of range shows no dialog, but the panel still gets the
  // new total of rounds.
  if (rewards && index >= 0 && index < rewards.Count())
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(Rewards{rewards[index]}, false);
  m_scenePanel->SetTravelUIData(*m_travelData);
}

// --- A turn.

void TravelInChinaSys::Throw() {
  if (m_stage != Stage::MayThrow || !Settings()) return;
  // Set before the command goes out, so a second touch does nothing while the answer is on its
  // way.
  m_stage = Stage::SomebodyMoves;
  m_suspense.Begin();
  // Noted before the throw, because the player's own count may already be reduced by the time
  // StopReward shows a loss.
  m_coins = game_client_->player_->coin_;
  VornCore::HandleGMCmd(Str("rollTravelChinaDice 1 ", ChaseBegins()));
}

// One thing at a time happens on the board.
void TravelInChinaSys::Start(const TaskMaker& task) {
  auto core = VornCore::GetInstance();
  core->StopCoroutine(m_task);
  m_task = core->StartMyCoroutine(task);
}

Task TravelInChinaSys::Turn(RoleType role, int num) {
  m_stage = Stage::SomebodyMoves;
  m_scenePanel->SetSpriteColor(false);
  // Only a side the die has may reach ThrowDice, which looks its rotation up by this number. Any
  // other one ends the turn without a move.
  if (num < 1 || num > sidesOfDie) {
    FreeThrow();
    co_return;
  }
  // ThrowDice drops the die at the camera's x, so the camera must be with the right figure before
  // it starts.
  m_scene->Follow(role);
  co_await m_scene->ThrowDice(num);
  PubMethod::PlaySound(AudioType::Sound_RichRun);
  co_await Walk(role, num);
  PubMethod::CloseSound({AudioType::Sound_RichRun});
  m_scenePanel->SetCutDownSpr(0);
  m_scene->ShowHaloEfeect(role, true);
  // The end of the board is checked first: there the reward leads to OnWin, and the pursuer gets
  // no further move.
  if (m_currentPoint == m_scene->PointCount()) {
    StopReward({this, &TravelInChinaSys::OnWin});
  } else if (m_currentPoint == m_npcPoint && role == RS_NPC) {
    co_await Catch();
  } else if (role == RS_PLAYER) {
    // Where nothing is to be shown, StopReward calls NpcMove at once, and its Start stops this
    // very coroutine. Nothing that must still run may therefore follow this call.
    StopReward({this, &TravelInChinaSys::NpcMove});
  } else {
    FreeThrow();
  }
}

Task TravelInChinaSys::Walk(RoleType role, int num) {
  // A reference, so each step changes the field itself, and whoever reads it during the walk sees
  // the point the figure is heading for.
  int& point = role == RS_PLAYER ? m_currentPoint : m_npcPoint;
  m_scene->ShowHaloEfeect(role, false);
  // On a board of 30 points, a 5 thrown on 28 makes two steps, to 29 and 30, and the rest is lost.
  for (; num > 0 && point < m_scene->PointCount(); --num) {
    m_scenePanel->SetCutDownSpr(num);
    ++point;
    co_await m_scene->Step(role, point);
    // The pursuer never passes the player: on 10 with the player on 12, a 5 ends after two steps.
    // Turn then finds both on one point and calls Catch.
    if (role == RS_NPC && point == m_currentPoint) co_return;
  }
}

// What the point gives or takes is done already, and only shown here. Nobody loses more coins than he had.
void TravelInChinaSys::StopReward(Callback<> then) {
  m_isUntold = false;
  m_suspense.End();
  // Apply has shown only the throws that are left; the rest of the new data waits until the walk
  // is over.
  m_scenePanel->SetTravelUIData(*m_travelData);
  auto item = m_currentPoint <= m_allGrids.Count() ? m_allGrids[m_currentPoint - 1] : nullptr;
  auto rewards = item ? item->getPlayerReward() : nullptr;
  auto dialogs = RewardBoxDialogUIMgr::GetInstance();
  // Each way out hands on then, either by calling it here or by giving it to the dialog, for the
  // rest of the turn hangs on it.
  if (!rewards || !rewards.Count()) return then();
  if (item->type_ == ETravelChinaType_IncreaseItem) return dialogs->ShowDialog(rewards, false, then);
  if (item->type_ != ETravelChinaType_ReduceItem) return then();
  auto losses = Rewards::New();
  for (auto reward : rewards) {
    auto loss = PlayerReward::Of(reward->reward_type_, reward->reward_id_);
    bool isCoin = reward->reward_type_ == ERewardType_Coin;
    // With 300 coins before the throw, a loss of 500 is shown as -300. With none it becomes zero
    // and is left out of the list below.
    loss->reward_count_ =
        -(isCoin ? std::min(reward->reward_count_, static_cast<float>(m_coins)) : reward->reward_count_);
    if (loss->reward_count_) losses.Add(loss);
  }
  if (!losses.Count()) {
    Toast(10789);  // "A trap of the travel game takes nothing from who has nothing"
    return then();
  }
  dialogs->ShowFailDialog(losses, item->desc_, false, then);
}

// --- The pursuer.

// True when he has just begun.
bool TravelInChinaSys::WakePursuer() {
  // If the chase begins at 8, he wakes as soon as the player stands on 8 or beyond, and only from
  // sleep, so a pause isn't cut short here.
  bool wakes = m_pursuer == Pursuer::Sleeps && ChaseBegins() && m_currentPoint >= ChaseBegins();
  if (wakes) m_pursuer = Pursuer::Chases;
  return wakes;
}

void TravelInChinaSys::NpcMove() {
  auto settings = Settings();
  // The reward dialog calls this when it closes, and the board may be gone by then.
  if (!m_scenePanel) return;
  bool begins = WakePursuer();
  if (m_pursuer == Pursuer::Pauses) {
    // With a second setting of 3, two throws pass without him. The third sets him chasing, and he
    // moves in this same call.
    ++m_pausedThrows;
    bool returns =
        settings && settings->intervalPoints.Count() > 1 && m_pausedThrows >= settings->intervalPoints[1];
    if (returns) m_pursuer = Pursuer::Chases;
  }
  // With the player on 12 and the pursuer on 8 the distance is 4, so the first row with an id
  // above 4 applies. It gives both his words and his throw.
  auto row = Table() ? Table()->geTintervalPoints(m_currentPoint - m_npcPoint) : nullptr;
  // He speaks before it is decided whether he moves, so he can be heard while he sleeps or pauses
  // too.
  Say(begins ? settings : row);
  if (m_pursuer != Pursuer::Chases) return FreeThrow();
  bool isBound = row && row->intervalPoints.Count() == 2;
  // Bounds of 2 and 5 give 2, 3 or 4. The outer min keeps the throw on the die even if a row's
  // bounds go higher.
  int num =
      std::min(isBound ? RandomInt(row->intervalPoints[0], row->intervalPoints[1]) : RandomInt(1, sidesOfDie),
               sidesOfDie);
  // The number is drawn here and told to the server; his turn starts without waiting for an
  // answer.
  VornCore::HandleGMCmd(Str("npcTravelChinaDice ", num));
  m_roleType = RS_NPC;
  Start({this, [=, this] { return Turn(RS_NPC, num); }});
}

// The last of several lines is never said.
void TravelInChinaSys::Say(const Ref<MillionaireData>& row) {
  // Without a row there are no lines, and he stays silent. A single line is said as it is; of
  // four, one of the first three is drawn.
  int lines = row ? row->desList.Count() : 0;
  auto speaker = m_scene->GetToken(RS_NPC);
  if (lines && speaker) m_npcDialog->Show(row->desList[lines > 1 ? RandomInt(0, lines - 1) : 0], speaker);
}

Task TravelInChinaSys::Catch() {
  constexpr float shown = 2;
  m_failDialogPanel->Show(*m_scene);
  PubMethod::PlaySound("Sound_RichPingPang");
  co_await Seconds(shown);
  m_failDialogPanel->Enable(false);
  PubMethod::PlaySound("Sound_CBP_Lose");
  // OnLost follows only when the player has closed this panel.
  m_failPanel->Show({this, &TravelInChinaSys::OnLost});
}

static constexpr int noMoreContinues = 3339;

void TravelInChinaSys::OnLost() {
  m_stage = Stage::Caught;
  m_scenePanel->SetSpriteColor(false);
  // The pursuer's steps were counted in Walk, so the kept data is brought up to the point where he
  // caught the player.
  m_travelData->current_index_npc_ = m_npcPoint;
  auto goOn = [this] {
    auto price = static_cast<ECostType>(m_travelData->buy_consume_type_);
    bool isLeft = m_travelData->buy_times_ < m_travelData->max_buy_times_;
    // The command goes out only when a continuation is left and the price can be paid; otherwise
    // TellLack has spoken. The stage stays Caught until OnContinued frees the throw.
    if (!Terms().Need(isLeft, Lang(noMoreContinues)).Take(price, m_travelData->buy_consume_).TellLack())
      VornCore::HandleGMCmd("buyTravelChinaTimes");
  };
  // "The next throw is tomorrow's"
  Text tomorrow = m_travelData->travel_times_ ? Text("") : Str("\n", Lang(10852));
  // "Shake off the pursuer and go on? Else the journey ends..."
  m_textDialogPanel->Show(m_travelData->buy_consume_type_,
                          Str(Lang(3343, {m_travelData->buy_consume_}), tomorrow), "", {this, goOn},
                          {this, &TravelInChinaSys::GiveUp});
}

void TravelInChinaSys::GiveUp() {
  // The board stays locked until the answer to AskState has come in through OnRoll.
  m_stage = Stage::SomebodyMoves;
  VornCore::HandleGMCmd("giveUpTravelChina");
  AskState();
}

void TravelInChinaSys::OnContinued(int result, int buyTimes) {
  m_travelData->buy_times_ = buyTimes;
  if (!m_scenePanel) return;
  if (result == TravelOn::NotNow) return Toast(3338);  // "The journey can't go on now"
  if (result == TravelOn::NoneLeft) return Toast(noMoreContinues);
  if (result == TravelOn::Failed) return Toast(3340);  // "The pursuer wasn't shaken off"
  if (result == TravelOn::NeedsVip) return ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::VipLack);
  if (result == TravelOn::TooFewDiamonds)
    return ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::DiamondLack);
  // From here on the pursuer pauses, and NpcMove counts the throws until he returns. Going on
  // while he pauses already keeps the count reached so far.
  if (result != TravelOn::Done) return;
  // Whoever comes back hears of it again.
  if (std::exchange(m_pursuer, Pursuer::Pauses) != Pursuer::Pauses) m_pausedThrows = 0;
  FreeThrow();
}

// --- The end of the board.

void TravelInChinaSys::OnWin() {
  if (!m_scenePanel) return;  // called away while the reward was shown
  PubMethod::PlaySound("Sound_CBP_Win");
  auto closed = [this] {
    // Must be set before the state is asked for, since RefreshBoard would otherwise move the
    // figures and free the throw in the middle of the effects.
    m_stage = Stage::WalksBack;
    AskState();
    Start({this, &TravelInChinaSys::Reset});
    m_scenePanel->ShowRewards();
  };
  m_winPanel->Show({this, closed});
}

Task TravelInChinaSys::Reset() {
  constexpr float seconds = 1;
  m_scene->ShowEnd(true);
  co_await Seconds(seconds);
  m_scene->ShowEnd(false);
  // The points are read after the wait, so an answer that arrived meanwhile decides where the
  // figures reappear.
  m_scene->CreatPlayer(RS_PLAYER, m_currentPoint);
  m_scene->CreatPlayer(RS_NPC, m_npcPoint);
  m_scene->ShowStart(true);
  co_await Seconds(seconds);
  m_scene->ShowStart(false);
  FreeThrow();
}
