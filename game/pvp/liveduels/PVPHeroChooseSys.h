// PVPHeroChooseSys: the choice of heroes before a live duel. The one who begins picks two, the other four,
// then four and two; or both pick all six at once. The native library says when a step ends: then what is
// missing is chosen by itself. When both have lined up, the battle begins after a countdown.
#pragma once

#include "abi/RecordNames.h"
#include "game/battle/formation/FormationSysBase.h"
#include "game/core/TimerHelper.h"

struct PVPHeroChooseSysPara;

class PVPHeroChooseSys : public FormationSysBase {
 public:
  PVPHeroChooseSys() : FormationSysBase(ESubSys::PVPHeroChooseSys) {}
  static Text BlackTimeTips();  // what leaving a duel costs

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;
  void RegisterHandler() override;

 protected:
  void RegisterInfo(Ref<ChangeSysPara> para) override;
  void StartBattleImpl() override;
  void BackToLastSysImpl() override;
  void ClickHeroImpl(int cardId) override;
  void ClickSlotImpl(std::uint8_t slotId) override;
  void ClickOutImpl(std::uint8_t slotId) override;

 private:
  void ChooseInit();
  void StartChoose();
  void PlayWithPlayer();
  void Clock(Callback<> tick);  // each second, in place of the one before

  // --- Steps.
  int GetNeedSelectNum(int step) const;
  void BeginStep();
  void RepeatForPlayer();
  Text GetLeftTimeStr(int seconds) const;
  bool HasPickedEnough() const;
  void AutoPick();
  void SendPickCmd();
  void Redraw();
  void NameStep();

  // --- The line-up stands.
  void SendFormation();
  void AllReady();
  void ReadyTicktack();
  void GoForFight();

  // --- What the native library tells.
  void OnRivalPicked(List<Ref<GameClient::SCardDisplayInfo>> heroes, std::uint8_t ready);
  void OnPickEndTime(std::int64_t end);
  void OnReady(std::uint8_t rivalReady, std::uint8_t attackFlag);
  void OnRivalLeave(std::uint8_t isWin);

  bool IsDuelOfFriends() const { return m_enterType == FieldEnterType::PK; }

  Ref<PVPHeroChooseSysPara> m_sysPara;
  List<int> m_picks;  // for each of one's own steps
  int m_step = 0;     // -1 before the first of who comes second
  Timer m_timerId;
  bool m_isFirst = false, m_togetherPick = false;
  bool m_isWait = true;        // it isn't the player's turn
  bool m_hold = false;         // the time was over, and the answer isn't there yet
  bool m_stopTicktack = true;  // until the end of a step is told
  double m_pickEndTime = -1;
  bool m_formationSaved = false, m_isReady = false, m_hasSendAttackUser = false;
  bool m_isOver = true;           // one side has left
  int m_roundTime = 0;            // to the battle
  std::uint8_t m_attackFlag = 0;  // 1: this side begins the battle
};
