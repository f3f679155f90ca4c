// The phase in which the battlefield is open: towers are looked at, attacked and defended. The system stores
// what the server answers, and then tells this manager of it.
#pragma once

#include "game/battle/formation/IFormationBaseInterface.h"
#include "game/family/towerwar/fighting/FamilyWarFightingPanelUI.h"
#include "game/family/towerwar/fighting/FamilyWarMyTeamInfoPanelUI.h"
#include "game/family/towerwar/fighting/FamilyWarRebornPanelUI.h"
#include "game/family/towerwar/fighting/FamilyWarTowerInfoUI.h"

class FamilyWarBuffInfoTipsUI;
class FamilyWarFightingSceneMgr;
class FamilyWarStageInfoTipsUI;
class FamilyWarSys;

class FamilyWarFightingMgr : public Shared, public IFormationBaseInterface {
 public:
  using Tower = Ref<FamilyWarFightingTowerData>;

  explicit FamilyWarFightingMgr(Back<FamilyWarSys> system);
  void EnterFighting();
  void Update(double time);
  void Destroy();

  Tower CurShowTowerData() const { return m_curShowTowerData; }
  void RefreshFamilyWarTowerInfoUI(Tower data);

  // --- What the server has answered.
  void handleFamilyWarAttackTower(Tower tower);
  void handleFamilyWarGetMyCards();
  void handleFamilyWarRelive();
  void handleFamilyWarSyncFieldInfo();

  // --- The battlefield's buttons.
  void OnBack();
  void OnExchange();
  void OnRankList();
  void OnStage();
  void OnBuff();
  void OnReborn();
  void OnMyTeam();
  void OnQuestion();

  // --- A tower, and troops.
  void OnCloseTower();
  void OnBackFromGuards();
  void OnChallengeGuards() { Challenge(0, 993); }
  void OnDetails(int index);
  void OnChallenge(int index) { Challenge(index, 985); }
  void OnDefend(int index);
  void OnGoToTower(int index);
  void OnReDefend(int index);

  // --- Revives, and the player's own troops and battles.
  void OnCloseReborn();
  void OnConfirmReborn();
  void OnBackFromMyTeam();
  void OnToggle(int index);
  void OnReplay(int index);

  // --- The line-up.
  void StartBattle() override;
  void BackToLastSys() override;

 private:
  void OnSceneLoaded(Text scene);
  void OnClickSceneGo(Text name);
  void RefreshTowers();
  void RefreshTowerTips();
  void RefreshRebornTimes();
  void ShowMyScore();
  void ShowStages();
  void ShowBuffs();
  bool IsTowerOpen() const;
  void FillMyTeam();
  void AskForMyTeam();
  void ShowGuards(const Tower& data, bool isOpen);
  Ref<FamilyWarFightingTeamData> GetFamilyWarFightingTeamDataByIndex(int troopId) const;
  bool IsRivalThere() const;
  void Challenge(int troopId, int tooEarly);
  void AskForLineUp(bool isDefend, Ref<FamilyWarTroopInfo> troop);
  void ShowFormationDialog();
  void AskToRelive();
  int GetFamilyWarLeftReliveCount() const;

  Back<FamilyWarSys> m_familyWarSys;
  Ref<FamilyWarFightingSceneMgr> m_sceneMgr;
  Ref<FamilyWarFightingPanelUI> m_familyWarFightingPanelUI;
  Ref<FamilyWarStageInfoTipsUI> m_familyWarStageInfoTipsUI;
  Ref<FamilyWarBuffInfoTipsUI> m_familyWarBuffInfoTipsUI;
  bool m_showStage = false, m_showBuffInfo = false;
  Ref<FamilyWarTowerInfoUI> m_familyWarTowerInfoUI;
  Ref<FamilyWarTowerInfo4NeutralUI> m_familyWarTowerInfo4NeutralUI;
  Ref<FamilyWarRebornPanelUI> m_familyWarRebornPanelUI;
  Callback<> m_relive;  // its yes
  bool m_asksToRelive = false;
  Ref<FamilyWarMyTeamInfoPanelUI> m_familyWarMyTeamInfoPanelUI;
  int m_myTeamPage = 0;
  List<Ref<FamilyWarTowerTipsUI>> m_familyWarTowerTipsUIList = m_familyWarTowerTipsUIList.New();
  List<Tower> m_familyWarFightingTowerDataList = m_familyWarFightingTowerDataList.New();
  float m_timer = 0;
  Tower m_curShowTowerData;  // the last one that was asked about

  // The line-up opens once the server has told which heroes are there.
  bool m_needShowFormation = false, m_isDefend = false;
  Ref<FamilyWarTroopInfo> m_curClickFamilyWarTroopInfo;  // whom it is for, or against
};
