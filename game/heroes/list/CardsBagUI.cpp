/*
 * Lays out two grids in one scroll view: the player's heroes above, those still to be met below a
 * line of text. SetCard fills the cells first and places them afterwards, because the position of
 * the lower grid depends on the number of owned cells. Cells are added when there are too few and
 * hidden when there are too many. Taps are passed on to the ICardsBagInterface, which answers a
 * change of toggle with a new SetCard.
 */
#include "game/heroes/list/CardsBagUI.h"

#include "abi/BattleEnums.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "game/heroes/list/CardInfoData.h"
#include "game/heroes/list/CardInfoUI.h"
#include "game/heroes/list/ICardsBagInterface.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ToogleInfo.h"

using namespace GameClient;
using namespace VNCommonFunc;

const Map<Text, ECardAttackType>& CardsBagUI::m_toggleNameList =
    *new Map<Text, ECardAttackType>{{"Toggle_All", ECardAttackType_None},
                                    {"Toggle_MT", ECardAttackType_Tank},
                                    {"Toggle_AD", ECardAttackType_AD},
                                    {"Toggle_AP", ECardAttackType_AP}};

CardsBagUI::CardsBagUI(Ref<GameObject> parent, Text tips, Ref<ICardsBagInterface> callBack)
    : m_callBack(callBack),
      m_cardsBagSystem(PubMethod::GetInstanceGObyPath("CardBagSys/CardBagSys", parent)) {
  if (!m_cardsBagSystem) return;
  m_cardsBagSystem->SetName("CardBagSys");
  m_cardsBagSystem->ResetPlacement();
  AddBtnMsg(m_cardsBagSystem, "Button_Back",
            {this, [this](Ref<GameObject>) { m_callBack->BackToLastSys(); }});
  for (auto toggle : m_cardsBagSystem->Find("Toggles")->Children()) {
    // Children whose names are not in the map are left alone and do not react to taps through this
    // class.
    if (!m_toggleNameList.Contains(toggle->Name())) continue;
    m_toggles.Add(New<ToogleInfo>(toggle, UIMsgDelegate(this, &CardsBagUI::OnToggle)));
  }
  m_tips = GetComponentByName<Label>(m_cardsBagSystem, "Label_Tips");
  m_tips->SetText(tips);
  m_sliderMove = GetComponentByName<Slider>(m_cardsBagSystem, "Slider_Move");
  m_scrollView = GetComponentByName<ScrollView>(m_cardsBagSystem, "Panel_HeroGameObjs");
  m_activeGrid = GetComponentByName<Grid>(m_scrollView->Owner(), "Panel_Hero_Actived");
  m_unActiveGrid = GetComponentByName<Grid>(m_scrollView->Owner(), "Panel_Hero_unAcitved");
}

void CardsBagUI::Enable(bool enable) {
  if (m_cardsBagSystem) m_cardsBagSystem->SetActive(enable);
}

void CardsBagUI::Destroy() {
  // The wrappers let go of their views before the object tree that contains them is destroyed.
  m_activedCards.Clear();
  m_unactivedCards.Clear();
  m_toggles.Clear();
  ::Destroy(m_cardsBagSystem);
}

void CardsBagUI::OnToggle(Ref<GameObject> toggle) {
  m_callBack->SelectCardAttackType(toggle->Name());
}

// --- Cells.

void CardsBagUI::SetCard(List<Ref<CardInfoData>> owned, List<Ref<UnActivedCardData>> others,
                         Text toggleName) {
  if (!m_cardsBagSystem) return;
  FillCells(owned, others);
  PlaceCells();
  for (auto toggle : m_toggles) {
    toggle->m_point->SetActive(false);
    // The selection follows the name passed in, not the last tap, so the toggles also agree with
    // the list when the filter was changed by code.
    toggle->Select(toggle->m_toggle->Name() == toggleName);
  }
}

void CardsBagUI::FillCells(const List<Ref<CardInfoData>>& owned, const List<Ref<UnActivedCardData>>& others) {
  m_ownedCount = owned.Count();
  m_othersCount = others.Count();
  // The lists of cells only grow. With 12 cells made and 7 heroes to show, nothing is created,
  // cells 0 to 6 are filled and 7 to 11 are hidden until they are needed again.
  while (m_activedCards.Count() < m_ownedCount) {
    m_activedCards.Add(New<CardInfoUI>(m_activeGrid->Owner(), m_callBack.Get()));
  }
  while (m_unactivedCards.Count() < m_othersCount) {
    auto view = PubMethod::GetInstanceGObyPath("CardBagSys/UnActiveHeroInfo", m_unActiveGrid->Owner());
    m_unactivedCards.Add(New<UnActivedCardUI>(view, m_callBack.Get(), false));
  }
  for (int i = 0; i < m_activedCards.Count(); ++i) {
    m_activedCards[i]->Show(i < m_ownedCount ? owned[i] : nullptr);
  }
  for (int i = 0; i < m_unactivedCards.Count(); ++i) {
    m_unactivedCards[i]->SetUnActivedCardGo(i < m_othersCount);
    if (i < m_othersCount) m_unactivedCards[i]->SetUnActivedCardData(others[i]);
  }
}

// The heroes still to be met begin below the last row of those who are there.
void CardsBagUI::PlaceCells() {
  constexpr float rowHeight = 165, top = 80, gap = 40;
  m_tips->Owner()->SetActive(m_othersCount > 0);
  if (m_othersCount > 0) {
    // Two cells to a row, rounded up, and at least one row so that the text keeps its distance
    // when nobody is there. Five heroes take (5 + 1) / 2 = 3 rows, which puts the text at 80 - 3 *
    // 165 = -415. If the text is 30 high, the lower grid starts at -415 - 30 - 40 = -485.
    int rows = std::max(1, (m_ownedCount + 1) / 2);
    float y = top - rowHeight * static_cast<float>(rows);
    m_tips->Owner()->SetLocalPosition({320, y, 0});
    m_unActiveGrid->Owner()->SetLocalPosition({34, y - static_cast<float>(m_tips->GetHeight()) - gap, 0});
  }
  // Both grids are arranged after FillCells has decided which cells are visible.
  m_unActiveGrid->Reposition();
  m_activeGrid->Reposition();
}

void CardsBagUI::ScrollTo(int index) {
  // Goes to the start first in every case, so an index out of range, such as -1, simply leaves the
  // view there.
  m_scrollView->ResetPosition();
  m_sliderMove->SetValue(0);
  if (index >= 0 && index < m_activedCards.Count()) {
    m_scrollView->ShowSpecialOne(m_activedCards[index]->GetBoxGO());
  }
}

// The index counts cells as shown, after filtering. None comes back for an index out of range, a
// hidden cell, a path that leads nowhere, or a collider that is missing or disabled. With an empty
// path the visible view itself is the target.
Ref<BoxCollider2D> CardsBagUI::GetSpecialBoxCollider(int index, Text path) const {
  if (index < 0 || index >= m_activedCards.Count()) return nullptr;
  auto view = m_activedCards[index]->GetUseActiveBoxGO();
  if (view && !path.IsEmpty()) view = view->ChildByPath(path);
  auto area = view ? view->Get<BoxCollider2D>() : nullptr;
  return area && area->IsEnabled() ? area : nullptr;
}
