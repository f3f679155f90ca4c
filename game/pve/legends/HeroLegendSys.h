// HeroLegendSys: the heroes' legends, a tower of stages that begins anew each day, and its nightmares. What
// was won once is swept, the rest is fought; some stages have chests.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"
#include "game/pve/legends/HeroLegendSysUI.h"

class HeroLegendAllBoxUI;
class HeroLegendLevelRewardUI;
class HeroLegendSceneMgr;
class HeroLegendSingleBoxUI;

class HeroLegendSys : public SubSysBase, public IHeroLegendSysCallback {
 public:
  using Story = HeroLegendSysUI::Story;
  using Stories = List<Story>;
  using Rewards = HeroLegendSysUI::Rewards;

  HeroLegendSys();
  static bool ChekShowRedTips();  // a chest is free, or something can be swept

  static HeroLegendBoxUI::BoxState GetBoxState(const Story& story);
  static HeroLegendBoxUI::BoxState GetAllBoxState(const Stories& stories);
  static bool CheckBoxIsFree(const Story& story);
  static bool CheckCanMopUp(const Story& story);
  static Text GetTimesStr(const Story& story);

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void OnSysBack() override;
  void OnShowAllBox() override;
  void OnShowSigleBox(int index) override;
  void OnSelectEnemy(int index) override;
  void OnMopUp() override;
  void OnChallenge() override;
  void OnOpenBox(int times, int index) override;
  void OnAddDiamond() override;
  void OnLevelRewardNext() override;
  void OnBackToCurStep() override;
  void OnModeTab(int index) override;

 private:
  static Stories StoriesOf(bool isNightmare);
  int GetCurModePara() const;
  Story GetSGeneralStoryByIndex(int index) const;
  int CalculateCurStep() const;
  void RefreshStoryData();
  void GoToCurStep();
  void Fill();
  void RefreshSelect(int index);
  List<Text> GetBottomBtnsCost(int index) const;
  void ShowAllBox(Ref<HeroLegendAllBoxUI>& panel, Text tips, int count);
  void ShowScene();

  void MoveYCall();
  void LevelLoadedCall();
  void EnableEnemyPlayer(int index);

  void HandleMopUpNodeEndCmd(Ref<GameClient::MopUpReward> reward);
  void HandleMopGenerlStoryNotify(int cost);
  void HandleOpenChest(int result, Text sceneName, int fieldId, Rewards rewards);
  void HandleResetGeneralState();

  Ref<HeroLegendSceneMgr> m_sceneMgr;
  Ref<HeroLegendSysUI> m_sysUi;
  Ref<HeroLegendAllBoxUI> m_allBoxUi, m_boxRewardUi;  // the second after a sweep
  Ref<HeroLegendSingleBoxUI> m_singleBoxUi;
  Ref<HeroLegendLevelRewardUI> m_levelRewardUi;
  Stories m_storyDataList = Stories::New();
  int m_curStep = 0;  // from 1 on
  Chosen<int> m_selectedIndex{"tale"};
  int m_sweptCount = 0;
  int m_curChekcKilledIndex = -1;  // whose fall is still to be shown
  int m_lastMaxPass = 0;
  bool m_ignoreOpenChestCmd = false;  // while a sweep is under way
  Chosen<bool> m_isNightmareMode{"nightmare"};
};
