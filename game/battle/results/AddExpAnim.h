// AddExpAnim: experience that rises from a hero as a number. It plays its tweens, and destroys itself.
//
//   PubMethod::GetInstanceGObyPath("GeneralSys/GeneralAddExp", head)->Get<AddExpAnim>()->Show("+120");
//
// Its children are the sprites of the signs.
#pragma once

#include "engine/scene/Component.h"

class AddExpAnim : public Component {
 public:
  void Show(Text str);
  void OnCreated() override;
};
