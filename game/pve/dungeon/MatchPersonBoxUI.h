// A player among opponents or allies of a team dungeon.
#pragma once

#include "engine/scene/GameObject.h"

class Material;

struct MatchPersonBoxData : Shared {
  Ref<Material> Head;
  int Level = 0;
  Text Name = "";
  int Vip = 0;
};

class MatchPersonBoxUI : public Shared {
 public:
  explicit MatchPersonBoxUI(Ref<GameObject> boxGO) : m_boxGO(boxGO) {}
  void SetData(Ref<MatchPersonBoxData> data);
  void SetRandHead(Ref<Material> head);  // of somebody who isn't known yet
  void Hide() { m_boxGO->SetActive(false); }

 private:
  void SetHead(const Ref<Material>& head);

  Ref<GameObject> m_boxGO;
};
