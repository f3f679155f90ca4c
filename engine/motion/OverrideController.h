// OverrideController: the states of another controller with other clips in them, for one animator. The clips
// that stand in the other controller are placeholders, known by name.
#pragma once

#include <map>

#include "engine/base/List.h"
#include "engine/motion/AnimatorController.h"

class OverrideController : public AnimatorController {
 public:
  explicit OverrideController(const Ref<AnimatorController>& base = nullptr)
      : AnimatorController(""), m_base(base) {}

  void SetBase(const Ref<AnimatorController>& base) { m_base = base; }

  List<Ref<Clip>> GetPlaceholders() const;                        // each once, in the order of the states
  void Override(const Text& placeholder, const Ref<Clip>& clip);  // none: the placeholder again

  Ref<AnimatorGraph> GetGraph() const override { return m_base ? m_base->GetGraph() : nullptr; }
  Ref<Clip> ClipOf(const AnimatorGraph::State& state) const override;

 private:
  Ref<AnimatorController> m_base;
  std::map<Text, Ref<Clip>> m_clips;
};
