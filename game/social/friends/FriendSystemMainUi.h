// The friends' screen: people at the left; at the right what was written with the chosen one, or who asks to
// be a friend. It shows what it is given and reports what is touched.
#pragma once

#include "game/social/chat/Conversations.h"
#include "game/social/friends/NewFriendSystem.h"
#include "game/social/friends/PlayerListItem.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class ScrollView;
class Table;
class TextInput;
class Toggle;

class FriendSystemMainUi : public UIBase {
 public:
  using Person = Ref<GameClient::SPlayerFriendInfo>;

  FriendSystemMainUi();
  void On(const char* button, Callback<> click);

  // Which parts of the screen there are: nothing chosen, a conversation, or the applications.
  struct View {
    FriendTab tab;
    bool chat = false, stranger = false, applications = false, nothing = false;
  };
  void Show(const View& view);
  void ShowTab(FriendTab tab);
  void ShowDot(FriendTab tab, bool show);
  void ScrollPeopleToStart();
  void ShowAddStranger(bool show) { m_root->Find("AddStrangerAsFriendButton")->SetActive(show); }
  void SetFriendCount(int count, int most);
  void ShowGifts(bool canSend, bool canReceive);  // to all and from all
  void ShowWaysOfReturning(bool shop, bool friendsAway);

  void ShowPeople(const List<Person>& people, FriendTab tab, std::int64_t chosen,
                  const List<std::int64_t>& unread);
  void ShowApplicationsRow(bool show, bool isChosen, bool hasUnseen);

  void ClearInput();
  void ClearMessages();
  void ShowConversation(const Conversations::Messages& messages, int peerHead);
  void AddMessage(const Conversations::Messages& before, const Ref<PrivateLine>& message);
  void ShowNotices(const std::vector<Text>& texts);  // with links
  void ScrollToLast();

  Callback<FriendTab> OnSwitchTab;
  Callback<Person> OnChoose;  // none: the applications
  Callback<Person> OnDetail, OnSendStamina, OnReceiveStamina;
  Callback<Text> OnSendText, OnLink;

 private:
  Ref<Toggle> TabToggle(FriendTab tab) const;
  Ref<GameObject> AddRow(const char* path);
  void AddLine(const PrivateLine* before, const PrivateLine& message);
  void ShowNoMessages(bool show);
  void Send();

  std::vector<Text> m_notices;
  CellPool<PlayerListItem> m_people;
  Ref<GameObject> m_applications;
  Ref<Table> m_messages;
  Ref<ScrollView> m_messageList;
  Ref<TextInput> m_input;
  int m_peerHead = 0;
};
