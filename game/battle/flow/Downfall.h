// Downfall: how a boss falls, whenever it is, and how the last enemies do: one sees it from near, and slowly,
// and then they lie there. Who outlives a boss falls as others do. What is told after the blow, the result
// among it, waits until that has been seen:
//
//   if (m_downfall && m_downfall->Delays({this, [=, this] { ShowAttackEndCmd(...); }})) return;
//
// Where the battle goes on, it stands still meanwhile. After the last blow one sees who has won before those
// whom he has felled, until the result.
#pragma once

#include <vector>

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/base/Math.h"

class BattleHeroEntity;
class BattleSceneMgr;
class BattleUIMgr;
class VNCameraMgr;
struct ShownBattle;

class Downfall : public Shared {
 public:
  // None unless this attack, which begins at that moment of the battle's clock, fells a boss or, where nobody
  // else is to come, the last of them.
  static Ref<Downfall> By(const Ref<BattleHeroEntity>& attacker, const Ref<GameClient::SSkillData>& skill,
                          const Map<int, List<Ref<GameClient::DamageShowData>>>& targets,
                          const ShownBattle& battle, double begins);

  // What is seen of it. Lengths are real seconds at the usual speed.
  struct Look {
    bool isLast = false;      // of the battle
    bool isDark = false;      // the place is, so that one sees who falls
    bool isFromAfar = false;  // struck
    double slow = 0;
    float pace = 0.3f;  // of the usual one, while it is slow
    double lies = 0;
    double rejoices = 0;  // then one sees who has struck
    float distance = 0;   // the least
    int damage = 0;       // by the last blow
  };
  Downfall(const ShownBattle& battle, Ref<BattleHeroEntity> attacker, List<Ref<BattleHeroEntity>> fallen,
           const Look& look, double lands);
  void Update(double time);
  bool Delays(const Callback<>& what);  // false when it has been seen
  bool IsShown() const;                 // the camera is still there
  void End();                           // now; what waits is told

 private:
  bool IsSeen() const;
  bool LeaveScene(double time);  // whether it is time to
  void Begin();
  bool HasPicture() const;
  void HoldMoment();
  void LetGo();
  double FallsFor() const { return m_look.slow + m_look.lies; }
  void ComeNear();
  Vec3 Middle() const;
  Vec3 HowTheyLie() const;
  Vec3 FindSight() const;
  Vec3 ToAttacker() const;  // on the ground
  bool IsHandToHand() const;
  Vec3 FindWay() const;
  Vec3 FindPlace() const;
  void ClearView(Vec3 place, const List<Ref<BattleHeroEntity>>& seen) const;
  void Come();
  void SayLastWords();
  void HitGround();
  void TurnVictor();
  void HonourVictor();
  void ShowVictor();
  bool HonoursVictor() const;
  Vec3 VictorsPlace() const;
  void StageVictor(Vec3 seen);
  void ShowLeaderless();
  bool StandsWhole() const;
  bool IsUpright() const;
  void AwaitBlow();
  void SlowDown(bool isSlow);
  void ClearFaces();
  void HoldBattle(bool holds);
  void TellWhatWaits();

  const Ref<VNCameraMgr> m_camera;
  const Ref<BattleUIMgr> m_hud;
  const Ref<BattleSceneMgr> m_scene;
  const Ref<BattleHeroEntity> m_attacker;
  const List<Ref<BattleHeroEntity>> m_fallen;  // whom one sees
  List<Ref<BattleHeroEntity>> m_struck;        // all whom the blow fells
  List<Ref<BattleHeroEntity>> m_leaderless;    // soldiers who give up with their boss
  const Look m_look;
  double m_lands;
  double m_passed = -1;  // real seconds since then; -1: before it
  bool m_isTold = false, m_hasCome = false, m_hasHitGround = false, m_hasTurned = false, m_hasEnded = false;
  bool m_isHonoured = false, m_rejoices = false;
  double m_runAt = 0;
  float m_usualScale = 1;
  bool m_isSlow = false, m_holdsBattle = false;
  Vec3 m_from, m_at;  // the camera's place before it came near, and at what it looked
  Vec3 m_there;       // at what it looks now
  float m_fieldOfView = 0;
  Ref<GameObject> m_moment, m_words, m_honour;
  std::vector<Callback<>> m_waiting;
};
