// The client's settings and tables.
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Numbers.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "game/config/ActivityConfigUpdataManager.h"
#include "game/config/ConfigUtlis.h"
#include "game/config/LanguageMap.h"
#include "game/config/PhoneEffectLevelConfigMap.h"
#include "game/config/PingPongTimeDataMap.h"
#include "game/config/PreserveSetting.h"
#include "game/config/SmallTables.h"
#include "game/config/TI18N.h"
#include "game/config/TesselConfig.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornInstance.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/login/ServerTables.h"
#include "game/native/events/ActivityEvents.h"
#include "game/resources/StreamingAssetUrl.h"

namespace {

// The folder is asked for at each call, so the name always belongs to the persistent path in force
// at that moment.
Text InPersistent(const char* name) {
  return Str(Paths::Persistent(), "/", name);
}

// The client as it starts. Files in the persistent folder stand in for those that ship.
class TablesOfTheClient : public testing::Test {
 protected:
  // Frames run until the start set of tables is in: NetServerLocation is there and nothing is left
  // to load. ConfigLoadedCount counts down what still waits, from MaxLoadCount right after
  // StartLoadConfig to 0 at the end. A test that wants a file of its own read here has to write it
  // before this call.
  void Start() {
    Clock::UseFixedSteps(1 / 30.);
    GameObject::Create("VornCore")->Add<VornInstance>();
    Run([] {
      return VNLocalDataManager::GetLocalDataMap<NetServerLocation>() && !tables->ConfigLoadedCount();
    });
  }
  // The condition is asked before each frame, so one that holds already costs no frame, and once
  // more at the end, so it must bear being asked again without side effects. 1000 frames at the
  // fixed step are about 33 seconds of game time. ASSERT_TRUE leaves only this function: the
  // calling test goes on after a failure.
  static void Run(const std::function<bool()>& until) {
    for (int i = 0; i < 1000 && !until(); ++i) World::Frame();
    ASSERT_TRUE(until());
  }
  static inline Ref<VNLocalDataManager> tables = VNLocalDataManager::GetInstance();
};

// Feeds the rows straight to the table's parser, without files or frames, so that an Error it
// throws reaches the EXPECT_THROW around the call. The first row is the heading, even where a test
// passes "" for it.
template <class T>
Ref<T> Filled(List<Text> rows) {
  auto table = New<T>();
  table->SetMapCsv(rows);
  return table;
}

}  // namespace

// --- INI files.

TEST(Settings, IniValuesKeepTheirTypes) {
  Text path = InPersistent("a.ini");
  // "early" stands before any section and is found under "Default". The last three lines are the
  // odd ones: two equals signs, none at all, and a quote that is never closed. They must not keep
  // the rest from being read.
  Files::Write(path,
               "early = 1\n# a comment\n[UserData]\nResVersion=3\nName=\"two words\"\nScale=1.5\nOpen=TRUE\n"
               "a=b=c\nnothing\nOdd=\"\n");
  auto file = New<ConfigUtlis>(path);
  auto check = [&] {
    EXPECT_EQ(file->Get<int>("Default", "early"), 1);
    EXPECT_EQ(file->Get<int>("UserData", "ResVersion"), 3);
    EXPECT_EQ(file->Get<Text>("UserData", "Name"), "two words");
    EXPECT_EQ(file->Get<float>("UserData", "Scale"), 1.5f);
    EXPECT_TRUE(file->Get<bool>("UserData", "Open"));
    // A text asked for as a number gives 0; it neither throws nor gets converted.
    EXPECT_EQ(file->Get<int>("UserData", "Name"), 0);
  };
  check();
  // The section counts five entries here, while the file written further down has four keys of it:
  // none of the three odd lines is written back.
  EXPECT_EQ(file->GetSection("UserData").Count(), 5);

  file->Set("UserData", "ResVersion", 3);  // as it is: nothing is written
  EXPECT_TRUE(Files::Read(path).Contains("comment"));
  // Set and Delete cancel each other out, but they do make the file be written anew. That shows
  // what a rewrite does: the comment is lost, "early" gets its [Default] heading, TRUE becomes
  // True, and the emptied section "Other" leaves no heading behind.
  file->Set("Other", "gone", 1);
  file->Delete("Other", "gone");
  EXPECT_EQ(Files::Read(path),
            "[Default]\nearly=1\n\n[UserData]\nResVersion=3\nName=\"two words\"\nScale=1.5\nOpen=True\n\n");
  // Reads back what the class itself has written; the same checks have to hold, so types and
  // quotes survive the round trip.
  file = New<ConfigUtlis>(path);
  check();

  // A bare word that is neither number nor truth value nor quoted makes the whole file fail.
  Files::Write(path, "a=many\n");
  EXPECT_THROW(New<ConfigUtlis>(path), Error);
}

TEST(Settings, DamagedConfigStartsAnew) {
  TesselConfig::InitConfig();
  EXPECT_EQ(TesselConfig::ResVersion(), 0);
  TesselConfig::SetResVersion(7);
  // The second InitConfig has to find the 7 in the file, which shows that SetResVersion stores it
  // at once.
  TesselConfig::InitConfig();
  EXPECT_EQ(TesselConfig::ResVersion(), 7);

  // "7x" is no number. InitConfig doesn't pass the failure on but starts with ResVersion 0 and
  // writes that over the damaged file, so the next start finds a readable one.
  Files::Write(InPersistent(TesselConfig::ConfigPath), "[UserData]\nResVersion=7x\n");
  TesselConfig::InitConfig();
  EXPECT_EQ(TesselConfig::ResVersion(), 0);
  EXPECT_TRUE(Files::Read(InPersistent(TesselConfig::ConfigPath)).Contains("ResVersion=0"));
}

// Names may hold signs that mean something in the file.
TEST(Settings, RecentAchievementsAreKept) {
  TesselConfig::InitConfig();
  EXPECT_EQ(TesselConfig::RecentAchievement()->finished.Count(), 0);
  auto recent = New<AchievementRecentFinish>();
  // Brackets, quotes and the equals sign would break the stored form. They come back as blanks and
  // aren't restored, so the name returns with blanks at both ends, which is why the check trims
  // it. In the same way "a_b" returns as "a b".
  recent->userName = "[\"趙=雲\"]";
  recent->finished.Add("3001", {"a_b", 5});
  TesselConfig::SetRecentAchievement(recent);
  TesselConfig::InitConfig();
  recent = TesselConfig::RecentAchievement();
  EXPECT_EQ(recent->userName.Trim(), "趙 雲");
  ASSERT_TRUE(recent->finished.Contains("3001"));
  EXPECT_EQ(recent->finished["3001"], std::pair(Text("a b"), 5));
}

// --- The player's preferences.

// Each alone, so that no two are stored in one place.
TEST(Settings, PreferencesBelongToTheirAccount) {
  auto settings = PreserveSetting::GetInstance();
  auto& to = *settings;
  // Whoever adds a preference that belongs to the account lists it here or below; one that is left
  // out isn't checked.
  Stored<bool>* const flags[] = {&to.AutoFight,
                                 &to.SkipHeroOp4Scene,
                                 &to.SkipHeroOp4Other,
                                 &to.WorldChatOpen,
                                 &to.ArmyGroupChatOpen,
                                 &to.FriendChatOpen,
                                 &to.QueueChatOpen,
                                 &to.SecondWorldChatOpen,
                                 &to.SecondSystemChatOpen,
                                 &to.SecondFamilyChatOpen,
                                 &to.GameCBPtalkOpen,
                                 &to.BAttainMaxLvExp,
                                 &to.BNeedMaxLvExp,
                                 &to.BDataSucceedGuide};
  Stored<int>* const numbers[] = {&to.FightSpeedIdx, &to.PetFollow, &to.IMaxLvExp_LV};
  // A snapshot of every listed preference as text: place 0 is BossIntroduceRecord, 1 to 14 are the
  // flags, 15 to 17 the numbers. The calls of belongs further down count places in this same order
  // and have to be kept in step with it.
  auto all = [&] {
    std::vector<std::string> values = {Str(to.BossIntroduceRecord.Get()).String()};
    for (auto* flag : flags) values.push_back(Str(flag->Get()).String());
    for (auto* number : numbers) values.push_back(Str(number->Get()).String());
    return values;
  };
  settings->SetUserName("zhang");
  const auto first = all();
  // Each preference gets a user of its own, guan0, guan1 and so on, who must start out with the
  // same values as zhang. After the change only this one place may differ from the first snapshot:
  // two preferences stored under one key would show up as a second difference when the user is
  // chosen again.
  auto belongs = [&](std::size_t place, const auto& change) {
    Text user = Str("guan", place);
    settings->SetUserName(user);
    change();
    auto changed = first;
    // Only the changed place is taken over. Taking the whole snapshot would hide a neighbour that
    // changed along with it.
    changed[place] = all()[place];
    EXPECT_NE(changed, first) << place;
    settings->SetUserName("zhang");
    EXPECT_EQ(all(), first) << place;
    settings->SetUserName(user);
    EXPECT_EQ(all(), changed) << place;
  };
  std::size_t place = 0;
  belongs(place++, [&] { to.BossIntroduceRecord = Text("1,2"); });
  // Turned over rather than set, so that the value differs from its default whichever that is. The
  // 7 for the numbers must likewise be no default, or EXPECT_NE fails.
  for (auto* flag : flags) belongs(place++, [&] { *flag = !*flag; });
  for (auto* number : numbers) belongs(place++, [&] { *number = 7; });

  // Set while guan17 is the user and read as zhang, so it can't lie under the name of either.
  settings->GameMusicOpen = false;
  settings->SetUserName("zhang");
  EXPECT_FALSE(settings->GameMusicOpen);  // of the device
  settings->FightSpeedIdx = 2;
  settings->SecondWorldChatOpen = false;
  // FightSpeedIdx goes from 2 back to 0, but the music, which was off before, has to stay off.
  settings->SetToDefault();
  EXPECT_EQ(settings->FightSpeedIdx, 0);
  EXPECT_FALSE(settings->GameMusicOpen);  // a new lord on a silent device
  EXPECT_FALSE(settings->SecondWorldChatOpen);
}

// The child process stores the mark and ends by _exit, which runs no destructors and no exit
// handlers. The parent waits for it and then asks: it gets true only if FinishPreLogin has itself
// brought the mark to where another process can read it.
TEST(Settings, FirstStartIsRememberedWhateverHappensNext) {
  if (int child = fork()) {
    waitpid(child, nullptr, 0);
  } else {
    PreserveSetting::GetInstance()->FinishPreLogin();
    _exit(0);  // as a crash would: nothing is tidied up
  }
  EXPECT_TRUE(PreserveSetting::GetInstance()->PreLogin());
}

// --- Tables by themselves.

TEST(Tables, KeyedTexts) {
  // Of two rows with one key the first counts, and quotes keep a comma within the text. "x" is too
  // short for a key and its row isn't taken, so Translate gives back the key itself.
  auto texts =
      Filled<LanguageMap>({"key,text", "hp,\"兵力,多\"", "hp,second", "x,too short a key", "none", "no,"});
  EXPECT_EQ(texts->Translate("hp", true), "兵力,多");
  EXPECT_EQ(texts->Translate("x", true), "x");
  EXPECT_EQ(texts->Translate("no", false), "");
  EXPECT_EQ(texts->Translate("", true), "");
}

TEST(Tables, FeaturesByVersionAndChannel) {
  using enum EControlType;
  // The cells are the name, the highest version, the lowest version and the channels. Both ends
  // belong to the range. The second row names the same control in small letters with too few
  // cells, and must not disturb the first.
  auto gates =
      Filled<VersionControlMap>({"", "ControlType_Lobi,1.2.0,1.0.5,jp|kr\r", "controltype_lobi,1.0"});
  struct {
    const char *version, *channel;
    bool isShown;
  } cases[] = {{"1.0.4", "", false}, {"1.0.5", "", true},    {"1.1.0", "jp", true}, {"1.1.0", "kr", true},
               {"1.1", "us", false}, {"1.2", "", true},      {"1.2.0", "", true},   {"1.2.0.0", "", false},
               {"1.2.1", "", false}, {"unknown", "us", true}};
  for (auto [version, channel, isShown] : cases) {
    EXPECT_EQ(gates->VersionCheckShow(ControlType_Lobi, version, channel), isShown) << version << channel;
  }
  // ControlType_Null has no row here and isn't shown, whereas a table without any rows hides
  // nothing.
  EXPECT_FALSE(gates->VersionCheckShow(ControlType_Null, "1.1", ""));
  EXPECT_TRUE(Filled<VersionControlMap>({""})->VersionCheckShow(ControlType_Lobi, "1", ""));
}

TEST(Tables, RowsAreListsOfFields) {
  struct Hero : Shared {
    int id = 0;
    Text name;
    float speed = 0;
    bool isLeader = false;
    EControlType control{};
    List<int> skills;
    List<Text> titles;
  };
  auto read = [](List<Text> lines) {
    // The cells go to these members by position, not by the heading, so the order here has to be
    // that of the columns.
    return ReadRows<Hero>(lines, &Hero::id, &Hero::name, &Hero::speed, &Hero::isLeader, &Hero::control,
                          &Hero::skills, &Hero::titles);
  };
  // Blanks around a number and the carriage return at the end are dropped, -1.5e1 is -15, and
  // names of an enum match in any case. "a||b" gives two titles, as the empty part is left out.
  // The line with nothing but "\r" is no row. In the last one empty cells leave 0 or nothing.
  auto heroes = read({"header", " 7 ,趙雲,-1.5e1,TRUE,controltype_lobi,1|2,a||b\r", "\r", ",,,1,0,,"});
  ASSERT_EQ(heroes.Count(), 2);
  EXPECT_EQ(heroes[0]->id, 7);
  EXPECT_EQ(heroes[0]->name, "趙雲");
  EXPECT_EQ(heroes[0]->speed, -15);
  EXPECT_TRUE(heroes[0]->isLeader);
  EXPECT_EQ(heroes[0]->control, EControlType::ControlType_Lobi);
  EXPECT_EQ(heroes[0]->skills[1], 2);
  EXPECT_EQ(heroes[0]->titles[1], "b");
  EXPECT_EQ(heroes[1]->id, 0);
  EXPECT_TRUE(heroes[1]->isLeader);
  // Each line spoils one thing: too few cells, then a wrong id, speed, truth value, enum name and
  // skill, and last a number beyond the range of int.
  for (const char* wrong :
       {"1", "x,,,,0,,", "1,,fast,,0,,", "1,,,yes,0,,", "1,,,,Other,,", "1,,,,0,a,", "99999999999,,,,0,,"}) {
    EXPECT_THROW(read({"", wrong}), Error) << wrong;
  }
  EXPECT_EQ(Cells("1|-2.5|3").GetPoint(0), (Vec3{1, -2.5, 3}));
  EXPECT_THROW(Cells("1|x|3").GetPoint(0), Error);
}

TEST(Tables, RowsThatDontFitFailTheTable) {
  EXPECT_THROW(Filled<LocalPushDataMap>({"", "a,b,c,d,e"}), Error);
  // Six cells are needed. The carriage return does no harm, and a line of blanks isn't counted as
  // a row.
  EXPECT_EQ(Filled<LocalPushDataMap>({"", "a,b,c,d,e,f\r", " "})->GetLocalPushDataList().Count(), 1);
  EXPECT_THROW(Filled<PingPongTimeDataMap>({"", "1,2,x,4"}), Error);
  EXPECT_THROW(Filled<PingPongTimeDataMap>({"", "1,2,,4"}), Error);
  // Without a row RunPong keeps its 20; otherwise it is the fourth cell. Unlike in ReadRows above,
  // an empty cell is an error here.
  EXPECT_EQ(Filled<PingPongTimeDataMap>({""})->RunPong, 20);
  EXPECT_EQ(Filled<PingPongTimeDataMap>({"", "1,2,3,4\r"})->RunPong, 4);
  // What a repeated key does depends on the table: this one throws, UrlMap takes the last row.
  EXPECT_THROW(Filled<TI18NDataMap>({"id,lang_jp", "1,a", "1,b"}), Error);
  EXPECT_EQ(Filled<UrlMap>({"", "a,1", "", "a,2\r"})->GetUrlByKey("a"), "2");
}

TEST(Tables, NoCommaCutsOffAText) {
  // The heading sets how many cells a row may have. A comma inside a text makes one cell more than
  // that, and the table fails instead of showing a text that is cut off. A third heading makes
  // room for the third cell.
  EXPECT_THROW(Filled<UrlMap>({"key,url", "a,1,2"}), Error);
  EXPECT_EQ(Filled<UrlMap>({"key,url,remark", "a,1,2"})->GetUrlByKey("a"), "1");
  EXPECT_THROW(Filled<NPCWordInstruction>({"key,text", "Artifact,神器は, 強くなる。"}), Error);
}

// --- Tables as the client loads them.

TEST_F(TablesOfTheClient, TextsWithPlaceholders) {
  // Row 2 holds a backslash and an n, which come out as a line break. Row 5 is too short to have a
  // Japanese text but still counts as existing.
  Files::Write(
      InPersistent("Lang.csv"),
      "id,lang_en,lang_jp\r\n1,Hello,今日は\n2,,一行目\\n二行目\n3,,{0}は{1}\n4,,{0}が{0}\n5,only\n");
  EXPECT_EQ(TI18N::GetLang(1), "");
  EXPECT_FALSE(TI18N::CheckLangExist(1));
  Start();
  EXPECT_TRUE(TI18N::CheckLangExist(5));
  EXPECT_EQ(TI18N::GetLang(1), "今日は");
  EXPECT_EQ(TI18N::GetLang(2), "一行目\n二行目");
  EXPECT_EQ(TI18N::GetLang(5), "");
  EXPECT_EQ(TI18N::GetLang(3, {"趙雲", 5}), "趙雲は5");
  // Placeholders are filled one after another, so a "{1}" brought in by the first argument is
  // itself filled by the second.
  EXPECT_EQ(TI18N::GetLang(3, {"{1}", 5}), "5は5");
  EXPECT_EQ(TI18N::GetLang(3, {}), "{0}は{1}");
  EXPECT_EQ(TI18N::GetLang(3, {1}), "????");
  EXPECT_EQ(TI18N::GetLang(4, {1}), "????");
  // With arguments an empty text is reported just like a missing row; without them row 5 gave "".
  EXPECT_EQ(TI18N::GetLang(5, {1}), "text not find: 5");
  EXPECT_EQ(TI18N::GetLang(6, {1}), "text not find: 6");
}

TEST_F(TablesOfTheClient, OneWithoutItsClassIsPassedOver) {
  // Neither name has a table class. Start has to come to its end all the same, which is all that
  // is checked.
  VNLocalDataManager::Registry().push_back({VNLocalDataManager::Set::Start, {"Early", "WithoutClass"}});
  Start();
}

TEST_F(TablesOfTheClient, NormalSetLoadsSomeFilesInEachFrameAndOnce) {
  Start();
  // Held on to, so that the check below can tell a newly made table from the one of the start set.
  auto early = VNLocalDataManager::GetLocalDataMap<TI18NDataMap>();
  int calls = 0;
  Callback<> loaded = {tables.Get(), [&] { ++calls; }};
  tables->StartLoadConfig(nullptr, loaded);
  int all = VNLocalDataManager::MaxLoadCount();
  EXPECT_EQ(tables->ConfigLoadedCount(), all);
  // Stops at the first fall of the count. That it is still above 0 then shows that the files are
  // spread over several frames.
  Run([&] { return tables->ConfigLoadedCount() < all; });
  EXPECT_GT(tables->ConfigLoadedCount(), 0);
  EXPECT_FALSE(VNLocalDataManager::GetLocalDataMap<UrlMap>());  // the last one
  Run([&] { return calls > 0; });
  EXPECT_TRUE(VNLocalDataManager::GetLocalDataMap<UrlMap>());
  EXPECT_FALSE(VNLocalDataManager::GetLocalDataMap<TI18NDataMap>() == early);

  // Asked again, the manager has nothing to load: the count is 0 at once, and the callback hasn't
  // run a second time.
  tables->StartLoadConfig(nullptr, loaded);
  EXPECT_EQ(tables->ConfigLoadedCount(), 0);
  EXPECT_EQ(calls, 1);
}

TEST_F(TablesOfTheClient, ServersTablesReplaceThose) {
  Start();
  StreamingAssetUrl::SetSeverUrl(3);
  Text folder = StreamingAssetUrl::WriteServerUrl();
  int calls = 0;
  // Waits for one more call than before, so it can be used again and again. Each reload has to
  // call back, even when files are missing, damaged or not named at all.
  auto reload = [&](List<Text> names) {
    int before = calls;
    tables->ReloadAllClientFile(names, {tables.Get(), [&] { ++calls; }});
    Run([&] { return calls > before; });
  };
  auto pong = [] { return VNLocalDataManager::GetLocalDataMap<PingPongTimeDataMap>()->RunPong; };
  Files::CreateFolder(folder);
  Files::Write(folder + "/PingPongTimeConfig.csv", "\n1,2,3,4\n");
  // The two files that don't exist must not keep the first from being taken.
  reload({"PingPongTimeConfig.csv", "Missing.csv", "NoTable.csv"});
  EXPECT_EQ(pong(), 4);
  Files::Write(folder + "/PingPongTimeConfig.csv", "\n1,2,3,many\n");
  // "many" is no number: the table that was read before stays in force.
  reload({"PingPongTimeConfig.csv"});
  EXPECT_EQ(pong(), 4);
  // Without a list the server's table is given up and RunPong is 20 again.
  reload(nullptr);  // the next server has none
  EXPECT_EQ(pong(), 20);
  reload(List<Text>::New());
  EXPECT_EQ(tables->ConfigLoadedCount(), 0);

  EXPECT_TRUE(VNLocalDataManager::IsClientReLoadFile("Lang.csv"));
  EXPECT_TRUE(VNLocalDataManager::IsClientReLoadFile("LoadingTips"));
  EXPECT_FALSE(VNLocalDataManager::IsClientReLoadFile("LocalSwitch.csv"));
}

TEST_F(TablesOfTheClient, ActivitiesFilesAreKept) {
  using enum EActConfigUpdateType;
  Start();
  // The result isn't used: the call is there so that the manager exists before the first event is
  // sent.
  ActivityConfigUpdataManager::GetInstance();
  auto& send = ServerEvents::ReceieveConfigFileFormServer;
  send(Req_Update, "spring.xml", 12, "<a/>");
  send(Res_Update, "empty.xml", 3, nullptr);
  // Config_Equal changes nothing: the entry below still has 12, not 13.
  send(Config_Equal, "spring.xml", 13, "");
  // A name becomes a path below Activities and an entry in the list of versions. So anything with
  // a folder, a blank or a comma in it is refused, and so is an empty one.
  for (const char* name : {"../outside.xml", "/tmp/outside.xml", "a/b.xml", "a b.xml", "a,b.xml", ""}) {
    EXPECT_THROW(send(Req_Update, name, 1, ""), Error) << name;
  }
  EXPECT_FALSE(Files::Exists(InPersistent("Activities/ActivityResourceVersion.xml")));
  // Type_Max ends the transfer; only now is the list of versions written.
  send(Type_Max, "", 0, "");
  EXPECT_EQ(Files::Read(InPersistent("Activities/spring.xml")), "\n<a/>\n");
  EXPECT_EQ(Files::Read(InPersistent("Activities/empty.xml")), "\n\n");
  auto held = ResourceData::ReadList(Files::Read(InPersistent("Activities/ActivityResourceVersion.xml")));
  ASSERT_EQ(held.Count(), 2);
  EXPECT_EQ(held[0].fileLocalName, "spring.xml");
  EXPECT_EQ(held[0].MD5, "12");
  EXPECT_EQ(held[1].fileServerName, "empty.xml");
}
