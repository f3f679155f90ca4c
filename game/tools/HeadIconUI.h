// What a player chooses the own head from: pictures, frames that come with VIP levels, and limited frames
// that are won. Each entry is a template below a grid; the dialog binds its click.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/tools/HeadIconDataMap.h"

class TextureWidget;
class Toggle;

// Loads a picture onto the widget.
void ShowPortrait(const Ref<TextureWidget>& texture, Text path);
// The frame with its badges, and the VIP level in them, on the head that stands below the root.
void ShowHeadBox(const Ref<GameObject>& root, int headId);
void ShowVipLevel(const Ref<GameObject>& root, int level);

struct PlayerHeadBoxData : Shared {
  int id = 0;
  Text headBoxName, desc;
  int needVipLv = 0;
  Text levBoxName, vipBoxName;
  int groupType = 0;  // 0 a normal frame, 1 a limited one
  Text frameName, frameDes;
};

struct HeadIconUI : Shared {
  HeadIconUI(Ref<GameObject> parent, const Ref<HeadIconData>& row);

  Ref<GameObject> root;
  Ref<TextureWidget> Texture_Icon;
};

struct HeadBoxUI : Shared {
  HeadBoxUI(Ref<GameObject> parent, const Ref<PlayerHeadBoxData>& frame);

  int id;
  Ref<GameObject> root;
  Ref<Toggle> toggle;
  Ref<GameObject> selectedBox;
  Text desc = "";  // why it can't be chosen; "" when it can

 protected:
  HeadBoxUI(const char* tree, Ref<GameObject> parent, const Ref<PlayerHeadBoxData>& frame);
};

struct LimitHeadBoxUI : HeadBoxUI {
  LimitHeadBoxUI(Ref<GameObject> parent, const Ref<PlayerHeadBoxData>& frame, bool owned);
};
