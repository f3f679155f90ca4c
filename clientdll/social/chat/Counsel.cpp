/*
 * Answers the questions whose answers can be worked out from the game's own tables and the
 * player's state. Counsel picks the function for the asked kind from counsels and hands it the
 * line, reworded as the game calls things; AmountOf goes its own way through the amounts table.
 * The functions find heroes, items, systems or stages by the names in the line and give back
 * replies in order of preference, whose text the speaker's sentence takes in. An empty list means
 * that nothing fitting was found. Nothing is kept between calls, and the player's state is only
 * read.
 */
#include "clientdll/social/chat/Counsel.h"

#include <algorithm>

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/heroes/destiny/Destinies.h"
#include "clientdll/social/chat/Signs.h"
#include "clientdll/social/players/People.h"
#include "engine/base/DateTime.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Counsel.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Counsel.inc"

using namespace GameClient;

namespace {

using Answers = std::vector<Reply>;

Table<NicknameRow> nicknames("nicknames", {"name"});
Table<WareRow> wares("wares", {"name"});
Table<ReadingRow> readings("readings", {"name"});
Table<WayRow> ways("ways", {"name"});
Table<UseRow> uses("uses", {"name"});
Table<AmountRow> amounts("amounts", {"asked"});

// The row whose whole name the line has; of several the one with the longest.
template <class Row, class NameOfRow>
Ref<Row> RowNamedIn(const Text& line, const List<Ref<Row>>& rows, NameOfRow nameOf) {
  // Stays null if no row's name is in the line, so callers have to check. Of names of equal length
  // the row that comes first in the table is kept.
  Ref<Row> found;
  for (const Ref<Row>& row : rows) {
    if (line.Contains(nameOf(*row)) && (!found || nameOf(*row).Size() > nameOf(*found).Size())) found = row;
  }
  return found;
}

// The item whose name has the most letters of the line beside each other, at least so many; of several the
// one with the shortest name. So 経験丹 means 小経験丹.
Ref<SItemData> ItemLike(const Text& line) {
  constexpr int enough = 3;
  // Counted in UTF-16, so that a common kana or kanji is one unit and the limit above means three
  // letters.
  std::u16string said = ToUtf16(line);
  Ref<SItemData> found;
  // Compared as a pair: more shared letters win, then the shorter name, as its length is negated.
  // For 経験丹, 小経験丹 gives {3, -4} and beats the start value {3, -100}; a name of six letters with
  // the same run gives {3, -6} and loses to it.
  std::pair<int, int> best = {enough, -100};
  for (const Ref<SItemData>& item : items.GetAll()) {
    std::u16string name = ToUtf16(item->itemName_);
    int length = static_cast<int>(name.size()), shared = 0;
    // The run found so far is kept from one start to the next, so a later start counts only if it
    // gives a longer one. With 経験丹 in the line, 小経験丹 shares nothing from its first letter and
    // three from its second.
    for (int from = 0; from < length; ++from) {
      while (from + shared < length && said.find(name.substr(from, shared + 1)) != said.npos) ++shared;
    }
    if (std::pair(shared, -length) <= best) continue;
    best = {shared, -length};
    found = item;
  }
  return found;
}

// The one who is named first: "黄月英って諸葛亮の奥さん？" is about her.
Ref<HeroRow> HeroNamedIn(const Text& line) {
  Ref<HeroRow> found;
  std::pair<int, int> best;
  for (const Ref<HeroRow>& hero : heroes.GetAll()) {
    // Heroes that aren't shown are treated as not found, so no answer gives them away.
    int at = hero->show_flag_ ? line.Find(hero->cardName_) : -1;
    // The smallest pair wins: the earliest place, and at the same place the longest name, as the
    // size is negated. So a hero whose name begins with another's is not mistaken for that one.
    std::pair<int, int> place = {at, -static_cast<int>(hero->cardName_.Size())};
    if (at < 0 || (found && place >= best)) continue;
    found = hero;
    best = place;
  }
  return found;
}

// As the game calls it: ダイヤ are 宝玉. Heroes keep their names, though 羽 alone is a wing.
Text InWordsOfTheGame(Text line) {
  // One hero's name leaves the whole line as it is, so other nicknames in it stay unreplaced too.
  if (HeroNamedIn(line)) return line;
  // The rows work one after the other on the same line: a later row also sees what an earlier one
  // has put in, so their order matters.
  for (const Ref<NicknameRow>& row : nicknames.GetAll()) line = line.Replace(row->name, row->meant);
  return line;
}

// The kind is a template argument so that each one is a plain function that fits into counsels.
// The reply holds the bare name, since for About::Owned the chat compares it with the names in the
// speaker's team.
template <About about>
Answers HeroIn(Game&, const Text& line) {
  Ref<HeroRow> hero = HeroNamedIn(line);
  return hero ? Answers{{about, hero->cardName_}} : Answers();
}

// Of what element he is, and of what element one is best who fights him.
Answers ElementOf(Game&, const Text& line) {
  // Indexed by attribute_id_, which therefore has to be from 0 to 4; the list in WeaknessOf goes
  // by the same numbers.
  constexpr const char* elements[] = {"", "火", "風", "水", "計略"};
  Ref<HeroRow> hero = HeroNamedIn(line);
  if (!hero) return {{About::Elements}};
  return {{About::Element, Str(hero->cardName_, "は", elements[hero->attribute_id_])}};
}
Answers WeaknessOf(Game&, const Text& line) {
  // What beats the element at that index: a hero of 水 has 3 and gets 風. 計略, at 4, has nothing
  // stronger, so the general answer about elements is given, as it is when no hero is named.
  constexpr const char* stronger[] = {"", "水", "火", "風", ""};
  Ref<HeroRow> hero = HeroNamedIn(line);
  Text element = hero ? stronger[hero->attribute_id_] : "";
  if (element.IsEmpty()) return {{About::Elements}};
  return {{About::Weakness, Str(hero->cardName_, "には、", element, "の武将")}};
}

// "劉備と張飛" for 関羽, as their destinies tie them.
Answers PartnersOf(Game&, const Text& line) {
  constexpr std::size_t most = 2;
  Ref<HeroRow> hero = HeroNamedIn(line);
  std::vector<Text> names;
  // Without a hero the loop has nothing to go through, and the names stay empty. Those who aren't
  // shown take up none of the two places.
  for (int tied : hero ? WhoAreTiedTo(hero->card_sid_) : std::vector<int>()) {
    Ref<HeroRow> other = heroes.Get(tied);
    if (other && other->show_flag_ && names.size() < most) names.push_back(other->cardName_);
  }
  if (names.empty()) return {};
  return {{About::Partner, names.size() < most ? names[0] : Text(Str(names[0], "と", names[1]))}};
}

Answers ReadingIn(Game&, const Text& line) {
  auto named = RowNamedIn(line, readings.GetAll(), [](auto& row) { return row.name; });
  return named ? Answers{{About::Reading, named->reading}} : Answers();
}

// What the player's team could raise: "関羽の技". Another one comes first each time.
Answers WaysToGrow(Game& game, const Text&) {
  Answers ways;
  for (const Ref<Post>& post : PostsOf(game, EArmyForm_Normal)) {
    Ref<Hero> hero = FindHero(game, post->hero);
    if (!hero) continue;
    auto add = [&](const char* way) {
      ways.push_back({About::Growing, Str(heroes.Get(hero->sid)->cardName_, "の", way)});
    };
    // A hero counts as able to gain levels only while he is below the player's own level.
    if (hero->level < game.Player()->player_level_) add("レベル");
    // Needs both a row for his rank and the level which that row asks for.
    if (Ref<SOfficialRankUp> rank = rankUps.Get(hero->rank);
        rank && hero->level >= rank->leader_level_limit_) {
      add("官位");
    }
    // One open skill below its highest level is enough; the break keeps 技 from being offered
    // several times for the same hero.
    for (int slot = 0; slot < std::ssize(hero->skills); ++slot) {
      if (!IsOpen(*hero, slot) || hero->skills[slot] >= HighestSkill(slot, hero->level)) continue;
      add("技");
      break;
    }
  }
  // Turned, not shuffled: a, b, c may become b, c, a, so what belongs to one hero stays together
  // but for the place where the list is cut.
  if (!ways.empty()) std::ranges::rotate(ways, ways.begin() + RandomInt(0, static_cast<int>(ways.size())));
  return ways;
}

// Those whom the player has, besides his own hero, and of a kind if the line names one.
Answers HeroesToRaise(Game& game, const Text& line) {
  // The numbers are those of attack_type_, as in the list of parts in WhatIs. If a line has
  // several of these words, the first one here decides.
  constexpr std::pair<const char*, int> kinds[] = {{"盾", 1}, {"弓", 3}, {"計略", 4}, {"回復", 5}};
  auto kind = std::ranges::find_if(kinds, [&](auto& kind) { return line.Contains(kind.first); });
  // With の, so that 火計 or a mere 水 in the line doesn't narrow the choice to an element.
  constexpr std::pair<const char*, int> elements[] = {{"火の", 1}, {"風の", 2}, {"水の", 3}};
  auto element = std::ranges::find_if(elements, [&](auto& one) { return line.Contains(one.first); });
  std::vector<Ref<HeroRow>> meant;
  for (const Ref<Hero>& hero : game.Of<Army>()->heroes) {
    Ref<HeroRow> row = heroes.Get(hero->sid);
    // A word that is missing excludes nobody, and both have to fit if both are there: "水の盾" leaves
    // heroes with attack_type_ 1 and attribute_id_ 3.
    bool isMeant = (kind == std::end(kinds) || row->attack_type_ == kind->second) &&
                   (element == std::end(elements) || row->attribute_id_ == element->second);
    if (hero->star && row->show_flag_ && isMeant) meant.push_back(row);
  }
  // Most stars first; being stable, the sort leaves heroes with equally many in the order of the
  // army.
  std::ranges::stable_sort(meant, std::greater(), [](auto& row) { return row->init_star_; });
  Answers answers;
  for (const Ref<HeroRow>& row : meant) answers.push_back({About::Raising, row->cardName_});
  return answers;
}

// What has opened for the player and has a place of its own, the last first.
Answers NewestSystems(Game& game, const Text&) {
  auto open = systems.GetAll().FindAll([&](auto& system) {
    return system->limit_level_ <= game.Player()->player_level_ && !system->npc_name_.IsEmpty();
  });
  open.Sort([](auto& one, auto& other) { return other->limit_level_ - one->limit_level_; });
  Answers answers;
  for (const Ref<SLimitSystemData>& system : open) answers.push_back({About::Next, system->system_name_});
  return answers;
}

// "精錬石は、装備を鍛える石"; of an item as the game describes it.
Answers UseOf(Game&, const Text& line) {
  // The table's own wording goes before the game's description, and a whole name before the mere
  // likeness by which ItemLike finds an item.
  auto named = RowNamedIn(line, uses.GetAll(), [](auto& row) { return row.name; });
  if (named) return {{About::Use, Str(named->name, "は、", named->use)}};
  auto item = ItemLike(line);
  if (!item || item->itemDesc_.IsEmpty()) return {};
  // The full stops are taken out because the description stands in quotes within another sentence.
  return {{About::Use, Str(item->itemName_, "は、「", item->itemDesc_.Replace("。", ""), "」")}};
}

// "黄月英は、からくりの才女で、回復役"
Answers WhatIs(Game& game, const Text& line) {
  constexpr const char* parts[] = {"", "盾役", "切り込み役", "遠くから攻める役", "計略の使い手", "回復役"};
  // "関羽のかけら" asks for the item, not for the hero, so the name is passed over and UseOf looks for
  // it.
  Ref<HeroRow> hero = line.Contains("かけら") ? nullptr : HeroNamedIn(line);
  if (!hero) return UseOf(game, line);
  return {
      {About::Use, Str(hero->cardName_, "は、", hero->cardShortDesc_, "で、", parts[hero->attack_type_])}};
}

Ref<SLimitSystemData> SystemIn(const Text& line) {
  return RowNamedIn(line, systems.GetAll(), [](auto& system) { return system.system_name_; });
}
Answers SystemToTry(Game& game, const Text& line) {
  // What can be explained is answered with its use, so the reply may be of another kind than the
  // one asked for.
  if (Answers use = UseOf(game, line); !use.empty()) return use;
  auto system = SystemIn(line);
  return system ? Answers{{About::Trying, system->system_name_}} : Answers();
}

Answers OpeningOf(Game&, const Text& line) {
  auto named = RowNamedIn(line, stages.GetAll(), [](auto& stage) { return stage.fieldName_; });
  // Open from level 1 on is no news, so such a stage is passed over and a system may still answer.
  if (named && named->need_level_ > 1) {
    return {{About::Opening, Str("「", named->fieldName_, "」ならLv.", named->need_level_)}};
  }
  auto system = SystemIn(line);
  if (!system || system->limit_level_ <= 1) return {};
  Text opening = Str(system->system_name_, "ならLv.", system->limit_level_);
  // Some systems also need a stage to be passed. Without a row for it only the level is told, as
  // in "農園ならLv.20" for a limit of 20.
  Ref<StageRow> stage = stages.Get(system->limit_field_sid_);
  return {{About::Opening, stage ? Str(opening, "、「", stage->fieldName_, "」を抜けて") : opening}};
}

Text WeekdayOf(const DateTime& at) {
  constexpr const char* days[] = {"日", "月", "火", "水", "木", "金", "土"};
  return Str(days[at.DayOfWeek()], "曜日");
}

Answers TimeNow(Game& game, const Text&) {
  // The offset is added before the conversion, so that the parts read from it are those of the
  // local clock.
  auto now = DateTime::FromUnix(game.Now() + game.SecondsAhead());
  return {{About::Clock, Str(now.Month(), "月", now.Day(), "日、", WeekdayOf(now), "の", now.Hour(), "時",
                             now.Minute(), "分")}};
}

// "金曜日の20時", and the date where another one of these days comes first.
Text DayAndHour(Game& game, double time) {
  constexpr double daysOfWeek = 7;
  auto at = DateTime::FromUnix(time + game.SecondsAhead(time));
  // If today is day 100, days up to 106 are told by the weekday alone; day 107 falls on today's
  // weekday again and needs its date.
  bool isSoon = game.DayOf(time) < game.Today() + daysOfWeek;
  // Midnight is left out, so what begins at hour 0 is told by its day only.
  return Str(isSoon ? Text("") : Str(at.Month(), "月", at.Day(), "日、"), WeekdayOf(at),
             at.Hour() ? Str("の", at.Hour(), "時") : Text(""));
}

// When it is held; what always is begins with a level.
Answers NextDateOf(Game& game, const Text& line) {
  auto dates = Dates(game);
  // Points into dates, which must neither change nor go away while it is in use.
  const Date* found = nullptr;
  for (const Date& date : dates) {
    if (line.Contains(date.name) && (!found || date.name.Size() > found->name.Size())) found = &date;
  }
  if (found && found->run.begin <= game.Now()) return {{About::Today, found->name}};
  if (found) return {{About::Opening, Str(found->name, "なら", DayAndHour(game, found->run.begin))}};
  // No date has that name, so it may be something that opens with a level or a stage.
  if (Answers opening = OpeningOf(game, line); !opening.empty()) return opening;
  // The war is meant also where only a fight or "the next one" is spoken of. The second call gets
  // just the war's name, which makes isOfWar false there, so it can't go on calling itself.
  Text war = systems.Get(ToInt(ELimitSystemType_FamWar))->system_name_;
  bool isOfWar = (line.Contains("戦") || line.Contains("次")) && !line.Contains(war);  // "次の戦いつ？"
  return isOfWar ? NextDateOf(game, war) : Answers{{About::When}};
}

// What one does for it: "手紙ってどうやって送るの？"; of what isn't open yet, when it will be.
Answers WayTo(Game& game, const Text& line) {
  auto system = SystemIn(line);
  // Checked before the ways, so that nobody is told how to use what he can't open yet.
  if (system && system->limit_level_ > game.Player()->player_level_) return OpeningOf(game, line);
  auto named = RowNamedIn(line, ways.GetAll(), [](auto& row) { return row.name; });
  return named ? Answers{{About::How, named->way}} : Answers();
}

// Where one finds it: "農園なら都の「農園」". What isn't open yet has no place.
void AddPlace(Game& game, const Text& line, Answers& answers) {
  // Sorted out before the names are compared; otherwise a longer name without a place could hide a
  // shorter one that has one.
  auto placed = systems.GetAll().FindAll(
      [](auto& system) { return !system->npc_name_.IsEmpty() || !system->btn_name_.IsEmpty(); });
  auto system = RowNamedIn(line, placed, [](auto& system) { return system.system_name_; });
  if (!system) return;
  if (system->limit_level_ > game.Player()->player_level_) {
    // Only the system's name is passed on, so that a stage named elsewhere in the player's line
    // isn't answered instead.
    for (const Reply& opening : OpeningOf(game, system->system_name_)) answers.push_back(opening);
    return;
  }
  // The button's own label is preferred, as that is what the player will see; npc_name_ only
  // decides whether 都の is put before it.
  Text button = system->btn_name_.IsEmpty() ? system->system_name_ : system->btn_name_;
  Text place = system->npc_name_.IsEmpty() ? button : Str("都の「", button, "」");
  answers.push_back({About::Source, Str(system->system_name_, "なら", place)});
}

// Where an item is to be had, first of all places that the game shows for it.
void AddSources(int sid, Answers& answers) {
  auto item = CopyNative<SItemData>(getSItemData(sid));
  auto add = [&](const Text& place) {
    answers.push_back({About::Source, Str(item->itemName_, "なら", place)});
  };
  for (Address stage : item->drop_path_) {
    // The first empty entry ends the list of stages.
    if (!stage) break;
    auto field = CopyNative<SFightFieldData>(stage);
    auto campaign =
        field->field_type_ == ESceneType_Hard ? ELimitSystemType_FieldHard : ELimitSystemType_FieldNormal;
    add(Str(systems.Get(ToInt(campaign))->system_name_, "の「", field->fieldName_, "」"));
  }
  for (int id : item->drop_sys_) {
    if (auto system = systems.Get(id)) add(system->system_name_);
  }
}

Answers PlacesOf(Game& game, const Text& line) {
  Answers places;
  auto ware = RowNamedIn(line, wares.GetAll(), [](auto& ware) { return ware.name; });
  // The order matters: a ware that belongs to a system comes first, then a hero, whose fragments
  // are looked up, and only then a ware that is an item.
  if (ware && ware->system) {
    places.push_back({About::Source, Str(ware->name, "なら", systems.Get(ware->system)->system_name_)});
  } else if (Ref<HeroRow> hero = HeroNamedIn(line)) {
    AddSources(hero->fragment_id_, places);
  } else if (ware) {
    AddSources(ware->item, places);
  }
  AddPlace(game, line, places);
  if (!places.empty()) return places;
  // Likeness is a guess from three letters on, so it is tried only when exact names have given no
  // place.
  if (auto item = ItemLike(line)) AddSources(item->item_sid_, places);
  return places;
}

Answers LeaderOfFamily(Game& game, const Text&) {
  auto home = HomeOf(game);
  if (!home->id) return {{About::Family}};
  // The first member is taken for the leader. If there is no such person among the others, it is
  // the player himself.
  Ref<Person> leader = PersonOf(MembersOf(game, home->id)[0]);
  return {{About::Chief, leader ? leader->name : Text("あなた")}};
}

Answers EventsOfToday(Game& game, const Text&) {
  Answers events;
  for (const Text& name : HeldToday(game)) events.push_back({About::Today, name});
  return events;
}

Text WithFigures(const Text& text) {
  Text filled = "";
  for (const Text& part : text.Split("{")) {
    // For "一日{x}回" the parts are "一日" and "x}回"; the second falls into "x", replaced by its global
    // value, and "回". Each opening brace needs exactly one closing one, as only two halves are
    // used.
    auto halves = part.Split("}");
    bool isNamed = halves.Count() > 1;
    filled = isNamed ? Str(filled, getGlobalVar(halves[0].CStr()), halves[1]) : Str(filled, part);
  }
  return filled;
}

// Each kind stands here once, as the first match is taken. The table also decides IsByRules, by
// which the chat chooses what to say instead of a repeated answer, so a new row changes that too.
constexpr std::pair<About, Answers (*)(Game& game, const Text& line)> counsels[] = {
    {About::Fan, HeroIn<About::Fan>},
    {About::Owned, HeroIn<About::Owned>},
    {About::Verdict, HeroIn<About::Verdict>},
    {About::Nurture, HeroIn<About::Nurture>},
    {About::Growing, WaysToGrow},
    {About::Raising, HeroesToRaise},
    {About::Next, NewestSystems},
    {About::Opening, OpeningOf},
    {About::When, NextDateOf},
    {About::Source, PlacesOf},
    {About::How, WayTo},
    {About::Chief, LeaderOfFamily},
    {About::Today, EventsOfToday},
    {About::Clock, TimeNow},
    {About::Partner, PartnersOf},
    {About::Reading, ReadingIn},
    {About::Element, ElementOf},
    {About::Use, WhatIs},
    {About::Weakness, WeaknessOf},
    {About::Trying, SystemToTry}};

}  // namespace

Text HeroIn(const Text& line) {
  Ref<HeroRow> hero = HeroNamedIn(line);
  return hero ? hero->cardName_ : Text("");
}

Text BetterOf(const Text& hero, const Text& rival) {
  // Both texts must name a shown hero, as neither is checked. With equally many stars the first
  // one stays.
  return HeroNamedIn(rival)->init_star_ > HeroNamedIn(hero)->init_star_ ? rival : hero;
}

bool IsOfStories(const Text& said) {
  constexpr const char* words[] = {"武将",       "装備",       "符文",           "霊獣",
                                   "演出",       "ガチャ",     "登用",           "十連",
                                   "ボス",       "編成",       "周回",           "戦場",
                                   "関所",       "五関",       "討伐",           "鉱山",
                                   "闘技場",     "イベント",   "ゲーム",         "ドラマ",
                                   "映画",       "アニメ",     "漫画",           "小説",
                                   "悪役",       "主人公",     "ヒロイン",       "最終回",
                                   "必殺技",     "クエスト",   "火計",           "火攻",
                                   "反乱軍",     "全滅",       "チーム",         "赤兎",
                                   "敵",         "味方",       "武器",           "兵士",
                                   "弓兵",       "兵糧",       "毒矢",           "解毒",
                                   "奇襲",       "拠点",       "寄進",           "ログボ",
                                   "マップ",     "秘境",       "援軍",           "城門",
                                   "砦",         "本陣",       "呪文",           "魔法",
                                   "ゾンビ",     "勇者",       "レアドロ",       "雪だるま",
                                   "坊主",       "ハロウィン", "お化け",         "オバケ",
                                   "ドッキリ",   "サプライズ", "アトラクション", "ミッション",
                                   "クリアでき", "この面",     "計略",           "倒せ",
                                   "夢見た",     "夢みた",     "夢を見た",       "シーン",
                                   "キャラ",     "反賊",       "内奸",           "主公",
                                   "不思蜀",     "無懈",       "連弩",           "手札",
                                   "董卓",       "丹薬",       "続き見",         "メンテ"};
  // Has to come before the search, which would find ゲーム in such a line.
  if (said.Contains("の話じゃな")) return false;  // "ゲームの話じゃないけど"
  Text line = said;
  // These contain ガチャ or 敵 without meaning the game: "素敵な人" becomes "な人" and no longer matches.
  for (const char* other : {"ガチャガチャ", "無敵", "素敵"}) line = line.Replace(other, "");
  return HeroNamedIn(line) || std::ranges::any_of(words, [&](auto word) { return line.Contains(word); });
}

std::optional<Reply> AmountOf(const Text& question) {
  Text line = InWordsOfTheGame(question);
  for (const Ref<AmountRow>& row : amounts.GetAll()) {
    // The first row whose sign is in the line answers, so narrower signs have to stand before
    // wider ones.
    if (!HasSign(line, row->asked)) continue;
    // Carries both wordings, since who will speak isn't known here; the chat takes the plain one
    // for those who don't talk politely.
    return Reply{About::Script, WithFigures(row->polite), Reply::Usual, WithFigures(row->plain)};
  }
  return std::nullopt;
}

bool IsByRules(About about) {
  return std::ranges::count(counsels, about, [](auto& one) { return one.first; });
}

std::vector<Reply> Counsel(Game& game, About about, const Text& line) {
  auto counsel = std::ranges::find(counsels, about, [](auto& one) { return one.first; });
  // The rewording happens here for all kinds, so the functions in counsels can rely on the game's
  // own terms.
  return counsel == std::end(counsels) ? Answers() : counsel->second(game, InWordsOfTheGame(line));
}
