// Keeps its object beside the player of the travel game.
#include "engine/scene/Component.h"
#include "game/minigames/travel/TravelInChinaSys.h"

// The object keeps a fixed distance from whoever GetPlayer returns at the start; with no player
// then, it stays where it was placed.
class TravelInchinaCameraCtrl : public Component {
 public:
  Ref<GameObject> player;
  Vec3 offset;

  void OnStart() override {
    player = TravelInChinaSys::GetInstance()->GetPlayer();
    offset = {10, 0, 10};
  }
  void OnFrame() override {
    // A player at (3, 0, 5) puts it at (13, 0, 15).
    if (player) Owner()->SetPosition(player->Position() + offset);
  }

 protected:
  void DropReferences() override { player = nullptr; }
};
COMPONENT(TravelInchinaCameraCtrl)
    .Field("player", &TravelInchinaCameraCtrl::player)
    .Field("offset", &TravelInchinaCameraCtrl::offset);
