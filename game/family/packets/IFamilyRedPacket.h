// What the pages of the red packets tell their system.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Enum.h"

class Terms;
struct SendPacketElementItemData;

ENUM(PacketType, std::int32_t, Family = 0, Send = 1, Get = 2, Max = 3)  // the pages

class IFamilyRedPacket {
 public:
  virtual ~IFamilyRedPacket() = default;
  virtual void CloseUi() = 0;
  virtual void OnClickDetails() = 0;
  virtual void OnClickToggerBtn(PacketType type) = 0;
  virtual void OnClickRanking() = 0;
  virtual void OnClickFamily(GameClient::ERewardType type, int packetType) = 0;
  virtual Terms TermsOfSending(const SendPacketElementItemData& packet) const = 0;
  virtual void OnClickSend(int guid) = 0;
  virtual void OnClickGet(int packetId) = 0;
  virtual void OnClickGetPacketItem(int id) = 0;  // who took how much of it
};
