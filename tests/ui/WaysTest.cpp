// Ways: whatever sends the player somewhere leads to what it promises. Who adds a way to a place that none
// led to before says here what one finds there.
#include <algorithm>
#include <map>
#include <set>

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/EnumNames.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/RechargeRecords.h"
#include "engine/ui/TakesKey.h"
#include "game/activities/hub/GoFromWelfare.h"
#include "game/items/bag/SpecialItemInfoDataMap.h"
#include "game/native/Client.h"
#include "game/native/config/ActivityData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/RechargeData.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// For each destination, what must be on show after going there: the name of an object or, with a
// leading "=", a text. LeadToWhatTheyPromise looks up every way that AllWays finds and fails if it
// has no row. A row that no way uses does no harm, but nothing there checks it either.
const std::map<int, const char*> promised = {
    {ELimitSystemType_ShopCommon, "ShopSys"},
    {ELimitSystemType_ShopMystic, "ShopSys"},
    {ELimitSystemType_ShopMoney, "ShopSys"},
    {ELimitSystemType_ShopChallege, "ShopSys"},
    {ELimitSystemType_ShopExpedition, "ShopSys"},
    {ELimitSystemType_ShopFamily, "ShopSys"},
    {ELimitSystemType_ShopTreasureSys, "ShopSys"},
    {ELimitSystemType_Lottery, "LotteryCardSys"},
    {ELimitSystemType_LotteryBox, "LotteryBoxSys"},
    {ELimitSystemType_Charge, "ChargeSys"},
    {ELimitSystemType_BuyCoin, "BuyCoinDialog"},
    {ELimitSystemType_BuyPlayerPoint, "TextDialogOfPublic"},

    {ELimitSystemType_FieldNormal, "FightFieldChapterPanel"},
    {ELimitSystemType_FieldHard, "=第1章・精鋭 黄巾の乱"},
    {ELimitSystemType_EquipActivity, "ActivitySceneSys"},
    {ELimitSystemType_RuneActivity, "ActivitySceneSys"},
    {ELimitSystemType_SkillActivity, "MysteryValleySystem"},
    {ELimitSystemType_SkillActivityNoPhysic, "MysteryValleySystem"},
    {ELimitSystemType_SkillActivityNoMgic, "MysteryValleySystem"},
    {ELimitSystemType_SkillActivityNoMan, "MysteryValleySystem"},
    {ELimitSystemType_GeneralStory, "HeroLegendSys"},
    {ELimitSystemType_NightMareState, "HeroLegendSys"},
    {ELimitSystemType_Expedition, "ExpeditionSys"},
    {ELimitSystemType_Dungeon, "TeamInviteShowDialog"},
    {ELimitSystemType_DungeonLottery, "PointLotteryDialog"},

    {ELimitSystemType_Challege, "ArenaRankSystem"},
    {ELimitSystemType_Mine, "MineSystem"},
    {ELimitSystemType_Conquer, "ConquerSysPanel"},
    {ELimitSystemType_LectureField, "SwearingPKStartPanel"},

    {ELimitSystemType_FamilyDonate, "FamilyDonateSys"},
    {ELimitSystemType_FamilyWar, "FamilyWarFightingPanel"},
    {ELimitSystemType_FamWar, "FamilyBigWarMainUI"},
    {ELimitSystemType_FamCrossWar, "FamilyBigWarMainUI"},

    {ELimitSystemType_CardSystem, "CardBagSys"},
    {ELimitSystemType_SkillLevelUp, "CardInfoSkillPanel"},
    {ELimitSystemType_Equip, "CardInfoWeaponPanel"},
    {ELimitSystemType_Rune, "FuWenSys"},
    {ELimitSystemType_Pet, "PetBag"},
    {ELimitSystemType_Fashion, "PlayerFashionSys"},
    {ELimitSystemType_BagSystem, "BagSystemRoot"},
    {ELimitSystemType_Farm, "FarmSys"},
    {ELimitSystemType_Fishing, "RodSelectPanel"},
    {ELimitSystemType_TravelChina, "TravelInChinaPanel"},

    {ELimitSystemType_QuestSystem, "DailyTaskSys"},
    {ELimitSystemType_Schedule, "ScheduleDialog"},
    {ELimitSystemType_Welfare, "WelfareSysPanel"},
};

// Gives each test a player who is far enough for the places to be open: the level, the stage and a
// family of high level. Tests that need a lack take something away again.
class Ways : public Play {
 protected:
  // The commands run in the constructor, so the game of the base class has to answer to them
  // before SetUp is called.
  Ways() {
    for (const char* command : {"level 60", "stage 2 1", "family 800003", "familylevel 10", "money 10000"})
      Do(command);
  }

  // Step by step; who is asked whether he wants to leave says yes.
  void GoBackByEscape() {
    // Bounds the walk back: a screen that keeps taking Escape without closing would otherwise hold
    // the test for ever. The caller then finds that it isn't in the lobby.
    constexpr int most = 6;
    // Stops as soon as nothing is left that would take the key, so Escape isn't pressed in a bare
    // lobby.
    for (int steps = 0; steps < most && TakesKey::Touched(::Key::Escape); ++steps) {
      Key("Escape");
      Wait(1);
      if (Shown("TextDialogOfPublic")) Tap("TextDialogOfPublic/Btn_Right");
      Wait(1);
    }
  }
};

// Where the hints for things and currencies lead, and the tasks of all activities.
std::set<int> AllWays() {
  // A set, because many things name the same place: each destination is walked to once, in rising
  // order of its number.
  std::set<int> systems;
  // For tables that write their destinations as text, which may name several at once. Items and
  // currencies hold them as numbers and are inserted directly.
  auto add = [&](const ::Text& names) {
    for (ELimitSystemType system : SystemsIn(names)) systems.insert(system);
  };
  // Excluded by the loop, so numbers from 1 to 59,999 are looked at. Gaps give null and are
  // skipped, but an item or task with a higher number would go untested until this is raised.
  constexpr int last = 60000;
  for (int id = 1; id < last; ++id) {
    if (auto item = getItemData(id))
      systems.insert(item->sitem_data_->drop_sys_.begin(), item->sitem_data_->drop_sys_.end());
    if (auto task = getActivityItemByID(id)) add(task->jump_sys_);
  }
  // Goes through the enum's own table of names, so a new reward type is covered without a change
  // here. Types without special info give null, which ends the inner loop before it starts.
  for (auto& [name, type] : TableOf(ERewardType()).Members()) {
    auto info = SpecialItemInfoDataMap::Of(static_cast<ERewardType>(type));
    for (int i = 0; info && i < info->dropSysList.Count(); ++i) systems.insert(info->dropSysList[i]);
  }
  for (auto discount : getTimeLimitDiscountDatas()) add(discount->jumpSys_);
  for (int id : getGatherItemTableDataIds()) add(getGatherItemTableData(id)->c_jumpSys_);
  // Stands for no destination at all, so there is nothing to open and no row for it in promised.
  systems.erase(ELimitSystemType_None);
  return systems;
}

TEST_F(Ways, LeadToWhatTheyPromise) {
  for (int way : AllWays()) {
    auto system = static_cast<ELimitSystemType>(way);
    ::Text name = NameOf(system);
    auto place = promised.find(way);
    // Ends the test at the first way without a row, since place is dereferenced below. The other
    // checks only note the failure and go on to the next way.
    ASSERT_TRUE(place != promised.end()) << name.String();
    Open(ESubSys::LOBBY);
    // An empty text means that the way is open. Otherwise it holds the reason why not, as
    // IntoTheHallSayWhatTheFamilyLacks expects.
    EXPECT_EQ(PubMethod::ChangeSysCheckOpen(system), "") << name.String();
    // Until throws when the place doesn't appear in time. Caught here, it costs one failure with
    // the name of the way instead of the remaining ways.
    EXPECT_NO_THROW(Until(place->second, 20)) << name.String();
    // Whoever stands there already comes there once more.
    EXPECT_EQ(PubMethod::ChangeSysCheckOpen(system), "") << name.String();
    EXPECT_NO_THROW(Until(place->second, 20)) << name.String();
    Wait(1);
    GoBackByEscape();
    // The way back counts too: Escape alone must lead to the lobby, and nothing of the place may
    // stay on the screen.
    EXPECT_EQ(core->CurSubSys(), ESubSys::LOBBY) << name.String();
    EXPECT_FALSE(Shown(place->second)) << name.String();
  }
}

// Each level has its own goods and draws.
TEST_F(Ways, ToThingsAreThoseOfThePlayersLevel) {
  constexpr int hempHood = 1012, ironHelmet = 1032;
  // Each item is looked at on both levels: the hood has its ways at 5 and has lost them at 30, the
  // helmet the other way round.
  struct {
    int level, item;
    bool isThere;
  } cases[] = {{5, hempHood, true}, {30, hempHood, false}, {5, ironHelmet, false}, {30, ironHelmet, true}};
  for (auto [level, item, isThere] : cases) {
    Do(Str("level ", level));
    // Fetched after the level command, because the list of ways depends on the level the player
    // has at that moment.
    auto ways = getItemData(item)->sitem_data_->drop_sys_;
    for (int system : {ELimitSystemType_ShopCommon, ELimitSystemType_Lottery})
      EXPECT_EQ(std::find(ways.begin(), ways.end(), system) != ways.end(), isThere) << level << " " << item;
  }
}

TEST_F(Ways, IntoTheHallSayWhatTheFamilyLacks) {
  // Undoes the level 10 from the constructor. Each of the three ways must then answer with a
  // reason that speaks of the family's level.
  Do("familylevel 1");
  for (auto system : {ELimitSystemType_ShopFamily, ELimitSystemType_Slot, ELimitSystemType_LectureField})
    EXPECT_TRUE(PubMethod::ChangeSysCheckOpen(system).Contains("軍団レベル")) << NameOf(system).String();
}

TEST_F(Ways, OfQuestsLeadToWhatTheyAskFor) {
  // Number of a quest and what must be on show after following it, with "=" for a text as in
  // promised.
  constexpr std::pair<int, const char*> places[] = {{2001, "FightFieldChapterPanel"},
                                                    {2003, "=第1章・精鋭 黄巾の乱"},
                                                    {2004, "CardInfoSkillPanel"},
                                                    {2005, "CardInfoWeaponPanel"},
                                                    {2006, "ShopSys"},
                                                    {2007, "BuyCoinDialog"}};
  for (auto [quest, place] : places) {
    Open(ESubSys::LOBBY);
    PubMethod::OprTaskGoSys(quest, true);
    EXPECT_NO_THROW(Until(place, 20)) << quest;
  }
  // Wherever one looked last.
  PubMethod::OprTaskGoSys(2003, true);
  // Leaves the map on the hard first chapter. The quest for the normal stages must then open the
  // second chapter and not the one that was seen last.
  Until("=第1章・精鋭 黄巾の乱", 20);
  Open(ESubSys::LOBBY);
  PubMethod::OprTaskGoSys(2001, true);
  EXPECT_NO_THROW(Until("=第2章 汜水関の戦い", 20));
}

}  // namespace
