// Red packets of a week: a share of the diamonds that are spent each day is saved, and given on the last day.
#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "abi/RechargeRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/social/mail/Mail.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/recharge/RedPackets.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/recharge/RedPackets.inc"

using namespace GameClient;

namespace {

// Saves a share of the diamonds spent on each of the first days of the run, and lets the player
// open these savings, one packet per day saved, once the saving days are over. The noted deed
// Diamonds feeds the savings, StageOf decides whether saving or opening is allowed, and the
// commands report or pay. What stays unopened is added up by End and mailed.
Table<SRedPacketRebate> rebates("red-packet-rebates", {"id_"});

constexpr int savingDays = 6;  // on which something is saved

int DayOf(Game& game) {  // from 0 on
  return game.Today() - game.DayOf(RunOf(game, ActivityType_RedPacketRebate).begin);
}
// Whether the run is held is asked first, since the day means nothing outside it. Days 0 to 5
// collect, and from day 6 on packets can be opened.
Rebate::Stage StageOf(Game& game) {
  return !IsHeld(game, ActivityType_RedPacketRebate) ? Rebate::None
         : DayOf(game) < savingDays                  ? Rebate::Collecting
                                                     : Rebate::Opening;
}

int DiamondsOf(const PacketSavings& savings, int day) {
  constexpr double rounding = 0.001;
  // The cast cuts off fractions, so a sum that adding left at 29.9999999 would lose a whole
  // diamond. The small addition makes it 30, while 29.5 still gives 29.
  return static_cast<int>(savings.saved[day] + rounding);
}

// What wasn't opened in time comes by letter.
void End(Game& game, const PacketSavings& last) {
  int left = 0;
  // Goes by the length of the list rather than savingDays, as only SavingsOf fills it up. Each day
  // is cut to whole diamonds by itself, just as when it is opened.
  for (int day = 0; day < last.saved.Count(); ++day) {
    if (!last.opened.Contains(day)) left += DiamondsOf(last, day);
  }
  if (!left) return;
  SendMail(game, "運営", "紅包のお届け", "開け忘れた紅包の宝玉をお届けします。",
           {RewardOf({ERewardType_Money, 0, static_cast<double>(left)})});
}
const LogOf<PacketSavings> logs(ActivityType_RedPacketRebate, &End);
// Fills the list with zeros, so that the days 0 to 5 can be used as index at once. Reach the
// savings through here before indexing them.
Ref<PacketSavings> SavingsOf(Game& game) {
  auto savings = logs(game);
  while (savings->saved.Count() < savingDays) savings->saved.Add(0);
  return savings;
}

void Tell(Game& game) {
  auto savings = SavingsOf(game);
  std::vector<std::tuple<std::int64_t, std::uint8_t>> packets;
  for (int day = 0; day < savingDays; ++day)
    packets.emplace_back(DiamondsOf(*savings, day), savings->opened.Contains(day));
  auto stage = StageOf(game);
  // Uses the stage as a condition, which needs None to be the zero of its enum. Outside the run
  // the time left is 0.
  double left = stage ? RunOf(game, ActivityType_RedPacketRebate).end - game.Now() : 0;
  SendMessage(game, MessageCode::Rebates, static_cast<int>(stage), rebates.GetAll()[0]->id_, DayOf(game) + 1,
              static_cast<std::int64_t>(left), packets);
}
Verb getInfo("getRedPacketRebateInfo", [](Game& game, Words&) { Tell(game); });
During redPacketsStart(Moment::NewProgram, &Tell);

WhenNoted save(Deed::Diamonds, [](Game& game, int spent) {
  // Also guards the index below: while collecting, the day lies between 0 and 5.
  if (StageOf(game) != Rebate::Collecting) return;
  // Fractions are kept until paid. At a rebate of 0.1, spending 15 twice saves 3 in all, where
  // cutting each time would leave 2.
  SavingsOf(game)->saved[DayOf(game)] += spent * static_cast<double>(rebates.GetAll()[0]->rebate_);
});

Verb openPacket("drawRedPacketRebateReward", [](Game& game, Words& words) {
  int day = words.Int();
  auto savings = SavingsOf(game);
  // The first case that fits wins. The range of the day comes first because DiamondsOf uses it as
  // index, and an empty packet is refused without being marked as opened.
  auto error = day < 0 || day >= savingDays          ? Rebate::Failed
               : StageOf(game) == Rebate::None       ? Rebate::IsOver
               : StageOf(game) == Rebate::Collecting ? Rebate::TooEarly
               : savings->opened.Contains(day)       ? Rebate::IsOpened
               : !DiamondsOf(*savings, day)          ? Rebate::IsEmpty
                                                     : Rebate::Opened;
  // Opened must be the zero of its enum. The answer below goes out in either case and carries the
  // reason for a refusal.
  if (!error) {
    savings->opened.Add(day);
    Give(game, {ERewardType_Money, 0, static_cast<double>(DiamondsOf(*savings, day))});
  }
  SendMessage(game, MessageCode::RebateOpened, static_cast<int>(error), day);
});

}  // namespace

Address getRedPacketRebateData(int guid) {
  return rebates.At(guid);
}
