/*
 * Keeps a renderer's material, shared until GetMaterial first copies it, and paints colours with
 * it.
 */
#include "engine/stage/Renderer.h"

FIELDS_OF(Renderer).Field("material", &Renderer::m_material);

void Renderer::SetSharedMaterial(const Ref<Material>& material) {
  m_material = material;
  // Whatever is set counts as shared, so the next GetMaterial makes a new copy.
  m_isOwn = false;
}

Ref<Material> Renderer::GetMaterial() {
  if (m_material && !m_isOwn) {
    m_material = m_material->Copy();
    m_material->SetName(Str(m_material->GetName(), " (Instance)"));
    m_isOwn = true;
  }
  return m_material;
}

Color Renderer::Paint(Color surface) const {
  if (m_material) surface = m_material->Paint(surface);
  surface.a *= alpha;
  return surface;
}

Bounds Renderer::GetBounds() const {
  // A mere point, for renderers that don't give their size.
  Vec3 position = Owner()->Position();
  return {position, position};
}
