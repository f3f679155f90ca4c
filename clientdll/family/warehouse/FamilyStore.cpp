// What the members give to their family, and what it pays them.
#include "clientdll/family/warehouse/FamilyStore.h"

#include "abi/FamilyEnums.h"
#include "abi/FamilyResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/family/buildings/Buildings.h"
#include "clientdll/raise/Family.h"
#include "clientdll/raise/Items.h"
#include "clientdll/social/chat/Chat.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/People.h"
#include "clientdll/tools/GmCommands.h"
#include "engine/base/SortBy.h"

#include "engine/base/RecordTables.h"

#include "clientdll/family/warehouse/FamilyStore.inc"

using namespace GameClient;

namespace {

constexpr int mostGifts = 20, daysOfWeek = 7;

// The rows must stand in rising order of points, since chestInfo takes the last one for the
// highest.
Table<DonationChestRow> chests("donation-chests", {"points"}, {RecordsIn<PlayerReward>("rewards")});

// --- What is in the store, and what the player has done for it.

void ChangeStock(Game& game, int Household::*stock, std::uint32_t FamilyTableCell::*room, double by) {
  // Coins and stones share this by pointers to their members. The stock stays between 0 and the
  // room of the family's level: 900 with room for 1000 becomes 1000 when 250 arrive, and the other
  // 150 are lost. Without a row for the level the room is 0, which empties the stock.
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

// Who has done much for the family rises in it. Where a post has no place left, he changes places with
// whoever has given least there.
void Rise(Game& game) {
  // A smaller number is a higher post. Each full ContributionOfPost earned lifts the player one
  // step above Member: were it 1000, 2500 earned would give two steps. Assistant is the limit, so
  // nobody becomes leader this way.
  auto home = HomeOf(game);
  int post =
      std::max<int>(Assistant, Member - game.Of<FamilyDuties>()->earned / Figure("ContributionOfPost"));
  // Leaves whoever already has this post or a better one alone, so a post set by other means isn't
  // lowered here.
  if (!home->id || post >= home->post) return;
  int before = std::exchange(home->post, post);
  auto holders = home->mates.FindAll([=](const Ref<FamilyMate>& mate) { return mate->post == post; });
  SortBy(holders, [](auto& mate) { return mate->given; });
  // The count is tested first because holders[0] needs somebody there. Sorted by what they have
  // given, the first is the one who has given least, and he receives the player's former post.
  if (holders.Count() && holders.Count() >= MostOf(home->level, post)) {
    holders[0]->post = before;
    AddNote(game, Appointed, PersonOf(holders[0]->id)->name, NameOfPost(before));
  }
  AddNote(game, Appointed, game.Player()->playerName_, NameOfPost(post));
  const char* duty = post == Assistant ? "館や施設を強化し、軍団大戦の宣戦を布告できます。"
                     : post == Elder ? "加入の申請に答え、塔攻防戦に備えて軍団を強化できます。"
                                     : "これからも頼りにしています。";
  SendMail(game, home->name, Str(NameOfPost(post), "への任命"),
           Str("軍団への貢献が認められ、あなたは", NameOfPost(post), "になりました！", duty),
           List<Ref<PlayerReward>>::New());
  HaveFamilyReact(game, About::Joy);
  TellHome(game);
}
// Keeps three numbers apart: the balance, which spending lowers, and the sums of the day and of
// all time, which grow by gains alone. After +200 and -50 the balance has risen by 150, but
// contributed and earned by 200 each. Spending therefore costs no rank.
Kind contribution{ERewardType_FamilyContr, ECostType_FamilyContrib,
                  [](Game& game, int) -> double { return game.Player()->family_contrib_; },
                  [](Game& game, int, double by) {
                    auto player = game.Player();
                    auto duties = game.Of<FamilyDuties>();
                    player->family_contrib_ += static_cast<float>(by);
                    duties->contributed += std::max(static_cast<int>(by), 0);
                    duties->earned += std::max(static_cast<int>(by), 0);
                    game.Show();
                    // Without a family the numbers still change, but there is no post to rise to.
                    if (!HomeOf(game)->id) return;
                    Raise::handleFamilyCoinChange(game.Client(), static_cast<int>(player->family_contrib_),
                                                  duties->contributed, duties->earned);
                    // This comes after earned has grown, since Rise works out the post from it.
                    Rise(game);
                  }};

// --- Donations.

struct Donation {
  // The four member pointers name arrays in the row of the family's level. Their ten entries are
  // the returns for the first, second and further donation of a day.
  int purchase, cost, price, points;
  std::array<int, 10> FamilyTableCell::*contribution, FamilyTableCell::*coin, FamilyTableCell::*stone,
      FamilyTableCell::*prayCoin;
};
// The position in this list is the kind that the client sends, that notes store and that KindOf
// yields. New entries belong at the end, or old notes would show another kind.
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

// Returns null for a purchase that is no donation; IsDonation rests on that.
const Donation* DonationOf(int purchase) {
  auto found = std::find_if(std::begin(donations), std::end(donations),
                            [=](const Donation& donation) { return donation.purchase == purchase; });
  return found == std::end(donations) ? nullptr : found;
}

Ref<FamilyNote> NoteOf(double time, const Text& who, int kind) {
  auto gift = New<FamilyNote>();
  gift->time = static_cast<std::int64_t>(time);
  gift->kind = Donated;
  gift->who = who;
  gift->what = Str(kind);
  return gift;
}

// Every member gives something each fifth day: coins, or a few diamonds.
constexpr int daysBetween = 5;
// Adding the id spreads the members over the days. Id 12 gives on day 20003, as 20015 is divisible
// by 5, and next on day 20008.
bool GivesOn(const FamilyMate& mate, int day) {
  return (mate.id + day) % daysBetween == 0;
}
// Five ids in a row share a kind: 10 to 14 give coins, 5 to 9 diamonds. As those five fall on five
// different days, both kinds are spread over the days as well.
int KindOf(const FamilyMate& mate) {
  return static_cast<int>(mate.id / daysBetween % 2);
}
// Takes the first entry, since a mate gives once on his day. The family's present level counts,
// even for days gone by.
int ContributionFor(Game& game, int kind) {
  return ((*FamilyLevel(HomeOf(game)->level)).*donations[kind].contribution)[0];
}
double TimeOfGift(Game& game, const FamilyMate& mate) {  // when that one comes
  constexpr double secondsOfHour = 3600;
  // Someone awake from 7 gives 25200 seconds after midnight.
  return MidnightOf(game, game.Today()) + PersonOf(mate.id)->awake * secondsOfHour;
}
// On a past day the whole day counts; today the gift counts from its hour on.
bool HasGiven(Game& game, const FamilyMate& mate, int day) {
  return GivesOn(mate, day) && (day < game.Today() || TimeOfGift(game, mate) <= game.Now());
}

// Checks everything before it charges, so a refusal changes nothing. Then it pays out the returns
// by the family's level, counts the points towards the chests and notes the gift.
FamilyResult::Code Donate(Game& game, int kind) {
  if (kind < 0 || kind >= std::ssize(donations) || !HomeOf(game)->id) return FamilyResult::Refused;
  auto duties = game.Of<FamilyDuties>();
  if (duties->donations >= Figure("DonationsOfDay")) return FamilyResult::Refused;
  const Donation& donation = donations[kind];
  // The count is still that of the donations already made, so the next one is that plus 1. The
  // third gift of coins in a day costs 3 * 5000 = 15000.
  Good price = PriceOfDonation(donation.purchase, duties->donations + 1);
  if (!CanPay(game, {price}))
    return donation.cost == ECostType_Coin ? FamilyResult::TooFewCoins : FamilyResult::TooDear;
  Charge(game, {price});
  FamilyTableCell& row = *FamilyLevel(HomeOf(game)->level);
  // The old count is the index into the arrays of returns: 0 for the first donation. They have ten
  // entries, so DonationsOfDay must not exceed 10.
  int number = duties->donations++;
  duties->progress += donation.points;
  auto give = [&](int reward, auto amounts) { Give(game, {reward, 0, 1.0 * (row.*amounts)[number]}); };
  give(ERewardType_FamilyCoin, donation.coin);
  give(ERewardType_Stone, donation.stone);
  give(ERewardType_FamilyPrayCoin, donation.prayCoin);
  // Contribution comes last because it can lead to a new post through Rise, after the store has
  // its share.
  give(ERewardType_FamilyContr, donation.contribution);
  auto gifts = duties->gifts;
  gifts.Insert(0, NoteOf(game.Now(), game.Player()->playerName_, kind));
  // The list gains one note at a time, so dropping a single one keeps it at mostGifts.
  if (gifts.Count() > mostGifts) gifts.RemoveAt(mostGifts);
  return FamilyResult::Done;
}

Verb donate("familyDonate", [](Game& game, Words& words) {
  auto outcome = Donate(game, words.Int());
  // The funds are told even after a refusal, and before the answer itself.
  TellFunds(game);
  Raise::handleFamilyDonateRsp(game.Client(), outcome);
});

// The others' part comes while the day goes on, so that all chests open in the evening.
int ProgressOn(Game& game, int day) {
  // The player's own progress is that of the day still open in the duties. For an earlier day this
  // must run before BeginDay clears it. With 20 points of his own, three mates who gave coins and
  // one who gave diamonds, the sum is 20 + 30 + 15 = 65.
  int progress = game.Of<FamilyDuties>()->progress;
  for (const Ref<FamilyMate>& mate : HomeOf(game)->mates)
    progress += HasGiven(game, *mate, day) ? donations[KindOf(*mate)].points : 0;
  return progress;
}

Verb chestInfo("familyDonateChestInfo", [](Game& game, Words&) {
  std::vector<int> points, counts;
  std::vector<Ref<PlayerReward>> rewards;
  // The rewards of all chests go into one list, and counts tells where each chest ends. With
  // counts 2 and 3, entries 0 and 1 belong to the first chest and 2 to 4 to the second.
  for (const Ref<DonationChestRow>& chest : chests.GetAll()) {
    auto inside = RewardsAt(chest->rewards);
    points.push_back(chest->points);
    counts.push_back(inside.Count());
    for (const auto& reward : inside) rewards.push_back(reward);
  }
  int most = points.back();
  // Progress is capped at the points of the last chest, so the client isn't told of more than the
  // highest one needs.
  Raise::handleDonateChestInfo(game.Client(), HomeOf(game)->id ? FamilyResult::Done : FamilyResult::Refused,
                               most, std::min(ProgressOn(game, game.Today()), most),
                               static_cast<int>(points.size()), points, static_cast<int>(counts.size()),
                               counts, static_cast<int>(rewards.size()), rewards);
});

Verb openChest("familyDonateChest", [](Game& game, Words& words) {
  int index = words.Int();
  auto duties = game.Of<FamilyDuties>();
  auto all = chests.GetAll();
  // The range of index is tested before opened and the chest are read. Progress is worked out
  // last, and just for a chest that is still closed.
  bool mayOpen = HomeOf(game)->id && index >= 0 && index < all.Count() && !duties->opened[index] &&
                 ProgressOn(game, game.Today()) >= all[index]->points;
  if (!mayOpen) {
    Raise::handleDonateChest(game.Client(), FamilyResult::Refused, 0, {});
    Refuse();
  }
  auto rewards = RewardsAt(all[index]->rewards);
  // SendLeftovers skips chests with this mark, so what was opened by hand doesn't come again by
  // letter.
  duties->opened[index] = 1;
  Give(game, rewards);
  TellFunds(game);
  Raise::handleDonateChest(game.Client(), FamilyResult::Done, rewards.Count(), rewards);
});

// --- Salary, once a week.

int WeekOf(int day) {
  // Moves the change of week to Monday: days 0 to 3, Thursday to Sunday, give week 0, and day 4
  // gives 7 / 7 = 1.
  constexpr int daysToMonday = 3;  // the first day of 1970 was a Thursday
  return (day + daysToMonday) / daysOfWeek;
}
// A salary building of level 3 pays 150,000 coins a week, and one of level 0 pays nothing.
int SalaryOf(Game& game) {
  constexpr int coinsForLevel = 50'000;
  return coinsForLevel * LevelOfBuilding(game, enum_family_build_salary);
}
bool IsPaid(Game& game) {
  return game.Of<FamilyDuties>()->paidWeek == WeekOf(game.Today());
}

Verb obtainSalary("familyObtainSalary", [](Game& game, Words&) {
  // A player without a family gets the same answer as one who has been paid.
  if (!HomeOf(game)->id || IsPaid(game))
    return Raise::handleFamilyObtainSalaryRsp(game.Client(), FamilyResult::PaidAlready, 0);
  int salary = SalaryOf(game);
  // The week is marked even when the salary is 0. Whoever asks before the building stands has to
  // wait for the next week.
  game.Of<FamilyDuties>()->paidWeek = WeekOf(game.Today());
  Give(game, {ERewardType_Coin, 0, 1.0 * salary});
  Raise::handleFamilyObtainSalaryRsp(game.Client(), FamilyResult::Done, salary);
});

Verb enterShop("enterShop", [](Game& game, Words&) {
  // Without the building no answer is sent at all.
  if (LevelOfBuilding(game, enum_family_build_shop)) Raise::handleEnterShop(game.Client(), 0);
});

// --- Each day the others give their part, the house costs something, and whoever may builds with the rest.

// Chests that the gifts of a day have opened for whoever gave something, too, and the salary of a week.
void SendLeftovers(Game& game) {
  // Must run before BeginDay and before lastDay is replaced, as it reads the donations, progress
  // and opened chests of the day that has ended.
  auto duties = game.Of<FamilyDuties>();
  int day = duties->lastDay;
  // A lastDay of 0 means no day has been begun yet, so nothing can be left over.
  if (!HomeOf(game)->id || !day) return;
  auto forgotten = List<Ref<PlayerReward>>::New();
  auto all = chests.GetAll();
  // The condition on donations ends the loop at once for a player who gave nothing that day, even
  // if the others filled the chests.
  for (int i = 0; duties->donations && i < all.Count(); ++i) {
    if (!duties->opened[i] && ProgressOn(game, day) >= all[i]->points)
      forgotten.AddRange(RewardsAt(all[i]->rewards));
  }
  SendForgotten(game, "軍団の寄進", forgotten);
  // Pays when the last day lies in an earlier week whose salary wasn't fetched. After a longer
  // absence just that one week is paid, at the building's present level.
  if (WeekOf(day) < WeekOf(game.Today()) && duties->paidWeek != WeekOf(day) && SalaryOf(game))
    SendForgotten(game, "軍団の禄", {RewardOf({ERewardType_Coin, 0, 1.0 * SalaryOf(game)})});
}

// Clears the counts of a single day. The total earned, the list of gifts, the paid week and
// lastDay stay as they are.
Ref<FamilyDuties> BeginDay(Game& game) {
  auto duties = game.Of<FamilyDuties>();
  duties->donations = duties->progress = duties->contributed = duties->prayers = duties->matesPrayers = 0;
  duties->opened.fill(0);
  return duties;
}

During newDay(Moment::NewDay, [](Game& game) {
  constexpr int mostDays = 7;
  SendLeftovers(game);
  auto home = HomeOf(game);
  auto duties = BeginDay(game);
  // After three days away, days is 3 and the loop below runs from three days ago to yesterday. The
  // first time, with lastDay at 0, the huge difference is cut to 7.
  int days = std::clamp(game.Today() - std::exchange(duties->lastDay, game.Today()), 1, mostDays);
  if (!home->id) return;
  for (int day = game.Today() - days; day < game.Today(); ++day) {
    for (const Ref<FamilyMate>& mate : home->mates)
      mate->given += GivesOn(*mate, day) ? ContributionFor(game, KindOf(*mate)) : 0;
    // Gifts and building alternate day by day because the store has limited room: the gifts of
    // several days added at once could overflow it before anything was built.
    TakeGiftsOfDay(game, FamilyLevel(home->level)->dailyCost_);
    Build(game);
  }
  TellHome(game);
  TellFunds(game);
});

// There is one leader: whoever led before stays at his side, and who steps back leaves it to the next in
// rank.
void TakePost(Game& game, int post) {
  // Keeps the family at one leader. A player who becomes leader makes the former one Assistant;
  // one who steps down hands the lead to the mate with the highest post.
  auto home = HomeOf(game);
  int before = std::exchange(home->post, post);
  if (before == post || !home->mates.Count()) return;
  // The copy is sorted so that the family's own list keeps its order. Its entries are the same
  // mates, so the posts set below reach the family.
  auto mates = home->mates.Copy();
  SortBy(mates, [](auto& mate) { return mate->post; });
  if (post == Leader && mates[0]->post == Leader) mates[0]->post = Assistant;
  if (before == Leader) mates[0]->post = Leader;
}

// For setting a scene: "familystock 5000 50" fills the store, "familypost 2" changes the player's,
// "familylevel 8" the family's level.
Verb stock("familystock", [](Game& game, Words& words) {
  // Each call of Number takes the next word, so coins must be read before stones. The amounts are
  // added to the store and capped by its room.
  Give(game, {ERewardType_FamilyCoin, 0, words.Number()});
  Give(game, {ERewardType_Stone, 0, words.Number()});
  TellFunds(game);
});
Verb post("familypost", [](Game& game, Words& words) {
  TakePost(game, std::clamp<int>(words.Int(), Leader, Member));
  TellHome(game);
});
// "gm family_full" does all three at once, "gm family_active_reset" begins the day in it anew.
GmCommand full("family_full", [](Game& game, Words&) {
  constexpr double plenty = 100000;
  // The level comes first, because it decides how much of the plenty fits into the store.
  HomeOf(game)->level = mostFamilyLevel;
  TakePost(game, Leader);
  Give(game, {ERewardType_FamilyCoin, 0, plenty});
  Give(game, {ERewardType_Stone, 0, plenty});
  TellHome(game);
  TellFunds(game);
});
GmCommand addCoin("family_coin", [](Game& game, Words& words) {
  Give(game, {ERewardType_FamilyCoin, 0, words.Number()});
  TellFunds(game);
});
GmCommand anew("family_active_reset", [](Game& game, Words&) {
  // The day's donations and chests become free again; lastDay stays, so newDay won't take it for
  // another day.
  BeginDay(game);
  TellHome(game);
  TellFunds(game);
});
Verb level("familylevel", [](Game& game, Words& words) {
  // Stock above the room of a lower level stays until the next change of it, when ChangeStock cuts
  // it down.
  HomeOf(game)->level = std::clamp<int>(words.Int(), 1, mostFamilyLevel);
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
  for (int build = 0; build < enum_family_build_max; ++build)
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
  // Tells what can still be fetched this week, so it is 0 once paid.
  active->salary_ = IsPaid(game) ? 0 : SalaryOf(game);
  active->get_chest_reward = duties->opened;
  active->pray_num = PrayersLeft(game);
  active->last_save_ = static_cast<std::int64_t>(game.Now());
  return active;
}

// Sends the family's funds and the player's duties together, so whoever changes either calls this
// afterwards.
void TellFunds(Game& game) {
  Raise::handleFamilyActiveData(game.Client(), DescribeFunds(game), DescribeDuties(game));
}

Verb activeData("familyActiveData", [](Game& game, Words&) {
  if (HomeOf(game)->id) TellFunds(game);
});

void TakeGiftsOfDay(Game& game, double cost) {
  // The share shrinks as the family grows. At level 4 with 12 mates it is 10 * 12 / 24 = 5, which
  // brings 2500 coins less the cost and 25 stones. At level 14 it is 0 and just the cost remains.
  // A cost above the gifts gives a negative amount, which lowers the stock down to 0 at most.
  constexpr int mates = 24, coins = 500, stones = 5, levels = 14;  // all give more to a young one
  auto home = HomeOf(game);
  double share = 1.0 * (levels - home->level) * home->mates.Count() / mates;
  Give(game, {ERewardType_FamilyCoin, 0, coins * share - cost});
  Give(game, {ERewardType_Stone, 0, stones * share});
}

List<Ref<FamilyNote>> GiftsOfToday(Game& game) {
  // Works on a copy, because the mates' gifts are made up anew at each call and must not pile up
  // in the player's own list.
  auto gifts = game.Of<FamilyDuties>()->gifts.Copy();
  for (const Ref<FamilyMate>& mate : HomeOf(game)->mates) {
    if (HasGiven(game, *mate, game.Today()))
      gifts.Add(NoteOf(TimeOfGift(game, *mate), PersonOf(mate->id)->name, KindOf(*mate)));
  }
  // The negative time puts the newest first, so the cut after it drops the oldest.
  SortBy(gifts, [](auto& gift) { return -gift->time; });
  while (gifts.Count() > mostGifts) gifts.RemoveAt(mostGifts);
  return gifts;
}
int GivenToday(Game& game, const FamilyMate& mate) {
  return HasGiven(game, mate, game.Today()) ? ContributionFor(game, KindOf(mate)) : 0;
}

bool IsDonation(int purchase) {
  return DonationOf(purchase) != nullptr;
}
Good PriceOfDonation(int purchase, int number) {
  // The purchase must be a donation, as the pointer isn't tested here; ask IsDonation first.
  const Donation& donation = *DonationOf(purchase);
  // The price grows with the number: the third gift of 5 diamonds costs 15. A number below 1 costs
  // as much as the first, one past the daily limit as much as the last.
  return {donation.cost, 0, 1.0 * donation.price * std::clamp(number, 1, Figure("DonationsOfDay"))};
}
