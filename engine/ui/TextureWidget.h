// TextureWidget: shows a texture, a camera's picture, or with no texture the material's own one.
#pragma once

#include "engine/ui/Widget.h"

class Material;
class Texture;

class TextureWidget : public Widget {
 public:
  Ref<Texture> GetMainTexture() const { return m_mainTexture; }
  void SetMainTexture(Ref<Texture> texture);
  Ref<Material> GetMaterial() const { return m_material; }
  void SetMaterial(Ref<Material> material);

  void MakeNaturalSize() override;

 private:
  Ref<Texture> m_mainTexture;
  Ref<Material> m_material;
};
