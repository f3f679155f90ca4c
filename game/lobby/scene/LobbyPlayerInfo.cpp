/*
 * Turns a player's profession and path node into what an avatar needs: model, animation clips and
 * starting point. Professions outside 1 to 4 get empty results.
 */
#include "game/lobby/scene/LobbyPlayerInfo.h"

#include "game/ui/pubmethod/Looks.h"

namespace {

using Skill = LobbyPlayerInfo::PlayerSkill;

// How each profession stands and runs in scenes; the rest all do alike.
struct Walk {
  const char *idle, *run;
};
// Ordered by profession, the first being 1. The third and fourth borrow the runs of the first and
// second.
constexpr Walk walks[] = {{"Player_Boy01_Scene_Idle", "Player_Boy01_Run"},
                          {"Player_Girl01_Scene_Idle", "Player_Girl01_Run"},
                          {"Player_Boy02_Scene_Idle", "Player_Boy01_Run"},
                          {"Player_Girl02_Scene_Idle", "Player_Girl01_Run"}};

const Walk* WalkOf(int profession) {
  // Professions count from 1, the table from 0: 3 gives walks[2], while 0 and 5 give null.
  return profession >= 1 && profession <= 4 ? &walks[profession - 1] : nullptr;
}

}  // namespace

Vec3 LobbyPlayerInfo::RoleInitPos() const {
  // Compares with the number of nodes, so the keys have to run from 0 without gaps: of 5 nodes the
  // last is 4.
  return m_initPosIndex < m_playerAINode.Count() ? m_playerAINode.Find(m_initPosIndex) : Vec3();
}

Text LobbyPlayerInfo::RoleResName() const {
  return WalkOf(m_playerType) ? PubMethod::GetPlayerResByProfession(m_playerType) : "";
}

Map<int, Text> LobbyPlayerInfo::SkillToNameMap() const {
  const Walk* walk = WalkOf(m_playerType);
  // A null map, not an empty one, tells AnimClipNameList that the profession is unknown.
  if (!walk) return nullptr;
  return {{Skill::Idle, walk->idle},
          {Skill::Run, walk->run},
          {Skill::Mining, "All_Generic_Dig"},
          {Skill::Mining_RobbedOne, "Generic_Dig02"},
          {Skill::Mining_RobbedOneMore, "Generic_Dig04"},
          {Skill::Picking, "All_Generic_Pick"},
          {Skill::Dead, "All_Generic_Dead"},
          {Skill::Win, "All_Generic_Win"}};
}

List<Text> LobbyPlayerInfo::AnimClipNameList() const {
  if (auto names = SkillToNameMap()) return names.Values();
  EngineLog(LogLevel::Error, Str(NameOf(static_cast<GameClient::EPlayerProfession>(m_playerType)),
                                 "   職業が存在しませんm_animClipNameDic"));
  // An empty list after the logged error, so a caller can still loop over it.
  return List<Text>::New();
}
