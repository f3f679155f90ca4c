// Teams, the dungeons that two of them storm, and the lottery for what they win there.
#include "abi/CompetitionEnums.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "clientdll/raise/Team.h"
#include "game/core/SubSysMgr.h"
#include "game/native/config/SocialData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/model/MailBag.h"
#include "game/native/model/Player.h"
#include "game/pve/dungeon/PointLotteryDialog.h"
#include "game/pve/dungeon/TeamMatchDialog.h"
#include "game/pve/dungeon/TeamMatchPveSys.h"
#include "game/pve/team/MyTeamSysUI.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/pve/team/UILobbyTeamPanel.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Rewards.h"
#include "tests/Play.h"
#include "tests/lobby/Misses.h"

using namespace GameClient;

// Plays teams from their founding to the dungeon and the lottery, partly through the screens and
// partly through commands. Create founds a team, Fill calls companions until there are three
// members, and SetOut takes them into the dungeon; each of them starts with the one before. The
// tests read the team from core and from TeamSysMgr, and hand some messages straight to their
// handlers as if they had just arrived. Companions answer in their own time, so a test waits for
// the state it needs before the next step.
class Teams : public Play {
 protected:
  Teams() {
    Do("level 40");
    for (int hero : {1101, 1102, 1104, 1106, 1206, 1402}) Do(Str("hero ", hero, " level 40 rank 12 star 5"));
  }
  void Create() {
    TeamSysMgr::GetInstance()->Show();
    Tap("Btn_CreatTeam");
    When([&] { return Shown("MyTeamSys"); });
  }
  void Fill() {
    Create();
    Tap("Btn_OneKeySub");
    When([&] { return Members() == 3; });
  }
  // Without a team there is no list, which counts as 0. So a test may wait for members before
  // there are any.
  int Members() { return core->team_members_ ? core->team_members_.Count() : 0; }
  void SetOut() {
    Fill();
    // One refusal ends a call, so it is repeated every 20 seconds until the dungeon has become the
    // current subsystem.
    while (core->CurSubSys() != ESubSys::TeamMatchPveSys) {
      TeamMatchDialog::GetInstance()->InviteToMatchTeamPvE();
      Wait(20);  // somebody may decline
    }
    // The subsystem can be current while the loading screen still covers it, and taps would go
    // astray then.
    When([&] { return Shown("TeamMatchPveSys") && !Shown("LoadingSystem"); });
  }
  Ref<Dungeon_Warrior> Self() { return TeamMatchPveSys::GetDungeon_Warrior(getPlayerDBId()); }
};

TEST_F(Teams, FillUpAndEmpty) {
  Create();
  EXPECT_TRUE(Shown("MyTeamNullItem"));
  EXPECT_EQ(Text("GoalLabel"), "官渡の砦");
  Tap("Btn_OneKeySub");
  Tap("Btn_OneKeySub");
  // The second tap follows at once and must be told to wait. Its answer is the toast at index 1,
  // after that of the first tap.
  EXPECT_EQ(Toasts()[1], "少し待ってから、もう一度誘いましょう");
  When([&] { return Members() == 3; });
  EXPECT_FALSE(Shown("MyTeamNullItem"));
  // Index 0 is the player himself, so the first companion is at 1.
  auto mate = TeamSysMgr::GetInstance()->TeamPartnweList[1];
  Tap(Str("=", mate->playerName_));
  Tap("btn_KickTeam");
  EXPECT_EQ(Members(), 2);
  EXPECT_TRUE(Shown("MyTeamNullItem"));
  Tap(Str("=", TeamSysMgr::GetInstance()->TeamPartnweList[1]->playerName_));
  EXPECT_TRUE(Shown("PlayerManagerPanel"));
  TeamSysMgr::GetInstance()->MyTeamUI->ShowMyTeamItem();  // as somebody joins
  // The panel about a companion is still open over the team's screen here, and has to vanish along
  // with it.
  Do("team_leave");
  EXPECT_FALSE(Shown("MyTeamSys"));
  EXPECT_FALSE(Shown("PlayerManagerPanel"));
  Create();
  Tap("Btn_ExitTeam");
  EXPECT_FALSE(Shown("MyTeamSys"));
  EXPECT_FALSE(core->team_info_);
}

TEST_F(Teams, KnowThePlayerAsHeIsNow) {
  Create();
  // Looks the entry up on each call, since an update may put another object in its place.
  auto card = [] { return TeamSysMgr::GetInstance()->TeamPartnweList[0]; };
  int before = card()->fight_ability_;
  Do("hero 1101 level 40 rank 13 star 8");
  When([&] { return card()->fight_ability_ > before; }, 5);
  Do("money 1000");
  Do("updatePlayerName 桃園の客人");
  When([&] { return card()->playerName_ == "桃園の客人"; }, 5);
}

TEST_F(Teams, AreLedByWhoTakesAnotherName) {
  Create();
  Do("money 1000");
  Do("updatePlayerName 桃園の客人");
  // Reading the toasts also empties them. What the change of name had to say is dropped here, so
  // the one found below comes from leaving.
  Toasts();
  Tap("Btn_ExitTeam");
  EXPECT_TRUE(Toasts().Contains("隊を離れました"));
}

TEST_F(Teams, WhoInvitedLeavesNoWindowBehind) {
  for (int visits = 0; visits < 3; ++visits) {
    // Only the first visit founds a team; the later ones open the screen of the team that is
    // already there.
    visits ? TeamSysMgr::GetInstance()->Show() : Create();
    When([&] { return Shown("MyTeamSys"); });
    Tap("Btn_InvirationPlayer");
    Tap("InvirationPanel/bg");
    Tap("MyTeamSys/Btn_Back");
  }
  EXPECT_LE(LiveObjects()["MyTeamSysUI"], 1);  // the last one, until the next opens
}

TEST_F(Teams, CanBeJoined) {
  TeamSysMgr::GetInstance()->Show();
  When([&] { return Shown("JoinTeamItem"); });
  EXPECT_FALSE(Shown("Btn_Automatch"));  // without a goal
  Tap("=官渡の砦");
  Tap("BtnLevelSelect");
  EXPECT_TRUE(Shown("Btn_Automatch"));
  Tap("JoinTeamItem/Btn_Entry");
  When([&] { return Shown("MyTeamSys"); });
  EXPECT_FALSE(TeamSysMgr::GetInstance()->IsLeader());
  Toasts();
  Tap("Btn_GoalSetUp");
  EXPECT_EQ(Toasts()[0], "目標を決められるのは隊長だけです");
  When([&] { return Shown("TeamInviteShowDialog"); });  // the leader sets out once all are there
  EXPECT_EQ(Text("Label_Content0"), "「官渡の砦」へ出陣します。準備はいいですか？");
  Tap("TeamInviteShowDialog/Button_Cancel");
  EXPECT_EQ(Toasts().Count(), 1);
  Wait(60);
  EXPECT_FALSE(Shown("TeamInviteShowDialog"));  // not again at once
  When([&] { return Shown("TeamInviteShowDialog"); }, 120);
  GoOnTouching(3, 0.3);  // the button lies there again, but that was meant for something else
  for (const char* key : {"Return", "Escape", "Space", "Return"}) {  // which were meant for something else
    // A question that has just opened must not take a touch or key begun before it. The four
    // strokes last 1.2 seconds together, longer than the pause that is enough below, so what
    // counts is the quiet since the last input and not the age of the window.
    Key(key);
    Wait(0.3);
  }
  EXPECT_TRUE(Shown("TeamInviteShowDialog"));
  Wait(0.6);
  Key("Return");
  EXPECT_FALSE(Shown("TeamInviteShowDialog"));
  When([&] { return Shown("TeamMatchPveSys"); });
}

TEST_F(Teams, OfOthersAreFoundByTheirLeaders) {
  auto teams = TeamSysMgr::GetInstance();
  Do("date 2026-03-04 14:30");
  Do("team_browse_teams 0");
  auto team = teams->JoinTeamInfoList.Find([](auto& other) { return other->leader_id_ == 700002; });
  ASSERT_TRUE(team);
  Do("date 2026-03-04 15:30");  // somebody before them has left
  Do("team_browse_teams 0");
  // Joins by the id that was read an hour earlier. If ids followed the place in the list, the
  // departure of an earlier team would lead to another leader.
  Do(Str("team_join ", team->id_));
  When([&] { return Members() > 0; });
  EXPECT_EQ(core->team_info_->leader_id_, 700002);
}

TEST_F(Teams, DoNotInviteWhoIsAway) {
  Do("date 2026-03-04 20:00");
  Create();
  Toasts();
  Do("team_invite 0 図書係の荀");
  EXPECT_EQ(Toasts()[0], "図書係の荀さんはいま不在です");
}

TEST_F(Teams, ChangeTheirGoalWithinItsLevels) {
  Create();
  Tap("Btn_GoalSetUp");
  Tap("maxLvJian");
  Tap("Btn_ok");
  EXPECT_EQ(Text("LevelImitLabel"), "32～59");
  Tap("Btn_GoalSetUp");
  Tap("ChangeGoalPanel/Btn_AllActivity");
  Tap("Btn_ok");
  EXPECT_EQ(Toasts()[0], "先に目標を選んでください");
  Tap("ChangeGoalPanel/Btn_Scenes");
  Tap("BtnLevelSelect");
  // Choosing the goal anew sets the levels to 32 and 40. The next two taps try to go below and
  // above that, and each brings a toast and changes nothing; one more tap lowers the top to 39.
  EXPECT_EQ(Text("minLabel"), "32");
  EXPECT_EQ(Text("maxLabel"), "40");
  Tap("minLvJian");
  Tap("maxLvJia");
  EXPECT_EQ(Toasts().Count(), 2);
  Tap("maxLvJian");
  Tap("IsAutomatch");
  Tap("Btn_ok");
  EXPECT_EQ(Text("LevelImitLabel"), "32～39");
  EXPECT_FALSE(TeamSysMgr::GetInstance()->TeamAutomatch);
}

TEST_F(Teams, LookForTheLevelsThatTheirGoalSays) {
  Create();
  Do("team_auto_match 1 1 20010 50 60");
  When([&] { return Members() == 3; }, 120);
  for (const auto& member : core->team_members_) {
    // The player is at level 40 himself, below the 50 that was asked for, so he is left out of the
    // check.
    EXPECT_TRUE(member->p_id_ == getPlayerDBId() || member->lev_ >= 50) << member->lev_;
  }
}

TEST_F(Teams, AreKnownAfterAnotherLogin) {
  Create();
  PubMethod::ToLoginCall(LoginType::ReLogin);
  Until("EnterGameBox");
  Tap("EnterGameBox/Btn_EnterGame");
  Until("BulletinPanel");
  Tap("Btn_Bulletin");
  // The members are waited for before the team's screen opens, so the login itself has to bring
  // the team back.
  When([&] { return Members() > 0; });
  TeamSysMgr::GetInstance()->Show();
  Tap("Btn_ExitTeam");
  EXPECT_FALSE(core->team_info_);
}

TEST_F(Teams, WhoeverHandsOverTheLeadIsAskedNoMore) {
  Do("applicants 2");
  auto sys = TeamSysMgr::GetInstance();
  sys->Show();
  // One of the two applicants is let in so that somebody can take over the lead. The other stays
  // in the list and keeps the mark lit until then.
  Do(Str("team_join_accept ", sys->ApplicateDataList[0]->p_id_));
  EXPECT_TRUE(Shown("Btn_Application/haveSprite"));
  Tap("Btn_MyTeamAuto");
  EXPECT_TRUE(Shown("Btn_MyTeamAuto/type2"));
  Do(Str("team_change_leader ", sys->TeamPartnweList[1]->p_id_));
  EXPECT_FALSE(Shown("Btn_Application/haveSprite"));
  EXPECT_FALSE(Shown("Btn_MyTeamAuto/type2"));
}

TEST_F(Teams, WhoWasTurnedAwayComesBackOnlyWhenInvited) {
  Do("applicants 3");
  auto sys = TeamSysMgr::GetInstance();
  sys->Show();
  // A copy, because refusing, accepting and clearing all change the list, while the ids are still
  // needed afterwards.
  auto unwanted = sys->ApplicateDataList.Copy();
  // Each applicant is turned away in another manner: the first is refused, the second let in and
  // sent off again, the third cleared with the list. The search for members must bring back none
  // of them.
  Do(Str("team_reject_applier ", unwanted[0]->p_id_));
  Do(Str("team_join_accept ", unwanted[1]->p_id_));
  Do(Str("team_kick_partner ", unwanted[1]->p_id_));
  Do("team_clearApplies");
  Tap("Btn_MyTeamAuto");
  When([&] { return Members() == 3; });
  for (const auto& one : unwanted) EXPECT_FALSE(sys->FindPartner(one->p_id_));
  Tap("Btn_MyTeamAuto");
  // Three are a whole team, so a place has to be freed before anybody can be invited.
  Do(Str("team_kick_partner ", sys->TeamPartnweList[2]->p_id_));
  Do(Str("team_invite 0 ", unwanted[1]->playerName_));
  When([&] { return static_cast<bool>(sys->FindPartner(unwanted[1]->p_id_)); });
}

TEST_F(Teams, AreCalledByNobodyOnceTheyAreWhole) {
  Do("applicants 3");
  auto sys = TeamSysMgr::GetInstance();
  // The player and two accepted applicants make three. The third applicant stays in the list, so
  // MyTeamHaveReward is still true, while SomebodyWaits also depends on a free place and turns
  // false.
  for (int i = 0; i < 2; ++i) {
    EXPECT_TRUE(sys->SomebodyWaits());
    Do(Str("team_join_accept ", sys->ApplicateDataList[0]->p_id_));
  }
  EXPECT_TRUE(sys->MyTeamHaveReward());
  EXPECT_FALSE(sys->SomebodyWaits());
  sys->Show();
  EXPECT_FALSE(Shown("Btn_Application/haveSprite"));
  // With a place free again, the applicant who was left over counts once more, and the mark
  // returns without a new application.
  Do(Str("team_kick_partner ", sys->TeamPartnweList[1]->p_id_));
  EXPECT_TRUE(Shown("Btn_Application/haveSprite"));
}

TEST_F(Teams, CloseTheAnswerToApplicantsWithTheirScreen) {
  Do("applicants 1");
  TeamSysMgr::GetInstance()->Show();
  Tap("Btn_Application");
  Tap("ApplicateItem");
  EXPECT_TRUE(Shown("ApplicatePanel"));
  Do("team_leave");
  EXPECT_FALSE(Shown("ApplicatePanel"));
}

TEST_F(Teams, LoseWhoNeverGetsReady) {
  TeamSysMgr::GetInstance()->Show();
  When([&] { return Shown("JoinTeamItem"); });
  Tap("JoinTeamItem/Btn_Entry");
  When([&] { return Shown("MyTeamSys"); });
  // The first refusal is borne, the second costs the place in the team. The pause before each tap
  // is needed because a question that has just opened takes no answer yet.
  for (int refusal = 0; refusal < 2; ++refusal) {
    When([&] { return Shown("TeamInviteShowDialog"); }, 200);
    Wait(0.6);
    Toasts();
    Tap("TeamInviteShowDialog/Button_Cancel");
  }
  EXPECT_FALSE(core->team_info_);
  EXPECT_FALSE(Shown("MyTeamSys"));
  EXPECT_TRUE(Toasts().Contains("隊から外されました"));
}

TEST_F(Teams, InvitationsAndApplicants) {
  auto sys = TeamSysMgr::GetInstance();
  // The invitation is built by hand and given to the handler, so the test needn't wait until a
  // companion sends one.
  auto team = New<KTeamInfo_Pack>();
  team->id_ = 1000;
  team->leader_id_ = 700002;
  team->leaderName_ = "友";
  Raise::handleTeamInvitePartner(core->local_client_id_, team);
  sys->Show();
  Tap("Btn_InvitedTeam");
  Tap("InvirationTeamItem/Btn_no");
  EXPECT_FALSE(sys->JoinTeamHaveReward());
  // The same invitation may come again after a refusal. This time it is accepted and must lead
  // into that leader's team.
  Raise::handleTeamInvitePartner(core->local_client_id_, team);
  Tap("Btn_InvitedTeam");
  Tap("InvirationTeamItem/Btn_Entry");
  EXPECT_TRUE(Shown("MyTeamSys"));
  EXPECT_EQ(sys->myTeamInfo->leader_id_, 700002);
}

TEST_F(Teams, OnlyWhoIsReadySetsOut) {
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::TeamMatchPveSys));  // as quests lead there
  When([&] { return Shown("TeamInviteShowDialog"); });
  // The question alone must not move the player. He stays in the lobby until he agrees, and is
  // then led to the choice of teams, as he has none.
  Wait(3);
  EXPECT_EQ(core->CurSubSys(), ESubSys::LOBBY);
  Tap("TeamInviteShowDialog/Button_OK");
  EXPECT_TRUE(Shown("JoinTeamSys"));
  Tap("Btn_CreatTeam");
  When([&] { return Members() == 1; });
  TeamMatchDialog::GetInstance()->InviteToMatchTeamPvE();
  Wait(0.5);
  EXPECT_EQ(Toasts()[0], "隊の人数が足りません");
}

TEST_F(Teams, StormTheFort) {
  SetOut();
  EXPECT_TRUE(Shown("WarnBox"));
  Tap("Sprite_CloseBtn");
  int dungeon = core->dungeon_id_;
  Do(Str("dungeon_fight_boss ", dungeon));  // without a rune
  EXPECT_EQ(core->CurSubSys(), ESubSys::TeamMatchPveSys);
  EXPECT_EQ(Self()->item_count_[0], 0);
  double coins = core->player_->coin_;
  Do("fort");
  When([&] { return Shown("WinBox"); });
  EXPECT_EQ(core->player_->dungeon_lottery_coin, 60);
  EXPECT_EQ(core->player_->coin_ - coins, 20000);
  Tap("WinBox");
  // Two windows with rewards follow each other, and the result is shown only when both are closed.
  for (int i = 0; i < 2; ++i) Tap("RewardBoxDialog/Button_Confirm");
  EXPECT_TRUE(Shown("ResultBox"));
  Tap("Button_Change");
  Tap("Button_ToLobby");
  When([&] { return Shown("LobbySystem"); });
  EXPECT_FALSE(PubMethod::GetDungeonInfo());
}

TEST_F(Teams, ReachWhomeverTheyTouchInADungeon) {
  SetOut();
  Tap("WarnBox/Sprite_CloseBtn");
  EXPECT_EQ(Misses(*this, core->GetSubSysMgr()->GetSubSys<TeamMatchPveSys>()), "");
}

TEST_F(Teams, ADungeonWaitsForWhoLeft) {
  SetOut();
  int dungeon = core->dungeon_id_;
  Open(ESubSys::LOBBY);
  // Going to the lobby doesn't end the dungeon, and the query must lead back into the same one.
  // Once the fort has fallen, the same query has to leave the player where he is.
  Do("dungeon_query");
  When([&] { return Shown("TeamMatchPveSys"); });
  EXPECT_EQ(core->dungeon_id_, dungeon);
  Open(ESubSys::LOBBY);
  Do("fort");
  Do("dungeon_query");
  EXPECT_EQ(core->CurSubSys(), ESubSys::LOBBY);
  auto letter = core->mail_bag_->game_mails_.Values().Find(
      [](const auto& letter) { return letter->theme_ == "官渡の砦の戦果"; });
  ASSERT_TRUE(letter);  // who isn't there is told all the same
  Do(Str("getMailAccessory ", letter->mail_sid_));
  // The letter brings the same 60 points that StormTheFort gets on the spot.
  EXPECT_EQ(core->player_->dungeon_lottery_coin, 60);
}

TEST_F(Teams, TellInTownWhoWaitsForThePlayer) {
  auto hasDot = [&] {
    // The dot may follow its cause a little later, so each look waits first.
    Wait(1);
    return Shown("Button_TeamPve/Sprite_RedTip");
  };
  EXPECT_FALSE(hasDot());
  auto team = New<KTeamInfo_Pack>();
  team->leader_id_ = 700002;
  Raise::handleTeamInvitePartner(core->local_client_id_, team);
  EXPECT_TRUE(hasDot());
  Tap("Button_TeamPve");
  Tap("Btn_InvitedTeam");
  Tap("InvirationTeamItem/Btn_no");
  Tap("JoinTeamSys/Btn_Back");
  EXPECT_FALSE(hasDot());
}

TEST_F(Teams, NobodyIsAskedInABattle) {
  TeamSysMgr::GetInstance()->Show();
  When([&] { return Shown("JoinTeamItem"); });
  Tap("JoinTeamItem/Btn_Entry");
  When([&] { return Shown("TeamInviteShowDialog"); }, 200);
  Do("stage 1 1");  // its story is told
  Do("requestScene 1");
  Do("requestNode 1");
  When([&] { return core->CurSubSys() == ESubSys::FIELD; });
  When([&] { return !Shown("TeamInviteShowDialog"); });
  // In CanBeJoined the question returns within 60 + 120 = 180 seconds of a refusal, so 200 leave
  // time for another one. Two refusals would cost the place, and a question that a battle has
  // closed must not count as one.
  Wait(200);
  EXPECT_TRUE(core->team_info_);  // he hasn't declined
  Do("autoFight 1");
  Until("NormalBattleWinPanel", 300);
  Wait(200);
  EXPECT_TRUE(core->team_info_);  // nor while he looks at what he has won
}

// By leaving he would give it up.
TEST_F(Teams, NobodyIsAskedWhileHeLinesUpForADuel) {
  TeamSysMgr::GetInstance()->Show();
  When([&] { return Shown("JoinTeamItem"); });
  Tap("JoinTeamItem/Btn_Entry");
  When([&] { return Shown("TeamInviteShowDialog"); }, 200);
  Do("requestApplyPvp 700001");
  Until("PVPHeroChooseSys_New");
  // Looks every second, because a question that came and went would escape a single look at the
  // end. A failure names the second.
  for (int seconds = 0; seconds < 40; ++seconds) {
    ASSERT_FALSE(Shown("TeamInviteShowDialog")) << seconds;
    Wait(1);
  }
  EXPECT_EQ(core->CurSubSys(), ESubSys::PVPHeroChooseSys);
  Do("giveUpPvp");
  // The question was only put off. It comes back when the duel is over, and the player is still in
  // the team.
  When([&] { return Shown("TeamInviteShowDialog"); });
  EXPECT_TRUE(core->team_info_);
}

// He is choosing heroes when opponents are found.
TEST_F(Teams, ALeaderWhoseDuelIsTakenUpInTheSearchFollowsHisTeam) {
  Fill();
  // Offered before the search begins, so that the choice of heroes opens in the middle of it. Only
  // when the duel is given up may the dungeon take over.
  Do("requestApplyPvp 700001");
  Wait(2);
  TeamMatchDialog::GetInstance()->InviteToMatchTeamPvE();
  Until("PVPHeroChooseSys_New");
  Wait(10);
  Do("giveUpPvp");
  Until("TeamMatchPveSys");
}

TEST_F(Teams, WhoeverLeavesWaitsForNobody) {
  Fill();
  TeamMatchDialog::GetInstance()->InviteToMatchTeamPvE();
  When([&] { return Shown("WaitingShowDialog"); });
  Tap("Btn_ExitTeam");
  EXPECT_FALSE(Shown("WaitingShowDialog"));
}

TEST_F(Teams, SearchAgainAfterTheirLeaderWasCalledAway) {
  Create();
  TeamMatchDialog::GetInstance();  // hears of it from now on
  // Each new message must bring the dialog back after it was closed by a change of screen. Several
  // rounds show that it still listens after the first time.
  for (ESubSys away : {ESubSys::BAG, ESubSys::LOBBY, ESubSys::BAG}) {
    ServerEvents::handleDungeonMatchWaiting(0);
    EXPECT_TRUE(Shown("TeamMatchDialog"));
    Open(away);
    EXPECT_FALSE(Shown("TeamMatchDialog"));
  }
}

TEST_F(Teams, AreShownAfterALostConnection) {
  Create();
  Tap("MyTeamSys/Btn_Back");
  ServerEvents::HandleNetworkDrop();
  TeamSysMgr::GetInstance()->Show();
  EXPECT_TRUE(Shown("MyTeamItem"));
}

TEST_F(Teams, RunesNeedATarget) {
  SetOut();
  Tap("Sprite_CloseBtn");
  Toasts();
  Tap("Button_Item0");
  Tap("Button_Item1");
  auto said = Toasts();
  EXPECT_EQ(said[0], "これを持っていると、敵将に挑めます");
  EXPECT_EQ(said[1], "手持ちがありません");
  Do(Str("dungeon_runes_used ", core->dungeon_id_, " 30161"));
  EXPECT_EQ(Toasts()[0], "今は使えません");
  // No enemy stands at place 99, and the answer is the same as for one who is beaten.
  Do(Str("dungeon_lock_monster ", core->dungeon_id_, " 99"));
  EXPECT_EQ(Toasts()[0], "この敵はもう倒されました");
  // Fetches the list on each call, since the commands change the states in it.
  auto monsters = [&] { return getDungeonMonstersList(core->dungeon_id_); };
  // State 0 is an enemy who can still be challenged. Locking him turns it into 3, which is checked
  // before the fight is begun.
  int place = monsters().FindIndex([](auto& monster) { return monster->status_ == 0; });
  Do(Str("dungeon_lock_monster ", core->dungeon_id_, " ", place));
  When([&] { return Shown("FormationSys_New"); });
  EXPECT_EQ(monsters()[place]->status_, 3);
  Do(Str("dungeon_fight_monster ", core->dungeon_id_, " ", place));
  Do("closeField");  // who runs away falls
  Toasts();
  Do(Str("dungeon_lock_monster ", core->dungeon_id_, " ", place));
  EXPECT_EQ(Toasts()[0], "倒れています。復活までお待ちください");
}

TEST_F(Teams, PointsAreDrawnWithOnce) {
  PointLotteryDialog::GetInstance()->Show();
  When([&] { return Shown("PointLotteryDialog"); });
  EXPECT_EQ(Text("PointLotteryDialog/Label_Cost"), "0/100");
  Tap("Btn_LotteryOne");
  EXPECT_EQ(Toasts()[0], "討伐点が足りません");
  // A draw costs 100, so 150 leave 50. They are taken at once, while the light still runs.
  Do("reward 24 0 150");
  Tap("Btn_LotteryOne");
  EXPECT_EQ(core->player_->dungeon_lottery_coin, 50);
  EXPECT_FALSE(Shown("PointLotteryDialog/Button_Close"));  // while the light runs
  When([&] { return Shown("RewardBoxDialog"); });
  EXPECT_TRUE(Shown("PointLotteryDialog/Button_Close"));
  When([&] { return Shown("RewardBoxDialog/Button_Confirm"); });
  Tap("RewardBoxDialog/Button_Confirm");
  Do("reward 24 0 150");
  // The 50 that were left and 150 new ones pay for this draw. Leaving in the middle must not lose
  // the prize, so its window has to open over the other screen.
  Tap("Btn_LotteryOne");
  Open(ESubSys::BAG);  // called away while the light runs
  EXPECT_TRUE(Shown("RewardBoxDialog"));
}
