#include "game/native/callbacks/messages/Messages.h"

#include "game/config/ActivityConfigUpdataManager.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/ActivityEvents.h"

namespace {

// A message: a length that is of no use any more, the protocol's number, a code, and what belongs to the
// code.
void Receive(std::string_view bytes, std::initializer_list<MessageKinds> tables) {
  MessageReader message(bytes);
  if (message.Next<int>() < 0 || message.Next<std::uint16_t>() == 0) return;
  int code = message.Next<int>();
  for (MessageKinds table : tables) {
    for (const MessageKind& kind : table) {
      if (kind.code == code) return kind.receive(message);
    }
  }
}

}  // namespace

namespace GameClientAdapter {

void ReceieveMessageFormServer(Address msg_data_ptr, int msg_len) {
  Receive(NativeBytes(msg_data_ptr, msg_len),
          {ActivityMessages(), LotteryMessages(), SocialMessages(), FamilyMessages()});
}
void handleFamilyWarMessage(Address msg_data_ptr, int msg_len) {
  Receive(NativeBytes(msg_data_ptr, msg_len), {FamilyWarMessages()});
}
void ReceieveConfigFileFormServer(Text file_name, int file_version, Text file_content) {
  ServerEvents::ReceieveConfigFileFormServer(EActConfigUpdateType::Req_Update, file_name, file_version,
                                             file_content);
}

}  // namespace GameClientAdapter
