// Operas, the scenes that are played in the middle of a battle: how long one runs, and what is heard.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct VNPrefabOperaInfo : Shared {
  float m_animationLength = 0;  // in seconds
  Text m_music;                 // what plays after it
  Text m_sound;                 // paths with "|" between them
};

class VNOperaInfoMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  Map<Text, Ref<VNPrefabOperaInfo>> m_prefabOperaInfo = Map<Text, Ref<VNPrefabOperaInfo>>::New();
};
