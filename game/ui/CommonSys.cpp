/*
 * Decides when the top bar is seen, feeds it with finished texts and runs the sale of stamina
 * behind its button. Changes of system and touches on the bar come in here; the bar itself is a
 * CommonUI that is made on first need and may be null before that and after DestroyCommonSys.
 * Purchases leave as text commands, and the server's events come back through the handlers of
 * RegisterHandler. Price and terms are worked out anew at each step, so the offer, its refresh and
 * the purchase itself each go by the present state.
 */
#include "game/ui/CommonSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "engine/base/Numbers.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Player.h"
#include "game/ui/Price.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/Suspense.h"
#include "game/ui/Terms.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/dialogs/TextDialogUI.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/widgets/TopBar.h"

using namespace GameClient;

namespace {

Ref<CommonSys> instance;

constexpr ESubSys withoutBar[] = {ESubSys::PreLoginSys,
                                  ESubSys::FORMATION,
                                  ESubSys::PVPSystem,
                                  ESubSys::PVPHeroChooseSys,
                                  ESubSys::PlayerSystem,
                                  ESubSys::CardPreviewSys,
                                  ESubSys::Farm,
                                  ESubSys::FIELD,
                                  ESubSys::LOGIN,
                                  ESubSys::CREATE_ROLE,
                                  ESubSys::MineSys,
                                  ESubSys::Expedition,
                                  ESubSys::ActivityScene,
                                  ESubSys::MysteryValley,
                                  ESubSys::Schedule,
                                  ESubSys::FightFieldMapSys,
                                  ESubSys::RobberHeroChooseSys,
                                  ESubSys::PracticedSys,
                                  ESubSys::SwearingPkSys,
                                  ESubSys::Arena,
                                  ESubSys::Barbarianbreakout,
                                  ESubSys::FamilyRedPacket,
                                  ESubSys::TimeLimitFishing,
                                  ESubSys::CARDINFO,
                                  ESubSys::Rune,
                                  ESubSys::HeroFieldSys,
                                  ESubSys::RiskActivity,
                                  ESubSys::TeamMatchPveSys,
                                  ESubSys::FamilyFeteSys,
                                  ESubSys::FamilyBigWarSys,
                                  ESubSys::FamCrossWarSys};

// --- The sale of stamina.

int Bought() {
  return getPlayerBuyCurrencyTime(EBuyCurrencyType_PlayPoint);
}
int Allowed() {
  return getAllBuyCurrencyTime(EVipFuncType_BuyPointTime);
}

int FullPrice() {
  std::uint8_t type = ECostType_Money;
  return getPlayerBuyCurrencyCost(EBuyCurrencyType_PlayPoint, 0, 0, type);
}
int Discounted(int price) {
  // The discount is a factor, and the fraction is cut off: 99 at 0.5 costs 49.
  return TruncateToInt(price * PubMethod::GetTimeLimtActiveDiscount(ETimeLimitDiscountType_BuyPlayPoint));
}

// Players who return after long pay half of it.
int PriceNow() {
  auto back = game_client_->backflow_info;
  bool half = back && back->is_open == 1 && back->logout_days_ >= back->level2Days;
  // Whole numbers are halved before the discount: 75 becomes 37, and at a factor of 0.8 then 29,
  // not 30.
  return Discounted(half ? FullPrice() / 2 : FullPrice());
}

// Packs three parts into one text with bars between them: the price, red if the player can't pay
// it, the gain, and the purchases made out of those allowed, as in 50|60|2/5. The first display
// and RefreshOffer share it, so both keep the same order.
Text TextOfOffer() {
  return Str(RedUnless(CanPay(ECostType_Money, PriceNow()), PriceNow()), "|",
             getGlobalVar("GV_BuyPlayPointIncrease"), "|", Bought(), "/", Allowed());
}

constexpr int isFull = 3413;
bool HasRoom() {
  // The limit here is the cap on owned stamina, not the maximum of the level that the bar shows.
  // Where the cap is higher, stamina can still be bought while the bar reads full.
  return game_client_->player_->play_point_ < TruncateToInt(getGlobalVar("GV_PlayerPointOwnMax"));
}
Terms TermsOfSale() {  // the window of the VIP levels says itself when none allows more
  return Terms()
      .Need(HasRoom(), Lang(isFull))
      .NeedLeftToday(EBuyCurrencyType_PlayPoint, EVipFuncType_BuyPointTime)
      .Take(ECostType_Money, PriceNow());
}

void CloseSale() {
  PublicDialogSys::GetInstance()->CloseSysTypeDialog(ESysTypeDialog::PowerPoint);
  PublicDialogSys::GetInstance()->HideTextDialog();
}

// The pill that the player has and that gives the least; none without any.
Ref<SItemData> PillInBag() {
  Ref<SItemData> pill;
  for (auto [id, stack] : game_client_->item_bag_->items_) {
    auto row = stack->item_data_->sitem_data_;
    if (stack->count_ < 1 || row->item_effect_ != EItemEffect_PlayerPoint) continue;
    // Only a strictly smaller gain replaces the choice: of 120, 60 and 60, in that order, the
    // second is taken.
    if (!pill || row->item_effect_param1_ < pill->item_effect_param1_) pill = row;
  }
  return pill;
}

int MostStamina() {
  auto player = game_client_->player_;
  auto level = getPlayerExpData(player->player_level_);
  // Without a row for the level the present stamina serves as its own maximum: 37 is shown as
  // 37/37, and RefreshPowerInfoUI then calls it full.
  return level ? level->play_point_max_ : TruncateToInt(player->play_point_);
}

Text Clock(TimeSpan span) {
  return Str(PubMethod::Span(TruncateToInt(span.TotalSeconds())), "\n");
}

}  // namespace

Ref<CommonSys> CommonSys::GetInstance() {
  return instance;
}

CommonSys::CommonSys() : SubSysBase(ESubSys::CommonSys) {
  // GetInstance returns null until the first CommonSys is made; a later one would take its place.
  instance = this;
}

void CommonSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandlePlayPointCmd, &CommonSys::Refresh);
  On(ServerEvents::HandleUpdateBuyPlayPointTimeCmd, &CommonSys::HandleUpdateBuyPlayPointTimeCmd);
}

// --- The bar.

void CommonSys::Initiate() {
  if (!m_commonUI) m_commonUI = New<CommonUI>(Callback<CommonUIEventType>(this, &CommonSys::OnUIEvent));
}

void CommonSys::HandleCommonSysChange(ESubSys, ESubSys enterSys) {
  // The system is remembered because ShowBar can also be called by itself, without a change of
  // system, and still needs it.
  m_system = enterSys;
  ShowBar();
}

void CommonSys::ShowBar() {
  auto screen = TopBar::Last();
  bool isHidden = std::find(std::begin(withoutBar), std::end(withoutBar), m_system) != std::end(withoutBar);
  // What the last screen asks for goes before the list, so even a listed system can have the bar.
  // The list decides only when there is no such screen.
  ShowCommon(screen ? screen->shown : !isHidden);
  // The bar can still be null here, as ShowCommon doesn't make one just to hide it.
  if (m_commonUI) m_commonUI->ShowPlayPonitBar(!screen || screen->stamina);
}

void CommonSys::ShowCommon(bool show) {
  if (!m_commonUI && !show) return;
  Initiate();
  m_commonUI->ShowCommon(show);
  RefreshBasicData();
  // A bar that is hidden during a touch may get no release, so the repeating timer is stopped here
  // too.
  if (!show) StopPowerInfo();
}

void CommonSys::RefreshBasicData() {
  if (!m_commonUI) return;
  int power = 0, most = 0;
  if (auto player = game_client_->player_) {
    power = TruncateToInt(player->play_point_);
    most = MostStamina();
  }
  // While the suspense lasts the number can fall but not rise: with 40 shown, 100 still reads 40,
  // but 30 reads 30. The first refresh after it shows the true amount.
  m_power = Suspense::IsOn() ? std::min(power, m_power) : power;
  auto look = PubMethod::GetSpecialItemInfo(ERewardType_PlayPoint);
  m_commonUI->SetPower(Str("[ffffff]", m_power, "[-]/", most), look ? look->Icon : "");
}

void CommonSys::OnUIEvent(CommonUIEventType eventType) {
  switch (eventType) {
    case CommonUIEventType::AddCoin:
      PublicDialogSys::GetInstance()->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin);
      return GuideSys::ExcuteNextGuide();
    case CommonUIEventType::AddMoney:
      GoTo(ELimitSystemType_Charge);
      return;
    case CommonUIEventType::AddPlayerPoint:
      // The empty Lack stands for a player who came by the button and isn't short of stamina for
      // something else.
      return ShowBuyPlayPoint({});
    case CommonUIEventType::PowerBarPress:
      // Brings the times up to date each second while the finger stays down; PowerBarRelease has
      // to stop it.
      m_timerId = TimerHelper::SetRepeatTimer({this, &CommonSys::RefreshPowerInfoUI}, 1);
      return RefreshPowerInfoUI();  // however short the touch is
    case CommonUIEventType::PowerBarRelease:
      return StopPowerInfo();
  }
}

void CommonSys::StopPowerInfo() {
  m_timerId.Stop();
}

void CommonSys::RefreshPowerInfoUI() {
  if (!m_commonUI) return;
  auto player = game_client_->player_;
  DateTime now = getLocalDateTime();
  // "Now:", "Stamina purchases:"
  Text info = Str(Lang(3415), now.ToText("HH:mm:ss"), "\n", Lang(3416), Bought(), "/", Allowed(), "\n");
  // The countdowns are shown only below the level's maximum, because nothing is left to wait for
  // above it.
  if (player && TruncateToInt(player->play_point_) < MostStamina()) {
    // "Next point in:", "Full in:"
    info = Str(info, Lang(3417), Clock(getNextPointTime() - now), Lang(3418), Clock(getAllPointTime() - now),
               Lang(3419), getOnePointTimeInterval(), Lang(3420));  // "One point every", "minutes"
  } else {
    info = Str(info, Lang(3421));  // "Stamina is full"
  }
  m_commonUI->SetPowerInfo(info);
}

void CommonSys::DestroyCommonSys() {
  StopPowerInfo();
  if (m_commonUI) m_commonUI->Uninitiate();
  // With the reference gone, the next call of Initiate builds a new bar, and a late refresh
  // returns early.
  m_commonUI = nullptr;
}

// --- The sale of stamina.

// Who has pills needn't pay.
void CommonSys::ShowBuyPlayPoint(const Lack& lack) {
  // Asked before the bag is searched, so at the cap neither a pill nor a purchase is offered.
  if (!HasRoom()) return Toast(isFull);
  auto pill = PillInBag();
  if (!pill) return OfferPlayPoint(lack);
  constexpr int question = 10800, buy = 10801, use = 10802;
  int sid = pill->item_sid_;
  // Copies sid and lack, because the answer comes when this method has long returned and the
  // caller's Lack may be gone.
  auto answer = [=, this](DialogEventType button, Value) {
    if (button == DialogEventType::LeftBtn) OfferPlayPoint(lack);
    if (button == DialogEventType::RightBtn) VornCore::HandleGMCmd(Str("useItem ", sid, " 1 0"));
  };
  auto dialogs = PublicDialogSys::GetInstance();
  dialogs->ShowTextDialog(
      Lang(question, {getItemData(sid)->itemName_, PubMethod::Owned(sid), pill->item_effect_param1_}),
      {this, answer});
  // The names must fit the answer above: the left button leads to the purchase, the right one uses
  // the pill.
  dialogs->SetTextTwoBtnName(Lang(buy), Lang(use));
}

void CommonSys::OfferPlayPoint(const Lack& lack) {
  Text closed = PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_BuyPlayerPoint, true, true);
  // closed is empty when the sale is open to the player. TellLack returns true when something is
  // missing, and the terms of the sale are then not even looked at, so the player is told of one
  // obstacle and not of two.
  if (Terms().Need(closed.IsEmpty(), closed).For(lack).TellLack() || TermsOfSale().For(lack).TellLack())
    return;
  auto dialogs = PublicDialogSys::GetInstance();
  dialogs->ShowTextDialog(TextOfOffer(), {this, &CommonSys::OnBuyPlayPoint}, TextDialogType::BuyPlayPoint,
                          100, false, false, true);
  // Hands RefreshOffer over together with the dialog's root, so that price and count can be
  // renewed while the offer stands.
  if (auto dialog = dialogs->TextDialog()) Follow(dialog->GetRoot(), {this, &CommonSys::RefreshOffer});
}

void CommonSys::RefreshOffer() {
  auto dialog = PublicDialogSys::GetInstance()->TextDialog();
  // The dialog is fetched anew each time and may be null by now; then there is nothing to renew.
  if (dialog) dialog->SetContentByType(TextOfOffer(), TextDialogType::BuyPlayPoint);
}

void CommonSys::OnBuyPlayPoint(DialogEventType answer, Value) {
  // Here the right button buys, unlike in the question about pills, where the left one leads to
  // the purchase. Answers other than these three change nothing.
  if (answer == DialogEventType::RightBtn) {
    BuyPlayPoint();
  } else if (answer == DialogEventType::CloseBtn || answer == DialogEventType::LeftBtn) {
    CloseSale();
  }
}

void CommonSys::BuyPlayPoint() {
  auto terms = TermsOfSale();
  // The terms are built again, as stamina, price or count may have changed since the offer was
  // shown. CloseSale comes before TellLack because it hides the text dialog, and would also hide
  // one that TellLack opened. When the terms are met, the sale stays open for another purchase.
  if (!terms.AreMet()) CloseSale();
  if (!terms.TellLack()) VornCore::HandleGMCmd("buyPlayerPoint");
}

void CommonSys::HandleUpdateBuyPlayPointTimeCmd(Ref<FromServerData>) {
  // Only tells the player. The number on the bar changes through Refresh, when HandlePlayPointCmd
  // comes.
  Toast(3412);  // "Stamina bought"
}
