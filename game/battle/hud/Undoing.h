// Undoing: how the scene of a great skill ends. Its last picture is undone by what has struck, and the field
// appears behind it. CutIns.csv says how for each hero; Undoing.cpp has them all.
#pragma once

#include "engine/draw/DrawList.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/widgets/MovingPicture.h"

class Undoing : public MovingPicture {
 public:
  // What was seen, and where the blow has landed as seen when it comes from the left.
  struct Scene {
    Ref<DrawList> picture;
    Vec2 struck;
    bool isMirrored = false;  // it came from the right
    PubMethod::Inks inks;
  };
  void Show(const Scene& scene, const Text& how);  // from now on
  void End();                                      // at once
  static bool IsThere(const Text& how);
  bool HidesField() const { return m_way && m_passed < m_seconds * 0.7f; }  // most of it

  void OnFrame() override;

 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(Undoing);

  Placement Mirrored() const;

  Scene m_scene;
  float m_seconds = 0.36f;  // it takes
  bool m_isWhole = false;
  const struct WayToEnd* m_way = nullptr;
};
