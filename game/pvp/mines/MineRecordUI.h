// Who has robbed the player's mines, and the way to revenge.
#pragma once

#include "game/pvp/mines/MineDialogs.h"
#include "game/ui/CellPool.h"

struct ItemNormalData;

// One log entry made ready to show: the texts and the sprite name are finished, while the ids and
// the flag stay raw for the click on revenge.
struct MineRecordDialogInfo : Shared {
  List<Ref<ItemNormalData>> m_rewardInfoBox = List<Ref<ItemNormalData>>::New();
  Text m_result, m_playerLevel, m_playerName, m_info;
  bool m_realResult = false;  // the defenders held
  // The first is the robber, the second the log entry that revenge refers to.
  std::int64_t m_playerID = 0, revangeId = 0;
  std::uint8_t revenge_flag = 0;
  int headId = 0;
};

class MineRecordItem : public Shared {
 public:
  explicit MineRecordItem(Ref<GameObject> root);
  // Has to be called before the button can be pressed, since OnRevengeBtn goes through this
  // reference.
  void SetCallBack(Ref<IMineSystem> callBack) { m_callBack = callBack; }
  void SetRecordItem(Ref<MineRecordDialogInfo> data);  // none hides it

 private:
  void ShowRewards(const List<Ref<ItemNormalData>>& rewards);
  void OnRevengeBtn(Ref<GameObject>);

  Ref<GameObject> m_gameObject;
  Ref<IMineSystem> m_callBack;
  std::int64_t m_playerID = 0, m_revengeId = 0;
  std::uint8_t m_revengeFlag = 0;
};

class MineRecordUI : public MineScreen {
 public:
  MineRecordUI(Ref<GameObject> root, Ref<IMineSystem> callBack);
  void setRecordData(List<Ref<GameClient::SMineRobbedLog_Pack>> logs);

 private:
  void OnCloseUI(Ref<GameObject>);

  CellPool<MineRecordItem> m_items;
};
