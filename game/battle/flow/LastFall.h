// LastFall: how the last enemies fall: one sees it from near, and slowly, and then they lie there. A boss
// falls and lies longer. What is told after the blow, the result among it, waits until that has been seen:
//
//   if (m_lastFall && m_lastFall->Delays({this, [=, this] { ShowAttackEndCmd(...); }})) return;
//
// The camera stays with them until the result comes.
#pragma once

#include <vector>

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/base/Math.h"

class BattleHeroEntity;
class BattleUIMgr;
class VNCameraMgr;

class LastFall : public Shared {
 public:
  // None unless nobody of them stands after this attack, which begins at that moment of the battle's clock.
  static Ref<LastFall> By(const Ref<BattleHeroEntity>& attacker, const Ref<GameClient::SSkillData>& skill,
                          const Map<int, List<Ref<GameClient::DamageShowData>>>& targets,
                          const Ref<VNCameraMgr>& camera, const Ref<BattleUIMgr>& hud, double begins);
  LastFall(Ref<VNCameraMgr> camera, Ref<BattleUIMgr> hud, Ref<BattleHeroEntity> attacker,
           List<Ref<BattleHeroEntity>> fallen, double lands);
  void Update(double time);
  bool Delays(const Callback<>& what);  // false when it has been seen
  bool IsShown() const;                 // the camera is still there
  void End();                           // now; what waits is told

 private:
  bool IsSeen() const;
  void Begin();
  void ComeNear();
  Vec3 Middle() const;
  Vec3 HowTheyLie() const;
  Vec3 FindWay() const;
  Vec3 FindPlace() const;
  void ClearView(Vec3 place) const;
  void SlowDown(bool isSlow);
  void TellWhatWaits();
  double Slow() const;
  double Lies() const;

  const Ref<VNCameraMgr> m_camera;
  const Ref<BattleUIMgr> m_hud;
  const Ref<BattleHeroEntity> m_attacker;
  const List<Ref<BattleHeroEntity>> m_fallen;
  const bool m_isBoss;  // one of them
  const double m_lands;
  double m_passed = -1;  // real seconds since then; -1: before it
  bool m_isTold = false, m_hasEnded = false;
  float m_usualScale = 1;
  bool m_isSlow = false;
  Vec3 m_from, m_at;  // the camera's place before it came near, and at what it looked
  Vec3 m_there;       // at what it looks now
  float m_fieldOfView = 0;
  std::vector<Callback<>> m_waiting;
};
