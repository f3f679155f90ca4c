#include "game/family/citywar/crossserver/FamCrossBigWarScreens.h"

#include "game/ui/VNCommonFunc.h"

FamCrossBigWarApplyFamily::FamCrossBigWarApplyFamily(Ref<GameObject> go) : FamilyBigWarApplyFamily(go) {
  VNCommonFunc::SetTexts(m_root, {{"Label_Desc", 10562}});
}

FamCrossBigWarReportMeritUI::FamCrossBigWarReportMeritUI(Ref<GameObject> go) : FamilyBigWarReportMeritUI(go) {
  VNCommonFunc::SetTexts(m_root, {{"Label_MeritTitle", 10568}, {"Label_TitleMerit", 10569}});
}
