// SocialTables: the tables of the chat and of other players: where the chat's strip stands, how a line words
// what somebody shows, and what can be done with another player.
#pragma once

#include "game/config/LocalDataMapBase.h"
#include "game/core/ESubSys.h"
#include "game/social/chat/ChatMessage.h"
#include "game/social/players/RoleFunctionData.h"

struct ChatConfigData : Shared {
  ESubSys showSys = ESubSys::NONESYS;
  float x = 0, y = 0, z = 0;
  float height = 0;
  bool showFriend = false;  // with the button that leads to the friends
};

class ChatConfigDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<ChatConfigData> Find(ESubSys system) const;  // none where the chat isn't shown

 private:
  List<Ref<ChatConfigData>> m_rows;
};

struct ChatLinkTextData : Shared {
  ELinkType linkType = ELinkType_Item;
  Text text;  // {0} is who shows it, {1} the link
};

class ChatLinkTextDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Text GetTextByLinkType(ELinkType type) const;  // "" for one without a row

 private:
  List<Ref<ChatLinkTextData>> m_rows;
};

class RoleFunctionDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<RoleFunctionData>> getDataListBySceneType(VNEnum::PlayerSceneEnum scene) const;

 private:
  List<Ref<RoleFunctionData>> m_rows;
};
