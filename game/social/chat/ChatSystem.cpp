/*
 * Collects incoming messages, keeps black-listed senders out of them and sends what the player
 * writes. addChatRecord sorts notices and clearing orders from ordinary messages, which pass
 * CheckBlackList before they are kept. The same check is run over the kept messages when the black
 * list changes.
 */
#include "game/social/chat/ChatSystem.h"

#include "game/core/SessionRecords.h"
#include "game/native/Client.h"

namespace {

constexpr int mostRecords = 300, mostNotices = 3, mostBlocked = 100;

// One message comes in per call, so dropping one is enough to hold the limit: the 301st pushes out
// the oldest.
void Keep(const List<Ref<ChatMessage>>& records, const Ref<ChatMessage>& message, int most) {
  records.Add(message);
  if (records.Count() > most) records.RemoveAt(0);
}

}  // namespace

void ChatSystem::addChatRecord(Ref<ChatMessage> message) {
  if (message->chat_type_ == EChatType_Notice) return Keep(notice_record_, message, mostNotices);
  // An order to clear, not something to show: it removes what is kept under that name in all
  // channels but the notices, and isn't kept itself.
  if (message->chat_type_ == EChatType_World && message->sub_type_ == EChatSubType_KWEMClear) {
    chat_records_.RemoveAll([&](auto& record) { return record->src_name_ == message->src_name_; });
    return;
  }
  if (!CheckBlackList(message)) Keep(chat_records_, message, mostRecords);
}

bool ChatSystem::CheckBlackList(Ref<ChatMessage> message) const {
  return tempBlackList.FindIndex([&](auto& blocked) {
    if (!message->src_id_) {  // what somebody shows comes with the name alone
      return blocked->isBlocked && !blocked->playerName.IsEmpty() &&
             blocked->playerName == message->src_name_;
    }
    // An entry that is no longer blocked still hides older messages: with releaseTime 1000, one of
    // time 999 is dropped and one of time 1000 passes.
    return blocked->playerId == message->src_id_ &&
           (blocked->isBlocked || message->time_ < blocked->releaseTime);
  }) >= 0;
}

void ChatSystem::Forget(EChatType channel) {
  chat_records_.RemoveAll([=](auto& message) { return message->chat_type_ == channel; });
}

List<Ref<ChatMessage>> ChatSystem::getMessages(EChatType channel) const {
  return chat_records_.FindAll([=](auto& message) { return message->chat_type_ == channel; });
}

void ChatSystem::sendChat(EChatType channel, Text content, Text target, Text file_id, int file_time) {
  // A missing file id is sent as "null" so that the fields after it keep their places. The content
  // comes last, as it may contain spaces.
  Text line =
      Str("send_chat ", ToInt(channel), " ", file_id.IsEmpty() ? Text("null") : file_id, " ", file_time, " ");
  if (channel == EChatType_Private) line = Str(line, target, " ");
  GameClient::setCommand(Str(line, content.Replace("\n", " ")));  // a command is one line
}

void ChatSystem::UpdateBlackList(Ref<BlackListRecord> record) {
  int at = tempBlackList.FindIndex([&](auto& blocked) { return blocked->playerId == record->playerId; });
  if (at >= 0) {
    tempBlackList[at] = record;
  } else {
    if (tempBlackList.Count() >= mostBlocked) tempBlackList.RemoveAt(tempBlackList.Count() - 1);
    tempBlackList.Add(record);
  }
  // Must follow the change of the list, since CheckBlackList reads it.
  chat_records_.RemoveAll([this](auto& message) { return CheckBlackList(message); });
}

void ChatSystem::ClearBlackList() {
  for (auto blocked : tempBlackList) {
    // Those released earlier keep their releaseTime; a new one would hide what they have said
    // since.
    if (!blocked->isBlocked) continue;
    blocked->releaseTime = static_cast<std::int64_t>(GameClient::getDateSec());
    blocked->isBlocked = false;
  }
}
