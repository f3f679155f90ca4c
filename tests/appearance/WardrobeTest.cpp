// The lord's screen: clothes, wings and the star chart, as the offline game plays them and the pages show
// them.
#include <map>

#include "abi/AppearanceRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "engine/stage/SkinnedRenderer.h"
#include "engine/ui/Widget.h"
#include "game/appearance/artifact/ArtifactSys.h"
#include "game/appearance/lord/PlayerPredefine.h"
#include "game/core/ChangeSysPara.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/WingsBag.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Plays the lord's screen: garments and their places, lent clothes, fusing, tailoring and dyes,
// then the star chart, the artifact, titles and the skin of the models. Garments have two numbers,
// the kind that a test asks for and the id under which the bag holds the piece; Own takes the
// first and IdOf finds the second, which most commands need. Many tests note the lord's power or a
// count first, act, and compare afterwards. The player's record is fetched anew each time through
// Player, while the bag is held for the whole test.
class Wardrobe : public Play {
 protected:
  enum { bamboo = 2, plum = 3, dragon = 6 };

  Wardrobe() {
    Do("level 40");
    Do("coin 9000000");
  }
  void Own(int clothes, int count = 1) { Do(Str("reward 15 ", clothes, " ", count)); }
  // Gives the first piece of this kind that the bag lists, even if there are several. Nothing
  // found gives 0, which the tests of lent clothes read as gone.
  int IdOf(int clothes) const {
    for (auto [id, fashion] : bag->Fashions_) {
      if (fashion->guid_ == clothes) return id;
    }
    return 0;
  }
  int Count(int quality) const {
    int count = 0;
    // Adds the result of each comparison, 1 for a match and 0 otherwise. The quality comes from
    // the configuration of the kind, not from the piece.
    for (auto [id, fashion] : bag->Fashions_) count += getFashionData(fashion->guid_)->quality_ == quality;
    return count;
  }

  static Ref<SUserPlayer> Player() { return game_client_->player_; }  // some answers replace it

  Ref<FashionBag> bag = game_client_->Fashion_bag_;
  int lord = getPlayerCardSid();
};

TEST_F(Wardrobe, WhatIsWornMakesStrongAndShowsAtTheFirstPlace) {
  // The state before anything is put on; both values must be back at the end.
  int plain = getUnitZhanLi(lord), own = Player()->player_fashion_id_;
  Own(bamboo);
  Own(dragon);
  int first = IdOf(dragon), second = IdOf(bamboo);
  Open(ESubSys::PlayerSystem);
  Tap("EquipFashion0");
  Tap("Btn_Equip");  // the best is chosen
  EXPECT_EQ(Player()->player_fashion_id_, first);
  int strong = getUnitZhanLi(lord);
  EXPECT_GT(strong, plain);

  // A garment at the second place adds power, but the look still follows the first place. Only the
  // exchange below changes what is seen.
  Do(Str("equipFashion 2 ", second));
  EXPECT_EQ(Player()->player_fashion_id_, first);
  EXPECT_GT(getUnitZhanLi(lord), strong);
  Do("dragFashion 1 2");
  EXPECT_EQ(Player()->player_fashion_id_, second);

  Tap("Button_Bag");
  // The second place is emptied first. When the first one follows, his own clothes fill it again.
  Do("unEquipFashion 2");
  Do("unEquipFashion 1");
  EXPECT_EQ(Player()->player_fashion_id_, own);
  EXPECT_TRUE(Shown("FashionBagPanel"));  // his own clothes come back by themselves
  EXPECT_EQ(getUnitZhanLi(lord), plain);
  // Now he wears only his own clothes, and these can't be taken off.
  Do("unEquipFashion 1");
  EXPECT_EQ(Player()->player_fashion_id_, own);
}

TEST_F(Wardrobe, WhatTheShopShowsIsWhatOneGets) {
  Do("money 9000");
  Open(ESubSys::PlayerSystem);
  Tap("Button_Shop");
  Tap("=龍鱗の鎧");
  Tap("SubBar/Button_Back");
  Tap("Button_Shop");
  EXPECT_FALSE(Shown("FashionShopPanel/Sprite_CurSelect"));  // nothing is chosen yet
  Tap("=龍鱗の鎧");
  ::Text promised = Text("Offer/Label_Gains");
  Tap("Offer/Toggle_Money");
  Tap("Offer/Btn_Buy");
  Tap("BuyItemDialog/Btn_Sale");
  auto figures = bag->getPlayerFashion(IdOf(dragon))->props_;
  EXPECT_EQ(figures.Count(), 4);
  // Each figure of the piece in the bag must be found in the text that was kept before the
  // purchase.
  for (auto [kind, value] : figures)
    EXPECT_TRUE(promised.Contains(Str("+", value->Prop_value_))) << promised.String();
}

TEST_F(Wardrobe, WhatWasLentGoesBackAndIsToldOf) {
  constexpr int festival = 10;
  Do("date 2026-03-10 12:00");
  int own = Player()->player_fashion_id_;
  Own(festival);
  Do(Str("equipFashion 1 ", IdOf(festival)));
  Open(ESubSys::LOBBY);
  // Lent on the 10th at 12:00 for seven days, so at 11:00 on the 17th an hour is left, and at
  // 12:01 it is over.
  Do("date 2026-03-17 11:00");
  Wait(0.5);
  EXPECT_NE(IdOf(festival), 0);
  Do("date 2026-03-17 12:01");
  Wait(0.5);
  EXPECT_EQ(IdOf(festival), 0);
  EXPECT_EQ(Player()->player_fashion_id_, own);
  EXPECT_TRUE(Shown("TextDialogOfPublic"));
}

TEST_F(Wardrobe, WhoIsAskedWhileALentOneRunsOutHearsOfIt) {
  constexpr int festival = 10;
  Do("date 2026-03-10 12:00");
  Own(festival);
  Do("own 30701 8");
  Open(ESubSys::PlayerSystem);
  Tap("Button_Bag");
  Tap("FashionBagPanel/Btn_Upgrade");
  Tap("FashionUpgradePanel/Toggle1");
  Tap("Btn_DoUpgrade");
  // The garment runs out while the question is still open. The yes that follows is for something
  // no longer there, and must end in a message that its time is up.
  Do("date 2026-03-17 12:01");
  Wait(0.5);
  Tap("=はい");
  EXPECT_TRUE(Toasts().Contains("この品の期限が切れました"));
}

TEST_F(Wardrobe, WhatWasLentTakesItsPowerAlongFromAnyPlace) {
  constexpr int festival = 10;
  // The places end differently: at the first his own clothes return, the second stays empty. His
  // power must fall back in both cases.
  for (int place : {1, 2}) {
    // Turns the clock back for the second round, so that another garment can be lent for a full
    // term.
    Do("date 2026-03-10 12:00");
    int plain = getUnitZhanLi(lord);
    Own(festival);
    Do(Str("equipFashion ", place, " ", IdOf(festival)));
    EXPECT_GT(getUnitZhanLi(lord), plain);
    Open(ESubSys::LOBBY);
    Do("date 2026-03-17 12:01");
    Wait(0.5);
    EXPECT_EQ(IdOf(festival), 0) << place;
    EXPECT_EQ(getUnitZhanLi(lord), plain) << place;
    EXPECT_FALSE(place == 2 && bag->getEquipFashionByIndex(2));
  }
}

TEST_F(Wardrobe, TwoOfAQualityBecomeOneThatIsBetterAfterTwoFailuresAtTheLatest) {
  Own(bamboo, 3);
  Own(plum, 3);
  Open(ESubSys::PlayerSystem);
  Tap("Button_Fuse");
  EXPECT_FALSE(Shown("Btn_Fuse"));
  Tap("Fashion_Add0");
  Wait(0.3);
  Tap("FashionFusePanel/Toggle0");
  Tap("Btn_Fuse");
  Tap("=はい");
  // Six pieces go in by pairs, so three come out, each of quality 2 or 4. With at most two
  // failures in a row, at least one of the three is of quality 4.
  EXPECT_EQ(Count(2) + Count(4), 3);
  EXPECT_GE(Count(4), 1);

  // What is worn stays, and so does what has nobody to be fused with.
  Own(dragon, 2);
  int worn = IdOf(dragon);
  Do(Str("equipFashion 1 ", worn));
  int before = bag->Fashions_.Count();
  // Offers the worn garment together with each piece in the bag, itself included. All of these
  // must be refused, so the number stays.
  for (auto [id, fashion] : bag->Fashions_) Do(Str("FuseFashion 0 ", worn, " ", id));
  EXPECT_EQ(bag->Fashions_.Count(), before);
}

TEST_F(Wardrobe, ATailorImprovesWhatIsNotLocked) {
  Own(dragon);
  Do("own 30701 8");
  Do("money 0");
  int id = IdOf(dragon);
  // Copies the numbers out, so that an earlier result stays as it was when the garment changes
  // later.
  auto figures = [&] {
    std::map<int, float> values;
    for (auto [kind, value] : bag->getPlayerFashion(id)->props_) values[kind] = value->Prop_value_;
    return values;
  };
  auto before = figures();
  // The map is sorted, so this is the effect with the lowest key.
  int locked = before.begin()->first;
  Do(Str("baptizeFashion ", id, " 0 1 ", locked));  // with a lock it takes diamonds, too
  EXPECT_EQ(figures(), before);
  Do("money 1000");
  Do(Str("baptizeFashion ", id, " 0 1 ", locked));
  EXPECT_NE(figures(), before);
  EXPECT_EQ(figures()[locked], before[locked]);
  // Eight were owned and one attempt went through. Had the refused one taken any, there would have
  // been too few for it.
  EXPECT_EQ(game_client_->item_bag_->getItemCount(30701), 0);
}

TEST_F(Wardrobe, ALockedEffectStaysWhenTheOthersAreRolledAnew) {
  Own(dragon);
  Do("level 40");
  Do("own 30702 60");
  Do("money 9000");
  Open(ESubSys::PlayerSystem);
  Tap("Button_Bag");
  Tap("FashionBagPanel/Btn_Upgrade");
  Tap("FashionUpgradePanel/Toggle2");
  ::Text first = Text("FashionUpgradePanel/EffectItem/Label_Effect");
  Tap("FashionUpgradePanel/EffectItem/Sprite_Lock");
  Tap("FashionUpgradePanel/Toggle2");  // where he is already
  // Four rounds, since an effect rolled anew might once come out the same by chance. That stones
  // are missing afterwards shows that there really were rolls.
  for (int i = 0; i < 4; ++i) {
    Tap("Btn_DoUpgrade");
    EXPECT_EQ(Text("FashionUpgradePanel/EffectItem/Label_Effect"), first);
  }
  EXPECT_LT(game_client_->item_bag_->getItemCount(30702), 60);
}

TEST_F(Wardrobe, DyeIsSpentForANewColourOnly) {
  Own(bamboo);
  Do("own 30704 2");
  int id = IdOf(bamboo);
  // The same colour twice: the first time takes one of the two dyes, the second changes nothing
  // and takes none.
  for (int i = 0; i < 2; ++i) Do(Str("setFashionBodyColor ", id, " 3 0 0"));
  EXPECT_EQ(bag->getPlayerFashion(id)->body_plant_id_, 3);
  EXPECT_EQ(game_client_->item_bag_->getItemCount(30704), 1);
}

TEST_F(Wardrobe, HairAndClothesAreDyedInColoursThatThePlayerMixes) {
  Own(bamboo);
  Do("own 30704 4");
  Do("money 100");
  int id = IdOf(bamboo);
  Do(Str("equipFashion 1 ", id));
  Open(ESubSys::PlayerSystem);
  Tap("Button_DisplayColor");
  Tap("ColorSelect0/Btn_FreeColor");
  Tap("Texture_Color");
  Tap("Btn_Save");
  Tap("ColorSelect1/Sprite_Right");
  EXPECT_EQ(Text("ColorSelect0/Label_Name"), "好みの色");
  EXPECT_EQ(Text("Item0/Label_Count"), "4/4");
  Tap("Btn_Color");
  auto dyed = bag->getPlayerFashion(id);
  // A mixed colour has the number 0, and its value stands in a field of its own. The clothes got a
  // ready colour, so they keep a number.
  EXPECT_EQ(dyed->hair_plant_id_, 0);
  EXPECT_EQ(dyed->body_plant_id_, 2);
  int r = 0, g = 0, b = 0;
  // Takes the stored value apart into three parts. Red may be off by 4, because it depends on the
  // exact point of the field that the tap meets.
  unserialRGB(dyed->custom_hair_color_, r, g, b);
  EXPECT_NEAR(r, 127, 4);  // in the middle of the field lies a pale blue
  EXPECT_EQ(b, 255);
  EXPECT_EQ(game_client_->item_bag_->getItemCount(30704), 0);

  // Missing dye is paid with diamonds.
  Tap("ColorSelect0/Sprite_Right");
  Tap("Btn_Color");
  EXPECT_EQ(dyed->hair_plant_id_, 1);  // the natural colour costs nothing
  Tap("ColorSelect0/Sprite_Right");
  Tap("Btn_Color");
  Tap("CostMoneyDialog/Btn_Left");
  EXPECT_EQ(dyed->hair_plant_id_, 2);
  // No dye was left, so this colour cost 6 of the 100 diamonds.
  EXPECT_EQ(Player()->money_, 94);
}

TEST_F(Wardrobe, AFreePlaceCallsUntilItIsTouched) {
  Own(bamboo);
  EXPECT_TRUE(PlayerPredefine::CheckShowRedTips());
  Open(ESubSys::PlayerSystem);
  // The dot on the tab is checked before each tap, so it must still be there when five of the six
  // places have been touched.
  for (int place = 0; place < 6; ++place) {
    EXPECT_TRUE(Shown("Toggle0/Sprite_Tips"));
    Tap(Str("EquipFashion", place));
    Tap("SubBar/Button_Back");
  }
  EXPECT_FALSE(Shown("Toggle0/Sprite_Tips"));
}

TEST_F(Wardrobe, AFreePlaceCallsOnceSomethingCanBeWornThere) {
  // One level short of wearing the garment, so the free place has nothing to call for.
  Do("level 19");
  Own(dragon);
  Open(ESubSys::PlayerSystem);
  EXPECT_FALSE(Shown("EquipFashion0/Sprite_Tips"));
  // Touched while nothing could be worn. This must not use up the call that the next level brings.
  Tap("EquipFashion0");
  Do("level 20");
  Tap("SubBar/Button_Back");
  EXPECT_TRUE(Shown("EquipFashion0/Sprite_Tips"));
}

TEST_F(Wardrobe, TheWindowOfAWornGarmentHoldsAllOfIt) {
  for (int clothes : {bamboo, dragon}) {
    Own(clothes);
    Do(Str("equipFashion 1 ", IdOf(clothes)));
    Open(ESubSys::PlayerSystem);
    Tap("EquipFashion0");
    auto window = World::FindActive("EquipFashionDialog");
    Rect frame = Widget::BoundsOf(window->Find("Sprite_WinBg")).Area();
    Rect content = Widget::BoundsOf(window->Find("Panel_Content")).Area();
    // The space above the content must equal the space below it, within 2. A frame from 0 to 100
    // around content from 10 to 90 has 10 on both sides.
    EXPECT_NEAR(frame.Top() - content.Top(), content.y - frame.y, 2);
    // Closes the window, so that the search by name in the next round can't find the old one.
    Open(ESubSys::LOBBY);
  }
}

TEST_F(Wardrobe, FiveStarsOfTheChartMakeTheLordAStarBetter) {
  Do("stage 3 6");
  Do("hero 1990 rank 12");
  // Opens the lord's screen directly at the page with the star chart.
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::PlayerSystem, 2));
  auto hero = getPlayerGameCard()->game_card_;
  int star = hero->card_star_level_, strength = getUnitZhanLi(lord), stars = Player()->player_field_score_;
  Do("coin 6500");
  Tap("Btn_ActivateAll");
  EXPECT_EQ(Text("TipDialog/Label_Cost"), "6000");  // four stars: the rest isn't enough for a fifth
  // Turns the offer down: the single star lit below is then the first, and it costs 3 points.
  Tap("TipDialog/Btn_Left");
  Do("coin 9000000");
  Tap("Btn_Activate");
  EXPECT_EQ(Player()->player_image_index_, 1);
  EXPECT_EQ(Player()->player_field_score_, stars - 3);
  EXPECT_GT(getUnitZhanLi(lord), strength);
  Do("playerImageActive 3");  // not the next one
  EXPECT_EQ(Player()->player_image_index_, 1);
  // Lights the stars in order, as one that isn't next is refused. With the fifth the hero's own
  // star level rises by one.
  for (int i = 2; i <= 5; ++i) Do(Str("playerImageActive ", i));
  EXPECT_EQ(getPlayerGameCard()->game_card_->card_star_level_, star + 1);
  Do("playerImageActive 0");
  EXPECT_LT(Player()->player_field_score_, 6);
}

TEST_F(Wardrobe, AnArtifactIsForgedBrokenThroughAndHasTalents) {
  Do("own 30601 99");
  Do("own 30602 3");
  Do("own 30603 30");
  int plain = getUnitZhanLi(lord);
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::PlayerSystem, 4));
  for (int level = 1; level <= 2; ++level) {
    // Two times ten fill a level. It rises only with the breakthrough below, and the two
    // breakthroughs together use up the three pieces of 30602.
    for (int i = 0; i < 2; ++i) Do("handleWeaponMsg 0 10");
    Do("handleWeaponMsg 0 1");  // it is full: nothing is taken
    Tap("Btn_break");
    Tap("ArtifactLvUpDialog/Btn_Close");
    EXPECT_EQ(ArtifactSys::GetMyArtifactLv(), level);
  }
  EXPECT_EQ(game_client_->item_bag_->getItemCount(30602), 0);
  int forged = getUnitZhanLi(lord);
  EXPECT_GT(forged, plain);

  // Reads the list afresh at each call. A closed cell has -1, an open one that was never fed has
  // 0.
  auto level = [](int cell) { return getWeaponTalentLevelAttr(0)[cell]->m_level; };
  EXPECT_EQ(level(1), -1);
  Tap("toggle1");
  Tap("Talent0");
  Tap("DowerExpItem");
  Tap("Btn_Quick");
  EXPECT_EQ(level(0), 1);
  EXPECT_EQ(level(1), 0);  // the next one opens
  // Feeds the other 29 of the 30 scrolls to the first cell, which must raise the lord's power
  // further.
  Do("upgradeWeaponTalent 0 0 0 0 1  30603 29");
  EXPECT_GT(getUnitZhanLi(lord), forged);
  // The third cell is still closed, so feeding it directly has to be refused.
  Do("upgradeWeaponTalent 0 0 2 0 1  30603 1");
  EXPECT_EQ(level(2), -1);

  // What opened shines once the dialog no longer hides it.
  EXPECT_FALSE(Shown("Talent1/FXU_Jiesuo"));
  Tap("QuickPanel/Btn_Close");
  EXPECT_TRUE(Shown("Talent1/FXU_Jiesuo"));
  Tap("Page1");
  EXPECT_FALSE(Shown("Talent1/FXU_Jiesuo"));
  Tap("toggle0");
  Tap("toggle1");
  EXPECT_TRUE(Shown("Page1/Checkmark"));  // as it was left
  Tap("Page0");

  // A reset gives back what was fed, and isn't sold where nothing was.
  Do("money 200");
  Tap("Btn_DowerReset");
  Tap("dowerReset/Btn_OK");
  EXPECT_EQ(level(0), 0);
  EXPECT_EQ(level(1), -1);
  // All 30 scrolls are back in the bag. The diamonds are noted to show that a second reset, asked
  // for by command as the page no longer offers it, costs none.
  int scrolls = game_client_->item_bag_->getItemCount(30603), diamonds = Player()->money_;
  EXPECT_EQ(scrolls, 30);
  Tap("Btn_DowerReset");
  EXPECT_FALSE(Shown("dowerReset"));
  Do("handleWeaponMsg 2 0");
  EXPECT_EQ(Player()->money_, diamonds);

  Do("handleWeaponMsg 3 0");
  // The last command takes the artifact back to the beginning, where its level is -1 and not 0.
  EXPECT_EQ(ArtifactSys::GetMyArtifactLv(), -1);
}

TEST_F(Wardrobe, ATitleThatWasEarnedIsWornOrHidden) {
  Open(ESubSys::SettingSys);
  Tap("Btn_Title");
  Tap("TitleBtn(Clone)");
  Tap("TitleManagerSys/Btn_OK");
  EXPECT_EQ(Text("TitleNameLabel"), "桃園の客");
  EXPECT_EQ(getEuipSmartName()->smart_name_, "桃園の客");
  Do("equipSmartName 4");  // for a higher level
  EXPECT_EQ(getEuipSmartName()->name_id_, 1);
  Tap("Btn_Title");
  Tap("HideTitle");
  Tap("TitleManagerSys/Btn_OK");
  // Hiding leaves no worn title at all, so the game gives back an empty reference here.
  EXPECT_FALSE(getEuipSmartName());
  Tap("Btn_Title");
  // Goes away with the title window still open; it must close with the screen.
  Open(ESubSys::LOBBY);
  EXPECT_FALSE(Shown("TitleManagerSys"));
}

TEST_F(Wardrobe, ATitleIsSeenInTownAsLongAsItIsEarned) {
  const char* titleOfPower = "=万夫不当";
  // Six strong heroes earn the title of power. They are made weak again below while the town is on
  // screen, and the title must vanish there without the screen being opened anew.
  for (int hero : {1101, 1102, 1104, 1106, 1206, 1402}) Do(Str("hero ", hero, " level 40 rank 12 star 5"));
  Do("equipSmartName 9");
  Open(ESubSys::LOBBY);
  Until(titleOfPower, 3);
  for (int hero : {1101, 1102, 1104, 1106, 1206, 1402}) Do(Str("hero ", hero, " level 1 rank 1 star 1"));
  When([&] { return !Shown(titleOfPower); }, 3);
}

TEST_F(Wardrobe, HandsHaveTheColourOfTheFaceInAllClothes) {
  for (int profession = 1; profession <= 4; ++profession) {
    auto model = Instantiate(PubMethod::GetPlayerPrefabByProfession(profession));
    ::Text name = PubMethod::GetPlayerResByProfession(profession);
    // Parts are named after the model, with _Body or _Face added. They are looked up at each call,
    // so the colour is that of the clothes put on last.
    auto colour = [&](const char* part) {
      return model->FindComponent<SkinnedRenderer>(Str(name, part))->ColorOf("skin");
    };
    for (int clothes : {bamboo, plum, dragon}) {
      // Dresses the model itself, with no garment in the bag, so each of the four professions can
      // be tried in clothes the player doesn't own.
      PubMethod::SetPlayerFashion(true, {.fashionId = clothes}, 0, profession, model);
      EXPECT_EQ(colour("_Body"), colour("_Face")) << name.View() << " in " << clothes;
    }
  }
}

}  // namespace
