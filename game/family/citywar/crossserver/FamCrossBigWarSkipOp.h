// Lies over the play before the war across servers: a button that ends it, and a white screen that covers the
// way back to the map.
#pragma once

#include "engine/scene/Task.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/UIBase.h"

class FamCrossBigWarSkipOp : public UIWarBase {
 public:
  FamCrossBigWarSkipOp(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);
  void ShowSkipBtn();
  void ShowWhiteScreen();

 private:
  void ShowParts(bool isWhite);
  Task HideLater();
};
