/*
 * Shows the gifts of two membership tiers and lets the player collect them. Two bit sets of the
 * player drive it: lumovipflag holds what he is entitled to, lumovip_award what he has taken, and
 * a gift's type is its bit in both. A gift's button only sends a command. The server's answer
 * reaches OnFlags, which stores both sets, redraws an open window and shows what was newly given.
 */
#include "game/activities/gifts/LumoVipGiftSys.h"

#include "abi/ActivityRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/activities/common/RewardIcons.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/RechargeEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const Theme::Names looks{{"privilege_19", "=会員ではありません"},
                         {"privilege_20", "=会員です"},
                         {"privilege_21", "=上級会員ではありません"},
                         {"privilege_22", "=上級会員です"}};

// Asks for all the wanted bits, not just one of them: flags 1 with 3 wanted gives 1, which isn't
// 3, so the answer is false.
bool HasAll(int flags, int wanted) {
  return (flags & wanted) == wanted;
}

class GiftReward : public Shared {
 public:
  explicit GiftReward(Ref<GameObject> block) : m_block(block), m_rewards(block->Find("GiftGrid")) {
    // Bound once for the life of the block. Collect reads m_type at the click, so it follows
    // whichever gift Show set last.
    AddBtnMsg(block, "Btn_Get", {this, [this](Ref<GameObject>) { Collect(); }});
  }

  void Show(int type) {
    // The text numbers count up from the first, so Take is 2531 and Taken 2532.
    enum { MembersOnly = 2530, Take, Taken };
    m_type = type;
    auto gift = getLumoVipAwardCell(type);
    Widgets::SetText(m_block, "Title", gift->new_title);
    m_rewards.Show(gift->m_award_list);
    auto button = m_block->Find("Btn_Get");
    LookUsable(button, CanTake(), "button2");
    // With flags 5 and award 1, type 1 reads as taken, type 4 can be taken, and type 2 is for
    // members only.
    Widgets::SetText(button, "Label", Lang(IsTaken() ? Taken : CanTake() ? Take : MembersOnly));
  }

 private:
  bool IsTaken() const { return HasAll(game_client_->player_->lumovip_award, m_type); }
  bool CanTake() const { return !IsTaken() && HasAll(game_client_->player_->lumovipflag, m_type); }
  void Collect() {
    // Has to come before the next check, since CanTake is false for a taken gift too and a member
    // would be told that he isn't one.
    if (IsTaken()) return Toast(2534);   // "Taken already"
    if (!CanTake()) return Toast(2533);  // "Members can take it"
    VornCore::HandleGMCmd(Str("getLumoVipAward ", m_type));
  }

  Ref<GameObject> m_block;
  RewardIcons m_rewards;
  int m_type = 0;
};

}  // namespace

class LumoVipGiftSysUI : public Shared {
 public:
  explicit LumoVipGiftSysUI(LumoVipGiftSys* owner)
      : m_root(PubMethod::OnScreen("SettingDialog/lumoVipPrivilege")),
        m_forNew(New<GiftReward>(m_root->Find("NewGift"))),
        m_forPaying(New<GiftReward>(m_root->Find("PayGift"))) {
    AddBtnMsg(m_root, "Btn_Close", {this, [=](Ref<GameObject>) { owner->Close(); }});
    AddBtnMsg(m_root, "Btn_LumoVip", {this, [=](Ref<GameObject>) { owner->ShowTier(ELumoVipFlag_Normal); }});
    AddBtnMsg(m_root, "Btn_SuperVip", {this, [=](Ref<GameObject>) { owner->ShowTier(ELumoVipFlag_Supper); }});
  }
  void Destroy() { std::exchange(m_root, nullptr)->Destroy(); }

  // A tier's second gift has the next flag.
  void Show(ELumoVipFlag tier) {
    bool isSuper = tier == ELumoVipFlag_Supper;
    auto gift = getLumoVipAwardCell(tier);
    Widgets::SetText(m_root, "DesTitleLabel", gift->privilege_title);
    Widgets::SetText(m_root, "DesLabel", gift->privilege_des.Replace("|", "\n"));
    m_forNew->Show(tier);
    // Doubling moves the bit up by one place: a tier with flag 4 has its second gift at 8.
    m_forPaying->Show(2 * tier);
    constexpr int looksOfPlain = 19, looksOfSuper = 21;
    // The bool adds 0 or 1, so a plain member gets 19 + 1 = 20, and someone without the super
    // membership gets 21 on that tab. The names must match those in the table at the top.
    int look = (isSuper ? looksOfSuper : looksOfPlain) + HasAll(game_client_->player_->lumovipflag, tier);
    GetComponentByName<Sprite>(m_root, "PaySprite")->SetSpriteName(Str("privilege_", look));
    for (auto [tab, isChosen] : {std::pair("Btn_LumoVip", !isSuper), std::pair("Btn_SuperVip", isSuper)}) {
      m_root->Find(tab)->Find("Checkmark")->SetActive(isChosen);
      m_root->Find(tab)->Find("Background")->SetActive(!isChosen);
    }
  }

 private:
  Ref<GameObject> m_root;
  Ref<GiftReward> m_forNew, m_forPaying;
};

LumoVipGiftSys::LumoVipGiftSys() {
  On(ServerEvents::handleRefreshLumoVipUI, &LumoVipGiftSys::OnFlags);
}

void LumoVipGiftSys::Destroy() {
  Close();
  ServerListener::Destroy();
}

bool LumoVipGiftSys::HasGift() {
  auto player = game_client_->player_;
  // Keeps the bits that are owned but not yet taken: flags 5 and award 1 leave 4, so a gift waits.
  // Before there is a player the answer is false.
  return player && player->lumovipflag & ~player->lumovip_award;
}

void LumoVipGiftSys::EnterSys() {
  Close();
  m_ui = New<LumoVipGiftSysUI>(this);
  bool isSuper = HasAll(game_client_->player_->lumovipflag, ELumoVipFlag_Supper);
  ShowTier(isSuper ? ELumoVipFlag_Supper : ELumoVipFlag_Normal);
}
void LumoVipGiftSys::ShowTier(ELumoVipFlag tier) {
  // The tier is remembered because OnFlags redraws with it and PaySucced reports it. The window
  // must be open when this is called.
  m_lumoOrSuper = tier;
  m_ui->Show(tier);
}
void LumoVipGiftSys::Close() {
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
}

void LumoVipGiftSys::PaySucced() {
  // Sends the flag of the tier's second gift, the same doubled value that the window uses for it.
  VornCore::HandleGMCmd(Str("lumoVipRichInfo ", 2 * ToInt(m_lumoOrSuper)));
}

// What is told as collected for the first time has just been given.
void LumoVipGiftSys::OnFlags(std::int32_t memberships, std::int32_t collected) {
  auto player = game_client_->player_;
  // Must be worked out before the player's award is overwritten below, or nothing would ever look
  // new. With 1 stored and 5 told, 4 has just been given.
  int given = collected & ~player->lumovip_award;
  player->lumovipflag = static_cast<std::uint8_t>(memberships);
  player->lumovip_award = static_cast<std::uint8_t>(collected);
  // With the window closed the flags are still stored, but no reward dialog appears.
  if (!m_ui) return;
  m_ui->Show(m_lumoOrSuper);
  auto rewards = getLumoVipAwardCell(given)->m_award_list;
  if (rewards.Count()) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
}
