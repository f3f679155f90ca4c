// The star chart: its stars are lit one after the other, for coins and stars won in the campaign. All heroes
// gain by each, and every fifth makes the player's own hero a star better.
#include "abi/AppearanceResults.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Tables.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Player.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/appearance/starchart/StarChart.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/appearance/starchart/StarChart.inc"

using namespace GameClient;

namespace {

// Lights the stars in the order of their ids, starting from 1, and stores nothing but how many are
// lit. Light takes one step: it checks, charges, counts up and tells the client, and the verb
// repeats it. The gains are added up anew from the rows of all lit stars, both for the heroes and
// for the client's list. The index and level in the player's record are derived from the count and
// must be set whenever it changes.
constexpr int systemOfChart = 23;

// Five stars for each lunar mansion; the mansions of the four beasts take turns.
Table<SStarImageData> stars("star-chart", {"image_id_"}, {TextsIn("prop_names_")}, [](SStarImageData& star) {
  constexpr const char* beasts[] = {"青龍", "白虎", "玄武", "朱雀"};
  constexpr const char* mansions[][6] = {{"角", "亢", "氐", "房", "心", "尾"},
                                         {"奎", "婁", "胃", "昴", "畢", "觜"},
                                         {"斗", "牛", "女", "虚", "危", "室"},
                                         {"井", "鬼", "柳", "星", "張", "翼"}};
  constexpr const char* numbers[] = {"一", "二", "三", "四", "五"};
  // Ids start at 1. Star 27 has level 26 / 5 = 5 and index 1, so it is told as star level 6.
  int level = (star.image_id_ - 1) / starsOfLevel;
  star.image_index_ = (star.image_id_ - 1) % starsOfLevel;
  star.star_level_ = level + 1;
  // The beast changes with each level, the mansion only after all four had their turn. Star 27
  // takes beast 5 % 4 = 1 and mansion 5 / 4 = 1, which makes 白虎・婁宿の二の星.
  star.image_name_ = Str(beasts[level % 4], "・", mansions[level % 4][level / 4 % 6], "宿の",
                         numbers[star.image_index_], "の星");
});

int Lit(Game& game) {
  return game.Of<StarChart>()->lit;
}

Figures GainOf(Game& game) {
  Figures gained{};
  for (int id = 1; id <= Lit(game); ++id) {
    Ref<SStarImageData> star = stars.Get(id);
    Text name;
    double value = 0;
    // Asks for one property after the other until the star has no more; several stars may add to
    // the same one.
    for (int i = 0; star->getImageDataProps(i, name, value); ++i) gained[PropertyOf(name.View())] += value;
  }
  return gained;
}

// The hero is not looked at: each gains the same fixed figures, whatever its basis.
Growth chart([](Game& game, const Hero&, const Figures&, Figures& gained) {
  if (!Lit(game)) return;
  Figures given = GainOf(game);
  for (int i = 0; i < PropertyCount; ++i) gained[i] += given[i];
});

Ref<Hero> Lord(Game& game) {
  return HeroOf(game, leaderBegin + game.Player()->player_pro_id_);
}

// Lights the next star, or returns false with nothing changed. All conditions are therefore
// checked before the first payment.
bool Light(Game& game) {
  auto player = game.Player();
  Ref<SStarImageData> next = stars.Get(Lit(game) + 1);
  // There is no row after the last star, which ends the chart here.
  if (!next || Lord(game)->rank < next->need_officialRank_ ||
      player->player_field_score_ < next->need_battle_star_ ||
      !CanPay(game, {{ECostType_Coin, 0, static_cast<double>(next->need_coin_)}})) {
    return false;
  }
  Charge(game, {{ECostType_Coin, 0, static_cast<double>(next->need_coin_)}});
  player->player_field_score_ -= next->need_battle_star_;
  int lit = ++game.Of<StarChart>()->lit;
  player->player_image_index_ = lit;
  // The level is the one being worked on: 4 lit stars are level 1, 5 are already level 2.
  player->player_star_level_ = lit / starsOfLevel + 1;
  game.Show();
  Raise::handlePlayerFieldScoreChange(game.Client(), player->player_field_score_);
  Ref<Hero> lord = Lord(game);
  if (lit % starsOfLevel == 0) SetHeroStar(game, *lord, lord->star + 1);
  Raise::handlePlayerStarUp(game.Client(), player->player_star_level_, lit);
  return true;
}

// One, or with 0 as many as can be paid.
Verb light("playerImageActive", [](Game& game, Words& words) {
  int star = words.Int();
  if (game.Player()->player_level_ < systems.Get(systemOfChart)->limit_level_) Refuse();
  // A star that is named must be the next one, so none can be skipped or lit twice.
  if (star && star != Lit(game) + 1) Refuse();
  Ref<SStarImageData> next = stars.Get(Lit(game) + 1);
  // Light checks the rank too, but only returns false; asking here first gives the player the
  // reason.
  if (next && Lord(game)->rank < next->need_officialRank_) Refuse("先に君主を昇進させてください");
  if (!Light(game)) Refuse("条件を満たしていません");
  // The first star is lit already. With 0 this goes on until a condition fails, and running out
  // then is no refusal.
  while (!star && Light(game)) {
  }
  ShowHeroes(game);
});

During tell(Moment::Arrival, [](Game& game) {
  auto player = game.Player();
  player->player_image_index_ = Lit(game);
  player->player_star_level_ = Lit(game) / starsOfLevel + 1;
  game.Show();
});

}  // namespace

Address getStarImageDataByGuid(int image_guid) {
  return stars.At(image_guid);
}
int getCurStarImageNum(int local_client_id) {
  return Ask(local_client_id, [](Game& game) { return Lit(game); });
}
int getStarImageAddProps(int local_client_id, Slots<int, 20> prop_types, Slots<double, 20> prop_values) {
  return Ask(local_client_id, [&](Game& game) {
    Figures gained = GainOf(game);
    int count = 0;
    // Stops at 20, the room in both arrays.
    for (int i = 1; i < PropertyCount && count < 20; ++i) {
      if (!gained[i]) continue;
      prop_types[count] = i;
      prop_values[count++] = gained[i];
    }
    return count;
  });
}
