// The table "PvpRecordText": how live duels are told, in the ticker and in the player's own records.
#pragma once

#include "game/config/LocalDataMapBase.h"
#include "game/pvp/liveduels/PVPSysType.h"

namespace PVPNew {

ENUM(ERecordType, std::uint8_t, None = 0, Win = 1, Lose = 2, Meat = 3, SerialWin = 4, ShutDownSerial = 5,
     FirstBlood = 6, HolyShit = 7, FightWin = 8, FightLose = 9)

}  // namespace PVPNew

struct PvpRecordTextData : Shared {
  PVPNew::ERecordType recordType = PVPNew::ERecordType::None;
  PVPNew::EPVPSysType pvpSysType = PVPNew::EPVPSysType::None;  // None: for each kind of duel
  Text text;
};

class PvpRecordTextMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<PvpRecordTextData>> GetDataList() const { return m_list; }
  List<Ref<PvpRecordTextData>> GetDataListByType(PVPNew::ERecordType kind, PVPNew::EPVPSysType mode) const;

 private:
  List<Ref<PvpRecordTextData>> m_list = m_list.New();
};
