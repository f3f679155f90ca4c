/*
 * Fills the heads of the row, sets its length and plays their moves. SetLeftBoxData gives data to
 * the large head and the waiting ones, then picks a length, applied at once by SetWidth or step by
 * step by OpenLeftAnim. The background's width is shared state: ResetScrollView cuts the visible
 * area from it, so the width has to be set first. MoveSpeedBox plays the glides and gives new data
 * only to the head that travels.
 */
#include "game/battle/hud/AttackSpeedBox.h"

#include "engine/ui/ScrollView.h"
#include "game/ui/VNCommonFunc.h"

namespace {

// SetWidth measures the shift of the heads from 400, so at that width they are not shifted.
constexpr int m_maxWidth = 400, m_minWidth = 135, m_cellWidth = 50;

}  // namespace

AttackSpeedBox::AttackSpeedBox(Ref<GameObject> battlePanel, Callback<> toggle)
    : m_leftBoxGO(battlePanel->Find("AttackSpeedBox")),
      m_leftBtnArrow1(m_leftBoxGO->Find("Sprite_Arrow1")),
      m_leftBtnArrow2(m_leftBoxGO->Find("Sprite_Arrow2")),
      m_boxBg(m_leftBoxGO->FindComponent<Widget>("Sprite_SpeedBg")),
      m_scrollView(m_leftBoxGO->FindComponent<ScrollView>("Scroll_View")),
      m_curAttackBox(New<LeftBoxUI>(m_leftBoxGO->Find("SpeedHeadBoxBig"), nullptr)) {
  for (std::size_t i = 0; i < m_waitAttackBoxs.size(); ++i) {
    auto slot = m_leftBoxGO->Find(Str("SpeedHeadBox", i));
    m_waitAttackBoxs[i] = New<LeftBoxUI>(slot->Find("SpeedHeadBox"), slot);
  }
  VNCommonFunc::AddBtnMsg(m_leftBoxGO, "Btn_SetSpeedState", {this, toggle});
  // Brings arrows, width and clipping into the closed state together, whatever m_openState started
  // with.
  OpenLeft(false, false);
}

// --- Its length. The heads hang at its right end.

void AttackSpeedBox::ShowLeftPanel(bool show) {
  m_leftBoxGO->SetActive(show);
}

void AttackSpeedBox::OpenLeft(bool open, bool setScrollView) {
  m_openState = open;
  m_leftBtnArrow1->SetActive(!open);
  m_leftBtnArrow2->SetActive(open);
  SetWidth(open ? m_maxWidth : m_minWidth);
  EnableSpeedScrollView(open && setScrollView);
  ResetScrollView();
}

void AttackSpeedBox::SetWidth(int width) {
  m_boxBg->SetWidth(width);
  auto way = static_cast<float>(width - m_maxWidth);
  m_curAttackBox->MoveParent(way);
  for (auto& box : m_waitAttackBoxs) box->MoveParent(way);
}

void AttackSpeedBox::EnableSpeedScrollView(bool enable) {
  if (!enable) m_scrollView->ResetPosition();
  m_scrollView->SetEnabled(enable);
}

void AttackSpeedBox::ResetScrollView() {
  constexpr float button = 50, height = 300;
  const Vec3 place = {58, 0, 0};
  auto width = static_cast<float>(m_boxBg->GetWidth());
  // The left edge of the clip stays at -175 and only the right one moves: closed, centre -132.5
  // and width 85 reach from -175 to -90.
  m_scrollView->GetPanel()->SetClipOffset({(width - m_maxWidth) / 2, 0});
  m_scrollView->GetPanel()->SetClipSize({width - button, height});
  m_scrollView->Owner()->SetLocalPosition(place);
}

Task AttackSpeedBox::OpenLeftAnim(int width) {
  constexpr int fastSteps = 12, slowSteps = 8;
  constexpr double stepSeconds = 0.015;
  auto way = static_cast<float>(width - m_minWidth);
  float fast = way * 0.7f / fastSteps, slow = way * 0.3f / slowSteps;
  co_await NextFrame();
  for (int i = 1; i <= fastSteps + slowSteps; ++i) {
    // Fast steps count from the start, so cut-off fractions do not add up: towards 285 they give
    // 143, 152, 161. Slow steps add to the present width, so nothing else may set it meanwhile.
    SetWidth(i <= fastSteps ? m_minWidth + static_cast<int>(fast * static_cast<float>(i))
                            : m_boxBg->GetWidth() + static_cast<int>(slow));
    co_await Seconds(stepSeconds);
  }
  EnableSpeedScrollView(true);
  ResetScrollView();
}

// --- Who is in it.

void AttackSpeedBox::SetLeftBoxData(const List<Ref<LeftBoxUIData>>& waiting,
                                    const Ref<LeftBoxUIData>& current, bool showOpen, bool setwidth) {
  constexpr int mostCells = 5;
  // An opening still running would go on changing the width that is set below.
  if (setwidth) m_boxBg->StopTask(m_opening);
  if (!current) return ShowLeftPanel(false);
  m_curAttackBox->SetData(current);
  for (int i = 0; i < boxCount; ++i) Box(i).SetData(i < waiting.Count() ? waiting[i] : nullptr);
  int count = std::min(waiting.Count(), boxCount);
  // Three waiting give 135 + 150 = 285; from five on it stays 385.
  int target =
      m_minWidth + m_cellWidth * std::min(count, mostCells);  // whole heads: the others are scrolled to
  int width = m_openState ? target : m_minWidth;
  if (showOpen && m_openState && m_leftBoxGO->IsActiveInHierarchy()) {
    SetWidth(m_minWidth);
    m_opening = m_boxBg->StartTask({this, [this, target] { return OpenLeftAnim(target); }});
  } else if (showOpen || setwidth || m_boxBg->GetWidth() > target) {
    // With neither flag set this can only shorten the row.
    SetWidth(width);
  }
}

int AttackSpeedBox::GetNowUnitIndex(int unitId) const {
  // Searches from the back and ends at -1 when nothing matches. A hidden box does not count, even
  // with the right id.
  int index = boxCount;
  while (--index >= 0 && !(Box(index).GetId() == unitId && Box(index).IsActive())) {
  }
  return index;
}

// --- Moves, each within the box's own slot.

Vec3 AttackSpeedBox::WayToSlot(int from, int to) const {
  return Box(to).GetParentLocalPos() - Box(from).GetParentLocalPos();
}
void AttackSpeedBox::Slide(int index, int toSlot) {
  Box(index).PlayTween(Box(index).GetLocalPos(), WayToSlot(index, toSlot), true, nullptr);
}

void AttackSpeedBox::MoveSpeedBox(int fromIndex, int toIndex, const Ref<LeftBoxUIData>& data,
                                  const Callback<>& finishCall) {
  constexpr int last = boxCount - 1;
  const Vec3 outside = {-m_cellWidth, 0, 0};
  if (!m_leftBoxGO->IsActiveInHierarchy()) return finishCall();
  bool enters = fromIndex < 0, leaves = toIndex < 0;
  if (enters && leaves) return;
  // A newcomer uses the last box, and places past the end count as the last one.
  int from = enters ? last : std::min(fromIndex, last);
  if (leaves) {
    Box(from).Fall(finishCall);
  } else {
    Vec3 start = Box(from).GetLocalPos() + (enters ? outside : Vec3());
    Vec3 end = toIndex <= last ? WayToSlot(from, toIndex) : WayToSlot(from, last) + outside;
    Box(from).SetData(data);
    Box(from).PlayTween(start, end, false, finishCall);
  }
  int to = leaves ? last : std::min(toIndex, last);
  // The others close the gap or make room: for 2 to 5, boxes 3 to 5 take slots 2 to 4; for 5 to 2,
  // boxes 2 to 4 take slots 3 to 5. Leaving counts as a move to the end, so those behind move up.
  for (int i = from + 1; i <= to; ++i) Slide(i, i - 1);
  for (int i = std::max(to, 1); i < from; ++i) Slide(i, i + 1);  // the first one stays
}

// --- Whose skill is being chosen.

void AttackSpeedBox::ShowSelectBox(int index, bool curShow) {
  m_curAttackBox->ShowSelectBox(curShow);
  // An index of -1 matches no box; HideAllSelectBox relies on that.
  for (int i = 0; i < boxCount; ++i) Box(i).ShowSelectBox(i == index);
}
