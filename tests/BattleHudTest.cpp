// What lies over a battle and follows it: warnings, counters, a boss's health, and where to grow.
#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Widget.h"
#include "game/battle/hud/BattleBuffPanel.h"
#include "game/battle/hud/BossHpUI.h"
#include "game/battle/hud/FieldHitEffectUIBox.h"
#include "game/battle/hud/FieldWarnningDataMap.h"
#include "game/battle/hud/FieldWarnningDialogMgr.h"
#include "game/battle/results/RankNoUpDialog.h"
#include "game/battle/results/UpgradeSelfDialog.h"
#include "game/config/VNLocalDataManager.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"
#include "tests/GameCore.h"
#include "tests/OnScreen.h"

using namespace GameClient;

namespace {

// Starts the game core and its configuration before each test, and offers the panels that the
// tests build from their paths.
class BattleHud : public OnScreen {
 protected:
  BattleHud() {
    StartGameCore();
    // The configuration isn't there at once; frames are run until the table of warnings has been
    // loaded, as a test could otherwise ask for a warning too early.
    VornCore::GetIntance()->StartLoadConfig();
    while (!VNLocalDataManager::GetLocalDataMap<FieldWarnningDataMap>()) World::Frame();
  }
  static Ref<GameObject> Make(const char* path) {
    return PubMethod::GetInstanceGObyPath(path, VornCore::GetIntance()->GetUICameraGO());
  }
  // Steps the health bar by a number of calls, so that the results don't depend on how many frames
  // a wait takes.
  static void Update(const Ref<BossHpUI>& hp, int times) {
    for (int i = 0; i < times; ++i) hp->Update(0);
  }

  // Handed over with each callback; as a member it lives through the whole test. The callbacks
  // themselves write to locals of the test, so they have to run before it ends.
  Ref<Shared> owner = New<Shared>();
};

// Each warning is answered once: after its banner, or when the next one comes.
TEST_F(BattleHud, WarnsAndAnswersOnce) {
  auto warnings = FieldWarnningDialogMgr::GetInstance();
  int first = 0, second = 0, unknown = 0;
  warnings->Show("BossComing", {owner.Get(), [&] { ++first; }});
  Wait(1);
  Picture("warning");
  EXPECT_TRUE(Shown("Label_Target"));
  EXPECT_EQ(first, 0);
  // The first banner is still up after one second, so this call has to answer it at once. The
  // second is left alone and answers by itself within 2.2 seconds.
  warnings->Show("Burning", {owner.Get(), [&] { ++second; }});
  EXPECT_EQ(first, 1);
  Wait(2.2);
  EXPECT_EQ(second, 1);
  Tap("FieldWarnningBtn");
  Picture("warning_tip");
  EXPECT_TRUE(Shown("Label_Tips"));
  // A name without a warning is answered immediately, so that whoever waits for the answer isn't
  // stuck. The earlier two must not be answered again, hence the sum of 2 at the end.
  warnings->Show("nothing", {owner.Get(), [&] { ++unknown; }});
  EXPECT_EQ(unknown, 1);
  EXPECT_FALSE(Shown("FieldWarnningBtn"));
  EXPECT_EQ(first + second, 2);
}

TEST_F(BattleHud, CutsABosssHealthIntoBars) {
  auto frame = Make("FieldSys/BossFrame");
  auto hp = New<BossHpUI>(frame);
  auto bars = [&] { return frame->FindComponent<Label>("HPLabel")->GetText(); };
  auto green = [&] { return frame->FindComponent<Slider>("BossHpGreen")->GetValue(); };
  // Three bars for 3000 health make 1000 a bar.
  hp->InitData(3000, 3000, 29);
  Update(hp, 1);
  EXPECT_EQ(bars(), "X3");
  // 2600 are left: two full bars and 600 of the third, so green stands at 0.6.
  hp->SetDamage(400);
  Update(hp, 1);
  EXPECT_FLOAT_EQ(green(), 0.6f);
  Picture("boss");
  // Damage adds up: 2600 - 1100 = 1500, which is one full bar and half of the second. The sixty
  // updates give the bar time to get there.
  hp->SetDamage(1100);  // into the bar below
  Update(hp, 60);
  EXPECT_EQ(bars(), "X2");
  EXPECT_FLOAT_EQ(green(), 0.5f);
  hp->InitData(0, 0, 0);  // no health at all is still a bar
  Update(hp, 5);
  EXPECT_EQ(bars(), "X1");
}

TEST_F(BattleHud, CountsUpAndFades) {
  auto box = Make("FieldSys/CountPanel");
  auto counter = New<FieldHitEffectUIBox>(box, false, 2);
  auto number = [&] { return box->FindComponent<UISpriteLabel>("SpriteLabel_Count")->GetText(); };
  counter->Hide(true);
  // A count of one doesn't bring up the box.
  counter->SetCount(1, true);
  EXPECT_FALSE(box->IsActive());
  // The number climbs instead of jumping: it reads 2 after 0.1 seconds and has reached 4 by 0.8.
  counter->SetCount(4, true);
  Wait(0.1);
  EXPECT_EQ(number(), "2");
  Wait(0.7);
  EXPECT_EQ(number(), "4");
  Picture("combo");
  counter->SetCount(3, true);  // lower ones don't count
  EXPECT_EQ(number(), "4");
  // Without a higher count the box goes away by itself.
  Wait(4);
  EXPECT_FALSE(box->IsActive());
}

TEST_F(BattleHud, TellsWhatIsOnAHero) {
  auto panel = New<BattleBuffPanel>(Make("FieldSys/BuffPanel"));
  auto health = New<SkillBuffData>();
  health->m_nCurHP = 640, health->m_nMaxHP = 900;
  auto states = List<Ref<BuffStateData>>::New();
  // Covers a state with no rounds left between two that still run; only the one with 2 rounds is a
  // debuff.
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
  // The third argument alone decides here whether the health is shown, as the health itself is the
  // same as before.
  panel->Refresh(health, nullptr, false, "趙雲", "ECardArrtibuteType_Fire");
  EXPECT_FALSE(Shown("Label_Hp"));
  // No states this time, so no name may be left over from the three before.
  panel->Refresh(health, nullptr, true, "趙雲", "ECardArrtibuteType_Fire");
  EXPECT_FALSE(Shown("BuffName"));
  Tap("Black");
  EXPECT_FALSE(Shown("Label_Hp"));
}

TEST_F(BattleHud, OffersWaysToGrow) {
  int chosen = -1;
  bool wasGone = false;
  // Whether the button is still there is noted inside the callback, because afterwards it couldn't
  // be told if the dialog closed before or after it. Closing first leaves the screen free for what
  // the choice opens.
  UpgradeSelfDialog::GetInstance()->Show({owner.Get(), [&](UpgradeSelfBtnType type) {
                                            chosen = static_cast<int>(type);
                                            wasGone = !Shown("Btn_Card");
                                          }});
  Wait(0.2);
  Picture("upgrade");
  Tap("Btn_Card");
  EXPECT_EQ(chosen, 1);
  EXPECT_TRUE(wasGone);
}

TEST_F(BattleHud, TellsOfANewBestRank) {
  // The gain shown is the difference of the last two numbers, 250 - 180 = 70; the first is shown
  // as it is.
  RankNoUpDialog::GetInstance()->Show(500, 180, 250);
  Wait(0.2);
  Picture("best_rank");
  Expect("Label_UpCount", "*70)");
  Expect("Label_Count", "500");
  // The dialog comes from GetInstance and not from the fixture, so the test takes it down itself.
  RankNoUpDialog::GetInstance()->Destroy();
}

}  // namespace
