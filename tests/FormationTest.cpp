// From a stage to the battle: its preparation, the line-up and the sweep, against the offline game.
#include "abi/BattleRecords.h"
#include "abi/PlayerRecords.h"
#include "game/battle/formation/FormationLogic.h"
#include "game/core/SubSysMgr.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/PlayerData.h"
#include "game/pve/PrepareSysPara.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/GameCore.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Boots the game's core, logs in to the offline game and leads a stage from its preparation to the
// line-up. The constructor's order matters: the configuration is loaded only when the subsystems
// exist, and the login waits until it is complete. Then commands create the player and give him
// heroes and means. Prepare opens a stage's preparation, from which the test taps on.
class Formation : public Play {
 protected:
  Formation() {
    GameObject::Create("Boot")->Add<VornBoot>();
    Frames([this] { return core->GetSubSysMgr(); });
    core->StartLoadConfig();
    Frames([this] { return core->GetCharacterFactory() && client_load_state_ == 3; });
    auto login = New<SPlayerLoginData>();
    login->SetValueStr(ELoginDataType_OpenID, "liu");
    core->client_mode_ = EClientMode_Online;
    core->tloginPlayer(login, 1);
    for (const char* command :
         {"requestUserData", "createPlayer 劉備 1", "level 30", "vip 8", "money 5000", "own 30017 20",
          "own 1101", "own 1102", "own 1103", "own 1001", "own 1005", "own 1006"})
      Say(command);
  }
  // At most 2000 frames are run, so a condition that never comes true ends in an error and not in
  // an endless loop.
  template <class Test>
  static void Frames(const Test& done) {
    for (int i = 0; i < 2000 && !done(); ++i) World::Frame();
    if (!done()) Throw("it doesn't come");
  }
  void Say(const ::Text& command) {
    setCommand(command);
    Wait(0.1);
  }
  void Prepare(int scene, int node) {
    Say(Str("requestScene ", scene));
    // The node is an index from 0, so 6 takes the seventh field of the scene.
    auto field = getFieldDatasOfScene(scene)[node];
    PubMethod::ChangeSys(New<PrepareSysPara>(true, getSceneData(scene), field, -1, 1, FieldEnterType::Scene));
    Until("PreWarSys");
    Wait(0.5);
    if (Shown("SucceedGuide")) Tap("SucceedGuide/Btn_Cancel");  // of the lobby, on the way
    Wait(0.5);
  }

  // Set before the constructor's body runs, which already relies on it.
  Ref<VornCore> core = VornCore::GetIntance();
};

TEST_F(Formation, LeadsFromAStageToItsBattle) {
  Say("stage 1 6");
  Prepare(1, 6);
  Tap("Button_CleanOutTimes");
  Wait(0.5);
  Wait(6);
  Tap("MopupResultDialog/Btn_Close");
  Tap("Button_Fight");
  Until("FormationSys_New");
  Wait(0.5);
  Tap("HeroInSlot0");
  Wait(0.1);
  Tap("HeroInList1");
  Wait(0.1);
  Tap("HeroInList8");
  Wait(0.1);
  Tap("HeroInSlot2");
  Tap("Button");
  Wait(1);
}

}  // namespace
