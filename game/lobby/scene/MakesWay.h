// MakesWay: a place of somebody who steps aside while he would hide the player beside whom he visits. Whoever
// is visited himself stays.
#pragma once

#include "engine/scene/Listed.h"

class MakesWay : public Listed<MakesWay> {
 public:
  Vec3 aside;  // where he goes, in the same tree

  static void ForGuest(Vec3 guest, Vec3 visited);  // all who have to, and the others go back
  void OnCreated() override;
  void OnStart() override;  // at once for who is there already
  void OnFrame() override;

 private:
  Vec3 PlaceFor(Vec3 guest) const;
  void GoTo(Vec3 place);
  void Walk(bool walks);

  Vec3 m_home;
  Quat m_turn;
  bool m_walks = false;
};
