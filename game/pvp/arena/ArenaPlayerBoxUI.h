// The box that floats over a podium: who stands there, what that player says, and what one can do.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/pvp/arena/ArenaRankData.h"

class ArenaPlayerBoxUI : public Shared {
 public:
  ArenaPlayerBoxUI(Ref<GameObject> box, Ref<IArenaRankEventCall> callBack);
  void Show(const Ref<ArenaPlayerBoxData>& data);  // none hides it
  void SetActive(bool show) { m_gameObject->SetActive(show); }
  void ShowTalk(bool show);
  void SetPos(Vec3 position) { m_gameObject->SetPosition(position); }
  void Destroy() { ::Destroy(m_gameObject); }

 private:
  Ref<GameObject> m_gameObject;
  std::int64_t m_playerDBId = 0;
};
