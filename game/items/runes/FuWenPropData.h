// What a line of a rune's properties says: a property with its value, with a bar towards the highest value,
// or compared with another rune's; or what a suit gives.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct RuneProp;

struct FuWenPropData : Shared {
  // The value, or with normalMode false a bar within what a rune of that quality and level can have.
  FuWenPropData(const Ref<RuneProp>& prop, bool normalMode, int color, int level);
  // The difference of two runes; either may lack the property.
  FuWenPropData(const Ref<RuneProp>& prop, const Ref<RuneProp>& compareProp);
  // With so many runes of the suit worn.
  FuWenPropData(const Ref<GameClient::SFuwenSuitData>& suitData, int count, bool showUpDown);

  Text m_propIcon = "", m_propName = "", m_propValue = "";
  Text m_upDownValue = "", m_upDown = "";  // the difference and its arrow
  bool m_showPropValue = false, m_showUpDown = false;
  Ref<RuneProp> m_propData;
  bool m_normalMode = false;
  float m_value = 0;
  Text m_progressValue = "";

 private:
  void SetNames(const RuneProp& prop);
  void SetProgress(const RuneProp& prop, int color, int level);
  void SetDifference(float difference, bool isBetter);
};
