/*
 * Looks after the battlefield: its object and animation, the ring under the hero who is to act,
 * added surroundings, banners and light. Calls about the ring change the hero or the automatic
 * mode and then decide anew whether it shows. UpdateEntity supplies the clock, which PlayAnimation
 * uses to reckon when its clip ends, and reports that end to the FieldSys.
 */
#include "game/battle/flow/BattleSceneMgr.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Particles.h"
#include "engine/stage/TextMesh.h"
#include "game/battle/flow/FieldSys.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/config/VNLocalDataManager.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

// What a banner bears: a surname, which has two letters for some, and for common soldiers their land. For
// most that is the first letter of the name.
Text SignOf(const Text& name) {
  // The line break sets two letters one below the other. The first match wins, and names found
  // here skip the general rule: 大喬 and 小喬 would otherwise bear "large" and "small".
  constexpr std::pair<const char*, const char*> others[] = {
      {"夏侯", "夏\n侯"}, {"司馬", "司\n馬"}, {"諸葛", "諸\n葛"}, {"太史", "太\n史"},
      {"皇甫", "皇\n甫"}, {"公孫", "公\n孫"}, {"大喬", "喬"},     {"小喬", "喬"},
      {"祝融", "融"},     {"中原", "魏"},     {"巴蜀", "蜀"},     {"江東", "呉"},
      {"官軍", "漢"},     {"河北", "袁"},     {"西涼", "涼"},     {"南蛮", "蛮"}};
  for (auto [beginning, sign] : others) {
    if (name.StartsWith(beginning)) return sign;
  }
  return name.Sub16(0, 1);
}

}  // namespace

BattleSceneMgr::BattleSceneMgr(Ref<GameObject> fieldGO, Ref<GameObject> allPosition,
                               Ref<GameObject> oddPosition, Ref<GameObject> bossPosition,
                               Ref<FieldSys> callBack)
    : m_curHeroCircle(PubMethod::GetInstanceGObyPath("PositionPoint/PositionPoint", nullptr)),
      m_callBack(callBack),
      m_sceneAnim(fieldGO ? fieldGO->Get<ClipPlayer>() : nullptr) {
  ResetSceneGO(fieldGO);
  SetSpawnPointByScene(allPosition, oddPosition, bossPosition);
  // The ring was just made and stays hidden until somebody is to act.
  HideAllPosition();
}

// "MY_FRONT1" is a place of the player's side, "OPPONENT_BACK3" one of the other's.
void BattleSceneMgr::SetSpawnPointByScene(const Ref<GameObject>& allPosition,
                                          const Ref<GameObject>& oddPosition,
                                          const Ref<GameObject>& bossPosition) {
  auto formation = VNLocalDataManager::GetLocalDataMap<VNFormationMap>();
  if (!formation) return;
  auto read = [&](const Ref<GameObject>& points, const VNFormationMap::Places& usual) {
    // Begins with a copy of the table's places, so a seat that the scene doesn't mark keeps its
    // usual one. Without any points the copy is returned as it is.
    auto places = VNFormationMap::Copy(usual);
    if (!points) return places;
    for (auto seat : formation->m_allPosition) {
      for (auto team : {TEAM_IDX::OPPONENT_TEAM, TEAM_IDX::MY_TEAM}) {
        auto point = points->Find(Str(team == TEAM_IDX::MY_TEAM ? "MY_" : "OPPONENT_", seat));
        if (point) places[ToInt(team)].Set(ToInt(seat), point->LocalPosition());
      }
    }
    return places;
  };
  // PositionEffect looks up its seats in this same table, so effects follow the places of the
  // scene.
  formation->SetSpawnPosition(read(allPosition, formation->m_spawnPositions),
                              read(oddPosition, formation->m_spawnOddPositions),
                              read(bossPosition, formation->m_bossPositions));
}

void BattleSceneMgr::UnInitiate() {
  for (auto [path, object] : m_environmentObjects) Destroy(object);
  m_environmentObjects.Clear();
  m_curHero = nullptr;
  Destroy(m_curHeroCircle);
  Destroy(m_gameObject);
}

// --- The ring below who is to act.

void BattleSceneMgr::SkillBegin(Ref<BattleHeroEntity> curHero) {
  m_curHero = curHero;
  ResetPosition();
}

void BattleSceneMgr::HandleAutoFightCmd(bool autoFightFlag) {
  // The hero is kept, so the ring comes back under him if the automatic mode is switched off
  // during his turn.
  m_autoFight = autoFightFlag;
  ResetPosition();
}

// Nobody is to act any more, also when heroes stop fighting by themselves.
void BattleSceneMgr::ShowAttack() {
  // Forgetting the hero matters: otherwise the next HandleAutoFightCmd(false) would show the ring
  // again.
  m_curHero = nullptr;
  HideAllPosition();
}

void BattleSceneMgr::ResetPosition() {
  // Hidden first, so that each reason to stop below leaves no ring behind. It shows just for a
  // hero of the player's side who is moved by hand.
  HideAllPosition();
  if (!m_curHeroCircle || !m_curHero || m_curHero->m_teamIdx != TEAM_IDX::MY_TEAM || m_autoFight) return;
  m_curHeroCircle->SetPosition(m_curHero->m_spawnPosition);
  m_curHeroCircle->SetActive(true);
}

void BattleSceneMgr::HideAllPosition() {
  if (m_curHeroCircle) m_curHeroCircle->SetActive(false);
}

// --- The scene.

void BattleSceneMgr::PlayAnimation(const Text& animationName) {
  // If there is no player or it doesn't know the clip, the end is now, and a later update still
  // reports it, so whoever waits isn't left hanging. A clip of 2.5 seconds begun at 10 ends at
  // 12.5.
  m_animationFinishTime = m_time;
  if (m_sceneAnim && m_sceneAnim->Play(animationName))
    m_animationFinishTime += m_sceneAnim->GetLength(animationName);
}

Ref<GameObject> BattleSceneMgr::AddEnvironment(const Text& path) {
  auto object = m_environmentObjects.Find(path);
  // A known path is switched off and on again instead of being made a second time.
  if (object) {
    object->SetActive(false);
    object->SetActive(true);
  } else {
    m_environmentObjects.Set(path, object = PubMethod::GetInstanceGObyPath(path, nullptr));
  }
  return object;
}

// On a layer of its own, which the camera leaves out while a great skill strikes.
void BattleSceneMgr::ResetSceneGO(Ref<GameObject> sceneGO) {
  // The former scene is hidden, not destroyed. Passing null leaves the battle without a scene.
  if (m_gameObject) m_gameObject->SetActive(false);
  m_gameObject = sceneGO;
  if (!m_gameObject) return;
  m_gameObject->SetLayerTree(LayerByName("Scenes01"));
  m_gameObject->SetActive(true);
}

void BattleSceneMgr::Darken(bool isDark) {
  m_light.Darken(m_gameObject, isDark);
}

// Mist and steam are large; sparks, rain and snow stay.
void BattleSceneMgr::ClearAir() {
  constexpr float large = 2;
  if (!m_gameObject) return;
  for (const Ref<Particles>& air : m_gameObject->All<Particles>()) {
    // The whole object is switched off, and with it whatever hangs below it.
    if (air->startSize >= large) air->Owner()->SetActive(false);
  }
}

void BattleSceneMgr::SetBanners(const Ref<GameObject>& place, const Text& leader) {
  if (!place) return;
  Text sign = SignOf(leader);
  // Two letters find room one below the other.
  auto sizeFor = [](const Text& letters) { return letters.Length16() > 1 ? 0.8f : 1; };
  for (const char* name : {"Banner_L", "Banner_R"}) {
    auto banner = place->Find(name);
    auto written = banner ? banner->FindComponent<TextMesh>("Sign") : nullptr;
    if (!written) continue;
    // Dividing by the old text's factor undoes it, so repeated calls don't shrink the writing:
    // from one letter to two gives 0.8, and back gives 1 / 0.8 = 1.25, which is the first size
    // again. The old text is needed for this, so it is replaced afterwards.
    written->size *= sizeFor(sign) / sizeFor(written->text);
    written->text = sign;
  }
}

void BattleSceneMgr::UpdateEntity(double time) {
  m_time = time;
  m_light.Update(time);
  if (!m_gameObject || m_animationFinishTime <= 0 || time <= m_animationFinishTime) return;
  // Marked as reported before the call, so the end is told once, and an animation that the
  // listener starts in reply keeps its own finish time.
  m_animationFinishTime = -1;
  if (auto callBack = m_callBack.Get()) callBack->OnAnimationFinished();
}
