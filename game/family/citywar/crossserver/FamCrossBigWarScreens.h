// Screens of the city war that only say something else in the war across servers.
#pragma once

#include "game/family/citywar/FamilyBigWarApplyFamily.h"
#include "game/family/citywar/reports/FamilyBigWarReportUI.h"

class FamCrossBigWarApplyFamily : public FamilyBigWarApplyFamily {
 public:
  explicit FamCrossBigWarApplyFamily(Ref<GameObject> go);
};

class FamCrossBigWarReportMeritUI : public FamilyBigWarReportMeritUI {
 public:
  explicit FamCrossBigWarReportMeritUI(Ref<GameObject> go);
};

class FamCrossBigWarReportUI : public FamilyBigWarReportUI {
 public:
  using FamilyBigWarReportUI::FamilyBigWarReportUI;

 protected:
  Ref<FamilyBigWarReportMeritUI> MakeMeritUI(Ref<GameObject> go) override {
    return New<FamCrossBigWarReportMeritUI>(go);
  }
};
