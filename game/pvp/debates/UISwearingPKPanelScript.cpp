/*
 * Runs a debate as one long task: Fight repeats Exchange until a side is down, then reports the
 * outcome through onEnd. An exchange sets a theme, lets the sides lay cards, reveals the
 * opponent's, and passes the result to ShowResult, which has the sides apply it to themselves.
 * m_lastPlayerWin carries over between exchanges and settles who opens. Buying a new hand runs
 * beside that task, through Refresh and OnNewHand.
 */
#include "game/pvp/debates/UISwearingPKPanelScript.h"

#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Theme.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/World.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"

using VNCommonFunc::AddBtnMsg;
using VNCommonFunc::GetComponentByName;

static const Theme::Names panelNames{
    {"fight_wen_6", "=道理"}, {"fight_wen_7", "=時勢"}, {"fight_wen_8", "=故事"}};

static void PlayCamera(const char* move) {
  auto camera = World::FindActive("Scene01/Camera");
  if (camera) camera->Get<ClipPlayer>()->Play(Str("WD2System_DefaultCamera_", move));
}

// After Darken(false) the plane is inactive, so the lookup has to reach inactive objects too, or
// the next anger couldn't darken the scene.
static void Darken(bool isDark) {
  if (auto plane = World::FindAny("FX_S_Plane01")) plane->SetActive(isDark);
}

UISwearingPKPanelScript::UISwearingPKPanelScript(int playerHp, Ref<SwearingTheme> theme)
    : UIBase("SwearingPKSys/SwearingPKPanel"), m_theme(theme) {
  m_rightPlayer = New<UISwearingPKPlayerScript>(m_root->Find("Con_PlayerInfo_Right"), false, theme);
  m_leftPlayer = New<UISwearingPKPlayerScript>(m_root->Find("Con_PlayerInfo_Left"), true, theme);
  // The sides read and change each other directly, so they must be introduced before Fight starts.
  m_leftPlayer->Meet(m_rightPlayer);
  m_rightPlayer->Meet(m_leftPlayer);
  auto config = VNLocalDataManager::GetLocalDataMap<SwearingConfigDataMap>()->data;
  m_leftPlayer->setBaseData(playerHp, config->angryMax, config->tieAngryAdd);
  m_rightPlayer->setBaseData(config->aiHp, config->angryMax, config->tieAngryAdd);
  for (const auto& side : {m_leftPlayer, m_rightPlayer}) {
    side->Shake = {this, [](bool isLong) { PlayCamera(isLong ? "ShakeLong" : "ShakeShort"); }};
  }
  AddBtnMsg(m_root, "Button_Refresh", {this, [this] { Refresh(); }});
  // "Who gives up loses. Give up?"
  AddBtnMsg(m_root, "Button_Back", {this, [this] { AskFor(Lang(3129), [this] { onGiveUp(); }); }});
  ShowCards(false);
  m_root->Find("Sprite_Theme")->SetActive(false);
  m_root->Find("FXU_Theme")->SetActive(false);
  m_root->SetActive(false);
  m_root->Get<Panel>()->StartTask({this, &UISwearingPKPanelScript::Fight});
}

void UISwearingPKPanelScript::Destroy() {
  Darken(false);
  m_leftPlayer->destroy();
  m_rightPlayer->destroy();
  UIBase::Destroy();
}

// While somebody is angry the scene is dark.
void UISwearingPKPanelScript::update() {
  if (!IsEnabled()) return;
  m_leftPlayer->update();
  m_rightPlayer->update();
  Darken(m_leftPlayer->AngryData() || m_rightPlayer->AngryData());
}

// --- The course of a debate.

Task UISwearingPKPanelScript::Fight() {
  m_lastPlayerWin = RandomInt(1, 100) < 50;
  while (!isEnd()) {
    co_await Exchange();
    co_await Seconds(1.5);
  }
  for (const auto& side : {m_leftPlayer, m_rightPlayer}) {
    if (side->dead()) side->Die();
  }
  co_await Seconds(2);
  // The player has won if he himself is still up; were both down, it would count as lost.
  onEnd(!m_leftPlayer->dead(), m_leftPlayer->hpPercent());
}

void UISwearingPKPanelScript::Deal() {
  constexpr const char* pictures[] = {"fight_wen_6", "fight_wen_7", "fight_wen_8"};
  // The theme moves on before the hands are filled, because sorting a hand passes the theme to its
  // cards.
  m_theme->Next();
  GetComponentByName<Sprite>(m_root, "Sprite_Theme")->SetSpriteName(pictures[ToInt(m_theme->CardType)]);
  m_root->Find("Sprite_Theme")->SetActive(true);
  m_root->Find("FXU_Theme")->SetActive(false);
  m_root->Find("FXU_Theme")->SetActive(true);
  m_leftPlayer->startNewRound();
  m_rightPlayer->startNewRound();
}

// Some who are angry don't wait for new cards: they play all that they hold, and nobody else plays. Who holds
// none gets new ones like anybody, or both might stay angry for ever.
Task UISwearingPKPanelScript::Exchange() {
  m_leftPlayer->hideSayInfo();
  m_rightPlayer->hideSayInfo();
  PlayCamera("Idle");
  ShowCards(true);
  auto angrySide = m_leftPlayer->AngryData() ? m_leftPlayer : m_rightPlayer;
  auto angry = angrySide->AngryData();
  if (angry && !angry->needDiscard && angry->canUseAllCard && angrySide->FirstToPlay()) {
    co_await angrySide->TakeTurn();
  } else {
    Deal();
    co_await (m_lastPlayerWin ? m_leftPlayer : m_rightPlayer)->TakeTurn();
    co_await (m_lastPlayerWin ? m_rightPlayer : m_leftPlayer)->TakeTurn();
  }
  // A side that plays all its cards strikes during its own turn, so the debate can be over before
  // anything is compared.
  if (isEnd()) co_return;
  co_await Reveal();
  co_await ShowResult(ResultOf(m_leftPlayer->Side(), m_rightPlayer->Side(), m_theme->CardType));
}

Task UISwearingPKPanelScript::Reveal() {
  co_await Seconds(1);
  // An opponent's skill card has shown a substitute text up to now; this puts its name there.
  m_rightPlayer->ShowCardRealName();
  ShowCards(false);
  co_await Seconds(1);
}

Task UISwearingPKPanelScript::ShowResult(SwearingPKResult result) {
  if (result != SwearingPKResult::Tie) {
    m_lastPlayerWin = result == SwearingPKResult::Win;
    m_theme->Follow((m_lastPlayerWin ? m_leftPlayer : m_rightPlayer)->Side().card);
    co_await Decide(m_lastPlayerWin ? m_leftPlayer : m_rightPlayer,
                    m_lastPlayerWin ? m_rightPlayer : m_leftPlayer);
    co_return;
  }
  m_theme->Follow(nullptr);
  // Counting comes before TakeTie. The other way round, a side that the tie fills up would flare
  // in CountAngryRound, playAngry would then return early, and the other side couldn't answer with
  // a Calm or Angry card.
  m_leftPlayer->CountAngryRound();
  m_rightPlayer->CountAngryRound();
  m_leftPlayer->TakeTie();
  m_rightPlayer->TakeTie();
  co_await m_leftPlayer->playAngry();
  co_await m_rightPlayer->playAngry();
}

// While both are calm, sophism turns the other's own card against him. Who meets it with anger isn't hurt.
Task UISwearingPKPanelScript::Decide(Ref<UISwearingPKPlayerScript> winner,
                                     Ref<UISwearingPKPlayerScript> loser) {
  SwearingSide won = winner->Side(), lost = loser->Side();
  bool isTurned =
      won.card->realType == RealSwearingCardType::Sophism && lost.card && !won.angry && !lost.angry;
  // If the winner laid Sophism and the loser a plain card, both being calm, that plain card gives
  // the winner its gains and then strikes the loser. If either is angry, Sophism itself counts.
  auto card = isTurned ? lost.card : won.card;
  winner->playWin(card);
  // The winner is counted after his gains, so a card that fills his anger lets him flare at once.
  // The loser is counted before the blow, so anger that flares in playLoseResult keeps its full
  // length.
  winner->CountAngryRound();
  loser->CountAngryRound();
  if (isTurned && card->realType == RealSwearingCardType::Angry) co_return;
  co_await loser->playLoseResult(card);
}

// The debate goes on meanwhile, and may be decided when the answer comes.
void UISwearingPKPanelScript::AskFor(const Text& question, const std::function<void()>& yes) {
  Ask(question, {this, [this, yes] {
                   if (m_root && !isEnd()) yes();
                 }});
}

// --- A new hand, for diamonds.

void UISwearingPKPanelScript::ShowCards(bool show) {
  m_leftPlayer->showOrHideCard(show);
  m_rightPlayer->showOrHideCard(show);
  m_root->Find("Button_Refresh")->SetActive(show);
}

void UISwearingPKPanelScript::refreshCost(int cost) {
  // A cost below 1 is shown as free, and Refresh then deals without asking.
  m_cost = cost;
  Widgets::SetPrice(m_root, "Label_Price", GameClient::ECostType_Money,
                    cost < 1 ? Lang(3130) : Text(Str(cost)));  // "Free"
}

void UISwearingPKPanelScript::Refresh() {
  constexpr int lacksDiamonds = 780;  // which nobody can buy before the debate is over
  using GameClient::ECostType_Money;
  auto terms =
      Terms().Need(CanPay(ECostType_Money, m_cost), Lang(lacksDiamonds)).Take(ECostType_Money, m_cost);
  auto ask = [this](const Callback<>& yes) { AskFor(Lang(3128, {m_cost}), yes); };  // "Deal your hand..."
  // With a cost of 0 the first test fails and AskToSpend isn't called at all. Otherwise a false
  // answer ends this call, and Refresh is handed over as the callback.
  if (m_cost > 0 && !AskToSpend({"hand", ask}, terms, {this, &UISwearingPKPanelScript::Refresh})) return;
  // The cards are taken back on screen only; their data stay until OnNewHand replaces them or
  // shows the old ones again.
  m_leftPlayer->HideCard();
  VornCore::HandleGMCmd("lectureDealCards");
}

void UISwearingPKPanelScript::OnNewHand(bool isDealt) {
  isDealt ? m_leftPlayer->RefreshAllCard() : m_leftPlayer->showCard();
}
