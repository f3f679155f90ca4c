// The orders in which a line-up is filled by itself.
#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "engine/base/SortBy.h"
#include "game/battle/formation/FormationLogic.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"

using namespace GameClient;

namespace {

ECardAttackType TypeOf(int cardId) {
  auto card = game_client_->card_bag_->getGameCard(cardId);
  return card ? static_cast<ECardAttackType>(card->card_data_->attack_type_) : ECardAttackType_None;
}

}  // namespace

double FormationLogic::PropertyOf(int cardId, Text name) {
  std::array<double, UNIT_PROP_MAX> base{}, current{};
  getUnitProps(cardId, base, current);
  return getUnitProp(current, name);
}

// Shields, then fighters, then those from afar, then all others; within each the one with the most life
// first.
List<int> FormationLogic::Arranged(const List<int>& cardIds) const {
  struct Place {
    int id, rank;
    double hp;
  };
  auto places = List<Place>::New();
  for (int id : cardIds) {
    places.Add({id, std::min<int>(TypeOf(id), ECardAttackType_AP), PropertyOf(id, "hp_max_")});
  }
  SortBy(places, [](const Place& place) { return std::tuple(place.rank, -place.hp); });
  auto arranged = List<int>::New();
  for (const Place& place : places) arranged.Add(place.id);
  return arranged;
}

// Who has less than half of the best one's strength only takes a place that would stay empty.
bool FormationLogic::IsTrained(int cardId) const {
  return 2 * getUnitZhanLi(cardId) >= getUnitZhanLi(m_sortHeroIds[0]);
}

// The strongest of some attack types, then of others as long as the team isn't full; one place is the
// leader's.
List<int> FormationLogic::Collect(std::initializer_list<std::initializer_list<ECardAttackType>> scans) const {
  int leader = getPlayerCardSid();
  auto team = List<int>::New();
  for (const auto& types : scans) {
    if (team.Count() >= m_cardNum) break;
    for (int id : m_sortHeroIds) {
      bool isOfThese = std::find(types.begin(), types.end(), TypeOf(id)) != types.end();
      if (!isOfThese || !IsTrained(id)) continue;
      team.Add(id);
      bool isLeaderNext = team.Count() >= m_cardNum - 1 && !team.Contains(leader);
      if (isLeaderNext) team.Add(leader);
      if (isLeaderNext || team.Count() >= m_cardNum) break;
    }
  }
  return Arranged(team);
}

void FormationLogic::GetSortHeroIds_APlist() {
  m_sortHeroIds_ap = Collect({{ECardAttackType_AP}, {ECardAttackType_Tank}, {ECardAttackType_AD}});
}
void FormationLogic::GetSortHeroIds_ADlist() {
  m_sortHeroIds_ad = Collect({{ECardAttackType_AD, ECardAttackType_Tank}, {ECardAttackType_AP}});
}

// One team of as many as there are places for, or the three of the barbarian breakout.
void FormationLogic::GetsoetHeroIds_HPlist() {
  m_sortHeroIds_HP = List<int>::New();
  int teams = m_fieldEnterType == FieldEnterType::BarbarianbreakoutTeam ? 3 : 1;
  for (int i = 0; i < teams; ++i) {
    auto team = List<int>::New();
    for (int id : m_sortHeroIds) {
      if (team.Count() == m_selectLimit) break;
      if (m_sortHeroIds_HP.Contains(id) || team.Contains(id)) continue;
      bool isLeadersPlace =
          team.Count() == m_selectLimit - 1 && LacksLeader(team) && LacksLeader(m_sortHeroIds_HP);
      team.Add(isLeadersPlace ? getPlayerCardSid() : id);
    }
    m_sortHeroIds_HP.AddRange(Arranged(team));
  }
}

bool FormationLogic::LacksLeader(const List<int>& cardIds) const {
  int leader = getPlayerCardSid();
  return m_needLeader && m_sortHeroIds.Contains(leader) && !cardIds.Contains(leader);
}

bool FormationLogic::IsFree(int cardId, const List<int>& chosen) const {
  auto hero = m_heroDict.Find(cardId);
  return hero && !hero->onBattle && !chosen.Contains(cardId);
}

void FormationLogic::AddBestOf(ECardAttackType type, const List<int>& chosen) const {
  for (int i = 0; i <= m_topLimit && i < m_sortHeroIds.Count(); ++i) {
    int id = m_sortHeroIds[i];
    if (TypeOf(id) == type && IsTrained(id) && IsFree(id, chosen)) return chosen.Add(id);
  }
}

List<int> FormationLogic::GetSlotNeedCardIdList() const {
  auto chosen = List<int>::New();
  for (int id : m_sortHeroIds) {
    bool isWanted = game_client_->card_bag_->getGameCard(id)->card_data_->force_type_ == m_wantedForce;
    if (chosen.Count() < m_wantedCount && isWanted && IsFree(id, chosen)) chosen.Add(id);
  }
  if (chosen.Count() && LacksLeader(chosen))
    chosen.Add(getPlayerCardSid());  // else he takes a wanted one's place
  auto addFirst = [&](const List<int>& order) {
    int at = order.FindIndex([&](int id) { return IsFree(id, chosen); });
    if (at >= 0) chosen.Add(order[at]);
    return at >= 0;
  };
  for (auto [id, slot] : m_slotDict) {
    if (!slot->isOpen) continue;
    if (!m_limitData) {
      addFirst(m_sortHeroIds_HP);
      continue;
    }
    if (id == slotIds.back() && IsFree(getPlayerCardSid(), chosen)) chosen.Add(getPlayerCardSid());
    ECardAttackType first = m_priorAttackTypeList[0];
    if (first == ECardAttackType_AD && addFirst(m_sortHeroIds_ad)) continue;
    if (first == ECardAttackType_AP && addFirst(m_sortHeroIds_ap)) continue;
    for (ECardAttackType type : m_priorAttackTypeList) AddBestOf(type, chosen);
  }
  // Healers, for example, are none of these types; no place stays empty for that.
  for (int id : m_sortHeroIds) {
    if (IsFree(id, chosen)) chosen.Add(id);
  }
  return chosen;
}
