// TextureWidget: shows a picture of its own, of a camera too; without one, its material's main texture, or
// the look of the material's name. A picture of its own that is too high for its place isn't squeezed, but
// rises above it: so there is room for a weapon that somebody lifts.
#pragma once

#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/ui/Widget.h"

class TextureWidget : public Widget {
 public:
  Ref<Picture> GetMainTexture() const { return m_mainTexture; }
  void SetMainTexture(Ref<Picture> texture);
  Ref<Material> GetMaterial() const { return m_material; }
  void SetMaterial(Ref<Material> material);

 protected:
  Vec2 GetNaturalSize() const override;
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(TextureWidget);

  Image GetImage() const;

  Ref<Picture> m_mainTexture;
  Ref<Material> m_material;
};
