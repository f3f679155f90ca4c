/*
 * Draws the friends' screen from its prefab and turns touches into callbacks, which the owner
 * fills in before the first rows are shown. Show switches the parts of the screen on and off and
 * has to come before ShowConversation, which may put the "no messages" picture back. The right
 * side is one table, used in turn for a conversation and for notices, and both clear it before
 * they fill it. m_notices remembers which notices stand there, so that showing the same ones again
 * costs nothing.
 */
#include "game/social/friends/FriendSystemMainUi.h"

#include "abi/PlayerRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Table.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/social/chat/BubbleText.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ClickUrlInLabel.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

namespace {

// TabToggle uses the number of a FriendTab as the index here, so the order must be that of the
// enum: LatestContacts is 0, Friends is 1.
constexpr std::pair<FriendTab, const char*> tabs[] = {{FriendTab::LatestContacts, "LatestContractsButton"},
                                                      {FriendTab::Friends, "FriendsButton"}};

// The day only when it isn't today.
Text FormatMessageTime(std::int64_t time) {
  // Compared with the start of the server's day: at 00:10 a message from 23:50 gets its date too,
  // one from 00:05 just the time.
  DateTime date = GameClient::getDateTime(static_cast<double>(time));
  return date.ToText(date < GameClient::server_time().Date() ? "MM-dd HH:mm" : "HH:mm");
}

}  // namespace

FriendSystemMainUi::FriendSystemMainUi() : UIBase("NewFriendSystem/FriendSystemMainUI") {
  Ref<GameObject> people = m_root->Find("PeopleList");
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  m_people = {people, resources->GetResourceByPath<GameObject>("NewFriendSystem/PlayerListItem")};
  // The applications' row belongs to the prefab and isn't one of the pool's rows, so ShowPeople
  // leaves it alone.
  m_applications = people->Find("SystemItem");
  m_applications->Get<Toggle>()->changes = {this, [this] {
                                              // The toggle reports being turned off as well, and
                                              // that must not choose anything. No person stands
                                              // for the applications.
                                              if (m_applications->Get<Toggle>()->GetValue())
                                                OnChoose(nullptr);
                                            }};
  m_messages = GetComponentByName<Table>(m_root, "Table");
  m_messageList = GetComponentByName<ScrollView>(m_root, "MessageList");
  m_input = GetComponentByName<TextInput>(m_root, "InputField");
  m_input->submits = {this, &FriendSystemMainUi::Send};
  On("SendMessageButton", {this, &FriendSystemMainUi::Send});
  for (auto [tab, name] : tabs) {
    // The capture gives each toggle its own copy of the tab. A change of tab turns one toggle off
    // and another on, and just the one turned on may report, else the old tab would be reported
    // too.
    auto switched = [this, tab = tab] {
      if (TabToggle(tab)->GetValue()) OnSwitchTab(tab);
    };
    TabToggle(tab)->changes = {this, switched};
  }
}

void FriendSystemMainUi::On(const char* button, Callback<> click) {
  AddBtnMsg(m_root, button, {this, [click] { click(); }});
}

void FriendSystemMainUi::ClearInput() {
  m_input->SetValue("");
}

void FriendSystemMainUi::Send() {
  // Read before the field is emptied. The field is cleared whatever happens next, so a text the
  // owner turns down doesn't come back either.
  Text text = m_input->GetValue();
  m_input->SetValue("");
  text.IsEmpty() ? Toast(10269) : OnSendText(text);  // "Please write something"
}

// --- Parts of the screen.

Ref<Toggle> FriendSystemMainUi::TabToggle(FriendTab tab) const {
  return GetComponentByName<Toggle>(m_root, tabs[static_cast<int>(tab)].second);
}
void FriendSystemMainUi::ShowTab(FriendTab tab) {
  TabToggle(tab)->SetValue(true);
}
void FriendSystemMainUi::ShowDot(FriendTab tab, bool show) {
  TabToggle(tab)->Owner()->Find("RedDot")->SetActive(show);
}

void FriendSystemMainUi::ScrollPeopleToStart() {
  GetComponentByName<ScrollView>(m_root, "PeopleList")->ResetPosition();
}

void FriendSystemMainUi::Show(const View& view) {
  // With neither a chat nor the applications, "Girl", "NoTargetDialog" and "NoChat" are on. With
  // applications and nothing among them it is "Girl", "NoApplication" and "NoChat", and the two
  // buttons for all stay hidden. "NoMessages" is off in every view, as ShowConversation decides on
  // it afterwards; a Show that came later would hide it again.
  bool isFriends = view.tab == FriendTab::Friends, isNobodyChosen = !view.chat && !view.applications;
  bool isAsked = view.applications && !view.nothing;
  const std::pair<const char*, bool> parts[] = {{"friendCount", isFriends},
                                                {"SendAllButton", isFriends},
                                                {"ReceiveAllButton", isFriends},
                                                {"Girl", isNobodyChosen || view.nothing},
                                                {"NoTargetDialog", isNobodyChosen},
                                                {"NoApplication", view.nothing},
                                                {"NoMessages", false},
                                                {"WriteMessage", view.chat},
                                                {"NoChat", !view.chat},
                                                {"AddStrangerAsFriendButton", view.chat && view.stranger},
                                                {"btn_ignoreAll", isAsked},
                                                {"btn_agreeAll", isAsked}};
  for (auto [name, show] : parts) m_root->Find(name)->SetActive(show);
}

void FriendSystemMainUi::ShowGifts(bool canSend, bool canReceive) {
  LookUsable(m_root->Find("SendAllButton"), canSend);
  LookUsable(m_root->Find("ReceiveAllButton"), canReceive, "button2");
}

void FriendSystemMainUi::ShowWaysOfReturning(bool shop, bool friendsAway) {
  m_root->Find("btn_BackflowShop")->SetActive(shop);
  m_root->Find("btn_CBFriends")->SetActive(friendsAway);
}

void FriendSystemMainUi::SetFriendCount(int count, int most) {
  // Asks the toggle, not a View, so the toggle must already stand on the right tab when this is
  // called.
  m_root->Find("Empty_Friends")->SetActive(!count && TabToggle(FriendTab::Friends)->GetValue());
  Widgets::SetText(m_root, "friendCount", PubMethod::ASlashB(count, most));
}

// --- People.

void FriendSystemMainUi::ShowPeople(const List<Person>& people, FriendTab tab, std::int64_t chosen,
                                    const List<std::int64_t>& unread) {
  // The pool's rows may have shown somebody else before, so everything in a row is set anew. The
  // row is handed the callbacks as they are now: what the owner assigns later reaches it at the
  // next ShowPeople.
  m_people.Update(people, [&](PlayerListItem& row, const Person& person) {
    std::int64_t player = person->friend_db_id_;
    row.Show(person, tab == FriendTab::Friends, player == chosen, unread.Contains(player));
    row.OnChoose = OnChoose;
    row.OnDetail = OnDetail;
    row.OnSendStamina = OnSendStamina;
    row.OnReceiveStamina = OnReceiveStamina;
  });
}

void FriendSystemMainUi::ShowApplicationsRow(bool show, bool isChosen, bool hasUnseen) {
  m_applications->SetActive(show);
  m_applications->Find("RedDot")->SetActive(hasUnseen);
  m_applications->Get<Toggle>()->SetValue(isChosen);
  // Done last, once it is settled whether the row takes up room.
  m_applications->Parent()->Get<Layout>()->Reposition();
}

// --- Messages.

void FriendSystemMainUi::ClearMessages() {
  // Goes together with the rows: if the old notices stayed remembered, ShowNotices would take them
  // for still being there and leave the table empty.
  m_notices.clear();
  for (auto row : m_messages->Owner()->Children()) row->DestroyNow();
}

Ref<GameObject> FriendSystemMainUi::AddRow(const char* path) {
  return PubMethod::GetInstanceGObyPath(path, m_messages->Owner());
}

void FriendSystemMainUi::AddLine(const PrivateLine* before, const PrivateLine& message) {
  // The first line gets a time above it, and so does one that follows a pause longer than
  // pauseShown; a pause of just that length gets none.
  if (!before || message.Time - before->Time > Conversations::pauseShown) {
    Widgets::SetText(AddRow("NewFriendSystem/TimeItem"), "Label", FormatMessageTime(message.Time));
  }
  auto row = AddRow(message.ToMe ? "NewFriendSystem/TAMessage" : "NewFriendSystem/MyMessage");
  // The other's head comes from m_peerHead, which ShowConversation sets; AddMessage relies on that
  // having happened for the same person.
  int head = message.ToMe ? m_peerHead : GameClient::game_client_->player_->headIcon_id_;
  SetBubbleText(GetComponentByName<Label>(row, "Label"), message.Content);
  GetComponentByName<TextureWidget>(row, "Icon")->SetMaterial(PubMethod::GetPlayerIconMaterialById(head));
  PubMethod::ShowPlayerHeadBox(head, GetComponentByName<Sprite>(row, "HeadBox"), nullptr, nullptr);
}

void FriendSystemMainUi::ShowConversation(const Conversations::Messages& messages, int peerHead) {
  // Set before the lines are added, since AddLine reads it.
  m_peerHead = peerHead;
  ClearMessages();
  ShowNoMessages(!messages || !messages.Count());
  // Messages may be null, which counts as an empty conversation. Of three lines the first is
  // compared with nothing, the second with the first and the third with the second.
  for (int i = 0; messages && i < messages.Count(); ++i) {
    AddLine(i ? messages[i - 1].Get() : nullptr, *messages[i]);
  }
  ScrollToLast();
}

void FriendSystemMainUi::AddMessage(const Conversations::Messages& before, const Ref<PrivateLine>& message) {
  ShowNoMessages(false);
  // The conversation must be passed as it was without the new message. If it held it already, the
  // message would be compared with itself, the pause would be 0 and no time would appear.
  AddLine(before && before.Count() ? before.Last().Get() : nullptr, *message);
  ScrollToLast();
}

void FriendSystemMainUi::ShowNoMessages(bool show) {
  for (const char* name : {"Girl", "NoMessages"}) m_root->Find(name)->SetActive(show);
}

void FriendSystemMainUi::ShowNotices(const std::vector<Text>& texts) {
  // The owner calls this at each refill while the applications are open; unchanged notices keep
  // their rows and the place one has scrolled to. An empty list must go on, because m_notices is
  // empty during a conversation too, and its lines would otherwise stay on the screen.
  if (m_notices == texts && !texts.empty()) return;
  ClearMessages();
  // After ClearMessages, which empties m_notices.
  m_notices = texts;
  for (const Text& text : texts) {
    auto row = AddRow("NewFriendSystem/SystemMessageItem");
    Widgets::SetText(row, "Label", text);
    row->First<ClickUrlInLabel>()->OnClickUrlInLabelEvent = OnLink;
  }
  ScrollToLast();
}

void FriendSystemMainUi::ScrollToLast() {
  // The rows are placed first, because whether the list needs to move depends on their height. It
  // goes to the lower end just when it doesn't fit; a short conversation stays at the top.
  m_messages->Reposition();
  m_messageList->ResetPosition();
  if (m_messageList->ShouldMove()) m_messageList->SetDragAmount(0, 1);
}
