/*
 * Lets a touch go on, or asks and runs it again after a yes. One shared SpendingDialog keeps the
 * agreements by kind of question and price: m_asked for the open window, m_yes while a touch is
 * repeated, m_settled for what the player ticked. The repeated touch calls AskToSpend anew, which
 * checks for lacks again and then finds its prices covered by m_yes, unless they have risen.
 */
#include "game/ui/dialogs/AskToSpend.h"

#include <map>
#include <string>
#include <tuple>

#include "abi/ItemEnums.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/ui/Say.h"
#include "game/ui/SecondTouch.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/UITipDialog.h"
#include "game/ui/pubmethod/Icons.h"

using namespace GameClient;

namespace {

// What is too small for a question.
double Trifle(const Price& price) {
  // These amounts still pass: 3000 coins go through, 3001 are asked about. For other rewards the
  // limit is 0.
  return price.reward == ERewardType_Coin ? 3000 : price.reward == ERewardType_PlayPoint ? 50 : 0;
}

// The question, which ends when the player is led to another system, and what he has agreed to.
class SpendingDialog : public Shared {
 public:
  bool MayTake(const Question& question, const std::vector<Price>& prices) const {
    // Looks only into m_yes, so a ticked box can't silence a question with its own window.
    if (question.window && !m_yes.contains(Answered(question))) return false;
    return std::ranges::all_of(prices, [&](const Price& price) {
      Kind kind = KindOf(question, price);
      // The highest of three limits decides: after a settled 100, a price of 100 passes and 120
      // asks again.
      return price.amount <= std::max({Trifle(price), Agreed(m_yes, kind), Agreed(m_settled, kind)});
    });
  }

  void Ask(const Question& question, const std::vector<Price>& prices, const Callback<>& again) {
    constexpr int priceChanged = 10570;
    // An answer in m_yes means this touch is being repeated, yet its prices are no longer covered:
    // agreed at 100, now 120.
    if (m_yes.contains(Answered(question))) Toast(priceChanged);
    // Starting from m_yes carries an earlier yes along. When a touch asks two questions in turn,
    // the second yes must cover both, or the repeat would stop at the first again.
    Agreements asked = m_yes;  // a touch may ask more than one thing
    // Marks the question itself as answered. The entry is looked up by its presence, so 0 will do.
    asked[Answered(question)] = 0;
    for (const Price& price : prices) asked[KindOf(question, price)] = price.amount;
    if (question.window) return question.window({this, [=, this] { Repeat(asked, again); }});
    m_asked = asked;
    m_again = again;
    m_isLast = false;
    Show(question.what, prices);
  }

  bool IsAnswered() const { return !m_yes.empty(); }

  void Close() {
    // Empties m_window before destroying, so a Close called meanwhile finds nothing to do.
    if (auto window = std::exchange(m_window, nullptr)) window->Destroy();
  }

 private:
  using Kind = std::tuple<std::string, ERewardType, ECostType>;
  using Agreements = std::map<Kind, double>;  // up to how much may be taken

  static Kind KindOf(const Question& question, const Price& price) {
    return {question.kind, price.reward, price.cost};
  }
  // A key of no real price, so the mark can't be mixed up with an amount agreed to.
  static Kind Answered(const Question& question) { return {question.kind, ERewardType_Max, ECostType_None}; }
  static double Agreed(const Agreements& agreements, const Kind& kind) {
    auto at = agreements.find(kind);
    return at == agreements.end() ? 0 : at->second;
  }

  void Show(const Text& what, const std::vector<Price>& prices) {
    constexpr int upTo = 10584, upToThese = 10837;
    Close();
    m_window = New<UITipDialog>(VornCore::GetInstance()->GetUICameraGO(),
                                DialogReport{this, &SpendingDialog::Hear}, false, true);
    // One price is named in the text; for several a general wording is used and the rows show the
    // amounts.
    Text dontAsk = prices.size() == 1 ? Lang(upTo, {prices[0].amount}) : Lang(upToThese);
    m_window->SetContent(Str("||", what, "|", dontAsk), TextDialogType::BuyPlayPoint);
    m_window->ReverseBtn(false);
    auto list = m_window->GetRoot()->Find("Prices");
    for (int i = 0; i < list->ChildCount(); ++i) {
      auto row = list->Child(i);
      row->SetActive(i < std::ssize(prices));
      if (!row->IsActive()) continue;
      auto look = LookOf(prices[i]);
      Widgets::SetSprite(row, "Sprite", look.icon, look.atlas);
      Widgets::SetText(row, "Label_Cost", Str(prices[i].amount));
    }
  }

  static PubMethod::IconLook LookOf(const Price& price) {
    if (auto info = PubMethod::GetSpecialItemInfo(price.reward)) return {info->Icon, info->Name, nullptr};
    return PubMethod::GetIconNameAndAtlas(price.cost, price.item);
  }

  // The dialog tells of each touch of its box, and nothing of the box itself.
  void Hear(::EDialogType, DialogEventType button, Value) {
    // Only flips the flag that Ask set to false; the window stays open.
    if (button == DialogEventType::ToggleBtn) return void(m_isLast = !m_isLast);
    Close();
    // Taken out before the touch runs, because the repeat may ask again and store a new m_again.
    auto again = std::exchange(m_again, nullptr);
    if (button != DialogEventType::RightBtn) return;
    if (m_isLast) {
      for (auto [kind, amount] : m_asked) m_settled[kind] = amount;
    }
    Repeat(m_asked, again);
  }

  void Repeat(const Agreements& agreed, const Callback<>& touch) {
    // Clears the agreement when the touch returns or throws, so a yes counts for one run. The
    // touch has to reach AskToSpend within that call.
    struct Yes {
      Agreements& now;
      ~Yes() { now.clear(); }
    } yes{m_yes};
    // Copied before the touch, since a new question inside it overwrites m_asked, which agreed may
    // refer to.
    m_yes = agreed;
    touch();
  }

  Ref<UITipDialog> m_window;
  Agreements m_settled;  // until the next login
  Agreements m_yes;      // while the touch is repeated
  Agreements m_asked;
  Callback<> m_again;
  bool m_isLast = false;
};

}  // namespace

Question::Window InWords(const Text& question) {
  return [=](const Callback<>& yes) { Ask(question, yes); };
}

bool AskToSpend(const Question& question, const Terms& terms, const Callback<>& again) {
  auto dialog = TheOne<SpendingDialog>();
  bool costsDiamonds =
      std::ranges::any_of(terms.Prices(), [](const Price& price) { return price.cost == ECostType_Money; });
  // Skipped during a repeat, when the player has already said yes.
  if (costsDiamonds && !dialog->IsAnswered() && SecondTouch::GoesOnFromWindow()) return false;
  if (terms.TellLack()) return false;
  if (dialog->MayTake(question, terms.Prices())) return true;
  dialog->Ask(question, terms.Prices(), again);
  return false;
}

void DropSpending() {
  // Closes this dialog's window only; what was settled stays, and a question's own window isn't
  // touched.
  TheOne<SpendingDialog>()->Close();
}
