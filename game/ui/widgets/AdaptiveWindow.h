// Frames that follow what they hold. AdaptiveWindow makes a window as high as its texts, when it is told that
// they have changed; ResizeUIWidget keeps a bubble round one label or picture.
#pragma once

#include "engine/ui/Sprite.h"

class AdaptiveWindow : public Component {
 public:
  Vec3 BorderSize;  // what the window is larger than its content
  Vec3 Offset;      // of the close button from the upper right corner
  Ref<Sprite> BgSprite;
  Ref<GameObject> ContenTransform, CloseBtn;

  void ReSize();
  void RePositonCloseBtn();
  void ReSizeHeight(int height) { BgSprite->SetHeight(height); }
  void ReSizeWidth(int width) { BgSprite->SetWidth(width); }

  void OnCreated() override;

 private:
  Vec2 m_startSize;
  Vec3 m_startPosition;
};

class ResizeUIWidget : public Component {
 public:
  Ref<Widget> _content;
  int _borderLeft = 0, _borderRight = 0, _borderTop = 0, _borderBottom = 0;
  int _minWidth = 0;

  void Fit();  // at once: it does so by itself before it is drawn
  void OnLateFrame() override { Fit(); }
};
