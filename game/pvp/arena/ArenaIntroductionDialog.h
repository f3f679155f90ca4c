// ArenaIntroductionDialog: the arena's rules, and what each place brings.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"

class ArenaIntroductionDialog : public Shared, public Single<ArenaIntroductionDialog> {
 public:
  void Show();
  void Destroy() { ::Destroy(std::exchange(m_introductionGo, nullptr)); }

 private:
  void Build();

  Ref<GameObject> m_introductionGo;
};
