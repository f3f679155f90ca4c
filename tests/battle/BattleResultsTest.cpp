// The screens after a battle, of every kind.
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Sprite.h"
#include "game/battle/results/AfterBattleUIMgr.h"
#include "game/battle/results/AfterHeroUIMgr.h"
#include "game/battle/results/NormalBattleWinPanel.h"
#include "game/battle/results/PlayerBattleResultHead.h"
#include "game/battle/results/RankResultInfo.h"
#include "game/battle/results/ShowRewardBattleWinPanel.h"
#include "game/battle/results/StatisticsDialogMgr.h"
#include "game/guide/LeadLevelUpDialog.h"
#include "game/items/bag/SpecialItemInfoDataMap.h"
#include "game/native/model/DamageShowInfos.h"
#include "game/ui/Windows.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/widgets/ItemNormalData.h"
#include "tests/GameCore.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Notes which buttons were told to the battle.
class Battle : public Shared, public IBattleUICallBack {
 public:
  void OnHeroClickSkill(int) override {}
  // Just the last call is kept, as a word; the test compares it right after each tap.
  void OnFinishScene() override { told = "finish"; }
  void OnQuitScene() override {}
  void OnAutoFight(bool) override {}
  void OnCounsellorSkill(int) override {}
  void OnSetSpeed() override {}
  void OnFightAgain() override {}
  void OnSound() override {}
  void OnMusic() override {}
  void OnPause(bool) override {}
  void OnDestoryFirstBattle() override {}
  void OnDialogFinished(Ref<BattleHero>) override {}
  void SkipOpClick() override {}
  void ShowStatistics() override { told = "statistics"; }
  void ShowUpgrade() override { told = "upgrade"; }
  void OnUpgradeBtnEvent(UpgradeSelfBtnType btnType) override { told = ToText(btnType); }
  void SetLeftPanel() override {}
  bool GetShowLeftPanel() override { return false; }
  void OnSkipBattle() override {}

  ::Text told = "";
};

class BattleResults : public Play {
 protected:
  // Frames pass until coins can be looked up, for the rewards shown below come from that table.
  BattleResults() {
    StartGameCore();
    VornCore::GetInstance()->StartLoadConfig();
    while (!SpecialItemInfoDataMap::Of(ERewardType_Coin)) World::Frame();
  }
  // As a battle does, with its own clock.
  void Pass(double seconds) {
    // The screens get their time from here and not from the world, so both are moved on together:
    // first the screens with the present time, then a frame. The time is kept between calls, so a
    // later Pass goes on where the last one stopped.
    for (double end = time + seconds; time < end; time += Clock::Delta()) {
      results->Update(time);
      StatisticsDialogMgr::GetInstance()->Update(time);
      World::Frame();
    }
  }
  void Expects(const char* button, const char* told) {
    Tap(button);
    EXPECT_EQ(battle->told, told);
  }

  static void Grow(const Ref<AfterHeroBaseData>& data, int levels) {
    // With a new level the experience ends lower than it began, 0.25 after 0.5, because the bar
    // fills up and starts again. Without one it just rises to 0.8.
    data->LevelBefore = 10, data->LevelAfter = 10 + levels;
    data->ExpBefore = 0.5f, data->ExpAfter = levels ? 0.25f : 0.8f;
    data->ExpInc = 120.9f;
  }
  static Ref<AfterHaveHeadData> Hero(const char* icon, const char* name, int levels) {
    auto hero = New<AfterHaveHeadData>();
    Grow(hero->BaseData, levels);
    hero->CardData->Icon = icon, hero->CardData->CardName = name;
    hero->CardData->QualitySprite = "settinggoods3";
    hero->CardData->StarIcon = "star", hero->CardData->StarCount = 3;
    return hero;
  }
  static Ref<ItemNormalData> Item(int id, int count, const char* icon) {
    auto item = New<ItemNormalData>();
    item->ItemId = id, item->ItemCount = count, item->ItemIcon = icon;
    // The frame follows from the id, so different items look different: id 5 gives
    // "settinggoods6".
    item->QualityBgName = Str("settinggoods", id + 1);
    return item;
  }
  static List<Ref<ItemNormalData>> Items() {
    // Id 5 comes twice, with 1 and 3, and id 0 comes twice as well. Five entries therefore become
    // four, and the first has a count of 4.
    return {Item(5, 1, "sword"), Item(0, 1, "food"), Item(5, 3, "sword"), Item(3, 1, "helmet"),
            Item(0, 1, "ring")};
  }

  // The new levels are 10, 11, 10 and 12. The tests look at Hero1 and Hero3, who have risen by one
  // and by two.
  List<Ref<AfterHaveHeadData>> heroes = {Hero("Hero_Zhaoyun", "趙雲", 0), Hero("Hero_Guanyu", "関羽", 1),
                                         Hero("Hero_Diaochan", "貂蝉", 0),
                                         Hero("Hero_Zhugeliang", "諸葛亮", 2)};
  Ref<Battle> battle = New<Battle>();
  // Built from the battle above it, so the two members must keep this order.
  Ref<AfterBattleUIMgr> results = New<AfterBattleUIMgr>(battle);
  Ref<Shared> owner = New<Shared>();
  double time = 100;
  int finished = 0;
  Callback<> finish = {owner.Get(), [this] { ++finished; }};
};

// Everything comes in its time: the stars, what the lord gained, the heroes, the items; then one can go.
TEST_F(BattleResults, ShowsAVictoryBitByBit) {
  // The same manager shows all three victories in turn, so nothing of the one before may remain.
  // As each calls the callback once, the number of calls equals the stars: 1, 2, 3.
  for (int stars : {1, 2, 3}) {
    auto data = New<NormalBattleWinData>();
    data->HeroDataList = heroes;
    data->RewardDataList = Items();
    data->MainHeroBaseData = New<AfterHeroBaseData>();
    Grow(data->MainHeroBaseData, 1);
    data->HeadIcon = PubMethod::GetPlayerIconMaterialById(101);
    data->headBoxId = 101, data->PlayerName = "劉備";
    data->FieldScore = stars;
    data->Reward->reward_type_ = ERewardType_Coin, data->Reward->reward_count_ = 3000;
    results->ShowNormalFieldWin(data, finish);
    EXPECT_EQ(data->RewardDataList.Count(), 4);  // equal ones are one, but those without a number
    EXPECT_EQ(data->RewardDataList[0]->ItemCount, 4);

    // The screen opens with the old level and rises to the new one as time passes.
    Expect("MainLevelOprBox/Label_Level", "10");
    EXPECT_FALSE(Shown("Hero0"));
    Pass(1.5);
    Expect("MainLevelOprBox/Label_Level", "11");
    EXPECT_TRUE(Shown("Hero3"));
    // After 1.5 seconds the heroes are there, but one can't go on yet; the rest comes during the
    // next three.
    EXPECT_FALSE(Shown("Btn_Continue"));
    Picture(Str("won_", stars, "_heroes"));
    Pass(3);
    EXPECT_EQ(finished, stars);
    Expect("Label_Silver", "3000");
    Expect("Hero1/Label_Level", "11");
    Expect("Hero3/Label_Level", "12");
    // The stars are counted from 0, so StarFront1 is the second and StarFront2 the third.
    EXPECT_EQ(Shown("StarFront1"), stars >= 2);
    EXPECT_EQ(Shown("StarFront2"), stars == 3);
    Picture(Str("won_", stars));
    Expects("Btn_Data", "statistics");
    Expects("Btn_Continue", "finish");
  }
}

TEST_F(BattleResults, ShowsVictoriesOfOtherKinds) {
  auto lord = New<AfterHeroBaseData>();
  Grow(lord, 1);
  results->ShowHeroBattleWinPanel(2, heroes, lord, "劉備", PubMethod::GetPlayerIconMaterialById(1), finish);
  Pass(2);
  Expect("MainLevel/Label_Level", "↑11");
  EXPECT_EQ(finished, 1);
  Picture("won_without_lord");

  RewardBattleWinData data;
  data.rewardDataList = Items();
  data.playerTexuture = PubMethod::GetPlayerIconMaterialById(2);
  data.critRate = 2.25f;
  data.titleType = RewardBattleTitle::Rob;
  results->ShowRewardBattleWinPanel(data, finish);
  // A new panel takes the place of the one before; nobody has to close that first.
  EXPECT_FALSE(Shown("ShowHeroBattleWinPanel"));
  Pass(3.5);
  EXPECT_EQ(finished, 2);
  EXPECT_TRUE(Shown("RobWinBox"));
  // No score has been set in the data so far, so the stars are left out. The next call sets it to
  // 3.
  EXPECT_FALSE(Shown("Stars"));
  Picture("won_robbed");
  // The same data is used again with a rate of 0, and the sign for the rate must disappear and not
  // keep the 2.25.
  data.fieldScore = 3, data.critRate = 0, data.showVipDouble = true;
  data.titleType = RewardBattleTitle::First;
  results->ShowRewardBattleWinPanel(data, finish);
  Pass(3.5);
  EXPECT_FALSE(Shown("Sprite_CriRate_"));
  Picture("won_first");
}

TEST_F(BattleResults, LeadsFromADefeatToWhereOneCanGrow) {
  // The flags say which ways to grow are open. With the first one false there is no Btn_Rune; with
  // the last one false, further down, there is no Btn_Card.
  results->ShowNormalFieldLose(false, true, true);
  Pass(1);
  EXPECT_FALSE(Shown("Btn_Rune"));
  Picture("lost");
  Expects("Btn_Player", "Player");
  results->ShowNormalFieldLose(true, true, false);
  EXPECT_FALSE(Shown("Btn_Card"));
  results->ShowNoLeaderLosePanel(true);
  Pass(1);
  Picture("lost_without_lord");
  Expects("Btn_Upgrade", "upgrade");
  results->ShowPlayerBattleLosePanel(true, PubMethod::GetPlayerIconMaterialById(3), true);
  Pass(1);
  EXPECT_TRUE(Shown("RobLoseBox"));
  Picture("lost_robbery");
  // Both flags are the other way round now, so the box of a robbery and the button shown before
  // have to be taken back.
  results->ShowPlayerBattleLosePanel(false, PubMethod::GetPlayerIconMaterialById(3), false);
  EXPECT_FALSE(Shown("Btn_Upgrade"));
  EXPECT_FALSE(Shown("RobLoseBox"));
  results->Uninitiate();
  EXPECT_FALSE(Shown("ShowLeaderBattleLosePanel"));
}

// After a victory an unchanged rank is good news, after a defeat it isn't.
TEST_F(BattleResults, ShowsTheRankThatABattleLedTo) {
  struct Case {
    int change;
    bool win;
    const char* sprite;
  };
  BattleResultHeadInfo own{"劉備", PubMethod::GetPlayerTextureIconById(1), 12, 3400, 101};
  BattleResultHeadInfo other{"曹操", PubMethod::GetPlayerTextureIconById(2), 14, 3900, 2};
  // The first case names its type and the others take it from there. No change stands here twice,
  // once lost and once won, because the picture then depends on the outcome alone.
  for (auto [change, win, sprite] :
       {Case{-20, false, "falling"}, {0, false, "falling"}, {0, true, "rising"}, {20, true, "rising"}}) {
    auto rank = New<RankResultInfo>();
    rank->RankNo = 100, rank->RankChangeNo = change;
    results->ShowRankWinLose(own, other, win, rank);
    auto panel =
        VornCore::GetInstance()->GetUICameraGO()->Find(win ? "RankBattleWinPanel" : "RankBattleLosePanel");
    EXPECT_EQ(panel->FindComponent<Sprite>("Sprite_Change")->GetSpriteName(), sprite);
    // The direction is told by the picture, so the number has no sign: -20 is written as "20)".
    // Without a change there is no number at all.
    if (change)
      Expect("Label_AddCount", Str(std::abs(change), ")"));
    else
      EXPECT_FALSE(Shown("Label_AddCount"));
    Pass(1);
    Picture(Str("arena_", win ? "won" : "lost"));
  }
}

// All numbers rise at one rate: the largest is there after a second.
TEST_F(BattleResults, CountsUpTheDamageOfBothSides) {
  auto units = Map<int, Ref<GameClientDamageInfo>>::New();
  auto fought = [&](int side, int damage, bool isLeader, const char* icon, const char* name) {
    auto unit = New<GameClientDamageInfo>();
    unit->corps_id_ = static_cast<std::uint8_t>(side), unit->damage_ = damage, unit->is_leader_ = isLeader;
    unit->star_level_ = 3, unit->card_level_ = 12;
    unit->card_data_ = New<SCardData>();
    unit->card_data_->cardName_ = name, unit->card_data_->cardIcon_ = icon,
    unit->card_data_->atlasName_ = "Heads";
    // The number of units so far serves as the key, so the keys run from 0 to 3.
    units.Add(units.Count(), unit);
  };
  fought(0, 100, false, "Hero_Zhaoyun", "趙雲");
  fought(0, 300, true, "Hero_Liubei", "劉備");
  fought(0, 0, false, "Hero_Huangyueying", "黄月英");
  fought(1, 600, false, "Hero_Lubu", "呂布");
  auto statistics = StatisticsDialogMgr::GetInstance();
  statistics->Update(time);
  statistics->Show(units);
  // The rate follows from the largest number, 600 in one second. After 0.6 seconds the 300 are
  // reached, at half a second, while the other side is still on its way at about 360.
  Pass(0.6);
  Expect("MyTeam/DamageLabel", "300");
  EXPECT_NE(Text("Opponent/DamageLabel"), "600");
  Pass(0.6);
  Expect("Opponent/DamageLabel", "600");
  Picture("statistics");
  Tap("Sprite_CloseBtn");
  EXPECT_FALSE(Shown("BattleStatistics"));
  // Opened again, it starts counting from 0 and doesn't show the old result.
  statistics->Show(units);
  Expect("Opponent/DamageLabel", "0");
  statistics->Hide(true);
  EXPECT_FALSE(Shown("BattleStatistics"));
}

// Up to three things that it has opened; nobody closes it by mistake at once.
TEST_F(BattleResults, TellsWhatANewLevelBrings) {
  LeadLevelUpDialogData levels = {.PreLeadLevel = 9,
                                  .CurLeadLevel = 12,
                                  .PrePower = 60,
                                  .CurPower = 80,
                                  .PreHeroMaxLevel = 9,
                                  .CurHeroMaxLevel = 12,
                                  .PreHpMax = 76,
                                  .CurHpMax = 80};
  LeadLevelUpDialog::ShowLeadLevelUpDialog({.PreLeadLevel = 8, .CurLeadLevel = 9}, finish);
  // The callback of the dialog that was replaced isn't called: after closing the second one the
  // count is 1, not 2.
  LeadLevelUpDialog::ShowLeadLevelUpDialog(levels, finish);  // in place of the first
  Pass(1);
  Expect("Label_CurLeadLevel", "12");
  Expect("NextLevelOpenBox/Label_Title", "掃討");
  Picture("level_up");
  // One second after it opened a tap does nothing. The same tap 1.5 seconds later closes the
  // dialog and calls back.
  Tap("Btn_CloseBg");
  EXPECT_EQ(finished, 0);
  Pass(1.5);
  Tap("Btn_CloseBg");
  EXPECT_EQ(finished, 1);
  EXPECT_FALSE(Shown("LeadLevelupDialog"));

  LeadLevelUpDialog::ShowLeadLevelUpDialog(levels, finish);
  // Ending all windows must take this dialog along, even though nobody has tapped it.
  Windows::EndAll();
  EXPECT_FALSE(Shown("LeadLevelupDialog"));
}

// What was won is seen first, and nothing behind it.
TEST_F(BattleResults, ANewLevelWaitsForTheRewards) {
  LeadLevelUpDialog::ShowLeadLevelUpDialog({.PreLeadLevel = 8, .CurLeadLevel = 9}, finish);
  auto coins = New<ItemNormalData>();
  // The dialog for the new level is open already when the rewards come. It steps back for them and
  // returns by itself once they are confirmed.
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(coins, false, nullptr);
  EXPECT_FALSE(Shown("LeadLevelupDialog"));
  Tap("RewardBoxDialog/Button_Confirm");
  EXPECT_TRUE(Shown("LeadLevelupDialog"));
}

}  // namespace
