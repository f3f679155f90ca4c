/*
 * Hashes two names into the number of a child, activates that child and deactivates the rest,
 * unless a child is asked for by name.
 */
#include "engine/stage/Variety.h"

COMPONENT(Variety)
    .Field("of", &Variety::of)
    .Field("shown", &Variety::shown)
    .Field("common", &Variety::common);

int ChoiceFor(std::string_view name, std::string_view what, int count) {
  // FNV-1a over both texts, so the choice is the same in every run.
  std::uint32_t hash = 2166136261;
  for (std::string_view text : {name, what}) {
    for (unsigned char c : text) hash = (hash ^ c) * 16777619;
  }
  return count > 0 ? static_cast<int>((hash ^ hash >> 15) % count) : 0;
}

void Variety::OnFieldsSet() {
  int chosen = ChoiceFor(of, Owner()->Name(), common > 0 ? common : Owner()->ChildCount());
  for (int i = 0; i < Owner()->ChildCount(); ++i) {
    Ref<GameObject> child = Owner()->Child(i);
    // A name that no child has hides them all.
    child->SetActive(shown.IsEmpty() ? i == chosen : child->Name() == shown);
  }
}
