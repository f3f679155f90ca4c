/*
 * Collects the digging places out of the loaded scene and answers which of them are free.
 * ResetPointDic has to run once the scene's objects exist; before that the lookups find nothing
 * and the counts are zero. It builds fresh records, all marked free, so whoever stands somewhere
 * must be marked again after each run.
 */
#include "game/pvp/mines/MinePointManager.h"

#include "engine/base/Numbers.h"
#include "engine/scene/World.h"
#include "game/lobby/scene/LobbyPawn.h"

using namespace GameClient;

namespace {

constexpr EMineralType minerals[] = {EMineralType_Mushroom, EMineralType_Crystal, EMineralType_SkillStone,
                                     EMineralType_RuneStone};

// They are left for the player.
bool IsReserved(const MinePointInfo& point) {
  Text name = point.m_playMinePos->Name();
  return name == "EMineralType_Mushroom6" || name == "EMineralType_Crystal10";
}

}  // namespace

void MinePointManager::ResetPointDic() {
  m_minePointInfoDic.Clear();
  auto root = World::FindAny("MineSysPointInfo");
  if (!root) return;
  for (EMineralType mineral : minerals) {
    Text name = NameOf(mineral);
    auto group = [&](const char* part) { return root->Find(part)->Find(name); };
    auto effects = group("ParticlePositions"), colliders = group("Colliders"),
         places = group("StandPositions");
    auto points = Points::New();
    // Effect, collider and standing place belong together by child position alone, so the three
    // groups must keep the same order and length in the scene.
    for (int i = 0; i < effects->ChildCount(); ++i) {
      auto point = New<MinePointInfo>();
      point->m_particleGo = effects->Child(i);
      point->m_boxCollider = colliders->Child(i);
      point->m_boxCollider->GetOrAdd<LobbyPawn>();
      point->m_playMinePos = places->Child(i);
      point->m_mineraType = mineral;
      // The number comes out of the collider's name: with a kind named "EMineralType_Crystal",
      // "EMineralType_Crystal10" leaves 10. A rest that is no number falls back to the child's
      // position.
      point->m_index = ParseInt32(point->m_boxCollider->Name().Replace(name, "")).value_or(i);
      points.Add(point);
    }
    m_minePointInfoDic.Set(mineral, points);
  }
}

void MinePointManager::SetAllParticleActive(bool active) {
  for (const Points& points : m_minePointInfoDic.Values()) {
    for (const auto& point : points) point->m_particleGo->SetActive(active);
  }
}

int MinePointManager::getMineLeftCountByType(EMineralType type) const {
  auto points = m_minePointInfoDic.Find(type);
  return points ? points.FindAll([](auto& point) { return !point->m_isEnough; }).Count() : 0;
}

Ref<MinePointInfo> MinePointManager::GetMinePointInfo(Text goName) const {
  for (EMineralType mineral : minerals) {
    auto points = goName.Contains(NameOf(mineral)) ? m_minePointInfoDic.Find(mineral) : nullptr;
    if (points) return points.Find([&](auto& point) { return point->m_boxCollider->Name() == goName; });
  }
  return nullptr;
}

Ref<MinePointInfo> MinePointManager::GetMinePointInfo(EMineralType type, int index) const {
  auto points = m_minePointInfoDic.Find(type);
  if (!points || index >= points.Count()) return nullptr;
  // A negative index asks for no place in particular and goes straight to the search for a free
  // one.
  auto wanted = index < 0 ? nullptr : GetMinePointByInfo(type, index);
  if (wanted && !wanted->m_isEnough) return wanted;
  // Reserved places are skipped only here; asking for one by its index still gives it while it is
  // free.
  return points.Find([](auto& point) { return !point->m_isEnough && !IsReserved(*point); });
}

Ref<MinePointInfo> MinePointManager::GetMinePointByInfo(EMineralType type, int index) const {
  auto points = m_minePointInfoDic.Find(type);
  return points ? points.Find([=](auto& point) { return point->m_index == index; }) : nullptr;
}
