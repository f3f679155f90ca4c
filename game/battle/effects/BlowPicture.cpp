/*
 * Draws the meshes of a blow flat into a widget. Load makes the blow hidden, with its renderers
 * off; Show picks this widget's share of the shapes and finds their shift once; Draw then reads
 * their corners anew each frame, as the blow's own clip moves them. Load and SoundsOf both go by
 * DrawnOf, so that picture and sounds belong to the same effect.
 */
#include "game/battle/effects/BlowPicture.h"

#include <algorithm>

#include "engine/base/SortBy.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Reader.h"
#include "engine/stage/MeshRenderer.h"
#include "game/battle/effects/DrawnBlow.h"
#include "game/battle/effects/VNSkillInfoContainer.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/config/VNLocalDataManager.h"
#include "game/ui/pubmethod/Templates.h"

FIELDS_OF(BlowPicture).Base<Widget>().Field("shows", &BlowPicture::m_part);

// See the clip BattleParticle/Drawn.
static const Text& MotionOf(const MeshRenderer& shape) {
  return shape.Owner()->Parent()->Name();
}

static bool Moves(const MeshRenderer& shape, std::initializer_list<const char*> ways) {
  return std::any_of(ways.begin(), ways.end(),
                     [&](const char* way) { return MotionOf(shape).StartsWith(way); });
}

// Who gallops on or howls after his blow isn't shown: he is there already.
static bool Belongs(const MeshRenderer& shape, BlowPart part) {
  if (Moves(shape, {"Onwards", "Howl"})) return false;
  bool runsPast = Moves(
      shape, {"Rush", "Ride", "Gathered", "Stretched", "Snake", "Wing", "March", "Storm", "Gale", "Charge"});
  // Each remaining shape goes to one widget only: "Ride" makes runsPast true and belongs to Past,
  // a name that isn't in the list belongs to Round.
  return runsPast == (part == BlowPart::Past);
}

static List<Ref<EffectInfoBase>> EffectsOf(const Text& look) {
  auto table = VNLocalDataManager::GetLocalDataMap<VNSkillInfoContainer>();
  // "Simayi" is looked up as "Simayi_4". Without a table or an entry the list is empty, so callers
  // can loop over it unchecked.
  auto skill = table ? table->m_skillInfoMap.Find(Str(look, "_4")) : nullptr;
  return skill ? skill->m_effectList : List<Ref<EffectInfoBase>>::New();
}

// What is drawn over the whole blow.
static Ref<PositionEffectInfo> DrawnOf(const Text& look) {
  for (const auto& effect : EffectsOf(look))
    if (auto drawn = Cast<PositionEffectInfo>(effect)) return drawn;
  return nullptr;
}

// It moves by itself, but no camera sees it.
Ref<GameObject> BlowPicture::Load(const Text& look, const Ref<GameObject>& parent) {
  auto drawn = DrawnOf(look);
  auto blow =
      drawn ? PubMethod::GetInstanceGObyPath(Str("BattleParticle/", drawn->m_prefabName), parent) : nullptr;
  if (!blow) return nullptr;
  blow->SetActive(false);
  // It would turn and scale the blow towards the main camera and set its clip's speed in each late
  // frame.
  blow->Get<DrawnBlow>()->SetEnabled(false);
  if (auto lines = blow->Find("Lines")) lines->SetActive(false);  // they lead all eyes to who is struck
  for (const auto& part : blow->All<MeshRenderer>()) {
    part->SetEnabled(false);
    if (auto material = part->GetSharedMaterial()) Reader::ReadAhead(*material->GetMainTexture());
  }
  return blow;
}

std::vector<BlowPicture::Sound> BlowPicture::SoundsOf(const Text& look) {
  // On the field DrawnBlow::Pace holds the clip still for this long. Here it is switched off and
  // the clip starts at once, so the sounds have to move up by as much.
  constexpr float sooner = HeroTables::DrawnLandsAfter - HeroTables::DrawnLandsAt;  // than in its scene
  std::vector<Sound> sounds;
  auto drawn = DrawnOf(look);
  for (const auto& effect : EffectsOf(look)) {
    auto heard = Cast<AudioEffectInfo>(effect);
    if (!heard || !drawn) continue;
    // Were sooner 0.5, a sound at 2 with its picture at 1 would come after 0.5 seconds; one that
    // would fall before the start comes at 0.
    sounds.push_back({std::max(0.f, static_cast<float>(heard->m_startTime - drawn->m_startTime) - sooner),
                      heard->PickName()});
  }
  return sounds;
}

bool BlowPicture::HasWriting(const Ref<GameObject>& blow) {
  auto word = blow->All<MeshRenderer>().Find([](auto& part) { return DrawnBlow::IsWord(*part); });
  return word || blow->Get<DrawnBlow>()->hasWriting;
}

// What runs beside him doesn't look like him, nor do his riders.
bool BlowPicture::ShowsHimself(const Ref<GameObject>& blow) {
  for (const auto& part : blow->All<MeshRenderer>()) {
    Text picture = part->GetSharedMaterial()->GetName();
    if (Moves(*part, {"Ride", "Charge"}) && !picture.Contains("Running")) return true;
  }
  return false;
}

void BlowPicture::Show(const Ref<GameObject>& blow) {
  m_blow = blow;
  m_parts = blow->All<MeshRenderer>().FindAll([this](auto& part) { return Belongs(*part, m_part); });
  // Draw adds them in this order, so the nearer shapes cover the farther ones.
  SortBy(m_parts, [](auto& part) { return -part->behind; });
  m_shift = FindShift();
}

// What runs past does so over one ground, wherever its battle has it, and flies if it is low.
Vec2 BlowPicture::FindShift() const {
  constexpr float lowest = 3.1f;
  if (m_part != BlowPart::Past || !m_parts.Count()) return {};
  auto middleOf = [](const Ref<MeshRenderer>& part) {
    return (part->Owner()->LocalPosition() + part->Owner()->Parent()->Parent()->LocalPosition()).XY();
  };
  auto topOf = [&](const Ref<MeshRenderer>& part) { return middleOf(part).y + part->size.y / 2; };
  auto riders = m_parts.FindAll([](auto& part) { return Moves(*part, {"Ride"}); });
  // Riders set the shift if there are some, and what runs with them is moved along by the same
  // amount.
  auto runners = riders.Count() ? riders : m_parts;
  auto highest = runners.First();
  for (const auto& part : runners)
    if (topOf(part) > topOf(highest)) highest = part;
  Vec2 middle = middleOf(highest);
  // A rider 4 high with his middle at (3, 2) gets {-3, 3.1 - 2}: he flies with his middle at 3.1.
  // One 8 high gets {-3, 4 - 2} and stands with his lower edge at 0.
  return {-middle.x, std::max(highest->size.y / 2, lowest) - middle.y};
}

void BlowPicture::Draw(DrawList& list, Color color) const {
  // A drawn picture is 16 by 9, which makes 1280 by 720.
  constexpr float step = 80;  // units of the screen
  for (const auto& part : m_parts) {
    auto picture = part->GetSharedMaterial() ? part->GetSharedMaterial()->GetMainTexture() : nullptr;
    // This also keeps the widget empty until the blow is set active.
    if (!picture || !part->Owner()->IsActiveInHierarchy()) continue;
    auto corners = part->GetCorners();
    Vec2 pixels = {static_cast<float>(picture->GetWidth()), static_cast<float>(picture->GetHeight())};
    auto corner = [&](int index) {
      // Bit 0 of the index picks the column and bit 1 the row, turned round: corner 2 reads the
      // picture at (0, 0), corner 1 at (width, height).
      Vec2 from = {index & 1 ? pixels.x : 0, index & 2 ? 0 : pixels.y};
      return Vertex{(m_blow->ToLocal(corners[index]).XY() + m_shift) * step, from, part->color * color};
    };
    Body body;
    // 3 comes before 2 so that the outline runs round the shape and doesn't cross itself.
    body.Add(corner(0), corner(1), corner(3), corner(2));
    list.Add(body, picture);
  }
}
