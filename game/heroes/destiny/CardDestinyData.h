// CardDestinyData: a level of one of a hero's destinies: the heroes or pets that it ties together, and what
// it gives.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"

struct PetCommonItemUIBaseData;

struct CardDestinyData : Shared {
  CardDestinyData() = default;
  explicit CardDestinyData(const Ref<GameClient::SFateData>& row);

  // The destinyLevel is the one that the player has reached.
  Text GetNameWithColor(int destinyLevel) const;
  Text GetMainCardName() const;
  Text GetCardNames() const;  // green those that the player owns
  Text GetPetNames() const;
  Text GetEffectDescWithColor(int destinyLevel) const;
  Text GetRealDesc(int destinyLevel) const;
  List<Ref<PetCommonItemUIBaseData>> GetIconList(int destinyLevel) const;

  int cardId = 0, destinyId = 0, level = 0;
  int destinyType = 0;  // GameClient::EFateType
  Text destinyName = "", description = "", effectDesc = "";
  List<int> destinyIds = List<int>::New();  // the other heroes
  List<int> petIds = List<int>::New();      // the pets, any of which will do
};

namespace CardDestinyDataMap {

Ref<CardDestinyData> GetDataByIdAndLevel(int cardId, int destinyId, int level);
Ref<CardDestinyData> GetFirstDataById(int cardId, int destinyId);
List<Ref<CardDestinyData>> GetDataListByCardId(int cardId);
List<Ref<CardDestinyData>> GetDataListById(int cardId, int destinyId);
List<int> GetFateCardIdsByCardId(int cardId);  // the other heroes of all destinies

}  // namespace CardDestinyDataMap
