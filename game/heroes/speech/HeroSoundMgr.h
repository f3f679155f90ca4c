// HeroSoundMgr: what heroes say when they join, grow or are touched: of their lines in the table
// "HeroSoundMap" the one that wasn't heard for the longest. One speaks at a time, and nobody all the time.
// Where a hero stands, a <HeroWords> shows what he says; who shows his words in another way reads m_curPlay.
#pragma once

#include <limits>

#include "game/config/LocalDataMapBase.h"

struct HeroSoundData : Shared {
  Text resName, sound, text;
  double saidAt = -std::numeric_limits<double>::infinity();  // in game time
};

class HeroSoundDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<HeroSoundData>> GetHeroSoundListByResName(const Text& resName) const;  // none without any

 private:
  Map<Text, List<Ref<HeroSoundData>>> m_lines = m_lines.New();  // by the hero's look
};

namespace HeroSoundMgr {

inline Ref<HeroSoundData>& m_curPlay = *new Ref<HeroSoundData>();  // the line chosen last; none for the dumb

// Chooses a line and says it. With disableSound it is only chosen, and said by Say() if at all.
void Yo(int cardId, bool disableSound);
void Yo(Text resName, bool disableSound);
void Say();
void SayAtOnce();         // in place of whoever speaks: for who steps before all
void Answer(int cardId);  // to a touch: however soon after he spoke, but not while anybody does
void ShutUp();
void Cry(const Text& look);  // of pain, whoever speaks; nobody makes one up for who has none

// What is being said, and a moment longer; also where nobody can hear it.
Ref<HeroSoundData> GetSaid();

}  // namespace HeroSoundMgr
