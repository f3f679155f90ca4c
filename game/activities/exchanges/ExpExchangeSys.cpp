/*
 * Sells goods for experience to players who have reached the level in GV_PlayerMaxOpenLevel. Show
 * opens the window and asks the server for data; OnGoods stores the price factors and the goods,
 * and Fill sorts them and hands them to the window. A row's button leads to Exchange, which checks
 * level and experience before it sends a command. OnExchanged hears the answer, shows the rewards
 * and runs the callback that was given to Show.
 */
#include "game/activities/exchanges/ExpExchangeSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/SortBy.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/activities/common/RewardIcons.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/HeroEvents.h"
#include "game/social/players/SetVipLevel.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/TellAnswer.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

// --- The window.

namespace {

// ShowDiscounts builds these sprite names from a prefix and a 0 or 1, so the names here and the
// prefixes there have to change together.
const Theme::Names looks{{"JingYanDuiHuan_Orn_2_0", "Row_Off"},
                         {"JingYanDuiHuan_Orn_2_1", "Row_Own"},
                         {"JingYanDuiHuan_Orn_1_0", "Row_Off"},
                         {"JingYanDuiHuan_Orn_1_1", "Row_Own"}};

void ShowVip(const Ref<GameObject>& root, int level, const char* first, const char* second) {
  SetVipLevel::Execute(level,
                       {GetComponentByName<Sprite>(root, first), GetComponentByName<Sprite>(root, second)});
}

class ExpExchangeItemUI : public Shared {
 public:
  explicit ExpExchangeItemUI(Ref<GameObject> row) : m_row(row), m_rewards(row->Find("Grid")) {}
  void Show(const ExpExchangeSys::Goods& goods) {
    // This looks at experience alone, while the button below also needs the level. A player below
    // the highest level can therefore see an affordable price beside a button that looks unusable.
    bool hasEnough = game_client_->player_->player_exp_ >= goods->exp_price_;
    Widgets::SetText(m_row, "needExpLabel", RedUnless(hasEnough, goods->exp_price_));
    m_rewards.Show(goods->rewards_);
    auto button = m_row->Find("Btn_Exchange");
    LookUsable(button, ExpExchangeSys::CanExchange(goods), "button4");
    // The handler captures its own reference to the goods, so a click asks for exactly what this
    // call has drawn.
    ChangeBtnMsg(button, {this, [=](Ref<GameObject>) { ExpExchangeSys::GetInstance()->Exchange(goods); }});
  }

 private:
  Ref<GameObject> m_row;
  RewardIcons m_rewards;
};

}  // namespace

class ExpExchangeSysUI : public Shared {
 public:
  ExpExchangeSysUI()
      : m_root(PubMethod::OnScreen("ExpExchangeSys/ExpExchangeSys")),
        m_rows(m_root->Find("itemListGrid"), PubMethod::Template("ExpExchangeSys/ExpExchangeItem")) {
    AddBtnMsg(m_root, "Btn_Close",
              {this, [](Ref<GameObject>) { ExpExchangeSys::GetInstance()->CloseWindow(); }});
  }
  Ref<GameObject> GetRoot() const { return m_root; }
  void DestroyWindow() { std::exchange(m_root, nullptr)->Destroy(); }

  void Show(const Map<int, float>& discounts, const List<ExpExchangeSys::Goods>& goods) {
    auto player = game_client_->player_;
    auto level = getPlayerExpData(player->player_level_);
    float most = level ? static_cast<float>(level->next_exp_) : 0;
    ShowVip(m_root, player->player_vip_level_, "NowVipLvLabel1", "NowVipLvLabel2");
    // "Lv. (before the player's level)"
    Widgets::SetText(m_root, "NowLevelLabel", Str(Lang(640), player->player_level_));
    GetComponentByName<Slider>(m_root, "NowExpSlider")->SetValue(player->player_exp_ / most);
    Widgets::SetText(m_root, "Label_LeadExp",
                     Str(TruncateToInt(player->player_exp_), "/", TruncateToInt(most)));
    ShowDiscounts(discounts);
    m_rows.Update(goods);
  }

 private:
  void ShowDiscounts(const Map<int, float>& discounts) {
    struct Tier {
      const char *name, *look;
      int text;
    };
    constexpr Tier tiers[] = {{"LowFavorable", "JingYanDuiHuan_Orn_2_", 638},
                              {"HighFavorable", "JingYanDuiHuan_Orn_1_", 639}};
    const Tier* tier = tiers;
    int vip = game_client_->player_->player_vip_level_;
    float part = 0;
    // The cards are matched by position: the first entry of the map fills the low card, the second
    // the high one. OnGoods lets no more than two entries through, which keeps the pointer inside
    // the table.
    for (auto [needed, factor] : discounts) {
      auto card = m_root->Find(tier->name);
      card->Get<Sprite>()->SetSpriteName(Str(tier->look, vip >= needed ? 1 : 0));
      ShowVip(card, needed, "VipLvLabel1", "VipLvLabel2");
      // Turns a price factor into tenths taken off: 0.75 gives (1 - 0.75) * 10 = 2.5. A factor
      // above 1 would give a negative number and is shown as 0.
      Widgets::SetText(card, "favorableLabel", Str(std::max(1 - factor, 0.f) * 10, Lang(tier->text)));
      // Each pass overwrites the last, so the slider measures against the final tier: VIP 3 where
      // 6 is needed gives 0.5. Without discounts it stays at 0.
      part = static_cast<float>(vip) / static_cast<float>(needed);
      ++tier;
    }
    GetComponentByName<Slider>(m_root, "FavorableSlider")->SetValue(part);
  }

  Ref<GameObject> m_root;
  CellPool<ExpExchangeItemUI> m_rows;
};

// --- What the server tells.

ExpExchangeSys::ExpExchangeSys() {
  On(ServerEvents::handleExpExchangeRequestRsp, &ExpExchangeSys::OnGoods);
  On(ServerEvents::handleExpExchangeReward, &ExpExchangeSys::OnExchanged);
}

void ExpExchangeSys::Destroy() {
  CloseWindow();
  ServerListener::Destroy();
}

void ExpExchangeSys::OnGoods(std::int32_t error, Map<std::int32_t, float> discounts,
                             Map<std::int32_t, Goods> goods) {
  static const Map<int, int> refusals = {
      {ExperienceExchange::Failed, 629},       // "The goods could not be read"
      {ExperienceExchange::LevelTooLow, 630},  // "Your level is too low to exchange experience"
      {ExperienceExchange::BagFull, 631},      // "The bag is too full to exchange experience"
      {ExperienceExchange::TooLittle, 632}};   // "Not enough experience to exchange"
  constexpr int tiers = 2;
  // After an error the discounts and goods of an earlier answer stay in place.
  if (error) return void(TellAnswer(error, refusals));
  // Too many factors are dropped altogether, not cut to the first two, because the window has just
  // two cards. The goods are stored all the same.
  if (discounts.Count() > tiers) discounts = Map<int, float>::New();
  m_discounts = discounts;
  m_goods = goods.Values();
}

void ExpExchangeSys::OnExchanged(std::int32_t error, std::int32_t id, float) {
  static const Map<int, int> refusals = {{ExperienceExchange::Failed, 633},       // "The exchange failed"
                                         {ExperienceExchange::LevelTooLow, 634},  // "Your level is too low"
                                         {ExperienceExchange::BagFull, 635},      // "The bag is full"
                                         {ExperienceExchange::TooLittle, 636}};   // "Not enough experience"
  if (error) return void(TellAnswer(error, refusals));
  // The list is null until the server has first sent goods. An id that is not in it ends here,
  // without a reward dialog and without the callback.
  auto goods = m_goods ? m_goods.Find([=](const Goods& known) { return known->id_ == id; }) : nullptr;
  if (!goods) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(goods->rewards_, false);
  if (m_exchanged) m_exchanged();
}

// --- What the player does.

int ExpExchangeSys::HighestLevel() {
  return TruncateToInt(getGlobalVar("GV_PlayerMaxOpenLevel"));
}

bool ExpExchangeSys::CheckRedPoint() {
  // A non-empty text is the reason why the system is closed to the player, so only an empty one
  // lets the check go on.
  if (!PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_PlayerExpChange, true, true).IsEmpty())
    return false;
  auto player = game_client_->player_;
  auto level = getPlayerExpData(player->player_level_);
  // Compared without fractions, as the window's label prints both numbers. A level without a
  // record gives no red point.
  return level && TruncateToInt(player->player_exp_) >= TruncateToInt(level->next_exp_);
}

bool ExpExchangeSys::CanExchange(const Goods& goods) {
  auto player = game_client_->player_;
  return player->player_level_ >= HighestLevel() && player->player_exp_ >= goods->exp_price_;
}

void ExpExchangeSys::Exchange(const Goods& goods) {
  // "From your level {0} on you can exchange"
  if (game_client_->player_->player_level_ < HighestLevel()) return Toast(Lang(642, {HighestLevel()}));
  // The level has already passed, so only the experience can be lacking here. Swapping the two
  // checks would blame experience for a level that is too low.
  if (!CanExchange(goods)) return Toast(641);  // "Not enough experience"
  VornCore::HandleGMCmd(Str("expexchange_reward ", goods->id_));
}

void ExpExchangeSys::Show(Callback<> exchanged) {
  m_exchanged = exchanged;
  // An older window goes first, so there is one at a time. The new window is up before the request
  // is sent and doesn't wait for the answer.
  CloseWindow();
  m_ui = New<ExpExchangeSysUI>();
  Follow(m_ui->GetRoot(), {this, &ExpExchangeSys::Fill});
  VornCore::HandleGMCmd("expexchange_requestdata");
}
void ExpExchangeSys::CloseWindow() {
  // The member is cleared before the window is destroyed, so a repeated call finds nothing to
  // close.
  if (m_ui) std::exchange(m_ui, nullptr)->DestroyWindow();
}

// What can be had goes first, the dearest of it before the others.
void ExpExchangeSys::Fill() {
  // Null means that no goods have come yet. On a later opening the goods of the previous answer
  // can be drawn until newer ones replace them.
  if (!m_goods) return;
  // False sorts before true, and the negated price puts high prices first. With 300 experience at
  // the highest level, prices 100, 500 and 300 come out as 300, 100, 500.
  SortBy(m_goods, [](auto& goods) { return std::tuple(!CanExchange(goods), -goods->exp_price_); });
  m_ui->Show(m_discounts, m_goods);
}
