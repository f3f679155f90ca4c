// TeamMatchPveSys: a dungeon for two teams. Both fight the same monsters and one boss on one map, use runes
// on each other, and the team that deals more damage wins. The server decides everything; this shows it, and
// leads the player into the battles and back.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/SubSysBase.h"
#include "game/pve/dungeon/TeamMatchPveSysUI.h"

class TeamMatchPveSceneMgr;

class TeamMatchPveSys : public SubSysBase {
 public:
  TeamMatchPveSys();

  static void ChangeToMatchPveSys();
  // That a player used a rune on another.
  static Text GetRuneShowWarningStr(std::int64_t src, std::int64_t target, int itemId);
  // All runes, with how many the player has, or has used; grey, if one wants, where that is none.
  static List<Ref<ItemNormalData>> GetWarriorItemList(Ref<GameClient::Dungeon_Warrior> warrior, bool isUsed,
                                                      bool useGray);
  // Who is in the present dungeon; none for others.
  static Ref<GameClient::Dungeon_Warrior> GetDungeon_Warrior(std::int64_t playerId);
  static Ref<GameClient::KTeamPartner_Pack> GetPartner_Pack(std::int64_t playerId);
  static Ref<GameClient::KTeamPartner_Pack> GetPartner_Pack(int teamId, std::int64_t playerId);
  static bool IsOpponent(std::int64_t playerId);

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void UpdateSys(double time) override;
  void LateUpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;
  bool HandleMessageImpl(Ref<GameEvent> evt) override;
  bool IsHasHandlerImpl(Ref<GameEvent>) override { return true; }

  void OnItemClick(int itemId, int remainCount);
  void OnSkipClick();

 private:
  void GoBackToFindTeam();
  void LoadMap();
  void OnEmptyLevelLoaded(int levelIdx);
  void OnRealLevelLoaded(Text levelName);
  void InitSceneMgr();
  void ShowHelp();
  void DestroyScene();

  void RefreshAllUIInfo();
  void RefreshTeamInfo();
  void RefreshMonster();
  void RefreshBoss();
  void SetActivityRemainTime();

  void OnLockMonster(int result, int dungeon, int place);
  void HandleDungeonFightBossResult(int dungeonId, std::int64_t p_id, int damageVal);
  void RuneUseRsp(int ret);
  void RuneUseShow(std::int64_t source, std::int64_t target, int rune);
  void ShowReward();

  void OprClickFuncModel();
  void FightBoss();

  Ref<TeamMatchPveSysUI> m_sysUI;        // none while it isn't entered
  Ref<TeamMatchPveSceneMgr> m_sceneMgr;  // stays while the line-up is set
  Text m_clickHitObj, m_movehitObjName;  // last touched, and last reached
  bool m_initBossHp = false;             // since the player came in
  Vec3 m_localPlayerPos;                 // where the player stood when the map went
  Ref<ChangeSysPara> m_para;
  bool m_skipShowWarnBox = false;
};
