/*
 * Keeps the player's pets: makes them from fragments, feeds them, raises their stars and
 * awakenings and lets them protect heroes. They live in the Pound's list, where commands look them
 * up by id, take the cost, change the pet and then tell the client. What a pet gives is worked out
 * from its kind, level, star and rank when asked for, so the hero it protects has to be shown
 * again after a change. The cost functions feed both the rows that the client reads and the
 * charges, which keeps the two equal.
 */
#include "clientdll/pets/keeping/Pets.h"

#include <cmath>
#include <map>

#include "abi/GrowthRecords.h"
#include "abi/HeroEnums.h"
#include "abi/ItemEnums.h"
#include "abi/ItemResults.h"
#include "abi/KnownRows.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Tables.h"
#include "clientdll/heroes/destiny/Destinies.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/raise/Cards.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/tools/GmCommands.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pets/keeping/Pets.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pets/keeping/Pets.inc"

using namespace GameClient;

namespace {

// Stars and awakenings stop at these limits. opensAt is the player's level at which pets begin,
// and also where the figures in BasisAt start.
constexpr int starMost = 10, rankMost = 9, opensAt = 30, soulItem = MONSTER_SOUL;
constexpr int places = 3, firstKind = firstPet;

Table<SPetData> kinds("pets", {"pet_sid_"});
// The number of rows is taken for the highest level, so levels have to run from 1 without gaps. A
// row holds what it takes to leave its level.
Table<SPetExpData> petLevels("pet-levels", {"level_"});

List<Ref<Pet>> All(Game& game) {
  return game.Of<Pound>()->pets;
}
Ref<Pet> Find(Game& game, int id) {
  return All(game).Find([=](auto& pet) { return pet->id == id; });
}
// This takes the next word as the id, so where it is called decides which word that is. Callers
// use the pet without asking further.
Ref<Pet> PetFrom(Game& game, Words& words) {
  Ref<Pet> pet = Find(game, words.Int());
  if (!pet) Refuse();
  return pet;
}
// Hero 0 would match pets that protect nobody, as they keep their last place; "petUncombineCard"
// rules it out beforehand.
Ref<Pet> ProtectorOf(Game& game, int hero, int place) {
  return All(game).Find([=](auto& pet) { return pet->hero == hero && pet->place == place; });
}

// --- What a pet gives to whom it protects: a part of what heroes have by themselves, when pets come into
// play and later.

double BasisAt(int property, int petLevel) {
  // Two pet levels count as one hero level. Pet level 20 gives 40, so health is 1150 + 4000 + 2560
  // = 7710; attack and magic are an eighth of that, other properties a seventeenth.
  double level = opensAt + petLevel / 2.0;
  double health = 1150 + 100 * level + 1.6 * level * level;
  switch (property) {
    case HpMax:
      return health;
    case Attack:
    case Magic:
      return health / 8;
    default:
      return health / 17;
  }
}

Figures FiguresOf(const SPetData& kind, int level, int star, int rank) {
  // Level 20 with 3 stars and 2 awakenings makes 0.02 + 0.03 + 0.02 = 0.07, which of 7710 health
  // is 540 after rounding.
  double part = 0.001 * level + 0.01 * star + 0.01 * rank;
  Figures figures{};
  for (int property : kind.main_prop_types_) {
    // Property 0 marks an unused slot of the kind.
    if (property) figures[property] = std::round(part * BasisAt(property, level));
  }
  return figures;
}
Figures FiguresOf(const Pet& pet) {
  return FiguresOf(*kinds.Get(pet.sid), pet.level, pet.star, pet.rank);
}

// Adds to what is already gained, so several pets of one hero sum up.
Growth protection([](Game& game, const Hero& hero, const Figures&, Figures& gained) {
  for (auto pet : All(game)) {
    if (pet->hero != hero.sid) continue;
    Figures given = FiguresOf(*pet);
    for (int i = 0; i < PropertyCount; ++i) gained[i] += given[i];
  }
});

// Call this after the pet has changed. The destinies are checked even if it protects nobody, and
// before the hero is shown.
void ShowProtected(Game& game, const Pet& pet) {
  CheckDestinies(game);
  if (Ref<Hero> hero = pet.hero ? FindHero(game, pet.hero) : nullptr) Show(game, *hero);
}

// --- Coming and going.

void Tell(Game& game, const Pet& pet) {
  auto shown = New<SGamePet>();
  shown->pet_pid_ = pet.id;
  shown->pet_sid_ = pet.sid;
  shown->pet_level_ = static_cast<std::uint8_t>(pet.level);
  shown->pet_star_level_ = static_cast<std::uint8_t>(pet.star);
  shown->pet_awaken_rank_ = static_cast<std::uint8_t>(pet.rank);
  shown->pet_exp_ = static_cast<float>(pet.exp);
  shown->petName_ = pet.name;
  Raise::handleAddPet(game.Client(), shown);
}

Ref<Pet> MakePet(Game& game, int sid, int level = 1, int star = 1, int rank = 0) {
  Ref<SPetData> kind = kinds.Get(sid);
  // An unknown kind raises an error here, so commands that take a kind from the player look it up
  // first.
  if (!kind) Throw(Str("there is no pet ", sid).String());
  auto pound = game.Of<Pound>();
  auto pet = New<Pet>();
  // Ids only count up, so a pet that is gone doesn't leave its id to a new one.
  pet->id = ++pound->lastId;
  pet->sid = sid;
  pet->name = kind->petName_;
  pet->level = level;
  // A kind born with more stars keeps them: 3 inborn against 1 asked for gives 3.
  pet->star = std::max(kind->init_star_, star);
  pet->rank = rank;
  pound->pets.Add(pet);
  Tell(game, *pet);
  return pet;
}

// Lets pets be counted and given like other rewards. Only whole pets are made, so 2.5 gives two,
// and a negative amount takes none away.
Kind asReward(
    ERewardType_Pet, Kind::none,
    [](Game& game, int sid) {
      return static_cast<double>(All(game).FindAll([=](auto& pet) { return pet->sid == sid; }).Count());
    },
    [](Game& game, int sid, double by) {
      for (; by >= 1; --by) MakePet(game, sid);
    });

// The follower is kept in the Pound and has to be put back into the player's record on each
// arrival.
During tell(Moment::Arrival, [](Game& game) {
  for (auto pet : All(game)) Tell(game, *pet);
  game.Player()->Petfllowid = game.Of<Pound>()->follower;
  game.Show();
});

// Whoever comes to the pets gets the first one, and something to feed it with.
During welcome(Moment::Tick, [](Game& game) {
  // The level is asked before the mark is set; the other way round, a player below it would be
  // marked and never get the mail.
  if (game.Player()->player_level_ < opensAt) return;
  if (std::exchange(game.Of<Pound>()->isWelcomed, true)) return;
  SendMail(game, "霊獣使い", "霊獣との出会い",
           "霊獣を育てられるようになりました。かけらを合成すると、最初の霊獣が生まれます。武将を守らせてみて"
           "ください。",
           {RewardOf({ERewardType_Item, kinds.Get(firstKind)->fragment_id_, 20}),
            RewardOf({ERewardType_Item, LOWER_PET_EXP_DAN, 20}), RewardOf({ERewardType_Item, soulItem, 10})});
});

Verb activePet("activePet", [](Game& game, Words& words) {
  Ref<SPetData> kind = kinds.Get(words.Int());
  int count = words.Int();
  // An unknown kind has no fragment either, so the one check below covers both.
  Ref<SItemData> fragment = kind ? items.Get(kind->fragment_id_) : nullptr;
  if (!fragment || count < 1 || count > mostPets) Refuse();
  // The fragment's item says how many make one pet: at 20 each, three pets take 60. They are
  // charged together before the first is made.
  Charge(game,
         {{ECostType_Item, kind->fragment_id_, static_cast<double>(fragment->item_effect_param2_) * count}});
  auto made = List<int>::New();
  while (made.Count() < count) made.Add(MakePet(game, kind->pet_sid_)->id);
  Raise::handleActivePet(game.Client(), made.Count(), made);
});

// "gm addpet 2001 10 3 1": level, star and awakenings.
GmCommand addPet("addpet", [](Game& game, Words& words) {
  int sid = words.Int(), level = words.IntOr(1), star = words.IntOr(1);
  if (!kinds.Get(sid)) Refuse();
  MakePet(game, sid, level, star, words.IntOr(0));
});

// What it was made of comes back, and the souls that it was awakened with.
List<Ref<PlayerReward>> RewardsFor(const Pet& pet) {
  Ref<SPetData> kind = kinds.Get(pet.sid);
  // Half the fragments of its making come back, rounded down.
  int fragments = items.Get(kind->fragment_id_)->item_effect_param2_ / 2, souls = kind->dec_monster_soul_num_;
  // Inborn stars weren't paid for, so the count begins after them. From star 1 to 3 this returns 8
  // + 16 = 24 of the 30 fragments spent.
  for (int star = std::max(kind->init_star_, 1); star < pet.star; ++star) fragments += 8 * star;
  // Two awakenings return 4 + 8 = 12 of the 15 souls spent. The coins for stars and awakenings
  // don't come back.
  for (int rank = 0; rank < pet.rank; ++rank) souls += 4 * (rank + 1);
  return {RewardOf({ERewardType_Item, kind->fragment_id_, static_cast<double>(fragments)}),
          RewardOf({ERewardType_Item, soulItem, static_cast<double>(souls)}),
          RewardOf({ERewardType_PetSoul, 0, static_cast<double>(kind->dec_monster_soul_num_)})};
}

// Holds the reward records that getDecomposeRewards shows to the client, one place for each entry
// of RewardsFor.
struct ShownRewards : Shared {
  std::array<Place, 3> places;
};

Verb decompose("petDecompose", [](Game& game, Words& words) {
  Ref<Pet> pet = PetFrom(game, words);
  // A pet that protects a hero has to leave him first, so no hero needs to be shown again here.
  if (pet->hero) Refuse();
  auto pound = game.Of<Pound>();
  auto rewards = RewardsFor(*pet);
  pound->pets.Remove(pet);
  // The follower is cleared in the Pound and in the player's record alike, or he would go on
  // showing a pet that is gone.
  if (pound->follower == pet->id) {
    pound->follower = game.Player()->Petfllowid = 0;
    game.Tell();
  }
  Raise::handleDelPet(game.Client(), pet->id);
  Give(game, rewards);
  Raise::handlePetDecompose(game.Client(), pet->id, rewards.Count(), rewards);
});

Verb rename("petRename", [](Game& game, Words& words) {
  Ref<Pet> pet = PetFrom(game, words);
  Text name = words.Rest();
  if (name.IsEmpty()) Refuse();
  pet->name = name;
  Raise::handlePetRename(game.Client(), pet->id, name);
});

Verb follow("petShow", [](Game& game, Words& words) {
  // An id of 0 sends the follower away; any positive id has to be one of the player's pets.
  int id = words.Int();
  if (id > 0 && !Find(game, id)) Refuse();
  game.Of<Pound>()->follower = game.Player()->Petfllowid = id;
  game.Show();
  Raise::handleShowPetId(game.Client(), id);
});

// --- Growing.

// Who has just eaten. The client hears of it once the food is gone, since it may go on feeding from there.
struct Fed : Shared {
  int pet = 0;
};

// No pet gets higher than its master.
int HighestFor(Game& game) {
  // The end of the level table is a limit too, which keeps later lookups within its rows.
  return std::min<int>(game.Player()->player_level_, petLevels.GetAll().Count());
}

// Returns false without taking anything if the pet can't grow now. Otherwise all of exp counts as
// eaten, including what is dropped at the top.
bool Feed(Game& game, Pet& pet, double exp) {
  int highest = HighestFor(game);
  if (pet.level >= highest) return false;
  int before = pet.level;
  pet.exp += exp;
  // Each step takes off the cost of the level being left. With 100 and 150 needed, 260 lifts a pet
  // from level 1 to 3 and leaves 10. The level is compared first, so no row past the top is read.
  while (pet.level < highest && pet.exp >= petLevels.Get(pet.level)->next_exp_)
    pet.exp -= petLevels.Get(pet.level++)->next_exp_;
  // What is left over at the top is dropped, so it can't lift the pet later when its master rises.
  if (pet.level >= highest) pet.exp = 0;
  game.Of<Fed>()->pet = pet.id;
  // The hero's figures depend on the pet's level and not on its exp, so he is shown again only
  // after a step up.
  if (pet.level != before) {
    Raise::handlePetLevelUp(game.Client(), pet.id, static_cast<std::uint8_t>(pet.level));
    ShowProtected(game, pet);
  }
  return true;
}

// What it can eat until it is as high as its master.
double Hunger(Game& game, const Pet& pet) {
  // What it has already eaten is taken off: at level 1 with 30 exp, needs of 100 and 150 and a
  // master of level 3, it can take 220.
  double left = -pet.exp;
  for (int level = pet.level; level < HighestFor(game); ++level) left += petLevels.Get(level)->next_exp_;
  return std::max(left, 0.0);
}

Use food(EItemEffect_PetExp, [](Game& game, const SItemData& item, int count, Words& words) {
  words.Int();  // how many pets: always one
  Ref<Pet> pet = PetFrom(game, words);
  // Rounded up so that the last level is reached: a hunger of 220 takes three foods of 100, and
  // Feed drops the 80 too many.
  double needed = std::ceil(Hunger(game, *pet) / item.item_effect_param1_);
  count = static_cast<int>(std::min<double>(count, needed));
  if (count < 1) {
    // Two reasons to turn it down: the pet is at the end of the table, or its master holds it
    // back.
    bool isHighest = pet->level >= petLevels.GetAll().Count();
    Refuse(isHighest ? "すでに最高レベルです" : "先に君主のレベルを上げてください");
  }
  Feed(game, *pet, static_cast<double>(item.item_effect_param1_) * count);
  // The number really eaten, which may be less than was offered.
  return count;
});
During tellFed(Moment::Tick, [](Game& game) {
  // The mark is cleared in the same step, so each feeding is told once. The pet may be gone by
  // now, and then nothing is sent.
  Ref<Pet> pet = Find(game, std::exchange(game.Of<Fed>()->pet, 0));
  if (pet) Raise::handlePetExpChange(game.Client(), pet->id, static_cast<float>(pet->exp));
});

// What a pet's next star and its next awakening cost, as the screen names it and the till takes it. A star
// takes fragments of its own kind beside.
int LevelForStar(int star) {
  // Here and in the two costs below, star is the one the pet has now: leaving star 1 needs level
  // 30, leaving star 9 level 46.
  return opensAt + 2 * (star - 1);
}
int FragmentsForStar(int star) {
  return 10 * star;
}
Good CoinsForStar(int star) {
  return {ECostType_Coin, 0, 10000.0 * star};
}
// rank counts the awakenings so far: the first costs 5 souls and 10000 coins, the third 15 and
// 30000.
std::vector<Good> CostsOfRank(int rank) {
  return {{ECostType_Item, soulItem, 5.0 * (rank + 1)}, {ECostType_Coin, 0, 10000.0 * (rank + 1)}};
}

Address Named(const Good& cost) {
  auto named = New<SCostItem>();
  named->cost_type_ = cost.kind;
  named->cost_item_id_ = cost.id;
  named->cost_item_num_ = static_cast<int>(cost.count);
  return Keep(named);
}

// Rows are made when first asked for and kept for good, since the client holds their addresses. At
// the highest star there is no next one, and the answer is 0.
Address StarRow(int sid, int star) {
  static std::map<std::pair<int, int>, Address> made;
  if (!kinds.Get(sid) || star < 1 || star >= starMost) return 0;
  // A new key starts as 0, which means not made yet. The reference stays valid, so the row is
  // stored through it below.
  Address& row = made[{sid, star}];
  if (row) return row;
  auto data = New<SPetStarData>();
  data->pet_sid_ = sid;
  data->star_level_ = star;
  data->level_limit_ = LevelForStar(star);
  data->next_need_frag_num_ = FragmentsForStar(star);
  data->cost_items_[0] = Named(CoinsForStar(star));
  return row = Keep(data);
}

Address RankRow(int sid, int rank) {
  static std::map<std::pair<int, int>, Address> made;
  // Awakenings begin at 0, unlike stars, so the rows run from 0 to one below the limit.
  if (!kinds.Get(sid) || rank < 0 || rank >= rankMost) return 0;
  Address& row = made[{sid, rank}];
  if (row) return row;
  auto data = New<SPetAwakenData>();
  data->pet_sid_ = sid;
  data->pet_awaken_rank_ = rank;
  auto costs = CostsOfRank(rank);
  for (std::size_t i = 0; i < costs.size(); ++i) data->cost_items_[i] = Named(costs[i]);
  return row = Keep(data);
}

Verb starUp("petStarUp", [](Game& game, Words& words) {
  Ref<Pet> pet = PetFrom(game, words);
  if (pet->star >= starMost) Refuse();
  int needed = LevelForStar(pet->star);
  // It is the player's level that counts here, not the pet's.
  if (game.Player()->player_level_ < needed) Refuse(Str("君主レベル", needed, "から星を上げられます"));
  // Fragments and coins go in one charge, priced by the star before it is raised.
  Charge(game, {{ECostType_Item, kinds.Get(pet->sid)->fragment_id_, double(FragmentsForStar(pet->star))},
                CoinsForStar(pet->star)});
  ++pet->star;
  ShowProtected(game, *pet);
  Raise::handlePetStarUp(game.Client(), pet->id, static_cast<std::uint8_t>(pet->star));
});

Verb awaken("petAwakenRankUp", [](Game& game, Words& words) {
  Ref<Pet> pet = PetFrom(game, words);
  if (pet->rank >= rankMost) Refuse();
  // Priced by the rank before it goes up, as RankRow shows it.
  Charge(game, CostsOfRank(pet->rank));
  ++pet->rank;
  ShowProtected(game, *pet);
  Raise::handlePetAwakenRankUp(game.Client(), pet->id, static_cast<std::uint8_t>(pet->rank));
});

// Fragments that serve for any pet, or for any but the noblest.
Verb exchange("changePetFragment", [](Game& game, Words& words) {
  Ref<SPetData> kind = kinds.Get(words.Int());
  int count = words.Int();
  if (!kind || count < 1) Refuse();
  int common = static_cast<int>(getGlobalVar("UniversalPetFragmentID1"));
  int precious = static_cast<int>(getGlobalVar("UniversalPetFragmentID2"));
  // The common ones go first if the kind allows them and the player has any. The whole count is
  // then charged to that one sort; the two aren't mixed.
  bool takesCommon = kind->quality_ <= commonPets && ItemCount(game, common);
  Charge(game, {{ECostType_Item, takesCommon ? common : precious, static_cast<double>(count)}});
  Give(game, {ERewardType_Item, kind->fragment_id_, static_cast<double>(count)});
  SendMessage(game, MessageCode::PetPieces, kind->pet_sid_, count);
});

// --- Protecting.

bool IsPlaceOpen(const Hero& hero, int place) {
  // The place is checked before it becomes part of a variable's name: place 0 reads
  // GV_CardOpenPetSlotLevel_1.
  return place >= 0 && place < places &&
         hero.level >= getGlobalVar(Str("GV_CardOpenPetSlotLevel_", place + 1).String().c_str());
}

// Closing the gap is left to the caller, because "petCombineCard" fills the place again at once.
void Leave(Game& game, Pet& pet) {
  // The pet lets go before the destinies are checked and the hero is shown, so that neither counts
  // it any more.
  Ref<Hero> hero = FindHero(game, std::exchange(pet.hero, 0));
  CheckDestinies(game);
  if (hero) Show(game, *hero);
}

// The hero's page shows the first place alone: who stands behind a free one moves up.
void CloseUp(Game& game, int hero) {
  int next = 0;
  for (int place = 0; place < places; ++place) {
    if (Ref<Pet> pet = ProtectorOf(game, hero, place)) pet->place = next++;
  }
}

Verb combine("petCombineCard", [](Game& game, Words& words) {
  Ref<Hero> hero = HeroOf(game, words.Int());
  Ref<Pet> pet = PetFrom(game, words);
  int place = words.Int();
  if (place < 0 || place >= places) Refuse();
  if (!IsPlaceOpen(*hero, place)) Refuse("武将のレベルが足りません");
  // If the pet already stands on this very place, it leaves here and the next step finds it free.
  if (Ref<Pet> before = ProtectorOf(game, hero->sid, place)) Leave(game, *before);
  if (int before = pet->hero) {
    Leave(game, *pet);
    // Only another hero's pets move up. With the same hero, moving up could put one of them on the
    // place that was asked for.
    if (before != hero->sid) CloseUp(game, before);
  }
  pet->hero = hero->sid;
  pet->place = place;
  ShowProtected(game, *pet);
  Raise::handlePetCombineCard(game.Client(), hero->sid, pet->id, static_cast<std::uint8_t>(place));
});

Verb uncombine("petUncombineCard", [](Game& game, Words& words) {
  int hero = words.Int(), place = words.Int();
  Ref<Pet> pet = hero ? ProtectorOf(game, hero, place) : nullptr;
  if (!pet) Refuse();
  Leave(game, *pet);
  CloseUp(game, hero);
  Raise::handlePetUncombineCard(game.Client(), hero, static_cast<std::uint8_t>(place));
});

}  // namespace

PetInSight FollowerOf(Game& game) {
  Ref<Pet> pet = Find(game, game.Of<Pound>()->follower);
  return pet ? PetInSight{pet->sid, pet->rank} : PetInSight{};
}
// Makes up a follower from two numbers, the same for the same input. Only a fondness divisible by
// 3 has one; at level 50 it has (50 - 30) / 4 = 5 awakenings, and from 66 on the full 9.
PetInSight FollowerAt(int level, int fondness) {
  constexpr int ownersOf = 3, levelsToAwaken = 4;
  if (level < opensAt || fondness % ownersOf) return {};
  auto kind = OneOf(kinds.GetAll(), fondness / ownersOf);
  if (!kind) return {};
  return {kind->pet_sid_, std::min((level - opensAt) / levelsToAwaken, rankMost)};
}

int KindOfPet(Game& game, int id) {
  Ref<Pet> pet = Find(game, id);
  return pet ? pet->sid : 0;
}
// -1 means that no pet of this kind protects the hero, while 0 is one that does but was never
// awakened.
int AwakeningsOfProtector(Game& game, int hero, int kind) {
  int most = -1;
  for (auto pet : All(game)) {
    if (pet->hero == hero && pet->sid == kind) most = std::max(most, pet->rank);
  }
  return most;
}
double FeedPet(Game& game, int id, double exp) {
  Ref<Pet> pet = Find(game, id);
  // Never offers more than the pet can use, so Feed has nothing to drop. An unknown pet eats 0,
  // and the check below then keeps it from being used.
  double eaten = pet ? std::min(exp, Hunger(game, *pet)) : 0;
  return eaten > 0 && Feed(game, *pet, eaten) ? eaten : 0;
}

// --- What the client asks.

Address getSPetData(int pet_sid) {
  return kinds.At(pet_sid);
}
Address getSPetExpData(int pet_level) {
  return petLevels.At(pet_level);
}
Address getSPetStarData(int pet_sid, int pet_star) {
  return StarRow(pet_sid, pet_star);
}
Address getSPetAwakenData(int pet_sid, int pet_awaken_rank) {
  return RankRow(pet_sid, pet_awaken_rank);
}
void getPetMaxInfo(int, int, int& pet_level_max, int& pet_star_max, int& pet_awaken_rank_max) {
  pet_level_max = petLevels.GetAll().Count();
  pet_star_max = starMost;
  pet_awaken_rank_max = rankMost;
}

int getPetZhanLi(int local_client_id, int pet_pid) {
  return Ask(local_client_id, [=](Game& game) {
    Ref<Pet> pet = Find(game, pet_pid);
    return pet ? PowerOf(FiguresOf(*pet)) : 0;
  });
}
int getPetCombineCardId(int local_client_id, int pet_pid, int& card_sid) {
  return Ask(local_client_id, [&](Game& game) {
    // The hero goes out through card_sid, with 0 for a free or unknown pet; the return value is 0
    // either way.
    Ref<Pet> pet = Find(game, pet_pid);
    card_sid = pet ? pet->hero : 0;
    return 0;
  });
}
int getCardCombinePets(int local_client_id, int card_pid, Slots<int, 3> combine_pets) {
  return Ask(local_client_id, [&](Game& game) {
    // An empty place is filled in as 0, so each slot is written and all places are counted.
    for (int place = 0; place < places; ++place) {
      Ref<Pet> pet = ProtectorOf(game, card_pid, place);
      combine_pets[place] = pet ? pet->id : 0;
    }
    return places;
  });
}
int getAllPetFragIds(int local_client_id, Slots<int, 100> frag_ids) {
  return Ask(local_client_id, [&](Game& game) {
    int count = 0;
    for (auto kind : kinds.GetAll()) {
      // Only kinds whose fragments the player owns are listed, closely packed from slot 0.
      if (ItemCount(game, kind->fragment_id_)) frag_ids[count++] = kind->fragment_id_;
    }
    return count;
  });
}

int getGamePetMainPropIndexes(int local_client_id, int pet_pid, Slots<int, 4> prop_indexes) {
  return Ask(local_client_id, [&](Game& game) {
    Ref<Pet> pet = Find(game, pet_pid);
    if (!pet) return 0;
    auto& properties = kinds.Get(pet->sid)->main_prop_types_;
    // Copied as the kind has them, with unused slots as 0 and included in the count.
    for (int i = 0; i < std::ssize(properties); ++i) prop_indexes[i] = properties[i];
    return static_cast<int>(std::ssize(properties));
  });
}
int getGamePetAllPropsByParam(int local_client_id, int pet_pid, int pet_level, int pet_star,
                              int pet_awaken_rank, Slots<int, 100> prop_indexes,
                              Slots<double, 100> prop_values) {
  return Ask(local_client_id, [&](Game& game) {
    Ref<Pet> pet = Find(game, pet_pid);
    if (!pet) return 0;
    // Level, star and awakenings come from the caller and only the kind from the pet, so figures
    // can be asked for states that it hasn't reached.
    Figures figures = FiguresOf(*kinds.Get(pet->sid), pet_level, pet_star, pet_awaken_rank);
    int count = 0;
    // Property 0 stands for none, and properties without a value are left out, so the two lists
    // stay in step and without gaps.
    for (int i = 1; i < PropertyCount; ++i) {
      if (!figures[i]) continue;
      prop_indexes[count] = i;
      prop_values[count++] = figures[i];
    }
    return count;
  });
}
int getGamePetSimplePropByParam(int local_client_id, int pet_pid, int pet_level, int pet_star,
                                int pet_awaken_rank, int prop_index, double& prop_value) {
  return Ask(local_client_id, [&](Game& game) {
    Ref<Pet> pet = Find(game, pet_pid);
    // On a bad pet or property the answer is 0, and prop_value stays untouched.
    if (!pet || prop_index < 0 || prop_index >= PropertyCount) return 0;
    prop_value = FiguresOf(*kinds.Get(pet->sid), pet_level, pet_star, pet_awaken_rank)[prop_index];
    return 1;
  });
}
int getDecomposeRewards(int local_client_id, int pet_pid, Slots<Address, 10> rewards) {
  return Ask(local_client_id, [&](Game& game) {
    Ref<Pet> pet = Find(game, pet_pid);
    auto& shown = game.Of<ShownRewards>()->places;
    int count = 0;
    if (pet) {
      // The same RewardsFor pays out in "petDecompose", so what is shown here is what the player
      // gets as long as the pet doesn't change.
      for (auto reward : RewardsFor(*pet)) rewards[count] = shown[count].Show(reward), ++count;
    }
    return count;
  });
}
