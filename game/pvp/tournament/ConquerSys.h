// ConquerSys: the cross-server tournament. Its screens ask it for everything; what is asked of the server
// opens them when the answer has come, and events bring up to date whatever is open.
#pragma once

#include "abi/EnumNames.h"
#include "game/battle/formation/StoredLineUp.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"
#include "game/pvp/tournament/ConquerRecords.h"
#include "game/pvp/tournament/IConquerSys.h"

class ConquerEmbattleUI;
class ConquerFinalEightEmbattleUI;
class ConquerKnockoutEmbattleUI;
class ConquerRankingSysUI;
class ConquerSelectEmbattleUI;
class ConquerSysExchangePanelScript;
class ConquerSysUI;

class ConquerSys : public SubSysBase, public IConquerSys {
 public:
  ConquerSys();
  static bool CheckShowRedTips();  // one may sign up, or it is being fought
  static void ShowAgain(const Text& record);

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void ExitSys() override;
  void RegisterHandler() override;

  // --- What the screens ask for.
  void OnBackBtn() override;
  void ChangeTab(int id, bool bSelect) override;
  void OnApplyBtn() override;
  void OnBackBtn_KnockoutEmbattle() override;
  void OnBackBtn_FinalEightEmbattle() override;
  void OnSaveEmbattleBtn() override;
  void OnKEDragEquipFashion(int index0, int index1) override;
  void OnKEClickFashionItems(int index) override;
  void ShowKnockoutEmbattle() override;
  void OnBackBtn_ConquerSelectEmbattle() override;
  void ConquerSelectChangeTab(int id, bool bSelect) override;
  void OnFEDragEquipFashion(int index0, int index1) override;
  void GetBox(int id) override;
  void ShareUI(std::int64_t id) override;
  void ShowConquerBetUI() override;
  void BetBsck() override;
  void ClickRankingPlayer(Ref<RankingListItemData> itemData) override;
  void RankBack() override;
  void OnClickExchangeBtn(int id) override;
  void ShowExchangeUI() override;

 private:
  using Lines = List<Ref<SConquerLogInfo>>;
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  // What the player has asked to see. The answer opens it; another wish takes its place.
  enum class Wish { Nothing, State, LineUp, Diagram, Log, Bets };
  bool Grants(Wish wish);

  // --- The main screen. It is hidden while another one lies over it.
  void Show(int id);
  void Draw(int id);
  bool MustAskForLog();
  void RefreshOpenPanel();
  void HideMain();
  bool IsAsBefore() const;
  void ReturnToMain(int otherwise);
  template <class LineUp>
  void LeaveLineUp(Ref<LineUp>& lineUp);
  bool IsMainShown() const;
  void CloseLineUps();
  int TabToReturnTo() const;

  void ShowKnockoutEmbattleUI(Ref<ConquerorInfo> player = nullptr, Ref<ConquerFormation> lineUp = nullptr);
  void ShowFinalEightEmbattleUI(Ref<ConquerorInfo> player = nullptr, Ref<ConquerFormation> lineUp = nullptr);
  void OpensAgain(const ConquerEmbattleUI& lineUp, const Ref<ConquerorInfo>& player);  // after an errand
  void ShowConquerSelectEmbattleUI(int id);
  void ShowRankingUI();
  bool Exchange(const Ref<ConquerEmbattleUI>& screen, int index0, int index1);
  static StoredLineUp::Heroes OwnLineUp();
  bool LosesChanges() const;  // whoever leaves now, and he is told so
  void OnNoAnswer();
  void EndLoading();

  static bool ShowErrrorCode(int ret);  // true when there was an error

  // --- What the server tells.
  void OnSyncInfo();
  void OnJoin(int ret);
  void OnGetFormation(int ret);
  void OnGetConqueror(int ret, EConquerStage stage, Ref<ConquerorInfo> player, Ref<ConquerFormation> lineUp);
  void OnEmbattle(int ret);
  void OnBattleBegins();
  void AskForPeak();
  void AskForState();
  void OnSyncBattleInfo(int ret);
  void OnSyncPeakInfo(int ret);
  void OnDrawReward(int ret, int battleId, Rewards rewards);
  void OnLogInfo(int log_begin_index, Lines lines);
  void OnGetBetInfo(int ret);
  void OnBetIn(int ret);
  void OnRankingList(int ret);
  void OnShareVideo(int ret);
  void OnShopInfo(int ret);
  void OnShopBuy(int ret, int item_sid);

  Ref<ConquerSysUI> m_ConquerSysUI;
  Ref<ConquerKnockoutEmbattleUI> m_ConquerKnockoutEmbattleUI;
  Ref<ConquerFinalEightEmbattleUI> m_ConquerFinalEightEmbattleUI;
  Ref<ConquerSelectEmbattleUI> m_ConquerSelectEmbattleUI;
  Ref<ConquerRankingSysUI> m_ConquerRankingSysUI;
  Ref<ConquerSysExchangePanelScript> m_ConquerSysExchangePanelScript;

  StoredLineUp m_stored;
  Wish m_wish = Wish::Nothing;
  Chosen<Ref<ConquerFormation>> m_picked{"line-up"};  // while it is being put together
  Timer m_loadingTimer;
  int m_tabLeft = 0, m_stageLeft = -1;  // for a battle, after which one is back there while that stage lasts
  int m_stageBehind = -1;               // in which another screen was opened over the main one
  Lines m_log = m_log.New();            // of the round that follows
  std::uint8_t m_logRound = 0;
};
