// What the fighting phase shows: towers, troops, stages and the two families' scores. Towers join their row
// with what the server tells of them; a newer state is merged into them, troops are made anew.
#pragma once

#include "abi/FamilyEnums.h"
#include "abi/RecordNames.h"
#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"

struct FormationHeroInListData;

ENUM(EFamilyWarFightingTowerBelong, std::int32_t, None = 0, MyTeam = 1, EnemyTeam = 2)
ENUM(EFamilyWarFightResult, std::int32_t, None = 0, Win = 1, Lose = 2)

class FamilyWarFightingTeamData : public Shared {
 public:
  explicit FamilyWarFightingTeamData(Ref<FamilyWarTroopInfo> troop);

  bool canChallenge() const;
  Text challengeCDEndTimeStr() const;
  bool isMyself() const;
  bool isEmpty() const { return playerDbid == 0; }
  Ref<FamilyWarTroopInfo> GetFamilyWarTroopInfo() const { return m_familyWarTroop; }
  const List<Ref<FormationHeroInListData>>& GetFormationHeroInfoDataList() const {
    return m_formationHeroInfoDataList;
  }

  int towerId = 0, troopId = 0;
  std::int64_t playerDbid = 0;  // 0: an empty place; below 0: the computer's
  Text playerName = "", towerName = "";
  int fightNum = 0;
  DateTime challengeCDEndTime;

 private:
  Ref<FamilyWarTroopInfo> m_familyWarTroop;
  List<Ref<FormationHeroInListData>> m_formationHeroInfoDataList = m_formationHeroInfoDataList.New();
};

class FamilyWarFightingTowerData : public Shared {
 public:
  using Teams = List<Ref<FamilyWarFightingTeamData>>;

  FamilyWarFightingTowerData(Ref<FamilyWarTowerBaseInfo> summary, Ref<FamilyWarInfo> war);

  int id() const;
  Text name() const;
  Text scenePosName() const;  // its object in the scene
  int nodeId() const;
  int scorePerMinute() const;
  Text scorePerMinuteStr() const;
  bool isBuff() const;
  int maxTeamCount() const;
  int curTeamCount() const;
  Text teamCountStr() const { return Str(curTeamCount(), "/", maxTeamCount()); }
  EFamilyWarFightingTowerBelong belong() const;
  bool canChallenge() const;
  Text challengeCDEndTimeStr() const;
  bool IsAi() const;
  const Teams& GetTeamDataList() const { return m_teamDataList; }  // none before its details came

  void SetTowerServerBaseData(Ref<FamilyWarTowerBaseInfo> summary) { m_towerServerBaseData = summary; }
  void SetTowerServerData(Ref<FamilyWarTowerInfo> detail);
  void RefreshTowerTroopServerData(const Ref<FamilyWarTroopInfo>& troop);

 private:
  Ref<FamilyWarInfo> m_familyWarInfo;
  Ref<FamilyWarTowerBaseInfo> m_towerServerBaseData;
  Ref<FamilyWarTowerInfo> m_towerServerData;
  Ref<SFamilyWarTowerConf> m_towerConf;
  DateTime m_challengeCDEndTime;  // the earliest: open from the start
  Teams m_teamDataList;
};

struct FamilyWarFightingStageData : Shared {
  Text desc() const;

  DateTime startTime, endTime;
  Text name = "";
  EFamilyWarStage stage = EFamilyWarStage_Invalid;
  bool check = false;  // the war has come so far
  bool cur = false;
};

struct FamilyWarFamilyScoreData : Shared {
  Text familyName = "";
  int score = 0, towerNum = 0;
  EFamilyWarFightResult result = EFamilyWarFightResult::None;
  bool isOwn = false;  // the player's
};
