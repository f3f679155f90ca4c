// From a stage to the battle: its preparation, the line-up and the sweep, against the offline game.
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/UICamera.h"
#include "game/battle/formation/FormationLogic.h"
#include "game/battle/formation/FormationSysPara.h"
#include "game/battle/formation/FormationWarningDialog.h"
#include "game/battle/formation/RecommendFormationDialogMgr.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/SubSysMgr.h"
#include "game/core/TimerHelper.h"
#include "game/core/VNDataMgr.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/pve/preparation/BossIntroduceDataMap.h"
#include "game/pve/preparation/BossIntroduceDialogMgr.h"
#include "game/pve/preparation/PrepareSysPara.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/GameCore.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Takes the line-up from a chosen stage to the start of a battle or sweep in two ways: through the
// screens, with taps, drags and single input events, and directly on FormationLogic objects. The
// screen tests go through Prepare to PreWarSys, and Button_Fight leads on to FormationSys_New,
// whose slots are read once it is there. Tests on the logic build it only after their commands,
// since it works on heroes and stages as those left them, and then read its slots, heroes or
// recorded pick. What a screen shows and what getArmyFormation has stored may differ, and several
// tests depend on that difference.
class Formation : public Play {
 protected:
  // Googletest builds a new fixture for each test, so these commands precede each body. Later
  // checks lean on them: the 5000 money is the bound after a purchase, and 1103 serves as the
  // untrained hero because nothing here trains him.
  Formation() {
    for (const char* command : {"level 30", "vip 8", "money 5000", "own 30017 20", "own 1101", "own 1102",
                                "own 1103", "own 1001", "own 1005", "own 1006"})
      Do(command);
  }
  // The node is the index as it stands, without a shift: Prepare(1, 6) ends in field 1106, as the
  // first test checks. The scene is requested before its data is used, and the half second after
  // the screen's arrival comes before the first tap.
  void Prepare(int scene, int node) {
    Do(Str("requestScene ", scene));
    auto field = getFieldDatasOfScene(scene)[node];
    PubMethod::ChangeSys(New<PrepareSysPara>(true, getSceneData(scene), field, -1, 1, FieldEnterType::Scene));
    Until("PreWarSys");
    Wait(0.5);
  }
};

TEST_F(Formation, LeadsFromAStageToItsBattle) {
  Do("stage 1 6");
  Prepare(1, 6);
  EXPECT_EQ(Text("ItemBoxInfo_Boss/Label_Name"), "張角");
  Tap("Button_Fight");
  Until("FormationSys_New");
  Wait(0.5);
  EXPECT_EQ(Text("HeroInSlot0/Label_Name"), "周泰");
  Tap("HeroInSlot0");
  Tap("HeroInList4");  // takes his place
  EXPECT_EQ(Text("HeroInSlot0/Label_Name"), "夏侯惇");
  // This place holds the lord, so the same two taps that replaced the hero in the first place are
  // refused here: the name stays and the flash text tells why.
  Tap("HeroInSlot1");
  Tap("HeroInList5");
  EXPECT_EQ(Text("HeroInSlot1/Label_Name"), "玄徳");
  Expect("FlashDialog/Label_Content", "君主は交代できません");
  Tap("Sprite_PanelBg");
  Tap("Button_AD");
  EXPECT_EQ(Text("HeroInList0/Label_Name"), "玄徳");
  Tap("Button_ALL");

  Tap("Button");
  Wait(1);
  // Starting the battle has made the prepared field the current one. The stored line-up has six
  // heroes, though right after the same stage command it has four, as
  // NewHeroesJoinInTheRowThatSuitsThem checks.
  EXPECT_EQ(core->GetDataMgr()->m_fieldID, 1106);
  EXPECT_EQ(getArmyFormation(EArmyForm_Normal).Count(), 6);
}

TEST_F(Formation, WhoComesBackFromElsewhereFindsWhomHeHadPlaced) {
  auto first = [this] {
    Until("FormationSys_New");
    Wait(0.5);
    return Text("HeroInSlot0/Label_Name");
  };
  Do("stage 1 6");
  Prepare(1, 6);
  Tap("Button_Fight");
  EXPECT_EQ(first(), "周泰");
  Tap("HeroInSlot0");
  Tap("HeroInList4");
  // The exchange isn't confirmed before the screen is left, so what comes back can only be the
  // unsaved pick.
  Open(ESubSys::ChargeSys);
  PubMethod::NormalBackToLastSysCall();
  EXPECT_EQ(first(), "夏侯惇");
  // The first step back led from ChargeSys to the line-up, this one leads from there to the
  // preparation. Entering by Button_Fight again starts from the stored line-up and drops the
  // exchange.
  PubMethod::NormalBackToLastSysCall();
  Until("PreWarSys");
  Wait(0.5);
  Tap("Button_Fight");
  EXPECT_EQ(first(), "周泰");  // who was stored
}

TEST_F(Formation, NewHeroesJoinInTheRowThatSuitsThem) {
  // Slots 1 to 3 are the front row and those from 11 on the one behind, so one comparison tells
  // the rows apart.
  constexpr std::uint8_t behind = 11;
  Do("own 1104");  // a mage, who comes before the others
  Do("stage 1 6");
  // Winning the stage alone adds nobody. The two who are missing join when the line-up screen
  // opens, which is why the line-up is fetched again below.
  EXPECT_EQ(getArmyFormation(EArmyForm_Normal).Count(), 4);
  Prepare(1, 1);
  Tap("Button_Fight");
  Until("FormationSys_New");
  auto lineUp = getArmyFormation(EArmyForm_Normal);
  EXPECT_EQ(lineUp.Count(), 6);
  for (auto [slot, hero] : lineUp) {
    int type = hero->card_data_->attack_type_;
    // The enumeration's order matters: types up to BanRou belong in front, those from AP on
    // behind. A type between the two fits either row and is not checked, hence two conditions
    // without an else.
    if (type <= ECardAttackType_BanRou) {
      EXPECT_LT(slot, behind) << hero->card_data_->cardName_.String();
    }
    if (type >= ECardAttackType_AP) {
      EXPECT_GE(slot, behind) << hero->card_data_->cardName_.String();
    }
  }
}

TEST_F(Formation, NewHeroesLeaveFreePlacesToWhoeverIsBetterTrained) {
  constexpr int trained = 1001, untrained = 1103;
  Do("stage 1 6");
  // Written straight into the client's record, and before the logic is built, so that it finds one
  // hero at level 20 and the other as he came.
  game_client_->card_bag_->getGameCard(trained)->game_card_->card_level_ = 20;
  auto logic = New<FormationLogic>(EArmyForm_Normal, FieldEnterType::Scene);
  // The untrained one is tried first, so his refusal can't come from the trained one having taken
  // the place.
  EXPECT_FALSE(logic->EquipNewCard(untrained, false));
  EXPECT_TRUE(logic->EquipNewCard(trained, false));
}

TEST_F(Formation, WhomAPlaceRefusesKeepsNobodyElseFromBeingDragged) {
  Prepare(1, 1);
  Tap("Button_Fight");
  Until("FormationSys_New");
  Wait(0.5);
  auto first = Text("HeroInSlot0/Label_Name"), second = Text("HeroInSlot1/Label_Name");
  Drag("HeroInSlot1", {0, -126});  // to a place that the campaign opens later
  bool isSeen = false;
  // Drag returns only after the release, so a timer has to look while it is under way. It sets a
  // local variable by reference and therefore has to fire before the test ends, which the check
  // right after the drag also demands.
  TimerHelper::SetTimer({core.Get(),
                         [&] {
                           isSeen = Shown("CarriedHero");
                           Picture("carried_hero");
                         }},
                        0.4f);
  // The same way down that led from the second place to a closed one leads from the first to the
  // second, so the two heroes change places.
  Drag("HeroInSlot0", {0, -126});
  EXPECT_TRUE(isSeen);  // under the pointer
  EXPECT_FALSE(Shown("CarriedHero"));
  EXPECT_EQ(Text("HeroInSlot0/Label_Name"), second);
  EXPECT_EQ(Text("HeroInSlot1/Label_Name"), first);
}

// It was meant as a click.
TEST_F(Formation, WhoSlipsOnAHeroChoosesHimAllTheSame) {
  Prepare(1, 1);
  Tap("Button_Fight");
  Until("FormationSys_New");
  Wait(0.5);
  const char* chosen = "HeroInSlot0/Selected";
  EXPECT_FALSE(Shown(chosen));
  // A way of 14 still counts as a click, and a click on a chosen hero lets go of him. So the first
  // slip chooses and the second undoes it.
  Drag("HeroInSlot0", {14, 0});
  EXPECT_TRUE(Shown(chosen));
  Drag("HeroInSlot0", {14, 0});
  EXPECT_FALSE(Shown(chosen));
  // Nobody is chosen at this point. If so long a way still counted as a click, the mark would
  // appear.
  Drag("HeroInSlot0", {0, -400});  // no place is there
  EXPECT_FALSE(Shown(chosen));
}

// Up and down, heads only move their list.
TEST_F(Formation, WhoIsDraggedSidewaysFollowsAtOnceAndHisListStays) {
  // Ten more heroes make the list long enough to have a row 7 and to be moved.
  for (int hero = 1201; hero <= 1210; ++hero) Do(Str("own ", hero));
  Prepare(1, 1);
  Tap("Button_Fight");
  Until("FormationSys_New");
  Wait(0.5);
  auto camera = UICamera::Main();
  auto row = World::FindActive("HeroInList7");
  Vec2 at = camera->ToScreen(row->Position());
  // Each way is added to the last position, so a gesture is a chain of relative steps and begins
  // anew by setting the position. Two frames pass after each event before anything is read.
  auto move = [&](InputEvent::Kind kind, Vec2 way) {
    Input::Add({.kind = kind, .position = at = at + way});
    World::Frame();
    World::Frame();
  };
  float before = row->Position().y;
  move(InputEvent::Kind::PointerDown, {});
  // 20 sideways against 4 upwards: the hero is lifted with the first move. The 100 upwards that
  // follow carry him along, while his row has to stay where it was.
  move(InputEvent::Kind::PointerMove, {-20, 4});
  ASSERT_TRUE(Shown("CarriedHero"));
  move(InputEvent::Kind::PointerMove, {0, 100});
  EXPECT_EQ(World::FindActive("CarriedHero")->Position(), camera->ToWorld(at));
  EXPECT_NEAR(row->Position().y, before, 0.01);
  move(InputEvent::Kind::PointerUp, {});
  EXPECT_FALSE(Shown("CarriedHero"));
  // A list that had taken up the movement could still run on after the release, so its row is
  // measured once more.
  Wait(0.5);
  EXPECT_NEAR(row->Position().y, before, 0.01);

  at = camera->ToScreen(row->Position());
  move(InputEvent::Kind::PointerDown, {});
  // Now 40 upwards against 4 sideways: nobody is lifted, and the list follows the pointer by the
  // full 40.
  move(InputEvent::Kind::PointerMove, {4, 40});
  EXPECT_FALSE(Shown("CarriedHero"));
  EXPECT_NEAR(row->Position().y, before + 40, 0.01);
  move(InputEvent::Kind::PointerUp, {});

  // However steep, the way to a place leads out of the list, which runs no further then.
  at = camera->ToScreen(World::FindActive("HeroInList5")->Position());
  move(InputEvent::Kind::PointerDown, {});
  move(InputEvent::Kind::PointerMove, {-4, -20});
  EXPECT_FALSE(Shown("CarriedHero"));
  // Measured anew, because the steep first step has already moved the list. The next one brings
  // the whole way to 100 left and 120 down, still steeper than sideways, yet the hero is lifted
  // and the list stops here.
  before = row->Position().y;
  move(InputEvent::Kind::PointerMove, {-96, -100});
  EXPECT_TRUE(Shown("CarriedHero"));
  Wait(0.5);
  EXPECT_NEAR(row->Position().y, before, 0.01);
  move(InputEvent::Kind::PointerUp, {});
}

TEST_F(Formation, WhoPlacesAllTwiceTakesNobodyOff) {
  Prepare(1, 1);
  Tap("Button_Fight");
  Until("FormationSys_New");
  Wait(0.5);
  // A button that switched between placing and taking off would pass the first round and fail the
  // second.
  for (int touch = 0; touch < 2; ++touch) {
    Tap("Button_UpDown");
    Wait(1);
    EXPECT_TRUE(Shown("MineList/Label_Name#4"));
  }
}

TEST_F(Formation, SweepsWhatWasWonWithAllStars) {
  Prepare(1, 1);
  EXPECT_FALSE(Shown("CleanUpInfo"));
  // The preparation is left and entered again after the stage is won, so that it is built from the
  // new result.
  Tap("Button_Close");
  Do("stage 1 6");
  Prepare(1, 6);
  EXPECT_EQ(Text("Button_CleanOutTimes/Label"), "連続10回掃討");
  Tap("Button_CleanOutTimes");
  EXPECT_EQ(Text("Type_BuyPlayPoint/Label_Cost"), "60");  // so much is asked about, until one ticks the box
  Tap("TipDialog/Btn_Left");
  EXPECT_FALSE(Shown("MopupResultDialog"));
  // The refusal swept nothing and ticked nothing, so the question comes again. This time the box
  // is ticked before agreeing.
  Tap("Button_CleanOutTimes");
  Tap("TipDialog/Toggle");
  Tap("TipDialog/Btn_Right");
  Until("MopupResultDialog");
  EXPECT_FALSE(Shown("MopupResultDialog/Btn_Close"));
  Tap("Btn_Skip");
  // The count of 10 below shows that touches going on after the skip start no further sweep. Only
  // Btn_Continue does, and that brings it down to 5.
  GoOnTouching(4, 0.4);  // sweeps nothing anew
  EXPECT_TRUE(Shown("Panel_FinishShow"));
  EXPECT_EQ(Text("Label_FreeCleanCount"), "10");
  Tap("Btn_Continue");
  Wait(10);
  EXPECT_EQ(Text("Label_FreeCleanCount"), "5");
  Tap("MopupResultDialog/Btn_Close");

  Do("stamina 100");
  Do("own 30017 2");
  // The ticked box still holds, so no TipDialog is awaited. What comes instead is the question
  // about money.
  Tap("Button_CleanOutTimes");
  Until("CostMoneyDialog");
}

TEST_F(Formation, SellsTheChallengesOfAnEliteStage) {
  Do("stage 1 6");
  Do("stage 201 1");
  Prepare(201, 1);
  EXPECT_EQ(Text("Label_LastChallengCount"), "3 / 3");
  // One sweep uses up all three challenges, from 3 / 3 to 0 / 3. After that Button_Fight brings up
  // a message instead of the line-up, until the count is bought back.
  Tap("Button_CleanOutTimes");
  Until("MopupResultDialog/Btn_Close");
  Tap("MopupResultDialog/Btn_Close");
  EXPECT_EQ(Text("Label_LastChallengCount"), "0 / 3");
  Tap("Button_Fight");
  Tap("TextDialogOfPublic/Btn_Center");
  Tap("Button_BuyCount");
  Wait(0.5);
  Tap("TipWindowDialog/Btn_Right");
  Wait(0.5);
  EXPECT_EQ(Text("Label_LastChallengCount"), "3 / 3");
  // Compared with the fixture's 5000 only as less, so the test doesn't depend on the price.
  EXPECT_LT(core->player_->money_, 5000);
}

TEST_F(Formation, PresentsABossOnceBeforeHisOwnBattle) {
  Do("stage 1 6");
  auto bosses = BossIntroduceDialogMgr::GetInstance();
  // This leaves the data of another scene's boss in the shared manager. The battle in scene 1 must
  // not present him because of it.
  bosses->RefreshData(301);  // looked at in the vault
  Prepare(1, 1);
  Tap("Button_Fight");
  Until("FormationSys_New");
  Wait(0.5);
  EXPECT_FALSE(Shown("BossIntroduceDialog"));
  Prepare(301, 1);
  Tap("Button_Fight");
  Until("BossIntroduceDialog");
  Wait(0.5);
  Tap("BossIntroduceDialog/Btn_Close");
  // Asked again for the same boss after the dialog was closed, the manager has to stay silent.
  bosses->ShowOnce();
  EXPECT_FALSE(Shown("BossIntroduceDialog"));
  for (int scene = 301; scene <= 306; ++scene) {
    int boss = 0, parts = 0;
    getFieldBossId(getFieldDatasOfScene(scene)[1]->field_id_, boss, parts);
    auto presented = VNLocalDataManager::GetLocalDataMap<BossIntroduceDataMap>()->GetDataBySceneId(scene);
    // The names in this table begin with "=", so the card's name gets one too before they are
    // compared.
    EXPECT_EQ(Str("=", getCardData(boss)->cardName_), presented->bossName) << "whose skills are told";
  }
  RecommendFormationDialogMgr::GetInstance()->Show("2");
  FormationWarningDialog::GetInstance()->Show("呂布は手ごわい。盾役を忘れずに。");
  Wait(0.5);
}

TEST_F(Formation, WhoOnlyStoresALineUpIsAskedBefore) {
  for (int hero : {1101, 1102, 1103}) Do(Str("hero ", hero, " level 30"));
  const struct {
    FieldEnterType defence;
    EArmyForm lineUp;
  } defences[] = {{FieldEnterType::JJC_Defend, EArmyForm_Challege0},
                  {FieldEnterType::Mine_Defend, EArmyForm_Mine0}};
  for (auto [defence, lineUp] : defences) {
    // A plain copy, because not every compiler lets a lambda capture a structured binding. The
    // capture of way below has the same reason.
    int id = lineUp;
    Do(Str("unequipCard ", id, " 0"));
    Do(Str("equipCard ", id, " 1101 1"));
    Do(Str("equipCard ", id, " 1102 2"));
    // Reads the stored line-up anew at each call, so it tells whether an answer has really changed
    // it, whatever the screen shows.
    auto defends = [id](int hero) {
      return getArmyFormation(static_cast<EArmyForm>(id)).Values().FindIndex([=](auto& card) {
        return card->card_data_->card_sid_ == hero;
      }) >= 0;
    };
    // Opens the line-up, takes off the hero in the first place and confirms, then returns with the
    // question still open. The caller gives the answer, so both answers start from the same state.
    auto takeOneOff = [&, way = defence] {
      auto para = New<FormationSysPara>(true, way, "", id);
      para->m_specialExitSysPara = New<ChangeSysPara>(ESubSys::BAG);
      PubMethod::ChangeSys(para);
      Until("FormationSys_New");
      Wait(0.5);
      Tap("HeroInSlot0");
      Tap("HeroInSlot0/Out");
      Tap("=決定");
      EXPECT_TRUE(Text("TextDialogOfPublic/Label_Content").Contains("保存しますか"));
    };
    takeOneOff();
    Tap("TextDialogOfPublic/Btn_Right");
    EXPECT_TRUE(defends(1101)) << "the answer was no";
    Tap("FormationSys_New/Button_Back");
    Wait(0.5);
    EXPECT_TRUE(Toasts().Contains("変えた布陣は、「決定」で保存されます"));
    // Works a second time only because the refused change was dropped: the first place is filled
    // from the stored line-up, where 1101 still stands.
    takeOneOff();
    Tap("TextDialogOfPublic/Btn_Left");
    EXPECT_FALSE(defends(1101));
    Open(ESubSys::LOBBY);
  }
}

TEST_F(Formation, WhomTheValleyAsksForIsAmongThem) {
  constexpr int wei = 1, asked = 2;
  for (int hero : {1101, 1102, 1104, 1106, 1201, 1206}) Do(Str("hero ", hero, " level 30 rank 9 star 5"));
  for (int hero : {1002, 1004}) Do(Str("hero ", hero, " level 3"));
  for (int field : {3, 4, 5, 6}) Do(Str("stage 1 ", field));
  Wait(3);  // how strong they are is remembered for a moment
  auto logic = New<FormationLogic>(EArmyForm_Normal, FieldEnterType::MysteryValley);
  // The wish has to be known before the places are filled. The check at the end wants exactly two
  // of this force, so a third would fail as well as a missing one.
  logic->Want(wei, asked);
  logic->EquipAllSlot();
  EXPECT_TRUE(logic->CheckHasLeader());
  EXPECT_TRUE(logic->SelectedEnough());
  auto isWanted = [](int id) {
    return game_client_->card_bag_->getGameCard(id)->card_data_->force_type_ == wei;
  };
  EXPECT_EQ(logic->GetRecordPick().FindAll(isWanted).Count(), asked);
}

// Among them are healers, whom no place asks for.
TEST_F(Formation, AllWomenGoWhereOnlyTheyMayFight) {
  for (const char* command : {"own 1106", "own 1206", "own 1402"}) Do(command);
  auto women = New<FormationSpecialLimit>();
  women->para = 2;
  auto logic = New<FormationLogic>(EArmyForm_Normal, FieldEnterType::MysteryValley, women);
  logic->EquipAllSlot();
  EXPECT_GE(logic->SelectedHeroCount(), 4);
  // There may be too few women to fill the line-up. Then it is enough that nobody who may be
  // picked is left over.
  EXPECT_TRUE(logic->SelectedEnough() || !logic->HasCanPickHero());
}

// A place that asks for shields after schemers doesn't mean somebody who has just come.
TEST_F(Formation, TrainedHeroesComeBeforeTheTypesThatAPlaceAsksFor) {
  constexpr int untrained = 1103;
  for (int hero : {1001, 1005, 1006, 1101, 1102, 1104}) Do(Str("hero ", hero, " level 30 rank 6"));
  auto schemers = New<FormationSpecialLimit>();
  schemers->type = EFormationSpecialLimitType::AttackType;
  schemers->para = ECardAttackType_AP;
  auto logic = New<FormationLogic>(EArmyForm_Normal, FieldEnterType::MysteryValley, schemers);
  // Empties the line-up first, so that whoever stands there already doesn't decide the outcome.
  logic->unEquipAllSlot(true);
  logic->EquipAllSlot();
  EXPECT_TRUE(logic->SelectedEnough());
  EXPECT_FALSE(logic->GetHeroDict()[untrained]->onBattle);
}

// As long as places are closed, the sturdy ones don't keep somebody stronger from them.
TEST_F(Formation, TheStrongestTakeTheOpenPlaces) {
  constexpr int strongest[] = {1005, 1006, 1101};  // a healer among them
  for (int hero : strongest) Do(Str("hero ", hero, " level 30 rank 12 star 8"));
  Wait(3);  // how strong they are is remembered for a moment
  auto logic = New<FormationLogic>(EArmyForm_Normal, FieldEnterType::Scene);
  // The leader and the three strongest fill exactly four places. With a higher limit the test
  // would prove less, so it stops here if that changes.
  ASSERT_EQ(logic->GetSelectLimit(), 4);
  logic->EquipAllSlot();
  EXPECT_TRUE(logic->CheckHasLeader());
  for (int hero : strongest) EXPECT_TRUE(logic->GetHeroDict()[hero]->onBattle) << hero;
}

TEST_F(Formation, WhoIsBadlyWoundedLetsHealthyOnesGoFirst) {
  constexpr int strongest = 1101;
  Do("level 40");
  for (int hero : {1001, 1005, 1006, 1102, 1104}) Do(Str("hero ", hero, " level 40 rank 6"));
  // One rank above the others, so that he is picked while healthy and only the wound can explain
  // his absence in the second round.
  Do(Str("hero ", strongest, " level 40 rank 7"));
  // The healthy round has to come first, because the wound stays with the hero.
  for (bool isWounded : {false, true}) {
    if (isWounded) Do(Str("wound ", strongest, " 0.3"));
    Wait(3);  // how strong they are is remembered for a moment
    auto logic = New<FormationLogic>(EArmyForm_Expedition, FieldEnterType::Expedition);
    logic->EquipAllSlot();
    EXPECT_TRUE(logic->SelectedEnough());
    EXPECT_EQ(logic->GetHeroDict()[strongest]->onBattle, !isWounded);
  }
}

TEST_F(Formation, TwoClicksPlaceSwapAndTakeOff) {
  using Opr = EFormationOprType;
  constexpr int caocao = 1006, zhaoyun = 1101;
  auto logic = New<FormationLogic>(EArmyForm_Normal, FieldEnterType::Scene);
  auto slot = [&](int id) { return logic->GetSlotDict()[static_cast<std::uint8_t>(id)]; };
  // These are card ids, not slots, so they still name the same two heroes after the moves below.
  int first = slot(1)->cardId, leader = slot(2)->cardId;
  ASSERT_TRUE(FormationLogic::IsLeader(leader));
  EXPECT_EQ(logic->GetSelectLimit(), 4);  // slots 3 and 13 open with the campaign

  struct Click {
    Opr type;
    int what, refusal;  // the text, or 0
  };
  auto play = [&](std::initializer_list<Click> clicks) {
    for (const Click& click : clicks) {
      // A slot number travels as a byte and a hero's id as an int, like the keys of their
      // dictionaries. The type of the answer is written ::Text because Text alone is the fixture's
      // function here.
      Value para = click.type == Opr::Slot ? Value(static_cast<std::uint8_t>(click.what)) : Value(click.what);
      ::Text refusal = logic->AddOpr({click.type, para});
      EXPECT_EQ(refusal, click.refusal ? TI18N::GetLang(click.refusal) : ::Text("")) << click.what;
    }
  };
  // Neither click is accepted: the first hero already has a place, and slot 3 is still closed.
  play({{Opr::Hero, first, 2778}, {Opr::Slot, 3, 2779}});
  play({{Opr::Hero, caocao, 0}, {Opr::Slot, 2, 2767}, {Opr::Slot, 1, 0}});  // a refusal lets one choose again
  EXPECT_EQ(slot(1)->cardId, caocao);
  EXPECT_FALSE(logic->GetHeroDict()[first]->onBattle);
  // The leader can't be taken off, but he stays chosen after the refusal, so the next click moves
  // him from slot 2 to slot 11.
  play({{Opr::Slot, 2, 0}, {Opr::Out, 0, 2776}, {Opr::Slot, 11, 0}});
  EXPECT_EQ(slot(11)->cardId, leader);
  play({{Opr::Slot, 1, 0}, {Opr::Out, 0, 0}, {Opr::Lock, 0, 0}});
  EXPECT_TRUE(slot(1)->isEmpty);
  // The locked hero in slot 12 can't be exchanged for another, yet he may move to slot 1, which
  // was just emptied.
  play({{Opr::Slot, 12, 0}, {Opr::Hero, zhaoyun, 2773}, {Opr::Slot, 1, 0}});  // a lock goes with its hero
  EXPECT_TRUE(slot(1)->isLocked);
  EXPECT_FALSE(slot(12)->isLocked);

  play({{Opr::Hero, zhaoyun, 0}});
  // A hero was clicked just before and waits for a place. Filling all places has to drop that
  // choice, or the next click on a slot would still use it.
  logic->EquipAllSlot();
  EXPECT_FALSE(logic->GetHeroDict()[zhaoyun]->isSelected);
  EXPECT_TRUE(logic->SelectedEnough());
  EXPECT_TRUE(logic->CheckHasLeader());
  // Only the leader remains after this, so picking two more makes three.
  logic->unEquipAllSlot(true);
  EXPECT_EQ(logic->GetRecordPick().Count(), 1);
  EXPECT_EQ(logic->GetRecordPick()[0], leader);
  logic->AutoPick(2);
  EXPECT_EQ(logic->SelectedHeroCount(), 3);
}

}  // namespace
