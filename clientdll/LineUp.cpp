/*
 * Keeps the player's line-ups and answers the client's questions about them. A command changes the
 * stored posts first and then tells the client through a callback, while the two queries at the
 * end only look the posts up. All of them reach a line-up through PostsOf, which makes an empty
 * one at the first request, so no caller has to handle one that is missing.
 */
#include "clientdll/LineUp.h"

#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Raise.h"

#include "engine/base/RecordTables.h"

#include "clientdll/LineUp.inc"

using namespace GameClient;

namespace {

constexpr int mostHeroes = 6;
constexpr std::array<int, 6> slots = {1, 2, 3, 11, 12, 13};

void Take(Game& game, int lineUp, int slot) {
  PostsOf(game, lineUp).RemoveAll([=](const Ref<Post>& post) { return !slot || post->slot == slot; });
  Raise::handleUnequipCard(game.Client(), static_cast<std::uint8_t>(lineUp), static_cast<std::uint8_t>(slot));
}

void Put(Game& game, int lineUp, int hero, int slot) {
  auto posts = PostsOf(game, lineUp);
  // A slot holds one hero and a hero stands in one slot, so a hero moved from slot 1 to 11 frees 1
  // and displaces whoever was in 11. Removing comes before counting, or a swap in a full line-up
  // would be refused.
  posts.RemoveAll([=](const Ref<Post>& post) { return post->slot == slot || post->hero == hero; });
  if (posts.Count() >= mostHeroes) Refuse();
  auto post = New<Post>();
  post->slot = slot;
  post->hero = hero;
  posts.Add(post);
  Raise::handleEquipCard(game.Client(), static_cast<std::uint8_t>(lineUp), hero,
                         static_cast<std::uint8_t>(slot));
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
  // Put takes any slot as it is, so a number such as 4 has to be stopped here, before a post is
  // removed for it.
  if (std::find(slots.begin(), slots.end(), slot) == slots.end()) Refuse();
  Put(game, lineUp, hero->sid, slot);
});

Verb saveChallegeArmyForm("saveChallegeArmyForm", [](Game&, Words&) {});

// A new player's own hero stands where it fights best.
During begin(Moment::NewPlayer, [](Game& game) {
  int leader = leaderBegin + game.Player()->player_pro_id_;
  Put(game, EArmyForm_Normal, leader, heroes.Get(leader)->attack_type_ == ECardAttackType_Tank ? 1 : 11);
});

}  // namespace

List<Ref<Post>> PostsOf(Game& game, int id) {
  auto all = game.Of<LineUps>()->all;
  Ref<LineUp> lineUp = all.Find([=](const Ref<LineUp>& lineUp) { return lineUp->id == id; });
  if (!lineUp) {
    lineUp = New<LineUp>();
    lineUp->id = id;
    all.Add(lineUp);
  }
  return lineUp->posts;
}

int getSArmyFormation(int local_client_id, int army_formation_id, Slots<int, 20> slots, Slots<int, 20> sids) {
  return Ask(local_client_id, [&](Game& game) {
    int count = 0;
    for (Ref<Post> post : PostsOf(game, army_formation_id)) {
      // Both arrays are filled in step: the slot and the hero at one index belong together, and
      // only the first count entries are set.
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
