// The page from which the player sends red packets: a card for each kind, and a window with what can be
// bought of it.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/core/Chosen.h"
#include "game/family/packets/FamilyRedPacketUI.h"
#include "game/ui/CellPool.h"

class ItemNormalUI;
struct FamilyPacketSendData;
struct SendPacketElementItemData;

class SendPacketElementItemUI : public Shared {
 public:
  explicit SendPacketElementItemUI(Ref<GameObject> row);
  void SetData(const SendPacketElementItemData& data, Back<IFamilyRedPacket> call);

 private:
  void ShowVip(int vip);
  void ShowReward(const Ref<ItemNormalUI>& icon, const char* count,
                  const Ref<GameClient::PlayerReward>& reward);

  Ref<GameObject> m_go;
  Ref<ItemNormalUI> m_sendPacketReward, m_sendPacketReward1;
  Back<IFamilyRedPacket> m_call;
  int m_guid = 0;
};

class SendRedPacketDialogUI : public UIBase {
 public:
  SendRedPacketDialogUI(Back<IFamilyRedPacket> call, Ref<GameObject> screen, Callback<> closed);
  void SetDlalogData(const Text& title, const List<Ref<SendPacketElementItemData>>& packets);

 private:
  Back<IFamilyRedPacket> m_call;
  CellPool<SendPacketElementItemUI> m_items;
};

class SendRedPacketUI : public UIBase {
 public:
  SendRedPacketUI(Back<IFamilyRedPacket> call, Ref<GameObject> screen);
  void SetData(const FamilyPacketSendData& data);
  void SetCount(const Text& count);

 private:
  void ShowElementDlalog(GameClient::ERewardType type, int id);
  void ShowElements(int kind);

  List<Ref<PacketItemUI>> m_packets;
  Ref<SendRedPacketDialogUI> m_dialogUI;
  Chosen<int> m_shown{"packets on sale"};  // the kind of which the window tells
};
