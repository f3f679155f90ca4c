#include "engine/stage/SkinnedRenderer.h"

#include "engine/stage/ScenePicture.h"

COMPONENT(SkinnedRenderer)
    .Base<Renderer>()
    .Field("mesh", &SkinnedRenderer::mesh)
    .Field("bones", &SkinnedRenderer::bones)
    .Field("model", &SkinnedRenderer::model)
    .Field("paints", &SkinnedRenderer::paints);

void SkinnedRenderer::OnCreated() {
  if (bones || !mesh) return;
  bones = List<Ref<GameObject>>::New();
  Ref<GameObject> model = Owner()->Parent() ? Owner()->Parent() : Owner();
  for (const Text& bone : mesh->bones) bones.Add(model->Find(bone));
}

Bounds SkinnedRenderer::GetBounds() const {
  Bounds box = Renderer::GetBounds();
  if (!bones) return box;
  for (const Ref<GameObject>& bone : bones) {
    if (bone) box.Include(bone->Position());
  }
  return box;
}

Color SkinnedRenderer::ColorOf(const Text& paint) const {
  for (int i = 0; i < paints.Count(); ++i) {
    std::string_view own = paints[i].View();
    std::size_t blank = own.find(' ');
    if (own.substr(0, blank) == paint.View()) return Color::FromHex(own.substr(blank + 1));
  }
  return PaintFor(model, paint);
}

// A dye, or a kingdom's colour, becomes that of the clothes and of nothing else. The material lays it on
// everything: clothes are grey below it, and the rest is given without.
static Color BelowDye(Color color, bool isCloth, const Material& material) {
  constexpr float grey = 0.5f, same = 0.01f;
  Color dye = material.GetColor("_ColorR");
  bool isDyed = std::abs(dye.r - grey) > same || std::abs(dye.g - grey) > same || std::abs(dye.b - grey) > same;
  if (isCloth) return isDyed ? Color{grey, grey, grey, color.a} : color;
  auto part = [](float own, float dyed) { return own / std::max(dyed * 2, 0.01f); };
  return {part(color.r, dye.r), part(color.g, dye.g), part(color.b, dye.b), color.a};
}

static bool ClosesEyes(const Ref<Material>& material) {
  Ref<Picture> face = material ? material->GetMainTexture() : nullptr;
  return face && !face->GetPixel(0, 0).a;
}

void SkinnedRenderer::Draw(ScenePicture& picture) const {
  if (!mesh || !bones) return;
  bool areEyesClosed = ClosesEyes(GetSharedMaterial());
  for (const Mesh::Part& part : mesh->parts) {
    if (areEyesClosed && (part.paint == "eyes" || part.paint == "glints")) continue;
    Ref<GameObject> bone = part.bone < bones.Count() ? bones[part.bone] : nullptr;
    if (!bone) continue;
    Vec3 scale = bone->WorldScale();
    // Nobody sees a face from behind.
    if (part.at.z > 0.2f && Dot(bone->Forward(), picture.GetView().forward) > 0.5f) continue;
    Pose pose = {bone->ToWorld(part.at), bone->Rotation() * part.turn, Scaled(part.size, scale),
                 part.behind * scale.x, part.paint == "metal" ? 0.7f : 0};
    Color color = ColorOf(part.paint);
    Ref<Material> material = GetSharedMaterial();
    picture.Add(part.solid, pose,
                Paint(material ? BelowDye(color, part.paint == "cloth", *material) : color));
  }
}
