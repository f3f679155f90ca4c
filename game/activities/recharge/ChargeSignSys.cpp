/*
 * Runs the window that rewards the number of days with a recharge in this month. Enter builds the
 * window and asks for the status; the list is filled once HandleChargeSignStatus has stored the
 * answer. Collecting sends a command, and HandleChargeSignRewardCmd marks the day as taken and
 * sorts the list anew. The states outlive the window, so CheckRedPoint works while it is closed.
 */
#include "game/activities/recharge/ChargeSignSys.h"

#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/RechargeRecords.h"
#include "engine/ui/Label.h"
#include "game/activities/common/EventPicture.h"
#include "game/activities/hub/GoFromWelfare.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/events/RechargeEvents.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr int longestMonth = 31;

// Tries each day number up to the longest month and leaves out those without a record. The result
// can thus be shorter than the month, or empty.
List<Ref<SChargeSignData>> GetStaticData() {
  auto rows = List<Ref<SChargeSignData>>::New();
  for (int day = 1; day <= longestMonth; ++day) {
    if (auto row = getSChargeSignData(getLocalDateTime().Month(), day)) rows.Add(row);
  }
  return rows;
}

}  // namespace

ChargeSignSys::ChargeSignSys() {
  On(ServerEvents::handleChargeSignStatusCmd, &ChargeSignSys::HandleChargeSignStatus);
  On(ServerEvents::handleChargeSignRewardCmd, &ChargeSignSys::HandleChargeSignRewardCmd);
}
void ChargeSignSys::Destroy() {
  Close();
  ServerListener::Destroy();
}

void ChargeSignSys::GetStatus() {
  VornCore::HandleGMCmd("chargeSignStatus");
}
void ChargeSignSys::GetReward(int days) {
  VornCore::HandleGMCmd(Str("chargeSignReward ", days));
}

bool ChargeSignSys::CheckRedPoint(Map<int, int> awardState) {
  if (!awardState) return false;
  for (auto [days, state] : awardState) {
    if (state == ChargeDay::Waits) return true;
  }
  return false;
}

// A second call while the window is open builds nothing but still asks for fresh states.
void ChargeSignSys::Enter() {
  if (!m_window) {
    m_window = PubMethod::OnScreen("ChargeSignSys/ChargeSignSysPanel");
    // The pool belongs to this window's grid, so it is replaced whenever the window is built
    // again.
    m_rows = {m_window->Find("Grid"), PubMethod::Template("ActivityMixSys/ActivityItem")};
    AddBtnMsg(m_window, "Button_Back", {this, [this](Ref<GameObject>) { Close(); }});
    SetAdPic();
  }
  GetStatus();
}
void ChargeSignSys::Close() {
  if (m_window) std::exchange(m_window, nullptr)->Destroy();
}

// Another picture on each day, as long as there are some.
void ChargeSignSys::SetAdPic() {
  auto rows = GetStaticData();
  // Without records there is no theme to name a picture, and the lookup below would have no row to
  // read.
  if (!rows.Count()) return;
  int day = getLocalDateTime().Day();
  Text theme = rows[day < rows.Count() ? day - 1 : 0]->theme_;
  ShowEventPicture(m_window->Find("Texture_AD"), Str(theme, ".mat"), Str("ChargeSignSys/", theme),
                   AssetType::AT_Material);
}

// What can be collected goes first, then what is still ahead, then the rest.
void ChargeSignSys::InitSignList() {
  auto rows = GetStaticData();
  // A count of days that the server didn't mention is still ahead; one that it did mention is
  // either waiting or taken.
  auto stateOf = [this](const Ref<SChargeSignData>& row) {
    using enum RewardState::Code;
    if (!m_award_state.Contains(row->sign_num_)) return Open;
    return m_award_state[row->sign_num_] == ChargeDay::Waits ? Reached : RewardState::Taken;
  };
  // Each state gets a block of 32 numbers, wider than the largest count of days, so blocks can't
  // overlap. A waiting reward for 5 days gets -32 + 5 = -27, an open one for 3 days gets 3, and a
  // taken one for 1 day gets 2 * 32 + 1 = 65. The sort goes upwards, so they appear in just that
  // order.
  auto key = [&](const Ref<SChargeSignData>& row) {
    auto state = stateOf(row);
    return (state == RewardState::Reached ? -1 : ToInt(state)) * (longestMonth + 1) + row->sign_num_;
  };
  rows.Sort([&](const Ref<SChargeSignData>& one, const Ref<SChargeSignData>& other) {
    return key(one) - key(other);
  });
  m_rows.Update(rows, [&](GoalRow& cell, const Ref<SChargeSignData>& row) {
    cell.Show(Lang(10376, {row->sign_num_}), row->getRewards());  // "Reward for {0} days"
    cell.SetState(stateOf(row), "", true);
    // Copies the number of days, because the handler runs long after the row reference has ended.
    cell.WhenCollected({this, [this, days = row->sign_num_] { GetReward(days); }});
    cell.WhenGoing({this, [this, systems = SystemsIn(row->jumpSys_)] { ClickChangeSys(systems); }});
  });
  Widgets::SetText(m_window, "Label_Time", Lang(10375, {m_sign_days}));  // "Recharged on {0} days of this..."
}

void ChargeSignSys::ClickChangeSys(const List<ELimitSystemType>& systems) {
  // Starts empty, so an empty list of systems counts as no refusal and closes the window.
  Text refusal = "";
  for (ELimitSystemType system : systems) {
    refusal = PubMethod::ChangeSysCheckOpen(system);
    if (refusal.IsEmpty()) break;
  }
  refusal.IsEmpty() ? Close() : Toast(refusal);
}

void ChargeSignSys::HandleChargeSignStatus(int open, int days, int, Map<int, int> states) {
  m_open = open != 0;
  m_sign_days = days;
  m_award_state = states;
  // The states are stored in any case; drawing needs an open window and a running activity.
  if (m_window && m_open) InitSignList();
}

void ChargeSignSys::HandleChargeSignRewardCmd(int days, int result, List<Ref<PlayerReward>> rewards) {
  if (result != ActivityResult::Done || !m_open) return;
  // Changes the local copy, so the row moves to the end and the red point can go out without
  // another status request.
  if (m_award_state) m_award_state.Set(days, ChargeDay::Taken);
  if (m_window) {
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
    InitSignList();
  }
}
