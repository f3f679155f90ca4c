#include "engine/play/Used.h"

#include <set>

#include "engine/ui/Toggle.h"
#include "engine/ui/UICamera.h"

namespace {

std::set<std::string> shown, touched, asked;

}  // namespace

// Of many that are alike, one stands for all; switches are each another one.
Text Used::PlaceOf(const GameObject& button) {
  std::string name = button.Name().Replace("(Clone)", "").String();
  if (!button.Get<Toggle>()) {
    std::erase_if(name, [](unsigned char letter) { return std::isdigit(letter); });
  }
  Ref<GameObject> screen = UICamera::ScreenOf(const_cast<GameObject*>(&button));
  return Str(screen->Name().Replace("(Clone)", ""), "/", name);
}

void Used::Show(const GameObject& button) {
  shown.insert(PlaceOf(button).String());
}

void Used::Touch(const Ref<GameObject>& button) {
  if (button) touched.insert(PlaceOf(*button).String());
}

void Used::Ask(const Text& command) {
  asked.insert(command.Split(" ")[0].String());
}

bool Used::IsTouched(std::string_view place) {
  return touched.contains(std::string(place));
}

Lines Used::Tell() {
  Lines lines;
  for (auto& [what, names] : {std::pair{"asked ", &asked}, {"shown ", &shown}, {"touched ", &touched}}) {
    for (const std::string& name : *names) lines.push_back(what + name);
  }
  return lines;
}
