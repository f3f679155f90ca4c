#include "engine/play/Seen.h"

#include <unordered_map>
#include <vector>

#include "engine/assets/Trees.h"
#include "engine/play/Used.h"
#include "engine/scene/World.h"
#include "engine/ui/Widget.h"

namespace {

struct Element {
  std::string place;
  bool isSeen = false;
};
std::vector<Element> elements;

// Stands on an object for the element of a file that made it, and on all its copies.
class MadeBy : public Component {
 public:
  int element = 0;

  void OnEnabled() override;
  bool IsSeen() const {
    Ref<Widget> widget = Owner()->Get<Widget>();
    return !widget || widget->IsVisible();
  }

  bool waits = false;
};

std::vector<Ref<MadeBy>> waiting;  // to be seen for the first time

void MadeBy::OnEnabled() {
  if (!elements[element].isSeen && !std::exchange(waits, true)) waiting.push_back(this);
}

void Sign(GameObject& object, const Text& file, int line) {
  static auto* numbers = new std::unordered_map<std::string, int>;
  if (!file.StartsWith("objects/")) return;
  auto [number, isNew] = numbers->emplace(Str(file, ":", line).String(), static_cast<int>(elements.size()));
  if (isNew) elements.push_back({number->first});
  object.Add<MadeBy>()->element = number->second;
}

// At the end of a frame: what is only there while a screen is being filled is never seen.
void LookAround() {
  std::erase_if(waiting, [](const Ref<MadeBy>& one) {
    if (!one) return true;
    Element& element = elements[one->element];
    bool isShown = !element.isSeen && one->IsRunning();
    if (isShown && !one->IsSeen()) return false;
    if (isShown) Used::See(element.place);
    element.isSeen |= isShown;
    one->waits = false;
    return true;
  });
}

}  // namespace

COMPONENT(MadeBy).Field("element", &MadeBy::element);

void Seen::Begin() {
  OnMade(&Sign);
  World::On(Phase::Draw, &LookAround);
}
