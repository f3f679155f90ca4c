/*
 * Turns JSON text into records and back with the help of type descriptions. Spot, Pet and Hero
 * describe their fields in StaticType by name, offset and field type, and FromJson, ReadJson,
 * ToJson and SetField are tried out on them. kWhole has a value for each described field of Hero,
 * so that reading and writing it again must give the very same text.
 */
#include <gtest/gtest.h>

#include "engine/base/Record.h"

namespace {

enum class Mood : std::uint8_t { Calm, Angry };

// It is held by value inside Hero and is no Record, so it has a StaticType but nothing to ask for
// a dynamic one.
struct Spot {
  static const RecordType& StaticType();
  std::int32_t x = 0;
};
struct Pet : Record {
  static const RecordType& StaticType();
  const RecordType& DynamicType() const override { return StaticType(); }
  Text name;
  std::int64_t id = 0;
};
struct Hero : Pet {
  static const RecordType& StaticType();
  const RecordType& DynamicType() const override { return StaticType(); }
  bool awake = false;
  float height = 1.5f;
  Mood mood = Mood::Calm;
  Spot spot;
  std::array<std::int16_t, 2> pair{};
  List<int> levels;
  List<Ref<Pet>> pets;
  Map<Text, Ref<Pet>> byPlace;
  Ref<Pet> best;
  // It is missing from the list in Hero::StaticType, and so from the text that ToJson writes.
  Address hidden = 0;
};

#pragma GCC diagnostic ignored "-Winvalid-offsetof"
// The function around it must define Self. The member's own name becomes the key in the text, so
// renaming a member changes the JSON.
#define FIELD(name) \
  { #name, offsetof(Self, name), &FieldTypeOf < decltype(Self::name)>() }

const RecordType& Spot::StaticType() {
  using Self = Spot;
  static const RecordType type("Spot", nullptr, {FIELD(x)});
  return type;
}
const RecordType& Pet::StaticType() {
  using Self = Pet;
  static const RecordType type("Pet", nullptr, {FIELD(name), FIELD(id)});
  return type;
}
const RecordType& Hero::StaticType() {
  using Self = Hero;
  // Pet's description as the base brings in name and id, which are written before Hero's own
  // fields.
  static const RecordType type("Hero", &Pet::StaticType(),
                               {FIELD(awake), FIELD(height), FIELD(mood), FIELD(spot), FIELD(pair),
                                FIELD(levels), FIELD(pets), FIELD(byPlace), FIELD(best)});
  return type;
}

// The id is 2^53 + 1, which a double would turn into 9007199254740992. "z" stands before "a" to
// show that a map keeps its order.
constexpr auto kWhole =
    R"({"name":"趙\n\"雲\"","id":9007199254740993,"awake":true,"height":1.25,"mood":1,"spot":{"x":-3},)"
    R"("pair":[7,-8],"levels":[3,1],"pets":[{"name":null,"id":1},null],)"
    R"("byPlace":{"z":{"name":"Z","id":2},"a":null},"best":null})";

TEST(RecordJson, GivesTheSameTextBack) {
  Ref<Hero> hero = FromJson<Hero>(kWhole);
  EXPECT_EQ(hero->name, "趙\n\"雲\"");
  EXPECT_EQ(hero->mood, Mood::Angry);
  EXPECT_EQ(hero->pets.Count(), 2);
  EXPECT_TRUE(hero->pets[0]->name.IsNone());
  EXPECT_EQ(hero->byPlace["z"]->id, 2);
  EXPECT_EQ(ToJson(hero), kWhole);
}

TEST(RecordJson, KeepsWhatTheTextLeavesOut) {
  // Three bytes of byte order mark come first. "Name" isn't "name", or its 5 would be refused, and
  // the unknown "more" is passed over.
  Ref<Hero> hero = FromJson<Hero>("\xEF\xBB\xBF { \"Name\": 5, \"id\": 4, \"more\": [{}] }");
  EXPECT_EQ(hero->id, 4);
  EXPECT_EQ(hero->height, 1.5f);
  EXPECT_FALSE(hero->levels);

  hero->levels = {1};
  // Reading into an existing record: null takes the list away, and an array that is too short
  // fills the places it has.
  ReadJson(Hero::StaticType(), hero.Get(), R"({"levels":null,"pair":[5]})");
  EXPECT_FALSE(hero->levels);
  EXPECT_EQ(hero->pair[0], 5);
}

TEST(RecordJson, RefusesWhatDoesNotFit) {
  // Among them are 2^63, one more than an int64 holds, and 256, one more than fits into Mood's
  // single byte.
  for (auto bad : {"", "{", "[]", "null", "{} x", R"({"id":"5"})", R"({"id":1.5})", R"({"id":null})",
                   R"({"id":9223372036854775808})", R"({"awake":1})", R"({"mood":256})", R"({"mood":-1})",
                   R"({"name":5})", R"({"levels":{}})", R"({"levels":[1,"2"]})", R"({"pair":[1,2,3]})",
                   R"({"best":[]})", R"({"byPlace":{"a":{"id":true}}})"}) {
    EXPECT_THROW(FromJson<Hero>(bad), Error) << bad;
  }
}

TEST(RecordJson, OneBadValueTakesNothingElseAlong) {
  auto hero = New<Hero>();
  // The error comes after the rest has been read: "a" follows a bad id, and the last id follows
  // two bad fields.
  EXPECT_THROW(ReadJson(Hero::StaticType(), hero.Get(),
                        R"({"name":5,"pets":[{"id":"x","name":"a"},{"id":7}],"levels":{},"id":4})"),
               Error);
  EXPECT_EQ(hero->id, 4);
  EXPECT_EQ(hero->pets[0]->name, "a");
  EXPECT_EQ(hero->pets[1]->id, 7);
}

TEST(RecordJson, WritesRecordsAsWhatTheyAre) {
  Map<Text, Ref<Pet>> map = {{"b", New<Pet>()}, {"a", nullptr}};
  EXPECT_EQ(ToJson(map), R"({"b":{"name":null,"id":0},"a":null})");
  // The map is declared for Pet, but the fields written are those of the object's dynamic type.
  map = {{"hero", New<Hero>()}};
  EXPECT_TRUE(ToJson(map).Contains("\"awake\":false"));
}

TEST(SetField, TakesNumbersAndTextsFromText) {
  auto hero = New<Hero>();
  auto set = [&](const char* name, const char* text) {
    SetField(*Hero::StaticType().Find(name), hero.Get(), text);
  };
  set("name", " x ");
  set("id", " 12");
  set("awake", "True");
  set("height", "2.5");
  // A text keeps its blanks, while a number may have some before it.
  EXPECT_EQ(Str(hero->name, hero->id, hero->awake, hero->height), " x 12True2.5");
  for (auto [name, text] :
       {std::pair("id", ""), {"id", "1.5"}, {"awake", "yes"}, {"mood", "300"}, {"spot", "1"}}) {
    EXPECT_THROW(set(name, text), Error) << name;
  }
}

}  // namespace
