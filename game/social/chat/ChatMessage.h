// A chat message, made of blocks: texts, and links to what a player shows.
#pragma once

#include "abi/SocialResults.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"

OPEN_ENUM(EBlockType, std::uint8_t, EBlockType_Text = 0, EBlockType_Link = 1)
OPEN_ENUM(ELinkType, std::uint8_t, ELinkType_Item = 0, ELinkType_Card = 1, ELinkType_Rune = 2,
          ELinkType_ShowAttackSpeed = 3)

struct BaseBlock : Shared {
  BaseBlock(EBlockType type, Text content) : block_type_(type), str_content_(content) {}
  virtual Text getText() const = 0;

  EBlockType block_type_;
  Text str_content_;  // the text, or what the link is about: an item's sid, a hero's, a rune's key
};

struct TextBlock : BaseBlock {
  explicit TextBlock(Text content) : BaseBlock(EBlockType_Text, content) {}
  Text getText() const override { return str_content_; }
};

struct LinkBlock : BaseBlock {
  LinkBlock(ELinkType type, Text content) : BaseBlock(EBlockType_Link, content), linkType_(type) {}
  Text getText() const override;  // the item's name; "" for other links

  ELinkType linkType_;
};

struct ChatMessage : Shared {
  EChatType chat_type_ = EChatType_System;
  EChatSubType sub_type_ = EChatSubType_System;
  std::int64_t src_id_ = 0;  // the sender
  Text src_name_;
  int src_level_ = 0, src_head_icon_ = 0, src_vip_level_ = 0;
  Text target_name_ = "";
  List<Ref<BaseBlock>> message_block_;
  std::int64_t time_ = 0;  // of the server, in seconds since 1970
  Text file_id_;           // of a voice message
  int file_time_ = 0;
  bool ingore_in_world_ = false;  // not shown in the large window's world channel
};
