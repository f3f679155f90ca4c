/*
 * Turns rune properties and suit bonuses into the texts, sprite names and bar value that a line
 * shows. Each constructor serves one kind of line and sets only the fields for it; the rest keep
 * their empty defaults. All the work is done on construction, so a changed rune needs new data.
 */
#include "game/items/runes/FuWenPropData.h"

#include "abi/GrowthRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Theme.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/items/runes/FuWenSysConfigDataMap.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/model/RuneBag.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace GameClient;

namespace {

const Theme::Names propertyLooks{
    {"rising icon", "Arrow_Up_g"}, {"Drop the icon", "Arrow_Down_r"}, {"compare the icon", "Arrow_Right"}};

constexpr int percent = 1;
constexpr const char *plain = "[85d8ff]", *complete = "[5aff7d]", *gain = "[2dff46]", *loss = "[ff0000]";
constexpr const char *up = "rising icon", *down = "Drop the icon", *compared = "compare the icon";

// Nothing for 0. Shares come in hundredths of a percent.
Text Amount(float value, int type = 0) {
  // A share of 250 becomes 2.5 before it is formatted, then gets its sign. The test is on the
  // formatted text, so whatever is written as "0" counts as nothing.
  Text text = PubMethod::Amount(type == percent ? value / 100 : value);
  return text == "0" ? Text("") : Str(text, type == percent ? "%" : "");
}

Text ValueText(const RuneProp& prop) {
  return Str(plain, "+", Amount(prop.value_, prop.op_type_));
}

}  // namespace

FuWenPropData::FuWenPropData(const Ref<RuneProp>& prop, bool normalMode, int color, int level)
    : m_propData(prop), m_normalMode(normalMode) {
  if (!prop) return;
  SetNames(*prop);
  if (normalMode) {
    m_propValue = ValueText(*prop);
    m_showPropValue = true;
  } else {
    SetProgress(*prop, color, level);
  }
}

void FuWenPropData::SetNames(const RuneProp& prop) {
  Text key = getPropName(prop.prop_index_);
  auto icons = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  auto icon = icons ? icons->GetPropIconData(key) : nullptr;
  // Without the map or an entry for the key the icon stays empty, while the name is set all the
  // same.
  if (icon) m_propIcon = icon->m_icon;
  m_propName = Str(plain, LanguageMap::Named(key), "：");
}

// Each level raises what a property can be.
void FuWenPropData::SetProgress(const RuneProp& prop, int color, int level) {
  float least = 0, most = 0;
  // Without a range the bar stays at 0 and its text empty.
  if (!getRunePropRange(color, prop.prop_index_, least, most)) return;
  // Level 0 counts too, and a level without a row changes nothing. With factors 1, 1.1 and 1.2 a
  // range of 10 to 20 becomes 13.2 to 26.4 at level 2.
  for (int step = 0; step <= level; ++step) {
    auto row = getRuneStrengthenData(step);
    if (!row) continue;
    least *= row->improve_factor_;
    most *= row->improve_factor_;
  }
  // A range without width has a full bar. Otherwise both sides are rounded first: 12.4 of 19.6 is
  // taken as 12 of 20.
  bool isFixed = most <= least;
  m_value = 1;
  if (!isFixed && most != 0) m_value = static_cast<float>(RoundHalfEven(prop.value_) / RoundHalfEven(most));
  m_progressValue = Str(Amount(prop.value_), "/", Amount(isFixed ? least : most));
}

FuWenPropData::FuWenPropData(const Ref<RuneProp>& prop, const Ref<RuneProp>& compareProp)
    : m_propData(prop ? prop : compareProp), m_normalMode(true) {
  if (!m_propData) return;
  SetNames(*m_propData);
  m_propValue = compareProp ? ValueText(*compareProp) : Str(plain, 0);  // below its name
  m_showUpDown = true;
  // A missing property counts as 0. With 30 against 50 the difference is -20: the text says 20,
  // and colour and arrow tell that it is a loss.
  float difference = (prop ? prop->value_ : 0) - (compareProp ? compareProp->value_ : 0);
  SetDifference(std::abs(difference), difference > 0);
}

void FuWenPropData::SetDifference(float difference, bool isBetter) {
  Text text = Amount(difference, m_propData->op_type_);
  m_upDownValue = Str(isBetter ? gain : loss, text);
  // Goes by the text, so equal values, or a difference too small to be written, get no arrow.
  m_upDown = text.IsEmpty() ? "" : isBetter ? up : down;
}

FuWenPropData::FuWenPropData(const Ref<SFuwenSuitData>& suitData, int count, bool showUpDown)
    : m_normalMode(true) {
  if (!suitData) return;
  // The colour changes once enough are worn: 2 of 4 is plain, 4 of 4 is complete.
  const char* color = count < suitData->need_num_ ? plain : complete;
  if (auto row = FuWenSysConfigDataMap::Find(FuWenPropType::Suit, suitData->suit_id_)) {
    m_propIcon = row->m_icon;
    m_propName = Str(color, row->m_name, "・", LanguageMap::Named(getPropName(suitData->prop_index_)), "：");
  }
  Text worn = Str("(", count, "/", suitData->need_num_, ")");
  m_propValue =
      Str(color, "+", Amount(static_cast<float>(suitData->prop_value_), suitData->prop_op_type_), " ", worn);
  m_showPropValue = true;
  m_showUpDown = showUpDown;
  if (showUpDown) m_upDown = compared;
}
