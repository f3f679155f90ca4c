/*
 * Builds the page of destinies: the panel makes a row for each, and the row fills its own strip
 * with icons of heroes and pets. Touches on an icon or on the detail button go out through
 * ICardInfoSystem. The strips scroll inside a list that scrolls too, so objects that catch a touch
 * are given draggers that pass the drag on. New contents are laid out first and scrolled to their
 * start afterwards.
 */
#include "game/heroes/destiny/CardDestinyPanelUI.h"

#include "engine/ui/DragScroll.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/core/VornCore.h"
#include "game/heroes/destiny/CardDestinyItemData.h"
#include "game/heroes/details/ICardInfoSystem.h"
#include "game/pets/keeping/PetCommonItemUIBase.h"
#include "game/pets/keeping/PetCommonItemUIBaseData.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

namespace {

// This object carries both the Grid and the ScrollView, and is the parent of the rows.
constexpr const char* rows = "DestinyItems";

// A new strip knows its width a frame later.
Task ShowFromStart(Ref<GameObject> strip) {
  strip->Get<Grid>()->Reposition();
  co_await NextFrame();
  // The strip may be gone after the wait, as when its row was replaced in the meantime.
  if (strip) strip->Get<ScrollView>()->ResetPosition();
}

}  // namespace

// --- A destiny.

CardDestinyItemUI::CardDestinyItemUI(Ref<GameObject> parent, Back<ICardInfoSystem> callback)
    : UIBase("CardInfoSys/CardInfoSys_DestinyItem", parent),
      m_callback(callback),
      m_list(parent->Get<ScrollView>()) {
  // The list was taken from the parent, so a row has to be created directly under the object that
  // has the ScrollView.
  AddBtnMsg(m_root, "Btn_Detail", {this, &CardDestinyItemUI::OnDetail});
  AddDragger(m_root->Find("Btn_Detail"), m_list);
  AddDragger(m_root->Find("CardsDragger"), m_list);
}

// Can be called repeatedly: an object that already drags this view is left as it is. A dragger for
// another view doesn't count, so one object can move several views.
void CardDestinyItemUI::AddDragger(Ref<GameObject> go, Ref<ScrollView> scrollView) {
  if (!go || !scrollView) return;
  for (auto there : go->Components()) {
    auto dragger = Cast<DragScroll>(there);
    if (dragger && dragger->GetScrollView() == scrollView) return;
  }
  go->Add<DragScroll>()->SetScrollView(scrollView);
}

void CardDestinyItemUI::SetData(Ref<CardDestinyItemData> data) {
  if (!data) return;
  // Kept because AddIcons reads the icons from it, and OnDetail the id.
  m_data = data;
  Widgets::SetText(m_root, "Label_Name", data->name);
  Widgets::SetText(m_root, "Label_Level", data->level);
  Widgets::SetText(m_root, "Label_Description", data->description);
  m_root->Find("Btn_Detail")->SetActive(data->showDetailBtn);
  m_root->Find("Cards")->DestroyChildren();
  // Goes together with the objects destroyed above; otherwise OnDestinyCard would search cells
  // whose icons are gone.
  m_destinyIconList.Clear();
  if (data->iconList) AddIcons();
}

void CardDestinyItemUI::AddIcons() {
  constexpr float size = 0.8f;
  auto strip = m_root->Find("Cards");
  for (auto data : m_data->iconList) {
    auto icon = PubMethod::GetInstanceGObyPath("PetSys/PetCommonItemBase", strip);
    if (!icon) continue;
    icon->SetLocalScale({size, size, size});
    auto cell = New<PetCommonItemUIBase>(icon);
    cell->SetData(data);
    m_destinyIconList.Add(cell);
    AddBtnMsg(icon, {this, &CardDestinyItemUI::OnDestinyCard});
    // An icon gets two draggers, one for the list of rows and one for its own strip, so a drag
    // that begins on it reaches both.
    AddDragger(icon, m_list);
    AddDragger(icon, strip->Get<ScrollView>());
  }
  // The coroutine is given the strip and not this row, and holds its own reference to it across
  // the frame of waiting.
  VornCore::GetInstance()->StartMyCoroutine({strip.Get(), [strip] { return ShowFromStart(strip); }});
}

void CardDestinyItemUI::OnDestinyCard(Ref<GameObject> go) {
  // All icons share this handler, so the touched object is matched with the root of its cell.
  // Without a cell or its data the touch does nothing.
  auto cell = m_destinyIconList.Find([&](auto& icon) { return icon->GetRoot() == go; });
  if (cell && cell->GetData()) m_callback->OnDestinyCard(cell->GetData()->type, cell->GetData()->sId);
}

void CardDestinyItemUI::OnDetail(Ref<GameObject>) {
  m_callback->OnShowDestinyDetail(m_data->destinyId);
}

// --- All of them.

CardDestinyPanelUI::CardDestinyPanelUI(Ref<GameObject> parent, Back<ICardInfoSystem> callback)
    : UIBase("CardInfoSys/CardInfoDestinyPanel", parent), m_callback(callback) {}

void CardDestinyPanelUI::SetData(List<Ref<CardDestinyItemData>> datas) {
  // The old rows are removed at once, so that they are no longer in the list when the grid places
  // the new ones. Null data stops after this and leaves the page empty.
  for (auto row : m_cardDestinyItemList) row->GetRoot()->DestroyNow();
  m_cardDestinyItemList.Clear();
  if (!datas) return;
  auto list = m_root->Find(rows);
  for (auto data : datas) {
    auto row = New<CardDestinyItemUI>(list, m_callback.Get().Get());
    row->SetData(data);
    m_cardDestinyItemList.Add(row);
  }
  // The rows have to be in place before the view is reset, since its start depends on where they
  // lie.
  list->Get<Grid>()->Reposition();
  list->Get<ScrollView>()->ResetPosition();
}
