// Companion: the beast that goes with a great hero. It moves a part of itself: its jaw snaps, its wing beats,
// or it nods.
//
//   <Companion name="Texture_Companion" at="0 0"/>
#pragma once

#include "game/ui/widgets/MovingPicture.h"

class Companion : public MovingPicture {
 public:
  void Show(const Text& look, const Ref<Picture>& beast);  // whose it is
  void Act() { m_acts = m_passed; }

  struct Limb;

 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(Companion);

  float TurnAt(float time) const;  // as far as that limb does at most: 1; below 0 it draws back first

  const Limb* m_limb = nullptr;
  float m_acts = -10;  // since when
};
