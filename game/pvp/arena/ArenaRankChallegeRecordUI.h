// The player's last battles in the arena, to be seen again or avenged.
#pragma once

#include "game/pvp/arena/ArenaRankData.h"
#include "game/ui/CellPool.h"

class ChallegeRecordInfoUI : public Shared {
 public:
  explicit ChallegeRecordInfoUI(Ref<GameObject> row) : m_recordInfoGo(row) {}
  void Bind(Ref<IArenaRankEventCall> callBack);
  void SetRecordInfo(const Ref<ArenaRecordData>& record);

 private:
  void ShowRevengeButton(bool show);
  void OnRevenge();

  Ref<GameObject> m_recordInfoGo;
  Ref<IArenaRankEventCall> m_callBack;  // none until the row is bound
  Ref<ArenaRecordData> m_data;
  Vec3 m_replayAt;
};

class ArenaRankChallegeRecordUI : public Shared {
 public:
  explicit ArenaRankChallegeRecordUI(Ref<IArenaRankEventCall> callBack) : m_callback(callBack) {}
  void SetRecordDialog(const List<Ref<ArenaRecordData>>& records);
  void Destroy() { ::Destroy(std::exchange(m_recordDialog, nullptr)); }

 private:
  void Build();

  Ref<GameObject> m_recordDialog;
  CellPool<ChallegeRecordInfoUI> m_recordList;
  Ref<IArenaRankEventCall> m_callback;
};
