// How heroes grow: experience, stars, ranks and skills.
#include <cmath>

#include "abi/HeroEnums.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Every.h"
#include "clientdll/Exports.h"
#include "clientdll/Levels.h"
#include "clientdll/Vip.h"
#include "clientdll/activities/quests/Daily.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/raise/Cards.h"
#include "clientdll/raise/Friends.h"
#include "clientdll/raise/Items.h"
#include "clientdll/raise/Player.h"
#include "clientdll/tools/GmCommands.h"

using namespace GameClient;

namespace {

constexpr double secondsForSkillPoint = 600;
// The last enumerator only marks the end, so the highest rank is one below it.
constexpr int topRank = EQualityLevel_Max - 1;

Table<SExperienceShop> experienceShop("experience-shop", {"m_nItemID"});

Use pill(EItemEffect_CardExp, [](Game& game, const SItemData& row, int count, Words& words) {
  words.Int();  // how many heroes: always one
  Ref<Hero> hero = HeroOf(game, words.Int());
  // Rounded up, so that the last pill may be used in part: 250 left with pills of 100 takes three.
  int needed = static_cast<int>(std::ceil(ExperienceLeft(game, *hero) / row.item_effect_param1_));
  if (!needed) {
    // With nothing left to gain, the hero is either at the highest level of all or held back by
    // the player's level, and each gets its own message.
    bool isHighest = hero->level >= HighestLevel();
    Refuse(isHighest ? "すでに最高レベルです" : "先に君主のレベルを上げてください");
  }
  // No more pills are used than the hero can take, and the number used goes back to the caller.
  count = std::min(count, needed);
  GiveHeroExp(game, *hero, static_cast<double>(row.item_effect_param1_) * count);
  return count;
});

Verb buyExperienceItem("buyExperienceItem", [](Game& game, Words& words) {
  int sid = words.Int(), count = words.Int();
  Ref<SExperienceShop> row = experienceShop.Get(sid);
  // A count below one has to be stopped here, since a negative one would turn the price around.
  if (!row || count < 1) Refuse();
  Charge(game, {{ECostType_Money, 0, static_cast<double>(row->m_nItemCoin) * count}});
  Give(game, {ERewardType_Item, sid, static_cast<double>(count)});
  Raise::handleRefreshSouth(game.Client(), heroIsBought);
});

// --- Stars.

// All stars up to the first that the hero comes with.
Verb activeCard("activeCard", [](Game& game, Words& words) {
  int sid = words.Int();
  Ref<HeroRow> row = heroes.Get(sid);
  if (!row || !row->fragment_id_ || FindHero(game, sid)) Refuse();
  Good fragments{ECostType_Item, row->fragment_id_, 0}, coins{ECostType_Coin, 0, 0};
  // The row of a star holds the price of the next, so a hero who comes with 3 stars costs rows 0,
  // 1 and 2 together.
  for (int star = 0; star < row->init_star_; ++star) {
    fragments.count += heroStars.Get(star)->next_fragment_num_;
    coins.count += heroStars.Get(star)->next_coin_;
  }
  Charge(game, {fragments, coins});
  Give(game, {ERewardType_Card, sid, 1});
  Raise::handleCardActiveOk(game.Client(), sid);
  Raise::handleCardStar(game.Client(), sid, static_cast<std::uint8_t>(row->init_star_));
});

Verb cardStarUp("cardStarUp", [](Game& game, Words& words) {
  Ref<Hero> hero = HeroOf(game, words.Int());
  Ref<SCardStarData> row = heroStars.Get(hero->star);
  // A row that asks for no fragments marks the highest star.
  if (!row || !row->next_fragment_num_) Refuse();
  Charge(game,
         {{ECostType_Item, heroes.Get(hero->sid)->fragment_id_, static_cast<double>(row->next_fragment_num_)},
          {ECostType_Coin, 0, static_cast<double>(row->next_coin_)}});
  SetHeroStar(game, *hero, hero->star + 1);
});

Verb changeCardFragment("changeCardFragment", [](Game& game, Words& words) {
  int sid = words.Int(), count = words.Int();
  Ref<HeroRow> row = heroes.Get(sid);
  if (!row || !row->fragment_id_ || count < 1) Refuse();
  int anyFragment = static_cast<int>(getGlobalVar("AllCardFragmentID"));
  // One general fragment makes one of the hero's own.
  Charge(game, {{ECostType_Item, anyFragment, static_cast<double>(count)}});
  Give(game, {ERewardType_Item, row->fragment_id_, static_cast<double>(count)});
  Raise::handleChangeCardFragment(game.Client(), sid, count);
});

// --- Ranks: each takes a thing for every slot, worn before or taken from the bag.

Good NeedOf(const Hero& hero, int slot) {
  Ref<SOfficialRankData> row = ranks.Get(hero.rank);
  // A count of 0 means that nothing is needed, because the slot is filled or the rank has no row.
  // The id is still told for a filled slot, so that callers can name what is worn there.
  if (!row || hero.worn[slot]) return {ECostType_Item, row ? row->equip_items_[slot] : 0, 0};
  return {ECostType_Item, row->equip_items_[slot], static_cast<double>(row->equip_item_nums_[slot])};
}

// Out of the bag, or as far as it is missing made for it.
std::vector<Good> CostsOf(Game& game, const Good& need) {
  // A thing that can't be made comes back as an empty list, which callers must not take for a
  // price of nothing.
  return CanPay(game, {need}) ? std::vector<Good>{need}
                              : CostsWithMaking(game, need.id, static_cast<int>(need.count));
}

bool CanWear(Game& game, const Hero& hero, int slot) {
  Good need = NeedOf(hero, slot);
  // The count comes first: without a row for the rank the id is 0, and there is no item whose
  // level could be asked.
  if (!need.count || hero.level < items.Get(need.id)->need_level_) return false;
  auto costs = CostsOf(game, need);
  return !costs.empty() && CanPay(game, costs);
}

void Wear(Game& game, Hero& hero, int slot) {
  if (!CanWear(game, hero, slot)) Refuse();
  // Has to be read before the slot is marked as worn, because NeedOf gives a count of 0
  // afterwards.
  Good need = NeedOf(hero, slot);
  Charge(game, CostsOf(game, need));
  hero.worn[slot] = 1;
  Raise::handleEquipItem(game.Client(), need.id, hero.sid, static_cast<std::uint8_t>(slot));
}

Verb equipItem("equipItem", [](Game& game, Words& words) {
  int sid = words.Int();
  Ref<Hero> hero = HeroOf(game, words.Int());
  int slot = words.Int();
  // The range is tested first, as NeedOf uses the slot as an index. The item named must be the one
  // that the slot takes at this rank.
  if (slot < 0 || slot >= std::ssize(hero->worn) || NeedOf(*hero, slot).id != sid) Refuse();
  Wear(game, *hero, slot);
});

Verb equipAllItems("equipAllItems", [](Game& game, Words& words) {
  Ref<Hero> hero = HeroOf(game, words.Int());
  for (int slot = 0; slot < std::ssize(hero->worn); ++slot) {
    // Asked anew for every slot, since the one before may have used up the same materials or
    // coins.
    if (CanWear(game, *hero, slot)) Wear(game, *hero, slot);
  }
  Raise::handleEquipAllItems(game.Client());
});

Verb cardOfficialRankUp("cardOfficialRankUp", [](Game& game, Words& words) {
  Ref<Hero> hero = HeroOf(game, words.Int());
  Ref<SOfficialRankUp> row = rankUps.Get(hero->rank);
  if (!row || hero->rank >= topRank || hero->level < row->leader_level_limit_) Refuse();
  std::vector<Good> costs = {{ECostType_Coin, 0, static_cast<double>(row->cost_coin_)}};
  // Slots that are filled add a count of 0, so only the missing things are taken, straight from
  // the bag and without making any.
  for (int slot = 0; slot < std::ssize(hero->worn); ++slot) costs.push_back(NeedOf(*hero, slot));
  Charge(game, costs);
  // What was worn belongs to the old rank, so the next one starts with empty slots.
  hero->worn.fill(0);
  SetHeroRank(game, *hero, hero->rank + 1);
});

// What the hero's next rank takes.
GmCommand initCardItem("initCardItem", [](Game& game, Words& words) {
  Ref<Hero> hero = HeroOf(game, words.Int());
  for (int slot = 0; slot < std::ssize(hero->worn); ++slot) {
    Good need = NeedOf(*hero, slot);
    if (need.count) Give(game, {ERewardType_Item, need.id, need.count});
  }
});

// --- Skills. Their points come back with time.

KeptMoment nextSkillPoint(&SUserPlayer::skill_Point_time_, secondsForSkillPoint);

double MostSkillPoints(Game& game) {
  return Privilege(game, EVipFuncType_SkillPointMax);
}

void CountSkillPoints(Game& game) {
  auto player = game.Player();
  double now = game.Now(), most = MostSkillPoints(game);
  auto next = static_cast<double>(player->skill_Point_time_);
  // The stored time is that of the next point, and 0 while there is no room. With the next at 1000
  // and now at 2300, points come for 1000, 1600 and 2200, and the next is due at 2800.
  while (next && player->skill_Point_num_ < most && next <= now) {
    player->skill_Point_num_ += 1;
    next += secondsForSkillPoint;
  }
  // The clock stood still while there was no room, so a full wait begins now. If there is still no
  // room, 0 is stored again below.
  if (!next) next = now + secondsForSkillPoint;
  player->skill_Point_time_ = player->skill_Point_num_ < most ? static_cast<std::int64_t>(next) : 0;
}

void TellSkillPoints(Game& game) {
  // Counted first, so that the client gets the points due by now and the right time for the next.
  CountSkillPoints(game);
  auto player = game.Player();
  game.Show();
  Raise::handleGetSkillPoint(game.Client(), player->skill_Point_num_, player->skill_Point_time_);
}

Verb getSkillPoint("getSkillPoint", [](Game& game, Words&) { TellSkillPoints(game); });

Verb buySkillPoint("buySkillPoint", [](Game& game, Words&) {
  Buy(game, EBuyCurrencyType_SkillPoint);
  // May go beyond the most that time gives back. The clock then stops until enough points are
  // spent.
  game.Player()->skill_Point_num_ += static_cast<float>(getGlobalVar("GV_BuySkillPointIncrease"));
  TellSkillPoints(game);
  Raise::handleUpdateBuySkillPointTime(game.Client(), TimesBought(game, EBuyCurrencyType_SkillPoint));
});

// No skill gets ahead of its hero.
Verb skillLevelUp("skillLevelUp", [](Game& game, Words& words) {
  Ref<Hero> hero = HeroOf(game, words.Int());
  int slot = words.Int();
  if (slot < 0 || slot >= std::ssize(hero->skills) || !IsOpen(*hero, slot)) Refuse();
  int level = hero->skills[slot];
  Ref<SkillLevelRow> row = skillLevels.Get(slot, level);
  // Before the test below, or a point that has just come due would be refused.
  CountSkillPoints(game);
  auto player = game.Player();
  // Points and souls are tested by hand, because they aren't part of the charge that follows.
  if (!row || level >= HighestSkill(slot, hero->level) || player->skill_Point_num_ < 1 ||
      player->soul_ < row->cost_soul_)
    Refuse();
  Charge(game, {{ECostType_Coin, 0, static_cast<double>(row->cost_coin_)}});
  // Souls are taken by giving a negative amount.
  Give(game, {ERewardType_Soul, 0, -static_cast<double>(row->cost_soul_)});
  player->skill_Point_num_ -= 1;
  hero->skills[slot] = level + 1;
  // Counts once more after the point is spent, which starts the clock if there was no room before.
  TellSkillPoints(game);
  Show(game, *hero);
  // The level passed here is still the one before the rise. The hero's row lists the skills one
  // place later than the slots.
  Raise::handleSkillLevelUp(game.Client(), hero->sid,
                            getSSkillData(heroes.Get(hero->sid)->skills[slot + 1], level),
                            static_cast<std::uint8_t>(slot));
  Note(game, Deed::Skill);
});

// Makes up for the points that came due while the player was away.
During rest(Moment::Arrival, &CountSkillPoints);
Every goOn(2, &CountSkillPoints);  // a higher VIP level has room for more
During begin(Moment::NewPlayer, [](Game& game) {
  // A new player starts with all points, so the clock stays off until one is spent.
  game.Player()->skill_Point_num_ = static_cast<float>(MostSkillPoints(game));
  TellSkillPoints(game);
});

}  // namespace

// --- What the client asks.

Address getExperienceShopData(int nID) {
  return experienceShop.At(nID);
}
Address getSOfficialRankUp(int, int official_rank) {
  return rankUps.At(official_rank);
}
int getEquipItemMaxNum(int local_client_id, int card_sid, int equip_slot) {
  return Ask(local_client_id, [=](Game& game) {
    Ref<Hero> hero = FindHero(game, card_sid);
    // A slot that is already filled gives 0 too, as nothing more is needed for it.
    return hero ? static_cast<int>(NeedOf(*hero, equip_slot).count) : 0;
  });
}
int checkEquipItem(int local_client_id, int card_sid, int equip_slot, std::uint16_t& item_sid) {
  return Ask(local_client_id, [&](Game& game) {
    Ref<Hero> hero = FindHero(game, card_sid);
    if (!hero) return ToInt(EquipmentState::StateError);
    Good need = NeedOf(*hero, equip_slot);
    if (!need.id) return ToInt(EquipmentState::NoNeedEquip);
    // Set before the state is decided, so the client learns the item even when it is worn or out
    // of reach. It stays untouched when the hero is absent or the slot takes nothing.
    item_sid = static_cast<std::uint16_t>(need.id);
    if (hero->worn[equip_slot]) return ToInt(EquipmentState::Equiped);
    bool isThere = CanPay(game, {need}), isHigh = hero->level >= items.Get(need.id)->need_level_;
    if (isThere) return ToInt(isHigh ? EquipmentState::CanEquip : EquipmentState::UnEquiped);
    // The price of making it is asked for later.
    auto costs = CostsOf(game, need);
    // Without this, a lack of coins alone would show the thing as one that can't be had. CanWear
    // still counts the coins when it comes to wearing it.
    std::erase_if(costs, [](const Good& cost) { return cost.kind == ECostType_Coin; });
    return ToInt(isHigh && !costs.empty() && CanPay(game, costs) ? EquipmentState::CanFuse
                                                                 : EquipmentState::NoEquip);
  });
}
