/*
 * Builds the quest screen and its rows, and reports each touch through one callback without acting
 * on it. DailyTaskSys passes that callback in; the screen hands it on to every row, and a row adds
 * the id of its quest. What is shown comes entirely from outside: ShowHaveTaskBox for rows and
 * hints, ShowTab for the tabs, EnbleGetAll for the button. BringIntoView works on the rows last
 * shown.
 */
#include "game/activities/quests/DailyTaskSysUI.h"

#include "abi/ItemEnums.h"
#include "engine/ui/Label.h"
#include "engine/ui/Table.h"
#include "engine/ui/Toggle.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;
using Event = DailyTaskSysEventType;

// --- A row.

DailyTaskBoxUI::DailyTaskBoxUI(Ref<GameObject> box) : m_box(box) {
  // The box has two places for rewards, so a third and later reward isn't shown.
  for (const char* name : {"RewardInfo0", "RewardInfo1"}) {
    auto icon = New<ItemNormalUI>(box->Find(name));
    ShowTipsWhileHeld(icon);
    m_rewards.Add(icon);
  }
  // The handlers are bound once but read m_data and m_uiEventCall at the click, so a box given new
  // data reports its new quest. SetData must have run before a click can arrive.
  AddBtnMsg(box, {this, [this](Ref<GameObject>) { m_uiEventCall(Event::TaskDetail, m_data->TaskId); }});
  AddBtnMsg(box, "Btn_GetReward",
            {this, [this](Ref<GameObject>) { m_uiEventCall(Event::GetRewardClick, m_data->TaskId); }});
  AddBtnMsg(box, "Btn_GO",
            {this, [this](Ref<GameObject>) { m_uiEventCall(Event::GoFinishTaskClick, m_data->TaskId); }});
}

void DailyTaskBoxUI::SetData(Ref<DailyTaskBoxData> data, DailyTaskEventCall uiEventCall) {
  m_data = data;
  m_uiEventCall = uiEventCall;
  Widgets::SetText(m_box, "Label_TitleContent", data->TitleContent);
  Widgets::SetText(m_box, "Label_TaskContent", Str("[85d8ff]", data->TaskContent));
  Widgets::SetText(m_box, "Label_TaskCount", data->TaskCount);
  Widgets::SetSprite(m_box, "Sprite_TaskIcon", data->TaskIcon, data->TaskAtlas);
  // Both badges stay hidden whatever IsMain says; the flag only affects the sorting.
  m_box->Find("Sprite_Other")->SetActive(false);
  m_box->Find("Sprite_MainTask")->SetActive(false);
  // At most one of the two buttons shows. TimeNotSuit and Other leave the row with neither.
  m_box->Find("Btn_GetReward")->SetActive(data->TaskState == EDailyBoxState::CanGetReward);
  m_box->Find("Btn_GO")->SetActive(data->TaskState == EDailyBoxState::ChangeSys);
  for (int i = 0; i < m_rewards.Count(); ++i) {
    auto reward = i < data->RewardList.Count() ? data->RewardList[i] : nullptr;
    // Action points are hidden, but keep their place: for action points, coins and an item, the
    // first icon is off, the second shows the coins and the item is left out.
    bool shows = reward && reward->RewardType != GameClient::ERewardType_ActPoint;
    m_rewards[i]->BoxGO()->SetActive(shows);
    if (!shows) continue;
    m_rewards[i]->Show(reward, Str("X", reward->ItemCount));
    m_rewards[i]->HideItemName();
  }
  // Done last, so that the table is laid out after the icons have been switched on or off.
  if (auto table = GetComponentByName<Table>(m_box, "Table_Rewards")) table->Reposition();
}

// --- The screen.

DailyTaskSysUI::DailyTaskSysUI(DailyTaskEventCall uiEventCall)
    : m_uiEventCall(uiEventCall),
      m_root(PubMethod::OnScreen("DailyTaskSys/DailyTaskSys")),
      m_rows(m_root->Find("Panel_TaskList"), PubMethod::Template("DailyTaskSys/DailyTaskBox")) {
  auto bind = [this](const char* button, Event event, AudioType sound) {
    // These buttons belong to no quest, so 0 goes in place of an id.
    AddBtnMsg(m_root->Find(button), {this, [this, event](Ref<GameObject>) { m_uiEventCall(event, 0); }},
              Trigger::OnClick, sound);
  };
  bind("Button_Back", Event::Back, AudioType::BtnClick);
  bind("Toggle_DailyTask", Event::DailyTaskClick, AudioType::TabChange);
  bind("Toggle_Achievement", Event::AchievementClick, AudioType::TabChange);
  bind("Btn_GetAll", Event::GetAll, AudioType::TabChange);
  // Hidden until the first fill knows whether there is anything to take.
  EnbleGetAll(false);
}

void DailyTaskSysUI::Destroy() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void DailyTaskSysUI::ShowTab(DailyTaskSysType tab) {
  auto show = [this](const char* name, bool isOn) {
    auto toggle = m_root->Find(name);
    toggle->Get<Toggle>()->SetValue(isOn);
    // This background marks the tab that is not chosen.
    toggle->Find("Sprite_Bg")->SetActive(!isOn);
  };
  show("Toggle_DailyTask", tab == DailyTaskSysType::TrunkAndBranch);
  show("Toggle_Achievement", tab == DailyTaskSysType::Achievement);
}

void DailyTaskSysUI::ShowHaveTaskBox(const List<Ref<DailyTaskBoxData>>& boxDataList, bool haveFinishTask,
                                     bool haveFinishAchievement) {
  m_root->Find("Sprite_TaskHint")->SetActive(haveFinishTask);
  m_root->Find("Sprite_AchievementHint")->SetActive(haveFinishAchievement);
  m_rows.Show(boxDataList, [this](DailyTaskBoxUI& box, const Ref<DailyTaskBoxData>& data) {
    box.SetData(data, m_uiEventCall);
  });
  m_root->Find("Label_Nothing")->SetActive(boxDataList.Count() == 0);
}

Ref<GameObject> DailyTaskSysUI::BringIntoView(int index) {
  // A search that found nothing may pass -1 here and gets null back.
  if (index < 0 || index >= m_rows.Count()) return nullptr;
  auto row = m_rows[index]->Object();
  m_root->Find("Panel_TaskList")->Get<ScrollView>()->ShowSpecialOne(row);
  return row;
}

void DailyTaskSysUI::EnbleGetAll(bool enable) {
  if (auto button = m_root->Find("Btn_GetAll")) button->SetActive(enable);
}
