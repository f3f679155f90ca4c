// The page of the family's own red packets, their cards, and the short joy over what was in one.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Callback.h"
#include "game/core/TimerHelper.h"
#include "game/family/packets/IFamilyRedPacket.h"
#include "game/ui/UIBase.h"

struct FamilyPacketFamilyData;
struct ItemNormalData;
struct PacketItemData;

// Also on the page from which members send packets: there it stands for a kind of them.
class PacketItemUI : public Shared {
 public:
  using Clicked = Callback<GameClient::ERewardType, int>;
  PacketItemUI(Ref<GameObject> card, Clicked onClick);
  void SetData(const Ref<PacketItemData>& data);

  static List<Ref<PacketItemUI>> CardsOf(const Ref<GameObject>& page, const Clicked& onClick);

 private:
  Ref<GameObject> m_go;
  Ref<PacketItemData> m_data;
};

class FamilyRedPacketUI : public UIBase {
 public:
  FamilyRedPacketUI(Back<IFamilyRedPacket> call, Ref<GameObject> screen);
  void SetData(const FamilyPacketFamilyData& data);

 private:
  List<Ref<PacketItemUI>> m_packets;
};

class SucceedDialogUI : public UIBase {
 public:
  explicit SucceedDialogUI(Ref<GameObject> screen);
  void ShowAnim(const Text& name, const ItemNormalData& item, Callback<> overCall);  // closes by itself
  void Close();                                                                      // tells nobody

 private:
  void Finish();

  Callback<> m_overCall;
  Timer m_timer;
};
