// The table "LazyUpConfig": how the player is reminded of each kind of growth, and in which order.
#pragma once

#include "game/config/LocalDataMapBase.h"
#include "game/guide/ELazyUpEvent.h"

struct LazyUpConfigData : Shared {
  ELazyUpEvent eventType = ELazyUpEvent::NewCard;
  int sort = 0;                           // the smallest first
  Text iconName, eventName, description;  // the first two: materials
};

class LazyUpConfigMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<LazyUpConfigData>> GetDataList() const { return m_list; }
  Ref<LazyUpConfigData> GetDataByEventType(ELazyUpEvent type) const;

 private:
  List<Ref<LazyUpConfigData>> m_list = List<Ref<LazyUpConfigData>>::New();
};
