// How LotteryCardSys presents what a draw has brought: box after box, and each hero in a show of its own.
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "game/core/TimerHelper.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/CardShowDialog.h"
#include "game/heroes/DestinyActiveShowMgr.h"
#include "game/items/lottery/LotteryCardRewardPaneForSoulbox.h"
#include "game/items/lottery/LotteryCardRewardPanel.h"
#include "game/items/lottery/LotteryCardSys.h"
#include "game/items/lottery/LotteryPrices.h"
#include "game/native/model/CardBag.h"
#include "game/scene/AudioEventData.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Icons.h"

using namespace GameClient;

namespace {

// The first is how long the panel stands before CheckHero starts, the second the step from box to
// box: the third box in an unbroken run is due after 3 * 0.15 = 0.45 seconds.
constexpr float m_startDelayTime = 2.1f, m_useTimePerBox = 0.15f;

}  // namespace

void LotteryCardSys::OnResult(Results results, int drawsToHero, std::uint8_t type) {
  constexpr int godCard = 3;  // a draw of another feature
  if (type == godCard) return;
  ShowReward(results);
  RefreshFreeCount(drawsToHero);
}

void LotteryCardSys::ShowReward(Results results) {
  m_curCheckIndex = 0;
  // Kept in a member, as CheckHero goes through the list in several calls, long after this one has
  // returned.
  m_rewardItemList = results;
  if (!results || !m_sysGO) return RefreshMain();

  auto data = New<LotteryCardRewardPanel::RewardPanelData>();
  LotteryPrices prices = LotteryPrices::Now();
  const SUserPlayer& player = *game_client_->player_;
  auto coin = PubMethod::GetSpecialItemInfo(ERewardType_Coin);
  // The coin's icon is what stands unless a case below puts another in its place, as where the
  // player has an inspect_coin_.
  data->AgainCostSprite = coin ? coin->Icon : Text("");
  switch (m_curLotteryType) {
    case LotteryCardType::CoinOne:
      data->AgainCost = Str(player.inspect_coin_ ? prices.inspect : prices.coinOne);
      if (player.inspect_coin_) data->AgainCostSprite = LotteryPrices::inspectIcon;
      break;
    case LotteryCardType::CoinTen:
      data->AgainCost = Str(player.inspect_seniorcoin_ ? prices.inspectSenior : prices.coinTen);
      if (player.inspect_seniorcoin_) data->AgainCostSprite = LotteryPrices::inspectSeniorIcon;
      break;
    case LotteryCardType::MoneyOne:
      data->AgainCostSprite = LotteryPrices::GetMoneyOneIcon(data->AgainCost, prices.moneyOne);
      break;
    case LotteryCardType::MoneyTen:
      data->AgainCostSprite = LotteryPrices::GetMoneyTenIcon(data->AgainCost, prices.moneyTen);
      break;
  }
  data->UseAtlas = PubMethod::GetAtlasByAtlasName("Share_Atlas");
  AudioEventData::Play(AudioType::LotteryCard_Op);
  // A result without box data gets no box, so the text chosen below follows the boxes that are
  // shown and not the number of results.
  for (auto result : results) {
    if (auto box = LotteryCardRewardPanel::GetRewardBoxData(result)) data->rewardBoxList.Add(box);
  }
  data->AgainText = Lang(data->rewardBoxList.Count() == 1 ? 1748 : 1749);

  m_allCardFinish = false;
  m_startDelayTimerId = TimerHelper::SetTimer({this, &LotteryCardSys::CheckHero}, m_startDelayTime);
  if (!m_lotteryCardRewardPanel) {
    m_lotteryCardRewardPanel =
        New<LotteryCardRewardPanel>(m_sysGO, Callback<DialogEventType>{this, &LotteryCardSys::OnResultEvent},
                                    "LotteryCardSys/LobbyCardRewardPanel");
  }
  m_lotteryCardRewardPanel->ShowReward(data);
  RefreshMain();
}

void LotteryCardSys::SoundAfter(float seconds, AudioType sound) {
  // The numbers are kept so that EndPresentation can stop sounds that are still to come.
  m_soundTimerIds.Add(TimerHelper::SetTimer({this, [sound] { AudioEventData::Play(sound); }}, seconds));
}

// Goes on from m_curCheckIndex and stops at each hero. ShowHero, CardShowDialogHide and GoOn then
// lead back here, and the next call takes up the rest with its delay at 0 again.
void LotteryCardSys::CheckHero() {
  if (!m_lotteryCardRewardPanel || !m_rewardItemList) return EndPresentation();
  m_lotteryCardRewardPanel->SetRewardAnimation(true);
  float delay = 0;
  while (m_curCheckIndex < m_rewardItemList.Count()) {
    // The index moves on before the hero is shown, so the call from GoOn does not find the same
    // hero again. With two things and then a hero, sounds are set for 0.15 and 0.30 seconds, the
    // hero for 0.45, and the index is left at 3.
    auto result = m_rewardItemList[m_curCheckIndex++];
    delay += m_useTimePerBox;
    Ref<GameCard> card;
    if (result->type_ == ERewardType_Card) {
      card = VornCore::GetIntance()->GetDataMgr()->GetCardBag()->getGameCard(result->card_id_);
    }
    if (card) {
      int fragments = result->item_id_ >= 1 ? result->num_ : 0;
      m_showHeroTimerId =
          TimerHelper::SetTimer({this, [this, card, fragments] { ShowHero(card, fragments); }}, delay);
      return;
    }
    SoundAfter(delay, AudioType::LotteryCard_Fall);
  }
  // A call after the end has been reached would otherwise play the closing sound twice.
  if (m_allCardFinish) return;
  SoundAfter(delay + 0.1f, AudioType::LotteryCard_End);
  m_allCardFinish = true;
  // A number other than -1 means that a hero was shown; ShowHero and GoOn have then moved the
  // guide on already. Only a draw without heroes does it here.
  if (std::exchange(m_showHeroTimerId, -1) == -1) GuideSys::ExcuteNextGuide();
}

void LotteryCardSys::ShowHero(Ref<GameCard> card, int fragments) {
  if (!m_lotteryCardRewardPanel) return EndPresentation();
  // Off while the hero has the screen; CheckHero turns it on again.
  m_lotteryCardRewardPanel->SetRewardAnimation(false);
  CardShowDialog::GetInstance()->Show(card, {this, &LotteryCardSys::CardShowDialogHide}, fragments, true);
  GuideSys::ExcuteNextGuide();
}

void LotteryCardSys::CardShowDialogHide() {
  DestinyActiveShowMgr::GetInstance()->Show({this, &LotteryCardSys::GoOn}, -1, -1);
}

void LotteryCardSys::GoOn() {
  // The sound of the hero's own box, which CheckHero left out when it returned for the hero.
  SoundAfter(0.01f, AudioType::LotteryCard_Fall);
  GuideSys::ExcuteNextGuide();
  CheckHero();
}

// However it ends, the next draw is free to begin.
void LotteryCardSys::EndPresentation() {
  for (int* timer : {&m_startDelayTimerId, &m_showHeroTimerId}) {
    TimerHelper::KillTimer(std::exchange(*timer, -1));
  }
  for (int timer : m_soundTimerIds) TimerHelper::KillTimer(timer);
  m_soundTimerIds.Clear();
  // If a dialog closes after this, GoOn still calls CheckHero, which finds no list and ends here
  // again instead of going on.
  m_rewardItemList = nullptr;
  m_allCardFinish = true;
}

void LotteryCardSys::ShowRewardForSoulbox() {
  m_curCheckIndex = 0;
  if (!m_sysGO) return;
  if (!m_sblotteryCardRewardPanel) {
    m_sblotteryCardRewardPanel = New<LotteryCardRewardPaneForSoulbox>(
        m_sysGO, "LotteryCardSys/RewardPanelForSoulBox",
        Callback<SoulBoxUIEvent>{this, &LotteryCardSys::OnSoulBoxUIEvent});
  }
  auto data = New<LotteryCardRewardPaneForSoulbox::RewardPanelData>();
  data->RewardDic = m_soulBoxGroups;
  data->IsOne = m_soulBoxGroups.Count() == 1;
  data->AgainText = Lang(data->IsOne ? 1750 : 1751);
  // One group costs costNum again, any other number of groups five times that.
  data->AgainCost = Str(data->IsOne ? costNum : 5 * costNum);
  if (auto info = PubMethod::GetSpecialItemInfo(static_cast<ECostType>(costType))) {
    data->UseAtlas = PubMethod::GetAtlasByAtlasName(info->Atlas);
    data->AgainCostSprite = info->Icon;
  }
  m_sblotteryCardRewardPanel->ShowReward(data);
}
