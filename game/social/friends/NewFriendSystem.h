// NewFriendSystem: friends, those one talked to last, applications, and private chat. It listens from the
// start, also while its screen is closed: what somebody writes is kept (Conversations), and the lobby's
// button tells of it.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/SubSysBase.h"
#include "game/social/chat/Conversations.h"

class AddFriendMessageBox;
class FriendSystemMainUi;
class SearchFriendUi;
struct ChatMessage;
struct LobbyPlayerInfo;

namespace Xsdk {

// A friend on the platform that the player came through.
struct PersonInfo : Shared {
  Text openId, nickName;
};

}  // namespace Xsdk

enum class FriendTab { LatestContacts, Friends };

class NewFriendSystem : public SubSysBase {
 public:
  using Person = Ref<GameClient::SPlayerFriendInfo>;
  using People = List<Person>;

  NewFriendSystem();

  List<Ref<Xsdk::PersonInfo>> LumoFriends = LumoFriends.New();  // no platform tells any
  void ReqMsg();                                                // what was written while one was away, once
  bool CheckShowRedTips() const;

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;
  void RegisterHandler() override {}
  void UnRegisterHandler() override {}

 private:
  static constexpr std::int64_t nobody = 0, applications = -1;  // besides a player's id

  // --- The window.
  void Build();
  void OpenChat(const LobbyPlayerInfo& player);
  void OpenAt(std::int64_t player);
  void OpenAsLeft();
  void SwitchTab(FriendTab tab);
  void Fill();
  void ShowWhatWaits();
  void Choose(std::int64_t player);
  void ShowConversation();
  void ShowApplications();
  People GetPeopleOfTab();
  People GetLatestContacts();
  void OnClose();

  // --- Applications and new friends.
  bool HasNewApplications() const;
  Person Find(std::int64_t player) const;
  void AskToAddFriend(std::int64_t player);
  void AddFriend(std::int64_t player);
  void AddAll(People people);
  void OnApplicationLink(Text url);
  void IgnoreAll();
  void AgreeAll();
  void ShowSearch();
  void RequestRecommendations();
  void Search(Text name);
  void ShowFound();
  void ViewPlayerDetail(Person person);

  // --- Stamina.
  void SendAllStamina();
  void ReceiveAllStamina();
  void SendStamina(Person person);
  void ReceiveStamina(Person person);

  // --- Private chat.
  struct SentLine {
    std::int64_t target;
    Text content;
  };
  void SendChat(Text content);
  void File(const Ref<ChatMessage>& record);
  std::int64_t TargetOf(const ChatMessage& own);
  void SetLastMessageTime(std::int64_t player, std::int64_t time);
  bool HaveAnyUnreadMessage() const;
  void MarkUnread(std::int64_t player, bool isUnread);
  void CheckAccount();

  // --- What the native library tells.
  void OnRecommendations();
  void OnSearchResult(std::int32_t result);
  void OnFriendRemoved();
  void OnSent(std::int32_t result);
  void OnAllSent(std::int32_t result);
  void OnReceived(std::int64_t player, std::int32_t result);
  void OnAllReceived(std::int32_t type, std::int32_t result);
  void OnChatMessage(Ref<ChatMessage> message);

  Ref<FriendSystemMainUi> m_mainUi;  // while the screen is open
  Ref<SearchFriendUi> m_searchUi;
  Ref<AddFriendMessageBox> m_confirmation;
  FriendTab m_tab = FriendTab::Friends;
  std::int64_t m_chosen = nobody;

  bool m_haveRecommendations = false, m_hasSearched = false;  // since the window was opened
  List<std::int64_t> m_recommended = m_recommended.New();     // by number

  // --- Of one player: another account begins anew.
  std::int64_t m_player = nobody;
  bool m_hasRequestedMessages = false;
  Conversations m_conversations;
  People m_contacts;
  List<std::int64_t> m_talkedTo;  // the last one first
  Map<std::int64_t, std::int64_t> m_lastTimes;
  List<std::int64_t> m_unread;
  std::vector<SentLine> m_sent;  // on their way
};
