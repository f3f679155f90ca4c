// SkillScene: where one sees the blow of a great skill. The place is gone: behind those who are struck looms
// who strikes, as large as the sky: as he is drawn, but printed in the inks of his realm. When the blow lands
// some storm in themselves, in their own colours, and stay. Where they stand, how they are thrown and what
// one sees of it is told by the skill's staging.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/List.h"
#include "engine/base/Math.h"
#include "engine/draw/DrawList.h"
#include "engine/motion/Clip.h"
#include "game/battle/flow/Staging.h"
#include "game/battle/tables/CutInMap.h"
#include "game/ui/pubmethod/Paintings.h"

class BattleHeroEntity;
class CutIn;
class Undoing;
class VNCameraMgr;

class SkillScene {
 public:
  using Heroes = List<Ref<BattleHeroEntity>>;
  // Who strikes, to that side.
  struct Giant {
    Ref<Picture> drawing;
    CutInMap::Places places;
    bool isDrawn = true;  // else that is his skill's name
    bool isMirrored = false, toRight = true;
  };

  // The gaze is where the striker's eyes are, while he strikes.
  SkillScene(const Ref<VNCameraMgr>& camera, const Ref<Undoing>& end, const Ref<CutIn>& striker,
             const Ref<GameObject>& gaze)
      : m_camera(camera), m_end(end), m_striker(striker), m_gaze(gaze) {}
  ~SkillScene();
  SkillScene(const SkillScene&) = delete;
  static const SkillScene* GetShown();  // there is one at most
  void Prepare(const Giant& giant, const PubMethod::Inks& inks, const Staging& staging);
  // Who are struck stay in the picture. By the battle's clock.
  void Begin(const Heroes& targets, const BattleHeroEntity& caster, double time);
  void Follow();  // each frame
  // A blow has landed; whether it is one of a quick row.
  bool Strike(const BattleHeroEntity& whom, double time);
  void End(bool isUndone = true);  // by what has struck; else another picture follows
  bool IsShown() const { return !m_struck.empty(); }
  bool HidesField() const;                                      // also while it is undone
  std::size_t HowMany() const { return m_struck.size(); }       // are struck
  float UntilLastBlow() const { return m_giant.places.again; }  // seconds after the first
  float LeftUntilLastBlow() const;                              // seconds from now; 0: it has landed
  bool IsToRight() const { return m_side > 0; }
  // What is drawn lands as the clip BattleParticle/Drawn says, but waits at first, and then comes in fast.
  // Seconds there, by those in the scene.
  float GetDrawnTime(float passed) const;

 private:
  // Somebody who is struck; where he stands then counts from the middle of all.
  struct Struck {
    Ref<BattleHeroEntity> hero;
    Vec3 place, way;
    float turn = 0, spins = 0;
    const char* flies = nullptr;  // his movement
    bool isSlain = false;
    float since = -1;  // in seconds of the scene; below 0: he hasn't been struck yet
    float size = 1;
    bool helps = false;  // the others
  };
  Heroes Gather(const Heroes& struck, const BattleHeroEntity& caster) const;
  float SizeFor(int count, bool hasBoss) const;
  Vec2 Pinned() const;
  void Look();
  float Onwards() const;
  Vec3 WayOnwards(const Struck& struck) const;
  void Place(const Struck& struck) const;
  std::optional<Vec3> WhatComes(const Struck& struck) const;
  Vec3 ToField(Vec3 way) const;
  Clip::Pose PoseOfHolder(const Struck& struck) const;
  void Loom();
  void AddPrint();
  void AddSkyOfBlow(double since);
  float EdgeOfGround() const;  // on the screen
  void AddGround();
  void AddStriker(float since);
  Vec2 Seen(Vec2 point) const;  // of the print, on the screen
  float SinceBlow() const;      // seconds; 0: none has landed
  float Larger() const;         // all of it has become by so much
  void Throw(const Struck& struck, double time) const;
  void StrikeAgain();
  void Whiten(bool isWhite) const;
  bool IsLastBlow() const { return m_blows > 1 || !UntilLastBlow(); }

  const Ref<VNCameraMgr> m_camera;
  const Ref<Undoing> m_end;
  const Ref<CutIn> m_striker;
  const Ref<GameObject> m_gaze;
  Giant m_giant;
  Ref<Picture> m_print;  // of him
  Ref<DrawList> m_backdrop;
  PubMethod::Inks m_inks;
  Staging m_staging = {};
  Vec2 m_eyes;                   // of his, in the print
  float m_side = 1;              // 1: he strikes to the right
  std::vector<Struck> m_struck;  // none: it isn't shown
  Vec3 m_middle, m_forward, m_right;
  Staging::Shot m_shot;
  float m_size = 1;      // of what one sees: less for few, more for a boss
  double m_time = 0;     // of the battle's clock, when it began
  float m_passed = 0;    // seconds
  float m_loomedAt = 0;  // of these
  int m_blows = 0;         // that have landed: two of the greatest
  float m_struckAt = 0;    // of the scene's seconds, by the first
  double m_flashedAt = 0;  // in real time: a blow is felt while time is held
};
