/*
 * Sorts the hero records into two lists, those who are here or can join and the rest, and turns
 * them into cells for a cached screen. Taps come back through ICardsBagInterface as a place, a
 * hero's id or the cell's own data, and lead to another screen or to a hero joining. Joining has
 * two halves: Activate sends the command, and OnCardActive shows the hero when the event arrives.
 * Fill rebuilds and sorts both lists, so a place holds only until the next Fill.
 */
#include "game/heroes/list/CardsBagSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/base/SortBy.h"
#include "engine/ui/Atlas.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/LazyUpChecker.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/heroes/details/CardInfoSysPara.h"
#include "game/heroes/growth/GrowthTerms.h"
#include "game/heroes/list/CardInfoData.h"
#include "game/heroes/list/CardsBagUI.h"
#include "game/heroes/list/HeroRedTips.h"
#include "game/heroes/preview/CardPreviewPara.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/native/config/HeroData.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// EnterSys looks the screen up and stores it under this same key; with two different keys it would
// be built again on each visit.
constexpr const char* cacheKey = "CARDSBAG";
constexpr int payWindow = 8;

// Read in both directions, by TypeOf and ToggleOf. The first entry has to stay the one for all
// kinds: ToggleOf falls back to it, and OnSpecialGuide uses it to lift the filter.
const std::pair<const char*, ECardAttackType> toggles[] = {
    {"Toggle_All", ECardAttackType_None},   {"Toggle_MT", ECardAttackType_Tank},
    {"Toggle_HMT", ECardAttackType_BanRou}, {"Toggle_AD", ECardAttackType_AD},
    {"Toggle_AP", ECardAttackType_AP},      {"Toggle_SPT", ECardAttackType_FuZhu},
};

ECardAttackType TypeOf(const Text& toggle) {
  for (auto& [name, type] : toggles) {
    if (toggle == name) return type;
  }
  return ECardAttackType_None;
}

Text ToggleOf(ECardAttackType wanted) {
  for (auto& [name, type] : toggles) {
    if (type == wanted) return name;
  }
  return toggles[0].first;
}

// Adds the red dots, which ActivedCardData::Of leaves off.
Ref<ActivedCardData> OwnedCell(const Ref<GameCard>& card, int place) {
  auto cell = ActivedCardData::Of(card, place);
  cell->m_showPoint = HeroRedTips::CanGrow(card);
  cell->m_showPointEquip = HeroRedTips::CanEquip(card);
  return cell;
}

// Serves both lists: heroes who can join now, shown among the owned, and those still to be met.
// The place counts within whichever list the card came from.
Ref<UnActivedCardData> OtherCell(const Ref<GameCard>& card, int place) {
  auto hero = card->card_data_;
  auto cell = New<UnActivedCardData>();
  cell->m_cardNum = place;
  cell->m_cardID = hero->card_sid_;
  cell->m_icon = hero->cardIcon_;
  cell->m_atlas = PubMethod::GetUnmetAtlas(*hero);
  cell->m_name = LanguageMap::Named(hero->cardName_);
  cell->m_currentFrag = HeroRedTips::Fragments(*card);
  cell->m_totalFrag = HeroRedTips::FragmentsNeeded(*card);
  cell->m_firstStars = hero->init_star_;
  cell->m_influence = PubMethod::GetForceTypeIcon(hero->force_type_);
  cell->m_attackType = PubMethod::GetCardAttackTypeName(hero->attack_type_);
  // The suffix gives a sprite name different from the one an owned hero's cell uses for the same
  // element.
  cell->m_attriType = Str(NameOf(static_cast<ECardArrtibuteType>(hero->attribute_id_)), "_1");
  return cell;
}

// --- The order of heroes.

auto PlaceAmongOwned(const Ref<GameCard>& hero) {
  const SGameCard& card = *hero->game_card_;
  // Tuples compare from left to right, smallest first, and false comes before true. Heroes with no
  // stars, who can join now, therefore lead, followed by the player's own hero. The minus signs
  // put high values first: level 40 becomes -40 and comes before -35. Rank and then stars decide
  // between equal levels, and the id settles the rest, so the order does not change from one fill
  // to the next.
  return std::tuple(card.card_star_level_ != 0, !isLeaderCard(card.card_sid_), -card.card_level_,
                    -card.card_official_rank_, -card.card_star_level_, card.card_sid_);
}
// Most fragments first; equal counts are ordered by id.
auto PlaceAmongFragments(const Ref<GameCard>& hero) {
  return std::tuple(-HeroRedTips::Fragments(*hero), hero->game_card_->card_sid_);
}

const RedTip tip(ELimitSystemType_CardSystem, &CardsBagSys::CheckShowRedTips);

}  // namespace

List<Ref<GameCard>> CardsBagSys::SortCard(List<Ref<GameCard>> cards, bool activedSortRule) {
  // The list is a shared reference, so sorting without a copy would reorder the caller's list as
  // well.
  auto sorted = cards.Copy();
  activedSortRule ? SortBy(sorted, &PlaceAmongOwned) : SortBy(sorted, &PlaceAmongFragments);
  return sorted;
}

bool CardsBagSys::CheckShowRedTips() {
  constexpr int strongest = 6;
  // FindIndex gives -1 when nobody is waiting, and 0 is already a hit.
  return LazyUpChecker::GetTopCard(strongest, false).FindIndex(&HeroRedTips::IsWaiting) >= 0;
}

CardsBagSys::CardsBagSys() : SubSysBase(ESubSys::CARDSBAG) {}

// --- Coming and leaving.

void CardsBagSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleCardActiveOkCmd, &CardsBagSys::OnCardActive);
}

void CardsBagSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  // The base class has been entered by now; only the screen is left out when the parameters are
  // missing or meant for another system, or when the language table is not there.
  if (!para || para->m_targetSys != m_subSysType || !VNLocalDataManager::GetLocalDataMap<LanguageMap>())
    return;
  constexpr int notYetMet = 371;
  auto cache = InteractedSysUiCacheMgr::GetInstance();
  m_cardsBagUI = Cast<CardsBagUI>(cache->GetCacheUi(m_subSysType, cacheKey));
  // Has to be settled before the screen is made below, because afterwards m_cardsBagUI is set in
  // either case. Only a cached screen reached by going back keeps its scroll position; a new one,
  // or one entered going forward, starts at the top.
  bool goesOn = m_cardsBagUI && !para->m_bForward;  // where the player was
  if (!m_cardsBagUI) {
    m_cardsBagUI = New<CardsBagUI>(VornCore::GetInstance()->GetUICameraGO(), Lang(notYetMet), this);
    cache->AddCacheUi(m_subSysType, m_cardsBagUI, cacheKey);
  }
  m_cardsBagUI->Enable(true);
  Follow(m_cardsBagUI->GetRoot(), {this, &CardsBagSys::Fill});
  if (!goesOn) m_cardsBagUI->ScrollTo(-1);
  GuideSys::CheckGuide(m_subSysType, {this, &CardsBagSys::OnSpecialGuide}, false);
}

void CardsBagSys::ExitSys() {
  SubSysBase::ExitSys();
  VornCore::GetInstance()->StopAllCoroutine();
  // Hidden, not destroyed: the cache still holds the screen for the next visit.
  if (m_cardsBagUI) m_cardsBagUI->Enable(false);
}

// --- The lists.

void CardsBagSys::FillLists() {
  m_activedCardList.Clear();
  m_unActivedCardList.Clear();
  for (auto card : game_client_->card_bag_->sid_cards_.Values()) {
    // Stars mean that the hero is owned; without stars, enough fragments count as well. With no
    // stars and 30 needed, 30 fragments put him in the first list and 29 in the second.
    bool isHere = card->game_card_->card_star_level_ > 0 ||
                  HeroRedTips::Fragments(*card) >= HeroRedTips::FragmentsNeeded(*card);
    (isHere ? m_activedCardList : m_unActivedCardList).Add(card);
  }
  m_activedCardList = SortCard(m_activedCardList, true);
  m_unActivedCardList = SortCard(m_unActivedCardList, false);
}

void CardsBagSys::SetCardType(const Text& toggle) {
  m_currentAttackType = TypeOf(toggle);
  // Fill reads the chosen kind, so it has to be set first. The list then starts at the top, since
  // the old position belonged to other cells.
  Fill();
  m_cardsBagUI->ScrollTo(-1);
}

void CardsBagSys::Fill() {
  FillLists();
  auto cells = List<Ref<CardInfoData>>::New();
  // The index i runs over the unfiltered list and goes into the cell as its place. If the filter
  // lets through only entries 0 and 3, the second cell carries 3, and OpenCardInfo finds the right
  // hero with it. Numbering the visible cells instead would open the wrong one.
  for (int i = 0; i < m_activedCardList.Count(); ++i) {
    auto card = m_activedCardList[i];
    if (!PubMethod::IsOfAttackType(card->card_data_->attack_type_, m_currentAttackType)) continue;
    auto cell = New<CardInfoData>();
    cell->m_activeCard = card->game_card_->card_star_level_ > 0;
    if (cell->m_activeCard) {
      cell->m_activedData = OwnedCell(card, i);
    } else {
      cell->m_unActivedData = OtherCell(card, i);
    }
    cells.Add(cell);
  }
  auto others = List<Ref<UnActivedCardData>>::New();
  for (int i = 0; i < m_unActivedCardList.Count(); ++i) {
    auto card = m_unActivedCardList[i];
    if (!PubMethod::IsOfAttackType(card->card_data_->attack_type_, m_currentAttackType)) continue;
    others.Add(OtherCell(card, i));
  }
  m_cardsBagUI->SetCard(cells, others, ToggleOf(m_currentAttackType));
}

// --- To the other screens of a hero.

void CardsBagSys::BackToLastSys() {
  PubMethod::NormalBackToLastSysCall();
}

void CardsBagSys::OpenCardInfo(int place, int page) {
  // Drops places outside the list, among them the -1 that SelectCard passes for a name that is not
  // a number.
  if (place < 0 || place >= m_activedCardList.Count()) return;
  PubMethod::ChangeSys(New<CardInfoSysPara>(true, m_activedCardList[place]->game_card_->card_sid_, page));
}

void CardsBagSys::SelectCard(Text name) {
  OpenCardInfo(ParseInt32(name).value_or(-1), ToInt(CardInfoSysType::Prop));
}
// Despite its name, the parameter is a place in m_activedCardList, as ActivedCardUI keeps it, not
// a hero's id.
void CardsBagSys::OpenEquipSys(int cardID) {
  OpenCardInfo(cardID, ToInt(CardInfoSysType::Equip));
}
void CardsBagSys::OpenUpgradeSys(int cardID) {
  OpenCardInfo(cardID, ToInt(CardInfoSysType::Prop));
}

// Nobody joins here: it opens the dialog about getting the hero's fragments.
void CardsBagSys::ActivedCard(Ref<UnActivedCardData> data) {
  auto card = game_client_->card_bag_->getGameCard(data->m_cardID);
  if (!card) return;
  PublicDialogSys::GetInstance()->ShowGetPathDialog(card->card_data_->fragment_id_);
}

void CardsBagSys::ChangeToPreviewSys(int cardSid) {
  // Copied so that appending the others leaves m_activedCardList as it is. The place is then an
  // index into the joined list: with 10 heroes in the first, the first of the others is at 10.
  auto all = m_activedCardList.Copy();
  all.AddRange(m_unActivedCardList);
  int place =
      all.FindIndex([=](const Ref<GameCard>& card) { return card->game_card_->card_sid_ == cardSid; });
  if (place >= 0) PubMethod::ChangeSys(New<CardPreviewPara>(ESubSys::CardPreviewSys, all, place));
}

// --- A hero joins.

void CardsBagSys::ChangeToPreview(Ref<UnActivedCardData> data, Text) {
  if (auto card = game_client_->card_bag_->getGameCard(data->m_cardID)) {
    // Decided by the counts in the cell, as they were at the last fill: 12 of 30 opens the
    // preview, 30 of 30 lets him join.
    if (data->m_currentFrag < data->m_totalFrag) {
      ChangeToPreviewSys(data->m_cardID);
    } else {
      Activate(card);
    }
  }
  // The lesson moves on whichever way was taken, and also when no card was found.
  GuideSys::ExcuteNextGuide();
}

void CardsBagSys::Activate(const Ref<GameCard>& card) {
  constexpr int purpose = 372, title = 373, no = 374, yes = 375;
  // The terms are worked out afresh on each call, including the one that AskToSpend makes through
  // the callback.
  auto terms = GrowthTerms::OfCall(*card);
  // Only the first price is named in the question; without prices it shows 0.
  double coins = terms.Prices().empty() ? 0 : terms.Prices()[0].amount;
  auto ask = ResourcesLackSys::Asks(payWindow, {Str(coins), Lang(purpose)}, {ResourcesLackSys::Icon_Coin},
                                    Lang(title), "activeCard", Lang(no), Lang(yes));
  // False ends this call before anything is sent. The callback runs Activate again from the start,
  // and the command goes out in a call where AskToSpend returns true.
  if (!AskToSpend({"hero", ask}, terms, {this, [=, this] { Activate(card); }})) return;
  VornCore::HandleGMCmd(Str("activeCard ", card->game_card_->card_sid_));
  GuideSys::HideGuideTool(true);
}

void CardsBagSys::OnCardActive(Ref<FromServerData> fsData) {
  // The first value of the event is the id of the hero who joined.
  auto card = game_client_->card_bag_->getGameCard(fsData->Get<int>(0));
  CardShowDialog::GetInstance()->Show(card, {this, &CardsBagSys::OnCardShown}, 0, true);
  GuideSys::ExcuteNextGuide();
}

void CardsBagSys::OnCardShown() {
  DestinyActiveShowMgr::GetInstance()->Show(nullptr, -1, -1);
  GuideSys::ExcuteNextGuide();
}

// --- A lesson that points at a hero.

// Without a name at the companion who joined the line-up last.
static int HeroOfLesson(const GuideStep& step) {
  // A lesson may name any leader id; it is replaced by the id of the leader this player really
  // has, since only that one can be found in the list.
  if (step.SpecialId) return isLeaderCard(step.SpecialId) ? getPlayerCardSid() : step.SpecialId;
  int last = 0;
  // Each companion overwrites the one before, so the last in the order of the line-up remains. A
  // line-up with nobody but the leader gives 0.
  for (auto [slot, card] : getArmyFormation(EArmyForm_Normal)) {
    int sid = card->card_data_->card_sid_;
    if (!isLeaderCard(sid)) last = sid;
  }
  return last;
}

void CardsBagSys::OnSpecialGuide(Ref<GuideStep> step) {
  int sid = HeroOfLesson(*step);
  // Lifts the filter and rebuilds the lists before the search. ScrollTo and GetSpecialBoxCollider
  // count cells while FindIndex counts list entries, and the two agree only when no hero is
  // filtered out.
  SetCardType(toggles[0].first);
  int place = m_activedCardList.FindIndex(
      [=](const Ref<GameCard>& card) { return card->game_card_->card_sid_ == sid; });
  // A hero who is not in the list gives -1: the view goes to the start, no target is found, and
  // the lesson is reported as wrong.
  m_cardsBagUI->ScrollTo(place);
  if (auto target = m_cardsBagUI->GetSpecialBoxCollider(place, GuideSys::GetGuideObjPath(step))) {
    GuideSys::ShowGuideDialog(target, step->Index);
  } else {
    GuideSys::WrongGuide();
  }
}
