#include "engine/stage/SkinnedRenderer.h"

#include "engine/assets/Assets.h"
#include "engine/stage/ScenePicture.h"

COMPONENT(SkinnedRenderer)
    .Base<Renderer>()
    .Field("mesh", &SkinnedRenderer::mesh)
    .Field("bones", &SkinnedRenderer::bones)
    .Field("model", &SkinnedRenderer::model)
    .Field("paints", &SkinnedRenderer::paints)
    .Field("face", &SkinnedRenderer::face);

void SkinnedRenderer::OnCreated() {
  Ref<GameObject> model = Owner()->Parent() ? Owner()->Parent() : Owner();
  if (!face.IsEmpty()) {
    auto load = [this](const char* look) { return Assets::Load<Picture>(Str("Faces/", face, look)); };
    m_face = load(""), m_shutFace = load("_Shut"), m_gladFace = load("_Glad"), m_hurtFace = load("_Hurt");
    m_mood = model->ChildByPath("Mood");
  }
  if (bones || !mesh) return;
  bones = List<Ref<GameObject>>::New();
  for (const Text& bone : mesh->bones) bones.Add(model->Find(bone));
}

Bounds SkinnedRenderer::GetBounds() const {
  Bounds box = Renderer::GetBounds();
  if (!mesh || !bones) return box;
  for (const Mesh::Part& part : mesh->parts) {
    Ref<GameObject> bone = part.bone < bones.Count() ? bones[part.bone] : nullptr;
    if (!bone) continue;
    for (Vec3 side : {Vec3{0.5f, 0, 0}, Vec3{0, 0.5f, 0}, Vec3{0, 0, 0.5f}}) {
      Vec3 reach = part.turn * Scaled(part.size, side);
      box.Include(bone->ToWorld(part.at + reach));
      box.Include(bone->ToWorld(part.at - reach));
    }
  }
  return box;
}

Color SkinnedRenderer::ColorOf(const Text& paint) const {
  for (int i = 0; i < paints.Count(); ++i) {
    std::string_view own = paints[i].View();
    std::size_t blank = own.find(' ');
    if (own.substr(0, blank) == paint.View()) return Color::FromHex(own.substr(blank + 1));
  }
  if (paint == "boots") return ColorOf("trim");
  if (paint == "lining") return ColorOf("cloth") * Color{0.5f, 0.42f, 0.5f, 1};
  return PaintFor(model, paint);
}

const std::vector<Color>& SkinnedRenderer::GetColors() const {
  if (m_colors.mesh == mesh && m_colors.model == model && m_colors.paints == paints) return m_colors.each;
  m_colors = {mesh, model, paints, {}};
  for (const Mesh::Part& part : mesh->parts) m_colors.each.push_back(ColorOf(part.paint));
  return m_colors.each;
}

const Ref<Picture>& SkinnedRenderer::FaceNow(bool areEyesClosed) const {
  constexpr float half = 0.5f;  // of the way: it changes at once
  Ref<GameObject> object = m_mood;
  float mood = object ? object->LocalPosition().x : 0;
  if (mood > half && m_gladFace) return m_gladFace;
  if (mood < -half && m_hurtFace) return m_hurtFace;
  return areEyesClosed && m_shutFace ? m_shutFace : m_face;
}

// A dye, or a kingdom's colour, becomes that of clothes and dyed hair, and of nothing else. The material lays
// it on everything: these are grey below it, and the rest is given without.
static Color BelowDye(Color color, bool isDyed, Color dye) {
  constexpr float grey = 0.5f, same = 0.01f;
  bool hasDye =
      std::abs(dye.r - grey) > same || std::abs(dye.g - grey) > same || std::abs(dye.b - grey) > same;
  if (isDyed) return hasDye ? Color{grey, grey, grey, color.a} : color;
  auto part = [](float own, float dyed) { return own / std::max(dyed * 2, 0.01f); };
  return {part(color.r, dye.r), part(color.g, dye.g), part(color.b, dye.b), color.a};
}

static bool ClosesEyes(const Ref<Material>& material) {
  Ref<Picture> face = material ? material->GetMainTexture() : nullptr;
  return face && !face->GetPixel(0, 0).a;
}

// The ground lifts a shoe. A skirt lies on it, and stays as it is further up; so do a sash and a cape.
static void KeepAbove(float height, Solid solid, Pose& pose) {
  Vec3 half = pose.rotation * Vec3{0, pose.size.y / 2, 0};
  float reach = std::abs(half.y), below = height - (pose.position.y - reach);
  if (below <= 0) return;
  if (solid != Solid::Cone && solid != Solid::Skirt && solid != Solid::Box && solid != Solid::Cape) {
    pose.position.y += below;
  } else if (below < reach) {
    float share = below / (2 * reach);
    pose.position = pose.position + half * share;
    pose.size.y *= 1 - share;
  }
}

static void KeepWithin(float reach, Vec3 place, Pose& pose) {
  Vec3 way = {pose.position.x - place.x, 0, pose.position.z - place.z};
  if (float length = way.Length(); length > reach) pose.position = pose.position - way * (1 - reach / length);
}

// 1 for who is seen from behind, -1 from the front.
static float TurnedAway(const View& view, const GameObject& bone) {
  return Dot(view.Turn(bone.Forward()), view.WayTo(view.ToCamera(bone.Position())));
}

// Folds of silk and scales are seen from far away.
static bool IsFine(const Mesh::Part& part) {
  return part.paint == "hair" ||
         (part.paint == "cloth" && part.solid != Solid::Cone && part.solid != Solid::Skirt);
}

// So that nobody sees its face.
static bool IsSeenFromBehind(const View& view, const GameObject& bone) {
  return TurnedAway(view, bone) > 0.5f;
}

// Who looks down on somebody sees no thigh below his skirt until he lifts the leg.
static bool HidesThigh(const View& view, const GameObject& bone) {
  constexpr float steep = -0.2f, hangs = 0.7f;
  return view.forward.y < steep && bone.Up().y > hangs;
}

void SkinnedRenderer::Draw(ScenePicture& picture) const {
  if (!mesh || !bones) return;
  Ref<Material> material = GetSharedMaterial();
  bool areEyesClosed = ClosesEyes(material);
  Color dye = material ? material->GetColor("_ColorR") : Color{0.5f, 0.5f, 0.5f, 1};
  const View& view = picture.GetView();
  constexpr float widest = 1.4f;   // of all clothes: each has a part of the same cloth
  constexpr float finest = 105;    // so many pixels of it have to be there, or nobody sees its threads
  constexpr float woven = 0.945f;  // how bright they are
  float unit = view.ScaleAt(view.ToCamera(Owner()->Position()).z) * Owner()->WorldScale().x;
  bool isFar = unit * widest < finest;
  constexpr float upright = 0.98f;
  bool stands = Owner()->Up().y > upright;  // who tumbles through the air has no ground below his feet
  const Color* color = GetColors().data();
  for (const Mesh::Part& part : mesh->parts) {
    Color own = *color++;
    if (part.isInlaid && m_face) continue;
    if (areEyesClosed && part.paint == "glints") continue;
    Ref<GameObject> bone = part.bone < bones.Count() ? bones[part.bone] : nullptr;
    if (!bone) continue;
    Vec3 scale = bone->WorldScale();
    if (part.at.z > 0.2f && IsSeenFromBehind(view, *bone)) continue;
    if (part.isBelowSkirt && HidesThigh(view, *bone)) continue;
    bool isLid = areEyesClosed && part.paint == "eyes";
    Vec3 at = isLid ? part.at - Vec3{0, part.size.y / 4, 0} : part.at;
    Vec3 size = isLid ? Vec3{part.size.x * 1.3f, 0.022f, part.size.z} : part.size;
    Pose pose = {bone->ToWorld(at), bone->Rotation() * part.turn, Scaled(size, scale), part.behind * scale.x,
                 part.paint == "metal"  ? 0.7f
                 : part.paint == "hair" ? 0.25f
                                        : 0};
    // At the side of a wide picture a far ear, or what covers the nape, may be nearer to the screen than the
    // face.
    if (!part.isInlaid && part.isOnHead) {
      Vec3 aside = view.Turn(bone->Rotation() * Scaled({part.at.x, 0, part.at.z}, scale));
      pose.behind += Dot(aside, view.WayTo(view.ToCamera(bone->Position()))) - aside.z;
    }
    // From above a cape's middle may be nearer than that of the skirt before it, or further away than a
    // belt's.
    if (part.isOnBack) pose.behind -= TurnedAway(view, *bone) * 0.25f * scale.x;
    pose.isLight = own.a < 1;
    pose.isInlaid = part.isInlaid;
    if (part.hem && stands) KeepAbove(Owner()->Position().y + part.hem * scale.y, part.solid, pose);
    if (part.reach) KeepWithin(part.reach * scale.y, Owner()->Position(), pose);
    Ref<Picture> cloth = part.cloth;
    if (cloth) pose.pattern = widest * scale.x;
    if (cloth && isFar && IsFine(part)) {
      cloth = nullptr;
      own = own * Color{woven, woven, woven, 1};
    }
    picture.Add(part.solid, pose, Paint(BelowDye(own, part.isDyed, dye)), cloth);
    if (&part != &mesh->parts.front() || !m_face || IsSeenFromBehind(view, *bone)) continue;
    pose.size = pose.size * 1.01f;
    pose.behind -= 0.02f * scale.x;  // else a head that hardly moves may come to lie over its own face
    pose.isInlaid = true;
    picture.Add(Solid::Mask, pose, Paint(BelowDye({1, 1, 1, 1}, false, dye)), FaceNow(areEyesClosed));
  }
}
