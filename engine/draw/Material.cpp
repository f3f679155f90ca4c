/*
 * Keeps a surface's properties in maps by name and turns them into the colour it is drawn in.
 * GetVector looks at what was set first and then at a fixed table of usual values; GetColor reads
 * through it. Paint passes that table by and walks the set values alone. The switches belong to
 * the whole program, not to one material.
 */
#include "engine/draw/Material.h"

#include <set>

static const std::map<std::string_view, Vec4> s_usual = {
    {"_Color", {1, 1, 1, 1}},
    {"_ColorR", {0.5f, 0.5f, 0.5f, 1}},
    {"_MainColor", {0.5f, 0.5f, 0.5f, 1}},
    {"_PannerColor", {0, 0, 0, 1}},
    {"_OutLineColor", {0, 0, 0, 1}},
    {"_FresnelColor", {0, 0, 0, 1}},
    {"_MainTex", {0.5f, 0.5f, 0.5f, 1}},
    {"_CubeMap", {0.5f, 0.5f, 0.5f, 1}},
    {"_MaskMap", {1, 1, 1, 1}},
    {"_Alphabias", {0}},
    {"_Hit", {1}},
    {"_Desaturate", {0}},
    {"_ColorPower", {2}},
    {"_ColorPowerR", {2}},
    {"_PannerPower", {2}},
    {"_PanU", {1}},
    {"_PanV", {1}},
    {"_ClipBias", {0}},
    {"_OutLineWidth", {0.01f}},
    {"_FresnelPower", {2}},
};

Ref<Material> Material::Copy() const {
  // Field by field: a new member of the class has to be added here too. The maps become the copy's
  // own, while the pictures in them stay shared.
  auto copy = New<Material>(m_name);
  copy->m_shader = m_shader;
  copy->m_renderQueue = m_renderQueue;
  copy->m_textures = m_textures;
  copy->m_textureOffset = m_textureOffset;
  copy->m_values = m_values;
  return copy;
}

bool Material::Has(const Text& property) const {
  return m_values.count(property) || s_usual.count(property);
}

Vec4 Material::GetVector(const Text& property) const {
  if (auto set = m_values.find(property); set != m_values.end()) return set->second;
  auto usual = s_usual.find(property);
  return usual == s_usual.end() ? Vec4() : usual->second;
}

Ref<Picture> Material::GetTexture(const Text& property) const {
  auto set = m_textures.find(property);
  return set == m_textures.end() ? nullptr : set->second;
}

static std::set<Text>& Switches() {
  static std::set<Text> on;
  return on;
}

void Material::SetSwitch(const Text& name, bool on) {
  // The two calls return different types, so both are cast to void to fit one conditional.
  on ? void(Switches().insert(name)) : void(Switches().erase(name));
}

bool Material::IsSwitchedOn(const Text& name) {
  return Switches().count(name) > 0;
}

Color Material::GetColor(const Text& property) const {
  Vec4 value = GetVector(property);
  return {value.x, value.y, value.z, value.w};
}

// The usual values leave it as it is, so that only those count that were set.
Color Material::Paint(Color surface) const {
  // Both wait until the loop is over, as a tint met later would colour the white of the flash.
  float flash = 1, gone = 0;
  for (const auto& [name, value] : m_values) {
    if (name == "_Color") {
      surface = surface * Color{value.x, value.y, value.z, value.w};
    } else if (name == "_ColorR" || name == "_MainColor") {
      surface = surface * Color{value.x * 2, value.y * 2, value.z * 2, value.w};
    } else if (name == "_Hit") {
      // 1 adds no white, 3.5 adds (3.5 - 1) / 5 = half, 6 makes it wholly white.
      flash = value.x;
    } else if (name == "_Alphabias") {
      gone = value.x;
    }
  }
  // A blow flashes it white.
  surface = Lerp(surface, {1, 1, 1, surface.a}, (flash - 1) / 5);
  surface.a *= 1 - Clamp01(gone);
  return surface;
}
