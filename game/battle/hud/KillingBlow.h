// KillingBlow: the moment in which somebody great is felled, held still: who strikes storms in from the left,
// and whom he strikes, in blood and ink, is cut in two behind him. It lasts as long whatever the battle's
// speed.
#pragma once

#include "engine/ui/Widget.h"
#include "game/battle/tables/CutInMap.h"
#include "game/ui/pubmethod/Paintings.h"

class BattleHeroEntity;
class Picture;
class UISpriteLabel;

class KillingBlow : public Widget {
 public:
  static constexpr double seconds = 0.6;

  void Show(const BattleHeroEntity& victor, const BattleHeroEntity& fallen, int damage);
  void OnFrame() override;

 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(KillingBlow);

  // As he is drawn, with his eyes at a place of the screen.
  struct Figure {
    Ref<Picture> drawing;
    Vec2 eyes;
    bool isMirrored = false;
    Rect At(Vec2 place, float size) const;
  };
  void DrawRays(DrawList& list) const;
  void DrawFallen(DrawList& list) const;
  void DrawCut(DrawList& list) const;
  void DrawVictor(DrawList& list, Vec2 eyes) const;
  void StampNumber();

  Figure m_victor, m_fallen;
  PubMethod::Inks m_inks;
  Ref<UISpriteLabel> m_number;
  float m_passed = 0;  // seconds
};
