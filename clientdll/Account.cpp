// The way into the game: accounts, their names, and what the client keeps with them.
#include "abi/ClientEnums.h"
#include "abi/HeroEnums.h"
#include "abi/ItemEnums.h"
#include "abi/LoginResults.h"
#include "abi/SocialResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/login/Gate.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Items.h"
#include "clientdll/raise/Login.h"
#include "clientdll/social/players/People.h"

using namespace GameClient;

namespace {

// The numbers go from 10,000,000 to 1,009,999,999, which still fits an int. None is 0, and LogIn
// relies on that: it takes a playerID_ of 0 for a new account.
constexpr int firstId = 10'000'000, ids = 1'000'000'000;  // of players

// The same account has the same number on every machine.
int IdOf(const Text& account) {
  // An FNV-1a hash over the bytes; it is unsigned so that the multiplication wraps around. Two
  // accounts can come out with the same number.
  std::uint32_t hash = 2166136261;
  for (unsigned char c : account.View()) hash = (hash ^ c) * 16777619;
  return firstId + static_cast<int>(hash % ids);
}

// Hands back what saveNativeSaves stored, as two lists in which the same index belongs together.
// With nothing stored the client isn't called.
void TellSaves(Game& game) {
  auto saves = game.Of<Diary>()->client_saves;
  if (!saves.Count()) return;
  auto names = List<Text>::New(), values = List<Text>::New();
  for (auto [name, value] : saves) {
    names.Add(name);
    values.Add(value);
  }
  Raise::handleNativeSaves(game.Client(), names.Count(), names, values);
}

// Heroes have their names already, and so have those of the others who never had another one.
bool IsTaken(const Text& name) {
  return !IsFree(name) || heroes.First([&](const HeroRow& hero) { return hero.cardName_ == name; });
}

// Whatever isn't ESexType_Female gets a name from the first row. The lengths 6 and 8 are passed as
// upper bounds, so RandomInt has to leave its bound out. Nobody checks here whether the name is
// taken; createPlayer does.
Text RandomName(int sex) {
  static const char* const places[] = {"青山", "黒河", "白雲", "赤松", "金城", "風林", "月夜", "星空"};
  static const char* const names[2][6] = {{"隼", "猛虎", "飛龍", "剣士", "白鷹", "狼"},
                                          {"桜", "楓", "舞姫", "白鶴", "蓮華", "胡蝶"}};
  const char* name = names[sex == ESexType_Female][RandomInt(0, 6)];
  return Str(places[RandomInt(0, std::size(places))], "の", name);
}

// Needs accountName_ and last_login_time to be set. The name stays empty, which is what lets
// createPlayer through later.
void Begin(SUserPlayer& player) {
  player.playerID_ = IdOf(player.accountName_);
  player.playerName_ = "";
  player.create_time_ = player.last_login_time;
  player.player_level_ = 1;
  player.player_defualt_fashion_id_ = static_cast<int>(getGlobalVar("GV_DefaultFashionGuid"));
}

// The profession must be set by now, as it picks the leader's card: leaderBegin plus
// player_pro_id_. The line-up comes last, after the cards have been given.
void Welcome(Game& game) {
  game.Do(Moment::NewPlayer);
  Give(game, {ERewardType_Card, leaderBegin + game.Player()->player_pro_id_, 1});
  Give(game, CopyUntilNull<PlayerReward>(values.Get("Newcomer")->rewards));
  LineUpAll(game);
}

void LogIn(Game& game, const Text& account) {
  // When the account can't be opened, nothing is begun or stored for it; otherwise an unreadable
  // one would pass for a new one and be written over.
  if (!Guarded("opening an account", [&] { game.Open(account); })) {
    TurnAway(game);
    return Raise::handleHintMessage(game.Client(), EHintType_KWEM_Message,
                                    "セーブデータを読み込めません。\n"
                                    "上書きを防ぐため、ログインを中止します。\n"
                                    "端末とファイルの状態を確認してください。");
  }
  auto player = game.Player();
  // Has to come before Begin, which takes the time of creation from it.
  player->last_login_time = static_cast<std::int64_t>(game.Now());
  if (!player->playerID_) Begin(*player);
  if (!player->headIcon_id_)
    player->headIcon_id_ = player->player_pro_id_;  // until the player chooses a face
  Raise::handlePlayerInit(game.Client(), game.Show(), player->playerName_);
  Raise::adjustTime(game.Client(), game.Now() - secondsTo2000);
  TellSaves(game);
  // The answer to the login goes out last, after the player, the time and the saves.
  Raise::handlePlayerLogin(game.Client(), LoginResult::Done);
}

Verb requestUserData("requestUserData", [](Game& game, Words&) {
  if (!game.IsOpen()) Refuse();
  KeepApart(game);
  game.Arrive();
  Raise::handleUserData(game.Client(), game.Show(), game.Player()->playerName_);
});

// "createPlayer NAME PROFESSION"; the name may have blanks.
Verb createPlayer("createPlayer", [](Game& game, Words& words) {
  Text name = words.Rest();
  // The last blank parts the two: in "Red Fox 3" it is at 7, which gives the profession 3 and the
  // name "Red Fox". Without a blank the name ends up empty and is refused.
  int blank = name.FindLast(" ");
  int profession = ParseInt32(name.Sub(blank + 1)).value_or(0);
  name = name.Sub(0, std::max(blank, 0));
  auto player = game.Player();
  // A player who already has a name is refused, so the gifts in Welcome come once per account. The
  // profession counts only if there is a hero for it.
  bool isFine = player->playerName_.IsEmpty() && !name.IsEmpty() && !IsTaken(name) && profession > 0 &&
                heroes.Get(leaderBegin + profession);
  if (isFine) {
    player->playerName_ = name;
    KeepApart(game);
    player->player_pro_id_ = static_cast<std::uint8_t>(profession);
    player->headIcon_id_ = profession;
    player->apply_pvp_setting_ = 1;  // until the player forbids it, others may offer duels
    game.Tell();
    Welcome(game);
  }
  Raise::handleCreatePlayer(game.Client(), name, isFine ? LoginResult::Done : LoginResult::Refused);
});

// The client asks by itself, too, for news of duels: who waited for the answer could touch nothing then.
Verb randomName(
    "randomName",
    [](Game& game, Words& words) { Raise::handleRandomName(game.Client(), RandomName(words.IntOr(0))); },
    false);

// With a card for it, or for money.
Verb updatePlayerName("updatePlayerName", [](Game& game, Words& words) {
  Text name = words.Rest();
  if (name.IsEmpty()) Refuse();
  // The player's own present name is refused too, so nobody pays for a change that changes
  // nothing.
  bool isFree = !IsTaken(name) && name != game.Player()->playerName_;
  if (isFree) {
    std::vector<Good> card = {{ECostType_Item, static_cast<int>(getGlobalVar("GV_PlayerReName_ItemID")),
                               getGlobalVar("GV_PlayerReName_ItemCost")}};
    std::vector<Good> price = {{ECostType_Money, 0, getGlobalVar("GV_PlayerReName_Cost")}};
    // The item is taken when the player has enough of it, and money only otherwise.
    Charge(game, CanPay(game, card) ? card : price);
    game.Player()->playerName_ = name;
    KeepApart(game);
  }
  Raise::handlePlayerRenameRsp(game.Client(), name, isFree ? Renaming::Done : Renaming::Refused);
});

}  // namespace

// Each server has players of its own. The battle before the first login is played by nobody.
int tloginPlayer(int local_client_id, const char* account, const char*, int online_flag, int server_id) {
  return Ask(local_client_id, [&](Game& game) {
    // Nobody's account is "", opened at once without the gate. For others the server becomes part
    // of the account: "fox" on server 2 is "fox@2", with another playerID_ than "fox@1".
    bool isNobody = online_flag == EClientMode_OfflineDirect || !account || !*account;
    isNobody ? LogIn(game, "") : AtTheGate(game, &LogIn, Str(account, "@", server_id));
    return 0;
  });
}

void saveNativeSaves(int local_client_id, int count, const char* const* names, const char* const* values) {
  Ask(local_client_id, [&](Game& game) {
    // The new map replaces the old one whole, so a name the client no longer sends is gone. Pairs
    // with a null name or value are left out.
    auto saves = Map<Text, Text>::New();
    for (int i = 0; i < count; ++i) {
      if (names[i] && values[i]) saves.Set(names[i], values[i]);
    }
    game.Of<Diary>()->client_saves = saves;
    game.SaveSoon();
  });
}

std::int64_t getPlayerDBId(int local_client_id) {
  return Ask(local_client_id, [](Game& game) -> std::int64_t { return game.Player()->playerID_; });
}

// Writes the bytes without a closing zero, so the caller needs the returned length. The longest
// names have five characters, 15 bytes in UTF-8; longer word lists must keep within the 64 slots.
int getRandName(int sex_type, Slots<std::uint8_t, 64> name_bs) {
  Text name = RandomName(sex_type);
  for (std::size_t i = 0; i < name.Size(); ++i) name_bs[static_cast<int>(i)] = name.View()[i];
  return static_cast<int>(name.Size());
}

// Begin sets this time at the account's first login.
std::int64_t getServerOpenTime(int local_client_id) {
  return Ask(local_client_id, [](Game& game) -> std::int64_t { return game.Player()->create_time_; });
}
// This server opened with the player's account.
int getServerOpenDays(int local_client_id) {
  return Ask(local_client_id, [](Game& game) {
    // Before an account is open there is no day to count, hence 0.
    return game.IsOpen() ? game.Day() : 0;
  });
}
