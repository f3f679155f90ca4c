// HeroSoundMgr: what heroes say when they grow or are presented: one line at a time, chosen by chance from
// the table "HeroSoundMap".
#pragma once

#include "game/config/LocalDataMapBase.h"

struct HeroSoundData : Shared {
  Text resName, sound, text;
};

class HeroSoundDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<HeroSoundData>> GetHeroSoundListByResName(const Text& resName) const;  // none without any

 private:
  Map<Text, List<Ref<HeroSoundData>>> m_lines = m_lines.New();  // by the hero's look
};

namespace HeroSoundMgr {

inline Ref<HeroSoundData>& m_curPlay = *new Ref<HeroSoundData>();  // none for the dumb

// Chooses a line and says it, unless disableSound is set or somebody speaks already.
void Yo(int cardId, bool disableSound);
void Yo(Text resName, bool disableSound);
void ShutUp();

}  // namespace HeroSoundMgr
