// SkillScene: where one sees the blow of a great skill. The place is gone: who is struck stands on dark
// ground, seen from low and near, and behind him looms who strikes, as large as the sky: as he is drawn, but
// printed in the inks of his realm. When the blow lands some storm in themselves, in their own colours.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Math.h"
#include "engine/draw/DrawList.h"
#include "game/ui/pubmethod/Paintings.h"

class BattleHeroEntity;
class VNCameraMgr;

class SkillScene {
 public:
  using Heroes = List<Ref<BattleHeroEntity>>;
  // As he looks there: to that side.
  struct Giant {
    Ref<Picture> drawing;
    Vec2 eyes;
    bool isMirrored = false, toRight = true;
    float aside = 0;  // so far beside its place
    int strikes = 0;  // so often he himself is seen as he does
  };

  explicit SkillScene(const Ref<VNCameraMgr>& camera) : m_camera(camera) {}
  void Prepare(const Giant& giant, const PubMethod::Inks& inks);
  void Begin(const Heroes& struck);  // who stay in the picture
  void Follow();                     // each frame
  void Flash();                      // a blow has landed
  void End();
  bool IsShown() const { return static_cast<bool>(m_struck); }

 private:
  // What the camera looks at, how far beside the picture's middle that is, and where it stands; how far away
  // the ground ends.
  struct Shot {
    Vec3 middle;
    float away = 0, aside = 0, high = 0, end = 0;
  };
  static Vec3 FindWay(const Heroes& struck);
  Shot FindShot() const;
  void Look();
  void Loom();
  void AddWeapon();
  void AddGround();
  void AddEyes();
  void AddStriker(float since);
  Vec2 Place(Vec2 point) const;    // of the print, on the screen
  Vec2 PixelAt(Vec2 point) const;  // of the print
  float SinceBlow() const;         // seconds; 0: none has landed
  void ShowPlace(bool isShown);

  const Ref<VNCameraMgr> m_camera;
  Giant m_giant;
  Ref<Picture> m_print;  // of him
  Ref<DrawList> m_backdrop;
  PubMethod::Inks m_inks;
  Vec2 m_eyes;                // of his, in the print
  float m_side = 1;           // 1: he strikes to the right
  bool m_looksRight = false;  // but who may not be mirrored
  Heroes m_struck;            // none: it isn't shown
  Vec3 m_forward, m_right;
  Shot m_shot;
  float m_passed = 0;      // seconds
  float m_loomedAt = 0;    // of these
  double m_flashedAt = 0;  // in real time: a blow is felt while time is held
};
