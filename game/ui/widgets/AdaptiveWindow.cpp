/*
 * Fits frames to their content in two ways. AdaptiveWindow measures its content once in OnCreated
 * and, at each ReSize, sets the background's height and moves the content and close button to
 * suit. ResizeUIWidget compares sizes and position in every late frame and writes only what
 * differs.
 */
#include "game/ui/widgets/AdaptiveWindow.h"

#include "engine/ui/Label.h"

COMPONENT(AdaptiveWindow)
    .Field("BorderSize", &AdaptiveWindow::BorderSize)
    .Field("Offset", &AdaptiveWindow::Offset)
    .Field("BgSprite", &AdaptiveWindow::BgSprite)
    .Field("ContenTransform", &AdaptiveWindow::ContenTransform)
    .Field("CloseBtn", &AdaptiveWindow::CloseBtn);
COMPONENT(ResizeUIWidget)
    .Field("_content", &ResizeUIWidget::_content)
    .Field("_borderLeft", &ResizeUIWidget::_borderLeft)
    .Field("_borderRight", &ResizeUIWidget::_borderRight)
    .Field("_borderTop", &ResizeUIWidget::_borderTop)
    .Field("_borderBottom", &ResizeUIWidget::_borderBottom)
    .Field("_minWidth", &ResizeUIWidget::_minWidth);

namespace {

Vec2 SizeOf(const Ref<GameObject>& content) {
  Vec3 size = Widget::BoundsOf(content, content).Size();
  return {size.x, size.y};
}

}  // namespace

void AdaptiveWindow::OnCreated() {
  if (!ContenTransform) return;
  // ReSize reckons from this size and position, so they must be taken before its first call.
  m_startSize = SizeOf(ContenTransform);
  m_startPosition = ContenTransform->LocalPosition();
}

void AdaptiveWindow::ReSize() {
  float height = SizeOf(ContenTransform).y;
  ReSizeHeight(static_cast<int>(height + BorderSize.y));
  // With a start height of 200, a height now of 260 and a border of 40, the background becomes 300
  // high and the content lies 30 above its start. Reckoning from the start and not from the
  // present place keeps repeated calls from adding up.
  ContenTransform->SetLocalPosition(m_startPosition + Vec3{0, (height - m_startSize.y) / 2, 0});
  // Last, because the corner is taken from the background's new size.
  RePositonCloseBtn();
}

void AdaptiveWindow::RePositonCloseBtn() {
  if (!CloseBtn) return;
  Vec3 corner = {static_cast<float>(BgSprite->GetWidth()) / 2, static_cast<float>(BgSprite->GetHeight()) / 2,
                 0};
  CloseBtn->SetLocalPosition(corner + Offset);
}

void ResizeUIWidget::Fit() {
  auto frame = Owner()->Get<Widget>();
  if (!_content || !frame) return;
  auto label = Cast<Label>(_content);
  Vec2 size = label
                  ? label->GetPrintedSize()
                  : Vec2{static_cast<float>(_content->GetWidth()), static_cast<float>(_content->GetHeight())};
  // Borders of 10 and 10 round a content of 60 make 80; with a minimum of 100 the frame is 100
  // wide.
  int width = std::max(_minWidth, _borderLeft + static_cast<int>(size.x) + _borderRight);
  int height = _borderTop + static_cast<int>(size.y) + _borderBottom;
  if (width != frame->GetWidth() || height != frame->GetHeight()) frame->SetSize(width, height);

  // The point of the content that lies on its position, from the frame's lower left corner, which lies where
  // the frame's pivot says.
  Pivot pivot = frame->GetPivot();
  // With other pivots only the size is fitted and the content stays where it is.
  if (pivot != Pivot::TopLeft && pivot != Pivot::TopRight && pivot != Pivot::Center) return;
  Vec2 corner = PivotOffset(pivot);
  Vec2 own = PivotOffset(_content->GetPivot());
  // A content 80 wide with its pivot in the middle and a left border of 20 gives 60. In a frame
  // 100 wide, also with its pivot in the middle, 50 is taken off, so the content lies at 10.
  float x = static_cast<float>(_content->GetWidth()) * own.x + static_cast<float>(_borderLeft);
  float y = static_cast<float>(_content->GetHeight()) * own.y + static_cast<float>(_borderBottom);
  Vec3 at = {x - corner.x * static_cast<float>(width), y - corner.y * static_cast<float>(height),
             _content->Owner()->LocalPosition().z};
  if (!(at == _content->Owner()->LocalPosition())) _content->Owner()->SetLocalPosition(at);
}
