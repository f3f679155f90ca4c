// The table "AutoGuideOpenConfig": lessons that begin by themselves, with a level of the player or once a
// stage is won, some of them only when a system has opened.
#pragma once

#include "abi/ActivityEnums.h"
#include "game/config/LocalDataMapBase.h"

ENUM(OpenType, std::int32_t, Level = 0, FieldNode = 1)

struct AutoGuideInfo : Shared {
  int GuideId = 0;  // the lesson's first step
  ::OpenType OpenType = ::OpenType::Level;
  int SceneId = 0, NodeId = 0;
  int Level = 0;
  GameClient::ELimitSystemType LimitType = GameClient::ELimitSystemType_None;  // waits for no system
};

class AutoGuideOpenConfig : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  // The lesson that begins now; -1: none.
  int GetAutoGuideId(int sceneId, int nodeId) const;
  int GetAutoGuideId(int level) const;
  // Its level is reached, its system is open, and whatever it leads through is there.
  static bool MayBegin(const AutoGuideInfo& lesson);
  Ref<AutoGuideInfo> GetAutoGuideInfoById(int guideId) const;
  List<Ref<AutoGuideInfo>> GetAllHaveLimitList() const;

  List<Ref<AutoGuideInfo>> m_autoGuideInfoList = List<Ref<AutoGuideInfo>>::New();
};
