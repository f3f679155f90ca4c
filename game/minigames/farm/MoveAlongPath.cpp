/*
 * Collects the points to walk when the component starts and hands them to a path tween, which does
 * the moving. m_isMoving follows the tween, so that Pause knows whether to halt or resume it.
 */
#include "game/minigames/farm/MoveAlongPath.h"

#include "engine/motion/TweenPath.h"

COMPONENT(MoveAlongPath);

void MoveAlongPath::OnStart() {
  if (TakeNodes() && bMoveAtStart) Walk();
}

bool MoveAlongPath::TakeNodes() {
  m_nodes.Clear();
  // No path is no error: the node list stays empty and Walk returns at once.
  if (!path) return true;
  auto all = path->GetPoints();
  if (startNodeIdx < 0 && endNodeIdx < 0) {
    m_nodes.AddRange(all);
    return true;
  }
  auto fail = [this](const Text& why) {
    EngineLog(LogLevel::Error, Str(Owner()->Name(), " walk failed! ", why));
    return false;
  };
  if (startNodeIdx < 0 || endNodeIdx < 0 || startNodeIdx >= all.Count() || endNodeIdx >= all.Count())
    return fail(Str("Invalid startNodeIdx or endNodeIdx: ", startNodeIdx, " / ", endNodeIdx));
  if (startNodeIdx == endNodeIdx) return fail(" startNodeIdx equals to endNodeIdx");
  bool isForward = startNodeIdx < endNodeIdx;
  // Both ends are included: 2 to 4 gives 2, 3, 4, and 4 to 2 gives 4, 3, 2. The loop stops one
  // step past the end, in the direction of walking.
  for (int i = startNodeIdx; i != endNodeIdx + (isForward ? 1 : -1); i += isForward ? 1 : -1)
    m_nodes.Add(isForward ? all[i] + offset : all[i]);
  return true;
}

void MoveAlongPath::Walk() {
  if (!m_nodes.Count()) return;
  auto walk = TweenPath::MoveAlong(Owner(), m_nodes, speed, {this, [this] { m_isMoving = false; }});
  walk->SetTurning(bRotateAlongPath);
  walk->SetEasing(easeType);
  walk->SetStyle(loop);
  m_isMoving = true;
}

void MoveAlongPath::Pause() {
  m_isMoving ? TweenPath::Pause(Owner()) : TweenPath::Resume(Owner());
  m_isMoving = !m_isMoving;
}
