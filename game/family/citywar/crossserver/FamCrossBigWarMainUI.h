// What lies over the map of the war across servers: all towns in one list, and a way to inspire everybody.
#pragma once

#include "game/family/citywar/FamilyBigWarMainUI.h"

class FamCrossBigWarMainUI : public FamilyBigWarMainUI {
 public:
  FamCrossBigWarMainUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);
  void RefreshStateInfo(const Ref<PBroadcastFamWarStage>& stateInfo) override;
  void Destroy() override;

 protected:
  void InitScroll() override;

 private:
  void ShowButton(const char* name, bool show);

  List<Ref<FamilyBigWarScrollItem>> m_scrollItemList = m_scrollItemList.New();
};
