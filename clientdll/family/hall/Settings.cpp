// What the leader and those beside him decide: the family's name, notice and badge.
#include "abi/CommonRecords.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Family.h"
#include "clientdll/social/chat/Chat.h"

using namespace GameClient;

namespace {

// Nothing is paid until the name has passed each test, so a refusal costs nothing. The family's
// own name is caught before IsNameTaken and gives NameRefused instead of NameTaken.
FamilyResult::Code Rename(Game& game, const Text& name) {
  auto home = HomeOf(game);
  if (home->post != Leader) return FamilyResult::NotNow;
  if (name.IsEmpty() || name == home->name) return FamilyResult::NameRefused;
  if (IsNameTaken(game, name)) return FamilyResult::NameTaken;
  std::vector<Good> price = {{ECostType_Money, 0, getGlobalVar("GV_FAMILY_RENAME_COST")}};
  if (!CanPay(game, price)) return FamilyResult::TooDear;
  Charge(game, price);
  home->name = name;
  return FamilyResult::Done;
}

Verb setName("familySetName", [](Game& game, Words& words) {
  auto outcome = Rename(game, words.Rest().Replace("<br>", " "));
  // Sends the name as it stands after Rename, so that after a refusal the client gets the old one
  // back.
  Raise::handleFamilySetNameRsp(game.Client(), outcome, HomeOf(game)->name);
});

Verb setNotice("familySetNotice", [](Game& game, Words& words) {
  auto home = HomeOf(game);
  Text notice = words.Rest();
  bool mayWrite = home->post && home->post <= Assistant;
  // Compared before the notice is overwritten. Clearing it or sending the same text again is
  // allowed but stirs nobody.
  if (mayWrite && !notice.IsEmpty() && notice != home->notice)
    HaveFamilyReact(game, About::Noticed, "お知らせ");
  if (mayWrite) home->notice = notice;
  Raise::handleFamilySetNoticeRsp(game.Client(), mayWrite ? FamilyResult::Done : FamilyResult::NotAllowed,
                                  home->notice);
});

Verb setIcon("familySetIcon", [](Game& game, Words& words) {
  auto home = HomeOf(game);
  int icon = words.Int();
  // Badges start at 1. With 0 or less, or from anybody but the Leader, the old one stays and goes
  // back with NotAllowed.
  bool maySet = home->post == Leader && icon > 0;
  if (maySet) home->icon = icon;
  Raise::handleFamilySetIconRsp(game.Client(), maySet ? FamilyResult::Done : FamilyResult::NotAllowed,
                                home->icon);
});

}  // namespace
