/*
 * Draws a ladder of five recharge days with a great reward as its sixth step, and gives its one
 * button a meaning. Refresh reads the progress and the entries anew, then hands the day to
 * ShowStep and two flags to ShowButton. Click looks the steps up again by itself, so it acts on
 * the entries of the moment and not on those last drawn.
 */
#include "game/activities/returning/UIRegressPackBestPayScript.h"

#include "abi/ActivityRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr int steps = 5, page = 9, activity = 9;

// The entries as they are now: those by type may be older.
Ref<SBackflowData> StepOf(int step) {
  // The lookup by type serves for the guid alone, which then fetches the current entry. Null means
  // that the step isn't known; the callers test for it.
  auto known = getBackflowDataByType(ReturnNews::Ladder, page, static_cast<std::uint8_t>(step));
  return known ? getBackflowDataByGuid(known->guid_) : nullptr;
}

}  // namespace

UIRegressPackBestPayScript::UIRegressPackBestPayScript(Ref<GameObject> root, Callback<> recharge)
    : m_root(root),
      m_recharge(recharge),
      m_rewards(root->Find("RewardsParent")),
      m_great(root->Find("FinalParent")) {
  auto chests = root->Find("Boxs"), days = root->Find("Labels");
  for (int i = 0; i < steps; ++i) {
    m_chests.push_back(New<RewardChest>(chests->Child(i)));
    days->Child(i)->Get<Label>()->SetText(Str(Lang(2893), i + 1, Lang(2894)));  // "After", "days"
  }
  AddBtnMsg(root, "Button_Go", {this, [this](Ref<GameObject>) { Click(); }});
  Refresh();
}

void UIRegressPackBestPayScript::Refresh() {
  int days = game_client_->activity_type_progress.Find(activity);
  bool isDoneToday = game_client_->activity_type_done.Find(activity) > 0;
  for (int i = 0; i < steps; ++i) {
    auto step = StepOf(i + 1);
    int state = step ? int{step->state_} : RewardState::Open;
    m_chests[i]->SetState(state == RewardState::Taken     ? GiftState::Empty
                          : state == RewardState::Reached ? GiftState::Open
                                                          : GiftState::Close);
  }
  // The first day stands at the slider's start and the fifth at its end: 3 days give (3 - 1) / 4 =
  // 0.5.
  GetComponentByName<Slider>(m_root, "Slider_Progress")
      ->SetValue(days < 2 ? 0 : static_cast<float>(days - 1) / (steps - 1));
  // "Recharged on", "days: all done!", "Recharged on", "days so far"
  Widgets::SetText(m_root, "PayDayLabel",
                   days > steps ? Str(Lang(2900), days - 1, Lang(2901)) : Str(Lang(2904), days, Lang(2905)));
  // With 2 days counted, today's step is 2 if today's recharge is in, else 3. The cap of 5 below
  // keeps ShowStep off the great reward, step 6.
  int step = isDoneToday ? days : days + 1;
  auto great = StepOf(steps + 1);
  m_root->Find("Sprite_Complete")->SetActive(great && great->state_ == RewardState::Taken);
  if (great) m_great.Show(great->rewards_);
  auto last = StepOf(steps);
  bool isOver = last && last->state_ == RewardState::Taken;
  ShowStep(std::min(step, steps));
  m_root->Find("Label_Text")->SetActive(!isOver);
  ShowButton(isOver, isDoneToday);
}

// What today's recharge gives.
void UIRegressPackBestPayScript::ShowStep(int step) {
  auto today = StepOf(step);
  if (!today) return;
  int needed = today->need_value_ - today->complete_value_;
  Widgets::SetText(m_root, "Label_NeedPay", Str(needed));
  Widgets::SetText(m_root, "Label_HasPay", Str(today->complete_value_));
  m_root->Find("NeedPay")->SetActive(needed > 0);
  m_rewards.Show(today->rewards_);
}

void UIRegressPackBestPayScript::ShowButton(bool isOver, bool isDoneToday) {
  bool waits = false;
  // Runs to 6, so a great reward that is ready also turns the button into one for taking.
  for (int i = 1; i <= steps + 1; ++i) waits |= StepOf(i) && StepOf(i)->state_ == RewardState::Reached;
  auto button = m_root->Find("Button_Go");
  // "Take", "Taken", "Done today", "Recharge"
  Widgets::SetText(button, "Label", Lang(waits ? 2899 : isOver ? 200 : isDoneToday ? 2898 : 2896));
  SetUsable(button, waits || !(isOver || isDoneToday), waits ? "button2" : "button1");
}

void UIRegressPackBestPayScript::Click() {
  Text reached = "";
  for (int i = 1; i <= steps + 1; ++i) {
    auto step = StepOf(i);
    // Each guid brings its own leading space: 12 and 15 make a command that ends in "57 0 12 15",
    // so one press asks for all reached steps.
    if (step && step->state_ == RewardState::Reached) reached = Str(reached, " ", step->guid_);
  }
  if (reached.IsEmpty()) return m_recharge();
  VornCore::HandleGMCmd(Str("commerceAct_singleoperate 57 0", reached));
}
