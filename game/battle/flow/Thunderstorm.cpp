/*
 * Break dims the field and sends each living hero into his movement, Update waits for the moment
 * of the strike and shakes the camera once, and End puts all back, even halfway. Update must run
 * beforehand too, since Break counts from the time it last stored.
 */
#include "game/battle/flow/Thunderstorm.h"

#include "engine/scene/Clock.h"
#include "engine/ui/TextureWidget.h"
#include "game/battle/flow/BattleSceneMgr.h"
#include "game/battle/flow/Framing.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Templates.h"

// Real seconds at any speed of the battle, as its banner takes.
void Thunderstorm::Break() {
  constexpr double strikes = 0.6, strikesFor = 0.55;
  float speed = Clock::TimeScale();
  m_isThere = true;
  // Real seconds times the speed give the battle's clock: at double speed, 1.2 of its seconds.
  m_strikes = m_time + strikes * speed;
  m_hud->ShowFighters(false);
  if (m_scene) m_scene->Darken(true);
  auto heroes = BattleCharactorMgr::GetInstance()->GetHeros().Values().FindAll(
      [](auto& hero) { return !hero->GetIsDead(); });
  for (int i = 0; i < heroes.Count(); ++i) {
    auto entity = heroes[i]->GetHeroEntity();
    // Five heroes wait 0.6, 0.71, 0.82, 0.93 and 1.04, so the first is hit as the camera shakes.
    double wait = strikes + strikesFor * i / heroes.Count();
    if (entity->m_isBoss && entity->m_teamIdx != TEAM_IDX::MY_TEAM) {
      entity->SetHeroSkillNow("Skill_Summon", m_time);
      if (!m_caller && entity->m_isDrawn) ShowCaller(entity->m_prefabName);
    } else {
      entity->SetHeroSkillSoon(HeroTables::AnimationId("State_Wrath"), m_time, wait * speed);
    }
  }
}

void Thunderstorm::ShowCaller(const Text& model) {
  m_caller = PubMethod::OnScreen("FieldSys/StormCaller");
  m_caller->FindComponent<TextureWidget>("Bust")->SetMaterial(PubMethod::GetBustPainting(model));
}

void Thunderstorm::Update(double time) {
  m_time = time;
  if (m_strikes < 0 || time < m_strikes) return;
  m_strikes = -1;
  Destroy(m_caller);
  m_camera->Frame().Shake(1);
}

void Thunderstorm::End() {
  m_strikes = -1;
  Destroy(m_caller);
  // Field and fighters come back just once, however often End is called.
  if (!std::exchange(m_isThere, false)) return;
  if (m_scene) m_scene->Darken(false);
  m_hud->ShowFighters(true);
}
