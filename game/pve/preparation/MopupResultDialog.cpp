/*
 * Plays back the result of a sweep command step by step. Show resets the state and starts a timer;
 * each RefreshShow adds one sweep to the list and sets the timer for the next, then come the
 * finishing note and any extra rewards. MopUpEnd unlocks the buttons and tells of a wanted item
 * before CheckLevelUp tells of a new level. The steps all read m_mopupReward, so Hide stops the
 * timer before it drops the reward.
 */
#include "game/pve/preparation/MopupResultDialog.h"

#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/guide/LeadLevelUpDialog.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/items/bag/GetSpecialItemDialog.h"
#include "game/native/config/PlayerData.h"
#include "game/pve/preparation/MopupResultDialogUI.h"
#include "game/pve/preparation/PrepareSys.h"
#include "game/ui/Say.h"
#include "game/ui/Windows.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

constexpr double firstDelay = 0.2, delayOfItem = 0.1, delayWhenSkipped = 0.03;

Ref<MopupResultData> Describe(const FieldReward& reward, Text title) {
  auto data = New<MopupResultData>();
  data->Title = title;
  data->ExpCount = PubMethod::Amount(reward.player_inc_exp_);
  // The reward holds the coin totals before and after, so the gain is their difference: 1200 after
  // 1000 gives 200.
  data->CoinCount = PubMethod::Amount(reward.new_coin_ - reward.old_coin_);
  // Merged before display, which also affects how many icons the box needs.
  data->rewardDataList = PubMethod::MergeItems(PubMethod::GetItemNormalDataList(reward.other_reward_));
  return data;
}

}  // namespace

void MopupResultDialog::Show(Ref<GameClient::MopUpReward> reward, bool isDouble, bool showContinueBtn,
                             int getItemId, int getItemCount, Callback<DialogEventType> callBack,
                             Callback<int> continueCall) {
  auto buttons = showContinueBtn ? MopupButtons::Continue : MopupButtons::None;
  Show(reward, isDouble, getItemId, getItemCount, buttons, "", "", callBack, continueCall);
}

void MopupResultDialog::Show(Ref<GameClient::MopUpReward> reward, bool isDouble, int getItemId,
                             int getItemCount, MopupButtons buttons, Text leftBtnName, Text rightBtnName,
                             Callback<DialogEventType> callBack, Callback<int> continueCall) {
  PubMethod::PlaySound(AudioType::Player_StarUp);
  // The window is reused between sweeps and built anew when there is none or its root is gone.
  if (!m_dialogUI || !m_dialogUI->GetRoot()) {
    m_dialogUI = New<MopupResultDialogUI>(Callback<DialogEventType>(this, &MopupResultDialog::OnUIEvent),
                                          Callback<>(this, &MopupResultDialog::OnContinue));
  }
  // Ends an earlier playback. It has to come before the assignments, because it clears
  // m_mopupReward and m_levelWaits.
  Hide();
  m_mopupReward = reward;
  this->m_isDouble = isDouble;
  m_getItemId = getItemId;
  m_getItemCount = getItemCount;
  m_callBack = callBack;
  m_continueCall = continueCall;
  m_showContinueBtn = buttons == MopupButtons::Continue;
  m_skip = false;
  m_curIndex = 0;
  m_dialogDataList = m_dialogDataList.New();
  m_dialogUI->SetNormalData(buttons, leftBtnName, rightBtnName);
  // The list is still empty here, which makes the window disable the boxes of the last playback.
  m_dialogUI->Show(m_dialogDataList, isDouble);
  bool isEmpty = !reward->other_reward_.Count();
  // Without sweeps no timer is started and MopUpEnd won't come, so closing must be possible from
  // the beginning.
  m_dialogUI->SetCloseBtn(isEmpty, m_showContinueBtn);
  if (!isEmpty) Next({this, &MopupResultDialog::RefreshShow}, firstDelay);
}

void MopupResultDialog::Hide() {
  m_timerId.Stop();
  m_mopupReward = nullptr;
  m_levelWaits = false;
  if (m_dialogUI) m_dialogUI->Enable(false);
}
// Whoever is called away doesn't see them all; a new level is told nevertheless.
void MopupResultDialog::Leave() {
  // A pending timer means that MopUpEnd hasn't been reached, and m_levelWaits that it has put the
  // level off. In both cases the level is told here, before Hide drops the reward it is read from.
  if (m_timerId || m_levelWaits) CheckLevelUp();
  Hide();
}
static const AtVisitEnd leave([] { MopupResultDialog::GetInstance()->Leave(); });

void MopupResultDialog::Destroy() {
  if (m_dialogUI) m_dialogUI->Destroy();
  m_dialogUI = nullptr;
}

// --- One after another.

void MopupResultDialog::Next(Callback<> step, double seconds) {
  m_timerId = TimerHelper::SetTimer(step, static_cast<float>(seconds));
}

void MopupResultDialog::Add(const Ref<MopupResultData>& data) {
  m_dialogDataList.Add(data);
  m_dialogUI->Show(m_dialogDataList, m_isDouble);
}

// Boxes with more items stay longer: three items give 0.2 + 3 * 0.1 = 0.5 seconds. Once the player
// skips, each step takes 0.03.
double MopupResultDialog::GetShowNextTime(const Ref<FieldReward>& reward) const {
  return m_skip ? delayWhenSkipped : firstDelay + delayOfItem * reward->other_reward_.Count();
}

void MopupResultDialog::RefreshShow() {
  auto sweeps = m_mopupReward->other_reward_;
  if (m_curIndex < sweeps.Count()) {
    // The index moves on before the title is made, so the first sweep is titled with 1.
    auto sweep = sweeps[m_curIndex++];
    Add(Describe(*sweep, Str(Lang(2448), m_curIndex, Lang(2449))));  // "Sweep", ""
    return Next({this, &MopupResultDialog::RefreshShow}, GetShowNextTime(sweep));
  }
  auto finish = New<MopupResultData>();
  finish->IsFinish = true;
  // The finishing note goes in before the extra rewards, which therefore stand below it.
  Add(finish);
  auto extra = m_mopupReward->last_exp_reward_;
  if (!extra) return MopUpEnd();
  Add(Describe(*extra, Lang(2447)));  // "Extra rewards"
  Next({this, &MopupResultDialog::MopUpEnd}, GetShowNextTime(extra));
  // Must follow the last Add, since the window's Show hides this line each time.
  m_dialogUI->ShowEventCountDesc(m_count);
}

// --- The end.

void MopupResultDialog::MopUpEnd() {
  m_dialogUI->SetCloseBtn(true, m_showContinueBtn);
  auto isWanted = [this](const Ref<PlayerReward>& reward) {
    return reward->reward_type_ == ERewardType_Item && reward->reward_id_ == m_getItemId;
  };
  auto hasWanted = [&](const Ref<FieldReward>& sweep) {
    return sweep->other_reward_.FindIndex(isWanted) >= 0;
  };
  // An id of 0 or less, such as the default -1, means nothing is wanted. The search covers the
  // sweeps and not the extra rewards.
  if (m_getItemId > 0 && m_mopupReward->other_reward_.FindIndex(hasWanted) >= 0) {
    Callback<> next = nullptr;  // a new level waits, as after a battle
    if (m_mopupReward->old_level_ != m_mopupReward->new_level_)
      next = {this, &MopupResultDialog::CheckLevelUp};
    // Set before the item dialog opens, so that Leave can still tell of the level if the player
    // goes away with that dialog open.
    m_levelWaits = static_cast<bool>(next);
    GetSpecialItemDialog::Show(GetSpecialItemDialog::GetDialogData(m_getItemId, m_getItemCount), next);
    // The item dialog got CheckLevelUp as its next step; going on here would tell of the level
    // twice.
    if (next) return;
  }
  CheckLevelUp();
}

void MopupResultDialog::CheckLevelUp() {
  m_levelWaits = false;
  int before = m_mopupReward->old_level_, now = m_mopupReward->new_level_;
  if (before == now) return;
  auto old = getPlayerExpData(before), reached = getPlayerExpData(now);
  // Both levels need their record, as the dialog compares their limits.
  if (!old || !reached) return;
  // The points before are reckoned back from the end: with 150 now and sweeps that changed them by
  // 30 and 20, the dialog starts from 100.
  float given = 0;  // with the levels: each sweep took some before
  for (const auto& sweep : m_mopupReward->other_reward_)
    given += sweep->new_play_point_ - sweep->old_play_point_;
  LeadLevelUpDialogData data = {.PreLeadLevel = before,
                                .CurLeadLevel = now,
                                .PrePower = TruncateToInt(m_mopupReward->new_play_point_ - given),
                                .CurPower = TruncateToInt(m_mopupReward->new_play_point_),
                                .PreHeroMaxLevel = old->card_level_max_,
                                .CurHeroMaxLevel = reached->card_level_max_,
                                .PreHpMax = old->play_point_max_,
                                .CurHpMax = reached->play_point_max_};
  // Closes and destroys the window whatever the answer is; the answer decides only about the
  // lobby.
  auto toLobby = [this](bool go) {
    Hide();
    Destroy();
    if (go) PubMethod::ToLobby(true);
  };
  LeadLevelUpDialog::ShowLeadLevelUpDialog(
      data, {this, [=, this] {
               // Both levels are captured as copies, since the reward may be gone by the time the
               // level dialog calls back.
               NewSysOpenDialog::CheckLevelNeedShow(before, now, {this, toLobby});
             }});
}

void MopupResultDialog::OnUIEvent(DialogEventType type) {
  if (type == DialogEventType::CenterBtn) {
    // The running timer keeps its delay; the shorter one applies from the next step on.
    m_skip = true;
  } else {
    Hide();
  }
  // Called after the window is hidden, so the listener may open something else. Skipping is
  // reported too.
  m_callBack(type);
}

void MopupResultDialog::OnContinue() {
  if (!m_continueCall) return;
  // Disabled without Hide, which leaves the reward and callbacks in place until the next Show.
  m_dialogUI->Enable(false);
  // Passes on the number that was asked for, not the number carried out: ten asked and cut to
  // three asks for ten again.
  m_continueCall(PrepareSys::m_Times);
}
