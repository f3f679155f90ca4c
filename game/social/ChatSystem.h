// The chat messages received since the login.
#pragma once

#include "engine/base/Error.h"
#include "engine/base/Ref.h"

struct ChatMessage;

class ChatSystem : public Shared {
 public:
  void addChatRecord(Ref<ChatMessage>) { NotBuilt("ChatSystem::addChatRecord"); }
};
