/*
 * Builds a view's tree below the UI camera or a given parent, or takes one over; Destroy empties
 * m_root, which the operations test first.
 */
#include "game/ui/UIBase.h"

#include "game/core/VornCore.h"
#include "game/ui/pubmethod/Templates.h"

UIBase::UIBase(Text prefabPath) : UIBase(prefabPath, VornCore::GetInstance()->GetUICameraGO()) {}
UIBase::UIBase(Text prefabPath, Ref<GameObject> parentGo)
    : m_root(PubMethod::GetInstanceGObyPath(prefabPath, parentGo)) {}

UIBase::UIBase(Ref<GameObject> go) : m_root(go) {}

void UIBase::Enable(bool enable) {
  if (m_root) m_root->SetActive(enable);
}

void UIBase::Destroy() {
  if (m_root) m_root->Destroy();
  m_root = nullptr;
}
