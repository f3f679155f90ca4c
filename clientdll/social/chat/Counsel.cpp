#include "clientdll/social/chat/Counsel.h"

#include <algorithm>

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/battle/LineUp.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Counsel.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Counsel.inc"

using namespace GameClient;

namespace {

Table<WareRow> wares("wares", {"name"});
Table<ReadingRow> readings("readings", {"name"});

// The row whose whole name the line has; of several the one with the longest.
template <class Row, class NameOfRow>
Ref<Row> RowNamedIn(const Text& line, const List<Ref<Row>>& rows, NameOfRow nameOf) {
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
  std::u16string said = ToUtf16(line);
  Ref<SItemData> found;
  std::pair<int, int> best = {enough, -100};
  for (const Ref<SItemData>& item : items.GetAll()) {
    std::u16string name = ToUtf16(item->itemName_);
    int length = static_cast<int>(name.size()), shared = 0;
    for (int from = 0; from < length; ++from) {
      while (from + shared < length && said.find(name.substr(from, shared + 1)) != said.npos) ++shared;
    }
    if (std::pair(shared, -length) <= best) continue;
    best = {shared, -length};
    found = item;
  }
  return found;
}

Ref<HeroRow> HeroNamedIn(const Text& line) {
  auto shown = heroes.GetAll().FindAll([](const Ref<HeroRow>& hero) { return hero->show_flag_; });
  return RowNamedIn(line, shown, [](auto& hero) { return hero.cardName_; });
}
Text HeroIn(Game&, const Text& line) {
  Ref<HeroRow> hero = HeroNamedIn(line);
  return hero ? hero->cardName_ : Text("");
}

Text ReadingIn(Game&, const Text& line) {
  auto named = RowNamedIn(line, readings.GetAll(), [](auto& row) { return row.name; });
  return named ? named->reading : Text("");
}

// What one of the player's team could raise: "関羽の技".
Text WayToGrow(Game& game, const Text&) {
  auto ways = List<Text>::New();
  for (const Ref<Post>& post : PostsOf(game, EArmyForm_Normal)) {
    Ref<Hero> hero = FindHero(game, post->hero);
    if (!hero) continue;
    auto add = [&](const char* way) { ways.Add(Str(heroes.Get(hero->sid)->cardName_, "の", way)); };
    if (hero->level < game.Player()->player_level_) add("レベル");
    if (Ref<SOfficialRankUp> rank = rankUps.Get(hero->rank);
        rank && hero->level >= rank->leader_level_limit_) {
      add("官位");
    }
    for (int slot = 0; slot < std::ssize(hero->skills); ++slot) {
      if (!IsOpen(*hero, slot) || hero->skills[slot] >= HighestSkill(slot, hero->level)) continue;
      add("技");
      break;
    }
  }
  return ways.Count() ? AnyOf(ways) : Text("");
}

// Of two whom the line names, one; else the best of those whom the player has, besides his own hero, and of a
// kind if the line names one.
Text HeroToRaise(Game& game, const Text& line) {
  bool isChoice = line.Contains("どっち") || line.Contains("どちら");
  if (Ref<HeroRow> hero = HeroNamedIn(line); hero && isChoice) return hero->cardName_;
  constexpr std::pair<const char*, int> kinds[] = {{"盾", 1}, {"弓", 3}, {"計略", 4}, {"回復", 5}};
  auto kind = std::ranges::find_if(kinds, [&](auto& kind) { return line.Contains(kind.first); });
  Ref<HeroRow> best;
  for (const Ref<Hero>& hero : game.Of<Army>()->heroes) {
    Ref<HeroRow> row = heroes.Get(hero->sid);
    bool isMeant = kind == std::end(kinds) || row->attack_type_ == kind->second;
    if (!hero->star || !row->show_flag_ || !isMeant) continue;
    if (!best || row->init_star_ > best->init_star_) best = row;
  }
  return best ? best->cardName_ : Text("");
}

// What has opened last for the player, and has a place of its own.
Text NewestSystem(Game& game, const Text&) {
  Ref<SLimitSystemData> newest;
  for (const Ref<SLimitSystemData>& system : systems.GetAll()) {
    bool isOpen = system->limit_level_ <= game.Player()->player_level_ && !system->npc_name_.IsEmpty();
    if (isOpen && (!newest || system->limit_level_ > newest->limit_level_)) newest = system;
  }
  return newest->system_name_;
}

Ref<SLimitSystemData> SystemIn(const Text& line) {
  return RowNamedIn(line, systems.GetAll(), [](auto& system) { return system.system_name_; });
}
Text SystemNamedIn(Game&, const Text& line) {
  auto system = SystemIn(line);
  return system ? system->system_name_ : Text("");
}

Text OpeningOf(Game&, const Text& line) {
  auto system = SystemIn(line);
  if (!system || system->limit_level_ <= 1) return "";
  Text opening = Str(system->system_name_, "ならLv.", system->limit_level_);
  Ref<StageRow> stage = stages.Get(system->limit_field_sid_);
  return stage ? Str(opening, "、「", stage->fieldName_, "」を抜けて") : opening;
}

// Where an item is to be had, first of all places that the game shows for it.
Text SourceOf(int sid) {
  auto item = CopyNative<SItemData>(getSItemData(sid));
  Text source = "";
  if (Address stage = item->drop_path_[0]) {
    auto field = CopyNative<SFightFieldData>(stage);
    auto campaign =
        field->field_type_ == ESceneType_Hard ? ELimitSystemType_FieldHard : ELimitSystemType_FieldNormal;
    source = Str(systems.Get(ToInt(campaign))->system_name_, "の「", field->fieldName_, "」");
  } else if (auto system = systems.Get(int{item->drop_sys_[0]})) {
    source = system->system_name_;
  }
  return source.IsEmpty() ? source : Str(item->itemName_, "なら", source);
}

Text SourceIn(Game&, const Text& line) {
  if (Ref<HeroRow> hero = HeroNamedIn(line)) return SourceOf(hero->fragment_id_);
  auto ware = RowNamedIn(line, wares.GetAll(), [](auto& ware) { return ware.name; });
  if (ware && ware->system) return Str(ware->name, "なら", systems.Get(ware->system)->system_name_);
  if (ware) return SourceOf(ware->item);
  auto item = ItemLike(line);
  return item ? SourceOf(item->item_sid_) : Text("");
}

constexpr std::pair<About, Text (*)(Game& game, const Text& line)> counsels[] = {
    {About::Fan, HeroIn},          {About::Verdict, HeroIn},      {About::Nurture, HeroIn},
    {About::Growing, WayToGrow},   {About::Raising, HeroToRaise}, {About::Next, NewestSystem},
    {About::Opening, OpeningOf},   {About::Source, SourceIn},     {About::Reading, ReadingIn},
    {About::Trying, SystemNamedIn}};

}  // namespace

Text Counsel(Game& game, About about, const Text& line) {
  auto counsel = std::ranges::find(counsels, about, [](auto& one) { return one.first; });
  return counsel == std::end(counsels) ? Text() : counsel->second(game, line);
}
