// FamilyGodBlessSys: the family's blessing: on some days the god's statue stands in the hall. Members wash,
// mend and gild it, and fight those who threaten it; chests around it are for who has helped.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/TheOne.h"
#include "game/family/hall/FamilyHallEvent.h"

class FamilyGodBlessNpcMgr;
class FamilyGodBlessSysUI;

struct FamilyGodBlessSysData : Shared {
  int WashCount = 0, FixCount = 0, GlobCount = 0;  // by the whole family
  bool m_sysStatus = false;                        // it is held, as far as is known
  bool m_rewardStatus = false;                     // a chest can be opened
};

class FamilyGodBlessSys : public FamilyHallEvent, public Single<FamilyGodBlessSys> {
 public:
  FamilyGodBlessSys();

  void Enter();  // with the hall
  void ExitSys();
  void Destroy() override;
  void OnTriggerBox(Text name);
  void onClickHandleBtn(int kind);  // an ActivityType
  Ref<FamilyGodBlessSysData> GetBaseData() const { return m_data; }

 private:
  using Result = std::int32_t;

  void OnEntered();
  void OnBlessings(Result ret, List<std::int32_t> opened, std::int32_t washed, std::int32_t mended,
                   std::int32_t gilded, bool hasChest);
  void OnEnemy(std::int32_t portrait, std::int32_t level, std::int32_t kind, std::int32_t power,
               List<Ref<GameClient::SCardDisplayInfo>> heroes);
  void OnChest(Result ret, List<Ref<GameClient::PlayerReward>> rewards);
  void OnOver() override;

  Ref<FamilyGodBlessNpcMgr> m_npcMgr;  // once the statue stands
  Ref<FamilyGodBlessSysUI> m_ui;       // the last enemy's
  Ref<FamilyGodBlessSysData> m_data = New<FamilyGodBlessSysData>();
  int m_triggerMaker = -1;    // the chest that was touched last
  double m_nextBlessing = 0;  // the time from which on another one can be asked for
};
