// The lobby, as the player finds it after the login: its scene, its screen, its people.
#include "abi/PlayerRecords.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/scene/CommonBuildingsMgr.h"
#include "game/scene/LobbyPlayerBase.h"
#include "game/scene/LobbySceneMgr.h"
#include "game/scene/LobbySys.h"
#include "game/scene/LobbySysPara.h"
#include "game/scene/LobbySysUI.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/GameCore.h"
#include "tests/Play.h"

namespace {

class Lobby : public Play {
 protected:
  // Boots without a login: each wait brings what the next step needs, first the subsystem manager,
  // then the character factory that follows the loading of the configuration. Only then is a
  // player made by hand put in place.
  Lobby() {
    GameObject::Create("Boot")->Add<VornBoot>();
    Frames([this] { return core->GetSubSysMgr(); });
    core->StartLoadConfig();
    Frames([this] { return core->GetCharacterFactory(); });
    auto player = New<GameClient::SUserPlayer>();
    player->playerID_ = 7;
    player->playerName_ = "趙子";
    player->player_pro_id_ = 1;
    player->player_level_ = 30;
    core->player_ = player;
  }
  // The condition is asked before each frame, so one that already holds costs none, and once more
  // after the last. Giving up after 2000 frames makes a failed boot an error instead of a hang.
  template <class Test>
  static void Frames(const Test& done) {
    for (int i = 0; i < 2000 && !done(); ++i) World::Frame();
    if (!done()) Throw("it doesn't come");
  }
  // The clock is set before the level loads, so that loading already finds the wanted hour. At the
  // test program's fixed step of 1/30 second, the 90 frames are three seconds of play.
  void Arrive(int hour = 12) {
    Clock::SetLocalNow(DateTime(2027, 3, 1, hour));
    LobbySceneMgr::LoadLobbyLevel({core.Get(), [] { PubMethod::ChangeSys(New<LobbySysPara>(true, -1)); }},
                                  false, LevelIdx::LOBBY);
    for (int i = 0; i < 90; ++i) World::Frame();
  }
  Ref<VornCore> core = VornCore::GetIntance();
};

TEST_F(Lobby, IsThere) {
  Arrive();
  EXPECT_TRUE(Shown("Button_Battle"));
}
TEST_F(Lobby, IsThereAtNight) {
  Arrive(20);
  EXPECT_TRUE(Shown("Button_Battle"));
}

}  // namespace
