/*
 * Picks the resource names and colours of wings and fashion that fit a profession. The getters
 * pass a packed text to PartOf or an array of four colours to ColorOf, and both turn the
 * profession, counted from 1, into an index from 0. A profession out of range gives an empty text
 * or colour 0 rather than an error. The record list appearance.inc is read twice, each time after
 * a different engine header, so the includes must keep their order.
 */
#include "abi/AppearanceRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/appearance.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/appearance.inc"

namespace GameClient {

namespace {

// Some texts hold one part for each profession, which count from 1.
Text PartOf(const Text& text, int profession) {
  // With "a|b|c", profession 2 gives "b", while 0 or 4 gives an empty text. The upper bound is the
  // number of parts found, so a text without a separator serves profession 1 only.
  auto parts = text.Split("|");
  return profession >= 1 && profession <= parts.Count() ? parts[profession - 1] : "";
}

// Profession 4 reads index 3, the last colour; 0 and 5 both give 0. The size is cast to int so
// that the comparison stays signed.
int ColorOf(const std::array<int, 4>& colors, int profession) {
  return profession >= 1 && profession <= static_cast<int>(colors.size()) ? colors[profession - 1] : 0;
}

}  // namespace

Text SWingsData::getWingsRes(int profession) const {
  return PartOf(res_, profession);
}

Text SWingsData::getWingsAtlas(int profession) const {
  return PartOf(atlas_, profession);
}

// The profession is ignored and the icon text is returned whole, without splitting, unlike
// getFashionIcon, which takes one part of it.
Text SWingsData::getWingsIcon(int) const {
  return icon_;
}

Text SFashionData::getFashionHairRes(int profession) const {
  return PartOf(hair_Fashion_res_, profession);
}

Text SFashionData::getFashionBodyRes(int profession) const {
  return PartOf(body_Fashion_res_, profession);
}

Text SFashionData::getFashionIcon(int profession) const {
  return PartOf(icon_, profession);
}

Text SFashionData::getFashionAtlas(int profession) const {
  return PartOf(atlas_, profession);
}

int SFashionData::getDefaultHairColor(int profession) const {
  return ColorOf(hair_default_id_, profession);
}

int SFashionData::getDefaultBodyColor(int profession) const {
  return ColorOf(body_default_id_, profession);
}

int SColorStyleData::getFashionColor(int profession) const {
  return ColorOf(color_, profession);
}

}  // namespace GameClient
