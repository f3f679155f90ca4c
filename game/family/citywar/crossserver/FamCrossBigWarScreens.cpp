#include "game/family/citywar/crossserver/FamCrossBigWarScreens.h"

#include "game/ui/Say.h"
#include "game/ui/Widgets.h"

FamCrossBigWarApplyFamily::FamCrossBigWarApplyFamily(Ref<GameObject> go) : FamilyBigWarApplyFamily(go) {
  // "Of the families of all servers those with the..."
  Widgets::SetText(m_root, "Label_Desc", Lang(10562));
}

FamCrossBigWarReportMeritUI::FamCrossBigWarReportMeritUI(Ref<GameObject> go) : FamilyBigWarReportMeritUI(go) {
  Widgets::SetText(m_root, "Label_MeritTitle", Lang(10568));  // "Merits in the great war"
  Widgets::SetText(m_root, "Label_TitleMerit", Lang(10569));  // "Merit"
}
