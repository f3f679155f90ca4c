/*
 * Runs the resource update against a server kept in the fixture and checks three things: the files
 * on disk, the requests that arrived and the question put to the player. A test publishes a list,
 * calls Start, which runs frames until the update has ended or a dialog is up, and goes on from a
 * dialog with Answer. A further Start in the same test builds on what the last one left on disk,
 * and that is how the old files come about. Reading the server's log with Asked also empties it,
 * so each check sees only the requests since the last reading.
 */
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <csignal>
#include <filesystem>

#include "engine/device/FileChanges.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/play/Player.h"
#include "engine/scene/Clock.h"
#include "game/config/TI18N.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/SessionRecords.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/GameClientAdapter.h"
#include "game/resources/ResourceUpdateManager.h"
#include "game/resources/StreamingAssetUrl.h"
#include "game/ui/LoadingTables.h"
#include "server/UpdateServer.h"
#include "tests/GameCore.h"

namespace {

// The package folder, the player and the server are members and so are made before the
// constructor's body runs; the body then fills the folder with the least that an update reads.
class Update : public testing::Test {
 protected:
  Update() {
    StartGameCore();
    Files::CreateFolder(package);
    // The link has to be made before SetPackaged: until then Packaged() still names the real
    // package, afterwards it would name this folder and the link would point at itself.
    std::filesystem::create_directory_symlink((Paths::Packaged() + "/objects").View(),
                                              (package + "/objects").View());
    Paths::SetPackaged(package);
    Files::CreateFolder(package + "/clientdata");
    Files::CreateFolder(package + "/sharedata");
    SetVersion("1.0.1");
    // The md5 is a marker: tests that find "packaged" in m_netConfigData know that this file was
    // used and no answer of the server.
    Files::Write(package + "/clientdata/net_config.json", R"({"GuestGateList": [], "md5": "packaged"})");
    Files::Write(package + "/clientdata/NetServerLocation.csv", server.Locations());
  }

  // Takes effect at the next Start, as ANewVersionBeginsAnew shows.
  void SetVersion(const char* version) {
    Files::Write(package + "/sharedata/version_config.xml", Str("<v version_str='", version, "'> </v>"));
  }

  // Until it has ended or asks something.
  void Go() {
    while (!finished && Question().IsNone()) World::Frame();
  }
  // finished has to be reset first, or Go would return at once in every start after the first.
  void Start() {
    finished = false;
    updates->StartConfigLoadAndCheckUpdate({updates.Get(), [this] { finished = true; }});
    Go();
  }

  // What the player is asked; none when nothing is.
  Text Question() { return player.Shown("TextDialogOfPublic") ? player.Text("Label_Content") : nullptr; }
  // Go doesn't run a frame while a question is shown, so this counts on the tap having closed the
  // dialog. A question found afterwards is then a new one, even if its text is the same.
  void Answer(const char* button) {
    player.Tap(button);
    Go();
  }

  // Reads from the folder of version 1.0.1 whatever SetVersion has said since. The result is none
  // when there is no such file, which tests use to see that one was deleted.
  Text InVersion(const char* name) { return Files::Read(Str(Paths::Persistent(), "/1.0.1/jp/", name)); }

  Text package = Paths::Home() + "/package";
  Player player;
  UpdateServer server;
  Ref<ResourceUpdateManager> updates = ResourceUpdateManager::GetInstance();
  bool finished = false;
};

}  // namespace

TEST_F(Update, FetchesWhatIsNewOrChanged) {
  server.Publish("/ClientConfig",
                 {{"Lang.csv", "id\n1"}, {"art/Title.assetbundle", "art"}, {"LocalSwitch.csv", "on"}});
  Start();
  EXPECT_TRUE(finished);
  EXPECT_EQ(InVersion("Lang.csv"), "id\n1");
  EXPECT_EQ(InVersion("art/Title.assetbundle"), "art");
  EXPECT_EQ(Files::Read(Paths::Persistent() + "/LocalSwitch.csv"), "on");  // read before the version is known
  // The files are asked for in byte order of their names, where capitals come before small
  // letters, so art/ is last although it was published second.
  EXPECT_EQ(server.Asked(),
            "/NetConfig /ClientConfig /ClientFileUrl /files/Lang.csv /files/LocalSwitch.csv "
            "/files/art/Title.assetbundle ");

  Start();  // nothing is new
  // Without a file to fetch, not even the address of the files is asked for.
  EXPECT_EQ(server.Asked(), "/NetConfig /ClientConfig ");
  // The list stays the same here. That the file is fetched again shows that the disk is looked at
  // too, and not only the list of last time.
  Files::Delete(Paths::Persistent() + "/1.0.1/jp/Lang.csv");
  Start();
  EXPECT_EQ(server.Asked(), "/NetConfig /ClientConfig /ClientFileUrl /files/Lang.csv ");

  // One list with all three cases: Lang.csv has changed, LocalSwitch.csv is the same and isn't
  // fetched, and the art is missing from it and is deleted.
  server.Publish("/ClientConfig", {{"Lang.csv", "id\n2"}, {"LocalSwitch.csv", "on"}});
  Start();
  EXPECT_EQ(InVersion("Lang.csv"), "id\n2");
  EXPECT_TRUE(InVersion("art/Title.assetbundle").IsNone());  // no longer listed
  EXPECT_EQ(server.Asked(), "/NetConfig /ClientConfig /ClientFileUrl /files/Lang.csv ");
}

TEST_F(Update, LeavesOldFilesUntilAllNewOnesAreThere) {
  server.Publish("/ClientConfig", {{"a.csv", "old a"}, {"b.csv", "old b"}, {"c.csv", "old c"}});
  Start();
  server.Publish("/ClientConfig", {{"a.csv", "new a"}, {"b.csv", "new b"}});
  // Changes only what is delivered, not the list, so the content no longer matches what the list
  // says about b.csv.
  server.Set("/files/b.csv", "damaged on its way");
  Start();
  EXPECT_EQ(Question(), TI18N::GetLang(10432, {"b.csv"}));
  Answer("Btn_Center");  // tries again
  EXPECT_EQ(Question(), TI18N::GetLang(10432, {"b.csv"}));
  // The new a.csv arrived whole, but it may not take its place before b.csv is there too; c.csv,
  // which is no longer listed, stays just as long.
  EXPECT_EQ(InVersion("a.csv"), "old a");
  EXPECT_EQ(InVersion("b.csv"), "old b");
  EXPECT_EQ(InVersion("c.csv"), "old c");

  server.Set("/files/b.csv", "new b");
  Answer("Btn_Center");
  EXPECT_TRUE(finished);
  EXPECT_EQ(InVersion("a.csv"), "new a");
  EXPECT_EQ(InVersion("b.csv"), "new b");
  EXPECT_TRUE(InVersion("c.csv").IsNone());
}

// The program is killed at some moment: what the next start finds are all old files or all new ones.
TEST_F(Update, IsNeverHalfDone) {
  std::map<std::string, std::string> files[2];
  for (int state : {0, 1}) {
    // "on"[state] is 'o' for state 0 and 'n' for state 1, so the old files consist of 10000 times
    // the one letter and the new ones of the other.
    for (const char* name : {"a.csv", "b.csv", "sub/c.csv"})
      files[state][name] = std::string(10000, "on"[state]);
  }
  // Runs the update in a child process, kills it after the given seconds unless it has ended by
  // then, and returns how long it ran. The parent shares only the disk with the child: what the
  // child's update manager learned is gone with it.
  auto updateUntil = [this](double seconds) {
    double start = Clock::SteadyNow();
    pid_t child = fork();
    if (child == 0) {
      Start();
      // Leaves without destructors or exit handlers, so the child neither tidies up what the
      // parent still uses nor goes on with the tests.
      _exit(0);
    }
    // With WNOHANG the result is 0 as long as the child runs. SIGKILL may be sent in several
    // rounds; the process number stays the child's until waitpid has collected it.
    while (waitpid(child, nullptr, WNOHANG) == 0) {
      if (Clock::SteadyNow() - start > seconds) kill(child, SIGKILL);
    }
    return Clock::SteadyNow() - start;
  };
  // The first run is never killed and gives the measure for the others. If it takes 0.4 seconds, i
  // = 5 kills after 0.1, and the 20 later runs end 0.02 seconds apart, down to 0.
  double whole = INFINITY;
  for (int i = 20; i >= 0; --i) {
    server.Publish("/ClientConfig", files[0]);
    Start();
    server.Publish("/ClientConfig", files[1]);
    bool isFirst = i == 20;
    double taken = updateUntil(isFirst ? whole : whole * i / 20);
    if (isFirst) whole = taken;
    // Stands in for the next start. A whole Start would fetch the new files anyway and so hide an
    // update left half done.
    FileChanges::Complete();
    // The content of a.csv decides which state is expected, and then all three files must belong
    // to it. Which one it is depends on the moment of the kill, so only the unbroken first run has
    // to reach the new one.
    int state = InVersion("a.csv") == files[1]["a.csv"];
    if (isFirst) {
      EXPECT_EQ(state, 1);
    }
    for (auto& [name, content] : files[state]) ASSERT_EQ(InVersion(name.c_str()), content) << i << name;
  }
}

TEST_F(Update, FilesAndFoldersChangePlaces) {
  server.Publish("/ClientConfig", {{"a", "file"}, {"b/c/d.csv", "deep"}});
  Start();
  // a turns from a file into a folder and b from a folder into a file. The old a has to go before
  // a/x.csv has a place, and b/c with its content before b can be written.
  server.Publish("/ClientConfig", {{"a/x.csv", "inside"}, {"b", "file"}});
  Start();
  EXPECT_EQ(InVersion("a/x.csv"), "inside");
  EXPECT_EQ(InVersion("b"), "file");
}

// What well-formed answers of others look like: the login page of a wireless network, and an empty object.
TEST_F(Update, TakesNoForeignAnswerForAList) {
  server.Publish("/ClientConfig", {{"a.csv", "old"}});
  Start();
  server.Set("/ClientConfig", "<html><head><title>Welcome</title></head><body>Log in</body></html>");
  // This is proper JSON but has neither a list nor an md5, so the config from the package has to
  // stay in use.
  server.Set("/NetConfig", "{}");
  Start();
  EXPECT_TRUE(finished);
  EXPECT_EQ(InVersion("a.csv"), "old");
  EXPECT_EQ(updates->m_netConfigData->md5, "packaged");
}

// A folder lies where a file belongs: no other file changes either.
TEST_F(Update, ChangesNothingWhereOneFileCannot) {
  server.Publish("/ClientConfig", {{"a.csv", "old"}, {"z.csv", "old"}});
  Start();
  Files::CreateFolder(Paths::Persistent() + "/1.0.1/jp/b.csv");
  // Something in the folder keeps it from being removed as an empty one to make room for the file.
  Files::Write(Paths::Persistent() + "/1.0.1/jp/b.csv/kept.txt", "");
  // Would change a.csv, add b.csv and delete z.csv. Because b.csv can't be written, none of the
  // three may happen.
  server.Publish("/ClientConfig", {{"a.csv", "new"}, {"b.csv", "new"}});
  for (int starts : {1, 2}) {
    Start();
    EXPECT_TRUE(finished) << starts;
    EXPECT_EQ(InVersion("a.csv"), "old");
    EXPECT_EQ(InVersion("z.csv"), "old");
    // The second round then also shows that nothing left over from the failed update is carried
    // out afterwards.
    FileChanges::Complete();
  }
  Files::DeleteFolder(Paths::Persistent() + "/1.0.1/jp/b.csv");
  Start();
  EXPECT_EQ(InVersion("a.csv"), "new");
  EXPECT_EQ(InVersion("b.csv"), "new");
}

TEST_F(Update, GoesOnWhenThereIsRoomAgain) {
  server.Publish("/ClientConfig", {{"a.csv", "old"}});
  Start();
  server.Publish("/ClientConfig", {{"a.csv", std::string(500000, 'x')}});
  // By default this signal ends the process when a file grows past the limit. Ignored, it lets the
  // write fail with an error, much as on a full disk.
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit all{}, little{100000, RLIM_INFINITY};
  getrlimit(RLIMIT_FSIZE, &all);
  // Only the soft limit is lowered. A lowered hard limit couldn't be raised again without special
  // rights, and the rest of the test needs the old one back.
  little.rlim_max = all.rlim_max;
  setrlimit(RLIMIT_FSIZE, &little);
  Start();
  EXPECT_EQ(Question(), TI18N::GetLang(10426, {"a.csv"}));
  EXPECT_EQ(InVersion("a.csv"), "old");
  // The first answer leads to the same failure and a second question; after the second answer the
  // update ends without asking a third time.
  Answer("Btn_Center");
  Answer("Btn_Center");
  EXPECT_TRUE(finished);  // with the old file
  EXPECT_EQ(InVersion("a.csv"), "old");

  Start();
  // The limit goes while the question is still up, so the same update succeeds after the tap and
  // no new start is needed.
  setrlimit(RLIMIT_FSIZE, &all);
  Answer("Btn_Center");
  EXPECT_TRUE(finished);
  EXPECT_EQ(InVersion("a.csv").Size(), 500000u);
}

TEST_F(Update, PlaysOnWithoutAFileThatStaysDamaged) {
  server.Publish("/ClientConfig", {{"a.csv", "new"}});
  server.Set("/files/a.csv", "not what the list says");
  Start();
  // As with a full disk, two answers are the end of it. The damaged content isn't kept: there is
  // no file at all rather than a wrong one.
  Answer("Btn_Center");
  Answer("Btn_Center");
  EXPECT_TRUE(finished);
  EXPECT_TRUE(InVersion("a.csv").IsNone());
}

TEST_F(Update, NewTablesOfTheStartCountAtTheNextOne) {
  auto tips = [] { return VNLocalDataManager::GetLocalDataMap<LoadingTipsDataMap>()->TipsDataList; };
  server.Publish("/ClientConfig", {{"LoadingTips.csv", "id,group,description\n1,1,a new tip"}});
  Start();
  // The first start fetches the table, the second is the one that has to read it.
  Start();
  EXPECT_EQ(tips()[0]->description, "a new tip");
}

// A file lies where the version's folder belongs.
TEST_F(Update, HasServersWithoutAFolderToo) {
  // With a file of this name the folder can't be created, so nothing that is fetched can be stored
  // there.
  Files::Write(Paths::Persistent() + "/1.0.1", "");
  Start();
  EXPECT_TRUE(finished);
  EXPECT_EQ(updates->m_netConfigData->md5, "packaged");
}

TEST_F(Update, TakesNothingThatLeadsOutOfItsFolder) {
  // Files belong in 1.0.1/jp, so the two steps up in the list below lead exactly to this file.
  Files::Write(Paths::Persistent() + "/TesselConfig.ini", "mine");
  server.Publish("/ClientConfig",
                 {{"../../TesselConfig.ini", "evil"}, {"/tmp/evil", "evil"}, {"good.csv", "good"}});
  Start();
  EXPECT_TRUE(finished);
  EXPECT_EQ(Files::Read(Paths::Persistent() + "/TesselConfig.ini"), "mine");
  EXPECT_FALSE(Files::Exists("/tmp/evil"));
  // The entries are judged one by one: those that lead elsewhere are passed over, and the rest of
  // the same list is still fetched.
  EXPECT_EQ(InVersion("good.csv"), "good");

  server.Publish("/ClientConfig", {{"more.csv", "more"}});
  // An address that isn't one of the web counts like a failed request and leads to a question.
  // After the tap the address is asked for again, so the corrected one is used.
  server.Set("/ClientFileUrl", "file:///etc/");
  Start();
  EXPECT_EQ(Question(), TI18N::GetLang(10429));
  server.Set("/ClientFileUrl", server.Url("/files/"));
  Answer("Btn_Center");
  EXPECT_EQ(InVersion("more.csv"), "more");
}

TEST_F(Update, PlaysOnWithoutAListThatMakesSense) {
  for (const char* list : {"<list>", "{}", "", "\xff"}) {
    server.Set("/ClientConfig", list);
    Start();
    EXPECT_TRUE(finished) << list;
  }
  // An answer that can't be read is passed over without a word, but no answer at all is put to the
  // player.
  server.Remove("/ClientConfig");
  Start();
  EXPECT_EQ(Question(), TI18N::GetLang(10429));
  server.Set("/ClientConfig", "<list/>");
  Answer("Btn_Center");
  EXPECT_TRUE(finished);
}

TEST_F(Update, KeepsTheNewestListOfServers) {
  Start();
  EXPECT_EQ(updates->m_netConfigData->md5, "packaged");
  server.Set("/NetConfig", R"({"GuestGateList": [{"server_name_": "new"}], "md5": "7"})");
  Start();
  EXPECT_EQ(updates->m_netConfigData->GuestGateList[0]->server_name_, "new");
  EXPECT_TRUE(InVersion("net_config.json").Contains("new"));

  server.Set("/NetConfig", "no json");
  // Called only to empty the log before the start that is checked.
  server.Asked();
  Start();
  EXPECT_EQ(updates->m_netConfigData->GuestGateList[0]->server_name_, "new");
  // The unreadable answer is asked for once more; then the update goes on with the list stored by
  // the start before.
  EXPECT_EQ(server.Asked(), "/NetConfig /NetConfig /ClientConfig ");

  bool isNew = false;
  server.Set("/NetConfig", R"({"GuestGateList": [{"server_name_": "newer"}]})");
  updates->NoWarningDownNetConfig({updates.Get(), [&] { isNew = true; }});
  // Bounded, so that a callback that never comes fails the test instead of hanging it.
  for (int i = 0; i < 1000 && !isNew; ++i) World::Frame();
  EXPECT_TRUE(isNew);
  EXPECT_EQ(VornCore::GetInstance()->GetDataMgr()->configData->GuestGateList[0]->server_name_, "newer");
}

TEST_F(Update, ASilentServerOfServerListsIsLeftAfterTenSeconds) {
  server.StaySilentOnce();
  // Ten seconds of game time are a fifth of a second at this scale. The limit is one of game time,
  // so that is what is measured.
  Clock::SetTimeScale(50);
  double start = Clock::GameTime();
  Start();
  EXPECT_GT(Clock::GameTime() - start, 10);
}

TEST_F(Update, ANewVersionBeginsAnew) {
  server.Publish("/ClientConfig", {{"a.csv", "a"}, {"LocalSwitch.csv", "on"}});
  Start();
  Files::CreateFolder(Paths::Persistent() + "/Bundle/Android");
  Files::CreateFolder(Paths::Persistent() + "/server________3");
  GameClientAdapter::initGameClientEnv();
  Files::Write(GameClient::wr_path_ + "liu.xml", "what he has");
  SetVersion("1.0.2");
  server.Set("/ClientConfig", "<list/>");
  Start();
  EXPECT_EQ(updates->version, "1.0.2");
  // The folders of the old version and of the bundles are gone, while the saves and the servers'
  // files outlive a new version.
  EXPECT_EQ(Join(Files::FoldersIn(Paths::Persistent()), " "), "1.0.2 saves server________3");
  EXPECT_EQ(Files::Read(GameClient::wr_path_ + "liu.xml"), "what he has");
  EXPECT_FALSE(Files::Exists(Paths::Persistent() + "/LocalSwitch.csv"));

  SetVersion("");
  Start();
  EXPECT_TRUE(Files::FolderExists(Paths::Persistent() + "/1.0.2"));
}

TEST_F(Update, TheChosenServersHaveFilesOfTheirOwn) {
  Start();
  // Chooses a group of servers and runs its update to the end; finished must be true, so a
  // question to the player fails the test as well.
  auto update = [this](int group) {
    finished = false;
    updates->SetSelectServerId(group);
    updates->StartServerUpdate({updates.Get(), [this] { finished = true; }});
    Go();
    EXPECT_TRUE(finished);
  };
  auto toReload = [this](bool isServer) {
    Text names;
    // The callback writes to a local variable, so it has to be called before
    // GetClientOrSeverReLoadList returns.
    updates->GetClientOrSeverReLoadList(isServer,
                                        {updates.Get(), [&](List<Text> all) { names = Join(all, " "); }});
    return names;
  };
  server.Asked();
  update(-1);
  EXPECT_EQ(server.Asked(), "");
  EXPECT_EQ(toReload(true), "");

  // One file for each of the two lists: the table is reloaded by the client, heroes.dat by the
  // server side.
  server.Publish("/ServerConfig", {{"FAQData.csv", "faq"}, {"heroes.dat", "heroes"}});
  update(3);
  EXPECT_EQ(Files::Read(Paths::Persistent() + "/server________3/heroes.dat"), "heroes");
  EXPECT_EQ(toReload(false), "FAQData.csv");
  EXPECT_EQ(toReload(true), "heroes.dat");
  EXPECT_TRUE(
      StreamingAssetUrl::GetFileReadPathCheckAllDic("heroes.dat").EndsWith("server________3/heroes.dat"));

  // Without a chosen group the files of group 3 are no longer found, neither as something to
  // reload nor by their path.
  update(-1);
  EXPECT_EQ(toReload(true), "");
  EXPECT_EQ(StreamingAssetUrl::GetFileReadPathCheckAllDic("heroes.dat"), "");

  server.Set("/ServerConfig", "<list/>");
  update(3);  // which has withdrawn them
  EXPECT_EQ(toReload(false), "");
  EXPECT_EQ(toReload(true), "");
  update(7);
  // Choosing another group removes the folder of the one before.
  EXPECT_FALSE(Files::FolderExists(Paths::Persistent() + "/server________3"));
  EXPECT_EQ(toReload(true), "");

  server.Remove("/ServerConfig");  // nobody is asked, and it isn't tried again
  update(7);
  // Drops the failed request from the log, so that the check after the next update sees that
  // update alone.
  server.Asked();
  update(7);
  EXPECT_EQ(server.Asked(), "");
}

// The connection ends during the update, and the player logs in again.
TEST_F(Update, ASecondLoginLetsTheFirstOnesUpdateGo) {
  Start();
  updates->SetSelectServerId(3);
  server.Publish("/ServerConfig", {{"a.dat", "old a"}, {"b.dat", "old b"}});
  bool hasFirstEnded = false;
  updates->StartServerUpdate({updates.Get(), [&] { hasFirstEnded = true; }});
  // Runs frames until the server has seen the request for a.dat, so the first update is certainly
  // under way when the second begins.
  for (double end = Clock::SteadyNow() + 20; server.Asked().find("/files/a.dat") == std::string::npos;) {
    ASSERT_LT(Clock::SteadyNow(), end);
    World::Frame();
  }
  server.Publish("/ServerConfig", {{"a.dat", "new a"}, {"b.dat", "new b"}});
  finished = false;
  updates->StartServerUpdate({updates.Get(), [this] { finished = true; }});
  Go();
  // Gives the first update time to do harm late: its callback may not come, nor may its old
  // content overwrite the new.
  for (int i = 0; i < 100; ++i) World::Frame();
  EXPECT_FALSE(hasFirstEnded);
  for (const char* file : {"a", "b"}) {
    EXPECT_EQ(Files::Read(Str(Paths::Persistent(), "/server________3/", file, ".dat")), Str("new ", file));
  }
}

TEST_F(Update, ANewerPackageIsOfferedOnce) {
  // The answer of the server is handed in directly, and only if the check hasn't already ended
  // without it.
  auto check = [this](const char* answer) {
    finished = false;
    updates->CheckNeedDownLoadApk({updates.Get(), [this] { finished = true; }});
    if (!finished) updates->GetApkDownUrlWWWFinish(answer, "https://127.0.0.1/game.apk");
  };
  check("0");
  EXPECT_TRUE(finished);
  check("2");  // the old one won't do
  EXPECT_EQ(Question(), TI18N::GetLang(10436));
  player.Tap("Btn_Left");
  EXPECT_FALSE(finished);
  // With "1" the left button lets the player go on, where with "2" it didn't. The offer once
  // declined isn't made again by the next check.
  check("1");
  player.Tap("Btn_Left");
  EXPECT_TRUE(finished);
  check("1");
  EXPECT_TRUE(finished);
  EXPECT_EQ(Question(), nullptr);
}
