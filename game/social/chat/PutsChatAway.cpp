// PutsChatAway: in the ground of each full screen. The chat lies over the half of the town, and would lie
// over what is opened from the other half.
#include "engine/scene/Component.h"
#include "game/core/TheOne.h"
#include "game/social/chat/ChatDialogMgr.h"

namespace {

class PutsChatAway : public Component {
 public:
  void OnEnabled() override {
    if (auto chat = PlaceOfTheOne<ChatDialogMgr>()) chat->PutAway();
  }
};
COMPONENT(PutsChatAway);

}  // namespace
