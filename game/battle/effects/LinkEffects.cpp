// What flies or stretches from hero to hero: projectiles, chains and beams.
#include "game/battle/effects/AudioEffectFactory.h"
#include "game/battle/effects/ByAttacker.h"
#include "game/battle/effects/EffectFactory.h"
#include "game/battle/effects/PrefabEffectFactory.h"
#include "game/battle/heroes/BattleHeroEntity.h"

namespace {

using Point = Ref<GameObject>;  // an attach point of a hero, or none

// A template one unit long then spans the two points.
void Stretch(const Ref<GameObject>& beam, const Point& from, const Point& to) {
  beam->SetPosition(from->Position());
  beam->LookAt(to->Position());
  // Only z grows, the axis that LookAt has just aimed: points 7.5 apart give a scale of 7.5, and
  // the beam keeps its thickness.
  beam->SetLocalScale({1, 1, Distance(from->Position(), to->Position())});
}

// An arc over the ground, half as high as it is wide, that ends at the height of its start.
Vec3 ParabolaPos(Vec3 startPos, Vec3 targetPos, float heightPara, float curTime, float startTime,
                 float endTime) {
  if (curTime <= startTime) return startPos;
  Vec3 levelTarget = {targetPos.x, startPos.y, targetPos.z};
  if (curTime >= endTime) return levelTarget;
  float height = Distance(startPos, levelTarget) * heightPara;
  float length = endTime - startTime, fromMiddle = curTime - (startTime + endTime) / 2;
  Vec3 place = Lerp(startPos, levelTarget, (curTime - startTime) / length);
  // Over a distance of 10 with a heightPara of 0.5 the top is 5: halfway in time the term adds 5,
  // at a quarter 5 - 1.25 = 3.75, and at both ends 0.
  place.y += height - 4 * height / (length * length) * fromMiddle * fromMiddle;
  return place;
}

class FlyingEffect : public EffectOf<FlyingEffectInfo> {
 public:
  using EffectOf::EffectOf;

  // Both ends stay where they are now, wherever the heroes go.
  void StartEffect(double) override {
    auto heroes = m_info->m_allTarget ? m_cast.targets : List<Ref<BattleHeroEntity>>{m_cast.target};
    // Without a list of targets an effect meant for all of them launches nothing.
    if (!heroes) return;
    for (const auto& hero : heroes) {
      if (!hero) continue;
      if (auto object = m_stage.prefabs->GetPrefabEffect(m_info->m_resourceName)) {
        Launch(object, hero);
      } else {
        EngineLog(LogLevel::Warning, Str("Debug  :m_info.m_resourceName:  ", m_info->m_resourceName));
      }
    }
  }

  void UpdateEffect(double time) override {
    double start = m_info->m_startTime + m_info->m_startStayTime;
    double end = m_info->m_endTime - m_info->m_endStayTime - m_info->m_startStayTime;
    for (const auto& [object, from, to] : m_missiles) {
      // Until the stay at the start is over, the object rests where Launch put it.
      if (!object || time < start) continue;
      if (time > end) {
        // It waits here until the effect ends. An arc comes down at the height of its start, so
        // this step also brings it to the height of its goal.
        object->SetPosition(to);
        continue;
      }
      // Counted from the start, since the battle's clock has long left what a float can tell apart.
      float length = static_cast<float>(end - start), since = static_cast<float>(time - start);
      if (m_info->m_type == FlyingEffectInfo::PARABOLA1) {
        object->SetPosition(ParabolaPos(from, to, 0.5f, since, 0, length));
      } else {
        // With no time to fly, since / length would be 0 / 0, so the object goes to its goal at
        // once.
        object->SetPosition(Lerp(from, to, length > 0 ? since / length : 1));
      }
      object->LookAt(to);
    }
  }

  void EndEffect() override {
    // The list is emptied as it is read, so a second call has nothing to give back twice.
    for (const auto& missile : std::exchange(m_missiles, {}))
      m_stage.prefabs->DestroyPrefabEffect(missile.object);
  }

 private:
  struct Missile {
    Ref<GameObject> object;
    Vec3 from, to;
  };

  static Vec3 PlaceAt(const Ref<BattleHeroEntity>& hero, EffectAttachPoint type, Vec3 offset) {
    Point point = hero->GetEffectAttachPoint(type);
    // The offset is turned and placed with the attach point; a hero without that point is met at
    // his own position, and the offset is dropped.
    return point ? point->ToWorld(offset) : hero->GetPosition();
  }

  void Launch(const Ref<GameObject>& object, const Ref<BattleHeroEntity>& hero) {
    Vec3 from = PlaceAt(m_cast.attacker, m_info->m_source, m_info->m_sourceRelative);
    Vec3 to = PlaceAt(hero, EffectAttachPoint::FX_Hit, m_info->m_targetRelative);
    // Swapped after the offsets are applied, so each offset stays with its own hero when the
    // flight goes back to the attacker.
    if (!m_info->m_forward) std::swap(from, to);
    object->SetParent(nullptr, true);
    object->SetPosition(from);
    object->LookAt(to);
    ShowByAttacker(*object, *m_cast.attacker);
    m_missiles.push_back({object, from, to});
  }

  std::vector<Missile> m_missiles;
};

// Jumps from hero to hero, whatever the length of the effect.
class ChainEffect : public EffectOf<ChainEffectInfo> {
 public:
  // The whole route is laid down here, before the effect starts. With targets A, B, C and
  // m_attackerFirst the sections are attacker to A, A to B and B to C, and a flash adds C to C. A
  // lone target is reached from the attacker in either case, since one hero alone makes no
  // section.
  ChainEffect(const EffectInfoBase& info, const EffectCast& cast, const EffectStage& stage, double since)
      : EffectOf(info, cast, stage, since) {
    auto heroes = List<Ref<BattleHeroEntity>>::New();
    if (m_info->m_attackerFirst || (m_cast.targets && m_cast.targets.Count() == 1))
      heroes.Add(m_cast.attacker);
    if (m_cast.targets) heroes.AddRange(m_cast.targets);
    for (int i = 0; i + 1 < heroes.Count(); ++i) AddSection(heroes[i], heroes[i + 1]);
    // The last one flashes, too.
    if (m_info->m_chainType == ChainEffectInfo::Flash && heroes.Count())
      AddSection(heroes.Last(), heroes.Last());
  }

  void StartEffect(double time) override {
    if (m_current < m_sections.size()) Start(m_sections[m_current], time);
  }

  void UpdateEffect(double time) override {
    if (m_current >= m_sections.size()) return;
    // One update moves on by one section at most, and the next counts from the current time. With
    // a section time of 0.2, one begun at 0 and ended by an update at 0.25 is followed by one from
    // 0.25 to 0.45, so a slow frame delays the chain but skips no hero.
    if (time > m_sections[m_current].end) {
      // Flashes stay until the effect ends.
      if (m_info->m_chainType != ChainEffectInfo::Flash) End(m_sections[m_current]);
      if (++m_current >= m_sections.size()) return;
      Start(m_sections[m_current], time);
    }
    Fly(m_sections[m_current], time);
  }

  void EndEffect() override {
    // Goes through all, because flashes are still shown and a chain may end early. Once the list
    // is empty, a later update returns at its first check.
    for (Section& section : m_sections) End(section);
    m_sections.clear();
  }

 private:
  struct Section {
    Point from, to;
    double start = 0, end = 0;
    Ref<GameObject> shown{};  // what shows it, or plays its sound
  };

  void AddSection(const Ref<BattleHeroEntity>& from, const Ref<BattleHeroEntity>& to) {
    // The attacker has a bone of his own where a section starts from him; at the far end m_bone
    // holds for everyone.
    auto bone = from == m_cast.attacker ? m_info->m_attackerBone : m_info->m_bone;
    Section section{from->GetEffectAttachPoint(bone), to->GetEffectAttachPoint(m_info->m_bone)};
    if (!section.from)
      EngineLog(LogLevel::Warning, Str("Debug  :fromBone m_info.m_attackerBone  ", ToInt(bone)));
    if (!section.to)
      EngineLog(LogLevel::Warning, Str("Debug  :toBone m_info.m_attackerBone  ", ToInt(m_info->m_bone)));
    // Added even if a point is missing, so the later sections keep their turn; Start and Fly test
    // the points before they place anything.
    m_sections.push_back(section);
  }

  void Start(Section& section, double time) {
    section.start = time, section.end = time + m_info->m_sectionTime;
    if (m_info->m_chainType == ChainEffectInfo::Audio) {
      // The sound belongs to the hero who is reached, not to the one it comes from.
      section.shown = m_stage.sounds->PlayAudio(m_info->m_resourceName, 1, section.to);
      return;
    }
    section.shown = m_stage.prefabs->GetPrefabEffect(m_info->m_resourceName);
    // What was taken is already in section.shown, so End gives it back even if it can't be placed.
    if (!section.shown || !section.from) return;
    if (m_info->m_chainType == ChainEffectInfo::Flash) {
      section.shown->SetPosition(section.from->Position());
    } else if (section.to && m_info->m_chainType == ChainEffectInfo::Connect) {
      Stretch(section.shown, section.from, section.to);
    } else {
      // Places it at the start of its way in the same frame in which it appears.
      Fly(section, time);
    }
  }

  // With the heroes, wherever they go.
  void Fly(Section& section, double time) {
    // UpdateEffect calls this for each kind of chain; the kinds that don't fly stay as Start left
    // them.
    if (m_info->m_chainType != ChainEffectInfo::Fly || !section.shown || !section.from || !section.to) return;
    // Clamped because an update past the section's end time would otherwise carry it beyond the
    // hero.
    float way = Clamp01(static_cast<float>((time - section.start) / (section.end - section.start)));
    section.shown->SetPosition(Lerp(section.from->Position(), section.to->Position(), way));
    section.shown->LookAt(section.to->Position());
  }

  void End(Section& section) {
    // Cleared first, so when EndEffect comes to a section that UpdateEffect has already ended, its
    // object isn't given back again.
    auto shown = std::exchange(section.shown, nullptr);
    if (m_info->m_chainType == ChainEffectInfo::Audio) {
      m_stage.sounds->StopAudio(shown);
    } else {
      m_stage.prefabs->DestroyPrefabEffect(shown);
    }
  }

  std::vector<Section> m_sections;
  std::size_t m_current = 0;
};

// One beam runs from the attacker to each target, all at the same time. They are stretched once at
// the start, so they don't follow heroes who move afterwards.
class MultiConnectEffect : public EffectOf<MultiConnectEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override {
    if (!m_cast.targets || !m_cast.targets.Count()) return;
    Point from = m_cast.attacker->GetEffectAttachPoint(m_info->m_attackerBone);
    for (const auto& target : m_cast.targets) {
      Point to = target->GetEffectAttachPoint(m_info->m_bone);
      if (!to) {
        EngineLog(LogLevel::Warning,
                  Str("Debug  :toBone m_info.m_attackerBone  ", ToInt(m_info->m_attackerBone)));
      }
      auto beam = m_stage.prefabs->GetPrefabEffect(m_info->m_resourceName);
      if (!beam) continue;
      if (from && to) Stretch(beam, from, to);
      // Kept even if a point was missing and it wasn't stretched, since EndEffect gives back just
      // what is in this list.
      m_connectList.push_back(beam);
    }
  }

  void EndEffect() override {
    for (const auto& beam : std::exchange(m_connectList, {})) m_stage.prefabs->DestroyPrefabEffect(beam);
  }

 private:
  std::vector<Ref<GameObject>> m_connectList;
};

EFFECT(Flying, FlyingEffect);
EFFECT(Chain, ChainEffect);
EFFECT(MultiConnect, MultiConnectEffect);

}  // namespace
