// How one comes to the shops. Each is a page of one system.
#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "game/core/GameEvent.h"
#include "game/core/VornCore.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/items/shops/ShopSys.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// All share one sub-system, so the third value, the shop's type, is what tells the pages apart.
// OpenShop goes the other way, from the type to the limit type.
const SystemEntry entries[] = {{ELimitSystemType_ShopCommon, ESubSys::Shop, EShopType_Common},
                               {ELimitSystemType_ShopMystic, ESubSys::Shop, EShopType_Mystic},
                               {ELimitSystemType_ShopMoney, ESubSys::Shop, EShopType_Money},
                               {ELimitSystemType_ShopChallege, ESubSys::Shop, EShopType_Challege},
                               {ELimitSystemType_ShopExpedition, ESubSys::Shop, EShopType_Expedition},
                               {ELimitSystemType_ShopFamily, ESubSys::Shop, EShopType_Family},
                               {ELimitSystemType_ShopTreasureSys, ESubSys::Shop, EShopType_TreasureSys}};

// Merchants who wander are mostly away.
template <EShopType shop>
Text IsAway() {
  // A rule answers with the reason to refuse; an empty text means the shop is open.
  return PubMethod::CheckSpecialShopOpen(shop) ? Text("") : Lang(3040);  // "This shop is closed..."
}
// The other four shops have no rule here.
const OpenRule rules[] = {
    {ELimitSystemType_ShopMystic, &IsAway<EShopType_Mystic>},
    {ELimitSystemType_ShopMoney, &IsAway<EShopType_Money>},
    {ELimitSystemType_ShopFamily, [] { return FamilyLevelUpDataMap::RefusalOf(FamilyFuncType::Shop); }}};

// The shop that has come for a while goes first.
void OpenShop() {
  int shop = NewSysOpenDialog::GetLobbyButtonShowType();
  NewSysOpenDialog::ResetLobbyBtnShopType();
  auto system = PubMethod::GetELimitSystemType(New<ChangeSysPara>(true, ESubSys::Shop, shop));
  // A shop without a limit type opens nothing; the log is its one trace, and the player stays
  // where they are.
  if (system != ELimitSystemType_None) {
    GoTo(system);
  } else {
    EngineLog(LogLevel::Error, Str("ショップのLimitTypeは見つかりません shopType:", shop));
  }
}

// The server lets one into the family's shop.
void EnterFamilyShop(const FromServerData&) {
  // The command may arrive after the player has gone elsewhere, and then must not pull them out of
  // that screen.
  if (VornCore::GetInstance()->CurSubSys() != ESubSys::LOBBY) return;
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::Shop, EShopType_Family));
}

// Ties the functions above to the lobby's button and to the server's command; no other code here
// calls them.
const InLobby button({.button = "Button_Shop",
                      .opens = &OpenShop,
                      .waits = &ShopSys::CheckRedTips,
                      .hears = {{"HandleEnterShopCmd", &EnterFamilyShop}}});

}  // namespace
