// The banner that a new chapter is open. It goes by itself, or when it is touched.
#pragma once

#include "engine/scene/GameObject.h"

class UIFightFieldNewChapterPanelScript : public Shared {
 public:
  explicit UIFightFieldNewChapterPanelScript(Text chapterName);
  static bool IsShown() { return m_shown != nullptr; }

 private:
  void OnClose(Ref<GameObject>) { ::Destroy(m_gameObject); }

  static inline Ref<GameObject> m_shown;

  Ref<GameObject> m_gameObject;
};
