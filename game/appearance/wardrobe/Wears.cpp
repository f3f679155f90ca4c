/*
 * Dresses a figure by giving its body renderer the mesh, model and paints of a suit, which then
 * moves with the figure's own bones. OnEnabled does this for parts whose names end in "_Body".
 */
#include "game/appearance/wardrobe/Wears.h"

#include "engine/assets/Assets.h"
#include "engine/stage/SkinnedRenderer.h"
#include "game/appearance/wardrobe/Headgear.h"

COMPONENT(Wears).Field("suit", &Wears::suit);

void Wears::OnEnabled() {
  for (auto part : Owner()->All<SkinnedRenderer>()) {
    if (part->Owner()->Name().EndsWith("_Body")) PutOn(Assets::Load<GameObject>(suit), Owner(), part);
  }
}

bool PutOn(const Ref<GameObject>& clothes, const Ref<GameObject>& figure, const Ref<SkinnedRenderer>& part) {
  if (auto headgear = clothes->Get<Headgear>()) headgear->PutOn(figure);
  auto look = clothes->FindComponent<SkinnedRenderer>(clothes->Name());
  if (!look) return false;
  auto bones = List<Ref<GameObject>>::New();
  // Bones are matched by name and kept in the mesh's order.
  for (const Text& bone : look->mesh->bones) bones.Add(figure->Find(bone));
  // Read before the paints are replaced, so the figure keeps its own skin colour.
  auto paints = List<Text>{Str("skin ", part->ColorOf("skin").Hex())};
  paints.AddRange(look->paints);
  part->bones = bones;
  part->mesh = look->mesh;
  part->model = look->model;
  part->paints = paints;
  return true;
}
