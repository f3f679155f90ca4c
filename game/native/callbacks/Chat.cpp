// Chat messages, and what players show in them.
#include "abi/ItemResults.h"
#include "abi/SocialRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/SocialEvents.h"
#include "game/native/model/RuneBag.h"
#include "game/social/chat/ChatSystem.h"

using GameClient::game_client_;

namespace {

// The event comes also for a message that the player doesn't want to see.
void Tell(Ref<ChatMessage> message, Ref<BaseBlock> content) {
  message->message_block_ = {content};
  game_client_->chat_system_->addChatRecord(message);
  ServerEvents::HandleAddChatMessage(message);
}

void Show(Text player, ELinkType type, Text what, bool isLeftOutOfWorld = false) {
  auto message = New<ChatMessage>();
  message->src_name_ = player;
  message->ingore_in_world_ = isLeftOutOfWorld;
  Tell(message, New<LinkBlock>(type, what));
}

Ref<RuneProp> NewProp(std::uint8_t type, std::uint8_t prop_index, float value) {
  auto prop = New<RuneProp>();
  prop->type_ = type;
  prop->prop_index_ = prop_index;
  prop->value_ = value;
  return prop;
}

}  // namespace

namespace GameClientAdapter {

void HandleChatMessageCmd(Ref<GameClient::SChatInfo> info) {
  auto message = New<ChatMessage>();
  message->chat_type_ = EChatType(info->chat_type_);
  message->sub_type_ = EChatSubType(info->sub_type_);
  message->src_id_ = info->src_id_;
  message->src_name_ = info->src_name_;
  message->src_level_ = info->src_level_;
  message->src_head_icon_ = info->src_head_icon_;
  message->src_vip_level_ = info->src_vip_level_;
  message->time_ = info->time_;
  message->file_id_ = info->file_id_;
  message->file_time_ = info->file_time_;
  Tell(message, New<TextBlock>(info->content_));
}

void HandleWorldShowItemCmd(Text player_name, int item_id) {
  Show(player_name, ELinkType_Item, Str(item_id));
}
void HandleWorldShowCardCmd(Text player_name, int card_id) {
  Show(player_name, ELinkType_Card, Str(card_id), true);
}
void HandleShowAttackSpeedCmd(Text player_name) {
  Show(player_name, ELinkType_ShowAttackSpeed, nullptr);
}

// --- A shown rune comes with its attributes one by one, then it is told. Its key begins with the player's
// name and an underscore; the link leads to the rune by that key.

void ThandleAddShowRuneInstCmd(Text key, std::uint8_t color, std::uint8_t level, std::uint8_t prefix_id,
                               std::uint8_t number, std::uint8_t suit) {
  auto rune = New<RuneInst>();
  rune->color_ = color;
  rune->level_ = level;
  rune->prefix_id_ = prefix_id;
  rune->number_ = number;
  rune->suit_ = suit;
  game_client_->show_runes_.Set(key, rune);
}

void ThandleAddShowRunePropCmd(Text key, std::uint8_t type, std::uint8_t prop_index, float value,
                               int lastone) {
  auto rune = game_client_->show_runes_.Find(key);
  if (!rune) return;
  auto prop = NewProp(type, prop_index, value);
  if (type == RuneFigureOf::Main) rune->main_prop_ = prop;
  if (type == RuneFigureOf::Prefix) rune->prefix_prop_ = prop;
  if (type == RuneFigureOf::Further) rune->append_prop_.Add(prop);
  if (lastone == 1) Show(key.Sub(0, key.Find("_")), ELinkType_Rune, key, true);
}

}  // namespace GameClientAdapter
