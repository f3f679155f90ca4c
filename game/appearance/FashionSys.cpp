/*
 * Keeps the latest fashion state of each hero in one shared map: AckFashionStatu fills it, the
 * lookups read it, and ClearDashionDic, registered with AtReLogin, empties it.
 */
#include "game/appearance/FashionSys.h"

#include "abi/AppearanceRecords.h"
#include "game/core/AccountResets.h"
#include "game/native/config/AppearanceData.h"

static const AtReLogin reset(&FashionSys::ClearDashionDic);

Map<int, Ref<GameClient::GeneralFashionState>> FashionSys::GetFashionState() {
  // Made at first use and never deleted, so it doesn't depend on the order in which statics are
  // set up or destroyed.
  static auto* states = new auto(Map<int, Ref<GameClient::GeneralFashionState>>::New());
  return *states;
}

void FashionSys::ClearDashionDic() {
  GetFashionState().Clear();
}

int FashionSys::GetWearFashionID(int cardId) {
  auto state = GetFashionState().Find(cardId);
  return state ? state->wear_fashion_ : -1;
}

// Both -1, for an unknown hero, and 0 count as undressed.
bool FashionSys::IsDressedFashion(int cardId) {
  return GetWearFashionID(cardId) > 0;
}

Ref<GameClient::SGeneralFashionData> FashionSys::GetFashionData(int fashionID) {
  return GameClient::getGeneralFashionData(fashionID);
}

void FashionSys::AckFashionStatu(Ref<GameClient::GeneralFashionState> state) {
  GetFashionState().Set(state->card_id_, state);
}
