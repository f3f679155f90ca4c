// SkinnedRenderer: shows a mesh on the bones of a model, so that what moves the bones moves the figure.
#pragma once

#include "engine/stage/Mesh.h"
#include "engine/stage/Renderer.h"

class SkinnedRenderer : public Renderer {
 public:
  Ref<Mesh> mesh;
  // One for each bone of the mesh. None: the objects of those names beside the renderer's own.
  List<Ref<GameObject>> bones;
  Text model;                             // chooses the colours
  List<Text> paints = List<Text>::New();  // except these: "cloth 2e8c5a"

  void OnCreated() override;
  Bounds GetBounds() const override;
  void Draw(ScenePicture& picture) const override;
  Color ColorOf(const Text& paint) const;

 private:
  const std::vector<Color>& GetColors() const;

  // Those of the mesh's parts, and what chose them.
  struct Colors {
    Ref<Mesh> mesh;
    Text model;
    List<Text> paints;
    std::vector<Color> each;
  };
  mutable Colors m_colors;
};
