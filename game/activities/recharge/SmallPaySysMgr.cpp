/*
 * Runs the welfare page on which small recharges over five days earn a reward for each day and one
 * at the end. The constructor and Enter ask for the state; OnStatus replaces the stored list,
 * OnEntry exchanges a single entry, and the drawing methods combine that state with the native
 * rows. m_items is sorted by item_id_, with the final reward last and the current day just before
 * it. Today, Final, PaidDays and Preview rest on that order, so whatever changes the list must
 * keep it.
 */
#include "game/activities/recharge/SmallPaySysMgr.h"

#include <algorithm>

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/RechargeRecords.h"
#include "engine/scene/Clock.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/native/config/RechargeData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/RechargeEvents.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// Hands over the function and not an instance: this line runs during static initialisation, while
// the manager's constructor already sends a command to the server.
const WelfareTab smallPayTab({ActivityType_PennyCharge}, &SmallPaySysMgr::GetInstance);

constexpr int days = 5;

void AskForState() {
  VornCore::HandleGMCmd(Str("getConsumeActivityStatus ", ToInt(ActivityType_PennyCharge)));
}
void Collect(int id) {
  // The command is plain text: the activity's number, a blank, then the entry's id.
  VornCore::HandleGMCmd(Str("getConsumeRewards ", ToInt(ActivityType_PennyCharge), " ", id));
}

}  // namespace

SmallPaySysMgr::SmallPaySysMgr() : WelfarePage("SmallPaySys/SmallPayPanel") {
  On(ServerEvents::HandleConsumeTotalStatusCmd, &SmallPaySysMgr::OnStatus);
  On(ServerEvents::HandleConsumeItemStatusCmd, &SmallPaySysMgr::OnEntry);
  On(ServerEvents::HandleGetActivityRewardCmd, &SmallPaySysMgr::OnReward);
  AskForState();  // what was told at the login came too early
}

bool SmallPaySysMgr::HaveReward(ActivityType) {
  // Looks through the whole list, so a waiting final reward counts as much as one of a day.
  return static_cast<bool>(
      m_items.Find([](const Ref<SConsumeRewardData>& entry) { return entry->status_ == Get; }));
}

// The answer draws it.
void SmallPaySysMgr::Enter(ActivityType type) {
  WelfarePage::Enter(type);
  AskForState();
}

Ref<SConsumeRewardData> SmallPaySysMgr::Today() const {
  // With ids 1, 2, 3 and 9 in the list, 3 is today and 9 the final reward. With fewer than two
  // entries there is no day, and the answer is null.
  return m_items.Count() < 2 ? nullptr : m_items[m_items.Count() - 2];
}
Ref<SConsumeRewardData> SmallPaySysMgr::Final() const {
  return m_items.Count() ? m_items[m_items.Count() - 1] : nullptr;
}
int SmallPaySysMgr::PaidDays() const {
  int paid = 0;
  // The last entry is the final reward and is left out. A day counts as paid whether or not its
  // reward was collected: Over, Get and Pay make 2.
  for (int i = 0; i < m_items.Count() - 1; ++i) paid += m_items[i]->status_ != Pay;
  return paid;
}

// --- The page.

void SmallPaySysMgr::Build() {
  m_rewards = RewardIcons(m_root->Find("RewardsParent"));
  m_finalReward = New<ItemNormalUI>(m_root->Find("FinalReward"));
  ShowTipsWhileHeld(m_finalReward, m_root);
  m_preview = RewardIcons(m_root->Find("Con_Item"));
  AddBtnMsg(m_root, "Btn_Get", {this, [this](Ref<GameObject>) { OnButton(); }});
  AddBtnMsg(m_root, "FinalReward", {this, [this](Ref<GameObject>) {
                                      // Final() is tested first because the list may still be
                                      // empty. In a status other than Get the touch sends nothing.
                                      if (Final() && Final()->status_ == Get) Collect(Final()->item_id_);
                                    }});
  AddBtnMsg(m_root->Find("SmallPayPreviewPanel"), "Button_Close",
            {this, [this](Ref<GameObject>) { m_root->Find("SmallPayPreviewPanel")->SetActive(false); }});
  auto labels = m_root->Find("Labels");
  for (int day = 0; day < days; ++day) {
    // The children of "Boxs" and "Labels" are taken by position, so the prefab must hold five of
    // each in the order of the days.
    AddBtnMsg(m_root->Find("Boxs")->Child(day), {this, [this, day](Ref<GameObject>) { Preview(day); }});
    bool isLast = day == days - 1;
    // "Last", "Day", "(behind the number of the day)"
    labels->Child(day)->Get<Label>()->SetText(isLast ? Lang(3089) : Str(Lang(3087), day + 1, Lang(3088)));
  }
}

void SmallPaySysMgr::Draw() {
  auto today = Today();
  auto row = today ? getLittleRechargeItemData(today->item_id_) : nullptr;
  // Without a current day or its row the page stays as it was. Past this line at least two entries
  // exist, so DrawFinalReward can use Final() without a test.
  if (!row) return;
  LoadTheme(row->theme_);
  m_rewards.Show(row->getRewards());
  // Comes after Show, which sets the icons. The comparison rests on the order of the status
  // values: Over and whatever lies above it lose their glow.
  for (int i = 0; today->status_ >= Over && i < m_rewards.Things().Count(); ++i)
    m_rewards[i]->Icon()->HideParticleGo();
  DrawFinalReward();
  auto write = [this](const char* label, const Text& text) { Widgets::SetText(m_root, label, text); };
  write("PayNumLabel", Str(row->consume_value_));
  write("PayDayLabel", Str(Lang(3095), PaidDays(), Lang(3096)));  // "Recharged on", "days"
  write("Label_HasPay", Str(m_hasPaid));
  // With 500 to pay and 200 paid, 300 are left; paying more than was needed shows 0 and no
  // negative number.
  write("Label_NeedPay", Str(std::max(row->consume_value_ - m_hasPaid, 0)));
  m_root->Find("NeedPay")->SetActive(PaidDays() < days);
  // Five days have four gaps between them: one paid day stands at 0, three at 2 / 4 = 0.5 and five
  // at 1. No paid day would give -0.25, hence the lower bound.
  GetComponentByName<Slider>(m_root, "Slider_Progress")
      ->SetValue(std::max(static_cast<float>(PaidDays() - 1) / (days - 1), 0.f));
  constexpr int pay = 3100, get = 3101, over = 3102;
  bool isPaid = today->status_ == Get;
  auto button = m_root->Find("Btn_Get");
  // The button works in two states, as in OnButton: Get collects and Pay leads to the store.
  // Otherwise it looks unusable and carries the text for a day that is over.
  LookUsable(button, isPaid || today->status_ == Pay, isPaid ? "button2" : "button1");
  Widgets::SetText(button, "Label", Lang(isPaid ? get : today->status_ == Pay ? pay : over));
  DrawBoxes();
}

void SmallPaySysMgr::DrawBoxes() {
  for (int day = 0; day < days; ++day) {
    // The bound leaves out the final reward, which is the last entry. Days that are not in the
    // list yet keep a full box.
    bool isEmpty = day < m_items.Count() - 1 && m_items[day]->status_ >= Over;
    auto box = m_root->Find("Boxs")->Child(day);
    box->Get<Sprite>()->SetSpriteName(isEmpty ? "Button_RewardBox_02" : "Button_RewardBox_01");
    box->Get<Sprite>()->SetColor(isEmpty ? Color{0.5f, 0.46f, 0.44f, 1} : Color{1, 1, 1, 1});
    // An emptied box no longer takes touches, so its preview can't be opened.
    box->Get<BoxCollider2D>()->SetEnabled(!isEmpty);
  }
}

// It glows as long as a touch collects it.
void SmallPaySysMgr::DrawFinalReward() {
  auto row = getLittleRechargeItemData(Final()->item_id_);
  auto rewards = row ? row->getRewards() : nullptr;
  // Without rewards the box is hidden and the method ends before rewards[0] is read. Of several
  // rewards, the first is the one shown.
  m_finalReward->BoxGO()->SetActive(rewards && rewards.Count());
  if (!m_finalReward->BoxGO()->IsActive()) return;
  m_finalReward->Show(PubMethod::GetItemNormalData(rewards[0]));
  m_finalReward->HideItemName();
  // The glow is taken away first and comes back only in the status Get, so one from an earlier
  // draw doesn't stay.
  m_finalReward->HideParticleGo();
  if (Final()->status_ == Get) m_finalReward->ShowParticleGoAlways();
}

void SmallPaySysMgr::LoadTheme(const Text& theme) {
  // The widget is looked up now and kept for the moment the picture arrives. Without a picture the
  // old one stays.
  auto show = [widget = m_root->FindComponent<TextureWidget>("Texture_Theme")](Ref<Picture> picture) {
    if (widget && picture) widget->SetMainTexture(picture);
  };
  VornCore::GetInstance()->GetResourceMgr()->LoadTextureCheckUpdate(
      Str(theme, ".png"), Str("SmallPayTexture/", theme), {this, show}, false);
}

void SmallPaySysMgr::ShowTime() {
  // Uses the same unscaled clock as OnStatus, which set m_end, and stops at 0 once the end has
  // passed.
  Widgets::SetText(m_root, "Label_LeftTime",
                   PubMethod::Span(static_cast<std::int64_t>(std::max(m_end - Clock::UnscaledTime(), 0.))));
}

void SmallPaySysMgr::OnButton() {
  auto today = Today();
  if (!today) return;
  // Nothing is changed here: the entry keeps its status until the server answers.
  if (today->status_ == Get) Collect(today->item_id_);
  if (today->status_ == Pay) GoTo(ELimitSystemType_Charge);
}

void SmallPaySysMgr::Preview(int day) {
  // Expects the days' ids to follow one another from the lowest: if the first is 11, day index 2
  // is 13. The row comes from the configuration, so days that are not in the list yet can be
  // previewed too.
  auto row = m_items.Count() ? getLittleRechargeItemData(m_items[0]->item_id_ + day) : nullptr;
  if (!row) return;
  m_root->Find("SmallPayPreviewPanel")->SetActive(true);
  m_preview.Show(row->getRewards());
  for (int i = 0; i < m_preview.Things().Count(); ++i) m_preview[i]->Icon()->nameShow(true);
}

// --- What the server tells.

void SmallPaySysMgr::OnStatus(int type, int status, std::int64_t left, List<Ref<SConsumeRewardData>> entries,
                              int paid) {
  // The event carries the activity's type, and those of other activities are ignored.
  if (type != ActivityType_PennyCharge) return;
  m_isOpen = status != ActivityStatus::Closed;
  // When the activity is closed, the list, the end and the sum stay as they were.
  if (!m_isOpen) return;
  // Null entries must go before the sort, which reads item_id_ of both sides.
  m_items = entries.FindAll([](const Ref<SConsumeRewardData>& entry) { return static_cast<bool>(entry); });
  m_items.Sort([](const Ref<SConsumeRewardData>& one, const Ref<SConsumeRewardData>& other) {
    return one->item_id_ - other->item_id_;
  });
  // The seconds left become a moment on the clock, so the countdown goes on without further
  // messages.
  m_end = Clock::UnscaledTime() + static_cast<double>(left);
  m_hasPaid = paid;
}

void SmallPaySysMgr::OnEntry(int type, Ref<SConsumeRewardData> entry, int paid) {
  if (type != ActivityType_PennyCharge) return;
  // The sum is taken over even if no entry came with it.
  m_hasPaid = paid;
  for (int i = 0; entry && i < m_items.Count(); ++i) {
    // Exchanged in its place, so the order holds. An entry whose id is not in the list is not
    // added.
    if (m_items[i]->item_id_ == entry->item_id_) m_items[i] = entry;
  }
}

void SmallPaySysMgr::OnReward(Ref<SConsumeRewardData> entry) {
  auto row = entry ? getLittleRechargeItemData(entry->item_id_) : nullptr;
  // An answer without an entry, or with an id that has no row here, shows no dialog and changes
  // nothing.
  if (!row) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(row->getRewards(), false);
  // This message carries no sum, so the known one is passed through and stays the same.
  OnEntry(ActivityType_PennyCharge, entry, m_hasPaid);
}
