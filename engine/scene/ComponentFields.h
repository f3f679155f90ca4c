// The templates behind ComponentClass.h: what they do by type is kept to a few lines, since each registered
// field and each component class goes through them.
#pragma once

#include "engine/scene/Component.h"

// Plain values; each throws when the text doesn't fit.
void ParseField(Vec2& to, const Text& text);
void ParseField(Vec3& to, const Text& text);
void ParseField(Vec4& to, const Text& text);
void ParseField(Quat& to, const Text& text);  // three Euler degrees, or four numbers
void ParseField(Rect& to, const Text& text);
void ParseField(Color& to, const Text& text);  // rrggbb or rrggbbaa
void ParseField(Curve& to, const Text& text);
[[noreturn]] void ThrowUnfit(const Text& text, std::string_view wanted);

template <class T>
struct IsList : std::false_type {};
template <class T>
struct IsList<List<T>> : std::true_type {};

// The first branch that fits T decides, so the order matters. Lists and optionals come back here
// for their elements, which is how a list of references or of enumerations is read.
template <class T>
void ParseField(T& to, const Text& text, References& references) {
  if constexpr (IsList<T>::value) {
    // Starts a new list instead of emptying the old one, which others may share. "1, 2" gives the
    // elements "1" and "2" after trimming.
    to = T::New();
    for (const Text& piece : text.SplitFilled(",")) {
      typename T::Element element{};
      ParseField(element, piece.Trim(), references);
      to.Add(std::move(element));
    }
  } else if constexpr (IsRef<T>::value) {
    using Target = typename T::Target;
    // Cleared first: an empty text means none, and a failed look-up doesn't leave the former
    // target behind.
    to = nullptr;
    if (text.IsEmpty()) return;
    if constexpr (std::is_same_v<Target, GameObject>) {
      to = references.Object(text);
    } else if constexpr (std::is_base_of_v<Component, Target>) {
      // The path names an object, and the target type picks the component on it. An object without
      // such a component is an error, not none.
      to = references.Object(text)->template Get<Target>();
      if (!to) ThrowUnfit(text, ClassOf<Target>().Name());
    } else {
      to = Cast<Target>(references.Asset(text, typeid(Target)));
    }
  } else if constexpr (requires { to.emplace(); }) {  // a std::optional: left out, it stays without a value
    // emplace puts in a default value and returns a reference to it, which the branch for the
    // inner type then fills.
    ParseField(to.emplace(), text, references);
  } else if constexpr (NamedEnum<T>) {
    auto member = ParseEnum<T>(text);
    if (!member) ThrowUnfit(text, "member");
    to = *member;
  } else if constexpr (requires { ParseField(to, text); }) {
    ParseField(to, text);
  } else {
    SetField(::Field{"a number", 0, &FieldTypeOf<T>()}, &to, text);
  }
}

// Copies so that the result belongs to the new tree: lists are rebuilt element by element,
// references go through CopyOf, and other values are assigned.
template <class T>
void CopyField(T& to, const T& from, References& references) {
  if constexpr (IsList<T>::value) {
    // A missing list stays missing and doesn't become an empty one. A present one gets a list of
    // its own, so that later changes to the copy don't reach the original.
    to = nullptr;
    if (!from) return;
    to = T::New();
    for (const auto& element : from) {
      typename T::Element copy{};
      CopyField(copy, element, references);
      to.Add(std::move(copy));
    }
  } else if constexpr (IsRef<T>::value) {
    to = Cast<typename T::Target>(references.CopyOf(from));
  } else {
    to = from;
  }
}

// Goes by the outer type only: a list of numbers counts too, though following it finds no
// references.
template <class T>
constexpr bool leadsOn = IsList<T>::value || IsRef<T>::value;

// Copies into a value that is thrown away, so that CopyOf is asked for the same references, in the
// same order, as in a real copy.
template <class T>
void FollowField(const T& value, References& references) {
  T copy{};
  CopyField(copy, value, references);
}

template <class T>
const ComponentFieldType& ComponentFieldTypeOf() {
  // One table for each type, living as long as the program, because the functions made by
  // MemberField keep a reference to it.
  static const ComponentFieldType type = [] {
    ComponentFieldType type = {};
    type.parse = [](void* to, const Text& text, References& references) {
      ParseField(*static_cast<T*>(to), text, references);
    };
    type.copy = [](void* to, const void* from, References& references) {
      CopyField(*static_cast<T*>(to), *static_cast<const T*>(from), references);
    };
    // Left null for other types, which makes MemberField leave out follow and drop.
    if constexpr (leadsOn<T>) {
      type.follow = [](const void* value, References& references) {
        FollowField(*static_cast<const T*>(value), references);
      };
      type.drop = [](void* value) { *static_cast<T*>(value) = T(); };
    }
    return type;
  }();
  return type;
}

template <class T>
ComponentClass::Traits ComponentTraits() {
  // A hook that isn't overridden is still Component's own; one that can't be seen from here is overridden.
  constexpr bool start = !requires {
    requires std::is_same_v<decltype(&T::OnStart), void (Component::*)()>;
  };
  // A pointer to an inherited member has the type of the class that declares it. With an override
  // in Spinner it is void (Spinner::*)(), also when taken through a subclass of Spinner, so the
  // subclass counts as having the hook.
  constexpr bool frame = !requires {
    requires std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>;
  };
  constexpr bool late = !requires {
    requires std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>;
  };
  Ref<Component> (*make)() = nullptr;
  // This is false for abstract classes too. The pointer then stays null, and ComponentClass::Make
  // throws.
  if constexpr (std::is_default_constructible_v<T>) {
    make = []() -> Ref<Component> { return New<T>(); };
  }
  auto fits = [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; };
  return {&typeid(T), make, fits, start, frame, late};
}

ComponentField MemberField(const char* name, std::ptrdiff_t offset, const ComponentFieldType& type);

// What COMPONENT(Name) starts.
template <class T>
class ComponentRegistration {
 public:
  // Registers here and nowhere else: copying the registration object, as happens at the end of a
  // chain of Field calls, doesn't register the class again.
  explicit ComponentRegistration(const char* name) { Class().Register(name); }

  template <class Other>
  ComponentRegistration& Base() {
    static_assert(std::is_base_of_v<Other, T>);
    // ClassOf creates the base's entry if need be, so the base's own registration may run later;
    // its fields are fetched when they are first asked for.
    Class().m_base = &ClassOf<Other>();
    return *this;
  }
  template <class Holder, class Value>
  ComponentRegistration& Field(const char* name, Value Holder::*member) {
    // No object is there yet: only the distance between two addresses counts.
    T* at = reinterpret_cast<T*>(0x10000);
    // Measured from the Component part, since the field functions receive a Component&. A member
    // 0x90 bytes beyond that part gives 0x90, whatever the made-up address. That address can't be
    // null, because a null pointer cast to a base stays null without being shifted.
    auto offset =
        reinterpret_cast<char*>(&(at->*member)) - reinterpret_cast<char*>(static_cast<Component*>(at));
    Class().Add(MemberField(name, offset, ComponentFieldTypeOf<Value>()));
    return *this;
  }
  // One that is read and written by operations: it goes through them in copies, too.
  template <class Got, class Holder, class Taken, class Setter>
  ComponentRegistration& Field(const char* name, Got (Holder::*get)() const, void (Setter::*set)(Taken)) {
    using Value = std::decay_t<Got>;
    // The text is read into a local value first, so the setter isn't called when the text doesn't
    // fit.
    auto parse = [set](Component& to, const Text& text, References& references) {
      Value value{};
      ParseField(value, text, references);
      (static_cast<T&>(to).*set)(value);
    };
    // References are translated before the setter sees them, so it receives objects of the new
    // tree, not of the original.
    auto copy = [get, set](Component& to, const Component& from, References& references) {
      Value value{};
      CopyField(value, Value((static_cast<const T&>(from).*get)()), references);
      (static_cast<T&>(to).*set)(value);
    };
    // With no drop function, this field clears nothing behind the setter; references held there
    // are a matter for DropReferences.
    ComponentField field = {name, parse, copy, nullptr, nullptr};
    if constexpr (leadsOn<Value>) {
      field.follow = [get](const Component& of, References& references) {
        FollowField(Value((static_cast<const T&>(of).*get)()), references);
      };
    }
    Class().Add(field);
    return *this;
  }
  // A short form of other fields, for files only.
  template <class Setter, class Taken>
  ComponentRegistration& Field(const char* name, void (Setter::*set)(Taken)) {
    auto parse = [set](Component& to, const Text& text, References& references) {
      std::decay_t<Taken> value{};
      ParseField(value, text, references);
      (static_cast<T&>(to).*set)(value);
    };
    // Without a copy function, what this setter changes reaches a copied component only through
    // other registered fields.
    Class().Add({name, parse, nullptr, nullptr, nullptr});
    return *this;
  }
  // Takes nothing, or one argument of any type that a Value can hold.
  template <class Holder>
  ComponentRegistration& Operation(const char* name, void (Holder::*method)()) {
    Class().Add(name,
                [method](Component& component, const Value&) { (static_cast<T&>(component).*method)(); });
    return *this;
  }
  template <class Holder, class Argument>
  ComponentRegistration& Operation(const char* name, void (Holder::*method)(Argument)) {
    // The argument is fetched by its plain type: a method that takes const Text& asks the Value
    // for a Text.
    Class().Add(name, [method](Component& component, const Value& argument) {
      (static_cast<T&>(component).*method)(argument.As<std::decay_t<Argument>>());
    });
    return *this;
  }

 private:
  // The const_cast is allowed because the object inside ClassOf isn't const; it is only handed out
  // as const.
  static ComponentClass& Class() { return const_cast<ComponentClass&>(ClassOf<T>()); }
};

template <class T>
const ComponentClass& ClassOf() {
  // Made on the first call, whether that comes from a registration or from a look-up. There is one
  // for each T, so Fits can compare addresses to recognize the same class.
  static ComponentClass known(ComponentTraits<T>());
  return known;
}

// The name is pasted into a variable name, so it must be a plain identifier without a namespace
// prefix. The variable is static: in a header it would register the class once for each .cpp that
// includes it.
#define COMPONENT(Name)                                                            \
  [[maybe_unused]] static const ComponentRegistration<Name> componentClass##Name = \
      ComponentRegistration<Name>(#Name)

// For a class whose fields are private: FIELDS(Label); stands in the class, and in its .cpp
//   FIELDS_OF(Label).Base<Widget>().Field("text", &Label::m_text);
#define FIELDS(Name) static const ComponentRegistration<Name> s_fields
// The initializer of a static member may name private members of its class, which the free
// variable of COMPONENT can't.
#define FIELDS_OF(Name) const ComponentRegistration<Name> Name::s_fields = ComponentRegistration<Name>(#Name)
