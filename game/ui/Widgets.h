// Widgets: fills the widgets of a tree by their names. What the tree lacks is left out.
//
//   Widgets::SetText(m_root, "Label_Count", Str(owned, "/", needed));
//   Widgets::Show(m_root, "Con_Gifts", hasGifts);
#pragma once

#include "engine/scene/GameObject.h"

class Atlas;
class TextureWidget;

namespace Widgets {

void SetText(const Ref<GameObject>& root, std::string_view name, const Text& text);
// What somebody else wrote, a name above all, is shown as it was written: whatever it says, it has no colours
// and no links. Within a longer text that is TextLayout::Literal(name).
void SetName(const Ref<GameObject>& root, std::string_view label, const Text& name);
void SetSprite(const Ref<GameObject>& root, std::string_view name, const Text& sprite);
void SetSprite(const Ref<GameObject>& root, std::string_view name, const Text& sprite,
               const Ref<Atlas>& atlas);
void Show(const Ref<GameObject>& root, std::string_view name, bool show);
void SetActive(const Ref<GameObject>& object, bool active);
// Begins an effect anew.
void Replay(const Ref<GameObject>& effect);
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

}  // namespace Widgets
