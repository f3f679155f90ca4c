/*
 * Paints each portrait of a prepared scene larger than needed and scales it down. The constructor
 * loads the scene and turns all portraits off; Take turns one on, lets the world run, paints it
 * through the camera and turns it off again, so that no two show at once. Sheet::sharpness is
 * shared by the whole program and has to match m_finer while pictures are taken.
 */
#include "portraits/Studio.h"

#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Sheet.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UIRoot.h"

namespace {

// The way in which a hero stands.
void Settle() {
  for (int i = 0; i < 3; ++i) World::Frame();
}

}  // namespace

void RoundCorners(Picture& picture) {
  float size = static_cast<float>(picture.GetWidth());
  if (size > 200) return;
  Shape inside = Shapes::Box({0, 0, size, size}, size * 0.11f);
  for (int y = 0; y < size; ++y) {
    for (int x = 0; x < size; ++x) {
      Pixel pixel = picture.GetPixel(x, y);
      // The shape gives the distance to its edge, negative inside: -0.5 keeps the alpha whole, 0
      // halves it and 0.5 clears it, which makes a soft edge one pixel wide.
      pixel.a = static_cast<std::uint8_t>(pixel.a * Clamp01(0.5f - inside({x + 0.5f, y + 0.5f})));
      picture.SetPixel(x, y, pixel);
    }
  }
}

Studio::Studio(int finer) : m_finer(finer) {
  Sheet::sharpness = static_cast<float>(finer);
  Device::SetScreenSize(Vec2{UIRoot::Width, UIRoot::Height} * Sheet::sharpness);
  m_root = Instantiate(Assets::Load<GameObject>("Portraits/Studio"));
  for (const Text& name : Names()) m_root->ChildByPath(Str("Camera/Pictures/", name))->SetActive(false);
}

Studio::~Studio() {
  if (m_root) m_root->Destroy();
}

static void AddNames(const Ref<GameObject>& folder, const Text& path, std::vector<Text>& names) {
  for (int i = 0; i < folder->ChildCount(); ++i) {
    Ref<GameObject> child = folder->Child(i);
    Text name = Str(path, child->Name());
    // A Panel marks a picture; a child without one is a folder and is searched in turn.
    child->Get<Panel>() ? names.push_back(name) : AddNames(child, Str(name, "/"), names);
  }
}

std::vector<Text> Studio::Names() const {
  std::vector<Text> names;
  AddNames(m_root->ChildByPath("Camera/Pictures"), "", names);
  return names;
}

Ref<Picture> Studio::Take(const Text& name) {
  Ref<GameObject> portrait = m_root->ChildByPath(Str("Camera/Pictures/", name));
  portrait->SetActive(true);
  Settle();
  Vec2 size = portrait->Get<Panel>()->GetClipRegion().Size();
  int width = static_cast<int>(size.x), height = static_cast<int>(size.y);
  auto list = New<DrawList>();
  list->SetPlacement({{}, {Sheet::sharpness, 0}, {0, Sheet::sharpness}});
  list->Add(m_root->FindComponent<Camera>("Camera")->Draw());
  auto large = New<Picture>(width * m_finer, height * m_finer);
  Painter::Paint(*list, *large);
  portrait->SetActive(false);
  Ref<Picture> picture = large->Scaled(width, height);
  RoundCorners(*picture);
  return picture;
}
