/*
 * Runs one small game at a time, between the campaign and the server. EnterSys makes the view and
 * hides the scene; the view's buttons come back to buttonClick, which turns choices and scores
 * into commands. The answers arrive as server events and are passed to the view if they belong to
 * the running game. ExitSys takes the view down and hands control back through the callback.
 */
#include "game/minigames/adventures/MiniGamesSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleRecords.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "game/core/VornCore.h"
#include "game/native/config/MiniGameData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/pve/campaign/UIFightFieldChapterPanelScript.h"
#include "game/ui/Terms.h"

using namespace GameClient;

MiniGamesSys::MiniGamesSys() {
  On(ServerEvents::handleSceneGameResult,
     &MiniGamesSys::OnResult);  // the cat's are sent with other parameters
  On(ServerEvents::handleNetReconnectOK, &MiniGamesSys::OnReconnected);
  On(ServerEvents::handleAllSceneEvent, &MiniGamesSys::OnGamesThatWait);
}

int MiniGamesSys::TakeUndecided() {
  const int game = m_undecided.IsAsLeft() ? m_undecided : 0;
  // The value has to be read before this.
  m_undecided.Forget();
  return game;
}

void MiniGamesSys::EnterSys(int gameType, Callback<bool> showChapter) {
  // An unknown type changes nothing, and showChapter isn't called either.
  if (gameType < ToInt(MiniGamesType::Roshambo) || gameType > ToInt(MiniGamesType::CookingWine)) return;
  m_callback = showChapter;
  m_gameType = m_undecided = gameType;
  // Confirming without a choice therefore plays the first hand or cup.
  m_picked = 0;
  m_isDecided = false;
  m_miniGameData = getSceneGameCell(gameType);
  m_sysUIBase = MiniGameView::Make(gameType, MiniGamesSysUIBase::EventCall(this, &MiniGamesSys::buttonClick));
  m_scenes = World::FindAny("Scene01");
  if (m_scenes) m_scenes->SetActive(false);
  if (gameType == ToInt(MiniGamesType::Cat)) {
    Ask(0, 0);  // its answer builds the screen
  } else {
    m_sysUIBase->Enter(gameType, m_miniGameData);
  }
  VornCore::EnterCheckSys(ELimitSystemType_SceneGame);
}

void MiniGamesSys::UpdateSys(double) {
  if (m_sysUIBase) m_sysUIBase->OnUpdate();
}

void MiniGamesSys::ExitSys() {
  m_undecided.Forget();
  // The member is emptied before the view is destroyed, so a late answer or update finds no view.
  if (auto view = std::exchange(m_sysUIBase, nullptr)) {
    view->OnDestroy();
    VornCore::LeaveCheckSys(ELimitSystemType_SceneGame);
  }
  // Without a callback there is no place to give back, as when the game has already been left.
  if (!m_callback) return;
  UIFightFieldChapterPanelScript::isStartRandomEvent = false;
  VornCore::EnterCheckSys(ELimitSystemType_FieldNormal);
  if (m_scenes) m_scenes->SetActive(true);
  // The member is empty by the time the callback runs, so a new game started from within it keeps
  // its own callback.
  std::exchange(m_callback, nullptr)(true);
}

// --- What the player does.

void MiniGamesSys::Ask(int mode, int value) {
  // For game type 3, a mode of 0 and a value of 5 send "sceneEventGame 3 0 5".
  VornCore::HandleGMCmd(Str("sceneEventGame ", m_gameType, " ", mode, " ", value));
}

// One game has one outcome, and another of its kind may wait behind it.
void MiniGamesSys::Decide(int choice) {
  // The first choice sets the flag and goes out; later ones are dropped until EnterSys clears it.
  if (!std::exchange(m_isDecided, true)) Ask(0, choice);
}

// For the outcome that one wants.
void MiniGamesSys::Pay() {
  constexpr int diamonds = 0, paid = 5;
  // Only a price in diamonds can be paid here, and not after the outcome is decided.
  if (m_isDecided || !m_miniGameData || m_miniGameData->m_moneyType != diamonds) return;
  // The choice goes out only if nothing is lacking. Its value, 5, lies outside the 0 to 2 of the
  // hands and cups.
  if (!Terms().Take(ECostType_Money, m_miniGameData->m_moneyCount).TellLack()) Decide(paid);
}

void MiniGamesSys::buttonClick(MiniGameEventType type, Value obj) {
  using enum MiniGameEventType;
  constexpr int starts = -1, beats = 1, open = -1;
  auto tellView = [&](int answer) {
    // Built like a server's answer, so the view handles it in the same place; the result of -1
    // says that nothing is decided yet.
    if (m_sysUIBase) m_sysUIBase->HandleFromServer({m_gameType, answer, open});
  };
  switch (type) {
    case NormalBtnBack:
      return ExitSys();
    case BtnScissors:
    case BtnStone:
    case BtnFabric:
      // Relies on the three hands following each other in the enum, which gives 0, 1 and 2. The
      // cups below need the same.
      m_picked = ToInt(type) - ToInt(BtnScissors);
      return;
    case BtnCup1:
    case BtnCup2:
    case BtnCup3:
      m_picked = ToInt(type) - ToInt(BtnCup1);
      return;
    case BtnChoose:
    case BtnCupOk:
      return Decide(m_picked);
    case BtnMustWin:
    case BtnCupAll:
      return Pay();
    case BtnStart:
    case BtnDrum:
      // The view is told first, so it can react before the server has answered.
      tellView(type == BtnStart ? starts : beats);
      return Ask(0, 1);
    case CatBuy:
    case CatWant:
      return Ask(type == CatBuy ? 1 : 2, 0);
    case EquipItem:
    case AnswerBtn:
    case CookingWineItem:
      // A score of 12 is sent as mode 0 with value 12. A score of 0 goes out as mode 1, the same
      // as giving up.
      if (obj.Is<int>()) obj.As<int>() ? Ask(0, obj.As<int>()) : Ask(1, 0);
      return;
    case TimeLimitBtnBack:
      return;
  }
}

// A game that was left may still be answered. Only the cat's answers don't name their game.
bool MiniGamesSys::IsForThisGame(const Values& answer) const {
  // The other games send their type first and a number second; a second value that isn't a number
  // marks the cat's.
  bool isCats = answer.Count() > 1 && !answer[1].Is<int>();
  return isCats ? m_gameType == ToInt(MiniGamesType::Cat) : answer[0].As<int>() == m_gameType;
}

void MiniGamesSys::OnResult(Ref<FromServerData> data) {
  if (m_sysUIBase && IsForThisGame(data->m_paraList)) m_sysUIBase->HandleFromServer(data->m_paraList);
}

// Whichever way it was played, a game that is over waits no more.
void MiniGamesSys::OnGamesThatWait(List<Ref<SEventData>> games) {
  // If the remembered game is no longer in the server's list, it is forgotten.
  if (games.FindIndex([this](auto& game) { return game->m_type == m_undecided; }) < 0) m_undecided.Forget();
}

void MiniGamesSys::OnReconnected() {
  if (m_sysUIBase) m_sysUIBase->ReconnectOK();
}
