// A town of the player's family in the menu over the map; a touch flies there.
#pragma once

#include "abi/Types.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/UIBase.h"

class TownOverviewHead : public UIBase {
 public:
  TownOverviewHead(Ref<GameObject> root, Ref<IFamilyBigWarSys> callback);

  void SetData(const Ref<PFamMyCity>& myTownInfo);
  void RefreshTownStatus(int status);  // as the server counts
  void Show(bool show) { Enable(show); }
  void DisableCollider(bool disable);

  int TownID = 0;

 private:
  void OnTouched();

  Text m_townPosName;
  Ref<IFamilyBigWarSys> m_callback;
};
