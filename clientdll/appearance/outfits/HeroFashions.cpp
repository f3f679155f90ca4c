// The outfits of heroes: made of fragments and awakened ten times. They strengthen whom they belong to, worn
// or not, and all others a little. What is worn raises skills, and some lend better ones than the hero's own.
#include "clientdll/appearance/outfits/HeroFashions.h"

#include <map>

#include "abi/AppearanceEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Tables.h"
#include "clientdll/heroes/awakening/Awakening.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/raise/Activity.h"
#include "engine/base/NativeHeap.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/appearance/outfits/HeroFashions.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/appearance/outfits/HeroFashions.inc"

using namespace GameClient;

namespace {

// Keeps each outfit the player has as a small record of its level and two flags, worn and lending
// skills, and works out everything else from two tables on demand. One table has a row for each
// outfit, the other a row for each level that all outfits share. The verbs change a record first
// and then tell the client, as the messages are built from the records. Figures, aptitude, skills
// and looks are never stored, so they follow from the level and flags at the moment of asking. The
// functions at the end answer the client from the same helpers.
constexpr int lastLevel = 10;
// The first skill of an outfit goes to slot 0 and the second to slot 2; slots 1 and 3 are never
// replaced. Both lookups index this by the place of the skill in its row, so the two must stay
// equally long.
constexpr std::array<int, 2> slotsOfSkills = {0, 2};

Table<OutfitRow> rows("hero-fashions", {"fashion_id_"});
// Rows 1 to 10 must all be there: they are read without a check, and for every outfit alike.
Table<OutfitLevelRow> levelRows("hero-fashion-levels", {"level"}, {RecordsIn<PlayerReward>("costs")});

// What each level adds for the outfit's own hero, and what having the outfit adds for all; times its quality.
struct Gain {
  Property property;
  // An outfit of quality 4 with three property levels gives its own hero 4 * (3 * 30 + 10) = 400
  // HpMax, any other hero 4 * 10 = 40.
  double ofLevel, ofAll;
};
constexpr Gain physical[] = {{HpMax, 30, 10}, {Attack, 4, 1}, {Defence, 2, 0}, {MagicDefence, 2, 0}};
constexpr Gain magical[] = {{HpMax, 30, 10}, {Magic, 4, 1}, {Defence, 2, 0}, {MagicDefence, 2, 0}};
// Taken from the physical list but used for both, so the two must have the same number of entries.
constexpr int gains = std::size(physical);

const Gain* GainsOf(const OutfitRow& row) {
  // Attack types from 4 upwards gain Magic in place of Attack; the rest of the two lists is the
  // same.
  constexpr int mage = 4;
  return heroes.Get(row.card_id_)->attack_type_ >= mage ? magical : physical;
}

Ref<Outfit> Find(Game& game, int id) {
  return game.Of<Outfits>()->all.Find([=](auto& outfit) { return outfit->id == id; });
}

// The first match is enough, because the wear verb leaves at most one outfit worn for each hero.
// Null if the hero wears none.
Ref<OutfitRow> WornBy(Game& game, int hero) {
  auto worn = game.Of<Outfits>()->all.Find(
      [=](auto& outfit) { return outfit->isWorn && rows.Get(outfit->id)->card_id_ == hero; });
  return worn ? rows.Get(worn->id) : nullptr;
}

// The skill of a level is the first or the second of the outfit. One without skills gives properties there.
int SkillOf(const OutfitRow& row, int level) {
  int before = 0;
  // Counts the skill levels below this one to know which skill is due. If levels 3 and 6 were
  // skill levels, level 6 would find one before it and give skills[1].
  for (int i = 1; i < level; ++i) before += levelRows.Get(i)->kind == E_GeneralFashionAwakeItemType_Skill;
  bool hasSkill = levelRows.Get(level)->kind == E_GeneralFashionAwakeItemType_Skill;
  return hasSkill && before < std::ssize(row.skills) ? row.skills[before] : 0;
}
// A skill level for which the outfit has no skill counts as a property level. Counting must go
// through here and not through the kind in the table, or such a level would give nothing.
int KindOf(const OutfitRow& row, int level) {
  int kind = levelRows.Get(level)->kind;
  bool isEmpty = kind == E_GeneralFashionAwakeItemType_Skill && !SkillOf(row, level);
  return isEmpty ? int{E_GeneralFashionAwakeItemType_Prop} : kind;
}
// Counts from level 1 up to and including the one reached, so an outfit not yet awakened has 0 of
// each kind.
int LevelsOf(const OutfitRow& row, int reached, int kind) {
  int count = 0;
  for (int level = 1; level <= reached; ++level) count += KindOf(row, level) == kind;
  return count;
}
// Whole division rounds the half up: qualities 3 and 4 give 2, quality 5 gives 3. It is both the
// aptitude of one talent level and the skill levels that a worn outfit adds.
int AptitudeOf(const OutfitRow& row) {
  return (row.fashion_quality_ + 1) / 2;
}
bool HasSkills(const Outfit& outfit) {
  return LevelsOf(*rows.Get(outfit.id), outfit.level, E_GeneralFashionAwakeItemType_Skill) > 0;
}

Growth growth([](Game& game, const Hero& hero, const Figures& basis, Figures& gained) {
  // Each point of aptitude adds half a percent of the basis: 6 points on a basis of 10000 add 300.
  constexpr double shareOfAptitude = 0.005;
  for (auto outfit : game.Of<Outfits>()->all) {
    Ref<OutfitRow> row = rows.Get(outfit->id);
    bool isOwn = row->card_id_ == hero.sid;
    // With 0 levels for the heroes of others, only the part for all is left in the sum below.
    int levels = isOwn ? LevelsOf(*row, outfit->level, E_GeneralFashionAwakeItemType_Prop) : 0;
    for (int i = 0; i < gains; ++i) {
      const Gain& gain = GainsOf(*row)[i];
      gained[gain.property] += row->fashion_quality_ * (levels * gain.ofLevel + gain.ofAll);
    }
  }
  // Unlike the figures above, aptitude comes only from the outfits of this very hero.
  int aptitude = AptitudeGained(game, hero.sid);
  for (Property property : {HpMax, Attack, Magic, Defence, MagicDefence})
    gained[property] += basis[property] * shareOfAptitude * aptitude;
});

// --- Telling the client.

void Tell(Game& game, const Outfit& outfit) {
  auto told = New<SGeneralFashion>();
  told->fashion_id_ = outfit.id;
  told->awake_level_ = outfit.level;
  Raise::handleAddGeneralFashion(game.Client(), told);
}

// Sends the whole state of one hero, not a change, so it has to come after the records were
// altered.
void TellHero(Game& game, int hero) {
  // Has to outlive the call that hands the state over, as the skill entries are placed in it.
  NativeHeap memory;
  auto state = New<SGeneralFashionState>();
  state->card_id_ = hero;
  std::size_t skills = 0;
  for (auto outfit : game.Of<Outfits>()->all) {
    if (rows.Get(outfit->id)->card_id_ != hero) continue;
    if (outfit->isWorn) state->wear_fashion_ = outfit->id;
    // These are the ids of outfits that have reached a skill, not of the skills. Those beyond the
    // room in the state are left out.
    if (HasSkills(*outfit) && skills < state->skills_.size())
      state->skills_[skills++] = memory.PlaceNumber<int>(outfit->id);
  }
  Raise::handleSetGeneralFashionState(game.Client(), state);
}

// The outfits go first, as the states of the heroes name them by id. A hero with several outfits
// is told once for each, with the same contents.
During tell(Moment::Arrival, [](Game& game) {
  auto all = game.Of<Outfits>()->all;
  for (auto outfit : all) Tell(game, *outfit);
  for (auto outfit : all) TellHero(game, rows.Get(outfit->id)->card_id_);
});

// --- Getting one. Who has it already gets fragments, with which it awakens.

double IsOwned(Game& game, int id) {
  return Find(game, id) ? 1 : 0;
}
// The amount is ignored: an outfit is had once or not at all, and a second one turns into the
// row's number of fragments.
void Get(Game& game, int id, double) {
  Ref<OutfitRow> row = rows.Get(id);
  if (!row) Throw(Str("there is no outfit ", id).String());
  if (Find(game, id))
    return Give(game, {ERewardType_Item, row->fragment_id_, static_cast<double>(row->fragment_num_)});
  auto outfit = New<Outfit>();
  outfit->id = id;
  // Added before telling, since TellHero finds the outfits of the hero by going through this list.
  game.Of<Outfits>()->all.Add(outfit);
  Tell(game, *outfit);
  TellHero(game, row->card_id_);
  // All heroes are shown anew, because having an outfit strengthens each of them.
  ShowHeroes(game);
}
Kind asOutfit(ERewardType_GeneralFashion, Kind::none, &IsOwned, &Get);

// --- What is done with it.

Ref<Outfit> OutfitFrom(Game& game, Words& words) {
  // Takes the first word, so a verb may read its own flag only after this call.
  Ref<Outfit> outfit = Find(game, words.Int());
  if (!outfit) Refuse();
  return outfit;
}

// The rewards that a level takes, as the client shows them.
List<Ref<PlayerReward>> CostsOf(const OutfitRow& row, int level) {
  Ref<OutfitLevelRow> step = levelRows.Get(level);
  // A copy, because the row of the level serves all outfits while the fragments added below belong
  // to this one.
  auto costs = CopyUntilNull<PlayerReward>(step->costs);
  if (step->fragments)
    costs.Add(RewardOf({ERewardType_Item, row.fragment_id_, static_cast<double>(step->fragments)}));
  return costs;
}

Verb awaken("generalFashionAwake", [](Game& game, Words& words) {
  Ref<Outfit> outfit = OutfitFrom(game, words);
  if (outfit->level == lastLevel) Refuse();
  Ref<OutfitRow> row = rows.Get(outfit->id);
  std::vector<Good> price;
  // The costs stand at the level they lead to: going from level 0 to 1 takes those of row 1.
  for (auto cost : CostsOf(*row, outfit->level + 1)) {
    // Whatever is not coin is charged as an item with the id of the reward, so the table may list
    // only these two as costs.
    bool isCoin = cost->reward_type_ == ERewardType_Coin;
    price.push_back({isCoin ? ECostType_Coin : ECostType_Item, cost->reward_id_, cost->reward_count_});
  }
  Charge(game, price);
  // The level rises only after Charge has returned, and before the messages that carry it.
  ++outfit->level;
  Tell(game, *outfit);
  TellHero(game, row->card_id_);
  ShowHeroes(game);
  SendMessage(game, MessageCode::OutfitAwakened, outfit->id, outfit->level);
});

Verb wear("generalFashionWear", [](Game& game, Words& words) {
  Ref<Outfit> outfit = OutfitFrom(game, words);
  bool isOn = words.Int() == 1;
  Ref<OutfitRow> row = rows.Get(outfit->id);
  Ref<Hero> hero = HeroOf(game, row->card_id_);
  // The star limit counts for putting on alone; taking off is possible at any star.
  if (isOn && hero->star < row->wear_star_lvl_)
    return SendMessage(game, MessageCode::OutfitWorn, outfit->id, 0,
                       int{E_GeneralFashionErrCode_CardStarLimit});
  for (auto other : game.Of<Outfits>()->all) {
    // Goes over all outfits of the hero, which keeps at most one worn. Taking one off clears the
    // others as well.
    if (rows.Get(other->id)->card_id_ == row->card_id_) other->isWorn = isOn && other == outfit;
  }
  TellHero(game, row->card_id_);
  SendMessage(game, MessageCode::OutfitWorn, outfit->id, 0, int{E_GeneralFashionErrCode_None});
});

// Of one outfit at a time, whatever the hero wears.
Verb lendSkills("generalFashionSkill", [](Game& game, Words& words) {
  Ref<Outfit> outfit = OutfitFrom(game, words);
  bool isOn = words.Int() == 1;
  // An outfit can lend only once it has been awakened to a level that holds a skill.
  if (!HasSkills(*outfit)) Refuse();
  int hero = rows.Get(outfit->id)->card_id_;
  for (auto other : game.Of<Outfits>()->all) {
    // At most one outfit of a hero lends, so SkillsInPlace never mixes the skills of two.
    if (rows.Get(other->id)->card_id_ == hero) other->lendsSkills = isOn && other == outfit;
  }
  TellHero(game, hero);
  SendMessage(game, MessageCode::OutfitSkills, outfit->id, static_cast<int>(isOn));
});

// Writes one entry for each gain, so both arrays need room for four. Only the part of the own hero
// is told: quality 3 with 2 levels shows 3 * 2 * 4 = 24 Attack.
template <int N, int M>
int Fill(Slots<int, N> indexes, Slots<float, M> values, const OutfitRow& row, int levels) {
  for (int i = 0; i < gains; ++i) {
    indexes[i] = GainsOf(row)[i].property;
    values[i] = static_cast<float>(row.fashion_quality_ * levels * GainsOf(row)[i].ofLevel);
  }
  return gains;
}
// Keeps levels outside 1 to 10 away from the level table, which is read without a check. Callers
// take null as nothing to tell.
Ref<OutfitRow> RowAt(int id, int level) {
  return level >= 1 && level <= lastLevel ? rows.Get(id) : nullptr;
}

}  // namespace

std::array<int, 4> SkillsInPlace(Game& game, int hero) {
  std::array<int, 4> skills{};
  for (auto outfit : game.Of<Outfits>()->all) {
    Ref<OutfitRow> row = rows.Get(outfit->id);
    if (!outfit->lendsSkills || row->card_id_ != hero) continue;
    int reached = LevelsOf(*row, outfit->level, E_GeneralFashionAwakeItemType_Skill);
    // The number of skills reached serves as the index, so a row has to fill its skills from the
    // front. With two reached, slot 0 gets the first and slot 2 the second.
    for (int i = 0; i < reached; ++i) skills[slotsOfSkills[i]] = row->skills[i];
  }
  return skills;
}

// Searches the outfits of the table, not those the player has, so it also answers for skills still
// to be reached.
int SlotOfLentSkill(int skill) {
  for (auto row : rows.GetAll()) {
    for (std::size_t i = 0; i < slotsOfSkills.size(); ++i) {
      if (row->skills[i] == skill) return slotsOfSkills[i];
    }
  }
  return -1;
}

// Sums over all outfits of the hero, worn or not: quality 5 with two talent levels gives 3 * 2 =
// 6.
int AptitudeGained(Game& game, int hero) {
  int gained = 0;
  for (auto outfit : game.Of<Outfits>()->all) {
    Ref<OutfitRow> row = rows.Get(outfit->id);
    if (row->card_id_ == hero)
      gained += AptitudeOf(*row) * LevelsOf(*row, outfit->level, E_GeneralFashionAwakeItemType_Talent);
  }
  return gained;
}

// Only the worn outfit counts here, and its level does not matter.
int SkillLevelsGained(Game& game, int hero) {
  Ref<OutfitRow> worn = WornBy(game, hero);
  return worn ? AptitudeOf(*worn) : 0;
}

int LookOf(Game& game, int hero) {
  Ref<OutfitRow> worn = WornBy(game, hero);
  return worn ? worn->link_card_id_ : 0;
}

Address Dressed(int hero, int look) {
  static std::map<std::pair<int, int>, Address> made;
  // A new entry starts as 0, which marks a pair not yet made; later calls return the same address.
  Address& row = made[{hero, look}];
  if (row) return row;
  // The row is copied, since changing it in place would alter the hero for everyone. The look must
  // be a row of heroes, so a 0 from LookOf must not be passed on.
  Ref<HeroRow> dressed = CopyRecord(heroes.Get(hero)), worn = heroes.Get(look);
  dressed->cardRes_ = worn->cardRes_;
  dressed->cardIcon_ = worn->cardIcon_;
  dressed->atlasName_ = worn->atlasName_;
  return row = Keep(dressed);
}

// --- What the client asks.

Address getGeneralFashionData(int fashionId) {
  return rows.At(fashionId);
}
int getGeneralFashion_CardFashions(int cardid, Slots<int, 512> fashions) {
  int count = 0;
  for (auto row : rows.GetAll()) {
    if (row->card_id_ == cardid) fashions[count++] = row->fashion_id_;
  }
  return count;
}
int getGeneralFashionDataAwakeType(int fashionId, int awakeIdx) {
  Ref<OutfitRow> row = RowAt(fashionId, awakeIdx);
  return row ? KindOf(*row, awakeIdx) : 0;
}
// Gives -1 where the level brings no aptitude, also for an unknown outfit or level.
int getGeneralFashionDataAwakeTalent(int fashionId, int awakeIdx) {
  Ref<OutfitRow> row = RowAt(fashionId, awakeIdx);
  return row && KindOf(*row, awakeIdx) == E_GeneralFashionAwakeItemType_Talent ? AptitudeOf(*row) : -1;
}
int getGeneralFashionDataAwakeSkill(int fashionId, int awakeIdx, Slots<int, 4> skill_slots,
                                    Slots<int, 4> skills) {
  Ref<OutfitRow> row = RowAt(fashionId, awakeIdx);
  int skill = row ? SkillOf(*row, awakeIdx) : 0;
  // Has to come before the search for the slot, as 0 means no skill and could match an empty entry
  // of some outfit.
  if (!skill) return 0;
  skill_slots[0] = SlotOfLentSkill(skill);
  skills[0] = skill;
  return 1;
}
int getGeneralFashionDataAwakeProp(int fashionId, int awakeIdx, Slots<int, 20> attrIdx,
                                   Slots<float, 20> attrValue) {
  Ref<OutfitRow> row = RowAt(fashionId, awakeIdx);
  bool gives = row && KindOf(*row, awakeIdx) == E_GeneralFashionAwakeItemType_Prop;
  // One level alone, whereas getGeneralFashionAwakeProp below sums up those reached.
  return gives ? Fill(attrIdx, attrValue, *row, 1) : 0;
}
int getGeneralFashionAwakeProp(int local_client_id, int fashionId, Slots<int, 20> attrIdx,
                               Slots<float, 20> attrValue) {
  return Ask(local_client_id, [&](Game& game) {
    Ref<Outfit> outfit = Find(game, fashionId);
    if (!outfit) return 0;
    Ref<OutfitRow> row = rows.Get(fashionId);
    int levels = LevelsOf(*row, outfit->level, E_GeneralFashionAwakeItemType_Prop);
    return levels ? Fill(attrIdx, attrValue, *row, levels) : 0;
  });
}
int getGeneralFashionExtralProp(int local_client_id, Slots<int, 20> attrIdx, Slots<float, 20> attrValue) {
  return Ask(local_client_id, [&](Game& game) {
    // Summed by property first, because physical and magical outfits share most of theirs and each
    // is to be listed once.
    Figures total{};
    for (auto outfit : game.Of<Outfits>()->all) {
      Ref<OutfitRow> row = rows.Get(outfit->id);
      for (int i = 0; i < gains; ++i)
        total[GainsOf(*row)[i].property] += row->fashion_quality_ * GainsOf(*row)[i].ofAll;
    }
    int count = 0;
    for (int property = 0; property < PropertyCount; ++property) {
      if (!total[property]) continue;
      attrIdx[count] = property;
      attrValue[count++] = static_cast<float>(total[property]);
    }
    return count;
  });
}
int getGeneralFashionAwakeCost(Slots<Address, 2048> datas) {
  static std::vector<Address> made;
  // Built at the first call and kept, which is possible because it depends on the tables alone and
  // not on a player.
  if (made.empty()) {
    for (auto row : rows.GetAll()) {
      for (int level = 1; level <= lastLevel; ++level) {
        auto step = New<SGeneralFashionAwakeData>();
        step->fashion_id_ = row->fashion_id_;
        step->awake_level_ = level;
        int count = 0;
        for (auto cost : CostsOf(*row, level)) step->rewards_[count++] = Keep(cost);
        made.push_back(Keep(step));
      }
    }
  }
  for (std::size_t i = 0; i < made.size(); ++i) datas[i] = made[i];
  return static_cast<int>(made.size());
}
int getSkillAddOnAppearace(int local_client_id, int card_sid, int skill_id) {
  return Ask(local_client_id, [=](Game& game) {
    Ref<Hero> hero = FindHero(game, card_sid);
    bool isUnique = hero && UniqueSkillOf(*hero) == skill_id;  // which grows by stars alone
    return isUnique ? 0 : SkillLevelsGained(game, card_sid);
  });
}
int isFashionSkillUsed(int local_client_id, int fashionId) {
  return Ask(local_client_id, [=](Game& game) {
    Ref<Outfit> outfit = Find(game, fashionId);
    return outfit && outfit->lendsSkills;
  });
}
