// A cover that is scratched off with a finger. Each erases a copy of its own, and tells when a finger left
// the screen.
#pragma once

#include "engine/base/Callback.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

class ChangeTexturePixel : public Component {
 public:
  int Radius = 10;
  Listeners<> OnTouchEnd;

  double GetCovered() const;  // the part that still is, 0 to 1

  void OnCreated() override;
  void OnFrame() override;

 protected:
  void DropReferences() override { OnTouchEnd.Clear(); }

 private:
  void Erase(Vec3 worldPoint);

  Ref<Picture> m_cover;
  int m_left = 0;  // pixels
};
