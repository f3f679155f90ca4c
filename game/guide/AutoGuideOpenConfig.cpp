/*
 * Loads the lessons into one list and picks from it by stage, by level or by id. The lookups for a
 * stage and for a level pass their candidates through MayBegin, so a lesson whose level or system
 * isn't ready is not returned. GetAllHaveLimitList makes no such check and leaves it to the
 * caller.
 */
#include "game/guide/AutoGuideOpenConfig.h"

#include "abi/PlayerRecords.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideConfigData.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

CLIENT_TABLE(AutoGuideOpenConfig);

void AutoGuideOpenConfig::SetMapCsv(List<Text> rows) {
  constexpr int system = 5;
  // Loading again replaces the lessons and doesn't double them.
  m_autoGuideInfoList.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto lesson = New<AutoGuideInfo>();
    lesson->GuideId = cells.GetInt(0);
    lesson->OpenType = static_cast<OpenType>(cells.GetInt(1));
    lesson->SceneId = cells.GetInt(2);
    lesson->NodeId = cells.GetInt(3);
    lesson->Level = cells.GetInt(4);
    // The column may be missing or empty. LimitType then stays None, and MayBegin asks for no
    // system.
    if (cells.Count() > system && !cells.GetText(system).IsEmpty())
      lesson->LimitType = cells.GetEnum<ELimitSystemType>(system);
    m_autoGuideInfoList.Add(lesson);
  }
}

// Turns a search without result into -1, the same value as AutoGuides::none.
static int IdOf(const Ref<AutoGuideInfo>& lesson) {
  constexpr int none = -1;
  return lesson ? lesson->GuideId : none;
}

bool AutoGuideOpenConfig::MayBegin(const AutoGuideInfo& lesson) {
  auto player = game_client_->player_;
  // While there is no player record the level isn't tested.
  if (player && player->player_level_ < lesson.Level) return false;
  bool isInVain =
      lesson.LimitType == ELimitSystemType_QuestSystem && !PubMethod::CheckRetTips(lesson.LimitType);
  if (isInVain) return false;  // who has collected his rewards needs nobody to tell him how
  return lesson.LimitType == ELimitSystemType_None || PubMethod::CheckSysOpen(lesson.LimitType, true);
}

int AutoGuideOpenConfig::GetAutoGuideId(int sceneId, int nodeId) const {
  return IdOf(m_autoGuideInfoList.Find([=](auto& lesson) {
    return lesson->OpenType == OpenType::FieldNode && lesson->SceneId == sceneId &&
           lesson->NodeId == nodeId && MayBegin(*lesson);
  }));
}

int AutoGuideOpenConfig::GetAutoGuideId(int level) const {
  return IdOf(m_autoGuideInfoList.Find([=](auto& lesson) {
    // The level must match exactly: asking with 11 doesn't find a lesson for level 10, even though
    // MayBegin would allow it.
    return lesson->OpenType == OpenType::Level && lesson->Level == level && MayBegin(*lesson);
  }));
}

Ref<AutoGuideInfo> AutoGuideOpenConfig::GetAutoGuideInfoById(int guideId) const {
  return m_autoGuideInfoList.Find([=](auto& lesson) { return lesson->GuideId == guideId; });
}

List<Ref<AutoGuideInfo>> AutoGuideOpenConfig::GetAllHaveLimitList() const {
  return m_autoGuideInfoList.FindAll([](auto& lesson) { return lesson->LimitType != ELimitSystemType_None; });
}
