// Debates: the client plays them, and tells who won and how much the player could still bear. Here they are
// counted, new hands are sold, and who has debated is paid.
#include "abi/ActivityEnums.h"
#include "abi/DuelResults.h"
#include "abi/FamilyEnums.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Message.h"
#include "clientdll/Rows.h"
#include "clientdll/family/buildings/Buildings.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Items.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pvp/debates/Debates.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pvp/debates/Debates.inc"

using namespace GameClient;

namespace {

// Answers the commands of the debate screen: it tells the terms, sells a hand of cards and pays
// for the result that the client reports. The commands share the day's count on the player record,
// which settling raises and a new day sets back to 0. The hit points told to the client come from
// the Debates record, which debatehp sets.
constexpr int debatesOfDay = 3, playersHp = 100, hands = 1;
constexpr double priceOfHand = 10;

using Rewards = List<Ref<PlayerReward>>;

// A stored 0 counts as nothing set, so 100 is sent instead.
Verb info("getLectureSysInfo", [](Game& game, Words&) {
  int hp = game.Of<Debates>()->hp;
  Raise::handleSendLectureSysInfo(game.Client(), hp ? hp : playersHp, debatesOfDay, hands,
                                  static_cast<int>(priceOfHand));
});

Verb deal("lectureDealCards", [](Game& game, Words&) {
  bool canPay = CanPay(game, {{ECostType_Money, 0, priceOfHand}});
  if (canPay) Charge(game, {{ECostType_Money, 0, priceOfHand}});
  SendMessage(game, MessageCode::DebateHand, hands, static_cast<int>(priceOfHand),
              canPay ? DebateHand::Dealt : DebateHand::TooPoor);
});

constexpr int starSteel = 30601, dragonJade = 30602;
ItemSource source([](ItemSource::Systems& systemsOf) {
  for (int item : {starSteel, dragonJade}) systemsOf[item].insert(ELimitSystemType_LectureField);
});

// "settleFightResult 1 0.42". Who won without much trouble has something on top.
Verb settle("settleFightResult", [](Game& game, Words& words) {
  constexpr double easily = 0.5;
  bool isWin = words.Int() == ELectureResult_Win;
  double hpPercent = words.Number();
  auto player = game.Player();
  // Checked before the count goes up, so a fourth result in a day is neither counted nor paid.
  if (player->play_lecture_times_ >= debatesOfDay) Refuse();
  ++player->play_lecture_times_;
  auto normal = Rewards::New(), extra = Rewards::New();
  normal.Add(RewardOf({ERewardType_Coin, 0, isWin ? 20000.0 : 6000.0}));
  if (isWin) normal.Add(RewardOf({ERewardType_Item, starSteel, 1}));
  // A win at 0.42 stays below 0.5 and brings the normal rewards alone; from 0.5 on, 10,000 coins
  // are added.
  if (isWin && hpPercent >= easily) extra.Add(RewardOf({ERewardType_Coin, 0, 10000}));
  // The count was raised above, so 1 means the first debate of the day. A win in the second brings
  // no jade, even if the first was lost.
  if (isWin && player->play_lecture_times_ == 1) extra.Add(RewardOf({ERewardType_Item, dragonJade, 1}));
  // The extra rewards don't go through WithGain and are paid as listed.
  normal = WithGain(game, enum_family_build_swear, normal);
  Give(game, normal);
  Give(game, extra);
  game.Tell();
  Raise::handleSettleFightResult(game.Client(), normal, normal.Count(), extra, extra.Count());
});

// Sets a scene: what the player can bear.
Verb hp("debatehp", [](Game& game, Words& words) { game.Of<Debates>()->hp = words.Int(); });

During newDay(Moment::NewDay, [](Game& game) { game.Player()->play_lecture_times_ = 0; });

}  // namespace
