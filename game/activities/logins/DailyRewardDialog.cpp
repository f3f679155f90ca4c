/*
 * Lists the gifts of the login days and lets the player take those of the days reached. GetDatas
 * gathers the days anew for each drawing and each check for a red dot, so the page keeps no list
 * of its own. A press goes through onRecieve to the server as a command; rewards arrive in
 * OnReward, which notes the wing packs among them and shows all in a box. Closing that box uses a
 * noted pack.
 */
#include "game/activities/logins/DailyRewardDialog.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/activities/common/EventPicture.h"
#include "game/core/VornCore.h"
#include "game/guide/LazyUpChecker.h"
#include "game/native/Client.h"
#include "game/native/config/ActivityData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/ItemData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// Left at the default Lobby, so a gift that waits here also counts for the red dot at the lobby's
// button.
const WelfareTab dailyRewardTab({ActivityType_DailyReward}, &DailyRewardDialog::GetInstance);

// The keys are the sprite names that ribbons uses below.
const Theme::Names names{
    {"caidai_1", "Ribbon_Blue"}, {"caidai_2", "Ribbon_Violet"}, {"caidai_3", "Ribbon_Rose"}};

// The ribbons come round, each with its colour around the letters.
const struct {
  const char* sprite;
  Color color;
} ribbons[] = {{"caidai_3", Color::FromBytes(196, 70, 103)},
               {"caidai_1", Color::FromBytes(31, 192, 255)},
               {"caidai_2", Color::FromBytes(118, 77, 210)}};

// 3 is 三, 11 is 十一, 305 is 三百零五.
Text InWords(int number) {
  enum {
    // The words for 1 to 9 are found as BeforeOne + digit, so their texts must follow it in a row.
    BeforeOne = 2385,
    Hundreds = 2397,
    Thousands,
    TenThousands,
    None = 2402,
    TooMany,
    OneTen,
    Tens,
    Zero
  };
  // Largest first, since the words are joined from left to right. The 0 says that ones have no
  // unit word.
  constexpr std::pair<int, int> units[] = {
      {10000, TenThousands}, {1000, Thousands}, {100, Hundreds}, {10, Tens}, {1, 0}};
  if (number <= 0) return Lang(None);
  // The units cover five digits: 99999 is the last number that gets words.
  if (number >= 10 * units[0].first) return Lang(TooMany);
  Text words = "";
  bool skips = false;
  for (auto [unit, name] : units) {
    int digit = number / unit % 10;
    // A zero is written only once a further digit follows, and once for a whole gap: 1005 gets one
    // between the thousand and the five, 110 gets none at its end.
    if (digit && skips) words = Str(words, Lang(Zero));
    skips = !digit && !words.IsEmpty();
    if (!digit) continue;
    // A leading ten goes without its digit: 11 starts with OneTen, but in 111 the hundred stands
    // before it, so the ten is written with its one.
    words = name == Tens && digit == 1 && words.IsEmpty()
                ? Lang(OneTen)
                : Str(words, Lang(BeforeOne + digit), name ? Lang(name) : Text(""));
  }
  return words;
}

// Without a player no day is reached.
bool IsReached(int day) {
  return game_client_->player_ && game_client_->player_->player_log_days_ >= day;
}

}  // namespace

// --- A day.

DailyRewardItemUI::DailyRewardItemUI(Ref<GameObject> row) : m_row(row), m_rewards(row->Find("ItemGrid")) {}

void DailyRewardItemUI::Show(Ref<DailyRewardItemData> data) {
  // Day 1 takes entry 1, day 2 entry 2, day 3 entry 0, and day 4 is again like day 1.
  auto [ribbon, color] = ribbons[data->day % std::size(ribbons)];
  auto text = GetComponentByName<Label>(m_row, "DayText");
  text->SetText(Lang(10222, {InWords(data->day)}));  // "Day {0}"
  text->SetOutlineColor(color);
  GetComponentByName<Sprite>(m_row, "DayTextBg")->SetSpriteName(ribbon);
  m_rewards.Show(data->rewards);
  // Exactly one of the last three objects shows. With 5 login days, day 3 already taken has
  // Recieved, day 4 not yet taken has Btn, and day 6 has Btn_Disabled.
  bool isReached = IsReached(data->day), isTaken = data->recivd == 1;
  m_row->Find("Sprite_Check")->SetActive(data->day == game_client_->player_->player_log_days_);
  m_row->Find("Btn")->SetActive(isReached && !isTaken);
  m_row->Find("Btn_Disabled")->SetActive(!isReached);
  m_row->Find("Recieved")->SetActive(isReached && isTaken);
}

// --- All days.

DailyRewardDialog::DailyRewardDialog() : WelfarePage("DailyRewardDialog/DailyRewardDialog") {
  On(ServerEvents::handleSignActReward, &DailyRewardDialog::OnReward);
}

int DailyRewardDialog::TotalDay() {
  return static_cast<int>(getGlobalVar("GV_SignActivityAllDay"));
}

List<Ref<DailyRewardItemData>> DailyRewardDialog::GetDatas() {
  constexpr int loginDays = 0;
  auto days = List<Ref<DailyRewardItemData>>::New();
  for (int day = 1; day <= TotalDay(); ++day) {
    auto data = New<DailyRewardItemData>();
    data->day = day;
    // A day for which the call doesn't return 1 is left out, so the list may be shorter than
    // TotalDay().
    if (getActivityReward(day, loginDays, data->rewards, data->recivd) == 1) days.Add(data);
  }
  // Both parts keep their order: of days 1 to 5 with 1 and 3 taken, the list is 2, 4, 5, 1, 3.
  auto isTaken = [](const Ref<DailyRewardItemData>& data) { return data->recivd == 1; };
  auto taken = days.FindAll(isTaken);
  days.RemoveAll(isTaken);
  days.AddRange(taken);
  return days;
}

bool DailyRewardDialog::Opened(ActivityType) {
  return LazyUpChecker::ShowDailyReward();
}
bool DailyRewardDialog::HaveReward(ActivityType) {
  return static_cast<bool>(GetDatas().Find(
      [](const Ref<DailyRewardItemData>& data) { return data->recivd != 1 && IsReached(data->day); }));
}

void DailyRewardDialog::Build() {
  m_items = {m_root->Find("RewardList"), PubMethod::Template("DailyRewardDialog/DailyRewardItem")};
  ShowEventPicture(m_root->Find("Texture_Title"), "DailyRewardTitle.mat",
                   "DailyRewardDialog/DailyRewardTitle", AssetType::AT_Material);
}

void DailyRewardDialog::Draw() {
  m_items.Update(GetDatas(), [this](DailyRewardItemUI& row, const Ref<DailyRewardItemData>& data) {
    row.Show(data);
    // The disabled button leads to onRecieve too, which answers it with a message. The day is
    // copied into the handler, so that it doesn't hang on the data of this drawing.
    for (const char* button : {"Btn", "Btn_Disabled"}) {
      ChangeBtnMsg(row.Object()->Find(button),
                   {this, [this, day = data->day](Ref<GameObject>) { onRecieve(day); }});
    }
  });
}

void DailyRewardDialog::onRecieve(int day) {
  if (!IsReached(day)) return Toast(2385);  // "The reward of that day can't be taken yet"
  VornCore::HandleGMCmd(Str("getSignActivityReward ", day));
}

void DailyRewardDialog::OnReward(List<Ref<PlayerReward>> rewards) {
  if (rewards.Count() == 0) return;
  // Done before the box opens, as its closing reads the list. A null reward is passed over here.
  for (const Ref<PlayerReward>& reward : rewards) {
    if (!reward || reward->reward_type_ != ERewardType_Item) continue;
    auto item = getItemData(reward->reward_id_);
    if (item && item->sitem_data_->item_effect_ == EItemEffect_WingGift)
      m_wingGiftList.Add(reward->reward_id_);
  }
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false,
                                                  {this, &DailyRewardDialog::OnCloseRewardDialog});
}

void DailyRewardDialog::OnCloseRewardDialog() {
  if (!m_wingGiftList.Count()) return;
  int gift = m_wingGiftList[0];
  // Taken off before the command goes out, so that the same entry isn't used twice. One pack goes
  // with each closing; further ones wait in the list.
  m_wingGiftList.RemoveAt(0);
  VornCore::HandleGMCmd(Str("useItem ", gift, " 1 1 1"));
}
