/*
 * Builds an AnimatorGraph from an XML file and answers the questions that an animator asks of it.
 * Parse reads the elements in three rounds, parameters, states and then changes, because a change
 * refers to the others by index and those must exist by then. Unknown names and malformed
 * conditions or numbers are reported through Throw instead of being passed over. Two loaders
 * register the kind with the assets.
 */
#include "engine/motion/AnimatorController.h"

#include "engine/assets/Assets.h"
#include "engine/base/List.h"
#include "engine/base/Numbers.h"
#include "engine/device/Files.h"

namespace {

// The first match wins if a name occurs twice; -1 if there is none.
template <class T>
int IndexOf(const std::vector<T>& all, std::string_view name) {
  auto at = std::find_if(all.begin(), all.end(), [name](const T& one) { return one.name.View() == name; });
  return at == all.end() ? -1 : static_cast<int>(at - all.begin());
}

// Truth values become 1 and 0, since all parameters are kept as floats. An empty text, as of an
// attribute left out, gives the other value; anything else that does not parse is an error.
float ParseNumber(const Text& text, float otherwise) {
  if (text == "true" || text == "false") return text == "true";
  auto number = ParseFloat(text);
  if (!number && !text.IsEmpty()) Throw(Str("\"", text, "\" is no number").String());
  return number.value_or(otherwise);
}

// For names that must exist: turns the -1 of a lookup into an error, so that no such index gets
// into a condition or a change.
int Known(int index, const Text& name) {
  if (index < 0) Throw(Str("the controller has no \"", name, "\"").String());
  return index;
}

// "SkillType = 3 and Dead = false"
std::vector<AnimatorGraph::Condition> ParseConditions(const AnimatorGraph& graph, const Text& text) {
  std::vector<AnimatorGraph::Condition> conditions;
  // The example gives two conditions: SkillType's index, '=', 3 and Dead's index, '=', 0.
  for (const Text& part : text.Split(" and ")) {
    List<Text> words = part.SplitFilled(" ");
    // The spaces are needed: "Dead=false" is a single word and an error.
    if (words.Count() != 3) Throw(Str("\"", part, "\" is no condition").String());
    int parameter = Known(graph.FindParameter(words[0]), words[0]);
    // Just the first character of the relation is kept, so "!=" is stored as '!'.
    conditions.push_back({parameter, words[1].View()[0], ParseNumber(words[2], 0)});
  }
  return conditions;
}

}  // namespace

int AnimatorGraph::FindState(std::string_view name) const {
  return IndexOf(states, name);
}

int AnimatorGraph::FindParameter(std::string_view name) const {
  return IndexOf(parameters, name);
}

bool AnimatorGraph::Condition::Holds(const std::vector<float>& values) const {
  // The values must stand in the order of the graph's parameters, as the animator keeps them.
  float present = values[parameter];
  switch (relation) {
    case '<':
      return present < value;
    case '>':
      return present > value;
    case '!':
      return present != value;
    default:
      return present == value;
  }
}

Ref<AnimatorController> AnimatorController::Parse(const Text& name, const XmlElement& file) {
  auto controller = New<AnimatorController>(name);
  AnimatorGraph& graph = *controller->m_graph;
  static const std::pair<const char*, AnimatorGraph::Kind> kinds[] = {{"int", AnimatorGraph::Kind::Int},
                                                                      {"float", AnimatorGraph::Kind::Float},
                                                                      {"bool", AnimatorGraph::Kind::Bool}};
  // Read before the states, whose layers are bounded by it. At least 1, so that layer 0 exists for
  // them.
  graph.layers = std::max(static_cast<int>(ParseNumber(file.Attribute("layers"), 1)), 1);
  for (const XmlElement& part : file.children) {
    for (auto [word, kind] : kinds) {
      // The element's own name tells the kind; elements that match none are left to the rounds
      // below.
      if (part.name == word)
        graph.parameters.push_back({part.Attribute("name"), kind, ParseNumber(part.Attribute("value"), 0)});
    }
  }
  for (const XmlElement& part : file.children) {
    if (part.name == "state") controller->AddState(part);
  }
  for (const XmlElement& part : file.children) {
    Text when = part.Attribute("when");
    if (when.IsEmpty()) continue;
    // A state with "when" is itself the target, so it needs no change element of its own. Without
    // "from" the change gets -1 and may start in any state of that layer.
    Text from = part.Attribute("from"), to = part.Attribute(part.name == "state" ? "name" : "to");
    graph.changes.push_back({from.IsEmpty() ? -1 : Known(graph.FindState(from), from),
                             Known(graph.FindState(to), to), ParseConditions(graph, when),
                             ParseNumber(part.Attribute("seconds"), 0.1f)});
  }
  return controller;
}

void AnimatorController::AddState(const XmlElement& file) {
  AnimatorGraph::State state;
  state.name = file.Attribute("name");
  Text clip = file.Attribute("clip"), loop = file.Attribute("loop");
  // A state that names no clip uses the one called like itself.
  state.clip = Assets::Load<Clip>(clip.IsEmpty() ? state.name : clip);
  // With 2 layers, a state that asks for layer 5 lands in layer 1.
  state.layer = Clamp(static_cast<int>(ParseNumber(file.Attribute("layer"), 0)), 0, m_graph->layers - 1);
  state.next = file.Attribute("next");
  // Left unset, the clip decides whether it loops. A state with "next" but no "loop" gets false,
  // since a loop would never end and the next state never come.
  if (!loop.IsEmpty() || !state.next.IsEmpty()) state.loops = loop == "true";
  m_graph->states.push_back(state);
}

static Ref<AnimatorController> Read(const Text& path, const Text& name) {
  auto file = Assets::ReadXml("controllers", path);
  return file ? AnimatorController::Parse(name, *file) : nullptr;
}
// The second loader reads a file found beside the path, yet names the controller after the path
// that was asked for.
static const AssetKind<AnimatorController> s_controllers(
    [](const Text& path) { return Read(path, Files::Name(path)); },
    [](const Text& path) { return Read(Assets::AnyBeside(path), Files::Name(path)); });
