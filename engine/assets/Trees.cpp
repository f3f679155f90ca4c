/*
 * Turns XML elements into trees of template objects. TreeReader works in two passes: the first
 * makes objects and components, follows uses of other files, repetitions and conditions, and
 * queues the component fields; the second parses the queued fields in order, when all objects that
 * they may refer to exist. After that the components are told and unplaced parts get their place.
 * Texts of used trees are shared by all readers until ForgetTreeFiles, while scopes, queue and
 * placed objects belong to one reader. ReleaseTree goes the other way and destroys a tree whose
 * references all come from itself and the caller.
 */
#include "engine/assets/Trees.h"

#include <deque>
#include <unordered_map>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Numbers.h"
#include "engine/device/Files.h"
#include "engine/scene/Component.h"

namespace {

// These three stay null until their setters at the end are called, so each use asks first. Without
// numberedText, "#165" stays as it is written.
void (*placeUnplaced)(GameObject& object, const Placed& placed) = nullptr;
void (*tellMade)(GameObject& object, const Text& file, int line) = nullptr;
Text (*numberedText)(int number) = nullptr;

// Trees that others use, by path. Forms are used hundreds of times.
std::unordered_map<Text, XmlElement>& UsedFiles() {
  static auto* files = new std::unordered_map<Text, XmlElement>();
  return *files;
}

std::set<Text>& FilesRead() {
  static auto* files = new std::set<Text>();
  return *files;
}

std::optional<XmlElement> ReadFile(const Text& path) {
  auto root = Assets::ReadXml("objects", path);
  if (root) FilesRead().insert(path);
  return root;
}

struct Place {
  Text file;
  int line;
};
// The place travels with the value. When a value is handed on to a used tree, an error still names
// the file and line where it was written.
struct Written {
  Text name, value;
  Place place;
};
using Attributes = std::vector<Written>;

// A file, or one turn of a repetition in it: what its {names} stand for.
struct Scope {
  Text file;
  std::vector<std::pair<Text, Text>> values;
  Ref<GameObject> root;

  // The first match counts, so the order of the values decides which of two equal names is seen.
  // The pointer leads into the scope itself: UseFile writes through it to fill a parameter.
  Text* Find(std::string_view name) {
    for (auto& [known, value] : values) {
      if (known.View() == name) return &value;
    }
    return nullptr;
  }
};

[[noreturn]] void Fail(const Place& place, const Text& what) {
  Throw(Str(place.file, ":", place.line, ": ", what).String());
}

// Errors of the call get the place in front.
template <class Call>
void At(const Place& place, const Text& what, const Call& call) {
  try {
    call();
  } catch (const Error& error) {
    Fail(place, Str(what, ": ", error.what()));
  }
}

// None means that the attribute wasn't there, which differs from an empty value. What is taken is
// gone from the list, so whatever remains at the end can be reported as unknown.
Text Take(Attributes& attributes, std::string_view name) {
  auto at =
      std::find_if(attributes.begin(), attributes.end(), [=](auto& a) { return a.name.View() == name; });
  if (at == attributes.end()) return nullptr;
  Text value = at->value;
  attributes.erase(at);
  return value;
}

// --- Values.

// "i", or a calculation from left to right: "i*24-48".
Text Calculate(std::string_view expression, Scope& scope, const Place& place) {
  // The part before the first sign must be a name, the parts after it must be numbers. With i = 3,
  // "i*24-48" gives 72, then 24. There is no precedence: with i = 1, "i+2*3" gives 9. A name alone
  // gives its text unchanged, so it needn't be a number.
  std::size_t end = std::min(expression.find_first_of("+-*"), expression.size());
  Text* value = scope.Find(Trimmed(expression.substr(0, end)));
  if (!value) Fail(place, Str("nothing is called {", expression, "}"));
  if (end == expression.size()) return *value;
  auto result = ParseDouble(*value);
  while (result && end < expression.size()) {
    // The search starts two characters after the sign, which leaves a minus directly behind it to
    // the number: in "i*-24" the sign is at 1, the search begins at 3 and the number read is -24.
    std::size_t next = std::min(expression.find_first_of("+-*", end + 2), expression.size());  // "i*-24"
    auto number = ParseDouble(expression.substr(end + 1, next - end - 1));
    if (!number) Fail(place, Str("can't calculate {", expression, "}"));
    char sign = expression[end];
    result = sign == '*' ? *result * *number : sign == '+' ? *result + *number : *result - *number;
    end = next;
  }
  if (!result) Fail(place, Str("\"", *value, "\" is no number to calculate with"));
  return Str(*result);
}

// Replaces what stands in braces. Numbers there, as in "{0} days", belong to the text.
Text FillBraces(const Text& text, Scope& scope, const Place& place) {
  std::string filled;
  std::string_view rest = text;
  while (!rest.empty()) {
    // Without an opening brace the second search starts at npos and fails as well, so the one
    // check below covers both. The unfinished rest is appended as it is.
    std::size_t open = rest.find('{'), close = rest.find('}', open);
    if (close == std::string_view::npos) break;
    std::string_view expression = rest.substr(open + 1, close - open - 1);
    filled += rest.substr(0, open);
    if (expression.empty() || std::isdigit(static_cast<unsigned char>(expression[0]))) {
      filled += rest.substr(open, close - open + 1);
    } else {
      filled += Calculate(expression, scope, place);
    }
    rest.remove_prefix(close + 1);
  }
  return Str(filled, rest);
}

// "#165" stands for the game's text of that number, which may be calculated, too: "#{i+165}".
Text Fill(const Text& text, Scope& scope, const Place& place) {
  // Braces come first, since they may produce the number: with i = 2, "#{i+165}" becomes "#167"
  // and then the game's text 167. A "#" followed by something that is no number stays plain text.
  // The result isn't filled again.
  Text filled = text.Contains("{") ? FillBraces(text, scope, place) : text;
  auto number = filled.StartsWith("#") ? ParseInt32(filled.Sub(1)) : std::nullopt;
  return number && numberedText ? numberedText(*number) : filled;
}

Vec3 ParseThree(const Text& text) {
  Vec3 all;
  ParseField(all, text);
  return all;
}

Vec3 ParsePlace(const Text& text) {
  if (text.SplitFilled(" ").Count() == 3) return ParseThree(text);
  Vec2 flat;
  ParseField(flat, text);
  return {flat.x, flat.y, 0};
}

int ParseLayer(const Text& text) {
  // A name goes before a number, so a layer whose name is made of digits would be found by that
  // name. The number is used only when no layer is called so.
  int known = LayerByName(text);
  auto number = ParseInt32(text);
  if (known < 0 && !number) ThrowUnfit(text, "layer");
  return known >= 0 ? known : *number;
}

bool ParseBool(const Text& text) {
  if (text == "true" || text == "false") return text == "true";
  ThrowUnfit(text, "true or false");
}

// What an object itself has; everything else is a field of a component.
struct ObjectWord {
  const char* name;
  void (*set)(GameObject& object, const Text& value);
};
constexpr ObjectWord objectWords[] = {
    {"at", [](GameObject& object, const Text& value) { object.SetLocalPosition(ParsePlace(value)); }},
    {"turn",
     [](GameObject& object, const Text& value) {
       // One number turns around z, as flat things need it: "90" becomes {0, 0, 90}. Anything else
       // is read as three.
       auto flat = ParseFloat(value);
       object.SetLocalEuler(flat ? Vec3{0, 0, *flat} : ParseThree(value));
     }},
    {"scale",
     [](GameObject& object, const Text& value) {
       auto even = ParseFloat(value);
       object.SetLocalScale(even ? Vec3{*even, *even, *even} : ParseThree(value));
     }},
    {"layer", [](GameObject& object, const Text& value) { object.SetLayerTree(ParseLayer(value)); }},
    {"active", [](GameObject& object, const Text& value) { object.SetActive(ParseBool(value)); }},
};

// --- Where references lead.

class TreeReferences : public References {
 public:
  TreeReferences(const Ref<GameObject>& carrier, const Ref<GameObject>& root)
      : m_carrier(carrier), m_root(root) {}

  // "." is the object that carries the component and "/" the root; other paths start at the root
  // with a leading slash, else at the carrier. The exact path is tried before the search by Find,
  // so a direct child isn't hidden by a deeper object of the same name. Nothing found is an error,
  // unlike a missing asset, which is logged and leaves none.
  Ref<GameObject> Object(const Text& path) override {
    if (path == ".") return m_carrier;
    if (path == "/") return m_root;
    bool fromRoot = path.StartsWith("/");
    const Ref<GameObject>& from = fromRoot ? m_root : m_carrier;
    Text below = path.Sub(fromRoot ? 1 : 0);
    Ref<GameObject> found = from->ChildByPath(below);
    if (!found) found = from->Find(below);
    if (!found) Throw(Str("there is no object \"", path, "\"").String());
    return found;
  }
  Ref<Shared> Asset(const Text& path, const std::type_info& kind) override {
    Ref<Shared> asset = Assets::Load(path, kind);
    if (!asset)
      EngineLog(LogLevel::Warning, Str("there is no asset \"", path, "\" of the kind ", ReadableName(kind)));
    return asset;
  }
  Ref<Shared> CopyOf(const Ref<Shared>& original) override { return original; }

 private:
  Ref<GameObject> m_carrier, m_root;
};

// --- The tree.

class TreeReader {
 public:
  explicit TreeReader(int layer) : m_layer(layer) {}

  Ref<GameObject> Read(const XmlElement& root, const Text& file, const Text& name) {
    Scope& scope = OpenFile(root, file, name);
    Attributes attributes = AttributesOf(root, scope);
    if (root.Attribute("name").IsEmpty()) {
      attributes.push_back({"name", name, PlaceOf(root, scope)});
    }
    Ref<GameObject> tree = MakeObject(root, std::move(attributes), scope, nullptr);
    // Only now is everything there that fields may refer to.
    for (const Setting& setting : m_settings) {
      // A leading slash means the root of the scope that queued the setting. For attributes on the
      // using element itself that is the used tree, since they are merged into its root; for a
      // <set> or a component inside that element it is the tree that uses it.
      TreeReferences references(setting.component->Owner(), setting.scope->root);
      At(setting.written.place, setting.written.name,
         [&] { setting.field->parse(*setting.component, setting.written.value, references); });
    }
    // This waits for the whole queue, so that a component may look at others from OnFieldsSet and
    // find their fields parsed. Returning false lets the walk go on.
    tree->Walk(false, [](GameObject& object) {
      for (const Ref<Component>& component : object.Components()) {
        component->Guard("OnFieldsSet", [&] { component->OnFieldsSet(); });
      }
      return false;
    });
    if (placeUnplaced) PlaceParts(*tree);
    return tree;
  }

 private:
  struct Setting {
    Ref<Component> component;
    const ComponentField* field;
    Written written;
    const Scope* scope;
  };

  static Place PlaceOf(const XmlElement& element, const Scope& scope) {
    return {scope.file, static_cast<int>(element.line)};
  }

  // <parameters text="" size="180 60"/> in a root says what a user may give, and what it is otherwise.
  // {asset} is the tree's own name.
  Scope& OpenFile(const XmlElement& root, const Text& file, const Text& name) {
    // "asset" is put in first, so MakeObject can count on finding it. Defaults of parameters are
    // taken over raw: braces inside them aren't filled, here or when the parameter is used.
    Scope& scope = m_scopes.emplace_back(Scope{file, {{"asset", name}}, nullptr});
    for (const XmlElement& part : root.children) {
      if (part.name != "parameters") continue;
      scope.values.insert(scope.values.end(), part.attributes.begin(), part.attributes.end());
    }
    return scope;
  }

  Attributes AttributesOf(const XmlElement& element, Scope& scope) {
    Attributes attributes;
    Place place = PlaceOf(element, scope);
    for (auto& [name, value] : element.attributes) {
      // These two steer AddParts and AddPart, which read them from the element. Passed on, they
      // would be reported as unknown attributes.
      if (name != "repeat" && name != "if") attributes.push_back({name, Fill(value, scope, place), place});
    }
    return attributes;
  }

  // An object made by a component class, by the file of another tree, or by nothing but its name.
  Ref<GameObject> MakeObject(const XmlElement& element, Attributes attributes, Scope& scope,
                             const Ref<GameObject>& parent) {
    Place place = PlaceOf(element, scope);
    const ComponentClass* made = ComponentClass::ByName(element.name);
    bool isPlain = element.name == "object" || element.name == "scene";
    if (!made && !isPlain) return UseFile(element, std::move(attributes), scope, parent);

    if (element.name == "scene") Take(attributes, "number");
    Text name = Take(attributes, "name");
    Ref<GameObject> object = GameObject::CreateTemplate(name.IsNone() ? *scope.Find("asset") : name, parent);
    // The parent's layer is only the start: a "layer" among the attributes replaces it in
    // SetObject. As this happens before the parts are made, they inherit the new one.
    object->SetLayer(parent ? parent->Layer() : m_layer);
    // The first object made in a scope is its root. It must be set before AddParts, because each
    // turn of a repetition copies the scope, root included.
    if (!scope.root) scope.root = object;
    SetObject(*object, attributes);
    if (made) {
      SetComponent(AddComponent(*object, *made), attributes, scope);
    } else if (!attributes.empty()) {
      Fail(place, Str("an object has no ", attributes[0].name));
    }
    AddParts(element, scope, object, false);
    // Fields are still waiting in the queue here, so the listener sees the object and its parts
    // but not yet the parsed values.
    if (tellMade) tellMade(*object, place.file, place.line);
    return object;
  }

  // The other file's root, with what is written here in place of what is written there.
  Ref<GameObject> UseFile(const XmlElement& element, Attributes attributes, Scope& scope,
                          const Ref<GameObject>& parent) {
    Place place = PlaceOf(element, scope);
    Text path = element.name == "use" ? Take(attributes, "tree") : Str("forms/", element.name);
    const XmlElement* root = FindFile(path);
    if (!root) {
      Fail(place, element.name == "use" ? Str("there is no tree \"", path, "\"")
                                        : Str(element.name, " is no component class, and no form"));
    }
    Scope& inner = OpenFile(*root, Str("objects/", path, ".xml"), Files::Name(path));
    // Counts the uses that are nested at this moment, not all in the file; the 51st level fails.
    // Without it a tree that uses itself would recurse until the stack is full.
    if (++m_depth > 50) Fail(place, Str("the tree \"", path, "\" uses itself"));
    Attributes others;
    // An attribute that names a parameter fills it; the others replace those of the used root.
    // Parameters must be filled before AttributesOf resolves the root's braces. With
    // text="{label}" at="0 0" in the root, a use with label="Hi" at="10 20" ends up with the text
    // "Hi" at 10 20.
    for (Written& written : attributes) {
      Text* parameter = inner.Find(written.name);
      parameter ? void(*parameter = written.value) : others.push_back(written);
    }
    Attributes all = AttributesOf(*root, inner);
    for (const Written& written : others) {
      Take(all, written.name);
      all.push_back(written);
    }
    Ref<GameObject> object = MakeObject(*root, std::move(all), inner, parent);
    --m_depth;
    if (!scope.root) scope.root = object;
    // The children are read in the outer scope, so their braces mean the names of the file in
    // which they stand, not the parameters of the used tree.
    AddParts(element, scope, object, true);
    if (tellMade) tellMade(*object, place.file, place.line);
    return object;
  }

  // What lies in an open bundle is known to this reader only.
  const XmlElement* FindFile(const Text& path) {
    bool isPacked = !Bundle::FindOpen(Str("objects/", path, ".xml")).IsNone();
    auto& known = isPacked ? m_packed : UsedFiles();
    auto there = known.find(path);
    if (there != known.end()) return &there->second;
    auto root = Files::StaysInside(path) ? ReadFile(path) : std::nullopt;
    return root ? &known.emplace(path, std::move(*root)).first->second : nullptr;
  }

  // `isKnown`: the object came from elsewhere, so components that are there are changed, not added.
  void AddParts(const XmlElement& element, Scope& scope, const Ref<GameObject>& object, bool isKnown) {
    for (const XmlElement& part : element.children) {
      if (part.name == "parameters") continue;
      Place place = PlaceOf(part, scope);
      Text repeat = part.Attribute("repeat");
      if (repeat.IsEmpty()) {
        AddPart(part, scope, object, isKnown);
        continue;
      }
      auto count = ParseInt32(Fill(repeat, scope, place));
      if (!count) Fail(place, Str("\"", repeat, "\" is no number of repetitions"));
      // A count of zero or less makes nothing; repeat="3" runs with i = 0, 1 and 2. The new "i"
      // goes to the front of a copy, so in nested repetitions it hides the outer one, while the
      // count itself may still use the outer one.
      for (int i = 0; i < *count; ++i) {
        Scope& turn = m_scopes.emplace_back(scope);
        turn.values.insert(turn.values.begin(), {"i", Str(i)});
        AddPart(part, turn, object, isKnown);
      }
    }
  }

  void AddPart(const XmlElement& part, Scope& scope, const Ref<GameObject>& object, bool isKnown) {
    Place place = PlaceOf(part, scope);
    // The condition is asked in each turn, before the other attributes are filled: if="{i}" leaves
    // out the first turn, where i is "0", and braces in a part that is left out can't cause
    // errors.
    if (Text condition = part.Attribute("if"); !condition.IsEmpty()) {
      Text value = Fill(condition, scope, place);
      if (value.IsEmpty() || value == "false" || value == "0") return;
    }
    Attributes attributes = AttributesOf(part, scope);
    // A component class without a name becomes a component of this object; with a name it makes a
    // child object that carries the component. Names that are no component class make a child in
    // either case.
    const ComponentClass* known = ComponentClass::ByName(part.name);
    if (part.name == "set") {
      ChangePart(part, std::move(attributes), scope, object);
    } else if (!known || !part.Attribute("name").IsEmpty()) {
      MakeObject(part, std::move(attributes), scope, object);
    } else {
      if (!part.children.empty())
        Fail(place, Str("a ", part.name, " without a name is no object and holds none"));
      Ref<Component> component = isKnown ? object->Get(*known) : nullptr;
      SetComponent(component ? component : AddComponent(*object, *known), attributes, scope);
    }
  }

  // <set name="Label_Count" text="3"/> changes a part that came with a used tree.
  void ChangePart(const XmlElement& element, Attributes attributes, Scope& scope,
                  const Ref<GameObject>& object) {
    Place place = PlaceOf(element, scope);
    Text name = Take(attributes, "name");
    Ref<GameObject> part = object->Find(name);
    if (!part) Fail(place, Str("there is no part \"", name, "\" to set"));
    SetObject(*part, attributes);
    // Each attribute goes to the first component that has such a field, in the order of the
    // components; a second one with the same field isn't touched. The values queue up behind those
    // of the used tree and so replace them.
    for (const Written& written : attributes) {
      Ref<Component> owner;
      for (const Ref<Component>& component : part->Components()) {
        if (!owner && component->Class().FindField(written.name)) owner = component;
      }
      if (!owner) Fail(place, Str("\"", name, "\" has no ", written.name));
      SetComponent(owner, {written}, scope);
    }
    AddParts(element, scope, part, true);
  }

  // Takes what the object itself has out of the attributes.
  void SetObject(GameObject& object, Attributes& attributes) {
    for (const ObjectWord& word : objectWords) {
      auto written = std::find_if(attributes.begin(), attributes.end(),
                                  [&](const Written& written) { return written.name.View() == word.name; });
      if (written == attributes.end()) continue;
      // These are set at once, unlike fields, since they refer to no other object. They are
      // applied in the order of objectWords, not as written.
      At(written->place, written->name, [&] { word.set(object, written->value); });
      // Remembers that the position was given, even if it is "0 0", so the placing hook can tell
      // it from one that was left alone.
      if (written->name == "at") m_placed.insert(&object);
      attributes.erase(written);
    }
  }

  // In a file they are on unless it says otherwise, also those that code adds switched off.
  static Ref<Component> AddComponent(GameObject& object, const ComponentClass& made) {
    Ref<Component> component = object.Add(made);
    component->SetEnabled(true);
    return component;
  }

  // Only queues the fields; `scope` must therefore live until Read has parsed them. A field that
  // is itself called "enabled" goes before the switch of the component.
  void SetComponent(const Ref<Component>& component, const Attributes& attributes, const Scope& scope) {
    for (const Written& written : attributes) {
      const ComponentField* field = component->Class().FindField(written.name);
      if (field) {
        m_settings.push_back({component, field, written, &scope});
      } else if (written.name == "enabled") {
        At(written.place, written.name, [&] { component->SetEnabled(ParseBool(written.value)); });
      } else {
        Fail(written.place, Str("a ", component->Class().Name(), " has no ", written.name));
      }
    }
  }

  void PlaceParts(GameObject& object) {
    for (const Ref<GameObject>& child : object.Children()) PlaceParts(*child);
    placeUnplaced(object, m_placed);
  }

  int m_layer;
  int m_depth = 0;
  std::unordered_map<Text, XmlElement> m_packed;
  // Queued settings and running calls hold pointers and references to scopes while further ones
  // are added. A deque keeps them valid when it grows at the end; a vector would not.
  std::deque<Scope> m_scopes;  // they stay where they are
  std::vector<Setting> m_settings;
  Placed m_placed;
};

// Counts the references that the tree holds to its own parts.
class OwnReferences : public References {
 public:
  std::unordered_map<const Shared*, int> counts;

  Ref<GameObject> Object(const Text&) override { return nullptr; }
  Ref<Shared> Asset(const Text&, const std::type_info&) override { return nullptr; }
  // Borrows the `follow` operation of the fields to count what they hold instead of translating
  // it.
  Ref<Shared> CopyOf(const Ref<Shared>& held) override {
    ++counts[held.Raw()];
    return nullptr;
  }
};

}  // namespace

static Ref<GameObject> ReadTree(const Text& path, const Text& name) {
  auto root = ReadFile(path);
  return root ? TreeReader(LayerByName("UI")).Read(*root, Str("objects/", path, ".xml"), name) : nullptr;
}

Ref<GameObject> ReadTree(const Text& path) {
  return ReadTree(path, Files::Name(path));
}

Ref<GameObject> ReadAnyTree(const Text& path) {
  return ReadTree(Assets::AnyBeside(path), Files::Name(path));
}

// Takes XML that is already parsed, so `file` serves for messages and the name only, and isn't
// added to TreesRead; trees that it uses are.
Ref<GameObject> ReadTree(const XmlElement& root, const Text& file, int layer) {
  return TreeReader(layer).Read(root, file, Files::BareName(file));
}

// The first pass adds up the expected references, the second looks for anything with more. Two
// passes are needed, as a field may point to a part that is walked later. A component that two
// fields of the tree refer to is expected to have 3 uses; a fourth means that somebody outside
// holds it. The caller may hold just one reference to the root, or the tree counts as held.
bool ReleaseTree(GameObject& tree) {
  OwnReferences own;
  tree.Walk(false, [&](GameObject& object) {
    ++own.counts[&object];  // its parent's, or the caller's
    for (const Ref<Component>& component : object.Components()) {
      ++own.counts[component.Raw()];
      for (const ComponentField& field : component->Class().Fields()) {
        if (field.follow) field.follow(*component, own);
      }
    }
    return false;
  });
  bool isHeld = tree.Walk(false, [&](GameObject& object) {
    for (const Ref<Component>& component : object.Components()) {
      if (component.Raw()->Uses() > own.counts[component.Raw()]) return true;
    }
    return object.Uses() > own.counts[&object];
  });
  if (!isHeld) tree.Destroy();
  return !isHeld;
}

const std::set<Text>& TreesRead() {
  return FilesRead();
}

// Not to be called while a tree is being read: the reader keeps pointers into these texts. Until
// it is called, a used file that has changed is still taken from memory.
void ForgetTreeFiles() {
  UsedFiles().clear();
}

void OnUnplaced(void (*place)(GameObject& object, const Placed& placed)) {
  placeUnplaced = place;
}

void OnMade(void (*made)(GameObject& object, const Text& file, int line)) {
  tellMade = made;
}

void OnNumberedText(Text (*text)(int number)) {
  numberedText = text;
}
