/*
 * Shows the lucky cat's offer, its past wins, the running lights and the number that rolls to a
 * win. RefreshUI stores the server's record in m_info; m_draw is the key of the next offer in it.
 * OnBuy checks the terms and sends the purchase, showNumEffect starts the roll with the answer,
 * Update drives it, and showNumEffectEnd shows the reward and moves on to the next draw. m_rolling
 * ties these together: below 0 the number stands and buying is possible, otherwise it is locked.
 */
#include "game/activities/lots/LuckyCatUI.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Theme.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// The prayer lots show the same digits.
const Theme::Names looks{{"cat_txt_0", "num_0"}, {"cat_txt_1", "num_1"}, {"cat_txt_2", "num_2"},
                         {"cat_txt_3", "num_3"}, {"cat_txt_4", "num_4"}, {"cat_txt_5", "num_5"},
                         {"cat_txt_6", "num_6"}, {"cat_txt_7", "num_7"}, {"cat_txt_8", "num_8"},
                         {"cat_txt_9", "num_9"}, {"cat_led_0", "star"},  {"cat_led_1", "disc"},
                         {"cat_led_2", "disc"},  {"cat_led_3", "disc"}};

constexpr int LEDNumMax = 36, catDigits = 5;
constexpr double rollEnds = 7.2, lightsWait = 0.8, lightsRun = 0.2;

// Round the frame, from its upper left corner on.
Vec3 PlaceOfLight(int light) {
  // Lights 0 to 13 form the top, 14 to 18 the right side, 19 to 31 the bottom from right to left,
  // and 32 to 35 climb the left side. Light 18 is the lower right corner at 617.5, -250, and 35
  // ends at 0, -50, one step below light 0.
  constexpr float x = 47.5f, y = 50, width = 13 * x, height = 5 * y;
  auto i = static_cast<float>(light);
  return light < 14   ? Vec3{i * x, 0, 0}
         : light < 19 ? Vec3{width, (13 - i) * y, 0}
         : light < 32 ? Vec3{(31 - i) * x, -height, 0}
                      : Vec3{0, (i - 31) * y - height, 0};
}

}  // namespace

LuckyCatUI::LuckyCatUI(Back<LuckyCatSys> owner)
    : m_owner(owner), m_root(PubMethod::OnScreen("LuckyCatSys/LuckyCatPanel")) {
  AddBtnMsg(m_root, "Button_Close",
            {this, [this](Ref<GameObject>) { m_owner->OnBtnClick(LuckyCatSysEventType::Close); }});
  CloseWith(ActivityType_FortuneCat, m_root,
            {this, [this] { m_owner->OnBtnClick(LuckyCatSysEventType::Close); }});
  AddBtnMsg(m_root, "Button_buy", {this, &LuckyCatUI::OnBuy});
  BindHelp(m_root, "Button_Tips", "LuckyCat");
  for (int i = 0; i < LEDNumMax; ++i) {
    auto light = GetComponentByName<Sprite>(m_root, Str("led", i));
    light->Owner()->SetLocalPosition(PlaceOfLight(i));
    m_lights.push_back(light);
  }
  for (int i = 0; i < catDigits; ++i) {
    // The sprites are numbered from the left, so num4 becomes m_digits[0], the units. Index i then
    // stands for the i-th power of ten.
    m_digits.push_back(GetComponentByName<Sprite>(m_root, Str("num", catDigits - 1 - i)));
    m_digits.back()->SetSpriteName("cat_txt_0");
  }
  auto row = WelfareSysManager::GetInstance()->GetActivityIndexDataByActivityType(ActivityType_FortuneCat);
  if (row) Widgets::SetText(m_root, "sayLabel", row->description_);
}

// Whoever leaves while the number rolls sees at once what was won.
void LuckyCatUI::Destroy() {
  // The end of the roll still changes labels and lists under the root, so it must run before the
  // root is destroyed.
  if (m_rolling >= 0) showNumEffectEnd();
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void LuckyCatUI::RefreshUI(Ref<FontuneCatInfo> info) {
  m_info = info;
  m_draw = info->current_lotter_index;
  m_timeLeft.Start(static_cast<double>(info->endTime - info->currentTime));
  DateTime begin = getDateTime(static_cast<double>(info->beginTime)),
           end = getDateTime(static_cast<double>(info->endTime));
  // "{0}/{1} {2}:00 to {3}/{4} {5}:00"
  Widgets::SetText(
      m_root, "activityTimeLabel",
      Lang(1783, {begin.Month(), begin.Day(), begin.Hour(), end.Month(), end.Day(), end.Hour()}));
  ShowRecords();
  refreshDiamond();
  Widgets::SetText(m_root, "Label_Countdown", PubMethod::TimeLeft(m_timeLeft.Left()));
}

// The last one first.
void LuckyCatUI::ShowRecords() {
  // The list is built anew each time, so a repeated refresh doesn't double its rows.
  m_root->Find("Panel_List")->DestroyChildren();
  for (int i = m_info->record_lotter_list.Count(); i-- > 0;) {
    // Entries of zero or less are no wins and get no row.
    if (m_info->record_lotter_list[i] > 0) AddRecord(m_info->record_lotter_list[i]);
  }
}

void LuckyCatUI::AddRecord(int diamonds) {
  Widgets::Show(m_root, "Label_NoLuck", false);
  auto list = m_root->Find("Panel_List");
  auto row = Instantiate(m_root->Find("item"), list);
  row->SetActive(true);
  Widgets::SetName(row, "name", game_client_->player_->playerName_);
  Widgets::SetText(row, "num", Str(diamonds));
  list->Get<Grid>()->Reposition();
  list->Get<ScrollView>()->ResetPosition();
}

void LuckyCatUI::refreshDiamond() {
  // No entry under m_draw means that no further draw is on offer: the price and the highest win
  // give way to "maxtimesLabel", and the button is off.
  auto next = m_info->lotter_cost_dic.Find(m_draw);
  for (const char* offer : {"Label2", "Sprite_Need", "needNum_label", "maxLabelTip", "getMaxNum_label"})
    m_root->Find(offer)->SetActive(static_cast<bool>(next));
  m_root->Find("maxtimesLabel")->SetActive(!next);
  // This also keeps the button off when a refresh arrives in the middle of a roll.
  m_root->Find("Button_buy")->Get<Button>()->SetEnabled(next && m_rolling < 0);
  if (!next) return;
  Widgets::SetPrice(m_root, "needNum_label", ECostType_Money, next->cost_diamond);
  Widgets::SetText(m_root, "getMaxNum_label", Str(next->max_diamond));
}

void LuckyCatUI::OnBuy(Ref<GameObject>) {
  auto next = m_info ? m_info->lotter_cost_dic.Find(m_draw) : nullptr;
  // Without the record, without a next offer or during a roll, a touch does nothing.
  if (!next || m_rolling >= 0) return;
  auto terms =
      Terms()
          .Need(m_timeLeft.Left(), Lang(1782))  // "The lucky cat has gone"
          .Need(game_client_->player_->player_vip_level_ >= next->vip_level, ETipWindownType::VipLackOpen)
          .Take(ECostType_Money, next->cost_diamond);
  if (terms.TellLack()) return;
  // Held until showNumEffectEnd, so that the win isn't given away before the number has settled.
  m_suspense.Begin();
  m_owner->OnBtnClick(LuckyCatSysEventType::BuyClick, m_draw);
}

// --- The number rolls; its digits settle one after the other, the units first.

void LuckyCatUI::showNumEffect(int draw, int diamonds) {
  // The server names the draw just made; showNumEffectEnd adds one to reach the next.
  m_draw = draw;
  m_won = diamonds;
  m_rolling = 0;
  m_root->Find("Button_buy")->Get<Button>()->SetEnabled(false);
}

void LuckyCatUI::ShowDigits() {
  // The division stands in the loop's header, so a digit skipped by continue still passes the
  // right rest to the next one. A win of 288 gives 8, 8, 2, 0, 0 from the units on.
  for (int i = 0, rest = m_won; i < catDigits; ++i, rest /= 10) {
    double since = m_rolling - 1;
    // The units settle 2.5 seconds after the start and each further digit one second later. In the
    // half second before it settles, a digit changes just on every twentieth frame.
    bool isSettled = since >= i + 1.5;
    if (!isSettled && since >= i + 1 && Clock::FrameCount() % 20) continue;  // it slows down
    m_digits[i]->SetSpriteName(Str("cat_txt_", isSettled ? rest % 10 : RandomInt(0, 10)));
  }
}

void LuckyCatUI::showNumEffectEnd() {
  // This has to be reset before refreshDiamond, which enables the button only while m_rolling is
  // below 0.
  m_rolling = -1;
  m_suspense.End();
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(
      List<Ref<PlayerReward>>{PlayerReward::Of(ERewardType_Money, 0, m_won)}, false);
  ++m_draw;
  // The win is added to the stored record, so the list is right without asking the server again.
  m_info->record_lotter_list.Add(m_won);
  ShowRecords();
  refreshDiamond();
}

void LuckyCatUI::Update() {
  if (m_second.Passes()) Widgets::SetText(m_root, "Label_Countdown", PubMethod::TimeLeft(m_timeLeft.Left()));
  m_lightTime += Clock::Delta();
  // The lights step every 0.8 seconds while the number stands and every 0.2 while it rolls.
  if (m_lightTime >= (m_rolling < 0 ? lightsWait : lightsRun)) {
    m_lightTime = 0;
    ++m_light;
    for (int i = 0; i < LEDNumMax; ++i)
      m_lights[i]->SetSpriteName(Str("cat_led_", (m_light + LEDNumMax - i) % 4));
  }
  if (m_rolling < 0) return;
  m_rolling += Clock::Delta();
  // The end is tested first, so after the last step no digits are drawn for a roll that is over.
  m_rolling >= rollEnds ? showNumEffectEnd() : ShowDigits();
}
