// The page of the red packets that members have sent, and what the player took of them.
#pragma once

#include "game/family/packets/IFamilyRedPacket.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

struct FamilyPacketGetData;
struct GetPacketItemData;

// A row takes its clicks from construction on, but has nothing to report to until SetData has
// given it m_call.
class GetPacketItemUI : public Shared {
 public:
  explicit GetPacketItemUI(Ref<GameObject> row);
  void SetData(const GetPacketItemData& data, Back<IFamilyRedPacket> call);

 private:
  Ref<GameObject> m_go;
  Back<IFamilyRedPacket> m_call;
  // Id of the packet last put into this row, sent by both click handlers; -1 until the first
  // SetData.
  int m_Id = -1;
};

class LogItem : public Shared {
 public:
  explicit LogItem(Ref<GameObject> row) : m_go(row) {}
  void Show(const Text& line);

 private:
  Ref<GameObject> m_go;
};

class GetRedPacketUI : public UIBase {
 public:
  GetRedPacketUI(Back<IFamilyRedPacket> call, Ref<GameObject> screen);
  void SetData(const FamilyPacketGetData& data);
  void SetCount(const Text& count);

 private:
  Back<IFamilyRedPacket> m_call;
  // Its Count tells SetData whether this is the first fill or a refresh that must keep the scroll
  // position.
  CellPool<GetPacketItemUI> m_getPacketList;
  CellPool<LogItem> m_logList;
};
