// A battle as the player sees it, fought by the offline game.
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/BattleResults.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "clientdll/raise/Battle.h"
#include "clientdll/raise/Competition.h"
#include "engine/assets/Assets.h"
#include "engine/base/Numbers.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Clip.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/stage/SkinnedRenderer.h"
#include "engine/stage/TextMesh.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenAlpha.h"
#include "engine/ui/UICamera.h"
#include "game/battle/flow/BattleSceneMgr.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/battle/flow/Staging.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/heroes/Weapon.h"
#include "game/battle/hud/CutIn.h"
#include "game/battle/hud/GreatSkill.h"
#include "game/battle/hud/Undoing.h"
#include "game/battle/tables/CutInMap.h"
#include "game/battle/tables/FingureMap.h"
#include "game/battle/tables/VNOperaInfoMap.h"
#include "game/config/PreserveSetting.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/guide/DialogMap.h"
#include "game/heroes/speech/HeroSpeakMap.h"
#include "game/login/LoginType.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/DamageShowInfos.h"
#include "game/native/model/GameClientUnit.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"
#include "tests/GameCore.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Plays battles in the running offline game and looks at them from outside. A test first sets up
// the account with console commands, since level, heroes and stage must stand before the battle
// begins, then starts it with Fight or FightInArena. From there it taps widgets by name and lets
// the game run with When, Until and Wait until something shows. Heroes are read from the
// BattleCharactorMgr singleton and rounds from the game core, both of which outlive a single
// battle. Some tests need no battle and check tables, clips or single widgets instead.
class BattleTest : public Play {
 protected:
  void Fight(int scene, int node) {
    Do(Str("requestScene ", scene));
    Do(Str("requestNode ", node));
    // Six heroes are known before they have run in, so a test that wants to touch something still
    // has to wait for Panel_SkillBtns.
    When([] { return BattleCharactorMgr::GetInstance()->GetHeroIDList().Count() >= 6; });
  }
  // With all that is told before it.
  void ReadUpTo(int round) {
    When(
        [&] {
          // A battle stands still while somebody speaks, so each look taps the speech away.
          if (Shown("PlotDialog/Collider")) Tap("PlotDialog/Collider");
          // The result ends the wait too, for a battle that is over before the wanted round would
          // not reach it any more.
          return core->round_count_ >= round || Shown("Btn_Continue");
        },
        300);
  }
  // A campaign battle, shown as one of the arena; its new rank never comes by itself.
  void FightInArena() {
    Do("vip 15");
    Do("requestScene 1");
    auto battle = New<FieldSysPara>();
    ExpectBattle(battle);
    VornCore::HandleGMCmd("requestNode 1");
    When([&] { return core->CurSubSys() == ESubSys::FIELD; });
    // Set on the very object that ExpectBattle was given, and not before the field is current: the
    // battle is begun as node 1 and goes on as one of the arena.
    battle->m_sceneType = ESceneType_Challege;
    // The skip button is the sign that the battle has taken on its new type.
    Until("Button_Skip");
  }
};

// Heroes run in, strike and fall; the result comes, and then the player is back where he came from.
TEST_F(BattleTest, IsFoughtToItsEnd) {
  Do("level 5");  // unlocks fighting by themselves
  Fight(1, 1);
  auto heroes = BattleCharactorMgr::GetInstance();
  EXPECT_EQ(heroes->GetMyTeamHeroIdList().Count(), 4);
  Until("Panel_SkillBtns");
  Tap("Button_AutoAttack");
  // States last a moment, so they are gathered over all looks with |=; one look at the end would
  // find neither.
  bool hasStruck = false, hasDied = false;
  When(
      [&] {
        for (auto [id, hero] : heroes->GetHeros()) {
          hasStruck |= hero->GetCurStateType() == EBattleHeroStateType::ATTACK;
          hasDied |= hero->GetCurStateType() == EBattleHeroStateType::DEAD;
        }
        return Shown("Btn_Continue");
      },
      200);
  EXPECT_TRUE(hasStruck);
  EXPECT_TRUE(hasDied);
  EXPECT_TRUE(Shown("StarFront0"));
  Wait(2);
  Picture("win");
  Tap("Btn_Data");
  Wait(0.5);
  Picture("statistics");
  Tap("Sprite_CloseBtn");
  Tap("Btn_Continue");
  When([&] { return core->CurSubSys() != ESubSys::FIELD; });
  // The manager lives on after the battle, so its list has to be emptied when the field is left.
  EXPECT_EQ(heroes->GetHeroIDList().Count(), 0);
}

// Who is slain doesn't stand up again until the attack has ended. Then he goes in clouds or dust, or flees.
TEST_F(BattleTest, TheSlainFallFromTheBlow) {
  Fight(1, 1);
  Until("Panel_SkillBtns");
  Do("autoFight 1");
  // GetSkillNow tells the animation by its number, so names have to be looked up before they can
  // be compared.
  int falls = HeroTables::AnimationId("Generic_Flung");
  Ref<BattleHero> slain;
  When(
      [&] {
        for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
          bool isStruck = hero->GetCurStateType() == EBattleHeroStateType::BE_ATTACKED;
          // Being struck is not enough: those who survive a blow are in the same state, but don't
          // play this fall.
          if (isStruck && hero->GetHeroEntity()->GetSkillNow() == falls) slain = hero;
        }
        return static_cast<bool>(slain);
      },
      60);
  auto now = [&] { return slain->GetHeroEntity()->GetSkillNow(); };
  // The next animation after the fall is the one that counts. Had he stood up in between, that
  // animation would be found here, and it is none of the five.
  When([&] { return now() != falls; });
  auto ways = {"Generic_Gone", "Generic_GoneInDust", "Generic_Flee", "Generic_GoneAsSoul",
               "Generic_GoneInLeaves"};
  EXPECT_TRUE(std::ranges::any_of(ways, [&](auto way) { return now() == HeroTables::AnimationId(way); }));
  // He must still be there when the way out begins, else nobody would see it; 1.2 later he must be
  // gone.
  EXPECT_TRUE(slain->GetGameObject()->IsActive()) << "they hide him first";
  Wait(1.2);
  EXPECT_FALSE(slain->GetGameObject()->IsActive());
}

// Figures are used again, so whatever a battle has switched off on one must be switched on before
// the next soldier gets it.
TEST_F(BattleTest, WhoFledWithoutHisWeaponHasItInTheNextBattle) {
  Fight(1, 1);
  Until("Panel_SkillBtns");
  auto heroes = BattleCharactorMgr::GetInstance();
  auto isSoldier = [](const auto& hero) { return hero->GetHeroEntity()->m_isSoldier; };
  auto soldier = heroes->GetHeros().Values().Find(isSoldier)->GetHeroEntity();
  // Fetched beforehand, since the weapon is looked at again after the soldier has given up his
  // figure.
  auto model = soldier->GetGameObject();
  auto weapon = HeldWeapon(*model)->First<Renderer>();
  DropWeapons(*model);
  EXPECT_FALSE(weapon->IsEnabled());
  soldier->DestroyInfoRecircleGO();
  EXPECT_TRUE(weapon->IsEnabled());
}

// From near, and slowly; the result comes soon after that, and time runs as before.
TEST_F(BattleTest, TheLastEnemyFallsBeforeOnesEyes) {
  Do("level 5");
  Fight(1, 1);
  Until("Panel_SkillBtns");
  Do("autoFight 1");
  auto camera = World::FindActive("BattleCamera");
  // Measured from the middle of the field while nothing is shown from near yet. With 12 here, the
  // camera has to come below a height of 4 later on.
  float afar = Distance(camera->Position(), {});
  // Battles here run at 1.2, so a scale below 1 can only be the slow last fall.
  When([] { return Clock::TimeScale() < 1; }, 200);
  Wait(0.4);
  Picture("last_fall");
  EXPECT_LT(camera->Position().y, afar / 3);
  // Checked in the middle of the slow fall: the result must not cover it, but has to follow within
  // 2.
  EXPECT_FALSE(Shown("NormalBattleWinPanel"));
  Until("NormalBattleWinPanel", 2);
  EXPECT_EQ(Clock::TimeScale(), 1);
  // Whoever is still listed once the result shows must be alive.
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) EXPECT_FALSE(hero->GetIsDead());
}

// Also whoever had to make way for the camera.
TEST_F(BattleTest, AllAreThereWhenAStoryFollowsTheLastFall) {
  Do("level 5");
  Fight(1, 1);
  Until("Panel_SkillBtns");
  Do("autoFight 1");
  When([] { return Clock::TimeScale() < 1; }, 200);
  // A step without words is enough to begin a story.
  auto step = New<SDialogData>();
  step->dialog_type_ = EDialogType_Text;
  step->contextStr_ = "";
  auto countHidden = [] {
    int hidden = 0;
    for (int id : BattleCharactorMgr::GetInstance()->GetMyTeamHeroIdList()) {
      auto hero = BattleCharactorMgr::GetInstance()->GetHero(id);
      // The camera switches off the renderer and leaves the object active, so the renderer is what
      // has to be asked.
      hidden += !hero->GetGameObject()->First<Renderer>()->IsEnabled();
    }
    return hidden;
  };
  // Somebody must really be hidden first, else the check at the end would hold without a story.
  When([&] { return countHidden() > 0; }, 1);
  ServerEvents::HandleDialog(step, 0, 0, BattleWords::Step);
  Wait(3);
  EXPECT_EQ(countHidden(), 0);
}

// His soldiers give up with him, and the battle is won.
TEST_F(BattleTest, ABossFallsBeforeOnesEyes) {
  for (const char* line :
       {"level 15", "stage 1 5", "hero 1105 level 15 star 5 rank 3", "requestScene 1", "requestNode 6"})
    Do(line);
  auto heroes = BattleCharactorMgr::GetInstance();
  // Tells whether an enemy of that sort still lives: the boss with true, his soldiers with false.
  // FindIndex gives a negative number when there is none.
  auto isThere = [&](bool isBoss) {
    return heroes->GetHeros().Values().FindIndex([=](auto& hero) {
      auto enemy = hero->GetHeroEntity();
      return enemy->m_teamIdx != TEAM_IDX::MY_TEAM && enemy->m_isBoss == isBoss && !isSlain(enemy->m_heroID);
    }) >= 0;
  };
  Until("Panel_SkillBtns", 60);
  Do("autoFight 1");
  When([&] { return isThere(true); }, 200);
  // Without soldiers standing beside him now, their giving up later would prove nothing.
  EXPECT_TRUE(isThere(false));
  When([] { return Clock::TimeScale() < 1; }, 200);
  // Both are slain by the time the slow fall begins, so the soldiers don't have to be beaten one
  // by one.
  EXPECT_FALSE(isThere(true) || isThere(false));
  EXPECT_FALSE(Shown("Button_Pause")) << "one sees nothing but him";
  EXPECT_TRUE(heroes->GetHeros().Values().FindIndex([](auto& hero) {
    auto enemy = hero->GetHeroEntity();
    // The soldiers count as slain already but are still to be seen.
    return enemy->m_teamIdx != TEAM_IDX::MY_TEAM && !enemy->m_isBoss && !enemy->IsHidden();
  }) >= 0)
      << "and who has lost him";
  Wait(2);
  // Time runs as in the battle again before the result comes.
  EXPECT_EQ(Clock::TimeScale(), 1.2f);
  Until("NormalBattleWinPanel", 10);
}

// All lords of an account share them.
TEST_F(BattleTest, SettingsWaitForWhoMayNotUseThemYet) {
  auto settings = PreserveSetting::GetInstance();
  // Stored as if another lord of the account had chosen them. This one is given no level here, and
  // fighting by themselves is unlocked at a higher one.
  settings->AutoFight = true;
  settings->FightSpeedIdx = 2;
  Fight(1, 1);
  Until("Panel_SkillBtns");
  // The stored speed has no effect yet: the battle runs at the usual 1.2.
  EXPECT_EQ(Clock::TimeScale(), 1.2f);
  for (const char* button : {"Button_BattleSpeed", "Button_AutoAttack"}) {
    Tap(button);
    // A tap on a locked button must not write to the shared settings either, or the other lords
    // would lose their choice.
    EXPECT_TRUE(settings->AutoFight);
    EXPECT_EQ(settings->FightSpeedIdx, 2);
  }
}

// The player picks whom the hero strikes.
TEST_F(BattleTest, TheChosenTargetIsStruck) {
  Fight(1, 1);
  Until("Panel_SkillBtns");
  auto heroes = BattleCharactorMgr::GetInstance();
  auto enemies = heroes->GetHeroIDList().FindAll(
      [&](int id) { return heroes->GetHero(id)->GetHeroEntity()->m_teamIdx == TEAM_IDX::OPPONENT_TEAM; });
  // The last enemy, so that a game which strikes the first one whatever is tapped would fail.
  auto target = heroes->GetHero(enemies.Last());
  // Touching one of one's own is answered with a hint, and the choice stays open.
  Tap(heroes->GetHero(heroes->GetMyTeamHeroIdList().First())->GetGameObject()->Name());  // no enemy
  EXPECT_EQ(Toasts().Last(), "矢印の付いた相手を選びましょう");
  Tap(target->GetGameObject()->Name());
  // The buttons go at once when a target is taken; other tests use this as the sign of a choice.
  EXPECT_FALSE(Shown("Panel_SkillBtns"));
  When([&] { return target->GetCurStateType() == EBattleHeroStateType::BE_ATTACKED; }, 3);
  Until("Angry", 3);
  EXPECT_EQ(Text("Angry"), "怒り+1");
  // To the background and back at once, while the label is rising.
  for (int background : {1, 0}) Raise::handleBackground(core->local_client_id_, background);
  EXPECT_FALSE(Shown("Angry"));  // it doesn't rise anew
}

TEST_F(BattleTest, AnArrowIsTouchedLikeWhomItMarks) {
  Fight(1, 1);
  Until("Panel_SkillBtns");
  int enemy = BattleCharactorMgr::GetInstance()->GetHeroIDList().Last();
  // The arrow belongs to the health bar, not to the hero's own object, so a touch on it has to be
  // passed on to him.
  auto arrow = World::FindActive(Str(enemy, "HP/Hidable/Arrow"));
  ASSERT_TRUE(arrow);
  // The bar is part of the UI, so the UI's camera gives the place on the screen, not that of the
  // battle.
  Vec2 there = UICamera::Main()->ToScreen(arrow->Position());
  // Raw touches at a place instead of a tap by name: whatever lies there has to find them.
  for (auto kind : {InputEvent::Kind::PointerDown, InputEvent::Kind::PointerUp})
    Input::Add({.kind = kind, .position = there});
  Wait(0.3);
  EXPECT_FALSE(Shown("Panel_SkillBtns"));
}

// A button takes the touch from the hero behind it.
TEST_F(BattleTest, ButtonsLieBeforeTheField) {
  Do("level 5");
  Fight(1, 1);
  Until("Panel_SkillBtns");
  auto heroes = BattleCharactorMgr::GetInstance();
  Vec3 enemy = heroes->GetHero(heroes->GetHeroIDList().Last())->GetHeroEntity()->GetPosition();
  // A little above his feet, so that the point lies on his body.
  Vec3 pixels = World::FindActive("BattleCamera")->Get<Camera>()->WorldToScreen(enemy + Vec3{0, 0.3f, 0});
  auto button = World::FindActive("Button_BattleSpeed");
  // The way goes from the battle's world to pixels and from there into the world of the UI, which
  // has a camera of its own. Now the button covers the enemy exactly.
  button->SetPosition(UICamera::Main()->ToWorld(pixels.XY()));
  Wait(0.1);
  Picture("button_before_hero");
  Tap("Button_BattleSpeed");
  Wait(0.2);
  // Had the touch gone through to the enemy, he would have been chosen and the buttons would be
  // gone.
  EXPECT_TRUE(Shown("Panel_SkillBtns"));
}

// The game core knows the outcome before the last blow has been shown. Retreating in between must
// count as the victory it is.
TEST_F(BattleTest, WhoRetreatsAfterTheLastBlowHasWon) {
  Do("level 5");
  Fight(1, 1);
  Until("Panel_SkillBtns");
  auto heroes = BattleCharactorMgr::GetInstance();
  auto enemies = heroes->GetHeroIDList().FindAll(
      [&](int id) { return heroes->GetHero(id)->GetHeroEntity()->m_teamIdx == TEAM_IDX::OPPONENT_TEAM; });
  Tap("Button_AutoAttack");
  auto stands = [](int enemy) {
    // Starts at 0, so an enemy for whom no health is written counts as fallen.
    double health = 0;
    getUnitProp(enemy, "hp_", health);
    return health > 0;
  };
  // Asks the health in the game core, which runs ahead of what is seen, and so catches the moment
  // between the outcome and its result.
  When([&] { return enemies.FindIndex(stands) < 0; }, 200);
  Tap("Button_Pause");
  Tap("QuitBtn");
  Tap("TextDialogOfPublic/Btn_Right");
  Until("Btn_Continue", 20);
  EXPECT_TRUE(Shown("StarFront0"));
}

// While it is paused nothing goes on; who retreats has lost.
TEST_F(BattleTest, PausesAndRetreats) {
  Fight(1, 1);
  Until("Panel_SkillBtns");
  Tap("Button_Pause");
  EXPECT_EQ(Clock::TimeScale(), 0);
  Picture("pause");
  Tap("ContinueBtn");
  // Back to the speed of the battle, 1.2, not to a plain 1.
  EXPECT_GT(Clock::TimeScale(), 1);
  Tap("Button_Pause");
  Tap("QuitBtn");
  Tap("TextDialogOfPublic/Btn_Right");
  // No result is tapped away here, unlike after a victory: a retreat leads straight out of the
  // field.
  When([&] { return core->CurSubSys() != ESubSys::FIELD; });
}

// Who casts a great skill is seen as he is drawn, and is behind those whom he strikes until the blow has
// ended.
TEST_F(BattleTest, GreatSkillsShowWhoCastsThem) {
  Do("level 30");
  Do("stage 1 3");
  Do("hero 1101 level 10 star 3 rank 12");
  Do("equipCard 0 1101 3");
  Fight(1, 4);
  Until("Panel_SkillBtns");
  auto camera = World::FindActive("BattleCamera")->Get<Camera>();
  // Gives enough rage for a great skill, so that it comes early in the fight.
  Do("rage 10");
  Do("autoFight 1");
  Until("GreatSkill/Caster", 20);
  Wait(0.25);
  Picture("great_skill");
  EXPECT_TRUE(World::FindActive("Hero")->Get<TextureWidget>()->GetMainTexture());
  // The backdrop belongs to the blow, not to the drawing before it: it is missing here, there when
  // the blow lands, and gone again at the end.
  EXPECT_FALSE(camera->backdrop);
  Until("FX_Great_SevenTimes", 5);
  Wait(0.2);
  Picture("great_blow_begins");
  Wait(0.5);
  Picture("great_blow_lands");
  EXPECT_TRUE(camera->backdrop);
  Until("Label_Sum");
  int sum = 0;
  for (const auto& number : World::FindActive("HeroSliders")->All<UISpriteLabel>()) {
    // Labels that are not in use stay below the sliders, so only visible ones are added up: 120
    // and 80 would have to show 200.
    if (number->Owner()->IsActiveInHierarchy()) sum += *ParseInt32(number->GetText());
  }
  Expect("Label_Sum", ToText(sum));
  Wait(3);
  EXPECT_FALSE(Shown("Label_Sum"));
  EXPECT_FALSE(camera->backdrop);
  // Whatever the staging did to the camera must be undone, or the rest of the battle would stay
  // dark.
  EXPECT_EQ(camera->dusk, 0);
}

// Compares tables that have to agree: the staging named by the cut-in with the one found for the
// model, the ending with those that can be undone, and the holder of a flight with the clip that
// moves it.
TEST_F(BattleTest, GreatSkillsHaveAStaging) {
  int drawn = 0;
  auto clip = Assets::Load<Clip>("BattleParticle/Drawn");
  auto takesAlong = [&](const char* part) {
    constexpr float step = 0.05f;
    for (float time = 0; time < 1; time += step)
      if (!(clip->PoseOf(part, time).place == Vec3())) return true;
    return false;
  };
  // Inside these tests plain Text is the function that reads a label; the colons reach the type.
  for (const ::Text& model : VNLocalDataManager::GetLocalDataMap<FingureMap>()->m_finfureMapDataDic.Keys()) {
    if (!GreatSkill::IsThereOf(model)) continue;
    ++drawn;
    EXPECT_TRUE(CutInMap::Of(model).staging == Staging::Of(model).name) << model.View();
    EXPECT_TRUE(Undoing::IsThere(CutInMap::Of(model).ending)) << model.View();
    const char* holder = Staging::Of(model).flight.holder;
    // Without a flight there is no holder, and nothing to check.
    EXPECT_TRUE(!holder || takesAlong(holder)) << model.View();
  }
  // Models without a drawing are passed over, so the loop alone would also hold if none were
  // found.
  EXPECT_GT(drawn, 40);
}

// Steel, wood and faces stay as they are drawn, however he moves: nothing of him is stretched.
TEST_F(BattleTest, DrawnHeroesAreNotBent) {
  // The drawing is looked at on a grid of 20 units, 100 times within one second.
  constexpr float most = 1.05f, step = 20, frame = 0.01f;
  auto screen = PubMethod::OnScreen("FieldSys/GreatSkill");
  auto hero = screen->FindComponent<CutIn>("Hero");
  Rect at = hero->GetLocalRect();
  for (const ::Text& model : VNLocalDataManager::GetLocalDataMap<FingureMap>()->m_finfureMapDataDic.Keys()) {
    if (!GreatSkill::IsThereOf(model)) continue;
    hero->Show(nullptr, CutInMap::Of(model), {});
    float worst = 0;
    for (float time = 0; time < 1; time += frame) {
      for (float x = at.x; x < at.Right(); x += step) {
        for (float y = at.y; y < at.Top(); y += step) {
          Vec2 from = hero->Move({x, y}, time);
          // Where the next points to the right and above end up. These two steps show how the
          // drawing is turned and stretched around this point.
          Vec2 side = hero->Move({x + step, y}, time) - from, up = hero->Move({x, y + step}, time) - from;
          // How much longer than wide a circle there has become, from its middle.
          float area = side.x * up.y - side.y * up.x;
          // If 20 by 20 becomes 22 by 20, area is 440 and half is (484 + 400) / 2 = 442. The root
          // of 442² - 440² is 42, so longest is 484, the square of 22. The root of 484 / 440 is
          // about 1.049, just under the limit. Growing or turning as a whole gives 1.
          float half = (side.x * side.x + side.y * side.y + up.x * up.x + up.y * up.y) / 2;
          // For a plain turn both squares are equal, and rounding may bring the difference below
          // zero; the root of that would not be a number.
          float longest = half + std::sqrt(std::max(0.f, half * half - area * area));
          worst = std::max(worst, std::sqrt(longest / area));
        }
      }
    }
    EXPECT_LT(worst, most) << model.View();
  }
  Destroy(screen);
}

// Numbers keep off a giant's eyes, which are at their place once he has struck, to whatever side he looks.
TEST_F(BattleTest, GiantsComeToRestWhereTheyArePinned) {
  constexpr Vec2 at = {-200, 90};
  constexpr float calm = 3, near = 3;
  auto screen = PubMethod::OnScreen("FieldSys/GreatSkill");
  auto giant = screen->FindComponent<CutIn>("Striker");
  auto drawing = New<::Picture>(1280, 720);
  for (Pixel& pixel : drawing->Change()) pixel = Pixel(255, 255, 255);
  giant->Show(drawing, {}, {});
  // A mirrored giant must come to rest at the same place, not at its reflection.
  for (bool isMirrored : {false, true}) {
    DrawList list;
    giant->DrawPinned(list, {{}, at, 1.5f, isMirrored}, calm);
    // The middle of the 1280 by 720 drawing is one of the corners it is drawn with, so its place
    // on the screen can be read from the list.
    auto middle = std::ranges::find(list.GetCorners(), Vec2{640, 360}, &Vertex::pixel);
    // Stops the test here, since the corner is read in the next lines.
    ASSERT_TRUE(middle != list.GetCorners().end());
    EXPECT_NEAR(middle->at.x, at.x, near);
    EXPECT_NEAR(middle->at.y, at.y, near);
  }
  Destroy(screen);
}

// While the picture is held, what he strikes with lies ahead of him, as high as the other's chest, and
// nothing of himself hides it or his own chest: the viewer is at the right of one's own, at the left of their
// enemies.
TEST_F(BattleTest, OneSeesWithWhatSomebodyStrikes) {
  constexpr float lands = 0.42f, isHeld = 0.5f, ahead = 0.3f, low = 0.55f, high = 1.6f, still = 0.3f,
                  away = 0.2f;
  auto clip = Assets::Load<Clip>("BattleAnimationClips/Skill_Slash");
  for (auto [model, row] : VNLocalDataManager::GetLocalDataMap<FingureMap>()->m_finfureMapDataDic) {
    auto card = getCardData(static_cast<int>(row->HeroId));
    // Rows without a card are no heroes who strike.
    if (!card || card->attack_type_ > ECardAttackType_BanRou) continue;  // most others strike from afar
    for (float viewer : {1.f, -1.f}) {
      SCOPED_TRACE(Str(model, viewer > 0 ? ", one's own" : ", an enemy").String());
      auto hero = Instantiate(Assets::Load<GameObject>(row->RealPrefabName));
      // Made before the clip is shown: this child is the one difference between the two figures,
      // so the turn to the right or to the left depends on it.
      if (viewer > 0) GameObject::Create("IsOwn", hero);
      ClipOnObject strike(clip, hero);
      strike.Show(lands);
      Vec3 first = WeaponHead(*hero);
      strike.Show(isHeld);
      Vec3 head = WeaponHead(*hero), chest = hero->Find("Bip01 Spine1")->Position();
      EXPECT_GT(head.z, chest.z + ahead);
      EXPECT_GT(head.y, low);
      EXPECT_LT(head.y, high);
      // Between the blow and the held picture the weapon may hardly move, or it would not look
      // held.
      EXPECT_LT(Distance(first, head), still);
      // The sign of the viewer turns the check around for enemies. With -0.1 one's own still
      // passes, as -0.1 > -0.2; an enemy with 0.3 gives -0.3 and fails.
      EXPECT_GT(hero->Find("Bip01 Spine1")->Forward().x * viewer, -away);
      Destroy(hero);
    }
  }
}

// Then whoever is struck is in the picture, and nothing of the place. What tells of the boss lies
// over nobody who is seen from near.
TEST_F(BattleTest, GreatSkillsShowWhomTheyStrike) {
  Do("level 30");
  Do("stage 1 2");
  Do("hero 1001 level 10 star 3 rank 12");
  Do("equipCard 0 1001 3");
  Fight(1, 3);
  Until("Panel_SkillBtns");
  Do("rage 10");
  Do("autoFight 1");
  // Fetched while it shows; later it is faded out but stays active, so its alpha is what tells
  // whether it is seen.
  auto boss = World::FindActive("BattleBossInfoPanel");
  Until("GreatSkill/Caster", 20);
  Wait(0.3);
  EXPECT_EQ(TweenAlpha::AlphaOf(*boss), 0);
  Gone("GreatSkill/Caster");
  Wait(0.5);
  // It has to stay away between the drawing and the blow too, not come back for a moment.
  EXPECT_EQ(TweenAlpha::AlphaOf(*boss), 0);
  Picture("great_blow");
  auto camera = World::FindActive("BattleCamera")->Get<Camera>();
  EXPECT_TRUE(camera->backdrop);
  int seen = 0;
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
    auto entity = hero->GetHeroEntity();
    Vec3 place = camera->WorldToViewport(entity->GetEffectAttachPos(EffectAttachPoint::FX_Hit));
    // One's own and enemies who are not drawn need not be in the picture.
    if (entity->m_teamIdx == TEAM_IDX::MY_TEAM ||
        !entity->GetGameObject()->First<SkinnedRenderer>()->IsRunning())
      continue;
    ++seen;
    // In the viewport the picture reaches from 0 to 1 both ways, whatever the size of the screen.
    EXPECT_TRUE(place.x > 0 && place.x < 1 && place.y > 0 && place.y < 1) << id;
  }
  // If everybody had been passed over, the loop would have checked nothing.
  EXPECT_GT(seen, 0);
  Wait(2);
  EXPECT_EQ(TweenAlpha::AlphaOf(*boss), 1);
}

// Wherever they are taken at the end of their scene.
TEST_F(BattleTest, WhomAGreatSkillHelpsIsInThePicture) {
  constexpr int helper = 5;  // in the battle
  Do("level 30");
  Do("stage 1 2");
  for (auto [hero, skill] :
       std::map<int, int>{{1005, 405}, {1008, 100802}, {1205, 425}, {1207, 120702}, {1301, 431}}) {
    Do(Str("hero ", hero, " level 10 rank 12"));
    Do(Str("equipCard 0 ", hero, " 3"));
    Fight(1, 3);
    Until("Panel_SkillBtns");
    Do("rage 10");
    // Named directly, so the helping skill is cast and not whichever the hero would choose by
    // himself.
    skillAttack(helper, skill, helper, 0, 0);
    Do("autoFight 1");
    auto camera = World::FindActive("BattleCamera")->Get<Camera>();
    // The backdrop comes with the scene after the drawing, so the time until the picture is
    // counted from there.
    When([&] { return static_cast<bool>(camera->backdrop); });
    Wait(1.1);
    int seen = 0;
    for (auto [id, unit] : BattleCharactorMgr::GetInstance()->GetHeros()) {
      auto entity = unit->GetHeroEntity();
      if (!entity->IsStaged()) continue;
      ++seen;
      // The head instead of the point where blows land: whoever is cut off at the neck is not in
      // the picture.
      Vec3 head = camera->WorldToViewport(entity->GetEffectAttachPos(EffectAttachPoint::FX_Head));
      EXPECT_TRUE(head.x > 0 && head.x < 1 && head.y > 0 && head.y < 1) << hero << ", " << id;
    }
    // All five helped must be staged; one who is left out would otherwise go unnoticed.
    EXPECT_EQ(seen, 5) << hero;
    Picture(Str("helped_by_", hero));
    Do("closeField");
    // The next hero needs a new battle, which can't begin before this one is left.
    When([&] { return core->CurSubSys() != ESubSys::FIELD; });
  }
}

// While heroes run in, in the midst of a blow, between two waves: it always leads back.
TEST_F(BattleTest, CanBeLeftAtAnyMoment) {
  Do("level 5");
  Do("hero 1106 level 40 star 9");
  Do("stage 1 5");
  // Each time is waited twice, before and after fighting by themselves is turned on: 4.2 leaves
  // after 8.4, in the middle of the fight. Up to 4 nobody fights, so the early ones leave while
  // heroes run in or wait.
  for (double seconds : {0., 0.2, 1., 2.1, 4.2, 5., 6.3, 7.1, 8.7, 11., 14.2, 17., 21.}) {
    Fight(1, 6);
    Wait(seconds);
    if (seconds > 4) Do("autoFight 1");
    Wait(seconds);
    // After the long times the battle may have ended and left the field already.
    if (core->CurSubSys() == ESubSys::FIELD) Do("closeField");
    When([&] { return core->CurSubSys() != ESubSys::FIELD; });
    EXPECT_EQ(BattleCharactorMgr::GetInstance()->GetHeroIDList().Count(), 0) << seconds;
  }
}

// The same card stands on both sides, so a level kept by card instead of by unit would give one
// side that of the other.
TEST_F(BattleTest, AnEnemyOfTheSameNameKeepsItsLevel) {
  Do("level 2");
  Do("hero 1301 level 9");
  Do("stage 1 2");
  Fight(1, 3);
  for (auto [id, unit] : core->damage_show_infos_->client_units_damages_) {
    if (unit->card_data_->card_sid_ != 1301) continue;
    // Corps 0 is the player's, with the 9 set above; the enemy keeps the 2 of his stage.
    EXPECT_EQ(unit->card_level_, unit->corps_id_ == 0 ? 9 : 2);
  }
}

// Who is thrown out just then finds nothing of the battle in the login.
TEST_F(BattleTest, CanBeLostWhileItLoads) {
  // Not through Fight, which would wait until the heroes are there: the login has to come while
  // they still load.
  Do("requestScene 1");
  Do("requestNode 1");
  PubMethod::ToLoginCall(LoginType::ReLogin);
  // Time for whatever was still loading to arrive late and show itself.
  Wait(3);
  EXPECT_EQ(core->CurSubSys(), ESubSys::LOGIN);
  EXPECT_FALSE(World::FindActive("BattleCamera"));
  EXPECT_FALSE(World::FindActive("BattleMainPanel"));
}

// Whatever a battle makes goes with it; only what is kept for the next one stays.
TEST_F(BattleTest, GivesBackWhatItTook) {
  LeavesNothing("Battle", [&] {
    Fight(1, 1);
    Do("autoFight 1");
    // Long enough that blows and effects are under way when the battle is left.
    Wait(9);
    Do("closeField");
    When([&] { return core->CurSubSys() != ESubSys::FIELD; });
    Wait(1);
  });
}

// Whatever was still to be told or touched in the last battle is gone with it.
TEST_F(BattleTest, AStoryBeginsAnewAfterARetreat) {
  Do("level 20");
  for (int hero : {1106, 1204, 1206}) Do(Str("hero ", hero, " level 30 star 9 rank 9"));
  Do("stage 1 5");
  Do("lessons on");
  // The first battle leaves things behind, the second shows whether they are gone.
  for (int time = 0; time < 2; ++time) {
    Fight(1, 6);
    // A count left from the last battle would also let ReadUpTo return at once, with the story
    // unread.
    EXPECT_EQ(core->round_count_, 0);
    ReadUpTo(1);
    Do("autoFight 1");
    // Left while the boss makes his entrance, with more still to be told.
    Until("BossEntrance", 200);
    Do("closeField");
    When([&] { return core->CurSubSys() != ESubSys::FIELD; });
  }
}

TEST_F(BattleTest, TheElementsAreExplainedAsLongAsThePlayerWants) {
  Do("level 20");
  Do("stage 2 2");
  Do("lessons on");
  // Taps the story away but leaves the explanation itself alone, so that each of the two battles
  // can close it in its own way.
  auto fightUntilExplained = [this] {
    Fight(2, 3);
    When([&] {
      if (Shown("PlotDialog/Collider")) Tap("PlotDialog/Collider");
      return Shown("RestraintDialog");
    });
  };
  fightUntilExplained();
  Tap("RestraintDialog/Sprite_Bg");
  // First way: the player closes it, and the battle has to go on to his turn.
  Gone("RestraintDialog", 3);
  Until("Panel_SkillBtns");
  Do("closeField");
  When([&] { return core->CurSubSys() != ESubSys::FIELD; });

  fightUntilExplained();
  Do("autoFight 1");
  Do("dialogResponse 0 0");  // so long that the battle goes on by itself
  Until("Btn_Continue", 300);
  // Second way: nobody touched it, so it must have closed by itself when the battle went on.
  EXPECT_FALSE(Shown("RestraintDialog"));
}

// Nobody stands where the speech is to come from, and nobody looks there.
TEST_F(BattleTest, GoesOnWhenNobodyCanSpeak) {
  constexpr Vec3 besideSpeakers = {-8, 4.5f, 2.5f};
  Do("level 30");
  for (int hero : {1106, 1204}) Do(Str("hero ", hero, " level 30 star 5 rank 9"));
  Do("stage 3 5");
  // Empties a place in the formation, so that the speech finds nobody there.
  Do("unequipCard 0 1");
  Do("lessons on");
  Fight(3, 6);
  ReadUpTo(1);
  Do("autoFight 1");
  bool hasLookedThere = false;
  When(
      [&] {
        // Looked at again and again, since the camera would stay there for a moment only; the
        // place has to match exactly.
        hasLookedThere |= Camera::Main()->Owner()->Position() == besideSpeakers;
        // Reaching the fourth round shows that the battle did not wait for a speaker.
        return core->round_count_ >= 4;
      },
      300);
  EXPECT_FALSE(hasLookedThere);
}

// The boss comes last, with a warning. Its health is at the top; a touch there tells its skills.
TEST_F(BattleTest, ABossHasAFrameOfItsOwn) {
  Do("level 20");
  Do("stage 1 5");
  Do("hero 1101 level 12 star 3");
  Do("hero 1001 level 12 star 3");
  Do("equipCard 0 1101 13");
  Do("equipCard 0 1001 3");
  Fight(1, 6);
  Until("Panel_SkillBtns");
  Do("autoFight 1");
  // The waves before the boss have to be beaten first, hence the long wait.
  Until("BossEntrance", 120);
  Gone("BossEntrance");
  Picture("boss_battle");
  Expect("NameLabel", "張角");
  Tap("BossSkill");
  Wait(0.2);
  Picture("boss_skills");
  EXPECT_TRUE(Shown("Label_SkillName"));
}

// Bosses who come later bring signs of their own.
TEST_F(BattleTest, BannersKeepTheirSizeWhoeverComes) {
  // Only the banners are tried, so the manager gets a bare field and nothing for the rest.
  auto field = GameObject::Create("field"), banner = PubMethod::GetInstanceGObyPath("Scenery/Banner", field);
  banner->SetName("Banner_L");
  auto scene = New<BattleSceneMgr>(field, nullptr, nullptr, nullptr, nullptr);
  auto sign = banner->FindComponent<TextMesh>("Sign");
  // Read before any name is set, since the sizes are compared with this one.
  float usual = sign->size;
  for (const char* surname : {"諸葛", "司馬", "夏侯"}) {
    scene->SetBanners(surname);
    // Two characters get 0.8 of the usual size each time. If each name shrank the last size
    // instead, the second would stand at 0.64 and the third at 0.512.
    EXPECT_FLOAT_EQ(sign->size, usual * 0.8f) << surname;
  }
  scene->SetBanners("曹");
  // One character gets the full size back, also after longer names.
  EXPECT_FLOAT_EQ(sign->size, usual);
  scene->UnInitiate();
}

// One's own heroes have none, though they lead the enemies elsewhere.
TEST_F(BattleTest, OnlyWhoLeadsTheEnemiesIsABoss) {
  constexpr int zhangjiao = 1403;
  Do(Str("hero ", zhangjiao, " level 5 star 3"));
  Do(Str("equipCard 0 ", zhangjiao, " 13"));
  Do("level 5");
  Do("stage 1 2");
  Fight(1, 3);
  int bosses = 0;
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
    auto entity = hero->GetHeroEntity();
    bosses += entity->m_isBoss;
    EXPECT_FALSE(entity->m_isBoss && entity->m_teamIdx == TEAM_IDX::MY_TEAM);
  }
  // Exactly the one who leads the enemies, not none: a battle without any boss would pass the
  // check in the loop.
  EXPECT_EQ(bosses, 1);
  Until("Panel_SkillBtns");
  // The frame names him and not the player's own hero, who is a boss elsewhere.
  Expect("NameLabel", "盧植");
}

// The client tells a boss by his model: without a row of his own he would look like a soldier.
TEST_F(BattleTest, EveryBossOfAStageHasAModelOfHisOwn) {
  auto models = VNLocalDataManager::GetLocalDataMap<FingureMap>()->m_finfureMapDataDic;
  int bosses = 0;
  for (const ::Text& line : Files::ReadLines(Paths::Packaged() + "/sharedata/stages.txt")) {
    // Lines that don't begin with a number become 0, which is no stage, and are passed over.
    auto stage = getFieldData(ParseInt32(line.Split("|")[0].Trim()).value_or(0));
    if (!stage) continue;
    // The list of enemies has no count; it ends at the first null.
    for (auto enemy : CopyUntilNull<SFightFieldArmysData>(stage->armys_hint_)) {
      if (!enemy->boss_flag_) continue;
      auto model = models.Find(Str("Boss_", getCardData(enemy->army_id_)->cardRes_));
      EXPECT_TRUE(model && model->IsBoss) << stage->fieldName_.String();
      ++bosses;
    }
  }
  // Shows that the stages were really read: an empty file would pass the loop without a check.
  EXPECT_GT(bosses, 100);
}

// The battle would wait for what never comes.
TEST_F(BattleTest, EveryStepOfAStoryCanBeTold) {
  auto dialogues = VNLocalDataManager::GetLocalDataMap<DialogMap>();
  auto operas = VNLocalDataManager::GetLocalDataMap<VNOperaInfoMap>();
  auto speeches = VNLocalDataManager::GetLocalDataMap<HeroSpeakMap>();
  auto exists = [](const char* folder, const ::Text& path) {
    return !Assets::File(folder, path, ".xml").IsEmpty();
  };
  // An opera needs both its row, which gives its length and sound, and its object.
  auto isOpera = [&](const ::Text& name) {
    return operas->m_prefabOperaInfo.Contains(name) && exists("objects", Str("OperaPrefab/", name));
  };
  int told = 0;
  for (const ::Text& line : Files::ReadLines(Paths::Packaged() + "/sharedata/stories.txt")) {
    List<::Text> cells = line.Split("|");
    // Headings and other lines that are no steps have fewer than six cells or no number in front.
    if (cells.Count() < 6 || !ParseInt32(cells[0].Trim())) continue;
    ::Text kind = cells[3].Trim(), what = cells[4].Trim(), then = cells[5].Trim();
    // The fourth cell decides how the fifth is looked up. OperaAndWords needs the sixth as well:
    // the opera first, then the words. Kinds that are not listed name nothing that could be
    // missing.
    bool isThere = kind == "Words"                         ? static_cast<bool>(dialogues->GetDialog(what))
                   : kind == "Opera"                       ? isOpera(what)
                   : kind == "OperaAndWords"               ? isOpera(what) && dialogues->GetDialog(then)
                   : kind == "Speech" || kind == "Remarks" ? speeches->GetHeroSpeakData(what).Count() > 0
                   : kind == "Scene"                       ? exists("clips", Str("Scenes/", what))
                   : kind == "Object"                      ? exists("objects", what)
                                                           : true;
    EXPECT_TRUE(isThere) << line.String();
    ++told;
  }
  EXPECT_GT(told, 50);
}

// Who fell stands there as a ghost until a healer brings it back.
TEST_F(BattleTest, TheFallenRiseAgain) {
  Do("level 60");
  Do("hero 1106 level 30 star 5 rank 9");  // she heals; the others are weak
  Do("stage 2 6");
  Do("stage 202 5");
  // A stage with battles long enough for somebody to fall and be healed.
  Fight(202, 6);
  Until("Panel_SkillBtns");
  Do("autoFight 1");
  auto heroes = BattleCharactorMgr::GetInstance();
  auto fallen = List<int>::New();
  Ref<BattleHero> risen;
  When(
      [&] {
        for (auto [id, hero] : heroes->GetHeros()) {
          if (hero->GetCurStateType() == EBattleHeroStateType::DEAD) fallen.Add(id);
          // Whoever has fallen stays in the list, so being alive later on is what tells that he
          // has risen; those who never fell don't count.
          if (fallen.Contains(id) && !hero->GetIsDead()) risen = hero;
        }
        return static_cast<bool>(risen);
      },
      200);
  EXPECT_TRUE(risen->GetGameObject()->IsActive());
  // The bar has to come back too, not just the figure.
  Until(Str(risen->GetHeroEntity()->m_heroID, "HP/Hidable").View(), 3);
  auto bar = World::FindActive(Str(risen->GetHeroEntity()->m_heroID, "HP"));
  EXPECT_GT(bar->FindComponent<Slider>("SliderHPGreen")->GetValue(), 0);
  // Both are asked, since the bar could show health that the hero himself doesn't have, or the
  // other way round.
  EXPECT_GT(risen->GetHeroEntity()->GetHeroProperty()->Get(BattleHeroPropertyType::hp_), 0);
}

// Else he would fade away while he is answered.
TEST_F(BattleTest, WhoWasBeatenAndSpeaksHasGotUp) {
  Do("level 20");
  for (int hero : {1106, 1204}) Do(Str("hero ", hero, " level 20 star 5 rank 5"));
  Do("stage 1 2");
  Do("lessons on");
  Fight(1, 3);
  // Reads the opening story, so that the next speech is the one after the fight.
  ReadUpTo(1);
  Do("autoFight 1");
  Until("PlotDialog/Collider", 200);
  // The speech is left untouched, so it stays open while he either gets up or fades away.
  Wait(9);
  auto enemies = BattleCharactorMgr::GetInstance()->GetHeros().Values();
  // Searches everybody, since he may be listed at any place.
  auto speaker = enemies.Find([](auto& enemy) { return enemy->GetHeroEntity()->m_prefabName == "Luzhi"; });
  ASSERT_TRUE(speaker);
  EXPECT_EQ(speaker->GetCurStateType(), EBattleHeroStateType::IDLE);
}

// In the film that follows on a victory, and while its result shows.
TEST_F(BattleTest, WhoHasWonCheersUntilOneGoesOn) {
  Fight(1, 1);
  Until("Panel_SkillBtns");
  auto heroes = BattleCharactorMgr::GetInstance();
  auto figure = heroes->GetHeros()[heroes->GetMyTeamHeroIdList()[0]]->GetGameObject()->Get<Animator>();
  EXPECT_EQ(figure->GetState(0).name, "Stance");
  // The film alone is enough to make them cheer; the battle doesn't have to be won for it here.
  auto film = PubMethod::GetInstanceGObyPath("OperaPrefab/Hulao_Won", nullptr);
  Wait(1);
  EXPECT_EQ(figure->GetState(0).name, "Win");
  Wait(9);
  // After the first cheer they go on in a state that lasts, instead of falling back into their
  // stance.
  EXPECT_EQ(figure->GetState(0).name, "Triumph");
  film->Destroy();
}

// In the arena heroes fight by themselves, whatever the player touches, and nobody has to watch: the battle
// is fought to its end in a moment.
TEST_F(BattleTest, ArenaBattlesCanBeSkipped) {
  // Remembered before the battle, as it may be either way.
  bool isAuto = PreserveSetting::GetInstance()->AutoFight;
  FightInArena();
  Tap("Button_AutoAttack");
  EXPECT_EQ(core->GetUICameraGO()->Find("Sprite_AutoIcon")->Get<Sprite>()->GetSpriteName(), "button1_1");
  EXPECT_EQ(PreserveSetting::GetInstance()->AutoFight, isAuto) << "the next battle is the player's";
  // Unscaled, since skipping changes the speed of the game's own clock.
  double begin = Clock::UnscaledTime();
  Tap("Button_Skip");
  When([] { return Clock::TimeScale() == 1; });  // it is over
  // The rank has to be sent by hand, after the battle is over, as a server would send it.
  Raise::handleChallegeHistoryRank(core->local_client_id_, 0, 12, 80, 75, 80, 0);
  Until("Btn_Continue");
  EXPECT_LT(Clock::UnscaledTime() - begin, 5);
  EXPECT_EQ(Clock::TimeScale(), 1);
  Picture("skipped");
  Wait(8);  // the fanfare is over
  auto sounds = core->GetAudioMgr();
  // The music is turned down for the fanfare and must be back at its full volume afterwards.
  EXPECT_GE(sounds->GetAudioCurVloume(sounds->CurMusic()), sounds->GetAudioVloume(sounds->CurMusic()));
  Tap("Btn_Continue");
  When([&] { return core->CurSubSys() != ESubSys::FIELD; });
}

// The result must not wait for the rank without end: no message is sent here, and the button still
// has to come.
TEST_F(BattleTest, AnArenaBattleCanBeLeftWithoutTheNewRank) {
  FightInArena();
  Tap("Button_Skip");
  When([] { return Clock::TimeScale() == 1; });
  Until("Btn_Continue", 20);
}

// In the row of turns a head that moves comes to rest where it then stays, and others make room; the first
// one waits until it is there.
TEST_F(BattleTest, HeadsGlideToTheirNewPlaces) {
  Fight(1, 1);
  Until("Panel_SkillBtns");
  // Each numbered slot holds a box that moves; its place across the screen is what counts. Slot 0
  // is the next to act, so slot 2 is the third who waits.
  auto placeOf = [](int head) {
    ::Text slot = Str("SpeedHeadBox", head);
    return World::FindActive(slot.View())->Find("SpeedHeadBox")->Position().x;
  };
  std::vector<Ref<SGameUnit>> order;
  for (auto unit : core->round_units_) {
    // New units with just their ids, so that changing the order here doesn't touch the list of the
    // core.
    order.push_back(New<SGameUnit>());
    order.back()->unit_id_ = unit->unit_id_;
    order.back()->card_sid_ = unit->card_data_->card_sid_;
  }
  float next = placeOf(0);
  // The unit on turn stays in front: 0 1 2 3 4 becomes 0 3 1 2 4.
  std::rotate(order.begin() + 1, order.begin() + 3, order.begin() + 4);  // the third to wait is now the next
  Raise::handleRefreshRoundUnit(core->local_client_id_, order[1]->unit_id_, 1, static_cast<int>(order.size()),
                                order);
  float furthest = placeOf(2), back = next;
  // 60 times 0.02 makes 1.2, and each step is looked at, so that even a short jump is caught.
  for (int i = 0; i < 60; ++i) {
    Wait(0.02);
    if (i == 9) Picture("order_changes");
    furthest = std::max(furthest, placeOf(2));
    back = std::min(back, placeOf(0));
  }
  // The head glides as far as the next place, give or take 10, and not beyond it.
  EXPECT_NEAR(furthest, next, 10);
  // Began at this place and takes the smallest value, so being equal means that the first head did
  // not slip back at any look.
  EXPECT_EQ(back, next);
  EXPECT_EQ(placeOf(0), next);
}

}  // namespace
