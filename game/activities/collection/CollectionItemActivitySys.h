// CollectionItemActivitySys: the players collect a thing that enemies drop, and are ranked by how much they
// have. On the last day it can be exchanged for rewards. Its screen lies over the lobby.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/ui/Countdown.h"

class CollectionItemActivityUI;

struct DropRankStateData {
  std::int64_t expire_time = 0;  // exchanges begin then
  int gather_item_sid = 0, cur_item_num = 0;
  List<Ref<GameClient::SDropRankItem>> items = items.New();  // of each exchange, in their order
};

class CollectionItemActivitySys : public ServerListener, public Single<CollectionItemActivitySys> {
 public:
  CollectionItemActivitySys();
  void Destroy() override;

  void Show();
  void UpdateSys(double time);
  void DestroySelf();
  bool HotUpdate();  // true: its screen is open
  bool isShow = false;

  bool CanExchange() const;  // something, now
  // What was collected is worth more in its own exchange, which opens on the last day, than anywhere else.
  bool PaysMost() const;

  const DropRankStateData& State() const { return m_DropRankStateData; }
  const List<Ref<GameClient::SBillBoardData>>& Ranking() const { return m_billBoardData; }

 private:
  void OnState(std::int32_t state, std::int32_t id, std::int64_t begin, std::int64_t expire, std::int64_t end,
               std::int64_t left, std::int32_t item, std::int32_t held,
               List<Ref<GameClient::SDropRankItem>> exchanges);
  void OnRanking(List<Ref<GameClient::SBillBoardData>> ranking);
  void OnExchange(Ref<GameClient::SDropRankItem> exchange);
  void OnCount(std::int32_t held);

  DropRankStateData m_DropRankStateData;
  List<Ref<GameClient::SBillBoardData>> m_billBoardData = m_billBoardData.New();
  Countdown m_timeLeft;
  EachSecond m_second;
  Ref<CollectionItemActivityUI> m_ui;
};
