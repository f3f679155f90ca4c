// Pets, as the offline game plays them and the screens show them.
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScrollView.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/PetBag.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/pets/keeping/PetSysPara.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Drives pets with text commands and with taps on their screens, then compares the bag, the
// heroes' strength and the labels. The fixture grants a level, coins and three pets first, and
// keeps the keys of the bag in pids, so the tests speak of pets by index. That rests on the keys
// coming in the order of the rewards: index 0 is kind 2001, index 1 is 2007 and index 2 is 2003.
// Later commands change the same offline game, so the order of steps within a test matters.
class Pets : public Play {
 protected:
  Pets() {
    Do("level 40");
    Do("coin 9000000");
    for (int kind : {2001, 2007, 2003}) Do(Str("reward 27 ", kind, " 1"));
    pids = game_client_->pet_bag_->sid_pets_.Keys();
  }
  // Hides the Open of Play, which is why tests that leave for another screen write Play::Open. A
  // pid of 0 is for pages that are not about a single pet, such as the list of the bag.
  void Open(PetChildSysType page, int pid = 0) { PubMethod::ChangeSys(New<PetSysPara>(true, page, pid)); }
  // Looks the pet up anew at each call, so it shows what the last command did. The pet must still
  // be in the bag, since the result of the lookup is dereferenced at once.
  Ref<SGamePet> Pet(int index) const { return game_client_->pet_bag_->getGamePet(pids[index])->game_pet_; }
  int Count(int item) const {
    return game_client_->item_bag_->getItemCount(static_cast<std::uint16_t>(item));
  }

  List<int> pids;
  // Initialised before the body of the constructor but after Play, whose game it asks.
  int lord = getPlayerCardSid();
};

TEST_F(Pets, AHeroIsStrongerForWhoProtectsHim) {
  int plain = getUnitZhanLi(lord);
  Do(Str("petCombineCard ", lord, " ", pids[0], " 0"));
  int strong = getUnitZhanLi(lord);
  EXPECT_GT(strong, plain);

  // Another takes its place, a hero of too low a level has none, and the first may be set free again.
  Do(Str("petDecompose ", pids[0]));
  // Setting free was refused because the pet still protects the lord. The same command works at
  // the end, once the pet has lost its place.
  EXPECT_TRUE(game_client_->pet_bag_->getGamePet(pids[0]));
  Do(Str("petCombineCard ", lord, " ", pids[1], " 0"));
  EXPECT_FALSE(PetDataHelper::GetPetItemDataByPid(pids[0])->IsProtecting());
  Do(Str("petCombineCard 1101 ", pids[0], " 0"));
  EXPECT_FALSE(PetDataHelper::GetPetItemDataByPid(pids[0])->IsProtecting());
  Do(Str("petUncombineCard ", lord, " 0"));
  EXPECT_EQ(getUnitZhanLi(lord), plain);
  Do(Str("petDecompose ", pids[0]));
  EXPECT_FALSE(game_client_->pet_bag_->getGamePet(pids[0]));
  EXPECT_GT(Count(33001), 0);
}

TEST_F(Pets, DestinyTiesSomeToTheirHeroes) {
  constexpr int zhaoyun = 1101, destiny = 2;
  Do("hero 1101 level 40");
  auto level = [&] { return game_client_->card_bag_->getGameCard(zhaoyun)->fate_data.Find(destiny); };
  auto power = [&] { return getUnitZhanLi(zhaoyun); };
  EXPECT_TRUE(PetDataHelper::GetPetItemDataByPid(pids[1])->IsDestinyHero(zhaoyun));
  EXPECT_FALSE(PetDataHelper::GetPetItemDataByPid(pids[0])->IsDestinyHero(zhaoyun));
  Do(Str("petCombineCard 1101 ", pids[0], " 0"));
  EXPECT_EQ(level(), 0);
  Do(Str("petCombineCard 1101 ", pids[1], " 0"));
  // Pet 0 in the same place left the destiny at 0, so the level comes from the right pet and not
  // from having one.
  EXPECT_EQ(level(), 1);
  // Measured with the pet already in place, so that the gain below is owed to its awakening alone.
  int before = power();
  Do("own 30059 99");
  for (int i = 0; i < 2; ++i) Do(Str("petAwakenRankUp ", pids[1]));
  EXPECT_EQ(level(), 2);
  EXPECT_GT(power(), before);
  Do("petUncombineCard 1101 0");
  EXPECT_EQ(level(), 0);
}

TEST_F(Pets, OfTwoOfAKindTheMoreAwakenedOneCounts) {
  Do("hero 1101 level 40");
  Do("reward 27 2007 1");
  // The constructor filled pids before this reward, so the new pet has to be taken from the bag.
  int second = game_client_->pet_bag_->sid_pets_.Keys().Last();
  Do(Str("petCombineCard 1101 ", pids[1], " 0"));
  // The last number is the place. In place 0 this pet would push the first one out, and there
  // would be nothing to compare.
  Do(Str("petCombineCard 1101 ", second, " 1"));
  Do("own 30059 99");
  for (int i = 0; i < 2; ++i) Do(Str("petAwakenRankUp ", second));
  // The pet that was not awakened is worth 1 and the one awakened twice is worth 2. The result is
  // the higher of them, not the sum of 3.
  EXPECT_EQ(game_client_->card_bag_->getGameCard(1101)->fate_data.Find(2), 2);
}

TEST_F(Pets, WhoComesBackSeesTheSamePet) {
  // With a single pet, a page that falls back to some default pet could pass unnoticed.
  for (int pid : pids) {
    Open(PetChildSysType::InfoStarUp, pid);
    ::Text kind = Text("PetInfoMain/Label_Type");
    Play::Open(ESubSys::PlayerSystem);
    PubMethod::NormalBackToLastSysCall();
    EXPECT_EQ(Text("PetInfoMain/Label_Type"), kind);
  }
}

TEST_F(Pets, WhoComesBackStillChoosesWhomAPetProtects) {
  for (int more = 0; more < 6; ++more) Do("reward 27 2001 1");  // a list that is longer than the page
  Open(PetChildSysType::BagList);
  auto offset = [] { return World::FindActive("Pet_List")->Get<Panel>()->GetClipOffset(); };
  // Scrolls a little away from the start, as an offset that was merely reset would otherwise equal
  // the one that was kept.
  World::FindActive("Pet_List")->Get<ScrollView>()->SetDragAmount(0, 0.1f);
  Tap("Sleeping");
  Until("PetCardSelectDialog");
  Vec2 before = offset();
  Play::Open(ESubSys::PlayerSystem);
  PubMethod::NormalBackToLastSysCall();
  Wait(1);
  EXPECT_TRUE(Shown("PetCardSelectDialog"));
  EXPECT_EQ(offset(), before);
}

TEST_F(Pets, EatsAsLongAsFoodIsHeldAndNeverOutgrowsItsMaster) {
  Do("own 30055 4");
  Open(PetChildSysType::InfoStrengthen, pids[0]);
  Hold("PetInfo_Strengthen/Item0", 2);
  EXPECT_EQ(Count(30055), 0);
  EXPECT_EQ(Pet(0)->pet_level_, 3);  // 100 and 200 of 400
  EXPECT_EQ(Text("Label_CurLevel"), "Lv.3");

  Do("own 30058 99");
  Do(Str("useItem 30058 99 1 ", pids[0]));
  // The fixture set the player to level 40, and the pet stops there however much food is offered.
  // One more piece is then refused and stays in the bag.
  EXPECT_EQ(Pet(0)->pet_level_, 40);
  int left = Count(30058);
  Do(Str("useItem 30058 1 1 ", pids[0]));
  EXPECT_EQ(Count(30058), left);
}

TEST_F(Pets, OneTouchIsOneBiteAndFishIsFoodAsWell) {
  Do("own 30055 9");
  Do("own 30058 1");
  Do("own 40090 1");
  Open(PetChildSysType::InfoStrengthen, pids[0]);
  Tap("PetInfo_Strengthen/Item0");
  Wait(1);
  EXPECT_EQ(Count(30055), 8);
  // A drag that begins on food moves the list and must not count as a bite, so the one piece of
  // 30058 remains.
  Drag("PetInfo_Strengthen/Item3", {-300, 0});
  Wait(1);
  EXPECT_EQ(Count(30058), 1);
  Tap("PetInfo_Strengthen/Item4");
  Wait(1);
  EXPECT_EQ(Count(40090), 0);
}

TEST_F(Pets, AStarTellsTheLevelThatItWants) {
  Do("own 33001 99");
  // Lowers the fixture's level 40 to one that allows the first star but not the next, which wants
  // 32. The 99 fragments rule out a refusal for lack of them.
  Do("level 30");
  Open(PetChildSysType::InfoStarUp, pids[0]);
  Tap("Btn_Up");
  Tap("=はい");
  EXPECT_EQ(Pet(0)->pet_star_level_, 2);
  Wait(4);
  Tap("PetLevelUpDialog/Button_Background");
  // Reading the toasts also takes them away. Dropping the earlier ones here leaves those of the
  // second attempt.
  Toasts();
  Tap("Btn_Up");
  EXPECT_EQ(Pet(0)->pet_star_level_, 2);
  EXPECT_EQ(Toasts().Last(), "君主レベル32から星を上げられます");
}

TEST_F(Pets, FragmentsForAnyPetHelpWhereItsOwnAreMissing) {
  Do("own 30060 12");
  Open(PetChildSysType::InfoStarUp, pids[0]);
  // Without fragments of its own this tap leads to the exchange. After ten of the twelve are
  // exchanged, the same button asks for confirmation, and the star uses up those ten.
  Tap("Btn_Up");
  Tap("PetFragmentExchangeDialog/Btn_ExchangeTen");
  EXPECT_EQ(Count(33001), 10);
  Tap("PetFragmentExchangeDialog/Btn_Close");
  Tap("Btn_Up");
  Tap("=はい");
  EXPECT_EQ(Pet(0)->pet_star_level_, 2);
  EXPECT_EQ(Count(33001), 0);

  // The noblest take only the precious ones.
  Do("changePetFragment 2007 2");
  // Two are asked for and two are held, so the refusal is due to the kind of pet and not to the
  // amount.
  EXPECT_EQ(Count(33007), 0);
  EXPECT_EQ(Count(30060), 2);
}

TEST_F(Pets, AwakenedOftenEnoughItLooksHuman) {
  Do("own 30059 99");
  for (int i = 0; i < 3; ++i) {
    // Looked at after 0, 1 and 2 awakenings, so the change is pinned to the third. Pet 2 is
    // awakened as often and keeps its looks.
    EXPECT_EQ(PetDataHelper::GetPetItemDataByPid(pids[0])->GetRes(), "Tiger");
    Do(Str("petAwakenRankUp ", pids[0]));
  }
  EXPECT_EQ(PetDataHelper::GetPetItemDataByPid(pids[0])->GetRes(), "TigerBoy");
  for (int i = 0; i < 3; ++i) Do(Str("petAwakenRankUp ", pids[2]));
  EXPECT_EQ(PetDataHelper::GetPetItemDataByPid(pids[2])->GetRes(), "Turtle");
}

TEST_F(Pets, ANameIsCheckedBeforeItIsGiven) {
  Open(PetChildSysType::InfoBase, pids[0]);
  Tap("Button_ChangeName");
  // Nothing at all, seven characters where six are still accepted below, and a bracket.
  for (const char* refused : {"", "一二三四五六七", "a[b"}) {
    Type("Input_Name", refused);
    Tap("PetChangeNameDialog/Btn_Confirm");
    EXPECT_EQ(Pet(0)->petName_, "小虎") << refused;
  }
  Type("Input_Name", "一二三四五六");
  Tap("PetChangeNameDialog/Btn_Confirm");
  EXPECT_EQ(Pet(0)->petName_, "一二三四五六");
  EXPECT_EQ(Text("Sprite_NameBg/Label_Name"), "一二三四五六");
}

TEST_F(Pets, WhoCanBePutTogetherIsListedFirst) {
  Do("own 33006 25");
  Do("own 33007 79");
  Open(PetChildSysType::BagFragment);
  Tap("Btn_Synthesis");
  EXPECT_EQ(Text("Label_SynthesisCount"), "1/2");
  Tap("Btn_Max");
  Tap("PetSynthesisDialog/Btn_Synthesis");
  // A pet takes 10 fragments, so 25 make two and leave 5. With the three of the fixture the bag
  // then holds five pets.
  EXPECT_EQ(Count(33006), 5);
  EXPECT_EQ(game_client_->pet_bag_->sid_pets_.Count(), 5);
}

}  // namespace
