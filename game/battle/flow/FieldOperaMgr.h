// FieldOperaMgr: one opera, a scene that is played over the battlefield, with its own music and sounds.
#pragma once

#include "engine/base/Value.h"
#include "engine/scene/GameObject.h"

struct VNPrefabOperaInfo;

class FieldOperaMgr : public Shared {
 public:
  FieldOperaMgr(Text normalPath, Ref<VNPrefabOperaInfo> operaInfo);
  void Destroy();  // one that is still to come never shows
  bool GetActive() const { return static_cast<bool>(m_go); }

 private:
  void Show(Ref<Shared> asset, Values);
  void ShowOpening();  // what the first battle's opera has of its own

  Text m_path;
  Ref<VNPrefabOperaInfo> m_operaInfo;
  Ref<GameObject> m_go;
  bool m_ended = false;
};
