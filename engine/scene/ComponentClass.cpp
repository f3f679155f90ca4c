/*
 * Makes component classes usable at run time: a class can be found by name, instantiated, and have
 * its members set from text or copied. MemberField binds a byte offset and the functions of one
 * value type into callbacks that take a whole component, and the ParseField overloads turn text
 * into values. Classes enter a shared map under their names, which ByName reads. The merged field
 * list and the answers of Fits are worked out on first request and kept, so registration has to be
 * finished before fields are asked for.
 */
#include "engine/scene/ComponentClass.h"

#include <map>

#include "engine/base/Enlist.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Component.h"

// --- Fields.

ComponentField MemberField(const char* name, std::ptrdiff_t offset, const ComponentFieldType& type) {
  // The offset counts from the Component part of the object, not from the start of the derived
  // class. The const_cast lets one helper serve both reading and writing.
  auto at = [offset](const Component& component) {
    return reinterpret_cast<char*>(const_cast<Component*>(&component)) + offset;
  };
  ComponentField field;
  field.name = name;
  // The type is held by reference and must outlive the field; the static table in
  // ComponentFieldTypeOf does.
  field.parse = [=, &type](Component& to, const Text& text, References& references) {
    type.parse(at(to), text, references);
  };
  field.copy = [=, &type](Component& to, const Component& from, References& references) {
    type.copy(at(to), at(from), references);
  };
  if (type.follow) {
    field.follow = [=, &type](const Component& of, References& references) {
      type.follow(at(of), references);
    };
  }
  if (type.drop) field.drop = [=, &type](Component& of) { type.drop(at(of)); };
  return field;
}

void ThrowUnfit(const Text& text, std::string_view wanted) {
  Throw(Str("\"", text, "\" is no ", wanted).String());
}

// So many numbers with blanks between.
template <std::size_t N>
static std::array<float, N> Numbers(const Text& text, std::string_view wanted) {
  List<Text> pieces = text.SplitFilled(" ");
  // Too many pieces are refused like too few. Callers assign only after this function returns, so
  // an unfit text leaves their old value in place.
  if (pieces.Count() != N) ThrowUnfit(text, wanted);
  std::array<float, N> numbers;
  for (std::size_t i = 0; i < N; ++i) {
    auto number = ParseFloat(pieces[static_cast<int>(i)]);
    if (!number) ThrowUnfit(text, wanted);
    numbers[i] = *number;
  }
  return numbers;
}

void ParseField(Vec2& to, const Text& text) {
  auto [x, y] = Numbers<2>(text, "pair of numbers");
  to = {x, y};
}

void ParseField(Vec3& to, const Text& text) {
  auto [x, y, z] = Numbers<3>(text, "row of three numbers");
  to = {x, y, z};
}

void ParseField(Vec4& to, const Text& text) {
  auto [x, y, z, w] = Numbers<4>(text, "row of four numbers");
  to = {x, y, z, w};
}

void ParseField(Quat& to, const Text& text) {
  Vec3 degrees;
  ParseField(degrees, text);
  to = Quat::FromEuler(degrees);
}

void ParseField(Rect& to, const Text& text) {
  auto [x, y, width, height] = Numbers<4>(text, "rectangle: x y width height");
  to = {x, y, width, height};
}

void ParseField(Color& to, const Text& text) {
  // "#ff0000" fails here on its first character; an empty text passes this test but fails on its
  // size.
  bool isHex = text.View().find_first_not_of("0123456789abcdefABCDEF") == std::string_view::npos;
  if (!isHex || (text.Size() != 6 && text.Size() != 8)) ThrowUnfit(text, "colour: rrggbb or rrggbbaa");
  to = Color::FromHex(text);
}

void ParseField(Curve& to, const Text& text) {
  to = Curve::Parse(text);
}

// --- Classes.

static std::map<std::string, const ComponentClass*, std::less<>>& Registered() {
  // Registrations run during static initialization, in no fixed order between .cpp files, so the
  // map is made on first use. It is never deleted and thus outlasts other statics.
  static auto* classes = new std::map<std::string, const ComponentClass*, std::less<>>();
  return *classes;
}

ComponentClass::ComponentClass(const Traits& traits) : m_traits(traits), m_name(ReadableName(*traits.type)) {
  static int count = 0;
  m_number = count++;
}

void ComponentClass::Register(const char* name) {
  m_name = name;
  Enlist(Registered(), "component class", name, this);
}

void ComponentClass::Add(const ComponentField& field) {
  m_ownFields.push_back(field);
}
void ComponentClass::Add(const char* name, const Operation& operation) {
  m_operations.emplace_back(name, operation);
}

const ComponentClass* ComponentClass::ByName(std::string_view name) {
  auto at = Registered().find(name);
  return at == Registered().end() ? nullptr : at->second;
}

Ref<Component> ComponentClass::Make() const {
  if (!m_traits.make) Throw(Str(m_name, " can't be made: it has no constructor without arguments").String());
  Ref<Component> made = m_traits.make();
  // Set after the constructor has run, so a component's constructor can't use Class() yet.
  made->m_class = this;
  return made;
}

bool ComponentClass::Fits(const Component& component) const {
  const ComponentClass& other = component.Class();
  if (&other == this) return true;
  // With 3 entries and class number 7 the table grows to 8, the new entries being 0. The answer
  // depends on the class alone, so one dynamic_cast serves its other instances too.
  if (static_cast<int>(m_fitting.size()) <= other.m_number) m_fitting.resize(other.m_number + 1);
  signed char& fits = m_fitting[other.m_number];
  if (!fits) fits = m_traits.fits(component) ? 1 : -1;
  return fits > 0;
}

const std::vector<ComponentField>& ComponentClass::Fields() const {
  // Merged late because a base may be registered after its subclass, in another .cpp. Once filled,
  // the list doesn't take up fields added afterwards.
  if (m_fields.empty() && (m_base || !m_ownFields.empty())) {
    if (m_base) m_fields = m_base->Fields();
    m_fields.insert(m_fields.end(), m_ownFields.begin(), m_ownFields.end());
  }
  return m_fields;
}

const ComponentField* ComponentClass::FindField(std::string_view name) const {
  // The base's fields come first, so on equal names the base's field wins.
  for (const ComponentField& field : Fields()) {
    if (field.name.View() == name) return &field;
  }
  return nullptr;
}

bool ComponentClass::Call(Component& component, std::string_view operation, const Value& argument) const {
  for (const auto& [name, call] : m_operations) {
    if (name.View() != operation) continue;
    call(component, argument);
    return true;
  }
  // Unlike with fields, the class's own operation wins over one of the same name in the base.
  return m_base && m_base->Call(component, operation, argument);
}
