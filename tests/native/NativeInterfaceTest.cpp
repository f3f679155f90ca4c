// What crosses between the client and the native library, through the real shared library where it takes
// part.
#include <gtest/gtest.h>

#include <cstring>

#include "abi/BattleRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/MinigameRecords.h"
#include "clientdll/Raise.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/raise/Equip.h"
#include "clientdll/raise/Login.h"
#include "clientdll/raise/Player.h"
#include "game/native/import/Callbacks.h"
#include "game/native/import/Client.h"
#include "game/native/import/Hero.h"
#include "game/native/import/Library.h"
#include "game/native/import/Minigame.h"

// Lets this program raise callbacks as the native library does, by what the client registered there.
void* registeredFunction(const char* name) {
  // Asks the function of the same name inside the loaded library. The cast takes its type from
  // this declaration, so the two signatures must stay alike. The answer is null when nothing is
  // registered.
  return reinterpret_cast<decltype(&registeredFunction)>(ClientImport::FindEntry("registeredFunction"))(name);
}

namespace {

// The lists that declare the interface are included a second time to give just names: of an entry
// its own, of a callback its setter. A line added there is tested without a change here.
const char* const entries[] = {
#define ENTRY(Result, name, ...) #name,
#include "abi/entries.inc"
#define CLIENT_FUNCTION(Result, name, setter, handler, ...) #setter,
#include "abi/callbacks.inc"
};

std::vector<std::string> logged;

// What a callback brought.
struct Brought {
  // The callbacks are lambdas without captures and leave here what they got. Nothing resets it
  // between tests, and CallbacksBringTexts counts calls up from 0, so a test that sets calls must
  // not run before it in the same process.
  int client = 0, calls = 0;
  Text text, other;
  List<Text> names, values;
  List<Address> addresses;
  List<int> numbers;
  List<std::uint8_t> bytes;
  Ref<GameClient::SGamePet> pet;
  bool flag = false;
};
Brought brought;

}  // namespace

TEST(NativeInterface, ExportsEveryEntry) {
  for (const char* name : entries) EXPECT_TRUE(ClientImport::FindEntry(name)) << name;
}

TEST(NativeInterface, MissingEntryFailsOnlyItsOwnCall) {
  // The second round shows that a failed search fails again, instead of handing out a null it
  // remembered.
  for (int time = 0; time < 2; ++time) {
    try {
      ClientImport::FindEntry("getNoSuchThing");
      ADD_FAILURE() << "found what isn't there";
    } catch (const Error& error) {
      EXPECT_TRUE(std::strstr(error.what(), "getNoSuchThing")) << error.what();
    }
  }
  // Other entries can still be found after the failure.
  EXPECT_TRUE(ClientImport::FindEntry("getSCardData"));
}

TEST(NativeInterface, UnplayedEntryAnswersNothing) {
  int fragments = 7, coins = 8;
  // The two numbers go by reference and must come back as they were, because 0 is all that the
  // library answers here.
  EXPECT_EQ(ClientImport::getCardStarStatus(30013, 2, fragments, coins), 0);
  EXPECT_EQ(fragments, 7);
  EXPECT_EQ(coins, 8);
  EXPECT_EQ(ClientImport::getSCardData(30013), 0u);
  EXPECT_TRUE(ClientImport::getHintLocalMessage("").IsNone());
  GameClient::SFarmPetData_Adapter pet;
  // A value set beforehand shows that a record which isn't filled keeps its contents on the way
  // there and back.
  pet.begin_time = 1'700'000'000'000;
  EXPECT_FALSE(ClientImport::getFarmPetData(1, 0, pet));
  EXPECT_EQ(pet.begin_time, 1'700'000'000'000);
}

TEST(NativeInterface, TextsCrossAsUtf8OrNull) {
  auto length = [](const char* text) { return text ? static_cast<int>(std::strlen(text)) : -1; };
  // Two characters of three bytes each in UTF-8. An empty text has length 0 and a null one arrives
  // as a null pointer, so the two stay apart.
  EXPECT_EQ((CallNative<int, Text>(length, "趙雲")), 6);
  EXPECT_EQ((CallNative<int, Text>(length, "")), 0);
  EXPECT_EQ((CallNative<int, Text>(length, nullptr)), -1);

  auto count = [](const char* const* texts) {
    int filled = 0;
    for (int i = 0; texts && i < 3; ++i) filled += texts[i] != nullptr;
    // Two of the three texts are filled, and 10 is added if a null ends the array: 12. The null in
    // the middle therefore can't be taken for the end.
    return texts ? filled + 10 * (texts[3] == nullptr) : -1;
  };
  EXPECT_EQ((CallNative<int, List<Text>>(count, List<Text>{"a", nullptr, "c"})), 12);
  EXPECT_EQ((CallNative<int, List<Text>>(count, nullptr)), -1);
}

TEST(NativeInterface, NarrowResultsTakeTheirPart) {
  auto same = [](int value) { return value; };
  // As a bool the whole number counts, so 256 is true. As a byte just the lowest eight bits are
  // taken, and the same 256 becomes 0.
  EXPECT_TRUE((CallNative<bool, int>(same, 256)));
  EXPECT_FALSE((CallNative<bool, int>(same, 0)));
  EXPECT_EQ((CallNative<std::uint8_t, int>(same, 256)), 0);
  // The byte is widened without a sign: 255 and not -1.
  EXPECT_EQ((CallNative<int, std::uint8_t>(same, 255)), 255);
  EXPECT_EQ((CallNative<int, bool>(same, true)), 1);
}

TEST(NativeInterface, CallersArraysAreFilledInPlaceAndNeverTooShort) {
  auto fill = [](Slots<int, 4> slots) {
    if (!slots) return -1;
    // Adding to what is there, instead of setting it, shows that the caller's values go in and the
    // results come back.
    for (int i = 0; i < 4; ++i) slots[i] += i;
    return 4;
  };
  std::array<int, 5> items{10, 10, 10, 10, 10};
  EXPECT_EQ((CallNative<int, Slots<int, 4>>(fill, items)), 4);
  // The fifth number lies beyond the four slots and stays 10.
  EXPECT_EQ(items, (std::array<int, 5>{10, 11, 12, 13, 10}));
  List<int> list = List<int>::New(4);
  EXPECT_EQ((CallNative<int, Slots<int, 4>>(fill, list)), 4);
  EXPECT_EQ(list[3], 3);
  EXPECT_EQ((CallNative<int, Slots<int, 4>>(fill, nullptr)), -1);
  // Three places for four slots are refused before any native code could write past the end.
  EXPECT_THROW((Slots<int, 4>(List<int>::New(3))), Error);
  // The array has five numbers, but the view ends after four.
  EXPECT_THROW((Slots<int, 4>(items)[4]), Error);
}

// In native memory 8-byte numbers lie at multiples of 4.
TEST(NativeInterface, RecordsByReferenceAreFilledInTheirNativeForm) {
  auto fill = [](Address native) {
    char* bytes = reinterpret_cast<char*>(native);
    int slot = 0;
    std::memcpy(&slot, bytes, 4);
    std::int64_t begun = 1'700'000'000'000 + slot;
    // Copied bytewise, because 12 is no multiple of 8 and the number may lie unaligned there.
    std::memcpy(bytes + 12, &begun, 8);
  };
  GameClient::SFarmPetData_Adapter pet;
  pet.slot_index = 3;
  CallNative<void, GameClient::SFarmPetData_Adapter&>(fill, pet);
  // The 3 at the end is the slot index: the record was readable on the native side and its change
  // came back.
  EXPECT_EQ(pet.begin_time, 1'700'000'000'003);
  EXPECT_EQ(pet.slot_index, 3);

  auto sum = [](GameClient::fieldInfo info) {
    return info.field_type_ * 100 + info.open_flag_ * 10 + info.mulitiple_flag_;
  };
  // By value each member has to land in its own place: 3 * 100 + 2 * 10 + 1 = 321.
  EXPECT_EQ((CallNative<int, GameClient::fieldInfo>(sum, {3, 2, 1})), 321);
}

TEST(NativeInterface, CallbacksBringTexts) {
  ClientImport::set_handleWorldShowItem([](int client, Text player, int item) {
    brought.client = client;
    brought.text = player;
    brought.calls += item;
  });
  Raise::handleWorldShowItem(3, "関羽", 1);
  EXPECT_EQ(brought.client, 3);
  EXPECT_EQ(brought.text, "関羽");
  // Null and empty have to stay different here as well: null arrives as none, "" as an empty text.
  Raise::handleWorldShowItem(3, nullptr, 1);
  EXPECT_TRUE(brought.text.IsNone());
  Raise::handleWorldShowItem(3, "", 1);
  EXPECT_EQ(brought.text, "");
  EXPECT_EQ(brought.calls, 3);
}

TEST(NativeInterface, CallbacksBringWholeArraysWhateverTheirCount) {
  ClientImport::set_handleNativeSaves([](int, int count, List<Text> names, List<Text> values) {
    brought.calls = count;
    brought.names = names;
    brought.values = values;
  });
  Raise::handleNativeSaves(1, 1, {"music", "sound"}, nullptr);
  EXPECT_EQ(brought.calls, 1);
  // The count of 1 is handed on but doesn't cut the arrays. The client gets all 100 places, of
  // which those not given are none.
  ASSERT_EQ(brought.names.Count(), 100);
  EXPECT_EQ(brought.names[1], "sound");
  EXPECT_TRUE(brought.names[99].IsNone());
  EXPECT_FALSE(brought.values);

  ClientImport::set_handleEquipStrengthenAll(
      [](int, int, int, int, List<std::uint8_t> slots, List<Address> equips) {
        brought.bytes = slots;
        brought.addresses = equips;
      });
  // The arrays have six places whatever the count says, and 255 must not turn negative. Seven
  // values, as below, don't fit and are an error.
  Raise::handleEquipStrengthenAll(1, 0, 30013, 1, {1, 255}, {0x1234});
  ASSERT_EQ(brought.bytes.Count(), 6);
  EXPECT_EQ(brought.bytes[1], 255);
  ASSERT_EQ(brought.addresses.Count(), 6);
  EXPECT_EQ(brought.addresses[0], 0x1234u);
  EXPECT_THROW(Raise::handleEquipStrengthenAll(1, 0, 0, 7, {1, 2, 3, 4, 5, 6, 7}, nullptr), Error);
}

TEST(NativeInterface, CallbacksBringRecords) {
  ClientImport::set_handleAddPet([](int, Ref<GameClient::SGamePet> pet) { brought.pet = pet; });
  auto pet = New<GameClient::SGamePet>();
  pet->pet_sid_ = 50001;
  pet->petName_ = "赤兎";
  Raise::handleAddPet(1, pet);
  ASSERT_TRUE(brought.pet);
  // The client gets a record of its own with the same contents, not the one that was raised.
  EXPECT_FALSE(brought.pet == pet);
  EXPECT_EQ(brought.pet->pet_sid_, 50001);
  EXPECT_EQ(brought.pet->petName_, "赤兎");
  Raise::handleAddPet(1, nullptr);
  EXPECT_FALSE(brought.pet);
}

TEST(NativeInterface, AnyNumberButZeroIsTrue) {
  ClientImport::set_handleRequestMsgBoardRedResp([](int, bool red) { brought.flag = red; });
  // Called with a plain int, since a bool parameter would make each number 0 or 1 before it
  // crosses. 256 is the telling case: its lowest byte is 0, yet it has to be true.
  auto* raise = reinterpret_cast<void (*)(int, int)>(registeredFunction("handleRequestMsgBoardRedResp"));
  for (int native : {2, -1, 256, 0}) {
    raise(1, native);
    EXPECT_EQ(brought.flag, native != 0) << native;
  }
}

TEST(NativeInterface, ErrorsStayInTheClient) {
  ListenToLog([](LogLevel, const std::string& line) { logged.push_back(line); });
  ClientImport::set_handleCoinChange([](int, std::int64_t) { Throw("no purse"); });
  // An int is thrown, which isn't an Error and carries no text, so the log can just call it
  // unknown.
  ClientImport::setGetTimeAgent([]() -> double { throw 5; });
  Raise::handleCoinChange(1, 500);
  // The exception ends at the border, and the native caller gets 0 as the answer.
  EXPECT_EQ(Raise::GetTimeAgent(), 0);
  ASSERT_EQ(logged.size(), 2u);
  EXPECT_EQ(logged[0], "handleCoinChange: no purse");
  EXPECT_EQ(logged[1], "GetTimeAgent: unknown error");
}

TEST(NativeInterface, AgentsAnswer) {
  EXPECT_EQ(Raise::ReadFileAgent("a", 0, 0), 0);  // none is registered yet
  ClientImport::setReadFileAgent([](Text file, Address buffer, int size) {
    std::memset(reinterpret_cast<void*>(buffer), 'x', size);
    return static_cast<int>(file.Size());
  });
  char buffer[3] = {};
  // The agent answers with the length of the name, 10. It fills two of three bytes, and the third
  // stays 0 and ends the text.
  EXPECT_EQ(Raise::ReadFileAgent("heroes.csv", buffer, 2), 10);
  EXPECT_EQ(std::string(buffer), "xx");
  ClientImport::setReadFileAgent(nullptr);
  // Taking the agent away must reach the library as null, so that its next call finds nobody and
  // gets 0.
  EXPECT_FALSE(registeredFunction("ReadFileAgent"));
  EXPECT_EQ(Raise::ReadFileAgent("heroes.csv", 0, 0), 0);
}
