/*
 * Runs the daily card game: eight cards lie face up, are mixed face down, and one is chosen and
 * revealed. m_stage carries the order: FaceUp, Moving while MixCards runs, Mixed, Chosen once a
 * card is asked for, Moving again during Reveal, and back to FaceUp. Input that doesn't fit the
 * stage is ignored. What lies on the cards isn't kept here but read through Table whenever it is
 * needed, and the server's refresh event is what starts the reveal. The movements are tasks on the
 * page's Panel that go on frame by frame.
 */
#include "game/activities/lots/LuckyDayDialog.h"

#include <cmath>
#include <numbers>

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/native/config/LotteryData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const WelfareTab luckyDayTab({ActivityType_LuckyDay1, ActivityType_LuckyDay2}, &LuckyDayDialog::GetInstance);

constexpr int cards = 8;
constexpr double turnSeconds = 0.3, mixSeconds = 0.9;

// What lies on the table, as the native library knows it.
struct Table {
  // Reads the state at the moment it is made, so a Table should be made anew after an answer from
  // the server rather than kept.
  explicit Table(ActivityType type) {
    std::uint8_t isOpen = 0, taken = 0, drawn = 0;
    isKnown = getSerialLuckActInfo(type, isOpen, taken, drawn, order, shown) != 0;
    isTaken = taken != 0;
    // Held to the size of order, since IsWon searches that many entries.
    count = std::min<int>(drawn, cards);
  }
  bool IsWon(int card) const {
    // Just the first count entries of order have been drawn. With a count of 1 and order beginning
    // with 5, the card whose shown number is 5 is won and the others are not.
    return std::find(order.begin(), order.begin() + count, shown[card]) != order.begin() + count;
  }

  bool isKnown = false, isTaken = false;
  int count = 0;
  std::array<int, cards> order{}, shown{};  // numbers of rewards, as they were drawn and by their places
};

}  // namespace

// --- A card.

LuckDayRewardItemUI::LuckDayRewardItemUI(Ref<GameObject> card)
    : m_card(card), m_reward(card->Find("RewardItemPrefabPos")) {}

void LuckDayRewardItemUI::Show(const Ref<PlayerReward>& reward) {
  auto rewards = List<Ref<PlayerReward>>::New();
  // Without a reward the list stays empty, and the card gets nothing to show.
  if (reward) rewards.Add(reward);
  m_reward.Show(rewards);
}

// model0 is the front and model1 the back; model2 and the effect tell a won card from the others,
// and just while it lies face up. IsFaceUp reads model0 back, so no separate flag has to agree
// with it.
void LuckDayRewardItemUI::Lie(bool faceUp, bool isWon) {
  m_card->Find("model0")->SetActive(faceUp);
  m_card->Find("model1")->SetActive(!faceUp);
  m_card->Find("model2")->SetActive(faceUp && isWon);
  m_card->Find("FXU_LuckItem0")->SetActive(faceUp && !isWon);
}
bool LuckDayRewardItemUI::IsFaceUp() const {
  return m_card->Find("model0")->IsActive();
}

// --- The page.

LuckyDayDialog::LuckyDayDialog() : WelfarePage("LuckyDayDialog/LuckyDayDialog") {
  On(ServerEvents::handleRefreshLuckActivity, &LuckyDayDialog::handleRefreshLuckActivity);
  On(ServerEvents::handleSetLuckActivityOpenFlag, &LuckyDayDialog::handleSetLuckActivityOpenFlag);
}

void LuckyDayDialog::SendRequestLuckStatusCmd() {
  for (const char* command : {"requestLuckStatus ", "showLuck 0 "}) {
    // Two commands for two activities make four in all, whichever page is open.
    for (int type : {ActivityType_LuckyDay1, ActivityType_LuckyDay2})
      VornCore::HandleGMCmd(Str(command, type));
  }
}

void LuckyDayDialog::handleSetLuckActivityOpenFlag(std::int32_t type, std::uint8_t isOpen) {
  m_open.Set(type, isOpen != 0);
}
bool LuckyDayDialog::Opened(ActivityType type) {
  return m_open.Find(type);
}
bool LuckyDayDialog::HaveReward(ActivityType type) {
  return !Table(type).isTaken;
}

void LuckyDayDialog::Enter(ActivityType type) {
  // A page left in the middle of a movement would otherwise still be at Moving, where Draw returns
  // at once and the button does nothing.
  m_stage = Stage::FaceUp;
  WelfarePage::Enter(type);
  if (!Table(type).isKnown) SendRequestLuckStatusCmd();
}

void LuckyDayDialog::Close() {
  // Build appends to m_cards and then uses its indices, so the list must be empty before the page
  // is built again.
  m_cards.clear();
  WelfarePage::Close();
}

void LuckyDayDialog::Build() {
  auto prefab = PubMethod::Template("LuckyDayDialog/LuckItem");
  for (int i = 0; i < cards; ++i) {
    m_cards.push_back(New<LuckDayRewardItemUI>(Instantiate(prefab, m_root->Find(Str("LuckItem", i)))));
    AddBtnMsg(m_cards[i]->Object(), {this, [this, i](Ref<GameObject>) { OnClickCell(i); }});
  }
  AddBtnMsg(m_root, "WashBtn", {this, [this](Ref<GameObject>) { OnWashBtn(); }});
}

void LuckyDayDialog::Draw() {
  if (m_stage == Stage::Moving) return;  // what moves is drawn at its end
  ShowIndexTexts("Label_Title", "Label_Description");
  Table table(m_type);
  for (int i = 0; i < cards; ++i) {
    // A movement that was cut short could have left a card narrowed or away from its place.
    m_cards[i]->Object()->SetLocalScale({1, 1, 1});
    m_cards[i]->Object()->SetLocalPosition({});
    m_cards[i]->Show(getLuckRewardInfo(m_type, table.shown[i]));
    m_cards[i]->Lie(m_stage == Stage::FaceUp, table.IsWon(i));
  }
  // "Today's reward was taken already", "Shuffle the cards and turn one over"
  Widgets::SetText(m_root, "BottomTips", Lang(table.isTaken ? 2443 : 2446));
  // This changes the look; OnWashBtn makes its own check and tells why nothing happens.
  LookUsable(m_root->Find("WashBtn"), !table.isTaken);
}

// --- Mixing, choosing, and what it was.

Task LuckyDayDialog::Turn(std::vector<int> which, bool faceUp) {
  for (double time = 0; time < turnSeconds; time += Clock::Delta()) {
    // The cosine falls from 1 to -1, and its absolute value is the card's width. At 0.1 seconds
    // the card has half its width, at 0.15 it is edge-on, and from then on it shows the other
    // face.
    double half = std::cos(time / turnSeconds * std::numbers::pi);
    for (int card : which) {
      if (half < 0 && m_cards[card]->IsFaceUp() != faceUp) m_cards[card]->Lie(faceUp);
      m_cards[card]->Object()->SetLocalScale({static_cast<float>(std::abs(half)), 1, 1});
    }
    co_await NextFrame();
  }
  for (int card : which) {
    // A long frame can end the loop before the face was changed or the full width reached, so both
    // are set once more.
    m_cards[card]->Lie(faceUp);
    m_cards[card]->Object()->SetLocalScale({1, 1, 1});
  }
}

void LuckyDayDialog::OnWashBtn() {
  if (Table(m_type).isTaken) return Toast(2443);  // "Today's reward was taken already"
  if (m_stage == Stage::Moving) return;
  // Set before the task starts, so a second touch can't start another one.
  m_stage = Stage::Moving;
  m_root->Get<Panel>()->StartTask({this, &LuckyDayDialog::MixCards});
}

// They come together in the middle and go back to their places.
Task LuckyDayDialog::MixCards() {
  std::vector<int> all;
  for (int i = 0; i < cards; ++i) {
    if (m_cards[i]->IsFaceUp()) all.push_back(i);
  }
  // Cards already face down from an earlier mixing are left out. Even with none to turn, this step
  // takes its 0.3 seconds.
  co_await Turn(all, false);
  Vec3 middle = m_root->Find("RewardList")->Position();
  for (double time = 0; time < mixSeconds; time += Clock::Delta()) {
    // The sine rises from 0 to 1 and falls back, so the cards meet in the middle after 0.45
    // seconds and are home after 0.9.
    auto way = static_cast<float>(std::sin(time / mixSeconds * std::numbers::pi));
    for (auto& card : m_cards) {
      // The place is taken from the parent, which doesn't move with the card, so the shifts of
      // earlier frames don't add up.
      Vec3 place = card->Object()->Parent()->Position();
      card->Object()->SetPosition(place + (middle - place) * way);
    }
    co_await NextFrame();
  }
  // The last frame rarely falls exactly on the end of the way, so the remaining distance is
  // removed here.
  for (auto& card : m_cards) card->Object()->SetLocalPosition({});
  m_stage = Stage::Mixed;
}

void LuckyDayDialog::OnClickCell(int card) {
  if (m_stage != Stage::Mixed) return;
  // Leaving Mixed at the first touch keeps a second card from being asked for.
  m_stage = Stage::Chosen;
  m_chosen = card;
  VornCore::HandleGMCmd(Str("getLuckReward ", card, " ", ToInt(m_type)));
}

void LuckyDayDialog::handleRefreshLuckActivity() {
  if (!IsShown()) return;
  // Drawn before the stage becomes Moving, because Draw would do nothing after that. At Chosen the
  // cards still lie face down, so the new rewards are put on them unseen.
  Draw();
  // The event can also come without a choice, and then the redrawn page is enough.
  if (m_stage != Stage::Chosen) return;
  m_stage = Stage::Moving;
  m_suspense.Begin();
  m_root->Get<Panel>()->StartTask({this, &LuckyDayDialog::Reveal});
  // Whoever turns to another page meanwhile is told as well.
  constexpr float revealed = 2 * turnSeconds + 0.1;
  // The reward is looked up now and kept in the callback, as m_type and m_chosen may have changed
  // by the time it runs.
  auto tell = [this, won = getLuckRewardInfo(m_type, Table(m_type).shown[m_chosen])] {
    m_suspense.End();
    if (won) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(List<Ref<PlayerReward>>{won}, false);
  };
  TimerHelper::SetTimer({this, tell}, revealed);
}

// First the chosen one, then what the others would have been.
Task LuckyDayDialog::Reveal() {
  std::vector<int> chosen{m_chosen}, others;
  for (int i = 0; i < cards; ++i) {
    if (i != m_chosen) others.push_back(i);
  }
  co_await Turn(chosen, true);
  co_await Turn(others, true);
  // Draw lays the cards by the stage, so it must be FaceUp by then; this last drawing also marks
  // the won card.
  m_stage = Stage::FaceUp;
  Draw();
}
