// Gifts for players whom their platform knows: who verified their name, and members of its messenger. Offline
// everybody is a full member who pays, unless the scene is set otherwise: "membership 0".
#include "abi/ActivityResults.h"
#include "abi/ClientEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Activity.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/gifts/Memberships.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/gifts/Memberships.inc"

using namespace GameClient;

namespace {

// --- The verified name. Nobody asks for one offline: who comes back has it.

void SetRealName(Game& game, RealName::Flag flag) {
  game.Player()->real_name_flag_ = static_cast<std::uint8_t>(flag);
  game.Show();
  Raise::handleResetRealNameFlag(game.Client(), game.Player()->real_name_flag_);
}

Verb finishRealName("finishRealNameRec", [](Game& game, Words&) {
  // Only from NotVerified: sent again after the reward, this would otherwise set Rewarded back to
  // Verified and open the gift a second time.
  if (game.Player()->real_name_flag_ == RealName::NotVerified) SetRealName(game, RealName::Verified);
});
Verb getRealNameReward("getRealNameReward", [](Game& game, Words&) {
  if (game.Player()->real_name_flag_ != RealName::Verified) Refuse();
  // Room for five; any slot the call leaves unfilled stays null.
  std::array<Address, 5> addresses{};
  getGlobalRewards("GV_RealName", addresses);
  auto rewards = RewardsAt(addresses);
  // The flag moves on before the gift is given, so a second request is refused.
  SetRealName(game, RealName::Rewarded);
  Give(game, rewards);
  Raise::handleRealNameRewards(game.Client(), rewards.Count(), rewards);
});

// --- Members.

Table<MemberGiftRow> memberGifts("member-gifts", {"type"},
                                 {TextsIn("title"), TextsIn("privilege"), TextsIn("about"),
                                  RecordsIn<PlayerReward>("rewards")});

void TellMembership(Game& game) {
  auto player = game.Player();
  game.Show();
  SendNumbers(game, EDll2CS_RefreshLumoAward, {player->lumovipflag, player->lumovip_award});
}

During join(Moment::NewPlayer, [](Game& game) {
  // The flags are joined bit by bit, and a gift is open if its type shares a bit with them.
  game.Player()->lumovipflag =
      ELumoVipFlag_Normal | ELumoVipFlag_NewNormal | ELumoVipFlag_Supper | ELumoVipFlag_NewSupper;
});

Verb setMembership("membership", [](Game& game, Words& words) {
  // The number is taken as the flags themselves, cut to 8 bits. Gifts already taken stay marked in
  // lumovip_award, so leaving and joining again doesn't bring them twice.
  game.Player()->lumovipflag = static_cast<std::uint8_t>(words.Int());
  TellMembership(game);
});
Verb getGift("getLumoVipAward", [](Game& game, Words& words) {
  Ref<MemberGiftRow> gift = memberGifts.Get(words.Int());
  auto player = game.Player();
  // The type is the row's key and also its bit in both masks. With flags 3 and award 1, type 2
  // passes (3 & 2 is set, 1 & 2 is not) and award becomes 3; asked again, it is refused.
  if (!gift || !(player->lumovipflag & gift->type) || player->lumovip_award & gift->type) Refuse();
  player->lumovip_award = static_cast<std::uint8_t>(player->lumovip_award | gift->type);
  Give(game, RewardsAt(gift->rewards));
  TellMembership(game);
});

}  // namespace

// Three of the six slots hold texts, so a gift may have at most three rewards, from slot 3 on. An
// unknown type leaves the slots untouched and returns 0.
int getLumoVipAwardItem(int type, Slots<Address, 6> objs) {
  Ref<MemberGiftRow> gift = memberGifts.Get(type);
  if (!gift) return false;
  objs[0] = gift->title;
  objs[1] = gift->privilege;
  objs[2] = gift->about;
  for (int i = 0; i < std::ssize(gift->rewards); ++i) objs[3 + i] = gift->rewards[i];
  return true;
}
