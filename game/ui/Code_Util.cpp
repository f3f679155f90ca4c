/*
 * Changes effect objects in place, finds and places nodes, rounds positions and writes bytes to a
 * file. The changes of looks and running mostly go through Each, which applies one function to all
 * components of a type that the object yields. Pausing and playing scale the same trail times up
 * and down, so the two calls belong together in pairs.
 */
#include "game/ui/Code_Util.h"

#include "engine/device/Files.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Particles.h"
#include "engine/stage/Trail.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TweenPosition.h"
#include "game/ui/pubmethod/Templates.h"

namespace Code_Util {

namespace {

constexpr float pausedTrail = 1000;  // times longer

template <class T, class Change>
void Each(const Ref<GameObject>& object, const Change& change) {
  for (auto component : object->All<T>()) change(*component);
}

Vec3 Flipped(Vec3 scale, Vec3 by) {
  return {scale.x * by.x, scale.y * by.y, scale.z * by.z};
}

}  // namespace

void CopyFileFromBytes(std::string_view bytes, Text file, int eachBuff) {
  FileWriter writer(file.View());
  // The last piece is cut to what is left: 10 bytes in pieces of 4 go out as 4, 4 and 2. eachBuff
  // must not be 0, or the bytes would never get fewer.
  for (; !bytes.empty(); bytes.remove_prefix(std::min<std::size_t>(eachBuff, bytes.size()))) {
    writer.Write(bytes.substr(0, eachBuff));
  }
}

// --- Turning round.

void FlipFX(Ref<GameObject> obj) {
  for (auto child : obj->Children()) {
    // The search ends at a child with a sprite or animator, since mirroring it carries along
    // everything below it. Particles are turned half round instead, and only children with none of
    // these are searched further.
    if (child->Get<Sprite>() || child->Get<Animator>()) {
      FlipX(child);
    } else if (child->Get<Particles>()) {
      child->SetLocalEuler(child->LocalEuler() + Vec3{0, 180, 0});
    } else {
      FlipFX(child);
    }
  }
}

void FlipX(Ref<GameObject> obj) {
  // Negates the present scale instead of setting one, so a second call undoes the first.
  obj->SetLocalScale(Flipped(obj->LocalScale(), {-1, 1, 1}));
}
void FlipY(Ref<GameObject> obj) {
  obj->SetLocalScale(Flipped(obj->LocalScale(), {1, -1, 1}));
}

void Rotate(Ref<GameObject> obj) {
  obj->SetLocalEuler({0, 180, 0});
  // Half a turn about y would also swap front and back. Negating z of the direct children keeps
  // their depth: one at (2, 0, 5) comes to lie at (-2, 0, 5) as seen from outside, not at (-2, 0,
  // -5).
  for (auto child : obj->Children()) child->SetLocalPosition(Flipped(child->LocalPosition(), {1, 1, -1}));
}

// --- Looks.

void SetParticleShader(Ref<GameObject> obj, Text shader) {
  Each<Particles>(obj, [&](Particles& particles) {
    if (auto material = particles.GetMaterial()) material->SetShader(shader);
  });
}
void SetSpriteColor(Ref<GameObject> obj, Color color) {
  Each<Sprite>(obj, [&](Sprite& sprite) { sprite.SetColor(color); });
}
void SetSpriteAlpha(Ref<GameObject> obj, float fAlpha) {
  Each<Sprite>(obj, [&](Sprite& sprite) { sprite.SetAlpha(fAlpha); });
}
void SetLayer(Ref<GameObject> go, int layer) {
  // A null object or a negative layer changes nothing.
  if (go && layer >= 0) go->SetLayerTree(layer);
}

// --- Running.

void ParticleSystemPause(Ref<GameObject> fxObj) {
  Each<Particles>(fxObj, [](Particles& particles) { particles.Pause(); });
  // A trail is held by making it last longer: 0.5 seconds become 500. Each further pause
  // multiplies again.
  Each<Trail>(fxObj, [](Trail& trail) { trail.time *= pausedTrail; });
  Each<Animator>(fxObj, [](Animator& animator) { animator.SetEnabled(false); });
}

void ParticleSystemPlay(Ref<GameObject> fxObj) {
  Each<Particles>(fxObj, [](Particles& particles) { particles.Play(); });
  // Takes back exactly one pause. Without a pause before it, 0.5 seconds would shrink to 0.0005.
  Each<Trail>(fxObj, [](Trail& trail) { trail.time /= pausedTrail; });
  Each<Animator>(fxObj, [](Animator& animator) { animator.SetEnabled(true); });
}

// Destroys nothing itself. Sprites whose object isn't named in the list stay visible.
void DelayDestoryFX(Ref<GameObject> obj, const List<Text>& strNameList) {
  Each<Particles>(obj, [](Particles& particles) { particles.Stop(); });
  Each<Sprite>(obj, [&](Sprite& sprite) {
    if (strNameList.Contains(sprite.Owner()->Name())) sprite.SetEnabled(false);
  });
}

// --- Placing.

Ref<GameObject> GetAttachNode(Ref<GameObject> obj, Text name) {
  if (obj->Name() == name) return obj;
  for (int i = obj->ChildCount() - 1; i >= 0; --i) {  // the last child wins
    auto found = GetAttachNode(obj->Child(i), name);
    // A search without success returns the child it began at, so the name has to be compared again
    // to tell a find from a miss.
    if (found->Name() == name) return found;
  }
  return obj;
}

Ref<GameObject> AddChild(Ref<GameObject> parent, Ref<GameObject> go) {
  PubMethod::DefineChildPosition(go, parent);
  return go;
}

Ref<TweenPosition> TweenPos(Ref<GameObject> tweenObj, Vec3 worldPosition) {
  auto parent = tweenObj->Parent();
  Vec3 place = parent ? parent->ToLocal(worldPosition) : worldPosition;
  // z is set to 0 after the conversion, so the object ends in its parent's plane whatever the
  // depth of the target.
  return TweenPosition::Begin(tweenObj, 0.5f, {place.x, place.y, 0});
}

float FormateFloat(float original) {
  constexpr float near = 0.1f;
  float whole = std::round(original);
  // 2.95 becomes 3, while 2.8 stays as it is.
  return std::abs(original - whole) <= near ? whole : original;
}
Vec3 FormateVec3(Vec3 original) {
  return {FormateFloat(original.x), FormateFloat(original.y), FormateFloat(original.z)};
}

}  // namespace Code_Util
