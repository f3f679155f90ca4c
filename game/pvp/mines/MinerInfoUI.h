// Somebody who may be robbed: who it is, what there is to take, and who defends it.
#pragma once

#include "game/pvp/mines/MineDialogs.h"

class NormalCardHeadUI;
struct EnemySquadMemberData;
struct PlayerMineInfoData;

// One of the defenders.
class MinerFllowerInfoItem : public Shared {
 public:
  explicit MinerFllowerInfoItem(Ref<GameObject> memberGo);
  void SetMemberInfo(Ref<EnemySquadMemberData> data);  // none hides it
  Ref<GameObject> GetBoxGo() const { return m_memberGo; }
  Ref<NormalCardHeadUI> GetHeadUI() const { return m_cardHead; }

 private:
  Ref<GameObject> m_memberGo, m_dead;
  Ref<NormalCardHeadUI> m_cardHead;
};

class MinerInfoUI : public MineScreen {
 public:
  MinerInfoUI(Ref<GameObject> root, Ref<IMineSystem> callBack);
  void SetMinerInfo(Ref<PlayerMineInfoData> data, bool isRevenge);

 private:
  void ShowFightButton(bool canFight);
  void ShowLoot(const PlayerMineInfoData& data);
  void ShowCardTips(Ref<GameObject> hero);
  void OnCloseBtn(Ref<GameObject>);

  List<Ref<MinerFllowerInfoItem>> m_memberList = List<Ref<MinerFllowerInfoItem>>::New();
  std::int64_t m_playerID = 0;
};
