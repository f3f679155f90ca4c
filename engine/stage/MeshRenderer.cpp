/*
 * Hands one solid to the ScenePicture, with the pose and scale of its object and its colour after
 * material and alpha. The bounds are taken from the corners of its turned box, so they follow the
 * object too.
 */
#include "engine/stage/MeshRenderer.h"

#include "engine/stage/ScenePicture.h"

COMPONENT(MeshRenderer)
    .Base<Renderer>()
    .Field("shape", &MeshRenderer::shape)
    .Field("size", &MeshRenderer::size)
    .Field("color", &MeshRenderer::color)
    .Field("gloss", &MeshRenderer::gloss)
    .Field("behind", &MeshRenderer::behind)
    .Field("isLayer", &MeshRenderer::isLayer)
    .Field("isLight", &MeshRenderer::isLight)
    .Field("isGlow", &MeshRenderer::isGlow);

std::array<Vec3, 8> MeshRenderer::GetCorners() const {
  std::array<Vec3, 8> corners;
  // Flat solids have no thickness, so their corners coincide in pairs.
  float height = shape == Solid::Disc || shape == Solid::Plane ? 0 : 1;
  for (int i = 0; i < 8; ++i) {
    // The bits of i choose the sides: 5 is 1 + 4, so x and z are at 0.5 and y is at -0.5.
    Vec3 corner = {i & 1 ? 0.5f : -0.5f, height * (i & 2 ? 0.5f : -0.5f), i & 4 ? 0.5f : -0.5f};
    corners[i] = Owner()->ToWorld(Scaled(size, corner));
  }
  return corners;
}

Bounds MeshRenderer::GetBounds() const {
  auto corners = GetCorners();
  Bounds box = {corners[0], corners[0]};
  for (Vec3 corner : corners) box.Include(corner);
  return box;
}

void MeshRenderer::Draw(ScenePicture& picture) const {
  Ref<GameObject> object = Owner();
  Ref<Material> material = GetSharedMaterial();
  // A layer keeps its distance unscaled, else growing would change its order: at scale 3 a behind
  // of 2 becomes 6, but stays 2 for a layer.
  float scale = isLayer ? 1 : object->WorldScale().x;
  picture.Add(shape,
              {.position = object->Position(),
               .rotation = object->Rotation(),
               .size = Scaled(size, object->WorldScale()),
               .behind = behind * scale,
               .gloss = gloss,
               .isLight = isLight || color.a < 1,
               .isGlow = isGlow,
               .isLayer = isLayer},
              Paint(color), material ? material->GetMainTexture() : nullptr);
}
