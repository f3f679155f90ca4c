// GivesWay: a plate over a shared scene that stands beside the others instead of on them, so that each can be
// read. Signs stay right over their heads, and have room unless somebody's is there who stands nearer to the
// viewer; names below feet go down, past names that stand higher, and to the nearer side of signs. One that
// finds no room near its owner leaves its place to the others and, where it FadesWhenCovered, isn't shown.
#pragma once

#include "engine/scene/Component.h"
#include "game/scene/Settling.h"

class GivesWay : public Component {
 public:
  void StandAt(Vec3 place);  // or as near to it as the others leave room
  bool FindsRoom() const { return m_findsRoom; }
  void Settle();  // again, once all that came with it have their places

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  FIELDS(GivesWay);

  bool YieldsTo(const GivesWay& other) const;
  Rect AreaOf(const GivesWay& other) const;
  Vec3 OnScreen(Vec3 place, float belowIt) const;

  bool m_up = false;     // a sign
  bool m_stays = false;  // it hardly moves: where others stand it isn't shown
  bool m_findsRoom = true, m_isSeen = true;
  Settling m_settling;
  Vec3 m_told, m_place;
  Rect m_area;        // where it stands, or is on its way to
  float m_aside = 0;  // so far from its place it is now
};
