// Suspense: while a draw is still being shown, nothing else may tell what came of it. Screens that follow
// wait until it has ended (core/Changes.h); the common top bar shows at once what is spent, and gains only
// then:
//
//   m_suspense.Begin();  VornCore::HandleGMCmd("getRouletteReward");
//   ...
//   m_suspense.End();    // the arrow stands still
//
// It ends with its owner as well. Who outlives his window, as TheOne does, has it as a variable of the task
// that shows the draw.
#pragma once

class Suspense {
 public:
  Suspense() = default;
  Suspense(const Suspense&) = delete;
  Suspense& operator=(const Suspense&) = delete;
  ~Suspense() { End(); }

  void Begin();
  void End();
  static bool IsOn();  // any

 private:
  bool m_isOn = false;
};
