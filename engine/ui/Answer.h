// Answer: what stands on the buttons that answer a question (<button answer="true"/>). Nobody answers what he
// hasn't read: they take neither touches nor keys so soon after they came, nor from who goes on touching
// where he did before.
#pragma once

#include "engine/scene/Component.h"

class Answer : public Component {
 public:
  static constexpr double toRead = 0.6;  // seconds

  bool takesTouches = false;  // at once, since it is the only way on: only keys wait

  double ReadAt() const { return m_since + toRead; }
  bool WasRead(double touchesSince) const;  // by who has only touched this spot since then

  void OnEnabled() override;

 private:
  double m_since = 0;
};
