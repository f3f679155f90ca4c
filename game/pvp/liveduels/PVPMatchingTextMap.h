// PVPMatchingTextMap: the table "PVPMatchingText": short lines for several features, of which one is shown by
// chance: what is said while an opponent is looked for, in the tournament's log, and by heroes who are asked
// about rebirth.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct PVPMatchingTextData : Shared {
  int type = 0;
  int index = 0;  // from 1; below, it comes last
  Text content;
};

class PVPMatchingTextMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  int GetMatchingTextCount(int type) const;
  Text GetMatchingText(int type, int index) const;  // "" for one that isn't there

 private:
  Map<int, List<Text>> m_matchingTextDict = m_matchingTextDict.New();
};
