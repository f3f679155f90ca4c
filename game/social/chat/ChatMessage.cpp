/*
 * Finds the name for an item link by reading its content as a 16-bit sid; other links, unreadable
 * numbers and unknown items give "".
 */
#include "game/social/chat/ChatMessage.h"

#include "abi/ItemRecords.h"
#include "engine/base/Numbers.h"
#include "game/native/config/ItemData.h"

Text LinkBlock::getText() const {
  auto sid = linkType_ == ELinkType_Item ? ParseUInt16(str_content_) : std::nullopt;
  auto item = sid ? GameClient::getItemData(*sid) : nullptr;
  return item ? item->itemName_ : Text("");
}
