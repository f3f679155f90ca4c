/*
 * Shows one tree at a time and turns its single button into a wish or a shake. RefreshSecenes
 * takes over the state from the server, starts two countdowns and sets the button; the countdowns
 * then change the display without another answer. A press is checked again against the player's
 * own record before the wish callback runs. Shaking a full tree counts shakes until its time is up
 * and then sends the number.
 */
#include "game/minigames/wishtree/WishTreeUI.h"

#include "abi/MinigameRecords.h"
#include "abi/MinigameResults.h"
#include "abi/PlayerRecords.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TweenRotation.h"
#include "game/core/VornCore.h"
#include "game/native/config/ClientData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/ShakeListener.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

int ReadInt(const char* value) {
  return static_cast<int>(getGlobalVar(value));
}

// Stops first, so a timer started twice still ticks once a second. With isNeeded false it is a
// plain stop, and the tick may be null.
void Restart(Timer& timer, bool isNeeded, Callback<> tick) {
  timer.Stop();
  if (isNeeded) timer = TimerHelper::SetRepeatTimer(tick, 1);
}

}  // namespace

// The limits are read once, when the screen is built. The shake limit is at least 1 because
// ShakeNotify divides by it.
WishTreeUI::WishTreeUI(Callback<> wish, Callback<bool> wishingFxu)
    : UIBase(Text("WishTreeSys/WishTreeUI")),
      m_wish(wish),
      m_wishingFxu(wishingFxu),
      m_wishingCountMax(ReadInt("GV_WishingTreeDailyCount")),
      m_ShakeCountMax(std::max(ReadInt("GV_WishingShakeCountMax"), 1)) {
  for (const char* part : {"ShakeGo", "Panel_Mask", "CountDown"}) Widgets::Show(m_root, part, false);
  AddBtnMsg(m_root, "Button_MyWish", {this, [this] { OnClickMyWish(); }});
  Enable(false);
}

void WishTreeUI::Destroy() {
  // The timers and the listener call back into this object, so they end before the base class
  // takes the screen down. Closing it in the middle of shaking sends no result.
  StopShaking();
  Restart(m_GetDownId, false, nullptr);
  Restart(m_WishDownId, false, nullptr);
  UIBase::Destroy();
}

int WishTreeUI::WishesMade() const {
  // Counts from the player's own record even while a friend's tree is shown, since the daily limit
  // belongs to the player.
  auto own = game_client_->m_homeWishTreeInfo;
  return own ? own->player_wish_count : 0;
}
bool WishTreeUI::HasWishes() const {
  return m_wishingCountMax > WishesMade();
}

// --- Filling it.

void WishTreeUI::RefreshSecenes(Ref<HomeLandWishTreeInfo> tree, std::int64_t owner) {
  constexpr int isFull = 3405;
  auto now = static_cast<std::int64_t>(getDateSec());
  m_isMyScene = owner == 0;
  m_isGetReward = tree->home_wish_stat;
  m_curIsGetReward = m_isGetReward == WishTreeResult::IsHarvested;
  bool waitsForTomorrow = m_isMyScene && m_isGetReward == WishTreeResult::IsHarvested;
  // At a friend's tree the player's own entry counts; without one the time is 0, which lies in the
  // past.
  auto nextWish = m_isMyScene ? tree->player_wish_time
                              : tree->player_id_to_time_map.Find(game_client_->player_->playerID_, 0);
  m_untilAnew.Start(waitsForTomorrow ? static_cast<double>(tree->fresh_daily_time - now) : 0);
  // With the next wish at 1000 and the server's clock at 940, 60 seconds are left.
  m_untilWish.Start(static_cast<double>(nextWish - now));
  ShowProgress(*tree);
  Widgets::Show(m_root, "CountDown", waitsForTomorrow);
  if (m_isMyScene && m_isGetReward == WishTreeResult::IsFull) m_wishingFxu(true);
  if (!m_isMyScene && m_isGetReward != WishTreeResult::TakesWishes) {
    // A friend's tree can't be shaken from here, so a full one is treated like a harvested one.
    // The countdown is cleared because its end would make the button usable again.
    m_curIsGetReward = true;
    m_untilWish.Start(0);
    SetBtn(false, isFull);
  } else {
    SetBtnState();
  }
  // The timers are started last, as they look at what the countdowns hold by now.
  SetCountDown();
  SetCountDownWish();
}

void WishTreeUI::ShowProgress(const HomeLandWishTreeInfo& tree) {
  constexpr int level = 3404;
  // A maximum of 0 counts as an empty tree and avoids the division. 3 of 4 gives 0.75 and shows
  // the flow; 4 of 4 gives 1 and shows the full effect as well.
  float part = tree.home_max_count ? static_cast<float>(tree.home_cur_wish_count) / tree.home_max_count : 0;
  m_root->FindComponent<Slider>("Slider_WishTreeLevel")->SetValue(part);
  Widgets::SetText(m_root, "Label_SliderValue", Str(tree.home_cur_wish_count, "/", tree.home_max_count));
  Widgets::SetText(m_root, "Label_WishTreeLevel", Lang(level, {tree.home_wish_lev}));
  Widgets::Show(m_root, "FXU_WishFllow", part > 0);
  Widgets::Show(m_root, "FXU_WishFull", part >= 1);
}

void WishTreeUI::SetBtn(bool isUsable, int text) {
  auto button = m_root->Find("Button_MyWish");
  LookUsable(button->Find("Sprite"), isUsable);
  Widgets::SetText(button, "Label", Lang(text));
}

void WishTreeUI::SetBtnState() {
  constexpr int rests = 3406, wishes = 3407, shakes = 3408, isTaken = 3409;
  // The states of the player's own tree come before the waiting time: a full tree can be shaken
  // even while the next wish is still waiting.
  if (m_isMyScene && m_isGetReward == WishTreeResult::IsHarvested) return SetBtn(false, isTaken);
  if (m_isMyScene && m_isGetReward == WishTreeResult::IsFull) return SetBtn(true, shakes);
  bool waits = m_untilWish.Left() > 0;
  // The resting text appears when wishes remain but time must pass. With none left the button is
  // grey and keeps the wishing text.
  SetBtn(!waits && HasWishes(), waits && HasWishes() ? rests : wishes);
}

// --- Countdowns.

void WishTreeUI::SetCountDown() {
  Restart(m_GetDownId, m_untilAnew.Left() > 0, {this, &WishTreeUI::CountDownFunc});
}
void WishTreeUI::CountDownFunc() {
  int left = m_untilAnew.Left();
  Widgets::SetText(m_root, "Label_GetSec", PubMethod::Span(left));
  if (left) return;
  Widgets::Show(m_root, "CountDown", false);
  // Nothing is left now, so this call stops the timer.
  SetCountDown();
}

void WishTreeUI::SetCountDownWish() {
  Restart(m_WishDownId, m_untilWish.Left() > 0, {this, &WishTreeUI::CountDownWishFunc});
}
void WishTreeUI::CountDownWishFunc() {
  constexpr int wishesAgain = 3410;
  if (m_untilWish.Left()) return;
  // Stops the timer here, since the countdown has reached zero.
  SetCountDownWish();
  if (m_isMyScene && m_isGetReward != WishTreeResult::TakesWishes) return;  // the button says something else
  SetBtn(true, wishesAgain);
}

// --- Wishing.

void WishTreeUI::OnClickMyWish() {
  constexpr int noneLeft = 3395, notNow = 3396, ownIsTaken = 3397, isFull = 3398, waits = 3399;
  auto own = game_client_->m_homeWishTreeInfo;
  if (!own) return;
  // Comes before the check for wishes, so a player who has used them all can still shake a full
  // tree.
  if (m_isMyScene && own->home_wish_stat == WishTreeResult::IsFull) return OnClickGetReward();
  if (!HasWishes()) return Toast(noneLeft);
  // The value 1 is answered with a message of its own instead of being read as a moment in time.
  if (own->player_wish_time == 1) return Toast(notNow);
  if (m_curIsGetReward) return Toast(m_isMyScene ? ownIsTaken : isFull);
  if (int left = m_untilWish.Left()) return Toast(Lang(waits, {PubMethod::Span(left)}));
  m_wish();
}

// --- Shaking.

void WishTreeUI::OnClickGetReward() {
  // Both counters start afresh, so nothing from an earlier shake is sent.
  m_shakeCount = 0;
  m_secondsLeft = ReadInt("GV_WishingShakeTimer");
  m_root->FindComponent<Slider>("Slider_ShakeCount")->SetValue(0);
  for (const char* part : {"ShakeGo", "Panel_Mask"}) Widgets::Show(m_root, part, true);
  Restart(m_timerId, true, {this, &WishTreeUI::SetSecFunc});
  m_listener = GameObject::Create("ShakeListener")->Add<ShakeListener>();
  m_listener->ShakeNotify = {this, &WishTreeUI::ShakeNotify};
  m_listener->StartListen(true);
}

void WishTreeUI::SetSecFunc() {
  // Lowered before it is shown: from 10 the first tick shows 9, and the tenth shows 0 and ends the
  // shaking.
  Widgets::SetText(m_root, "Label_SecCount", PubMethod::Span(--m_secondsLeft));
  if (m_secondsLeft <= 0) OverShake();
}

void WishTreeUI::ShakeNotify(bool isShake) {
  if (!isShake) return;
  // Takes the listener's total instead of adding up here; 15 of 30 fills half the slider.
  m_shakeCount = m_listener->ShakeCount();
  m_root->FindComponent<Slider>("Slider_ShakeCount")
      ->SetValue(static_cast<float>(m_shakeCount) / static_cast<float>(m_ShakeCountMax));
  Input::Vibrate();
  auto tree = World::FindActive("ShakenTree");
  // A swing under way is left to finish, so quick shakes don't restart it each time.
  if (tree && !tree->Get<TweenRotation>()->IsEnabled()) Tweener::PlayAll(tree);
}

void WishTreeUI::OverShake() {
  StopShaking();
  for (const char* part : {"ShakeGo", "Panel_Mask"}) Widgets::Show(m_root, part, false);
  // The count outlives the listener. 35 shakes with a limit of 30 send 30, and none at all sends
  // 0.
  VornCore::HandleGMCmd(Str("wishingTree ", std::min(m_shakeCount, m_ShakeCountMax)));
}

void WishTreeUI::StopShaking() {
  Restart(m_timerId, false, nullptr);
  // Destroy comes here too when nobody is shaking, and then there is no listener to end.
  if (!m_listener) return;
  m_listener->ShopListen();
  m_listener->Owner()->Destroy();
  m_listener = nullptr;
}
