/*
 * Stages a boss's arrival or rage for a short while and then gives the field back. Announce, Join
 * and Rage add bosses to m_bosses, and the first one added opens the show with Begin; who comes
 * later shares its screen and its remaining time. Update then frames them until the time is up,
 * and End cleans up through Leave and sends the kept answer. An empty m_bosses means that no show
 * is on, and both Update and Leave rely on that. Begin takes its start from the last Update, so
 * Update has to run between shows too.
 */
#include "game/battle/flow/BossEntrance.h"

#include "abi/BattleResults.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "game/battle/effects/EffectMgr.h"
#include "game/battle/flow/BattleSceneMgr.h"
#include "game/battle/flow/Framing.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/battle/hud/CutIn.h"
#include "game/battle/hud/FieldWarnningDialogMgr.h"
#include "game/core/VornCore.h"
#include "game/native/GameClientAdapter.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/BrushWords.h"

BossEntrance::BossEntrance(Ref<BattleUIMgr> hud, Ref<VNCameraMgr> camera) : m_hud(hud), m_camera(camera), m_awakening(camera) {}

void BossEntrance::Announce(Callback<> answer) {
  for (auto hero : BattleCharactorMgr::GetInstance()->GetHeros().Values()) {
    auto entity = hero->GetHeroEntity();
    if (!entity->m_isBoss || hero->GetIsDead() || entity->m_teamIdx == TEAM_IDX::MY_TEAM) continue;
    Join(hero);
    entity->SetHeroSkillNow(entity->WayIn(), m_time);
  }
  // With no living enemy boss on the field nothing would ever reach End, so the battle is answered
  // at once.
  if (!m_bosses.Count()) return answer();
  m_answer = answer;
}

void BossEntrance::Join(const Ref<BattleHero>& boss) {
  constexpr Show comes = {.screen = "FieldSys/BossEntrance",
                          .isArrival = true,
                          .threatens = 0.95,
                          .lasts = seconds,
                          .ink = "FX_Ink_Boss",
                          .gesture = "Skill_Slash",
                          .spell = "Generic_Invoke",
                          .away = 8.3f,
                          .eyes = 3.1f,
                          .chest = 2.05f,
                          .beside = 0,
                          .aside = 0.26f};
  // Only the first boss sets the show and its clock. At normal speed one who joins 0.5 seconds
  // later is seen for the remaining 1.5.
  if (!m_bosses.Count()) Begin(comes);
  m_bosses.Add(boss);
}

// The order of turns is back before the next one acts, or its heads would jump.
void BossEntrance::Rage(const Ref<BattleHero>& boss) {
  constexpr double sooner = 0.5;
  constexpr Show rages = {.screen = "FieldSys/BossAwakens",
                          .threatens = 0.05,
                          .lasts = seconds - sooner,
                          .ink = "FX_Ink_Rage",
                          .gesture = "Generic_Awaken",
                          .spell = "Generic_Awaken",
                          .away = 6.6f,
                          .eyes = 1.5f,
                          .chest = 2.3f,
                          .beside = -24,
                          .aside = -0.24f};
  // This show has neither ink nor gesture. While the Awakening is shown Update follows it and
  // doesn't reach Look, which would place the ink.
  constexpr Show towers = {.screen = "FieldSys/BossAwakens", .named = 0.55, .lasts = seconds - sooner};
  VornCore::GetInstance()->GetEffectMgr()->EndSince(0);  // no arrow sticks in him before one's eyes
  auto entity = boss->GetHeroEntity();
  // This is asked before he is added. If a show is already on he merely joins it, without an
  // Awakening of his own, and its look and timing stay.
  bool isFirst = !m_bosses.Count(), isPainted = Awakening::IsThereOf(*entity);
  if (isFirst) Begin(isPainted ? towers : rages);
  // He has to be in the list before ShowEyes, which takes the model of the first boss.
  m_bosses.Add(boss);
  if (!isFirst || !isPainted) return;
  m_awakening.Begin(*entity);
  ShowEyes();
}

void BossEntrance::Begin(const Show& show) {
  m_show = show;
  m_begin = m_time;
  m_hud->ShowFighters(false);
  if (show.ink) {
    m_ink = PubMethod::GetInstanceGObyPath(Str("BattleParticle/", show.ink), nullptr);
    m_camera->AttackToCamera(m_ink, {}, {});
  }
  m_screen = PubMethod::OnScreen(show.screen);
  m_screen->Get<Panel>()->After(show.named, {this, &BossEntrance::StrikeNames});
  // Without a gesture Threaten isn't scheduled at all, so a spell alone would have no effect.
  if (show.gesture) m_screen->Get<Panel>()->After(show.threatens, {this, &BossEntrance::Threaten});
  if (m_scene) m_scene->Darken(true);
  PubMethod::PlaySound(AudioType::FightBG_Boss);
}

void BossEntrance::StrikeNames() {
  constexpr Color blood = {0.75f, 0.08f, 0.1f, 1};
  Text names = "";
  // The names are gathered when they are struck, not when the show begins, so bosses who joined in
  // between are named too, one to a row.
  for (const auto& boss : m_bosses)
    names = Str(names, names.IsEmpty() ? "" : "\n", boss->GetHeroEntity()->m_heroName);
  auto above = m_screen->FindComponent<Label>("Label_Kind");
  Text words = names;
  // On arrival the names are the large words and the label keeps its text. In a rage they change
  // places: the label's text is struck large and the names stand in the label.
  if (!m_show.isArrival) {  // one knows his name
    words = above->GetText();
    above->SetText(names);
  }
  m_screen->FindComponent<BrushWords>("Words")->StrikeBelow(above->Owner(), words, blood);
  m_camera->Frame().Shake(1);
  if (m_show.isArrival && m_bosses.Count() == 1 && m_bosses[0]->GetHeroEntity()->m_isDrawn) ShowDrawn();
}

void BossEntrance::ShowDrawn() {
  constexpr float larger = 1.14f;
  constexpr Color light = {1, 0.53f, 0.28f, 1};
  Text model = m_bosses[0]->GetHeroEntity()->m_prefabName;
  auto places = CutInMap::Of(model);
  m_drawn = PubMethod::OnScreen(Str("FieldSys/BossDrawn/", model));
  auto picture = m_drawn->FindComponent<CutIn>("Boss");
  picture->Show(PubMethod::GetCutIn(model), places, light);
  picture->Owner()->SetLocalScale({larger, larger, 1});
  // Scaling moves the eyes away from their place, and this shift brings them back. With eyes at x
  // = 100 they would land at 114; the shift is 100 * (1 - 1.14) = -14, so they stay at 100.
  picture->Owner()->SetLocalPosition({places.eyes.x * (1 - larger), places.eyes.y * (1 - larger), 0});
}

void BossEntrance::ShowEyes() {
  constexpr Color ink = {0.55f, 0.1f, 0.04f, 1}, fire = {1, 0.72f, 0.3f, 1};
  Text model = m_bosses[0]->GetHeroEntity()->m_prefabName;
  m_screen->FindComponent<Glare>("Eyes")->Show(PubMethod::GetCutIn(model), CutInMap::Of(model), ink, fire);
}

// With a blow into the air, a spell or a roar.
void BossEntrance::Threaten() {
  for (const auto& boss : m_bosses) {
    auto entity = boss->GetHeroEntity();
    entity->SetHeroSkillNow(entity->IsWise() ? m_show.spell : m_show.gesture, m_time);
  }
}

void BossEntrance::Update(double time) {
  // The time is kept even when nobody is shown, since Begin reads it as the start of the next
  // show.
  m_time = time;
  if (!m_bosses.Count()) return;
  // The battle's time runs faster with the time scale, so the length is multiplied by it: at
  // double speed an arrival takes 4 units of battle time, which are still 2 real seconds.
  if (time > m_begin + m_show.lasts * Clock::TimeScale()) return End();
  if (m_awakening.IsShown()) return m_awakening.Follow();
  constexpr double comes = 0.37;  // over his figure
  bool isHidden = m_drawn && time > m_begin + comes * Clock::TimeScale();
  BattleCharactorMgr::GetInstance()->ShowOnly([=, this](int id) {
    return !isHidden &&
           m_bosses.FindIndex([id](auto& boss) { return boss->GetHeroEntity()->m_heroID == id; }) >= 0;
  });
  Look();
  // The exchange makes this happen once per show. It follows Look, so the camera already stands in
  // its place when the picture is held.
  if (isHidden && !std::exchange(m_isHeld, true)) m_camera->GetCamera()->Hold(true);  // he alone moves
}

// From before them, and they look back. The camera stands still, since only what moves is painted anew.
void BossEntrance::Look() const {
  constexpr float fieldOfView = 42;
  Vec3 middle, facing;
  for (const auto& boss : m_bosses) {
    middle = middle + boss->GetHeroEntity()->m_spawnPosition * (1.f / static_cast<float>(m_bosses.Count()));
    // The last boss in the list decides the facing, while the middle is the mean of all their
    // places.
    facing = boss->GetHeroEntity()->m_spawnRotation * Vec3{0, 0, 1};
  }
  float apart = Distance(middle, m_bosses[0]->GetHeroEntity()->m_spawnPosition);
  // The camera steps back further the wider they stand. Two arriving bosses 4 metres apart are
  // each 2 from the middle, so it stands 8.3 + 2 * 2 = 12.3 metres away.
  float distance = m_show.away + 2 * apart;
  Vec3 way = Quat::About({0, 1, 0}, m_show.beside) * facing;
  Vec3 eye = middle + way * distance + Vec3{0, m_show.eyes, 0};
  m_camera->StandAt(eye, middle + Vec3{0, m_show.chest, 0}, fieldOfView);
  for (const auto& boss : m_bosses) boss->GetHeroEntity()->LookTo(eye);
  m_camera->GetCamera()->shift.x = m_show.aside;
  // Right behind the last of them, and as large as it has to be there.
  float behind = distance + apart + 2, larger = behind * 0.23f;
  m_ink->SetLocalPosition({0, 0, behind * 0.24f - 1});
  // The ink's size grows with its distance: for one arriving boss behind is 8.3 + 0 + 2 = 10.3 and
  // the scale about 2.37. A negative aside mirrors the ink to the other side.
  m_ink->SetLocalScale({m_show.aside < 0 ? -larger : larger, larger, larger});
}

void BossEntrance::End() {
  // Leave clears m_answer, so it is copied first. It is called after Leave, when the list is
  // empty, so a show begun by the answer would start afresh.
  auto answer = m_answer;
  // The drawn boss is taken out of its member so that Leave doesn't destroy him before his closing
  // clip has played.
  if (auto drawn = std::exchange(m_drawn, nullptr)) {
    auto clips = drawn->Get<ClipPlayer>();
    clips->Play("BossLeaves");
    drawn->DestroyAfter(clips->GetLength("BossLeaves"));
  }
  Leave();
  m_hud->Update(m_time);  // what lies at the heroes is where the camera sees them again
  // What one should know of him.
  FieldWarnningDialogMgr::GetInstance()->Show(BattleWarning::BossComing, nullptr);
  answer();
  GameClientAdapter::answerAtOnce();
}

// Unlike End this sends no answer. With no show on it returns before it touches the camera, the
// heroes or the HUD, so it may be called at any time.
void BossEntrance::Leave() {
  m_answer = nullptr;
  Destroy(m_drawn);
  if (!m_bosses.Count()) return;
  m_awakening.End();
  Destroy(m_screen);
  Destroy(m_ink);
  if (m_scene) m_scene->Darken(false);
  m_camera->ResetCameraPara();
  m_isHeld = false;
  if (auto camera = m_camera->GetCamera()) {
    camera->Hold(false);
    camera->shift.x = 0;
    // They turned to the show's camera in Look and now turn to where the camera is after its
    // reset, so this must come before the list is cleared.
    for (const auto& boss : m_bosses) boss->GetHeroEntity()->LookTo(camera->Owner()->Position());
  }
  m_bosses.Clear();
  BattleCharactorMgr::GetInstance()->ShowOnly([](int) { return true; });
  m_hud->ShowFighters(true);
}
