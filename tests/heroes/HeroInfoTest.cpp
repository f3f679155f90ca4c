// The hero information: one hero, and how he grows.
#include <set>

#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Picture.h"
#include "engine/play/Sight.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/heroes/details/CardInfoSysPara.h"
#include "game/heroes/preview/CardPreviewPara.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/heroes/preview/CardTipsDialogMgr.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/widgets/UISpriteLabel.h"
#include "tests/Play.h"

namespace {

constexpr int guanYu = 1102;

class HeroInfo : public Play {
 protected:
  HeroInfo() { Do("coin 900000"); }

  void OpenHero(int sid, CardInfoSysType page = CardInfoSysType::Prop) {
    auto para = New<CardInfoSysPara>(true, sid, static_cast<int>(page));
    para->m_forceChange = true;
    PubMethod::ChangeSys(para);
    When([&] { return Shown("CardInfoLeftPanel"); });
  }
  Ref<GameCard> Hero(int sid) { return core->card_bag_->getGameCard(sid); }
  int Power(int sid) { return GameClient::getUnitZhanLi(sid); }
};

TEST_F(HeroInfo, AStarRaisesPowerAndTellsWhatItBrought) {
  Do("hero 1102 level 20 star 2");
  Do("own 32102 500");
  OpenHero(guanYu);
  int before = Power(guanYu);
  Tap("Button_UpStar");
  Tap("CardStarUpCheckDialog/Button_Submit");
  When([&] { return Shown("StarLevelUpDialog"); });
  EXPECT_EQ(Hero(guanYu)->game_card_->card_star_level_, 3);
  EXPECT_GT(Power(guanYu), before);
}

// Its window comes once the gains have risen, when the player may be asking for something else.
TEST_F(HeroInfo, AStarIsToldWithItsOwnGain) {
  Do("hero 1102 level 20 star 2");
  Do("own 32102 500");
  OpenHero(guanYu);
  int before = Power(guanYu);
  Tap("Button_UpStar");
  Tap("CardStarUpCheckDialog/Button_Submit");
  Tap("Button_AddFragment");
  When([&] { return Shown("StarLevelUpDialog"); });
  auto window = core->GetUICameraGO()->Find("StarLevelUpDialog");
  EXPECT_EQ(window->FindComponent<UISpriteLabel>("PreAbility")->GetText(), Str(before));
}

// Else a yes would raise the next hero, at a price that nobody named.
TEST_F(HeroInfo, TheQuestionForAStarEndsWithTheVisit) {
  Do("hero 1102 level 20 star 2");
  Do("hero 1101 level 20 star 2");
  Do("own 32102 500");
  OpenHero(guanYu);
  Tap("Button_UpStar");
  ASSERT_TRUE(Shown("CardStarUpCheckDialog"));
  PubMethod::ToLobby();
  When([&] { return !Shown("CardInfoSys"); });
  OpenHero(1101);
  EXPECT_FALSE(Shown("CardStarUpCheckDialog"));
}

TEST_F(HeroInfo, AStarWithoutFragmentsIsRefusedBeforeAnybodyPays) {
  Do("hero 1102 level 20 star 2");
  OpenHero(guanYu);
  Tap("Button_UpStar");
  EXPECT_FALSE(Shown("CardStarUpCheckDialog"));
  EXPECT_EQ(Toasts().Count(), 1);
}

TEST_F(HeroInfo, ARankTakesAThingForEachSlot) {
  Do("hero 1102 level 20 rank 1");
  for (int thing = 1011; thing < 1016; ++thing) Do(Str("own ", thing, " 1"));
  OpenHero(guanYu);
  Tap("Button_OfficialRankUp");  // the sixth is missing
  EXPECT_EQ(Toasts().Count(), 1);
  Do("own 1016 1");
  Tap("Button_OneKeyEquip");
  Tap("Button_OfficialRankUp");
  Tap("=はい");
  When([&] { return Shown("OfficialRankUpDialog"); });
  EXPECT_EQ(Hero(guanYu)->game_card_->card_official_rank_, 2);
}

// A slot that wants three takes what is there and makes the rest.
TEST_F(HeroInfo, WhatIsMissingForARankIsMade) {
  Do("hero 1102 level 25 rank 9");
  for (int thing = 1021; thing < 1027; ++thing) Do(Str("own ", thing, " 6"));
  OpenHero(guanYu);
  Tap("Button_OneKeyEquip");
  EXPECT_TRUE(Shown("OnKeyEquipUI"));
  Tap("OnKeyEquipUI/Button_Submit");
  Wait(1);
  EXPECT_FALSE(Shown("OnKeyEquipUI"));
  EXPECT_LT(core->item_bag_->getItemCount(1021), 6);
  for (std::uint8_t slot = 0; slot < 6; ++slot) {
    Ref<GameClient::ItemData> item;
    EXPECT_EQ(GameClient::checkEquipItem(guanYu, slot, item), GameClient::EquipmentState::Equiped);
  }
}

TEST_F(HeroInfo, OneSlotTakesWhatIsThere) {
  Do("hero 1102 level 20 rank 1");
  Do("own 1011 1");
  OpenHero(guanYu);
  Tap("Equipment0");
  Tap("EquipSynthesisDialog/Btn_Center");
  EXPECT_EQ(core->item_bag_->getItemCount(1011), 0);
}

TEST_F(HeroInfo, WhatIsWornIsntOfferedAgain) {
  Do("hero 1102 level 20 rank 4");
  Do("own 1021 1");
  OpenHero(guanYu);
  Tap("Equipment0");
  Tap("EquipSynthesisDialog/Btn_Center");
  Tap("Equipment0");
  EXPECT_TRUE(Shown("EquipSynthesisDialog"));
  EXPECT_TRUE(Shown("EquipSynthesisDialog/=着用中"));
  for (const char* offer : {"Btn_Center", "Btn_OpenSubDialog"})
    EXPECT_FALSE(Shown(Str("EquipSynthesisDialog/", offer).String())) << offer;
}

TEST_F(HeroInfo, APillIsntWastedUnasked) {
  constexpr int largePill = 30015;
  Do("hero 1102 level 1");
  Do(Str("own ", largePill, " 1"));
  OpenHero(guanYu);
  Tap("Button_AddFragment");
  Tap("UpgradeNeed2");
  EXPECT_EQ(core->item_bag_->getItemCount(largePill), 1);
  Tap("TextDialogOfPublic/Btn_Right");
  EXPECT_EQ(core->item_bag_->getItemCount(largePill), 0);
}

TEST_F(HeroInfo, EveryHeroHasWordsOfHisOwn) {
  for (auto hero : core->card_bag_->sid_cards_.Values()) {
    ::Text name = hero->card_data_->cardRes_, asNewcomer = Str(name, "_Joins");
    for (const ::Text& lines :
         {name, GameClient::isLeaderCard(hero->card_data_->card_sid_) ? name : asNewcomer}) {
      HeroSoundMgr::m_curPlay = nullptr;
      HeroSoundMgr::Yo(lines, true);
      ASSERT_TRUE(HeroSoundMgr::m_curPlay) << lines.String();
      EXPECT_EQ(HeroSoundMgr::m_curPlay->resName, lines);
    }
  }
}

TEST_F(HeroInfo, WhoLeavesDuringACelebrationFindsItsButtonsAwake) {
  Do("hero 1102 level 20 rank 1");
  for (int thing = 1011; thing < 1017; ++thing) Do(Str("own ", thing, " 2"));
  OpenHero(guanYu);
  Tap("Button_OfficialRankUp");
  Tap("=はい");
  Tap("CardInfoSys/Button_Back");
  When([&] { return !Shown("CardInfoSys"); });
  OpenHero(guanYu);
  Tap("Button_AddDebris");
  EXPECT_TRUE(Shown("ItemGetFromDialog"));
}

TEST_F(HeroInfo, ATouchDuringACelebrationLeavesTheListOfHeroesAsItWas) {
  Do("hero 1102 level 20 rank 1");
  for (int thing = 1011; thing < 1017; ++thing) Do(Str("own ", thing, " 1"));
  OpenHero(guanYu);
  Tap("Button_OfficialRankUp");
  Tap("=はい");
  Tap("Button_Heroes");
  Tap("Button_Right");
  Tap("Button_Heroes");
  EXPECT_TRUE(Shown("CardHeros"));
}

TEST_F(HeroInfo, ASkillCostsCoinsAndAPoint) {
  Do("level 10");
  Do("hero 1102 level 10");
  OpenHero(guanYu, CardInfoSysType::Skill);
  ::Text points = Text("Label_SkillPointValue");
  Tap("Button_SkillLevelUp");
  EXPECT_EQ(Text("CardSkill0/Label_Level"), "2");
  EXPECT_NE(Text("Label_SkillPointValue"), points);
}

TEST_F(HeroInfo, SkillPointsAreSoldToWhoHasNone) {
  for (const char* scene : {"level 60", "hero 1102 level 60", "coin 9000000", "reward 2 99999", "money 1000"})
    Do(scene);
  OpenHero(guanYu, CardInfoSysType::Skill);
  Hold("Button_SkillLevelUp", 9);  // takes all there are, and buys none
  EXPECT_EQ(Text("CardSkill0/Label_Level"), "31");
  EXPECT_EQ(Text("Label_SkillPointValue"), "0");
  EXPECT_FALSE(Shown("TipWindowDialog"));
  Tap("Button_SkillLevelUp");
  Tap("TipWindowDialog/Btn_Right");
  EXPECT_EQ(Text("Label_SkillPointValue"), "20");
  EXPECT_LT(core->player_->money_, 1000);
}

TEST_F(HeroInfo, ASkillAtItsHighestLevelOffersNoMore) {
  for (const char* scene : {"level 60", "hero 1102 level 60 rank 12", "coin 9000000", "reward 2 99999"})
    Do(scene);
  OpenHero(guanYu, CardInfoSysType::Skill);
  Tap("CardSkill3");
  EXPECT_TRUE(Shown("Label_Hold"));
  Hold("Button_SkillLevelUp", 9);
  EXPECT_TRUE(Shown("CardSkillMaxLevel"));
  for (const char* offer : {"Button_SkillLevelUp", "Label_Hold"}) EXPECT_FALSE(Shown(offer)) << offer;
}

// The screen stays from visit to visit, with its tabs as they were.
TEST_F(HeroInfo, SkillsShowAsSoonAsTheyHaveOpened) {
  Do("hero 1102 level 1");
  OpenHero(guanYu);
  EXPECT_FALSE(Shown("Toggle_Skill"));
  Tap("CardInfoSys/Button_Back");
  When([&] { return !Shown("CardInfoSys"); });
  Do("level 10");
  OpenHero(guanYu, CardInfoSysType::Skill);
  When([&] { return Shown("CardInfoSkillPanel"); });
}

TEST_F(HeroInfo, TheArrowsLeadRoundAllHeroes) {
  Do("hero 1102 level 5");
  OpenHero(guanYu);
  ::Text first = Text("Label_CardName");
  Tap("Button_Right");
  EXPECT_NE(Text("Label_CardName"), first);
  Tap("Button_Left");
  EXPECT_EQ(Text("Label_CardName"), first);
}

TEST_F(HeroInfo, EquipmentGrowsToItsBreakAndThroughIt) {
  Do("level 40");
  Do("hero 1102 level 40");
  Do("own 30031 2");
  OpenHero(guanYu, CardInfoSysType::Equip);
  int before = Power(guanYu);
  Tap("Button_QuickIntensify");
  Tap("=はい");  // it takes more than one level's price
  EXPECT_EQ(Text("Equipment_0/Label_Lv"), "+10");
  EXPECT_GT(Power(guanYu), before);
  Tap("Obj_B_0/Button_Break");
  When([&] { return Shown("CardInfoWeaponRankUpPanel"); });
  EXPECT_EQ(Hero(guanYu)->equips_[0]->level_, 11);
}

TEST_F(HeroInfo, WhatAPieceHasGainedIsGreenForAMoment) {
  Do("level 40");
  Do("hero 1102 level 40");
  OpenHero(guanYu, CardInfoSysType::Equip);
  auto value = World::FindActive("Obj_Attribute_0")->Find("Label_Num")->Get<Label>();
  Color usual = value->GetColor();
  Tap("Button_Intensify");
  When([&] { return value->GetColor() != usual; }, 1);
  When([&] { return value->GetColor() == usual; }, 1);
}

TEST_F(HeroInfo, EachBreakIsToldHoweverSoonTheNextOneComes) {
  Do("level 40");
  Do("hero 1102 level 40");
  Do("own 30031 9");
  OpenHero(guanYu, CardInfoSysType::Equip);
  Tap("Button_IntensifyAll");
  Tap("=はい");
  for (const char* piece : {"Equipment_0", "Equipment_1"}) {
    Tap(Str("WeaponLeftPanel/", piece).View());
    Tap("Obj_B_0/Button_Break");
  }
  std::set<std::string> told;
  for (int i = 0; i < 2; ++i) {
    When([&] { return Shown("CardInfoWeaponRankUpPanel"); }, 5);
    told.insert(Text("CardInfoWeaponRankUpPanel/Label_ItemName_1").String());
    Tap("CardInfoWeaponRankUpPanel/Btn_CloseBg");
  }
  EXPECT_EQ(told.size(), 2u);
  Wait(2);
  EXPECT_FALSE(Shown("CardInfoWeaponRankUpPanel"));
}

TEST_F(HeroInfo, DiamondsBuyStonesOnlyForABreakThatCoinsCanPay) {
  Do("level 40");
  Do("hero 1102 level 40");
  Do("money 500");
  OpenHero(guanYu, CardInfoSysType::Equip);
  Tap("Button_QuickIntensify");
  Tap("=はい");
  Do("coin 0");
  Tap("Obj_B_0/Button_Break");
  EXPECT_FALSE(Shown("CostMoneyDialog"));
  Tap("TipWindowDialog/Btn_Close");
  Do("coin 9000");
  Tap("Obj_B_0/Button_Break");
  EXPECT_TRUE(Text("CostMoneyDialog/Label_Content").Contains("ほかに銅銭"));
  Tap("CostMoneyDialog/Btn_Left");
  Wait(0.2);
  EXPECT_LT(core->player_->money_, 500);
  EXPECT_EQ(Hero(guanYu)->equips_[0]->level_, 11);
}

// For the break diamonds may be taken.
TEST_F(HeroInfo, WhoeverStrengthensByEnterBreaksNothing) {
  Do("level 40");
  Do("hero 1102 level 40");
  Do("money 500");
  OpenHero(guanYu, CardInfoSysType::Equip);
  for (int strikes = 0; strikes < 15; ++strikes) {
    Key("Return");
    Wait(0.4);
  }
  EXPECT_EQ(Text("Equipment_0/Label_Lv"), "+10");
  EXPECT_EQ(core->player_->money_, 500);
}

// A level that the hero isn't ready for costs nothing yet.
TEST_F(HeroInfo, FoodCostsWhatItsLevelsTake) {
  Do("level 40");
  Do("hero 1102 level 5");
  Do("own 30033 99");
  OpenHero(guanYu, CardInfoSysType::Equip);
  Tap("Equipment_4");
  Tap("Obj_I_1/Item_0");
  Tap("SaleItemDialog/Btn_Max");
  Tap("SaleItemDialog/Btn_Sale");
  Tap("Obj_I_1/Item_1");  // an empty place, for more of the only kind that there is
  EXPECT_EQ(Text("Label_SaleCount"), "99/99");
  Tap("SaleItemDialog/Btn_Sale");
  auto coins = [&] { return static_cast<int>(core->player_->coin_); };
  ::Text price = Text("Obj_I_1/Label_Consume");
  int before = coins();
  Tap("Obj_I_1/Button_Intensify");
  EXPECT_EQ(price, Str(before - coins()));
}

TEST_F(HeroInfo, WhereNothingGoesOnTheLevelThatHelpsIsTold) {
  constexpr int food = 30033;
  auto isTold = [&] {
    auto told = Toasts();
    return told.Count() == 1 && told[0] == "武将レベル6で強化できます";
  };
  Do("level 40");
  Do("hero 1102 level 5");
  Do("own 30033 99");
  OpenHero(guanYu, CardInfoSysType::Equip);
  Tap("Button_IntensifyAll");
  Tap("=はい");
  Wait(3);
  Toasts();
  Tap("Button_IntensifyAll");
  EXPECT_FALSE(Shown("TipDialog"));
  EXPECT_TRUE(isTold());

  Tap("Equipment_4");
  Tap("Button_QuickAdd");
  Tap("Obj_I_1/Button_Intensify");
  Wait(3);
  int left = core->item_bag_->getItemCount(food);
  EXPECT_LT(left, 99);
  Toasts();
  Tap("Obj_I_1/Item_0");
  Tap("SaleItemDialog/Btn_Sale");
  Tap("Obj_I_1/Button_Intensify");
  EXPECT_TRUE(isTold());
  EXPECT_EQ(core->item_bag_->getItemCount(food), left);
}

TEST_F(HeroInfo, APieceThatWasFedNeedsSoMuchLess) {
  Do("level 40");
  Do("hero 1102 level 5");
  Do("own 30033 99");
  OpenHero(guanYu, CardInfoSysType::Equip);
  Tap("Equipment_4");
  auto needed = [&] {
    Tap("Button_QuickAdd");
    return ParseInt32(Text("Label_ExpGain").Replace("+", "")).value_or(0);
  };
  int before = needed();
  Do("equipFeedExp 1102 4 0 0 1 30033 2");
  EXPECT_EQ(needed(), before - 200);
  Do("equipFeedExp 1102 4 0 0 1 30033 60");  // more than the hero's level lets it use
  Toasts();
  EXPECT_EQ(needed(), 0);
  EXPECT_EQ(Toasts()[0], "これ以上は必要ありません");
}

TEST_F(HeroInfo, WhatAllPiecesLackIsToldOfTheOneThatIsDue) {
  Do("level 40");
  Do("hero 1102 level 40");
  OpenHero(guanYu, CardInfoSysType::Equip);
  Tap("Button_QuickIntensify");
  Tap("=はい");  // up to its break
  Do("coin 0");
  Tap("WeaponLeftPanel/Equipment_1");
  Tap("Button_IntensifyAll");
  EXPECT_EQ(Text("TipWindowDialog/Label_Title"), "銅銭が足りません");
  Tap("TipWindowDialog/Btn_Close");

  Do("coin 900000");
  Do("own 30031 2");
  Tap("WeaponLeftPanel/Equipment_0");
  Tap("Obj_B_0/Button_Break");
  When([&] { return Shown("CardInfoWeaponRankUpPanel"); });
  Tap("CardInfoWeaponRankUpPanel/Btn_CloseBg");
  Tap("WeaponLeftPanel/Equipment_1");
  Tap("Button_QuickIntensify");
  Tap("=はい");
  Toasts();
  Tap("Button_BreakAll");
  EXPECT_EQ(Toasts()[0], "必要な品が足りません");
}

TEST_F(HeroInfo, ARefusalLeavesStrengtheningAllPossible) {
  Do("level 20");
  Do("hero 1102 level 20");
  Do("coin 0");
  OpenHero(guanYu, CardInfoSysType::Equip);
  Tap("Button_IntensifyAll");
  Do("coin 900000");
  Tap("TipWindowDialog/Btn_Close");
  Tap("Button_IntensifyAll");
  Tap("=はい");
  EXPECT_EQ(Text("Equipment_1/Label_Lv"), "+10");
}

// What its next star costs shows only after the first has been celebrated.
TEST_F(HeroInfo, AHastySecondTouchAwakensNoPieceAgain) {
  Do("level 60");
  Do("hero 1102 level 60");
  for (int stone : {30031, 30032}) Do(Str("own ", stone, " 99"));
  OpenHero(guanYu, CardInfoSysType::Equip);
  Tap("TabBtn_1");
  Tap("Obj_Awake/Button_Awake");
  Tap("=はい");
  Tap("Obj_Awake/Button_Awake");
  EXPECT_EQ(Hero(guanYu)->equips_[0]->star_, 1);
}

// However dear it is by then, at ten touches a second.
TEST_F(HeroInfo, ASkillTakesEveryTouch) {
  for (const char* command : {"level 60", "hero 1102 level 60", "reward 2 9000", "money 9000", "vip 15"})
    Do(command);
  for (int i = 0; i < 4; ++i) Do("buySkillPoint");
  for (int level = 1; level < 25; ++level) Do("skillLevelUp 1102 0");
  OpenHero(guanYu, CardInfoSysType::Skill);
  int paid = 0;
  for (int touches = 0; touches < 10; ++touches) {
    double coins = core->player_->coin_;
    Tap("Button_SkillLevelUp");
    Wait(0.03);
    paid += core->player_->coin_ < coins;
  }
  EXPECT_EQ(paid, 10);
}

TEST_F(HeroInfo, AwakeningBeginsWithTheLastStar) {
  Do("level 60");
  Do("hero 1102 level 60 star 25");
  Do("own 32102 10");
  Do("own 30032 10");
  OpenHero(guanYu);
  int before = Power(guanYu);
  Tap("Button_Awake");
  Tap("AwakeItem_0/Button_AwakAdd");
  EXPECT_EQ(Text("AwakeItem_0/Label_AwakeLevel"), "Lv.2");
  EXPECT_GT(Power(guanYu), before);
  Tap("Button_AwakeBack");
  EXPECT_TRUE(Shown("CardInfoPropPanel"));
}

TEST_F(HeroInfo, TheUniqueSkillGrowsByBooks) {
  Do("level 50");
  Do("hero 1102 level 50");
  Do("own 30301 1");
  OpenHero(guanYu);
  int before = Power(guanYu);
  Tap("Toggle_UniqueSkill");
  auto firstRow = [] { return Sight::Find("Attrs_Grid")[0]->Child(0)->Position().y; };
  float atFirst = firstRow();
  Tap("CardUniqueSkillCase/Button_SkillLevelUp");
  Tap("=はい");
  EXPECT_EQ(Text("CardUniqueSkillCase/Label_SkillLevel"), "Lv.2");
  EXPECT_NEAR(firstRow(), atFirst, 0.001f);  // what opens was in sight
  EXPECT_GT(Power(guanYu), before);
  Tap("CardUniqueSkillCase/Button_SkillLevelUp");  // no book is left
  EXPECT_EQ(Text("CardUniqueSkillCase/Label_SkillLevel"), "Lv.2");
  Do("own 30301 9");
  Wait(1);
  Tap("CardUniqueSkillCase/Button_SkillLevelUp");
  DoubleClick("=はい");  // the next one costs more
  EXPECT_EQ(Text("CardUniqueSkillCase/Label_SkillLevel"), "Lv.3");
}

// Won on another device, both are new to this one.
TEST_F(HeroInfo, EachNewStarOfTheUniqueSkillOpens) {
  for (const char* scene : {"level 50", "hero 1102 level 50", "own 30301 3"}) Do(scene);
  for (int star = 0; star < 2; ++star) Do("uniqueSkillLevelUp 1102");
  OpenHero(guanYu);
  Tap("Toggle_UniqueSkill");
  Wait(2);
  auto rows = Sight::Find("Attrs_Grid")[0];
  for (int star = 0; star < 2; ++star) EXPECT_FALSE(rows->Child(star)->Find("Sprite_Lock")->IsActive());
}

// The number that slides in beside the power.
int GainShown() {
  std::string digits;
  auto window = VornCore::GetInstance()->GetUICameraGO()->Find("FightingValueChangeUI");
  auto gain = window ? window->Find("AddFightNum") : nullptr;
  if (!gain || !gain->IsActiveInHierarchy()) return 0;
  for (auto digit : gain->All<Sprite>()) {
    if (!digit->Owner()->IsActive()) continue;
    digits += digit->GetSpriteName().Replace("fight_", "").Replace("add", "").View();
  }
  return digits.empty() ? 0 : std::stoi(digits);
}

// A gain counts from its own request, whoever was looked at before, and whatever came between.
TEST_F(HeroInfo, EachGainIsTheRequestsOwn) {
  Do("level 60");
  Do("hero 1101 level 60 star 25");
  Do("hero 1102 level 60 star 25");
  for (int thing : {30301, 30031, 30032, 32102, 30501}) Do(Str("own ", thing, " 99"));
  for (int thing = 1011; thing < 1017; ++thing) Do(Str("own ", thing, " 2"));
  struct Way {
    CardInfoSysType page;
    std::vector<const char*> first, again;
  };
  const Way ways[] = {
      {CardInfoSysType::UniqueSkill, {}, {"CardUniqueSkillCase/Button_SkillLevelUp", "=はい"}},
      {CardInfoSysType::Prop, {"Button_Awake"}, {"AwakeItem_0/Button_AwakAdd"}},
      {CardInfoSysType::Prop, {}, {"Button_OneKeyEquip"}},
      {CardInfoSysType::Equip, {"TabBtn_1"}, {"Obj_Awake/Button_Awake", "=はい"}},
      {CardInfoSysType::Equip, {"TabBtn_0"}, {"Obj_Intensify/Button_Intensify"}},
  };
  for (const Way& way : ways) {
    OpenHero(1101, way.page);
    Tap("Button_Right");
    while (Text("Label_CardName") != "関羽") Tap("Button_Right");
    for (const char* button : way.first) Tap(button);
    for (int times = 0; times < 2; ++times) {
      int before = Power(guanYu);
      for (const char* button : way.again) {
        if (!times || Shown(button)) Tap(button);  // a piece that has just awakened asks nothing yet
      }
      if (Power(guanYu) == before) continue;
      EXPECT_EQ(GainShown(), Power(guanYu) - before) << way.again[0];
    }
  }
}

// Whoever turns to another hero sees nothing of the last one's success.
TEST_F(HeroInfo, ASuccessIsShownToNobodyElse) {
  Do("level 60");
  Do("hero 1102 level 20 star 2 rank 1");
  Do("own 32102 500");
  for (int thing = 1011; thing < 1017; ++thing) Do(Str("own ", thing, " 1"));
  OpenHero(guanYu);
  auto turn = [&] {
    Tap("Button_Right");
    Wait(5);
    EXPECT_FALSE(Shown("StarLevelUpDialog") || Shown("OfficialRankUpDialog"));
    EXPECT_EQ(GainShown(), 0);
    Tap("Button_Left");
  };
  Tap("Button_UpStar");
  Tap("CardStarUpCheckDialog/Button_Submit");
  When([&] { return Hero(guanYu)->game_card_->card_star_level_ == 3; });
  turn();
  Tap("Button_OfficialRankUp");
  Tap("=はい");
  When([&] { return Hero(guanYu)->game_card_->card_official_rank_ == 2; });
  turn();
}

TEST_F(HeroInfo, HeroesArePreviewedOneAfterAnother) {
  auto cards = core->card_bag_->sid_cards_.Values();
  PubMethod::ChangeSys(New<CardPreviewPara>(ESubSys::CardPreviewSys, cards, 0));
  When([&] { return Shown("CardPreviewSys"); });
  ::Text first = Text("Label_CardName");
  Tap("Button_Left");
  EXPECT_NE(Text("Label_CardName"), first);
  Tap("Button_Right");
  EXPECT_EQ(Text("Label_CardName"), first);
  Tap("Btn_Property");
  Tap("PropertyDialog/Btn_Close");
  Tap("CardSkill0");
  Tap("Button_CloseSkillDialog");
}

TEST_F(HeroInfo, ATipTellsOfAHeroAsItIsAndAsItBegins) {
  Do("hero 1102 level 10 star 4");
  CardTipsDialogMgr::ShowTips(guanYu);
  EXPECT_EQ(Text("CardTipsDialog/Label_Level"), "10");
  CardTipsDialogMgr::ShowTips(guanYu, true);
  EXPECT_EQ(Text("CardTipsDialog/Label_Level"), "1");
  Tap("CardTipsDialog/Btn_Close");
  EXPECT_FALSE(Shown("CardTipsDialog"));
}

TEST_F(HeroInfo, TheNextHeroMayBeShownWhenOneLeaves) {
  auto show = CardShowDialog::GetInstance();
  auto next = [=, this] { show->Show(core->card_bag_->getGameCard(1101), nullptr, 30, true); };
  show->Show(Hero(guanYu), {core.Get(), next}, 0, true);
  EXPECT_FALSE(Shown("ShowHeroDialog/Label_CardName"));  // he sweeps in first
  Wait(2.9);
  EXPECT_EQ(Text("ShowHeroDialog/Label_CardName"), "関羽");
  EXPECT_FALSE(Shown("ShowHeroDialog/Label_Skill0Name"));
  Tap("ShowHeroDialog/Btn_CloseBg");  // completes his page, which is still coming
  EXPECT_TRUE(Shown("ShowHeroDialog/Label_Skill0Name"));
  Tap("ShowHeroDialog/Btn_CloseBg");
  Wait(1.6);
  EXPECT_EQ(Text("ShowHeroDialog/Label_CardName"), "趙雲");
  Tap("ShowHeroDialog/Btn_CloseBg");
  EXPECT_FALSE(Shown("ShowHeroDialog"));
}

TEST_F(HeroInfo, WhoHasNoPictureOfHisOwnComesIntoNoticesAsHisCard) {
  auto notice = PubMethod::GetNotice("Hero_Machao");
  ASSERT_TRUE(notice);
  EXPECT_EQ(notice->GetWidth(), 1280);
  for (const char* other : {"Hero_Nobody", "Bulletin_Campaign"}) EXPECT_FALSE(PubMethod::GetNotice(other));
}

}  // namespace
