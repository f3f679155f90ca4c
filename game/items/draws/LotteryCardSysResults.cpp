// How LotteryCardSys shows what a draw has brought.
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "abi/PlayerRecords.h"
#include "game/items/draws/DrawShow.h"
#include "game/items/draws/LotteryCardRewardPanel.h"
#include "game/items/draws/LotteryCardSys.h"
#include "game/items/draws/LotteryPrices.h"
#include "game/items/soulbox/LotteryCardRewardPaneForSoulbox.h"
#include "game/native/Client.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Icons.h"

using namespace GameClient;

// Results of a GodCard draw are passed over entirely, count included. For the others the panel
// comes first, because RefreshFreeCount also updates the outlook on it and would find none after a
// first draw.
void LotteryCardSys::OnResult(Results results, int drawsToHero, std::uint8_t type) {
  if (type == DrawnFrom::GodCard) return;
  ShowReward(results);
  RefreshFreeCount(drawsToHero);
}

// Works out cost and icon for repeating m_curLotteryType, at the prices that hold now. Free draws
// are left out here; RefreshRewardPanelCost puts their text over the result.
Ref<LotteryCardRewardPanel::RewardPanelData> LotteryCardSys::PriceAgain() const {
  auto data = New<LotteryCardRewardPanel::RewardPanelData>();
  LotteryPrices prices = LotteryPrices::Now();
  const SUserPlayer& player = *game_client_->player_;
  auto coin = PubMethod::GetSpecialItemInfo(ERewardType_Coin);
  data->AgainCostSprite = coin ? coin->Icon : Text("");
  // Shows the inspect coins if there are enough, else the coin price. With 10 needed and a price
  // of 5000, owning 12 gives "10" with the inspect icon and no currency type, while owning 9 gives
  // "5000" with the coin icon set above.
  auto payWith = [&](int owned, int needed, const char* icon, int coins) {
    data->AgainCost = Str(owned >= needed ? needed : coins);
    if (owned >= needed) {
      data->AgainCostSprite = icon;
    } else {
      data->AgainCostType = ECostType_Coin;
    }
  };
  switch (m_curLotteryType) {
    case LotteryCardType::CoinOne:
      payWith(player.inspect_coin_, prices.inspect, LotteryPrices::inspectIcon, prices.coinOne);
      break;
    case LotteryCardType::CoinTen:
      payWith(player.inspect_seniorcoin_, prices.inspectSenior, LotteryPrices::inspectSeniorIcon,
              prices.coinTen);
      break;
    case LotteryCardType::MoneyOne:
      data->AgainCostType = ECostType_Money;
      // The call returns the icon and writes the cost into AgainCost.
      data->AgainCostSprite = LotteryPrices::GetMoneyOneIcon(data->AgainCost, prices.moneyOne);
      break;
    case LotteryCardType::MoneyTen:
      data->AgainCostType = ECostType_Money;
      data->AgainCostSprite = LotteryPrices::GetMoneyTenIcon(data->AgainCost, prices.moneyTen);
      break;
  }
  data->UseAtlas = PubMethod::GetAtlasByAtlasName("Share_Atlas");
  return data;
}

void LotteryCardSys::ShowReward(Results results) {
  if (!results || !m_sysGO) return;
  // Only cards without an item id count as heroes who joined. They pile up over repeated draws
  // until the panel is closed, when OnResultEvent hands them on together.
  for (const auto& result : results)
    if (result->type_ == ERewardType_Card && result->item_id_ < 1) m_joined.Add(result->card_id_);
  auto data = PriceAgain();
  data->rewardBoxList = LotteryCardRewardPanel::GetRewardBoxes(results);
  data->AgainText = Lang(data->rewardBoxList.Count() == 1 ? 1748 : 1749);

  // The panel is kept for the draws that follow, so making another from its own button fills the
  // same one again.
  if (!m_lotteryCardRewardPanel) {
    m_lotteryCardRewardPanel =
        New<LotteryCardRewardPanel>(m_sysGO, Callback<DialogEventType>{this, &LotteryCardSys::OnResultEvent},
                                    "LotteryCardSys/LobbyCardRewardPanel");
  }
  m_lotteryCardRewardPanel->ShowReward(data);
  // Begins only after the panel has its boxes, which the show presents. From here OnLottery
  // refuses further draws until the show is over.
  m_show->Begin(m_lotteryCardRewardPanel, results);
}

// However far it is, the next draw is free to begin.
void LotteryCardSys::EndPresentation() {
  // ExitSys comes here even when nothing was drawn, so Close has to cope with an empty panel.
  m_show->Close(m_lotteryCardRewardPanel);
}

void LotteryCardSys::ShowRewardForSoulbox() {
  if (!m_sysGO) return;
  if (!m_sblotteryCardRewardPanel) {
    m_sblotteryCardRewardPanel = New<LotteryCardRewardPaneForSoulbox>(
        m_sysGO, "LotteryCardSys/RewardPanelForSoulBox",
        Callback<SoulBoxUIEvent>{this, &LotteryCardSys::OnSoulBoxUIEvent});
  }
  auto data = New<LotteryCardRewardPaneForSoulbox::RewardPanelData>();
  data->RewardDic = m_soulBoxGroups;
  // Each opening brings one group, so a single group means that the box was opened once, and the
  // button offers the same number again.
  data->IsOne = m_soulBoxGroups.Count() == 1;
  data->AgainText = Lang(data->IsOne ? 1750 : 1751);
  // m_costNum is for one opening by now: at 20 the button shows "20" after one and "100" after
  // five, which is what DrawSoulBox will ask for.
  data->AgainCost = Str(data->IsOne ? m_costNum : 5 * m_costNum);
  data->AgainCostType = static_cast<ECostType>(m_costType);
  // Without an entry for this currency the atlas and icon stay empty, and the cost is still shown.
  if (auto info = PubMethod::GetSpecialItemInfo(static_cast<ECostType>(m_costType))) {
    data->UseAtlas = PubMethod::GetAtlasByAtlasName(info->Atlas);
    data->AgainCostSprite = info->Icon;
  }
  m_sblotteryCardRewardPanel->ShowReward(data);
}
