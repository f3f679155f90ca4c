// RankingListSys: the rankings of the whole server, one board at a time. It asks for a board when it is first
// shown, and again after ten seconds at the earliest; until then it shows what it knows.
//
// The family's city war shows its board over its own screen: InitUI(..., false) and DestroyUI(false).
#pragma once

#include <map>
#include <set>

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"
#include "game/social/rankings/RankingListItemData.h"

class RankFamilyInfoDialog;
class RankingListSysUI;

class RankingListSys : public SubSysBase {
 public:
  using Rows = List<Ref<RankingListItemData>>;

  RankingListSys();
  void InitUI(GameClient::EBillBoardType type, bool sysEnter);
  void DestroyUI(bool sysExit);

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void ExitSys() override;
  void RegisterHandler() override;

 private:
  struct Answer {
    Rows rows;
    Ref<RankingListItemData> own;  // when the answer tells it
  };

  void CheckAccount();
  void AskForFamily();
  void ShowBoard(GameClient::EBillBoardType type);
  void RefreshRankingList();
  void Keep(int board, const Answer& answer);
  int TakeAsked(int named);
  void OnArena(List<Ref<GameClient::SChallegeInfo>> players);
  void OnBoard(List<Ref<GameClient::SBillBoardData>> players);
  void OnNewBoard(Ref<PNewTopListResp> answer);
  Ref<RankingListItemData> OwnRow(const Rows& rows) const;
  void ClickPlayer(Ref<RankingListItemData> row);
  void Exit();

  Ref<RankingListSysUI> m_rankingSysUI;
  Ref<RankFamilyInfoDialog> m_familyInfoDialogUI;
  Chosen<int> m_rankingType{"board"};

  // --- Of one player.
  std::int64_t m_player = 0;
  std::vector<int> m_asked;  // boards whose answers are on their way, in this order
  std::set<int> m_answered;  // since the screen was opened
  std::map<int, Answer> m_answers;
  std::map<int, double> m_nextTime;  // from when on a board may be asked for again
  bool m_familyAsked = false;
};
