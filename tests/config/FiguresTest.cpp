// Figures that stand in two places: what the client's tables, texts and constants tell is what the offline
// game decides by. Whoever changes one of the two reads here where the other one is.
#include <algorithm>
#include <cmath>
#include <filesystem>
#include <regex>

#include "abi/ActivityEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/ItemEnums.h"
#include "engine/base/Numbers.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/config/VNLocalDataManager.h"
#include "game/family/buildings/FamilyBulidMgrData.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/native/config/FamilyData.h"
#include "game/native/config/MiniGameData.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// One of a table's columns, and that which names its rows.
struct Column {
  // row and figure are headings from the table's first line, not cells. The ending of table
  // decides where it is looked for and how its lines are split.
  const char *table, *row, *figure;
};

// A figure, and where it stands.
struct Figure {
  // place is for the message of a failure only; value is what gets compared. A figure that wasn't
  // found has "missing: " and what was looked for as its value, so the failure names it.
  Text place, value;
};

// Rewards, which take three cells each in the client's tables, read "4:30013:2 1:0:500" in the others.
Text RewardsFrom(const List<Text>& cells, int first) {
  auto rewards = List<Text>::New();
  // An empty type cell ends the rewards, and so does a group with fewer than three cells left. An
  // unknown name of a type throws at value() rather than being passed over.
  for (int i = first; i + 2 < cells.Count() && !cells[i].IsEmpty(); i += 3) {
    int type = ToInt(ParseEnum<ERewardType>(cells[i]).value());
    rewards.Add(Str(type, ":", cells[i + 1], ":", cells[i + 2]));
  }
  return Join(rewards, " ");
}

// By the names of their rows; of several rows with one name the first counts.
Map<Text, Text> FiguresOf(const Column& column) {
  auto figures = Map<Text, Text>::New();
  // The client's tables are split at commas, those of the offline game at upright strokes.
  bool isOfClient = Text(column.table).EndsWith(".csv");
  Text folder = isOfClient ? "/clientdata/" : "/sharedata/";
  List<Text> names;
  for (const Text& line : Files::ReadLines(Str(Paths::Packaged(), folder, column.table))) {
    bool isNextFile = line.StartsWith("--- ");  // of the same table, with columns of its own
    // With the names gone, the next line that is neither blank nor a remark is taken as the new
    // heading.
    if (isNextFile) names = nullptr;
    if (isNextFile || line.Trim().IsEmpty() || line.StartsWith("#")) continue;
    auto cells = List<Text>::New();
    for (const Text& cell : line.Split(isOfClient ? "," : "|")) cells.Add(cell.Trim());
    if (!names) {
      names = cells;
      continue;
    }
    // Looked up for each row, as the headings may change within one table. A part that lacks
    // either column adds nothing, so a misspelt heading leads to an empty map and not to an error.
    int row = names.IndexOf(column.row), figure = names.IndexOf(column.figure);
    if (row < 0 || figure < 0 || figures.Contains(cells[row])) continue;
    // Rewards begin at the named column and take up the cells to its right as well, so the whole
    // rest of the row is handed over.
    bool areRewards = cells[figure].StartsWith("ERewardType_");
    figures.Add(cells[row], areRewards ? RewardsFrom(cells, figure) : cells[figure]);
  }
  return figures;
}

// Takes a map that has been read already, so that going through all rows of a table doesn't read
// its file anew for each. The overload below reads the table at every call and is meant for single
// cells.
Figure Cell(const Column& column, const Text& row, const Map<Text, Text>& figures) {
  return {Str(column.table, ", ", column.figure, " of ", row), figures.Find(row, Str("missing: ", row))};
}
Figure Cell(const Column& column, const char* row) {
  return Cell(column, row, FiguresOf(column));
}
// All values of the column in one, joined by the sign that In puts between the parts of a list in
// a source. Thus {1, 5} there equals the rows 1 and 5 here.
Figure All(const Column& column) {
  return {Str(column.table, ", ", column.figure), Join(FiguresOf(column).Values(), "・")};
}

// So much of a file's path as tells it from others is enough.
Text ReadFile(const char* name) {
  // The folders are walked once for the whole run. They are relative, so the test has to be
  // started from the folder that contains them.
  static const std::vector<std::string> paths = [] {
    std::vector<std::string> all;
    for (const char* folder : {"abi", "content", "game", "clientdll"}) {
      for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        all.push_back(entry.path().native());
    }
    return all;
  }();
  // The stroke in front makes the name begin where a file or folder begins: "EquipLook.h" doesn't
  // find a file called MyEquipLook.h. If several paths end alike, the first one met counts, in no
  // certain order, so enough of the path has to be given to leave one.
  std::string end = std::string("/") + name;
  auto path = std::ranges::find_if(paths, [&](const std::string& one) { return one.ends_with(end); });
  // A file that isn't found reads as empty; In then reports the words as missing.
  return path == paths.end() ? "" : Files::Read(*path);
}

// Texts tell small numbers by words, and lists of days and hours in several ways; sources have quotes around
// names and within numbers.
Text Plain(Text text) {
  // Replaced sign by sign, also inside other words: 一日 becomes 1日. That does no harm as In treats
  // the words it looks for in the same way. There is no 十, so numbers from ten on have to stand in
  // digits.
  const char* const numbers[] = {"一", "二", "三", "四", "五", "六", "七", "八", "九"};
  for (int i = 0; i < std::ssize(numbers); ++i) text = text.Replace(numbers[i], Str(i + 1));
  // 月曜、水曜、金曜日 becomes 月・水・金曜日, and 9時、12時 becomes 9・12時. With 曜日の shortened, 金曜日の20時 reads 金曜20時.
  // These are the forms that DaysOf and In give for the other side.
  for (const char* comma : {"時、", "曜、"}) text = text.Replace(comma, "・");
  return text.Replace("曜日の", "曜").Replace("'", "").Replace("\"", "");
}

// What stands in the file at the * of these words; where they come more than once, the shortest.
Figure In(const char* file, const char* words) {
  // File and words both go through Plain, so words may be written as they stand in the file,
  // quotes and all. They hold one *, with something on either side of it.
  Text text = Plain(ReadFile(file)), found;
  auto around = Plain(words).Split("*");
  for (int at = text.Find(around[0]); at >= 0; at = text.Find(around[0], at + 1)) {
    // Measures from the end of the first half to the nearest second half. If there is none, Find
    // gives a negative number, the length is negative as well, and the place is passed over.
    int start = at + static_cast<int>(around[0].Size()), length = text.Find(around[1], start) - start;
    // The first half may be as short as "、" and come up many times before the right place. The
    // shortest stretch is the one that begins closest to the second half. Of equally short ones
    // the first stays.
    if (length > 0 && (found.IsNone() || length < static_cast<int>(found.Size())))
      found = text.Sub(start, length);
  }
  return {Str(file, ", ", words), found.IsNone() ? Str("missing: ", words) : found.Replace(", ", "・")};
}

// What texts tell in hours or minutes is decided in seconds.
Figure InSeconds(Figure time, int unit) {
  // Two hours with a unit of 3600 become "7200". What isn't a number becomes "0", so a missing
  // text shows as 0 in the message, while place still tells the words.
  time.value = Str(ParseInt32(time.value).value_or(0) * unit);
  return time;
}

// When the battles of a system (an ELimitSystemType) begin: "月・水・金", or "金曜20" at an hour of that day.
Figure DaysOf(const char* system) {
  constexpr const char* names[] = {"月", "火", "水", "木", "金", "土", "日"};
  constexpr int hoursOfDay = 24;
  auto days = List<Text>::New();
  for (const Text& line : Files::ReadLines(Str(Paths::Packaged(), "/sharedata/weekdays.txt"))) {
    auto cells = line.Replace(" ", "").Split("|");
    if (cells[0] != system || cells[1] != "Battle") continue;
    // The cell counts days from Monday, with the hour as a fraction. 4.8333 times 24 is 115.9992,
    // rounded to 116: that is day 4 and hour 20, so "金曜20". Without rounding, the cut-off fraction
    // would give hour 19. Day 7 would be Monday again.
    long hours = std::lround(ParseDouble(cells[3]).value() * hoursOfDay), hour = hours % hoursOfDay;
    // A battle at hour 0 stands for the whole day and is told by the name of the day alone.
    days.Add(Str(names[hours / hoursOfDay % std::size(names)], hour ? Str("曜", hour) : ""));
  }
  return {Str("weekdays.txt, battles of ", system), Join(days, "・")};
}

// Or the first list of numbers.
Text FirstNumber(const Text& words) {
  // Numbers joined by ・ count as one match: 毎日9・12・18時 gives "9・12・18", not "9". Without any digit
  // the result is null.
  static const std::regex number("[0-9]+(・[0-9]+)*");
  std::cmatch found;
  return std::regex_search(words.CStr(), found, number) ? Text(found.str()) : nullptr;
}

// The first may be a sentence that tells the other one.
void Compare(const Figure& one, const Figure& other) {
  // Only the first figure is searched for a number, so the order matters: "Lv.15から" agrees with
  // "15", but not the other way round. Plain comes first, so that a number told by a word is
  // found, too.
  if (one.value == other.value || FirstNumber(Plain(one.value)) == other.value) return;
  // Doesn't end the test: one run shows every pair that has come apart.
  ADD_FAILURE() << Str(one.place, ": ", one.value, "\n", other.place, ": ", other.value).View();
}

// Each row of the first table has its like in the second. The names are those that it has there, if others;
// "" is for one that stands alone.
TEST(FiguresInTwoPlaces, TablesAgree) {
  // names leads from a row of the first table to its row in the second. A row that isn't listed is
  // looked for by its own name, or by its number if it is an ELimitSystemType. Rows that only the
  // second table has go unnoticed.
  const struct {
    Column one, other;
    Map<Text, Text> names = Map<Text, Text>::New();
  } pairs[] = {
      {{"SpecialSysEnterConfig.csv", "system", "while locked"}, {"systems.txt", "guid_", "limit_level_"}},
      {{"LeadLevelUpConfig.csv", "title", "level"},
       {"systems.txt", "system_name_", "limit_level_"},
       {{"酒楼", "登用"},
        {"修練", "修練場"},
        {"日替わりの対戦", "対戦"},
        {"精鋭戦役", ""},  // waits for a stage, too
        {"虎符と兵法書", ""},
        {"装備の覚醒", ""}}},
      {{"AutoGuideOpenConfig.csv", "once open", "level"},
       {"systems.txt", "guid_", "limit_level_"},
       {{"ELimitSystemType_QuestSystem", ""}}},  // open from the start, and taught when there is time for it
      {{"expend_point_act_reward.csv", "id", "description"}, {"activity-tasks.txt", "id", "text"}},
      {{"expend_point_act_reward.csv", "id", "reward1"}, {"activity-tasks.txt", "id", "rewards"}},
      {{"FightFields.csv", "id", "name"}, {"stages.txt", "field_id_", "fieldName_"}},
      {{"FightFieldChapters.csv", "id", "unlockLevel"}, {"stages.txt", "scene_data_id_", "need_level_"}},
      {{"FightFieldChapters.csv", "id", "itemType"}, {"scenes.txt", "scene_data_id_", "chest_reward_"}},
      {{"FamilyWarBattleFieldDataMap.csv", "battle id", "best place"},
       {"tower-war-places.txt", "BattleField", "battlefield_rank_high"}},
      {{"FamilyWarBattleFieldDataMap.csv", "battle id", "worst place"},
       {"tower-war-places.txt", "BattleField", "battlefield_rank_low"}},
      {{"FamilyWarFightingBuffDataMap.csv", "attribute id", "share"},
       {"tower-war-buffs.txt", "AttriInstID", "BuffCrease"}},
      {{"rune-suits.txt", "suit_name_", "suit_id_"}, {"FuWenDataConfig.csv", "name", "server"}},
      {{"PVPUiInfo.csv", "type", "giftDescs1"},
       {"live-duels.txt", "pvp_type_", "ex_win_"},
       {{"0", "1"}, {"1", "2"}, {"2", "3"}}},
      {{"calendar.txt", "about", "about"},
       {"DoubleDropRewardItem.csv", "id", "id"},
       {{"", ""}, {"22", ""}}},  // more tries, and nothing doubled
      {{"LoadingGeneral.csv", "name", "stars"}, {"heroes.txt", "cardName_", "init_star_"}}};
  for (const auto& [one, other, names] : pairs) {
    // Both tables are read once for each pair, not once for each row.
    auto figures = FiguresOf(one), others = FiguresOf(other);
    int compared = 0;
    for (const auto& [row, figure] : figures) {
      auto system = ParseEnum<ELimitSystemType>(row);
      // The client's tables name systems by their enum, systems.txt by its number. A name given in
      // the pair goes before that, which is how "" can take out a system.
      Text name = names.Find(row, system ? Str(ToInt(*system)) : row);
      if (name.IsEmpty()) continue;
      Compare(Cell(one, row, figures), Cell(other, name, others));
      ++compared;
    }
    // A renamed heading or a table that has moved its rows elsewhere would leave nothing to
    // compare, and the loop would pass without a word. This makes it fail.
    EXPECT_GT(compared, 0) << one.table << ", " << one.figure;
  }
}

TEST(FiguresInTwoPlaces, WordsAndConstantsAgree) {
  // These columns serve many pairs below, each with another row.
  const Column systems{"systems.txt", "guid_", "limit_level_"}, rules{"values.txt", "name", "value"},
      buildings{"FamilyLevelUpDataConfig.csv", "funcType", "limitLevel"},
      news{"LeadLevelUpConfig.csv", "title", "level"};
  // Figures that several pairs share are read once. shopsRestockAt is a list of hours; In turns
  // its commas into ・, as Plain does with the hours told in the texts.
  const Figure feeding = In("EquipLook.h", "playerLevelForExperience = *,"),
               awakening = In("EquipLook.h", "playerLevelForAwakening = *;"),
               catTurns = In("MinigameResults.h", "catTurnsADay = *;"),
               deliveries = In("ItemResults.h", "shopsRestockAt[] = {*}"),
               miningTime = Cell(rules, "GV_MineTimeMax");
  constexpr int minute = 60, hour = 60 * minute;
  // The words after the * belong to the search as much as those before it: many offers tell a
  // level or days in the same manner, and only their surroundings tell them apart.
  auto offer = [](const char* words) { return In("FamilyGiftDataMap.csv", words); };
  // What is told stands first, what decides it second, because Compare looks for a number only in
  // the first. Words that reach beyond the figure are there to find one place, so a changed
  // sentence shows as "missing" and its words have to be brought up to date here. In "chance = *0,
  // failuresAtMost" the 0 outside the * makes tenths of a percentage: 70 there gives "7", as the
  // text tells it in 割.
  const std::pair<Figure, Figure> pairs[] = {
      {In("FamilyDonateData.h", "DonateCountMax = *;"), Cell(rules, "DonationsOfDay")},
      {In("texts/19.txt", "\t一日*回まで\t"), catTurns},
      {In("texts/19.txt", "小判猫は一日*回"), catTurns},
      {In("texts/18.txt", "太鼓を*回"), In("SceneEvents.cpp", "some = *, many")},
      {In("texts/18.txt", "一つ、*回ですべて"), In("SceneEvents.cpp", "many = *;")},
      {In("IndianaUI.cpp", "snatchesFor[] = {*}"), All({"snatch-chests.txt", "chest", "times"})},
      {In("native/config/PlayerData.h", "highestVip = *;"), In("vip-levels.txt", "\n11..* |")},
      {In("texts/14.txt", "+*からは、失敗すると"), In("ItemResults.h", "runesFallFrom = *;")},
      {In("texts/13.txt", "同じ品質の符文*つを"), In("ItemResults.h", "runesForOne = *;")},

      {In("texts/30.txt", "商人は*時に来ます"), deliveries},
      {Cell({"LeadLevelUpConfig.csv", "title", "where"}, "謎の商人"), deliveries},
      {Cell({"LeadLevelUpConfig.csv", "title", "where"}, "旅の商人"), deliveries},
      {Cell({"LeadLevelUpConfig.csv", "title", "foretelling"}, "謎の商人"), deliveries},
      {Cell({"LeadLevelUpConfig.csv", "title", "foretelling"}, "旅の商人"), deliveries},
      {Cell({"quests.txt", "quest_sid_", "questTitle_"}, "20021"), deliveries},
      {Cell({"quests.txt", "quest_sid_", "questTitle_"}, "20022"), deliveries},
      {Cell({"quests.txt", "quest_sid_", "questDesc_"}, "20021"), deliveries},
      {Cell({"quests.txt", "quest_sid_", "questDesc_"}, "20022"), deliveries},
      {InSeconds(In("MineSystem.xml", "置いて、*時間かけて"), hour), miningTime},
      {InSeconds(In("texts/17.txt", "光る石。*時間かけて"), hour), miningTime},
      {InSeconds(In("texts/17.txt", "きのこ。*時間かけて"), hour), miningTime},

      {Cell({"equip-stars.txt", "star_", "leader_level_limit_"}, "0"), awakening},
      {In("texts/2.txt", "装備の覚醒は君主レベル*から"), awakening},
      {Cell(news, "装備の覚醒"), awakening},
      {Cell(news, "虎符と兵法書"), feeding},
      {In("texts/2.txt", "この装備は君主レベル*から"), feeding},
      {In("EquipPiece.xml", "君主 Lv.* "), feeding},
      {Cell(rules, "GV_FashionOpenLevel1"), Cell(systems, "11")},
      {Cell(rules, "GV_WingOpenLevel1"), Cell(systems, "16")},
      {In("keeping/Pets.cpp", "opensAt = *,"), Cell(systems, "84")},
      {Cell({"LeadLevelUpConfig.csv", "title", "foretold"}, "精鋭戦役"), Cell(systems, "22")},

      {In("ChangeGoalPanel.xml", "レベル*から"), Cell({"team-goals.txt", "id_", "min_lev_"}, "20010")},
      {In("ChargeSys.xml", "で*日間"), Cell({"month-cards.txt", "card_guid_", "duration_time_"}, "1")},
      {In("ChargeSys.xml", "宝玉が*個"), Cell({"month-cards.txt", "card_guid_", "day_diamond_"}, "1")},
      {In("PlayerFashionSys.xml", "成功は*割"), In("Tailor.cpp", "chance = *0, failuresAtMost")},
      {In("TravelInChinaPanel.xml", "終点まで*度"), In("TravelBoard.cpp", "roundsForReward = *,")},
      {In("TravelInChinaPanel.xml", "一日に*回振れ"), In("TravelBoard.cpp", "throwsOfDay = *,")},
      {In("millionaire.csv", ",8#*,"), In("TravelBoard.cpp", "returnsAfter = *;")},
      {In("SwearingConfig.csv", "\n*,80,"), In("Debates.cpp", "playersHp = *,")},
      {In("SpecialItemInfoDataMap/appearance.csv", "レベル*から"),
       Cell({"drops.txt", "id", "from_level"}, "1012")},
      {In("Secretary_TitleItems.csv", "戦場ごとに一日*度"),
       Cell({"stages.txt", "field_id_", "daily_count_max_"}, "1151")},

      {In("FamilyLogData.csv", "結成はレベル*から"), Cell(rules, "GV_Family_CreateNeedLev")},
      {InSeconds(In("FamilyLogData.csv", "抜けてから*分たつと"), minute),
       In("FamilyList.cpp", "waitAfterLeaving = *;")},
      {In("Families.cpp", "names[] = {\"\", *}"), All({"FamilySysRankLimitDataMap.csv", "rank", "rankName"})},
      {offer("買えます。軍団Lv.*から"), Cell(buildings, "Shop")},
      {offer("分け合います。軍団Lv.*から"), Cell(buildings, "RedPacketCoin")},
      {offer("恵みを受けます。軍団Lv.*から"), Cell(buildings, "FeteSys")},
      {offer("宝箱を開けます。軍団Lv.*、"), Cell(buildings, "GodBless")},
      {offer("追い払います。軍団Lv.*、"), Cell(buildings, "GodRobber")},
      {offer("品が当たります。軍団Lv.*から"), Cell(buildings, "Slots")},
      {offer("軍団Lv.*から,1,1,館へ行く,Npc_FamilyDebate"), Cell(buildings, "WenDou")},
      {offer("軍団Lv.*、火・木・土,"), Cell(rules, "GV_SouthOpenLv")},
      {offer("軍団Lv.*、日曜日"), In("TowerWar.h", "lowestLevel = *;")},
      {offer("軍団Lv.*、金曜20時"), Cell({"war-towns.txt", "CityType", "Level"}, "1")},
      {offer("軍団Lv.*、月曜20時"), Cell({"great-war-towns.txt", "guid", "Level"}, "1")},
      {offer("言い負かします。Lv.*、"), Cell(systems, "71")},
      {offer("蛮族を攻めます。Lv.*、"), Cell(systems, "99")},
      {offer("塔を争います。Lv.*、"), Cell(systems, "102")},
      {offer("城を争います。Lv.*、"), Cell(systems, "119")},
      {offer("大戦です。Lv.*、"), Cell(systems, "123")},
      {offer("、*曜日,1,1,館へ行く,Npc_Home_Statue"), DaysOf("9")},
      {offer("から、*曜日に開かれます"), DaysOf("9")},
      {offer("、*曜日,1,1,館へ行く,Npc_FamilyRobber"), DaysOf("10")},
      {offer("から、*曜日に決まった回数"), DaysOf("10")},
      {offer("、*,1,0,挑む,Npc_FamilySouth"), DaysOf("99")},
      {offer("、*曜日,1,0,参加する,Npc_FamilyWar"), DaysOf("102")},
      {offer("、*時,1,0,地図へ,Npc_FamilyBigWar"), DaysOf("119")},
      {offer("、*時,1,0,地図へ,Npc_FamilyCrossWar"), DaysOf("123")},
      {In("LeadLevelUpConfig.csv", ",*曜日に挑もう"), DaysOf("99")},
      {In("NPCWordInstruction/breakout.csv", "#*曜に、はじめの城から"), DaysOf("99")},
      {In("NPCWordInstruction/family-hall.csv", ",*曜日には、館に盗賊が"), DaysOf("10")},
      {In("NPCWordInstruction/tower-war.csv", ",*曜日は、塔攻防戦が"), DaysOf("102")},
      {In("texts/10.txt", "\\n*曜日に、15分ごとの戦い"), DaysOf("102")},
      {In("texts/10.txt", "\\n*曜日は15分ごとに"), DaysOf("102")},
      {In("texts/107.txt", "10704\t決戦は*時。"), DaysOf("119")},
      {In("texts/107.txt", "10705\t決戦は*時。"), DaysOf("123")},
      {offer("一日に*回まで遊べます"), In("Debates.cpp", "debatesOfDay = *,")},
      {In("FamilyBulidWelfare.csv", "毎週の禄は銅銭*,"), In("FamilyStore.cpp", "coinsForLevel = *;")},
      {In("FamilyBulidWelfare.csv", "一日に*回まで祈れる"),
       Cell({"family-prayers.txt", "lev_", "person_pray_times"}, "1..4")},
      {In("FamilyBulidWelfare.csv", "毎日、銅銭*,"), In("packets/RedPackets.cpp", "ERewardType_Coin, 0, *,")},
      {In("FamilyBulidWelfare.csv", "毎日、宝玉*,"),
       In("packets/RedPackets.cpp", "ERewardType_Money, 0, *,")},
      {In("FamilyBulidWelfare.csv", "毎日、星鉄*,"),
       In("packets/RedPackets.cpp", "ERewardType_Item, 30601, *,")}};
  for (const auto& [one, other] : pairs) Compare(one, other);
}

TEST(FiguresInTwoPlaces, ChestsHoldAsMuchAsTheySay) {
  // Each map goes from the id of a draw to one of its columns, so the five can be asked with the
  // same id.
  auto of = [](const char* figure) { return FiguresOf({"draws.txt", "id", figure}); };
  auto draws = of("draw"), items = of("item"), stars = of("stars"), least = of("least"), most = of("most");
  auto heroes = FiguresOf({"heroes.txt", "card_sid_", "init_star_"});
  // A fragment's item number is this plus the number of its hero's card: 31005 belongs to card 5.
  constexpr int firstFragment = 31000;
  // RewardsFrom has made "type:item:count" of each three cells, joined by blanks. Only the first
  // row of the table is looked at.
  for (const Text& shown : FiguresOf({"treasure_chests_config.csv", "type", "type"}).Values()[0].Split(" ")) {
    auto parts = shown.Split(":");
    int item = *ParseInt32(parts[1]), count = *ParseInt32(parts[2]);
    // "nobody" is for an item that is no hero's fragment. An empty text in its place could equal
    // the empty stars of a draw and let any item pass.
    Text hero = heroes.Find(Str(item - firstFragment), "nobody");
    bool comes = false;
    for (auto [id, draw] : draws) {
      // A chest brings an item either by naming it or by drawing among all heroes with a number of
      // stars. The least and the most are read only for a draw that fits; both ends count, and one
      // fitting draw is enough.
      bool isIt = draw.EndsWith("Chest") && (items[id] == parts[1] || stars[id] == hero);
      comes |= isIt && count >= *ParseInt32(least[id]) && count <= *ParseInt32(most[id]);
    }
    EXPECT_TRUE(comes) << "treasure_chests_config.csv shows " << count << " of " << item
                       << ", which no chest of draws.txt brings";
  }
}

class FamilyFigures : public Play {
 protected:
  // Gives the lines that the client shows for a building at this level. The test below counts on
  // their order.
  static List<::Text> LinesOf(FamilyFuncType building, int level) {
    return FamilyBulidWelfareMap::LinesOf(building, level);
  }
};

TEST_F(FamilyFigures, BuildingsOpenAndGrowAsTheirTablesTell) {
  // Comes first: what follows is asked by a player who has a family.
  Do("family 800003");
  int buildings = 0;
  for (auto [type, row] : VNLocalDataManager::GetLocalDataMap<FamilyLevelUpDataMap>()->GetAllFamilyActive()) {
    // The constructor turns the table's type into the building that the game knows. Types without
    // a building end up as enum_family_build_max and have no level to compare.
    BuildDef building = New<WorkShopItemData>(type)->m_defType;
    if (building == enum_family_build_max) continue;
    EXPECT_EQ(row->m_limitLevel, getFamilyBuildOpenLev(building)) << row->m_sysName.View();
    ++buildings;
  }
  // An empty table, or one whose types all lead to no building, must not pass as agreement.
  EXPECT_GT(buildings, 0);
  // Goes through every level of the main building, the highest included, so a welfare table that
  // ends too early fails at the level that it lacks.
  for (int level = 1; level <= getFamilyBuildMaxLev(enum_family_build_main); ++level) {
    auto row = getFamilyTableCell(level);
    auto hall = LinesOf(FamilyFuncType::Chamber, level);
    // The whole sentence is compared, so a change of wording fails here as a changed figure does.
    EXPECT_EQ(hall[0], Str("団員は", row->max_members_, "人まで"));
    EXPECT_EQ(hall[1], Str("軍団資金は", row->warehouse_coin_max_, "まで"));
    EXPECT_EQ(hall[2], Str("霊石は", row->warehouse_stone_max_, "まで"));
    int plays = 0, resets = 0;
    // Fills both numbers through its parameters: the plays of a day and the free resets.
    getSlotMaxNum(level, plays, resets);
    auto slots = LinesOf(FamilyFuncType::Slots, level);
    EXPECT_EQ(slots[0], Str("一日に", plays, "回まで遊べる"));
    EXPECT_EQ(slots[1], Str("無料の回し直しは", resets, "回"));
  }
}

}  // namespace
