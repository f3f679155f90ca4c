// ComponentClass: what is known of a component class at run time: its name, how to make one, which hooks it
// has, the fields that object trees set and copies carry over, and the operations that can be called by name.
//
//   COMPONENT(Label).Field("text", &Label::text).Field("pivot", &Label::pivot);            in Label.cpp
//   COMPONENT(XSDKMgr).Operation("OnLoginNotify", &XSDKMgr::OnLoginNotify);
//
// Fields may be numbers, texts, enumerations, vectors, colours, curves, assets, objects and components of the
// same tree (in files a path below the carrying object, "." itself, "/A/B" below the tree's root) and lists
// of all these.
#pragma once

#include <functional>
#include <typeinfo>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Record.h"

class Component;
class GameObject;

// Where the references of a tree lead: what a path in a file means, or which copy an original became.
class References {
 public:
  virtual ~References() = default;
  virtual Ref<GameObject> Object(const Text& path) = 0;
  virtual Ref<Shared> Asset(const Text& path, const std::type_info& kind) = 0;
  virtual Ref<Shared> CopyOf(const Ref<Shared>& original) = 0;  // itself when it is outside the copied tree
};

struct ComponentField {
  Text name;
  std::function<void(Component& to, const Text& text, References&)>
      parse;  // throws when the text doesn't fit
  std::function<void(Component& to, const Component& from, References&)> copy;
  std::function<void(Component&)> drop;  // back to its first value
};

class ComponentClass {
 public:
  const Text& Name() const { return m_name; }  // as registered, else the C++ name
  Ref<Component> Make() const { return m_make(); }
  bool Fits(const Component& component) const { return m_fits(component); }  // of this class or a subclass
  const std::vector<ComponentField>& Fields() const { return m_fields; }     // the base's first
  const ComponentField* FindField(std::string_view name) const;
  // Calls an operation by name; false when the class has none of that name.
  bool Call(Component& component, std::string_view operation, const Text& argument) const;

  // Which hooks the class overrides: a frame visits only the components that have something to do.
  bool HasFrame() const { return m_hasFrame; }
  bool HasLateFrame() const { return m_hasLateFrame; }

  static const ComponentClass* ByName(std::string_view name);  // null when unknown
};
