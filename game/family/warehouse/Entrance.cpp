// How one comes to the donations.
#include "abi/ActivityEnums.h"
#include "game/core/TheOne.h"
#include "game/family/warehouse/FamilyWareHouseSys.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// Ties the donation window to its system type: the first function opens it, or tells a player
// without a family why it stays shut, and the second closes it.
const SystemWindow window(
    ESysTypeDialog::FamilyDonate, ELimitSystemType_FamilyDonate,
    [] { IsInFamily() ? FamilyWareHouseSys::GetInstance()->Enter() : Toast(2476); },  // "Not in a family"
    [] {
      // May be null, in which case there is nothing to close.
      auto opened = PlaceOfTheOne<FamilyWareHouseSys>();
      if (IsInFamily() && opened) opened->Close();
    });

}  // namespace
