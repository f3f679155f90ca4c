#include "game/battle/flow/LastFall.h"

#include "abi/BattleRecords.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/native/model/BattleUnits.h"

Ref<LastFall> LastFall::By(const Ref<BattleHeroEntity>& attacker, const Ref<GameClient::SSkillData>& skill,
                           const Map<int, List<Ref<GameClient::DamageShowData>>>& targets,
                           const Ref<VNCameraMgr>& camera, double begins) {
  Ref<BattleHeroEntity> fallen;
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
    auto enemy = hero->GetHeroEntity();
    if (enemy->m_teamIdx == TEAM_IDX::MY_TEAM || enemy->GetIsDead()) continue;
    if (!GameClient::isSlain(id)) return nullptr;
    if (targets.Contains(id) && (!fallen || enemy->m_isBoss)) fallen = enemy;
  }
  if (!attacker || !fallen || !camera) return nullptr;
  double hits = HeroTables::TimeToHits(HeroTables::PresentationOf(skill));
  int stage = std::max(targets[fallen->m_heroID].Last()->stage_id_, 1);
  return New<LastFall>(camera, attacker, fallen, begins + hits + HeroTables::HitTime(skill, stage));
}

LastFall::LastFall(Ref<VNCameraMgr> camera, Ref<BattleHeroEntity> attacker, Ref<BattleHeroEntity> fallen,
                   double lands)
    : m_camera(camera), m_attacker(attacker), m_fallen(fallen), m_lands(lands) {}

// --- Its length, in real seconds at the usual speed.

double LastFall::Slow() const {
  return m_fallen->m_isBoss ? 1.3 : 0.8;
}
double LastFall::Lies() const {
  return m_fallen->m_isBoss ? 1.4 : 0.7;
}

// The blow itself is felt before time slows down.
void LastFall::Update(double time) {
  constexpr double untilItIsFelt = 0.08;
  constexpr float usualScale = 1.2f;
  if (time < m_lands || IsSeen()) return;
  if (m_passed < 0) Begin();
  m_passed += Clock::UnscaledDelta() * std::max(m_usualScale / usualScale, 1.f);
  SlowDown(time > m_lands + untilItIsFelt && m_passed < Slow());
  ComeNear();
  if (IsSeen()) End();
}

bool LastFall::IsSeen() const {
  return m_passed > Slow() + Lies();
}

void LastFall::Begin() {
  m_passed = 0;
  m_usualScale = Clock::TimeScale();
  auto camera = m_camera->GetCamera();
  m_from = camera->Owner()->Position();
  float away = Distance(m_from, m_fallen->GetPosition());
  m_at = m_from + camera->Owner()->Forward() * away;
  m_fieldOfView = camera->fieldOfView;
}

// Whoever sets another speed meanwhile has his way.
void LastFall::SlowDown(bool isSlow) {
  constexpr float part = 0.3f;
  if (std::exchange(m_isSlow, isSlow) == isSlow) return;
  float slow = m_usualScale * part, now = isSlow ? m_usualScale : slow;
  if (Clock::TimeScale() == now) Clock::SetTimeScale(isSlow ? slow : m_usualScale);
}

// --- The camera comes to the side of the two, and follows him down.

Vec3 LastFall::FindPlace() const {
  constexpr float away = 7, high = 0.36f, beside = 62, reach = 5;
  Vec3 fallen = m_fallen->GetPosition(), toCamera = m_from - fallen,
       toAttacker = m_attacker->GetPosition() - fallen;
  toCamera.y = toAttacker.y = 0;
  Vec3 way = toCamera.Normalised();
  if (toAttacker.Length() < reach) {
    Vec3 left = Quat::About({0, 1, 0}, beside) * toAttacker.Normalised();
    Vec3 right = Quat::About({0, 1, 0}, -beside) * toAttacker.Normalised();
    way = Dot(left, way) > Dot(right, way) ? left : right;
  }
  way.y = high;
  return fallen + way.Normalised() * away * (m_fallen->m_isBoss ? 1.15f : 1);
}

void LastFall::ComeNear() {
  constexpr float comesFor = 0.3f, fieldOfView = 36;
  auto part = static_cast<float>(m_passed) / comesFor, left = 1 - Clamp01(part);
  float way = 1 - left * left * left;
  Vec3 there = m_fallen->GetEffectAttachPos(EffectAttachPoint::FX_POINT1), place = FindPlace();
  m_camera->ResetCameraPara();  // whatever moves it otherwise
  m_camera->StandAt(Lerp(m_from, place, way), Lerp(m_at, there, way), Lerp(m_fieldOfView, fieldOfView, way));
}

// --- What waits.

bool LastFall::Delays(const Callback<>& what) {
  if (IsSeen()) return false;
  m_waiting.push_back(what);
  return true;
}

void LastFall::End() {
  SlowDown(false);
  m_passed = std::max(m_passed, Slow() + Lies() + 1);
  m_camera->ResetCameraPara();
  for (const Callback<>& what : std::exchange(m_waiting, {})) what();
}
