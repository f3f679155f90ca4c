// Renderer: the base of what can be seen in the scene. Cameras whose mask has its object's layer show it
// while it runs.
//
// The shared material belongs to everybody who uses it, the loaded asset among them; GetMaterial makes a copy
// for this renderer alone when it is first asked for.
#pragma once

#include "engine/draw/Material.h"
#include "engine/scene/Listed.h"

class Camera;
class ScenePicture;

class Renderer : public Listed<Renderer> {
 public:
  float alpha = 1;  // 0 hides it

  // Right before a camera shows it.
  Listeners<Ref<Camera>> drawing;

  Ref<Material> GetSharedMaterial() const { return m_material; }
  void SetSharedMaterial(const Ref<Material>& material);
  Ref<Material> GetMaterial();  // named like the shared one + " (Instance)"; none when there is none

  virtual Bounds GetBounds() const;  // in the world
  virtual void Draw(ScenePicture& picture) const = 0;

 protected:
  void DropReferences() override { drawing.Clear(); }
  Color Paint(Color surface) const;

 private:
  FIELDS(Renderer);

  Ref<Material> m_material;
  bool m_isOwn = false;
};
