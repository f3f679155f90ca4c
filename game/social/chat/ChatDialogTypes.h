// What the chat's windows show, and what they report.
#pragma once

#include "engine/base/List.h"
#include "game/social/chat/ChatMessage.h"

ENUM(EChatDialogModel, std::int32_t, Mini = 0, Plus = 1, Hide = 2, PlusWithoutMini = 3)

// The looks of a line. Other players' lines stand at the left, the player's own at the right.
ENUM(EChatInfoType, std::int32_t, SimpleInMini = 0, SimpleInPlus = 1, ComplexInPlusL = 2, ComplexInPlusR = 3,
     VoiceInMini = 4, VoiceInPlusL = 5, VoiceInPlusR = 6)

struct ChatInfoData : Shared {
  EChatInfoType type = EChatInfoType::SimpleInMini;
  Ref<ChatMessage> message;  // what it tells
  Text typeName;             // the sprite of its channel
  Text content;              // with markup
  Text timeStr;
};

struct ChatChannelData {
  EChatType channel;
  Text name;
};
