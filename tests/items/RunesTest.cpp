// Runes, as the offline game plays them and the screens show them.
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/RuneBag.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// The item id under which the item bag counts what exploding a rune yields and what a recast uses
// up.
constexpr std::uint16_t dust = 30201;

// Each test starts with a hero of level 42 and an empty rune bag, acts through text commands or
// through taps on the screens, and reads the outcome straight from the client's bags. A rune in
// the bag is known by its own id; once worn, it goes by the hero's sid times ten plus the slot, so
// it has to be looked up by another number after it was put on.
class Runes : public Play {
 protected:
  Runes() {
    Do("level 42");
    Do("reward 1 9000000");
    // Tests compare the number of runes in the bag with fixed figures, so nothing may be left
    // there from before.
    Do("gm clearRuneBag");
  }

  // Worn runes aren't among these ids, which is how the tests tell that one was put on.
  List<int> InBag() const { return game_client_->rune_bag_->runes_.Keys(); }
  // The command hands back no id, so the bag is compared before and after, and the id that wasn't
  // there is the new rune. The color is the quality, from 0 for white to 4 for golden.
  int Make(int color) {
    List<int> before = InBag();
    Do(Str("reward 8 ", color, " 1"));
    return InBag().Find([&](int id) { return !before.Contains(id); });
  }
  ::Text MakeFour(int color) {
    ::Text ids = "4";
    // The 4 in front tells the command how many ids follow: for the runes 7, 8, 9 and 10 the text
    // is "4 7 8 9 10".
    for (int i = 0; i < 4; ++i) ids = Str(ids, " ", Make(color));
    return ids;
  }
  // Finds runes in the bag and worn ones alike, and gives null for a slot in which nothing is worn
  // yet.
  Ref<RuneInst> Rune(int id) const { return game_client_->rune_bag_->GetRuneInst(id); }
  ::Text Values(int id) const {  // of a golden one
    // A prefix and two appended properties are read without asking whether they exist, so the rune
    // must be of a quality that has them. Joined into one text, a change of a single value makes
    // the whole differ.
    return Str(Rune(id)->main_prop_->value_, " ", Rune(id)->prefix_prop_->value_, " ",
               Rune(id)->append_prop_[0]->value_, " ", Rune(id)->append_prop_[1]->value_);
  }
  double Coins() const { return game_client_->player_->coin_; }
  int Dust() const { return game_client_->item_bag_->getItemCount(dust); }

  // Set once the base class is constructed and before the commands above run, as members are
  // initialized ahead of the constructor's body.
  int lord = getPlayerCardSid();
};

TEST_F(Runes, AHeroIsAsStrongAsTheRunesThatItWears) {
  // The strength without runes is taken while both still lie in the bag, since the parts of one
  // declaration are evaluated from left to right.
  int rune = Make(4), other = Make(0), plain = getUnitZhanLi(lord);
  Do(Str("equipRune ", rune, " ", lord, " 0"));
  int strong = getUnitZhanLi(lord);
  EXPECT_GT(strong, plain);
  EXPECT_FALSE(InBag().Contains(rune));

  // Another takes its place, and the first goes back into the bag.
  Do(Str("equipRune ", other, " ", lord, " 0"));
  // A white rune gives less than the golden one did. If the two added up, the strength would have
  // risen instead.
  EXPECT_LT(getUnitZhanLi(lord), strong);
  ASSERT_EQ(InBag().Count(), 1);
  EXPECT_EQ(InBag()[0], rune);

  Do(Str("unEquipAutoRune ", lord));
  EXPECT_EQ(getUnitZhanLi(lord), plain);
  EXPECT_EQ(InBag().Count(), 2);
}

TEST_F(Runes, FourOfAQualityBecomeABetterOne) {
  Do(Str("newMergeRune ", MakeFour(1)));
  ASSERT_EQ(InBag().Count(), 1);
  // Quality 2 is the least that four of quality 1 may become; a better one passes, too.
  EXPECT_GE(Rune(InBag()[0])->color_, 2);
}

TEST_F(Runes, NothingIsLostByWhatIsRefused) {
  int white = Make(0), blue = Make(2);
  Do(Str("equipRune ", blue, " ", lord, " 1"));
  ::Text gold = MakeFour(4);
  // The bag holds the white rune and four golden ones, which makes 5. The blue one is worn in slot
  // 1: for a hero with the sid 1001 its number would be 10011.
  int runes = InBag().Count(), worn = lord * 10 + 1;
  double coins = Coins();
  // Among what must be refused are joining golden runes, naming one rune several times, using up a
  // worn one, choosing values before any recast, and a slot 6 where the slots run from 0 to 5. A
  // refusal has to come before anything is taken, for the commands run one after another on the
  // same runes.
  const ::Text refused[] = {
      Str("newMergeRune ", gold),
      Str("newMergeRune 4 ", white, " ", white, " ", white, " ", white),
      Str("newMergeRune 4 ", white, " ", worn, " ", white + 2, " ", white + 3),
      Str("explodeRune 2 ", white, " ", white),
      Str("explodeRune 1 ", worn),
      "explodeRune 0",
      Str("recastRune ", white),
      Str("recastRuneSelect ", white, " 1"),
      Str("strengthenRune ", white, " 30244 0"),
      Str("equipRune ", white, " ", lord, " 6"),
      Str("equipRune ", white, " 1 0"),
      "strengthenRune 99999 0 0",
  };
  for (const ::Text& command : refused) {
    // Names the command in the message of a failed check, which would otherwise be the same for
    // the whole list.
    SCOPED_TRACE(command.String());
    Do(command);
    EXPECT_EQ(InBag().Count(), runes);
    EXPECT_EQ(Coins(), coins);
    // The player starts without dust, so an explosion that went through would show here.
    EXPECT_EQ(Dust(), 0);
    EXPECT_TRUE(Rune(worn));
  }
}

TEST_F(Runes, StrengtheningRaisesWhatTheRuneGives) {
  int id = Make(4);
  float before = Rune(id)->main_prop_->value_;
  double coins = Coins();
  // The checks below count on five successes in a row, so these first levels must be certain.
  for (int level = 0; level < 5; ++level) Do(Str("strengthenRune ", id, " 0 0"));
  EXPECT_EQ(Rune(id)->level_, 5);
  EXPECT_GT(Rune(id)->main_prop_->value_, before * 1.25f);
  // Reaching level n costs 100 times n squared: 100, 400, 900, 1600 and 2500 make 5500.
  EXPECT_EQ(coins - Coins(), 100 * (1 + 4 + 9 + 16 + 25));
}

TEST_F(Runes, ARecastRuneKeepsItsOldValuesUntilThePlayerChooses) {
  int id = Make(4), apart = Make(4);
  Do(Str("reward 4 ", dust, " 100"));
  Do(Str("explodeRune 1 ", apart));
  // The 100 that were given and 16 from the golden rune that was exploded.
  EXPECT_EQ(Dust(), 116);
  ::Text old = Values(id);
  Do(Str("recastRune ", id));
  // 25 are paid at once, though the new values are no more than an offer yet.
  EXPECT_EQ(Dust(), 91);
  EXPECT_EQ(Values(id), old);
  Do(Str("recastRuneSelect ", id, " 1"));
  EXPECT_NE(Values(id), old);
}

TEST_F(Runes, ShortNamesOfTheirWearersAreWhole) {
  Do("money 1000");
  Do(Str("equipRune ", Make(4), " ", lord, " 0"));
  // Three characters stay whole; of a longer name the first three remain, followed by dots.
  const std::pair<const char*, const char*> cases[] = {{"Max", "Max"}, {"X68000", "X68..."}};
  for (auto [name, shown] : cases) {
    Do(Str("updatePlayerName ", name));
    Open(ESubSys::Rune);
    Tap("Button_Bag");
    Tap("Button_Filtrate");
    Tap("Button_StartFiltrate");
    EXPECT_EQ(Text("Label_Equiped"), shown);
    // Leaves the rune screen, so that the next round opens it anew with the changed name.
    Open(ESubSys::LOBBY);
  }
}

// Whoever is about to leave sees what was paid for first.
TEST_F(Runes, NobodyLeavesBeforeTheNewValuesAreSeen) {
  int id = Make(4);
  Do(Str("reward 4 ", dust, " 100"));
  Do(Str("equipRune ", id, " ", lord, " 0"));
  Open(ESubSys::Rune);
  Tap("Equipment0");
  Tap("Btn_DetailRecast");
  Tap("Button_Recast");
  // The dust is gone as soon as the recast is done, but the window with the result comes later.
  // The way back is tapped within this gap and has to bring up the window.
  When([&] { return Dust() < 100; });
  EXPECT_FALSE(Shown("FuwenRecastResult"));
  Tap("FuWenFunctionMainUI/Button_Back");
  EXPECT_TRUE(Shown("FuwenRecastResult"));
}

TEST_F(Runes, NobodyLeavesBeforeTheNewRuneIsSeen) {
  MakeFour(1);
  Open(ESubSys::Rune);
  Tap("Button_Synthesis");
  Tap("FuwenQualitySelect/Toggle1");
  Tap("Button_Synth");
  // As with a recast, the bag changes before the window opens, and the tap falls in between.
  When([&] { return InBag().Count() == 1; });
  EXPECT_FALSE(Shown("SynthResult"));
  Tap("FuWenFunctionMainUI/Button_Back");
  EXPECT_TRUE(Shown("SynthResult"));
}

// The list is renewed with the result, which would choose anew what the player has left out since.
TEST_F(Runes, NobodyChoosesMoreBeforeTheDustIsSeen) {
  for (int color : {0, 1}) Make(color);
  Open(ESubSys::Rune);
  Tap("FuWenSys/Button_Decompose");
  Tap("FuwenQualitySelect/Toggle0");
  Tap("FuWenFunctionMainUI/Button_Decompose");
  When([&] { return Dust() > 0; });
  EXPECT_FALSE(Shown("RewardBoxDialog"));
  // A touch before the reward is shown brings it up at once instead of choosing more runes.
  Tap("FuwenQualitySelect/Toggle1");
  EXPECT_TRUE(Shown("RewardBoxDialog"));
}

TEST_F(Runes, WhatIsChosenWhileTheDustFliesStaysChosen) {
  for (int i = 0; i < 3; ++i) Make(0);
  Open(ESubSys::Rune);
  Tap("FuWenSys/Button_Decompose");
  // Places in the list count from 1, so the last of three runes is #3.
  auto tick = [this](int place) { Tap(Str("FuwenBagInfo/FuWenItem#", place).View()); };
  tick(1);
  Tap("FuWenFunctionMainUI/Button_Decompose");
  When([&] { return Dust() > 0; });
  // One rune has left the bag, yet the list isn't renewed, so the last one still has place 3.
  tick(3);
  EXPECT_TRUE(Shown("RewardBoxDialog"));
  Tap("RewardBoxDialog/Button_Confirm");
  Wait(2);
  Tap("FuWenFunctionMainUI/Button_Decompose");
  // Three less the one exploded first and the one ticked meanwhile leave one. If the tick were
  // lost, two would stay.
  When([&] { return InBag().Count() == 1; });
}

TEST_F(Runes, AnOutcomeThatComesUnderTheQuestionStaysToBeSeen) {
  Do(Str("equipRune ", Make(4), " ", lord, " 0"));
  Do(Str("reward 4 ", dust, " 100"));
  Open(ESubSys::Rune);
  Tap("Equipment0");
  Tap("Btn_DetailRecast");
  Tap("Button_Recast");
  When([&] { return Shown("FuwenRecastResult"); });
  // 75 dust are left, enough for a second recast. Going back right after it brings up a question
  // while the outcome is still on its way.
  Tap("FuwenRecastResult/Button_Recast");
  Tap("FuwenRecastResult/Button_Back");
  Wait(3);
  Tap("TextDialogOfPublic/Btn_Right");
  EXPECT_TRUE(Shown("FuwenRecastResult"));
}

TEST_F(Runes, NoStrengthenedOneIsJoinedUnasked) {
  MakeFour(1);
  // One strengthened rune among the four is enough to make the screen ask.
  Do(Str("strengthenRune ", InBag()[0], " 0 0"));
  Open(ESubSys::Rune);
  Tap("Button_Synthesis");
  Tap("FuwenQualitySelect/Toggle1");
  Tap("Button_Synth");
  // Until the question is answered, nothing may be used up.
  EXPECT_EQ(InBag().Count(), 4);
  Tap("TextDialogOfPublic/Btn_Right");
  When([&] { return InBag().Count() == 1; });
}

TEST_F(Runes, TheBagIsFilteredBySuit) {
  for (int i = 0; i < 6; ++i) Make(1);
  Open(ESubSys::Rune);
  Tap("Button_Bag");
  Tap("Button_Filtrate");
  ::Text all = Text("Label_IncludeSuit");
  Tap("Button_IncludeSuit");
  Drag("FuWenFiltrateTypeUI/ScrollView", {0, 50});
  Wait(1);
  Tap("Button_Submit");
  EXPECT_NE(Text("Label_IncludeSuit"), all);
  Tap("Button_StartFiltrate");
  EXPECT_FALSE(Shown("FuWenFiltrateUI"));
}

// What the filter hides stays in the bag: all that go have the property that it asks for.
TEST_F(Runes, OnlyWhatIsShownIsJoined) {
  auto properties = Map<int, List<int>>::New();
  for (int i = 0; i < 60; ++i) {
    int id = Make(1);
    // Noted now, because a rune that was joined can't be looked up any more.
    properties.Set(id, {Rune(id)->main_prop_->prop_index_, Rune(id)->prefix_prop_->prop_index_});
  }
  Open(ESubSys::Rune);
  Tap("Button_Bag");
  Tap("Button_MultiSynthMode");
  EXPECT_TRUE(Shown("MulitSynthMode/Toggle0/Sprite_Selected"));
  Tap("MulitSynthMode/Toggle1");
  Tap("FuwenFiltrateSelect/Toggle");
  Tap("Button_MultiSynth");
  int gone = 0;
  List<int> common;
  for (auto [id, own] : properties) {
    // Runes that came out of a join aren't in this map, so they don't disturb the count.
    if (InBag().Contains(id)) continue;
    // The first one gone gives its whole list, as gone++ still yields 0; the others keep what they
    // share with it: {3, 7} and {7, 9} leave {7}.
    common = gone++ ? common.FindAll([&](int index) { return own.Contains(index); }) : own;
  }
  // A join takes four runes, so fewer would mean that none took place.
  EXPECT_GE(gone, 4);
  EXPECT_EQ(common.Count(), 1);
}

TEST_F(Runes, FromTheBagEachRuneGetsASlotOfItsOwn) {
  for (int i = 0; i < 3; ++i) Make(2);
  Open(ESubSys::Rune);
  for (int i = 0; i < 3; ++i) {
    Tap("Button_Bag");
    Tap("FunWenBagUI/Button_Equip");
    Wait(1);
  }
  // If a slot were used twice, the rune in it would return to the bag.
  EXPECT_EQ(InBag().Count(), 0);
}

TEST_F(Runes, WhatSuitsAHeroIsPutOn) {
  // Magic is worth nothing to who fights with arms.
  for (int i = 0; i < 30; ++i) Make(2);
  Do(Str("equipAutoRune ", lord));
  double strength = getUnitZhanLi(lord);
  auto worn = game_client_->rune_bag_->equip_runes_;
  EXPECT_EQ(worn.Count(), 6);
  Do(Str("equipRune ", InBag()[0], " ", lord, " 0"));
  // A rune that was left over may not do much better in slot 0 than the one chosen for it; a gain
  // of two percent is let pass.
  EXPECT_LE(getUnitZhanLi(lord), strength * 1.02);
}

// The button that takes them off lies where the other was.
TEST_F(Runes, ADoubleClickPutsThemOnOnce) {
  for (int i = 0; i < 6; ++i) Make(2);
  Open(ESubSys::Rune);
  DoubleClick("Button_OneKeyEquip");
  Wait(0.2);
  // If the second click took the runes off, all six would be back in the bag.
  EXPECT_EQ(InBag().Count(), 0);
}

// Both were put on before this visit.
TEST_F(Runes, WhatIsTakenOffIsNotNew) {
  for (int slot = 0; slot < 2; ++slot) Do(Str("equipRune ", Make(4), " ", lord, " ", slot));
  Open(ESubSys::Rune);
  Tap("Button_OneKeyUnEquip");
  When([&] { return InBag().Count() == 2; });
  Tap("Button_Bag");
  Wait(0.5);
  EXPECT_FALSE(Shown("FunWenBagUI/Sprite_New"));
}

// Red tells of an attempt that failed, not of a rune that is looked at again.
TEST_F(Runes, ALevelThatIsSeenAgainIsNotRed) {
  Make(4);
  Open(ESubSys::Rune);
  Tap("Equipment0");
  Tap("Button_Equip");
  Wait(1);
  Tap("Equipment0");
  Tap("Btn_DetailStrengthen");
  Tap("Button_Strength");
  Wait(1);
  Tap("FuWenFunctionMainUI/Button_Back");
  // Looks for the window at each call, since it is closed and opened again between the two looks.
  auto level = [] { return World::FindActive("FuwenDetail")->FindComponent<Label>("Label_FuwenLevel"); };
  Tap("Equipment0");
  Color first = level()->GetColor();
  Tap("FuwenDetail/Btn_Close");
  Tap("Equipment0");
  EXPECT_EQ(level()->GetText(), "+1");
  EXPECT_GT(first.g, first.r);
  EXPECT_GT(level()->GetColor().g, level()->GetColor().r);
}

// The second attempt would go without the luck that was chosen for the first.
TEST_F(Runes, ADoubleClickStrengthensOnlyWithTheChosenLuck) {
  int id = Make(4);
  for (int level = 0; level < 5; ++level) Do(Str("strengthenRune ", id, " 0 0"));
  Do("own 30241 1");
  Open(ESubSys::Rune);
  Tap("Button_Bag");
  Tap("FunWenBagUI/Button_Strength");
  Tap("SuccessItem/FuWenItem");
  Tap("FunWenItemUI/Button_Select");
  double coins = Coins();
  DoubleClick("Button_Strength");
  Wait(1);
  // One attempt at the sixth level: 100 times 6 squared. A second one would cost at least as much
  // again.
  EXPECT_EQ(coins - Coins(), 3600);
}

TEST_F(Runes, StrengtheningTakesEveryTouch) {
  int id = Make(4);
  for (int level = 0; level < 6; ++level) Do(Str("strengthenRune ", id, " 0 0"));
  Open(ESubSys::Rune);
  Tap("Button_Bag");
  Tap("FunWenBagUI/Button_Strength");
  int paid = 0;
  constexpr int most = 6;  // until a failure may cost a level, which is asked first
  for (int touches = 0; touches < most; ++touches) {
    double coins = Coins();
    Tap("Button_Strength");
    // The next touch follows after three hundredths of a second. One that is swallowed costs
    // nothing and isn't counted.
    Wait(0.03);
    paid += Coins() < coins;
  }
  EXPECT_EQ(paid, most);
}

// Through the screens: put on, strengthened once and ten times in a row, recast, and joined.
TEST_F(Runes, TheScreensLeadFromTheSlotToTheWorkshop) {
  int id = Make(4);
  Do(Str("reward 4 ", dust, " 100"));
  Open(ESubSys::Rune);
  Tap("Equipment0");
  Tap("Button_Equip");
  int worn = lord * 10;
  When([&] { return Rune(worn) != nullptr; });
  EXPECT_FALSE(InBag().Contains(id));

  Tap("Equipment0");
  EXPECT_TRUE(Text("FuwenDetail/Label_ProgressValue").Contains("/"));
  Tap("Btn_DetailStrengthen");
  Tap("Button_Strength");
  When([&] { return Rune(worn)->level_ == 1; });
  Wait(1);
  Tap("Button_StrengthTenTimes");
  // Ten steps lead from level 1 to 11. The squares of 2 to 11 add up to 505, times 100.
  EXPECT_EQ(Text("TipDialog/Label_Cost"), "50500");  // when all succeed
  Tap("TipDialog/Btn_Right");
  When([&] { return Shown("MuiltyStrengthGo"); });
  // The first five levels are certain, while later attempts may fail, so no exact level can be
  // expected.
  EXPECT_GT(Rune(worn)->level_, 4);
  Tap("Button_Back");

  Tap("Equipment0");
  Tap("Btn_DetailRecast");
  ::Text before = Values(worn);
  Tap("Button_Recast");
  When([&] { return Shown("FuwenRecastResult"); });
  EXPECT_EQ(Values(worn), before);
  Tap("Button_Select");
  EXPECT_NE(Values(worn), before);
  Tap("Button_Back");

  MakeFour(1);
  Tap("Button_Synthesis");
  Tap("Toggle1");
  Tap("Button_Synth");
  When([&] { return Shown("SynthResult"); });
  // The golden rune is worn, so the bag holds what the four became and nothing else.
  EXPECT_EQ(InBag().Count(), 1);
}

}  // namespace
