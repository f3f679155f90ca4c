// The map of a team dungeon: monsters on their places, the boss, and the players who walk about.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"

class CharacterAnimPlayer;
class LobbyNpc;
struct ShowModelFieldData;

// A place for a monster. Its model's name ends in the place's number, and that is how a touch tells it.
class TeamMatchMonsterSceneInfo : public Shared {
 public:
  explicit TeamMatchMonsterSceneInfo(Ref<GameObject> node) : m_parent(node) {}
  void SetMonster(Ref<ShowModelFieldData> fieldData, Ref<GameClient::Dungeon_Monster> monsterData);
  void DestroyMonster();
  Text GetMonsterName() const;
  Vec3 GetMonsterPos() const;
  Ref<GameClient::Dungeon_Monster> GetMonsterData() const { return m_monsterData; }

 private:
  void MakeModel(const ShowModelFieldData& look, int place);
  Ref<GameObject> Model() const;

  Ref<GameObject> m_parent;
  Ref<CharacterAnimPlayer> m_animPlayer;  // none while the place is empty
  Ref<GameClient::Dungeon_Monster> m_monsterData;
  Ref<ShowModelFieldData> m_fieldData;
  Ref<LobbyNpc> m_lobbyNpc;
};

class TeamMatchPveSceneMgr : public Shared {
 public:
  explicit TeamMatchPveSceneMgr(Ref<GameObject> sceneGO);
  void SetMoster(Ref<ShowModelFieldData> fieldData, Ref<GameClient::Dungeon_Monster> monsterData);
  void SetBoss(Ref<GameClient::Dungeon_Boss> boss, Ref<ShowModelFieldData> fieldData);

  Vec3 GetStartPos() const;  // of the player's team
  Vec3 GetStartPos0() const { return m_startPos0->Position(); }
  Vec3 GetStartPos1() const { return m_startPos1->Position(); }
  void InitPlayerMgr(Vec3 startPos);
  void SetPlayerPos(Vec3 pos);
  void Update(double time);
  void LateUpdateSys(double time);

  bool CheckNeedMove(Vec3 localPlayerPos, Text clickObj) const;  // it is out of reach
  bool IsBoss(Text bossName) const;
  Ref<GameClient::Dungeon_Monster> GetMonsterData(Text monsterName) const;  // or none

  void DestroyBoss();
  Vec3 Destoy(Vec3 localPos);  // answers where the player stood

 private:
  Ref<TeamMatchMonsterSceneInfo> Named(const Text& name) const;

  Ref<GameObject> m_sceneGO, m_posParent;
  List<Ref<TeamMatchMonsterSceneInfo>> m_monsterPosList = List<Ref<TeamMatchMonsterSceneInfo>>::New();
  Ref<GameObject> m_startPos0, m_startPos1, m_bossPos, m_bossGo;
};
