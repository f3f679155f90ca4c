// BarbarianbreakoutSys: the breakout against the barbarians, a campaign of the family's members. Three teams
// attack one city after another by themselves; rewards wait for each stage, for stories and for deeds. What
// is shown is built anew from the native library's records whenever it tells of a change.
#pragma once

#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"
#include "game/pve/breakout/IBarbarianbreakout.h"

class BarbarianbreakoutSceneMgr;
class BarbarianbreakoutSysUI;
class NPCWordInstructionUI;

class BarbarianbreakoutSys : public SubSysBase, public IBarbarianbreakout {
 public:
  BarbarianbreakoutSys();
  static bool CheckRodPoint();  // something can be claimed, or it wasn't looked at today

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void CityClick(CityClickType type, int cityID) override;
  void BtnListClick(BarbarianbreakoutBtnType btnType) override;
  void DispatchCards(int cityID) override;
  void GetBoxReward(int id, Rewards rewards, int type, int cityID) override;
  void GetBoxRewardOneKey(int cityId, Rewards rewards) override;
  void GetPloyReward(Rewards rewards, int cityID) override;

 private:
  void LoadedScenes();
  void HandleRefreshSouthCmd(int type);
  void Claim(const Text& command, const Rewards& rewards);
  void EndClaim();
  void Fill();
  void ShowMembers();
  void ShowRules();
  void Leave();
  void CenterCity();
  void OpensAgain(BarbarianbreakoutBtnType button);  // the panel that it has opened

  // --- What the records say: BarbarianbreakoutModel.cpp.
  int GetSouthMainData();  // answers the city under attack
  static void SetStates(const List<Ref<BarbarianCityData>>& cities, int attacked);
  Ref<BarbarianCityData> CityOf(int cityID) const;
  static RewardRows GetWantedRewardData();
  static bool HasRewardToTake();  // for a deed
  RewardRows GetCityBoxRewardData(int cityID) const;
  List<Ref<RewardPreviewData>> GetPreviewData() const;
  List<Ref<ReportCityData>> GetReportData() const;

  Ref<BarbarianbreakoutSysUI> m_sysUI;
  Ref<BarbarianbreakoutSceneMgr> m_sceneMgr;
  Ref<NPCWordInstructionUI> m_wordUI;
  Ref<BarbarianData> m_barbarianData = New<BarbarianData>();
  List<Ref<RewardPreviewData>> m_rewardPreviewDatas;  // as first asked for
  Ref<ChangeSysPara> m_changeSysPara;
  int m_sixFight = 0;  // the player's power, on entry
  int m_selectCityID = 0;
  Chosen<int> m_centered{"city"};  // that the map went to last
  Rewards m_showRewards;           // of the claim that waits for its answer
};
