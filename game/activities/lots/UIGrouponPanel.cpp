/*
 * Draws the screen of group purchases: a tab for each bundle and, for the chosen one, its prices,
 * its rewards, the purchases made and how far the number of buyers has moved the discount. Show
 * fills the tabs and picks one, Choose marks it, and Flash redraws the rest from m_bundles,
 * m_records and m_chosen. SetData swaps in one new record and redraws. Buying and closing are
 * passed on to the owner.
 */
#include "game/activities/lots/UIGrouponPanel.h"

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/activities/common/RunningActivity.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/PurseLabel.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

// --- A bundle's tab.

void GrouponItemScript::Show(const GrouponSysMrg::Bundle& bundle, Callback<> chosen) {
  Widgets::SetText(m_tab, "Label_Name", bundle->c_title_);
  GetComponentByName<Sprite>(m_tab, "Texture_Icon")->SetSpriteName(bundle->c_icon_);
  ChangeBtnMsg(m_tab, {this, [chosen](Ref<GameObject>) { chosen(); }}, Trigger::OnClick,
               AudioType::TabChange);
}
void GrouponItemScript::setVisable(bool chosen) {
  // The chosen tab gives up its collider, so it takes no clicks until another is chosen.
  m_tab->Get<BoxCollider2D>()->SetEnabled(!chosen);
  m_tab->Find("Sprite_Bg")->SetActive(chosen);
}

// --- The screen.

UIGrouponPanel::UIGrouponPanel(Back<GrouponSysMrg> owner)
    : m_owner(owner),
      m_root(PubMethod::OnScreen("GrouponSys/GrouponSys")),
      m_tabs(m_root->Find("Scroll_Buttons"), PubMethod::Template("GrouponSys/GrouponButton")),
      m_rewards(m_root->Find("RewardScroll")) {
  AddBtnMsg(m_root, "Button_Back", {this, [this](Ref<GameObject>) { m_owner->Destory(); }});
  CloseWith(ActivityType_GroupPurchase, m_root, {this, [this] { m_owner->Destory(); }});
  AddBtnMsg(m_root, "BuyButton", {this, [this](Ref<GameObject>) { Buy(); }});
  BindHelp(m_root, "Btn_ShuoMing", "GrouponNotice");
}

void UIGrouponPanel::Destroy() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void UIGrouponPanel::Show(const List<GrouponSysMrg::Bundle>& bundles,
                          const List<GrouponSysMrg::Record>& records) {
  m_bundles.Clear();
  m_records.Clear();
  // Bundles and records are paired by position, and what the longer list has over is dropped. From
  // here on the label id joins them, so the sort below can't part them.
  for (int i = 0; i < std::min(bundles.Count(), records.Count()); ++i) {
    m_bundles.Add(bundles[i]);
    m_records.Set(bundles[i]->label_id_, records[i]);
  }
  m_bundles.Sort([](auto& a, auto& b) { return a->label_id_ - b->label_id_; });
  int index = 0;
  m_tabs.Show(m_bundles, [&](GrouponItemScript& tab, const GrouponSysMrg::Bundle& bundle) {
    // The index is copied into each callback; only the outer lambda shares the running counter.
    tab.Show(bundle, {this, [this, index] { Choose(index); }});
    ++index;
  });
  // The earlier choice is kept within the list: with index 4 chosen and three bundles now, index 2
  // is taken. With no bundles nothing is drawn, since Flash needs one.
  if (m_bundles.Count()) Choose(std::min<int>(m_chosen, m_bundles.Count() - 1));
}

void UIGrouponPanel::Buy() {
  auto bundle = m_bundles[m_chosen];
  m_owner->Buy(bundle, m_records[bundle->label_id_]);
}

void UIGrouponPanel::SetData(int bundle, const GrouponSysMrg::Record& record) {
  // The key must be the bundle's label id. The redraw is of the chosen bundle, even when the
  // record belongs to another.
  m_records.Set(bundle, record);
  Flash();
}

void UIGrouponPanel::update(int secondsLeft) {
  Widgets::SetText(m_root, "CountDownLabel", PubMethod::TimeLeft(secondsLeft));
}

void UIGrouponPanel::Choose(int index) {
  m_chosen = index;
  for (int i = 0; i < m_tabs.Count(); ++i) m_tabs[i]->setVisable(i == index);
  Flash();
}

// The bar has a part for each step of the price, however many buyers it takes.
void UIGrouponPanel::Flash() {
  auto bundle = m_bundles[m_chosen];
  auto record = m_records[bundle->label_id_];
  bool isForCoins = bundle->purchase_type_ == ECostType_Coin;
  auto showSum = [&](const char* place, const char* label, double sum) {
    auto part = m_root->Find(place);
    part->First<Sprite>()->SetSpriteName(isForCoins ? "coin" : "diamond");
    Widgets::SetText(part, label, Str(sum));
  };
  auto owned = m_root->Find("TopDesprite");
  owned->First<Sprite>()->SetSpriteName(isForCoins ? "coin" : "diamond");
  owned->FindComponent<PurseLabel>("numLabel")->of = isForCoins ? ERewardType_Coin : ERewardType_Money;
  showSum("DownDesprite", "num", record->purchase_price);
  showSum("PrimePrice", "num", record->original_price);
  // purchase_times counts what is left: with 5 in total and 2 left, the label gets 3 and 5.
  Widgets::SetText(m_root, "buyLabel",
                   PubMethod::ASlashB(record->total_purchase_times - record->purchase_times,
                                      record->total_purchase_times));
  LookUsable(m_root->Find("BuyButton"), record->purchase_times > 0, "Btn_Buy");
  Widgets::SetText(m_root, "CurTotalBuyCount", Str(record->purchase_num));
  m_rewards.Show(bundle->getRewards());

  auto steps = bundle->getNumberDiscounts();
  auto marks = m_root->Find("DisCount");
  auto buyers = List<float>::New();
  int reached = 0;
  for (int i = 0; i < marks->ChildCount(); ++i) {
    marks->Child(i)->SetActive(i < steps.Count());
    // Steps without a mark on the screen stay out of buyers too, so the bar is divided by the
    // marks that are seen.
    if (i >= steps.Count()) continue;
    int needed = steps.Keys()[i];
    // "0% (behind a number: 8 is the price at 80%)"
    Widgets::SetText(marks->Child(i), "numLabel", Str(steps.Values()[i], Lang(1540)));
    Widgets::SetText(marks->Child(i), "Label", i ? Str(needed) : "");
    // The last step met wins, which relies on thresholds in rising order.
    if (record->purchase_num >= needed) reached = i;
    buyers.Add(static_cast<float>(needed));
  }
  // "0% (behind a number: 8 is the price at 80%)"
  if (steps.Count()) Widgets::SetText(m_root, "SaleNumLabel", Str(steps.Values()[reached], Lang(1540)));
  // Each stretch between two marks is worth the same share. With marks at 0, 10 and 30 and 20
  // buyers, the first stretch is full and the second half full: 0.5 + 0.25 = 0.75. The floor of 1
  // below keeps equal thresholds from dividing by zero.
  float done = 0;
  for (int i = 1; i < buyers.Count(); ++i) {
    float part =
        (static_cast<float>(record->purchase_num) - buyers[i - 1]) / std::max(buyers[i] - buyers[i - 1], 1.f);
    done += std::clamp(part, 0.f, 1.f) / static_cast<float>(buyers.Count() - 1);
  }
  GetComponentByName<Slider>(m_root, "ProgressBarSprite")->SetValue(done);
}
