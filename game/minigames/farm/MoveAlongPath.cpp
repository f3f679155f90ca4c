#include "game/minigames/farm/MoveAlongPath.h"

#include "engine/motion/TweenPath.h"

COMPONENT(MoveAlongPath);

void MoveAlongPath::OnStart() {
  if (TakeNodes() && bMoveAtStart) Walk();
}

bool MoveAlongPath::TakeNodes() {
  nodes.Clear();
  if (!path) return true;
  auto all = path->GetPoints();
  if (startNodeIdx < 0 && endNodeIdx < 0) {
    nodes.AddRange(all);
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
  for (int i = startNodeIdx; i != endNodeIdx + (isForward ? 1 : -1); i += isForward ? 1 : -1)
    nodes.Add(isForward ? all[i] + offset : all[i]);
  return true;
}

void MoveAlongPath::Walk() {
  if (!nodes.Count()) return;
  auto walk = TweenPath::MoveAlong(Owner(), nodes, speed, {this, [this] { bMoving = false; }});
  walk->SetTurning(bRotateAlongPath);
  walk->SetEasing(easeType);
  walk->SetStyle(loop);
  bMoving = true;
}

void MoveAlongPath::Pause() {
  bMoving ? TweenPath::Pause(Owner()) : TweenPath::Resume(Owner());
  bMoving = !bMoving;
}
