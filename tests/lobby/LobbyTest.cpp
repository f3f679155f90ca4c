// The lobby, as the player finds it after the login: its scene, its screen, its people.
#include <set>

#include "abi/ActivityEnums.h"
#include "abi/BattleRecords.h"
#include "abi/HeroEnums.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/input/Input.h"
#include "engine/play/Sight.h"
#include "engine/scene/Scenes.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Renderer.h"
#include "engine/ui/Label.h"
#include "engine/ui/UICamera.h"
#include "game/config/PreserveSetting.h"
#include "game/config/TI18N.h"
#include "game/core/Changes.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/lobby/scene/CalmTips.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyCameraMgr.h"
#include "game/lobby/scene/LobbyNpc.h"
#include "game/lobby/scene/LobbyPlayerBase.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysPara.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/lobby/screen/LobbyTaskWidgets.h"
#include "game/lobby/screen/LobbyTipsConfigMap.h"
#include "game/native/model/MailBag.h"
#include "game/scene/plates/BodyOnScreen.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/GameCore.h"
#include "tests/Play.h"

namespace {

// Every test begins at level 30. Arrive() loads the town at a chosen hour and then opens the
// screen, while ComeAgain() merely enters the screen anew, as after a visit elsewhere. Tests act
// through taps, keys and events, and look at the scene, the windows and the player's place; a few
// change the player's records directly to see whether the lobby takes notice.
class Lobby : public Play {
 protected:
  Lobby() { Do("level 30"); }
  void Arrive(int hour = 12, int task = -1) {
    // Comes before the loading, because the hour decides whether the scene of the day or of the
    // night is taken.
    Clock::SetLocalNow(DateTime(2027, 3, 1, hour));
    auto request = New<LobbySysPara>(true, task);
    // Without it, entering the lobby from the lobby might count as no change.
    request->m_forceChange = true;
    // The screen is requested from the callback, so it finds the people of the scene in place.
    LobbySceneMgr::LoadLobbyLevel({core.Get(), [=] { PubMethod::ChangeSys(request); }}, false,
                                  LevelIdx::LOBBY);
    Until("Button_Battle");
    Wait(1);
  }
  Ref<LobbySysUI> Screen() { return System()->GetUI(); }
  // The lobby may be the current system while its screen isn't there, so both are asked for.
  bool IsHere() { return core->CurSubSys() == ESubSys::LOBBY && Screen(); }
  // Takes the siblings of one person who is known to be in town, and leaves out those who are
  // switched off or aren't a LobbyNpc.
  static List<Ref<GameObject>> Offering() {
    auto all = LobbySceneMgr::GetInstance()->GetNpcByName("Npc_Guard")->Parent()->Children();
    return all.FindAll(
        [](const Ref<GameObject>& person) { return person->IsActive() && person->Get<LobbyNpc>(); });
  }
  // People fade instead of being switched off, so the alpha tells whether one is seen. The person
  // has to be in the loaded scene.
  static bool IsSeen(const ::Text& npc) {
    return LobbySceneMgr::GetInstance()->GetNpcByName(npc)->First<Renderer>()->alpha > 0;
  }
  // Unlike Arrive() it leaves the clock alone, so a test can set another hour or day before it
  // comes back.
  void ComeAgain() {
    auto request = New<LobbySysPara>(true, -1);
    request->m_forceChange = true;
    PubMethod::ChangeSys(request);
    When([this] { return Shown("Button_Battle"); });
    Wait(1.2);
  }
  // The windows that lie over the town, and whatever else stays by itself.
  std::set<std::string> Windows() {
    std::set<std::string> windows;
    auto root = core->GetUICameraGO();
    for (int i = 0; i < root->ChildCount(); ++i) {
      std::string name = root->Child(i)->Name().String();
      bool comesByItself = name == "FlashDialog" || name == "PetNameLabel";  // with whoever strolls about
      // Names are kept instead of objects, so that windows which were built anew still compare as
      // equal.
      if (root->Child(i)->IsActive() && !comesByItself) windows.insert(name);
    }
    return windows;
  }
  Ref<LobbySys> System() { return core->GetSubSysMgr()->GetSubSys<LobbySys>(); }
  float DistanceTo(const char* npc) {
    return Distance(CommonBuildingsMgr::GetInstance()->GetLocalPlayerPos({}),
                    LobbySceneMgr::GetInstance()->GetNpcByName(npc)->Position());
  }
  void Send(EventMainType type, Value para) { core->GetEventMgr()->SendEvent(New<GameEvent>(type, para)); }
  // Enters a task into the player's records with just the fields that the lobby needs to lead
  // there. The last argument names a person or a button.
  void Quest(int id, int type, int state, const char* where) {
    auto quest = New<GameClient::PlayerQuest>();
    quest->quest_state_ = state;
    quest->quest_data_ = New<GameClient::SQuestData>();
    quest->quest_data_->quest_sid_ = id;
    quest->quest_data_->quest_type_ = type;
    quest->quest_data_->goOthers_ = where;
    core->quests_.Set(id, quest);
  }
};

TEST_F(Lobby, NightFallsAtSix) {
  Arrive(17);
  EXPECT_EQ(Scenes::LoadedName(), "Lobby");
  // The clock is turned while the player is in the hall, so the town has to pick its scene on the
  // way back.
  System()->ToOtherLevel();  // and the hall has a night, too
  Clock::SetLocalNow(DateTime(2027, 3, 1, 18));
  Until("Npc_FamilyShop");
  System()->ToOtherLevel();
  Until("Npc_Campaign");
  EXPECT_EQ(Scenes::LoadedName(), "LobbyNight");
  EXPECT_EQ(LobbySceneMgr::m_curIdx, LevelIdx::LOBBY);
  Open(ESubSys::BAG);
  Clock::SetLocalNow(DateTime(2027, 3, 2, 8));
  // Coming back from the bag loads the scene of the day, though the player hasn't changed places
  // in between.
  ComeAgain();
  Until("Npc_Campaign");
  EXPECT_EQ(Scenes::LoadedName(), "Lobby");
}

TEST_F(Lobby, TheSkyFollowsTheHourWhileOneStandsThere) {
  Arrive(17);
  // Noted before the change, because the new scene must put the player where he stood in the old
  // one.
  Vec3 place = CommonBuildingsMgr::GetInstance()->GetLocalPlayerPos({});
  Tap("Button_Mail");
  Clock::SetLocalNow(DateTime(2027, 3, 1, 18));
  Wait(3);
  EXPECT_EQ(Scenes::LoadedName(), "Lobby") << "nothing changes behind an open window";
  Tap("Btn_Close");
  // With the window closed, the change that was held back takes place.
  When([] { return Scenes::LoadedName() == "LobbyNight"; });
  Until("Npc_Campaign");
  Wait(1);
  EXPECT_LT(Distance(CommonBuildingsMgr::GetInstance()->GetLocalPlayerPos({}), place), 0.1f);
  // The people of the new scene must answer like those of the old one.
  Tap("Npc_Expedition");
  Until("Label_Dialog", 5);
}

TEST_F(Lobby, OneWalksUpToWhomOneTaps) {
  Arrive();
  Tap("Npc_Expedition");
  // The talk waits for the walk, so nothing is said right after the tap.
  EXPECT_FALSE(Shown("Label_Dialog"));
  Wait(2);
  EXPECT_EQ(Text("Label_Name"), "張遼");
  EXPECT_LT(DistanceTo("Npc_Expedition"), 1.5f);
  Tap("Collider");
  EXPECT_FALSE(Shown("Label_Dialog"));
  Tap("Npc_Expedition");  // he stands there already
  // Without a way to go, two tenths of a second must be enough.
  Until("Label_Dialog", 0.2);
  Tap("Collider");

  Tap("Npc_Lottery");
  // Steering by hand on the way gives up the goal, and the talk with it.
  Send(EventMainType::UserOprMoveEvent, nullptr);  // he changes his mind
  Wait(2);
  EXPECT_FALSE(Shown("Label_Dialog"));

  Tap("Npc_Expedition");
  GoTo(GameClient::ELimitSystemType_BuyCoin);  // or looks at something else
  // Longer than the whole walk would take, so a talk that was only late would show as well.
  Wait(4);
  EXPECT_FALSE(Shown("Label_Dialog"));
}

TEST_F(Lobby, WhoComesBackStandsBesideWhomHeWalkedUpTo) {
  Arrive();
  Tap("Npc_Expedition");
  // Long enough to set out, too short to arrive, as the next check makes sure.
  Wait(0.2);
  EXPECT_GT(DistanceTo("Npc_Expedition"), 1.5f);  // still on his way
  Open(ESubSys::BAG);
  Wait(1);
  ComeAgain();
  EXPECT_GT(DistanceTo("Npc_Expedition"), 1.2f);
  // Both bounds together mean the place for talking: not still on the way, and not inside the
  // person.
  EXPECT_LT(DistanceTo("Npc_Expedition"), 1.5f);
}

TEST_F(Lobby, NobodyStandsThereByHalves) {
  Arrive();
  EXPECT_TRUE(IsSeen("Npc_Campaign"));
  // A person is either wholly there or wholly faded; one whom buttons would cover in part belongs
  // to the latter until the player moves.
  EXPECT_FALSE(IsSeen("Npc_Mine"));  // behind the buttons
  Key("Right", 2);
  Wait(1);
  EXPECT_TRUE(IsSeen("Npc_Mine"));
}

TEST_F(Lobby, NobodyWhoOffersSomethingHidesAnother) {
  Arrive();
  // Places spread over the width of the town, as each brings other people in front of one another.
  for (Vec3 place : {Vec3{-15, 0, 3}, {-9, 0, -2}, {-6, 0, 7}, {0, 0, 3}, {8, 0, 0}, {15, 0, 7}}) {
    CommonBuildingsMgr::GetInstance()->SetLocalPlayerPosNoMove(place);
    Wait(0.3);
    auto people = Offering();
    for (const auto& one : people) {
      for (const auto& other : people) {
        // A faded person hides nobody and can't be hidden.
        if (one == other || !IsSeen(one->Name()) || !IsSeen(other->Name())) continue;
        Rect body = BodyOnScreen(Camera::Main(), one->Position());
        Rect hidden = body.Common(BodyOnScreen(Camera::Main(), other->Position()));
        // The bound is a fifth of the body's own area: of 50 by 100 less than 1000 may be hidden.
        // Each pair comes up twice, so either one is measured against his own size.
        EXPECT_LT(hidden.width * hidden.height, 0.2f * body.width * body.height)
            << one->Name().String() << " and " << other->Name().String() << " from " << place.x;
      }
    }
  }
}

TEST_F(Lobby, NoWeaponStandsBetweenThoseWhoTalk) {
  auto people = CommonBuildingsMgr::GetInstance();
  auto walkUpToEach = [&] {
    for (const auto& person : Offering()) {
      people->WalkUpTo(person->Position());
      // The player is placed on the side with the smaller x, whoever he talks to.
      EXPECT_LT(people->GetMyPlace({}).x, person->Position().x) << person->Name().String();
    }
  };
  Arrive();
  walkUpToEach();
  System()->ToOtherLevel();
  Until("Npc_FamilyShop");
  walkUpToEach();
}

TEST_F(Lobby, WhoIsSteeredBehindSomebodyStepsForth) {
  Arrive();
  System()->ToOtherLevel();
  Until("Npc_FamilyWar");
  Wait(1);
  auto me = CommonBuildingsMgr::GetInstance()->getMyPlayer();
  // The largest share of the player's own rectangle that a single person covers, from 0 for free
  // to 1 for fully hidden. Shares of several people aren't added up.
  auto hidden = [&] {
    Rect own = BodyOnScreen(Camera::Main(), me->GetPlayerPos());
    float most = 0;
    for (const auto& person : Offering()) {
      Rect common = own.Common(BodyOnScreen(Camera::Main(), person->Position()));
      most = std::max(most, common.width * common.height / (own.width * own.height));
    }
    return most;
  };
  // Searches backwards in steps of 0.05 for a place where somebody hides more than 0.45 of him,
  // and gives up at 4.
  for (float z = 1; hidden() <= 0.45f && z < 4; z += 0.05f) me->SetLocalPlayerPosNoMove({2.7f, 0, z});
  // A short touch of the key makes this a place to which he was steered, not one where he was put.
  Key("Up", 0.03);
  // Makes sure that he is still hidden after the step, or the last check would prove nothing.
  EXPECT_GT(hidden(), 0.4f);
  Wait(3);
  EXPECT_LT(hidden(), 0.1f);
}

TEST_F(Lobby, ASignLeadsToWhomItNames) {
  Arrive();
  // Exactly one is wanted, since the touch below is aimed at its position.
  auto signs = Sight::Find("LobbyNpcNames_Npc_Expedition/Label_Info");
  ASSERT_EQ(signs.size(), 1);
  Vec2 there = UICamera::Main()->ToScreen(signs[0]->Position());
  // The touch goes to a point on the screen instead of a named object, so it also proves that
  // nothing else lies over the sign.
  for (auto kind : {InputEvent::Kind::PointerDown, InputEvent::Kind::PointerUp})
    Input::Add({.kind = kind, .position = there});
  Until("Label_Dialog", 3);
  EXPECT_EQ(Text("Label_Name"), "張遼");
}

TEST_F(Lobby, KeysWalkUnlessAWindowIsOpen) {
  Arrive();
  // Holds the key for half a second and tells whether the player got more than 0.3 away, so a
  // little settling doesn't count as walking.
  auto walks = [this](const char* key) {
    auto place = [] { return CommonBuildingsMgr::GetInstance()->GetLocalPlayerPos({}); };
    Vec3 before = place();
    Key(key, 0.5);
    return Distance(place(), before) > 0.3f;
  };
  EXPECT_TRUE(walks("Left"));
  EXPECT_TRUE(walks("D"));

  // Of two keys for one way, the other is still held when one is let go.
  Input::Add({.kind = InputEvent::Kind::KeyDown, .text = "A"});
  // Pressed and let go while A is held, for both lead the same way.
  Key("Left", 0.1);
  // Shift leads nowhere by itself, so if he walks now, it is because of A.
  EXPECT_TRUE(walks("Shift"));
  Input::Add({.kind = InputEvent::Kind::KeyUp, .text = "A"});
  // Lets him come to a stop before the place is measured again.
  Wait(0.2);
  EXPECT_FALSE(walks("Shift"));

  Tap("Button_Mail");
  Wait(1);
  EXPECT_FALSE(walks("Left"));
}

TEST_F(Lobby, NobodyRunsOnWhereTheWayEnds) {
  Arrive();
  auto me = CommonBuildingsMgr::GetInstance()->getMyPlayer();
  // The key isn't let go in this test, so he must halt because of the ground, not because of the
  // key.
  Input::Add({.kind = InputEvent::Kind::KeyDown, .text = "D"});
  Wait(1);
  EXPECT_EQ(me->CurrentSkillID(), LobbyPlayerInfo::Run);
  Wait(5);
  // He must be seen standing, too, instead of running on the spot.
  EXPECT_EQ(me->CurrentSkillID(), LobbyPlayerInfo::Idle);
}

TEST_F(Lobby, PeopleOfferWhatIsOpen) {
  Arrive();
  Tap("Npc_Guard");
  Until("Button_1");
  EXPECT_EQ(Text("Button_0"), "武具の宝庫");
  EXPECT_EQ(Text("Button_1"), "符文の宝庫");
  Tap("Collider");
  // Changes just the record, so the next talk has to read the level anew.
  core->player_->player_level_ = 20;
  Tap("Npc_Guard");
  Until("Button_0");
  // One of the two places is closed at this level, and the second button now offers something
  // else.
  EXPECT_EQ(Text("Button_1"), "くわしく聞く");
  Tap("Collider");
  core->player_->player_level_ = 3;
  Tap("Npc_Guard");
  Until("Label_Dialog");
  EXPECT_TRUE(Text("Label_Dialog").Contains("17"));  // from which level on
  // With nothing open, the talk names the level instead of offering a button.
  EXPECT_FALSE(Shown("Button_0"));
  Tap("Collider");
  // Goes to him by name, so the test doesn't depend on his being in view.
  core->GetSubSysMgr()->GetSubSys<LobbySys>()->OnToLobbySpecifiedNpc("Npc_SkillActivity", LevelIdx::LOBBY);
  Until("Label_Dialog");
  EXPECT_TRUE(Text("Label_Dialog").Contains("修練場"));  // opens sooner than his other place
}

TEST_F(Lobby, PeopleAreThereAgainAfterATalkThatLedElsewhere) {
  Arrive();
  Tap("Npc_Guard");
  Until("Label_Dialog");
  Wait(0.5);
  // During a talk the others fade; the test leaves in this state without closing the talk.
  EXPECT_FALSE(IsSeen("Npc_Expedition"));
  Open(ESubSys::BAG);
  Wait(1);
  ComeAgain();
  Wait(1);
  EXPECT_TRUE(IsSeen("Npc_Expedition"));
}

TEST_F(Lobby, NothingElseIsSeenWhileSomebodySpeaks) {
  Arrive();
  const char* others[] = {"Button_Shop", "Label_GoldCount", "LobbyNpcNames_Npc_Guard"};
  Tap("Npc_Guard");
  Until("Label_Dialog");
  for (const char* other : others) EXPECT_FALSE(Shown(other)) << other;
  // What was hidden must be back right after the tap, as nothing waits in between.
  Tap("Collider");
  for (const char* other : others) EXPECT_TRUE(Shown(other)) << other;
}

TEST_F(Lobby, TheHallOpensAndLeadsBack) {
  Arrive();
  Tap("Npc_Family");
  Wait(2);
  System()->ToOtherLevel();
  Until("Npc_FamilyShop");
  Tap("Npc_FamilyShop");
  Until("Button_2");
  EXPECT_EQ(Text("Button_0"), "品を見る");
  Tap("Collider");
  // The button leads out of the hall, while the way in was taken by a direct call.
  Tap("ExitToLobby");
  Until("Npc_Campaign", 5);
  EXPECT_EQ(LobbySceneMgr::m_curIdx, LevelIdx::LOBBY);
}

TEST_F(Lobby, WhoStandsAsideInTheHallStandsStraight) {
  Arrive();
  System()->ToOtherLevel();
  Until("Npc_FamilyWar");
  Wait(1);
  auto npc = LobbySceneMgr::GetInstance()->GetNpcByName("Npc_FamilyWar");
  // Gives the horizontal place on the screen, which is enough to compare what should lie on one
  // upright line.
  auto seenAt = [](Vec3 point) { return Camera::Main()->WorldToScreen(point).x; };
  EXPECT_LT(seenAt(npc->Position()), 400);
  // The point at his feet and the one that hangs on him higher up may differ by no more than 2,
  // though he stands far from the middle of the picture.
  EXPECT_NEAR(seenAt(npc->Position()), seenAt(npc->Find("POSITION_BLOOD")->Position()), 2);
}

TEST_F(Lobby, WhoIsSentToSomebodyLeavesTheHall) {
  Arrive();
  System()->ToOtherLevel();
  Until("Npc_FamilyShop");
  Send(EventMainType::LobbyNPCGuide, ::Text("Npc_Campaign"));
  // Has to last for the loading of the town, the walk and the beginning of the talk.
  Until("Label_Dialog", 10);
  EXPECT_EQ(LobbySceneMgr::m_curIdx, LevelIdx::LOBBY);
}

TEST_F(Lobby, WhatOpensInTheHallIsPresentedInTheTown) {
  Do("family 800003");
  Arrive();
  System()->ToOtherLevel();
  Until("Npc_FamilyShop");
  // Reports the step from level 24 to 25, after which the button stays hidden until it has been
  // presented.
  NewSysOpenDialog::CheckLevelNeedShow(24, 25, nullptr);  // runes
  // Lets the screen notice what has become hidden.
  Changes::Tell();
  When([this] { return !Shown("Button_Rune"); });
  Tap("Btn_ExitFamily");
  // The presentation begins in the town and takes time, hence the longer limit.
  When([this] { return Shown("Button_Rune"); }, 10);
}

TEST_F(Lobby, NewSystemsArePresentedOneByOne) {
  Arrive();
  // Kept for a comparison at the end and not used otherwise, as the screen may be gone by then.
  auto* screen = System()->GetUI().Get();
  core->player_->player_level_ = 24;  // runes and pets aren't open
  Changes::Tell();
  When([this] { return !Shown("Button_Rune") && !Shown("Button_Pet"); });
  core->player_->player_level_ = 30;
  bool toLobby = false;
  EXPECT_FALSE(
      NewSysOpenDialog::CheckLevelNeedShow(24, 25, nullptr));  // the new level's window tells of runes
  // This step opens something that is told at once. The callback learns whether the player wants
  // to go to the lobby.
  EXPECT_TRUE(NewSysOpenDialog::CheckLevelNeedShow(29, 30, {core.Get(), [&](bool to) { toLobby = to; }}));
  EXPECT_EQ(Text("Label_SysName"), "霊獣");
  Tap("Btn_Center");
  EXPECT_TRUE(toLobby);

  // Going elsewhere and back gives the lobby a new screen, which must still know what waits to be
  // presented.
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::CARDSBAG));
  PubMethod::ToLobby();
  Wait(1);
  ASSERT_TRUE(Shown("NewSysOpen"));
  // A button shows only after its own presentation, so the second of two has to wait for the
  // first.
  EXPECT_FALSE(Shown("Button_Rune"));
  Wait(3);
  EXPECT_TRUE(Shown("Button_Rune"));
  Wait(3);
  EXPECT_TRUE(Shown("Button_Pet"));
  EXPECT_FALSE(Shown("NewSysOpen"));
  EXPECT_NE(System()->GetUI().Get(), screen);
}

TEST_F(Lobby, WhoTouchesFarOffWalksToTheEdge) {
  Arrive();
  auto me = CommonBuildingsMgr::GetInstance()->getMyPlayer();
  // Far outside the town; he has to stop at its edge, at about 29.6, instead of refusing to go.
  me->DoSetPlayerPos({200, 0, 2});
  Wait(8);
  EXPECT_NEAR(me->GetPlayerPos().x, 29.6, 0.5);
}

// From there many people stand behind each other, and some behind buttons.
TEST_F(Lobby, SignsCanBeReadFromTheRim) {
  Arrive();
  Wait(1);
  EXPECT_TRUE(Shown("LobbyNpcNames_Npc_Guard")) << "he stands between two others";
  // Holding the key for 3 seconds brings him to the side of the town, from where people line up
  // behind each other.
  Key("A", 3);
  Wait(1);
  std::vector<Rect> signs;
  for (const Ref<GameObject>& label : Sight::Find("Label_Info")) {
    auto corners = label->Get<Label>()->GetWorldCorners();
    // Corners 0 and 2 lie opposite each other, so their difference gives the width and the height.
    signs.push_back({corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y});
    for (Vec3 corner : corners) {
      // Asked at each corner, so a button that lies over just the end of a sign is found, too.
      EXPECT_FALSE(UICamera::WidgetAt(UICamera::Main()->ToScreen(corner)))
          << label->Get<Label>()->GetText().String();
    }
  }
  // Without a least number the test would also pass if all signs were hidden.
  EXPECT_GE(signs.size(), 4);
  for (std::size_t i = 0; i < signs.size(); ++i) {
    // With j below i, each pair is compared once and no sign with itself.
    for (std::size_t j = 0; j < i; ++j) EXPECT_FALSE(signs[i].Overlaps(signs[j])) << i << " and " << j;
  }
}

TEST_F(Lobby, WhatIsHeldLiesBehindOneButtonUnlessItIsLittle) {
  Arrive();
  auto ui = System()->GetUI();
  const char* activities[] = {"Button_FightRank", "Button_TimeGod",  "Button_LuckyCat", "Button_Indiana",
                              "Button_Groupon",   "Button_Roulette", "Button_Scratch",  "Button_Sortition"};
  // Clears whatever the date has brought, so that the eight below are the ones that count.
  for (auto* feature : InLobby::All()) ui->ShowLobbyBtn(feature->button, false);
  for (const char* button : activities) ui->ShowLobbyBtn(button, true);
  // Eight are too many to lie open, so they go behind the common button.
  EXPECT_FALSE(Shown("Button_FightRank"));
  ui->SetNewTipActived("Button_Sortition", true);
  ui->SetCountdown("Button_Roulette", "3分");
  ui->FoldActivities();
  // The common button has to pass on the dot and the countdown of what it hides, or nobody would
  // see them.
  EXPECT_TRUE(Shown("Btn_MoreActivities/Sprite_New"));
  EXPECT_EQ(Text("Btn_MoreActivities/Label_RemainTime"), "3分");
  Tap("Btn_MoreActivities");
  EXPECT_TRUE(Shown("Button_Sortition"));
  Tap("Btn_Fold");
  EXPECT_FALSE(Shown("Button_Sortition"));
  // Takes away the first six of the eight. The two that are left lie open, and the common button
  // is no longer needed.
  for (int i = 0; i < 6; ++i) ui->ShowLobbyBtn(activities[i], false);
  EXPECT_TRUE(Shown("Button_Sortition"));
  EXPECT_FALSE(Shown("Btn_MoreActivities"));
}

TEST_F(Lobby, ButtonsFillTheFirstSlotsOfTheirGroup) {
  Arrive();
  auto ui = System()->GetUI();
  for (auto* feature : InLobby::All()) ui->ShowLobbyBtn(feature->button, false);
  // A button's slot is the object that it hangs below, so moving up means getting another parent.
  auto slotOf = [](const char* button) { return World::FindActive(button)->Parent()->Name(); };
  ui->ShowLobbyBtn("Button_FightRank", true);
  ui->ShowLobbyBtn("Button_TimeGod", true);
  // Second in its group as long as the other shows; once that one goes, it moves up and leaves no
  // gap.
  EXPECT_EQ(slotOf("Button_TimeGod"), "TopPos2_1");
  ui->ShowLobbyBtn("Button_FightRank", false);
  EXPECT_EQ(slotOf("Button_TimeGod"), "TopPos2_0");
  // A name that no button bears must be passed over without an error.
  ui->ShowLobbyBtn("Button_Unknown", true);
}

// The second click would fall on the ground below, and make him forget where he was going.
TEST_F(Lobby, ADoubleClickOnAWayLeadsThere) {
  Do("level 60");
  Arrive();
  Tap("Button_PvE");
  Wait(0.5);
  // The first click closes the list and sends him off, the second meets what lies beneath.
  DoubleClick("SpecialEnterSysDialog/0");
  // Allows for a long walk; a goal that was forgotten shows as a talk that doesn't come.
  EXPECT_NO_THROW(Until("NewSysOpenTalkDialog", 20));
}

TEST_F(Lobby, OpenWaysShowWhatANewLevelOpens) {
  Do("level 18");
  Arrive();
  Tap("Button_PvE");
  Wait(0.5);
  // Counts the ways that are marked as closed in the open list.
  auto locked = [] { return Sight::Find("SpecialEnterSysDialog/Sprite_UnOpen").size(); };
  auto before = locked();
  // The level rises while the list is open, so it has to renew itself without being opened again.
  Do("level 60");
  Wait(0.5);
  EXPECT_LT(locked(), before);
}

// What one merely could do is told until it was followed, and again with a new reason or on a new day.
TEST_F(Lobby, ACalmDotIsOutOnceFollowed) {
  const char* dot = "Button_PvE/Sprite_RedTip";
  // Opens the ways and closes them again, which counts as following the dot. Coming back lets the
  // button decide anew.
  auto follow = [this] {
    Tap("Button_PvE");
    Tap("SpecialEnterSysDialog/Btn_Close");
    ComeAgain();
  };
  Arrive();
  EXPECT_TRUE(Shown(dot));
  follow();
  EXPECT_FALSE(Shown(dot));
  constexpr int ways = 7;
  // Reports for the ways 1 to 7 that there is nothing to tell, so that the same reasons count as
  // new ones afterwards.
  for (int way = 1; way <= ways; ++way) CalmTips::Shows(Str("Way", way), false);  // the reasons have ended
  ComeAgain();
  EXPECT_TRUE(Shown(dot));
  follow();
  // Here the reasons haven't changed; the later day alone brings the dot back.
  Do("date 2027-03-05 12:00");
  ComeAgain();
  EXPECT_TRUE(Shown(dot));
}

TEST_F(Lobby, AChallengeRunsOut) {
  Do("resetApplyPvpSetting");  // no other one comes
  Arrive();
  // Four seconds from now. The list is kept by the time at which a challenge ends.
  auto end = static_cast<std::int64_t>(GameClient::getDateSec()) + 4;
  core->receive_pvp_list_.Set(end, New<GameClient::Locate_PlayerInfo_Pack>());
  Send(EventMainType::LobbyRefreshRedTip, nullptr);
  Until("Btn_PK/Label_RemainTime", 1.1);
  ::Text left = Text("Btn_PK/Label_RemainTime");
  EXPECT_TRUE(left.EndsWith("秒"));
  Wait(1.1);
  // The texts are compared, not numbers. Below ten seconds there is one digit, so 3 sorts before 4
  // as it should.
  EXPECT_LT(Text("Btn_PK/Label_RemainTime"), left);
  // Together with the waits before, more than the four seconds have passed.
  Wait(3);
  EXPECT_FALSE(Shown("Btn_PK"));
}

TEST_F(Lobby, NewsAreLeafedThroughAfterALogin) {
  Arrive();
  // Makes the player a day old, as 86400 seconds are one day.
  core->player_->create_time_ = static_cast<std::int64_t>(GameClient::getDateSec()) - 86400;
  EXPECT_FALSE(Shown("BulletinPanel"));
  System()->ExitSys();
  auto request = New<LobbySysPara>(true, -1);
  // Tells the lobby that the player comes from the login; the arrival at the start of the test
  // showed no news.
  request->m_lastSys = ESubSys::LOGIN;
  System()->EnterSys(0, request);
  Until("Texture_Bulletin", 5);
  Picture("news");
  Tap("Btn_Bulletin");
  EXPECT_TRUE(Shown("BulletinPanel"));
  Tap("Btn_Bulletin");
  EXPECT_FALSE(Shown("BulletinPanel"));
}

TEST_F(Lobby, TasksLeadToPeople) {
  // Has to be known before the arrival, because the screen is told to follow this task as it
  // opens.
  Quest(11, GameClient::EQuestType_Branch, 1, "Npc_Arena");
  Arrive(12, 11);
  Wait(3);
  EXPECT_LT(DistanceTo("Npc_Arena"), 1.5f);
  EXPECT_EQ(Text("Label_Name"), "夏侯惇");
  Tap("Collider");
  Send(EventMainType::LobbyDialogGoEvent, 99);
  // A number without a task is answered with a message that contains it, and not with silence.
  EXPECT_TRUE(Text("FlashDialog").Contains("99"));  // no such task
}

TEST_F(Lobby, TasksLeadToWhatOnlyHasAButton) {
  // The goal is the name of a button, so there is nobody to walk to, and what it opens must come
  // up by itself.
  Quest(11, GameClient::EQuestType_Branch, 1, "Button_NearBy");
  Arrive(12, 11);
  Until("RoleListPanel");
}

TEST_F(Lobby, ALevelThatAQuestBringsIsTold) {
  Do("stage 1 1");
  Do("reward 5 1690");  // a little more is needed
  Arrive();
  // Hands in the task of the first stage, whose reward lifts the player from level 30 to 31.
  Send(EventMainType::LobbyDialogGoEvent, 1001);
  Wait(2);
  // The two windows come one after the other, and the second waits until the first is confirmed.
  EXPECT_FALSE(Shown("LeadLevelupDialog"));  // what was won comes first
  Tap("RewardBoxDialog/Button_Confirm");
  EXPECT_TRUE(Shown("LeadLevelupDialog"));
  EXPECT_EQ(Text("Label_CurLeadLevel"), "31");
}

TEST_F(Lobby, LessonsHoldTheirBreath) {
  Arrive();
  Tap("Button_Open");
  Wait(0.5);
  // The menu is moved, not switched off, so its place tells whether it is open: 0 when open, 700
  // when closed.
  auto menuAt = [] { return World::FindActive("MenuRow")->LocalPosition().x; };
  EXPECT_EQ(menuAt(), 700);  // beyond the edge
  auto lesson = New<GuideEventData>();
  lesson->SysType = ESubSys::LOBBY;
  // The start of a lesson alone is enough for the lobby to count as busy.
  lesson->Type = EGuideState::StartGuide;
  Send(EventMainType::GuideEvent, lesson);
  EXPECT_FALSE(System()->CheckLobbyGuideFinish());
  // The same object is sent again with another state, as one lesson goes through several.
  lesson->Type = EGuideState::UIGuide;
  Send(EventMainType::GuideEvent, lesson);
  Wait(0.2);
  // The lesson may point at a button in the menu, so the menu has to open without a tap.
  EXPECT_EQ(menuAt(), 0);
  EXPECT_FALSE(System()->CheckLobbyGuideFinish());
}

TEST_F(Lobby, AClosedMenuStaysClosed) {
  Arrive();
  Tap("Button_Open");
  Wait(1);
  auto again = New<LobbySysPara>(true, -1);
  again->m_forceChange = true;
  PubMethod::ChangeSys(again);
  Wait(2);
  auto menu = core->GetUICameraGO()->Find("MenuRow");
  // The screen was entered anew with force, yet the player's choice must outlast that.
  EXPECT_EQ(menu->LocalPosition().x, 700);
  Tap("Button_Open");
  Wait(1);
  EXPECT_EQ(menu->LocalPosition().x, 0);
}

TEST_F(Lobby, TheCameraComesCloserInSteps) {
  // Used by itself, without a lobby around it, so positions can be compared exactly.
  auto camera = New<LobbyCameraMgr>();
  auto seen = camera->GetCameraComponent();
  camera->SetFollowPos({1, 0, 0});
  // Follows the player's x, while the height and the distance belong to the step that the camera
  // starts with.
  EXPECT_EQ(seen->Owner()->Position(), (Vec3{1, 3.4f, 12}));
  camera->SetFollowPos({28, 0, 0});
  EXPECT_EQ(seen->Owner()->Position().x, 24);  // stays in the town
  // More calls than there are steps, to show that the closest one isn't passed.
  for (int i = 0; i < 25; ++i) camera->SetFov(1);
  camera->SetFollowPos({});
  EXPECT_EQ(seen->fieldOfView, 20);
  // The closest step stands higher and nearer than the first and looks down by 21 degrees, as
  // checked below.
  EXPECT_EQ(seen->Owner()->Position(), (Vec3{0, 4.5f, 8.7f}));
  EXPECT_NEAR(seen->Owner()->Euler().x, 21, 0.01);
  camera->SetFollowPos({28, 0, 2});
  EXPECT_EQ(seen->Owner()->Position().x, 28);  // else it would lose the player
  camera->LockFov(true);
  // A locked camera keeps its step, so the view stays at 20.
  camera->SetFov(0);
  EXPECT_EQ(seen->fieldOfView, 20);
}

TEST_F(Lobby, WhoIsLedOnAtOnceFindsTheTownAsItWas) {
  Do("level 35");
  Arrive();
  // The way leads out of the lobby and back at once, so leaving and arriving overlap.
  EXPECT_TRUE(GoTo(GameClient::ELimitSystemType_Dungeon));  // without a team it leads back, and asks
  Until("TeamInviteShowDialog", 5);
  Wait(1);
  // If the leaving were finished after the return, the people would be gone.
  EXPECT_TRUE(World::FindActive("Npc_Campaign"));
}

// Activities come and go within a fortnight; each button is touched on the first day that it shows. The
// window that it opens is there again for who has been to the store meanwhile.
TEST_F(Lobby, EveryButtonAnswersAndLeadsBack) {
  // Buttons that merely open a further choice are spared the errand to the store.
  const std::set<std::string> onlyLeadOn = {"Button_PvE", "Button_PvP", "Button_Lobi2", "Btn_PK"};
  Do("level 60");
  // Kept over all days, so a button is tried once, however long it stays.
  std::set<std::string> touched;
  for (int day = 1; day <= 14; ++day) {
    Do(Str("date 2026-03-", day < 10 ? "0" : "", day, " 12:00"));
    ComeAgain();
    if (day == 1) Tap("Btn_Show");  // the strip at the left
    for (auto* feature : InLobby::All()) {
      std::string button = feature->button;
      // The order matters: insert() runs last, so a button that isn't shown today isn't marked as
      // touched and gets its turn on a later day.
      if (button.empty() || !Shown(button) || !touched.insert(button).second) continue;
      int pages = 0;  // of the web
      // Opening a web page changes nothing on the screen, so the log has to tell of it.
      int listener = ListenToLog(
          [&](LogLevel, const std::string& line) { pages += line.find("opens http") != line.npos; });
      auto before = Windows();
      Tap(button);
      double waited = 0;  // some send the player on a walk to somebody
      // Leaving the lobby, a changed set of windows, a talk, a message or a web page each count as
      // an answer. The loop ends with the first of them, or after 6 seconds.
      while (IsHere() && Windows() == before && !Shown("Label_Dialog") && !Shown("FlashDialog") && !pages &&
             waited < 6) {
        Wait(0.1);
        waited += 0.1;
      }
      EXPECT_LT(waited, 6) << button << " doesn't answer on day " << day;
      // The listener refers to the local counter, so it must be gone before this round ends.
      StopListeningToLog(listener);
      Wait(0.5);
      bool isTalk = Shown("Label_Dialog");
      // What opened is tested for its return only if the player is still here. Talks are left out,
      // for they end when he goes.
      if (IsHere() && Windows() != before && !isTalk && !onlyLeadOn.contains(button)) {
        auto open = Windows();
        Open(ESubSys::ChargeSys);
        Tap("Charge_CloseBtn");
        Until("LobbySystem");
        Wait(1);
        EXPECT_EQ(Windows(), open) << button << " isn't found again after an errand";
      }
      ComeAgain();
      // After coming back no window may be open that wasn't there before the tap, or it would
      // disturb the next button.
      for (const std::string& window : Windows())
        EXPECT_TRUE(before.contains(window)) << button << " leaves " << window;
    }
  }
  EXPECT_GT(touched.size(), 30u);
}

TEST_F(Lobby, EveryFeaturesButtonIsInTheTree) {
  for (auto* feature : InLobby::All()) {
    // A feature without a button passes, as there is nothing to look for.
    bool isThere = !feature->HasButton() || core->GetUICameraGO()->Find(feature->button);
    EXPECT_TRUE(isThere) << "add it to LobbySystem.xml: " << feature->button;
  }
}

TEST_F(Lobby, AClosedMenuTellsOfWhatItHides) {
  auto menu = core->GetUICameraGO()->Find("Panel_Right");
  for (auto* feature : InLobby::All()) {
    auto button = feature->HasButton() ? core->GetUICameraGO()->Find(feature->button) : nullptr;
    if (!button) continue;
    // Holds in both directions: the closed menu tells of a button that lies in it, and not of one
    // that lies elsewhere.
    EXPECT_EQ(feature->toldByMenu, button->IsBelow(menu)) << feature->button;
  }
}

TEST_F(Lobby, EachLoginAsksAnew) {
  Do("level 35");
  Do("coin 100000");
  // The second round shows that neither the dot nor the silence depends on what the first one left
  // behind.
  for (int login = 0; login < 2; ++login) {
    ComeAgain();
    Until("Button_Farm/Sprite_RedTip", 5);  // fish can be caught
    // In the second round this would find the notice of the session before, if it had been kept.
    EXPECT_FALSE(Shown("=昨日の知らせ"));
    core->GetSubSysMgr()->Announce("昨日の知らせ");
    Until("=昨日の知らせ", 60);
    PubMethod::ToLoginCall(LoginType::ReLogin);
    Until("EnterGameBox", 60);
    Tap("EnterGameBox/Btn_EnterGame");
    When([this] { return IsHere(); });
  }
}

TEST_F(Lobby, WhoHasPlayedForAWeekIsAskedHowHeLikesTheGame) {
  // Sets the date before the new login, so that the login itself already falls on that day.
  auto logInOn = [this](const char* day) {
    Do(day);
    PubMethod::ToLoginCall(LoginType::ReLogin);
    Until("EnterGameBox", 60);
    Tap("EnterGameBox/Btn_EnterGame");
    When([this] { return IsHere(); });
  };
  logInOn("date 2027-03-20 12:00");  // he returns after a year
  Wait(10);
  // After a long absence he isn't asked on the first day; the login on the next day brings the
  // question.
  EXPECT_FALSE(Shown("AppRateDialog"));
  logInOn("date 2027-03-21 12:00");
  Until("AppRateDialog", 10);
  Picture("rating");
  Tap("AppRateDialog/Btn_Close");
  ComeAgain();
  // Once closed, the question may not return with the next visit to the lobby.
  EXPECT_FALSE(Shown("AppRateDialog"));
}

// Uses the plain fixture, so the player stays at the level with which he begins.
TEST_F(Play, TheLetterBoxGlowsUntilAllIsRead) {
  auto glows = [] { return static_cast<bool>(World::FindActive("FX_S_Emaill")); };
  When(glows, 10);
  // Marks the letters as read but leaves what they brought, which must keep the glow alive.
  for (std::int64_t letter : core->mail_bag_->game_mails_.Keys()) Do(Str("modMailState ", letter));
  EXPECT_TRUE(glows());  // for what they brought
  for (std::int64_t letter : core->mail_bag_->game_mails_.Keys()) Do(Str("getMailAccessory ", letter));
  When([&] { return !glows(); }, 10);
}

TEST_F(Play, ANewLevelBringsItsButtons) {
  EXPECT_FALSE(Shown("Button_LotteryBox"));
  Do("level 30");
  // The lobby isn't entered again, so the open screen has to add the button by itself.
  Until("Button_LotteryBox", 10);
}

TEST(LobbyTips, TheLastRowForALevelCounts) {
  auto tips = New<LobbyTipsConfigMap>();
  // Rows hold the first level, the level before which they end, and texts parted by bars. The
  // header, the row with a single field and the trailing \r must do no harm.
  tips->SetMapCsv({"header", "1,10,A|B", "5,20,C||D\r", "7", "3,3,E"});
  auto at = [&](int level) { return Join(tips->GetTipsList(level), "/"); };
  // The last row runs from 3 to 3 and so holds no level, which leaves level 3 to the first row.
  EXPECT_EQ(at(3), "A/B");
  // Level 7 lies in two rows, and the later one counts. The empty text between its two bars is
  // kept.
  EXPECT_EQ(at(7), "C//D");
  // The row from 5 to 20 ends before 20, so no text is left for that level.
  EXPECT_EQ(at(20), "");
}

}  // namespace
