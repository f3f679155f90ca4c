// Copies of object trees.
#include "engine/scene/Component.h"

// One copy in the making: where the original's references lead in the new tree.
class TreeCopy : public References {
 public:
  // Works in two passes: all objects and components are made first, then the fields are copied, so
  // that a reference to any place in the tree already has its counterpart. The copy is a template
  // only below a template parent, whatever the original is.
  TreeCopy(const Ref<GameObject>& original, const Ref<GameObject>& parent)
      : m_original(*original), m_copy(CopyObjects(m_original, parent && parent->IsTemplate())) {
    CopyFields(m_original, *m_copy);
    m_copy->SetName(Str(m_original.m_name, "(Clone)"));
    m_copy->Join(parent);  // only now, since it may be a part of the original
  }

  GameObject& Copy() const { return *m_copy; }
  // Activity comes last, so that hooks which run now see the final name, fields, parent and
  // placement.
  Ref<GameObject> Finish() const {
    m_copy->UpdateActivity();
    return m_copy;
  }

  Ref<GameObject> Object(const Text&) override { Throw("a copy knows no paths"); }
  Ref<Shared> Asset(const Text&, const std::type_info&) override { Throw("a copy loads no assets"); }
  // A component is found by its index on its owner, which CopyObjects keeps the same. What lies
  // outside the tree is returned as it is, so original and copy share it.
  Ref<Shared> CopyOf(const Ref<Shared>& original) override {
    if (auto object = Cast<GameObject>(original)) {
      if (GameObject* copy = Counterpart(object.Get())) return copy;
    } else if (auto component = Cast<Component>(original)) {
      const auto& others = component->m_owner->m_components;
      auto place = std::find(others.begin(), others.end(), component) - others.begin();
      if (GameObject* copy = Counterpart(component->m_owner)) return copy->m_components[place];
    }
    return original;
  }

 private:
  // The same place below the copy; null outside the tree.
  GameObject* Counterpart(const GameObject* original) const {
    if (original == &m_original) return m_copy.Get();
    // Climbs to the original's root, then comes down the copy by the same indexes: child 0 of
    // child 2 leads to child 0 of the copy's child 2. An object outside the tree climbs to null
    // instead.
    GameObject* parent = original && original->m_parent ? Counterpart(original->m_parent) : nullptr;
    return parent ? parent->m_children.At(original->IndexInParent()) : nullptr;
  }

  static Ref<GameObject> CopyObjects(const GameObject& from, bool isTemplate) {
    Ref<GameObject> copy = GameObject::Make(from.m_name, isTemplate);
    copy->m_active = from.m_active;
    copy->m_layer = from.m_layer;
    copy->m_position = from.m_position;
    copy->m_rotation = from.m_rotation;
    copy->m_scale = from.m_scale;
    for (const Ref<Component>& component : from.m_components) {
      Ref<Component> made = component->Class().Make();
      // Set directly instead of through Add, as no hook may run before the fields are there.
      made->m_owner = copy.Get();
      made->m_enabled = component->m_enabled;
      copy->m_components.push_back(made);
    }
    for (const GameObject* child : from.m_children) CopyObjects(*child, isTemplate)->Join(copy);
    return copy;
  }

  void CopyFields(const GameObject& from, GameObject& to) {
    for (std::size_t i = 0; i < from.m_components.size(); ++i) {
      Component& component = *to.m_components[i];
      for (const ComponentField& field : component.Class().Fields()) {
        if (field.copy) field.copy(component, *from.m_components[i], *this);
      }
      // Runs as soon as this component's fields are set; components later in the walk exist by now
      // but still have their default fields.
      component.Guard("OnFieldsSet", [&] { component.OnFieldsSet(); });
    }
    for (int i = 0, count = from.ChildCount(); i < count; ++i) {
      CopyFields(*from.m_children.At(i), *to.m_children.At(i));
    }
  }

  const GameObject& m_original;
  Ref<GameObject> m_copy;
};

Ref<GameObject> Instantiate(const Ref<GameObject>& original, Ref<GameObject> parent) {
  return original ? TreeCopy(original, parent).Finish() : nullptr;
}

Ref<GameObject> Instantiate(const Ref<GameObject>& original, Vec3 worldPosition, Quat worldRotation) {
  if (!original) return nullptr;
  // Without a parent the copy is a scene root, so world and local placement are the same. The
  // original's scale stays.
  TreeCopy copy(original, nullptr);
  copy.Copy().SetPosition(worldPosition);
  copy.Copy().SetRotation(worldRotation);
  return copy.Finish();
}

Ref<GameObject> AddChild(const Ref<GameObject>& parent, const Ref<GameObject>& original) {
  if (!original) return nullptr;
  TreeCopy copy(original, parent);
  copy.Copy().ResetPlacement();
  // Only the copy's top object changes its layer; those below keep the original's.
  if (parent) copy.Copy().SetLayer(parent->Layer());
  return copy.Finish();
}
