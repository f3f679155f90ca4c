// Awakening: who begins to rage towers over the player's heroes, as his card paints him. One looks up along the
// painting, from its foot to his face; then his eyes burn, and flames lick up before him. The heroes stand there,
// small. At the right is room for words.
#pragma once

#include <array>

#include "engine/base/List.h"
#include "engine/draw/DrawList.h"
#include "game/config/LocalDataMapBase.h"

class BattleHeroEntity;
class VNCameraMgr;

// Where the eyes of each hero are in the painting of his card, in its pixels.
class PaintedEyesMap : public LocalDataMapBase {
 public:
  using Eyes = std::array<Vec2, 2>;
  void SetMapCsv(List<Text> rows) override;
  static Eyes Of(const Text& model);  // 0 0: not known

 private:
  Map<Text, Eyes> m_eyes = Map<Text, Eyes>::New();
};

class Awakening {
 public:
  explicit Awakening(const Ref<VNCameraMgr>& camera) : m_camera(camera) {}
  static bool IsThereOf(const BattleHeroEntity& boss);
  void Begin(const BattleHeroEntity& boss);
  void Follow();  // each frame
  void End();
  bool IsShown() const { return m_painting != nullptr; }

 private:
  struct Fire {
    Color edge, body, heart;
  };
  void PlaceHeroes();
  void AddPainting();
  void AddFlames(float high, Color color);
  void AddTongue(Body& flames, Vec2 foot, float wide, float tall, float number, Color color) const;
  void AddSparks();
  void AddBurningEyes(const Rect& painting);
  void AddMargin();

  const Ref<VNCameraMgr> m_camera;
  Ref<Picture> m_painting;
  PaintedEyesMap::Eyes m_eyes;
  Ref<DrawList> m_backdrop;
  List<Ref<BattleHeroEntity>> m_heroes;
  Fire m_fire;
  float m_passed = 0;  // seconds
};
