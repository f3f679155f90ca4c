/*
 * Keeps the rules of a line-up: which heroes may join, which slots are open, who stands where and
 * what a click leads to. Init builds heroes and slots and places the first line-up. Afterwards
 * HeroToSlot, SlotOut and SlotToSlot keep m_heroDict, m_slotDict and m_pickHero in step. A move
 * takes two clicks: the first is kept in m_startOpr, the second completes, replaces or cancels it,
 * and AddOpr answers with a refusal or an empty text. EquipCardToCardFormation copies the result
 * into the client's formation.
 */
#include "game/battle/formation/FormationLogic.h"

#include "abi/HeroRecords.h"
#include "engine/base/Math.h"
#include "engine/base/SortBy.h"
#include "game/battle/formation/FormationSlotOpenMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/family/towerwar/FamilyWarSys.h"
#include "game/guide/LazyUpChecker.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PveData.h"
#include "game/native/import/Hero.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/CardFormation.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/Say.h"

using namespace GameClient;
using Opr = EFormationOprType;

namespace {

// What a mode changes; the others have no least level, nobody dead, and need the leader.
struct Mode {
  FieldEnterType type;
  const char* leastLevel = nullptr;
  bool (*isDead)(int cardId) = nullptr;
  bool needsLeader = false;
  bool allOpen = false;  // whatever stages were passed
};
// A mode listed here needs the leader just when its entry says so. JJC and JJC_Defend have entries
// for that reason alone, since ModeOf gives an unlisted mode needsLeader = true.
constexpr Mode kModes[] = {
    {.type = FieldEnterType::JJC},
    {.type = FieldEnterType::JJC_Defend},
    {.type = FieldEnterType::Mine_Defend, .leastLevel = "GV_MineCardMinLevel", .needsLeader = true},
    {.type = FieldEnterType::Expedition,
     .leastLevel = "GV_ExpeditionFightLevel",
     .isDead = &FormationLogic::ExpeditionDC},
    {.type = FieldEnterType::PVP_Ai, .leastLevel = "GV_PvpCardLevel"},
    {.type = FieldEnterType::PVP_Player, .leastLevel = "GV_PvpCardLevel", .allOpen = true},
    {.type = FieldEnterType::PK, .allOpen = true},
    {.type = FieldEnterType::BarbarianbreakoutTeam, .isDead = &FormationLogic::BarbarianBreakoutDC},
    {.type = FieldEnterType::FamilyWar, .isDead = &FormationLogic::FamilyWarDC, .allOpen = true},
    {.type = FieldEnterType::FamilyBigWar, .leastLevel = "GV_FamWar_CardLevelLimit"},
};
Mode ModeOf(FieldEnterType type) {
  for (const Mode& mode : kModes) {
    if (mode.type == type) return mode;
  }
  return {.type = type, .needsLeader = true};
}

constexpr int threeTeams = 18;

// Who can take blows.
bool IsOfFront(int cardId) {
  auto card = game_client_->card_bag_->getGameCard(cardId);
  return card && card->card_data_->attack_type_ <= ECardAttackType_BanRou;
}

}  // namespace

// Why a hero can't go to a slot, each with its text. What was picked first decides which is told.
enum class FormationLogic::Obstacle { Locked, Closed, Leader, Full };
// PutHero tells the first obstacle that applies, so the order matters: a slot both locked and
// closed gets 2765.
constexpr FormationLogic::Refusal FormationLogic::heroPicked[] = {
    {Obstacle::Locked, 2765}, {Obstacle::Closed, 2766}, {Obstacle::Leader, 2767}, {Obstacle::Full, 2768}};
// Closed isn't needed here, because Begin refuses to pick a closed slot.
constexpr FormationLogic::Refusal FormationLogic::slotPicked[] = {
    {Obstacle::Full, 2771}, {Obstacle::Leader, 2772}, {Obstacle::Locked, 2773}};

// Leaves slotId, isOpen and isLocked alone: they belong to the place, not to the hero.
void FormationSlot::ClearSlot() {
  isEmpty = true;
  isSelected = isPlot = false;
  cardId = -1;
}

// --- Beginning.

FormationLogic::FormationLogic(EArmyForm formationId, FieldEnterType enterType,
                               Ref<FormationSpecialLimit> limit, List<int> plotCardIds) {
  Init(formationId, enterType, limit, plotCardIds, game_client_->card_bag_->GetActivedCards(), nullptr);
}
FormationLogic::FormationLogic(Cards cards, Posts slots, FieldEnterType enterType,
                               Ref<FormationSpecialLimit> limit, List<int> plotCardIds) {
  // -1 means that no formation of the client's is loaded and the given slots are placed.
  Init(-1, enterType, limit, plotCardIds, cards, slots);
}

// The order counts. Heroes and slots must exist before a line-up is placed, and the attack types
// must be set before CheckLeader, whose FindSlot reads them. m_heroOnSlotId is cleared at the end,
// so that nobody placed here looks as if a click had just done it.
void FormationLogic::Init(int formationId, FieldEnterType enterType, Ref<FormationSpecialLimit> limit,
                          List<int> plotCardIds, Cards cards, Posts slots) {
  m_fieldEnterType = enterType;
  m_limitData = limit;
  this->m_plotCardIds = plotCardIds ? plotCardIds : List<int>::New();
  m_topLimit = limit ? 40 : 5;
  m_needLeader = ModeOf(enterType).needsLeader;
  m_startOpr = {};
  m_pickHero = List<int>::New();
  AddHeroes(cards);
  MakeSlots();
  if (formationId == -1) {
    SetFormation(slots);
  } else {
    SetFormationId(static_cast<EArmyForm>(formationId));
  }
  // A limit by attack type bars nobody; it moves the wanted type to the front, so AP gives AP,
  // Tank, AD. The three lists hold the same types, so the order makes no difference to FindSlot,
  // which asks just for membership.
  bool isByType = limit && limit->type == EFormationSpecialLimitType::AttackType && !limit->para.IsNone();
  ECardAttackType first = isByType ? limit->para.As<ECardAttackType>() : ECardAttackType_Tank;
  if (first == ECardAttackType_AD) {
    m_priorAttackTypeList = {ECardAttackType_AD, ECardAttackType_Tank, ECardAttackType_AP};
  } else if (first == ECardAttackType_AP) {
    m_priorAttackTypeList = {ECardAttackType_AP, ECardAttackType_Tank, ECardAttackType_AD};
  } else {
    m_priorAttackTypeList = {ECardAttackType_Tank, ECardAttackType_AD, ECardAttackType_AP};
  }
  CheckLeader();
  GetSortHeroIds_APlist();
  GetSortHeroIds_ADlist();
  GetsoetHeroIds_HPlist();
  m_heroOnSlotId = noSlot;
}

void FormationLogic::AddHeroes(const Cards& cards) {
  Mode mode = ModeOf(m_fieldEnterType);
  int leastLevel = mode.leastLevel ? TruncateToInt(getGlobalVar(mode.leastLevel)) : 0;
  m_heroDict = m_heroDict.New();
  m_sortHeroIds = List<int>::New();
  for (auto [id, card] : cards) {
    if (card->game_card_->card_level_ < leastLevel || !CheckSpecialLimit(m_limitData, card)) continue;
    auto hero = New<FormationHero>();
    hero->cardId = id;
    hero->isDead = mode.isDead && mode.isDead(id);
    m_heroDict.Set(id, hero);
    // The dead stay in m_heroDict, where a click on them can be answered, but not in
    // m_sortHeroIds, from which the leader's replacement and AllOnBattle take their heroes.
    if (!hero->isDead) m_sortHeroIds.Add(id);
  }
  LazyUpChecker::SortCard(m_sortHeroIds, true);
  // The key is negated to bring the highest product to the front: health 0.5 with a value of 1000
  // gives -500 and stands behind full health with 800, which gives -800. LowestCardId relies on
  // this order.
  SortBy(m_sortHeroIds, [this](int id) {
    return -HealthOf(m_fieldEnterType, id) * static_cast<float>(LazyUpChecker::GetCardZhanLi(id));
  });
  int most = m_fieldEnterType == FieldEnterType::BarbarianbreakoutTeam ? threeTeams : MAXSLOTNUM;
  m_cardNum = std::min(m_sortHeroIds.Count(), most);
}

void FormationLogic::MakeSlots() {
  auto openings = VNLocalDataManager::GetLocalDataMap<FormationSlotOpenMap>();
  // Without the table of openings all slots count as open, as does a single slot that has no entry
  // in it.
  bool allOpen = ModeOf(m_fieldEnterType).allOpen || !openings;
  m_selectLimit = MAXSLOTNUM;
  m_slotDict = m_slotDict.New();
  for (std::uint8_t id : slotIds) {
    auto slot = New<FormationSlot>();
    slot->slotId = id;
    auto opening = allOpen ? nullptr : openings->GetDataBySlotId(id);
    slot->isOpen = !opening || isPassTheFieldNode(opening->fieldSid);
    // The number of heroes allowed falls with each closed slot: two closed ones leave MAXSLOTNUM -
    // 2.
    if (!slot->isOpen) --m_selectLimit;
    m_slotDict.Add(id, slot);
  }
}

bool FormationLogic::CheckSpecialLimit(const Ref<FormationSpecialLimit>& limit, const Ref<GameCard>& card) {
  // A limit by attack type lets everybody through here; Init uses it for the order instead.
  if (!limit || limit->para.IsNone() || limit->type == EFormationSpecialLimitType::AttackType) return true;
  // The leader passes whatever the limit asks.
  return IsLeader(card->card_data_->card_sid_) || card->card_data_->card_sex_ == limit->para.As<int>();
}

float FormationLogic::HealthOf(FieldEnterType mode, int cardId) {
  // Taken as health in spite of the function's name: ExpeditionDC counts 0 or less as dead.
  if (mode == FieldEnterType::Expedition) return getPlayerCardDeadFlag(cardId, 1);
  if (mode == FieldEnterType::BarbarianbreakoutTeam) return getSouthCardHPRate(cardId, 0);
  if (mode != FieldEnterType::FamilyWar) return 1;
  auto systems = VornCore::GetInstance()->GetSubSysMgr();
  auto war = systems ? systems->GetSubSys<FamilyWarSys>() : nullptr;
  // Without the war's system a hero counts as being in full health.
  return war ? war->GetCardHp(cardId) : 1;
}
bool FormationLogic::ExpeditionDC(int cardId) {
  return HealthOf(FieldEnterType::Expedition, cardId) <= 0;
}
bool FormationLogic::BarbarianBreakoutDC(int cardId) {
  return HealthOf(FieldEnterType::BarbarianbreakoutTeam, cardId) <= 0;
}
bool FormationLogic::FamilyWarDC(int cardId) {
  return HealthOf(FieldEnterType::FamilyWar, cardId) <= 0;
}

// --- Line-ups as a whole.

void FormationLogic::SetFormationId(EArmyForm id) {
  m_curFormationId = id;
  auto formation = game_client_->card_formation_;
  formation->initCardFormation(id);
  if (id == EArmyForm_PVP) UnequipCard();
  // The two maps are merged in a copy, which leaves the client's own map as it is; where both fill
  // a slot, slot1_cards_ wins.
  Posts posts = formation->slot0_cards_.Copy();
  for (auto [slot, card] : formation->slot1_cards_) posts.Set(slot, card);
  Place(posts);
}

void FormationLogic::SetFormation(Posts slots) {
  Place(slots ? slots : Posts::New());
}

// Who stood here before counts as taken still: by the team that was shown.
void FormationLogic::Place(const Posts& posts) {
  // Deselect finds the picked hero or slot through m_startOpr, so it comes before ReStart.
  Deselect();
  ReStart();
  m_pickHero.Clear();
  for (std::uint8_t id : slotIds) {
    // A stale slotId would harm the next line-up. If B stood in slot 2, and now A goes to 2 and B
    // to 3, HeroToSlot would clear B's old slot 2 and throw A out.
    if (auto hero = m_heroDict.Find(SlotAt(id)->cardId)) hero->slotId = noSlot;
    SlotAt(id)->ClearSlot();
  }
  for (std::uint8_t id : slotIds) {
    auto post = posts.Find(id);
    if (!post || !post->game_card_) continue;
    // It may be known by its talent form.
    int cardId = ClientImport::getOriginCardSid(post->game_card_->card_data_->card_sid_);
    if (!m_heroDict.Contains(cardId)) cardId = ClientImport::getTalentCardSid(cardId);
    auto hero = m_heroDict.Find(cardId);
    // A post is dropped without a message if its hero isn't among the usable ones or is dead, or
    // if the slot is closed.
    if (hero && !hero->isDead && SlotAt(id)->isOpen) HeroToSlot(cardId, id);
  }
  m_heroOnSlotId = noSlot;
}

void FormationLogic::ResetCardsOnBattle(List<int> cardIds) {
  // Overwrites the flag of those standing in slots as well, so a line-up should be set after this,
  // not before.
  for (auto [id, hero] : m_heroDict) hero->onBattle = cardIds.Contains(id);
}

void FormationLogic::AddExtraFormationId(EArmyForm id) {
  auto formation = game_client_->card_formation_;
  formation->initCardFormation(id);
  // Walks a copy, so that unequipCard can't disturb the loop.
  for (auto [cardId, slot] : formation->sid_cards_.Copy()) {
    auto hero = m_heroDict.Find(cardId);
    if (!hero) continue;
    // A hero the extra team can have is marked as taken, which keeps the shown team from using it
    // too. One who can't be picked has to leave the extra team.
    if (IsCanPick(hero)) {
      hero->onBattle = true;
    } else {
      formation->unequipCard(slot);
    }
  }
  formation->sendFormation();
  // The client has one formation object for the different ids. The current id is loaded again, or
  // later changes would go to the extra team.
  formation->initCardFormation(m_curFormationId);
  m_topLimit += 10;
}

void FormationLogic::unEquipAllSlot(bool checkLeader) {
  for (std::uint8_t id : slotIds) {
    // With checkLeader, a leader whom the mode requires keeps the slot.
    if (!checkLeader || !IsLeaderKept(id)) SlotOut(id);
  }
  Deselect();
  ReStart();
}

void FormationLogic::Want(int force, int count) {
  m_wantedForce = force;
  m_wantedCount = count;
}

void FormationLogic::EquipAllSlot() {
  // Takes off the leader too, so that the choice starts from an empty line-up; CheckLeader below
  // puts the leader back if the mode needs it.
  unEquipAllSlot(false);
  auto team = List<int>::New();
  for (int id : GetSlotNeedCardIdList()) {
    // m_selectLimit is the number of open slots, so the team can't outgrow them.
    if (team.Count() < m_selectLimit && IsCanPick(m_heroDict.Find(id))) team.Add(id);
  }
  CardIdListToSlot(Arranged(team));
  CheckLeader();
  m_heroOnSlotId = noSlot;
}

void FormationLogic::CardIdListToSlot(List<int> cardIds) {
  for (int id : cardIds) {
    auto hero = m_heroDict.Find(id);
    if (hero && IsCanPick(hero)) HeroToSlot(id, FirstEmptySlotId());
  }
}

void FormationLogic::AutoPick(int pickNum, List<int> pickList) {
  Deselect();
  // Asking for more heroes than there are slots places nobody, rather than as many as fit.
  if (pickNum <= 0 || !pickList || m_slotDict.Count() < pickNum) return;
  for (int id : pickList) {
    if (pickNum == 0 || m_pickHero.Count() >= m_selectLimit) break;
    auto hero = m_heroDict.Find(id);
    // Those who can't be picked don't use up pickNum: for 2 out of a dead A, then B and C, both B
    // and C are tried.
    if (!hero || !IsCanPick(hero)) continue;
    HeroToSlot(id, FreeSlotFor(id));
    --pickNum;
  }
  m_heroOnSlotId = noSlot;
}

// --- Single steps.

std::uint8_t FormationLogic::FreeSlotFor(int cardId) const {
  return IsOfFront(cardId) ? FirstEmptySlotId() : FirstEmptySlotIdIn2();
}

void FormationLogic::HeroToSlot(int heroId, std::uint8_t slotId) {
  auto hero = m_heroDict.Find(heroId);
  auto slot = SlotAt(slotId);
  if (!hero || !slot) return;
  // Clears the hero's old slot and the target. If A goes from 1 to 2, where B stands, 1 is left
  // empty and B is free again; this is no swap. SlotOut also removes A from m_pickHero, so that
  // the Add below doesn't list A twice.
  SlotOut(hero->slotId);
  SlotOut(slotId);
  slot->isEmpty = slot->isSelected = false;
  slot->cardId = heroId;
  slot->isPlot = m_plotCardIds.Contains(heroId);
  hero->isSelected = false;
  hero->onBattle = true;
  // Also notes the slot as just filled. Callers that place heroes without a click, such as Place,
  // AutoPick and EquipCard, set m_heroOnSlotId back to noSlot.
  hero->slotId = m_heroOnSlotId = slotId;
  m_pickHero.Add(heroId);
}

void FormationLogic::SlotOut(std::uint8_t slotId) {
  auto slot = SlotAt(slotId);
  if (!slot || slot->isEmpty) return;
  if (auto hero = m_heroDict.Find(slot->cardId)) {
    hero->onBattle = false;
    hero->slotId = noSlot;
  }
  // Must come before ClearSlot, which sets cardId to -1.
  m_pickHero.Remove(slot->cardId);
  slot->ClearSlot();
}

void FormationLogic::SlotToSlot(std::uint8_t from, std::uint8_t to) {
  auto first = SlotAt(from), second = SlotAt(to);
  if (!first || !second) return;
  // The slot objects trade ids and are filed anew, instead of the heroes trading slots. With A in
  // 1 and 2 empty, the first object becomes slot 2 and keeps A, and the second becomes the empty
  // slot 1. Locks and plot marks therefore travel with the hero, and a reference to a
  // FormationSlot held from before now names another place.
  std::swap(first->slotId, second->slotId);
  for (const auto& slot : {first, second}) {
    slot->isSelected = false;
    m_slotDict.Set(slot->slotId, slot);
    // An empty slot has cardId -1 and finds no hero to update.
    if (auto hero = m_heroDict.Find(slot->cardId)) hero->slotId = slot->slotId;
  }
}

void FormationLogic::LockSlot(std::uint8_t slotId) {
  auto slot = SlotAt(slotId);
  // Empty slots stay unlocked, so that they can still be filled after a lock.
  if (slot && !slot->isEmpty) slot->isLocked = true;
}
void FormationLogic::SelectHero(int heroId, bool selected) {
  if (auto hero = m_heroDict.Find(heroId)) hero->isSelected = selected;
}
void FormationLogic::SelectSlot(std::uint8_t slotId, bool selected) {
  if (auto slot = SlotAt(slotId)) slot->isSelected = selected;
}

std::uint8_t FormationLogic::FirstSlot(int from, bool unlocked) const {
  for (int i = 0; i < MAXSLOTNUM; ++i) {
    // Starts at the index from and wraps round: from the middle, the back half is tried first,
    // then the front half.
    auto slot = SlotAt(slotIds[(from + i) % MAXSLOTNUM]);
    if (slot->isEmpty && slot->isOpen && !(unlocked && slot->isLocked)) return slot->slotId;
  }
  return noSlot;
}

std::uint8_t FormationLogic::FindSlot(int cardId) const {
  return FindSlot(game_client_->card_bag_->getGameCard(cardId));
}
// Who has no place among the wanted attack types belongs behind.
std::uint8_t FormationLogic::FindSlot(const Ref<GameCard>& card) const {
  if (!card) return noSlot;
  bool isFront = m_priorAttackTypeList.Contains(static_cast<ECardAttackType>(card->card_data_->attack_type_));
  // The half is a preference, not a condition: if it has no free slot, the other half is used, and
  // noSlot comes back when neither has one.
  return FirstSlot(isFront ? 0 : MAXSLOTNUM / 2, true);
}

// --- Clicks.

Text FormationLogic::AddOpr(FormationOpr opr) {
  // The mark of a newly placed hero lasts until the next step.
  m_heroOnSlotId = noSlot;
  // Lock applies at once, whatever was picked before.
  if (opr.Is(Opr::Lock)) {
    for (std::uint8_t id : slotIds) LockSlot(id);
    ReStart();
    return "";
  }
  if (m_startOpr.Is(Opr::Hero)) return AfterHero(opr);
  if (m_startOpr.Is(Opr::Slot)) return AfterSlot(opr);
  return Begin(opr);
}

// Takes the first click. A refused hero or slot isn't stored, so nothing is waiting afterwards;
// Out and Cancel have no effect here.
Text FormationLogic::Begin(const FormationOpr& opr) {
  ReStart();
  if (opr.Is(Opr::Hero)) {
    auto hero = m_heroDict.Find(opr.Hero());
    if (!hero) return "";
    if (hero->isDead) return Lang(2777);    // "A fallen hero can't be picked"
    if (hero->onBattle) return Lang(2778);  // "This hero is placed already"
    hero->isSelected = true;
    m_startOpr = opr;
  } else if (opr.Is(Opr::Slot)) {
    auto slot = SlotAt(opr.Slot());
    if (!slot) return "";
    if (!slot->isOpen) return Lang(2779);  // "This place isn't open yet"
    slot->isSelected = true;
    m_startOpr = opr;
  }
  return "";
}

// Removes just the mark; m_startOpr still holds the pick, so callers that end the step go on to
// ReStart.
void FormationLogic::Deselect() {
  if (m_startOpr.Is(Opr::Hero)) SelectHero(m_startOpr.Hero(), false);
  if (m_startOpr.Is(Opr::Slot)) SelectSlot(m_startOpr.Slot(), false);
}

Text FormationLogic::AfterHero(const FormationOpr& opr) {
  int picked = m_startOpr.Hero();
  // If PutHero refuses, the hero stays picked and another slot can be tried.
  if (opr.Is(Opr::Slot)) return PutHero(picked, opr.Slot(), heroPicked);
  if (!opr.Is(Opr::Hero) && !opr.Is(Opr::Cancel)) return "";
  Deselect();
  ReStart();
  // The same hero again just drops the pick, while another one becomes the new pick. A refusal
  // from Begin isn't passed on here.
  if (opr.Is(Opr::Hero) && opr.Hero() != picked) Begin(opr);
  return "";
}

Text FormationLogic::AfterSlot(const FormationOpr& opr) {
  auto picked = SlotAt(m_startOpr.Slot());
  if (opr.Is(Opr::Hero)) {
    auto hero = m_heroDict.Find(opr.Hero());
    if (!hero) return "";
    if (hero->isDead) return Lang(2769);    // "A fallen hero can't be placed"
    if (hero->onBattle) return Lang(2770);  // "This hero is placed already"
    return PutHero(opr.Hero(), picked->slotId, slotPicked);
  }
  if (opr.Is(Opr::Out)) {
    if (picked->isLocked) return Lang(2775);              // "This hero is locked"
    if (IsLeaderKept(picked->slotId)) return Lang(2776);  // "Your own hero can't be taken off"
    SlotOut(picked->slotId);
    // SlotOut returns early for an empty slot and leaves its mark on, so the mark is taken off
    // here.
    SelectSlot(picked->slotId, false);
    ReStart();
    return "";
  }
  auto next = opr.Is(Opr::Slot) ? SlotAt(opr.Slot()) : nullptr;
  if (next && next != picked) {
    if (!next->isOpen) return Lang(2774);  // "This place isn't open yet"
    // One hero is enough for a swap: with the other slot empty it is a plain move. SlotToSlot
    // unmarks both slots, so Deselect isn't needed on this path.
    if (!picked->isEmpty || !next->isEmpty) {
      SlotToSlot(picked->slotId, next->slotId);
      ReStart();
      return "";
    }
  } else if (!next && !opr.Is(Opr::Cancel)) {
    return "";
  }
  // Reached by Cancel, by a second click on the same slot, and by an empty slot after another
  // empty one. The first two end the pick; the last makes the new slot the pick.
  Deselect();
  ReStart();
  return next && next != picked ? Begin(opr) : Text("");
}

Text FormationLogic::PutHero(int heroId, std::uint8_t slotId, std::span<const Refusal> refusals) {
  auto slot = SlotAt(slotId);
  if (!slot) return "";
  auto isThere = [&](Obstacle obstacle) {
    switch (obstacle) {
      case Obstacle::Locked:
        return slot->isLocked;
      case Obstacle::Closed:
        return !slot->isOpen;
      case Obstacle::Leader:
        return IsLeaderKept(slotId);
      case Obstacle::Full:
        // Replacing a hero doesn't raise the count, so a full line-up bars just the empty slots:
        // with 5 of 5 placed, a filled slot still takes a newcomer.
        return slot->isEmpty && m_pickHero.Count() >= m_selectLimit;
    }
    return false;
  };
  for (auto [obstacle, text] : refusals) {
    if (!isThere(obstacle)) continue;
    Text refusal = Lang(text);
    // This refusal is shown here and returned to the caller as well.
    if (obstacle == Obstacle::Leader) Toast(refusal);
    return refusal;
  }
  HeroToSlot(heroId, slotId);
  ReStart();
  return "";
}

// --- The player's own hero.

bool FormationLogic::IsLeader(int cardId) {
  return isLeaderCard(cardId);
}
bool FormationLogic::IsLeaderKept(std::uint8_t slotId) const {
  auto slot = SlotAt(slotId);
  return m_needLeader && slot && !slot->isEmpty && IsLeader(slot->cardId);
}
bool FormationLogic::CheckHasLeader() const {
  return m_slotDict.Values().FindIndex([](auto& slot) { return !slot->isEmpty && IsLeader(slot->cardId); }) >=
         0;
}

void FormationLogic::CheckLeader() {
  int leader = getPlayerCardSid();
  auto hero = m_heroDict.Find(leader);
  if (!m_needLeader || !hero || CheckHasLeader()) return;
  // While there is room, nobody has to give way and FindSlot chooses the place.
  if (!SelectedEnough()) return HeroToSlot(leader, FindSlot(leader));
  // In a full line-up the leader takes the place of the weakest, whom HeroToSlot sets free. If
  // LowestCardId names nobody, the first slot is used.
  auto weakest = m_heroDict.Find(LowestCardId(m_pickHero));
  HeroToSlot(leader, weakest ? weakest->slotId : slotIds[0]);
}

bool FormationLogic::GetLeaderCanOutValue(std::uint8_t slotId) const {
  // With a slot picked, the question is whether its hero may leave, whatever slotId is. With a
  // hero picked, it concerns slotId itself. With nothing picked the answer is false.
  if (m_startOpr.Is(Opr::Slot)) return !IsLeaderKept(m_startOpr.Slot());
  return m_startOpr.Is(Opr::Hero) && slotId != 0 && !IsLeaderKept(slotId);
}

int FormationLogic::LowestCardId(const List<int>& cardIds) const {
  int lowest = 0;
  // The strongest come first in m_sortHeroIds, so the highest index is the weakest: indices 2, 7
  // and 4 give the hero at 7. Index 0 can't be told from nothing found, and both give -1.
  for (int id : cardIds) lowest = std::max(lowest, m_sortHeroIds.IndexOf(id));
  return lowest ? m_sortHeroIds[lowest] : -1;
}

// --- Counts.

bool FormationLogic::SelectedEnough() const {
  return m_pickHero.Count() >= m_selectLimit || AllOnBattle();
}
bool FormationLogic::AllOnBattle() const {
  int placed = SelectedHeroCount();
  // Without the first test, an empty list of heroes would count as fully placed, as 0 equals 0.
  return placed > 0 && placed == m_sortHeroIds.Count();
}
bool FormationLogic::HasCanPickHero() const {
  return m_heroDict.Values().FindIndex(&IsCanPick) >= 0;
}
int FormationLogic::SelectedHeroCount() const {
  return m_slotDict.Values().FindAll([](auto& slot) { return !slot->isEmpty; }).Count();
}

List<std::uint8_t> FormationLogic::MisplacedIn(const Map<std::uint8_t, Ref<GameCard>>& lineUp) {
  auto isInFront = [](std::uint8_t slot) { return slot < slotIds[MAXSLOTNUM / 2]; };
  auto hides = [](const Ref<GameCard>& behind, const Ref<GameCard>& before) {
    auto healthOf = [](const Ref<GameCard>& card) {
      return PropertyOf(card->card_data_->card_sid_, "hp_max_");
    };
    // A pair counts when a card of a type up to BanRou stands behind one of type AP or higher and
    // has more hp_max_, say 1500 behind 900.
    return behind->card_data_->attack_type_ <= ECardAttackType_BanRou &&
           before->card_data_->attack_type_ >= ECardAttackType_AP && healthOf(behind) > healthOf(before);
  };
  auto slots = List<std::uint8_t>::New();
  for (auto [slot, card] : lineUp) {
    bool isMisplaced = false;
    for (auto [otherSlot, other] : lineUp) {
      if (!card || !other || isInFront(slot) == isInFront(otherSlot)) continue;
      // The arguments are ordered by who stands behind, so the pair is found from either side and
      // both slots are listed.
      isMisplaced |= isInFront(slot) ? hides(other, card) : hides(card, other);
    }
    if (isMisplaced) slots.Add(slot);
  }
  return slots;
}

// --- To the client's formation.

bool FormationLogic::EquipNewCard(int cardId, bool sendFormation) {
  auto levelOf = [](int id) { return game_client_->card_bag_->getGameCard(id)->game_card_->card_level_; };
  std::uint8_t slot = FreeSlotFor(cardId);
  bool isFrontSlot = slot < slotIds[MAXSLOTNUM / 2];
  // If the free slot found lies in the other row, the new card isn't equipped.
  if (isFrontSlot != IsOfFront(cardId)) return false;
  for (auto [id, hero] : m_heroDict) {
    // A hero of higher level who is still free has precedence: a new card of level 10 is held back
    // by a free one of 12, but not by another of 10. The card must be in the bag already, since
    // levelOf reads it without a check.
    if (IsCanPick(hero) && levelOf(id) > levelOf(cardId)) return false;
  }
  return EquipCard(cardId, slot, sendFormation);
}

bool FormationLogic::EquipCard(int cardId, std::uint8_t slotId, bool sendFormation) {
  auto hero = m_heroDict.Find(cardId);
  auto slot = SlotAt(slotId);
  // Unlike HeroToSlot, this replaces nobody: a filled slot is refused before anything changes.
  if (!hero || !slot || !IsCanPick(hero) || !slot->isEmpty || !slot->isOpen) return false;
  HeroToSlot(cardId, slotId);
  m_heroOnSlotId = noSlot;
  EquipCardToCardFormation(sendFormation);
  return true;
}

void FormationLogic::EquipCardToCardFormation(bool sendFormation) {
  auto formation = game_client_->card_formation_;
  // The client's slots are emptied first, so that nobody who has moved or left remains in an old
  // place.
  UnequipCard();
  for (auto [id, slot] : m_slotDict) {
    if (!slot->isEmpty) formation->equipCardToSlot(game_client_->card_bag_->getGameCard(slot->cardId), id);
  }
  if (sendFormation) formation->sendFormation();
}

void FormationLogic::UnequipCard() {
  for (std::uint8_t id : slotIds) game_client_->card_formation_->unequipCard(id);
}
