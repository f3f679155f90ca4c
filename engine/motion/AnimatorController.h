// AnimatorController: what an animator can do: states that play a clip each, and when it changes from one to
// another. In content/controllers/:
//
//   <controller layers="2">
//     <int name="SkillType" value="-1"/> <float name="IdleState"/> <bool name="Dead"/>
//     <state name="Idle" clip="Idle" loop="true"/>
//     <state name="Attack" clip="Attack" when="SkillType = 3" next="Idle"/>
//     <change from="Idle" to="Walk" when="Speed > 0.1" seconds="0.2"/>
//   </controller>
//
// The first state of a layer is where it begins. "when" is a change from any state: it happens once each time
// that its conditions begin to hold, so that a value that is set for one step is enough.
#pragma once

#include <optional>
#include <vector>

#include "engine/motion/Clip.h"

struct AnimatorGraph : Shared {
  enum class Kind { Int, Float, Bool };
  struct Parameter {
    Text name;
    Kind kind;
    float value;
  };
  struct State {
    Text name;
    Ref<Clip> clip;
    int layer = 0;
    std::optional<bool> loops;  // else as its clip is made
    Text next;                  // when it has ended; "": it stays as it is
  };
  struct Condition {
    int parameter;
    char relation;  // = ! < >
    float value;
    bool Holds(const std::vector<float>& values) const;
  };
  struct Change {
    int from, to;  // from -1: any state
    std::vector<Condition> conditions;
    float seconds;
  };
  std::vector<Parameter> parameters;
  std::vector<State> states;
  std::vector<Change> changes;
  int layers = 1;

  int FindState(std::string_view name) const;  // -1 when there is none
  int FindParameter(std::string_view name) const;
};

class AnimatorController : public Shared {
 public:
  explicit AnimatorController(const Text& name) : m_name(name) {}
  static Ref<AnimatorController> Parse(const Text& name, const XmlElement& file);

  const Text& GetName() const { return m_name; }
  virtual Ref<AnimatorGraph> GetGraph() const { return m_graph; }
  virtual Ref<Clip> ClipOf(const AnimatorGraph::State& state) const { return state.clip; }

 private:
  void AddState(const XmlElement& file);

  Text m_name;
  Ref<AnimatorGraph> m_graph = New<AnimatorGraph>();
};
