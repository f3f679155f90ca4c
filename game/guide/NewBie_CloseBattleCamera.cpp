// Lies in the scenery that ends the battle before the first login: the screen turns white, and stays so until
// the login, which finds the white by its name, lets it fade.
#include "engine/scene/Component.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

class NewBie_CloseBattleCamera : public Component {
 public:
  void OnStart() override { StartTask({this, &NewBie_CloseBattleCamera::TurnWhite}); }

 private:
  Task TurnWhite() {
    constexpr double secondsOfStory = 6.5;
    co_await Seconds(secondsOfStory);
    auto white = PubMethod::OnScreen("OperaPrefab/NewBie_WriteScreen");
    if (white) white->SetName("NewBie_WriteScreen");
  }
};

}  // namespace

COMPONENT(NewBie_CloseBattleCamera);
