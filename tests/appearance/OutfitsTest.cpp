// Heroes' outfits, and the stones that they and the lord's clothes take.
#include "abi/AppearanceRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "game/appearance/outfits/FashionStones.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/heroes/details/CardInfoSysPara.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/import/Hero.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameClientUnit.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/widgets/NormalCardHeadUI.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Checks how heroes' outfits are bought, made, worn and awakened, and how the stones for this are
// fused from lower ones. The constructor gives the player and two heroes enough level, coins and
// diamonds that only the thing under test can be lacking. Have sets what the bag holds, Awaken
// pays for and raises levels, and OpenHero leads to a hero's outfit page. Results are read from
// the bag and from FashionSys as well as from labels, so page and game are compared with each
// other.
class Outfits : public Play {
 protected:
  // Numbers as the commands take them: two heroes, then three outfits. Fragments of an outfit are
  // the item 36000 plus its number, so 36001 belongs to snow.
  enum { zhaoyun = 1101, xiaoqiao = 1205, snow = 1, dragon = 2, holiday = 3 };
  enum { thread = 30701, needle = 30702, silk = 30711, brocade = 30712, scrap = 30713, brokenNeedle = 30714 };

  Outfits() {
    Do("level 60");
    Do("coin 9000000");
    Do("money 1000");
    Do("hero 1101 level 50");
    Do("hero 1205 level 50");
  }
  void Have(int item, int count) { Do(Str("own ", item, " ", count)); }
  // The bag takes 16-bit numbers. The largest item used here, 36002, fits, as anything up to 65535
  // does.
  static int Count(int item) {
    return game_client_->item_bag_->getItemCount(static_cast<std::uint16_t>(item));
  }
  void OpenHero(int hero) {
    PubMethod::ChangeSys(New<CardInfoSysPara>(true, hero, 0));
    Tap("Button_Fashion");
  }
  void Awaken(int outfit, int levels) {
    // The casts give the list a single type, which the loop needs: the sum is an int, the names
    // are of an enum. Each item is set to 200 before the first step, so no level fails for want of
    // material.
    for (int item : {36000 + outfit, int{silk}, int{brocade}, int{needle}}) Have(item, 200);
    for (; levels > 0; --levels) Do(Str("generalFashionAwake ", outfit));
  }
};

TEST_F(Outfits, AreBoughtMadeAndWorn) {
  OpenHero(xiaoqiao);
  EXPECT_EQ(Text("FashionDebris/Label_Debris"), "0/30");
  Tap("tg_wearFashion");
  EXPECT_TRUE(Toasts().Contains("未所持"));
  Tap("Button_Compose");
  EXPECT_TRUE(Toasts().Contains("かけらが足りません"));

  Tap("Button_AddDebris");
  // The window starts at one fragment, so 29 taps make 30. At 8 diamonds each that is 240, which
  // leaves 760 of the 1000.
  for (int i = 1; i < 30; ++i) Tap("BuyFashionFragDialog/Btn_Add");
  EXPECT_EQ(Text("Label_SaleRecieveCount"), "240");
  Tap("BuyFashionFragDialog/Btn_Buy");
  EXPECT_TRUE(Toasts().Contains("かけらを購入しました"));
  EXPECT_EQ(game_client_->player_->money_, 760);
  EXPECT_FALSE(Shown("BuyFashionFragDialog"));

  Tap("Button_Compose");
  Tap("Btn_Composite");
  Tap("ShowHeroDialog/Btn_CloseBg");
  EXPECT_TRUE(FashionSys::IsOwned(snow));
  EXPECT_EQ(Count(36001), 0);
  EXPECT_FALSE(Shown("FashionDebris"));

  // The same button puts the outfit on and, tapped again below, takes it off.
  Tap("tg_wearFashion");
  EXPECT_EQ(FashionSys::GetWearFashionID(xiaoqiao), snow);
  EXPECT_EQ(PubMethod::GetNormalCardHeadData(game_client_->card_bag_->getGameCard(xiaoqiao))->Icon,
            "Hero_Xiaoqiao_Snow");
  // The label must show the power that the game reckons now, with the outfit on.
  EXPECT_EQ(Text("Label_CardFightValue"), Str(getUnitZhanLi(xiaoqiao)));
  Tap("tg_wearFashion");
  EXPECT_FALSE(FashionSys::IsDressedFashion(xiaoqiao));
}

TEST_F(Outfits, AreMadeButOnceAndNeedStarsToBeWorn) {
  Do("own 36002 100");
  // Asks for two although an outfit can be owned once. Only one is made, so 50 of the 100
  // fragments stay, and the next request takes none of them.
  Do("synthItem 32 2 2 36002");
  EXPECT_EQ(Count(36002), 50);
  Do("synthItem 32 2 1 36002");
  EXPECT_EQ(Count(36002), 50);
  Do("hero 1101 star 2");
  OpenHero(zhaoyun);
  Tap("tg_wearFashion");
  EXPECT_TRUE(Toasts().Contains("武将を星3まで上げると着られます"));
  Do("generalFashionWear 2 1");  // as a client would that doesn't ask
  EXPECT_FALSE(FashionSys::IsDressedFashion(zhaoyun));
}

TEST_F(Outfits, AwakeningStrengthensAndLendsSkills) {
  Do("reward 38 2 1");
  // Taken before any awakening, as the measure for what the levels add.
  int power = getUnitZhanLi(zhaoyun), talent = ClientImport::getGameCardTalent(Me(), zhaoyun);
  Awaken(dragon, 2);
  EXPECT_GT(getUnitZhanLi(zhaoyun), power);
  EXPECT_EQ(FashionSys::GetFashionSkillsByCardID(zhaoyun).Count(), 0);
  Do("generalFashionSkill 2 1");  // there is none yet
  // Six more after the first two make eight levels. The talent has grown by 2, but the skills stay
  // unlent until the button is tapped.
  Awaken(dragon, 6);
  EXPECT_EQ(ClientImport::getGameCardTalent(Me(), zhaoyun), talent + 2);
  EXPECT_EQ(FashionSys::GetFashionSkillsByCardID(zhaoyun).Count(), 0);

  OpenHero(zhaoyun);
  Tap("Btn_convert");
  auto skills = FashionSys::GetFashionSkillsByCardID(zhaoyun);
  ASSERT_EQ(skills.Count(), 2);
  EXPECT_EQ(skills[0], 110111);
  // The skills are kept under keys and not in a row: there are two, under 0 and 2.
  EXPECT_EQ(skills[2], 110112);
  EXPECT_EQ(Text("Btn_convert/Label"), "元に戻す");
  Tap("Btn_convert");
  EXPECT_EQ(FashionSys::GetFashionSkillsByCardID(zhaoyun).Count(), 0);
  Tap("btn_preview");
  Tap("PreviewPanel/Btn_convert");  // beside the first of its two skills
  EXPECT_EQ(Text("PreviewPanel/Btn_convert/Label"), "元に戻す");
  Tap("btn_exitPreview");

  // The last two of ten levels. One more request must then cost no coins.
  Awaken(dragon, 2);
  EXPECT_EQ(FashionSys::GetFashionLvById(dragon), 10);
  int coins = static_cast<int>(game_client_->player_->coin_);
  Do("generalFashionAwake 2");  // complete
  EXPECT_EQ(game_client_->player_->coin_, coins);
}

// In a fight the hero is himself, and looks as he is dressed.
TEST_F(Outfits, AreSeenInBattle) {
  Do("reward 38 1 1");
  Do("generalFashionWear 1 1");
  Do(Str("equipCard 0 ", int{xiaoqiao}, " 2"));
  Do("requestScene 1");
  Do("requestNode 1");
  ::Text look;
  // The unit keeps the hero's own number, by which it is found; only the name of its model tells
  // of the outfit.
  for (auto [id, unit] : core->client_units_) {
    if (unit->card_data_->card_sid_ == xiaoqiao) look = unit->card_data_->cardRes_;
  }
  EXPECT_EQ(look, "Xiaoqiao_Snow");
}

TEST_F(Outfits, OnesOfAHeroFollowEachOther) {
  OpenHero(zhaoyun);
  auto sys = FashionSys::GetInstance();
  EXPECT_EQ(sys->GetCurFashionId(), dragon);
  Tap("Button_Right");
  EXPECT_EQ(sys->GetCurFashionId(), holiday);
  // The hero has two outfits, so a second step to the right comes round to the first.
  Tap("Button_Right");
  EXPECT_EQ(sys->GetCurFashionId(), dragon);
  Tap("Button_Left");
  EXPECT_EQ(Text("Label_CardName"), "都の休日");
  Open(ESubSys::BAG);
  PubMethod::NormalBackToLastSysCall();
  Wait(0.1);
  EXPECT_EQ(Text("Label_CardName"), "都の休日");  // as it was left
  Tap("Btn_ExitFashion");
  EXPECT_TRUE(Shown("CardInfoSys"));
  Wait(0.1);
  // Leaving the page must also free its objects; one that is still held somewhere would be counted
  // here.
  for (const char* left : {"FashionSysUI", "FashionStones", "FashionStatuInfoItem", "FashionSkill"})
    EXPECT_EQ(LiveObjects()[left], 0) << left;
}

TEST_F(Outfits, StonesAreMadeOfLowerOnes) {
  auto stones = FashionStones::GetStone();
  ASSERT_EQ(stones.Count(), 2);
  Have(thread, 8);
  // Eight threads alone aren't enough, and the plan is then empty rather than a partial one. A
  // single silk beside them makes a plan of two steps.
  EXPECT_TRUE(FashionStones::PlanFor(stones[1], 1).commands.empty());
  Have(silk, 1);
  auto plan = FashionStones::PlanFor(stones[1], 1);
  ASSERT_EQ(plan.commands.size(), 2u);
  EXPECT_EQ(plan.commands[1], "fuseStoneOfAppearace 30711 2");

  Do("reward 38 1 1");
  Awaken(snow, 5);
  // Removes what Awaken left over, so that the nine threads below are all there is to fuse. They
  // become exactly one brocade, with no thread or silk remaining.
  for (int item : {silk, brocade, thread})
    if (Count(item)) Have(item, 0);
  Have(thread, 9);
  OpenHero(xiaoqiao);
  Tap("CoastUI/FashionRewardItemPrefab");
  Tap("=はい");
  Tap("FuseStoneDialog/Btn_Compose");
  Tap("=はい");  // threads are taken, which the window doesn't show
  When([] { return Count(brocade) == 1; });
  EXPECT_EQ(Count(thread) + Count(silk), 0);
}

// Clothes, wings and stones of fragments, as the bag asks for them.
TEST_F(Outfits, FragmentsBecomeGarmentsAndStones) {
  Have(34006, 40);
  Have(35004, 20);
  Have(brokenNeedle, 4);
  int clothes = game_client_->Fashion_bag_->Fashions_.Count();
  // Two garments from 40 fragments, so 20 each; the wings below use up their 20 as well.
  Do("synthItem 11 6 2");
  EXPECT_EQ(game_client_->Fashion_bag_->Fashions_.Count(), clothes + 2);
  Do("synthItem 12 1004 1");
  EXPECT_EQ(Count(34006) + Count(35004), 0);
  // Four broken needles are one too few. With five the same command makes a needle.
  Do("synthItem 9 30702 1");
  EXPECT_EQ(Count(needle), 0);
  Have(brokenNeedle, 5);
  Do("synthItem 9 30702 1");
  EXPECT_EQ(Count(needle), 1);
}

// The lord's clothes take the same needles.
TEST_F(Outfits, AMissingNeedleOfTheTailorIsMadeOfBrokenOnes) {
  Do("reward 15 6 1");
  Have(brokenNeedle, 25);
  Open(ESubSys::PlayerSystem);
  Tap("Button_Bag");
  Tap("FashionBagPanel/Btn_Upgrade");
  Tap("FashionUpgradePanel/Toggle2");
  Tap("Btn_DoUpgrade");
  Tap("=はい");
  // Makes as many as the broken ones allow: 25 at five each are 5 needles, shown as 5 held of 4
  // needed.
  Tap("Btn_Max");
  Tap("Btn_Composite");
  EXPECT_EQ(Count(needle), 5);
  EXPECT_EQ(Text("FashionUpgradePanel/Label_Stone"), "5/4");
}

}  // namespace
