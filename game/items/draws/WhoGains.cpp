/*
 * Finds a hero who profits from a thing that was drawn, with the words to say so. Experience is
 * weighed in ByExperience, and anything else is tried as a cost of equipment in ByEquipment. Both
 * walk the heroes in the order of GetHeroes, which settles ties in favour of whoever has come
 * furthest. The drawn things must already be among those owned, because ByEquipment subtracts them
 * to learn what was there before.
 */
#include "game/items/draws/WhoGains.h"

#include <algorithm>
#include <vector>

#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "game/heroes/equipment/EquipLook.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

// Who has come furthest is first.
std::vector<Ref<GameCard>> GetHeroes() {
  std::vector<Ref<GameCard>> all;
  for (auto [sid, hero] : game_client_->card_bag_->GetActivedCards()) all.push_back(hero);
  // Level counts first, then stars: (40, 3) comes before (40, 2), and that before (39, 5). Equals
  // keep the order of the bag.
  std::ranges::stable_sort(all, std::ranges::greater(), [](const Ref<GameCard>& hero) {
    return std::pair(hero->game_card_->card_level_, hero->game_card_->card_star_level_);
  });
  return all;
}

template <class Row>
bool AreLevelsThere(const Row& row, const GameCard& hero) {
  return PlayerLevel() >= row.leader_level_limit_ && hero.game_card_->card_level_ >= row.card_level_limit_;
}

// 0 means that this step doesn't need the thing, and offer passes over it.
template <class Row>
int NeededOf(const Row& row, int sid) {
  for (const auto& cost : row.getCosts())
    if (cost->type_ == ECostType_Item && cost->id_ == sid) return cost->value_;
  return 0;
}

// First what those that have just come make possible; then what could be done before, and what still lacks
// some, which is no news.
std::optional<Gain> ByEquipment(int sid, int count) {
  constexpr int getsAStar = 10927, growsOn = 10928, toStar = 10932, toGrow = 10935;
  if (!PubMethod::CheckSysOpen(ELimitSystemType_Equip, true)) return {};
  std::optional<Gain> now, before, later;
  auto offer = [&, owned = PubMethod::Owned(sid)](const Ref<GameCard>& hero, int needed, const Text& news,
                                                  const Text& words) {
    if (!needed) return;
    // With 12 owned, 5 of them new, there were 7 before: a need of 10 is possible now, one of 6
    // was possible before, and one of 20 comes later.
    auto& to = needed > owned ? later : needed > owned - count ? now : before;
    // The smallest need wins, and on a tie the hero who came first stays. Only what has just
    // become possible gets the words for news.
    if (!to || needed < to->needed) to = {hero, &to == &now ? news : words, needed, CardInfoSysType::Equip};
  };
  for (const auto& hero : GetHeroes()) {
    for (const auto& piece : hero->equips_) {
      EquipLook look(piece);
      if (!look) continue;
      Text name = look.IsAwakened() ? look.conf->nameAwaken_ : look.conf->name_;
      int toNext = NeededOf(*look.star, sid);
      if (toNext && AreLevelsThere(*look.star, *hero))
        offer(hero, toNext, Lang(getsAStar, {name}), Lang(toStar, {name, look.star->star_ + 1}));
      auto onwards = getEquipStrengthenBreakByID(piece->id_, piece->level_);
      if (look.level->break_mark_ && onwards && AreLevelsThere(*onwards, *hero))
        offer(hero, NeededOf(*onwards, sid), Lang(growsOn, {name}), Lang(toGrow, {name}));
      // Looks one star further, to be paid on top of the next one: 10 for the next and 20 for the
      // one after make 30.
      auto after = getEquipAwakenByID(piece->id_, piece->star_ + 1);
      if (int more = after ? NeededOf(*after, sid) : 0) {
        Text words = Lang(toStar, {name, after->star_ + 1});
        offer(hero, toNext + more, words, words);
      }
    }
  }
  return now ? now : before ? before : later;
}

// Each level uses up its own next_exp_. At level 10 with 50, a gain of 200 makes 250; steps of 100
// and 120 lead to level 12 with 30 left. It stops at the highest level or where there is no row.
int LevelAfter(const SGameCard& hero, double experience, int highest) {
  int level = hero.card_level_;
  experience += hero.card_exp_;
  for (auto row = getCardExpData(level); row && level < highest && experience >= row->next_exp_;
       row = getCardExpData(++level))
    experience -= row->next_exp_;
  return level;
}

// The rarest of those who can still learn.
std::optional<Gain> ByExperience(double experience) {
  constexpr int rises = 10929;
  auto row = getPlayerExpData(game_client_->player_->player_level_);
  std::optional<Gain> best;
  for (const auto& hero : GetHeroes()) {
    int before = hero->game_card_->card_level_,
        after = row ? LevelAfter(*hero->game_card_, experience, row->card_level_max_) : before;
    // Only a rarer hero replaces the best so far; among equally rare ones the furthest stays.
    if (after == before || (best && best->hero->card_data_->init_star_ >= hero->card_data_->init_star_))
      continue;
    best = {hero, Lang(rises, {before, after})};
  }
  return best;
}

}  // namespace

std::optional<Gain> WhoGains(const SItemData& thing, int count) {
  // The cast comes before the product, so a large count is multiplied as a double.
  if (thing.item_effect_ == EItemEffect_CardExp)
    return ByExperience(static_cast<double>(thing.item_effect_param1_) * count);
  return ByEquipment(thing.item_sid_, count);
}

// Needs at least one active hero, since an empty vector has no front.
Ref<GameCard> LeadingHero() {
  return GetHeroes().front();
}
