// The soul box, which comes for some days and holds the heroes of one kingdom. Each opening brings fragments
// or a hero, and two things.
#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/ItemResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/common/ActivityList.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/items/draws/Lottery.h"
#include "clientdll/raise/Items.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/items/soulbox/SoulBox.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/items/soulbox/SoulBox.inc"

using namespace GameClient;

namespace {

// Runs a draw box that is open only while its activity is held. A hero belongs to the box when the
// row of his force names the activity of the current run. The command either lists the offer or
// checks, charges, opens and counts, and both ways end in Tell, which flattens the groups for the
// client. The openings since the last hero are kept per player, so a later command goes on from
// where the last one stopped.
constexpr int price = 80, thingsEach = 2;

Table<SoulBoxRow> kingdoms("soul-box", {"force"});

double SecondsLeft(Game& game) {
  return IsHeld(game, ActivityType_SoulBox) ? RunOf(game, ActivityType_SoulBox).end - game.Now() : 0;
}
int BoxNow(Game& game) {
  return IdNow(game, ActivityType_SoulBox);
}

bool IsIn(int box, const SCardData& hero) {
  Ref<SoulBoxRow> kingdom = kingdoms.Get(hero.force_type_);
  return kingdom && kingdom->activity == box;
}

void Tell(Game& game, SoulBoxNews::Kind message, const List<List<Drawn>>& groups) {
  auto all = List<Drawn>::New();
  std::vector<int> sizes;
  for (const List<Drawn>& group : groups) {
    all.AddRange(group);
    sizes.push_back(group.Count());
  }
  // Taken only once sizes is full, since push_back may move the numbers and leave earlier
  // addresses dangling.
  std::vector<Raise::AddressOf<int>> keys;
  for (int& size : sizes) keys.emplace_back(&size);
  // Rounded up, so that half a second left is told as 1 and not as an ended box.
  int left = static_cast<int>(std::ceil(SecondsLeft(game)));
  // Five groups are told at 400, and no group at all still at the 80 of one opening.
  Raise::handleLotteryActivitySoulBoxData(game.Client(), message, SoulBoxNews::Done, groups.Count(),
                                          ECostType_Money, price * std::max(groups.Count(), 1),
                                          groups.Count(), left, all, keys, BoxNow(game));
}

// All heroes who may come, or their fragments, as the card shows them.
List<Drawn> Offered(int box) {
  auto offered = List<Drawn>::New();
  for (const Ref<HeroRow>& hero : heroes.GetAll()) {
    if (!hero->show_flag_ || !hero->fragment_id_ || !IsIn(box, *hero)) continue;
    auto drawn = New<SLotteryResultItem>();
    drawn->type_ = ERewardType_Card;
    drawn->card_id_ = hero->card_sid_;
    drawn->num_ = 1;
    offered.Add(drawn);
  }
  return offered;
}

List<Drawn> OpenBox(Game& game, int box) {
  int& since = game.Of<SoulBoxDraws>()->since_hero;
  // Chosen before the roll, as both outcomes need him: he comes himself, or the fragments are his.
  int hero = PickHero([&](const SCardData& hero) { return IsIn(box, hero); });
  auto content = List<Drawn>::New();
  // The count rises before it is compared, so with a figure of 50 the fiftieth opening without a
  // hero is sure to bring one.
  if (++since >= Figure("SoulBoxDrawsToHero") || RandomInt(0, Figure("SoulBoxDrawsOfHero")) == 0) {
    since = 0;
    content.Add(GiveHero(game, hero));
  } else {
    content.Add(GiveItem(game, heroes.Get(hero)->fragment_id_, RandomIntIncl(4, 8)));
  }
  for (int i = 0; i < thingsEach; ++i) content.Add(DrawThing(game, DrawKind::SoulBox));
  return content;
}

// A tavern that is open at midnight loses its box, or gets one.
During newDay(Moment::NewDay, [](Game& game) {
  constexpr double day = 86400;
  // Held now and a day ago, or neither, means that nothing changed overnight.
  if (IsHeld(game, ActivityType_SoulBox) == WasHeld(game, ActivityType_SoulBox, game.Now() - day)) return;
  auto groups = List<List<Drawn>>::New();
  if (SecondsLeft(game) > 0) groups.Add(Offered(BoxNow(game)));
  Tell(game, SoulBoxNews::Offer, groups);
});

// "0" asks what is in it, "1" opens it once, "2" five times.
Verb getSoulBoxInfo("getSoulBoxInfo", [](Game& game, Words& words) {
  int kind = words.Int();
  auto groups = List<List<Drawn>>::New();
  bool isOpen = SecondsLeft(game) > 0;
  // A closed box answers every request with an empty offer, before anything is charged.
  if (kind == 0 || !isOpen) {
    if (isOpen) groups.Add(Offered(BoxNow(game)));
    return Tell(game, SoulBoxNews::Offer, groups);
  }
  int times = kind == 2 ? 5 : 1;
  CheckDraws(game, ECheckLotteryLimitType_Soulbox, times);
  Charge(game, {{ECostType_Money, 0, static_cast<double>(price * times)}});
  for (int i = 0; i < times; ++i) groups.Add(OpenBox(game, BoxNow(game)));
  CountDraws(game, ECheckLotteryLimitType_Soulbox, times);
  Note(game, Deed::Draw, 0, times);
  Tell(game, SoulBoxNews::Opened, groups);
});

}  // namespace
