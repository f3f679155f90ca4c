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

class IChatDialogCallback {
 public:
  virtual ~IChatDialogCallback() = default;
  virtual void OnSetting() = 0;
  virtual void OnVoice() = 0;
  virtual void OnFace() = 0;
  virtual void OnSubmit(Text content) = 0;
  virtual void OnLockScreen() = 0;
  virtual void OnShowPlus() = 0;
  virtual void OnClosePlus() = 0;
  virtual void OnChannel(EChatType channel) = 0;
  virtual void OnClickUrlInLabel(Text url) = 0;
  virtual void OnHeroClick(std::int64_t player) = 0;
  virtual void OnInput() = 0;
  virtual void OnChannelSetting() = 0;
  virtual void OnFriend() = 0;
  virtual void OnUnRead() = 0;
  virtual void OnDragStarted() = 0;
  virtual void OnPlayVoiceFile(Text fileId) = 0;
  virtual void OnKeyBoard() = 0;
  virtual void OnPressRecord() = 0;
  virtual void OnReleaseRecord() = 0;
};
