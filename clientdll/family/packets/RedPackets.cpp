// Red packets: amounts that are shared out among a family. The family has one of each kind a day, of which
// everybody may take once; the others come from members, and whoever is first has them.
#include "abi/FamilyEnums.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/family/buildings/Buildings.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/social/chat/Chat.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/family/packets/RedPackets.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/family/packets/RedPackets.inc"

using namespace GameClient;

namespace {

// Held against sent and taken in RedPackets, which Today sets back to zero when the day changes.
// What the family itself gives is counted apart from these, in ofFamily.
constexpr int mostSent = 1, mostTaken = 3;            // a day
constexpr int mostOfMembers = 10;                     // that can be seen
constexpr int worthOfShare = 10;                      // in diamonds
constexpr double untilShare = 30, untilPacket = 240;  // seconds, while the player is here

// What the family itself gives.
struct FamilyPacket {
  // The build is the building whose opening level decides whether the kind is open, and whose gain
  // multiplies the total. The total here is thus the amount before that gain.
  int kind, build, type, id, total, shares;
};
// IsOpen reads this table at kind - 1, so the rows have to stand in the order of their kinds,
// beginning with 1. The array ofFamily is indexed in the same way.
constexpr FamilyPacket familyPackets[] = {
    {E_FamilyRedpacketType_coin, enum_family_build_goldpacket, ERewardType_Coin, 0, 300000, 30},
    {E_FamilyRedpacketType_dialmond, enum_family_build_dndpacket, ERewardType_Money, 0, 150, 30},
    {E_FamilyRedpacketType_artifact, enum_family_build_artifactpacket, ERewardType_Item, 30601, 45, 30}};

Table<PacketRow> forSale("red-packets", {"guid"}, {RecordsIn<PlayerReward>("thanks")});

struct PacketTimes : Shared {
  // Both count down in shareOut and are set again from the constants of the same names. The
  // leading colons are needed, since the plain name would mean the member itself.
  double untilShare = ::untilShare, untilPacket = ::untilPacket;
  std::pair<std::int64_t, int> family;  // and its level, of which the client knows
};

// The kind has to be one of the table's, as nothing checks it before it becomes an index. Without
// a family the answer is no, whatever the level.
bool IsOpen(Game& game, int kind) {
  auto home = HomeOf(game);
  return home->id && home->level >= OpeningLevelOf(familyPackets[kind - 1].build);
}

int Left(const RedPacket& packet) {
  return packet.shares - packet.taken.Count();
}
// Worked out anew from the shares taken, so there is no second figure that Take would have to keep
// in step.
int AmountLeft(const RedPacket& packet) {
  int left = packet.total;
  for (const Ref<PacketShare>& share : packet.taken) left -= share->amount;
  return left;
}
// Zero means that the player has taken nothing of it. Callers use it as a yes or no, which works
// because a share is at least 1 as long as the total is no smaller than the number of shares.
int AmountOf(const RedPacket& packet, std::int64_t player) {
  auto share = packet.taken.Find([=](const Ref<PacketShare>& one) { return one->player == player; });
  return share ? share->amount : 0;
}

// --- Sharing out.

PacketDeeds& DeedsOf(Game& game, std::int64_t player) {
  auto all = game.Of<RedPackets>()->deeds;
  auto deeds = all.Find([=](const Ref<PacketDeeds>& one) { return one->player == player; });
  // Whoever is asked about for the first time gets an entry with nothing in it, so that callers
  // can add to it at once. TellRanks leaves such entries out of its list.
  if (!deeds) {
    deeds = New<PacketDeeds>();
    deeds->player = player;
    all.Add(deeds);
  }
  return *deeds;
}

// Up to twice the average of what is left, and something for everybody.
int Take(Game& game, RedPacket& packet, std::int64_t player) {
  // At least one share has to be left. With none, others would be -1 and the next line would
  // divide by zero, so the callers look at Left first or pass a packet just made.
  int left = AmountLeft(packet), others = Left(packet) - 1;
  // With 150 for 30 shares the first may get min(300 / 30, 150 - 29) = 10. The second bound
  // matters when little is left: with 30 for 30 shares twice the average is 2, but 30 - 29 = 1
  // keeps one for everybody after.
  int most = std::min(2 * left / (others + 1), left - others);
  auto share = New<PacketShare>();
  share->player = player;
  // The last one gets the whole rest, so that the shares add up to the total exactly.
  share->amount = others ? RandomInt(1, most + 1) : left;
  packet.taken.Add(share);
  // Packets of the family have no sender and do not count for the rankings.
  if (packet.sender) {
    auto& deeds = DeedsOf(game, player);
    ++deeds.taken;
    // An average share is worth 10, whatever the packet holds: 8 out of 150 for 30 shares gives 10
    // * 30 * 8 / 150 = 16. Dividing last keeps the precision, and the smallest share still counts
    // as 1.
    deeds.worthTaken += std::max(worthOfShare * packet.shares * share->amount / packet.total, 1);
  }
  return share->amount;
}

// Neither takes the price nor counts against the day's limit; BuyAndSend does both for the player,
// while other members send for nothing. It works on the lists as they are, so Today has to have
// run before.
RedPacket& Send(Game& game, const PacketRow& row, std::int64_t sender) {
  auto today = game.Of<RedPackets>();
  auto packet = New<RedPacket>();
  // Today does not set lastId back when it clears the packets. An id that the client still holds
  // from before therefore finds nothing, instead of a newer packet.
  packet->id = ++today->lastId;
  packet->sender = sender;
  packet->kind = row.kind;
  packet->type = row.type;
  packet->good = row.id;
  packet->total = row.total;
  packet->shares = row.shares;
  today->packets.Add(packet);
  auto& deeds = DeedsOf(game, sender);
  ++deeds.given;
  deeds.worthGiven += row.price;
  return *packet;
}

// A sender of 0 marks a packet of the family, so this and OfFamily divide the same list between
// them.
List<Ref<RedPacket>> OfMembers(Game& game) {
  return game.Of<RedPackets>()->packets.FindAll(
      [](const Ref<RedPacket>& packet) { return packet->sender != 0; });
}
// Null when the family has no packet of that kind yet, which Today takes as the sign to make one.
Ref<RedPacket> OfFamily(Game& game, int kind) {
  return game.Of<RedPackets>()->packets.Find(
      [=](const Ref<RedPacket>& packet) { return !packet->sender && packet->kind == kind; });
}

// A member who is here takes a share of one that has some for others, too.
void TakeByMember(Game& game, RedPacket& packet) {
  // Zero hours away means here now. Who already has a share is left out, so nobody gets a second
  // one from the same packet.
  auto able = HomeOf(game)->mates.FindAll([&](const Ref<FamilyMate>& mate) {
    return !AmountOf(packet, mate->id) && !HoursAway(game, *PersonOf(mate->id));
  });
  // With more than one share left before, at least one remains after, so the members who come by
  // this way cannot empty a packet before the player has looked at it.
  if (able.Count() && Left(packet) > 1) Take(game, packet, AnyOf(able)->id);
}

// One who is here, or was in the last hours, and has sent none today.
void SendByMember(Game& game, double hours = 0) {
  auto packets = OfMembers(game);
  auto able = MatesOf(game).FindAll([&](const Ref<Person>& person) {
    // With hours at 0 this asks for members who are here now. Today passes the hours since
    // midnight instead, which lets in whoever was here at some time today.
    return HoursAway(game, *person) <= hours &&
           !packets.Find([&](const Ref<RedPacket>& packet) { return packet->sender == person->id; });
  });
  // The player's own packet counts towards the ten as well, though BuyAndSend is not held back by
  // them.
  if (!able.Count() || packets.Count() >= mostOfMembers) return;
  Ref<Person> sender = AnyOf(able);
  // The sender is chosen before the rows. If his VIP level allows none of the open kinds, nothing
  // is sent this time and nobody else is tried.
  auto rows = forSale.GetAll().FindAll(
      [&](const Ref<PacketRow>& row) { return IsOpen(game, row->kind) && sender->vip >= row->vip; });
  if (rows.Count()) Send(game, *AnyOf(rows), sender->id);
}

// The packets of today in the player's family; of others nothing is left.
Ref<RedPackets> Today(Game& game) {
  constexpr int sentEarlier = 3, sharesGone = 4;
  constexpr double secondsOfHour = 3600;
  // Whatever reads or changes the packets for the client calls this function first, since it alone
  // notices that the day or the family is another one. Calling it again on the same day changes
  // nothing, except that a kind which has opened meanwhile gets its packet.
  auto today = game.Of<RedPackets>();
  auto home = HomeOf(game);
  // The exchange stores the new value and gives back the old one. Day and family are compared in
  // two statements, so that both are stored even when the first has already changed.
  bool isOther = std::exchange(today->family, home->id) != home->id;
  bool isNewDay = std::exchange(today->day, game.Today()) != game.Today();
  // The figures for the rankings go on from day to day and end with the family.
  if (isOther) today->deeds.Clear();
  // What the player has sent and taken is forgotten with the day alone. Going to another family on
  // the same day therefore brings no new chances.
  if (isNewDay) {
    today->sent = today->taken = 0;
    today->ofFamily.fill(0);
  }
  if (isOther || isNewDay) {
    today->packets.Clear();
    // At half past nine this is 9.5, and members who were last here up to nine and a half hours
    // ago may have sent something.
    double hoursOfToday = (game.Now() - MidnightOf(game, game.Today())) / secondsOfHour;
    // These are three tries, not three packets: a try without a fitting member or row brings
    // nothing.
    for (int i = 0; i < sentEarlier; ++i) SendByMember(game, hoursOfToday);
  }
  for (const FamilyPacket& given : familyPackets) {
    // Runs at each call, so a building that reaches its opening level during the day has its
    // packet at the next question.
    if (!IsOpen(game, given.kind) || OfFamily(game, given.kind)) continue;
    auto packet = New<RedPacket>();
    packet->kind = given.kind;
    packet->type = given.type;
    packet->good = given.id;
    packet->total = static_cast<int>(given.total * GainOf(game, given.build));
    packet->shares = given.shares;
    today->packets.Add(packet);
    // Members take up to four shares at once, so that the packet does not look untouched. With
    // fewer members here there are fewer shares gone.
    for (int i = 0; i < sharesGone; ++i) TakeByMember(game, *packet);
  }
  return today;
}

// --- What the client hears.

Text NameOf(Game& game, std::int64_t player) {
  // An id that PersonOf does not know is taken for the player's own, who is not among the persons.
  Ref<Person> person = PersonOf(player);
  return person ? person->name : game.Player()->playerName_;
}

Text LuckiestOf(Game& game, const RedPacket& packet) {
  Ref<PacketShare> best;
  // Between equal shares the earlier one stays, as a later one has to be larger. While shares are
  // left this is the luckiest so far, and with none taken the name is empty.
  for (const Ref<PacketShare>& share : packet.taken) {
    if (!best || share->amount > best->amount) best = share;
  }
  return best ? NameOf(game, best->player) : Text("");
}

// What follows the flag that it is open.
auto Describe(Game& game, const RedPacket& packet) {
  // Also true when today's packet of this kind was taken in an earlier family: this one then shows
  // as taken, though the player has no share in it. The kind is used as an index, so it has to be
  // set even in a blank packet.
  bool isOver = !packet.sender && game.Of<RedPackets>()->ofFamily[packet.kind - 1];
  std::uint8_t isTaken = isOver || AmountOf(packet, game.Player()->playerID_) > 0;
  return std::tuple{packet.kind,  packet.total, packet.shares,
                    packet.type,  packet.good,  AmountLeft(packet),
                    Left(packet), isTaken,      LuckiestOf(game, packet)};
}

void TellFamilyPackets(Game& game) {
  Today(game);
  // The call inside decltype is not carried out; it merely names the type of the tuple, so that
  // the vector follows when Describe changes.
  std::vector<std::tuple<std::uint8_t, decltype(Describe(game, RedPacket()))>> all;
  for (const FamilyPacket& given : familyPackets) {
    Ref<RedPacket> packet = OfFamily(game, given.kind);
    std::uint8_t isOpen = packet != nullptr;
    // A kind that is not open is still told, with its kind, type and good but no amounts, so the
    // client gets one entry for each row of the table in the same order.
    if (!packet) {
      packet = New<RedPacket>();
      packet->kind = given.kind;
      packet->type = given.type;
      packet->good = given.id;
    }
    all.push_back({isOpen, Describe(game, *packet)});
  }
  SendMessage(game, MessageCode::RedPackets, E_FamilyRedpacketUIRequest_sys,
              E_FamilyRedpacketDataErrCode_None, all);
}

void TellForSale(Game& game) {
  using Reward = std::tuple<std::uint8_t, int, float>;
  std::vector<std::tuple<int, int, int, int, int, int, int, int, int, int, Text, std::vector<Reward>>> rows;
  std::vector<std::tuple<int, int, int, std::uint8_t>> kinds;
  // Rows that the player cannot buy are sent too. The flag beside each kind below tells the client
  // what is open, and Obstacle tests it again when something is bought.
  for (const Ref<PacketRow>& row : forSale.GetAll()) {
    std::vector<Reward> thanks;
    for (const auto& reward : CopyUntilNull<PlayerReward>(row->thanks))
      thanks.push_back({reward->reward_type_, reward->reward_id_, reward->reward_count_});
    rows.push_back({row->guid, row->kind, row->size, ECostType_Money, row->price, row->type, row->id,
                    row->total, row->shares, row->vip, row->name, thanks});
  }
  for (const FamilyPacket& given : familyPackets)
    kinds.push_back({given.kind, given.type, given.id, IsOpen(game, given.kind)});
  SendMessage(game, MessageCode::RedPackets, E_FamilyRedpacketUIRequest_send,
              E_FamilyRedpacketDataErrCode_None, rows, kinds);
}

// The last value is what the player has taken of it, 0 if nothing yet.
auto DescribeOfMember(Game& game, const RedPacket& packet) {
  return std::tuple{packet.id,
                    packet.sender,
                    NameOf(game, packet.sender),
                    packet.shares,
                    Left(packet),
                    packet.type,
                    packet.good,
                    AmountOf(packet, game.Player()->playerID_)};
}

void TellMemberPackets(Game& game) {
  Today(game);
  std::vector<decltype(DescribeOfMember(game, RedPacket()))> all;
  for (const Ref<RedPacket>& packet : OfMembers(game)) all.push_back(DescribeOfMember(game, *packet));
  // Send adds new packets at the end, so turning the list round puts the latest first.
  std::reverse(all.begin(), all.end());
  SendMessage(game, MessageCode::RedPackets, E_FamilyRedpacketUIRequest_get,
              E_FamilyRedpacketDataErrCode_None, all);
}

// --- Rankings.

// Somebody's figures and looks.
auto LooksOf(Game& game, std::int64_t id) {
  Profile one = ProfileOf(game, id);
  const Attire& attire = one.attire;
  return std::tuple{one.name,
                    one.level,
                    static_cast<std::uint8_t>(one.vip),
                    one.power,
                    static_cast<std::uint8_t>(one.profession),
                    one.head,
                    attire.hairPlan,
                    attire.hairColor,
                    attire.bodyPlan,
                    attire.bodyColor,
                    attire.clothes,
                    attire.wings};
}

// The two pointers to members choose the board: given with worthGiven, or taken with worthTaken.
// The first decides who is listed and the second in which order.
void TellRanks(Game& game, E_FamilyRedpacketUIRequest board, int PacketDeeds::*times,
               int PacketDeeds::*worth) {
  Today(game);
  std::vector<Ref<PacketDeeds>> ranked;
  for (const Ref<PacketDeeds>& deeds : game.Of<RedPackets>()->deeds) {
    if ((*deeds).*times) ranked.push_back(deeds);
  }
  // A stable sort leaves members of equal worth in the order in which they first got an entry, so
  // places do not jump between two questions.
  std::stable_sort(ranked.begin(), ranked.end(),
                   [=](const auto& a, const auto& b) { return (*a).*worth > (*b).*worth; });
  std::vector<std::tuple<std::int64_t, int, int, decltype(LooksOf(game, 0))>> rows;
  int ownPlace = -1;
  std::int64_t own = game.Player()->playerID_;
  for (const Ref<PacketDeeds>& deeds : ranked) {
    // The size before the row is added is the row's own place, counted from 0. It stays -1 for a
    // player who is not listed.
    if (deeds->player == own) ownPlace = static_cast<int>(rows.size());
    rows.push_back({deeds->player, (*deeds).*times, (*deeds).*worth, LooksOf(game, deeds->player)});
  }
  SendMessage(game, MessageCode::RedPackets, board, E_FamilyRedpacketDataErrCode_None, ownPlace,
              DeedsOf(game, own).*times, DeedsOf(game, own).*worth, rows);
}

// Who took how much of it; of a packet of the family with its kind.
void TellShares(Game& game, const RedPacket& packet) {
  std::vector<Ref<PacketShare>> ranked;
  // Sorts a list of its own, since the packet keeps its shares in the order in which they were
  // taken, on which LuckiestOf relies for equal amounts.
  for (const Ref<PacketShare>& share : packet.taken) ranked.push_back(share);
  std::stable_sort(ranked.begin(), ranked.end(),
                   [](const auto& a, const auto& b) { return a->amount > b->amount; });
  std::vector<std::tuple<std::int64_t, int, decltype(LooksOf(game, 0))>> rows;
  int ownPlace = -1;
  std::int64_t own = game.Player()->playerID_;
  for (const Ref<PacketShare>& share : ranked) {
    if (share->player == own) ownPlace = static_cast<int>(rows.size());
    rows.push_back({share->player, share->amount, LooksOf(game, share->player)});
  }
  int amount = AmountOf(packet, own);
  packet.sender ? SendMessage(game, MessageCode::MemberPacketShares, E_FamilyRedpacketDataErrCode_None,
                              ownPlace, amount, rows)
                : SendMessage(game, MessageCode::FamilyPacketShares, E_FamilyRedpacketDataErrCode_None,
                              packet.kind, ownPlace, amount, rows);
}

// Asked by the client itself whenever the family changes, while the player touches something else.
Verb packetData(
    "familyRedpacketData",
    [](Game& game, Words& words) {
      int about = words.Int();
      auto today = Today(game);
      // Without a family the client still gets an answer, under the same number that it asked
      // about.
      if (!HomeOf(game)->id)
        return SendMessage(game, MessageCode::RedPackets, about, E_FamilyRedpacketDataErrCode_NoFamily);
      switch (about) {
        case E_FamilyRedpacketUIRequest_sys:
          return TellFamilyPackets(game);
        case E_FamilyRedpacketUIRequest_send:
          return TellForSale(game);
        case E_FamilyRedpacketUIRequest_get:
          return TellMemberPackets(game);
        case E_FamilyRedpacketUIRequest_personDailySend:
          return SendMessage(game, MessageCode::RedPackets, about, E_FamilyRedpacketDataErrCode_None,
                             mostSent, today->sent);
        case E_FamilyRedpacketUIRequest_personDailyGet:
          return SendMessage(game, MessageCode::RedPackets, about, E_FamilyRedpacketDataErrCode_None,
                             mostTaken, today->taken);
        case E_FamilyRedpacketUIRequest_viewSendRank:
          return TellRanks(game, E_FamilyRedpacketUIRequest_viewSendRank, &PacketDeeds::given,
                           &PacketDeeds::worthGiven);
        case E_FamilyRedpacketUIRequest_viewGetRank:
          return TellRanks(game, E_FamilyRedpacketUIRequest_viewGetRank, &PacketDeeds::taken,
                           &PacketDeeds::worthTaken);
        default:
          Refuse();
      }
    },
    false);

// --- What the player does. Who can take nothing any more sees who has it.

void TakeOfFamily(Game& game, int kind) {
  auto today = Today(game);
  Ref<RedPacket> packet = OfFamily(game, kind);
  std::int64_t own = game.Player()->playerID_;
  // The kind comes from the client. Past this test it belongs to a packet that Today has made from
  // the table, so kind - 1 fits into ofFamily.
  if (!packet)
    return SendMessage(game, MessageCode::FamilyPacketOpened, E_FamilyRedpacketDataErrCode_DataExpired);
  if (AmountOf(*packet, own) || !Left(*packet)) return TellShares(game, *packet);
  int& hasTaken = today->ofFamily[kind - 1];
  // No share in this packet and yet taken today: that was in another family, before the player
  // came to this one.
  if (hasTaken)
    return SendMessage(game, MessageCode::FamilyPacketOpened, E_FamilyRedpacketDataErrCode_GetCnt);
  hasTaken = true;
  int amount = Take(game, *packet, own);
  Give(game, {packet->type, packet->good, static_cast<double>(amount)});
  SendMessage(game, MessageCode::FamilyPacketOpened, E_FamilyRedpacketDataErrCode_None, packet->type,
              packet->good, amount, Describe(game, *packet));
}

void TakeOfMember(Game& game, int id) {
  auto today = Today(game);
  auto packet =
      OfMembers(game).Find([=](const Ref<RedPacket>& one) { return static_cast<int>(one->id) == id; });
  std::int64_t own = game.Player()->playerID_;
  if (!packet)
    return SendMessage(game, MessageCode::MemberPacketOpened, E_FamilyRedpacketDataErrCode_DataExpired);
  // Stands before the test of the daily limit, so that somebody who has used up his three can
  // still see the shares of a packet that he took from or that is empty. The player's own packet
  // is not excluded from taking.
  if (AmountOf(*packet, own) || !Left(*packet)) return TellShares(game, *packet);
  if (today->taken >= mostTaken)
    return SendMessage(game, MessageCode::MemberPacketOpened, E_FamilyRedpacketDataErrCode_GetCnt);
  int amount = Take(game, *packet, own);
  // Counted before the message goes out, which tells the new number.
  ++today->taken;
  Give(game, {packet->type, packet->good, static_cast<double>(amount)});
  SendMessage(game, MessageCode::MemberPacketOpened, E_FamilyRedpacketDataErrCode_None, today->taken,
              packet->type, packet->good, amount, DescribeOfMember(game, *packet));
}

// The first obstacle found is the one told. BuyAndSend takes the result as a yes or no, so the
// code for no obstacle has to be 0. A guid without a row ends at the first test, before the row is
// used.
E_FamilyRedpacketDataErrCode Obstacle(Game& game, const Ref<PacketRow>& row) {
  if (!row || !IsOpen(game, row->kind)) return E_FamilyRedpacketDataErrCode_Failed;
  if (game.Player()->player_vip_level_ < row->vip) return E_FamilyRedpacketDataErrCode_Vip;
  if (Today(game)->sent >= mostSent) return E_FamilyRedpacketDataErrCode_SendCnt;
  bool isRich = CanPay(game, {{ECostType_Money, 0, static_cast<double>(row->price)}});
  return isRich ? E_FamilyRedpacketDataErrCode_None : E_FamilyRedpacketDataErrCode_Cost;
}

void BuyAndSend(Game& game, int guid) {
  Ref<PacketRow> row = forSale.Get(guid);
  auto obstacle = Obstacle(game, row);
  if (obstacle) return SendMessage(game, MessageCode::RedPacketSent, obstacle);
  // Comes after all the tests, so a refused purchase costs nothing.
  Charge(game, {{ECostType_Money, 0, static_cast<double>(row->price)}});
  RedPacket& packet = Send(game, *row, game.Player()->playerID_);
  // If a member reacts, he takes the first share at once, before the player can. Without one the
  // packet stays whole.
  if (Ref<Person> thankful = HaveFamilyReact(game, About::Treated)) Take(game, packet, thankful->id);
  int sent = ++Today(game)->sent;
  Rewards thanks = CopyUntilNull<PlayerReward>(row->thanks);
  Give(game, thanks);
  std::vector<std::tuple<std::uint8_t, int, float>> told;
  for (const auto& reward : thanks)
    told.push_back({reward->reward_type_, reward->reward_id_, reward->reward_count_});
  SendMessage(game, MessageCode::RedPacketSent, E_FamilyRedpacketDataErrCode_None, sent, told);
}

void LookAtShares(Game& game, int id) {
  // The result is not needed, but the call is: it clears packets of an earlier day or family,
  // whose ids are then answered as expired.
  Today(game);
  auto packet =
      OfMembers(game).Find([=](const Ref<RedPacket>& one) { return static_cast<int>(one->id) == id; });
  packet ? TellShares(game, *packet)
         : SendMessage(game, MessageCode::MemberPacketShares, E_FamilyRedpacketDataErrCode_DataExpired);
}

Verb operatePacket("familyRedpacketOperate", [](Game& game, Words& words) {
  // The second word means something else for each deed: a kind for the family's packets, the guid
  // of a row for sending, and the id of a packet for the two others.
  int what = words.Int(), which = words.Int();
  switch (what) {
    case E_FamilyRedpacketOperateType_getSys:
      return TakeOfFamily(game, which);
    case E_FamilyRedpacketOperateType_sendPerson:
      return BuyAndSend(game, which);
    case E_FamilyRedpacketOperateType_getPerson:
      return TakeOfMember(game, which);
    case E_FamilyRedpacketOperateType_viewPerson:
      return LookAtShares(game, which);
    default:
      Refuse();
  }
});

// --- By themselves.

void TakeSomewhere(Game& game) {
  // The choice falls on packets of the family and of members alike. If the one drawn has a single
  // share left or nobody who could take, this turn passes without effect.
  auto packets = Today(game)->packets;
  if (packets.Count()) TakeByMember(game, *AnyOf(packets));
}

During shareOut(Moment::Tick, [](Game& game) {
  auto times = game.Of<PacketTimes>();
  // Both clocks run down at each tick, also without a family, and are set again before the family
  // is looked at. Nothing piles up that would be made good on joining one.
  bool takes = (times->untilShare -= game.Elapsed()) <= 0,
       sends = (times->untilPacket -= game.Elapsed()) <= 0;
  if (takes) times->untilShare = untilShare;
  if (sends) times->untilPacket = untilPacket;
  if ((!takes && !sends) || !HomeOf(game)->id) return;
  if (takes) TakeSomewhere(game);
  if (!sends) return;
  // SendByMember reads the lists as they stand, so a new day has to be noticed first.
  Today(game);
  SendByMember(game);
  // The list goes to the client unasked, with the shares that were taken since, even if no member
  // has sent a packet this time.
  TellMemberPackets(game);
});

void TellOfChange(Game& game) {
  // Carries no figures: it tells the client that something is different, and the client then asks
  // for what it shows.
  if (HomeOf(game)->id) SendMessage(game, MessageCode::RedPacketsChanged);
}
During newDay(Moment::NewDay, &TellOfChange);

// Another family has other packets, and one that rises has more of them. Whoever arrives asks by himself.
bool HasOtherFamily(Game& game) {
  // Storing and comparing in one step reports each change once. A higher level counts as a change
  // because it can open further kinds.
  std::pair<std::int64_t, int> now{HomeOf(game)->id, HomeOf(game)->level};
  return std::exchange(game.Of<PacketTimes>()->family, now) != now;
}
// Stores the family without telling of it. Otherwise the first tick would take the family that the
// player already had for a new one.
During arrive(Moment::Arrival, [](Game& game) { HasOtherFamily(game); });
During change(Moment::Tick, [](Game& game) {
  if (HasOtherFamily(game)) TellOfChange(game);
});

}  // namespace

const char* getPersonPacketNameById(int guid) {
  Ref<PacketRow> row = forSale.Get(guid);
  // A guid without a row gives an empty text and not a null pointer.
  return row ? row->name.CStr() : "";
}
