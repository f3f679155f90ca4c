// The tournament's main screen: tabs, and one of five panels below them, by the stage: the sign-up with the
// last time's best three, the player's battles, the log of a round, the diagram of the final, and bets.
#pragma once

#include <array>

#include "abi/DuelResults.h"
#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"
#include "game/pvp/tournament/IConquerSys.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class ConquerApplyFightInfo;
class ConquerBetInfo;
class ConquerDiagramUIInfo;
class ConquerFightInfo;
class ConquerSysTabBtnUI;
class VNAnimatorController;
struct PlayerVSDialogData;

class ConquerSysUI : public UIBase {
 public:
  using Lines = List<Ref<SConquerLogInfo>>;
  enum Panel { Apply, Fight, Diagram, Log, Bet, PanelCount };
  enum Tab { OfStage = 0, OwnFights = 1, LastTime = 2 };
  static constexpr int linesOfPage = linesOfTournamentLog;

  static Text RoundName(int round);  // "" for one that has none

  explicit ConquerSysUI(Ref<IConquerSys> callBack);

  // Whatever belongs to the tab in this stage; a toast tells why there is nothing.
  void Show(int id, const Lines& logList, std::uint8_t logRound);
  void OpenConquerBetUI();
  void ShowShareUI(std::int64_t record_id_);
  void CloseShareUI();
  bool IsOpen(Panel panel) const;
  int OpenTab() const { return m_openTab; }
  bool ShowsOwnFightsOfLastTime() const;
  void ShowOwnFightsOfLastTime();
  void Destroy() override;

 private:
  void Bind();
  void ShowPanels(int shown);  // PanelCount for none
  void SetSelectTabBtn(int id);

  // --- Sign-up.
  void OpenConquerApplyUI_Idle();
  void OpenConquerApplyUI_Join();
  void ShowTop3();
  void ShowMode(const List<Ref<PlayerVSDialogData>>& dataList);
  void ShowModel(int slot, const PlayerVSDialogData& data);

  void ShowReview();
  void Share(int share_type);

  // --- The player's battles.
  void OpenConquerFightUI_Join();
  void OpenConquerFightUI();
  void ShowFights();
  void ShowFightsState(int losses);
  void ShowEmbattleButtons(bool canChange);
  void RefreshMatchTime();
  void RefreshMatchTime_Fight();
  static std::int64_t TimeToStart();

  // --- The log of a round.
  void OpenConquerLogUI(const Lines& logList, std::uint8_t logRound);
  void ShowLogState();
  void RefreshMatchTime_LogUI();
  void RefreshMatchTime_LogUI_0();
  void PollLogSoon();
  void StopLogPoll() { m_LogUI_MatchTimeTimeId_0.Stop(); }

  static Text StateText(int round, int status);
  void Write(Panel panel, const char* label, const Text& text);
  void Start(Timer& timer, void (ConquerSysUI::*tick)(), float seconds);

  Ref<IConquerSys> m_callBack;
  Ref<GameObject> m_conquerMainUI;
  std::array<Ref<GameObject>, PanelCount> m_panels;
  List<Ref<ConquerSysTabBtnUI>> m_conquerSysTabBtnUIList = m_conquerSysTabBtnUIList.New();
  Ref<ConquerDiagramUIInfo> m_ConquerDiagramUIInfo;

  struct Showcase {
    Ref<GameObject> player;
    Ref<VNAnimatorController> controller;
  };
  static constexpr int honoured = 3;
  std::array<Showcase, honoured> m_showcase;
  Ref<GameObject> m_ConquerSysApplyCamera;

  Ref<ConquerApplyFightInfo> m_ConquerApplyFightInfo;
  List<Ref<ConquerFightInfo>> m_ConquerFightInfoList = m_ConquerFightInfoList.New();
  CellPool<ConquerBetInfo> m_ConquerBetInfoList;
  int m_openTab = OfStage;
  bool m_isOut = false;          // the player has no more battles this time
  std::int64_t m_record_id = 0;  // of the battle that may be shared
  Lines m_told = m_told.New();   // by the log that is shown
  std::uint8_t m_toldRound = 0;
  Timer m_FightUI_JoinMatchTimeTimeId, m_FightUI_MatchTimeTimeId;
  Timer m_LogUI_MatchTimeTimeId, m_LogUI_MatchTimeTimeId_0;
};
