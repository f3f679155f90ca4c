/*
 * Ties each page of the lord's screen to the system that unlocks it, and works out from that table
 * whether the screen is open and which pages deserve a hint. The open check and the overall hint
 * check both loop over SubSysDic, so a page added there takes part in both. HasTips asks first
 * whether the page is unlocked and only then hands over to the check for that page.
 */
#include "game/appearance/lord/PlayerPredefine.h"

#include "abi/ActivityEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/appearance/artifact/ArtifactSys.h"
#include "game/appearance/starchart/PlayerStarSys.h"
#include "game/appearance/wardrobe/FashionDataMgr.h"
#include "game/heroes/warsouls/SoulDataHelp.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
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
  // Without a client or a player nothing counts as open, so this may be asked before there is a
  // player.
  if (!game_client_ || !game_client_->player_) return false;
  for (auto [page, system] : SubSysDic()) {
    if (PubMethod::CheckSysOpen(system)) return true;
  }
  return false;
}

bool PlayerPredefine::HasTips(PlayerSubState page) {
  if (!PubMethod::CheckSysOpen(SubSysDic().Find(page))) return false;
  switch (page) {
    case PlayerSubState::Star:
      return PlayerStarTips();
    case PlayerSubState::Soul:
      return PlayerSoulTips();
    case PlayerSubState::Artifact:
      return ArtifactSys::CheckHint();
    case PlayerSubState::Clothes:
      return FashionTips(PlayerFashionType::Clothes);
    case PlayerSubState::Wing:
      return FashionTips(PlayerFashionType::Wing);
    // A page added to SubSysDic needs a case above as well, or it stays without a hint even when
    // it is open.
    default:
      return false;
  }
}

bool PlayerPredefine::FashionTips(PlayerFashionType type) {
  for (int place = 0; place < FashionDataMgr::places; ++place) {
    if (FashionDataMgr::IsCalling(type, place)) return true;
  }
  return false;
}

bool PlayerPredefine::PlayerStarTips() {
  return PlayerStarSys::CanLight();
}

bool PlayerPredefine::PlayerSoulTips() {
  // HasTips has checked this already, but the function can also be called directly.
  if (!PubMethod::CheckSysOpen(ELimitSystemType_WarSoul)) return false;
  Map<int, bool> souls, actives;
  bool waits = false;
  // The call takes both maps as well, but only waits decides the answer.
  SoulDataHelp::GetRedPointState(souls, actives, waits);
  return waits;
}

bool PlayerPredefine::CheckShowRedTips() {
  for (auto [page, system] : SubSysDic()) {
    if (HasTips(page)) return true;
  }
  return false;
}
