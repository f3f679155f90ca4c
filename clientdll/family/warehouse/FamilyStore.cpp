// What the members give to their family, what it builds of that, and what it pays them.
#include "clientdll/family/warehouse/FamilyStore.h"

#include "abi/FamilyEnums.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Raise.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/social/players/People.h"

#include "engine/base/RecordTables.h"

#include "clientdll/family/warehouse/FamilyStore.inc"

using namespace GameClient;

namespace {

constexpr int buildings = 11, mostLevel = 10, donationsOfDay = 5, mostGifts = 20, daysOfWeek = 7;
enum Outcome { Done = 0, NotAllowed = 7, NoCoins = 104, NoDiamonds = 105, Refused = 108 };

Table<DonationChestRow> chests("donation-chests", {"points"}, {RecordsIn<PlayerReward>("rewards")});

// --- What is in the store, and what the player has done for it.

void ChangeStock(Game& game, int Household::*stock, std::uint32_t FamilyTableCell::*room, double by) {
  auto home = HomeOf(game);
  Ref<FamilyTableCell> row = FamilyLevel(home->level);
  int& amount = (*home).*stock;
  amount = std::clamp(amount + static_cast<int>(by), 0, row ? static_cast<int>((*row).*room) : 0);
}
Kind coins{ERewardType_FamilyCoin, Kind::none, [](Game& game, int) -> double { return HomeOf(game)->coin; },
           [](Game& game, int, double by) {
             ChangeStock(game, &Household::coin, &FamilyTableCell::warehouse_coin_max_, by);
           }};
Kind stones{ERewardType_Stone, Kind::none, [](Game& game, int) -> double { return HomeOf(game)->stone; },
            [](Game& game, int, double by) {
              ChangeStock(game, &Household::stone, &FamilyTableCell::warehouse_stone_max_, by);
            }};

// Who has done much for the family rises in it.
void Rise(Game& game) {
  constexpr int contributionOfPost = 1000;
  auto home = HomeOf(game);
  int post = std::max<int>(Assistant, Member - game.Of<FamilyDuties>()->earned / contributionOfPost);
  if (!home->id || post >= home->post) return;
  home->post = post;
  AddNote(game, Appointed, game.Player()->playerName_, NameOfPost(post));
  TellHome(game);
}
Kind contribution{ERewardType_FamilyContr, ECostType_FamilyContrib,
                  [](Game& game, int) -> double { return game.Player()->family_contrib_; },
                  [](Game& game, int, double by) {
                    auto player = game.Player();
                    auto duties = game.Of<FamilyDuties>();
                    player->family_contrib_ += static_cast<float>(by);
                    duties->contributed += std::max(static_cast<int>(by), 0);
                    duties->earned += std::max(static_cast<int>(by), 0);
                    game.Show();
                    if (!HomeOf(game)->id) return;
                    Raise::handleFamilyCoinChange(game.Client(), static_cast<int>(player->family_contrib_),
                                                  duties->contributed, duties->earned);
                    Rise(game);
                  }};

// --- Buildings.

// By the numbers that the client has for what a family offers.
constexpr int functions[buildings] = {0, 9, 4, 11, 12, 10, 13, 15, 18, 19, 20};

bool CanRaise(Game& game, int build) {
  auto home = HomeOf(game);
  int level = LevelOfBuilding(game, build);
  Ref<FamilyTableCell> row = FamilyLevel(level);
  bool isLast = level >= (build == enum_family_build_main ? mostLevel : std::min(home->level, mostLevel));
  return row && !isLast && home->coin >= static_cast<int>(row->build_lev_coin_costs[build]) &&
         home->stone >= static_cast<int>(row->build_lev_stone_costs[build]);
}

void RaiseBuilding(Game& game, int build, const Text& who) {
  auto home = HomeOf(game);
  int level = LevelOfBuilding(game, build);
  Ref<FamilyTableCell> row = FamilyLevel(level);
  home->coin -= static_cast<int>(row->build_lev_coin_costs[build]);
  home->stone -= static_cast<int>(row->build_lev_stone_costs[build]);
  (build == enum_family_build_main ? home->level : home->buildings[build]) = level + 1;
  AddNote(game, Raised, who, Str(functions[build]), level + 1);
}

Verb levelUp("familyLevUp", [](Game& game, Words& words) {
  int build = words.Int();
  auto home = HomeOf(game);
  bool isKnown = build >= 0 && build < buildings;
  bool mayRaise = home->id && home->post <= Assistant && isKnown && CanRaise(game, build);
  if (mayRaise) RaiseBuilding(game, build, game.Player()->playerName_);
  if (home->id) TellFunds(game);
  Raise::handleFamilyLevUpRsp(game.Client(), mayRaise ? Done : Refused, build,
                              isKnown ? LevelOfBuilding(game, build) : 0);
});

// --- Donations.

struct Donation {
  int purchase, cost, price, points;
  std::array<int, 10> FamilyTableCell::*contribution, FamilyTableCell::*coin, FamilyTableCell::*stone,
      FamilyTableCell::*prayCoin;
};
constexpr Donation donations[] = {
    {EBuyCurrencyType_FamilyDonateCoin, ECostType_Coin, 5000, 10, &FamilyTableCell::donate_coin_contrib_ret,
     &FamilyTableCell::donate_coin_coin_ret, &FamilyTableCell::donate_coin_stone_ret,
     &FamilyTableCell::donate_coin_praycoin_ret},
    {EBuyCurrencyType_FamilyDonateDiamond, ECostType_Money, 5, 15,
     &FamilyTableCell::donate_diamond_contrib_ret, &FamilyTableCell::donate_diamond_coin_ret,
     &FamilyTableCell::donate_diamond_stone_ret, &FamilyTableCell::donate_diamond_praycoin_ret},
    {EBuyCurrencyType_FamilyDonateExtremeDiamond, ECostType_Money, 15, 20,
     &FamilyTableCell::donate_extreme_diamond_contrib_ret, &FamilyTableCell::donate_extreme_diamond_coin_ret,
     &FamilyTableCell::donate_extreme_diamond_stone_ret,
     &FamilyTableCell::donate_extreme_diamond_praycoin_ret}};

const Donation* DonationOf(int purchase) {
  auto found = std::find_if(std::begin(donations), std::end(donations),
                            [=](const Donation& donation) { return donation.purchase == purchase; });
  return found == std::end(donations) ? nullptr : found;
}

void AddGift(Game& game, const Text& who, int kind) {
  auto gifts = game.Of<FamilyDuties>()->gifts;
  auto gift = New<FamilyNote>();
  gift->time = static_cast<std::int64_t>(game.Now());
  gift->kind = Donated;
  gift->who = who;
  gift->what = Str(kind);
  gifts.Insert(0, gift);
  if (gifts.Count() > mostGifts) gifts.RemoveAt(mostGifts);
}

Outcome Donate(Game& game, int kind) {
  if (kind < 0 || kind >= std::ssize(donations) || !HomeOf(game)->id) return Refused;
  auto duties = game.Of<FamilyDuties>();
  if (duties->donations >= donationsOfDay) return Refused;
  const Donation& donation = donations[kind];
  Good price = PriceOfDonation(donation.purchase, duties->donations + 1);
  if (!CanPay(game, {price})) return donation.cost == ECostType_Coin ? NoCoins : NoDiamonds;
  Charge(game, {price});
  FamilyTableCell& row = *FamilyLevel(HomeOf(game)->level);
  int number = duties->donations++;
  duties->progress += donation.points;
  auto give = [&](int reward, auto amounts) { Give(game, {reward, 0, 1.0 * (row.*amounts)[number]}); };
  give(ERewardType_FamilyCoin, donation.coin);
  give(ERewardType_Stone, donation.stone);
  give(ERewardType_FamilyPrayCoin, donation.prayCoin);
  give(ERewardType_FamilyContr, donation.contribution);
  AddGift(game, game.Player()->playerName_, kind);
  return Done;
}

Verb donate("familyDonate", [](Game& game, Words& words) {
  Outcome outcome = Donate(game, words.Int());
  TellFunds(game);
  Raise::handleFamilyDonateRsp(game.Client(), outcome);
});

// The others give as well while the day goes on, so that all chests open in the evening.
int ProgressOfDay(Game& game) {
  constexpr int mostOfOthers = 50;
  double share = (game.Now() - MidnightOf(game, game.Today())) / (18 * 3600);
  int others = HomeOf(game)->mates.Count() ? static_cast<int>(mostOfOthers * std::min(share, 1.)) : 0;
  return game.Of<FamilyDuties>()->progress + others;
}

Verb chestInfo("familyDonateChestInfo", [](Game& game, Words&) {
  std::vector<int> points, counts;
  std::vector<Ref<PlayerReward>> rewards;
  for (const Ref<DonationChestRow>& chest : chests.GetAll()) {
    auto inside = RewardsAt(chest->rewards);
    points.push_back(chest->points);
    counts.push_back(inside.Count());
    for (const auto& reward : inside) rewards.push_back(reward);
  }
  int most = points.back();
  Raise::handleDonateChestInfo(game.Client(), HomeOf(game)->id ? Done : Refused, most,
                               std::min(ProgressOfDay(game), most), static_cast<int>(points.size()), points,
                               static_cast<int>(counts.size()), counts, static_cast<int>(rewards.size()),
                               rewards);
});

Verb openChest("familyDonateChest", [](Game& game, Words& words) {
  int index = words.Int();
  auto duties = game.Of<FamilyDuties>();
  auto all = chests.GetAll();
  bool mayOpen = HomeOf(game)->id && index >= 0 && index < all.Count() && !duties->opened[index] &&
                 ProgressOfDay(game) >= all[index]->points;
  if (!mayOpen) return Raise::handleDonateChest(game.Client(), Refused, 0, {});
  auto rewards = RewardsAt(all[index]->rewards);
  duties->opened[index] = 1;
  Give(game, rewards);
  TellFunds(game);
  Raise::handleDonateChest(game.Client(), Done, rewards.Count(), rewards);
});

// --- Salary, once a week.

int WeekOf(Game& game) {
  constexpr int daysToMonday = 3;  // the first day of 1970 was a Thursday
  return (game.Today() + daysToMonday) / daysOfWeek;
}
int SalaryOf(Game& game) {
  constexpr int coinsForLevel = 50'000;
  return coinsForLevel * LevelOfBuilding(game, enum_family_build_salary);
}
bool IsPaid(Game& game) {
  return game.Of<FamilyDuties>()->paidWeek == WeekOf(game);
}

Verb obtainSalary("familyObtainSalary", [](Game& game, Words&) {
  if (!HomeOf(game)->id || IsPaid(game)) return Raise::handleFamilyObtainSalaryRsp(game.Client(), NoCoins, 0);
  int salary = SalaryOf(game);
  game.Of<FamilyDuties>()->paidWeek = WeekOf(game);
  Give(game, {ERewardType_Coin, 0, 1.0 * salary});
  Raise::handleFamilyObtainSalaryRsp(game.Client(), Done, salary);
});

Verb enterShop("enterShop", [](Game& game, Words&) {
  if (!LevelOfBuilding(game, enum_family_build_shop)) Refuse();
  Raise::handleEnterShop(game.Client(), 0);
});

// --- Each day the others give their part, and whoever may builds with it.

void Build(Game& game) {
  auto home = HomeOf(game);
  if (home->post <= Assistant) return;  // the player sees to it
  auto leader = home->mates.Find([](const Ref<FamilyMate>& mate) { return mate->post == Leader; });
  if (!leader) return;
  for (int build = 0; build < buildings; ++build) {
    if (LevelOfBuilding(game, build) && CanRaise(game, build))
      RaiseBuilding(game, build, PersonOf(leader->id)->name);
  }
}

During newDay(Moment::NewDay, [](Game& game) {
  constexpr int mostDays = 7, mates = 24, coinsOfMates = 4000, stonesOfMates = 40, mostShown = 3;
  auto duties = game.Of<FamilyDuties>();
  auto home = HomeOf(game);
  duties->donations = duties->progress = duties->contributed = duties->prayers = 0;
  duties->opened.fill(0);
  int days = std::clamp(game.Today() - std::exchange(duties->lastDay, game.Today()), 1, mostDays);
  if (!home->id) return;
  double share = 1.0 * home->mates.Count() / mates;
  for (int day = 0; day < days; ++day) {
    Give(game, {ERewardType_FamilyCoin, 0, coinsOfMates * share});
    Give(game, {ERewardType_Stone, 0, stonesOfMates * share});
    Build(game);
  }
  for (int i = 0; i < std::min(mostShown, home->mates.Count()); ++i) {
    const FamilyMate& mate = *home->mates[RandomInt(0, home->mates.Count())];
    AddGift(game, PersonOf(mate.id)->name, RandomInt(0, 2));
  }
  TellHome(game);
});

// For setting a scene: "familystock 5000 50" fills the store, "familypost 2" changes the player's,
// "familylevel 8" the family's level.
Verb stock("familystock", [](Game& game, Words& words) {
  Give(game, {ERewardType_FamilyCoin, 0, words.Number()});
  Give(game, {ERewardType_Stone, 0, words.Number()});
  TellFunds(game);
});
Verb post("familypost", [](Game& game, Words& words) {
  HomeOf(game)->post = std::clamp<int>(words.Int(), Leader, Member);
  TellHome(game);
});
Verb level("familylevel", [](Game& game, Words& words) {
  HomeOf(game)->level = words.Int();
  TellHome(game);
});

}  // namespace

Ref<SFamily_Active> DescribeFunds(Game& game) {
  auto home = HomeOf(game);
  auto active = New<SFamily_Active>();
  active->coin_ = home->coin;
  active->stone_ = home->stone;
  active->family_limit_type = home->limitType;
  active->family_limit_value = home->limitLevel;
  active->family_auto_join = home->asksLeader;
  for (int build = 0; build < buildings; ++build)
    active->build_lev_[build] = static_cast<std::uint8_t>(LevelOfBuilding(game, build));
  active->last_save_ = static_cast<std::int64_t>(game.Now());
  return active;
}

Ref<SFamilyPlayer_Active> DescribeDuties(Game& game) {
  auto duties = game.Of<FamilyDuties>();
  auto active = New<SFamilyPlayer_Active>();
  active->contrib_daily_ = duties->contributed;
  active->contrib_history_ = duties->earned;
  active->donate_times_ = static_cast<std::uint8_t>(duties->donations);
  active->get_salary_ = IsPaid(game);
  active->salary_ = IsPaid(game) ? 0 : SalaryOf(game);
  active->get_chest_reward = duties->opened;
  active->pray_num = PrayersLeft(game);
  active->last_save_ = static_cast<std::int64_t>(game.Now());
  return active;
}

void TellFunds(Game& game) {
  Raise::handleFamilyActiveData(game.Client(), DescribeFunds(game), DescribeDuties(game));
}

int LevelOfBuilding(Game& game, int build) {
  auto home = HomeOf(game);
  if (!home->id || home->level < OpeningLevelOf(build)) return 0;
  return build == enum_family_build_main ? home->level : std::clamp(home->buildings[build], 1, home->level);
}

bool IsDonation(int purchase) {
  return DonationOf(purchase) != nullptr;
}
Good PriceOfDonation(int purchase, int number) {
  const Donation& donation = *DonationOf(purchase);
  return {donation.cost, 0, 1.0 * donation.price * std::clamp(number, 1, donationsOfDay)};
}

int getFamilyBuildMaxLev(int) {
  return mostLevel;
}
