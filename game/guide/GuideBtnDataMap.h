// The table "GuideBtn": what a lesson can point at, and how it does.
#pragma once

#include "game/config/LocalDataMapBase.h"

// The marker. AnyClickClose has a hint at the upper right; with ShowCenterCollider nothing is looked up: the
// lesson waits until the screen goes on by itself.
ENUM(GuideToolsShowType, std::int32_t, None = 0, ShowHand = 1, AnyClickClose = 2, ShowArrow = 3,
     AnyClickCloseWithHand = 4, ShowCenterCollider = 5, ShowHandNoCircle = 6, ShowHandLeft = 7,
     ShowHandUp = 8, ShowHandDown = 9)

ENUM(GuideBtnTipShow, std::int32_t, None = 0, Left = 1, Right = 2, RightRight = 3, LeftBottom = 4)

struct GuideBtnInfoData : Shared {
  Text GuideBtnId;
  Text GuideObjPath;             // in the scene; for what lies in a list, the button's name within its row
  Text FindChildName;            // below that, when there is one
  Text ForbidenParentComponent;  // of a class that is switched off meanwhile, so that nobody scrolls away
  GuideToolsShowType ShowType = GuideToolsShowType::None;
  GuideBtnTipShow TipsShowType = GuideBtnTipShow::None;
  Text TipsShowContent;
  float DelayTime = 0;  // seconds
};

class GuideBtnDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  static Ref<GuideBtnInfoData> Find(const Text& guideBtnId);  // none for an unknown one

  Map<Text, Ref<GuideBtnInfoData>> m_guideBtnInfos = Map<Text, Ref<GuideBtnInfoData>>::New();
};
