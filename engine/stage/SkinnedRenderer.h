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
  // The pictures Faces/FACE and, for closed eyes, Faces/FACE_Shut: they lie on the front of the first solid,
  // in place of what is inlaid in it. Gestures move the object "Mood" beside the renderer's own to x = 1 for
  // who is glad, and to -1 for who is hurt: then it is FACE_Glad or FACE_Hurt.
  Text face;

  void OnCreated() override;
  Bounds GetBounds() const override;
  void Draw(ScenePicture& picture) const override;
  Color ColorOf(const Text& paint) const;

 private:
  const std::vector<Color>& GetColors() const;
  const Ref<Picture>& FaceNow(bool areEyesClosed) const;

  // Those of the mesh's parts, and what chose them.
  struct Colors {
    Ref<Mesh> mesh;
    Text model;
    List<Text> paints;
    std::vector<Color> each;
  };
  mutable Colors m_colors;
  Ref<Picture> m_face, m_shutFace, m_gladFace, m_hurtFace;
  Back<GameObject> m_mood;
};
