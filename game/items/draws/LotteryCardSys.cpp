/*
 * Runs the screen for drawing heroes: checks that a draw can be paid for, sends it off as a text
 * command, and keeps prices, countdowns and limits up to date. EnterSys builds the screen and asks
 * about the soul box; the cards are made only once OnSoulBoxData has its answer, at once without a
 * box, through OnSoulBoxAtlas with one. Until then m_LotteryCardNewUI is null, and the refreshing
 * methods have to cope with that. A draw goes from OnUIEvent through OnLottery to its command, and
 * m_curLotteryType remembers which it was, for the price of another. A null m_sysGO means that the
 * screen is closed.
 */
#include "game/items/draws/LotteryCardSys.h"

#include <algorithm>
#include <climits>

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "abi/PlayerRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Grid.h"
#include "game/activities/bonuses/CommonActivityMgr.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Changes.h"
#include "game/core/Chosen.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/items/draws/DrawShow.h"
#include "game/items/draws/LotteryCardNewUI.h"
#include "game/items/draws/LotteryCardSysUI.h"
#include "game/items/draws/LotteryPrices.h"
#include "game/items/draws/TavernRoom.h"
#include "game/items/soulbox/LotteryCardRewardPaneForSoulbox.h"
#include "game/items/soulbox/SoulBoxShowItem.h"
#include "game/items/soulbox/UISoulBoxPanel.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/LotteryData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/LotteryEvents.h"
#include "game/native/model/CardBag.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/SystemTraits.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

constexpr double halfTurn = 0.133;  // seconds until a turning card is seen from its edge
// Text for a draw that comes after the box has closed, and for the box closing in the middle of a
// visit.
constexpr int boxHasGone = 10588;

// Made at program start, before there is any screen, so the check it is given has to be static and
// use nothing of the system's own state.
const RedTip redTip(ELimitSystemType_Lottery, &LotteryCardSys::CheckShowRedTips);

// How many draws the day still allows. A maximum below 1 means no limit and gives INT_MAX, so
// callers can compare without a special case: with a maximum of 20 and 15 drawn it gives 5, which
// lets a single draw pass but not ten.
int GetRemainLimitTimes(int limitType) {
  int most = getCheckLotteryLimitMax(limitType);
  return most < 1 ? INT_MAX : most - getCheckLotteryLimitCurCnt(limitType);
}

// A free draw counts for the day as well.
bool IsMoneyDrawFree() {
  return getLotteryMoneyCardFreeCd() < 1 && GetRemainLimitTimes(ECheckLotteryLimitType_LotteryCardMoney) > 0;
}
bool IsCoinDrawFree() {
  return getLotteryCoinCardFreeNum() > 0 && getLotteryCoinCardFreeCd() < 1 &&
         GetRemainLimitTimes(ECheckLotteryLimitType_LotteryCardCoin) > 0;
}

// Texts by key, which are missing while their table isn't loaded.
Text Translate(const char* key) {
  auto language = VNLocalDataManager::GetLocalDataMap<LanguageMap>();
  return language ? language->Translate(key, true) : Text();
}
Text GetCostFreeStr() {
  Text free = Translate("Cost_Free");
  // Stays empty when the text is missing, so that no lone colour code gets into a label.
  return free.IsEmpty() ? Text("") : Str("[2dff46]", free);
}
Text GetRemainTimeStr(int remainSec) {
  return Str("[00ffff]", PubMethod::Span(remainSec), "[-]", Translate("Free_Ending"));
}

// When the next one is.
Text MoneyDrawIsFree() {
  return IsMoneyDrawFree() ? Lang(1745) : GetRemainTimeStr(getLotteryMoneyCardFreeCd());  // "Free now"
}
Text CoinDrawIsFree() {
  int left = getLotteryCoinCardFreeNum();
  if (left < 1) return Lang(1746);                  // "No free draws left today"
  if (IsCoinDrawFree()) return Lang(1747, {left});  // "Free now ({0} left today)"
  return GetRemainTimeStr(getLotteryCoinCardFreeCd());
}

// "" before the first one of today, too.
Text GetLimitTimesStr(int limitType) {
  int most = getCheckLotteryLimitMax(limitType), drawn = getCheckLotteryLimitCurCnt(limitType);
  return most < 1 || !drawn ? Text("") : PubMethod::ASlashB(drawn, most);
}

}  // namespace

LotteryCardSys::LotteryCardSys() : SubSysBase(ESubSys::LotteryCardSys), m_show(New<DrawShow>()) {}

bool LotteryCardSys::CheckShowRedTips() {
  if (NewSysOpenDialog::CheckOpen(ELimitSystemType_Lottery)) return false;
  return IsMoneyDrawFree() || IsCoinDrawFree();
}

// Asks for the soul box again only while this screen is the current one; the answer goes through
// OnSoulBoxData and refreshes everything, just as on entering.
bool LotteryCardSys::HotUpdate() {
  if (VornCore::GetInstance()->CurSubSys() != ESubSys::LotteryCardSys) return false;
  VornCore::HandleGMCmd("getSoulBoxInfo 0");
  return true;
}

// --- Coming and leaving.

void LotteryCardSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleLotteryResultCmd, &LotteryCardSys::OnResult);
  On(ServerEvents::HandleLotteryMustDataCmd, &LotteryCardSys::RefreshFreeCount);
  On(ServerEvents::HandleLotteryActivitySoulBoxDataCmd, &LotteryCardSys::OnSoulBoxData);
  On(ServerEvents::handleGodLotteryActivityInfo, &LotteryCardSys::RefreshDailyGodCardInfo);
}

// Builds the screen only when the change of system names this one as its target; otherwise m_sysGO
// stays null, and soul box data and draw results show nothing.
void LotteryCardSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  if (changeSysPara && changeSysPara->m_targetSys == ESubSys::LotteryCardSys) {
    m_curLotteryType = LotteryCardType::CoinOne;
    m_sysGO = PubMethod::OnScreen("LotteryCardSys/LotteryCardSys");
    m_sysUI = New<LotteryCardSysUI>(m_sysGO, Callback<LotteryCardUIEvent>{this, &LotteryCardSys::OnUIEvent});
    m_sysUI->HideMain();
    m_room = New<TavernRoom>(m_sysGO->Find("Tavern"));
    // With 0 this only asks what the box offers, while 1 and 2 open it. The answer is what brings
    // the cards, so without this request none would appear.
    VornCore::HandleGMCmd("getSoulBoxInfo 0");
    Follow(m_sysGO, {this, &LotteryCardSys::Fill});
    m_moneyTimerId = TimerHelper::SetRepeatTimer({this, &LotteryCardSys::MoneyTimer}, 1);
    m_coinTimerId = TimerHelper::SetRepeatTimer({this, &LotteryCardSys::CoinTimer}, 1);
    // Starts a chain that keeps itself going, since each Chat sets the timer for the next one.
    Chat();
  }
  VornCore::EnterCheckSys(ELimitSystemType_Lottery);
  GuideSys::CheckGuide(ESubSys::LotteryCardSys, nullptr, true);
  VornCore::HandleGMCmd("getlotteryMoneyCardMustData");
}

void LotteryCardSys::ExitSys() {
  SubSysBase::ExitSys();
  // The timers go first, because MoneyTimer and CoinTimer use m_sysUI without checking it, and
  // Chat does the same with m_room.
  for (Timer* timer : {&m_moneyTimerId, &m_coinTimerId, &m_chatTimer, &m_tiesTimer}) timer->Stop();
  EndPresentation();
  // Each std::exchange empties the member before the call on the old object, so whatever that call
  // sets off already finds it gone.
  if (auto openings = std::exchange(m_sblotteryCardRewardPanel, nullptr)) openings->TellUnseen();
  if (m_sysGO) std::exchange(m_sysGO, nullptr)->DestroyNow();
  if (m_sysUI) std::exchange(m_sysUI, nullptr)->CloseRewardPanel();
  m_LotteryCardNewUI = nullptr;
  m_room = nullptr;
  // These items hang in the grid of a front view that has just been let go, so the next visit has
  // to make new ones.
  m_showItems.Clear();
}

// --- Drawing.

void LotteryCardSys::Draw(LotteryCardType type) {
  m_curLotteryType = type;
  OnLottery();
}

// Starts the draw that m_curLotteryType names, unless an earlier one is still being presented. It
// is also handed to AskToSpend to be called again, so prices, tickets, limits and free draws are
// read anew each time instead of being carried over from the first attempt.
void LotteryCardSys::OnLottery() {
  if (!m_show->IsOver()) return;
  if (m_lotteryCardRewardPanel) m_lotteryCardRewardPanel->HideReward();

  const SUserPlayer& player = *game_client_->player_;
  LotteryPrices prices = LotteryPrices::Now();
  // A price of 0 means that something other than the currency pays. With 3 inspect coins owned and
  // 1 needed, a single draw costs 0; with none owned it costs coinOne, unless a free draw is due.
  // Draws of ten have no free case.
  switch (m_curLotteryType) {
    case LotteryCardType::CoinOne:
      return DrawForCoins(1, player.inspect_coin_ >= prices.inspect || IsCoinDrawFree() ? 0 : prices.coinOne);
    case LotteryCardType::CoinTen:
      return DrawForCoins(10, player.inspect_seniorcoin_ >= prices.inspectSenior ? 0 : prices.coinTen);
    case LotteryCardType::MoneyOne:
      return DrawForDiamonds(1, player.lottery_ticket1_ > 0 || IsMoneyDrawFree() ? 0 : prices.moneyOne);
    case LotteryCardType::MoneyTen:
      return DrawForDiamonds(10, player.lottery_ticket10_ > 0 ? 0 : prices.moneyTen);
  }
}

// The day's limit is tested against the whole number of draws: with 5 left, ten are refused
// outright and not cut down to 5. The command goes out only when AskToSpend returns true.
void LotteryCardSys::DrawForCoins(int times, int price) {
  auto terms = Terms()
                   .Need(GetRemainLimitTimes(ECheckLotteryLimitType_LotteryCardCoin) >= times,
                         Lang(times == 1 ? 1752 : 1753))
                   .Take(ECostType_Coin, price);
  // "Heroes are drawn {0} times"
  if (AskToSpend({"draw", Lang(10585, {times})}, terms, {this, &LotteryCardSys::OnLottery}))
    VornCore::HandleGMCmd(Str("lotteryCoinCard ", times));
}

// Works as DrawForCoins does, but against the diamond limit, which is counted separately from the
// one for coins.
void LotteryCardSys::DrawForDiamonds(int times, int price) {
  auto terms = Terms()
                   .Need(GetRemainLimitTimes(ECheckLotteryLimitType_LotteryCardMoney) >= times,
                         Lang(times == 1 ? 1754 : 1755))
                   .Take(ECostType_Money, price);
  // "Heroes are drawn {0} times"
  if (AskToSpend({"draw", Lang(10585, {times})}, terms, {this, &LotteryCardSys::OnLottery}))
    VornCore::HandleGMCmd(Str("lotteryMoneyCard ", times));
}

// Takes 1 or 5 openings. m_costNum is the price of one, so 5 openings at 20 come to 100; the
// factor 1.0 makes the product a double, which keeps it from overflowing an int. The callback
// captures times, so a repeated call asks for the same number.
void LotteryCardSys::DrawSoulBox(int times) {
  int left = GetRemainLimitTimes(ECheckLotteryLimitType_Soulbox);
  auto terms = Terms()
                   .Need(m_isActivityOpen, Lang(boxHasGone))
                   .Need(left >= times, Lang(1756, {left}))  // "The soul box opens {0} more times today"
                   .Take(static_cast<ECostType>(m_costType), 1.0 * times * m_costNum);
  // "The soul box is opened {0} times"
  if (AskToSpend({"soulbox", Lang(10587, {times})}, terms, {this, [=, this] { DrawSoulBox(times); }}))
    VornCore::HandleGMCmd(Str("getSoulBoxInfo ", times == 1 ? 1 : 2));
}

// --- What the screens report.

void LotteryCardSys::OnUIEvent(LotteryCardUIEvent event) {
  using enum LotteryCardUIEvent;
  switch (event) {
    case Back:
      return Close();
    case CoinOne:
      GuideSys::HideGuideTool(false);
      return Draw(LotteryCardType::CoinOne);
    case CoinTen:
      return Draw(LotteryCardType::CoinTen);
    case MoneyOne:
      GuideSys::HideGuideTool(false);
      return Draw(LotteryCardType::MoneyOne);
    case MoneyTen:
      return Draw(LotteryCardType::MoneyTen);
    case LeftRewardShow:
      return m_sysUI->ShowRewardPanel(ShowRewardPanelType::LotteryLeft);
    case RightRewardShow:
      return m_sysUI->ShowRewardPanel(ShowRewardPanelType::LotteryRight);
    case RevertToLeftPanel:
      // The three ways back share TurnBack, which knows the cards by LotteryNewUIEvent, so the
      // panel's own event is translated here.
      return TurnBack(LotteryNewUIEvent::leftRevert);
    case RevertToRightPanel:
      return TurnBack(LotteryNewUIEvent::rightRevert);
    case Law1:
    case Law2:
      return m_sysUI->ShowLaws(event);
    case CloseLaw:
      return m_sysUI->CloseLaw();
    // Nothing to do for these two; the panel with a draw's result reports through OnResultEvent
    // instead.
    case Again:
    case CloseReward:
      return;
  }
}

// LeftBtn repeats the last draw as it was. CenterBtn goes through Draw, which changes
// m_curLotteryType to the single draw in the same currency, so after ten for diamonds a later
// LeftBtn repeats one for diamonds. Only CloseBtn ends the presentation.
void LotteryCardSys::OnResultEvent(DialogEventType event) {
  if (event == DialogEventType::LeftBtn) return OnLottery();
  if (event == DialogEventType::CenterBtn)
    return Draw(IsForMoney() ? LotteryCardType::MoneyOne : LotteryCardType::CoinOne);
  if (event != DialogEventType::CloseBtn) return;
  EndPresentation();
  m_room->WelcomeBack();
  ChatLater();
  // Takes the heroes gathered so far and leaves a new list behind, so a draw made before the timer
  // fires collects into its own list and can't change this one.
  auto tellTies = [joined = std::exchange(m_joined, m_joined.New())] {
    DestinyActiveShowMgr::GetInstance()->ShowOfNew(joined);
  };
  // Waits as long as the reward panel takes to fade. The timer is a member so that ExitSys can
  // stop it.
  m_tiesTimer = TimerHelper::SetTimer({this, tellTies}, LotteryCardRewardPanel::Fades);
  GuideSys::ExcuteNextGuide();
}

void LotteryCardSys::OnSoulBoxUIEvent(SoulBoxUIEvent event) {
  if (event == SoulBoxUIEvent::ShowReward) {
    m_sysUI->ShowRewardPanel(ShowRewardPanelType::LotterySoul);
  } else if (event == SoulBoxUIEvent::Revert) {
    TurnBack(LotteryNewUIEvent::hunXiaRevert);
  } else {
    // Whatever is neither ShowReward nor Revert counts as a draw, so a new SoulBoxUIEvent would
    // open the box once unless it gets a branch of its own.
    DrawSoulBox(event == SoulBoxUIEvent::LotteryFive ? 5 : 1);
  }
}

// --- Cards that turn over.

void LotteryCardSys::OnClickEvent(LotteryNewUIEvent event) {
  auto& view = *m_LotteryCardNewUI;
  view.PlayRevertAnimation(event == LotteryNewUIEvent::leftRevert    ? view.leftObj
                           : event == LotteryNewUIEvent::rightRevert ? view.rightObj
                                                                     : view.hunXiaObj);
  // The task runs on m_sysUI, and the event is captured by value because this call returns long
  // before the task goes on.
  m_sysUI->StartTask({this, [this, event] { return TurnToPanel(event); }});
}

Task LotteryCardSys::TurnToPanel(LotteryNewUIEvent card) {
  // The swap has to wait for the moment when the card is seen from its edge; done earlier or
  // later, the player would see one picture jump to the other.
  co_await Seconds(halfTurn);
  Ref<GameObject> panel;
  if (card == LotteryNewUIEvent::leftRevert) {
    m_LotteryCardNewUI->leftObj->SetActive(false);
    // The panel gets its prices as it opens, computed afresh, so it doesn't show those of an
    // earlier turn.
    m_sysUI->ShowDianBingPanel(GetMainData());
    panel = m_sysUI->DianBingPanel();
  } else if (card == LotteryNewUIEvent::rightRevert) {
    m_LotteryCardNewUI->rightObj->SetActive(false);
    m_sysUI->ShowBaiJiangPanel(GetMainData());
    panel = m_sysUI->BaiJiangPanel();
  } else {
    m_LotteryCardNewUI->ShowHunXiaObj(false);
    m_sysUI->ShowSoulBoxPanel();
    panel = m_sysUI->m_SoulBoxPanel->gameObject;
  }
  m_sysUI->Turn(card, true);
  // Opening the panel again goes through OnClickEvent and so plays the whole turn from the front,
  // instead of just switching the panel on.
  Visit::OpensAgain(panel, {this, [=, this] { OnClickEvent(card); }});
}

// Mirror of OnClickEvent: the panel turns to its edge first, then TurnToCard hides it and brings
// the front back.
void LotteryCardSys::TurnBack(LotteryNewUIEvent card) {
  m_sysUI->Turn(card, false);
  m_sysUI->StartTask({this, [this, card] { return TurnToCard(card); }});
}

Task LotteryCardSys::TurnToCard(LotteryNewUIEvent card) {
  co_await Seconds(halfTurn);
  Ref<GameObject> front;
  if (card == LotteryNewUIEvent::leftRevert) {
    m_sysUI->SHowDianBingPanel(false);
    front = m_LotteryCardNewUI->leftObj;
  } else if (card == LotteryNewUIEvent::rightRevert) {
    m_sysUI->ShowBaiJiangPanel(false);
    front = m_LotteryCardNewUI->rightObj;
  } else {
    front = m_LotteryCardNewUI->hunXiaObj;
    // The soul box panel is hidden only if there is a front to replace it; otherwise the panel
    // stays and the task ends below, so the player isn't left with nothing.
    if (front) m_sysUI->m_SoulBoxPanel->gameObject->SetActive(false);
  }
  if (!front) co_return;
  // The front has to be active before its clip plays, as TurnToPanel switched it off.
  front->SetActive(true);
  if (auto player = front->First<ClipPlayer>()) player->Play("FXU_LotteryCardPanelRotation_2");
}

void LotteryCardSys::Close() {
  VornCore::LeaveCheckSys(ELimitSystemType_Lottery);
  PubMethod::NormalBackToLastSysCall();
}

// --- Prices.

Ref<MainPanelData> LotteryCardSys::GetMainData() const {
  const SUserPlayer& player = *game_client_->player_;
  LotteryPrices prices = LotteryPrices::Undiscounted();
  auto data = New<MainPanelData>();
  data->MoneyOneDiscount = LotteryPrices::MoneyFactor();
  data->CoinOneDiscount = LotteryPrices::CoinFactor();
  data->CoinOneSprite = data->CoinTenSprite = "coin";
  data->CoinOneCost = Str(prices.coinOne);
  data->CoinTenCost = Str(prices.coinTen);
  // A free draw comes before inspect coins, and these before coins. With 12 owned and 10 needed
  // the cost shows both numbers and takes the inspect icon; with 9 owned the coin price set above
  // stays.
  if (IsCoinDrawFree()) {
    data->CoinOneCost = GetCostFreeStr();
  } else if (player.inspect_coin_ >= prices.inspect) {
    data->CoinOneCost = PubMethod::ASlashB(player.inspect_coin_, prices.inspect);
    data->CoinOneSprite = LotteryPrices::inspectIcon;
  }
  if (player.inspect_seniorcoin_ >= prices.inspectSenior) {
    data->CoinTenCost = PubMethod::ASlashB(player.inspect_seniorcoin_, prices.inspectSenior);
    data->CoinTenSprite = LotteryPrices::inspectSeniorIcon;
  }
  // GetMoneyOneIcon returns the icon and fills in the cost through its first argument, so the text
  // for a free draw has to be set after it or it would be overwritten.
  data->MoneyOneSprite = LotteryPrices::GetMoneyOneIcon(data->MoneyOneCost, prices.moneyOne);
  if (IsMoneyDrawFree()) data->MoneyOneCost = GetCostFreeStr();
  data->MoneyTenSprite = LotteryPrices::GetMoneyTenIcon(data->MoneyTenCost, prices.moneyTen);
  return data;
}

// Brings every price up to date, and runs whenever something it follows changes. The first part
// works without the cards, which may not have been dealt yet; the rest needs them.
void LotteryCardSys::Fill() {
  auto prices = GetMainData();
  m_sysUI->ShowMain(prices);
  // Must come before RefreshRewardPanelCost: PriceAgain knows nothing of free draws, so the other
  // order would put a price over the free text.
  if (m_lotteryCardRewardPanel) m_lotteryCardRewardPanel->ShowAgainCost(*PriceAgain());
  RefreshRewardPanelCost();
  if (!m_LotteryCardNewUI) return;
  m_LotteryCardNewUI->ShowPrices(*prices);
  m_LotteryCardNewUI->ShowWhomOneLacks();
  m_LotteryCardNewUI->SetLimitInfo(GetLimitTimesStr(ECheckLotteryLimitType_LotteryCardCoin),
                                   GetLimitTimesStr(ECheckLotteryLimitType_LotteryCardMoney),
                                   m_isActivityOpen ? GetLimitTimesStr(ECheckLotteryLimitType_Soulbox) : "");
}

bool LotteryCardSys::IsForMoney() const {
  return m_curLotteryType == LotteryCardType::MoneyOne || m_curLotteryType == LotteryCardType::MoneyTen;
}

// Lays the free text over the price for another draw, which only the two single draws can have.
// The outlook always speaks of the next single draw in the same currency: after ten for diamonds
// the price stays, yet isFree can be true.
void LotteryCardSys::RefreshRewardPanelCost() {
  if (!m_lotteryCardRewardPanel) return;
  bool isFree = (m_curLotteryType == LotteryCardType::MoneyOne && IsMoneyDrawFree()) ||
                (m_curLotteryType == LotteryCardType::CoinOne && IsCoinDrawFree());
  if (isFree) m_lotteryCardRewardPanel->SetAgainCost(GetCostFreeStr());
  bool isForMoney = IsForMoney();
  m_lotteryCardRewardPanel->ShowOutlook({.isFree = isForMoney ? IsMoneyDrawFree() : IsCoinDrawFree(),
                                         .free = isForMoney ? MoneyDrawIsFree() : CoinDrawIsFree(),
                                         .toHero = isForMoney ? m_drawsToHero : "",
                                         .nearHero = m_nearHero,
                                         .heroOfDay = m_room->WhoIsThere()});
}

// --- Times and limits.

void LotteryCardSys::MoneyTimer() {
  bool isFree = IsMoneyDrawFree();
  // A cooldown that runs out is noticed here, by the tick, so Fill is what turns the prices to
  // free at that moment.
  if (isFree) Fill();
  if (m_LotteryCardNewUI) m_LotteryCardNewUI->RefreshMoneyTimes(MoneyDrawIsFree(), isFree);
  m_sysUI->RefreshMoneyBottomTime(isFree ? GetCostFreeStr() : MoneyDrawIsFree(), isFree);
  RefreshRewardPanelCost();
}

void LotteryCardSys::CoinTimer() {
  int left = getLotteryCoinCardFreeNum();
  bool isFree = IsCoinDrawFree();
  // Three cases in this order: no free draws left today, one to be had now with the number left,
  // or the time until the next one.
  Text bottom = left < 1 ? Translate("TodayFree_Over")
                : isFree ? Translate("Free_Times").Replace("{0}", Str("[2dff46]", left, "[-]"))
                         : CoinDrawIsFree();
  if (isFree) Fill();
  if (m_LotteryCardNewUI) m_LotteryCardNewUI->RefreshCoinFreeTimes(CoinDrawIsFree(), isFree);
  m_sysUI->RefreshCoinBottomTime(bottom);
  RefreshRewardPanelCost();
}

void LotteryCardSys::ChatLater() {
  constexpr float seconds = 5;
  m_chatTimer = TimerHelper::SetTimer({this, &LotteryCardSys::Chat}, seconds);
}

// Not over what a draw brings.
void LotteryCardSys::Chat() {
  // Sets the next timer before looking at the panel, so the chain goes on even when this turn is
  // passed over in silence.
  ChatLater();
  if (!m_lotteryCardRewardPanel) m_room->Chat();
}

void LotteryCardSys::RefreshSoulBoxTime() {
  if (!m_LotteryCardNewUI) return;
  // Rounds down to whole minutes but never below one: 150 seconds become 120, and 30 seconds
  // become 60 instead of 0.
  int wholeMinutes = std::max(m_soulBoxRestTime / 60, 1) * 60;
  m_LotteryCardNewUI->RefreshSoulBoxTime(Str(Lang(10441), PubMethod::Span(wholeMinutes), "[-]"));  // "Left:"
}

// How many more draws one may have to make before one is sure to bring a hero.
void LotteryCardSys::RefreshFreeCount(int count) {
  // A count of -1 carries no news, so the text and nearness known so far are kept.
  if (count == -1 || !m_sysUI) return;
  m_drawsToHero = "";
  // "With the next draw", "[ffd070]for sure", "[-] a hero!"
  if (count == 0) m_drawsToHero = Str(Lang(1740), Lang(1741), Lang(1742));
  // "Within {0} draws", "a hero for sure!"
  if (count >= 1 && count <= 10) m_drawsToHero = Str(Lang(1743, {count + 1}), Lang(1744));
  // If DrawsToHero were 10, a count of 3 would give 1 - 4 / 10 = 0.6 and a count of 0 would give
  // 0.9. The cast keeps the division from being done in whole numbers.
  m_nearHero = 1 - static_cast<float>(count + 1) / getGlobalVar("DrawsToHero");
  m_sysUI->RefreshFreeCount(m_drawsToHero);
  if (m_LotteryCardNewUI) m_LotteryCardNewUI->RefreshFreeCount(m_drawsToHero, m_nearHero);
  RefreshRewardPanelCost();
}

void LotteryCardSys::RefreshDailyGodCardInfo() {
  if (!m_LotteryCardNewUI) return;
  int today = 0;
  List<int> week;
  bool isHeld = CommonActivityMgr::GetInstance()->GetDailyGodCardInfo(today, week);
  // The room is told whether or not the activity is held; today stays 0 unless the call above
  // fills it in. RefreshRewardPanelCost later asks the room who is there.
  m_room->Show(today);
  if (isHeld) {
    m_LotteryCardNewUI->RefreshDailyGodCardInfo(today, week);
  } else {
    m_LotteryCardNewUI->HideDailyGodCardInfo();
  }
}

// Calls the two timer methods by hand, so new cards have their times at once and not only with the
// next tick.
void LotteryCardSys::RefreshAllTexts() {
  Fill();
  MoneyTimer();
  CoinTimer();
  RefreshSoulBoxTime();
}

// --- The soul box. Its message comes with every visit, and only then are the cards dealt.

void LotteryCardSys::MakeFrontView() {
  // Keeps the cards as long as their object lives, since the message comes again with each opening
  // of the box and would otherwise deal them anew.
  if (m_LotteryCardNewUI && m_LotteryCardNewUI->gameObject) return;
  m_LotteryCardNewUI =
      New<LotteryCardNewUI>(m_sysGO, Callback<LotteryNewUIEvent>{this, &LotteryCardSys::OnClickEvent},
                            Callback<LotteryCardUIEvent>{this, &LotteryCardSys::OnUIEvent});
  // The count may have arrived before there were cards to show it, so the remembered one is handed
  // over here.
  m_LotteryCardNewUI->RefreshFreeCount(m_drawsToHero, m_nearHero);
}

// The panels lie behind the two cards, even when one was turned over as the soul box went.
void LotteryCardSys::SetNormalPos() {
  if (m_sysUI->SoulBoxActive()) m_sysUI->m_SoulBoxPanel->gameObject->SetActive(false);
  for (auto card : {m_LotteryCardNewUI->leftObj, m_LotteryCardNewUI->rightObj}) {
    card->SetActive(true);
    card->SetLocalScale({1, 1, 1});  // it was last seen from its edge
  }
  m_sysUI->SHowDianBingPanel(false);
  m_sysUI->ShowBaiJiangPanel(false);
}

// Takes in the state of the box by position in the message and then goes one of two ways. With a
// box, the work goes on in OnSoulBoxAtlas once its atlas is there; without one, the two ordinary
// cards are dealt right here. The state is stored before the screen is checked, so it is kept even
// while closed.
void LotteryCardSys::OnSoulBoxData(Ref<FromServerData> fsData) {
  static const Map<int, SoulBoxActivities> themes = {{17000, SoulBoxActivities::Wu},
                                                     {17001, SoulBoxActivities::Wei},
                                                     {17002, SoulBoxActivities::Qunxiong},
                                                     {17003, SoulBoxActivities::Shu}};
  m_msgType = fsData->Get<std::int32_t>(0);
  m_opCode = fsData->Get<std::int32_t>(1);
  m_costType = fsData->Get<std::int32_t>(3);
  m_costNum = fsData->Get<std::int32_t>(4);
  m_soulBoxRestTime = fsData->Get<std::int32_t>(6);
  // Remembers the old state while setting the new one; the two together tell a box that has just
  // closed from one that wasn't there at all.
  bool wasOpen = std::exchange(m_isActivityOpen, m_soulBoxRestTime > 0);
  if (fsData->m_paraList.Count() > 8) m_soulBoxActivityID = fsData->Get<std::int32_t>(8);
  // An activity that isn't in the table keeps the theme used last.
  m_soulBoxActivities = themes.Find(m_soulBoxActivityID, m_soulBoxActivities);
  m_soulBoxGroups = fsData->Get<Map<std::int32_t, Results>>(7);
  if (!m_soulBoxGroups || !m_sysGO) return;
  // The message gives the price for all its groups together, and from here on m_costNum is for
  // one: 100 for 5 groups becomes 20. DrawSoulBox and ShowRewardForSoulbox multiply it again.
  if (m_soulBoxGroups.Count() >= 2) m_costNum /= m_soulBoxGroups.Count();
  if (m_isActivityOpen) {
    VornCore::GetInstance()->GetResourceMgr()->LoadResCheckUpdate(
        "SoulBox_Atlas", "ShareResources/SoulBox/SoulBox_Atlas", AssetType::AT_Atlas,
        {this, &LotteryCardSys::OnSoulBoxAtlas}, true);
    return RefreshDailyGodCardInfo();
  }
  // Said only when the box goes while the cards lie there, not on entering without one.
  if (wasOpen && m_LotteryCardNewUI) Toast(boxHasGone);
  MakeFrontView();
  m_LotteryCardNewUI->ShowHunXiaObj(false);
  m_LotteryCardNewUI->PlayAnimation(false);
  SetNormalPos();
  RefreshAllTexts();
  RefreshDailyGodCardInfo();
  // Comes after the cards have been made and filled; the way with a box does the same at the end
  // of OnSoulBoxAtlas.
  GuideSys::AnsycFinish();
}

void LotteryCardSys::OnSoulBoxAtlas(Ref<Shared> atlas) {
  // Loading may end after the player has left, and then there is nothing to fill.
  if (!m_sysGO) return;
  // Tells three kinds of news apart: an offer lays out the box and its card, a failed opening
  // gives only a message, and a successful one shows what it brought.
  if (m_msgType == SoulBoxNews::Offer) {
    ShowSoulBoxOffer();
  } else if (m_msgType == SoulBoxNews::Opened && m_opCode != SoulBoxNews::Done) {
    Toast(1739);  // "The soul box didn't open"
  } else if (m_msgType == SoulBoxNews::Opened) {
    ShowRewardForSoulbox();
  }
  if (m_LotteryCardNewUI) m_LotteryCardNewUI->SetHunXiaAtlas(Cast<Atlas>(atlas));
  RefreshAllTexts();
  GuideSys::AnsycFinish();
}

void LotteryCardSys::ShowSoulBoxOffer() {
  // Made once per visit and left hidden, because the box is first seen as a card; TurnToPanel
  // brings the panel out.
  if (!m_sysUI->m_SoulBoxPanel) {
    m_sysUI->m_SoulBoxPanel =
        New<UISoulBoxPanel>(m_sysGO, Callback<SoulBoxUIEvent>{this, &LotteryCardSys::OnSoulBoxUIEvent});
    m_sysUI->m_SoulBoxPanel->SetBackSprites(m_soulBoxActivities);
    m_sysUI->m_SoulBoxPanel->gameObject->SetActive(false);
  }
  Ref<UISoulBoxPanel> panel = m_sysUI->m_SoulBoxPanel;
  VornCore::GetInstance()->GetResourceMgr()->LoadResCheckUpdate(
      "SoulBox2_Atlas", "ShareResources/SoulBox2/SoulBox2_Atlas", AssetType::AT_Atlas,
      {panel.Get(), [panel = panel.Get()](Ref<Shared> atlas) { panel->SetAtlas(Cast<Atlas>(atlas)); }}, true);
  auto offered = List<Ref<ItemNormalData>>::New();
  for (auto [group, results] : m_soulBoxGroups) {
    for (auto result : results) offered.Add(SoulBoxShowItem::DataOf(result));
  }
  panel->SetPrice(static_cast<ECostType>(m_costType), m_costNum);

  MakeFrontView();
  auto view = m_LotteryCardNewUI;
  // An offer can arrive while the panel is turned up; the card then stays hidden, or both sides
  // would show at once.
  view->ShowHunXiaObj(!m_sysUI->SoulBoxActive());
  view->SetHunXiaSprites(m_soulBoxActivities);
  view->PlayAnimation(true);
  view->SetHxCostData(static_cast<ECostType>(m_costType), m_costNum);
  // Items are reused from offer to offer, so all are hidden first. After 6 items an offer of 4
  // leaves the last two hidden.
  for (auto item : m_showItems) item->SetShown(false);
  for (int i = 0; i < offered.Count(); ++i) {
    // The list grows by one at a time, so the index can equal the count but never pass it: with 4
    // items and 6 offers, the rounds for 4 and 5 each add one.
    if (i == m_showItems.Count()) {
      m_showItems.Add(New<SoulBoxShowItem>(view->Grid_Card->Owner()));
      m_showItems[i]->go->SetLocalScale({0.5f, 0.5f, 0.5f});
    }
    m_showItems[i]->setData(offered[i]);
    for (const char* small : {"Label_ItemName", "Stars", "Rare"})
      Widgets::Show(m_showItems[i]->go, small, false);
  }
  // Has to follow the loop, when the number of items in the grid is settled.
  view->Grid_Card->Reposition();
}
