// What the wars for towns give: merit for duels, and what a town yields to those who hold it.
#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/family/citywar/CityWar.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/People.h"

using namespace GameClient;

namespace {

Table<TownRewardRow> townRewards("war-town-rewards", {"id"}, {RecordsIn<PlayerReward>("rewards")});

Rewards RewardsOf(Game& game, const CityCsvData& town) {
  auto rewards = Rewards::New();
  // An id of 0 stands for no reward, and only the leader gets the extra one. Any other id must be
  // in the table, as its row is used unchecked.
  for (int id : {town.RewardId, HomeOf(game)->post == Leader ? town.ExtraRewardId : 0}) {
    if (id) rewards.AddRange(CopyUntilNull<PlayerReward>(townRewards.Get(id)->rewards));
  }
  return rewards;
}

bool HoldsTown(Game& game, const CityWar& war) {
  return war.towns.FindIndex([&](const auto& town) { return IsOwn(game, town->holder); }) >= 0;
}

// --- After the battles, when their reports have shown all of them.

int MeritOfPlayer(Game& game, const CityWar& war) {
  std::int64_t own = game.Player()->playerID_;
  int merit = 0;
  for (const Ref<WarTown>& town : war.towns) {
    for (const Ref<TownBattle>& battle : town->battles) {
      for (const Ref<TownDuel>& duel : battle->duels) {
        bool attacked = duel->attacker == own;
        // isWon speaks for the attacker, so it equals attacked exactly when the player won, on
        // either side. All his duels count: one won in attack and one lost in defence make 80 + 40
        // = 120.
        if (attacked || duel->defender == own) merit += MeritFor(duel->isWon == attacked);
      }
    }
  }
  return merit;
}

// Nobody has to be there: a letter tells what became of the towns for which the player's family fought. From
// the greater war it brings what these give; in the other one the members fetch that.
void WriteResult(Game& game, const CityWar& war, War kind, int merit) {
  Text result = "";
  auto rewards = Rewards::New();
  for (const Ref<WarTown>& town : war.towns) {
    Ref<CityCsvData> row = TownRow(kind, town->id);
    // The outcome is read from the holder and not from the battles, so the new holders must be set
    // before this runs.
    bool isHeld = IsOwn(game, town->holder);
    bool takesPart = game.Player()->player_level_ >= row->PlayerLevel;
    // This comes before the check whether the family fought, so a town that nobody attacked yields
    // its rewards too, though the letter has no line for it.
    if (kind == War::Great && isHeld && takesPart) rewards.AddRange(RewardsOf(game, *row));
    // The side is a pointer to a member, so one search serves for both the defender and the
    // attacker of a battle.
    auto fought = [&](std::int64_t TownBattle::*side) {
      return town->battles.FindIndex([&](const auto& battle) { return IsOwn(game, (*battle).*side); }) >= 0;
    };
    bool defended = fought(&TownBattle::defender);
    if (!defended && !fought(&TownBattle::attacker)) continue;
    // Being held now goes before everything else. Otherwise a town the family defended counts as
    // lost, even if it also attacked there, and one it only attacked as not taken.
    result = Str(result, "\n", row->CityName,
                 isHeld     ? "：私たちの城です！"
                 : defended ? "：敵の手に落ちました。"
                            : "：落とせませんでした。");
  }
  // Merit needs no check here: whoever earned some fought for a town, which has already put a line
  // into the result.
  if (result.IsEmpty() && !rewards.Count()) return;
  const char* earned = kind == War::City ? "功績" : "大功績";
  if (merit) result = Str(result, "\nあなたは一騎打ちで", earned, "を", merit, "得ました。");
  bool canFetch = kind == War::City && HoldsTown(game, war);
  if (canFetch) result = Str(result, "\n私たちの城の特産は、軍団大戦の地図で城ごとに受け取れます。");
  if (rewards.Count()) result = Str(result, "\n私たちの城の特産をお届けします。");
  Text name = kind == War::City ? "軍団大戦" : "天下大戦";
  SendMail(game, HomeOf(game)->name, Str(name, "の結果"), Str(name, "が終わりました。", result),
           Gathered(rewards));
}

// --- What a town gives to those who hold it, once after each war and until the next battles.

bool CanFetch(const CityWar& war) {
  return war.stage != Gathering && war.stage != Fighting;
}

Ref<PFamRewardInfo> RewardIn(Game& game, const WarTown& town) {
  Ref<CityCsvData> row = TownRow(War::City, town.id);
  auto info = New<PFamRewardInfo>();
  info->cityid = town.id;
  // For a town of others reward is left unset, which getReward takes as nothing to fetch.
  if (!IsOwn(game, town.holder)) return info;
  info->reward = row->RewardId;
  info->extra = HomeOf(game)->post == Leader ? row->ExtraRewardId : 0;
  info->got = town.isRewarded;
  return info;
}

Verb rewardInfo("famwarRewardInfo", [](Game& game, Words& words) {
  Ref<WarTown> town = TownOf(game, War::City, words.Int());
  SendJson(game, War::City, EMacroJsonId::PSC_FamWar_RewardInfo_Resp, RewardIn(game, *town));
});

Verb getReward("famwarGetReward", [](Game& game, Words& words) {
  auto war = WarOf(game, War::City);
  Ref<WarTown> town = TownOf(game, War::City, words.Int());
  auto reward = RewardIn(game, *town);
  // What can't be fetched is answered as if it had been fetched already: got is 1 for a town
  // without a reward or held by others, and while the war gathers or fights.
  if (!reward->reward || !CanFetch(*war)) reward->got = 1;
  if (!reward->got) {
    town->isRewarded = true;
    Give(game, RewardsOf(game, *TownRow(War::City, town->id)));
  }
  // got isn't changed after giving, so the client reads 0 when it has just received the reward and
  // 1 when there was none to receive.
  SendJson(game, War::City, EMacroJsonId::PSC_FamWar_GetReward_Resp, reward);
});

// --- Merit, earned in the war. The client asks for it without saying which of its games it means.

int& MeritShown(War war) {
  // The client's functions for merit get no Game, so they read this copy. showMerit fills it on
  // arrival and ChangeMerit renews it with each change; a change of merit elsewhere would not be
  // shown. The wars index the array and so must be 0 and 1.
  static std::array<int, 2> merits;
  return merits[static_cast<std::size_t>(war)];
}

template <War war>
double MeritOwned(Game& game, int) {
  return Kept(game, war)->merit;
}
template <War war>
void ChangeMerit(Game& game, int, double by) {
  auto kept = Kept(game, war);
  // What was earned never falls when merit is spent. With merit 100 and earned 0, spending 30
  // makes earned 100 and merit 70; gaining 80 then makes 180 and 150. It has to be worked out
  // before merit changes in the next line.
  kept->earned = std::max(kept->earned, kept->merit) + std::max(static_cast<int>(by), 0);
  MeritShown(war) = kept->merit += static_cast<int>(by);
}
Kind merit(ERewardType_MeritPoint, ECostType_Merit, &MeritOwned<War::City>, &ChangeMerit<War::City>);
Kind greatMerit(ERewardType_CrossMeritPoint, ECostType_CrossMerit, &MeritOwned<War::Great>,
                &ChangeMerit<War::Great>);

During showMerit(Moment::Arrival, [](Game& game) {
  for (War war : {War::City, War::Great}) MeritShown(war) = Kept(game, war)->merit;
});

// Fills the slots up to the first null or the end of the row's list and returns how many were set.
// An unknown id gives 0 and writes nothing. The row's list must not be longer than the ten slots.
int FillRewards(int id, Slots<Address, 10> rewards) {
  Ref<TownRewardRow> row = townRewards.Get(id);
  int count = 0;
  for (; row && count < std::ssize(row->rewards) && row->rewards[count]; ++count)
    rewards[count] = row->rewards[count];
  return count;
}

}  // namespace

void Reward(Game& game, const CityWar& war, War kind) {
  // Counted once and handed on, so that the letter names the very merit that was given.
  int merit = MeritOfPlayer(game, war);
  int type = kind == War::City ? ERewardType_MeritPoint : ERewardType_CrossMeritPoint;
  if (merit) Give(game, Good{type, 0, static_cast<double>(merit)});
  WriteResult(game, war, kind, merit);
}

void SendUnfetched(Game& game, const CityWar& war) {
  auto forgotten = Rewards::New();
  for (const Ref<WarTown>& town : war.towns) {
    Ref<CityCsvData> row = TownRow(War::City, town->id);
    bool mayFetch = IsOwn(game, town->holder) && game.Player()->player_level_ >= row->PlayerLevel;
    // The exchange tests and marks in one step, so no town is paid twice. It stands behind
    // mayFetch, so that a town the player may not fetch from stays unmarked.
    if (mayFetch && !std::exchange(town->isRewarded, true)) forgotten.AddRange(RewardsOf(game, *row));
  }
  SendForgotten(game, "軍団大戦", forgotten);
}

// Who is too young for the war hears nothing of it yet.
void LeaveTowns(Game& game) {
  if (game.Player()->player_level_ < getGlobalVar("GV_FamWar_Auth")) return;
  auto war = WarOf(game, War::City);
  if (!CanFetch(*war)) return;
  SendUnfetched(game, *war);
  // SendUnfetched marks only the towns it pays for. The others are marked here, so that nothing
  // can be fetched from any town until the marks are cleared.
  for (const Ref<WarTown>& town : war->towns) town->isRewarded = true;
}

int MeritFor(bool won) {
  return won ? 80 : 40;
}

// Others earn theirs by and by, once they are old enough.
int MeritEarnedBy(Game& game, std::int64_t player) {
  auto war = WarOf(game, War::City);
  Ref<Person> person = PersonOf(player);
  // No Person means the player. The larger of the two counts, as earned may lag behind merit until
  // ChangeMerit first brings it up.
  if (!person) return std::max(war->earned, war->merit);
  if (LevelOf(game, *person) < getGlobalVar("GV_FamWar_Auth")) return 0;
  // Nothing is stored: the id gives a fixed start from 0 to 399, and each war adds 40. Id 1001
  // starts at 37037 % 400 = 237 and has 357 when the war's number is 3.
  return static_cast<int>(player * 37 % 400) + 40 * war->number;
}

int getMeritPoint() {
  return MeritShown(War::City);
}
int getCrossMeritPoint() {
  return MeritShown(War::Great);
}
int getFamWarCityReward(int rewardid, Slots<Address, 10> rewards) {
  return FillRewards(rewardid, rewards);
}
int getFamCrossWarCityReward(int rewardid, Slots<Address, 10> rewards) {
  return FillRewards(rewardid, rewards);
}
