// Tells what each property means.
#pragma once

#include "engine/scene/GameObject.h"

// Holds the panel object, hidden at first, until Destroy is called for it.
class PropDesPanelUI : public Shared {
 public:
  PropDesPanelUI();
  void Show();
  void Hide() { m_gameObject->SetActive(false); }
  void Destroy() { ::Destroy(m_gameObject); }

 private:
  Ref<GameObject> m_gameObject;
};
