// The famous generals: gifts raise their loyalty, loyalty their level, and the last level of a title leads to
// the next title.
#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "abi/PveRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/raise/Friends.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/heroes/generals/Generals.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/heroes/generals/Generals.inc"

using namespace GameClient;

namespace {

// The general is kept under this fixed id, and SidOf turns it into the hero of the player's
// present profession.
constexpr int lord = leaderBegin + 1;  // the player as a general, whatever the profession
constexpr double armyShare = 0.1;      // of the whole army's speed, for each hero

Table<GeneralLevelData> generalLevels("general-levels", {"m_nID"});
Table<LoyalField> titles("general-titles", {"m_nStage"}, {RecordsIn<LoyalReward>("m_sReard")});
Table<LoyalTeamField> teams("general-teams", {"m_nTeam"}, {RecordsIn<GeneralGift>("m_sGenGift")});

// Finds nothing when a title has no such level. The callers rely on that to notice the end of a
// title, or of all titles.
Ref<GeneralLevelData> RowOf(int stage, int level) {
  return generalLevels.GetAll().Find(
      [=](const Ref<GeneralLevelData>& row) { return row->stage == stage && row->level == level; });
}
Ref<GeneralLevelData> RowOf(const General& general) {
  return RowOf(general.m_ucStage, general.m_ucLevel);
}

int SidOf(Game& game, int general) {
  return general == lord ? leaderBegin + game.Player()->player_pro_id_ : general;
}

Ref<General> Known(Game& game, int id) {
  return game.Of<FamousGenerals>()->generals.Find(
      [=](const Ref<General>& general) { return general->m_usGeneral == id; });
}

// Every one of a team, whether the player has the hero or not.
void Gather(Game& game) {
  for (const Ref<LoyalTeamField>& team : teams.GetAll()) {
    for (auto gift : CopySkippingNull<GeneralGift>(team->m_sGenGift)) {
      // Somebody in several teams is added once, and those who are known keep their progress. That
      // lets this run at every arrival and pick up only who is new.
      if (!gift->m_nGeneral || Known(game, gift->m_nGeneral)) continue;
      auto general = New<General>();
      general->m_usGeneral = static_cast<std::uint16_t>(gift->m_nGeneral);
      general->m_ucStage = general->m_ucLevel = 1;
      game.Of<FamousGenerals>()->generals.Add(general);
    }
  }
}

Ref<General> GeneralOf(Game& game, int id) {
  Ref<General> general = Known(game, id);
  // A record alone isn't enough, since Gather makes one for heroes whom the player doesn't have.
  if (!general || !FindHero(game, SidOf(game, id))) Refuse();
  return general;
}

// What goes beyond the end of a title counts for the next one.
void AddLoyalty(General& general, int loyalty) {
  loyalty += general.m_ucCurLoyal;
  // A level's row says what it takes to leave it. With 80 there, 50 added and 100 asked, the
  // general rises and keeps 30. On the last level of a title nothing is taken off, and loyalty
  // piles up.
  while (RowOf(general.m_ucStage, general.m_ucLevel + 1) && loyalty >= RowOf(general)->loyalty) {
    loyalty -= RowOf(general)->loyalty;
    ++general.m_ucLevel;
  }
  general.m_ucCurLoyal = static_cast<std::uint16_t>(loyalty);
}

// Full means the end of this title only; CanRise also asks whether another one follows.
bool IsFull(const General& general) {
  return !RowOf(general.m_ucStage, general.m_ucLevel + 1) && general.m_ucCurLoyal >= RowOf(general)->loyalty;
}

int LoyaltyOf(int gift) {
  // Only the last digit of the gift's id counts, so gifts 21 and 31 are worth the same.
  return static_cast<int>(getGlobalVar(Str("GV_GenLoyal", gift % 10).CStr()));
}

List<int> GiftsOf(int general) {
  auto gifts = List<int>::New();
  for (const Ref<LoyalTeamField>& team : teams.GetAll()) {
    auto all = CopySkippingNull<GeneralGift>(team->m_sGenGift);
    if (all.FindIndex([=](auto& gift) { return gift->m_nGeneral == general; }) < 0) continue;
    // All gifts of the team suit each of its members, not just the one listed beside the general.
    // A gift of two teams appears twice, which GiveAll can bear because it counts the bag anew.
    for (auto gift : all) gifts.Add(gift->m_nGift);
  }
  return gifts;
}

void Tell(Game& game, const Ref<General>& general, int oldStage, int oldLevel) {
  Raise::handleGeneralUpdateInfo(game.Client(), general);
  // The title is compared as well, because the level starts again at 1 with a new one and may be
  // lower than before.
  if (general->m_ucStage > oldStage || general->m_ucLevel > oldLevel)
    Raise::handleGeneralRst(game.Client(), general->m_usGeneral, GeneralResult::Risen);
  if (IsFull(*general)) Raise::handleGeneralRst(game.Client(), general->m_usGeneral, GeneralResult::Full);
}

// Only for a general who passes CanRise: the rows of the old and the next title are used
// unchecked.
void Promote(Game& game, General& general) {
  Ref<LoyalField> title = titles.Get(general.m_ucStage);
  for (auto reward : CopySkippingNull<LoyalReward>(title->m_sReard)) {
    Give(game, {reward->m_nType, reward->m_nItem, static_cast<double>(reward->m_nNo)});
  }
  // Has to be worked out before title and level change, as the row would be another one
  // afterwards. With 260 gathered and 200 asked, 60 go on to the next title and may raise its
  // first levels at once.
  int beyond = general.m_ucCurLoyal - RowOf(general)->loyalty;
  ++general.m_ucStage;
  general.m_ucLevel = 1;
  general.m_ucCurLoyal = 0;
  AddLoyalty(general, beyond);
}

bool CanRise(const General& general) {
  return IsFull(general) && RowOf(general.m_ucStage + 1, 1);
}

// All gifts that there are, through one title after the other.
bool GiveAll(Game& game, General& general) {
  bool isGiven = false;
  for (int kind : GiftsOf(general.m_usGeneral)) {
    // Gifts go one by one, so that none is used after the general is full. Promotions come right
    // after each gift, so full means here that no further title exists.
    while (ItemCount(game, kind) > 0 && !IsFull(general)) {
      Charge(game, {{ECostType_Item, kind, 1}});
      isGiven = true;
      // One gift may fill more than one title, hence the loop that follows.
      AddLoyalty(general, LoyaltyOf(kind));
      while (CanRise(general)) Promote(game, general);
    }
  }
  return isGiven;
}

// "useGeneralItem GENERAL GIFT", or all at once.
Verb useGeneralItem("useGeneralItem", [](Game& game, Words& words) {
  Ref<General> general = GeneralOf(game, words.Int());
  // Kept from before the gift, for Tell to see whether the general rose.
  int id = general->m_usGeneral, oldStage = general->m_ucStage, oldLevel = general->m_ucLevel;
  int gift = words.IntOr(0);
  // Holds for giving all at once too: someone who is already full has to be promoted by
  // upgradeGeneralStage first.
  if (IsFull(*general)) return Raise::handleGeneralRst(game.Client(), id, GeneralResult::Full);
  if (!gift) {
    if (!GiveAll(game, *general)) return Raise::handleGeneralRst(game.Client(), id, GeneralResult::NoGift);
    Raise::handleGeneralAutoRst(game.Client(), id, oldStage, general->m_ucStage);
  } else {
    // A gift that doesn't suit the general refuses the command, while a suitable one that has run
    // out gets an answer.
    if (!GiftsOf(id).Contains(gift)) Refuse();
    if (!ItemCount(game, gift)) return Raise::handleGeneralRst(game.Client(), id, GeneralResult::NoGift);
    Charge(game, {{ECostType_Item, gift, 1}});
    AddLoyalty(*general, LoyaltyOf(gift));
    Raise::handleGeneralRst(game.Client(), id, GeneralResult::Given);
  }
  Tell(game, general, oldStage, oldLevel);
});

Verb upgradeGeneralStage("upgradeGeneralStage", [](Game& game, Words& words) {
  Ref<General> general = GeneralOf(game, words.Int());
  if (!CanRise(*general))
    return Raise::handleGeneralRst(game.Client(), general->m_usGeneral, GeneralResult::NotReady);
  Promote(game, *general);
  Raise::handleGeneralUpdateInfo(game.Client(), general);
  Raise::handleGeneralRst(game.Client(), general->m_usGeneral, GeneralResult::Promoted);
});

During tell(Moment::Arrival, [](Game& game) {
  // Must come before the list is sent, or new generals would be missing from it.
  Gather(game);
  auto generals = game.Of<FamousGenerals>()->generals;
  Raise::handleRefreshGeneral(game.Client(), generals.Count(), generals);
});

// All of them together make the army faster: complete teams, and each one by his level.
double ArmySpeed(Game& game) {
  double speed = 0;
  for (const Ref<General>& general : game.Of<FamousGenerals>()->generals) {
    // Records exist for heroes who aren't there, so each is looked for among the player's heroes
    // before he counts.
    if (FindHero(game, SidOf(game, general->m_usGeneral))) speed += RowOf(*general)->allspeed;
  }
  for (const Ref<LoyalTeamField>& team : teams.GetAll()) {
    auto gifts = CopySkippingNull<GeneralGift>(team->m_sGenGift);
    bool isComplete = gifts.FindIndex([&](auto& gift) { return !FindHero(game, gift->m_nGeneral); }) < 0;
    if (isComplete) speed += getGlobalVar("GV_GenTeamAdd");
  }
  return speed;
}

Growth growth([](Game& game, const Hero& hero, const Figures&, Figures& gained) {
  // A hero without fragments is taken for the player's own, whose record is kept under the fixed
  // id.
  Ref<General> general = Known(game, heroes.Get(hero.sid)->fragment_id_ ? hero.sid : lord);
  bool isOpen =
      game.Player()->player_level_ >= systems.Get(ToInt(ELimitSystemType_GeneralSystem))->limit_level_;
  if (!general || !isOpen) return;
  Ref<GeneralLevelData> row = RowOf(*general);
  // The amounts in the row are fixed and not shares, so the basis isn't needed.
  gained[HpMax] += row->hp;
  gained[Attack] += row->phyAttack;
  gained[Magic] += row->magAttack;
  gained[Defence] += row->phyDefence;
  gained[MagicDefence] += row->magDefence;
  gained[Critical] += row->crit;
  gained[Hit] += row->hit;
  gained[Dodge] += row->dodge;
  // Every hero with a general's record gets the same part of the army's speed on top of his own:
  // an army speed of 50 gives 5. Raising one general therefore changes the figures of the others.
  gained[Speed] += row->speed + armyShare * ArmySpeed(game);
});

}  // namespace

// --- What the client asks.

int getLoyalLevelDataCount() {
  return generalLevels.GetAll().Count();
}
int getLoyalDataCount() {
  return titles.GetAll().Count();
}
int getLoyalTeamDataCount() {
  return teams.GetAll().Count();
}
// Goes by the id of the row, not by title and level as RowOf does.
Address getLoyalLevelData(int nID) {
  return generalLevels.At(nID);
}
Address getLoyalData(int nID) {
  return titles.At(nID);
}
Address getLoyalTeamData(int nID) {
  return teams.At(nID);
}
