/*
 * Fills the window that lists a family's members with head picture, name and merit points. The
 * rows come from a pool under the grid. The backdrop and the close button both only switch the
 * window off, so it can be switched on and filled again.
 */
#include "game/family/citywar/reports/FamilyBigWarReportMeritUI.h"

#include "abi/CityWarRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/TextureWidget.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"

using namespace Widgets;

static const Theme::Names meritNames{{"hong_touxiangkuang", "settinggoods5"},
                                     {"lan_touxiangkuang", "settinggoods3"}};

FamilyBigWarReportMeritUI::FamilyBigWarReportMeritUI(Ref<GameObject> go)
    : UIBase(go),
      m_meritMemberList(
          CellsOf<UIBase>(m_root->Find("Grid_Members"), "FamilyBigWar/FamilyBigWarReportMeritMember")) {
  for (const char* name : {"Background", "Btn_CloseMerit"})
    VNCommonFunc::AddBtnMsg(m_root, name, {this, [this] { Enable(false); }});
}

void FamilyBigWarReportMeritUI::SetData(const List<Ref<PFamWarMeritPoint>>& team, bool isAttcker) {
  // No list leaves the rows of the last call as they are, while an empty one still goes to the
  // pool. The list belongs to one side, so a single flag picks the head frame for every row.
  if (!team) return;
  m_meritMemberList.Show(team, [=](UIBase& cell, const Ref<PFamWarMeritPoint>& member) {
    auto row = cell.GetRoot();
    SetSprite(row, "Sprite_HeadBox", FamilyBigWarDataHelper::GetPlayerHeadBoxSpriteName(isAttcker));
    row->FindComponent<TextureWidget>("Texture_HeadIcon")
        ->SetMaterial(PubMethod::GetPlayerIconMaterialById(member->HeadId));
    Widgets::SetName(row, "Label_PlayerName", member->PlayerName);
    SetText(row, "Label_MeritValue", Str(member->Point));
  });
}
