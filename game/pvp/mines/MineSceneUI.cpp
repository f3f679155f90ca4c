#include "game/pvp/mines/MineSceneUI.h"

#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/heroes/list/CardsBagSys.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/CardFormation.h"
#include "game/native/model/GameCard.h"
#include "game/pvp/mines/HeroCardInfo.h"
#include "game/ui/ItemNormalUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RefreshTimeDownAndCost.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

MineSceneUI::MineSceneUI(Ref<GameObject> root, Ref<IMineSystem> callBack)
    : m_callBack(callBack),
      gameObject(root->Find("MineSceneUI")),
      Con_Resource(gameObject->Find("MineResourceInfo")),
      Con_Team(gameObject->Find("Con_Team")),
      Button_Refresh(gameObject->Find("Button_Refresh")),
      FXU_CloudOpen(gameObject->Find("FXU_CloudOpen")),
      Label_SceneName(GetComponentByName<Label>(gameObject, "Label_SceneName")),
      Label_TotalResourceValue(GetComponentByName<Label>(gameObject, "Label_TotalResourceValue")),
      Label_SpeedResourceValue(GetComponentByName<Label>(gameObject, "Label_SpeedResourceValue")),
      Label_LastTimeValue(GetComponentByName<Label>(gameObject, "Label_LastTimeValue")),
      Sprite_NameBg(GetComponentByName<Sprite>(gameObject, "Sprite_NameBg")),
      RefreshCostBox(New<RefreshTimeDownAndCost>(
          gameObject->Find("RefreshTimeBox"),
          Callback<>(this, [this] { m_callBack->OnClearRefreshCoolDown(); }), "RefreshTimeBox")) {
  SetTexts(Con_Resource, {{"Label_Title", 1835},
                          {"Label_TotalResource", 1836},
                          {"Label_SpeedResource", 1837},
                          {"Label_LastTime", 1838},
                          {"LabelHelp", 1839}});
  SetTexts(gameObject->Find("Button_ChangeFormation"), {{"Label_Title", 1832}});
  SetTexts(gameObject->Find("Button_Plunder"), {{"Label_Title", 1833}});
  SetTexts(Button_Refresh, {{"Label_Title", 1834}});
  AddBtnMsg(gameObject, "Button_ChangeFormation", {this, [this](auto) { m_callBack->ChangeFormationBtn(); }});
  AddBtnMsg(gameObject, "Button_Plunder",
            {this, [this](auto) { m_callBack->OnRequestEnterMineBtn(EMineAreaType::MinePlunderPlace); }});
  AddBtnMsg(Button_Refresh, {this, [this](auto) { m_callBack->OnRequestFreshPlayers(); }});
  FXU_CloudOpen->SetActive(false);
  Show(false);
}

void MineSceneUI::SetSceneName(Text sceneName, Text nameBg) {
  Show(true);
  Con_Resource->SetActive(false);
  Con_Team->SetActive(false);
  Button_Refresh->SetActive(false);
  RefreshCostBox->SetActive(false);
  gameObject->Find("Button_Plunder")->SetActive(true);
  Widgets::SetText(gameObject, "Label_Tip", Lang(10728));
  Label_SceneName->SetText(sceneName);
  Sprite_NameBg->SetSpriteName(nameBg);
}

// Of the place of plunder, to which no button needs to lead from there.
void MineSceneUI::refreshRefreshTime(int lastTime, int cost) {
  gameObject->Find("Button_Plunder")->SetActive(false);
  Widgets::SetText(gameObject, "Label_Tip", Lang(10729));
  RefreshCostBox->SetActive(lastTime > 0);
  Button_Refresh->SetActive(lastTime < 1);
  RefreshCostBox->StartAttackTimeDown(cost, lastTime);
}

void MineSceneUI::refreshSource(Text speedResource, Text totalResource) {
  Label_SpeedResourceValue->SetText(speedResource);
  Label_TotalResourceValue->SetText(totalResource);
}
void MineSceneUI::refreshTime(Text lastTime) {
  Label_LastTimeValue->SetText(lastTime);
}

void MineSceneUI::SetMineProgressInfo(Ref<MineralInfo> info, List<Ref<SCardDisplayInfo>> cardList) {
  Widgets::SetText(gameObject, "Label_Tip", "");
  Con_Resource->SetActive(true);
  Con_Team->SetActive(true);
  ShowMineral(info);
  showBattleCards(cardList);
}

// Beside the amount and beside the speed.
void MineSceneUI::ShowMineral(const Ref<MineralInfo>& info) {
  for (const auto& icon : m_rewards) Destroy(icon);
  m_rewards.Clear();
  auto reward = getMiningReward(info->type);
  if (!reward) return;
  for (const auto& label : {Label_TotalResourceValue, Label_SpeedResourceValue}) {
    auto box = PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", label->Owner()->Parent());
    box->SetLocalPosition({100, 0, 0});
    box->SetLocalScale({0.5f, 0.5f, 1});
    auto icon = New<ItemNormalUI>(box);
    icon->Show(PubMethod::GetItemNormalData(reward));
    icon->nameAndCountShow(false);
    m_rewards.Add(box);
  }
}

Ref<CardSlot> MineSceneUI::GetCardSlot(int cardID) const {
  return game_client_->card_formation_->sid_cards_.Find(cardID);
}

// The player's own defenders; before there are any those that the mine was begun with.
void MineSceneUI::showBattleCards(List<Ref<SCardDisplayInfo>> cardList) {
  constexpr int distance = 115, height = 124;
  for (const auto& cell : Con_Team->Children()) cell->DestroyNow();
  int placed = 0;
  auto add = [&](int index, const Ref<NormalCardHeadData>& head) {
    auto cell = New<HeroCardInfo>(Con_Team, index, nullptr, nullptr);
    auto data = New<HeroCardData>();
    data->m_data = head;
    cell->SetCardInfo(data);
    cell->BoxGO()->SetLocalPosition({distance * (static_cast<float>(placed++) + 0.5f), 8, 0});
    Con_Team->Get<Sprite>()->SetSize(distance * placed, height);
  };
  auto least = getGlobalVar("GV_MineCardMinLevel");
  auto own = List<Ref<GameCard>>::New();
  for (const auto& card : game_client_->card_bag_->GetActivedCards().Values()) {
    if (card->game_card_->card_level_ >= least) own.Add(card);
  }
  own = CardsBagSys::SortCard(own, true);
  game_client_->card_formation_->initCardFormation(EArmyForm_Mine0);
  for (int i = 0; i < own.Count(); ++i) {
    if (GetCardSlot(own[i]->game_card_->card_sid_)) add(i, PubMethod::GetNormalCardHeadData(own[i]));
  }
  if (placed || !cardList) return;
  for (int i = 0; i < cardList.Count(); ++i) {
    const auto& card = cardList[i];
    add(i, PubMethod::GetNormalCardHeadData(getCardData(card->card_sid_), card->star_, card->rank_,
                                            card->level_, false, false));
  }
}

void MineSceneUI::ShowRefreshParticle() {
  FXU_CloudOpen->SetActive(true);
  auto hide = [effect = FXU_CloudOpen]() -> Task {
    co_await Seconds(2);
    effect->SetActive(false);
  };
  Label_SceneName->StartTask({this, hide});
}
