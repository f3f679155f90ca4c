#include "game/ui/dialogs/AskToSpend.h"

#include <map>
#include <string>

#include "abi/ItemEnums.h"
#include "engine/scene/Clock.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/UITipDialog.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

namespace {

// What is too small for a question.
double Trifle(ERewardType currency) {
  return currency == ERewardType_Coin ? 3000 : currency == ERewardType_PlayPoint ? 50 : 0;
}

ECostType CostOf(ERewardType currency) {
  return currency == ERewardType_Money  ? ECostType_Money
         : currency == ERewardType_Coin ? ECostType_Coin
                                        : ECostType_None;  // the caller knows how much there is
}

// The question, which ends when the player is led to another system, and what he has agreed to.
class SpendingDialog : public Shared {
 public:
  bool MayTake(const Spending& spending) const {
    return spending.amount <= std::max(Agreed(m_yes, spending), Agreed(m_settled, spending));
  }

  void Ask(const Spending& spending, const Callback<>& again) {
    constexpr int dontAsk = 10584, priceChanged = 10570;
    if (Agreed(m_yes, spending)) Toast(priceChanged);
    m_kind = KindOf(spending);
    m_asked = m_yes;  // a touch may take of two currencies
    m_asked[m_kind] = spending.amount;
    m_again = again;
    m_isLast = false;
    m_readFrom = m_yes.empty() ? 0 : Clock::UnscaledTime() + 0.6;
    Close();
    m_window = New<UITipDialog>(VornCore::GetInstance()->GetUICameraGO(),
                                DialogReport{this, &SpendingDialog::Hear}, false, true);
    auto look = PubMethod::GetSpecialItemInfo(spending.currency);
    m_window->SetContent(Str(spending.amount, "|", look ? look->Icon : "", "|", spending.what, "|",
                             Lang(dontAsk, {spending.amount})),
                         TextDialogType::BuyPlayPoint);
    m_window->ReverseBtn(false);
  }

  void Close() {
    if (auto window = std::exchange(m_window, nullptr)) window->Destroy();
  }

 private:
  using Kind = std::pair<std::string, ERewardType>;
  using Agreements = std::map<Kind, double>;  // up to how much may be taken

  static Kind KindOf(const Spending& spending) { return {spending.kind, spending.currency}; }
  static double Agreed(const Agreements& agreements, const Spending& spending) {
    auto at = agreements.find(KindOf(spending));
    return at == agreements.end() ? 0 : at->second;
  }

  // The dialog tells of each touch of its box, and nothing of the box itself.
  void Hear(::EDialogType, DialogEventType button, Value) {
    if (button == DialogEventType::ToggleBtn) return void(m_isLast = !m_isLast);
    if (button == DialogEventType::RightBtn && Clock::UnscaledTime() < m_readFrom) return;
    Close();
    auto again = std::exchange(m_again, nullptr);
    if (button != DialogEventType::RightBtn) return;
    if (m_isLast) m_settled[m_kind] = m_asked[m_kind];
    struct Yes {
      Agreements& now;
      ~Yes() { now.clear(); }
    } yes{m_yes};
    m_yes = m_asked;
    again();
  }

  Ref<UITipDialog> m_window;
  Agreements m_settled;  // until the next login
  Agreements m_yes;      // while the touch is repeated
  Kind m_kind;
  Agreements m_asked;
  Callback<> m_again;
  bool m_isLast = false;
  double m_readFrom = 0;  // a double click is no yes to the question that follows on another
};

}  // namespace

bool AskToSpend(Spending spending, Callback<> again) {
  ECostType type = CostOf(spending.currency);
  if (spending.asFarAsItGoes) {
    spending.amount = std::min(spending.amount, std::floor(Price(type, 0).owned));
  } else if (type != ECostType_None && !PubMethod::CheckCanCost(type, spending.amount)) {
    return false;
  }
  auto dialog = TheOne<SpendingDialog>();
  if (spending.amount <= Trifle(spending.currency) || dialog->MayTake(spending)) return true;
  dialog->Ask(spending, again);
  return false;
}

void DropSpending() {
  TheOne<SpendingDialog>()->Close();
}
