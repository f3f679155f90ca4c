// FamilyRedpacketDataHelp: the family's red packets, as the server told of them last: what the three pages of
// their screen show, and whether something waits there. Each answer takes the place of the one before.
#pragma once

#include "abi/ItemEnums.h"
#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"
#include "game/core/TheOne.h"

namespace PubMethod {
struct IconLook;
}

// A card: a packet of the family, or a kind of packets that members can send.
struct PacketItemData : Shared {
  PacketItemData() = default;
  explicit PacketItemData(const GameClient::FamilyRedpacketSystemItem& packet);
  explicit PacketItemData(const GameClient::FamilyRedpacketPersonItem& first);  // of an open kind
  explicit PacketItemData(const GameClient::FamilyPersonPacketState& closed);

  GameClient::ERewardType m_type = GameClient::ERewardType_Max;  // what is in it
  int m_itemCoinId = 0;
  int m_itemId = -1;                             // what the card stands for when it is touched
  int m_packetType = 0;                          // its kind
  bool m_state = false;                          // nothing to take any more
  int m_stateIndex = 1;                          // 2: nothing is left for anybody
  Text m_allNum = "", m_count = "", m_max = "";  // in all, shares left, who took the most
  bool m_openFlag = false;
  Text m_tips = "";  // why it is closed
};

// One that can be bought and sent.
struct SendPacketElementItemData : Shared {
  explicit SendPacketElementItemData(const GameClient::FamilyRedpacketPersonItem& packet);

  GameClient::ERewardType m_curType;
  int m_itemId, m_allNumNum;
  int m_vip;
  Text m_name;
  GameClient::ECostType m_costType;
  int m_costNum;
  Ref<GameClient::PlayerReward> m_reward, m_reward1;  // for the sender; none unless it is one or two
  int m_quality;
  int m_guid;
};

// One that a member has sent.
struct GetPacketItemData : Shared {
  explicit GetPacketItemData(const GameClient::FamilyPersonRedpacketData& packet);

  int m_id;  // the lower half of the server's number, which is all that it asks for
  GameClient::ERewardType m_type;
  int m_itemId;
  Text m_name, m_count;
  int m_count_log;   // what the player took
  bool m_click;      // something can be taken
  int m_clickIndex;  // 1: nothing is left
  bool m_selfState;
};

struct FamilyPacketFamilyData : Shared {
  explicit FamilyPacketFamilyData(const List<Ref<GameClient::FamilyRedpacketSystemItem>>& packets);

  List<Ref<PacketItemData>> m_packets = m_packets.New();
};

struct FamilyPacketSendData : Shared {
  using Items = Map<int, List<Ref<GameClient::FamilyRedpacketPersonItem>>>;
  using States = Map<int, Ref<GameClient::FamilyPersonPacketState>>;
  FamilyPacketSendData(const Items& items, const States& states);

  Map<int, Ref<PacketItemData>> m_packets = m_packets.New();                                 // by kind
  Map<int, List<Ref<SendPacketElementItemData>>> m_packetElements = m_packetElements.New();  // of open kinds
};

struct FamilyPacketGetData : Shared {
  explicit FamilyPacketGetData(const List<Ref<GameClient::FamilyPersonRedpacketData>>& packets);

  List<Ref<GetPacketItemData>> m_packets = m_packets.New();
  List<Text> m_logList = List<Text>::New();  // what the player took, ten lines at most
};

class FamilyRedpacketDataHelp : public Shared, public Single<FamilyRedpacketDataHelp> {
 public:
  bool GetSysOpenState() const;  // the family has come far enough
  bool SystemPanelRedPoint() const;
  bool GetPanelRedPoint() const;
  bool SendPanelRedPoint() const { return false; }
  bool GetSysRedPoint() const;  // lights the family's button as well
  void RefreshSysInfo();

  Ref<FamilyPacketGetData> m_getPanelData;  // none until they were asked for
  Ref<FamilyPacketSendData> m_sendPanelData;
  Ref<FamilyPacketFamilyData> m_systenPanelData;
  int m_sendCountSurplus = -1, m_getCountSurplus = -1;  // left today; -1 before the server told
};

namespace FamilyRedPacket {

void Request(int what);                                            // E_FamilyRedpacketUIRequest
void Operate(int what, int which);                                 // E_FamilyRedpacketOperateType
PubMethod::IconLook LookOf(GameClient::ERewardType type, int id);  // of what is in a packet

}  // namespace FamilyRedPacket
