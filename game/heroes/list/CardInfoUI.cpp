/*
 * Holds up to two views in one cell and shows the one that fits the data: the owned hero, or one
 * who can join. The second view is made only when a cell first needs it, and is then kept and
 * switched on or off.
 */
#include "game/heroes/list/CardInfoUI.h"

#include "game/heroes/list/CardInfoData.h"
#include "game/heroes/list/ICardsBagInterface.h"
#include "game/ui/pubmethod/Templates.h"

CardInfoUI::CardInfoUI(Ref<GameObject> grid, Ref<ICardsBagInterface> callBack)
    : m_cardInfoUIGo(PubMethod::GetInstanceGObyPath("CardBagSys/HeroInfo", grid)),
      m_callBack(callBack),
      m_activedCardUI(New<ActivedCardUI>(m_cardInfoUIGo->Find("ActivedHeroInfo"), callBack)) {}

void CardInfoUI::Show(Ref<CardInfoData> data) {
  m_cardInfoUIGo->SetActive(static_cast<bool>(data));
  if (!data) return;
  bool canJoin = !data->m_activeCard;
  // For a hero who can join, m_activedData is none, which hides the owned view.
  m_activedCardUI->SetActivedCardData(data->m_activedData);
  if (canJoin && !m_unActivedCardUI) {
    auto view = PubMethod::GetInstanceGObyPath("CardBagSys/UnActiveHeroInfo", m_cardInfoUIGo);
    view->SetLocalPosition({0, 5, 0});
    m_unActivedCardUI = New<UnActivedCardUI>(view, m_callBack, true);
  }
  if (m_unActivedCardUI) m_unActivedCardUI->SetUnActivedCardGo(canJoin);
  if (canJoin) m_unActivedCardUI->SetUnActivedCardData(data->m_unActivedData);
}

Ref<GameObject> CardInfoUI::GetUseActiveBoxGO() const {
  // Activity is asked in the whole hierarchy, so a hidden cell yields none even if a view inside
  // it is still switched on.
  auto seen = [](const Ref<GameObject>& view) { return view->IsActiveInHierarchy() ? view : nullptr; };
  auto joining = m_unActivedCardUI ? seen(m_unActivedCardUI->GetGo()) : nullptr;
  return joining ? joining : seen(m_activedCardUI->GetGo());
}
