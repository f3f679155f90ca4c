// A friend in the list of the farm: who it is, and what can be done there now.
#pragma once

#include "game/minigames/farm/IFarmSysCallback.h"
#include "game/ui/UIBase.h"

class FarmFriendItem : public UIBase {
 public:
  FarmFriendItem(Ref<GameObject> row, int index, Back<IFarmSysCallback> callback);
  void Refresh(Ref<FarmPlayerData> data);
  void SetWishingTreeBtnState(std::int64_t playerId);
  void SetSelect(bool selected);

 private:
  void SetMark(const char* sprite, const Text& icon, bool isPossible);
  void Give();

  Ref<FarmPlayerData> m_data;
};
