/*
 * Keeps a few rows moving round a long list. m_itemList holds the rows in the order of their
 * entries, and a row's name carries its entry number. Init collects the rows, so it comes before
 * UpdateList, which numbers them from 0 and sets the range of entries. After that OnLateFrame
 * looks at the two end rows and lets MoveRow bring the unseen one round to the other end.
 */
#include "game/ui/widgets/LoopScrollView.h"

#include "engine/base/Numbers.h"
#include "engine/ui/Grid.h"
#include "engine/ui/TweenScale.h"

COMPONENT(LoopScrollView)
    .Field("mScrollView", &LoopScrollView::mScrollView)
    .Field("isCheck", &LoopScrollView::isCheck)
    .Field("isAnimate", &LoopScrollView::isAnimate);

namespace {

// A name that is no number counts as entry 0.
int EntryOf(const Ref<Widget>& row) {
  return ParseInt32(row->Owner()->Name()).value_or(0);
}

}  // namespace

void LoopScrollView::OnCreated() {
  if (!mScrollView && Owner()->Parent()) mScrollView = Owner()->Parent()->Get<ScrollView>();
}

void LoopScrollView::Init() {
  isCheck = true;
  m_itemList.Clear();
  for (auto row : Owner()->Children()) {
    row->SetName(Str(m_itemList.Count()));
    m_itemList.Add(row->GetOrAdd<Widget>());
  }
}

// Names and shows the rows but calls no changeCallBack and moves nothing; the callback runs when a
// row comes round or through SendMsg.
void LoopScrollView::UpdateList(int count) {
  m_startIndex = 0;
  m_maxCount = count;
  for (int i = 0; i < m_itemList.Count(); ++i) {
    auto row = m_itemList[i]->Owner();
    row->SetName(Str(i));
    row->SetActive(i < count);
    auto tween = isAnimate ? row->Get<TweenScale>() : nullptr;
    if (!tween) continue;
    tween->SetFrom({});
    tween->SetTo({1, 1, 1});
    tween->SetStyle(TweenStyle::Once);
    tween->SetDuration(0.2f);
    // Rows pop up one after another: row 0 after 0.2 s, row 3 after 0.5 s.
    tween->SetDelay(static_cast<float>(i + 2) * 0.1f);
    tween->ResetToBeginning();
    tween->PlayForward();
  }
}

Ref<GameObject> LoopScrollView::GetObj(int index) const {
  if (index < 0 || index >= m_itemList.Count() || !m_itemList[index] || !m_itemList[index]->IsVisible())
    return nullptr;
  return m_itemList[index]->Owner();
}

void LoopScrollView::ResetPosition() {
  if (!mScrollView) return;
  auto view = mScrollView->Owner();
  Vec3 at = view->LocalPosition();
  if (mScrollView->GetMovement() == ScrollMovement::Horizontal) at.x = 0;
  if (mScrollView->GetMovement() == ScrollMovement::Vertical) at.y = 0;
  mScrollView->GetPanel()->SetClipOffset({});
  view->SetLocalPosition(at);
  mScrollView->ResetPosition();
}

void LoopScrollView::OnLateFrame() {
  if (!isCheck || m_itemList.Count() < 2 || !mScrollView) return;
  int last = m_itemList.Count() - 1;
  bool firstSeen = m_itemList[0]->IsVisible(), lastSeen = m_itemList[last]->IsVisible();
  // With both ends seen, or neither, there is no telling which way the list went, so it stays as
  // it is.
  if (firstSeen == lastSeen) return;
  firstSeen ? MoveRow(last, 0) : MoveRow(0, last);
}

// Puts a row beside the one at the other end, as the entry before or after it.
void LoopScrollView::MoveRow(int from, int to) {
  Ref<Widget> moved = m_itemList[from], anchor = m_itemList[to];
  // With rows 0 to 5 of 20 entries and row 0 out of view, the anchor is 5 and the entry 6. At the
  // top the anchor is 0 and the entry -1, which is out of range, so no row moves.
  int entry = EntryOf(anchor) + (to == 0 ? -1 : 1);
  bool more = entry >= m_startIndex && entry < m_maxCount;
  mScrollView->SetRestricted(!more);  // else the row that moved would pull the list back
  if (!more) return;

  auto grid = Owner()->Get<Grid>();
  float way = to == 0 ? -1 : 1;
  bool across = grid->GetArrangement() == GridArrangement::Horizontal;
  // Y points upwards, so a later entry lies one cell lower.
  Vec3 step = across ? Vec3{way * grid->GetCellWidth(), 0, 0} : Vec3{0, -way * grid->GetCellHeight(), 0};
  moved->Owner()->SetLocalPosition(anchor->Owner()->LocalPosition() + step);
  m_itemList.RemoveAt(from);
  // The index still fits after the removal: the last place is then the end of the shortened list.
  m_itemList.Insert(to, moved);
  moved->Owner()->SetName(Str(entry));
  // Called last, when the row already has its new name and place.
  changeCallBack(moved->Owner());
}

void LoopScrollView::DropReferences() {
  changeCallBack.Clear();
  m_itemList.Clear();
}
