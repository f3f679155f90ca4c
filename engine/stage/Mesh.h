// Mesh: a body of several solids that hang on bones, which are objects known by name. In content/meshes/:
//
//   <mesh>
//     <Capsule bone="Bip01 Spine1" at="0 0.2 0" size="0.5 0.7 0.35" paint="cloth"/>
//   </mesh>
//
// <mesh over="Figure/Robe"> has all solids of that one, and its own over them.
//
// A paint is a colour (rrggbb) or one of a palette that the name of the model chooses: skin, hair, cloth,
// trim, metal, dark. "boots" are of the trim's colour, unless the model says another: who wears one like his
// skin would look barefoot; a "lining", into which one sees, is of the cloth's in the shade. While the face's
// material shows a clear picture, the "eyes" are closed to a line and the "glints" in them aren't seen.
#pragma once

#include <vector>

#include "engine/draw/Picture.h"
#include "engine/stage/Solid.h"

struct XmlElement;

struct Mesh : Shared {
  struct Part {
    Solid solid;
    int bone;  // of those below
    Vec3 at, size;
    Quat turn;
    Text paint;
    bool isDyed;   // as clothes are, and the hair of a mesh with dyed="true"
    float behind;  // drawn as if it were so much farther away: a thigh doesn't show through a skirt, a belt
                   // does
    float hem;     // how far above the ground it stays when somebody kneels; 0 but for skirts and shoes
    float reach;   // how far from his place it gets; 0 but for shoes that a long skirt covers
    bool isBelowSkirt;  // a thigh
    bool isOnBack;      // a cape, or something on it, or long hair: over all else from behind, below it from
                        // before
    bool isOnHead;
    bool isInlaid;       // in the mesh's first part, at whose edge it ends: a brow in a face
    Ref<Picture> cloth;  // what it is woven or made of, on the paint's own colour
  };
  Text name;
  std::vector<Text> bones;
  std::vector<Part> parts;

  static Ref<Mesh> Parse(const Text& name, const XmlElement& file);
};

// The colour of a paint for a model of that name: always the same one.
Color PaintFor(const Text& model, const Text& paint);
