/*
 * Runs the window where awards for signing in after a recharge are collected. Requests leave as GM
 * commands and the answers return as the two server events bound in the constructor. Enter only
 * builds the window and asks for the status; the rows are filled once OnStatus has come. OnStatus
 * replaces m_award_state as a whole, OnReward changes one day in it, and both redraw through Show,
 * which needs m_window.
 */
#include "game/activities/ChargeSignSys.h"

#include "abi/CommonRecords.h"
#include "abi/RechargeRecords.h"
#include "engine/ui/Label.h"
#include "game/activities/welfare/GoalPage.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

Ref<ChargeSignSys> ChargeSignSys::GetInstance() {
  return TheOne<ChargeSignSys>();
}
ChargeSignSys::ChargeSignSys() {
  On(ServerEvents::handleChargeSignStatusCmd, &ChargeSignSys::OnStatus);
  On(ServerEvents::handleChargeSignRewardCmd, &ChargeSignSys::OnReward);
}
void ChargeSignSys::Destroy() {
  Close();
  ServerListener::Destroy();
}

void ChargeSignSys::GetStatus() {
  VornCore::HandleGMCmd("chargeSignStatus");
}

// One day in state Reached is enough. A map that is none, as before the first status, gives no red
// point.
bool ChargeSignSys::CheckRedPoint(Map<int, int> awardState) {
  if (!awardState) return false;
  for (auto [days, state] : awardState) {
    if (state == Reached) return true;
  }
  return false;
}

void ChargeSignSys::Enter() {
  // Built once and kept until Close; entering again only asks for the status anew.
  if (!m_window) {
    m_window = PubMethod::GetInstanceGObyPath("ChargeSignSys/ChargeSignSysPanel",
                                              VornCore::GetIntance()->GetUICameraGO());
    m_rows = {m_window->Find("Grid"), PubMethod::Template("ActivityMixSys/ActivityItem")};
    SetTexts(m_window, {{"Label_Title", 10373}, {"Label_Description", 10374}});
    AddBtnMsg(m_window, "Button_Back", {this, [this](Ref<GameObject>) { Close(); }});
  }
  GetStatus();
}
void ChargeSignSys::Close() {
  // m_window is emptied before Destroy runs, so a second Close does nothing.
  if (m_window) std::exchange(m_window, nullptr)->Destroy();
}

// What can be collected goes first, then what is still ahead, then the rest.
void ChargeSignSys::Show() {
  constexpr int longestMonth = 31;
  auto rows = List<Ref<SChargeSignData>>::New();
  // Tries 31 days whatever the month; days without a row in the table are left out.
  for (int day = 1; day <= longestMonth; ++day) {
    if (auto row = getSChargeSignData(getLocalDateTime().Month(), day)) rows.Add(row);
  }
  auto stateOf = [this](const Ref<SChargeSignData>& row) {
    using enum ActivityMixRewardState;
    // A day that the server did not list is still ahead; of those listed, all but Reached count as
    // received.
    if (!m_award_state.Contains(row->sign_num_)) return NotComplete;
    return m_award_state[row->sign_num_] == Reached ? Complete : Received;
  };
  auto key = [&](const Ref<SChargeSignData>& row) {
    auto state = stateOf(row);
    // Collectable rows get -1 in place of their state: day 5 gives -32 + 5 = -27 and day 31 gives
    // -1. The factor 32 lets the state outweigh the day as long as sign_num_ stays within 0 to 31.
    return (state == ActivityMixRewardState::Complete ? -1 : ToInt(state)) * (longestMonth + 1) +
           row->sign_num_;
  };
  rows.Sort([&](const Ref<SChargeSignData>& one, const Ref<SChargeSignData>& other) {
    return key(one) - key(other);
  });
  m_rows.Update(rows, [&](GoalRow& cell, const Ref<SChargeSignData>& row) {
    cell.Show(Lang(10376, {row->sign_num_}), row->getRewards());
    cell.SetState(stateOf(row), "", true);
    // The day is copied into the callback, because row is only a reference that ends with this
    // call.
    cell.WhenCollected(
        {this, [days = row->sign_num_] { VornCore::HandleGMCmd(Str("chargeSignReward ", days)); }});
    cell.WhenGoing({this, [this, systems = SystemsIn(row->jumpSys_)] {
                      Text refusal = "";
                      // Stops at the first system that opens. If all refuse, the last refusal is
                      // shown and the window stays.
                      for (ELimitSystemType system : systems) {
                        refusal = PubMethod::ChangeSysCheckOpen(system);
                        if (refusal.IsEmpty()) break;
                      }
                      refusal.IsEmpty() ? Close() : Toast(refusal);
                    }});
  });
  GetComponentByName<Label>(m_window, "Label_Time")->SetText(Lang(10375, {m_sign_days}));
}

void ChargeSignSys::OnStatus(int open, int days, int, Map<int, int> states) {
  m_open = open != 0;
  m_sign_days = days;
  m_award_state = states;
  // The window may have been closed between the request and this answer.
  if (m_window && m_open) Show();
}

void ChargeSignSys::OnReward(int days, int result, List<Ref<PlayerReward>> rewards) {
  if (result != 1 || !m_open) return;
  // Marked before Show, so that the row is already drawn as received without asking for the status
  // again.
  if (m_award_state) m_award_state.Set(days, Taken);
  if (m_window) {
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false, nullptr, "Plan1");
    Show();
  }
  // Sent even without a window, since red tips can be shown elsewhere.
  VornCore::GetIntance()->GetEventMgr()->SendEvent(
      New<GameEvent>(EventMainType::SystemMessageEvent, Text("ChargeSignRedTipRefresh")));
}
