/*
 * Builds names coloured by quality, with the colour in brackets before the name; the pet's name
 * also ends with [-].
 */
#include "game/pets/PetItemData.h"

#include "engine/base/Format.h"
#include "game/ui/pubmethod/Icons.h"

Text PetItemData::GetNameWithQuality() const {
  return Format("[{0}]{1}[-]", PubMethod::GetQualityStringColor(quality), name);
}

Text PetFragmentData::GetNameWithQuality() const {
  return Format("[{0}]{1}", PubMethod::GetQualityStringColor(quality), name);
}
