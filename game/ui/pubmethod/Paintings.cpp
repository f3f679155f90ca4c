#include "game/ui/pubmethod/Paintings.h"

#include "engine/assets/Assets.h"
#include "engine/draw/Material.h"
#include "engine/stage/Renderer.h"
#include "engine/ui/TextureWidget.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

namespace PubMethod {

namespace {

// Read anew each time: who leafs through all heroes would else hold all of their large pictures until he
// leaves.
Ref<Material> Find(const char* folder, const Text& look) {
  Ref<Picture> picture = Assets::ReadPicture(Str(folder, look));
  if (!picture) return nullptr;
  auto painting = New<Material>(look);
  painting->SetMainTexture(picture);
  return painting;
}

bool Show(const Ref<GameObject>& figure, const Ref<Material>& painting, const char* tree) {
  if (!painting) return false;
  for (const auto& part : figure->All<Renderer>()) part->SetEnabled(false);
  auto shown = GetInstanceGObyPath(tree, figure);
  shown->FindComponent<Renderer>("Picture")->SetSharedMaterial(painting);
  return true;
}

}  // namespace

Ref<Material> GetCardPainting(const Text& look) {
  return Find("Cards/", look);
}
Ref<Material> GetBustPainting(const Text& look) {
  return Find("Busts/", look);
}

Color GetStarColor(int stars) {
  constexpr int qualities[] = {2, 4, 7, 12, 17};  // green, blue, violet, gold, red
  return GetQualityColor(qualities[std::clamp(stars, 1, 5) - 1]);
}

void ShowCardBack(const Ref<GameObject>& back, Color color, bool isKnown) {
  back->FindComponent<TextureWidget>("Texture_Silk")->SetColor(color);
  Widgets::Show(back, "Known", isKnown);
}

void ShowAsCard(const Ref<GameObject>& figure) {
  if (figure) Show(figure, GetCardPainting(figure->Name()), "Paintings/Card");
}

void ShowAsSpeaker(const Ref<GameObject>& figure) {
  if (!figure || Show(figure, GetBustPainting(figure->Name()), "Paintings/Bust")) return;
  Show(figure, Find("Heads/Hero_", figure->Name()), "Paintings/Head");
}

}  // namespace PubMethod
