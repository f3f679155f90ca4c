/*
 * Lets the player choose heroes from a list sorted by their ties to the town's heroes. SetData
 * copies the present choice, and ShowCardsByType builds the list: it works out the ties, filters
 * the card bag, sorts the cards and fills the cells. A tap on a cell comes back through its choose
 * callback to RefreshSelectCardIDs, which changes the copy and the cell's buttons. Only
 * Btn_Confirm passes the copy on to the parent; Button_Back leaves the parent's choice as it was.
 */
#include "game/family/citywar/visits/FamilyBigWarMeetSelectHeroUI.h"

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/family/citywar/FamilyBigWarSys.h"
#include "game/family/citywar/visits/FamilyBigWarMeetUI.h"
#include "game/heroes/destiny/CardDestinyData.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

// --- A hero.

FamilyBigWarMeetSelectHeroItem::FamilyBigWarMeetSelectHeroItem(Ref<GameObject> go) : UIBase(go) {
  // cardId is read at the tap, not when the button is bound, so a cell that has been given another
  // hero reports the new one.
  AddBtnMsg(m_root, "Button_Select", {this, [this] { choose(cardId, true); }});
  AddBtnMsg(m_root, "Button_UnSelect", {this, [this] { choose(cardId, false); }});
}

// One of the two buttons is visible at a time, and it offers the opposite of the present state.
void FamilyBigWarMeetSelectHeroItem::ShowSelect(bool show) {
  Widgets::Show(m_root, "Button_UnSelect", show);
  Widgets::Show(m_root, "Button_Select", !show);
}

void FamilyBigWarMeetSelectHeroItem::SetDataByCardId(int cardId, bool selected,
                                                     const List<int>& fateCardIds) {
  this->cardId = cardId;
  auto card = GameClient::game_client_->card_bag_->getGameCard(cardId);
  if (!card) return;
  auto own = card->game_card_;
  auto head = PubMethod::GetNormalCardHeadData(card->card_data_, own->card_star_level_,
                                               own->card_official_rank_, own->card_level_);
  SetSprite(m_root, "Sprite_HeadIcon", head->Icon, head->UseAtlas);
  SetSprite(m_root, "Sprite_Quality", head->QualitySprite);
  // The leader's card bears the player's own name instead of the one in the table.
  SetName(m_root, "Label_Name",
          GameClient::isLeaderCard(cardId) ? GameClient::game_client_->player_->playerName_
                                           : card->card_data_->cardName_);
  auto stars = m_root->Find("Con_Stars");
  // With a StarCount of 3 the first three children show and the rest are hidden. The layout is
  // renewed afterwards, when it is settled which ones show.
  for (int i = 0; i < stars->ChildCount(); ++i) {
    stars->Child(i)->SetActive(i < head->StarCount);
    if (auto star = stars->Child(i)->Get<Sprite>()) star->SetSpriteName(head->StarIcon);
  }
  stars->Get<Layout>()->Reposition();
  ShowFates(fateCardIds);
  ShowSelect(selected);
}

// Shows the town's heroes tied to this one, as many as the grid has places; further ones are left
// out. A null or empty list hides the grid and shows the label instead. The heads use the table's
// initial stars, not those of a card in the bag.
void FamilyBigWarMeetSelectHeroItem::ShowFates(const List<int>& fateCardIds) {
  int count = fateCardIds ? fateCardIds.Count() : 0;
  auto places = m_root->Find("Grid_FateHeros");
  places->SetActive(count > 0);
  Widgets::Show(m_root, "Label_FateStstus", !count);
  for (int i = 0; i < places->ChildCount(); ++i) {
    auto place = places->Child(i);
    auto row = i < count ? GameClient::getCardData(fateCardIds[i]) : nullptr;
    place->SetActive(static_cast<bool>(row));
    if (!row) continue;
    auto head = PubMethod::GetNormalCardHeadData(row, row->init_star_, 1, 0);
    SetSprite(place, "Sprite_HeadIcon", head->Icon, head->UseAtlas);
    SetSprite(place, "Sprite_Quality", head->QualitySprite);
  }
}

// --- The order of the heroes.

namespace {

// What ties the player's heroes to those of a town.
class TownFates {
 public:
  // The destiny levels are read from the player's own card of a town hero, so a town hero missing
  // from the bag ties nobody. The same goes for a destiny below level 1 or without a row in the
  // table. A null list leaves the maps empty, and the order then rests on the cards alone.
  explicit TownFates(const List<int>& townHeroes) {
    if (!townHeroes) return;
    for (int hero : townHeroes) {
      auto card = GameClient::game_client_->card_bag_->getGameCard(hero);
      if (!card) continue;
      for (auto [destiny, level] : card->fate_data) {
        auto row = level >= 1 ? CardDestinyDataMap::GetDataByIdAndLevel(hero, destiny, level) : nullptr;
        if (!row) continue;
        for (int partner : row->destinyIds) Tie(hero, partner, level);
      }
    }
  }

  // A hero without ties has no list here, so callers must take null as none.
  List<int> HeroesOf(int card) const { return m_heroes.Find(card); }

  // Below 0: the left one comes first.
  int Compare(const Ref<GameCard>& left, const Ref<GameCard>& right) const {
    // More ties come first: with 2 on the left and 1 on the right the result is 1 - 2 = -1, which
    // puts the left card ahead.
    int l = left->card_data_->card_sid_, r = right->card_data_->card_sid_;
    auto lefts = HeroesOf(l), rights = HeroesOf(r);
    int leftCount = lefts ? lefts.Count() : 0, rightCount = rights ? rights.Count() : 0;
    if (leftCount != rightCount) return rightCount - leftCount;
    // Two cards with one tie each, to different town heroes, are ordered by those town heroes: the
    // higher destiny level first, then the larger id. Cards tied to the same town hero therefore
    // stay together.
    if (leftCount == 1 && lefts[0] != rights[0]) {
      int leftLevel = m_highestOf.Find(lefts[0]), rightLevel = m_highestOf.Find(rights[0]);
      return leftLevel != rightLevel ? rightLevel - leftLevel : rights[0] - lefts[0];
    }
    // Reached when the ties don't decide. The tuple compares its parts in turn, so the card's
    // level counts only between equal destiny levels, its official rank only between equal card
    // levels, and its stars last.
    auto worth = [this](int sid, const Ref<GameCard>& card) {
      return std::tuple<int, int, int, int>(m_highestWith.Find(sid), card->game_card_->card_level_,
                                            card->game_card_->card_official_rank_,
                                            card->game_card_->card_star_level_);
    };
    auto ofLeft = worth(l, left), ofRight = worth(r, right);
    return ofLeft > ofRight ? -1 : ofLeft < ofRight ? 1 : 0;
  }

 private:
  // Two heroes may share several destinies. If hero 5 is tied to partner 9 at levels 2 and 4, then
  // 9 lists 5 once and both maps keep 4. Without the check the partner would count one tie too
  // many in Compare.
  void Tie(int hero, int partner, int level) {
    auto heroes = m_heroes.At(partner);
    if (!heroes.Contains(hero)) heroes.Add(hero);
    m_highestWith.Set(partner, std::max(m_highestWith.Find(partner), level));
    m_highestOf.Set(hero, std::max(m_highestOf.Find(hero), level));
  }

  Map<int, List<int>> m_heroes = m_heroes.New();      // of the town, by the player's heroes
  Map<int, int> m_highestWith = m_highestWith.New();  // destiny levels, by the player's heroes
  Map<int, int> m_highestOf = m_highestOf.New();      // and by those of the town
};

struct Filter {
  const char* button;
  int type;
};
// The constructor binds the buttons from this table and ShowCardsByType sets their looks from it,
// so the two can't drift apart.
constexpr Filter filters[] = {{"Button_All", GameClient::ECardAttackType_Max},
                              {"Button_MT", GameClient::ECardAttackType_Tank},
                              {"Button_AD", GameClient::ECardAttackType_AD},
                              {"Button_AP", GameClient::ECardAttackType_AP}};

}  // namespace

// --- The screen.

FamilyBigWarMeetSelectHeroUI::FamilyBigWarMeetSelectHeroUI(Ref<FamilyBigWarMeetUI> parentUI)
    : UIBase(Text("FamilyBigWar/FamilyBigWarMeetSelectHeroUI")),
      m_parentUI(parentUI),
      m_selectHeroItems(CellsOf<FamilyBigWarMeetSelectHeroItem>(
          m_root->Find("Grid"), "FamilyBigWar/FamilyBigWarMeetSelectHeroItem")) {
  for (const Filter& filter : filters)
    AddBtnMsg(m_root, filter.button, {this, [=, this] { ShowCardsByType(filter.type); }});
  AddBtnMsg(m_root, "Button_Back", {this, [this] { Enable(false); }});
  // The parent is looked up at the press; if it is gone, the choice is dropped and the screen just
  // closes.
  AddBtnMsg(m_root, "Btn_Confirm", {this, [this] {
                                      if (Ref<FamilyBigWarMeetUI> parent = m_parentUI)
                                        parent->ShowSelectHeros(m_selectCardIDs);
                                      Enable(false);
                                    }});
}

void FamilyBigWarMeetSelectHeroUI::SetData(const List<int>& cardIDs) {
  // Taps change the list in place. Without the copy they would alter the parent's choice before it
  // is confirmed.
  m_selectCardIDs = cardIDs.Copy();
  ShowCardsByType(GameClient::ECardAttackType_Max);
}

// Rebuilds the list for one filter. The choice isn't touched, so heroes chosen under one filter
// stay chosen under another, even while they are out of sight.
void FamilyBigWarMeetSelectHeroUI::ShowCardsByType(int type) {
  for (const Filter& filter : filters) {
    auto button = m_root->Find(filter.button);
    bool isShown = filter.type == type;
    button->Get<Button>()->SetEnabled(!isShown);
    Widgets::Show(button, "Sprite_Enable", !isShown);
    Widgets::Show(button, "Sprite_UnEnable", isShown);
  }
  auto war = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<FamilyBigWarSys>();
  // Without the war system or a selected town there is no detail, and TownFates is given null.
  int town = war ? war->GetCurrentSelectTownID() : -1;
  auto detail = town > 0 ? Holder()->GetTownDetailData(town) : nullptr;
  TownFates fates(detail ? detail->cardIDs : nullptr);

  auto cards = List<Ref<GameCard>>::New();
  for (auto [sid, card] : GameClient::game_client_->card_bag_->sid_cards_) {
    bool isOfType = PubMethod::IsOfAttackType(card->card_data_->attack_type_, type);
    // Cards with a star level of 0 are left out, whatever the filter.
    if (card->game_card_->card_star_level_ && isOfType) cards.Add(card);
  }
  cards.Sort([&](const auto& left, const auto& right) { return fates.Compare(left, right); });
  m_selectHeroItems.Show(cards, [&](FamilyBigWarMeetSelectHeroItem& item, const Ref<GameCard>& card) {
    int sid = card->card_data_->card_sid_;
    item.choose = {this, &FamilyBigWarMeetSelectHeroUI::RefreshSelectCardIDs};
    item.SetDataByCardId(sid, m_selectCardIDs.Contains(sid), fates.HeroesOf(sid));
  });
}

void FamilyBigWarMeetSelectHeroUI::RefreshSelectCardIDs(int cardID, bool up) {
  constexpr int most = 3;
  // A refused hero changes neither the list nor the buttons, so the cell still looks unselected.
  // With three chosen, one must be taken out before another can go in.
  if (up && m_selectCardIDs.Count() >= most) return Toast(10419);  // "Three heroes at most"
  if (!up) {
    m_selectCardIDs.Remove(cardID);
  } else if (!m_selectCardIDs.Contains(cardID)) {
    m_selectCardIDs.Add(cardID);
  }
  // Cells are found by their hero, not by position. A chosen hero whom the filter hides has no
  // cell here and gets the right button when the list is next built.
  for (int i = 0; i < m_selectHeroItems.Count(); ++i) {
    if (m_selectHeroItems[i]->cardId == cardID) m_selectHeroItems[i]->ShowSelect(up);
  }
}
