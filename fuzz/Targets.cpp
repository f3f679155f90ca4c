/*
 * Pairs each fuzz target with a reader, which feeds raw bytes to one of the program's parsers, and
 * with a maker of seeds, from which the fuzzer starts. Where a parser needs a choice besides its
 * text, the leading bytes of the input make it, and the seeds are built to match. What is costly
 * to prepare is set up once, in local statics, and stays for all later inputs. An Error that
 * leaves a reader is a normal outcome, since the caller catches it.
 */
#include "fuzz/Targets.h"

#include "abi/CityWarRecords.h"
#include "abi/Frame.h"
#include "abi/PlayerRecords.h"
#include "clientdll/AccountFile.h"
#include "clientdll/Tables.h"
#include "clientdll/battle/PastFighters.h"
#include "engine/assets/Trees.h"
#include "engine/base/Bytes.h"
#include "engine/base/Xml.h"
#include "engine/device/AndroidBridge.h"
#include "engine/device/Digest.h"
#include "engine/device/Files.h"
#include "engine/device/Pack.h"
#include "engine/device/Paths.h"
#include "engine/device/PlatformSdk.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/GameObject.h"
#include "game/config/ConfigUtlis.h"
#include "game/config/LocalDataMapBase.h"
#include "game/core/SessionRecords.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/callbacks/Receivers.h"
#include "game/net/JsonMessages.h"
#include "game/resources/AssetIndexMgr.h"
#include "game/resources/ResourceData.h"
#include "game/social/chat/Conversations.h"
#include "tests/GameCore.h"

namespace {

using Bytes = std::string_view;
using Seeds = std::vector<std::string>;

std::string Shipped(const Text& file) {
  return Files::Read(Str(Paths::Packaged(), "/", file)).String();
}

// --- From the game server.

void ReadFrames(Bytes bytes) {
  FrameReader reader;
  reader.Add(bytes);
  while (reader.Next()) continue;
}

Seeds SomeFrames() {
  std::string frames;
  for (const Message& message : {Message{MessageId::Connect, "hello"}, Message{MessageId::Ping, ""}}) {
    std::string frame = WriteFrame(message);
    // Each frame is masked by itself before the two are joined, so that a single seed leads the
    // reader through two frames, the second without content.
    MaskFrame(reinterpret_cast<std::uint8_t*>(frame.data()), 0, static_cast<int>(frame.size()));
    frames += frame;
  }
  return {frames};
}

void StartClient() {
  // The initializer of a local static runs at the first call only. Later inputs therefore meet the
  // client in the state in which earlier ones left it.
  [[maybe_unused]] static const bool started = [] {
    StartGameCore();
    GameClient::initGameClientEnv(nullptr);
    VornCore::GetInstance()->initGameClient();
    return true;
  }();
}

void ReadMessage(Bytes bytes) {
  StartClient();
  // The address points into the caller's buffer, so it holds only during this call.
  auto address = reinterpret_cast<Address>(bytes.data());
  auto size = static_cast<int>(bytes.size());
  Guarded("", [&] { GameClientAdapter::ReceieveMessageFormServer(address, size); });
  GameClientAdapter::handleFamilyWarMessage(address, size);
}

// One of every code.
Seeds SomeMessages() {
  constexpr int codes = 90, contentSize = 80;
  Seeds seeds;
  for (int code = 0; code < codes; ++code) {
    ByteWriter message;
    // Only the code differs between the seeds. The zero bytes after it give the handler of each
    // code some content to read, which the fuzzer can then change.
    message.Write(0).Write<std::uint16_t>(1).Write(code).WriteBytes(std::string(contentSize, '\0'));
    seeds.push_back(message.Bytes());
  }
  return seeds;
}

// --- Files, and what web servers answer.

// The first two bytes say which message it is; it goes on up to its event.
void ReadJsonMessage(Bytes bytes) {
  StartClient();
  if (bytes.size() < 2) return;
  auto& known = TableOf(EMacroJsonId()).Members();
  // The low byte comes first: 2 and 1 give 2 + 256 * 1 = 258. The casts matter where char is
  // signed, as bytes from 128 up would turn negative. The remainder below makes any two bytes name
  // a known message.
  std::size_t index = static_cast<std::uint8_t>(bytes[0]) + 256 * static_cast<std::uint8_t>(bytes[1]);
  auto id = static_cast<EMacroJsonId>(known[index % known.size()].second);
  Guarded("", [&] { MacroProtocolProcessor::handleMacroJsonResp(id, bytes.substr(2)); });
}

Seeds SomeJsonMessages() {
  Seeds seeds;
  for (std::size_t i = 0; i < TableOf(EMacroJsonId()).Members().size(); ++i) {
    // The reverse of what ReadJsonMessage does: message 258 is written as 2 and 1.
    std::string which = {static_cast<char>(i & 255), static_cast<char>(i >> 8)};
    seeds.push_back(which +
                    R"({"CityId": 7, "Cards": [3, 4], "AllTeamInfo": [{"Players": [{"HeadId": 1}]}]})");
  }
  return seeds;
}

void ReadJson(Bytes text) {
  Guarded("", [&] { FromJson<PFamWarDetailedInfo>(text); });
  FromJson<NetConfigData>(text);
}

Seeds SomeJson() {
  return {Shipped("clientdata/net_config.json"),
          R"({"CityInfo": {"CityId": 7, "Cards": [3, 4]}, "AllTeamInfo": [{"Players": [{"HeadId": 1}]}]})"};
}

void ReadXml(Bytes text) {
  ResourceData::ReadList(text);
}

Seeds SomeXml() {
  // The second seed is there for the escapes: its MD5 attribute reads as a less-than sign followed
  // by an A.
  return {Shipped("objects/PublicDialog/TextDialogOfPublic.xml"),
          "<list><File fileLocalName='a.csv' fileServerName='a' MD5='&lt;&#65;'/></list>"};
}

void ReadAnyTree(Bytes text) {
  Guarded("", [&] {
    Ref<GameObject> tree = ReadTree(ParseXml(text, "a tree"), "a tree", 0);
    // Trees would otherwise pile up from input to input, as one process reads very many.
    tree->DestroyNow();
  });
}

Seeds SomeTrees() {
  // The last seed brings in repeat and the counter i, in a name and in a sum, so that the fuzzer
  // needn't find that notation by itself.
  return {Shipped("objects/PublicDialog/TextDialogOfPublic.xml"),
          Shipped("objects/LotteryCardSys/DrawCard.xml"),
          "<object><Label name='{i}' repeat='3' at='{i*20} 0' text='a'/></object>"};
}

void LayOutLabel(Bytes text) {
  // Lays the text out both ways: with no width and no shrinking, then in 50 units with shrinking.
  for (float width : {0.f, 50.f})
    TextLayout(text, {.size = 20, .width = width, .height = 60, .shrinks = width > 0});
  TextLayout(TextLayout::Literal(text), {}).GetLinkAt({5, -5});
  TextLayout::Plain(text);
}

Seeds SomeLabels() {
  // Between them the seeds hold colours, nested and closing tags, a link, a line break, a tab, and
  // characters of one, three and four bytes in UTF-8.
  return {"[ff3030]赤[-]い[url=hero 1204]関羽[/url]\n[00ff00][b]x[-][-]", "Lv.7 🐉\t。「"};
}

// The first byte says which table it is.
const std::vector<std::pair<const char*, const char*>> tables = {
#define EARLIEST_TABLE(file, table) {#file, #table},
#define AWAKE_TABLE EARLIEST_TABLE
#define START_TABLE EARLIEST_TABLE
#define NORMAL_TABLE EARLIEST_TABLE
#include "game/config/Tables.inc"
};

void ReadTable(Bytes bytes) {
  if (bytes.empty()) return;
  // The remainder makes every first byte valid. A single byte can tell at most 256 tables apart.
  auto& [file, name] = tables[static_cast<std::uint8_t>(bytes[0]) % tables.size()];
  TableClass::Of(name).make()->SetMapCsv(Text(bytes.substr(1)).Split("\n"));
}

Seeds SomeTables() {
  constexpr int longest = 2000;
  Seeds seeds;
  for (std::size_t i = 0; i < tables.size(); ++i) {
    std::string text = Shipped(Str("clientdata/", tables[i].first, ".csv")).substr(0, longest);
    // The first byte is the index that ReadTable takes back off. Cutting at the last line break
    // drops the line that the limit of 2000 bytes may have split; a text without a break stays
    // whole. Empty texts give no seed.
    if (!text.empty()) seeds.push_back(static_cast<char>(i) + text.substr(0, text.rfind('\n')));
  }
  return seeds;
}

void ReadSettings(Bytes text) {
  New<ConfigUtlis>(Text(text).Split("\n"));
}

Seeds SomeSettings() {
  return {"[UserData]\nResVersion=3\nName=\"a\"\nOn=true\nScale=1.5\n"};
}

// --- What the game itself has kept, and a disk may have damaged.

// A save, and the accounts of this machine.
void ReadAccount(Bytes bytes) {
  // The same bytes are tried as both files, so either kind of seed serves one of the two parsers.
  Files::Write(Paths::Home() + "/accounts", bytes);
  AndroidBridge::FindClass(PlatformSdk::className)->Call("getUserPid");
  Text path = Str(Paths::Persistent(), "/account.txt");
  Files::Write(path, bytes);
  AccountFile file;
  file.Open(path);
  Guarded("", [&] { FromJson<GameClient::SUserPlayer>(file.Saved("SUserPlayer")); });
}

Seeds SomeAccounts() {
  Text path = Str(Paths::Persistent(), "/seed.txt");
  AccountFile file;
  file.Open(path);
  // The second round changes an entry that is already there, so the seed is a file as repeated
  // saves leave it. AccountFile writes it itself, which keeps the seed in step with the format.
  for (const char* level : {"1", "2"}) {
    file.Change("SUserPlayer", Str(R"({"playerName_":"趙雲","player_level_":)", level, "}").String());
    file.Save();
  }
  return {Files::Read(path).String(), R"({"current":"10000001","all":[{"pid":"10000001","mail":"a@b.c"}]})"};
}

// The fighters of a battle that is shown again, a line for each: of either side in turn.
void ReadReplay(Bytes bytes) {
  // The comma yields true whatever ReadTablesFrom returns, so the static has a value and the
  // tables are read once.
  [[maybe_unused]] static const bool hasTables =
      (ReadTablesFrom(Str(Paths::Packaged(), "/sharedata/").String()), true);
  List<Ref<PastFighter>> sides[] = {List<Ref<PastFighter>>::New(), List<Ref<PastFighter>>::New()};
  int side = 0;
  // The side flips before it is used: the first line goes to sides[1], the player's own, the
  // second to sides[0], the enemies, the third to the own side again.
  for (const Text& line : Text(bytes).Split("\n")) sides[side ^= 1].Add(FromJson<PastFighter>(line));
  // The luck is fixed, so that running a kept input again starts the battle with the same one.
  Fight({.own = Again(sides[1]), .enemies = Again(sides[0]), .luck = 1}).Play();
}

Seeds SomeReplays() {
  constexpr const char* fighter =
      R"({"hero":%,"star":3,"level":40,"rank":2,"slot":1,"health":0.5,"skills":[40,40,0,0],"figures":[)"
      R"(0,9000,80,80,80,900,900,300,300,50,50,90,10,0,0,0,0,0,0,30,0,0,9000,0,0,0]})";
  Text one = fighter;
  // The hero's number takes the place of the percent sign, which gives two lines and thus one
  // fighter for each side.
  return {Str(one.Replace("%", "1001"), "\n", one.Replace("%", "1002")).String()};
}

void ReadConversation(Bytes bytes) {
  Conversations::Parse(bytes);
}

Seeds SomeConversations() {
  ByteWriter line;
  // The types are spelled out because they set what is written; a bare literal would go out as an
  // int.
  line.Write<std::int64_t>(1'800'000'000)
      .Write<std::uint8_t>(1)
      .WriteLongText("こんにちは")
      .WriteLongText("");
  return {line.Write<std::int32_t>(0).Bytes()};
}

// --- What updates bring.

void ReadIndex(Bytes bytes) {
  New<AssetIndexMgr>()->Read(bytes);
}

Seeds SomeIndices() {
  ByteWriter asset, bundle, index;
  // Protocol buffer tags are the field's number times 8 plus the wire type: 1 << 3 | 2 = 10 is
  // field 1 with a length before its content, and 5 << 3 = 40 is field 5 as a plain number.
  asset.WriteCompact(1 << 3 | 2).WriteLongText("/RResources/Ui/Bag/Root");
  asset.WriteCompact(2 << 3 | 2).WriteLongText("ui_bag").WriteCompact(3 << 3).WriteCompact(4);
  bundle.WriteCompact(1 << 3 | 2).WriteLongText("ui_bag").WriteCompact(5 << 3).WriteCompact(4);
  // The inner messages are finished first, since each goes into the index as a text with its
  // length.
  index.WriteCompact(1 << 3 | 2).WriteLongText(asset.Bytes());
  index.WriteCompact(2 << 3 | 2).WriteLongText(bundle.Bytes());
  return {index.Bytes()};
}

void ReadAnyPack(Bytes bytes) {
  // Hashing reads each byte of the content, so a piece that reached past the input would show up
  // under a sanitizer.
  for (const PackedFile& file : ReadPack(bytes)) Md5(file.content);  // all of it is there
}

Seeds SomePacks() {
  return {WritePack({{"a/b.xml", "first"}, {"c.txt", "second file"}})};
}

}  // namespace

// A new target needs a case here. There is no default, so that compilers can warn of a missing
// one.
FuzzedReader ReaderOf(FuzzTarget target) {
  switch (target) {
    case FuzzTarget::Frames:
      return {&ReadFrames, &SomeFrames};
    case FuzzTarget::Messages:
      return {&ReadMessage, &SomeMessages};
    case FuzzTarget::Json:
      return {&ReadJson, &SomeJson};
    case FuzzTarget::JsonMessages:
      return {&ReadJsonMessage, &SomeJsonMessages};
    case FuzzTarget::Trees:
      return {&ReadAnyTree, &SomeTrees};
    case FuzzTarget::Labels:
      return {&LayOutLabel, &SomeLabels};
    case FuzzTarget::Xml:
      return {&ReadXml, &SomeXml};
    case FuzzTarget::Tables:
      return {&ReadTable, &SomeTables};
    case FuzzTarget::Settings:
      return {&ReadSettings, &SomeSettings};
    case FuzzTarget::BundleIndex:
      return {&ReadIndex, &SomeIndices};
    case FuzzTarget::Packs:
      return {&ReadAnyPack, &SomePacks};
    case FuzzTarget::Accounts:
      return {&ReadAccount, &SomeAccounts};
    case FuzzTarget::Replays:
      return {&ReadReplay, &SomeReplays};
    case FuzzTarget::Conversations:
      return {&ReadConversation, &SomeConversations};
  }
  // Reached only by a value that is none of the cases above, as each of them returns.
  Throw("no such target");
}
