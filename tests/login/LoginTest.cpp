// The login: which servers there are and whom they let in, and what the platform has to say meanwhile.
#include "engine/scene/World.h"
#include "game/config/PreserveSetting.h"
#include "game/config/TI18N.h"
#include "game/core/SessionRecords.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/core/VornInstance.h"
#include "game/login/ServerBoxes.h"
#include "game/login/XSDKMgr.h"
#include "game/net/NetSession.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "tests/OnScreen.h"

namespace {

// Plays the login screen through the real interface, from boot to name input and back. The
// fixture's constructor leaves each test at the box for entering the game. SetServers overwrites
// the server list in the shared configuration, which ServerBoxes reads afresh with each call; the
// other tests choose from the list that the boot brought. The platform's answers are handed
// straight to the callbacks of the SDK manager as JSON, so no platform is needed. Several tests
// enter a second time after a return to the login, since only that shows that nothing of the first
// attempt stands in the way.
class Login : public OnScreen {
 protected:
  // The rules have to be confirmed before the box for entering appears, so the order of these taps
  // is fixed.
  Login() {
    GameObject::Create("Boot")->Add<VornBoot>();
    Until("Btn_GameStart", 30);
    Tap("Btn_GameStart");
    Tap("GameRuleBox/Btn_Confirm");
    Until("EnterGameBox");
  }

  // "show number:state", in this order.
  void SetServers(std::initializer_list<std::pair<int, int>> servers) {
    // The list is a handle on the configuration's own one: clearing and filling it here changes
    // what ServerBoxes returns.
    auto list = core->GetDataMgr()->configData->GuestGateList;
    list.Clear();
    for (auto [number, state] : servers) {
      auto server = New<GateWayInfo>();
      // Index and id get the same number, so that a test can tell servers apart by what Numbers
      // prints.
      server->show_index = server->server_id_ = number;
      server->state_ = state;
      server->server_name_ = Str("S", number);
      list.Add(server);
    }
  }
  ::Text Numbers() {
    auto numbers = List<::Text>::New();
    for (auto server : ServerBoxes::GetGateWayInfoList()) numbers.Add(Str(server->show_index));
    return Join(numbers, " ");
  }
  // The recommendation is an index into the list passed in, not a server number; the list must not
  // be empty.
  int Recommended() {
    auto servers = ServerBoxes::GetGateWayInfoList();
    return servers[ServerBoxes::GetRecommendRandomServerIndex(servers)]->show_index;
  }

  Ref<VornCore> core = VornCore::GetInstance();
};

TEST_F(Login, RecommendsTheServersWithMostRoom) {
  // Listed by rising state: 0, 2, 4, 5 belong to the servers 5, 3, 1, 4. State 0 comes first in
  // the list but isn't recommended, so 3 with its state 2 wins.
  SetServers({{1, 4}, {2, 6}, {3, 2}, {4, 5}, {5, 0}});
  EXPECT_EQ(Numbers(), "5 3 1 4");  // by state; the sixth hides a server
  EXPECT_EQ(Recommended(), 3);
  // Even state 5 is preferred to state 0.
  SetServers({{1, 0}, {2, 5}});
  EXPECT_EQ(Recommended(), 2);
  SetServers({{8, 4}});
  EXPECT_EQ(Recommended(), 8);
}

TEST_F(Login, NumbersServersForPlayers) {
  // Ordinary numbers are filled up to three digits; 10000 and 0 get a word instead.
  const std::pair<int, const char*> cases[] = {
      {7, "007番"}, {42, "042番"}, {305, "305番"}, {10000, "特設"}, {0, "予備"}};
  for (auto [number, text] : cases) {
    SetServers({{number, 1}});
    EXPECT_EQ(ServerBoxes::GetServerBoxData(ServerBoxes::GetGateWayInfoList()[0])->ServerNo, text);
  }
  // The range that begins at 21 holds twenty servers, up to and including 40.
  auto range = ServerBoxes::GetServerRangeDataByIndex(21, true);
  EXPECT_EQ(Str(range->MinIndex, " ", range->MaxIndex), "021番 040番");
}

TEST_F(Login, LetsThoseInWhoKnowTheHiddenCorners) {
  auto choose = [this] {
    Tap("Btn_SelectServer");
    Tap("=黄巾の嵐");
  };
  // The first attempt is refused with a message. Both it and the server list must be closed before
  // the corners can be tapped.
  choose();
  EXPECT_EQ(Text("Type_Normal/Label_Content"), TI18N::GetLang(10554));
  Tap("Btn_Center");
  Tap("Sprite_BackBtn");
  // Left and then right makes one round. The check at the start of each round shows that four
  // rounds aren't enough yet.
  for (int i = 0; i < 5; ++i) {
    EXPECT_FALSE(Shown("Label_ServerInfo"));
    Tap("Btn_LeftTopCorner");
    Tap("Btn_RightTopCorner");
  }
  EXPECT_TRUE(Shown("Label_ServerInfo"));
  choose();
  EXPECT_FALSE(Shown("Type_Normal"));
  EXPECT_EQ(Text("EnterGameBox/Label_SeverName"), "黄巾の嵐");
}

TEST_F(Login, KeepsTheNewsAtHand) {
  auto sdk = core->GetXSDKMgr();
  // Neither an empty list nor an empty answer may open the board; the first real entry does.
  sdk->OnGetNoticeSuccessNotify(R"({"notifications": []})");
  sdk->OnGetNoticeSuccessNotify("");
  EXPECT_FALSE(Shown("Panel_BulletinBoard"));
  sdk->OnGetNoticeSuccessNotify(R"({"notifications": [{"title": "祭り", "content": "今夜は花火！"}]})");
  Expect("Panel_BulletinBoard/Label_Title", "祭り");
  Expect("Panel_BulletinBoard/Label_Content", "今夜は花火！");
  Picture("news");
  Tap("Panel_BulletinBoard/Btn_OK");
  EXPECT_FALSE(Shown("Panel_BulletinBoard"));
  // The news can be read again without a further answer from the platform.
  Tap("Btn_ShowBulletIn");
  EXPECT_TRUE(Shown("Panel_BulletinBoard"));
}

TEST_F(Login, BeginsAnewWhenTheConnectionIsLost) {
  Tap("EnterGameBox/Btn_EnterGame");
  Until("Input_Name");
  // Other music is put on first, so that finding the login's music afterwards proves that the
  // return has changed it.
  PubMethod::PlaySound(AudioType::FightBG);
  PubMethod::ToLoginCall(LoginType::ExceptionToLogin);
  Until("EnterGameBox");
  EXPECT_EQ(core->GetAudioMgr()->CurMusic(), AudioType::LoginBG);
  Tap("EnterGameBox/Btn_EnterGame");
  Until("Input_Name");
}

// What had begun to load for the lost login must not lead on.
TEST_F(Login, BeginsAnewWhenTheConnectionIsLostOnTheWayIntoTheGame) {
  Tap("EnterGameBox/Btn_EnterGame");
  while (Shown("EnterGameBox")) World::Frame();
  // The loop above stops at the first frame without the box, so the connection breaks while
  // loading is still under way.
  core->Net()->CloseNetwork(5);
  // Leaves a load that wrongly went on the time to show itself.
  Wait(3);
  EXPECT_FALSE(Shown("Input_Name"));
  EXPECT_FALSE(Shown("LoadingSystem"));
  Tap("EnterGameBox/Btn_EnterGame");
  Until("Input_Name");
}

TEST_F(Login, ProposesTheServerPlayedOnLast) {
  // The first server comes back in the third round: the proposal must follow the latest choice,
  // not the first one or the order of the list.
  for (const char* server : {"官渡の風", "長坂の槍(新)", "官渡の風"}) {
    Tap("Btn_SelectServer");
    Tap(Str("=", server).View());
    Tap("EnterGameBox/Btn_EnterGame");
    Until("Input_Name");
    PubMethod::ToLoginCall(LoginType::ReLogin);
    Until("EnterGameBox");
    EXPECT_EQ(Text("EnterGameBox/Label_SeverName"), server);
  }
}

// The record is the account's.
TEST_F(Login, ANewLordHasMetNoBosses) {
  Tap("EnterGameBox/Btn_EnterGame");
  Until("Input_Name", 60);
  // A reference, so that the checks below see the live record and not a copy.
  auto& met = PreserveSetting::GetInstance()->BossIntroduceRecord;
  met = ::Text("301,302");  // by the last one
  Type("Input_Name", "玄徳");
  Tap("Button_Submit");
  // Sending the name doesn't clear the record yet; that happens on the way into town.
  EXPECT_FALSE(met.Get().IsEmpty());
  Tap("Btn_Right");
  Until("PlotDialog", 60);  // in town
  EXPECT_TRUE(met.Get().IsEmpty());
}

TEST_F(Login, TriesAgainWhenThePlatformFails) {
  Tap("Btn_SelectServer");
  core->GetXSDKMgr()->OnTouristLoginFailNotify(R"({"code": "99999", "msg": "timeout"})");
  Expect("Type_Normal/Label_Content", TI18N::GetLang(10438).View());
  // Another dialog comes in between. Once it is closed, the message about the failure must stand
  // there as before.
  PublicDialogSys::GetInstance()->ShowTextDialog("?", nullptr);
  Tap("TextDialogOfPublic/Btn_Right");
  Expect("Type_Normal/Label_Content", TI18N::GetLang(10438).View());
  Tap("Btn_Center");
  Until("EnterGameBox");
  Expects("what the platform SDK answered");
  // This answer isn't JSON: it brings the message announced above, but no dialog.
  core->GetXSDKMgr()->OnTouristLoginFailNotify("no answer at all");
  EXPECT_FALSE(Shown("Type_Normal"));
}

}  // namespace
