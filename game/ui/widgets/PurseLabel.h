// PurseLabel: a label that always says how much of something the player has, wherever a tree has one:
//
//   <Label name="Label_GoldCount"><PurseLabel of="ERewardType_Coin"/></Label>
//
// What is spent shows at once; what a draw brings waits until the draw has shown it (Suspense).
#pragma once

#include "abi/EnumNames.h"
#include "engine/scene/Component.h"

class PurseLabel : public Component {
 public:
  GameClient::ERewardType of{};

  void OnEnabled() override;
  void OnLateFrame() override;

 private:
  double m_shown = -1;
};
