// EnemySquadDialogUIMgr: the opponent before a battle: who it is, and the heroes that are still standing.
#pragma once

#include "engine/base/Callback.h"
#include "game/pve/preparation/EnemySquadMemberData.h"
#include "game/ui/TheWindow.h"
#include "game/ui/UIBase.h"

struct EnemySquadDialogData : Shared {
  Text m_playerIcon = "";  // the path of the head's picture
  int headIcon_id_ = 0;    // the head's whole number
  int m_playerLevel = 0, m_playerVipLevel = 0, m_fightNum = 0;
  Text m_playerName = "";
  bool m_canFight = false;
  Text m_cannotReason = "";  // a toast in place of the battle
  List<Ref<EnemySquadMemberData>> enemySquadMemberDatas = enemySquadMemberDatas.New();
  std::int64_t m_playerID = 0;
};

class EnemySquadDialogUI : public UIBase {
 public:
  EnemySquadDialogUI();
  void SetData(Ref<EnemySquadDialogData> data, Callback<> action);

 private:
  void SetVipLevel(int level);
  void OnFight();
  void ShowCardTips(int index);

  List<Ref<EnemySquadMemberUI>> m_heros = m_heros.New();
  Ref<EnemySquadDialogData> m_data;
  Callback<> m_fightAction;
};

class EnemySquadDialogUIMgr : public Shared, public SingleWindow<EnemySquadDialogUIMgr> {
 public:
  void ShowDialog(Ref<EnemySquadDialogData> data, Callback<> action);
  void HideUI();
  void Destory();
  void Destroy() { Destory(); }  // with the visit

 private:
  Ref<EnemySquadDialogUI> m_enemySquadDialogUI;
};
