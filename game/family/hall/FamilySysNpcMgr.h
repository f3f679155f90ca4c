// Name plates over the people of the family's hall, which can be shown and hidden all together.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class Camera;
class LobbyNpc;

class FamilySysNpcMgr : public Shared {
 public:
  explicit FamilySysNpcMgr(Ref<Camera> camera);
  void SetAllNpcActive(bool active);
  void Destroy();

 private:
  Map<Ref<GameObject>, Ref<LobbyNpc>> m_lobbyNpcDic;  // by the points over their heads
};
