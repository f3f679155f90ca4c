#include "game/battle/flow/Downfall.h"

#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Trail.h"
#include "engine/ui/Label.h"
#include "game/battle/effects/EffectMgr.h"
#include "game/battle/flow/BattleSceneMgr.h"
#include "game/battle/flow/Framing.h"
#include "game/battle/flow/ShownBattle.h"
#include "game/battle/flow/SkillScene.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/flow/VictorPose.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/battle/hud/KillingBlow.h"
#include "game/battle/tables/VNSkillMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/heroes/speech/HeroSpeakMap.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/BattleUnits.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/BrushWords.h"

namespace {

// As a boss sways, one reads his last words.
constexpr Downfall::Look ofBoss = {
    .isLast = false, .isDark = true, .slow = 1.9, .pace = 0.17f, .lies = 1.4, .distance = 8.8f};
constexpr Downfall::Look ofLastBoss = {
    .isLast = true, .isDark = true, .slow = 1.9, .pace = 0.17f, .lies = 1.6, .distance = 8.8f};
constexpr Downfall::Look ofLast = {
    .isLast = true, .slow = 0.75, .lies = 0.25, .rejoices = 0.4, .distance = 7};
constexpr Downfall::Look ofOwn = {
    .isLast = false, .isDark = true, .slow = 0.75, .lies = 0.6, .distance = 9.2f};
constexpr Downfall::Look ofLastInScene = {
    .isLast = true, .slow = 0, .lies = 0.42, .rejoices = 0.6, .distance = 7};

bool IsBoss(const Ref<BattleHeroEntity>& enemy) {
  return enemy->m_isBoss;
}
bool IsOwn(const Ref<BattleHeroEntity>& hero) {
  return hero->m_teamIdx == TEAM_IDX::MY_TEAM;
}

}  // namespace

Ref<Downfall> Downfall::By(const Ref<BattleHeroEntity>& attacker, const Ref<GameClient::SSkillData>& skill,
                           const Map<int, List<Ref<GameClient::DamageShowData>>>& targets,
                           const ShownBattle& battle, double begins) {
  auto fallen = List<Ref<BattleHeroEntity>>::New(), own = List<Ref<BattleHeroEntity>>::New(),
       leaderless = List<Ref<BattleHeroEntity>>::New();
  bool isLast = battle.m_enemiesToCome <= 0, hasBossFallen = false;
  int stage = 1;
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
    auto enemy = hero->GetHeroEntity();
    if (enemy->GetIsDead()) {
      hasBossFallen |= enemy->m_isBoss;
    } else if (!GameClient::isSlain(id)) {
      isLast &= IsOwn(enemy);
    } else if (targets.Contains(id)) {
      (IsOwn(enemy) ? own : fallen).Add(enemy);
      stage = std::max(targets[id].Last()->stage_id_, stage);
    } else if (!IsOwn(enemy)) {
      leaderless.Add(enemy);
    }
  }
  auto bosses = fallen.FindAll(IsBoss);
  auto struck = fallen;
  if (!isLast || hasBossFallen || bosses.Count()) fallen = bosses;  // the end belongs to who led them
  bool isOwn = !fallen.Count() && own.Count();
  if (isOwn) fallen = own;
  if (!attacker || !fallen.Count() || !battle.m_cameraMgr || !battle.m_battleUIMgr) return nullptr;
  auto show = HeroTables::PresentationOf(skill);
  bool hasScene = show && HeroTables::HasScene(*show);
  Look look = isOwn            ? ofOwn
              : !isLast        ? ofBoss
              : bosses.Count() ? ofLastBoss
              : hasScene       ? ofLastInScene
                               : ofLast;
  look.isFromAfar = show && show->m_farAttack;
  double struckAfter = 0;
  for (const auto& enemy : fallen) struckAfter = std::max(struckAfter, enemy->m_struckAfter);
  look.lies += struckAfter / 2;
  for (const auto& blow : targets[fallen[0]->m_heroID]) look.damage += blow->damage_info_->damage_sum_;
  double hits = HeroTables::TimeToHits(show);
  auto downfall =
      New<Downfall>(battle, attacker, fallen, look, begins + hits + HeroTables::HitTime(skill, stage));
  downfall->m_struck = struck;
  downfall->m_leaderless = leaderless;
  return downfall;
}

Downfall::Downfall(const ShownBattle& battle, Ref<BattleHeroEntity> attacker,
                   List<Ref<BattleHeroEntity>> fallen, const Look& look, double lands)
    : m_camera(battle.m_cameraMgr),
      m_hud(battle.m_battleUIMgr),
      m_scene(battle.m_battleSecenMgr),
      m_attacker(attacker),
      m_fallen(fallen),
      m_look(look),
      m_lands(lands) {}

// The blow itself is felt before time slows down. Where no result comes, the battle goes on.
void Downfall::Update(double time) {
  constexpr double comes = 0.3, untilItIsFelt = 0.08, untilResult = 1.5, musicFadesFor = 0.6;
  constexpr float usualScale = 1.2f;
  if (m_hasEnded || time < m_lands - comes) return;
  if (time < m_lands) return AwaitBlow();
  if (m_passed < 0 && !m_look.rejoices && m_hud->GetSkillScene().IsShown() && !LeaveScene(time)) return;
  if (m_passed < 0) Begin();
  m_passed += Clock::UnscaledDelta() * std::max(m_usualScale / usualScale, 1.f);
  if (m_moment && m_passed > KillingBlow::seconds) {
    LetGo();
    SayLastWords();
  }
  SlowDown(time > m_lands + untilItIsFelt && m_passed < m_look.slow);
  if (m_passed > FallsFor() + m_look.rejoices + (m_look.isLast ? untilResult : 0)) return End();
  if (IsSeen() && !std::exchange(m_isTold, true)) {
    TellWhatWaits();
    if (m_hasEnded) return;  // a story has begun
    m_hud->ShowFighters(false);
    m_hud->ShowOnlyNumbers(true);  // with the end of the attack all came back
  }
  m_look.rejoices > 0 && m_passed > FallsFor() ? ShowVictor() : ComeNear();
  constexpr double untilHeLies = 0.42, untilBossLies = 0.78, untilHonour = 1.0;
  if (time > m_lands + (m_fallen.Find(IsBoss) ? untilBossLies : untilHeLies) &&
      !std::exchange(m_hasHitGround, true))
    HitGround();
  if (time > m_lands + untilHonour && m_fallen.Find(IsBoss) && !std::exchange(m_isHonoured, true))
    HonourVictor();
  TurnVictor();
  ShowLeaderless();
  if (!m_look.isLast) return;
  float faded = Clamp01(static_cast<float>(m_passed / musicFadesFor));
  VornCore::GetInstance()->GetAudioMgr()->FadeMusic(1 - faded);
}

// Whom a great skill fells is thrown there, and falls on the field: before that one has seen nothing.
bool Downfall::LeaveScene(double time) {
  constexpr double thrownFor = 0.4, untilPicture = 0.2;
  double leaves =
      m_lands + m_hud->GetSkillScene().UntilLastBlow() + (HasPicture() ? untilPicture : thrownFor);
  if (time < leaves) return false;
  m_hud->GetSkillScene().End(!HasPicture());
  for (const auto& enemy : m_fallen) enemy->SetHeroSkillNow("Generic_Dead", time);
  m_lands = time;
  return true;
}

bool Downfall::IsSeen() const {
  return m_hasEnded || m_passed > FallsFor() + m_look.rejoices;
}
bool Downfall::IsShown() const {
  return m_passed >= 0 && !m_hasEnded;
}

void Downfall::Begin() {
  m_passed = 0;
  m_usualScale = Clock::TimeScale();
  auto camera = m_camera->GetCamera();
  m_from = camera->Owner()->Position();
  m_at = m_from + camera->Owner()->Forward() * Distance(m_from, Middle());
  m_fieldOfView = camera->fieldOfView;
  Come();
  m_hud->HideNumbers();  // earlier ones
  HasPicture() ? HoldMoment() : SayLastWords();
  for (const auto& soldier : m_leaderless) soldier->SetHeroSkillNow("Generic_Gape", m_lands);
  if (HonoursVictor()) StageVictor(Middle());
  // What his blade has drawn would hang before his face.
  for (const Ref<Trail>& track : m_attacker->GetGameObject()->All<Trail>()) {
    if (!track->Owner()->Parent()->Get<Trail>()) track->Owner()->SetActive(false);
  }
}

// One of one's own fells a boss: that has a picture of its own, and the field waits behind it.
bool Downfall::HasPicture() const {
  auto boss = m_fallen.Find(IsBoss);
  return boss && boss->m_isDrawn && HonoursVictor() && m_attacker->m_isDrawn;
}

void Downfall::HoldMoment() {
  m_moment = PubMethod::OnScreen("FieldSys/KillingBlow");
  m_moment->FindComponent<KillingBlow>("Moment")->Show(*m_attacker, *m_fallen.Find(IsBoss), m_look.damage);
  m_camera->GetCamera()->Hold(true);
}

void Downfall::LetGo() {
  Destroy(std::exchange(m_moment, nullptr));
  m_camera->GetCamera()->Hold(false);
}

void Downfall::SayLastWords() {
  auto speaker = IsOwn(m_fallen[0]) ? m_fallen[0] : m_fallen.Find(IsBoss);
  auto card = speaker ? GameClient::getCardData(speaker->m_heroResourceID) : nullptr;
  auto speeches = VNLocalDataManager::GetLocalDataMap<HeroSpeakMap>();
  auto lines = card && speeches ? speeches->GetHeroSpeakData(Str(card->cardRes_, "_Falls")) : nullptr;
  if (!lines || !lines.Count()) return;
  m_words = PubMethod::OnScreen("FieldSys/LastWords");
  Widgets::SetText(m_words, "Words", lines[0]->Contents);
  if (!IsOwn(speaker)) return;
  constexpr float right = 620, lower = -20;  // beside the weapon, which lies before him
  float width = m_words->FindComponent<Label>("Words")->GetPrintedSize().x;
  m_words->SetLocalPosition({right - width / 2, lower, 0});
}

// One's eye comes near with him, and has his victor in the picture, too.
void Downfall::HitGround() {
  bool isBoss = m_fallen.FindIndex(IsBoss) >= 0, isOwn = IsOwn(m_fallen[0]);
  if (isBoss || isOwn) m_camera->Frame().Shake(isBoss ? 1 : 0.5f);
  for (const auto& hero : m_fallen) hero->m_isMourned = isOwn;
  if (!isBoss) return;
  constexpr float toVictor = 0.3f;
  constexpr Vec3 aboveHonour = {0, -0.35f, 0}, belowPlumes = {0, 0.4f, 0};
  m_there = Middle() + HowTheyLie() + (IsUpright() ? belowPlumes : aboveHonour) +
            (VictorsPlace() - Middle()) * toVictor;
}

bool Downfall::HonoursVictor() const {
  return m_fallen.Find(IsBoss) && IsOwn(m_attacker);
}

void Downfall::HonourVictor() {
  Destroy(m_words);
  if (m_hasEnded || !HonoursVictor()) return;
  m_honour = PubMethod::OnScreen("FieldSys/BossSlain");
  constexpr Vec3 beside = {20, 34, 0};
  auto name = m_honour->FindComponent<BrushWords>("Words");
  auto cry = m_honour->Find("Label_Kind");
  name->Strike(m_attacker->m_heroName, PubMethod::GetInks(m_attacker->m_country).colour);
  cry->SetLocalPosition(name->Owner()->LocalPosition() + Vec3{name->Measure(m_attacker->m_heroName).x, 0, 0} +
                        beside);
  cry->SetActive(true);
}

// Who has struck from afar is seen beside whom he has felled, as one who has fought hand to hand.
Vec3 Downfall::VictorsPlace() const {
  constexpr float farthest = 4, beside = 2.9f;
  Vec3 place = m_attacker->GetPosition();
  place.y = 0;  // he may have leapt
  if (Distance(place, Middle()) < farthest) return place;
  return Middle() + Quat::Looking(-FindWay()) * Vec3{-beside, 0, 0};
}

void Downfall::StageVictor(Vec3 seen) {
  constexpr float speed = 420;  // degrees a real second
  Vec3 place = VictorsPlace(), way = seen - place;
  way.y = 0;
  Quat ahead = Quat::Looking(way);
  float most = static_cast<float>(Clock::UnscaledDelta()) * speed;
  if (m_attacker->IsStaged()) ahead = RotateTowards(m_attacker->GetGameObject()->Rotation(), ahead, most);
  m_attacker->Stage(BattleHeroEntity::Stand{place, place, ahead, {1, 1, 1}});
}

// Soldiers who weren't struck stand aghast beside their boss. When he lies there they run for it.
void Downfall::ShowLeaderless() {
  constexpr float behind = 0.9f, beside = 2.6f, apart = 0.9f, speed = 6;  // steps, and those of a second
  constexpr double untilTheyRun = 0.5;
  if (IsSeen()) return;
  if (!m_hasHitGround) m_runAt = m_passed + untilTheyRun;
  Vec3 back = Middle() - FindPlace(), fromVictor = Middle() - VictorsPlace();
  back.y = 0, back = back.Normalised();
  Vec3 aside = {back.z, 0, -back.x};
  if (Dot(aside, fromVictor) < 0) aside = -aside;
  float run = speed * std::max(static_cast<float>(m_passed - m_runAt), 0.f);
  Vec3 place = Middle() + back * behind + aside * (beside + run);
  for (const auto& soldier : m_leaderless) {
    soldier->Stage(BattleHeroEntity::Stand{place, place, Quat::Looking(run > 0 ? aside : -aside), {1, 1, 1}});
    place = place + back * apart;
    if (run > 0 && !std::exchange(soldier->m_isMourned, true))
      soldier->SetHeroSkillNow("Generic_Flee", m_lands);
  }
}

// He waits until the boss lies there, and turns to who watches.
void Downfall::TurnVictor() {
  if (!m_hasHitGround || IsSeen() || !HonoursVictor() || !m_attacker->GetGameObject()) return;
  if (!std::exchange(m_hasTurned, true)) m_attacker->SetHeroSkillNow("Generic_Proud", m_lands);
  StageVictor(m_camera->GetCamera()->Owner()->Position());
}

// Before those whom he has felled, each in his own way.
void Downfall::ShowVictor() {
  constexpr float before = 3, nearer = 0.12f, fieldOfView = 36;  // by so much of the way each second
  const VictorPose& pose = VictorPose::Of(m_attacker->m_prefabName);
  Vec3 way = m_fallen[0]->m_spawnRotation * Vec3{0, 0, 1};
  Quat field = Quat::Looking(way);
  if (!std::exchange(m_rejoices, true)) {
    m_hud->GetSkillScene().End();
    VornCore::GetInstance()->GetEffectMgr()->EndSince(m_lands);  // the dust where he lay
    m_at = Middle() + way * before;
    m_attacker->SetHeroSkillNow(pose.movement, m_lands);
  }
  m_hud->HideNumbers();
  auto placeOf = [&](Vec3 seen) { return m_at + field * Vec3{-seen.x, seen.y, seen.z}; };
  auto stage = [&](const Ref<BattleHeroEntity>& whom, Vec3 place, float turn) {
    whom->Stage(BattleHeroEntity::Stand{place, place, field * Quat::About({0, 1, 0}, turn), {1, 1, 1}});
  };
  auto since = static_cast<float>(m_passed - FallsFor());
  stage(m_attacker, m_at, pose.turn);
  auto seen = m_fallen.Copy();
  while (seen.Count() > static_cast<int>(pose.fallen.size())) seen.RemoveAt(seen.Count() - 1);
  for (int i = 0; i < seen.Count(); ++i) stage(seen[i], placeOf(pose.fallen[i].at), pose.fallen[i].turn);
  m_camera->ResetCameraPara();
  m_camera->StandAt(placeOf(Lerp(pose.eye, pose.sees, nearer * since)), placeOf(pose.sees), fieldOfView);
  auto heroes = BattleCharactorMgr::GetInstance();
  heroes->ShowOnly([&](int id) {
    auto hero = heroes->GetHero(id)->GetHeroEntity();
    return hero == m_attacker || seen.Contains(hero);
  });
}

// The camera, and what else is otherwise while it is there.
void Downfall::Come() {
  if (std::exchange(m_hasCome, true)) return;
  m_hud->ShowOnlyNumbers(true);
  if (m_look.isDark && m_scene) m_scene->Darken(true);
}

// What flies is seen as it comes.
void Downfall::AwaitBlow() {
  constexpr float fieldOfView = 36;
  if (!m_look.isFromAfar || m_hud->GetSkillScene().IsShown()) return;
  Come();
  m_camera->ResetCameraPara();
  Vec3 middle = Middle(), place = middle + (FindPlace() - middle) * (StandsWhole() ? 1 : 1.25f);
  m_camera->StandAt(place, FindSight(), fieldOfView);
  ClearView(place, m_fallen);
}

// What has burst over them with the blow would hang there for as long.
void Downfall::ClearFaces() {
  constexpr double before = 0.05;
  VornCore::GetInstance()->GetEffectMgr()->EndSince(m_lands - before);
}

// Whoever sets another speed meanwhile has his way.
void Downfall::SlowDown(bool isSlow) {
  if (std::exchange(m_isSlow, isSlow) == isSlow) return;
  if (isSlow) ClearFaces();
  float slow = m_usualScale * m_look.pace, now = isSlow ? m_usualScale : slow;
  if (Clock::TimeScale() == now) Clock::SetTimeScale(isSlow ? slow : m_usualScale);
}

// --- The camera comes before all of them, or to the side of two who fight hand to hand, and follows them
// down.

Vec3 Downfall::Middle() const {
  Bounds area{m_fallen[0]->GetPosition(), m_fallen[0]->GetPosition()};
  for (const auto& enemy : m_fallen) area.Include(enemy->GetPosition());
  return area.Centre();
}

// Where their bodies are, seen from their places.
Vec3 Downfall::HowTheyLie() const {
  Vec3 sum;
  for (const auto& enemy : m_fallen)
    sum = sum + enemy->GetEffectAttachPos(EffectAttachPoint::FX_POINT1) - enemy->GetPosition();
  return sum * (1 / static_cast<float>(m_fallen.Count()));
}

// A boss does until he hits the ground, with all that he wears and holds.
bool Downfall::StandsWhole() const {
  return !m_hasHitGround && m_fallen.Find(IsBoss);
}

// He fell to his knees, no further.
bool Downfall::IsUpright() const {
  constexpr float lying = 0.8f;
  return HowTheyLie().y > lying;
}

Vec3 Downfall::FindSight() const {
  constexpr Vec3 waistOfBoss = {0, 1.9f, 0}, overOwn = {0, 0.65f, 0}, belowVictor = {0, 0.5f, 0};
  constexpr float besideVictor = 0.3f;
  if (StandsWhole()) return Middle() + waistOfBoss;
  if (IsHandToHand()) return Middle() + HowTheyLie() + belowVictor + ToAttacker() * besideVictor;
  if (!IsOwn(m_fallen[0])) return Middle() + HowTheyLie() + belowVictor;
  return Middle() + overOwn + Scaled(HowTheyLie(), {0.7f, 0, 0.7f});
}

Vec3 Downfall::ToAttacker() const {
  Vec3 way = m_attacker->GetPosition() - Middle();
  way.y = 0;
  return way;
}

bool Downfall::IsHandToHand() const {
  constexpr float reach = 5;
  return m_fallen.Count() == 1 && ToAttacker().Length() < reach && !IsOwn(m_fallen[0]);
}

Vec3 Downfall::FindWay() const {
  constexpr float beside = 92, high = 0.36f, highOverMany = 0.5f, highOverOwn = 0.24f;
  Vec3 toCamera = m_from - Middle(), toAttacker = ToAttacker().Normalised();
  toCamera.y = 0;
  constexpr float besideArrow = -40, fromBehind = 178;  // one's own fall before the enemies, who still stand
  bool isOwn = IsOwn(m_fallen[0]);
  float turn = isOwn ? fromBehind : m_look.isFromAfar ? besideArrow : 0;
  Vec3 way = Quat::About({0, 1, 0}, turn) * m_fallen[0]->m_spawnRotation * Vec3{0, 0, 1};
  if (IsHandToHand()) {
    Vec3 left = Quat::About({0, 1, 0}, beside) * toAttacker;
    Vec3 right = Quat::About({0, 1, 0}, -beside) * toAttacker;
    way = Dot(left, toCamera) > Dot(right, toCamera) ? left : right;
  }
  way.y = isOwn ? highOverOwn : m_fallen.Count() == 1 ? high : highOverMany;
  return way.Normalised();
}

// As far away as it takes to have all of them in the picture.
Vec3 Downfall::FindPlace() const {
  constexpr float room = 1.6f, ofBoss = 2.6f;
  constexpr float halfPicture = 0.5f;  // its half width, for each unit of the distance
  Vec3 middle = Middle(), way = FindWay(), level = Vec3{way.x, 0, way.z}.Normalised();
  constexpr float whole = 1.2f, upright = 1.1f;
  float away = m_look.distance * (StandsWhole() ? whole : m_hasHitGround && IsUpright() ? upright : 1);
  for (const auto& enemy : m_fallen) {
    Vec3 there = enemy->GetPosition() - middle;
    float nearer = Dot(there, level), aside = (there - level * nearer).Length();
    aside += enemy->m_isBoss ? ofBoss : room;
    if (m_fallen.Count() > 1) away = std::max(away, nearer + aside / halfPicture);
  }
  return middle + way * away;
}

// Nobody stands between them and the camera, and nobody but who has struck beside a boss or one's own.
void Downfall::ClearView(Vec3 place, const List<Ref<BattleHeroEntity>>& seen) const {
  float room = IsOwn(seen[0]) ? -2 : 1.5f;
  Vec3 way = (seen[0]->GetPosition() - place).Normalised();
  auto depth = [=](const Ref<BattleHeroEntity>& hero) { return Dot(hero->GetPosition() - place, way); };
  float nearest = depth(seen[0]);
  for (const auto& one : seen) nearest = std::min(nearest, depth(one));
  auto heroes = BattleCharactorMgr::GetInstance();
  heroes->ShowOnly([&](int id) {
    auto hero = heroes->GetHero(id)->GetHeroEntity();
    bool isBeside = depth(hero) > nearest - room && !hero->GetIsDead() && !seen.Find(IsBoss);
    bool fallsToo = hero->IsStaged() || (m_struck.Contains(hero) && depth(hero) > nearest);
    return seen.Contains(hero) || hero == m_attacker || isBeside || fallsToo;
  });
}

void Downfall::ComeNear() {
  if (m_hud->GetSkillScene().IsShown()) return;  // they are alone there, and seen from near
  constexpr float comesFor = 0.3f, fieldOfView = 36;
  constexpr double untilItIsRead = 0.5;  // what the blow has cost him
  if (m_passed > untilItIsRead) m_hud->HideNumbers();
  auto part = static_cast<float>(m_passed) / comesFor, left = 1 - Clamp01(part);
  float way = 1 - left * left * left;
  if (!m_hasHitGround) m_there = FindSight();
  m_camera->ResetCameraPara();     // whatever moves it otherwise
  constexpr float creeps = 0.06f;  // by so much of the way each second, once they lie there
  Vec3 place = Lerp(FindPlace(), m_there, creeps * std::max(static_cast<float>(m_passed - m_look.slow), 0.f));
  m_camera->StandAt(Lerp(m_from, place, way), Lerp(m_at, m_there, way),
                    Lerp(m_fieldOfView, fieldOfView, way));
  ClearView(place, m_fallen);
  auto victor = BattleCharactorMgr::GetInstance()->GetHero(m_attacker->m_heroID);
  if (victor) victor->StateAppear(false);  // no lightning runs over him who laughs
  if (m_moment) return;
  for (const auto& enemy : m_fallen) {
    if (auto hero = BattleCharactorMgr::GetInstance()->GetHero(enemy->m_heroID))
      hero->StateAppear(false);  // flames end with him
    enemy->EndPresence();
    enemy->Rage(false);
    if (!IsBoss(enemy)) enemy->FallBefore(place);
  }
}

// --- What waits.

bool Downfall::Delays(const Callback<>& what) {
  if (IsSeen()) return false;
  m_waiting.push_back(what);
  HoldBattle(!m_look.isLast);
  return true;
}

void Downfall::HoldBattle(bool holds) {
  if (std::exchange(m_holdsBattle, holds) == holds) return;
  double now = getDeviceSec() * 1000;
  holds ? GameClient::game_client_->beginStopGame(now) : GameClient::game_client_->endStopGame(now);
}

void Downfall::TellWhatWaits() {
  for (const Callback<>& what : std::exchange(m_waiting, {})) what();
}

void Downfall::End() {
  if (std::exchange(m_hasEnded, true)) return;
  SlowDown(false);
  HoldBattle(false);
  if (m_moment) LetGo();
  Destroy(m_words);
  Destroy(m_honour);
  if (m_attacker->IsStaged()) m_attacker->Stage({});
  for (const auto& soldier : m_leaderless) soldier->Stage({});
  if (m_rejoices) {
    for (const auto& enemy : m_fallen) enemy->Stage({});
  }
  // The ground has cracked for who looked on from near; on the field others stand there.
  if (m_hasHitGround && IsOwn(m_fallen[0])) VornCore::GetInstance()->GetEffectMgr()->EndSince(m_lands);
  if (m_hasCome) {
    m_camera->ResetCameraPara();
    m_hud->ShowFighters(true);
    m_hud->ShowOnlyNumbers(false);
    if (m_look.isDark && m_scene) m_scene->Darken(false);
    VornCore::GetInstance()->GetAudioMgr()->FadeMusic(1);
    BattleCharactorMgr::GetInstance()->ShowOnly([](int) { return true; });
  }
  TellWhatWaits();
}
