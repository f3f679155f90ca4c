// The base that everything stands on: references, lists, maps, callbacks, boxed values, enumerations.
#include <gtest/gtest.h>

#include <memory>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/base/Error.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Value.h"

namespace {

struct Animal : Shared {
  virtual Text Sound() const { return "..."; }
  void End() { SetGone(); }
};

struct Carrier {
  virtual ~Carrier() = default;
  virtual int Load() = 0;
};

struct Horse : Carrier, Animal {
  explicit Horse(int strength = 3) : strength(strength) {}
  Text Sound() const override { return "neigh"; }
  int Load() override { return strength; }
  int strength;
};

// Runs what it was given when it ends.
struct AtEnd : Shared {
  explicit AtEnd(std::function<void()> run) : run(std::move(run)) {}
  ~AtEnd() override { run(); }
  std::function<void()> run;
};

std::int64_t Live(const std::string& type) {
  for (auto& [name, count] : LiveObjects()) {
    if (name.ends_with(type)) return count;
  }
  return 0;
}

using Ints = std::vector<int>;
Ints All(const List<int>& list) {
  Ints all;
  for (int item : list) all.push_back(item);
  return all;
}
template <class V>
Ints Keys(const Map<int, V>& map) {
  return All(map.Keys());
}

}  // namespace

// --- References.

TEST(Ref, ThrowsWhenUsedThroughNoneOrAfterTheEnd) {
  Ref<Animal> none, horse = New<Horse>(), same = horse;
  EXPECT_THROW(none->Sound(), Error);
  EXPECT_THROW(*none, Error);
  EXPECT_EQ(horse->Sound(), "neigh");
  same->End();
  EXPECT_FALSE(horse);
  EXPECT_TRUE(horse == nullptr);
  EXPECT_TRUE(horse == none);
  EXPECT_THROW(horse->Sound(), Error);
  EXPECT_FALSE(Cast<Horse>(horse));
}

TEST(Ref, ReachesOneObjectThroughItsClassesAndInterfaces) {
  Ref<Horse> horse = New<Horse>(5);
  Ref<Carrier> carrier = horse;
  Ref<Animal> animal = Cast<Animal>(carrier);
  horse = nullptr;
  EXPECT_EQ(carrier->Load(), 5);
  EXPECT_TRUE(animal == carrier);
  EXPECT_EQ(animal.As<Horse>()->strength, 5);
  EXPECT_TRUE(IsExactly<Horse>(animal));
  EXPECT_FALSE(IsExactly<Animal>(animal));
  EXPECT_THROW(New<Animal>().As<Horse>(), Error);
}

namespace {
struct Dialog : Shared {
  static inline Ref<Dialog> shown;
  std::unique_ptr<int> answer = std::make_unique<int>(7);
  int Close() {
    shown = nullptr;
    return *answer;
  }
};
}  // namespace

TEST(Ref, HoldsAnObjectThatDropsItselfWhileItRuns) {
  Dialog::shown = New<Dialog>();
  EXPECT_EQ(Live("Dialog"), 1);
  EXPECT_EQ(Dialog::shown->Close(), 7);
  EXPECT_EQ(Live("Dialog"), 0);

  Dialog::shown = New<Dialog>();
  Back<Dialog> back = Dialog::shown;
  EXPECT_EQ(back->Close(), 7);
  EXPECT_FALSE(back);
}

namespace {
struct Screen : Shared {
  static inline Ref<Screen> button;
  static inline Back<Screen> back;
  explicit Screen(bool fails) {
    button = this;
    back = this;
    if (fails) Throw("a widget is missing");
  }
  int x = 1;
};
}  // namespace

TEST(Ref, ReadsAsNoneWhenTheConstructorThrewAfterHandingItselfOut) {
  EXPECT_EQ(New<Screen>(false)->x, 1);
  EXPECT_TRUE(Screen::button && Screen::back);
  EXPECT_THROW(New<Screen>(true), Error);
  EXPECT_FALSE(Screen::button);
  EXPECT_FALSE(Screen::back);
  EXPECT_THROW(Screen::button->x, Error);
  Ref<Screen> copy = Screen::button;
  Screen::button = copy = nullptr;
}

TEST(Ref, ReadsAsNoneWhenADestructorHandedItOut) {
  Ref<AtEnd> kept;
  Back<AtEnd> before, during;
  AtEnd* raw = nullptr;
  Ref<AtEnd> object = New<AtEnd>([&] {
    EXPECT_FALSE(before);
    kept = raw;
    during = raw;
  });
  before = raw = object.Get();
  EXPECT_TRUE(before);
  object = nullptr;
  EXPECT_FALSE(kept);
  EXPECT_FALSE(before);
  EXPECT_FALSE(during);
  EXPECT_FALSE(during.Get());
}

TEST(Ref, PointsBackWithoutHolding) {
  Ref<Horse> horse = New<Horse>();
  Back<Animal> back = Ref<Animal>(horse), copy = back;
  EXPECT_EQ(copy->Sound(), "neigh");
  EXPECT_TRUE(back.Get() == horse);
  horse->End();
  EXPECT_FALSE(back);
  horse = nullptr;
  EXPECT_EQ(Live("Horse"), 0);
  EXPECT_FALSE(copy);
  EXPECT_THROW(copy->Sound(), Error);
}

// --- Lists.

TEST(List, IsNoneUntilMadeAndSharedByItsCopies) {
  List<int> none, list = {3, 4}, same = list, other = list.Copy();
  EXPECT_THROW(none.Count(), Error);
  EXPECT_THROW(none.Add(1), Error);
  same.Add(5);
  EXPECT_EQ(All(list), (Ints{3, 4, 5}));
  EXPECT_EQ(All(other), (Ints{3, 4}));
  EXPECT_TRUE(list == same);
  EXPECT_FALSE(list == other);
  list.AddRange(list);
  list.Insert(6, 9);
  EXPECT_EQ(All(list), (Ints{3, 4, 5, 3, 4, 5, 9}));
}

TEST(List, ThrowsOutside) {
  List<int> list = {1, 2};
  EXPECT_THROW(list[2], Error);
  EXPECT_THROW(list[-1], Error);
  EXPECT_THROW(list.Insert(3, 0), Error);
  EXPECT_THROW(list.RemoveAt(2), Error);
  list.Clear();
  EXPECT_THROW(list.First(), Error);
  EXPECT_THROW(list.Last(), Error);
  EXPECT_THROW(Stack<int>().Pop(), Error);
  EXPECT_THROW(Queue<int>().Dequeue(), Error);
}

TEST(List, CanChangeWhileItIsWalked) {
  List<int> list = {1, 2, 3, 4};
  Ints seen;
  for (int item : list) {
    seen.push_back(item);
    if (item == 2) list.Remove(4);
    if (item == 3) list.Add(30);
  }
  EXPECT_EQ(seen, (Ints{1, 2, 3, 30}));
  for ([[maybe_unused]] int item : list) list.Clear();

  List<int> screen = {1, 2};
  seen.clear();
  for (int item : screen) {  // goes on with the list that it began
    screen = {7, 8, 9};
    seen.push_back(item);
  }
  EXPECT_EQ(seen, (Ints{1, 2}));
  EXPECT_EQ(list.RemoveAll([&](int) { return list.Count() > 0; }), 0);
}

TEST(List, DropsElementsWhenItIsWholeAgain) {
  List<Ref<AtEnd>> list = List<Ref<AtEnd>>::New();
  Ints counts;
  auto look = [&] { counts.push_back(list.Count()); };
  for (int i = 0; i < 6; ++i) list.Add(New<AtEnd>(look));
  list.RemoveAt(0);
  list.Remove(list[2]);
  list[0] = nullptr;
  list.RemoveAll([&](const Ref<AtEnd>& item) { return item == list[1]; });
  list.Clear();
  EXPECT_EQ(counts, (Ints{5, 4, 4, 3, 0, 0}));
}

TEST(List, SortsStablyAndEndsWithAnyComparison) {
  struct Card {
    int level, id;
  };
  List<Card> cards = {{2, 1}, {1, 2}, {2, 3}, {1, 4}, {3, 5}};
  cards.Sort([](const Card& a, const Card& b) { return b.level - a.level; });
  Ints ids;
  for (Card card : cards) ids.push_back(card.id);
  EXPECT_EQ(ids, (Ints{5, 1, 3, 2, 4}));

  for (int answer : {-1, 1}) {  // a comparison that is no strict order
    List<int> list = List<int>::New();
    for (int i = 0; i < 100; ++i) list.Add(i * 37 % 100);
    list.Sort([&](int, int) { return answer; });
    list.Sort([&](int a, int b) { return (a * b) % 3 - 1; });
    EXPECT_EQ(list.Count(), 100);
    list.Sort();
    for (int i = 0; i < 100; ++i) EXPECT_EQ(list[i], i);
  }
}

TEST(List, HoldsRealBools) {
  List<bool> flags = List<bool>::New(3);
  bool& flag = flags[1];
  flag = true;
  EXPECT_FALSE(flags[0]);
  EXPECT_TRUE(flags[1]);
}

// --- Maps.

TEST(Map, NeverInsertsByReading) {
  Map<int, Text> none, names = {{3, "Liu Bei"}, {1, "Cao Cao"}};
  EXPECT_THROW(none.Contains(3), Error);
  EXPECT_THROW(names[2], Error);
  EXPECT_TRUE(names.Find(2).IsNone());
  EXPECT_EQ(names.Find(2, "nobody"), "nobody");
  EXPECT_EQ(names.Count(), 2);
  EXPECT_THROW(names.Add(3, "Sun Quan"), Error);
  EXPECT_EQ(names[3], "Liu Bei");
  names.Set(3, "Sun Quan");
  names[1] = "Cao Pi";
  EXPECT_EQ(names[3], "Sun Quan");
  EXPECT_EQ(names[1], "Cao Pi");
}

TEST(Map, KeepsTheOrderOfInsertionAndFillsFreedPlaces) {
  Map<int, int> map = Map<int, int>::New();
  for (int key : {5, 3, 9, 1}) map.Add(key, key);
  map.Set(3, 33);
  EXPECT_EQ(Keys(map), (Ints{5, 3, 9, 1}));
  map.Remove(3);
  map.Remove(5);
  EXPECT_EQ(Keys(map), (Ints{9, 1}));
  Map<int, int> copy = map.Copy();
  for (const auto& each : {map, copy}) {
    each.Add(7, 7);  // takes the place freed last
    each.Add(8, 8);
    each.Add(6, 6);
    EXPECT_EQ(Keys(each), (Ints{7, 8, 9, 1, 6}));
  }
  map.Clear();
  EXPECT_FALSE(map.Remove(7));
  for (int key : {2, 1}) map.Add(key, key);
  EXPECT_EQ(Keys(map), (Ints{2, 1}));
}

TEST(Map, CanChangeWhileItIsWalked) {
  Map<int, int> map = {{1, 1}, {2, 2}, {3, 3}, {4, 4}};
  Ints seen;
  for (auto [key, value] : map) {
    seen.push_back(key);
    map.Remove(3);
    if (key < 10) map.Set(key + 10, 0);
    if (key == 2) map.Remove(key);
  }
  EXPECT_EQ(seen, (Ints{1, 2, 11, 4, 12}));
  EXPECT_EQ(Keys(map), (Ints{1, 14, 11, 4, 12}));
  map.RemoveAll([](int key, int) { return key < 10; });
  EXPECT_EQ(Keys(map), (Ints{14, 11, 12}));
  for ([[maybe_unused]] auto entry : map) map.Clear();
  EXPECT_EQ(map.Count(), 0);
}

TEST(Map, KeepsValuesInPlaceWhileOthersAreAdded) {
  Map<int, List<int>> map = Map<int, List<int>>::New();
  map.Add(0, List<int>::New());
  auto addMore = [&] {
    for (int i = 1; i < 100; ++i) map.Add(i, nullptr);
    return 5;
  };
  map[0].Add(addMore());
  EXPECT_EQ(All(map[0]), (Ints{5}));
}

// --- Callbacks.

namespace {
struct Listener : Shared {
  void Hear(int number) { heard.push_back(number); }
  void HearOther(int number) { heard.push_back(-number); }
  void End() { SetGone(); }
  Ints heard;
};
int plainCalls = 0;
void Plain(int) {
  ++plainCalls;
}
}  // namespace

TEST(Callback, EqualsAnotherOfTheSameOwnerAndMethod) {
  Ref<Listener> one = New<Listener>(), two = New<Listener>();
  using Heard = Callback<int>;
  EXPECT_EQ(Heard(one, &Listener::Hear), Heard(one.Get(), &Listener::Hear));
  EXPECT_FALSE(Heard(one, &Listener::Hear) == Heard(two, &Listener::Hear));
  EXPECT_FALSE(Heard(one, &Listener::Hear) == Heard(one, &Listener::HearOther));
  EXPECT_EQ(Heard(&Plain), Heard(&Plain));
  auto make = [&] { return Heard(one.Get(), [](int) {}); };
  Heard lambda = make(), copy = lambda;
  EXPECT_EQ(lambda, copy);
  EXPECT_FALSE(lambda == make());
}

TEST(Callback, CallsItsTargetsInOrder) {
  Ref<Listener> one = New<Listener>();
  Callback<int> call, none = nullptr;
  EXPECT_FALSE(none);
  none(1);
  call.Add({one, &Listener::Hear});
  call.Add({one, &Listener::HearOther});
  call.AddOnce({one, &Listener::Hear});
  call.Add(&Plain);
  call.Add({one.Get(), [=] { one->heard.push_back(0); }});  // takes none of the arguments
  call(4);
  EXPECT_EQ(one->heard, (Ints{-4, 4, 0}));
  EXPECT_EQ(plainCalls, 1);
  call.Remove(&Plain);
  call.Remove(&Plain);
  call(4);
  EXPECT_EQ(plainCalls, 1);
  call.Clear();
}

TEST(Callback, CallsNoOwnerThatIsGoneAndKeepsNone) {
  Ref<Listener> one = New<Listener>(), two = New<Listener>();
  Callback<int> call = {one, &Listener::Hear};
  call.Add({two, &Listener::Hear});
  Callback<int> ofTwo = {two, &Listener::Hear};
  Listener& ended = *one;
  ended.End();
  two = nullptr;
  EXPECT_EQ(Live("Listener"), 1);
  call(1);
  EXPECT_EQ(ended.heard, Ints());
  // Who takes the memory of one that ended isn't taken for it.
  Ref<Listener> three = New<Listener>();
  EXPECT_FALSE(ofTwo == Callback<int>(three, &Listener::Hear));
  call(1);
  EXPECT_EQ(three->heard, Ints());
  call.Remove(ofTwo);
  call.Remove({&ended, &Listener::Hear});
  EXPECT_FALSE(call);
}

TEST(Callback, IsKeptAliveByWhatListensToAnObject) {
  Ref<Listener> one = New<Listener>();
  Listener* raw = one.Get();
  Listeners<int> call;
  call.Add({one, &Listener::Hear});
  call.AddOnce({one, &Listener::Hear});
  one = nullptr;
  call(1);
  EXPECT_EQ(raw->heard, (Ints{1}));
  call.Remove({raw, &Listener::Hear});
  EXPECT_EQ(Live("Listener"), 0);
  call = {New<Listener>(), &Listener::Hear};
  EXPECT_EQ(Live("Listener"), 1);
  call = nullptr;
  EXPECT_EQ(Live("Listener"), 0);
}

TEST(Callback, MayChangeOrEndWhileItRuns) {
  struct Button : Shared {
    Listeners<> clicks;
  };
  Ref<Button> button = New<Button>();
  Ref<Listener> one = New<Listener>();
  Callback<> once = {one.Get(), [&] {
                       one->Hear(1);
                       button->clicks.Remove(once);
                     }};
  button->clicks.Add(once);
  button->clicks.Add({one.Get(), [&] {
                        one->Hear(2);
                        button = nullptr;
                        one->Hear(3);
                      }});
  button->clicks();
  EXPECT_EQ(one->heard, (Ints{1, 2, 3}));
  EXPECT_EQ(Live("Button"), 0);
}

TEST(Callback, DropsAnOwnerWhenItIsWholeAgain) {
  Listeners<> clicks;
  auto owner = [&] { return New<AtEnd>([&] { clicks.Clear(); }); };
  clicks = {owner().Get(), [] {}};
  clicks = {owner().Get(), [] {}};
  clicks = nullptr;
  EXPECT_EQ(Live("AtEnd"), 0);
}

// --- Boxed values.

ENUM(EMood, std::uint8_t, Calm = 0, Angry = 2, Furious, Livid = Furious)

TEST(Value, ReadsOnlyAsWhatItWasBoxedAs) {
  Value number = 5, text = "five", mood = EMood::Angry;
  EXPECT_EQ(number.As<int>(), 5);
  EXPECT_THROW(number.As<std::int64_t>(), Error);
  EXPECT_THROW(number.As<bool>(), Error);
  EXPECT_THROW(number.As<Text>(), Error);
  EXPECT_EQ(text.As<Text>(), "five");
  EXPECT_TRUE(text.Is<Text>());
  EXPECT_EQ(mood.As<EMood>(), EMood::Angry);
  EXPECT_EQ(mood.As<std::uint8_t>(), 2);
  EXPECT_EQ(Value(std::uint8_t{2}).As<EMood>(), EMood::Angry);
  EXPECT_THROW(mood.As<int>(), Error);
}

TEST(Value, ReadsAReferenceAsAnyOfItsClasses) {
  Ref<Horse> horse = New<Horse>();
  Value value = horse;
  EXPECT_TRUE(value.As<Ref<Animal>>() == horse);
  EXPECT_EQ(value.As<Ref<Carrier>>()->Load(), 3);
  EXPECT_TRUE(value.Is<Ref<Carrier>>());
  EXPECT_THROW(value.As<Ref<Listener>>(), Error);
  horse->End();
  EXPECT_FALSE(value.As<Ref<Animal>>());
}

TEST(Value, ReadsNoneAsWhatCanBeNone) {
  for (const Value& none : {Value(), Value(nullptr), Value(Ref<Horse>())}) {
    EXPECT_TRUE(none.IsNone());
    EXPECT_FALSE(none.As<Ref<Horse>>());
    EXPECT_FALSE(none.As<List<int>>());
    EXPECT_TRUE(none.As<Text>().IsNone());
    EXPECT_FALSE(none.As<Callback<>>());
    EXPECT_THROW(none.As<int>(), Error);
    EXPECT_THROW(none.As<bool>(), Error);
  }
}

// --- Enumerations.

TEST(Enum, KnowsItsMembersByName) {
  EXPECT_EQ(NameOf(EMood::Furious), "Furious");
  EXPECT_EQ(NameOf(EMood(9)), "9");
  EXPECT_EQ(ParseEnum<EMood>("Livid"), EMood::Furious);
  EXPECT_EQ(ParseEnum<EMood>(" 2 "), EMood::Angry);
  EXPECT_EQ(ParseEnum<EMood>("angry", true), EMood::Angry);
  for (const char* wrong : {"angry", "", "Ang", "Angry2", "2x", "258", "-1"}) {
    EXPECT_EQ(ParseEnum<EMood>(wrong), std::nullopt) << wrong;
  }
}

// --- Errors.

TEST(Error, EndsOneCallAndGoesToTheLog) {
  std::vector<std::string> lines;
  int listener = ListenToLog([&](LogLevel level, const std::string& line) {
    if (level == LogLevel::Error) lines.push_back(line);
  });
  EXPECT_TRUE(Guarded("resting", [] {}));
  EXPECT_FALSE(Guarded("riding", [] { Throw("no horse"); }));
  EXPECT_FALSE(Guarded("riding", [] { throw 5; }));
  StopListeningToLog(listener);
  Guarded("riding", [] { Throw("still no horse"); });
  EXPECT_EQ(lines, (std::vector<std::string>{"riding: no horse", "riding: unknown error"}));
}
