// Prayer lots: points buy a number of five digits, of which those that equal the lucky one bring a reward.
// The highest numbers are ranked. Its screen lies over the lobby.
#pragma once

#include "engine/base/List.h"
#include "game/activities/common/Countdown.h"
#include "game/core/ServerListener.h"

class SortitionSysUI;
namespace GameClient {
struct SPrayLotsRankInfo;
}

class SortitionSys : public ServerListener {
 public:
  struct Lots {
    int current = 0, best = 0;  // the numbers drawn; a best one of 0: none yet
    int points = 0, place = 0;  // no place: 0
    int hits = 0;               // of the last draw
    int luckyDigit = 0;
  };
  using Ranking = List<Ref<GameClient::SPrayLotsRankInfo>>;

  static Ref<SortitionSys> GetIns();
  SortitionSys();
  ~SortitionSys() override;
  void Destroy() override;

  void InitPartyLeftTime(bool isEnter);  // asks when it is held; isEnter opens it then
  bool IsOpenSortition();
  bool HotUpdate();
  void Exit();

  void ReqSortition();  // for its screen
  void ReqRestore();

 private:
  void Ask(int request);
  void OnLots(std::int32_t current, std::int32_t best, std::int32_t points, std::int32_t place,
              std::int32_t hits);
  void OnRanking(std::int32_t luckyDigit, Ranking ranking);
  void OnTimes(std::int32_t begin, std::int32_t end, bool isOpen);
  void ShowTime();

  Lots m_lots;
  Ranking m_ranking = m_ranking.New();
  Countdown m_timeLeft;
  bool m_opens = false, m_isDraw = false;
  int m_timer = -1;
  Ref<SortitionSysUI> m_ui;
};
