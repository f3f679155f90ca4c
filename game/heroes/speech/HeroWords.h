// HeroWords: beside a hero's head, what he says, while he speaks and a moment longer.
#pragma once

#include "engine/scene/Component.h"

struct HeroSoundData;

class HeroWords : public Component {
 public:
  void OnEnabled() override;
  void OnFrame() override;

 private:
  void Show(const Ref<HeroSoundData>& line);

  Ref<HeroSoundData> m_shown;
};
