/*
 * Runs the recharge store and the page of VIP packs as one subsystem with one window. EnterSys
 * builds the window and asks for the two status maps, the handlers store what comes, and Fill
 * draws whichever page m_isShowPriority names. A purchase takes two steps: OnCharge asks for a key
 * and queues the payment id, and OnPayKey joins the two and starts the payment. ExitSys drops the
 * maps, the queue and the window, so the next visit asks afresh.
 */
#include "game/activities/recharge/ChargeSys.h"

#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "abi/RechargeRecords.h"
#include "engine/base/Math.h"
#include "engine/device/PlatformSdk.h"
#include "engine/scene/Clock.h"
#include "game/core/Changes.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/login/ZGPlatform.h"
#include "game/native/Client.h"
#include "game/native/config/PlayerData.h"
#include "game/native/config/RechargeData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/RechargeEvents.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

constexpr double secondsBetweenPurchases = 1;

// There is no shop server on this machine: the packaged store tells the native library itself what it has
// handed over.
void DeliverByLibrary() {
  // The command wants the order before the product, the reverse of the order in which the callback
  // gets them.
  PlatformSdk::SetDelivery([](const Text& product, const Text& /*server*/, const Text& order) {
    VornCore::HandleGMCmd(Str("deliverOrder ", order, " ", product));
  });
}

// Gives "0" while no gate is chosen, so a payment still gets a server id.
Text ServerId() {
  auto gate = VornCore::GetInstance()->GetDataMgr()->cur_gate_;
  return gate ? Str(gate->server_id_) : "0";
}

}  // namespace

ChargeSys::ChargeSys() : SubSysBase(ESubSys::ChargeSys) {}

void ChargeSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleVipFirstButStatus, &ChargeSys::OnFirstBought);
  On(ServerEvents::HandleSendVipWelfareSingleStatusCmd, &ChargeSys::OnBoughtOne);
  On(ServerEvents::HandleVipExtraShopStatusCmd, &ChargeSys::OnPacks);
  On(ServerEvents::HandleSendVipShopSingleStatusCmd, &ChargeSys::OnPackBought);
  On(ServerEvents::handlePayGenKey, &ChargeSys::OnPayKey);
  On(ServerEvents::handleProtocolResponseCmd, &ChargeSys::OnAnswer);
}

// --- Coming and leaving.

void ChargeSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  DeliverByLibrary();
  if (!m_ui) m_ui = New<ChargesysUI>(this);
  // The page is set before Fill is hooked up below, because Fill reads m_isShowPriority to choose
  // what to draw.
  ShowPage(para && para->m_childSysType != 0);
  Follow(m_ui->Root(), {this, &ChargeSys::Fill});
  // Both maps are none after ExitSys, so each visit asks once; entering again without leaving
  // keeps what is there.
  if (!m_chargeStatus) VornCore::HandleGMCmd("vipExtraMoneyStatus");
  if (!m_vipItemsStatus) VornCore::HandleGMCmd("vipExtraShopStatus");
  GuideSys::CheckGuide(ESubSys::ChargeSys, nullptr, false);
}

void ChargeSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  // Counts down the pause that OnCharge sets. It may end slightly below zero, which is why the
  // checks ask for more than 0 and not for equality.
  if (m_timer > 0) m_timer -= Clock::Delta();
}

void ChargeSys::OnClose() {
  PubMethod::NormalBackToLastSysCall();
  VornCore::HandleGMCmd("setMonthCardRechargeState 0");
}

void ChargeSys::ExitSys() {
  SubSysBase::ExitSys();
  m_chargeStatus = m_vipItemsStatus = nullptr;
  m_payIds.Clear();
  DestroyUI();
}

// The early return keeps the joypad event tied to a window that was really there: without one,
// nothing is sent.
void ChargeSys::DestroyUI() {
  if (!m_ui) return;
  std::exchange(m_ui, nullptr)->Destroy();
  VornCore::GetInstance()->GetEventMgr()->SendEvent(New<GameEvent>(EventMainType::Joypad, true));
}

// Turning to the VIP page starts at the player's own level, whatever level was leafed to before.
void ChargeSys::ShowPage(bool vip) {
  m_isShowPriority = vip;
  m_ui->ShowPage(vip);
  if (vip) m_currentPriorityNum = game_client_->player_->player_vip_level_;
}
void ChargeSys::OnPriority() {
  ShowPage(!m_isShowPriority);
  Fill();
}

void ChargeSys::Fill() {
  auto player = game_client_->player_;
  if (!player) return;
  m_ui->ShowVipProgress(player->player_vip_level_, TruncateToInt(player->player_vip_exp_),
                        getCurVipNeedMoney());
  if (!m_isShowPriority) return m_ui->ShowProducts(GetProducts());
  // For drawing, a level without a known status counts as buyable. OnBuyVipItems is stricter and
  // wants a known status of 0.
  bool canBuy = !m_vipItemsStatus || !m_vipItemsStatus.Contains(m_currentPriorityNum) ||
                m_vipItemsStatus[m_currentPriorityNum] == 0;
  m_ui->ShowPriority(m_currentPriorityNum, canBuy);
}

// --- The store.

List<Ref<ChargeItemInfo>> ChargeSys::GetProducts() const {
  auto products = List<Ref<ChargeItemInfo>>::New();
  for (int id : getRechargeItems()) {
    auto row = getRechargeData(id);
    if (!row) continue;
    auto product = New<ChargeItemInfo>();
    product->Id = row->guid_;
    product->Name = row->name_;
    product->Cost = row->price_;
    product->IconName = row->icon_;
    product->Diamonds = row->money_;
    // A record carries two payment ids, and the platform decides which one counts. Id stays the
    // config's own number in both cases.
    product->PayId = Xsdk::ZGPlatform::CheckQeloGame() ? row->qelo_pay_id_ : row->pay_id_;
    // The status map is keyed by the amount of diamonds, not by the product's id. Until it has
    // come, no product shows a bonus.
    bool hasBonus =
        m_chargeStatus && m_chargeStatus.Contains(row->money_) && !getRechargeItemHadBuy(row->guid_);
    if (hasBonus && row->money_first_ > 0) {
      product->Tag = row->flag_;
      product->Description = Str(Lang(406), row->money_first_, Lang(407));  // "First time:", "more diamonds"
    }
    product->IsTaken = m_chargeStatus && m_chargeStatus.Find(row->money_) > 0;
    products.Add(product);
  }
  return products;
}

void ChargeSys::OnFirstBought(Map<int, int> status) {
  m_chargeStatus = status;
}
// Raises the counter of that amount, say from 0 to 1, after which GetProducts marks the product as
// taken. An amount that the map lacks isn't added.
void ChargeSys::OnBoughtOne(int amount, int result) {
  if (result == ActivityResult::Done && m_chargeStatus && m_chargeStatus.Contains(amount))
    ++m_chargeStatus[amount];
}

// An unknown product leaves before the pause and the queue are touched. Otherwise the payment id
// has to be queued before the request goes out, since the answer takes the front entry.
void ChargeSys::OnCharge(int id) {
  if (m_timer > 0) return Toast(3293);  // "Wait a little"
  auto product = GetProducts().Find([=](const Ref<ChargeItemInfo>& product) { return product->Id == id; });
  if (!product) return;
  m_timer = secondsBetweenPurchases;
  m_payIds.Add(product->PayId);
  VornCore::HandleGMCmd(Str("playerPayGenkey ", id, " ", product->Diamonds));
}

// Keys come in the order in which they were asked for; for a refused request there is none.
void ChargeSys::OnAnswer(Text verb, int result) {
  // Drops the id of the refused request. If it stayed, the key for the next product would be
  // paired with this one's payment id.
  if (verb == "playerPayGenkey" && result < 0 && m_payIds.Count()) m_payIds.RemoveAt(0);
}
// With A and B asked for in turn, the first key pays A and the second pays B. A key that meets an
// empty queue starts no payment, but the connection sign is taken away all the same.
void ChargeSys::OnPayKey(Text key) {
  if (m_payIds.Count()) {
    Text payId = m_payIds[0];
    m_payIds.RemoveAt(0);
    Xsdk::ZGPlatform::Pay(payId, ServerId(), key);
  }
  VornCore::GetInstance()->ShowConnectGO(false);
}

// --- VIP levels.

void ChargeSys::OnPageUpDown(EPageUpDown to) {
  int step = to == EPageUpDown::next ? 1 : to == EPageUpDown::last ? -1 : 0;
  // Leafing stops at both ends: from level 0 a step back gives -1, which becomes 0 again.
  m_currentPriorityNum = std::clamp(m_currentPriorityNum + step, 0, highestVip);
  Fill();
}

// The method hands itself to AskToSpend, so a call from there passes all the checks again with the
// values of that moment. The command goes out when AskToSpend returns true.
void ChargeSys::OnBuyVipItems() {
  auto player = game_client_->player_;
  auto pack = VipPackOf(m_currentPriorityNum);
  if (!player || !pack) return;
  bool isLeft = m_vipItemsStatus && m_vipItemsStatus.Contains(m_currentPriorityNum) &&
                m_vipItemsStatus[m_currentPriorityNum] == 0;
  // "Your VIP level is too low", "Not enough diamonds"
  auto terms = Terms()
                   .Need(player->player_vip_level_ >= m_currentPriorityNum, Lang(412))
                   .Need(isLeft, Lang(410))  // "This can't be bought any more"
                   .Need(CanPay(ECostType_Money, pack->present_price_), Lang(411))  // the store is right here
                   .Take(ECostType_Money, pack->present_price_);
  if (AskToSpend({"pack", Lang(10589)}, terms, {this, &ChargeSys::OnBuyVipItems}))  // "A pack of bargains..."
    VornCore::HandleGMCmd(Str("requestBuyVIPShopItem ", m_currentPriorityNum));
}

void ChargeSys::OnPacks(Map<int, int> status) {
  m_vipItemsStatus = status;
}
// Raising the status from 0 makes the pack count as sold, both in Fill and in OnBuyVipItems. The
// box shows the rewards from config, as the message carries just level and result.
void ChargeSys::OnPackBought(int level, int result) {
  if (result != ActivityResult::Done) return;
  if (m_vipItemsStatus && m_vipItemsStatus.Contains(level)) ++m_vipItemsStatus[level];
  if (auto pack = VipPackOf(level)) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(RewardsOf(*pack), false);
}
