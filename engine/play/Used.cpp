/*
 * Keeps four sets of names that last as long as the program, and turns them into lines and back.
 * Tell() writes each name behind the word for its set, and Learn() sorts such lines in again, so
 * that the notes of several players can be joined.
 */
#include "engine/play/Used.h"

#include <array>
#include <cstring>
#include <set>

#include "engine/play/Sight.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UICamera.h"

namespace {

std::set<std::string> shown, touched, asked, seen;

std::array<std::pair<const char*, std::set<std::string>*>, 4> All() {
  return {{{"asked ", &asked}, {"seen ", &seen}, {"shown ", &shown}, {"touched ", &touched}}};
}

}  // namespace

// Of many that are alike, one stands for all; switches are each another one.
Text Used::PlaceOf(const GameObject& button) {
  std::string name = button.Name().Replace("(Clone)", "").String();
  std::string kind = name;
  std::erase_if(kind, [](unsigned char letter) { return std::isdigit(letter); });
  // Digits go, so that "Btn_12" and "Btn_3" are both "Btn_", while a switch "Tab2" keeps its
  // number. A name of digits alone becomes "#", for a switch too.
  if (kind.empty() || !button.Get<Toggle>()) name = kind + (kind.empty() ? "#" : "");
  Ref<GameObject> screen = UICamera::ScreenOf(const_cast<GameObject*>(&button));
  return Str(screen->Name().Replace("(Clone)", ""), "/", name);
}

// Something may lie over it, for good or for now.
void Used::Show(const GameObject& button) {
  std::string place = PlaceOf(button).String();
  // The look-up comes first, so that no points are tried on the screen for a place that is known
  // already.
  if (!shown.contains(place) && Sight::PointOn(const_cast<GameObject*>(&button))) shown.insert(place);
}

void Used::Touch(const Ref<GameObject>& button) {
  if (button) touched.insert(PlaceOf(*button).String());
}

void Used::Ask(const Text& command) {
  asked.insert(command.Split(" ")[0].String());
}

void Used::See(const std::string& element) {
  seen.insert(element);
}

void Used::Learn(const List<Text>& told) {
  for (const Text& line : told) {
    for (auto& [what, names] : All()) {
      if (line.StartsWith(what)) names->insert(line.Sub(std::strlen(what)).String());
    }
  }
}

bool Used::IsTouched(std::string_view place) {
  return touched.contains(std::string(place));
}

Lines Used::Tell() {
  Lines lines;
  for (auto& [what, names] : All()) {
    for (const std::string& name : *names) lines.push_back(what + name);
  }
  return lines;
}
