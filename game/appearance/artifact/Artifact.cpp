/*
 * Looks up, by profession, the weapons that a player's model wears and the artifacts that stand in
 * for them. One function gives the paths of the artifact templates, the other swaps the worn
 * objects on a model for copies of those templates. Both take their rows from one table and check
 * the profession first, as proId counts from 1.
 */
#include "game/appearance/artifact/Artifact.h"

#include "game/ui/pubmethod/Templates.h"

// By profession. The second holds one in each hand.
static constexpr struct {
  // Both are null in the second place of a one-handed row, so loops must test before use.
  const char *worn, *artifact;
} weapons[][2] = {
    {{"Player_Boy01_Weapon01", "Player_Boy01_Weapon02"}},
    {{"Player_Girl01_Weapon01_L", "Player_Girl01_Weapon02_L"},
     {"Player_Girl01_Weapon01_R", "Player_Girl01_Weapon02_R"}},
    {{"Player_Boy02_Weapon01", "Player_Boy02_Weapon02"}},
    {{"Player_Girl02_Weapon01", "Player_Girl02_Weapon02"}},
};
static bool HasArtifact(int proId) {
  return proId >= 1 && proId <= static_cast<int>(std::size(weapons));
}

static Text PathOf(const char* artifact) {
  return Str("WeaponPrefab/", artifact);
}

List<Text> Artifact::GetResPath(int proId, int) {
  auto paths = List<Text>::New();
  if (!HasArtifact(proId)) return paths;
  for (auto& weapon : weapons[proId - 1]) {
    if (weapon.artifact) paths.Add(PathOf(weapon.artifact));
  }
  return paths;
}

void Artifact::PlayerChangeArtifact(int proId, Ref<GameObject> model, int level) {
  if (level < 0 || !model || !HasArtifact(proId)) return;
  for (auto& weapon : weapons[proId - 1]) {
    auto worn = weapon.worn ? model->Find(weapon.worn) : nullptr;
    if (!worn) continue;
    auto source = PubMethod::Template(PathOf(weapon.artifact));
    if (!source) continue;
    auto artifact = Instantiate(source, worn->Parent());
    artifact->SetName(source->Name());
    worn->DestroyNow();
    // Level 5 lights star 2; even levels light none.
    if (auto star = level % 2 ? artifact->Find(Str("FX_Weapon_Star_", level / 2)) : nullptr)
      star->SetActive(true);
  }
}
