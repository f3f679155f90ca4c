// A chapter's marker in a 3D scene of the map, with the way to it.
#pragma once

#include "engine/scene/GameObject.h"

class TextMesh;
struct FightFieldChapterData;
namespace GameClient {
struct SSceneData;
}

class UIFightFieldChapterItemScript : public Shared {
 public:
  void setData(Ref<FightFieldChapterData> chapter);
  Ref<FightFieldChapterData> getData() const { return data; }
  void select(bool isSelected);
  bool unlock() const { return chapterGO->IsActive(); }
  void showRedPoint(bool show) { redPoint->SetActive(show); }
  void destroy() { ::Destroy(gameObject); }

 private:
  void Bind();
  void ShowStars();

  Ref<GameObject> gameObject, chapterGO;
  Ref<GameObject> normalBg, eliteBg, selectBg, selectArrow, redPoint;
  Ref<TextMesh> text, textShadow;
  Ref<GameObject> path, glowEffect;  // objects of the scene
  Ref<FightFieldChapterData> data;
  Ref<GameClient::SSceneData> m_currentSceneData;
};
