// A chapter's marker in a 3D scene of the map, with the way to it.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"

class TextMesh;
struct FightFieldChapterData;

class UIFightFieldChapterItemScript : public Shared {
 public:
  void setData(Ref<FightFieldChapterData> chapter);
  Ref<FightFieldChapterData> getData() const { return m_data; }
  void select(bool isSelected);
  bool unlock() const { return m_chapterGO->IsActive(); }
  void showRedPoint(bool show) { m_redPoint->SetActive(show); }
  void destroy() { ::Destroy(m_gameObject); }

 private:
  void Bind();
  void ShowStars();

  Ref<GameObject> m_gameObject, m_chapterGO;
  Ref<GameObject> m_normalBg, m_eliteBg, m_selectBg, m_selectArrow, m_redPoint;
  Ref<TextMesh> m_text, m_textShadow;
  Ref<GameObject> m_path, m_glowEffect;  // objects of the scene
  Ref<FightFieldChapterData> m_data;
  Ref<GameClient::SSceneData> m_currentSceneData;
};
