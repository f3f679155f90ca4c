/*
 * Fills the hero list, scrolls it and fits its height to whether a tip stands above it. Clicks on
 * rows and type buttons go to m_callBack, whose owner answers with new data through SetCardInfo.
 * The position and sizes read at construction are the base for each later adjustment.
 */
#include "game/battle/formation/HeroPanel.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/battle/formation/FormationSysPredefine.h"

namespace {

constexpr int heightOffset = 32;  // the room of a tip

}  // namespace

HeroPanel::HeroPanel(Ref<GameObject> screen, Ref<IFormationBaseInterface> callBack)
    : m_panelBg(screen->FindComponent<Sprite>("Sprite_BoxBg")), m_callBack(callBack) {
  auto heroPanel = screen->Find(FormationSysPredefine::m_heroPanel);
  m_panel = heroPanel->Find(FormationSysPredefine::m_panel);
  m_originalPos = m_panel->LocalPosition();
  m_originalClipSize = m_panel->Get<Panel>()->GetClipSize();
  m_panelBgHeight = m_panelBg->GetHeight();
  m_heroTypeBtn = HeroTypeBtn::Below(heroPanel->Find("Buttons"),
                                     {this, [this](Text name) { m_callBack->SelectCardType(name); }});
}

void HeroPanel::SetCardInfo(List<Ref<FormationHeroInfoData>> dataList, bool resetPosition, int index,
                            Callback<int> reposFinishCall) {
  auto click = [this](int cardId) { m_callBack->ClickHero(cardId); };
  FormationHeroInListUI::Fill(m_heroInfoList, m_panel, dataList, {this, click});

  auto grid = m_panel->Get<Grid>();
  auto view = m_panel->Get<ScrollView>();
  // Drops the handler of an earlier call, which would otherwise scroll to its old index on this
  // Reposition.
  grid->onReposition = nullptr;
  if (index >= 0) {
    // Set before Reposition, because a row can be scrolled to only once the grid has given it its
    // place. The index must be one of the rows just filled.
    grid->onReposition = {this, [=, this] {
                            view->ShowSpecialOne(m_heroInfoList[index]->GetRoot());
                            reposFinishCall(index);
                          }};
  }
  grid->Reposition();
  if (resetPosition) view->ResetPosition();
  if (index < 0) reposFinishCall(index);
}

void HeroPanel::SetSelectBtns(Text name) {
  for (Ref<HeroTypeBtn> button : m_heroTypeBtn) button->SetSelected(name);
}

// Without a tip the panel moves up by 16 and grows by 32, so a clip area measured from its centre
// keeps its lower edge and gains 32 at the top. Working from the original values keeps repeated
// calls from adding up.
void HeroPanel::AdjustScrollView(bool hasTips) {
  int more = hasTips ? 0 : heightOffset;
  auto panel = m_panel->Get<Panel>();
  m_panel->SetLocalPosition(m_originalPos + Vec3{0, more / 2.f, 0});
  panel->SetClipOffset({});
  panel->SetClipSize(m_originalClipSize + Vec2{0, static_cast<float>(more)});
  m_panelBg->SetHeight(m_panelBgHeight + more);
  m_panel->Get<ScrollView>()->ResetPosition();
}

// An empty btnName means the row itself. An index out of range, a hidden row or a disabled
// collider gives null, so the caller must expect none.
Ref<BoxCollider2D> HeroPanel::GetSpecialBoxCollider(int index, Text btnName) const {
  if (index < 0 || index >= m_heroInfoList.Count()) return nullptr;
  auto row = m_heroInfoList[index]->GetRoot();
  if (!row || !row->IsActiveInHierarchy()) return nullptr;
  auto collider = btnName.IsEmpty() ? row->Get<BoxCollider2D>() : row->FindComponent<BoxCollider2D>(btnName);
  return collider && collider->IsEnabled() ? collider : nullptr;
}

void HeroPanel::Destory() {
  for (Ref<FormationHeroInListUI> row : m_heroInfoList) row->Destory();
  m_heroInfoList.Clear();
  m_callBack = nullptr;
}
