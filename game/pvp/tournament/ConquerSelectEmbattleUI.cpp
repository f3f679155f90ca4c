/*
 * Lets the player pick heroes for the tournament by touches. There is no working copy: changes go
 * straight into the card list of the formation that the tournament system holds, and Choose
 * redraws the marks from it. At most one thing is chosen at a time, a hero of the tab or a place
 * of the line-up, and the next touch either completes the move or drops the choice. Saving is left
 * to the callback, which reads the same formation.
 */
#include "game/pvp/tournament/ConquerSelectEmbattleUI.h"

#include "abi/CompetitionEnums.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Grid.h"
#include "game/guide/LazyUpChecker.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameCard.h"
#include "game/pvp/tournament/ConquerParts.h"
#include "game/pvp/tournament/ConquerSysTabBtnUI.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace VNCommonFunc;
using GameClient::game_client_;

namespace {

constexpr int changesClosed = 3511;
// Indexed by the tab's number: tab 2 shows type 3. The panel can't have more tabs than there are
// entries here.
constexpr int types[] = {0, 1, 3, 4};  // an ECardAttackType for each tab, 0 for all

// Copies a hero's present values into a tournament record, the level, rank and star cut to eight
// bits. The status isn't set here; Put carries it over where a card is replaced.
Ref<SConquerCardInfo> Enter(const GameCard& hero) {
  auto card = New<SConquerCardInfo>();
  card->card_sid_ = hero.card_data_->card_sid_;
  card->level_ = static_cast<std::uint8_t>(hero.game_card_->card_level_);
  card->rank_ = static_cast<std::uint8_t>(hero.game_card_->card_official_rank_);
  card->star_ = static_cast<std::uint8_t>(hero.game_card_->card_star_level_);
  card->fight_ability_ = GameClient::getUnitZhanLi(card->card_sid_);
  return card;
}

}  // namespace

// --- A hero.

ConquerSelectHeroInfoUI::ConquerSelectHeroInfoUI(Ref<GameObject> root)
    : m_root(root), m_cardHead(New<NormalCardHeadUI>(root)) {
  AddBtnMsg(root, {this, [this] { OnTouch(); }});
}

// Turns all marks off, since cells are used again. Mark therefore has to be called after Show, as
// Choose does for the places.
void ConquerSelectHeroInfoUI::Show(Ref<NormalCardHeadData> hero) {
  m_cardHead->SetData(hero, true);
  for (const auto& mark : m_root->Find("State")->Children()) mark->SetActive(false);
}

// --- The screen.

ConquerSelectEmbattleUI::ConquerSelectEmbattleUI(Ref<IConquerSys> callBack)
    : UIBase("ConquerSys/ConquerSelectEmbattleUI"), m_callBack(callBack) {
  auto panel = m_root->Find("Panel_Hero"), tabs = panel->Find("Buttons"), slots = panel->Find("Panel_0");
  m_heroInfoList = CellsOf<ConquerSelectHeroInfoUI>(panel->Find("Panel"), "ConquerSys/SelectHeroInfo");
  for (int i = 0; i < tabs->ChildCount(); ++i) {
    m_conquerSelectHeroTypeBtnList.Add(New<ConquerSysTabBtnUI>(
        tabs->Find(Str("TabBtn_", i)), i, ConquerSysTabBtnUI::types,
        Callback<int, bool>(this, [this](int id, bool is) { m_callBack->ConquerSelectChangeTab(id, is); })));
  }
  // A place keeps its index for good, so its handler is set just once, unlike those of the hero
  // cells.
  for (int i = 0; i < slots->ChildCount(); ++i) {
    auto slot = New<ConquerSelectHeroInfoUI>(slots->Find(Str("SelectHeroInfoEmbattle_", i)));
    slot->OnTouch = {this, [this, i] { ConquerSelectHeroInfoEmbattle(i); }};
    m_heroInfoList_0.Add(slot);
  }
  AddBtnMsg(m_root, "Button_Back", {this, [this] { m_callBack->OnBackBtn_ConquerSelectEmbattle(); }});
  AddBtnMsg(m_root, "Btn_1", {this, &ConquerSelectEmbattleUI::OnSaveBtn});
  AddBtnMsg(m_root, "Btn_0", {this, &ConquerSelectEmbattleUI::OnAutoBtn});
}

// The list is a handle to the formation's own cards: adding, swapping or clearing through it
// changes the formation without writing it back.
List<Ref<SConquerCardInfo>> ConquerSelectEmbattleUI::LineUp() {
  return game_client_->conquer_system_->getMyFormation()->cards_;
}
bool ConquerSelectEmbattleUI::CanChange() {
  auto tournament = game_client_->conquer_system_;
  return tournament->getStage() == EConquerStage_Join && tournament->CanChangeLineUp();
}
// Compares by the hero's sid, as the cards in the line-up are separate records.
bool ConquerSelectEmbattleUI::IsInLineUp(int hero) const {
  int sid = m_dataList[hero]->card_data_->card_sid_;
  return LineUp().FindIndex([=](auto& card) { return card->card_sid_ == sid; }) >= 0;
}

// The player's own hero first, then the strongest.
void ConquerSelectEmbattleUI::Show(int id) {
  // Nothing is drawn once the root is gone. The id must be a valid index into types.
  if (!m_root) return;
  int type = types[id];
  m_dataList = LazyUpChecker::GetSortedActivedCards(false).FindAll(
      [=](auto& hero) { return PubMethod::IsOfAttackType(hero->card_data_->attack_type_, type); });
  int index = 0;
  m_heroInfoList.Show(m_dataList, [&](ConquerSelectHeroInfoUI& cell, const Ref<GameCard>& hero) {
    cell.Show(PubMethod::GetNormalCardHeadData(hero));
    // The index is captured when the cell is filled and is a position in m_dataList. It changes
    // with the tab, so the handler is set again at each Show.
    cell.OnTouch = {this, [this, i = index++] { ClickConquerSelectHero(i); }};
  });
  for (int i = 0; i < m_conquerSelectHeroTypeBtnList.Count(); ++i)
    m_conquerSelectHeroTypeBtnList[i]->Select(i == id);
  // Needs the new m_dataList and its cells, so it comes after both. An index chosen on the former
  // tab would mean another hero here.
  Choose(none, none);
  m_root->SetActive(true);
}

// A chosen hero can go to any place; to a chosen place, any hero that has none, or whoever stands elsewhere.
void ConquerSelectEmbattleUI::Choose(int hero, int slot) {
  m_selectedID0 = hero;
  m_selectedID1 = slot;
  for (int i = 0; i < m_dataList.Count(); ++i) {
    bool isInLineUp = IsInLineUp(i);
    m_heroInfoList[i]->Mark("Hero_OnBattle", isInLineUp);
    m_heroInfoList[i]->Mark("Selected", i == hero);
    // Heroes that could go to the chosen place are marked; without a chosen place nobody is.
    m_heroInfoList[i]->Mark("Hero_Up", slot != none && !isInLineUp);
  }
  auto lineUp = LineUp();
  for (int i = 0; i < m_heroInfoList_0.Count(); ++i) {
    auto cell = m_heroInfoList_0[i];
    cell->Show(i < lineUp.Count() ? HeadOf(*lineUp[i], game_client_->player_->playerName_) : nullptr);
    cell->Mark("Selected", i == slot);
    // With a hero chosen every place is a target. With place 2 chosen, all places but 2 are.
    cell->Mark("Slot_Switch", hero != none || (slot != none && i != slot));
  }
  GetComponentByName<Grid>(m_root, "Panel_0")->Reposition();
}

// A slot equal to the count adds the hero at the end, a lower one replaces who stands there.
// Callers see to it that the hero isn't in the line-up yet.
void ConquerSelectEmbattleUI::Put(int hero, int slot) {
  auto card = Enter(*m_dataList[hero]);
  auto lineUp = LineUp();
  if (slot == lineUp.Count()) {
    lineUp.Add(card);
  } else {
    // The status belongs to the place's earlier card and is handed on, as Enter doesn't set it.
    card->status_ = lineUp[slot]->status_;
    lineUp[slot] = card;
  }
  Choose(none, none);
}

// A second touch puts a hero behind the last one.
void ConquerSelectEmbattleUI::ClickConquerSelectHero(int hero) {
  bool isInLineUp = IsInLineUp(hero);
  if (hero == m_selectedID0) {
    // A chosen hero is never one from the line-up, so adding him can't enter him twice. In a full
    // line-up the second touch merely drops the choice.
    if (LineUp().Count() < mostHeroes) return Put(hero, LineUp().Count());
    Choose(none, none);
  } else if (m_selectedID1 != none) {
    // Touching a hero who already takes part is ignored, and the place stays chosen.
    if (!isInLineUp) Put(hero, m_selectedID1);
  } else if (!isInLineUp || m_selectedID0 != none) {
    // A hero of the line-up can't be chosen from the list; touching him drops another hero's
    // choice.
    Choose(isInLineUp ? none : hero, none);
  }
}

void ConquerSelectEmbattleUI::ConquerSelectHeroInfoEmbattle(int slot) {
  if (m_selectedID0 != none) return Put(m_selectedID0, slot);
  if (m_selectedID1 == none) return Choose(none, slot);
  auto lineUp = LineUp();
  // Whole cards are swapped, so each hero keeps his status.
  std::swap(lineUp[slot], lineUp[m_selectedID1]);
  Choose(none, none);
}

// The tab's strongest ten; the player's own hero, who always comes first, gives way to a stronger eleventh.
void ConquerSelectEmbattleUI::OnAutoBtn(Ref<GameObject>) {
  if (!CanChange()) return Toast(changesClosed);
  // Tested before the line-up is cleared, so a tab without heroes doesn't empty it.
  if (!m_dataList.Count()) return;
  auto lineUp = LineUp();
  lineUp.Clear();
  for (const auto& hero : m_dataList) {
    // Takes the heroes in the order of the tab, which Show has already sorted.
    if (lineUp.Count() < mostHeroes) lineUp.Add(Enter(*hero));
  }
  if (m_dataList.Count() > mostHeroes) {
    auto next = Enter(*m_dataList[mostHeroes]);
    // If the first hero has 900 and the eleventh 1000, the eleventh takes his place. If the first
    // has 1100, nothing changes and he stays in front.
    if (next->fight_ability_ > lineUp[0]->fight_ability_) {
      lineUp[0] = next;
      // The newcomer sits in front although he is the weakest of the rest, so the list is sorted
      // again, strongest first.
      lineUp.Sort([](auto& one, auto& other) { return other->fight_ability_ - one->fight_ability_; });
    }
  }
  // Returns to the tab of all heroes, which also redraws the line-up and drops any choice.
  Show(0);
}

void ConquerSelectEmbattleUI::OnSaveBtn(Ref<GameObject>) {
  CanChange() ? m_callBack->OnSaveEmbattleBtn() : Toast(changesClosed);
}
