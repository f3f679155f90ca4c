// Everything that reads bytes from outside, fed with broken ones: it may refuse them with an error, but
// neither crash nor hang. The inputs are sound ones with random faults; the seed is fixed, so that a failure
// comes back.
#include <functional>

#include "abi/Frame.h"
#include "engine/base/Bytes.h"
#include "engine/base/Numbers.h"
#include "engine/base/Xml.h"
#include "engine/device/Files.h"
#include "engine/device/Pack.h"
#include "engine/device/Paths.h"
#include "game/config/ConfigUtlis.h"
#include "game/config/LocalDataMapBase.h"
#include "game/core/SessionRecords.h"
#include "tests/NativeEvents.h"

namespace {

// Reads sound input once and then 3000 damaged copies of it, for each parser that goes through
// FeedBroken. Damage makes the faults, FeedBroken repeats and catches, and each test supplies
// sound bytes and the call that reads them. The server's messages are built from random bytes
// instead and go straight to the two callbacks. An Error is a fair answer in FeedBroken; a crash,
// a hang or another exception ends or fails the test.
constexpr int rounds = 3000;

// The place of a fault is never beyond the end, and 0 for an empty string: insert and erase throw
// past the end, and FeedBroken calls this outside its try.
void Damage(std::string& bytes) {
  for (int faults = RandomInt(1, 5); faults > 0; --faults) {
    int size = static_cast<int>(bytes.size());
    int at = size ? RandomInt(0, size) : 0;
    switch (RandomInt(0, 5)) {
      case 0:
        bytes.resize(at);
        break;
      case 1:
        bytes.insert(at, RandomInt(1, 9), static_cast<char>(RandomInt(0, 256)));
        break;
      case 2:
        bytes.insert(at, bytes.substr(0, RandomInt(0, 64)));
        break;
      case 3:
        bytes.erase(at, RandomInt(1, 9));
        break;
      default:
        if (size) bytes[at] = static_cast<char>(RandomInt(0, 256));
    }
  }
}

void FeedBroken(const std::string& sound, const std::function<void(const std::string&)>& read) {
  SeedRandom(7);
  // Seeding here makes the faults of one input independent of which tests ran before.
  read(sound);
  for (int i = 0; i < rounds; ++i) {
    // Each round damages a fresh copy, so faults don't pile up until nothing of the format is
    // left.
    std::string broken = sound;
    Damage(broken);
    try {
      read(broken);
    } catch (const Error&) {
    }
  }
}

std::string Shipped(const char* path) {
  return Files::Read(Text(path)).String();
}

TEST(BrokenInput, Xml) {
  FeedBroken(Shipped("content/objects/PublicDialog/TextDialogOfPublic.xml"),
             [](const std::string& text) { ParseXml(text, "fuzz"); });
}

TEST(BrokenInput, Json) {
  FeedBroken(Shipped("content/tables/net_config.json"),
             [](const std::string& text) { FromJson<NetConfigData>(Text(text)); });
}

TEST(BrokenInput, Tables) {
  const std::pair<const char*, const char*> tables[] = {{"SpecialItemInfoDataMap", "SpecialItemInfoDataMap"},
                                                        {"CommonWindowTips", "CommonWindowTipsDataMap"},
                                                        {"CreateRoleEditor", "VNCreateRoleInfoContainer"}};
  for (auto& [file, table] : tables) {
    std::string text = Shipped(Str("content/tables/", file, ".csv").CStr());
    // The line breaks at the end are cut off, or Split would hand the table an empty last row.
    FeedBroken(text.substr(0, text.find_last_not_of('\n') + 1), [table = table](const std::string& lines) {
      TableClass::Make(table)->SetMapCsv(Text(lines).Split("\n"));
    });
  }
}

TEST(BrokenInput, Settings) {
  Text path = Paths::Home() + "/broken.ini";
  FeedBroken("[UserData]\nResVersion=3\nName=\"a\"\nOn=true\nScale=1.5\n", [&](const std::string& text) {
    // ConfigUtlis takes a path and no text, so each round writes the same file anew before reading
    // it.
    Files::Write(path, text);
    New<ConfigUtlis>(path);
  });
}

TEST(BrokenInput, Packs) {
  FeedBroken(WritePack({{"a/b.xml", "first"}, {"c.txt", "second file"}}),
             [](const std::string& pack) { ReadPack(pack); });
}

TEST(BrokenInput, Frames) {
  std::string frames;
  for (const Message& message : {Message{MessageId::Connect, "hello"}, Message{MessageId::Ping, ""}}) {
    std::string frame = WriteFrame(message);
    MaskFrame(reinterpret_cast<std::uint8_t*>(frame.data()), 0, static_cast<int>(frame.size()));
    frames += frame;
  }
  // Both frames arrive in one piece, and the reader is asked until it has no more.
  FeedBroken(frames, [](const std::string& bytes) {
    FrameReader reader;
    reader.Add(bytes);
    while (reader.Next()) continue;
  });
}

struct BrokenMessages : NativeEvents {};

TEST_F(BrokenMessages, OfEveryCode) {
  SeedRandom(7);
  for (int code = 0; code < 90; ++code) {
    for (int i = 0; i < 60; ++i) {
      // The start of the message is sound and names the code, so that the random bytes reach what
      // handles it.
      ByteWriter bytes;
      bytes.Write(0).Write<std::uint16_t>(1).Write(code);
      std::string message = bytes.Bytes();
      for (int left = RandomInt(0, 80); left > 0; --left) {
        // Most bytes are small, so that a flag or a short count often has a believable value.
        message += static_cast<char>(RandomInt(0, 3) ? RandomInt(0, 4) : RandomInt(0, 256));
      }
      Raise::receieveMessageFormServer(GameClient::Me(), message.data(), static_cast<int>(message.size()));
      Raise::handleFamilyWarMessage(GameClient::Me(), message.data(), static_cast<int>(message.size()));
    }
  }
}

}  // namespace
