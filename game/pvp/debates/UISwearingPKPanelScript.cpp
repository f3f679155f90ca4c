#include "game/pvp/debates/UISwearingPKPanelScript.h"

#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Theme.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using VNCommonFunc::AddBtnMsg;
using VNCommonFunc::GetComponentByName;

static const Theme::Names names{{"fight_wen_6", "=道理"}, {"fight_wen_7", "=時勢"}, {"fight_wen_8", "=故事"}};

static void PlayCamera(const char* move) {
  auto camera = World::FindActive("Scene01/Camera");
  if (camera) camera->Get<ClipPlayer>()->Play(Str("WD2System_DefaultCamera_", move));
}

static void Darken(bool isDark) {
  if (auto plane = World::FindAny("FX_S_Plane01")) plane->SetActive(isDark);
}

UISwearingPKPanelScript::UISwearingPKPanelScript(int playerHp, Ref<SwearingTheme> theme)
    : UIBase("SwearingPKSys/SwearingPKPanel"), m_theme(theme) {
  rightPlayer = New<UISwearingPKPlayerScript>(m_root->Find("Con_PlayerInfo_Right"), false, theme);
  leftPlayer = New<UISwearingPKPlayerScript>(m_root->Find("Con_PlayerInfo_Left"), true, theme);
  leftPlayer->Meet(rightPlayer);
  rightPlayer->Meet(leftPlayer);
  auto config = VNLocalDataManager::GetLocalDataMap<SwearingConfigDataMap>()->data;
  leftPlayer->setBaseData(playerHp, config->angryMax, config->tieAngryAdd);
  rightPlayer->setBaseData(config->aiHp, config->angryMax, config->tieAngryAdd);
  for (const auto& side : {leftPlayer, rightPlayer}) {
    side->Shake = {this, [](bool isLong) { PlayCamera(isLong ? "ShakeLong" : "ShakeShort"); }};
  }
  AddBtnMsg(m_root, "Button_Refresh", {this, [this] { Refresh(); }});
  AddBtnMsg(m_root, "Button_Back", {this, [this] { AskFor(Lang(3129), [this] { onGiveUp(); }); }});
  ShowCards(false);
  m_root->Find("Sprite_Theme")->SetActive(false);
  m_root->Find("FXU_Theme")->SetActive(false);
  m_root->SetActive(false);
  m_root->Get<Panel>()->StartTask({this, &UISwearingPKPanelScript::Fight});
}

void UISwearingPKPanelScript::Destroy() {
  Darken(false);
  leftPlayer->destroy();
  rightPlayer->destroy();
  UIBase::Destroy();
}

// While somebody is angry the scene is dark.
void UISwearingPKPanelScript::update() {
  if (!IsEnabled()) return;
  leftPlayer->update();
  rightPlayer->update();
  Darken(leftPlayer->AngryData() || rightPlayer->AngryData());
}

// --- The course of a debate.

Task UISwearingPKPanelScript::Fight() {
  lastPlayerWin = RandomInt(1, 100) < 50;
  while (!isEnd()) {
    co_await Exchange();
    co_await Seconds(1.5);
  }
  for (const auto& side : {leftPlayer, rightPlayer}) {
    if (side->dead()) side->Die();
  }
  co_await Seconds(2);
  onEnd(!leftPlayer->dead(), leftPlayer->hpPercent());
}

void UISwearingPKPanelScript::Deal() {
  constexpr const char* pictures[] = {"fight_wen_6", "fight_wen_7", "fight_wen_8"};
  m_theme->Next();
  GetComponentByName<Sprite>(m_root, "Sprite_Theme")->SetSpriteName(pictures[ToInt(m_theme->CardType)]);
  m_root->Find("Sprite_Theme")->SetActive(true);
  m_root->Find("FXU_Theme")->SetActive(false);
  m_root->Find("FXU_Theme")->SetActive(true);
  leftPlayer->startNewRound();
  rightPlayer->startNewRound();
}

// Some who are angry don't wait for new cards: they play all that they hold, and nobody else plays. Who holds
// none gets new ones like anybody, or both might stay angry for ever.
Task UISwearingPKPanelScript::Exchange() {
  leftPlayer->hideSayInfo();
  rightPlayer->hideSayInfo();
  PlayCamera("Idle");
  ShowCards(true);
  auto angrySide = leftPlayer->AngryData() ? leftPlayer : rightPlayer;
  auto angry = angrySide->AngryData();
  if (angry && !angry->needDiscard && angry->canUseAllCard && angrySide->FirstToPlay()) {
    co_await angrySide->TakeTurn();
  } else {
    Deal();
    co_await (lastPlayerWin ? leftPlayer : rightPlayer)->TakeTurn();
    co_await (lastPlayerWin ? rightPlayer : leftPlayer)->TakeTurn();
  }
  if (isEnd()) co_return;
  co_await Reveal();
  co_await ShowResult(ResultOf(leftPlayer->Side(), rightPlayer->Side(), m_theme->CardType));
}

Task UISwearingPKPanelScript::Reveal() {
  co_await Seconds(1);
  rightPlayer->ShowCardRealName();
  ShowCards(false);
  co_await Seconds(1);
}

Task UISwearingPKPanelScript::ShowResult(SwearingPKResult result) {
  if (result != SwearingPKResult::Tie) {
    lastPlayerWin = result == SwearingPKResult::Win;
    m_theme->Follow((lastPlayerWin ? leftPlayer : rightPlayer)->Side().card);
    co_await Decide(lastPlayerWin ? leftPlayer : rightPlayer, lastPlayerWin ? rightPlayer : leftPlayer);
    co_return;
  }
  m_theme->Follow(nullptr);
  leftPlayer->CountAngryRound();
  rightPlayer->CountAngryRound();
  leftPlayer->TakeTie();
  rightPlayer->TakeTie();
  co_await leftPlayer->playAngry();
  co_await rightPlayer->playAngry();
}

// While both are calm, sophism turns the other's own card against him. Who meets it with anger isn't hurt.
Task UISwearingPKPanelScript::Decide(Ref<UISwearingPKPlayerScript> winner,
                                     Ref<UISwearingPKPlayerScript> loser) {
  SwearingSide won = winner->Side(), lost = loser->Side();
  bool isTurned =
      won.card->realType == RealSwearingCardType::Sophism && lost.card && !won.angry && !lost.angry;
  auto card = isTurned ? lost.card : won.card;
  winner->playWin(card);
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
  leftPlayer->showOrHideCard(show);
  rightPlayer->showOrHideCard(show);
  m_root->Find("Button_Refresh")->SetActive(show);
}

void UISwearingPKPanelScript::refreshCost(int cost) {
  m_cost = cost;
  Widgets::SetPrice(m_root, "Label_Price", GameClient::ECostType_Money,
                    cost < 1 ? Lang(3130) : Text(Str(cost)));
}

void UISwearingPKPanelScript::Refresh() {
  if (!CanPay(GameClient::ECostType_Money, m_cost)) return Toast(780);
  auto deal = [this] {
    leftPlayer->HideCard();
    VornCore::HandleGMCmd("lectureDealCards");
  };
  m_cost < 1 ? deal() : AskFor(Lang(3128, {m_cost}), deal);
}

void UISwearingPKPanelScript::OnNewHand(bool isDealt) {
  isDealt ? leftPlayer->RefreshAllCard() : leftPlayer->showCard();
}
