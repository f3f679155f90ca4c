/*
 * Runs the rune screen: it answers what the player touches, sends commands to the server and
 * redraws when the answers come. The hero (m_cardID), the slot (m_slot) and the chosen rune
 * (m_selectRuneID) are shared by nearly all methods, and the data manager holds the rune data that
 * the views show. Equipping changes nothing here by itself; the Handle methods refresh the data
 * and then the views. EnterSys must have run before the rest, as it makes the data manager and the
 * main view, and ExitSys gives them up.
 */
#include "game/items/runes/FuWenSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "game/core/AccountResets.h"
#include "game/core/DestroyOne.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/LazyUpChecker.h"
#include "game/heroes/list/CardsBagSys.h"
#include "game/items/runes/FuWenCardUI.h"
#include "game/items/runes/FuWenSysBagUI.h"
#include "game/items/runes/FuWenSysCardsUI.h"
#include "game/items/runes/FuWenSysUI.h"
#include "game/items/runes/filters/FuWenFiltrateUI.h"
#include "game/items/runes/workshop/FuWenItemUI.h"
#include "game/items/runes/workshop/FuwenFunctionSys.h"
#include "game/native/Client.h"
#include "game/native/config/GrowthData.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// The numbers of runes that the player has seen, in the bag and worn.
List<int>& Seen() {
  // Outside the object, so what has been seen stays known from one visit to the next, until a new
  // login clears it.
  static auto* seen = new List<int>(List<int>::New());
  return *seen;
}
void See(int runeID) {
  if (!Seen().Contains(runeID)) Seen().Add(runeID);
}

const AtReLogin forget([] {
  Seen().Clear();
  FuWenSys::m_setNewRunes = false;
});

const RedTip redTip(ELimitSystemType_Rune, &FuWenSys::CheckFuwenRedPoint);

}  // namespace

FuWenSys::FuWenSys() : SubSysBase(ESubSys::Rune) {}

void FuWenSys::SetCurHaveRunes() {
  for (auto [id, rune] : game_client_->rune_bag_->runes_) See(id);
}
void FuWenSys::SetCurEquipRunes() {
  // Takes inst_id_, the number that the rune has in the bag too, and not the key of this map.
  for (auto [id, rune] : game_client_->rune_bag_->equip_runes_) See(rune->inst_id_);
}

bool FuWenSys::CheckFuwenRedPoint() {
  auto bag = game_client_->rune_bag_;
  if (!bag->runes_.Count()) return false;
  // Needs a rune that nobody wears and, among the first six heroes, an open slot with nothing in
  // it. The slots are taken to open in order, so the first closed one ends the search for that
  // hero.
  for (auto card : LazyUpChecker::GetTopCard(6, false)) {
    int sid = card->card_data_->card_sid_;
    for (int slot = 0; slot < runeSlots && IsRuneSlotOpen(sid, slot); ++slot) {
      if (!bag->getEquipRuneInst(sid, static_cast<std::uint8_t>(slot))) return true;
    }
  }
  return false;
}

// --- As a system.

void FuWenSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  if (!m_cardID.IsAsLeft()) m_cardID = getPlayerCardSid();
  m_selectRuneID = 0;
  m_multiQuality = ERuneQuality_White;
  // Made before the views: GetAllHeroData and FreshSysUI both read from it.
  m_dataMgr = New<FuWenSysDataMgr>();
  m_sysUI = New<FuWenSysUI>(Ref<IFuWenHandler>(this));
  m_sysUI->SetCardList(GetAllHeroData());
  FreshSysUI();
  GuideSys::CheckGuide(ESubSys::Rune, nullptr, false);
  auto bag = game_client_->rune_bag_;
  if (!bag->runes_.Count() && !bag->equip_runes_.Count()) Toast(1415);  // "You own no runes yet: letters..."
}

void FuWenSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_fightNumValueChange) m_fightNumValueChange->Update(time);
}

void FuWenSys::ExitSys() {
  SubSysBase::ExitSys();
  DestroyOne(m_workshop);
  DestroyOne(m_sysUI);
  DestroyOne(m_bagUI);
  DestroyOne(m_cardsUI);
  DestroyOne(m_itemUI);
  DestroyOne(m_filtrateUI);
  DestroyOne(m_fightNumValueChange);
  m_dataMgr = nullptr;
  m_multiFuWenDataList = Runes::New();
  // Only on leaving, so a rune that came during the visit and was not touched keeps its mark until
  // then.
  SetCurHaveRunes();
  SetCurEquipRunes();
}

void FuWenSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleDelRuneInstCmd, &FuWenSys::HandleGone);
  On(ServerEvents::HandleSellRuneInstCmd, &FuWenSys::HandleChange);
  On(ServerEvents::HandleEquipRuneInstCmd, &FuWenSys::HandleEquip);
  On(ServerEvents::HandleUnequipRuneInstCmd, &FuWenSys::HandleUnequip);
  On(ServerEvents::HandleEquipAutoRuneInstCmd, &FuWenSys::HandleAutoEquip);
  On(ServerEvents::HandleRuneInstStrengthenCmd, &FuWenSys::HandleStrengthen);
  On(ServerEvents::HandleRuneExplode, &FuWenSys::HandleExplode);
  On(ServerEvents::HandleRuneNewMerge, &FuWenSys::HandleNewMerge);
  On(ServerEvents::HandleRuneNewMerges, &FuWenSys::HandleNewMerges);
  On(ServerEvents::HandleRuneRecast, &FuWenSys::HandleRecast);
  On(ServerEvents::HandleRuneRecastSelect, &FuWenSys::HandleRecastSelect);
}

Ref<FuWenSysBagUI> FuWenSys::Bag() {
  // Made at first use. Where a bag should only be closed or asked, the code tests m_bagUI itself,
  // as calling this would make one.
  if (!m_bagUI) m_bagUI = New<FuWenSysBagUI>(Ref<IFuWenHandler>(this));
  return m_bagUI;
}
Ref<FuwenFunctionSys> FuWenSys::Workshop() {
  // Takes the data manager along, so it may be called only between EnterSys and ExitSys.
  if (!m_workshop) m_workshop = New<FuwenFunctionSys>(m_dataMgr, Ref<IFuWenHandler>(this));
  return m_workshop;
}
Ref<FightingValueChangeUI> FuWenSys::PowerChange() {
  if (!m_fightNumValueChange) m_fightNumValueChange = New<FightingValueChangeUI>();
  return m_fightNumValueChange;
}

// --- The hero and its slots.

void FuWenSys::FreshSysUI() {
  auto suitProps = FuWenSysDataMgr::Props::New();
  auto props = m_dataMgr->GetEquipedPropList(m_cardID, suitProps);
  m_sysUI->SetPropsList(props, suitProps);
  m_dataMgr->FreshFor(m_cardID);
  auto hero = m_dataMgr->GetFuWenCardData(m_cardID);
  m_sysUI->SetData(hero);

  // Asked after SetData, once the view has the hero. Only slots below this number are counted as
  // worn.
  int open = m_sysUI->CheckSlotLockNum(), worn = 0;
  for (int slot = 0; slot < open; ++slot) worn += hero->m_equips[slot] ? 1 : 0;
  // Exactly one of the two flags for the keys is true. With 4 open, 2 worn and runes to spare it
  // is the first; with 2 worn and none to spare, the second; with nothing worn, the first again,
  // even if the bag is empty.
  bool canFill = worn < open && m_dataMgr->GetUnworn().Count() > 0;
  m_sysUI->ShowKeys(canFill || !worn, worn && !canFill);
}

List<Ref<FuWenCardData>> FuWenSys::GetAllHeroData() {
  auto heroes = List<Ref<FuWenCardData>>::New();
  auto cards = game_client_->card_bag_->GetActivedCards().Values();
  for (auto card : CardsBagSys::SortCard(cards, true)) {
    heroes.Add(m_dataMgr->GetFuWenCardData(card->card_data_->card_sid_));
  }
  return heroes;
}

void FuWenSys::SelectCardAttackType(Text name) {
  const std::pair<const char*, int> types[] = {{"Toggle_MT", ECardAttackType_Tank},
                                               {"Toggle_AD", ECardAttackType_AD},
                                               {"Toggle_AP", ECardAttackType_AP}};
  // Stays so for a toggle that is not in the table.
  int wanted = ECardAttackType_None;
  for (auto& [toggle, type] : types) {
    if (name == toggle) wanted = type;
  }
  auto heroes = GetAllHeroData().FindAll([=](auto& hero) {
    // Not tested for none, as GetAllHeroData takes its heroes from this same bag.
    auto card = game_client_->card_bag_->getGameCard(hero->m_cardID);
    return PubMethod::IsOfAttackType(card->card_data_->attack_type_, wanted);
  });
  if (!m_cardsUI || !m_cardsUI->IsThere()) m_cardsUI = New<FuWenSysCardsUI>(Ref<IFuWenHandler>(this));
  m_cardsUI->SetData(heroes, name);
  // The list has just been given new data, so the current hero is marked again.
  m_cardsUI->ToggleCardSelect(m_cardID);
}

void FuWenSys::OnSelectCard(int cardID) {
  // Must compare before m_cardID changes; choosing the same hero again lets the display of its
  // power run on.
  if (m_fightNumValueChange && cardID != m_cardID) m_fightNumValueChange->Stop();
  m_cardID = cardID;
  m_sysUI->SetSelectRune(noRuneSlot);
  m_sysUI->ShowFuwenDetail(false, false);
  if (m_cardsUI && m_cardsUI->IsThere()) m_cardsUI->ToggleCardSelect(cardID);
  FreshSysUI();
}

// What is worn there shows itself; an empty slot opens the bag.
void FuWenSys::OnClickEquipedRune(int slot) {
  // Leaves m_slot alone, so a later equip command is not aimed at a closed slot.
  if (!IsRuneSlotOpen(m_cardID, slot)) return;
  m_slot = slot;
  m_sysUI->SetSelectRune(slot);
  if (auto worn = m_dataMgr->GetRuneItemData(m_cardID, slot)) return ShowDetail(worn, false);
  Bag()->Open(FuWenSysBagUI::Mode::Slot, Unworn(), 0);
}

void FuWenSys::OnBackBtn() {
  PubMethod::NormalBackToLastSysCall();
}

void FuWenSys::ShowDetail(const Ref<FuWenSysItemData>& rune, bool besideWorkshop) {
  // The order matters: FreshDetail looks up the rune by this number and does nothing unless the
  // detail is already shown.
  m_selectRuneID = rune->m_fuWenID;
  m_sysUI->ShowFuwenDetail(true, besideWorkshop);
  m_sysUI->ShowDetailButtons({});
  FreshDetail();
}
void FuWenSys::FreshDetail() {
  if (m_sysUI->IsDetailShown() && Selected()) m_sysUI->InitFuwenDetail(Selected());
}
// Whoever came to the workshop from the bag finds that again.
void FuWenSys::OnShowFuwenDetail(bool show) {
  m_sysUI->ShowFuwenDetail(show, false);
  // Cleared as it is read, so the bag opens again only once.
  if (!std::exchange(m_cameFromBag, false)) return;
  Bag()->Open(FuWenSysBagUI::Mode::All, Unworn(), m_selectRuneID);
}

// --- The bag.

FuWenSys::Runes FuWenSys::Unworn() const {
  auto runes = m_dataMgr->GetUnworn();
  // Marked on each call, so a list that is already open keeps its marks until it is fetched again.
  for (auto rune : runes) rune->m_isNew = !Seen().Contains(rune->m_fuWenID);
  return runes;
}

// The first that is open and empty, or the one that was touched last.
int FuWenSys::FreeSlot() const {
  // With slots 0 to 3 open and 0 and 1 filled this gives 2. With all four filled it gives m_slot
  // if that is open, otherwise 0.
  auto worn = m_dataMgr->GetEquipedItems(m_cardID);
  for (int slot = 0; slot < runeSlots && IsRuneSlotOpen(m_cardID, slot); ++slot) {
    if (!worn[slot]) return slot;
  }
  return IsRuneSlotOpen(m_cardID, m_slot) ? m_slot : 0;
}

void FuWenSys::OnClickBagBtn() {
  // Set before the bag opens, as OnSelectRune compares with what is worn in this slot and
  // OnClickEquipBtn sends it.
  m_slot = FreeSlot();
  m_sysUI->SetSelectRune(m_slot);
  Bag()->Open(FuWenSysBagUI::Mode::All, Unworn(), 0);
}

void FuWenSys::OnSelectRune(int runeID) {
  See(runeID);
  m_selectRuneID = runeID;
  auto selected = Selected();
  if (!selected) return;
  Bag()->SetSelect(selected, List<int>::New());
  auto worn = m_dataMgr->GetRuneItemData(m_cardID, m_slot);
  // Nothing to compare with an empty slot, or for a rune that is itself worn; the three nulls take
  // the place of an earlier comparison.
  if (!worn || selected->m_fuWenEquip) return Bag()->SetCompare(nullptr, nullptr, nullptr);
  auto suitProps = FuWenSysDataMgr::Props::New();
  auto props = m_dataMgr->GetCompareFuWenProps(selected, worn, suitProps);
  Bag()->SetCompare(worn, props, suitProps);
}

void FuWenSys::OnClickEquipBtn() {
  auto selected = Selected();
  GuideSys::ExcuteNextGuide();
  if (!selected) return Toast(1416);  // "Choose a rune first"
  // Before the command, so that the hero is noted as it was; HandleEquip later has the change told
  // through ShowFightValue.
  PowerChange()->Note(m_cardID);
  VornCore::HandleGMCmd(Str("equipRune ", m_selectRuneID, " ", m_cardID, " ", m_slot));
}

void FuWenSys::OnClickUnEquipBtn() {
  auto selected = Selected();
  if (!selected || !selected->m_fuWenEquip) return;
  // Takes hero and slot from the rune and not from m_cardID and m_slot, which may point elsewhere
  // by now.
  VornCore::HandleGMCmd(Str("unequipRune ", selected->m_cardID, " ", selected->m_slot));
  GuideSys::ExcuteNextGuide();
  if (m_workshop) m_workshop->Close();
}

void FuWenSys::OnKeyEquipRune() {
  if (!m_dataMgr->GetUnworn().Count()) return Toast(1429);  // "No rune to put on"
  PowerChange()->Note(m_cardID);
  VornCore::HandleGMCmd(Str("equipAutoRune ", m_cardID));
  GuideSys::ExcuteNextGuide();
}
void FuWenSys::OnKeyUnEquipRune() {
  VornCore::HandleGMCmd(Str("unEquipAutoRune ", m_cardID));
  GuideSys::ExcuteNextGuide();
}

// --- Filters: of the bag, or of the workshop.

void FuWenSys::ShowFilter(bool forBag) {
  m_filtersBag = forBag;
  // The filter view is made once and keeps this function, so m_filtersBag is read when it runs:
  // after ShowFilter(true) and then ShowFilter(false) it serves the workshop.
  auto start = [this](List<Text> props, EFuWenSortType sort, int suit, bool includeWorn) {
    // What is on beside the list filters it no more.
    m_filtersBag ? Bag()->ForgetFilter() : Workshop()->ForgetFilter();
    m_filtersBag ? StartFiltrateBag(props, sort, suit, includeWorn)
                 : StartFiltrate(props, sort, suit, includeWorn);
  };
  if (!m_filtrateUI) m_filtrateUI = New<FuWenFiltrateUI>(FuWenFiltrateUI::Start{this, start});
  m_filtrateUI->Show();
}

void FuWenSys::StartFiltrateBag(List<Text> includeProp, EFuWenSortType sortType, int suitID,
                                bool includeEquipRune) {
  auto runes = m_dataMgr->FiltrateFuwen(includeProp, sortType, suitID, includeEquipRune);
  Bag()->IsJoining() ? ShowToJoin(runes) : Bag()->Filtrate(runes);
}
void FuWenSys::StartFiltrate(List<Text> includeProp, EFuWenSortType sortType, int suitID,
                             bool includeEquipRune) {
  Workshop()->Filtrate({includeProp, sortType, suitID, includeEquipRune});
}
void FuWenSys::CancelFiltrate() {
  Workshop()->ShowAgain();
}

// --- The workshop. Where it works on one rune, that stands beside it.

void FuWenSys::OnClickFuncBtn(EFuwenFuncType type) {
  bool isForOne = type == EFuwenFuncType::Strengthen || type == EFuwenFuncType::Recast;
  bool isInBag = m_bagUI && m_bagUI->IsOpen(), isInWorkshop = m_workshop && m_workshop->IsShown();
  // Worked out before the bag is closed below. From the bag to strengthening it becomes true, and
  // going on to recasting keeps it; opened with neither of them showing, it is false.
  m_cameFromBag = isInBag || (isInWorkshop && m_cameFromBag);  // one may strengthen, then recast
  if (isInBag) m_bagUI->Close();
  if (isForOne && Selected()) ShowDetail(Selected(), true);
  Workshop()->Show(m_cardID, type, m_selectRuneID);
  if (isForOne) m_sysUI->ShowDetailButtons(Workshop()->Function());
  // Rune and flag are copied now, since EnterSys sets the rune back to 0. The flag is restored
  // after the call, because OnClickFuncBtn works it out anew and would find no bag open.
  auto again = [=, this, rune = m_selectRuneID, isFromBag = m_cameFromBag] {
    m_selectRuneID = rune;
    OnClickFuncBtn(type);
    m_cameFromBag = isFromBag;
  };
  Visit::OpensAgain(Workshop()->GetRoot(), {this, again});
  GuideSys::ExcuteNextGuide();
}

void FuWenSys::OnFuwenPlayTween() {
  Workshop()->FreshBagAndInfoUI();
}
void FuWenSys::FuWenSelect(int num) {
  Workshop()->SetSelectFuWen(num);
}

void FuWenSys::ShowFightValue(int cardID) {
  PowerChange()->Tell(cardID);
}

// --- Answers.

void FuWenSys::HandleChange() {
  m_dataMgr->FreshFor(m_cardID);
  // Only a workshop that exists is refreshed; the answer does not make one.
  if (m_workshop) m_workshop->FreshBagAndInfoUI();
}

void FuWenSys::HandleGone(int runeID) {
  // Settles what an earlier answer left open before m_returns is set again. It also has to come
  // before HandleChange, whose refresh would make returned runes known to the data manager.
  SeeReturned();
  m_returns = game_client_->rune_bag_->isEquipRuneId(runeID);
  See(runeID);  // who puts it on knows it when it comes back
  HandleChange();
}

// One that was worn before the login has a number that nobody has seen since.
void FuWenSys::SeeReturned() {
  if (!std::exchange(m_returns, false)) return;
  // A rune in the bag that the data manager does not have yet has just come back from a hero, so
  // it is marked as seen and does not appear as new.
  for (auto [id, rune] : game_client_->rune_bag_->runes_) {
    if (!m_dataMgr->GetRuneItemData(id)) See(id);
  }
}

void FuWenSys::HandleEquip(int /*runeID*/, int cardID, std::uint8_t slot) {
  if (m_bagUI) m_bagUI->Close();
  // Read for the hero on screen, before FreshSysUI refreshes the data manager. A single empty
  // entry makes it false.
  bool areAllWorn = !m_dataMgr->GetEquipedItems(m_cardID).Contains(nullptr);
  ShowFightValue(cardID);
  FreshSysUI();
  m_sysUI->EquipRune(slot, areAllWorn);
  m_sysUI->FreshCards(GetAllHeroData());
  // What is worn now counts as seen, so it is not new when it is taken off later.
  SetCurEquipRunes();
}

void FuWenSys::HandleUnequip(int cardID, std::uint8_t slot) {
  if (m_bagUI) m_bagUI->Close();
  // Before FreshSysUI, for the same reason as in HandleGone: after the refresh the returned rune
  // could no longer be told from the others.
  SeeReturned();
  m_dataMgr->UnEquipRune(cardID, slot);
  m_sysUI->ShowFuwenDetail(false, false);
  FreshSysUI();
  m_sysUI->FreshCards(GetAllHeroData());
  SetCurEquipRunes();
}

void FuWenSys::HandleAutoEquip() {
  m_sysUI->SetAutoEquip();
  PubMethod::PlaySound("Sound_JobDone");
}

void FuWenSys::HandleStrengthen(int runeID, std::uint8_t, std::uint8_t, int levelChange) {
  Workshop()->HandleRuneInstStrengthenCmd(runeID, levelChange);
  FreshSysUI();
  m_sysUI->FreshCards(GetAllHeroData());
  // Last, so that the detail is filled from the refreshed data.
  FreshDetail();
}

void FuWenSys::HandleExplode(List<int> ids, List<int> nums) {
  Workshop()->HandleRuneExplode(ids, nums);
  FreshSysUI();
}
void FuWenSys::HandleNewMerge(int runeID) {
  // The refresh comes first, so that the workshop can find the new rune by its number.
  m_dataMgr->FreshFor(m_cardID);
  Workshop()->HandleRuneNewMerge(runeID);
}
void FuWenSys::HandleNewMerges(int mergeNum, List<int> newRunes) {
  m_dataMgr->FreshFor(m_cardID);
  // The open bag still lists runes from before the merge, so the last chosen quality is applied
  // again.
  if (m_bagUI && m_bagUI->IsOpen()) OnClickFuwenQuality(m_multiQuality);
  Workshop()->HandleRuneNewMerges(mergeNum, newRunes);
}
void FuWenSys::HandleRecast(int runeID, List<int> props, List<float> values) {
  // Nothing else is redrawn here; the hero and the detail follow in HandleRecastSelect, once a
  // choice has been made.
  Workshop()->HandleRuneRecast(runeID, props, values);
}
void FuWenSys::HandleRecastSelect(int runeID) {
  Workshop()->HandleRuneRecastSelect(runeID);
  FreshSysUI();
  FreshDetail();
}
