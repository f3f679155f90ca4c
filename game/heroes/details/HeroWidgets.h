// HeroWidgets: short forms with which the panels of the hero information fill their trees. What a tree lacks
// is left out.
#pragma once

#include "engine/scene/GameObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"

namespace HeroWidgets {

inline void SetText(const Ref<GameObject>& root, std::string_view name, const Text& text) {
  if (auto label = root->FindComponent<Label>(name)) label->SetText(text);
}
inline void SetSprite(const Ref<GameObject>& root, std::string_view name, const Text& sprite) {
  if (auto widget = root->FindComponent<Sprite>(name)) widget->SetSpriteName(sprite);
}
inline void SetSprite(const Ref<GameObject>& root, std::string_view name, const Text& sprite,
                      const Ref<Atlas>& atlas) {
  if (auto widget = root->FindComponent<Sprite>(name)) {
    widget->SetAtlas(atlas);
    widget->SetSpriteName(sprite);
  }
}
inline void Show(const Ref<GameObject>& root, std::string_view name, bool show) {
  if (auto object = root->Find(name)) object->SetActive(show);
}
inline void SetActive(const Ref<GameObject>& object, bool active) {
  if (object) object->SetActive(active);
}
// Begins an effect anew.
inline void Replay(const Ref<GameObject>& effect) {
  if (!effect) return;
  effect->SetActive(false);
  effect->SetActive(true);
}
// As many copies of a tree below the parent as are needed; others are hidden.
void Provide(const Ref<GameObject>& parent, const char* tree, int count);

// Keeps the picture of a skill on a widget; the same one isn't fetched twice.
class SkillIcon {
 public:
  void Show(const Ref<TextureWidget>& widget, const Text& icon, bool isGray);

 private:
  Text m_icon;
  bool m_isGray = false;
};

}  // namespace HeroWidgets
