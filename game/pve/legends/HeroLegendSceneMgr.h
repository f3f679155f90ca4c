// HeroLegendSceneMgr: the tower of the heroes' legends, a stand for each stage with its boss on it. A drag
// moves the view up and down; only the bosses near it are there.
#pragma once

#include "abi/PveRecords.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"

class Camera;
class CharacterAnimPlayer;
class MouseMoveEvent;
struct PlayerModelInfoData;

// A stand, and who stands there.
class HeroLegendScenePlayer : public Shared {
 public:
  explicit HeroLegendScenePlayer(Ref<GameObject> stage);
  void SetPlayer(Ref<PlayerModelInfoData> modelData, Callback<> complete);
  void MoveY(float y);
  Vec3 GetPos() const;
  void Destroy();

 private:
  Ref<GameObject> m_stage, m_playerPos;
  Ref<CharacterAnimPlayer> m_player;
};

class HeroLegendSceneMgr : public Shared {
 public:
  using Stories = List<Ref<GameClient::SGeneralStoryData>>;

  HeroLegendSceneMgr();
  static Ref<PlayerModelInfoData> GetEnemyModelData(Ref<GameClient::SGeneralStoryData> data);

  Callback<> OnLevelLoadedCall, OnMoveYCall;
  Callback<int> OnEnableEnemyPlayer;  // the boss of that stage is there

  void LoadScene(bool isNightmare, bool showLoading);
  void GenerateEnemy(Stories stories, int selectedIndex);
  void SetSelectFx(int index);
  void SetCameraPos(int index, bool init);
  Vec3 GetEnemyPos(int index) const;  // on the UI's plane
  Vec3 GetMyselfPos() const;
  int ChekcEnemyIsVisible(int index) const;  // -1: it lies below the view, 1 above
  bool EnemyNeedShow(int index) const;       // it is near the view, and there
  void Update();
  void Destroy();

 private:
  void OnLevelLoaded(Text levelName);
  Task GenerateEnemyPlayerCoroutine(int selectedIndex);
  void GenerateEnemyPlayer(int index);
  void MouseMoveY(float screenY);
  void Pull(float pixels);
  void MoveY(float addY, bool init);
  bool IsNear(int index) const {
    return index >= m_firstDisplayEnemyIndex && index <= m_lastDisplayEnemyIndex;
  }
  Vec3 ToScreen(const Ref<HeroLegendScenePlayer>& player) const;

  Ref<MouseMoveEvent> m_mouseMoveEvent;
  Ref<HeroLegendScenePlayer> m_myself;
  List<Ref<HeroLegendScenePlayer>> m_enemyList = List<Ref<HeroLegendScenePlayer>>::New();  // none: not there
  Stories m_storyDataList;
  Ref<GameObject> m_cameraParent, m_enemuStageParent, m_selectFx;
  Ref<Camera> m_playerCamera;
  Vec3 m_enemyPos[2];  // of even and odd stages
  float m_enemyPosYOffset = 2, m_lowest = 0, m_highest = 0, m_moveDelta = 0;
  int m_firstDisplayEnemyIndex = 0, m_lastDisplayEnemyIndex = 0;
};
