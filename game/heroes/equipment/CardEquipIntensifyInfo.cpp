/*
 * Runs the panel in which one piece of equipment grows. SetData stores the piece with its hero,
 * draws the upper part and then picks one of five views from the state of the piece. The buttons
 * build the terms of what is asked for, stop when these aren't met, have the fighting power noted
 * and send the request; the new state comes back through SetData. The items chosen as food and
 * their price are kept in m_items and m_foodCost between drawing and sending. After growth a timer
 * counts the changed figures up.
 */
#include "game/heroes/equipment/CardEquipIntensifyInfo.h"

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TweenScale.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/equipment/AttributeItemInfo.h"
#include "game/heroes/equipment/EquipTerms.h"
#include "game/heroes/equipment/ICardEquipInfoSystem.h"
#include "game/heroes/equipment/IntensifySucCtr.h"
#include "game/items/synthesis/BreakItemInfo.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/import/Hero.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/CostMoneyDialog.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/Stars.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace EquipTerms;
using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

namespace {

// ShowView shows one of these and hides the rest, so a new view has to be listed here or it will
// stay on top of others.
constexpr const char* views[] = {"Obj_I_0", "Obj_I_1", "Obj_B_0", "Obj_B_1", "Obj_Max"};
constexpr int cells = 4;
constexpr float stepSeconds = 0.3f;

std::int64_t Owned(const SCostEntity& cost) {
  return static_cast<std::int64_t>(PubMethod::GetHadMoneyByType(static_cast<ECostType>(cost.type_)));
}

// The currency's icon and the price; the text before the given one says that it is too much.
void ShowPrice(const Ref<GameObject>& row, const SCostEntity& cost, std::int64_t price, int enoughText) {
  auto currency = PubMethod::GetSpecialItemInfo(static_cast<ECostType>(cost.type_));
  if (currency) SetSprite(row, "Sprite_Consume", currency->Icon);
  bool isEnough = Owned(cost) >= price;
  SetText(row, "Label_Consume", Lang(isEnough ? enoughText : enoughText - 1, {price}));
}

template <class Row>
bool IsOpen(const Row& row, int heroLevel) {
  return row.leader_level_limit_ <= PlayerLevel() && row.card_level_limit_ <= heroLevel;
}

// What a piece's next levels cost, as far as the player's and the hero's level and the purse let it grow at
// once; behind the sum that other pieces take.
double PriceOfLevels(const Equip& piece, int heroLevel, double sum = 0) {
  // Adds level after level until a row is missing, marks a break, is closed by a level limit or
  // would overdraw the purse. With 100 owned and prices of 30, 40 and 50 the result is 70, since
  // 120 is too much. The sum passed in is part of the result, so the next piece starts from what
  // the earlier ones have used.
  for (int level = piece.level_;; ++level) {
    auto row = getEquipStrengthenByID(piece.id_, level);
    auto cost = row && !row->break_mark_ ? MoneyOf(row->getCosts()) : nullptr;
    if (!cost || !IsOpen(*row, heroLevel) || sum + cost->value_ > Price(*cost).owned) return sum;
    sum += cost->value_;
  }
}

// What it costs to go on where the pieces stand now, for as many as have the things for it, which they share.
double PriceOfBreaks(const List<Ref<Equip>>& pieces, int heroLevel) {
  auto used = Map<int, int>::New();  // of each thing; of what isn't one below 0
  double coins = 0;
  for (const Ref<Equip>& piece : pieces) {
    auto row = getEquipStrengthenBreakByID(piece->id_, piece->level_);
    if (!row || !IsOpen(*row, heroLevel)) continue;
    auto costs = row->getCosts();
    auto key = [](const SCostEntity& cost) { return cost.type_ == ECostType_Item ? cost.id_ : -cost.type_; };
    // What earlier pieces have taken counts as gone. If two pieces need 3 of an item each and 5
    // are owned, the second would need 3 + 3 = 6 and is passed over, while a later piece that
    // needs less may still fit.
    bool isLacking = costs.FindIndex([&](const Ref<SCostEntity>& cost) {
      return Price(*cost).owned < used.Find(key(*cost)) + cost->value_;
    }) >= 0;
    if (isLacking) continue;
    // Noted after the whole list of costs has passed, so a piece that lacks one thing reserves
    // nothing of the others.
    for (const auto& cost : costs) used.Set(key(*cost), used.Find(key(*cost)) + cost->value_);
    if (auto cost = MoneyOf(costs)) coins += cost->value_;
  }
  return coins;
}

int ExperienceOf(int itemSid) {
  auto item = getItemData(itemSid);
  return item ? item->sitem_data_->item_effect_param1_ : 0;
}

}  // namespace

CardEquipIntensifyInfo::CardEquipIntensifyInfo(Ref<GameObject> panel, Back<ICardEquipInfoSystem> callBack)
    : m_panel(panel), m_callBack(callBack) {
  for (int i = 0; i < cells; ++i) {
    // The cells of both views have the same names, so each has to be looked up below its own view.
    m_food.Add(New<AttributeItemInfo>(panel->Find("Obj_I_1")->Find(Str("Item_", i)), callBack));
    m_materials.Add(New<BreakItemInfo>(panel->Find("Obj_B_0")->Find(Str("Item_", i))));
  }
  BindButtons();
}

void CardEquipIntensifyInfo::BindButtons() {
  struct Binding {
    const char *view, *button;
    std::function<void()> action;
  };
  const Binding bindings[] = {{"Obj_I_0", "Button_QuickIntensify", [this] { OnStrengthen(10000); }},
                              {"Obj_I_0", "Button_Intensify", [this] { OnStrengthen(1); }},
                              {"Obj_I_0", "Button_IntensifyAll", [this] { OnAll(false); }},
                              {"Obj_B_0", "Button_Break", [this] { OnBreak(); }},
                              {"Obj_B_0", "Button_BreakAll", [this] { OnAll(true); }},
                              {"Obj_B_1", "Button_Break", [this] { OnBreak(); }},
                              {"Obj_I_1", "Button_Intensify", [this] { OnFeed(); }},
                              {"Obj_I_1", "Button_QuickAdd", [this] { OnChooseFood(); }}};
  for (const Binding& binding : bindings) {
    // The action is copied into the handler, because the table ends with this method while the
    // buttons go on calling.
    AddBtnMsg(m_panel->Find(binding.view), binding.button, {this, [action = binding.action] { action(); }});
  }
}

void CardEquipIntensifyInfo::SetData(Ref<Equip> equip, int index, int card_sid, List<Ref<Equip>> equips,
                                     Ref<GameCard> card, bool update) {
  // What was chosen to be fed stays so while the same piece is shown anew.
  bool isSame = !update && m_look && equip && m_look.piece->id_ == equip->id_ && m_cardSid == card_sid;
  // If the bag no longer holds what was chosen, say 5 chosen and 3 left, the whole choice is
  // dropped and not just that item.
  for (auto [sid, count] : m_items) isSame = isSame && game_client_->item_bag_->getItemCount(sid) >= count;
  m_index = index;
  m_cardSid = card_sid;
  m_equips = equips;
  m_card = card;
  m_look = EquipLook(card ? equip : nullptr);
  m_panel->SetActive(static_cast<bool>(m_look));
  if (!m_look) return;
  if (!isSame) m_items = m_items.New();
  ShowTop(update);
  // The order matters: a full piece has nothing more to offer, and a break has to be passed before
  // further levels, also by a piece that grows by experience. ShowBreak then tells the two kinds
  // of break apart.
  if (equip->level_full_ == 1) {
    ShowView("Obj_Max");
  } else if (m_look.level->break_mark_) {
    ShowBreak();
  } else if (m_look.GrowsByExperience()) {
    Show_Obj_I_1(m_items);
  } else {
    ShowPaid();
  }
}

Ref<GameObject> CardEquipIntensifyInfo::ShowView(const char* view) {
  // Compared as text, since equal literals need not share an address.
  for (const char* other : views) Show(m_panel, other, std::string_view(other) == view);
  return m_panel->Find(view);
}

void CardEquipIntensifyInfo::ShowEffect(const char* effect, bool show) {
  if (show) return Replay(m_panel->Find(effect));
  Show(m_panel, effect, false);
}

// --- The piece itself. What has grown counts up in as many steps as levels were won.

void CardEquipIntensifyInfo::ShowTop(bool update) {
  // Earlier figures must come to rest first; otherwise the old timer would go on writing its
  // values over the new ones.
  EndCounting();
  ShowStars(m_panel, m_look.star->display_star_);
  SetText(m_panel, "Label_ItemName", m_look.Name(m_look.IsAwakened()));
  SetSprite(m_panel, "Sprite_ItemBg", PubMethod::GetQualityBGName(m_look.level->display_qual_, 1, false));
  SetSprite(m_panel, "Sprite_Item", m_look.Icon(m_look.IsAwakened()));
  // "レベル{0}/{1} (the code reads the number back: keep this form)"
  SetText(m_panel, "Label_ItemLv",
          Lang(229, {m_look.level->display_level_, m_look.level->display_level_toplimit_}));
  auto attributes = AttributesOf(*m_look.piece);
  ShowAttributes(m_panel, "Obj_Attribute_", attributes);
  m_panel->FindComponent<Grid>("AttributeLines")->Reposition();
  // Old and new figures are paired by their index, so counting needs the same piece with the same
  // number of attributes.
  bool canCount = update && m_shownId == m_look.piece->id_ && m_shown.size() == attributes.size();
  for (std::size_t i = 0; canCount && i < attributes.size(); ++i) {
    if (m_shown[i].value == attributes[i].value) continue;
    auto label = m_panel->Find(Str("Obj_Attribute_", i))->Find("Label_Num");
    m_rolls.push_back({label, m_shown[i].value, attributes[i]});
  }
  m_shownId = m_look.piece->id_;
  m_shown = attributes;
  if (m_rolls.empty()) return;
  // playCnt is 0 when no level was won; at least one step keeps CountUp from dividing by zero.
  m_steps = std::max(1, IntensifySucCtr::playCnt);
  m_step = 0;
  m_timerID = TimerHelper::SetRepeatTimer({this, &CardEquipIntensifyInfo::CountUp}, stepSeconds);
}

void CardEquipIntensifyInfo::CountUp() {
  constexpr Color growing{0.61f, 0.94f, 0.55f, 1};
  // The old value of m_step is compared, so below this line it runs from 1 to m_steps. From 100 to
  // 130 in 3 steps the label shows 110, 120 and 130, and the fourth tick ends the counting and
  // turns the label white.
  if (m_step++ >= m_steps || !m_panel) return EndCounting();  // or its account has gone
  for (const Roll& roll : m_rolls) {
    double value = roll.from + (roll.attribute.value - roll.from) * m_step / m_steps;
    // Shares keep two decimals, other figures drop theirs: 10.666 shows as 10.67 or as 10.
    value = roll.attribute.isShare ? std::round(value * 100) / 100 : std::trunc(value);
    auto label = roll.label->Get<Label>();
    label->SetText(roll.attribute.WithSign(value));
    label->SetColor(growing);
    roll.label->SetLocalScale({1.3f, 1.3f, 1.3f});
    TweenScale::Begin(roll.label, stepSeconds, {1, 1, 1});
  }
}

void CardEquipIntensifyInfo::EndCounting() {
  m_timerID.Stop();
  // The list is emptied before the loop, so calling this again does nothing. Labels halted midway
  // still get their final value.
  for (const Roll& roll : std::exchange(m_rolls, {})) {
    if (!roll.label) continue;
    auto label = roll.label->Get<Label>();
    label->SetText(roll.attribute.WithSign(roll.attribute.value));
    label->SetColor({1, 1, 1, 1});
  }
}

// --- The views.

void CardEquipIntensifyInfo::ShowLimits(const Ref<GameObject>& view, const Terms& limits) {
  SetText(view, "leader_level_limit", limits.Refusal());
  Show(view, "Obj_Cs", limits.AreMet());
  // The views have one of these buttons or the other, so a lookup that finds nothing is normal
  // here.
  if (auto button = view->Find("Button_Intensify")) LookUsable(button, limits.AreMet(), "button4");
  if (auto button = view->Find("Button_Break")) LookUsable(button, limits.AreMet());
}

void CardEquipIntensifyInfo::ShowPaid() {
  auto view = ShowView("Obj_I_0");
  if (auto cost = MoneyOf(m_look.level->getCosts())) ShowPrice(view, *cost, cost->value_, 232);
  ShowLimits(view, LimitsOf(*m_look.level, *m_card, levelLimits));
}

void CardEquipIntensifyInfo::Show_Obj_I_1(Map<int, int> items) {
  auto view = ShowView("Obj_I_1");
  // A copy, so that later changes through RefreshChooseItems_I_1 stay out of the map that the
  // caller holds.
  m_items = items.Copy();
  int need = m_look.level->exp_, owned = m_look.piece->exp_, chosen = 0;
  auto kinds = getItemListbyEffect(static_cast<std::uint8_t>(m_look.conf->exp_item_effect_));
  for (int i = 0; i < cells; ++i) {
    m_food[i]->SetItemData(0, 0);
    // Two kinds fill the four cells as first, second, second, second.
    int kind = kinds.Count() ? kinds[std::min(i, kinds.Count() - 1)] : 0;  // the last one has several cells
    if (kind) m_food[i]->SetSaleItem(kind, m_items.Find(kind));
  }
  for (auto [sid, count] : m_items) {
    chosen += ExperienceOf(sid) * count;
    // A kind that has several cells is drawn in one of them; the rest stay empty but still open
    // the choice of that kind. A count of 0 empties the cell.
    auto cell = m_food.Find([sid = sid](const Ref<AttributeItemInfo>& food) { return food->MatchItem(sid); });
    if (cell) cell->SetItemData(count ? sid : 0, count);
  }
  // A level that needs no experience shows a full bar instead of dividing by zero. With 200
  // needed, 50 owned and 100 chosen the bars stand at 0.25 and 0.75.
  auto share = [&](int part) { return need ? static_cast<float>(part) / static_cast<float>(need) : 1; };
  SetText(view, "Label_ExpNum", Str(owned, "/", need));
  SetText(view, "Label_ExpGain", chosen ? Str("+", chosen) : "");
  view->FindComponent<Slider>("Slider_Exp")->SetValue(share(owned));
  view->FindComponent<Slider>("Slider_Exp_temp")->SetValue(chosen ? share(owned + chosen) : 0);
  int heroLevel = m_card->game_card_->card_level_;
  // Covers the levels that the held and the chosen experience reach together. OnFeed checks this
  // same amount, so the view has to be drawn again whenever the choice changes.
  m_foodCost = CostOfLevels(*m_look.piece, m_look.piece->level_, owned + chosen, heroLevel);
  if (auto cost = MoneyOf(m_look.level->getCosts())) ShowPrice(view, *cost, m_foodCost, 236);
  auto limits = LimitsOf(*m_look.level, *m_card, foodLimits);
  ShowLimits(view, limits);
  // Has to follow ShowLimits, which sets the same object by the limits alone; a price of 0 is
  // hidden too.
  Show(view, "Obj_Cs", limits.AreMet() && m_foodCost > 0);
}

void CardEquipIntensifyInfo::RefreshChooseItems_I_1(int itemSid, int count) {
  m_items.Set(itemSid, count);
  Show_Obj_I_1(m_items);
}

void CardEquipIntensifyInfo::ShowBreak() {
  auto row = getEquipStrengthenBreakByID(m_look.piece->id_, m_look.piece->level_);
  m_panel->SetActive(static_cast<bool>(row));
  if (!row) return;
  if (m_look.GrowsByExperience()) {
    ShowFreeBreak(*row);
  } else {
    ShowPaidBreak(*row);
  }
}

void CardEquipIntensifyInfo::ShowPaidBreak(const SEquipStrengthenBreak& row) {
  auto view = ShowView("Obj_B_0");
  int used = 0;
  for (const auto& cost : row.getCosts()) {
    if (cost->type_ != ECostType_Item) {
      ShowPrice(view, *cost, cost->value_, 240);
    } else if (used < cells) {
      m_materials[used++]->SetItemData(cost);
    }
  }
  while (used < cells) m_materials[used++]->SetItemData(nullptr);
  view->FindComponent<Grid>("Materials")->Reposition();
  ShowLimits(view, LimitsOf(row, *m_card, breakLimits));
}

// The price has the levels in it that the piece's experience brings at once, as far as the coins go.
void CardEquipIntensifyInfo::ShowFreeBreak(const SEquipStrengthenBreak& row) {
  auto view = ShowView("Obj_B_1");
  const Equip& piece = *m_look.piece;
  auto limits = LimitsOf(row, *m_card, freeBreakLimits);
  ShowLimits(view, limits);
  int used = 0;
  // Both price lines and their backgrounds start hidden, as the previous piece may have used more
  // of them.
  for (const char* part : {"Obj_Cs_0", "Obj_Cs_1", "Sprite_ConsumeBG_0", "Sprite_ConsumeBG_1"})
    Show(view, part, false);
  for (const auto& cost : row.getCosts()) {
    // There are two lines for currencies. Items and empty costs take none, and while a limit isn't
    // met no price is shown at all.
    if (!limits.AreMet() || used == 2 || cost->type_ == ECostType_Item || cost->value_ < 1) continue;
    auto line = view->Find(Str("Obj_Cs_", used++));
    line->SetActive(true);
    int price = cost->value_;
    if (cost->type_ == ECostType_Coin) {
      int heroLevel = m_card->game_card_->card_level_;
      // The levels after the break may use what the break leaves: with 2000 owned and 500 for the
      // break, up to 1500 are counted for them.
      price += CostOfLevels(piece, piece.level_ + 1, piece.exp_, heroLevel, Owned(*cost) - price);
    }
    // used was already raised for this line, so the first line sees 1 and takes text 244, the
    // second 246.
    ShowPrice(line, *cost, price, used == 1 ? 244 : 246);
    if (cost->type_ == ECostType_RiskCoin) Show(view, "Sprite_ConsumeBG_0", true);
    if (cost->type_ == ECostType_Credit) Show(view, "Sprite_ConsumeBG_1", true);
  }
}

// --- What the player asks for.

constexpr int allLevels = 10737, allBreaks = 10738;

void CardEquipIntensifyInfo::OnStrengthen(int times) {
  // More than one level is priced as a whole and goes through AskToSpend, whose callback runs this
  // method again, so the terms are built anew from the state at that time. A single level just
  // tells what is lacking.
  auto terms =
      OfLevel(m_look, *m_card, times > 1 ? PriceOfLevels(*m_look.piece, m_card->game_card_->card_level_) : 0);
  if (times > 1
          ? !AskToSpend({"equipment", Lang(allLevels)}, terms, {this, [=, this] { OnStrengthen(times); }})
          : terms.TellLack())
    return;
  // Has to be noted before the request, or the gain in power would be measured from the wrong
  // state.
  m_callBack->RecordFightNum();
  sendEquipStrengthenMessage(m_cardSid, static_cast<std::uint8_t>(m_index), m_look.piece->level_, times);
  if (times > 1) GuideSys::HideGuideTool(true);
}

// All pieces that grow for coins.
void CardEquipIntensifyInfo::OnAll(bool isBreak) {
  // Keeps a second request for all levels from going out while the first is unanswered. The lock
  // is set right before sending, so a refusal or an open question doesn't leave it behind.
  if (!isBreak && m_callBack->GetAllIntensifyLock()) return;
  auto pieces = List<SlotLevel>::New();
  auto bought = List<Ref<Equip>>::New();
  for (int i = 0; i < m_equips.Count(); ++i) {
    auto conf = getEquipConf(m_equips[i]->id_);
    if (!conf || conf->strengthen_flag_) continue;
    // The slot is the index among all pieces and not in this list: if slot 1 is passed over, the
    // list holds slots 0 and 2.
    pieces.Add({static_cast<std::uint8_t>(i), m_equips[i]->level_});
    bought.Add(m_equips[i]);
  }
  if (!pieces.Count()) return;
  int heroLevel = m_card->game_card_->card_level_;
  double price = isBreak ? PriceOfBreaks(bought, heroLevel) : 0;
  // The running price goes into each call, so all pieces draw on one purse.
  for (int i = 0; i < bought.Count() && !isBreak; ++i) price = PriceOfLevels(*bought[i], heroLevel, price);
  if (!AskToSpend({"equipment", Lang(isBreak ? allBreaks : allLevels)},
                  OfAll(bought, *m_card, isBreak).TakeUpTo(ECostType_Coin, 0, price),
                  {this, [=, this] { OnAll(isBreak); }}))
    return;
  m_callBack->RecordFightNum();
  if (isBreak) return sendEquipStrengthenBreakAllMessage(m_cardSid, pieces);
  m_callBack->SetAllIntensifyLock();
  sendEquipStrengthenAllMessage(m_cardSid, pieces);
}

void CardEquipIntensifyInfo::OnBreak() {
  if (!getEquipStrengthenBreakByID(m_look.piece->id_, m_look.piece->level_)) return;  // it is being shown
  auto terms = OfBreak(m_look, *m_card);
  Question question = {"break", CostMoneyDialog::For(CostMoneyType::EquipBreak, terms)};
  // Diamonds are spent after a question; other costs only need to be there.
  if (TakesDiamonds(terms) ? !AskToSpend(question, terms, {this, &CardEquipIntensifyInfo::OnBreak})
                           : terms.TellLack())
    return;
  m_callBack->RecordFightNum();
  sendEquipStrengthenBreakMessage(m_cardSid, static_cast<std::uint8_t>(m_index), m_look.piece->level_);
  GuideSys::ExcuteNextGuide();
}

void CardEquipIntensifyInfo::OnFeed() {
  auto cost = MoneyOf(m_look.level->getCosts());
  auto terms = LimitsOf(*m_look.level, *m_card, foodLimits);
  // m_foodCost replaces the price in the row, which is for one level, while the food may bring
  // several.
  if (cost && cost->type_ == ECostType_Coin) terms.Take(ECostType_Coin, m_foodCost);
  // "Not enough to pay for it"
  if (cost && cost->type_ != ECostType_Coin) terms.Need(Owned(*cost) >= m_foodCost, Lang(227));
  if (terms.TellLack()) return;
  m_callBack->RecordFightNum();
  sendEquipFeedExpMessage(m_cardSid, static_cast<std::uint8_t>(m_index), m_look.piece->level_,
                          m_look.piece->exp_, m_items);
}

// As much as the levels take that can be reached now.
void CardEquipIntensifyInfo::OnChooseFood() {
  // Held experience counts against the need: with 30 held and levels of 100 and 150 ahead, 220 are
  // still to be fed.
  int need = -m_look.piece->exp_;
  for (int level = m_look.piece->level_;; ++level) {
    auto row = getEquipStrengthenByID(m_look.piece->id_, level);
    if (!row || row->break_mark_ || row->leader_level_limit_ > PlayerLevel() ||
        row->card_level_limit_ > m_card->game_card_->card_level_)
      break;
    need += row->exp_;
  }
  auto picks = Map<int, int>::New();
  for (auto [sid, stacks] : game_client_->item_bag_->sid_items) {
    const SItemData& item = *stacks[0]->item_data_->sitem_data_;
    // Items that give nothing would be used up without lowering the need.
    if (item.item_effect_ != m_look.conf->exp_item_effect_ || item.item_effect_param1_ < 1) continue;
    int count = 0;
    // Takes from the first stack until the need is met; the last item may go beyond it. For 220
    // and items worth 100 it takes three, leaving -80, and the kinds after it add nothing.
    for (; count < stacks[0]->count_ && need > 0; ++count) need -= item.item_effect_param1_;
    if (count) picks.Set(sid, count);
  }
  // With no experience held, a need of 0 means that no level is open now, so the piece isn't
  // called full.
  bool isFull = need <= 0 && m_look.piece->exp_;
  if (!picks.Count()) Toast(isFull ? 10853 : 228);  // "It needs no more", "There is nothing to feed"
  Show_Obj_I_1(picks);
}

void CardEquipIntensifyInfo::Destroy() {
  // The timer has to stop before the labels go. The panel object itself is left to
  // CardEquipPanelUI, which destroys the tree that it belongs to.
  EndCounting();
  for (const auto& cell : m_food) cell->Destroy();
  for (const auto& cell : m_materials) cell->Destroy();
}
