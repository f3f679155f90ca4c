/*
 * Draws the chat's strip, its open window and the choice of channels for the strip, and passes
 * touches on to ChatDialogMgr, which decides what they mean. Lines arrive through ShowChatInfo, go
 * into m_history and are then placed by the table; scrolling hangs on onReposition, because it
 * needs the lines in their places. The settings window alone writes saved settings itself, and
 * tells ChatDialogMgr afterwards so that the strip can be filled again.
 */
#include "game/social/chat/ChatDialogUI.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Table.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TweenPosition.h"
#include "game/config/PreserveSetting.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

namespace {

const Theme::Names dialogNames{{"chat_button_2", "tab1_2"}, {"chat_button_3", "tab1_1"}};

// Goes back to the start first, and then to the end only if the list should move, so a list that
// fits stays at its start.
void ScrollToEnd(const Ref<ScrollView>& list) {
  list->ResetPosition();
  if (list->ShouldMove()) list->SetDragAmount(0, 1);
}

// A switched-off channel takes no writing either, as ShowInChannel would hide the player's own
// line there.
bool MayWriteIn(EChatType channel) {
  return channel != EChatType_System && channel != EChatType_Team && ChatDialogMgr::IsSwitchedOn(channel);
}

}  // namespace

// --- The strip.

ChatDialogMiniUI::ChatDialogMiniUI(Back<ChatDialogMgr> callback) : UIBase("ChatDialog/ChatDialogMini") {
  m_list = m_root->Find("Panel_ChatInfo");
  m_table = m_list->First<Table>();
  m_history = {m_table->Owner(), callback};
  ShowFriend(false);
  AddBtnMsg(m_root, "Sprite_Bg", {this, [callback] { callback->OnShowPlus(); }});
  AddBtnMsg(m_root, "Btn_Setting", {this, [callback] { callback->OnSetting(); }});
  AddBtnMsg(m_root, "Btn_Friend", {this, [callback] { callback->OnFriend(); }});
}

// It grows upwards.
void ChatDialogMiniUI::AdjuestSize(float height) {
  auto panel = m_list->Get<Panel>();
  Vec2 size = panel->GetClipSize();
  auto ground = GetComponentByName<Sprite>(m_root, "Sprite_Bg");
  // Taken before the ground is resized, as all else moves by the difference. From 100 to 160 it is
  // 60: the clip gets 60 taller and its list moves up by half, 30, while the friend button moves
  // by the full 60. The same height again gives 0 and moves nothing.
  float grown = height - ground->GetHeight();
  ground->SetHeight(static_cast<int>(height));
  panel->SetClipSize({size.x, size.y + grown});
  m_list->SetLocalPosition(m_list->LocalPosition() + Vec3{0, grown / 2, 0});
  Ref<GameObject> friends = m_root->Find("Btn_Friend");
  friends->SetLocalPosition(friends->LocalPosition() + Vec3{0, grown, 0});
}

void ChatDialogMiniUI::ShowChatInfo(const List<Ref<ChatInfoData>>& infos) {
  Enable(true);
  Widgets::Show(m_root, "Label_Advice", !infos.Count());
  m_history.Show(infos);
  m_table->onReposition = {this, &ChatDialogMiniUI::ScrollToNewest};
  // This only asks for the layout; ScrollToNewest runs from onReposition once the lines are
  // placed.
  m_table->RepositionSoon();
}

// As many of them as are seen whole; of a long one, its beginning.
void ChatDialogMiniUI::ScrollToNewest() {
  auto list = m_list->Get<ScrollView>();
  ScrollToEnd(list);
  // Starting first at top means that an empty table moves nothing.
  float top = list->GetPanel()->GetClipRegion().Top(), first = top;
  for (const Ref<GameObject>& line : m_table->GetChildList()) {
    // Looks for the first line whose upper edge is inside the view, with 1 unit of tolerance. With
    // top at 50 and edges at 90, 62 and 38, it stops at 38 and the list moves by 12, which brings
    // that line to the top. If a single long line has its edge at 80, none fits and the move is
    // -30, to its beginning.
    first = Widget::BoundsOf(line, m_list).max.y;
    if (first <= top + 1) break;
  }
  if (list->ShouldMove()) list->MoveRelative({0, top - first});
}

// --- The window.

ChatDialogPlusUI::ChatDialogPlusUI(Back<ChatDialogMgr> callback)
    : UIBase("ChatDialog/ChatDialogPlus"), m_callback(callback) {
  m_content = GetComponentByName<ScrollView>(m_root, "Panel_ChatContent");
  m_table = m_content->Owner()->First<Table>();
  // Each layout ends at the newest line, which is why ChatDialogMgr does not refill the list while
  // it is locked.
  m_table->onReposition = {this, [this] { ScrollToEnd(m_content); }};
  m_history = {m_table->Owner(), callback};
  m_input = GetComponentByName<TextInput>(m_root, "Input_Content");
  auto on = [&](const char* button, void (ChatDialogMgr::*call)(), Trigger trigger = Trigger::OnClick) {
    // The callback and the method are copied into the inner function, since it is called long
    // after this constructor and its locals are gone.
    AddBtnMsg(m_root, button, {this, [callback, call] { (callback.Get().Get()->*call)(); }}, trigger);
  };
  on("Btn_Voice", &ChatDialogMgr::OnVoice);
  on("Btn_Face", &ChatDialogMgr::OnFace);
  on("Btn_LockScreen", &ChatDialogMgr::OnLockScreen);
  on("Btn_ClosePlus", &ChatDialogMgr::OnClosePlus);
  on("Btn_Unread", &ChatDialogMgr::OnUnRead);
  on("Btn_Keyboard", &ChatDialogMgr::OnKeyBoard);
  on("Btn_Record", &ChatDialogMgr::OnPressRecord, Trigger::OnPress);
  on("Btn_Record", &ChatDialogMgr::OnReleaseRecord, Trigger::OnRelease);
  // Shared by the button and the input's own submit, so both send the same text by the same way.
  Callback<> submit{this, [this] { m_callback->OnSubmit(m_input->GetValue()); }};
  AddBtnMsg(m_root, "Btn_Submit", {this, submit});
  m_input->submits = submit;
  m_input->taps = {this, [callback] { callback->OnInput(); }};
  m_content->dragStarts = {this, [callback] { callback->OnDragStarted(); }};
  m_root->Find("Btn_Face")->SetActive(false);
  ShowVoiceRecord(false);
}

// Adds to the buttons already there, so it is meant to run once for a window, as ShowPlus does
// right after making one.
void ChatDialogPlusUI::InitChannelBtns(const std::vector<ChatChannelData>& channels) {
  Ref<GameObject> list = m_root->Find("Panel_Channels");
  for (const auto& [channel, name] : channels) {
    auto button = PubMethod::GetInstanceGObyPath("ChatDialog/ChatChannelBtn", list);
    button->SetName(Str("Channel_", ToInt(channel)));
    Widgets::SetText(button, "Label", name);
    // The channel is copied under its own name because the binding belongs to the loop, while the
    // button keeps the function.
    AddBtnMsg(button, {this, [this, channel = channel] { m_callback->OnChannel(channel); }}, Trigger::OnClick,
              AudioType::TabChange);
    m_channels.push_back({channel, button});
  }
  list->Get<Layout>()->Reposition();
}

void ChatDialogPlusUI::SelectChannelBtn(EChatType channel) {
  for (auto& [its, button] : m_channels) {
    button->Get<Sprite>()->SetSpriteName(its == channel ? "chat_button_3" : "chat_button_2");
  }
  // A draft is not carried over, so words meant for one channel can't be sent to another by
  // mistake.
  ClearInput();
}

void ChatDialogPlusUI::ShowChatInfo(EChatType channel, const List<Ref<ChatInfoData>>& infos) {
  Enable(true);
  // Compares with the channel shown before, so a refresh within the same channel skips the buttons
  // and keeps what the player is typing.
  if (std::exchange(m_channel, channel) != channel) SelectChannelBtn(channel);
  m_root->Find("Top_CannotTalk")->SetActive(!MayWriteIn(channel));
  m_root->Find("Top_CanTalk")->SetActive(MayWriteIn(channel));
  // At most one of the two labels shows: a switched-off channel says so, and silence is told only
  // of one that is on and empty.
  bool isOn = ChatDialogMgr::IsSwitchedOn(channel);
  Widgets::Show(m_root, "Label_Silence", isOn && !infos.Count());
  Widgets::Show(m_root, "Label_SwitchedOff", !isOn);
  m_history.Show(infos);
  m_table->RepositionSoon();
}

void ChatDialogPlusUI::ShowUnReadBtn(Text text) {
  m_root->Find("Btn_Unread")->SetActive(!text.IsEmpty());
  Widgets::SetText(m_root, "Label_Unread", text);
}

void ChatDialogPlusUI::LockScreen(bool lock) {
  auto knob = GetComponentByName<TweenPosition>(m_root, "Sprite_Block");
  // The knob is put straight at an end of its tween, without playing the movement.
  knob->Owner()->SetLocalPosition(lock ? knob->GetTo() : knob->GetFrom());
  m_root->Find("Sprite_Locked")->SetActive(lock);
}

// Nobody can be heard in this client, so there is no way to the recording.
void ChatDialogPlusUI::ShowVoiceRecord(bool show) {
  m_root->Find("Btn_Voice")->SetActive(false);
  for (const char* part : {"Input_Content", "Btn_Submit"}) m_root->Find(part)->SetActive(!show);
  for (const char* part : {"Btn_Keyboard", "Btn_Record"}) m_root->Find(part)->SetActive(show);
}

void ChatDialogPlusUI::ClearInput() {
  m_input->SetValue("");
}
void ChatDialogPlusUI::LeaveInput() {
  m_input->SetFocused(false);
}

// --- The channels of the strip.

ChatDialogSettingUI::ChatDialogSettingUI(Back<ChatDialogMgr> callback,
                                         const std::vector<ChatChannelData>& channels)
    : UIBase("ChatDialog/ChatDialogSetting"), m_callback(callback) {
  AddBtnMsg(m_root, "Btn_Confirm", {this, [this] { OnChannelSetting(); }});
  // Closing saves nothing; the toggles are set back by SetData when the window is opened again.
  AddBtnMsg(m_root, "Btn_Close", {this, [this] { Enable(false); }});
  Ref<GameObject> list = m_root->Find("Panel_Channels");
  for (const auto& [channel, name] : channels) {
    auto entry = PubMethod::GetInstanceGObyPath("ChatDialog/ChatChannelInSetting", list);
    Widgets::SetText(entry, "Label", name);
    m_entries.push_back({channel, entry->Get<Toggle>()});
  }
  list->Get<Layout>()->Reposition();
}

// In the order of the channels.
void ChatDialogSettingUI::SetData() {
  auto settings = PreserveSetting::GetInstance();
  // Matched to m_entries by index: 0 is system, 1 world and 2 family. The window must have been
  // built with at least these three, in this order.
  const bool saved[] = {settings->SecondSystemChatOpen, settings->SecondWorldChatOpen,
                        settings->SecondFamilyChatOpen};
  Enable(true);
  for (std::size_t i = 0; i < std::size(saved); ++i) m_entries[i].toggle->SetValue(saved[i]);
}

void ChatDialogSettingUI::OnChannelSetting() {
  auto chosen = List<EChatType>::New();
  for (auto& [channel, toggle] : m_entries) {
    if (toggle->GetValue()) chosen.Add(channel);
  }
  // Leaves before anything is written, so the saved choice stays and the window remains open for
  // another try.
  if (!chosen.Count()) return Toast(448);  // "Choose one at least"
  auto settings = PreserveSetting::GetInstance();
  settings->SecondWorldChatOpen = chosen.Contains(EChatType_World);
  settings->SecondSystemChatOpen = chosen.Contains(EChatType_System);
  settings->SecondFamilyChatOpen = chosen.Contains(EChatType_Family);
  // Comes after the saving, since the refresh of the strip reads these settings to choose its
  // lines.
  m_callback->OnChannelSetting();
  Enable(false);
}
