/*
 * Passes on the graph of a base controller and exchanges clips by the name of the one in the
 * state.
 */
#include "engine/motion/OverrideController.h"

List<Ref<Clip>> OverrideController::GetPlaceholders() const {
  List<Ref<Clip>> placeholders = List<Ref<Clip>>::New();
  if (!m_base) return placeholders;
  for (const AnimatorGraph::State& state : GetGraph()->states) {
    if (state.clip && !placeholders.Contains(state.clip)) placeholders.Add(state.clip);
  }
  return placeholders;
}

void OverrideController::Override(const Text& placeholder, const Ref<Clip>& clip) {
  // A null clip stays in the map, but ClipOf passes over it.
  m_clips[placeholder] = clip;
}

Ref<Clip> OverrideController::ClipOf(const AnimatorGraph::State& state) const {
  auto at = state.clip ? m_clips.find(state.clip->GetName()) : m_clips.end();
  if (at != m_clips.end() && at->second) return at->second;
  // Asks the base, which may have overrides of its own.
  return m_base ? m_base->ClipOf(state) : nullptr;
}
