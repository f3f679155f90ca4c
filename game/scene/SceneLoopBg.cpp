/*
 * Adds up the camera's travel along one axis, and for each full length of a piece moves one piece
 * by the length of the whole ring. OnCreated notes where the camera starts, OnFrame measures and
 * MoveItem shifts the pieces.
 */
#include "game/scene/SceneLoopBg.h"

#include "engine/stage/Camera.h"

COMPONENT(SceneLoopBg)
    .Field("m_camera", &SceneLoopBg::m_camera)
    .Field("m_loopItemList", &SceneLoopBg::m_loopItemList)
    .Field("m_itemTotalOffset", &SceneLoopBg::m_itemTotalOffset)
    .Field("m_loopDirect", &SceneLoopBg::m_loopDirect);

namespace {

float On(ELoopAxis axis, Vec3 point) {
  return axis == ELoopAxis::x ? point.x : axis == ELoopAxis::y ? point.y : point.z;
}

Vec3 Along(ELoopAxis axis, float length) {
  return {axis == ELoopAxis::x ? length : 0, axis == ELoopAxis::y ? length : 0,
          axis == ELoopAxis::z ? length : 0};
}

}  // namespace

void SceneLoopBg::OnCreated() {
  if (m_camera) m_lastCameraPos = On(m_loopDirect, m_camera->Owner()->Position());
}

void SceneLoopBg::OnFrame() {
  // Without pieces or a length above 0, the division below would have no meaning.
  if (!m_camera || !m_loopItemList || m_loopItemList.Count() == 0 || m_itemTotalOffset <= 0) return;
  float at = On(m_loopDirect, m_camera->Owner()->Position());
  m_cameraHasMove += at - std::exchange(m_lastCameraPos, at);
  // With three pieces of 30 together, each is 10 long: a travel of 25 moves two of them by 30 and
  // leaves 5 for later frames.
  float piece = m_itemTotalOffset / static_cast<float>(m_loopItemList.Count());
  int times = TruncateToInt(std::abs(m_cameraHasMove) / piece);
  if (times == 0) return;
  bool positive = m_cameraHasMove > 0;
  MoveItem(positive, Along(m_loopDirect, positive ? m_itemTotalOffset : -m_itemTotalOffset), times);
  m_cameraHasMove -= (positive ? 1 : -1) * static_cast<float>(times) * piece;
}

// The pieces are a ring: the one before the first is the last.
void SceneLoopBg::MoveItem(bool positive, Vec3 moveOffset, int times) {
  int count = m_loopItemList.Count();
  while (times-- > 0) {
    // Going back, the cursor steps first and then the piece moves; going forward it is the other
    // way round. So a turn undoes the last move: of three pieces with the cursor at 0, back moves
    // piece 2, and forward moves it again.
    if (!positive) m_cursorFirst = (m_cursorFirst + count - 1) % count;
    Ref<GameObject> piece = m_loopItemList[m_cursorFirst];
    piece->SetPosition(piece->Position() + moveOffset);
    if (positive) m_cursorFirst = (m_cursorFirst + 1) % count;
  }
}
