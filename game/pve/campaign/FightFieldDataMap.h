// FightFieldDataMap: the stages as the chapters show them: where they lie, how they look, and what is in
// their boxes. Their rules are the native library's, which knows them by the same numbers.
#pragma once

#include "abi/CommonRecords.h"
#include "engine/base/Math.h"
#include "game/config/LocalDataMapBase.h"
#include "game/core/VNEnum.h"

struct FightFieldData : Shared {
  // Not a stage, but a spot on the way.
  static constexpr VNEnum::FightFieldType marker{0};

  int id = 0;
  int chapterId = 0;
  Text name;
  VNEnum::FightFieldType type = marker;
  int starNum = 0;
  Text atlasPath;       // "" keeps the node's own
  Text icon, passIcon;  // before and after it is open
  Vec3 postion;
  Text unlockFunctionDes;   // below it
  Text dialogTips;          // said by the one to play next
  bool showCircle = false;  // round the one to play next
  List<Vec3> path;          // dots on the way to it
  List<Ref<GameClient::PlayerReward>> items;
};

class FightFieldDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<FightFieldData>> getFieldsByChapterId(int chapterId) const;
  int getChapterIdById(int id) const;  // -1 for an unknown stage

 private:
  List<Ref<FightFieldData>> m_rows = List<Ref<FightFieldData>>::New();
};
