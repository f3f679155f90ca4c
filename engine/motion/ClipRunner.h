// ClipRunner: plays the default clip of a player forward or backwards, and tells when it has ended.
#pragma once

#include "engine/motion/ClipPlayer.h"

class ClipRunner : public Component {
 public:
  Ref<ClipPlayer> target;  // none: the one on its own object
  Listeners<> finished;

  void Play(bool forward);

  void OnFrame() override;

 protected:
  void DropReferences() override;

 private:
  Ref<ClipPlayer> m_running;
};
