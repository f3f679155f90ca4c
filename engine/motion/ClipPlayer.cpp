/*
 * Keeps one state for each added clip and a list of those that play, newest last. Start puts a
 * state at the end of that list, either alone at full weight or fading in over the others. Each
 * frame Step moves a state's time on, shows it and calls its events; once a state has full weight,
 * the older ones end. Events may change the list, so the stepping works on copies.
 */
#include "engine/motion/ClipPlayer.h"

#include "engine/scene/Clock.h"

FIELDS_OF(ClipPlayer)
    .Field("clips", &ClipPlayer::m_clips)
    .Field("clip", &ClipPlayer::m_clip)
    .Field("loops", &ClipPlayer::m_loops)
    .Field("playsWhenShown", &ClipPlayer::m_playsWhenShown);

void ClipPlayer::OnFieldsSet() {
  // This goes first: SetClips empties the states, and would drop a default clip that SetClip had
  // added.
  SetClips(m_clips);
  SetClip(m_clip);
}

void ClipPlayer::SetClips(List<Ref<Clip>> clips) {
  Stop();
  m_states.clear();
  // A new list, since OnFieldsSet hands in m_clips itself and Add must not append to what the loop
  // goes through.
  m_clips = List<Ref<Clip>>::New();
  for (const Ref<Clip>& clip : clips) {
    if (clip) Add(clip);
  }
}

void ClipPlayer::Add(const Ref<Clip>& clip, const Text& name) {
  m_clips.Add(clip);
  m_states.push_back(New<ClipState>(name.IsEmpty() ? clip->GetName() : name, clip));
  m_states.back()->loops = m_loops.value_or(clip->IsLoop());
}

Ref<ClipState> ClipPlayer::Find(const Text& name) const {
  auto at = std::find_if(m_states.begin(), m_states.end(), [&](auto& state) { return state->name == name; });
  return at == m_states.end() ? nullptr : *at;
}

float ClipPlayer::GetLength(const Text& name) const {
  Ref<ClipState> state = Find(name);
  return state ? state->GetLength() : 0;
}

void ClipPlayer::SetLoops(bool loops) {
  m_loops = loops;
  for (const Ref<ClipState>& state : m_states) state->loops = loops;
}

Ref<Clip> ClipPlayer::GetClip() const {
  return m_clip || m_states.empty() ? m_clip : m_states[0]->clip;
}

void ClipPlayer::SetClip(const Ref<Clip>& clip) {
  m_clip = clip;
  if (clip && !Has(clip->GetName())) Add(clip);
}

// --- What plays.

bool ClipPlayer::Play() {
  Ref<Clip> clip = GetClip();
  return clip && Play(clip->GetName());
}

bool ClipPlayer::Play(const Text& name) {
  return Start(Find(name), 0);
}

bool ClipPlayer::CrossFade(const Text& name, float seconds) {
  return Start(Find(name), seconds);
}

bool ClipPlayer::Start(const Ref<ClipState>& state, float fadeSeconds) {
  if (!state || !IsRunning()) return false;
  // With nothing else to fade from, the clip begins at full weight.
  bool isAlone = fadeSeconds <= 0 || m_playing.empty() || (m_playing.size() == 1 && m_playing[0] == state);
  if (isAlone) {
    for (const Ref<ClipState>& other : std::exchange(m_playing, {})) {
      if (other != state) End(*other);
    }
  } else {
    std::erase(m_playing, state);
  }
  m_playing.push_back(state);
  state->m_weight = isAlone ? 1 : 0;
  state->m_fading = isAlone ? 0 : 1 / fadeSeconds;
  // Bound anew at each start, so that parts and conditions fit what the object has now.
  state->m_shown = ClipOnObject(state->clip, Owner());
  state->m_shown.Show(state->time, state->m_weight);  // so that no picture comes in between
  return true;
}

void ClipPlayer::End(ClipState& state) {
  state.time = 0;
  state.m_shown = {};
}

// Resets states that don't play as well, so a time meant for the next start has to be set after
// this.
void ClipPlayer::Stop() {
  m_playing.clear();
  for (const Ref<ClipState>& state : m_states) End(*state);
}

bool ClipPlayer::IsPlaying(const Text& name) const {
  return std::any_of(m_playing.begin(), m_playing.end(), [&](auto& state) { return state->name == name; });
}

void ClipPlayer::OnEnabled() {
  if (m_playsWhenShown) Play();
}

void ClipPlayer::OnDisabled() {
  Stop();
}

// Older clips first: the newer ones cover them as far as they have faded in.
void ClipPlayer::OnFrame() {
  for (const Ref<ClipState>& state : std::vector(m_playing)) {
    if (std::find(m_playing.begin(), m_playing.end(), state) == m_playing.end())
      continue;  // an event ended it
    Step(state, Clock::Delta());
  }
}

void ClipPlayer::Step(const Ref<ClipState>& state, float seconds) {
  // A copy, since End empties the state's own while the events are still to be called.
  ClipOnObject shown = state->m_shown;
  float length = state->GetLength(), from = state->time, to = from + seconds * state->speed;
  bool isOver = to >= length ? state->speed > 0 : to <= 0 && state->speed < 0;
  state->m_weight = std::min(state->m_weight + state->m_fading * seconds, 1.f);
  if (!isOver) {
    state->time = to;
  } else if (state->loops) {
    // Rounding down wraps both ways: with length 2, 2.5 becomes 0.5 and -0.5 becomes 1.5.
    state->time = to - std::floor(to / length) * length;
  } else {
    state->time = Clamp(to, 0.f, length);
  }
  shown.Show(state->time, state->m_weight);
  if (state->m_weight == 1) EndOlderThan(state);
  // Comes after Show, as End sets the time to 0 and the last picture has to stay.
  if (isOver && !state->loops) {
    std::erase(m_playing, state);
    End(*state);
  }
  // Last, since they may do anything to this player.
  shown.CallEvents(from, to, state->loops);
}

// The state must be in the list; otherwise this would end everything that plays.
void ClipPlayer::EndOlderThan(const Ref<ClipState>& state) {
  while (!m_playing.empty() && m_playing.front() != state) {
    End(*m_playing.front());
    m_playing.erase(m_playing.begin());
  }
}
