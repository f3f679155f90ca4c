/*
 * Keeps a list of posts for each line-up id, each pairing a slot with a hero, and fills it by
 * command or by automatic choice. Take and Put change the list first, then pass the same change to
 * Raise. Automatic choice runs through PutAll, which asks SlotFor for a free slot for one hero
 * after another. Readers go through PostsOf, which may answer with the posts of EArmyForm_Normal
 * instead.
 */
#include "clientdll/battle/LineUp.h"

#include "abi/BattleEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/pve/campaign/Campaign.h"
#include "clientdll/raise/Cards.h"
#include "engine/base/RecordTables.h"
#include "engine/base/SortBy.h"

#include "clientdll/battle/LineUp.inc"

using namespace GameClient;

namespace {

// Where heroes are chosen anew each time, or go to one of three teams.
constexpr int beginEmpty[] = {EArmyForm_PVP, EArmyForm_South_TEAM_1, EArmyForm_South_TEAM_2,
                              EArmyForm_South_TEAM_3};

// The first request adds the record, even when it only reads. Callers change the line-up through
// the returned list, so it must not become a copy.
List<Ref<Post>> OwnPosts(Game& game, int id) {
  auto all = game.Of<LineUps>()->all;
  Ref<LineUp> lineUp = all.Find([=](const Ref<LineUp>& lineUp) { return lineUp->id == id; });
  if (!lineUp) {
    lineUp = New<LineUp>();
    lineUp->id = id;
    all.Add(lineUp);
  }
  return lineUp->posts;
}

void Take(Game& game, int lineUp, int slot) {
  OwnPosts(game, lineUp).RemoveAll([=](const Ref<Post>& post) { return !slot || post->slot == slot; });
  Raise::handleUnequipCard(game.Client(), static_cast<std::uint8_t>(lineUp), static_cast<std::uint8_t>(slot));
}

void Put(Game& game, int lineUp, int hero, int slot) {
  auto posts = OwnPosts(game, lineUp);
  // Neither slot nor hero may occur twice: with 7 in slot 1 and 9 in slot 2, putting 7 into 2
  // drops 9 and leaves slot 1 empty.
  posts.RemoveAll([=](const Ref<Post>& post) { return post->slot == slot || post->hero == hero; });
  auto post = New<Post>();
  post->slot = slot;
  post->hero = hero;
  posts.Add(post);
  Raise::handleEquipCard(game.Client(), static_cast<std::uint8_t>(lineUp), hero,
                         static_cast<std::uint8_t>(slot));
}

// As many as have room.
void PutAll(Game& game, int lineUp, const List<Ref<Hero>>& whom, std::vector<int> taken = {}) {
  // The caller's order decides who is left out when slots run out. Put drives out whoever holds a
  // slot, so those to be spared must be in taken.
  for (const Ref<Hero>& hero : whom) {
    int slot = hero->star ? SlotFor(*heroes.Get(hero->sid), taken) : 0;
    if (!slot) continue;
    Put(game, lineUp, hero->sid, slot);
    taken.push_back(slot);
  }
}

// Slot 0 takes all of them off.
Verb unequipCard("unequipCard", [](Game& game, Words& words) {
  int lineUp = words.Int(), slot = words.Int();
  Take(game, lineUp, slot);
});

Verb equipCard("equipCard", [](Game& game, Words& words) {
  int lineUp = words.Int();
  Ref<Hero> hero = HeroOf(game, words.Int());
  int slot = words.Int();
  if (std::find(lineUpSlots.begin(), lineUpSlots.end(), slot) == lineUpSlots.end()) Refuse();
  Put(game, lineUp, hero->sid, slot);
});

}  // namespace

int SlotFor(const HeroRow& hero, const std::vector<int>& taken) {
  auto slots = lineUpSlots;
  // Turns a copy of the list, so that these heroes try the fourth slot first and the first three
  // last.
  if (hero.attack_type_ > ECardAttackType_BanRou) std::rotate(slots.begin(), slots.begin() + 3, slots.end());
  for (int slot : slots) {
    if (std::find(taken.begin(), taken.end(), slot) == taken.end()) return slot;
  }
  return 0;
}

void LineUpAs(Game& game, int model, int lineUp) {
  // Copied before the clearing, since PostsOf may return the very list that is cleared next.
  auto posts = PostsOf(game, model).Copy();
  OwnPosts(game, lineUp).Clear();
  for (const Ref<Post>& post : posts) OwnPosts(game, lineUp).Add(CopyRecord(post));
}

// The campaign opens them with these of its stages (FormationSlotOpen.csv).
static std::vector<int> ClosedSlots(Game& game) {
  constexpr std::pair<int, int> opened[] = {{13, 1}, {3, 6}};
  std::vector<int> closed;
  // With 4 stages won, slot 13 is open (4 < 1 fails) and slot 3 still closed (4 < 6 holds).
  for (auto [slot, stage] : opened)
    if (CampaignStagesWon(game) < stage) closed.push_back(slot);
  return closed;
}

// Mages and healers first, since there isn't room behind for all who strike from afar.
void LineUpAll(Game& game) {
  auto all = game.Of<Army>()->heroes.Copy();
  SortBy(all, [](auto& hero) { return heroes.Get(hero->sid)->attack_type_ < ECardAttackType_AP; });
  PutAll(game, EArmyForm_Normal, all, ClosedSlots(game));
}

void JoinLineUp(Game& game, int hero) {
  std::vector<int> taken = ClosedSlots(game);
  // Occupied slots count as taken, so the newcomer displaces nobody and stays out when none is
  // free.
  for (const Ref<Post>& post : PostsOf(game, EArmyForm_Normal)) taken.push_back(post->slot);
  PutAll(game, EArmyForm_Normal, {HeroOf(game, hero)}, taken);
}

void LineUpBest(Game& game, int lineUp) {
  auto strongest = game.Of<Army>()->heroes.Copy();
  SortBy(strongest, [&](const Ref<Hero>& hero) { return -PowerOf(game, *hero); });
  // PutAll starts here with no slot taken; without this, former heroes would remain in slots it
  // doesn't reach.
  Take(game, lineUp, 0);
  PutAll(game, lineUp, strongest);
}

List<Ref<Post>> PostsOf(Game& game, int id) {
  auto own = OwnPosts(game, id);
  // An empty line-up shows the normal one, unless its id is in beginEmpty.
  bool isOwn = own.Count() || std::ranges::count(beginEmpty, id);
  return isOwn ? own : OwnPosts(game, EArmyForm_Normal);
}

int getSArmyFormation(int local_client_id, int army_formation_id, Slots<int, 20> slots, Slots<int, 20> sids) {
  return Ask(local_client_id, [&](Game& game) {
    int count = 0;
    for (Ref<Post> post : PostsOf(game, army_formation_id)) {
      // Both arrays share one index, so count rises only after the second write; entries from the
      // returned count on stay untouched.
      slots[count] = post->slot;
      sids[count++] = post->hero;
    }
    return count;
  });
}
int checkArmyFormation(int local_client_id, int army_formation_id, int card_sid) {
  return Ask(local_client_id, [=](Game& game) {
    auto isHero = [=](const Ref<Post>& post) { return post->hero == card_sid; };
    return PostsOf(game, army_formation_id).FindIndex(isHero) >= 0 ? 1 : 0;
  });
}
