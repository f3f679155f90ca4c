// ComponentClass: what is known of a component class at run time: its name, how to make one, which hooks it
// has, the fields that object trees set and copies carry over, and the operations that can be called by name.
//
//   COMPONENT(Spinner).Field("speed", &Spinner::speed);                                         in
//   Spinner.cpp COMPONENT(Label).Base<Widget>().Field("text", &Label::GetText, &Label::SetText);
//   COMPONENT(XSDKMgr).Operation("OnLoginNotify", &XSDKMgr::OnLoginNotify);
//
// Fields may be numbers, texts, enumerations, vectors, colours, curves, assets, objects and components of the
// same tree (in files a path below the carrying object, "." itself, "/A/B" below the tree's root) and lists
// of all these (in files with commas between). A class that isn't registered works too, with no fields.
#pragma once

#include <functional>
#include <typeinfo>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Record.h"
#include "engine/base/Value.h"

class Component;
class GameObject;

// Where the references of a tree lead: what a path in a file means, or which copy an original became.
class References {
 public:
  virtual ~References() = default;
  virtual Ref<GameObject> Object(const Text& path) = 0;  // throws when there is none
  virtual Ref<Shared> Asset(const Text& path, const std::type_info& kind) = 0;
  virtual Ref<Shared> CopyOf(const Ref<Shared>& original) = 0;  // itself when it is outside the copied tree
};

// How values of one type are read, copied and let go.
struct ComponentFieldType {
  void (*parse)(void* to, const Text& text, References&);  // throws when the text doesn't fit
  void (*copy)(void* to, const void* from, References&);
  // Both are null where values lead nowhere.
  void (*follow)(const void* value, References&);
  void (*drop)(void* value);
};

struct ComponentField {
  Text name;
  std::function<void(Component& to, const Text& text, References&)> parse;      // throws when it doesn't fit
  std::function<void(Component& to, const Component& from, References&)> copy;  // none: others carry it over
  // Only where values are references:
  std::function<void(const Component& of, References&)> follow;  // asks for the CopyOf each one, no more
  std::function<void(Component& of)> drop;                       // they become none
};

class ComponentClass {
 public:
  // What the compiler knows of a class.
  struct Traits {
    const std::type_info* type;
    Ref<Component> (*make)();  // null when it is abstract
    bool (*fits)(const Component&);
    bool hasStart, hasFrame, hasLateFrame;
  };
  explicit ComponentClass(const Traits& traits);

  const Text& Name() const { return m_name; }  // as registered, else the C++ name
  Ref<Component> Make() const;
  bool Fits(const Component& component) const;        // of this class or a subclass
  const std::vector<ComponentField>& Fields() const;  // the base's first
  const ComponentField* FindField(std::string_view name) const;
  // Calls an operation by name; false when the class has none of that name.
  bool Call(Component& component, std::string_view operation, const Value& argument) const;

  // Which hooks the class overrides: a frame visits only the components that have something to do.
  bool HasStart() const { return m_traits.hasStart; }
  bool HasFrame() const { return m_traits.hasFrame; }
  bool HasLateFrame() const { return m_traits.hasLateFrame; }

  static const ComponentClass* ByName(std::string_view name);  // null when unknown

 private:
  template <class T>
  friend class ComponentRegistration;
  using Operation = std::function<void(Component&, const Value&)>;

  void Register(const char* name);
  void Add(const ComponentField& field);
  void Add(const char* name, const Operation& operation);

  Traits m_traits;
  int m_number;
  Text m_name;
  const ComponentClass* m_base = nullptr;
  std::vector<ComponentField> m_ownFields;
  std::vector<std::pair<Text, Operation>> m_operations;
  mutable std::vector<ComponentField> m_fields;  // with the base's, once asked for
  mutable std::vector<signed char> m_fitting;    // by class number: 1 fits, -1 doesn't, 0 not asked yet
};

template <class T>
const ComponentClass& ClassOf();
