// The screen that prepares a stage. It shows what it is given and tells what was clicked; enemies and drops
// explain themselves while they are held.
#pragma once

#include <functional>

#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"

class EnemyInfoBox;
class EnemyTipsBox;
class FieldDropInfoBox;
class ItemNormalUI;
class PrepareSys;
struct DropTipsInfoData;
struct FormationInfo;
struct PrepareSysUIData;

struct ChallegeCountInfoData {
  int m_goldNumber = 0;   // what the challenges cost
  int m_countNumber = 0;  // how often they were bought today
  bool m_isShow = false;
};

class PrepareSysUI : public Shared {
 public:
  static constexpr const char *path = "PrewarSys/PreWarSys", *zeroColor = "[e93333]";

  PrepareSysUI(Ref<GameObject> preWarSysGO, Ref<PrepareSys> callBack);
  void Uninitiate();

  void PrepareInfo(Ref<PrepareSysUIData> data, bool isDouble);  // isDouble: drops are doubled now
  void ShowFieldInfo(bool show);
  void ShowPowerDialog(bool show);
  void ShowChallegeCountDialog(const ChallegeCountInfoData& data);

 private:
  void BindButtons();
  void BindEnemies();
  void BindDrops();
  void BindTips(const Ref<GameObject>& box, std::function<void()> show);  // beside what is touched
  Task HideTipsWhenRead();
  void HideTips();
  void Show(const char* part, bool show);
  void SetSweeps(const PrepareSysUIData& data);
  void SetEnemyInfo(const List<Ref<FormationInfo>>& list, const Ref<FormationInfo>& firstInfo);
  void ShowOnField(const List<Ref<FormationInfo>>& others, const Ref<FormationInfo>& first);
  void FitPlates();
  void SetRewardInfo(const List<Ref<DropTipsInfoData>>& list, bool isDouble);

  Ref<GameObject> m_preWarSysGO;
  Ref<PrepareSys> m_callBack;
  Text m_onField;  // who stands there
  Ref<EnemyInfoBox> m_bossInfo, m_firstInfo;
  List<Ref<EnemyInfoBox>> m_enemyInfo = List<Ref<EnemyInfoBox>>::New();
  Ref<EnemyTipsBox> m_cardTips;
  List<Ref<ItemNormalUI>> m_rewardInfo = List<Ref<ItemNormalUI>>::New();
  Ref<FieldDropInfoBox> m_dropBox;
  List<Ref<DropTipsInfoData>> m_dropDataList;  // as shown
  double m_touchedSince = 0;
};
