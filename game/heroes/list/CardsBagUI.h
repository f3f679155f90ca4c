// The screen of the cards bag. It keeps its cells, so that only what is missing is made when the
// player comes back or chooses another kind of heroes.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Map.h"
#include "game/ui/InteractedSysUiCacheMgr.h"

class BoxCollider2D;
class CardInfoUI;
class GameObject;
class Grid;
class ICardsBagInterface;
class Label;
class ScrollView;
class Slider;
class UnActivedCardUI;
struct CardInfoData;
struct ToogleInfo;
struct UnActivedCardData;

class CardsBagUI : public Shared, public IInteractedSysUiCallback {
 public:
  // The toggles of this screen and of others that list heroes, with what they choose.
  static const Map<Text, GameClient::ECardAttackType>& m_toggleNameList;

  CardsBagUI(Ref<GameObject> parent, Text tips, Ref<ICardsBagInterface> callBack);

  void SetCard(List<Ref<CardInfoData>> owned, List<Ref<UnActivedCardData>> others, Text toggleName);
  void ScrollTo(int index);  // the cell of that index among the owned; -1 for the start
  // Where the tutorial points: the cell of that index, or a part of it.
  Ref<BoxCollider2D> GetSpecialBoxCollider(int index, Text path) const;

  Ref<GameObject> GetRoot() const { return m_cardsBagSystem; }
  void Enable(bool enable) override;
  void Destroy() override;

 private:
  void OnToggle(Ref<GameObject> toggle);
  void FillCells(const List<Ref<CardInfoData>>& owned, const List<Ref<UnActivedCardData>>& others);
  void PlaceCells();

  Back<ICardsBagInterface> m_callBack;
  Ref<GameObject> m_cardsBagSystem;
  Ref<Grid> m_activeGrid, m_unActiveGrid;
  Ref<ScrollView> m_scrollView;
  Ref<Slider> m_sliderMove;
  Ref<Label> m_tips;  // above the heroes still to be met
  List<Ref<CardInfoUI>> m_activedCards = m_activedCards.New();
  List<Ref<UnActivedCardUI>> m_unactivedCards = m_unactivedCards.New();
  List<Ref<ToogleInfo>> m_toggles = m_toggles.New();
  int m_ownedCount = 0, m_othersCount = 0;  // cells in use
};
