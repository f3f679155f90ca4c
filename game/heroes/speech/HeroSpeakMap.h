// HeroSpeakMap: what heroes call out in battles, by the name of the occasion.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct HeroSpeakData : Shared {
  Text SpeakId;
  int Seat = 0;  // of who speaks
  Text Contents;
  float Time = 0;  // for so many seconds
};

class HeroSpeakMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<HeroSpeakData>> GetHeroSpeakData(const Text& id) const {
    return m_lines.FindAll([&](const Ref<HeroSpeakData>& line) { return line->SpeakId == id; });
  }

 private:
  List<Ref<HeroSpeakData>> m_lines = List<Ref<HeroSpeakData>>::New();
};
