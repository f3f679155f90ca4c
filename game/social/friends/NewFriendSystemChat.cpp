// The private chat of NewFriendSystem: what is written goes out as a chat message, and comes back like those
// of others. They are taken out of the chat's records and kept by whom they were exchanged with.
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/native/model/Player.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/social/chat/ChatSystem.h"
#include "game/social/friends/FriendSystemMainUi.h"
#include "game/social/friends/NewFriendSystem.h"
#include "game/ui/Say.h"

using namespace GameClient;

void NewFriendSystem::CheckAccount() {
  std::int64_t player = game_client_ && game_client_->player_ ? getPlayerDBId() : nobody;
  if (player == m_player && m_contacts) return;
  m_player = player;
  m_hasRequestedMessages = false;
  m_conversations = Conversations(player);
  m_contacts = People::New();
  m_talkedTo = m_talkedTo.New();
  m_lastTimes = m_lastTimes.New();
  m_unread = m_conversations.Unread();
  for (std::int64_t peer : m_unread) {  // whoever wrote before a restart is still among them
    if (auto lines = m_conversations.Of(peer)) SetLastMessageTime(peer, lines.Last()->Time);
  }
  m_sent.clear();
}

void NewFriendSystem::ReqMsg() {
  CheckAccount();
  if (!std::exchange(m_hasRequestedMessages, true)) VornCore::HandleGMCmd("requestOffMsg");
}

bool NewFriendSystem::HaveAnyUnreadMessage() const {
  return game_client_->friend_sys_->friends_.FindIndex(
             [this](auto& one) { return m_unread.Contains(one->friend_db_id_); }) >= 0;
}

void NewFriendSystem::MarkUnread(std::int64_t player, bool isUnread) {
  m_conversations.SetUnread(player, isUnread);
  m_unread = m_conversations.Unread();
}

// Whoever wrote last comes first.
void NewFriendSystem::SetLastMessageTime(std::int64_t player, std::int64_t time) {
  if (m_lastTimes.Contains(player) && m_lastTimes[player] >= time) return;
  m_lastTimes.Set(player, time);
  m_talkedTo.Remove(player);
  int place = m_talkedTo.FindIndex([&](std::int64_t other) { return m_lastTimes[other] < time; });
  m_talkedTo.Insert(place < 0 ? m_talkedTo.Count() : place, player);
}

void NewFriendSystem::SendChat(Text content) {
  Person target = m_chosen > nobody ? Find(m_chosen) : nullptr;
  // A command can't name a player whose name has blanks.
  if (!target || target->name_.Contains(" ")) return Toast(1343);  // "That player can't be found"
  m_sent.push_back({m_chosen, content});
  ChatSystem::sendChat(EChatType_Private, content, target->name_);
}

// Whom an own line went to: the server's record doesn't say it, and may have some words masked.
std::int64_t NewFriendSystem::TargetOf(const ChatMessage& own) {
  if (m_sent.empty()) return m_chosen;
  Text content = own.message_block_ ? own.message_block_[0]->getText() : "";
  auto at = std::find_if(m_sent.begin(), m_sent.end(), [&](auto& line) { return line.content == content; });
  if (at == m_sent.end()) at = m_sent.begin();
  std::int64_t target = at->target;
  m_sent.erase(m_sent.begin(), at + 1);
  return target;
}

void NewFriendSystem::OnChatMessage(Ref<ChatMessage> message) {
  CheckAccount();
  for (auto record : game_client_->chat_system_->getMessages(EChatType_Private)) {
    game_client_->chat_system_->chat_records_.Remove(record);
    File(record);
  }
  bool isOpen = m_mainUi && m_chosen > nobody && message->src_id_ == m_chosen;
  if (isOpen && message->chat_type_ == EChatType_Private) {
    ChatDialogMgr::GetInstance()->AddVoiceAutoPlay(message);
  }
}

void NewFriendSystem::File(const Ref<ChatMessage>& record) {
  bool hasSender = !record->src_name_.IsEmpty(), isOwn = hasSender && record->src_id_ == m_player;
  std::int64_t peer = isOwn ? TargetOf(*record) : hasSender ? record->src_id_ : m_chosen;
  if (peer <= nobody) return;
  auto message = New<PrivateLine>();
  message->ToMe = !isOwn;
  message->Time = record->time_ ? record->time_ : static_cast<std::int64_t>(getDateSec());
  if (record->message_block_) message->Content = record->message_block_[0]->getText();
  if (record->sub_type_ == EChatSubType_Voip) message->fileId = record->file_id_;
  message->fileSecond = record->file_time_;
  SetLastMessageTime(peer, message->Time);

  bool isShown = m_mainUi && peer == m_chosen;
  if (!isOwn && !isShown) MarkUnread(peer, true);
  if (isShown) m_mainUi->AddMessage(m_conversations.Of(peer), message);
  m_conversations.Add(peer, message);
  Changes::Tell();
}
