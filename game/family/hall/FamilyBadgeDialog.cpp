/*
 * Shows a scrolling list of badges and hands the id of the touched one to a callback. One dialog
 * is kept in m_instance and built when there is none or its root is gone; SetBadgeList shows it
 * and fills the cells, each of which ties its button to the callback. The close buttons only hide
 * it, so the dialog and its callback live on until Destroy.
 */
#include "game/family/hall/FamilyBadgeDialog.h"

#include "engine/ui/Sprite.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"

using namespace VNCommonFunc;

class FamilyBadgeInfo : public Shared {
 public:
  explicit FamilyBadgeInfo(Ref<GameObject> cell) : m_ui(cell) {}
  void SetBadgeData(const FamilySysBadgeData& data, const Callback<int>& chosen) {
    auto badge = GetComponentByName<Sprite>(m_ui, "Sprite_Badge");
    // Without an atlas the cell keeps the one it has, and only the sprite's name changes.
    if (auto atlas = PubMethod::GetAtlasByAtlasName(data.m_atlasPath)) badge->SetAtlas(atlas);
    badge->SetSpriteName(data.m_spriteName);
    // Cells are used again for other badges, so the handler is replaced instead of added. The id
    // is copied, as the cell doesn't keep the data.
    ChangeBtnMsg(m_ui, {this, [chosen, id = data.id](Ref<GameObject>) { chosen(id); }});
  }

 private:
  Ref<GameObject> m_ui;
};

static Ref<FamilyBadgeDialog> m_instance;

Ref<FamilyBadgeDialog> FamilyBadgeDialog::GetInstance(Callback<int> badgeIDCall) {
  if (!m_instance || !m_instance->GetRoot()) m_instance = New<FamilyBadgeDialog>(badgeIDCall);
  return m_instance;
}

FamilyBadgeDialog::FamilyBadgeDialog(Callback<int> badgeIDCall)
    : UIBase("FamilySys/FamilyListSys/FamilyBadgeUI"),
      m_callBack(badgeIDCall),
      m_badges(CellsOf<FamilyBadgeInfo>(m_root->Find("ScrollView"), "FamilySys/FamilyListSys/BadgeInfo")) {
  for (const char* name : {"Button_Background", "Button_Close"})
    AddBtnMsg(m_root, name, {this, [this](Ref<GameObject>) { SetBadgeUIActive(false); }});
}

void FamilyBadgeDialog::Destroy() {
  UIBase::Destroy();
  // May release the last reference to this object, so no member may be touched after it.
  m_instance = nullptr;
}

void FamilyBadgeDialog::SetBadgeList(const List<Ref<FamilySysBadgeData>>& badges) {
  SetBadgeUIActive(true);
  // Only logged: the dialog is visible by now, and Show still runs.
  if (!badges || !badges.Count()) EngineLog(LogLevel::Info, "badgeList is null or empty!!");
  m_badges.Show(badges, [this](FamilyBadgeInfo& cell, const Ref<FamilySysBadgeData>& badge) {
    cell.SetBadgeData(*badge, m_callBack);
  });
}
