// The artifact: the lord's own weapon. It is forged step by step and broken through to the next of its ten
// levels; every second level opens a page of talents for some of the heroes.
#include "clientdll/appearance/artifact/Artifact.h"

#include <cmath>

#include "abi/AppearanceResults.h"
#include "abi/ClientEnums.h"
#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Tables.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/items/bag/Goods.h"
#include "engine/base/NativeHeap.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/appearance/artifact/Artifact.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/appearance/artifact/Artifact.inc"

using namespace GameClient;

namespace {

constexpr int systemOfArtifact = 75, lastLevel = ArtifactRule::lastLevel, stepsOfLevel = 20;
constexpr int stone = 30601, jade = 30602;

// What each level adds, in this order: the client shows them so, too.
constexpr struct {
  Property property;
  const char* name;
  const char* text;
  int ofLevel;
} kFigures[] = {{HpMax, "hp_max_", "兵力", 200},
                {Attack, "attack_[1]", "物理攻撃", 25},
                {Magic, "attack_[2]", "計略攻撃", 25},
                {Defence, "defence_[1]", "物理防御", 12},
                {MagicDefence, "defence_[2]", "計略防御", 12}};
// A figure's index in this list is also part of a talent's place and of the slots the client
// reads. Another order would give saved talents a different property.
constexpr int figures = std::size(kFigures);

bool IsOpen(Game& game) {
  return game.Player()->player_level_ >= systems.Get(systemOfArtifact)->limit_level_;
}
// Full steps mean that a breakthrough is due, or at the last level that nothing is left to forge.
bool IsFull(const Artifact& artifact) {
  return artifact.steps == stepsOfLevel;
}
// Multiplies before dividing so that single steps are not lost: at level 2 with 5 steps HpMax is
// 200 * 45 / 20 = 450. Three steps of Defence at level 0 give 36 / 20 = 1, where dividing first
// would give 0.
int ValueOf(const Artifact& artifact, int figure) {
  return kFigures[figure].ofLevel * (artifact.level * stepsOfLevel + artifact.steps) / stepsOfLevel;
}

Good CoinsFor(int level) {
  return {ECostType_Coin, 0, 2000.0 * (level + 1)};
}
Good JadeFor(int level) {
  return {ECostType_Item, jade, level + 1.0};
}

// --- Talents: a line of a page is for some heroes, its places raise one figure each.

constexpr int pages = ArtifactRule::talentPages, lines = ArtifactRule::linesOfPage, ofPage = lines * figures,
              lastTalentLevel = ArtifactRule::lastTalentLevel;

constexpr struct Page {
  const char* whom[lines];
  bool (*isFor)(const Hero& hero, const HeroRow& row, int line);
  double most;  // share of the basis at the last level
} kPages[pages] = {
    {{"全武将", "全武将", "全武将", "全武将", "全武将"},
     [](const Hero&, const HeroRow&, int) { return true; },
     0.004},
    {{"盾役", "闘士", "物理の武将", "計略の武将", "回復役"},
     [](const Hero&, const HeroRow& row, int line) { return row.attack_type_ == line + 1; },
     0.01},
    {{"魏", "蜀", "呉", "漢", "群雄"},
     [](const Hero&, const HeroRow& row, int line) { return row.force_type_ == line + 1; },
     0.01},
    {{"火の武将", "風の武将", "水の武将", "陽の武将", "全武将"},
     [](const Hero&, const HeroRow& row, int line) {
       // The last line takes every hero, so one with a matching attribute gains from two lines of
       // this page.
       return line == lines - 1 || row.attribute_id_ == line + 1;
     },
     0.01},
    {{"君主", "君主", "君主", "君主", "君主"},
     [](const Hero& hero, const HeroRow&, int) { return hero.sid > leaderBegin; },
     0.01},
};

// What leads from this level to the next: 10 from level 0, 20 from level 1.
int ExpOf(int level) {
  return 10 * (level + 1);
}
// Level 0 already gives one part of the whole, so an opened talent helps before it is fed. The
// last level gives exactly the page's most.
double ShareOf(int page, int level) {
  return kPages[page].most * (level + 1) / (lastTalentLevel + 1);
}
// Page 0 opens at artifact level 2, page 1 at level 4, page 4 at level 10.
bool IsPageOpen(const Artifact& artifact, int page) {
  return page >= 0 && page < pages && artifact.level >= 2 * page + 2;
}

// The first of each line opens with its page, the others after the one before was raised.
Ref<Talent> Find(const Artifact& artifact, int place) {
  // A place is page * ofPage + line * figures + figure, the one number by which a talent is
  // stored.
  return artifact.talents.Find([=](auto& talent) { return talent->place == place; });
}
// Talents that exist are skipped, so it can be called again at will, and has to be after each
// change of the artifact's level or of a talent. If place 0 has been raised, place 1 opens, but
// place 2 does not yet, as the new talent before it has level 0.
void OpenTalents(Artifact& artifact) {
  for (int place = 0; place < pages * ofPage; ++place) {
    if (!IsPageOpen(artifact, place / ofPage) || Find(artifact, place)) continue;
    // The first place of a line has no predecessor; without this test it would look at the end of
    // the line before, or at -1.
    Ref<Talent> before = place % figures ? Find(artifact, place - 1) : nullptr;
    if (place % figures && (!before || !before->level)) continue;
    auto talent = New<Talent>();
    talent->place = place;
    artifact.talents.Add(talent);
  }
}

Growth growth([](Game& game, const Hero& hero, const Figures& basis, Figures& gained) {
  auto artifact = game.Of<Artifact>();
  for (int i = 0; i < figures; ++i) gained[kFigures[i].property] += ValueOf(*artifact, i);
  Ref<HeroRow> row = heroes.Get(hero.sid);
  for (auto talent : artifact->talents) {
    int page = talent->place / ofPage, line = talent->place % ofPage / figures;
    if (!row || !kPages[page].isFor(hero, *row, line)) continue;
    Property property = kFigures[talent->place % figures].property;
    // The share is taken from the basis and not from what was gained so far, so talents do not
    // multiply each other and their order does not matter.
    gained[property] += basis[property] * ShareOf(page, talent->level);
  }
});

// --- Answers.

void Tell(Game& game, ArtifactNews::Kind kind, int times = 0,
          ArtifactNews::Result result = ArtifactNews::Done) {
  SendNumbers(game, EDll2CS_RefreshWeaponAttr, {static_cast<int>(kind), int{result}, times});
}

// For money that is lacking the client has windows of its own.
bool Pay(Game& game, ArtifactNews::Kind kind, const std::vector<Good>& price) {
  // Goods are tested one by one to know which money is lacking, and nothing is charged before all
  // were looked at. On false the client has been answered already, so callers just return. Other
  // lacking goods are left to Charge.
  for (const Good& good : price) {
    bool isCoin = good.kind == ECostType_Coin;
    if ((!isCoin && good.kind != ECostType_Money) || CanPay(game, {good})) continue;
    Tell(game, kind, 0, isCoin ? ArtifactNews::TooFewCoins : ArtifactNews::TooFewDiamonds);
    return false;
  }
  Charge(game, price);
  return true;
}

void Forge(Game& game, int count) {
  constexpr int chance = 10;  // percent, to be worth two or three
  auto artifact = game.Of<Artifact>();
  if (count < 1 || IsFull(*artifact)) Refuse();
  // Stays right for the whole loop, since forging never changes the level.
  const std::vector<Good> price = {CoinsFor(artifact->level), {ECostType_Item, stone, 1}};
  int best = 1;
  // The first round pays without asking beforehand, so that lacking coins are reported to the
  // client. Later rounds begin only if CanPay agrees, so a long run ends quietly with what it has
  // achieved.
  do {
    if (!Pay(game, ArtifactNews::Forged, price)) return;
    int worth = RandomInt(0, 100) < chance ? RandomInt(2, 4) : 1;
    best = std::max(best, worth);
    // What exceeds the level is lost: at 19 steps a hit worth 3 ends at 20. The client is told the
    // best single hit, not the sum.
    artifact->steps = std::min(artifact->steps + worth, stepsOfLevel);
  } while (--count > 0 && !IsFull(*artifact) && CanPay(game, price));
  ShowHeroes(game);
  Tell(game, ArtifactNews::Forged, best);
}

void BreakThrough(Game& game) {
  auto artifact = game.Of<Artifact>();
  if (!IsFull(*artifact) || artifact->level == lastLevel) Refuse();
  // Priced by the level being left, so it must come before the increment.
  Charge(game, {JadeFor(artifact->level)});
  ++artifact->level;
  // There is no forging at the last level, so its steps are filled at once. This also makes
  // ValueOf reach the maximum that MakeLevel shows for it.
  artifact->steps = artifact->level == lastLevel ? stepsOfLevel : 0;
  // Needs the new level, which may have opened a page, and precedes ShowHeroes because new talents
  // count at level 0 already.
  OpenTalents(*artifact);
  ShowHeroes(game);
  Tell(game, ArtifactNews::Forged);
}

// What the talents of a page were fed.
int SpentOn(const Artifact& artifact, int page) {
  int spent = 0;
  for (auto talent : artifact.talents) {
    if (talent->place / ofPage != page) continue;
    spent += talent->exp;
    for (int level = 0; level < talent->level; ++level) spent += ExpOf(level);
  }
  return spent;
}

constexpr Good priceOfReset = {ECostType_Money, 0, 50}, coinsOfReset = {ECostType_Coin, 0, 10000};

void ResetTalents(Game& game, int page) {
  auto artifact = game.Of<Artifact>();
  // Summed up before the talents are removed, as the scrolls given back depend on it. A page with
  // nothing spent is refused, so nobody pays for an empty reset.
  int spent = SpentOn(*artifact, page);
  if (!spent) Refuse();
  if (!Pay(game, ArtifactNews::TalentsReset, {priceOfReset, coinsOfReset, {ECostType_Item, stone, 1}}))
    return;
  artifact->talents.RemoveAll([=](auto& talent) { return talent->place / ofPage == page; });
  // Puts back the first talent of each line at level 0; without it the page would have nothing
  // left to raise.
  OpenTalents(*artifact);
  constexpr int scroll = 30603;
  int worth = items.Get(scroll)->item_effect_param2_;
  // Only whole scrolls come back: if one is worth 100, then 250 spent give 2 and the rest is lost.
  if (spent >= worth) Give(game, {ERewardType_Item, scroll, static_cast<double>(spent / worth)});
  ShowHeroes(game);
  Tell(game, ArtifactNews::TalentsReset);
}

Verb weapon("handleWeaponMsg", [](Game& game, Words& words) {
  // The value depends on the kind: how often to forge, which page to reset, or whether the
  // artifact is shown, with 0 hiding it. A breakthrough ignores it.
  int kind = words.Int(), value = words.Int();
  if (!IsOpen(game)) Refuse();
  if (kind == 0) return Forge(game, value);
  if (kind == 1) return BreakThrough(game);
  if (kind == 2) return ResetTalents(game, value);
  if (kind != 3) Refuse();
  game.Of<Artifact>()->isHidden = !value;
  Tell(game, ArtifactNews::Shown);
});

// Equipment and fragments are worth something where there is a value for them.
int WorthOf(const SItemData& item) {
  if (item.item_type_ == EItemType_Equipment)
    return static_cast<int>(getGlobalVar("GV_WeaponTalentExpByEquip")) * item.quality_level_;
  if (item.item_type_ == EItemType_CardFragment)
    return static_cast<int>(getGlobalVar("GV_WeaponTalentExpByFragment")) * item.quality_level_;
  return item.item_effect2_ == ArtifactRule::talentExp ? item.item_effect_param2_ : 0;
}

// With diamonds it is raised to the next level; what is fed beyond the last one is left.
Verb raiseTalent("upgradeWeaponTalent", [](Game& game, Words& words) {
  int page = words.Int(), line = words.Int(), place = words.Int();
  bool isBought = words.Int() == 1;
  int kinds = words.Int();
  Text fed = words.Rest().Trim();  // two blanks lead to it
  Words scrolls(fed.View());
  auto artifact = game.Of<Artifact>();
  Ref<Talent> talent = Find(*artifact, page * ofPage + line * figures + place);
  if (!IsOpen(game) || line < 0 || line >= lines || place < 0 || place >= figures || !talent ||
      talent->level == lastTalentLevel) {
    Refuse();
  }
  int gained = 0;
  std::vector<Good> price;
  if (isBought) {
    // Buys exactly what is missing: at level 2 with 12 experience that is 30 - 12 = 18.
    gained = ExpOf(talent->level) - talent->exp;
    price = {{ECostType_Money, 0, std::floor(gained * getGlobalVar("GV_UpgradeWeaponTalentMoneyRate"))}};
  } else {
    // Everything that can still be fed until the last level, less what the talent already holds.
    int left = -talent->exp;
    for (int level = talent->level; level < lastTalentLevel; ++level) left += ExpOf(level);
    for (; kinds > 0; --kinds) {
      Ref<SItemData> item = items.Get(scrolls.Int());
      int count = scrolls.Int();
      int worth = item ? WorthOf(*item) : 0;
      if (!worth || count < 1) Refuse();
      // Rounds up so that the last item may overshoot: with 25 left and a worth of 10, three of
      // five are used and 30 is gained. A kind listed after that comes out below 1, is skipped and
      // costs nothing.
      int used = std::min(count, (left - gained + worth - 1) / worth);
      if (used < 1) continue;
      gained += used * worth;
      price.push_back({ECostType_Item, item->item_sid_, static_cast<double>(used)});
    }
    if (!gained) Refuse();
    price.push_back({ECostType_Coin, 0, gained * getGlobalVar("GV_UpgradeWeaponTalentCoinRate")});
  }
  if (!Pay(game, ArtifactNews::TalentRaised, price)) return;
  talent->exp += gained;
  // One feeding can pass several levels: 35 from level 0 pays 10 and then 20, and ends at level 2
  // with 5 left. The increment stands inside the call so that the price is that of the level being
  // left.
  while (talent->level < lastTalentLevel && talent->exp >= ExpOf(talent->level)) {
    talent->exp -= ExpOf(talent->level++);
  }
  if (talent->level == lastTalentLevel) talent->exp = 0;
  OpenTalents(*artifact);
  ShowHeroes(game);
  Tell(game, ArtifactNews::TalentRaised);
});

// --- Rows, made once.

Address RewardAt(const Good& good) {
  return Keep(RewardOf(good));
}

Address MakeLevel(int level) {
  constexpr const char* talents[pages] = {"陣形", "役割", "勢力", "属性", "特性"};
  auto row = New<WeaponQualityItem>();
  row->m_level = level;
  // Odd levels announce the page that the next breakthrough opens: level 3 names entry 1, which is
  // the page opened at level 4.
  row->m_desc =
      level % 2 ? Text(Str("天賦「", talents[level / 2 % pages], "」が開く")) : Text("能力の上限が上がる");
  row->m_icon = Str("settinggoods", std::min(level / 2 + 1, 5));
  // The last level leads nowhere, so its costs stay unset.
  if (level < lastLevel) {
    row->m_money_cost = RewardAt({ERewardType_Coin, 0, CoinsFor(level).count});
    row->m_item_cost = RewardAt({ERewardType_Item, stone, 1});
    row->m_soaring_cost[0] = RewardAt({ERewardType_Item, jade, JadeFor(level).count});
  }
  for (int i = 0; i < figures; ++i) {
    auto figure = New<WeaponQualityAttr>();
    figure->m_attr_index = kFigures[i].property;
    figure->m_attr_name = kFigures[i].name;
    // The figure with all steps forged, which is what ValueOf gives for a full level: 200 for
    // HpMax at level 0, 400 at level 1.
    figure->m_attr_max = kFigures[i].ofLevel * std::min(level + 1, lastLevel + 1);
    row->m_attr_list[i] = Keep(figure);
  }
  return Keep(row);
}

// Names and talent levels are handed out as addresses and kept in a static table, so their memory
// must live as long as the program.
NativeHeap& Texts() {
  static NativeHeap heap;
  return heap;
}

}  // namespace

// An artifact that is not open yet and one that is hidden both answer -1, while 0 is a real level.
int ArtifactOf(Game& game) {
  auto artifact = game.Of<Artifact>();
  return IsOpen(game) && !artifact->isHidden ? +artifact->level : -1;
}
// Derives a level from a player's level alone: one for every three levels since the opening. Seven
// levels after it the result is 2, and before it -1.
int ArtifactAt(int level) {
  constexpr int levelsForNext = 3;
  int since = level - systems.Get(systemOfArtifact)->limit_level_;
  return since < 0 ? -1 : std::min(since / levelsForNext, lastLevel);
}

int getWeaponQualityLevelAttr(int local_client_id, int& level, int& fight, std::uint8_t& visible,
                              std::uint8_t& is_max, Slots<int, 5> attr) {
  return Ask(local_client_id, [&](Game& game) {
    auto artifact = game.Of<Artifact>();
    Figures given{};
    for (int i = 0; i < figures; ++i) {
      attr[i] = ValueOf(*artifact, i);
      given[kFigures[i].property] = attr[i];
    }
    level = artifact->level;
    // Counts only the artifact's own figures, without talents, as those differ from hero to hero.
    fight = PowerOf(given);
    visible = !artifact->isHidden;
    // Steps are tested first, so the level only decides between the two cases in which they are
    // full.
    is_max = !IsFull(*artifact)            ? ArtifactNext::Forging
             : artifact->level < lastLevel ? ArtifactNext::Breakthrough
                                           : ArtifactNext::Complete;
    return true;
  });
}

int getWeaponQualityItem(int level, Slots<Address, 50> objs) {
  // Rows depend on the level alone, so each is made at its first request and shared by all
  // players.
  static Address rows[lastLevel + 1] = {};
  if (level < 0 || level > lastLevel) return false;
  if (!rows[level]) rows[level] = MakeLevel(level);
  objs[0] = rows[level];
  return true;
}

int getWeaponTalentLevelAttr(int local_client_id, int type, Slots<Address, 25> objs) {
  if (type < 0 || type >= pages) return false;
  static NativeHeap answer;  // until the next question
  // Frees the records of the answer before, so their addresses must not be used after another
  // call.
  answer = NativeHeap();
  return Ask(local_client_id, [&](Game& game) {
    for (int i = 0; i < ofPage; ++i) {
      Ref<Talent> talent = Find(*game.Of<Artifact>(), type * ofPage + i);
      objs[i] = answer.Place<SSpeWeaponTalentLevel>([&](auto& one) {
        one.m_pageIdx = static_cast<std::int16_t>(type);
        one.m_lineIdx = static_cast<std::int16_t>(i / figures);
        one.m_attrIdx = static_cast<std::int16_t>(i % figures);
        // -1 tells a talent that has not opened from one that is open at level 0.
        one.m_level = static_cast<std::int16_t>(talent ? talent->level : -1);
        one.m_curexp = talent ? talent->exp : 0;
      });
    }
    return true;
  });
}

// The name, how the value is shown (1: in percent), the description, then the levels.
int getWeaponTalentItem(int type, int line, int attr, Slots<Address, 50> objs) {
  constexpr int firstLevel = 3;
  if (type < 0 || type >= pages || line < 0 || line >= lines || attr < 0 || attr >= figures) return false;
  static std::array<Address, 3 + lastTalentLevel + 1> rows[pages * ofPage] = {};
  auto& row = rows[type * ofPage + line * figures + attr];
  // The first entry doubles as the mark that this row has been filled; the texts and levels are
  // made only once.
  if (!row[0]) {
    row[0] = Texts().Keep(kFigures[attr].name);
    row[1] = 1;
    row[2] = Texts().Keep(Str(kPages[type].whom[line], "の", kFigures[attr].text, "+{0}%").View());
    for (int level = 0; level <= lastTalentLevel; ++level) {
      row[firstLevel + level] = Texts().Place<WeaponTalentAttrLevel>([=](auto& one) {
        one.m_attr_value = static_cast<float>(ShareOf(type, level));
        one.m_attr_maxexp = ExpOf(level);
      });
    }
  }
  for (std::size_t i = 0; i < row.size(); ++i) objs[i] = row[i];
  return true;
}

// Only where something was raised: nobody pays for nothing.
int getWeaponTalentResetItems(int local_client_id, int page, int& item_id, int& item_cnt, int& money,
                              int& coin) {
  if (!Ask(local_client_id, [=](Game& game) { return SpentOn(*game.Of<Artifact>(), page); })) return false;
  // These must match what ResetTalents charges: the money and coins share its constants, but the
  // single stone is written out in both places.
  item_id = stone;
  item_cnt = 1;
  money = static_cast<int>(priceOfReset.count);
  coin = static_cast<int>(coinsOfReset.count);
  return true;
}
