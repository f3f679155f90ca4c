/*
 * Shows the state of the place the player is in and passes button presses on to the mine system.
 * SetSceneName comes first on entering a place: it shows the screen and hides the yield, the team
 * and the refresh controls. Then refreshRefreshTime adds the wait for new opponents in the place
 * of plunder, or SetMineProgressInfo adds the yield and the defenders of the own mine.
 */
#include "game/pvp/mines/MineSceneUI.h"

#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tweener.h"
#include "game/heroes/list/CardsBagSys.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/CardFormation.h"
#include "game/native/model/GameCard.h"
#include "game/pvp/mines/HeroCardInfo.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RefreshTimeDownAndCost.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

// The widgets are looked up under m_gameObject, so it must stay declared before them in the class.
// The screen starts hidden until SetSceneName shows it.
MineSceneUI::MineSceneUI(Ref<GameObject> root, Ref<IMineSystem> callBack)
    : m_callBack(callBack),
      m_gameObject(root->Find("MineSceneUI")),
      m_conResource(m_gameObject->Find("MineResourceInfo")),
      m_conTeam(m_gameObject->Find("Con_Team")),
      m_buttonRefresh(m_gameObject->Find("Button_Refresh")),
      m_cloudOpen(m_gameObject->Find("FXU_CloudOpen")),
      m_labelSceneName(GetComponentByName<Label>(m_gameObject, "Label_SceneName")),
      m_labelTotalResourceValue(GetComponentByName<Label>(m_gameObject, "Label_TotalResourceValue")),
      m_labelSpeedResourceValue(GetComponentByName<Label>(m_gameObject, "Label_SpeedResourceValue")),
      m_labelLastTimeValue(GetComponentByName<Label>(m_gameObject, "Label_LastTimeValue")),
      m_spriteNameBg(GetComponentByName<Sprite>(m_gameObject, "Sprite_NameBg")),
      m_refreshCostBox(
          New<RefreshTimeDownAndCost>(m_gameObject->Find("RefreshTimeBox"),
                                      Callback<>(this, [this] { m_callBack->OnClearRefreshCoolDown(); }))) {
  AddBtnMsg(m_gameObject, "Button_ChangeFormation",
            {this, [this](auto) { m_callBack->ChangeFormationBtn(); }});
  AddBtnMsg(m_gameObject, "Button_Plunder",
            {this, [this](auto) { m_callBack->OnRequestEnterMineBtn(EMineAreaType::MinePlunderPlace); }});
  AddBtnMsg(m_buttonRefresh, {this, [this](auto) { m_callBack->OnRequestFreshPlayers(); }});
  m_cloudOpen->SetActive(false);
  Show(false);
}

void MineSceneUI::SetSceneName(Text sceneName, Text nameBg) {
  Show(true);
  m_conResource->SetActive(false);
  m_conTeam->SetActive(false);
  m_buttonRefresh->SetActive(false);
  m_refreshCostBox->SetActive(false);
  m_gameObject->Find("Button_Plunder")->SetActive(true);
  Widgets::SetText(m_gameObject, "Label_Tip",
                   Lang(10728));  // "Go to a free place and touch it to mine there"
  m_labelSceneName->SetText(sceneName);
  m_spriteNameBg->SetSpriteName(nameBg);
}

// Of the place of plunder, to which no button needs to lead from there.
void MineSceneUI::refreshRefreshTime(int lastTime, int cost) {
  m_gameObject->Find("Button_Plunder")->SetActive(false);
  Widgets::SetText(m_gameObject, "Label_Tip", Lang(10729));  // "Touch a lord who is mining to rob him"
  // Either the countdown or the refresh button shows, never both: 1 second left gives the
  // countdown, 0 the button.
  m_refreshCostBox->SetActive(lastTime > 0);
  m_buttonRefresh->SetActive(lastTime < 1);
  m_refreshCostBox->StartAttackTimeDown(cost, lastTime);
}

void MineSceneUI::refreshSource(Text speedResource, Text totalResource) {
  m_labelSpeedResourceValue->SetText(speedResource);
  m_labelTotalResourceValue->SetText(totalResource);
}
void MineSceneUI::refreshTime(Text lastTime) {
  m_labelLastTimeValue->SetText(lastTime);
}

void MineSceneUI::SetMineProgressInfo(Ref<MineralInfo> info, List<Ref<SCardDisplayInfo>> cardList) {
  // The hint to look for a free place no longer fits once a mine is running.
  Widgets::SetText(m_gameObject, "Label_Tip", "");
  m_conResource->SetActive(true);
  m_conTeam->SetActive(true);
  ShowMineral(info);
  showBattleCards(cardList);
}

// Beside the amount and beside the speed.
void MineSceneUI::ShowMineral(const Ref<MineralInfo>& info) {
  // The old boxes go first, since this may run again for another mineral; a kind without a reward
  // then leaves no icon behind.
  for (const auto& icon : m_rewards) Destroy(icon);
  m_rewards.Clear();
  auto reward = getMiningReward(info->type);
  if (!reward) return;
  for (const auto& label : {m_labelTotalResourceValue, m_labelSpeedResourceValue}) {
    // The box hangs under the label's parent, so its offset of 100 is counted from there and not
    // from the label.
    auto box = PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", label->Owner()->Parent());
    box->SetLocalPosition({100, 0, 0});
    box->SetLocalScale({0.5f, 0.5f, 1});
    auto icon = New<ItemNormalUI>(box);
    icon->Show(PubMethod::GetItemNormalData(reward));
    icon->nameAndCountShow(false);
    m_rewards.Add(box);
  }
}

// Gives null for a card that is not in the line-up. The answer depends on which line-up was
// initialised last.
Ref<CardSlot> MineSceneUI::GetCardSlot(int cardID) const {
  return game_client_->card_formation_->sid_cards_.Find(cardID);
}

// The player's own defenders; before there are any those that the mine was begun with.
void MineSceneUI::showBattleCards(List<Ref<SCardDisplayInfo>> cardList) {
  constexpr int distance = 115, height = 124;
  for (const auto& cell : m_conTeam->Children()) cell->DestroyNow();
  // Counts the cells really placed, apart from the card's index, so cards left out leave no gaps.
  // Two cells stand at 57.5 and 172.5, and the background grows to 230.
  int placed = 0;
  auto add = [&](int index, const Ref<NormalCardHeadData>& head) {
    auto cell = New<HeroCardInfo>(m_conTeam, index, nullptr, nullptr);
    auto data = New<HeroCardData>();
    data->m_data = head;
    cell->SetCardInfo(data);
    cell->BoxGO()->SetLocalPosition({distance * (static_cast<float>(placed++) + 0.5f), 8, 0});
    m_conTeam->Get<Sprite>()->SetSize(distance * placed, height);
  };
  auto least = getGlobalVar("GV_MineCardMinLevel");
  auto own = List<Ref<GameCard>>::New();
  for (const auto& card : game_client_->card_bag_->GetActivedCards().Values()) {
    // Cards under the least level are left out even if the line-up still holds them.
    if (card->game_card_->card_level_ >= least) own.Add(card);
  }
  own = CardsBagSys::SortCard(own, true);
  // GetCardSlot reads the line-up set up here, so this must precede the loop.
  game_client_->card_formation_->initCardFormation(EArmyForm_Mine0);
  for (int i = 0; i < own.Count(); ++i) {
    if (GetCardSlot(own[i]->game_card_->card_sid_)) add(i, PubMethod::GetNormalCardHeadData(own[i]));
  }
  // The list given is used only if none of the own cards was placed; without a list the row then
  // stays empty.
  if (placed || !cardList) return;
  for (int i = 0; i < cardList.Count(); ++i) {
    const auto& card = cardList[i];
    // These cards are known only by id, stars, rank and level, so their heads are built from the
    // card's configuration instead of an own card.
    add(i, PubMethod::GetNormalCardHeadData(getCardData(card->card_sid_), card->star_, card->rank_,
                                            card->level_, false, false));
  }
}

void MineSceneUI::ShowRefreshParticle() {
  Tweener::PlayAll(m_cloudOpen);
  m_cloudOpen->SetActive(true);
  // The task holds its own reference to the effect, so it does not reach through this object two
  // seconds later.
  auto hide = [effect = m_cloudOpen]() -> Task {
    co_await Seconds(2);
    effect->SetActive(false);
  };
  m_labelSceneName->StartTask({this, hide});
}
