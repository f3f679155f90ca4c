#include "game/minigames/fishing/FishingSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/core/Changes.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/minigames/farm/FarmOpening.h"
#include "game/minigames/fishing/FishingSysUI.h"
#include "game/native/Client.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/MiniGameEvents.h"
#include "game/ui/Price.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/ResourcesLackSys.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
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

Ref<FishingSys> FishingSys::GetInstance() {
  return TheOne<FishingSys>();
}

FishingSys::FishingSys() {
  Handle("handleFishPondConfiginfo", &FishingSys::handleFishPondConfigInfoStatus);
  On(ServerEvents::handleFishingRodInfo, &FishingSys::handleFishingRodInfoStatus);
  On(ServerEvents::handleFishingRewards, &FishingSys::handleFishingFishingRewardsStatus);
  On(ServerEvents::handleBuyFishPondVitality, &FishingSys::handleBuyFishPondVitalityStatus);
}
FishingSys::~FishingSys() = default;

void FishingSys::Destroy() {
  ServerListener::Destroy();
  if (auto ui = std::exchange(sysUI, nullptr)) ui->Destroy();
}

// --- Whether one can fish.

Text FishingSys::CheckFishingOpen() const {
  return WhyClosed(ELimitSystemType_Fishing, false);
}

bool FishingSys::ChekShowHint() const {
  if (!CheckFishingOpen().IsEmpty() || !PubMethod::CheckSysOpen(ELimitSystemType_Farm)) return false;
  auto player = game_client_->player_;
  if (!fishingData || !player || fishingData->vitality < 1) return false;
  return fishingData->isShowCoin || CanPay(ECostType_Coin, fishingData->resetCoin) ||
         CanPay(ECostType_Money, fishingData->maxRodCoin);
}

// --- Coming and going.

void FishingSys::Enter() {
  if (sysUI) return;
  sysUI = New<FishingSysUI>(
      FishingScreen::ButtonCall{this, &FishingSys::ButtonClick},
      Callback<bool>{this, [](bool isHit) { Send(Str("getFishPondFishingRewards ", isHit ? 1 : 0)); }});
  isSelectMaxRod = false;
  Follow(sysUI->GetRoot(), {this, &FishingSys::Fill});
}

void FishingSys::Fill() {
  if (fishingData) sysUI->SetData(*fishingData);
}

void FishingSys::OnUpdate() {
  if (sysUI) sysUI->OnUpdate();
}

void FishingSys::OnDestroy() {
  if (auto ui = std::exchange(sysUI, nullptr)) ui->Destroy();
  Send("getFishPondConfigInfo");
}

// --- Buttons.

void FishingSys::ButtonClick(FishingBtnEvent event) {
  constexpr int chooseRod = 1252;
  switch (event) {
    case FishingBtnEvent::reset:
      return GetRod(false);
    case FishingBtnEvent::getmaxRod:
      return GetRod(true);
    case FishingBtnEvent::isSelectMax:
      isSelectMaxRod = !isSelectMaxRod;
      return sysUI->SetSelectShow(isSelectMaxRod);
    case FishingBtnEvent::start:
      return Toast(chooseRod);
    case FishingBtnEvent::addVigor:
      return AskForVitality();
    case FishingBtnEvent::addCoin:
      return PublicDialogSys::GetInstance()->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin);
    case FishingBtnEvent::addmoney:
      GoTo(New<ChangeSysPara>(ESubSys::ChargeSys));
      return;
    case FishingBtnEvent::back:
      sysUI->resetSys();
      return sysUI->ShowSelectRodPanel(true);
    default:
      return;
  }
}

void FishingSys::GetRod(bool isBest) {
  enum { Once = 0, UntilBest = 1, Buy = 2 };
  constexpr int untilBest = 10736, mostTries = 10;
  if (!fishingData) return;
  if (fishingData->vitality < 1) return AskForVitality();
  int how = isBest ? Buy : isSelectMaxRod ? UntilBest : Once, isFree = fishingData->isShowCoin;
  double coins = fishingData->resetCoin;
  if (isBest && !PubMethod::CheckCanCost(ECostType_Money, fishingData->maxRodCoin)) return;
  if (!isBest && !isFree && !PubMethod::CheckCanCost(ECostType_Coin, coins)) return;
  if (how == UntilBest && !AskToSpend({"rods", Lang(untilBest, {mostTries}), ERewardType_Coin,
                                       coins * (mostTries - isFree), true},
                                      {this, [this] { GetRod(false); }}))
    return;
  Send(Str("getFishPondFishingRodInfo ", how));
}

void FishingSys::AskForVitality() {
  if (!fishingData) return;
  auto dialogs = PublicDialogSys::GetInstance();
  dialogs->ShowTextDialog(Str(fishingData->vitalityCoin, "|1"),
                          {this, [this](DialogEventType button, Value) { OnVitalityAnswer(button); }},
                          TextDialogType::BuyFishVitality);
}

void FishingSys::OnVitalityAnswer(DialogEventType button) {
  if (button != DialogEventType::RightBtn) return;
  if (PubMethod::CheckCanCost(ECostType_Money, fishingData->vitalityCoin))
    Send(Str("buyFishPondVitality 1 ", fishingData->vitalityCoin));
}

// --- What the server tells.

void FishingSys::handleFishPondConfigInfoStatus(std::int32_t vitality, std::int32_t refreshCost,
                                                std::int32_t upperBound, std::int32_t possessBound,
                                                std::int32_t vitalityCost, std::int32_t rodCost,
                                                std::int32_t showGuide, std::int32_t freeTimes) {
  fishingData = New<FishingData>();
  fishingData->vitality = vitality;
  fishingData->resetCoin = refreshCost;
  fishingData->vitality_max = upperBound;
  fishingData->haveVitalityMax = possessBound;
  fishingData->vitalityCoin = vitalityCost;
  fishingData->maxRodCoin = rodCost;
  fishingData->isShowHint = showGuide != 0;
  fishingData->isShowCoin = freeTimes > 0;
}

void FishingSys::handleFishingRodInfoStatus(std::int32_t rod) {
  constexpr int lacksCoins = -2, lacksDiamonds = -1, best = 2;
  if (rod == lacksCoins) return TellLack(ETipWindownType::GoldMoneyLack);
  if (rod == lacksDiamonds) return TellLack(ETipWindownType::DiamondLack);
  if (rod >= 0 && rod <= best && sysUI && fishingData && fishingData->vitality >= 1) Start();
}

void FishingSys::Start() {
  sysUI->ShowSelectRodPanel(false);
  if (fishingData->isShowHint) return sysUI->GoFishing();
  sysUI->ShowHintPanel();
  Send("fishGuideOK");
}

void FishingSys::handleFishingFishingRewardsStatus(std::int32_t result, std::int32_t item) {
  enum { Missed = 0, Caught = 1, NoRod = 2, NoVitality = 3 };
  constexpr int noRod = 1254, noVitality = 1255;
  if (result == NoRod) Toast(noRod);
  if (result == NoVitality) Toast(noVitality);
  if (sysUI && (result == Missed || result == Caught)) sysUI->fashingOver(result == Caught, item);
  Send("getFishPondConfigInfo");
}

void FishingSys::handleBuyFishPondVitalityStatus(std::int32_t result) {
  constexpr int done = 1;
  constexpr std::pair<int, int> refusals[] = {{0, 1258}, {2, 1259}, {3, 1260}, {-2, 1256}, {-1, 1257}};
  for (auto [code, text] : refusals) {
    if (code == result) Toast(text);
  }
  if (result == done && fishingData) ++fishingData->vitality;
}
