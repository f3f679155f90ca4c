#include "game/ui/dialogs/AskToSpend.h"

#include <set>
#include <string>

#include "abi/ItemEnums.h"
#include "game/core/AccountResets.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Icons.h"

using namespace GameClient;

namespace {

std::set<std::string>& Settled() {
  static auto* kinds = new std::set<std::string>;
  return *kinds;
}

const AtReLogin reset([] { Settled().clear(); });

// The dialog tells of each touch of its box, and nothing of the box itself.
struct Question : Shared {
  Question(const Spending& about, Callback<> pay) : kind(about.kind), pay(pay) {}

  void Hear(DialogEventType button, Value) {
    if (button == DialogEventType::ToggleBtn) return void(isLast = !isLast);
    PublicDialogSys::GetInstance()->HideTipDialog();
    if (button != DialogEventType::RightBtn) return;
    if (isLast) Settled().insert(kind);
    std::exchange(pay, nullptr)();
  }

  std::string kind;
  Callback<> pay;
  bool isLast = false;
};

}  // namespace

void AskToSpend(const Spending& spending, Callback<> pay) {
  if (spending.amount <= 0 || Settled().count(spending.kind)) return pay();
  auto look = PubMethod::GetSpecialItemInfo(spending.currency);
  Text content = Str(spending.amount, "|", look ? look->Icon : "", "|", spending.what, "|", Lang(10584));
  auto question = New<Question>(spending, pay);
  auto dialogs = PublicDialogSys::GetInstance();
  auto answer = [question](DialogEventType button, Value value) { question->Hear(button, value); };
  dialogs->ShowTipDialog(content, {dialogs.Get(), answer}, TextDialogType::BuyPlayPoint, 100, false, false,
                         true);
}
