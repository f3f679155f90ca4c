/*
 * Stages the fall of the last enemies under the blow that slays them. By decides whether there is
 * such a fall and when the blow lands; from that moment Update drives it: Begin remembers the
 * camera and the speed, SlowDown and ComeNear work from these, and what Delays has kept is told
 * once the bodies have been seen. End gives back clock, camera, bars, music and hidden heroes, and
 * may be called early, even by a callback that is being told.
 */
#include "game/battle/flow/LastFall.h"

#include "abi/BattleRecords.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "game/battle/flow/SkillScene.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/core/VornCore.h"
#include "game/native/model/BattleUnits.h"
#include "game/scene/sound/GameAudioMgr.h"

// Each enemy who still stands must count as slain, or the battle goes on and there is no such
// fall. Of these only the attack's own targets are shown falling; without one among them nothing
// is staged either.
Ref<LastFall> LastFall::By(const Ref<BattleHeroEntity>& attacker, const Ref<GameClient::SSkillData>& skill,
                           const Map<int, List<Ref<GameClient::DamageShowData>>>& targets,
                           const Ref<VNCameraMgr>& camera, const Ref<BattleUIMgr>& hud, double begins) {
  auto fallen = List<Ref<BattleHeroEntity>>::New();
  int stage = 1;
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
    auto enemy = hero->GetHeroEntity();
    if (enemy->m_teamIdx == TEAM_IDX::MY_TEAM || enemy->GetIsDead()) continue;
    if (!GameClient::isSlain(id)) return nullptr;
    if (!targets.Contains(id)) continue;
    fallen.Add(enemy);
    // The latest stage that strikes one of them sets the moment: with last stages 1 and 3 the fall
    // waits for stage 3.
    stage = std::max(targets[id].Last()->stage_id_, stage);
  }
  if (!attacker || !fallen.Count() || !camera || !hud) return nullptr;
  double hits = HeroTables::TimeToHits(HeroTables::PresentationOf(skill));
  return New<LastFall>(camera, hud, attacker, fallen, begins + hits + HeroTables::HitTime(skill, stage));
}

LastFall::LastFall(Ref<VNCameraMgr> camera, Ref<BattleUIMgr> hud, Ref<BattleHeroEntity> attacker,
                   List<Ref<BattleHeroEntity>> fallen, double lands)
    : m_camera(camera),
      m_hud(hud),
      m_attacker(attacker),
      m_fallen(fallen),
      m_isBoss(fallen.FindIndex([](auto& enemy) { return enemy->m_isBoss; }) >= 0),
      m_lands(lands) {}

// --- Its length, in real seconds at the usual speed.

double LastFall::Slow() const {
  return m_isBoss ? 1.3 : 0.8;
}
double LastFall::Lies() const {
  return m_isBoss ? 1.4 : 0.7;
}

// The blow itself is felt before time slows down. Where no result comes, the battle goes on.
void LastFall::Update(double time) {
  constexpr double untilItIsFelt = 0.08, untilResult = 1.5, musicFadesFor = 0.6;
  constexpr float usualScale = 1.2f;
  if (time < m_lands || m_hasEnded) return;
  if (m_passed < 0) Begin();
  // Runs faster in a faster battle, but not slower than real time: at scale 2 it gains 2 / 1.2,
  // about 1.67 seconds in each, at scale 1 still one. It is reckoned from the usual scale, so the
  // slowing itself does not stretch it.
  m_passed += Clock::UnscaledDelta() * std::max(m_usualScale / usualScale, 1.f);
  SlowDown(time > m_lands + untilItIsFelt && m_passed < Slow());
  if (IsSeen() && !std::exchange(m_isTold, true)) {
    m_hud->ShowFighters(false);  // with the end of the attack their bars would come back
    TellWhatWaits();
    if (m_hasEnded) return;  // a story has begun
  }
  ComeNear();
  float faded = Clamp01(static_cast<float>(m_passed / musicFadesFor));
  VornCore::GetInstance()->GetAudioMgr()->FadeMusic(1 - faded);
  // For a boss after 1.3 + 1.4 + 1.5 = 4.2 seconds, for others after 3.
  if (m_passed > Slow() + Lies() + untilResult) End();
}

// Before the blow m_passed is -1, so this is false and what comes that early waits, too.
bool LastFall::IsSeen() const {
  return m_hasEnded || m_passed > Slow() + Lies();
}
bool LastFall::IsShown() const {
  return m_passed >= 0 && !m_hasEnded;
}

void LastFall::Begin() {
  m_passed = 0;
  m_usualScale = Clock::TimeScale();
  auto camera = m_camera->GetCamera();
  m_from = camera->Owner()->Position();
  // The point on the camera's line of sight that is as far off as the enemies, so that its gaze
  // starts from where it was, without a jump.
  m_at = m_from + camera->Owner()->Forward() * Distance(m_from, Middle());
  m_fieldOfView = camera->fieldOfView;
}

// Whoever sets another speed meanwhile has his way.
void LastFall::SlowDown(bool isSlow) {
  constexpr float part = 0.3f;
  if (std::exchange(m_isSlow, isSlow) == isSlow) return;
  float slow = m_usualScale * part, now = isSlow ? m_usualScale : slow;
  // The clock is touched only while it shows what is expected: from 1.5 it goes to 0.45, and back
  // only if 0.45 is still found there.
  if (Clock::TimeScale() == now) Clock::SetTimeScale(isSlow ? slow : m_usualScale);
}

// --- The camera comes before all of them, or to the side of two who fight hand to hand, and follows them
// down.

Vec3 LastFall::Middle() const {
  Bounds area{m_fallen[0]->GetPosition(), m_fallen[0]->GetPosition()};
  for (const auto& enemy : m_fallen) area.Include(enemy->GetPosition());
  return area.Centre();
}

// Where their bodies are, seen from their places.
Vec3 LastFall::HowTheyLie() const {
  Vec3 sum;
  for (const auto& enemy : m_fallen)
    sum = sum + enemy->GetEffectAttachPos(EffectAttachPoint::FX_POINT1) - enemy->GetPosition();
  return sum * (1 / static_cast<float>(m_fallen.Count()));
}

// For a single enemy with his attacker within reach there are two ways, 62 degrees to either side
// of the line between them; the one nearer to the camera's old side wins. Else the camera comes
// from where the first of them faced in his place. It needs m_from, so Begin has to come first.
Vec3 LastFall::FindWay() const {
  constexpr float beside = 62, reach = 5, high = 0.36f, highOverMany = 0.5f;
  Vec3 toCamera = m_from - Middle(), toAttacker = m_attacker->GetPosition() - Middle();
  toCamera.y = toAttacker.y = 0;
  Vec3 way = m_fallen[0]->m_spawnRotation * Vec3{0, 0, 1};
  if (m_fallen.Count() == 1 && toAttacker.Length() < reach) {
    Vec3 left = Quat::About({0, 1, 0}, beside) * toAttacker.Normalised();
    Vec3 right = Quat::About({0, 1, 0}, -beside) * toAttacker.Normalised();
    way = Dot(left, toCamera) > Dot(right, toCamera) ? left : right;
  }
  way.y = m_fallen.Count() == 1 ? high : highOverMany;
  return way.Normalised();
}

// As far away as it takes to have all of them in the picture.
Vec3 LastFall::FindPlace() const {
  constexpr float nearest = 7, room = 1.6f,
                  halfPicture = 0.5f;  // its half width, for each unit of the distance
  Vec3 middle = Middle(), way = FindWay(), level = Vec3{way.x, 0, way.z}.Normalised();
  float away = nearest;
  for (const auto& enemy : m_fallen) {
    Vec3 there = enemy->GetPosition() - middle;
    float nearer = Dot(there, level), aside = (there - level * nearer).Length();
    // Two who stand 3 units to either side need (3 + 1.6) / 0.5 = 9.2 units, and more if one is
    // nearer to the camera. One alone keeps 7, or 8.05 as a boss.
    if (m_fallen.Count() > 1) away = std::max(away, nearer + (aside + room) / halfPicture);
  }
  return middle + way * away * (m_isBoss ? 1.15f : 1);
}

// Nobody stands between them and the camera.
void LastFall::ClearView(Vec3 place) const {
  constexpr float room = 1.5f;
  Vec3 way = (Middle() - place).Normalised();
  auto depth = [=](const Ref<BattleHeroEntity>& hero) { return Dot(hero->GetPosition() - place, way); };
  float nearest = depth(m_fallen[0]);
  for (const auto& enemy : m_fallen) nearest = std::min(nearest, depth(enemy));
  auto heroes = BattleCharactorMgr::GetInstance();
  heroes->ShowOnly([&](int id) {
    auto hero = heroes->GetHero(id)->GetHeroEntity();
    // With the nearest enemy 7 units away, one's own hero at 5 is hidden and one at 6 stays.
    return hero->m_teamIdx != TEAM_IDX::MY_TEAM || depth(hero) > nearest - room;
  });
  for (const auto& enemy : m_fallen) {
    if (auto hero = heroes->GetHero(enemy->m_heroID)) hero->StateAppear(false);  // flames end with him
  }
}

void LastFall::ComeNear() {
  if (m_hud->GetSkillScene().IsShown()) return;  // they are alone there, and seen from near
  constexpr float comesFor = 0.3f, fieldOfView = 36;
  // Fast at first, then gently: after 0.15 seconds half the time is left, but 1 - 0.125 = 0.875 of
  // the way is done.
  auto part = static_cast<float>(m_passed) / comesFor, left = 1 - Clamp01(part);
  float way = 1 - left * left * left;
  // Follows the bodies down only until they have been seen; then the gaze rests on the last point.
  if (!IsSeen()) m_there = Middle() + HowTheyLie();
  m_camera->ResetCameraPara();  // whatever moves it otherwise
  Vec3 place = FindPlace();
  m_camera->StandAt(Lerp(m_from, place, way), Lerp(m_at, m_there, way),
                    Lerp(m_fieldOfView, fieldOfView, way));
  ClearView(place);
}

// --- What waits.

bool LastFall::Delays(const Callback<>& what) {
  if (IsSeen()) return false;
  m_waiting.push_back(what);
  return true;
}

void LastFall::TellWhatWaits() {
  // The list is emptied before the first is told, so that an End called from one of them tells
  // nothing twice.
  for (const Callback<>& what : std::exchange(m_waiting, {})) what();
}

void LastFall::End() {
  // Set before anything is told: Delays now refuses, so what is told below runs instead of waiting
  // again.
  if (std::exchange(m_hasEnded, true)) return;
  SlowDown(false);
  // Before the blow neither camera, bars nor music were touched, so only what waits is left to do.
  if (m_passed >= 0) {
    m_camera->ResetCameraPara();
    m_hud->ShowFighters(true);
    VornCore::GetInstance()->GetAudioMgr()->FadeMusic(1);
    BattleCharactorMgr::GetInstance()->ShowOnly([](int) { return true; });
  }
  TellWhatWaits();
}
