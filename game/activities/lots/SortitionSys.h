// SortitionSys: prayer lots: points buy a number of five digits, of which those that equal the lucky one
// bring a reward. The highest numbers are ranked. Its screen lies over the lobby.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/core/ServerListener.h"

class SortitionSysUI;

class SortitionSys : public ServerListener {
 public:
  using Ranking = List<Ref<GameClient::SPrayLotsRankInfo>>;

  static Ref<SortitionSys> GetIns();
  SortitionSys();
  void Destroy() override;

  void InitPartyLeftTime(bool isEnter);  // asks when it is held; isEnter opens it then
  bool IsOpenSortition() const { return m_isOpen; }
  static bool CanDraw();  // the player has points enough
  bool HotUpdate();
  void Exit();

  // For its screen.
  void ReqSortition();
  void ReqRestore();

  int Cur_num() const { return m_cur_num; }
  int Max_num() const { return m_max_num; }  // the best one; 0: nothing drawn yet
  int Score() const { return m_score; }
  int Rank_idx() const { return m_rank_idx; }  // from 1; 0 without a place
  int Hit_cnt() const { return m_hit_cnt; }    // of the last draw
  int LuckNum() const { return m_luckNum; }
  double EndTime() const { return m_endTime; }
  bool NeedDisplayEffect() const { return m_needDisplayEffect; }  // a draw, no restore
  const Ranking& RankList() const { return m_rankList; }          // none until it came

  bool HandleMessage(Ref<GameEvent> evt) override;

 private:
  void ReqSortitionInfo();
  void OpenUI();
  void HandlePrayLotsMessage(std::int32_t cur_num, std::int32_t max_num, std::int32_t score,
                             std::int32_t rank_idx, std::int32_t hit_cnt);
  void HandleRefreshRankList(std::int32_t luckNum, Ranking rankList);
  void HandlePrayLotsActivityInfo(std::int32_t bgnTime, std::int32_t endTime, bool isOpen);

  int m_cur_num = 0, m_max_num = 0, m_score = 0, m_rank_idx = 0, m_hit_cnt = 0, m_luckNum = 0;
  double m_endTime = 0;  // seconds after the start of 1970
  bool m_isOpen = false, m_isEnter = false, m_needDisplayEffect = false;
  Ranking m_rankList;
  Ref<SortitionSysUI> m_sortitionUI;
};
