// Rebirth: gives up what a hero has gained in one way, and gives back what it has cost.
#include "abi/HeroEnums.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/heroes/equipment/Equipment.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/raise/Cards.h"
#include "clientdll/raise/Equip.h"

using namespace GameClient;

namespace {

constexpr float freeShare = 0.8f;  // comes back for nothing
constexpr int priceOfAll = 50;     // diamonds

// Goods of one kind as one, in the order in which each came first.
class Returns {
 public:
  // Counts of the same kind and id are summed into one entry, which keeps the place it first had.
  // A count of zero or less adds no entry, so a hero with nothing to give back leaves the list
  // empty, and requestCardReborn relies on that to refuse.
  void Add(int kind, int id, double count) {
    if (count <= 0) return;
    auto same = [=](const Good& good) { return good.kind == kind && good.id == id; };
    auto at = std::find_if(m_goods.begin(), m_goods.end(), same);
    if (at == m_goods.end()) at = m_goods.insert(at, {kind, id, 0});
    at->count += count;
  }
  // Item costs come back as items under their own id, and a cost of any other type is booked as
  // coins.
  void Add(const List<Ref<SCostEntity>>& costs) {
    for (auto cost : costs) {
      Add(cost->type_ == ECostType_Item ? ERewardType_Item : ERewardType_Coin, cost->id_, cost->value_);
    }
  }
  // As items that give it, the largest first.
  void AddExperience(int effect, double amount) {
    auto food =
        items.GetAll().FindAll([=](const Ref<SItemData>& item) { return item->item_effect_ == effect; });
    // Largest first makes the greedy split below use few items. With items worth 100 and 10, an
    // amount of 257 becomes 2 and 5, and the last 7 are lost because no item is small enough.
    food.Sort([](auto& a, auto& b) { return b->item_effect_param1_ - a->item_effect_param1_; });
    for (auto item : food) {
      double count = std::floor(amount / item->item_effect_param1_);
      Add(ERewardType_Item, item->item_sid_, count);
      amount -= count * item->item_effect_param1_;
    }
  }
  const std::vector<Good>& Goods() const { return m_goods; }

 private:
  std::vector<Good> m_goods;
};

struct Request {
  int type, firstPiece, lastPiece;
};

// Works out the full amounts without changing the hero, so the preview and the command can share
// it. A type that matches no branch yields an empty list.
Returns ReturnsOf(const Hero& hero, const Request& request) {
  Returns returns;
  if (request.type == ECardRebornType_Level) {
    double exp = hero.exp;
    // hero.exp holds what was gained within the present level, so the cost of the levels already
    // passed is added. A hero at level 3 with 40 gets the rows of 1 and 2 plus 40.
    for (int level = 1; level < hero.level; ++level) exp += heroLevels.Get(level)->next_exp_;
    returns.AddExperience(EItemEffect_CardExp, exp);
  } else if (request.type == ECardRebornType_Skill) {
    for (int slot = 0; slot < std::ssize(hero.skills); ++slot) {
      // Row n holds the price of leaving level n, and skills start at 1. A skill at level 4 gives
      // back rows 1, 2 and 3.
      for (int level = 1; level < hero.skills[slot]; ++level) {
        Ref<SkillLevelRow> row = skillLevels.Get(slot, level);
        returns.Add(ERewardType_Coin, 0, row->cost_coin_);
        returns.Add(ERewardType_Soul, 0, row->cost_soul_);
      }
    }
  } else if (request.type == ECardRebornType_Official) {
    // Of the next rank, what is worn already.
    for (int rank = 1; rank <= hero.rank; ++rank) {
      // Ranks below the present one were paid in full, with all their pieces and the coins. At the
      // present rank just the pieces already worn count, and no coins, as the next step hasn't
      // been bought.
      bool isTaken = rank < hero.rank;
      Ref<SOfficialRankData> needs = ranks.Get(rank);
      for (int i = 0; needs && i < std::ssize(needs->equip_items_); ++i) {
        if (isTaken || hero.worn[i])
          returns.Add(ERewardType_Item, needs->equip_items_[i], needs->equip_item_nums_[i]);
      }
      if (isTaken) returns.Add(ERewardType_Coin, 0, rankUps.Get(rank)->cost_coin_);
    }
  } else if (request.type == ECardRebornType_Equip) {
    // A last piece beyond the slots is cut off here, and a first piece behind the last one gives
    // an empty range.
    for (int slot = request.firstPiece; slot <= request.lastPiece && slot < equipSlots; ++slot) {
      SpentOnPiece spent = SpentOnLevels(hero, slot);
      returns.Add(spent.costs);
      if (spent.effect) returns.AddExperience(spent.effect, spent.exp);
    }
  }
  return returns;
}

// Level and experience are cleared before Show is called, and the address sent with the event is
// taken from the record that Show returns.
void DropPiece(Game& game, Hero& hero, int slot) {
  hero.pieces[slot]->level = hero.pieces[slot]->exp = 0;
  Address piece = CopyNative<SGameCard>(Show(game, hero))->pequips_[slot];
  Raise::handleEquipDropLevel(game.Client(), EquipmentResult::Done, hero.sid, static_cast<std::uint8_t>(slot),
                              piece);
}

void ForgetSkill(Game& game, Hero& hero, int slot) {
  // The exchange stores 1 and yields the old level in one step. A skill that was at 1 or below
  // raises no event.
  if (std::exchange(hero.skills[slot], 1) <= 1) return;
  Show(game, hero);
  // The skill list in the hero's row is shifted by one against hero.skills, hence slot + 1.
  Raise::handleSkillLevelUp(game.Client(), hero.sid, getSSkillData(heroes.Get(hero.sid)->skills[slot + 1], 0),
                            static_cast<std::uint8_t>(slot));
}

// Wipes the very figures that ReturnsOf reads, so the returns have to be worked out before this
// runs.
void Reset(Game& game, Hero& hero, const Request& request) {
  if (request.type == ECardRebornType_Level) {
    hero.exp = 0;
    SetHeroLevel(game, hero, 1);
    Raise::handleCardExpChange(game.Client(), hero.sid, 0);
  } else if (request.type == ECardRebornType_Skill) {
    for (int slot = 0; slot < std::ssize(hero.skills); ++slot) ForgetSkill(game, hero, slot);
  } else if (request.type == ECardRebornType_Official) {
    hero.worn.fill(0);
    SetHeroRank(game, hero, 1);
  } else {
    // Types other than the three above land here, but for one that ReturnsOf doesn't know the list
    // was empty and the command has already refused.
    for (int slot = request.firstPiece; slot <= request.lastPiece && slot < equipSlots; ++slot) {
      DropPiece(game, hero, slot);
    }
  }
}

// Only heroes who have joined the player; the player's own rises with the player.
Ref<Hero> Reborn(Game& game, int sid) {
  Ref<Hero> hero = FindHero(game, sid);
  return hero && heroes.Get(sid)->fragment_id_ ? hero : nullptr;
}

// "requestCardReborn HERO TYPE ALL FIRST LAST"; the pieces count for equipment.
Verb requestCardReborn("requestCardReborn", [](Game& game, Words& words) {
  Ref<Hero> hero = Reborn(game, words.Int());
  auto type = ParseEnum<ECardRebornType>(words.Word());
  bool isAll = words.Int() != 0;
  int first = words.Int(), last = words.Int();
  if (!hero || !type || first < 0) Refuse();
  Request request{ToInt(*type), first, last};
  auto returns = ReturnsOf(*hero, request).Goods();
  if (returns.empty()) Refuse();
  // The diamonds are charged before Reset, so a charge that stops the command leaves the hero as
  // it was.
  if (isAll) Charge(game, {{ECostType_Money, 0, priceOfAll}});
  Reset(game, *hero, request);
  auto rewards = List<Ref<PlayerReward>>::New();
  for (Good good : returns) {
    // Works on a copy of the good. Without payment 10 becomes 8 and 3 becomes 2, while a single
    // one would round down to 0 and is lifted to 1.
    if (!isAll) good.count = std::max(std::floor(good.count * freeShare), 1.0);
    Give(game, good);
    rewards.Add(RewardOf(good));
  }
  Raise::handleCardRebornRewards(game.Client(), hero->sid, rewards.Count(), rewards);
});

}  // namespace

// --- What the client asks.

int getCardRebornBaseCostData(int local_client_id, int card_sid, int reborn_type, int equip_begin,
                              int equip_end, int& cost_coin, int& cost_base_money, float& reward_rate,
                              int& level_cost_money, Slots<int, 10>, Slots<int, 1200> rewards) {
  return Ask(local_client_id, [&](Game& game) {
    Ref<Hero> hero = Reborn(game, card_sid);
    if (!hero) return 0;
    auto returns = ReturnsOf(*hero, {reborn_type, equip_begin, equip_end}).Goods();
    int place = 0;
    for (const Good& good : returns) {
      // Three slots for each good, in the order count, id, kind. The counts are the full ones; the
      // share that comes back for nothing goes out separately as reward_rate.
      for (int number : {static_cast<int>(good.count), good.id, good.kind}) rewards[place++] = number;
    }
    cost_coin = cost_base_money = 0;
    reward_rate = freeShare;
    level_cost_money = priceOfAll;
    return returns.empty() ? 0 : 1;
  });
}
