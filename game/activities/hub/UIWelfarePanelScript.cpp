/*
 * Fills the hub's screen with buttons for the listed activities and changes the page when one is
 * clicked. show() takes its rows from ListedRows and then clicks the chosen button itself, so
 * opening and clicking share one path through buttonClick to the hub. Later, refreshBtn compares
 * the rows in m_rows with a fresh list, and either renews the red points or has show() run again.
 */
#include "game/activities/hub/UIWelfarePanelScript.h"

#include <algorithm>

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/Changes.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/ActivityData.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

Ref<WelfareSysManager> Hub() {
  return WelfareSysManager::GetInstance();
}

// Those without a key go first; of the others what began last, then by their keys.
int Compare(const Ref<SActivityIndexItem>& one, const Ref<SActivityIndexItem>& other) {
  auto key = [](const SActivityIndexItem& row) {
    auto activity = row.sort_type_ ? Hub()->activitySortMap.Find(row.activity_id_) : nullptr;
    // The begin is negated so that later ones sort first: 200 and 100 become -200 and -100. Rows
    // whose sort_type_ is 0 all get the key (false, 0, 0) and compare as equal.
    return std::tuple(row.sort_type_ != 0, activity ? -activity->activity_begin_time : 0, row.sort_type_);
  };
  return key(*one) < key(*other) ? -1 : key(*other) < key(*one);
}

List<Ref<SActivityIndexItem>> ListedRows() {
  auto rows = List<Ref<SActivityIndexItem>>::New();
  for (int id : getActivityIndexList()) {
    auto row = getActivityIndexDataByActivityID(id);
    if (row && IsListed(*row)) rows.Add(row);
  }
  rows.Sort(&Compare);
  return rows;
}

}  // namespace

bool IsListed(const SActivityIndexItem& row) {
  auto hub = Hub();
  const SUserPlayer& player = *game_client_->player_;
  // The map is tested before it is searched; while it isn't there, nothing is listed. Compare
  // relies on this, as it calls Find on the map without a test of its own.
  return row.activity_show_ && hub->activitySortMap && hub->activitySortMap.Contains(row.activity_id_) &&
         player.player_level_ >= row.level_limit_ && player.player_vip_level_ >= row.vip_limit_ &&
         hub->systemOpened(row.activity_type_);
}

// --- A button.

UIWelfareButtonItemScript::UIWelfareButtonItemScript(Ref<GameObject> button) : m_button(button) {}

void UIWelfareButtonItemScript::Show(Ref<SActivityIndexItem> row) {
  // Goes first, because ShowRedPoint below reads the type from data.
  data = row;
  Widgets::SetText(m_button, "Label_Name", row->title_);
  GetComponentByName<Sprite>(m_button, "Texture_Icon")->SetSpriteName(row->icon_);
  Text mark = Hub()->GetCornerMark(row->activity_id_);
  m_button->Find("Texture_CornerMark")->SetActive(!mark.IsEmpty());
  if (!mark.IsEmpty()) GetComponentByName<Sprite>(m_button, "Texture_CornerMark")->SetSpriteName(mark);
  ShowRedPoint();
}

// The chosen one can't be touched again.
void UIWelfareButtonItemScript::showEnabled(int type) {
  bool isChosen = data->activity_type_ == type;
  m_button->Get<Button>()->SetEnabled(!isChosen);
  m_button->Find("Sprite_Bg")->SetActive(isChosen);
}
void UIWelfareButtonItemScript::ShowRedPoint() {
  m_button->Find("Sprite_RedPoint")->SetActive(Hub()->systemhaveReward(data->activity_type_));
}

// --- The screen.

UIWelfarePanelScript::UIWelfarePanelScript()
    : m_root(PubMethod::OnScreen("WelfareSys/WelfareSysPanel")),
      m_buttons(m_root->Find("Scroll_Buttons"), PubMethod::Template("WelfareSys/WelfareButton")) {
  AddBtnMsg(m_root, "Button_Back", {this, [](Ref<GameObject>) {
                                      VornCore::LeaveCheckSys(ELimitSystemType_Welfare);
                                      Hub()->hide();
                                    }});
}

void UIWelfarePanelScript::show(int type) {
  m_rows = ListedRows();
  m_buttons.Show(m_rows);
  for (int i = 0; i < m_buttons.Count(); ++i) {
    auto button = m_buttons[i];
    ChangeBtnMsg(button->Object(), {this, [this, button](Ref<GameObject>) { buttonClick(button); }},
                 Trigger::OnClick, AudioType::TabChange);
  }
  m_root->Find("Label_Nothing")->SetActive(!m_buttons.Count());
  // A type that isn't found gives an index below 0, which max turns into 0. So the default of -1
  // and an activity that has gone both lead to the first button.
  int chosen = std::max(m_rows.FindIndex([=](auto& row) { return row->activity_type_ == type; }), 0);
  if (m_buttons.Count()) {
    buttonClick(m_buttons[chosen]);
    m_root->Find("Scroll_Buttons")->Get<ScrollView>()->ShowSpecialOne(m_buttons[chosen]->Object());
  }
  Follow(m_root, {this, &UIWelfarePanelScript::refreshBtn});
}

std::function<void()> UIWelfarePanelScript::Place() const {
  // Scroll and page are read now and kept by value. The function may run when this panel is gone,
  // so it goes through Hub() and doesn't capture this.
  float scrolled = m_root->FindComponent<ScrollView>("Scroll_Buttons")->GetDragAmount().y;
  return [page = Hub()->GetCurShowRightSysType(), scrolled] {
    Hub()->show(page);
    // Comes after show, since the panel's own show scrolls to the chosen button and would undo it.
    Hub()->Panel()->m_root->FindComponent<ScrollView>("Scroll_Buttons")->SetDragAmount(0, scrolled);
  };
}

void UIWelfarePanelScript::destroy() {
  // m_root is emptied before Destroy runs, so whatever that sets off already finds IsThere()
  // false, and a second call does nothing.
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void UIWelfarePanelScript::buttonClick(Ref<UIWelfareButtonItemScript> button) {
  // Read at the click and not when the handler was bound, so a button that was given another row
  // opens what it now shows.
  int type = button->data->activity_type_;
  Hub()->showRightSystem(type);
  showBtnEnabled(type);
  button->ShowRedPoint();  // some pages only want to be seen
  Changes::Tell();
}

// Another day brings other activities, whose states come one by one.
void UIWelfarePanelScript::refreshBtn() {
  auto idsOf = [](const List<Ref<SActivityIndexItem>>& rows) {
    std::vector<int> ids;
    for (const auto& row : rows) ids.push_back(row->activity_id_);
    return ids;
  };
  // The order counts too: 3, 5 against 5, 3 is a difference. show() stores the new rows, which
  // makes the lists equal again.
  if (idsOf(ListedRows()) != idsOf(m_rows)) {
    constexpr float soon = 0.001f;  // its page asks the server
    // show() calls Changes::Tell through buttonClick and Follow at its end, so it is left to a
    // timer and doesn't run inside this call.
    TimerHelper::SetTimer({this, [this] { show(Hub()->GetCurShowRightSysType()); }}, soon);
    return;
  }
  for (int i = 0; i < m_buttons.Count(); ++i) m_buttons[i]->ShowRedPoint();
}
void UIWelfarePanelScript::showBtnEnabled(int type) {
  for (int i = 0; i < m_buttons.Count(); ++i) m_buttons[i]->showEnabled(type);
}
