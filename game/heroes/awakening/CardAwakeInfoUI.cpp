/*
 * Shows one awakening part of a hero as a row with its level, costs and button, and fills a dialog
 * with what that level gives. Updata stores the id, card and table row that the other methods
 * read, so it has to run before a click can do anything. GetTerms builds the conditions for
 * rising; both the button's look and OnAwaken rely on it, so the two agree. A press that meets
 * them informs the callback and then sends a command through it.
 */
#include "game/heroes/awakening/CardAwakeInfoUI.h"

#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/config/LanguageMap.h"
#include "game/core/VornCore.h"
#include "game/heroes/details/ICardInfoSystem.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

namespace {

const Theme::Names names{{"button_jiahao1", "plus"}, {"button_jiahao2", "lock"}, {"awake1", "heart"},
                         {"awake2", "fist"},         {"awake3", "shield"},       {"awake4", "wit"}};

constexpr Color coins{0.96f, 0.91f, 0.2f, 1}, tooLittle{1, 0.6f, 0.5f, 1};
constexpr int attributeRows = 4;

List<int> LevelsOf(const GameCard& card) {
  auto levels = List<int>::New();
  for (int level : card.game_card_->awaken_level_) levels.Add(level);
  return levels;
}

// The level that another part must reach first, 0 when none holds this one back.
int LevelAskedOfOthers(const SCardAwakenData& row, int id, const List<int>& levels) {
  for (int i = 0; i < levels.Count() && i < std::ssize(row.limit_level_); ++i) {
    // Part ids count from 1 and the lists from 0, hence i + 1. With levels 2, 0, 3, 1 and a limit
    // of 1 for each, part 1 gets 1 because the second part is still at 0. Part 2 skips its own
    // entry and gets 0.
    if (i + 1 != id && levels[i] < row.limit_level_[i]) return row.limit_level_[i];
  }
  return 0;
}

}  // namespace

CardAwakeInfoUI::CardAwakeInfoUI(Ref<GameObject> row, Ref<GameObject> dialog, Back<ICardInfoSystem> callBack)
    : m_row(row),
      m_dialog(dialog),
      m_callBack(callBack),
      m_fragment(New<ItemNormalUI>(row->Find("HeadInfo"))) {
  AddBtnMsg(row, "Sprite_item", {this, [this] { OnOpenDialog(); }});
  AddBtnMsg(row, "Button_AwakAdd", {this, [this] { OnAwaken(); }});
}

void CardAwakeInfoUI::Updata(int awakeID, int awakeLevel, Ref<GameCard> card, bool hasJustAwakened) {
  m_id = awakeID;
  m_card = card;
  m_data = getSCardAwakenData(awakeID, awakeLevel);
  // Without a table row for this id and level the whole row is hidden, and the null m_data makes
  // both click handlers return early.
  SetActive(static_cast<bool>(m_data));
  if (!m_data) return;
  SetText(m_row, "Label_AwakeName", m_data->name_);
  SetText(m_row, "Label_AwakeLevel", Lang(340, {awakeLevel}));  // "Lv.{0}"
  // Hidden on each update, so the effect of an earlier awakening does not linger; it is replayed
  // only right after a new one.
  Show(m_row, "FXU_Awake", false);
  if (hasJustAwakened) Replay(m_row->Find("FXU_Awake"));
  bool canRise = GetTerms().Refusal().IsEmpty();
  Show(m_row, "Button_AwakAdd", m_data->is_max_level_ != 1);
  // Only the picture changes. A locked button is not disabled here, and its press reaches the same
  // terms in OnAwaken, which stops there.
  SetSprite(m_row->Find("Button_AwakAdd"), "Background", canRise ? "button_jiahao1" : "button_jiahao2");
  ShowCosts();
}

void CardAwakeInfoUI::ShowCosts() {
  // Both costs are optional, so everything is cleared first; otherwise a level with fewer costs
  // would keep showing those of the one before.
  m_fragment->Hide();
  for (const char* label : {"Label_Cost_0", "Label_Cost_1"}) SetText(m_row, label, "");
  Show(m_row, "Sprite_Cost_1", false);
  auto costs = m_data->getCostItem();
  if (costs.Count() > 0 && costs[0]->cost_item_num_ > 0) {
    // The first cost is shown as this hero's own fragment. Only the amount is read from the cost
    // entry, and TermsOf does the same, so display and check match.
    auto fragment = PubMethod::GetItemNormalData(m_card->card_data_->fragment_id_, false);
    fragment->ItemName = "";
    m_fragment->Show(fragment);
    // The amount stands in Label_Cost_0 instead, so the widget shows neither name nor count.
    m_fragment->HideCount();
    m_fragment->BoxGO()->SetActive(true);
    SetText(m_row, "Label_Cost_0", ToText(costs[0]->cost_item_num_));
  }
  if (costs.Count() > 1) ShowSecondCost(*costs[1]);
}

void CardAwakeInfoUI::ShowSecondCost(const SCostItem& cost) {
  auto type = static_cast<ECostType>(cost.cost_type_);
  auto data = PubMethod::GetItemNormalData(cost.cost_item_id_, type, cost.cost_item_num_, false);
  SetSprite(m_row, "Sprite_Cost_1", data->ItemIcon, data->UseAtlas);
  Show(m_row, "Sprite_Cost_1", true);
  SetText(m_row, "Label_Cost_1", ToText(cost.cost_item_num_));
  if (type != ECostType_Coin) return;
  m_row->FindComponent<Label>("Label_Cost_1")->SetColor(CanPay(cost) ? coins : tooLittle);
}

// Works from its arguments alone and reads no member. The other parts' levels are asked about
// first, then the highest level, then the costs.
Terms CardAwakeInfoUI::TermsOf(const SCardAwakenData& row, int id, const List<int>& levels, int fragment) {
  constexpr int othersFirst = 3706, highest = 3714;
  int asked = LevelAskedOfOthers(row, id, levels);
  auto terms = Terms().Need(!asked, Lang(othersFirst, {asked})).Need(row.is_max_level_ != 1, Lang(highest));
  auto costs = row.getCostItem();
  if (costs.Count() > 0) terms.Take(ECostType_Item, costs[0]->cost_item_num_, fragment);
  if (costs.Count() < 2) return terms;
  // An item is taken like the fragment above; a second cost of another type is counted as coins.
  return costs[1]->cost_type_ == ECostType_Item ? terms.Take(*costs[1])
                                                : terms.Gather(ECostType_Coin, costs[1]->cost_item_num_);
}
// Dereferences both m_data and m_card, so callers must have made sure of them: Updata returns
// early without a table row, and OnAwaken checks both.
Terms CardAwakeInfoUI::GetTerms() const {
  return TermsOf(*m_data, m_id, LevelsOf(*m_card), m_card->card_data_->fragment_id_);
}

void CardAwakeInfoUI::OnAwaken() {
  if (!m_card || !m_data) return;
  if (GetTerms().TellLack()) return;
  m_callBack->OnAwakeUpgrade();
  // For card 12 and part 3 the command reads "cardAwaken 12 3".
  m_callBack->Send(Str("cardAwaken ", m_card->game_card_->card_sid_, " ", m_id));
}

// --- What it gives.

void CardAwakeInfoUI::OnOpenDialog() {
  if (!m_data) return;
  for (const char* look : {"Sprite_item", "Sprite_Quality"}) {
    // The names come from the sprites in the row, so the dialog repeats the look already shown
    // there.
    if (auto mine = m_row->FindComponent<Sprite>(look)) SetSprite(m_dialog, look, mine->GetSpriteName());
  }
  SetText(m_dialog, "Label_AwakeName", m_data->name_);
  SetText(m_dialog, "Label_AwakeLevel", Lang(340, {m_data->level_}));  // "Lv.{0}"
  SetText(m_dialog, "Label_AwakeDescription", m_data->desc_);
  int asked = LevelAskedOfOthers(*m_data, m_id, LevelsOf(*m_card));
  // "The one above it must be at Lv.{0} first"
  SetText(m_dialog, "Label_AwakeDescription_1", asked ? Lang(3705, {asked}) : Text(""));
  for (const char* window : {"Sprite_WinBg", "Sprite_WinLight"}) {
    // The line about the other part needs room: the window is 344 high with it and 300 without.
    if (auto sprite = m_dialog->FindComponent<Sprite>(window)) sprite->SetHeight(asked ? 344 : 300);
  }
  ShowAttributes();
  m_dialog->SetActive(true);
}

void CardAwakeInfoUI::ShowAttributes() {
  // Without a ratio row for this card the factors stay 1 and the table's values are shown
  // unscaled.
  std::array<float, 3> ratios = {1, 1, 1};
  if (auto row = getSCardAwakenRatioData(m_card->game_card_->card_sid_))
    ratios = row->getRatioByAwakenId(m_id);
  auto attributes = m_data->getAttri();
  for (int i = 0; i < attributeRows; ++i) {
    // Stays empty for label rows beyond the attributes, which clears the text of a part shown
    // earlier.
    Text name = "", value = "";
    if (i < attributes.Count()) {
      // The cast drops the fraction: a value of 25 at ratio 1.5 is 37.5 and becomes 37.
      int amount = static_cast<int>(ratios[i] * static_cast<float>(attributes[i]->attri_value_));
      name = LanguageMap::Named(getPropName(attributes[i]->attri_index_));
      // With value_type_ set, the amount is in hundredths of a percent, so 250 goes to Amount as
      // 2.5; otherwise it is shown as it is, such as +250.
      value =
          attributes[i]->value_type_ ? Str("+", PubMethod::Amount(amount / 100.0), "%") : Str("+", amount);
    }
    SetText(m_dialog, Str("Label_AwakeAtt_", i), name);
    SetText(m_dialog, Str("Label_AwakeAttN_", i), value);
  }
}
