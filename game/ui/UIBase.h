// UIBase: a view that owns one tree of widgets, made from a template or handed over. Destroying the view
// destroys the tree; afterwards every operation does nothing.
#pragma once

#include "engine/scene/GameObject.h"

class UIBase : public Shared {
 public:
  UIBase() = default;
  explicit UIBase(Text prefabPath);  // below the UI camera
  UIBase(Text prefabPath, Ref<GameObject> parentGo);
  explicit UIBase(Ref<GameObject> go);

  Ref<GameObject> GetRoot() const { return m_root; }
  virtual void Enable(bool enable);
  virtual void Destroy();
  bool IsEnabled() const { return m_root && m_root->IsActive(); }

 protected:
  Ref<GameObject> m_root;
};

// A view of the family city war, ticked about once a second.
class UIWarBase : public UIBase {
 public:
  UIWarBase() = default;
  explicit UIWarBase(Ref<GameObject> go) : UIBase(go) {}

  virtual void UpdateSec() {}
  virtual bool CheckUpdate() {
    return m_root && IsEnabled() && m_root->IsActiveInHierarchy();
  }  // can it be seen?
};
