// ChatSystem: what was said since the login: the newest 300 messages of all channels and the last three
// notices. Messages of senders on the player's black list never get here.
#pragma once

#include "engine/base/List.h"
#include "game/social/chat/ChatMessage.h"

struct BlackListRecord;

class ChatSystem : public Shared {
 public:
  void addChatRecord(Ref<ChatMessage> message);
  bool CheckBlackList(Ref<ChatMessage> message) const;  // is it to be dropped?
  List<Ref<ChatMessage>> getMessages(EChatType channel) const;
  List<Ref<ChatMessage>> getAllMessage() const { return chat_records_.Copy(); }
  List<Ref<ChatMessage>> getNoticeMessage() const { return notice_record_; }

  // The name only for private messages; voice messages have a file.
  static void sendChat(EChatType channel, Text content, Text target = "", Text file_id = "",
                       int file_time = 0);

  void UpdateBlackList(Ref<BlackListRecord> record);  // what the sender has said goes as well
  void Forget(EChatType channel);
  void ClearBlackList();  // lets all senders speak again; what they said before stays hidden

  List<Ref<ChatMessage>> notice_record_ = List<Ref<ChatMessage>>::New();
  List<Ref<ChatMessage>> chat_records_ = List<Ref<ChatMessage>>::New();  // the oldest first
  List<Ref<BlackListRecord>> tempBlackList = List<Ref<BlackListRecord>>::New();
};
