// Animator: leads its object through the states of a controller. Without a controller it does nothing.
//
//   animator->Play("State2");
//   animator->SetInt("SkillType", 3), animator->Advance(0);   takes the change at once
//
// Unknown states, layers and parameters are ignored, parameters of another kind too. An object that was
// hidden begins anew with the first states; a disabled animator goes on where it was.
#pragma once

#include "engine/motion/AnimatorController.h"
#include "engine/scene/Component.h"

class Animator : public Component {
 public:
  Ref<AnimatorController> GetController() const { return m_controller; }
  void SetController(const Ref<AnimatorController>& controller);  // begins anew
  void SetSpeed(float speed) { m_speed = speed; }

  void Play(const Text& state);  // at once, from its beginning
  // Within a part of the state's length: 0.1 is a tenth of it.
  void CrossFade(const Text& state, float part);

  void SetInt(const Text& parameter, int value);
  void SetFloat(const Text& parameter, float value);
  void SetBool(const Text& parameter, bool value);

  int GetLayerCount() const { return static_cast<int>(m_layers.size()); }
  // How much a layer covers those before it, 0 to 1. The first one always counts whole, the others not at all
  // at first.
  void SetLayerWeight(int layer, float weight);
  bool IsInTransition(int layer) const;  // between two states
  struct Current {
    Text name;
    float length = 0;  // of its clip, in seconds
    float time = 0;    // in lengths: above 1 when it has ended, or been repeated
    float frameRate = 0;
    bool Is(const char* state) const { return name == state; }
  };
  Current GetState(int layer) const;  // of two the one that it leaves

  // By hand, beside the frames: what was set takes hold.
  void Advance(float seconds);
  void Rebind();  // begins anew, with all parameters as in the file

  // A figure turns its head to a point in the world, as far as the weight says.
  void SetLookAt(Vec3 point, float weight);

  void OnFieldsSet() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

 private:
  FIELDS(Animator);

  struct Playing {
    int state = -1;
    float time = 0;  // in seconds
    ClipOnObject shown;
  };
  struct Layer {
    Playing now, next;
    float fadeSeconds = 0, faded = 0;
    float weight = 0;
  };
  // Whose events are to be called.
  struct Passed {
    ClipOnObject shown;
    float from, to;
    bool loops;
  };

  void Restart();
  void TurnHead();
  int FindState(const Text& name) const;
  Ref<Clip> ClipOf(int state) const;
  void Go(int state, float seconds);
  void Set(const Text& parameter, AnimatorGraph::Kind kind, float value);
  bool Holds(const AnimatorGraph::Change& change) const;
  bool Loops(const Playing& playing) const;
  void TakeChanges();
  void Step(Layer& layer, float weight, float seconds, std::vector<Passed>& passed);
  void Step(Playing& playing, float weight, float seconds, std::vector<Passed>& passed);

  Ref<AnimatorController> m_controller;
  Ref<AnimatorGraph> m_graph;  // of the controller, when it was last looked at
  float m_speed = 1;
  std::vector<float> m_parameters;
  std::vector<bool> m_held;  // for each change: its conditions held when they were last looked at
  std::vector<Layer> m_layers;
  bool m_wasHidden = false;
  Vec3 m_lookAt;
  float m_lookWeight = 0;
  Back<GameObject> m_head;  // that turns
};
