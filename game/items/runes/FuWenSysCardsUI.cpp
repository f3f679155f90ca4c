/*
 * Shows the window in which the player picks a hero, narrowed by toggles for the way of fighting.
 * The window is made with the object and destroyed on closing, so the owner must check IsThere and
 * make a new object to show it again. Touches go to the handler, and the list comes back through
 * SetData.
 */
#include "game/items/runes/FuWenSysCardsUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "game/items/runes/IFuWenHandler.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ToogleInfo.h"

FuWenSysCardsUI::FuWenSysCardsUI(Ref<IFuWenHandler> callBack)
    : m_ui(PubMethod::OnScreen("FuWenSys/FuWenCardsUI")), m_callBack(callBack) {
  for (const char* close : {"Btn_CloseBg", "Btn_Close"}) {
    VNCommonFunc::AddBtnMsg(m_ui, close, {this, [this] { Destroy(); }});
  }
  // The toggle's name is itself the key of the type; SetData compares the same name to see which
  // one is on.
  auto choose = [this](Ref<GameObject> toggle) { m_callBack->SelectCardAttackType(toggle->Name()); };
  for (auto toggle : m_ui->Find("Toggles")->Children()) {
    m_toggles.Add(New<ToogleInfo>(toggle, UIMsgDelegate{this, choose}));
  }
}

void FuWenSysCardsUI::SetData(List<Ref<FuWenCardData>> dataList, Text cardType) {
  for (auto toggle : m_toggles) toggle->Select(toggle->m_toggle->Name() == cardType);
  auto grid = m_ui->FindComponent<Grid>("ScrollView");
  auto select = [this](int cardID) { m_callBack->OnSelectCard(cardID); };
  // Cards are added but never removed. After eight heroes, a list of five keeps all eight cards,
  // and the last three are given no data.
  while (m_cards.Count() < dataList.Count()) {
    auto card = PubMethod::GetInstanceGObyPath("FuWenSys/FuWenCard", grid->Owner());
    m_cards.Add(New<FuWenCardUI>(card, Callback<int>{this, select}));
  }
  for (int i = 0; i < m_cards.Count(); ++i) {
    m_cards[i]->SetData(i < dataList.Count() ? dataList[i] : nullptr);
  }
  grid->Reposition();
  grid->Owner()->Get<ScrollView>()->ResetPosition();
}

void FuWenSysCardsUI::ToggleCardSelect(int cardID) {
  for (auto card : m_cards) card->ChangeBgColor(card->CardID() == cardID);
}
