/*
 * Checks how a resource path becomes an asset: through the index to a bundle, or else to what the
 * package ships, with updated files going first. The Resources fixture lays out such files under
 * the home folder and then asks the game's managers; Unpacking builds on it to run the updater
 * over archives and patches. The managers and paths are shared by the whole process, so the
 * fixture sets the package folder and drops the index before each test. Files have to be written
 * before the index is forgotten or a table reloaded. Work that takes frames is driven by calling
 * World::Frame().
 */
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <csignal>

#include "abi/BattleEnums.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Bytes.h"
#include "engine/device/Archive.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/device/Settings.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Clock.h"
#include "game/config/TesselConfig.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/resources/AssetBundleManager.h"
#include "game/resources/AssetBundlePoolMgr.h"
#include "game/resources/AssetIndexMgr.h"
#include "game/resources/BattleResourceCollect.h"
#include "game/resources/FestivalResDataMap.h"
#include "game/resources/GameResourceMgr.h"
#include "game/resources/ResourcePool.h"
#include "game/resources/ResourceUpdateManager.h"
#include "game/resources/ServerConfigLoader.h"
#include "game/resources/StreamingAssetUrl.h"
#include "game/resources/Updater2.h"
#include "tests/GameCore.h"

namespace {

// --- An index of bundles, field by field.

void AddText(ByteWriter& message, int field, std::string_view text) {
  // The number before the text is a protobuf key: the field shifted by three bits, with 2 for a
  // value that follows its length. Field 1 gives 10, field 4 gives 34.
  message.WriteCompact(field << 3 | 2).WriteLongText(text);
}

// The pointers are not copied, so the texts must outlive the call of Index(); the tests pass
// literals. An empty list writes no field at all.
struct Asset {
  const char *path, *bundle;
  std::vector<const char*> normal = {}, base = {};
};

std::string Index(const std::vector<Asset>& assets, const std::vector<const char*>& bundles) {
  ByteWriter index;
  for (const Asset& asset : assets) {
    ByteWriter message;
    AddText(message, 1, asset.path);
    AddText(message, 2, asset.bundle);
    // A plain number has 0 in the low bits of its key, so the key of field 3 is just 3 << 3, which
    // is 24.
    message.WriteCompact(3 << 3).WriteCompact(ToInt(BundleType::UI));
    for (const char* name : asset.normal) AddText(message, 4, name);
    for (const char* name : asset.base) AddText(message, 5, name);
    // A nested message has the same form as a text, its length and then its bytes, so AddText()
    // serves for both. Assets go to field 1 of the index and bundles to field 2, and duplicates
    // are written as they come.
    AddText(index, 1, message.Bytes());
  }
  for (const char* name : bundles) {
    ByteWriter message;
    AddText(message, 1, name);
    message.WriteCompact(5 << 3).WriteCompact(ToInt(BundleType::UI)).WriteCompact(9 << 3).WriteCompact(1);
    AddText(index, 2, message.Bytes());
  }
  return index.Bytes();
}

class Resources : public testing::Test {
 protected:
  // The order matters: the core has to run before its resource manager can be asked for. The index
  // manager outlives a test, so what an earlier one left in it is dropped, and isUpdate is set
  // because the index answers nothing without it.
  Resources() {
    StartGameCore();
    Paths::SetPackaged(package);
    Files::CreateFolder(package);
    AssetIndexMgr::GetInstance()->isUpdate = true;
    AssetIndexMgr::GetInstance()->Forget();
    resources = VornCore::GetInstance()->GetResourceMgr();
  }

  static Text In(const Text& name) { return Str(Paths::Persistent(), "/", name); }
  static void Write(const Text& path, const std::string& content) {
    Files::CreateFolder(Files::Folder(path));
    Files::Write(path, content);
  }
  // What ships.
  void Ship(const char* path, const char* tree) { Write(Str(package, "/objects/", path, ".xml"), tree); }

  // Bundles as they lie when they have been unpacked.
  static void Install(const std::string& index,
                      const std::map<std::string, std::vector<PackedFile>>& bundles) {
    Write(AssetIndexMgr::GetBundleInfoConfig(), index);
    for (auto& [name, files] : bundles) {
      // The folder UI has to agree with the BundleType::UI that Index() writes for each bundle, as
      // the path is made from that type.
      Write(In(Str("Bundle/Android/UI/", name, ".bundle")), WritePack(files));
    }
    // Makes the next question read the index just written. Assets that the resource manager
    // already keeps are not touched by this; a test that wants them from the bundles has to call
    // ClearResources(true) too.
    AssetIndexMgr::GetInstance()->Forget();
  }

  // Puts a table where the files of server 1 lie and has it read from there. The callback holds a
  // reference to isLoaded, which is sound because the loop doesn't leave before it was called; if
  // it never came, the test would hang. Initiate() comes last, when the rows are there to be used.
  void LoadTable(const char* name, const std::string& rows) {
    StreamingAssetUrl::SetSeverUrl(1);
    Write(StreamingAssetUrl::GetPersistentServerPath(name, false), rows);
    bool isLoaded = false;
    VNLocalDataManager::GetInstance()->ReloadAllClientFile({name},
                                                           {resources.Get(), [&] { isLoaded = true; }});
    while (!isLoaded) World::Frame();
    resources->Initiate();
  }

  // Runs frames of 0.05 seconds of game time, not of real time, so 0.2 seconds are about four
  // frames however fast the machine is. The fixed steps stay switched on afterwards.
  static void PassSeconds(double seconds) {
    Clock::UseFixedSteps(0.05);
    for (double end = Clock::GameTime() + seconds; Clock::GameTime() < end;) {
      World::Frame();
    }
  }

  // The name of the part that tells where a tree is from.
  Text From(const Ref<GameObject>& tree) { return tree ? tree->Child(0)->Name() : "nowhere"; }
  Text Load(const char* path) { return From(resources->GetResourceByPath<GameObject>(path)); }

  // Gets its value before the body of the constructor runs, so Paths::Home() is asked before
  // StartGameCore().
  Text package = Paths::Home() + "/package";
  Ref<GameResourceMgr> resources;
};

}  // namespace

TEST_F(Resources, FilesLieWhereTheNewestCopyIs) {
  using namespace StreamingAssetUrl;
  // One separator is put between the parts unless the base already ends in a slash of either kind.
  // An empty base still gets one, and an empty list adds nothing, not even a slash.
  EXPECT_EQ(PathCombine("", {"a"}), "/a");
  EXPECT_EQ(PathCombine("x/", {"a", "b"}), "x/a/b");
  EXPECT_EQ(PathCombine("x\\", {"a"}), "x\\a");
  EXPECT_EQ(PathCombine("x", {"a"}), "x/a");
  EXPECT_EQ(PathCombine("x", List<Text>::New()), "x");

  EXPECT_EQ(GetPersistentPath("", true), Str("file:///", Paths::Persistent(), "/"));
  EXPECT_EQ(GetFileReadPath("a.csv", false), package + "/clientdata/a.csv");
  Write(In("a.csv"), "x");
  EXPECT_EQ(GetFileReadPath("a.csv", true),
            Str("file:///", Paths::Persistent(), "/a.csv"));  // no version yet
  // From here on the folder of the version is searched instead of the persistent root. The copy of
  // a.csv in the root is still there, yet GetFileReadPath() falls back to the package, and only
  // the variant without version finds it.
  SetVersionUrl("1.0.1", "jp");
  SetSeverUrl(3);
  EXPECT_EQ(GetFileReadPath("a.csv", false), package + "/clientdata/a.csv");
  EXPECT_EQ(GetFileReadPathWithoutVersion("a.csv", false), In("a.csv"));
  EXPECT_EQ(GetFileReadPathCheckAllDic("a.csv"), "");
  Write(In("1.0.1/jp/a.csv"), "x");
  EXPECT_EQ(GetFileReadPathCheckAllDic("a.csv"), Str("file:///", In("1.0.1/jp/a.csv")));
  // Both copies exist now, and the one of the server goes before the one of the version.
  Write(In("server________3/a.csv"), "x");
  EXPECT_EQ(GetFileReadPathCheckAllDic("a.csv"), Str("file:///", In("server________3/a.csv")));

  Write(package + "/sharedata/heroes.dat", "heroes");
  EXPECT_EQ(ServerConfigLoader::LoadBytesFile(ServerConfigLoader::LocalConfigDir() + "heroes.dat"), "heroes");
  // On Android the folder is a jar: address instead of a plain path, and LoadBytesFile() has to
  // read the same file through it.
  Paths::SetPlatform(PlatformKind::Android);
  EXPECT_TRUE(ServerConfigLoader::LocalConfigDir().StartsWith("jar:file://"));
  EXPECT_EQ(ServerConfigLoader::LoadBytesFile(ServerConfigLoader::LocalConfigDir() + "heroes.dat"), "heroes");
  EXPECT_TRUE(ServerConfigLoader::LoadBytesFile(In("missing")).IsNone());
}

TEST_F(Resources, TheIndexTellsWhereAssetsAre) {
  Ref<AssetIndexMgr> index = AssetIndexMgr::GetInstance();
  // The two asset paths differ only in case, so they are one asset to the index, and the first
  // entry stays: the bundle is ui_bag, not other. The answer to any spelling is the path as the
  // first entry spells it.
  std::string file = Index(
      {{"/RResources/Ui/Bag/Root", "ui_bag", {"share"}, {"ui_common"}}, {"/rresources/ui/BAG/root", "other"}},
      {"ui_common", "../../../evil"});
  index->isUpdate = false;
  Install(file, {});
  EXPECT_EQ(index->GetBundleAssetPath("/RResources/Ui/Bag/Root"), "");  // the update isn't over
  index->isUpdate = true;
  EXPECT_EQ(index->GetBundleAssetPath("/rresources/UI/bag/root"), "/RResources/Ui/Bag/Root");
  EXPECT_EQ(index->GetBundleName("/RResources/Ui/Bag/Root"), "ui_bag");
  EXPECT_EQ(Join(index->GetNormalDependencies("/RResources/Ui/Bag/Root"), " "), "share");
  EXPECT_EQ(Join(index->GetBaseDependencies("/RResources/Ui/Bag/Root"), " "), "ui_common");
  // The bundle is found whatever the case, but the path keeps the spelling of the question, not
  // that of the index.
  EXPECT_EQ(index->GetBundlePath("UI_common"), "/UI/UI_common.bundle");
  // A listed name that climbs out of the folder gets no path. Neither does ui_bag below: an asset
  // names it, but it isn't among the bundles of the index.
  EXPECT_EQ(index->GetBundlePath("../../../evil"), "");
  EXPECT_EQ(index->GetBundlePath("ui_bag"), "");
  EXPECT_EQ(index->GetBundleType("unknown"), BundleType::COMMON);

  // An index that breaks off counts as none. With one byte missing at the end the first asset is
  // still complete in the file, and even so it isn't answered.
  for (std::size_t size : {file.size() - 1, file.size() / 2}) {
    Install(file.substr(0, size), {});
    EXPECT_EQ(index->GetBundleAssetPath("/RResources/Ui/Bag/Root"), "") << size;
  }
}

TEST_F(Resources, BundlesWinOverWhatShips) {
  Ship("Bag/Root", "<object><object name='shipped'/></object>");
  Ship("Bag/Other", "<object><object name='shipped'/></object>");
  EXPECT_EQ(Load("Bag/Root"), "shipped");
  // The name "bundled" stands only in the bundle share, which the tree in ui_bag uses. So Load()
  // can give it only when the dependency was opened along with the bundle itself. The bundle lost
  // is in the index but has no file.
  Install(Index({{"/RResources/Ui/Bag/Root", "ui_bag", {"share"}, {"ui_common"}},
                 {"/RResources/Ui/Bag/Lost", "lost"}},
                {"ui_bag", "share", "ui_common", "lost"}),
          {{"ui_bag", {{"objects/Bag/Root.xml", "<object><use tree='Share/Part'/></object>"}}},
           {"share", {{"objects/Share/Part.xml", "<object name='bundled'/>"}}},
           {"ui_common", {{"objects/Common.xml", "<object/>"}}}});
  EXPECT_EQ(Load("Bag/Root"), "shipped");  // it is kept
  // With false the kept assets survive; only true drops them, so that the next load looks for the
  // bundle. Bag/Other isn't in the index and goes on coming from the package.
  resources->ClearResources(false);
  EXPECT_EQ(Load("Bag/Root"), "shipped");
  resources->ClearResources(true);
  EXPECT_EQ(Load("Bag/Root"), "bundled");
  EXPECT_EQ(Load("Bag/Other"), "shipped");

  // The bundles that it needed are closed after a moment, but for one.
  EXPECT_TRUE(Bundle::FindOpen("objects/Bag/Root.xml").IsNone());
  // Three lifetimes: the asset's own bundle is closed as soon as the load is over, a normal
  // dependency stays open for less than 0.3 seconds more, and the base dependency ui_common is
  // still open after that.
  EXPECT_FALSE(Bundle::FindOpen("objects/Share/Part.xml").IsNone());
  PassSeconds(0.3);
  EXPECT_TRUE(Bundle::FindOpen("objects/Share/Part.xml").IsNone());
  EXPECT_FALSE(Bundle::FindOpen("objects/Common.xml").IsNone());

  int calls = 0;
  auto count = [&](Ref<Shared> asset, Values paras) {
    EXPECT_FALSE(asset);
    EXPECT_EQ(paras[0].As<int>(), 7);
    ++calls;
  };
  // The callback comes before the call returns, without a frame, and it comes even though there is
  // no asset: it gets null, with the 7 handed through to it.
  resources->AnsycGetResourceByPath("Bag/Lost", AssetType::AT_Ui, {resources.Get(), count}, {7});
  EXPECT_EQ(calls, 1);
}

TEST_F(Resources, AssetsAreKeptAsLongAsTheirTableSays) {
  // The columns that matter here are path, sys and sec: Bag/Brief belongs to system 7 and has 3
  // seconds, Bag/Long has the same system and no time. The line of bare commas, the mixed line
  // ends and the repeated path of row 3 must not disturb the reading.
  LoadTable("AssetBundleLoadPathPool.csv",
            "id,des,path,other,level,sys,type,sec\n,,,,,,,\n"
            "1,,Bag/Brief,,0,7,15,3\r\n2,,Bag/Long,3#-1#4,0,7,15,\r\n3,,Bag/Brief,,0,7,15,3\r\n");
  LoadTable("ResoucesStore.csv", "Bag/Brief,5\nBag/Odd,x\nBag/High,14\n");
  Ship("Bag/Brief", "<object/>");
  Ship("Bag/Long", "<object/>");
  Ref<AssetBundlePoolMgr> pool = New<AssetBundlePoolMgr>();
  int reports = 0;
  // Loads the paths whose sys is 7, which is why both trees are kept afterwards without having
  // been asked for by path.
  pool->ABLoadingByESubSys(static_cast<ESubSys>(7), {pool.Get(), [&](bool) { ++reports; }});
  EXPECT_GT(reports, 0);
  EXPECT_EQ(resources->GetPathByName("Brief"), "Bag/Brief");
  // The row of Bag/Odd has no number, so it isn't taken, and a name that isn't known comes back as
  // it is.
  EXPECT_EQ(resources->GetPathByName("Odd"), "Odd");

  auto isKept = [this](const char* path) {
    return static_cast<bool>(resources->GetCatchResByPath<GameObject>(path));
  };
  // The short name leads to Bag/Brief. A release doesn't remove an asset that has seconds in the
  // table: with 3 of them it is still kept after 1.9 and gone after 1.9 + 2.2 = 4.1. Bag/Long has
  // none, so time doesn't remove it, but its release does so at once.
  resources->ReleaseResource("Brief");  // it has its time
  EXPECT_TRUE(isKept("Bag/Brief"));
  PassSeconds(1.9);
  EXPECT_TRUE(isKept("Bag/Brief"));
  PassSeconds(2.2);
  EXPECT_FALSE(isKept("Bag/Brief"));
  EXPECT_TRUE(isKept("Bag/Long"));
  resources->ReleaseResource("Bag/Long");
  EXPECT_FALSE(isKept("Bag/Long"));
}

TEST_F(Resources, TheListOfAPoolIsWholeOrNothing) {
  Ship("Shop/Panel", "<object/>");
  Ship("Shop/Item", "<object/>");
  Ref<AssetBundlePoolMgr> pool = New<AssetBundlePoolMgr>();
  // A count of -1 means that the callback with the map was not called, which differs from 0, an
  // empty map.
  int count = -1, reports = 0;
  auto load = [&](List<Text> paths) {
    count = -1, reports = 0;
    pool->GetAssetBundlesByPathList(
        paths,
        {pool.Get(),
         [&](Map<Text, Ref<Shared>> all, AssetBundlePool::FailureHandler, Values) { count = all.Count(); }},
        {pool.Get(), [&](bool) { ++reports; }});
  };
  load({"Shop/Panel", "Shop/Item"});
  EXPECT_EQ(count, 2);
  // An empty list is a success: the callback comes with an empty map, so whoever waits for it can
  // go on.
  load(List<Text>::New());
  EXPECT_EQ(count, 0);
  // One missing path in the middle withholds the whole map, including the two trees that could be
  // loaded, and the other callback is called once for it.
  load({"Shop/Panel", "Shop/Missing", "Shop/Item"});
  EXPECT_EQ(count, -1);
  EXPECT_EQ(reports, 1);
}

TEST_F(Resources, UpdatedArtWins) {
  StreamingAssetUrl::SetSeverUrl(1);
  // The size tells the pictures apart: 4 wide is the updated one, 8 wide the one that ships.
  Picture(4, 4).Save(package + "/new.png");
  Text picture = Files::Read(package + "/new.png");
  Picture(8, 8).Save(package + "/old.png");
  Write(package + "/pictures/Daily/Title.png", Files::Read(package + "/old.png").String());

  Ref<Picture> shown;
  auto load = [&](const char* file, bool isBundle) {
    shown = nullptr;
    resources->LoadTextureCheckUpdate(
        file, "Daily/Title", {resources.Get(), [&](Ref<Picture> loaded) { shown = loaded; }}, isBundle);
  };
  load("Title.mat", true);
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->GetWidth(), 8);
  // An update may be the bare picture or a pack that holds it. Both lie under the same name, so
  // the content has to tell which it is. The file is asked for as Title.mat but lies there as
  // Title.assetbundle.
  for (const std::string& updated : {picture.String(), WritePack({{"pictures/Title.png", picture}})}) {
    Write(StreamingAssetUrl::GetPersistentServerPath("Title.assetbundle", false), updated);
    load("Title.mat", true);
    // Updated files are read in later frames, unlike the shipped picture above, which was there
    // when the call returned. The second round waits again too, so the first picture isn't handed
    // out in its place.
    EXPECT_FALSE(shown);
    PassSeconds(0.2);
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->GetWidth(), 4);
  }

  Ref<Shared> asset;
  auto check = [&](const char* path) {
    asset = nullptr;
    resources->LoadResCheckUpdate("Title.mat", path, AssetType::AT_Texture,
                                  {resources.Get(), [&](Ref<Shared> loaded) { asset = loaded; }}, true);
  };
  // Nothing ships as Daily/Other, so a picture can only come from the updated file. The second
  // call finds it without any frame passing.
  check("Daily/Other");
  PassSeconds(0.2);
  EXPECT_EQ(asset.As<Picture>()->GetWidth(), 4);
  check("Daily/Other");  // kept by now
  EXPECT_TRUE(asset);
}

TEST_F(Resources, WholeFilesAreReadInLaterFrames) {
  Write(In("a.csv"), "id");
  std::string read;
  auto note = [&](Text name, Text content) {
    read += Str(name, "=", content.IsNone() ? "none" : content, " ").View();
  };
  resources->LoadText(Str("file:///", In("a.csv")), "a", {resources.Get(), note});
  resources->LoadText(Str("file:///", In("b.csv")), "b", {resources.Get(), note});
  // A load without a callback has to be bearable; it leaves no trace in what was read. The missing
  // b.csv does report, with none in place of a text.
  resources->LoadText(Str("file:///", In("b.csv")), "c", nullptr);
  EXPECT_EQ(read, "");
  PassSeconds(0.2);
  EXPECT_EQ(read, "a=id b=none ");
}

TEST_F(Resources, PoolsHandOutCopies) {
  Ship("Hud/Damage", "<object/>");
  Ref<GameObject> parent = GameObject::Create("Panel");
  // Although the size asked for is 0, two copies are made in advance. They wait under a child of
  // the parent that is named after the tree.
  Ref<ResourcePool> pool =
      New<ResourcePool>(resources->GetResourceByPath<GameObject>("Hud/Damage"), 0, parent);
  Ref<GameObject> waiting = parent->Find("Pool_Damage");
  EXPECT_EQ(waiting->ChildCount(), 2);
  auto first = pool->ActiveObject(), second = pool->ActiveObject(), third = pool->ActiveObject();
  EXPECT_TRUE(first->IsActiveInHierarchy());
  EXPECT_EQ(third->Parent(), nullptr);
  // The two copies made in advance stay below the waiting object even while they are in use. The
  // third was made on demand and has no parent until it is put back, which gives 2 + 1 = 3
  // children. Putting it back twice changes nothing.
  pool->InActiveObject(third);
  pool->InActiveObject(third);
  EXPECT_EQ(waiting->ChildCount(), 3);
  // A waiting copy may be destroyed from outside, and the pool must not hand it out after that.
  Destroy(third);
  EXPECT_NE(pool->ActiveObject(), third);
  pool->InActiveAll();
  EXPECT_EQ(pool->GetActiveObjectCount(), 0);
  pool->Uninitiate();
  EXPECT_FALSE(first);
}

TEST_F(Resources, FestivalsReplaceResourcesForATime) {
  // Values lose the spaces around them and a blank line is skipped, but the key "Other " keeps its
  // space and isn't found as "Other". A row without begin and end is the default of its key.
  LoadTable("FestivalResDataMap.csv",
            "begin,end,key,value\n2026-01-01 00:00,2026-01-03 00:00,SCREEN, Snow \r\n   \n"
            "2026-01-02 00:00,2026-01-05 00:00,SCREEN,Rain\n,,SCREEN,Sun\n,,Other ,x\n");
  auto table = VNLocalDataManager::GetLocalDataMap<FestivalResDataMap>();
  auto at = [&](int day) {
    auto row = table->GetFestivalResDataByKeyAndCurTime("SCREEN", DateTime(2026, 1, day));
    return row ? row->value : "none";
  };
  // A row holds from its begin up to, but not including, its end. On day 2 both Snow and Rain hold
  // and the earlier row wins; at the start of day 3 Snow is over. On day 5 Rain is over too, and
  // the search by time gives nothing: the default has to be asked for by its own method.
  EXPECT_EQ(at(1), "Snow");
  EXPECT_EQ(at(2), "Snow");
  EXPECT_EQ(at(3), "Rain");
  EXPECT_EQ(at(5), "none");
  EXPECT_EQ(table->GetDefaultFestivalResDataByKey("SCREEN")->value, "Sun");
  EXPECT_FALSE(table->GetDefaultFestivalResDataByKey("Other"));
}

// --- Unpacking.

namespace {

class Unpacking : public Resources {
 protected:
  // A package of bundles or a patch, with files as they are to lie in the persistent folder.
  static void Pack(const Text& folder, const char* name, const std::vector<PackedFile>& files) {
    Files::CreateFolder(folder);
    // Two layers: the .pkg is a 7z archive with one .upk in it, and that is a pack of the files.
    Compress7z(Str(folder, "/", name, ".pkg").String(), Str(name, ".upk").String(), WritePack(files));
  }

  // Runs one whole start of the updater and gives its verdict. The result stays empty until the
  // callback comes, so false means a failure and not that it is still working. Each round needs
  // both the frame and Update().
  bool Start(const char* version) {
    ResourceUpdateManager::GetInstance()->version = version;
    StreamingAssetUrl::SetVersionUrl(version, "jp");
    std::optional<bool> result;
    auto updater = New<Updater2>();
    updater->BeginUpdate({updater.Get(), [&](bool isUnpacked) { result = isUnpacked; }});
    while (!result) {
      World::Frame();
      updater->Update();
    }
    return *result;
  }

  // As another process does.
  static void ReadSettingsAnew() {
    // Asking for a setting while the home is another folder makes the settings let go of what they
    // hold, so that the next question after the switch back reads the file again.
    Text home = Paths::Home();
    Paths::SetHome(home + "/other");
    Settings::Has("");
    Paths::SetHome(home);
  }
};

}  // namespace

TEST_F(Unpacking, HappensOnceForEachVersion) {
  std::string index = Index({{"/RResources/Ui/Bag/Root", "ui_bag"}}, {"ui_bag"});
  std::string bundle = WritePack({{"objects/Bag/Root.xml", "<object><object name='bundled'/></object>"}});
  Pack(package, "bundle0", {{"Bundle/Android/Update/bundleinfo.bytes", index}});
  Pack(
      package, "bundle1",
      {{"Bundle/Android/UI/ui_bag.bundle", bundle}, {"Bundle/notes.txt", "hello"}, {"saves/1.save", "mine"}});
  // The number of packages, which are counted from 0: bundle0 and bundle1. The line end after it
  // must not matter.
  Files::Write(package + "/pkgInfo.txt", "2\r\n");
  EXPECT_EQ(Load("Bag/Root"), "nowhere");
  EXPECT_TRUE(Start("1.0.1"));
  EXPECT_EQ(Load("Bag/Root"), "bundled");
  EXPECT_EQ(Files::Read(In("Bundle/notes.txt")), "hello");
  EXPECT_FALSE(Files::Exists(In("saves/1.save")));  // no business of a package
  EXPECT_FALSE(Join(Files::FilesIn(Paths::Persistent()), " ").Contains("bundle"));  // nothing is left over

  // With the package and one of its files gone, a second start of the same version succeeds and
  // doesn't bring the file back, which shows that nothing was unpacked again. A new version does
  // start over, and the old bundles are removed even though a package is missing.
  Files::Delete(package + "/bundle1.pkg");
  Files::Delete(In("Bundle/notes.txt"));
  EXPECT_TRUE(Start("1.0.1"));
  EXPECT_FALSE(Files::Exists(In("Bundle/notes.txt")));
  EXPECT_TRUE(Start("1.0.2"));  // the game can do without the package that is missing
  EXPECT_FALSE(Files::FolderExists(In("Bundle")));
}

TEST_F(Unpacking, FailsUntilThePackageIsWhole) {
  Files::Write(package + "/pkgInfo.txt", "1");
  // An archive that can't be read and an empty one both fail. FIRSTSTART must stay unset then, as
  // it is what marks a version as unpacked; only the good package at the end sets it.
  for (const std::string& damaged : {std::string("no archive"), std::string()}) {
    Files::Write(package + "/bundle0.pkg", damaged);
    EXPECT_FALSE(Start("1.0.1"));
    EXPECT_EQ(Settings::GetText("FIRSTSTART"), "");
  }
  // A file whose path leads out of the persistent folder makes the package fail, and nothing is
  // written for it.
  Pack(package, "bundle0", {{"../../evil.txt", "evil"}});
  EXPECT_FALSE(Start("1.0.1"));
  EXPECT_FALSE(Files::Exists(Paths::Home() + "/../evil.txt"));
  Pack(package, "bundle0", {{"Bundle/Android/Update/bundleinfo.bytes", Index({}, {})}});
  EXPECT_TRUE(Start("1.0.1"));
  EXPECT_EQ(Settings::GetText("FIRSTSTART"), "1.0.1");
}

TEST_F(Unpacking, SaysSoWhenThereIsNoRoom) {
  Pack(package, "bundle0", {{"Bundle/Android/Update/bundleinfo.bytes", Index({}, {})}});
  Files::Write(package + "/pkgInfo.txt", "1");
  // Writing beyond the limit raises SIGXFSZ, which would end the test program. When it is ignored,
  // the write fails with an error instead, as on a full disk.
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit all{};
  getrlimit(RLIMIT_FSIZE, &all);
  // With 0 not even the first byte can be written; with 100 a file is begun and then breaks off.
  for (rlim_t room : {0, 100}) {
    // Only the soft limit is lowered. The hard one stays, since a process without privileges
    // couldn't raise it again for the last start.
    rlimit little{room, all.rlim_max};
    setrlimit(RLIMIT_FSIZE, &little);
    EXPECT_FALSE(Start("1.0.1")) << room;
  }
  setrlimit(RLIMIT_FSIZE, &all);
  EXPECT_TRUE(Start("1.0.1"));
  EXPECT_TRUE(Files::Exists(AssetIndexMgr::GetBundleInfoConfig()));
}

// The program is killed at some moment: the next start has all of it.
TEST_F(Unpacking, GoesOnWhereverItWasCutShort) {
  std::vector<PackedFile> files = {{"Bundle/Android/Update/bundleinfo.bytes", ""}};
  // Twenty files of 50000 bytes make a million in all, enough for the unpacking to be interrupted
  // at different places.
  std::string names[20], content(50000, 'x');
  for (std::string& name : names) {
    name = "Bundle/" + std::to_string(&name - names);
    files.push_back({name, content});
  }
  Pack(package, "bundle0", files);
  Files::Write(package + "/pkgInfo.txt", "1");
  auto startFor = [this](const char* version, double seconds) {
    double start = Clock::SteadyNow();
    pid_t child = fork();
    if (child == 0) {
      // The child inherits the settings as the parent had read them before the fork, without what
      // earlier children wrote to the file.
      ReadSettingsAnew();
      // _exit() leaves without running the exit handlers that the child inherited from the test
      // program.
      _exit(!Start(version));
    }
    // Polls without blocking so that the time can be watched. After the kill the loop goes on
    // until waitpid() has collected the child, so no process is left over and the next start
    // doesn't run beside it.
    while (waitpid(child, nullptr, WNOHANG) == 0) {
      if (Clock::SteadyNow() - start > seconds) kill(child, SIGKILL);
    }
    return Clock::SteadyNow() - start;
  };
  // The first start is not interrupted and gives the measure for the cuts: round i is killed after
  // i/15 of it, round 5 after a third. Each round has a new version, so that there is something to
  // unpack, and its second start has to finish the work.
  double whole = startFor("1.0.0", INFINITY);
  for (int i = 1; i <= 15; ++i) {
    std::string version = "1.0." + std::to_string(i);
    startFor(version.c_str(), whole * i / 15);
    startFor(version.c_str(), INFINITY);
    for (const std::string& name : names) ASSERT_EQ(Files::Read(In(name.c_str())), content) << i << name;
  }
}

TEST_F(Unpacking, PatchesAreAppliedInTheirOrder) {
  Files::Write(package + "/pkgInfo.txt", "0");
  Write(AssetIndexMgr::GetBundleInfoConfig(), Index({}, {}));
  // This version counts as unpacked already, so the starts below deal with patches alone.
  Settings::SetText("FIRSTSTART", "1.0.1");
  TesselConfig::InitConfig();
  TesselConfig::SetResVersion(3);
  Text folder = In("1.0.1/jp");
  // Each patch overwrites last.txt and adds a file of its own, so the first tells which came last
  // and the others tell which were applied at all.
  for (const char* name : {"patch_2_", "patch_3_", "patch_4_1_", "patch_5_0_", "patch_5_1_", "patch_5_"}) {
    Pack(folder, name, {{"Bundle/last.txt", name}, {Str("Bundle/", name, ".txt").String(), "x"}});
  }
  // The second line is the number of the last patch. Starting from version 3, patch 3 itself is
  // applied and patch 2 is not; patch 5 comes in the parts 0 and 1, in that order, and with them
  // there the undivided patch_5_ is left alone.
  Files::Write(folder + "/pkgInfo.txt", "0\n5\n");
  EXPECT_TRUE(Start("1.0.1"));
  EXPECT_EQ(Files::Read(In("Bundle/last.txt")), "patch_5_1_");
  EXPECT_TRUE(Files::Exists(In("Bundle/patch_3_.txt")));
  EXPECT_FALSE(Files::Exists(In("Bundle/patch_2_.txt")));
  EXPECT_FALSE(Files::Exists(In("Bundle/patch_4_1_.txt")));  // its number 0 is missing
  EXPECT_TRUE(Files::Exists(folder + "/patch_5_.pkg"));
  EXPECT_EQ(TesselConfig::ResVersion(), 5);

  // The version is 5 by now, so another start applies nothing and last.txt stays away.
  Files::Delete(In("Bundle/last.txt"));
  EXPECT_TRUE(Start("1.0.1"));
  EXPECT_FALSE(Files::Exists(In("Bundle/last.txt")));
  // The largest int, a word and a missing second line: none of them may stop the start or move the
  // version.
  for (const char* absurd : {"0\n2147483647", "0\nsix", "0"}) {
    Files::Write(folder + "/pkgInfo.txt", absurd);
    EXPECT_TRUE(Start("1.0.1")) << absurd;  // the game can do without patches
    EXPECT_EQ(TesselConfig::ResVersion(), 5);
  }

  // A damaged one is fetched again by the next update; until then the game goes on with what is there.
  Files::Write(folder + "/pkgInfo.txt", "0\n6\n");
  Files::Write(folder + "/patch_6_.pkg", "damaged");
  // Unlike a damaged package, a damaged patch doesn't make the start fail. Its file is deleted and
  // the version stays at 5 instead of going on to 6.
  EXPECT_TRUE(Start("1.0.1"));
  EXPECT_FALSE(Files::Exists(folder + "/patch_6_.pkg"));
  EXPECT_EQ(TesselConfig::ResVersion(), 5);
}

TEST_F(Resources, NamesOfBundledAssetsLoseTheirFolder) {
  using namespace BattleResourceCollect;
  // The ending after the underscore is cut off in both. The first path is cut down to the bare
  // name, while the second loses only its first folder and keeps the rest.
  EXPECT_EQ(GetRealStr("/RResources/Prefab/Npc/Guard_ANIM"), "Guard");
  EXPECT_EQ(GetRealStr("/Common/RResources/Ui/Bag_TX"), "RResources/Ui/Bag");
  EXPECT_EQ(GetRealStr("Guard"), "Guard");
  EXPECT_TRUE(IsBundleRes("/Model/Guard"));
  EXPECT_FALSE(IsBundleRes("Guard"));
}

TEST_F(Resources, WhatABattleNeedsIsThereOnce) {
  using namespace BattleResourceCollect;
  // The map goes by name: the second FX_Fire doesn't replace the type of the first, and an empty
  // name is left out. It belongs to the namespace and not to a test, so Clear() has to empty it
  // before the next list.
  AddToMap({{AssetType::AT_Effect, "FX_Fire"}, {AssetType::AT_Player, "FX_Fire"}, {AssetType::AT_Clip, ""}});
  EXPECT_EQ(m_preloadResources.Count(), 1);
  EXPECT_EQ(m_preloadResources["FX_Fire"].Type, AssetType::AT_Effect);
  Clear();
  EXPECT_EQ(m_preloadResources.Count(), 0);

  // Heroes that call each other.
  LoadTable("unit_depends.csv",
            "id,hero,calls,skills,states\n7001, Hero_A ,7002,,\r\n7002,Hero_B,7001|7003,,\n7001,Hero_C,,,\n");
  // From 7001 the calls lead to 7002 and from there back to 7001, which must not go round forever.
  // 7003 has no row and adds nothing. For the repeated id 7001 the first row counts, so Hero_C
  // doesn't appear, and the names lose the spaces around them.
  InitResList(0, {7001}, {7003}, List<ResTypeInfo>::New(), GameClient::ESceneType_Normal);
  EXPECT_EQ(Join(m_preloadResources.Keys(), " "), "Hero_A Hero_B");
}
