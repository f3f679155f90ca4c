// What heroes say.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct HeroSoundData : Shared {
  Text resName, sound, text;
};

namespace HeroSoundMgr {

inline Ref<HeroSoundData>& m_curPlay = *new Ref<HeroSoundData>();  // chosen last

inline void Yo(int /*cardId*/, bool /*disableSound*/) {
  NotBuilt("HeroSoundMgr::Yo");
}
inline void Yo(Text /*resName*/, bool /*disableSound*/) {
  NotBuilt("HeroSoundMgr::Yo");
}
inline void ShutUp() {
  NotBuilt("HeroSoundMgr::ShutUp");
}

}  // namespace HeroSoundMgr
