// The icon of something that a town gives, or of a hero whom one can meet there.
#pragma once

#include "abi/Types.h"
#include "game/ui/UIBase.h"

class FamilyBigWarSpecialityItem : public UIBase {
 public:
  explicit FamilyBigWarSpecialityItem(Ref<GameObject> go) : UIBase(go) {}
  // The position names its kind: 0 for every member, 1 for the leader, 2 and 3 the same across servers.
  void InitSpecialityItem(const Ref<GameClient::PlayerReward>& /*speciality*/, int /*position*/) {
    NotBuilt("FamilyBigWarSpecialityItem::InitSpecialityItem");
  }
  void InitCard(int /*cardID*/) { NotBuilt("FamilyBigWarSpecialityItem::InitCard"); }
};
