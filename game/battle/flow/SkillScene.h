// SkillScene: where one sees the blow of a great skill. The place is gone: who is struck stands on dark
// ground, seen from low and near, and behind him looms who strikes, as large as the sky: as he is drawn, but
// printed in the inks of his realm.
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
    bool isMirrored = false, toRight = true;
    float aside = 0;  // so far beside its place
  };

  explicit SkillScene(const Ref<VNCameraMgr>& camera) : m_camera(camera) {}
  void Prepare(const Giant& giant, const PubMethod::Inks& inks);
  void Begin(const Heroes& struck);  // who stay in the picture
  void Follow();                     // each frame
  void Flash();                      // a blow has landed
  void End();
  bool IsShown() const { return static_cast<bool>(m_struck); }

 private:
  // What the camera looks at, how far beside the picture's middle that is, and where it stands.
  struct Shot {
    Vec3 middle;
    float away = 0, aside = 0, high = 0;
  };
  static Vec3 FindWay(const Heroes& struck);
  Shot FindShot() const;
  void Look();
  void Loom();
  void ShowPlace(bool isShown);

  const Ref<VNCameraMgr> m_camera;
  Ref<Picture> m_print;  // of him
  Ref<DrawList> m_backdrop;
  float m_side = 1;  // 1: he looks to the right
  Heroes m_struck;   // none: it isn't shown
  Vec3 m_forward, m_right;
  Shot m_shot;
  float m_passed = 0;      // seconds
  double m_flashedAt = 0;  // in real time: a blow is felt while time is held
};
