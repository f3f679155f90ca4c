// The cards bag: all heroes, who joins, and the level of those who are there.
#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/guide/LazyUpChecker.h"
#include "game/heroes/list/CardsBagSys.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "tests/Play.h"

namespace {

constexpr int zhangFei = 1103, guanYu = 1102;

class CardsBag : public Play {
 protected:
  Ref<GameCard> Hero(int sid) { return core->card_bag_->getGameCard(sid); }
  int Items(int sid) { return core->item_bag_->getItemCount(static_cast<std::uint16_t>(sid)); }
  void OpenLevels(int sid) {
    Do(Str("hero ", sid, " level 1"));
    Open(ESubSys::CARDSBAG);
    Tap("1/Button_Upgrade");
    while (Text("Label_CardName") != Hero(sid)->card_data_->cardName_) Tap("Button_Right");
    Tap("=育てる");
  }
};

TEST_F(CardsBag, AHeroJoinsWithExactlyTheFragmentsNeeded) {
  Do("coin 100000");
  Do("own 32103 29");
  Open(ESubSys::CARDSBAG);
  EXPECT_FALSE(Shown("=登用できます"));
  Tap("Button_Back");
  Do("own 32103 30");
  Open(ESubSys::CARDSBAG);
  Tap("=登用できます");
  Tap("=登用する");
  When([&] { return Shown("ShowHeroDialog"); });
  Tap("ShowHeroDialog/Btn_CloseBg");
  EXPECT_GT(Hero(zhangFei)->game_card_->card_star_level_, 0);
  EXPECT_EQ(Items(32103), 0);
  EXPECT_FALSE(Shown("=登用できます"));
}

TEST_F(CardsBag, NobodyJoinsWithoutCoins) {
  Do("level 7");
  Do("coin 0");
  Do("own 32103 30");
  Open(ESubSys::CARDSBAG);
  Tap("=登用できます");
  EXPECT_TRUE(Shown("=銅銭が足りません"));
  EXPECT_EQ(Items(32103), 30);
}

TEST_F(CardsBag, HeroesStandInOneOrder) {
  auto card = [](int sid, int level, int rank, int star) {
    auto hero = New<GameCard>();
    hero->game_card_ = New<GameClient::SGameCard>();
    hero->game_card_->card_sid_ = sid;
    hero->game_card_->card_level_ = static_cast<std::uint8_t>(level);
    hero->game_card_->card_official_rank_ = static_cast<std::uint8_t>(rank);
    hero->game_card_->card_star_level_ = static_cast<std::uint8_t>(star);
    return hero;
  };
  List<Ref<GameCard>> heroes = {card(1106, 50, 1, 1), card(1105, 60, 1, 2), card(1104, 60, 2, 1),
                                card(1103, 60, 2, 1), card(1990, 1, 1, 1),  card(1102, 0, 0, 0)};
  std::vector<int> order;
  for (auto hero : CardsBagSys::SortCard(heroes, true)) order.push_back(hero->game_card_->card_sid_);
  EXPECT_EQ(order, (std::vector<int>{1102, 1990, 1103, 1104, 1105, 1106}));
  EXPECT_EQ(heroes[0]->game_card_->card_sid_, 1106);  // the list itself stays
}

// Each dot leads to something that can be done.
TEST_F(CardsBag, DotsTellOfSkillsAndOfNoLockedPlace) {
  Do(Str("hero ", guanYu, " level 20"));
  auto slots = List<GameClient::ESkillSlot>::New();
  Do("coin 0");
  EXPECT_FALSE(LazyUpChecker::CheckCardSkill(Hero(guanYu), slots, true));
  Do("level 20");
  Do("coin 100000");
  Do(Str("reward ", ToInt(GameClient::ERewardType_Soul), " 100000"));
  EXPECT_TRUE(LazyUpChecker::CheckCardSkill(Hero(guanYu), slots, true));

  Do("level 60");
  Do("reward 27 2001 1");
  for (int level : {1, 60}) {
    Do(Str("hero ", guanYu, " level ", level));
    EXPECT_EQ(PetDataHelper::CheckCardCanEquipPet(guanYu, 0), level == 60) << level;
  }
}

TEST_F(CardsBag, AKindOfHeroesStaysChosenWhileOneIsLookedAt) {
  Do("own 1101");
  Open(ESubSys::CARDSBAG);
  Tap("Toggle_AD");
  Tap("=育成");
  When([&] { return Shown("CardInfoLeftPanel"); });
  Tap("CardInfoSys/Button_Back");
  When([&] { return Shown("CardBagSys"); });
  EXPECT_TRUE(Shown("Toggle_AD/Selected"));
  EXPECT_FALSE(Shown("=関羽"));
}

TEST_F(CardsBag, ATapFeedsOneItemAndAHoldMoreAndMore) {
  Do("level 60");
  Do("own 30013 40");
  OpenLevels(guanYu);
  Tap("UpgradeNeed0");
  EXPECT_EQ(Items(30013), 39);
  Wait(3);
  EXPECT_EQ(Items(30013), 39);
  Hold("UpgradeNeed0", 2);
  EXPECT_EQ(Items(30013), 32);  // 1, and after a second 1, 2, 3, at a pace at which one can let go
  EXPECT_GT(Hero(guanYu)->game_card_->card_level_, 1);
}

TEST_F(CardsBag, NoHeroPassesThePlayersLevel) {
  Do("level 2");
  Do("own 30015 9");
  OpenLevels(guanYu);
  Tap("UpgradeNeed2");
  Tap("=はい");  // though most of it is lost
  int left = Items(30015);
  Toasts();
  Tap("UpgradeNeed2");
  EXPECT_EQ(Toasts().Count(), 1);
  EXPECT_EQ(Items(30015), left);
  EXPECT_EQ(Hero(guanYu)->game_card_->card_level_, 2);
}

TEST_F(CardsBag, AHeroAtTheHighestLevelTakesNothingMore) {
  Do("level 60");
  Do("own 30015 9");
  OpenLevels(guanYu);
  Do("hero 1102 level 60");
  Toasts();
  Tap("UpgradeNeed2");
  auto told = Toasts();
  ASSERT_EQ(told.Count(), 1);
  EXPECT_EQ(told[0], "最高レベル");
  EXPECT_EQ(Items(30015), 9);
}

TEST_F(CardsBag, ExperienceIsBoughtForDiamonds) {
  Do("level 10");
  Do("money 100");
  OpenLevels(guanYu);
  Tap("UpgradeNeed0");
  Tap("BuyItemDialog/Btn_Sale");
  EXPECT_EQ(Items(30013), 1);
  EXPECT_LT(core->player_->money_, 100);
}

}  // namespace
