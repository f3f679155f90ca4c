/*
 * Puts the panel that fits a battle's outcome on the screen, with at most one in use at a time.
 * Each Show operation goes through Open, which hides the panel in use, takes the wanted one from
 * the shared cache or builds it, and switches it on; only then does the panel get its data. Update
 * and Uninitiate act on the panel in use, and the callbacks bound in the constructor lead from the
 * panels back to the battle.
 */
#include "game/battle/results/AfterBattleUIMgr.h"

#include "game/battle/results/NormalBattleLosePanel.h"
#include "game/battle/results/NormalBattleWinPanel.h"
#include "game/battle/results/RankBattleWinLosePanel.h"
#include "game/battle/results/ShowHeroBattleWinPanel.h"
#include "game/battle/results/ShowLeaderBattleLosePanel.h"
#include "game/battle/results/ShowRewardBattleWinPanel.h"

AfterBattleUIMgr::AfterBattleUIMgr(Ref<IBattleUICallBack> callBack)
    : m_statistics(callBack, &IBattleUICallBack::ShowStatistics),
      m_finish(callBack, &IBattleUICallBack::OnFinishScene),
      m_upgrade(callBack, &IBattleUICallBack::ShowUpgrade),
      m_upgradeBtn(callBack, &IBattleUICallBack::OnUpgradeBtnEvent) {}

void AfterBattleUIMgr::Update(double time) {
  if (m_currentUsePanel) m_currentUsePanel->Update(time);
}

void AfterBattleUIMgr::Uninitiate() {
  // The member is emptied before the panel is hidden, so a second call finds nothing to do.
  auto panel = std::exchange(m_currentUsePanel, nullptr);
  if (panel && panel->IsThere()) panel->Enable(false);
}

// The screen of an earlier battle, or a new one, in place of what was shown.
template <class Panel, class... Args>
Ref<Panel> AfterBattleUIMgr::Open(Text key, const Args&... args) {
  Uninitiate();
  auto cache = InteractedSysUiCacheMgr::GetInstance();
  auto panel = Cast<Panel>(cache->GetCacheUi(ESubSys::FIELD, key));
  // The cache may have nothing under this key, or a panel that is no longer there; either way a
  // new one is built and stored under the same key.
  if (!panel || !panel->IsThere()) {
    panel = New<Panel>(args...);
    cache->AddCacheUi(ESubSys::FIELD, panel, key);
  }
  panel->Enable(true);
  m_currentUsePanel = panel;
  return panel;
}

void AfterBattleUIMgr::ShowNormalFieldWin(Ref<NormalBattleWinData> normalWinData, Callback<> finishCall) {
  Open<NormalBattleWinPanel>("NormalBattleWinPanel", m_statistics, m_finish)
      ->ShowNomalFieldWin(normalWinData, finishCall);
}

void AfterBattleUIMgr::ShowHeroBattleWinPanel(int fieldScore, List<Ref<AfterHaveHeadData>> heroDataList,
                                              Ref<AfterHeroBaseData> playerData, Text playerName,
                                              Ref<Material> head, Callback<> finishCall) {
  // The word class is needed here: inside this member function its own name hides the panel's
  // class of the same name.
  Open<class ShowHeroBattleWinPanel>("ShowHeroBattleWinPanel", m_statistics, m_finish)
      ->Show(fieldScore, heroDataList, playerData, playerName, head, finishCall);
}

void AfterBattleUIMgr::ShowRewardBattleWinPanel(const RewardBattleWinData& data, Callback<> finishCall) {
  Open<class ShowRewardBattleWinPanel>("ShowRewardBattleWinPanel", m_statistics, m_finish)
      ->Show(data, finishCall);
}

void AfterBattleUIMgr::ShowNormalFieldLose(bool showRune, bool showPlayer, bool showUpgrade,
                                           const Text& hint) {
  // This panel takes m_upgradeBtn, whose callback carries an UpgradeSelfBtnType; the other lost
  // panels take the plain m_upgrade.
  auto panel = Open<NormalBattleLosePanel>("NormalBattleLosePanel", m_statistics, m_finish, m_upgradeBtn);
  panel->Show(showRune, showPlayer, showUpgrade);
  panel->SetHint(hint);
}

void AfterBattleUIMgr::ShowNoLeaderLosePanel(bool showUpgrade) {
  Open<NoLeaderBattleLosePanel>("NoLeaderBattleLosePanel", m_statistics, m_finish, m_upgrade)
      ->Show(showUpgrade);
}

void AfterBattleUIMgr::ShowPlayerBattleLosePanel(bool isRob, Ref<Material> playerTexuture, bool showUpgrade) {
  Open<ShowLeaderBattleLosePanel>("ShowLeaderBattleLosePanel", m_statistics, m_finish, m_upgrade)
      ->Show(isRob, playerTexuture, showUpgrade);
}

void AfterBattleUIMgr::ShowRankWinLose(const BattleResultHeadInfo& myself, const BattleResultHeadInfo& others,
                                       bool win, Ref<RankResultInfo> rank, bool showUpgrade) {
  // One class serves both outcomes, so the path is also the cache key: a victory and a defeat are
  // kept as two panels, and neither is taken for the other.
  Text path = win ? "FieldSys/RankBattleWinPanel" : "FieldSys/RankBattleLosePanel";
  Open<RankBattleWinLosePanel>(path, path, m_statistics, m_finish, m_upgrade)
      ->Show(myself, others, rank, win, showUpgrade);
}
