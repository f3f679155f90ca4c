// What lies over a battle and follows it: warnings, counters, a boss's health, and where to grow.
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Widget.h"
#include "game/battle/heroes/BattleHero.h"
#include "game/battle/hud/BattleBuffPanel.h"
#include "game/battle/hud/BattleMainPanel.h"
#include "game/battle/hud/BattleSettingUIMgr.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/battle/hud/BossHpUI.h"
#include "game/battle/hud/FieldHitEffectUIBox.h"
#include "game/battle/hud/FieldWarnningDataMap.h"
#include "game/battle/hud/FieldWarnningDialogMgr.h"
#include "game/battle/hud/LeftBoxUIData.h"
#include "game/battle/hud/TakesRoom.h"
#include "game/battle/results/RankNoUpDialog.h"
#include "game/battle/results/UpgradeSelfDialog.h"
#include "game/config/VNLocalDataManager.h"
#include "game/heroes/speech/HeroSpeakDialog.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"
#include "tests/GameCore.h"
#include "tests/OnScreen.h"

using namespace GameClient;

namespace {

// A battle that only notes what the player does.
struct Noted : Shared, IBattleUICallBack {
  // The notes are handed over and emptied in one step, so an expectation sees just the calls made
  // since the last Take.
  std::string Take() { return std::exchange(m_calls, ""); }
  // Each call is followed by a comma and a space, the last one too: that is why expected texts end
  // as in "skill 3, ".
  void Note(const ::Text& call) { m_calls += Str(call, ", ").String(); }

  void OnHeroClickSkill(int skill) override { Note(Str("skill ", skill)); }
  void OnAutoFight(bool isAuto) override { Note(Str("auto ", isAuto ? 1 : 0)); }
  void OnSetSpeed() override { Note("speed"); }
  void OnPause(bool pause) override { Note(Str("pause ", pause ? 1 : 0)); }
  void OnSound() override { Note("sound"); }
  void OnMusic() override { Note("music"); }
  void OnQuitScene() override { Note("quit"); }
  void SetLeftPanel() override { Note("order"); }
  bool GetShowLeftPanel() override { return true; }
  // From here on the answers are empty. A call to one of them leaves no trace in the notes, so a
  // test that compares the notes can't notice it.
  void OnFinishScene() override {}
  void OnCounsellorSkill(int) override {}
  void OnFightAgain() override {}
  void OnDestoryFirstBattle() override {}
  void OnDialogFinished(Ref<BattleHero>) override {}
  void SkipOpClick() override {}
  void ShowStatistics() override {}
  void ShowUpgrade() override {}
  void OnUpgradeBtnEvent(UpgradeSelfBtnType) override {}
  void OnSkipBattle() override {}

 private:
  std::string m_calls;
};

// The name is made from the id, so a test can tell by "Skill 3" which skill a button carries.
Ref<SSkillData> MakeSkill(int id, int cost, int rounds) {
  auto skill = New<SSkillData>();
  skill->skill_id_ = id, skill->cost_angry_ = cost, skill->cooldown_round_ = rounds;
  skill->skillName_ = Str("Skill ", id);
  return skill;
}

// Builds a hero without loading a model: a bare object has to do, with one child named after the
// attach point for blood. The id serves as the card's id as well. Whoever needs a boss has to say
// so here, because the mark is set before the hero is handed to a panel, and the tests expect
// AddHero to give him a frame.
Ref<BattleHero> MakeHero(int id, double hp, float x = 0, bool isBoss = false) {
  auto card = New<SCardData>();
  card->card_sid_ = id;
  auto model = GameObject::Create("hero");
  GameObject::Create(NameOf(EffectAttachPoint::POSITION_BLOOD), model);
  auto hero = New<BattleHero>(id, "", card, POSITION_IDX::FRONT1, model, Vec3{x, 0, 0}, Quat(),
                              TEAM_IDX::MY_TEAM, EForceType(), false, ECardArrtibuteType_Fire);
  auto entity = hero->GetHeroEntity();
  // Present and greatest health get the same value, so he begins with a full bar; 1000 health and
  // a blow of 400 then leave 0.6.
  for (const char* name : {"hp_", "hp_max_"}) entity->HeroPropChange(name, hp);
  entity->m_isBoss = isBoss;
  return hero;
}

class BattleHud : public OnScreen {
 protected:
  // Runs before each test. The tables are loaded while frames pass, so the world is stepped until
  // the table of warnings can be had; the warnings tested below are looked up by name.
  BattleHud() {
    StartGameCore();
    VornCore::GetInstance()->StartLoadConfig();
    while (!VNLocalDataManager::GetLocalDataMap<FieldWarnningDataMap>()) World::Frame();
  }
  static Ref<GameObject> Make(const char* path) {
    return PubMethod::GetInstanceGObyPath(path, VornCore::GetInstance()->GetUICameraGO());
  }
  // "A/B": B below A.
  static Ref<GameObject> Find(const ::Text& names) {
    // Goes down one name at a time from the UI camera. With "5HP/SkillInfo" the second name is
    // sought below the bar of hero 5, and not below that of another hero who has a part of the
    // same name. Each name but the last must be found, since the next search starts from it.
    auto found = VornCore::GetInstance()->GetUICameraGO();
    for (const ::Text& name : names.Split("/")) found = found->Find(name);
    return found;
  }
  // Counts passes, not seconds: the time handed over stays 0. Tests that need real time to go by
  // call Wait as well.
  static void Update(const Ref<BossHpUI>& hp, int times) {
    for (int i = 0; i < times; ++i) hp->Update(0);
  }

  // Callbacks in these tests name this object as their owner. As a member of the fixture it
  // outlives the body of the test, and so the callbacks made there.
  Ref<Shared> owner = New<Shared>();
};

// Each warning is answered once: after its banner, or when the next one comes.
TEST_F(BattleHud, WarnsAndAnswersOnce) {
  auto warnings = FieldWarnningDialogMgr::GetInstance();
  int first = 0, second = 0, unknown = 0;
  // The banner of the first warning still stands after one second, so its answer has not come yet.
  // It comes inside the second Show, before any further frame.
  warnings->Show("Confusion", {owner.Get(), [&] { ++first; }});
  Wait(1);
  Picture("warning");
  EXPECT_TRUE(Shown("Label_Target"));
  EXPECT_EQ(first, 0);
  warnings->Show("Burning", {owner.Get(), [&] { ++second; }});
  EXPECT_EQ(first, 1);
  // Nothing follows the second warning, so here the answer comes from the banner's own end, within
  // 2.2 seconds.
  Wait(2.2);
  EXPECT_EQ(second, 1);
  // The button stays behind when the banner has gone, and a tap on it opens the explanation.
  Tap("FieldWarnningBtn");
  Picture("warning_tip");
  EXPECT_TRUE(Shown("Label_Tips"));
  // A name that the table doesn't have is answered within Show itself, so whoever waits for the
  // answer goes on. The button of the warning before it goes away too.
  warnings->Show("nothing", {owner.Get(), [&] { ++unknown; }});
  EXPECT_EQ(unknown, 1);
  EXPECT_FALSE(Shown("FieldWarnningBtn"));
  EXPECT_EQ(first + second, 2);

  int asked = 0, within = 0;  // one answer asks for the next warning
  warnings->Show("Seal", {owner.Get(), [&] {
                            ++asked;
                            warnings->Show("Bleed", {owner.Get(), [&] { ++within; }});
                          }});
  // This Show answers "Seal", and that answer calls Show again while the outer call is still
  // running. "Bleed" is answered before the outer call returns, so both counts are 1 without a
  // frame between them. A manager that kept the old callback while calling it would answer twice
  // or lose one.
  warnings->Show("Hint", nullptr);
  EXPECT_EQ(asked, 1);
  EXPECT_EQ(within, 1);
}

// Taps go out through the callback, and what the battle decides comes back through the panel's own
// methods. The notes are compared as one text, so the order of the calls counts as well as their
// number.
TEST_F(BattleHud, TellsWhatThePlayerDoes) {
  auto noted = New<Noted>();
  auto panel = New<BattleMainPanel>(noted);
  auto setting = New<BattleSettingUIMgr>(noted);
  auto button = [&](const char* sprite) { return Find(sprite)->Get<Sprite>()->GetSpriteName(); };
  Tap("Button_AutoAttack");
  // The battle's reply to the first tap. With auto fight on, the button has another picture and
  // the next tap asks for the opposite, "auto 0".
  panel->HandleAutoFightCmd(true);
  EXPECT_EQ(button("Sprite_AutoIcon"), "button1_1");
  Tap("Button_AutoAttack");
  Tap("Button_BattleSpeed");
  panel->BattleSpeedInfo(2);
  EXPECT_EQ(button("Label_BattleSpeed"), "x2");
  Tap("Button_Pause");
  EXPECT_EQ(noted->Take(), "auto 1, auto 0, speed, pause 1, ");

  setting->EnableSetting(true);
  Tap("SoundBtn");
  Tap("MusicBtn");
  Tap("ContinueBtn");
  EXPECT_FALSE(Shown("ContinueBtn"));
  // Continuing has closed the settings, so they must be opened again before one can quit. In the
  // notes "pause 0" stands once, from ContinueBtn; quitting adds none.
  setting->EnableSetting(true);
  Tap("QuitBtn");  // it stands still until one has answered
  EXPECT_EQ(noted->Take(), "sound, music, pause 0, quit, ");
  panel->Destroy();
}

TEST_F(BattleHud, OffersTheSkillsOfATurn) {
  auto noted = New<Noted>();
  auto panel = New<BattleMainPanel>(noted);
  auto& skills = panel->Skills();
  // The numbers are id, cost and rounds of cooldown. The usual skill costs nothing, the cheap one
  // exactly what there is, the dear one a point more.
  auto usual = MakeSkill(1, 0, 0), cheap = MakeSkill(2, 2, 4), dear = MakeSkill(3, 3, 1),
       more = MakeSkill(4, 1, 1);
  skills.SetAngryPoint(2);
  skills.RefreshAngryMax(10);
  panel->ShowSkillIcons(true);
  // The usual skill is in the list and is also named on its own. The numbered buttons pass over
  // it: Button_Skill1 gets the cheap skill and Button_Skill2 the dear one, although the usual one
  // stands between them in the list.
  skills.SetSkils({cheap, usual, dear, more}, usual);  // there is no room for more
  Expect("Label_AngryNum", "2");
  auto cost = [&](const char* label) { return Find(label)->Get<Label>()->GetText(); };
  // Having just enough will do: a cost of 2 with 2 points is written in green, a cost of 3 in red.
  EXPECT_EQ(cost("Button_Skill1/Label_AngryCount"), "[0cda11]2[-]");
  EXPECT_EQ(cost("Button_Skill2/Label_AngryCount"), "[f40c0c]3[-]");

  skills.SkillAvailable(cheap, 1);
  skills.SkillAvailable(more, 0);  // harmless
  skills.SetCurSkillHeroID(7);
  auto rounds = [&](int left) {
    // The outer key is a hero, the inner one a skill, the value the rounds left. Hero 8 has 3
    // rounds left for the same skill 2; as hero 7 was chosen above, his numbers must be the ones
    // shown. Skill 4 has no button, and its entry must do no harm.
    skills.HandleCoolDownCmd({{7, Map<int, int>{{2, left}, {4, 1}}}, {8, Map<int, int>{{2, 3}}}});
  };
  rounds(2);
  Expect("CDNum", "2");
  // The slider shows the part of the cooldown still to come: 2 rounds left of the skill's 4 give
  // 0.5.
  EXPECT_FLOAT_EQ(Find("Button_Skill1/CDUISlider")->Get<Slider>()->GetValue(), 0.5f);
  rounds(0);
  EXPECT_FALSE(Shown("CDNum"));

  // Holding a button shows the name of its skill and also chooses it, once. The battle is told
  // even of skill 3, whose cost is above the points there are.
  Hold("Button_Skill2/Button_Skill", 0.6);
  Expect("SkillNameLabel", "Skill 3");
  EXPECT_EQ(noted->Take(), "skill 3, ");
  Wait(3);
  EXPECT_FALSE(Shown("SkillNameLabel"));
  panel->HandleAutoFightCmd(true);
  EXPECT_FALSE(Shown("Panel_SkillBtns"));
  panel->Destroy();
}

TEST_F(BattleHud, ShowsWhoActsWhen) {
  auto panel = New<BattleMainPanel>(New<Noted>());
  auto& order = panel->Order();
  auto width = [&] { return Find("Sprite_SpeedBg")->Get<Widget>()->GetWidth(); };
  auto unit = [](int id) {
    auto data = New<LeftBoxUIData>();
    // Odd ids are on the player's side, even ones on the other, so that both kinds are in the
    // picture.
    data->Id = id, data->HeadIcon = Str("head", id), data->MyTeam = id % 2;
    return data;
  };
  auto units = [&](int count) {
    auto list = List<Ref<LeftBoxUIData>>::New();
    // Ids start at 1, so the unit with id n stands at index n - 1. The questions for an index
    // below rest on this.
    for (int i = 1; i <= count; ++i) list.Add(unit(i));
    return list;
  };
  order.OpenLeft(true, true);
  // With true as the third argument the bar opens gradually: it is 135 wide at first and 280 for
  // three units a second later. With false, as in the next calls, the width is right at once.
  order.SetLeftBoxData(units(3), unit(9), true, true);
  EXPECT_EQ(width(), 135);
  Wait(1);
  EXPECT_EQ(width(), 280);
  order.SetLeftBoxData(units(5), unit(9), false, true);
  EXPECT_EQ(width(), 385);
  Picture("order");
  // The last argument says whether the bar may grow. Without it the bar still shrinks, from 385 to
  // 235 for two units, but then keeps 235 when five units come back. With it the same five had
  // 385.
  order.SetLeftBoxData(units(2), unit(9), false, false);
  EXPECT_EQ(width(), 235);
  order.SetLeftBoxData(units(5), unit(9), false, false);  // never wider by itself
  EXPECT_EQ(width(), 235);
  EXPECT_EQ(order.GetCurUnitId(), 9);
  // Unit 4 is the fourth in the list, so its index is 3. Unit 9 is the one acting now; it is kept
  // beside the list and has no index there.
  EXPECT_EQ(order.GetNowUnitIndex(4), 3);
  EXPECT_EQ(order.GetNowUnitIndex(9), -1);

  int ended = 0;
  Callback<> end = {owner.Get(), [&] { ++ended; }};
  // The unit at index 3 moves to the front. The callback belongs to the end of the glide: it is
  // still missing after 0.2 seconds and there after 0.6.
  order.MoveSpeedBox(3, 0, unit(4), end);  // the next one now
  Wait(0.2);
  EXPECT_EQ(ended, 0);
  Picture("order_glides");
  Wait(0.4);
  EXPECT_EQ(ended, 1);
  // Here no unit is given and the target is -1. The callback must come all the same, for the
  // sequence of turns may depend on it.
  order.MoveSpeedBox(1, -1, nullptr, end);
  Wait(1.5);
  EXPECT_EQ(ended, 2);
  order.ShowLeftPanel(false);
  // While the bar is hidden there is nothing to glide, so the callback comes inside the call, with
  // no Wait before the check.
  order.MoveSpeedBox(1, 0, unit(2), end);
  EXPECT_EQ(ended, 3);
  panel->Destroy();
}

// A wound shows at once, and a grey bar drains after it; a healing and a scratch just show.
TEST_F(BattleHud, FollowsAHerosHealth) {
  auto panel = New<BattleMainPanel>(New<Noted>());
  auto& heros = panel->Heros();
  auto hero = MakeHero(5, 1000);
  heros.AddHero(5, hero);
  // The interface of a hero is named after his id, here "5HP", and his two bars lie below it.
  auto bar = [&](const char* name) { return Find(Str("5HP/", name))->Get<Slider>()->GetValue(); };
  auto update = [&](int times) {
    for (int i = 0; i < times; ++i) heros.Update(0);
  };
  auto hit = New<DamageShowData>();
  hit->damage_info_ = New<SDamageInfo>();
  hit->damage_info_->damage_sum_ = 400;
  // The blow is 400 of 1000. The green bar falls to 0.6 within this call, before any update, and
  // the grey one still shows where he was.
  heros.ShowDamage(0, 5, 1, hit, nullptr, {"弱気"});
  EXPECT_FLOAT_EQ(bar("SliderHPGreen"), 0.6f);
  EXPECT_FLOAT_EQ(bar("SliderHPGray"), 1);
  Expect("DamageLabel", "弱気");
  Wait(0.3);
  Picture("wound");
  update(1);
  EXPECT_FLOAT_EQ(bar("SliderHPGray"), 0.98f);
  update(1);  // every second one is left out
  EXPECT_FLOAT_EQ(bar("SliderHPGray"), 0.98f);
  // The grey bar loses 0.02 in a pass that counts, and every second pass counts. From 0.98 to 0.6
  // it needs 19 such steps, so about 38 updates; the 60 here also prove that it stops at the green
  // bar.
  update(60);
  EXPECT_FLOAT_EQ(bar("SliderHPGray"), 0.6f);
  // Tell calls the given method on the interface of one hero, TellAll on those of all heroes. A
  // rise takes the grey bar along at once, since there is no loss to show.
  heros.Tell(5, &BattleUnitUI::SetHeroHp, 900, 1000);
  // Two passes, because one of any two in a row is left out.
  update(2);
  EXPECT_FLOAT_EQ(bar("SliderHPGreen"), 0.9f);
  EXPECT_FLOAT_EQ(bar("SliderHPGray"), 0.9f);
  heros.TellAll(&BattleUnitUI::HandleUnitAttackEndCmd);
  EXPECT_TRUE(Shown("DamageLabel")) << "it can still be read";
  // The end of an attack takes the label away just when it has been there long enough to read. The
  // first command came too early and left it, so the command has to be given again after the wait.
  Wait(1.3);
  heros.TellAll(&BattleUnitUI::HandleUnitAttackEndCmd);
  EXPECT_FALSE(Shown("DamageLabel"));
  // The health of the hero himself is set before the damage is told: 700 of 1000 is what the bars
  // must show. The grey bar jumps from 0.9 to 0.7 instead of draining by 0.02 at a time.
  hero->GetHeroEntity()->HeroPropChange("hp_", 700);
  heros.Tell(5, &BattleUnitUI::ShowStateDamageCmd, 300, "");  // what burns shows at once
  update(2);
  EXPECT_FLOAT_EQ(bar("SliderHPGray"), 0.7f);
  heros.RemoveClientUnitCmd(5);
  EXPECT_FALSE(Shown("SliderHPGreen"));
  heros.Tell(5, &BattleUnitUI::SetHeroHp, 1, 1);  // harmless
  panel->Destroy();
}

// What happens while one can't see the field is seen afterwards.
TEST_F(BattleHud, LetsBarsFallWhenTheyAreSeen) {
  auto panel = New<BattleMainPanel>(New<Noted>());
  auto& heros = panel->Heros();
  heros.AddHero(5, MakeHero(5, 1000));
  auto bar = [&] {
    for (int i = 0; i < 2; ++i) heros.Update(0);
    return Find("5HP/SliderHPGreen")->Get<Slider>()->GetValue();
  };
  heros.TellAll(&BattleUnitUI::HideField, true);
  // Two losses come one after the other while the field is hidden. The bar must stay at 1 until
  // the field is back, and then fall to the last value, 0.2, without resting at 0.4.
  heros.Tell(5, &BattleUnitUI::SetHeroHp, 400, 1000);
  heros.Tell(5, &BattleUnitUI::SetHeroHp, 200, 1000);
  EXPECT_FLOAT_EQ(bar(), 1);
  heros.TellAll(&BattleUnitUI::HideField, false);
  // Right after the field is back the bar has hardly moved, which shows that it falls before the
  // player's eyes and doesn't jump.
  EXPECT_GT(bar(), 0.9f);
  Wait(0.5);
  EXPECT_FLOAT_EQ(bar(), 0.2f);
  panel->Destroy();
}

// The bar of turns lies over the heroes who stand furthest away.
TEST_F(BattleHud, CallsOutSkillsBelowTheOrderOfTurns) {
  // Both are in units of the UI, counted from the middle of the screen: the lower edge of the bar
  // of turns, and half the height of a skill's name. The middle of a name must therefore stay
  // below 208 - 24 = 184.
  constexpr float barEnds = 208, halfOfName = 24;
  auto panel = New<BattleMainPanel>(New<Noted>());
  auto camera = GameObject::Create("camera")->Add<Camera>();
  panel->ResetCamera(camera);
  panel->Heros().AddHero(5, MakeHero(5, 1000));
  for (float height : {440.f, 480.f, 490.f}) {
    // The camera goes back to the origin first, because ScreenToWorld depends on where it stands.
    // Moving it by the opposite of the point found puts the hero, who is at the origin, at that
    // very pixel, 10 in front of the camera.
    camera->Owner()->SetPosition({});
    camera->Owner()->SetPosition(Vec3() - camera->ScreenToWorld({120, height, 10}));
    for (int i = 0; i < 2; ++i) panel->Heros().Update(0);
    // The name hangs below the bar's object, so its height on the screen is the sum of both. For
    // 490 the bar is at 490 - 360 = 130, which leaves the name between 154 and 184.
    float bar = Find("5HP")->LocalPosition().y, name = bar + Find("5HP/SkillInfo")->LocalPosition().y;
    EXPECT_NEAR(bar, height - 360, 1);
    EXPECT_LT(name + halfOfName, barEnds);
    EXPECT_GT(name - halfOfName, bar);
  }
  panel->Destroy();
}

// Else it would lie over the enemy to whom he runs.
TEST_F(BattleHud, NamesASkillWhereItWasCalledOut) {
  auto panel = New<BattleMainPanel>(New<Noted>());
  auto camera = GameObject::Create("camera")->Add<Camera>();
  camera->Owner()->SetPosition({0, 0, -10});
  panel->ResetCamera(camera);
  auto hero = MakeHero(5, 1000);
  panel->Heros().AddHero(5, hero);
  panel->Heros().Update(0);
  panel->Heros().Tell(5, &BattleUnitUI::ShowAttack, MakeSkill(7, 0, 0));
  panel->Heros().Update(0);
  // Positions in the world, not local ones: the name is a child of the bar, so to stand still on
  // the screen it has to move against the bar by as much as the bar moves.
  Vec3 bar = Find("5HP")->Position(), name = Find("5HP/SkillInfo")->Position();
  // He runs after the skill was called out. The bar must follow him by more than 100, the name
  // must stay within 1.
  hero->GetHeroEntity()->SetPosition({3, 0, 0});
  panel->Heros().Update(0);
  EXPECT_GT(Distance(Find("5HP")->Position(), bar), 100);
  EXPECT_LT(Distance(Find("5HP/SkillInfo")->Position(), name), 1);
  panel->Destroy();
}

// Many blows at once, what they bring, and the name of a skill, at the screen's edge.
TEST_F(BattleHud, TellsOneThingBesideTheOther) {
  auto panel = New<BattleMainPanel>(New<Noted>());
  auto camera = GameObject::Create("camera")->Add<Camera>();
  panel->ResetCamera(camera);
  auto& heros = panel->Heros();
  heros.AddHero(5, MakeHero(5, 90000));
  // The hero stands 10 pixels from the right edge of a screen 1280 wide, so whatever is written
  // beside him has to be moved inwards.
  camera->Owner()->SetPosition(Vec3() - camera->ScreenToWorld({1270, 300, 10}));
  for (int i = 0; i < 2; ++i) heros.Update(0);
  heros.Tell(5, &BattleUnitUI::ShowAttack, MakeSkill(7, 0, 0));
  auto hit = New<DamageShowData>();
  hit->damage_info_ = New<SDamageInfo>();
  hit->damage_info_->damage_sum_ = 12345;
  for (const char* state : {"弱気", "炎上", "物理防御↓"}) heros.ShowDamage(0, 5, 0, hit, nullptr, {state});
  Wait(0.5);
  Picture("all_at_once");
  std::vector<Rect> told = {Widget::BoundsOf(Find("5HP/Words")).Area()};
  for (const char* part : {"5HP/Damage", "5HP/Head"}) {
    // The popups that wait for their next use lie among the same children, so those that are off
    // or have no "Animation" are passed over. Measured is the animated part, as it stands at this
    // moment.
    for (auto popup : Find(part)->Children()) {
      auto shown = popup->IsActive() ? popup->ChildByPath("Animation") : nullptr;  // else a pool
      if (shown) told.push_back(Widget::BoundsOf(shown).Area());
    }
  }
  // One name of a skill, three numbers and three states. The count is checked first, for a popup
  // that was missing could overlap nothing and would let the checks below pass.
  ASSERT_EQ(told.size(), 7u);
  float edge = Find("BattleMainPanel")->Position().x + 640;
  for (std::size_t i = 0; i < told.size(); ++i) {
    EXPECT_LE(told[i].Right(), edge);
    // Each pair is compared once, 21 in all, and a failure tells which two it was.
    for (std::size_t j = 0; j < i; ++j) EXPECT_FALSE(told[i].Overlaps(told[j])) << i << " " << j;
  }
  panel->Destroy();
}

// Also when a number from before has only faded.
TEST_F(BattleHud, WritesADodgeAsLargeAsANumber) {
  auto panel = New<BattleMainPanel>(New<Noted>());
  panel->ResetCamera(GameObject::Create("camera")->Add<Camera>());
  auto& heros = panel->Heros();
  heros.AddHero(5, MakeHero(5, 90000));
  auto blow = New<DamageShowData>();
  blow->damage_info_ = New<SDamageInfo>();
  blow->damage_info_->damage_sum_ = 12345;
  heros.ShowDamage(0, 5, 0, blow, nullptr, {});
  auto heightOf = [](const char* popups, const char* part) {
    // The last child is the newest popup; the one that has faded stands before it and must not be
    // measured in its place.
    auto all = Find(popups)->Children();
    return Widget::BoundsOf(all[all.Count() - 1]->Find(part)).Area().height;
  };
  Wait(0.3);
  float number = heightOf("5HP/Damage", "SpriteLabel_Damage");
  // With the 0.3 seconds before, the number has had time to fade, but its object may still be
  // there when the dodge is written.
  Wait(1);
  // The same record is used again as a blow that missed: no damage, and the result says so. The
  // dodge is written among the popups at the head, not among the numbers.
  blow->damage_info_->damage_sum_ = 0;
  blow->damage_info_->damage_result_ = ESkillResult_MISSING;
  heros.ShowDamage(0, 5, 0, blow, nullptr, {});
  EXPECT_GT(heightOf("5HP/Head", "DamageLabel"), number);
  panel->Destroy();
}

// The camera goes back after a blow, and brings together who stood far apart.
TEST_F(BattleHud, KeepsNumbersApartWhileTheCameraMoves) {
  auto panel = New<BattleMainPanel>(New<Noted>());
  auto camera = GameObject::Create("camera")->Add<Camera>();
  panel->ResetCamera(camera);
  auto& heros = panel->Heros();
  auto hit = New<DamageShowData>();
  hit->damage_info_ = New<SDamageInfo>();
  hit->damage_info_->damage_sum_ = 12345;
  for (int id : {5, 6}) {
    auto hero = MakeHero(id, 90000, id == 5 ? -1 : 1);
    hero->GetHeroEntity()->SetAtSpawnPosition();
    heros.AddHero(id, hero);
  }
  // Sets how far away the camera stands and lets the interface follow; two updates are needed, as
  // one of them may be left out.
  auto look = [&](float distance) {
    camera->Owner()->SetPosition({0, 0, -distance});
    for (int i = 0; i < 2; ++i) heros.Update(0);
  };
  auto number = [](const char* hero) {
    auto popups = Find(Str(hero, "/Damage"))->Children();  // behind their pools
    return Widget::BoundsOf(popups[popups.Count() - 1]->Find("SpriteLabel_Damage")).Area();
  };
  look(5);
  for (int id : {5, 6}) heros.ShowDamage(0, id, 0, hit, nullptr, {});
  Wait(0.3);
  // The gap between the right edge of the left number and the left edge of the right one. It has
  // to be there from the start, or the later comparison would say nothing.
  float apart = number("6HP").x - number("5HP").Right();
  EXPECT_GT(apart, 0);
  // From four times the distance the heroes, at -1 and 1, appear four times closer together. The
  // gap must shrink, which proves that the numbers follow them, and yet the numbers may not lie
  // over each other.
  look(20);
  Wait(0.1);
  Picture("numbers_from_afar");
  EXPECT_LT(number("6HP").x - number("5HP").Right(), apart);
  EXPECT_FALSE(number("5HP").Overlaps(number("6HP")));
  panel->Destroy();
}

// A large number leaps out: it gives way to his bar, but stays with him.
TEST_F(BattleHud, LeavesTheNumberBesideATallBoss) {
  Expects("カードデータは見つかりません");  // he is no hero of the tables
  auto panel = New<BattleMainPanel>(New<Noted>());
  auto camera = GameObject::Create("camera")->Add<Camera>();
  panel->ResetCamera(camera);
  auto& heros = panel->Heros();
  auto boss = MakeHero(5, 90000, 0, true);
  boss->GetHeroEntity()->m_blow = 1;
  heros.AddHero(5, boss);
  // Right of the middle and near the upper edge of a screen of 1280 by 720, where there is little
  // room above him.
  camera->Owner()->SetPosition(Vec3() - camera->ScreenToWorld({900, 640, 10}));
  for (int i = 0; i < 2; ++i) heros.Update(0);
  auto hit = New<DamageShowData>();
  hit->damage_info_ = New<SDamageInfo>();
  hit->damage_info_->damage_sum_ = 9906;
  hit->damage_info_->damage_result_ = ESkillResult_CRITICAL;
  heros.ShowDamage(0, 5, 0, hit, nullptr, {});
  auto popups = Find("BossOneTime")->Children();
  // Other things are kept under the same parent, so the number is known by being active and by
  // taking room.
  auto number =
      popups.Find([](const Ref<GameObject>& popup) { return popup->IsActive() && popup->Get<TakesRoom>(); });
  ASSERT_TRUE(number);
  // The number is looked at ten times within its first 0.2 seconds and not just at rest, because
  // it is during the leap that it could cross over. At each look it must be on the left.
  for (int i = 0; i < 10; ++i) {
    Wait(0.02);
    EXPECT_LT(number->LocalPosition().x, 0);
  }
  panel->Destroy();
}

// What comes over all of it hides them.
TEST_F(BattleHud, SaysNothingTwice) {
  auto panel = New<BattleMainPanel>(New<Noted>());
  panel->ResetCamera(GameObject::Create("camera")->Add<Camera>());
  auto& heros = panel->Heros();
  heros.AddHero(5, MakeHero(5, 90000));
  // Lets a hero speak, covers the speech after the given time, uncovers it a second later and
  // tells whether it is there again.
  auto isBackAfter = [&](float seconds) {
    heros.Tell(5, &BattleUnitUI::SetHeroSpeak, "覚悟せよ", 3.f, Callback<>());
    heros.Tell(5, &BattleUnitUI::ShowHeroSpeak);
    Wait(seconds);
    heros.ShowSpeeches(false);
    Wait(1);
    heros.ShowSpeeches(true);
    return !!Find("SpeakDialogParent")->First<HeroSpeakDialog>(true);
  };
  // Covered after 0.3 seconds, the speech was hardly seen and comes back. After 1.5 seconds it
  // counts as said and stays away.
  EXPECT_TRUE(isBackAfter(0.3));
  EXPECT_FALSE(isBackAfter(1.5));
  panel->Destroy();
}

// The frames stand as the bosses do, whichever came first. A fourth one has none.
TEST_F(BattleHud, GivesEachBossAFrame) {
  Expects("カードデータは見つかりません");  // they are no heroes of the tables
  auto panel = New<BattleMainPanel>(New<Noted>());
  auto& heros = panel->Heros();
  auto place = [&](const char* frame) { return Find(frame)->LocalPosition().x; };
  heros.AddHero(1, MakeHero(1, 100, 5, true));
  EXPECT_TRUE(Shown("Boss1"));
  // With the second boss the layout for one gives way to the layout for two, and the first boss is
  // shown in the new one.
  heros.AddHero(2, MakeHero(2, 100, 9, true));
  EXPECT_FALSE(Shown("Boss1"));
  // Frame numbers follow the order of arrival, places follow where the bosses stand: the one at 5
  // lies at 545, the one at 9 at 0.
  EXPECT_FLOAT_EQ(place("Boss2/Boss00"), 545);
  EXPECT_FLOAT_EQ(place("Boss2/Boss01"), 0);
  Picture("two_bosses");
  heros.AddHero(3, MakeHero(3, 100, 7, true));
  heros.AddHero(4, MakeHero(4, 100, 1, true));
  // The third boss stands at 7, between 5 and 9, and so does his frame: 364 lies between 0 and
  // 545.
  EXPECT_FLOAT_EQ(place("Boss3/Boss02"), 364);
  Picture("three_bosses");
  // When a boss leaves, his frame goes and the others keep theirs; the layout for three stays.
  heros.RemoveClientUnitCmd(1);
  EXPECT_FALSE(Shown("Boss3/Boss00"));
  EXPECT_TRUE(Shown("Boss3/Boss01"));
  heros.AddHero(6, MakeHero(6, 100, 3, true));  // it takes the free frame
  EXPECT_TRUE(Shown("Boss3/Boss00"));
  for (int id : {2, 6}) heros.RemoveClientUnitCmd(id);
  heros.AddHero(7, MakeHero(7, 100, 1, true));  // beside the one that came third
  EXPECT_TRUE(Shown("Boss3/Boss01"));
  EXPECT_TRUE(Shown("Boss3/Boss02"));
  heros.Tell(7, &BattleUnitUI::SetHeroSpeak, "覚悟せよ", 9.f, Callback<>());
  heros.Tell(7, &BattleUnitUI::ShowHeroSpeak);
  EXPECT_TRUE(Shown("SpeakDialogParent/Label"));
  // The last bosses with frames leave while one of them is still speaking. His words and the panel
  // for skills must go with them.
  for (int id : {3, 7}) heros.RemoveClientUnitCmd(id);
  EXPECT_FALSE(Shown("SpeakDialogParent/Label"));
  EXPECT_FALSE(Shown("BossSkill"));
  panel->Destroy();
}

TEST_F(BattleHud, CutsABosssHealthIntoBars) {
  auto frame = Make("FieldSys/BossFrame");
  auto hp = New<BossHpUI>(frame);
  auto bars = [&] { return frame->FindComponent<Label>("HPLabel")->GetText(); };
  auto green = [&] { return frame->FindComponent<Slider>("BossHpGreen")->GetValue(); };
  // 3000 health makes three bars of 1000. After a loss of 400 the upper one is at 600 of 1000, so
  // 0.6.
  hp->InitData(3000, 3000, 29);
  Update(hp, 1);
  EXPECT_EQ(bars(), "X3");
  hp->SetDamage(400);
  Update(hp, 1);
  EXPECT_FLOAT_EQ(green(), 0.6f);
  Picture("boss");
  // Asks without changing anything, with 2600 left. A blow of 600 would leave 2000, which just
  // empties the bar and doesn't break it; 1100 would leave 1500 and reaches into the next one.
  EXPECT_FALSE(hp->Breaks(600));
  EXPECT_TRUE(hp->Breaks(1100));
  EXPECT_FALSE(hp->Breaks(2600));  // who falls has no bar left
  hp->SetDamage(1100);             // into the bar below
  Update(hp, 1);
  // 2600 - 1100 = 1500: one full bar and half of another, so "X2" and 0.5. The grey bar starts
  // again from 1, since the bar below was full until now.
  EXPECT_EQ(bars(), "X2");
  EXPECT_FLOAT_EQ(green(), 0.5f);
  EXPECT_FLOAT_EQ(frame->FindComponent<Slider>("BossHpGray")->GetValue(), 1);
  Wait(0.2);
  // Switching the frame off interrupts the breaking in the middle. The label must be back at its
  // usual size afterwards, or it would stay swollen or shrunken for the rest of the battle.
  frame->SetActive(false);  // while the bar breaks
  Update(hp, 1);
  frame->SetActive(true);
  Wait(1);
  EXPECT_FLOAT_EQ(frame->Find("HPLabel")->LocalScale().x, 1);
  // More than is left: the health stops at 0, and the count of bars stays at 1.
  hp->SetDamage(9999);
  Update(hp, 1);
  EXPECT_EQ(bars(), "X1");
  EXPECT_FLOAT_EQ(green(), 0);
  hp->InitData(0, 0, 0);  // no health at all is still a bar
  Update(hp, 5);
  EXPECT_EQ(bars(), "X1");
}

TEST_F(BattleHud, CountsUpAndFades) {
  auto box = Make("FieldSys/CountPanel");
  auto counter = New<FieldHitEffectUIBox>(box, false, 2);
  auto number = [&] { return box->FindComponent<UISpriteLabel>("SpriteLabel_Count")->GetText(); };
  counter->Hide(true);
  // A single hit is no series yet, so the box stays hidden.
  counter->SetCount(1, true);
  EXPECT_FALSE(box->IsActive());
  // The number climbs to its goal instead of jumping: it is 2 after 0.1 seconds and 4 after 0.8.
  counter->SetCount(4, true);
  Wait(0.1);
  EXPECT_EQ(number(), "2");
  Wait(0.7);
  EXPECT_EQ(number(), "4");
  Picture("combo");
  counter->SetCount(3, true);  // lower ones don't count
  EXPECT_EQ(number(), "4");
  Wait(4);
  EXPECT_FALSE(box->IsActive());
}

TEST_F(BattleHud, CountsOnAfterItWasHidden) {
  auto box = Make("FieldSys/CountPanel");
  auto counter = New<FieldHitEffectUIBox>(box, false, 2);
  counter->SetCount(9, false);
  Wait(0.1);
  box->SetActive(false);  // with the whole screen
  Wait(1);
  // The count was cut off on its way to 9 by the box being switched off. The next count has to
  // bring the box back and climb to 10 by itself, as nothing here switches it on again.
  counter->SetCount(10, false);
  Wait(3);
  EXPECT_EQ(box->FindComponent<UISpriteLabel>("SpriteLabel_Count")->GetText(), "10");
  EXPECT_TRUE(box->Find("CountBox")->IsActiveInHierarchy());
}

// The next battle has the same screen.
TEST_F(BattleHud, LeavesNoCountToTheNextBattle) {
  auto battle = New<Noted>();
  auto hud = New<BattleUIMgr>(battle, nullptr);
  hud->ShowKillCountBox(3);
  Wait(0.1);
  EXPECT_TRUE(Shown("KillCountPanel"));
  hud->Uninitiate();
  hud = New<BattleUIMgr>(battle, nullptr);
  EXPECT_FALSE(Shown("KillCountPanel"));
  // Two is less than the three of the battle before, and lower counts are passed over. The box
  // would stay hidden here if the old count had been kept.
  hud->ShowKillCountBox(2);
  Wait(0.1);
  EXPECT_TRUE(Shown("KillCountPanel"));
}

TEST_F(BattleHud, TellsWhatIsOnAHero) {
  auto panel = New<BattleBuffPanel>(Make("FieldSys/BuffPanel"));
  auto health = New<SkillBuffData>();
  health->m_nCurHP = 640, health->m_nMaxHP = 900;
  auto states = List<Ref<BuffStateData>>::New();
  // The states last 2, 0 and 3 rounds, so that one without rounds is among them; the first alone
  // is marked as harmful.
  for (int rounds : {2, 0, 3}) {
    auto state = New<BuffStateData>();
    state->m_strName = "炎上", state->m_strDesc = "ターンごとに体力が減る", state->m_strIcon = "buff_fire";
    state->m_isDebuff = rounds == 2, state->m_nRound = rounds;
    states.Add(state);
  }
  panel->Refresh(health, states, true, "趙雲", "ECardArrtibuteType_Fire");
  Wait(0.2);
  Picture("buffs");
  Expect("Label_Hp", "640/900");
  // The health is handed over here too; it is the third argument that hides the line.
  panel->Refresh(health, nullptr, false, "趙雲", "ECardArrtibuteType_Fire");
  EXPECT_FALSE(Shown("Label_Hp"));
  // No list at all means no states: the rows of the first call must be gone.
  panel->Refresh(health, nullptr, true, "趙雲", "ECardArrtibuteType_Fire");
  EXPECT_FALSE(Shown("BuffName"));
  Tap("Black");
  EXPECT_FALSE(Shown("Label_Hp"));
}

TEST_F(BattleHud, OffersWaysToGrow) {
  int chosen = -1;
  bool wasGone = false;
  UpgradeSelfDialog::GetInstance()->Show({owner.Get(), [&](UpgradeSelfBtnType type) {
                                            chosen = static_cast<int>(type);
                                            // Noted inside the callback, to show that the dialog
                                            // closes before it answers. What the answer opens then
                                            // doesn't lie under it.
                                            wasGone = !Shown("Btn_Card");
                                          }});
  Wait(0.2);
  Picture("upgrade");
  Tap("Btn_Card");
  EXPECT_EQ(chosen, 1);
  EXPECT_TRUE(wasGone);
}

TEST_F(BattleHud, TellsOfANewBestRank) {
  RankNoUpDialog::GetInstance()->Show(500, 180, 250);
  Wait(0.2);
  Picture("best_rank");
  // The rise is the difference of the two ranks, 250 - 180 = 70, and the smaller number is the
  // better rank.
  Expect("Label_UpCount", "*70)");
  Expect("Label_Count", "500");
  // There is one such dialog for the whole program, so it is taken down here and not left to the
  // next test.
  RankNoUpDialog::GetInstance()->Destroy();
}

}  // namespace
