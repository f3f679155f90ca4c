// FightRankDialogMgr: the race for the greatest power: goals with a reward for each, and a ranking at the
// end. Its window lies over the lobby, which shows its button while the race lasts.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "game/core/Chosen.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/ui/Countdown.h"

class FightRankDetailUI;
class FightRankDialogUI;

// The names are those by which the native library knows the tabs.
ENUM(EFightRankDialogType, std::int32_t, ActivityReward = 0, FightReward = 1, FightRank = 2, Introduce = 3,
     Rule = 4, None = 5)

enum FightRankRewardKind { OfPlace, OfGoal };  // as the native library has them

class FightRankDialogMgr : public ServerListener, public Single<FightRankDialogMgr> {
 public:
  FightRankDialogMgr();
  void Destroy() override;

  void Show();
  bool CheckShowRedTips();
  void UpdateSys(double time);
  bool FileHotUpdate();  // true: its open screen was built anew

  // --- For its window.
  void ChangeTab(EFightRankDialogType type);
  void OnDetail();
  void OnClose();

  bool isOver = true;

 private:
  using States = Map<std::int32_t, std::uint8_t>;  // by goal: 0 open, 1 reached, 2 taken

  void OnStatus(Ref<GameClient::SFightRankData> data, States states);
  void OnReward(std::int32_t goal, std::uint8_t state);
  void OnRanking(List<Ref<GameClient::SBillBoardData>> ranking);
  void CheckOver();
  void Fill();

  Ref<GameClient::SFightRankData> m_sFightRankData;  // none until the server has told
  States m_statesDict;
  Countdown m_timeLeft;
  EachSecond m_second;
  Ref<FightRankDialogUI> m_fightRankDialogUI;
  Ref<FightRankDetailUI> m_fightRankDetailUI;
  EFightRankDialogType m_curType = EFightRankDialogType::None;
  Chosen<EFightRankDialogType> m_page{"race's page", EFightRankDialogType::FightReward};
};
