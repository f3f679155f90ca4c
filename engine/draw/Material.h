// Material: what a surface is painted with.
#pragma once

#include "engine/draw/Picture.h"

class Material : public Shared {
 public:
  explicit Material(const Text& name) : m_name(name) {}

  const Text& GetName() const { return m_name; }
  Ref<Picture> GetMainTexture() const { return m_mainTexture; }
  void SetMainTexture(Ref<Picture> texture) { m_mainTexture = texture; }

 private:
  Text m_name;
  Ref<Picture> m_mainTexture;
};
