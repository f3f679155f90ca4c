// Material: what a surface is painted with: a shader's name, a picture, and values for the shader's
// properties by name. A loaded one is shared by all that use it; who changes it for itself takes a copy.
//
//   material->SetColor("_ColorR", red);        tints it; grey leaves it as it is
//   material->SetFloat("_Alphabias", 0.5f);    dissolves it by half
//
// Its main texture, "_Color", "_ColorR", "_MainColor", "_Alphabias" and "_Hit" are drawn. All else is only kept,
// its place in the render queue and the offset of its texture as well.
#pragma once

#include <map>

#include "engine/draw/Picture.h"

class Material : public Shared {
 public:
  explicit Material(const Text& name) : m_name(name) {}
  Ref<Material> Copy() const;

  const Text& GetName() const { return m_name; }
  void SetName(const Text& name) { m_name = name; }
  const Text& GetShader() const { return m_shader; }
  void SetShader(const Text& name) { m_shader = name; }
  int GetRenderQueue() const { return m_renderQueue; }
  void SetRenderQueue(int queue) { m_renderQueue = queue; }
  Ref<Picture> GetMainTexture() const { return GetTexture("_MainTex"); }
  void SetMainTexture(const Ref<Picture>& texture) { SetTexture("_MainTex", texture); }

  // Every model's shader knows the properties that effects change, with their usual values. Others exist once
  // they are set.
  bool Has(const Text& property) const;
  float GetFloat(const Text& property) const { return GetVector(property).x; }
  void SetFloat(const Text& property, float value) { m_values[property] = {value, 0, 0, 0}; }
  Color GetColor(const Text& property) const;
  void SetColor(const Text& property, Color color) {
    m_values[property] = {color.r, color.g, color.b, color.a};
  }
  Vec4 GetVector(const Text& property) const;
  void SetVector(const Text& property, Vec4 value) { m_values[property] = value; }
  Ref<Picture> GetTexture(const Text& property) const;
  void SetTexture(const Text& property, const Ref<Picture>& texture) { m_textures[property] = texture; }
  void SetTextureOffset(Vec2 offset) { m_textureOffset = offset; }

  // Switches that all shaders know, by name.
  static void SetSwitch(const Text& name, bool on);
  static bool IsSwitchedOn(const Text& name);

  // A surface of some colour as the material shows it.
  Color Paint(Color surface) const;

 private:
  Text m_name, m_shader;
  int m_renderQueue = 2000;
  Vec2 m_textureOffset;
  std::map<Text, Vec4> m_values;
  std::map<Text, Ref<Picture>> m_textures;
};
