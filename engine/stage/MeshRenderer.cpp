#include "engine/stage/MeshRenderer.h"

#include "engine/stage/ScenePicture.h"

COMPONENT(MeshRenderer)
    .Base<Renderer>()
    .Field("shape", &MeshRenderer::shape)
    .Field("size", &MeshRenderer::size)
    .Field("color", &MeshRenderer::color)
    .Field("gloss", &MeshRenderer::gloss)
    .Field("behind", &MeshRenderer::behind)
    .Field("isLight", &MeshRenderer::isLight);

Bounds MeshRenderer::GetBounds() const {
  Vec3 centre = Owner()->Position();
  Bounds box = {centre, centre};
  for (float x : {-0.5f, 0.5f}) {
    for (float y : {-0.5f, 0.5f}) {
      for (float z : {-0.5f, 0.5f}) box.Include(Owner()->ToWorld(Scaled(size, {x, y, z})));
    }
  }
  return box;
}

void MeshRenderer::Draw(ScenePicture& picture) const {
  Ref<GameObject> object = Owner();
  Ref<Material> material = GetSharedMaterial();
  picture.Add(shape,
              {object->Position(), object->Rotation(), Scaled(size, object->WorldScale()),
               behind * object->WorldScale().x, gloss, isLight},
              Paint(color), material ? material->GetMainTexture() : nullptr);
}
