/*
 * Plays the states of a controller's graph on the owner, layer by layer. Each layer has a state
 * that it is in and, during a fade, one that it goes to; Go is where both are changed after a
 * restart. Each frame Advance first takes the changes whose conditions have come to hold, then
 * moves and shows each layer's clips, turns the head over the finished pose and calls the clips'
 * events last. States, parameters and changes are indices into the graph, so the lists here must
 * be rebuilt by Rebind whenever the graph is another one.
 */
#include "engine/motion/Animator.h"

#include "engine/scene/Clock.h"

FIELDS_OF(Animator).Field("controller", &Animator::m_controller).Field("speed", &Animator::m_speed);

using Kind = AnimatorGraph::Kind;

// --- Where it stands.

void Animator::SetController(const Ref<AnimatorController>& controller) {
  m_controller = controller;
  Rebind();
}

// Sizes the lists after the graph: one value per parameter, one flag per change. Layer weights
// fall back to 0. Without a graph all stay empty, and the lookups then find nothing.
void Animator::Rebind() {
  m_graph = m_controller ? m_controller->GetGraph() : nullptr;
  m_parameters.clear();
  m_held.clear();
  m_layers.clear();
  if (!m_graph) return;
  for (const AnimatorGraph::Parameter& parameter : m_graph->parameters)
    m_parameters.push_back(parameter.value);
  m_held.resize(m_graph->changes.size());
  m_layers.resize(m_graph->layers);
  Restart();
}

// The first state of each layer.
void Animator::Restart() {
  // Weights stay, and so does m_held: a condition that still holds from before does not set off
  // its change again.
  for (Layer& layer : m_layers) layer.now = layer.next = {};
  // Backwards, so that the earliest state of a layer is written last and wins. With states 0 and 2
  // in layer 0, it gets 2 first and then 0.
  for (int i = m_graph ? static_cast<int>(m_graph->states.size()) - 1 : -1; i >= 0; --i) {
    m_layers[m_graph->states[i].layer].now.state = i;
  }
}

int Animator::FindState(const Text& name) const {
  return m_graph ? m_graph->FindState(name) : -1;
}

void Animator::Play(const Text& state) {
  int wanted = FindState(state);
  if (wanted >= 0) Go(wanted, 0);
}

void Animator::CrossFade(const Text& state, float part) {
  int wanted = FindState(state);
  if (wanted < 0) return;
  Ref<Clip> clip = ClipOf(wanted);
  // With 0.1 and a clip of 2 seconds the fade takes 0.2. Without a clip there is no length, and
  // the state is taken at once.
  Go(wanted, clip ? clip->GetLength() * part : 0);
}

void Animator::Go(int state, float seconds) {
  Layer& layer = m_layers[m_graph->states[state].layer];
  // A fade that still runs is cut short: its target becomes the present state, at the time it has
  // reached, and the new fade starts from there.
  if (layer.next.state >= 0) layer.now = std::exchange(layer.next, {});
  (seconds > 0 ? layer.next : layer.now) = {state, 0, {}};
  // A state waits in next only if seconds was above 0, which is why Step may divide by this.
  layer.fadeSeconds = seconds;
  layer.faded = 0;
}

Ref<Clip> Animator::ClipOf(int state) const {
  return m_controller->ClipOf(m_graph->states[state]);
}

bool Animator::IsInTransition(int layer) const {
  return layer >= 0 && layer < GetLayerCount() && m_layers[layer].next.state >= 0;
}

Animator::Current Animator::GetState(int layer) const {
  if (layer < 0 || layer >= GetLayerCount() || m_layers[layer].now.state < 0) return {};
  const Playing& now = m_layers[layer].now;
  const Text& name = m_graph->states[now.state].name;
  Ref<Clip> clip = ClipOf(now.state);
  if (!clip) return {name};
  // The time runs on through repeats: 3 seconds into a clip of 2 give 1.5.
  return {name, clip->GetLength(), now.time / clip->GetLength(), clip->GetFrameRate()};
}

void Animator::SetLayerWeight(int layer, float weight) {
  if (layer >= 0 && layer < GetLayerCount()) m_layers[layer].weight = Clamp01(weight);
}

// --- Parameters.

void Animator::SetInt(const Text& parameter, int value) {
  Set(parameter, Kind::Int, static_cast<float>(value));
}

void Animator::SetFloat(const Text& parameter, float value) {
  Set(parameter, Kind::Float, value);
}

void Animator::SetBool(const Text& parameter, bool value) {
  Set(parameter, Kind::Bool, value);
}

void Animator::Set(const Text& parameter, Kind kind, float value) {
  int index = m_graph ? m_graph->FindParameter(parameter) : -1;
  if (index < 0 || m_graph->parameters[index].kind != kind) return;
  m_parameters[index] = value;
  // What no longer holds may happen again, even if it holds once more by the next step.
  for (std::size_t i = 0; i < m_held.size(); ++i) m_held[i] = m_held[i] && Holds(m_graph->changes[i]);
}

bool Animator::Holds(const AnimatorGraph::Change& change) const {
  return std::all_of(change.conditions.begin(), change.conditions.end(),
                     [this](auto& condition) { return condition.Holds(m_parameters); });
}

// A change is taken when its conditions begin to hold, not for as long as they do.
void Animator::TakeChanges() {
  for (std::size_t i = 0; i < m_held.size(); ++i) {
    const AnimatorGraph::Change& change = m_graph->changes[i];
    const Layer& layer = m_layers[m_graph->states[change.to].layer];
    // Compared with the state that is being left while a fade runs. The flag is not touched, so a
    // condition that came to hold elsewhere can still set off the change once the layer arrives in
    // this state.
    if (change.from >= 0 && change.from != layer.now.state) continue;
    bool held = m_held[i];
    m_held[i] = Holds(change);
    if (m_held[i] && !held) Go(change.to, change.seconds);
  }
}

// --- Time.

void Animator::OnFieldsSet() {
  Rebind();
}

void Animator::OnEnabled() {
  if (std::exchange(m_wasHidden, false)) Restart();
}

// Decided here, while it can be seen why: an inactive owner means hidden, an active one that just
// the animator was switched off.
void Animator::OnDisabled() {
  m_wasHidden = !Owner() || !Owner()->IsActiveInHierarchy();
}

void Animator::OnFrame() {
  Advance(Clock::Delta());
}

void Animator::Advance(float seconds) {
  if (!m_controller) return;
  if (m_graph != m_controller->GetGraph()) Rebind();  // an override controller got another base
  // Before the steps, so that even Advance(0) takes a change and shows its state.
  TakeChanges();
  std::vector<Passed> passed;
  for (std::size_t i = 0; i < m_layers.size(); ++i) {
    // The first layer counts whole whatever weight was set for it.
    Step(m_layers[i], i == 0 ? 1 : m_layers[i].weight, seconds * m_speed, passed);
  }
  if (m_lookWeight > 0) TurnHead();
  // Last, since what is called may do anything to this animator.
  for (const Passed& one : passed) one.shown.CallEvents(one.from, one.to, one.loops);
}

bool Animator::Loops(const Playing& playing) const {
  Ref<Clip> clip = playing.shown.GetClip();
  // What the state says goes before what its clip says.
  return m_graph->states[playing.state].loops.value_or(clip && clip->IsLoop());
}

void Animator::Step(Layer& layer, float weight, float seconds, std::vector<Passed>& passed) {
  if (layer.now.state < 0) return;
  Step(layer.now, weight, seconds, passed);
  if (layer.next.state >= 0) {
    // Without its sign, so that a fade also ends when the speed is negative.
    layer.faded += std::abs(seconds);
    // The new state is laid over the old one, which was shown first: 0.05 seconds into a fade of
    // 0.2 it covers a quarter of the layer's weight.
    Step(layer.next, weight * Clamp01(layer.faded / layer.fadeSeconds), seconds, passed);
    if (layer.faded >= layer.fadeSeconds) layer.now = std::exchange(layer.next, {});
    return;
  }
  const AnimatorGraph::State& state = m_graph->states[layer.now.state];
  Ref<Clip> clip = layer.now.shown.GetClip();
  // A looping state never ends, so its next one is not looked for. A state without a clip is over
  // at once.
  int next = Loops(layer.now) ? -1 : m_graph->FindState(state.next);
  if (next >= 0 && (!clip || layer.now.time >= clip->GetLength())) Go(next, 0.1f);
}

void Animator::Step(Playing& playing, float weight, float seconds, std::vector<Passed>& passed) {
  Ref<Clip> clip = ClipOf(playing.state);
  if (!clip) return;
  // Bound again when the controller names another clip. This must come before Loops, which asks
  // the bound clip.
  if (playing.shown.GetClip() != clip) playing.shown = ClipOnObject(clip, Owner());
  bool loops = Loops(playing);
  float from = playing.time, length = clip->GetLength();
  playing.time += seconds;
  // The whole rounds are taken off for showing alone: at 5 seconds a looping clip of 2 is shown at
  // 1. The time itself runs on, so that events get the true stretch. Even at weight 0 time passes
  // and events are called.
  float round = loops ? std::floor(playing.time / length) : 0;
  if (weight > 0) playing.shown.Show(playing.time - round * length, weight);
  if (playing.shown.HasEvents()) passed.push_back({playing.shown, from, playing.time, loops});
}

void Animator::SetLookAt(Vec3 point, float weight) {
  m_lookAt = point;
  m_lookWeight = Clamp01(weight);
}

void Animator::TurnHead() {
  constexpr float most = 70;  // degrees
  Ref<GameObject> head = m_head;
  if (!head) m_head = head = Owner()->Find("Bip01 Head");
  if (!head) return;
  Quat ahead = head->Rotation(), there = Quat::Looking(m_lookAt - head->Position());
  // The limit comes first, then the weight: a point 100 degrees aside is cut to 70, and weight 0.5
  // turns the head by 35.
  head->SetRotation(Slerp(ahead, RotateTowards(ahead, there, most), m_lookWeight));
}
