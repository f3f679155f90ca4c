/*
 * Starts a player's default clip from its beginning or its end, then watches each frame until that
 * player plays nothing more, and calls the listeners.
 */
#include "engine/motion/ClipRunner.h"

COMPONENT(ClipRunner).Field("target", &ClipRunner::target);

void ClipRunner::Play(bool forward) {
  m_running = target ? target : Owner()->Get<ClipPlayer>();
  Ref<Clip> clip = m_running ? m_running->GetClip() : nullptr;
  if (!clip) return;
  // Before the time is set, as Stop puts it back to 0.
  m_running->Stop();
  Ref<ClipState> state = m_running->Find(clip->GetName());
  state->speed = forward ? std::abs(state->speed) : -std::abs(state->speed);
  state->time = forward ? 0 : state->GetLength();
  m_running->Play();
}

void ClipRunner::OnFrame() {
  if (!m_running || m_running->IsPlaying()) return;
  // Cleared first, so that a listener can call Play again.
  m_running = nullptr;
  finished();
}

void ClipRunner::DropReferences() {
  finished.Clear();
  m_running = nullptr;
}
