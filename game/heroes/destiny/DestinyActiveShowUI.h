// The window of DestinyActiveShowMgr: a row for each destiny that has become active or has risen. Heroes whom
// it ties to each other stand in one row, with what each of them gains.
#pragma once

#include "engine/scene/Task.h"
#include "game/ui/UIBase.h"

class DestinyActiveShowMgr;
struct CardDestinyData;

class DestinyActiveShowUI : public UIBase {
 public:
  explicit DestinyActiveShowUI(Ref<DestinyActiveShowMgr> callback);
  void SetData(List<Ref<CardDestinyData>> dataLists, const List<int>& lit);  // heroes

 private:
  Task ShowFromStart();
};
