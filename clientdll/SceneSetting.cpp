// Commands that set a scene for tests and for play by script: "own 30013 6", "level 60", "date 2026-03-01".
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Levels.h"
#include "clientdll/Vip.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/pve/campaign/Campaign.h"
#include "clientdll/raise/Login.h"
#include "engine/base/DateTime.h"

using namespace GameClient;

namespace {

void Have(Game& game, int kind, double amount) {
  Give(game, {kind, 0, amount - Owned(game, kind)});
}

// So many of an item, else a hero.
Verb own("own", [](Game& game, Words& words) {
  int sid = words.Int();
  bool isHero = !items.Get(sid) && heroes.Get(sid);
  Good good{isHero ? ERewardType_Card : ERewardType_Item, sid, 1};
  if (!isHero) good.count = words.IntOr(1) - Owned(game, good.kind, sid);
  Give(game, good);
});

Verb coin("coin", [](Game& game, Words& words) { Have(game, ERewardType_Coin, words.Number()); });
Verb money("money", [](Game& game, Words& words) { Have(game, ERewardType_Money, words.Number()); });
Verb setStamina("stamina",
                [](Game& game, Words& words) { Have(game, ERewardType_PlayPoint, words.Number()); });

// Any currency by its kind: "reward 10 500" gives 500 of ERewardType_RiskCoin, "reward 9 1101 1" a hero.
Verb reward("reward", [](Game& game, Words& words) {
  int kind = words.Int(), first = words.Int();
  Give(game, words.AtEnd() ? Good{kind, 0, static_cast<double>(first)} : Good{kind, first, words.Number()});
});

Verb level("level", [](Game& game, Words& words) { SetLevel(game, words.Int()); });
Verb setVip("vip", [](Game& game, Words& words) { SetVipLevel(game, words.Int()); });

// "hero 1101 level 30", also star and rank.
Verb hero("hero", [](Game& game, Words& words) {
  int sid = words.Int();
  if (!FindHero(game, sid)) Give(game, {ERewardType_Card, sid, 1});
  Ref<Hero> hero = HeroOf(game, sid);
  while (!words.AtEnd()) {
    Text what = words.Word();
    int value = words.Int();
    if (what == "level") {
      SetHeroLevel(game, *hero, value);
    } else if (what == "star") {
      SetHeroStar(game, *hero, value);
    } else if (what == "rank") {
      SetHeroRank(game, *hero, value);
    } else {
      Refuse(what);
    }
  }
});

// "stage 1 3": everything up to the third stage of the first chapter is won.
Verb stage("stage", [](Game& game, Words& words) {
  int scene = words.Int();
  WinUpTo(game, scene, words.Int());
});

// "date 2026-03-01 08:30"; the client's clock follows.
Verb date("date", [](Game& game, Words& words) {
  DateTime date = DateTime::Parse(words.Rest());
  if (date == DateTime()) Refuse();
  double local = (date - DateTime::FromUnix(0)).TotalSeconds();
  game.LetDayComeAgain();
  Raise::adjustTime(game.Client(), local - game.SecondsAhead() - secondsTo2000);
});

// A record of the account, by its name, is read as when its feature asks for it.
Verb readRecord("readRecord", [](Game& game, Words& words) { game.RecordOf(words.Word().String()); });

}  // namespace
