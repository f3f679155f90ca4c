/*
 * Draws the quest screen with its rows and passes touches to an IDailyTaskCallBack. The screen
 * hands that pointer to each row in ShowRows, so the callback must outlive both. Touch handlers
 * here only report; tabs, hints, rows and the claim-all button change when the matching methods
 * are called.
 */
#include "game/activities/tasks/DailyTaskSysUI.h"

#include "abi/ItemEnums.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Table.h"
#include "engine/ui/Toggle.h"
#include "game/core/VornCore.h"
#include "game/ui/ItemNormalUI.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

// --- A row.

DailyTaskBoxUI::DailyTaskBoxUI(Ref<GameObject> box) : m_box(box) {
  // A row has two fixed places for rewards. Their icons are made once and refilled by each Show.
  for (const char* name : {"RewardInfo0", "RewardInfo1"}) {
    auto icon = New<ItemNormalUI>(box->Find(name));
    ShowTipsWhileHeld(icon, VornCore::GetIntance()->GetUICameraGO());
    m_rewards.Add(icon);
  }
  // The three handlers read m_callback and m_data when touched, so Show must have set both before.
  AddBtnMsg(box, {this, [this](Ref<GameObject>) { m_callback->OnTouch(); }});
  AddBtnMsg(box, "Btn_GetReward",
            {this, [this](Ref<GameObject>) { m_callback->OnGetReward(m_data->TaskId); }});
  AddBtnMsg(box, "Btn_GO", {this, [this](Ref<GameObject>) { m_callback->OnGoTo(m_data->TaskId); }});
  SetTexts(box->Find("Btn_GO"), {{"Label_GO", 510}});
  SetTexts(box->Find("Btn_GetReward"), {{"Label", 511}});
  SetTexts(box->Find("Sprite_Other"), {{"Label", 512}});
}
// Defined here, where ItemNormalUI is a complete type; the header only declares it.
DailyTaskBoxUI::~DailyTaskBoxUI() = default;

void DailyTaskBoxUI::SetText(const char* label, const Text& text) {
  GetComponentByName<Label>(m_box, label)->SetText(text);
}

void DailyTaskBoxUI::Show(Ref<DailyTaskBoxData> data, IDailyTaskCallBack* callback) {
  m_data = data;
  m_callback = callback;
  SetText("Label_TitleContent", data->TitleContent);
  SetText("Label_TaskContent", Str("[85d8ff]", data->TaskContent));
  SetText("Label_TaskCount", data->TaskCount);
  auto icon = GetComponentByName<Sprite>(m_box, "Sprite_TaskIcon");
  icon->SetAtlas(data->TaskAtlas);
  icon->SetSpriteName(data->TaskIcon);
  m_box->Find("Sprite_Other")->SetActive(false);
  m_box->Find("Sprite_MainTask")->SetActive(false);
  // In TimeNotSuit and Other neither button shows.
  m_box->Find("Btn_GetReward")->SetActive(data->TaskState == DailyTaskBoxState::CanGetReward);
  m_box->Find("Btn_GO")->SetActive(data->TaskState == DailyTaskBoxState::ChangeSys);
  // Reward i belongs to icon i. With activity points first and 500 of an item second, icon 0 is
  // hidden and icon 1 shows X500. A third reward has no icon and isn't shown.
  for (int i = 0; i < m_rewards.Count(); ++i) {
    auto reward = i < data->RewardList.Count() ? data->RewardList[i] : nullptr;
    bool shows = reward && reward->RewardType != GameClient::ERewardType_ActPoint;
    // Set before the loop goes on, so an icon left from a former quest disappears when the new one
    // has fewer rewards.
    m_rewards[i]->BoxGO()->SetActive(shows);
    if (!shows) continue;
    m_rewards[i]->Show(reward, Str("X", reward->ItemCount));
    m_rewards[i]->HideItemName();
  }
  // Runs after the icons are switched, so the table arranges those now visible. A box without this
  // table is skipped.
  if (auto table = GetComponentByName<Table>(m_box, "Table_Rewards")) table->Reposition();
}

// --- The screen.

DailyTaskSysUI::DailyTaskSysUI(IDailyTaskCallBack* callback)
    : m_callback(callback),
      m_root(PubMethod::GetInstanceGObyPath("DailyTaskSys/DailyTaskSys",
                                            VornCore::GetIntance()->GetUICameraGO())),
      m_rows(m_root->Find("Panel_TaskList"), PubMethod::Template("DailyTaskSys/DailyTaskBox")) {
  // The tab is copied into the handler, because it is needed long after bindTab has returned.
  auto bindTab = [this](const char* toggle, DailyTaskTab tab) {
    AddBtnMsg(m_root->Find(toggle), {this, [this, tab](Ref<GameObject>) { m_callback->OnTab(tab); }},
              Trigger::OnClick, AudioType::TabChange);
  };
  bindTab("Toggle_DailyTask", DailyTaskTab::TrunkAndBranch);
  bindTab("Toggle_Achievement", DailyTaskTab::Achievement);
  AddBtnMsg(m_root, "Button_Back", {this, [this](Ref<GameObject>) { m_callback->OnBack(); }});
  AddBtnMsg(m_root, "Btn_GetAll", {this, [this](Ref<GameObject>) { m_callback->OnGetAll(); }},
            Trigger::OnClick, AudioType::TabChange);
  SetTexts(m_root->Find("Btn_GetAll"), {{"Label_GO", 509}});
  // Stays hidden until the owner finds something to claim and calls this with true.
  EnbleGetAll(false);
}

// m_root is emptied first, so a second call does nothing. The other methods need m_root and must
// not follow.
void DailyTaskSysUI::Destroy() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

// Sets both toggles every time, with Sprite_Bg the opposite of the toggle. For Achievement,
// Toggle_DailyTask goes off and shows its Sprite_Bg, while Toggle_Achievement goes on and hides
// its own.
void DailyTaskSysUI::ShowTab(DailyTaskTab tab) {
  auto show = [this](const char* name, bool isOn) {
    auto toggle = m_root->Find(name);
    toggle->Get<Toggle>()->SetValue(isOn);
    toggle->Find("Sprite_Bg")->SetActive(!isOn);
  };
  show("Toggle_DailyTask", tab == DailyTaskTab::TrunkAndBranch);
  show("Toggle_Achievement", tab == DailyTaskTab::Achievement);
}

void DailyTaskSysUI::ShowHints(bool quests, bool achievements) {
  m_root->Find("Sprite_TaskHint")->SetActive(quests);
  m_root->Find("Sprite_AchievementHint")->SetActive(achievements);
}

// Gives each row its data and the callback together, which makes its buttons usable. An empty list
// shows Label_Nothing instead.
void DailyTaskSysUI::ShowRows(const List<Ref<DailyTaskBoxData>>& rows) {
  m_rows.Show(rows,
              [this](DailyTaskBoxUI& box, const Ref<DailyTaskBoxData>& row) { box.Show(row, m_callback); });
  m_root->Find("Label_Nothing")->SetActive(rows.Count() == 0);
}

// Valid only for the rows of the last ShowRows: with 3 rows, 0 to 2. Any other index, such as -1,
// gives null and leaves the list where it is.
Ref<GameObject> DailyTaskSysUI::BringIntoView(int index) {
  if (index < 0 || index >= m_rows.Count()) return nullptr;
  auto row = m_rows[index]->Object();
  m_root->Find("Panel_TaskList")->Get<ScrollView>()->ShowSpecialOne(row);
  return row;
}

void DailyTaskSysUI::EnbleGetAll(bool enable) {
  if (auto button = m_root->Find("Btn_GetAll")) button->SetActive(enable);
}
