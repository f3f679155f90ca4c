// ExpeditionSys: the expedition, a ladder of battles in which the heroes' wounds stay. Between them the
// player chooses whom to fight next, finds chests, and buys skills for the stars that he has won. What was
// passed once can be swept. The native library knows how far the player is; it tells what is to be shown
// next.
#pragma once

#include "abi/CommonRecords.h"
#include "abi/PveRecords.h"
#include "abi/RecordNames.h"
#include "game/core/SubSysBase.h"
#include "game/pve/expedition/IExpeditionUICallBack.h"

class ExpeditionAddHpUI;
class ExpeditionBlackStyleUI;
class ExpeditionIntroductionDialog;
class ExpeditionPassRewardUI;
class ExpeditionPayBoxUI;
class ExpeditionRespawnPanel;
class ExpeditionScene;
class ExpeditionSysUISys;

class ExpeditionSys : public SubSysBase, public IExpeditionUICallBack {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  ExpeditionSys();

  // --- For everybody.
  static int GetExpeditionResetTimes();  // a day
  static int GetExpeditionRemain();      // of them
  static bool CheckShowRedTips();
  static bool CanGetPassReward();
  static bool HasStarRewardCanGet();
  static void ShowIntroductionDialog();

  // --- Bringing fallen heroes back.
  static int GetRespawnItemCount();
  static int GetRespawnItemCost();
  static void ShowNotEnoughItem2Respawn();
  static bool NeedShowRedSpot();  // somebody could come back, to fight on

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void OnBackBtn() override;
  void OnResetBtn() override;
  void OnChallengeBtn() override;
  void OnPassReward() override { RefreshPassReward(); }
  void OnMopUp() override { ShowMopUpTextDialog(); }
  void OnBuffBtn() override;
  void OnNextBtn() override;
  void OnSkillPick(int skillId, int nodeId, int cost) override;
  void OnClosePayBox(int nodeId, int boxId) override;
  void OnOpenPayBox(int nodeId, int boxId, int costMoney) override;
  void OnClickPayBox(Ref<ExpeditionPayBoxItemData> data) override;
  void OnOpenPayBoxs(int times) override;
  void OnStarReward() override;
  void OnGetStartReward(int id) override;
  void OnRespawn() override;

 private:
  // What lies on the way of a sweep.
  struct Finds {
    bool freeBox = false, skillPick = false, payBox = false;
  };

  // --- The run: ExpeditionSys.cpp.
  void Fill();
  void Forward();
  void ResetExpedition();
  void ExitExpedition();
  void HandleFinishCreateExpedition();
  void HandleExpeditionSelectInfoCmd();

  // --- What is found, and sweeps: ExpeditionSysFinds.cpp.
  void DialogShow(EExpeditionDialogType type, Value data);
  void HandleExpRefresh(int type);
  void HandleExpReward(int type, Rewards rewards);
  void HandleAddHpEnd(int card_sid);
  void ShowSkillsBought(bool isBought);
  void ShowSweptSkills();
  void ShowSweptPayBoxes();
  void RefreshPayBoxesInMopUp();
  void CheckPayBoxTabShowInMopUp();
  void ShowMopUpTextDialog();
  void MopUp();
  void ShowAddHpDialog();
  void ClosePayBox();
  int GetBoxUsedTimes(int node) const { return m_boxUsedTimes.Find(node); }
  void AddBoxUsedTimes(int node, int times);
  Ref<ExpeditionPayBoxItemData> PayBoxOf(int node) const;
  template <class T>
  Ref<T> Shown(EExpeditionDialogType type) const;  // the frame's content of that type, or none

  // --- What is given in the long run, and fallen heroes: ExpeditionSysRewards.cpp.
  void RefreshPassReward();
  void RefreshRewardStates();
  void RefreshBuffInfo();
  void HandleRoundReward();
  void HandleStarReward(std::uint8_t isNotice, List<int> ids);
  void HandleReviveCard(int card_sid);

  static inline Ref<ExpeditionIntroductionDialog> m_introductionDialog;

  Ref<ExpeditionScene> m_scene;
  Ref<ExpeditionSysUISys> m_expeditionUi;
  Ref<ExpeditionBlackStyleUI> m_expeditionBlackStyleUI;
  Ref<ExpeditionAddHpUI> m_expeditionAddHpUI;
  Ref<ExpeditionPassRewardUI> m_expeditionPassRewardUI;
  Ref<ExpeditionPayBoxUI> m_expeditionPayBoxUI;
  Ref<ExpeditionRespawnPanel> m_respawnPanel;

  GameClient::SExpeditionInfo m_sexpedition_info;
  List<Ref<GameClient::SCardDisplayInfo>> m_card_display_infos;
  int m_curNodeId = 0, m_maxNodeId = 0;
  int m_canMopupNode = 0;  // that a sweep leads to
  bool m_canMopUp = false, m_needShowMopUp = false;
  List<ExpeditionLevelPickItemData> m_levelPickData;

  int m_pickSkillCost = -1, m_pickSkillId = -1, m_pickSkillNodeId = -1;  // the skill that is being bought
  Map<int, int> m_boxUsedTimes = m_boxUsedTimes.New();                   // by node
  int m_openPayBoxsTimes = 0;
  std::optional<Finds> m_finds;  // none until the sweep's way was looked through
  bool m_payBoxEnable = false;
  bool m_nextBtnCooling = false;  // until the sweep's next step has come
};
