// What the GM console asks for: "gm addCard 1101 60 12 10". The words' case doesn't matter.
#include "clientdll/tools/GmCommands.h"

#include <functional>
#include <map>

#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Levels.h"
#include "clientdll/Rows.h"
#include "clientdll/Vip.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/pve/campaign/Campaign.h"
#include "clientdll/raise/Login.h"
#include "engine/base/Enlist.h"

using namespace GameClient;

namespace {

// Made at the first use, because GmCommand objects in several files enlist themselves while the
// program starts, and the order between files isn't fixed. The keys are in lower case.
auto& Commands() {
  static auto* commands = new std::map<std::string, GmCommand::Play>;
  return *commands;
}

// One function for each kind of reward that needs only an amount. The kind is a template argument
// so that the result fits the plain function pointer of GmCommand.
template <int kind>
void Add(Game& game, Words& words) {
  Give(game, {kind, 0, words.Number()});
}

// Level, rank and star; without them heroes stay as they came.
std::function<void(Hero&)> TrainingOf(Game& game, Words& words) {
  // The words are read here, once, and the returned function can then be used on any number of
  // heroes. It holds game by reference, so it must not outlive the command.
  if (words.AtEnd()) return [](Hero&) {};
  int level = words.Int(), rank = words.Int(), star = words.Int();
  return [=, &game](Hero& hero) {
    SetHeroLevel(game, hero, level);
    SetHeroRank(game, hero, rank);
    SetHeroStar(game, hero, star);
  };
}

// "addCard 1101 60 12 10"
void AddCard(Game& game, Words& words) {
  int sid = words.Int();
  // Checked before anything is given, so that an unknown card leaves the game unchanged.
  if (!heroes.Get(sid)) Refuse();
  auto train = TrainingOf(game, words);
  // A hero whom the player already has isn't given again, only trained. After this line HeroOf can
  // find the hero in either case.
  if (!FindHero(game, sid)) Give(game, {ERewardType_Card, sid, 1});
  train(*HeroOf(game, sid));
}

// "initCard 90 23 25"
void AddAllCards(Game& game, Words& words) {
  // Read before the loop: "initCard 90 23 25" brings every hero to level 90, rank 23 and star 25,
  // those included whom the player had before.
  auto train = TrainingOf(game, words);
  for (Ref<HeroRow> hero : heroes.GetAll()) {
    if (hero->card_sid_ >= leaderBegin) continue;  // not for players
    if (!FindHero(game, hero->card_sid_)) Give(game, {ERewardType_Card, hero->card_sid_, 1});
    train(*HeroOf(game, hero->card_sid_));
  }
}

// Takes the item's number and a count, which is 1 if left out.
void AddItem(Game& game, Words& words) {
  int sid = words.Int();
  if (!items.Get(sid)) Refuse();
  Give(game, {ERewardType_Item, sid, static_cast<double>(words.IntOr(1))});
}

void AddAllItems(Game& game, Words& words) {
  // Read once outside the loop, since each call of Number takes the next word.
  double count = words.Number();
  for (Ref<SItemData> item : items.GetAll()) Give(game, {ERewardType_Item, item->item_sid_, count});
}

// 1 stands for gold keys, any other number for silver ones; the amount follows.
void AddKey(Game& game, Words& words) {
  int kind = words.Int() == 1 ? ERewardType_GoldKey : ERewardType_SilverKey;
  Give(game, {kind, 0, words.Number()});
}

// "addFashion 7": the clothes with that number.
void AddFashion(Game& game, Words& words) {
  Give(game, {ERewardType_Fashion, words.Int(), 1});
}

// "settime 1 3": three days later. The units are 0 seconds, 1 days, 3 months, 5 hours.
void SetTime(Game& game, Words& words) {
  // "settime 1 3" adds 86400 * 3 = 259200 seconds to the present time. A month counts as 30 days,
  // and units that are not listed, such as 2 or 4, are refused.
  const std::map<int, double> units = {{0, 1}, {1, 86400}, {3, 30 * 86400}, {5, 3600}};
  auto unit = units.find(words.Int());
  if (unit == units.end()) Refuse();
  Raise::adjustTime(game.Client(), game.Now() + unit->second * words.Number() - secondsTo2000);
}

// The whole normal campaign is won.
void WinCampaign(Game& game, Words&) {
  // Looks for the stage with the highest field_id_ among scenes 1 to 199, whatever the order of
  // the table, and wins everything up to it. With no such stage nothing happens.
  Ref<StageRow> last;
  for (Ref<StageRow> stage : stages.GetAll()) {
    bool isNormal = stage->scene_data_id_ > 0 && stage->scene_data_id_ < 200;
    if (isNormal && (!last || stage->field_id_ > last->field_id_)) last = stage;
  }
  if (last) WinUpTo(game, last->scene_data_id_, last->scene_node_id_);
}

void ClearItems(Game& game, Words&) {
  for (Ref<SItemData> item : items.GetAll()) {
    // Charges exactly what the player holds, and skips items he has none of.
    if (int count = ItemCount(game, item->item_sid_)) {
      Charge(game, {{ECostType_Item, item->item_sid_, static_cast<double>(count)}});
    }
  }
}

// Nothing reads this array: constructing its elements enlists the commands. Capitals in the names
// are for the reader only, as the constructor lowers them.
const GmCommand commands[] = {
    {"addCoin", &Add<ERewardType_Coin>},
    {"addMoney", &Add<ERewardType_Money>},
    {"addCredit", &Add<ERewardType_Credit>},
    {"addRiskCoin", &Add<ERewardType_RiskCoin>},
    {"addSoul", &Add<ERewardType_Soul>},
    {"addPvpCoin", &Add<ERewardType_PvpCoin>},
    {"addPlayerPoint", &Add<ERewardType_PlayPoint>},
    {"addPlayerExp", &Add<ERewardType_PlayerExp>},
    {"addTreasureKey", &AddKey},
    {"addCard", &AddCard},
    {"initCard", &AddAllCards},
    {"addItem", &AddItem},
    {"addAllItems", &AddAllItems},
    {"addFashion", &AddFashion},
    {"dungeon_coin", &Add<ERewardType_DungeonCoin>},
    {"setVipLevel", [](Game& game, Words& words) { SetVipLevel(game, words.Int()); }},
    {"settime", &SetTime},
    {"tongguan", &WinCampaign},
    {"clearItemBags", &ClearItems},
    {"resetDialy", [](Game& game, Words&) { game.Do(Moment::NewDay); }},
};

// The first word picks the command, lowered just as the keys are, and the command itself reads the
// words that remain.
Verb gm("gm", [](Game& game, Words& words) {
  auto command = Commands().find(words.Word().Lower().String());
  if (command == Commands().end()) Refuse("没有这个GM命令");
  command->second(game, words);
});

Verb addAppearanceTicket("addAppearanceTicket", &Add<ERewardType_AppearanceCoin>);

}  // namespace

// Lowering the name here is what lets gm find it however it is typed.
GmCommand::GmCommand(const char* name, Play play) {
  Enlist(Commands(), "GM command", Text(name).Lower().String(), play);
}
