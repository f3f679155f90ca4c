// ArenaIntroductionDialog: the arena's rules, and what each place brings.
#pragma once

#include "engine/scene/GameObject.h"

class ArenaIntroductionDialog : public Shared {
 public:
  static Ref<ArenaIntroductionDialog> GetInstance();
  void Show();
  void Destroy() { ::Destroy(std::exchange(m_introductionGo, nullptr)); }

 private:
  void Build();

  Ref<GameObject> m_introductionGo;
};
