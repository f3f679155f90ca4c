/*
 * Holds what the games' views share, the course of a game against time, and the register of views.
 * In a timed game OnUpdate asks IsOver, sends the score once it is true, and OnResult later opens
 * the reward panel; m_isQuitGame is set between the two. MiniGameView objects enter their makers
 * at start-up, so Make can build a view from the number of its type.
 */
#include "game/minigames/adventures/MiniGamesSysUIBase.h"

#include <map>

#include "abi/ItemEnums.h"
#include "abi/MinigameRecords.h"
#include "abi/MinigameResults.h"
#include "engine/ui/Sprite.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/minigames/adventures/MiniGameRewardUI.h"
#include "game/pve/campaign/UIFightFieldChapterPanelScript.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

MiniGamesSysUIBase::MiniGamesSysUIBase(const Text& path, EventCall callBack)
    : m_root(PubMethod::OnScreen(path)), m_callBack(callBack) {}

void MiniGamesSysUIBase::HandleFromServer(Values serverData) {
  // Expects game type, answer and result in this order, all as numbers.
  OnResult(serverData[0].As<int>(), serverData[1].As<int>(), serverData[2].As<int>());
}

void MiniGamesSysUIBase::BindEvents(
    std::initializer_list<std::pair<const char*, MiniGameEventType>> buttons) {
  for (auto [button, event] : buttons) AddBtnMsg(m_root, button, {this, [=, this, e = event] { Tell(e); }});
}

void MiniGamesSysUIBase::ShowPrice(const GameData& gameData, const char* icon, const char* label) {
  constexpr const char* sprites[] = {"diamond", "coin"};
  // Type 0 is diamonds and 1 is coins, as in the sprites above; with another type or no data the
  // screen stays as it is.
  if (!gameData || gameData->m_moneyType < 0 || gameData->m_moneyType > 1) return;
  m_root->FindComponent<Sprite>(icon)->SetSpriteName(sprites[gameData->m_moneyType]);
  Widgets::SetPrice(m_root, label,
                    gameData->m_moneyType ? GameClient::ECostType_Coin : GameClient::ECostType_Money,
                    gameData->m_moneyCount);
}

void MiniGamesSysUIBase::ShowRewards(int gameType, int result, int index) {
  // The panel gets the game's own callback, so closing it reaches MiniGamesSys like a button of
  // the game.
  m_rewardUI = New<MiniGameRewardUI>(m_callBack);
  m_rewardUI->Show(gameType, result, index);
}

void MiniGamesSysUIBase::OnDestroy() {
  Destroy(m_root);
  // Emptying the member first keeps a second call from destroying the panel again.
  if (auto rewards = std::exchange(m_rewardUI, nullptr)) rewards->OnDestroy();
}

// --- Against time.

TimedMiniGame::TimedMiniGame(const Text& path, EventCall callBack, MiniGameEventType scoreEvent,
                             int stopQuestion)
    : MiniGamesSysUIBase(path, callBack), m_scoreEvent(scoreEvent), m_stopQuestion(Lang(stopQuestion)) {
  constexpr int onTop = 10000;
  auto answered = [this](DialogEventType button, Value) {
    // Only a flag is set here; the next OnUpdate ends the game.
    if (button == DialogEventType::RightBtn) m_isGivenUp = true;
  };
  auto ask = [=, this] {
    PublicDialogSys::GetInstance()->ShowTextDialog(m_stopQuestion, {this, answered}, TextDialogType::TwoBtn,
                                                   onTop);
  };
  AddBtnMsg(m_root, "Button_Back", {this, ask});
}

// The score goes out once: without the flag the campaign asks no more. From then on nothing can be given up.
void TimedMiniGame::OnUpdate() {
  // IsOver moves the clock, so the order matters: once the player has given up it isn't called any
  // more.
  if (!m_root || (!m_isGivenUp && !IsOver())) return;
  // Set before the score is sent, because OnResult accepts an answer only while it is set.
  m_isQuitGame = true;
  UIFightFieldChapterPanelScript::isStartRandomEvent = false;
  PublicDialogSys::GetInstance()->Withdraw(m_stopQuestion);
  m_root->Find("Button_Back")->SetActive(false);
  Tell(m_scoreEvent, m_isGivenUp ? 0 : Score());
}

void TimedMiniGame::OnResult(int gameType, int answer, int result) {
  constexpr int givenUp = 1;
  constexpr float pause = 2;
  // A negative result is turned away before the flag is touched, so the real answer can still
  // come. That one clears the flag, and a repeated answer opens no second panel.
  if (result < 0 || !std::exchange(m_isQuitGame, false)) return;
  auto show = [=, this] {
    // An answer of 1 shows the game as lost, whatever the result says.
    if (m_root) ShowRewards(gameType, answer == givenUp ? int{SmallGame::Lost} : result);
  };
  TimerHelper::SetTimer({this, show}, pause);
}

// What was told may not have arrived.
void TimedMiniGame::ReconnectOK() {
  // The flag is still set only while no result has come. The event then goes out again with 0,
  // which buttonClick sends as giving up.
  if (m_isQuitGame) Tell(m_scoreEvent, 0);
}

void TimedMiniGame::OnDestroy() {
  // The question's callback points to this view, so it must not stay open after it.
  PublicDialogSys::GetInstance()->Withdraw(m_stopQuestion);
  MiniGamesSysUIBase::OnDestroy();
}

// --- All games.

namespace {

struct Known {
  const char* path;
  MiniGameView::Maker make;
};
std::map<int, Known>& Views() {
  // Made on first use, because the views register from globals in several files, whose order of
  // construction isn't fixed.
  static auto* views = new std::map<int, Known>();
  return *views;
}

}  // namespace

MiniGameView::MiniGameView(MiniGamesType type, const char* path, Maker make) {
  Views()[ToInt(type)] = {path, make};
}

Ref<MiniGamesSysUIBase> MiniGameView::Make(int gameType, MiniGamesSysUIBase::EventCall callBack) {
  auto at = Views().find(gameType);
  // A type that no view has registered gives null.
  return at == Views().end() ? nullptr : at->second.make(at->second.path, callBack);
}
