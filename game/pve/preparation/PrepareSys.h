// PrepareSys: between choosing a stage and its line-up. It shows the stage's enemies, drops and costs, sends
// the heroes off, sweeps what was won with three stars, and buys back the challenges of a day. It is entered
// with a PrepareSysPara; a step back shows the stage prepared last, as it is now.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/SubSysBase.h"
#include "game/pve/preparation/PrepareSysPara.h"
#include "game/ui/dialogs/DialogTypes.h"

class PrepareSysUI;
class Terms;
struct DropTipsInfoData;
struct FormationInfo;
struct PrepareSysUIData;

class PrepareSys : public SubSysBase {
 public:
  PrepareSys();

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;
  void RegisterHandler() override;
  void Fill();

  void BackToLastSys();
  void ChangeToFormationSys();
  void CleanOut(int times);  // sweeps
  void ShowBuyCountDialog(bool isShow);
  void ShowPowerDialog(bool shows);
  void ResetChallegeSuccess();

  static int GetShowCountByTodayCount(int countId, int todayCount, int countNum);

  static inline int m_Times = 1;  // how many sweeps were asked for last

 private:
  struct Record {  // of the stage: the stars won, and the challenges left today
    std::uint8_t stars = 0, left = 0;
  };
  Record GetRecord() const;
  int GetCost() const;  // of a challenge, in stamina

  List<Ref<FormationInfo>> GetFieldInfo(Ref<FormationInfo>& firstInfo) const;  // the boss, or the first one
  List<Ref<DropTipsInfoData>> GetRewardDataList() const;
  void FillSweeps(const Ref<PrepareSysUIData>& data, const Record& record) const;

  // --- The sweep, step by step; each may ask or refuse.
  void CheckExp(int count);
  void SendSweep(int count);
  void MopUpReward(Ref<GameClient::MopUpReward> reward);
  void MopUpDialogClose(DialogEventType type);

  // --- Buying challenges.
  int GetResetCost() const;
  bool AreResetsLeft() const;
  Terms TermsOfReset() const;
  void SendReset();
  void ShowChallegeCountDialog(bool isShow);

  void HandleMopUpNodeEndCmd(Ref<FromServerData> data);
  void HandleNewSceneEventNumStatus(Ref<FromServerData> data);

  // The stage; its request's exit is that of the present entry.
  Ref<PrepareSysPara> m_para;
  Ref<PrepareSysPara> m_last;  // the last one that named a stage
  Ref<PrepareSysUI> m_prepareSysUI;
};
