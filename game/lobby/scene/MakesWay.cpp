/*
 * Moves a figure between its home and `aside`, depending on whether at home it would cover the
 * guest on the screen. OnCreated notes the home, on which PlaceFor relies, and OnStart takes the
 * right place without a walk. Later ForGuest sends the figures walking through GoTo, and OnFrame
 * ends each walk on arrival.
 */
#include "game/lobby/scene/MakesWay.h"

#include "engine/motion/Animator.h"
#include "engine/stage/NavAgent.h"
#include "engine/stage/NavObstacle.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/scene/BodyOnScreen.h"

COMPONENT(MakesWay).Field("aside", &MakesWay::aside);

void MakesWay::ForGuest(Vec3 guest, Vec3 visited) {
  constexpr float same = 0.1f;
  for (const Ref<MakesWay>& one : AllRunning()) {
    if (Distance(one->Owner()->Position(), visited) > same) one->GoTo(one->PlaceFor(guest));
  }
}

void MakesWay::OnCreated() {
  m_home = Owner()->LocalPosition();
  m_turn = Owner()->LocalRotation();
}

void MakesWay::OnStart() {
  Owner()->SetPosition(PlaceFor(CommonBuildingsMgr::GetInstance()->GetMyPlace({})));
}

Vec3 MakesWay::PlaceFor(Vec3 guest) const {
  constexpr float bearable = 0.04f;
  auto scene = CommonBuildingsMgr::GetInstance()->Get3DCamera();
  Vec3 home = Owner()->Parent()->ToWorld(m_home);
  Rect seen = BodyOnScreen(scene, guest), hidden = seen.Common(BodyOnScreen(scene, home));
  // It is the home that is judged, wherever he stands now. If the guest covers 100 by 200, an
  // overlap of 30 by 30 is 900, more than the bearable 800, and he steps aside.
  bool hides = hidden.width * hidden.height > bearable * seen.width * seen.height;
  return hides ? Owner()->Parent()->ToWorld(aside) : home;
}

void MakesWay::GoTo(Vec3 place) {
  constexpr float asFastAsPlayers = 10;
  // One who is walking gets the new destination even if he is just passing it, or he would go on
  // to the old one.
  if (!m_walks && place == Owner()->Position()) return;
  Walk(true);
  auto agent = Owner()->GetOrAdd<NavAgent>();
  agent->speed = asFastAsPlayers;
  agent->SetDestination(place);
}

void MakesWay::OnFrame() {
  if (!m_walks || !(Owner()->Position() == Owner()->Get<NavAgent>()->GetDestination())) return;
  Walk(false);
  // The walk may have turned him.
  Owner()->SetLocalRotation(m_turn);
}

// Nobody has to go round him meanwhile.
void MakesWay::Walk(bool walks) {
  if (std::exchange(m_walks, walks) == walks) return;
  for (const Ref<NavObstacle>& body : Owner()->All<NavObstacle>()) body->SetEnabled(!walks);
  if (auto figure = Owner()->First<Animator>()) figure->Play(walks ? "Rush" : "Idle");
}
