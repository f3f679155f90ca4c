// The screen of the fishing contest.
#pragma once

#include "abi/EnumNames.h"
#include "game/minigames/fishing/FishingScreen.h"
#include "game/minigames/fishing/TimeLimitedFishingSys.h"
#include "game/ui/CellPool.h"

class BuyMultiDialog;
class ItemNormalUI;

// Both rods, how many the player has, and where they are bought.
class TimeLimitedFishingRodPanel : public UIBase {
 public:
  TimeLimitedFishingRodPanel(Ref<GameObject> panel, const TimeLimitedFishingData& data);
  void RefreshUI();
  bool HasRod() const;

 private:
  std::array<int, 2> m_rods;
};

// A place of the ranking, with its reward; those that nobody holds are shown as well.
class TimeLimitedFishingRankItem : public UIBase {
 public:
  explicit TimeLimitedFishingRankItem(Ref<GameObject> row);
  void Show(int rank);
  void SetItemData(const TimeLimitedFishingRankItemData& data);

 private:
  void ShowRewardInfo(int rank);

  Ref<ItemNormalUI> m_reward;
};

class TimeLimitedFishingRankUI : public UIBase {
 public:
  static constexpr int MAX_RANK_COUNT = 50;

  explicit TimeLimitedFishingRankUI(Ref<GameObject> panel);
  void ShowRankingList(const TimeLimitedFishingSys::Ranks& ranks, const TimeLimitedFishingRankItemData& own);

 private:
  CellPool<TimeLimitedFishingRankItem> m_rows;
  Ref<TimeLimitedFishingRankItem> m_own;
};

class TimeLimitedFishingSysUI : public FishingScreen {
 public:
  TimeLimitedFishingSysUI(Back<TimeLimitedFishingSys> owner, ButtonCall call, Callback<bool> pulled);
  void Init(Ref<TimeLimitedFishingData> data);
  void Reset();  // to the choice of a rod
  void ShowSelectRodPanel(bool show) { m_rodPanel->Enable(show); }
  void FishingOver(bool isWin, int item) { ShowResult(isWin, item); }
  void RefreshBuyRodDialog(int item, int count, int cost, GameClient::ECostType costType);
  void ShowBuyRodDialog(bool show);
  void ShowRankPanel(const TimeLimitedFishingSys::Ranks& ranks, Ref<TimeLimitedFishingRankItemData> own);

 private:
  void Fill();
  void ShowOutcome(bool isWin) override;

  Back<TimeLimitedFishingSys> m_owner;
  Ref<TimeLimitedFishingData> m_data;
  Ref<TimeLimitedFishingRodPanel> m_rodPanel;
  Ref<BuyMultiDialog> m_buyDialog;
  Ref<TimeLimitedFishingRankUI> m_rankPanel;
};
