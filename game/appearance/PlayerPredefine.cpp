/*
 * Links the player's pages to the systems that open them, and tells whether at least one is open.
 */
#include "game/appearance/PlayerPredefine.h"

#include "game/native/Client.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

const Map<PlayerSubState, ELimitSystemType>& PlayerPredefine::SubSysDic() {
  static const Map<PlayerSubState, ELimitSystemType> systems = {
      {PlayerSubState::Star, ELimitSystemType_StarImage},
      {PlayerSubState::Soul, ELimitSystemType_WarSoul},
      {PlayerSubState::Clothes, ELimitSystemType_Fashion},
      {PlayerSubState::Wing, ELimitSystemType_Wing},
      {PlayerSubState::Artifact, ELimitSystemType_SpecialWeapon}};
  return systems;
}

bool PlayerPredefine::IsPlayerSysOpen() {
  // Without a client or player the answer is false, and CheckSysOpen isn't asked.
  if (!game_client_ || !game_client_->player_) return false;
  // One open system is enough: with only Wing open, the result is still true.
  for (auto [page, system] : SubSysDic()) {
    if (PubMethod::CheckSysOpen(system)) return true;
  }
  return false;
}
