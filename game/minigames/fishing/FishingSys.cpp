/*
 * Runs the fish pond: keeps the figures the server last told, turns buttons into server commands,
 * and opens and closes the screen. A round goes through several answers. GetRod checks vigour and
 * price and asks for a rod, handleFishingRodInfoStatus starts the cast, the screen's callback
 * reports hit or miss, and the reward answer shows the result and asks for fresh figures. m_sysUI
 * is null while the screen is closed and m_fishingData is null until the first config answer, so
 * the server handlers check what they need before using it.
 */
#include "game/minigames/fishing/FishingSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameResults.h"
#include "abi/PlayerRecords.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/minigames/farm/FarmOpening.h"
#include "game/minigames/fishing/FishingSysUI.h"
#include "game/native/Client.h"
#include "game/native/events/MiniGameEvents.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/TellAnswer.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

void Send(const Text& command) {
  VornCore::HandleGMCmd(command);
}

void TellLack(ETipWindownType what) {
  ResourcesLackSys::ShowJumpOrTipWindow(what);
}

}  // namespace

FishingSys::FishingSys() {
  On(ServerEvents::handleFishPondConfiginfo, &FishingSys::handleFishPondConfigInfoStatus);
  On(ServerEvents::handleFishingRodInfo, &FishingSys::handleFishingRodInfoStatus);
  On(ServerEvents::handleFishingRewards, &FishingSys::handleFishingFishingRewardsStatus);
  On(ServerEvents::handleBuyFishPondVitality, &FishingSys::handleBuyFishPondVitalityStatus);
}

// m_sysUI is emptied before the screen is destroyed, so whatever runs during its Destroy already
// finds no screen here. OnDestroy does the same.
void FishingSys::Destroy() {
  ServerListener::Destroy();
  if (auto ui = std::exchange(m_sysUI, nullptr)) ui->Destroy();
}

// --- Whether one can fish.

Text FishingSys::CheckFishingOpen() const {
  return WhyClosed(ELimitSystemType_Fishing, false);
}

// Both the pond and the farm must be open, and there must be a point of vigour. After that one way
// to a rod is enough: a free one, the coins for a draw, or the diamonds for the best.
bool FishingSys::ChekShowHint() const {
  if (!CheckFishingOpen().IsEmpty() || !PubMethod::CheckSysOpen(ELimitSystemType_Farm)) return false;
  auto player = game_client_->player_;
  if (!m_fishingData || !player || m_fishingData->vitality < 1) return false;
  return m_fishingData->isShowCoin || CanPay(ECostType_Coin, m_fishingData->resetCoin) ||
         CanPay(ECostType_Money, m_fishingData->maxRodCoin);
}

// --- Coming and going.

void FishingSys::Enter() {
  // A second Enter while the screen is up keeps the present one, with its cast and its tick.
  if (m_sysUI) return;
  m_sysUI = New<FishingSysUI>(
      FishingScreen::ButtonCall{this, &FishingSys::ButtonClick},
      Callback<bool>{this, [](bool isHit) { Send(Str("getFishPondFishingRewards ", isHit ? 1 : 0)); }});
  // The new screen starts with its tick hidden, so the choice has to start as false too, or the
  // first press would show the opposite of what GetRod does.
  m_isSelectMaxRod = false;
  Follow(m_sysUI->GetRoot(), {this, &FishingSys::Fill});
}

// Before the first config answer there is nothing to fill in and the labels stay as they are. The
// screen itself must exist.
void FishingSys::Fill() {
  if (m_fishingData) m_sysUI->SetData(*m_fishingData);
}

void FishingSys::OnUpdate() {
  if (m_sysUI) m_sysUI->OnUpdate();
}

// Only the screen goes. The figures stay, and are asked for again, because ChekShowHint needs them
// while the pond is closed.
void FishingSys::OnDestroy() {
  if (auto ui = std::exchange(m_sysUI, nullptr)) ui->Destroy();
  Send("getFishPondConfigInfo");
}

// --- Buttons.

void FishingSys::ButtonClick(FishingBtnEvent event) {
  // m_sysUI is used unchecked below, since the presses come from the screen itself. The start
  // button does not cast; it only shows a message, and the cast begins in Start once the server
  // has given a rod.
  constexpr int chooseRod = 1252;
  switch (event) {
    case FishingBtnEvent::reset:
      return GetRod(false);
    case FishingBtnEvent::getmaxRod:
      return GetRod(true);
    case FishingBtnEvent::isSelectMax:
      m_isSelectMaxRod = !m_isSelectMaxRod;
      return m_sysUI->SetSelectShow(m_isSelectMaxRod);
    case FishingBtnEvent::start:
      return Toast(chooseRod);
    case FishingBtnEvent::addVigor:
      return AskForVitality();
    case FishingBtnEvent::addCoin:
      return PublicDialogSys::GetInstance()->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin);
    case FishingBtnEvent::addmoney:
      GoTo(New<ChangeSysPara>(ESubSys::ChargeSys));
      return;
    // Back to the choice of a rod for the next round: the result has to be hidden as well as the
    // panel shown.
    case FishingBtnEvent::back:
      m_sysUI->resetSys();
      return m_sysUI->ShowSelectRodPanel(true);
    default:
      return;
  }
}

// The best rod is bought for diamonds whatever the tick says; the tick only decides whether coins
// pay for one draw or for draws until the best comes. The numbers of the enum are what the server
// gets.
void FishingSys::GetRod(bool isBest) {
  enum { Once = 0, UntilBest = 1, Buy = 2 };
  constexpr int untilBest = 10736, mostTries = mostRodsDrawn;
  if (!m_fishingData) return;
  int how = isBest ? Buy : m_isSelectMaxRod ? UntilBest : Once, isFree = m_fishingData->isShowCoin;
  double coins = m_fishingData->resetCoin;
  Terms terms;
  // Without vigour a rod is of no use, so the player is offered a point instead.
  terms.Need(m_fishingData->vitality > 0, [this] { AskForVitality(); });
  if (how == Buy) terms.Take(ECostType_Money, m_fishingData->maxRodCoin);
  if (how == Once) terms.Take(ECostType_Coin, isFree ? 0 : coins);
  // How many draws the coins pay for, a free one not counted. With 1000 coins at 300 each,
  // floor(3.33) gives 3, so at most 900 are spent, unless the limit on tries is lower. A free draw
  // takes one from that limit.
  double paid = std::min<double>(mostTries - isFree, std::floor(Price(ECostType_Coin, 0).owned / coins));
  if (how == UntilBest) terms.TakeUpTo(ECostType_Coin, isFree ? 0 : coins, coins * paid);
  // Only repeated drawing has an open cost, so only it asks first; the other two just tell what is
  // lacking. The callback goes through GetRod(false) again, which reads tick, price and coins
  // anew.
  if (how == UntilBest
          ? !AskToSpend({"rods", Lang(untilBest, {mostTries})}, terms, {this, [this] { GetRod(false); }})
          : terms.TellLack())
    return;
  Send(Str("getFishPondFishingRodInfo ", how));
}

// Reached from the button and from GetRod when no vigour is left. The conditions stand in order:
// sold out for today, already full, then the diamonds.
void FishingSys::AskForVitality() {
  constexpr int isFull = 1259, soldOut = 1260;
  if (!m_fishingData) return;
  // Copied, because a config answer replaces m_fishingData and may come while the dialog is open.
  int price = m_fishingData->vitalityCoin;
  auto ask = [this, price](const Callback<>& yes) {
    auto answer = [yes](DialogEventType button, Value) {
      // Any other button, or closing the dialog, leaves the purchase undone.
      if (button == DialogEventType::RightBtn) yes();
    };
    PublicDialogSys::GetInstance()->ShowTextDialog(Str(price, "|1"), {this, answer},
                                                   TextDialogType::BuyFishVitality);
  };
  auto terms = Terms()
                   .Need(price > 0, Lang(soldOut))
                   .Need(m_fishingData->vitality < m_fishingData->haveVitalityMax, Lang(isFull))
                   .Take(ECostType_Money, price);
  // Added only at zero, the case in which GetRod leads here; a player who tops up with points left
  // doesn't get it.
  if (m_fishingData->vitality < 1) terms.For({Lang(1255), 1, 0});  // "Not enough fishing vigour"
  if (AskToSpend({"vitality", ask}, terms, {this, &FishingSys::AskForVitality}))
    Send(Str("buyFishPondVitality 1 ", price));
}

// --- What the server tells.

void FishingSys::handleFishPondConfigInfoStatus(std::int32_t vitality, std::int32_t refreshCost,
                                                std::int32_t upperBound, std::int32_t possessBound,
                                                std::int32_t vitalityCost, std::int32_t rodCost,
                                                std::int32_t showGuide, std::int32_t freeTimes) {
  // Each answer makes a new object, so no figure of the previous one survives.
  m_fishingData = New<FishingData>();
  m_fishingData->vitality = vitality;
  m_fishingData->resetCoin = refreshCost;
  m_fishingData->vitality_max = upperBound;
  m_fishingData->haveVitalityMax = possessBound;
  m_fishingData->vitalityCoin = vitalityCost;
  m_fishingData->maxRodCoin = rodCost;
  // Nonzero means the guide was seen, and Start then casts at once.
  m_fishingData->isShowHint = showGuide != 0;
  m_fishingData->isShowCoin = freeTimes > 0;
}

// The two refusals are told even without a screen. A rod starts the cast only while the screen is
// open and vigour is left, so an answer that comes after closing is dropped, as is any other
// number.
void FishingSys::handleFishingRodInfoStatus(std::int32_t rod) {
  if (rod == FishingRod::TooFewCoins) return TellLack(ETipWindownType::GoldMoneyLack);
  if (rod == FishingRod::TooFewDiamonds) return TellLack(ETipWindownType::DiamondLack);
  if (rod >= 0 && rod <= FishingRod::Best && m_sysUI && m_fishingData && m_fishingData->vitality >= 1)
    Start();
}

// Needs screen and figures, which the caller has checked. On the first time the cast waits for the
// hint to be closed. isShowHint is not changed here; it turns true only with a later config
// answer.
void FishingSys::Start() {
  m_sysUI->ShowSelectRodPanel(false);
  if (m_fishingData->isShowHint) return m_sysUI->GoFishing();
  m_sysUI->ShowHintPanel();
  Send("fishGuideOK");
}

void FishingSys::handleFishingFishingRewardsStatus(std::int32_t result, std::int32_t item) {
  constexpr int noRod = 1254, noVitality = 1255;
  if (result == FishCatch::NoRod) Toast(noRod);
  if (result == FishCatch::NoVigour) Toast(noVitality);
  if (m_sysUI && (result == FishCatch::Missed || result == FishCatch::Caught))
    m_sysUI->fashingOver(result == FishCatch::Caught, item);
  // Vigour is not counted down locally, so the new figure has to be fetched after every answer,
  // refusals included.
  Send("getFishPondConfigInfo");
}

void FishingSys::handleBuyFishPondVitalityStatus(std::int32_t result) {
  static const Map<int, int> refusals = {{FishingVigour::Failed, 1258},    // "Vigour could not be bought"
                                         {FishingVigour::Full, 1259},      // "Vigour is at its limit"
                                         {FishingVigour::NoneLeft, 1260},  // "No purchases left today"
                                         {FishingVigour::NotNow, 1256},    // "Vigour can't be bought now"
                                         {FishingVigour::TooFewDiamonds, 1257}};  // "Not enough diamonds"
  TellAnswer(result, refusals);
  // Counted here at once, so that a player at 0 has 1 and GetRod lets them through without waiting
  // for a config answer.
  if (result == FishingVigour::Done && m_fishingData) ++m_fishingData->vitality;
}
