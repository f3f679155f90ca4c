/*
 * Keeps one choice for the hair and one for the body, shows them on the character and sends the
 * new ones to the server. Arrows step a choice through the plans, while a second panel mixes a
 * colour from a picture and a brightness; both ways end in Preview for the looks and Refresh for
 * names and costs. Refresh also puts the choices by in m_left, from which Show can take them up
 * again. ClickColoring builds the command, and the server's answer comes back through the handlers
 * that OnNew registers.
 */
#include "game/appearance/wardrobe/ColoringDialog.h"

#include <cmath>

#include "abi/AppearanceEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "engine/ui/Sprite.h"
#include "game/appearance/lord/PlayerSysCharacter.h"
#include "game/appearance/wardrobe/AlphaSelect.h"
#include "game/appearance/wardrobe/ColorSelect.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CostMoneyDialog.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;

static int OwnedOf(int item) {
  return game_client_->item_bag_->getItemCount(item);
}

// Each channel is cut down to a whole number, so 0.5 becomes 127. Alpha is not carried.
static int Packed(Color color) {
  return serialRGB(static_cast<int>(color.r * 255), static_cast<int>(color.g * 255),
                   static_cast<int>(color.b * 255));
}

ColoringDialog::ColoringDialog(Ref<GameObject> panel, Ref<PlayerSysCharacter> character)
    : UIBase(panel),
      m_character(character),
      m_colorSelect(panel->FindComponent<ColorSelect>("Texture_Color")),
      m_alphaSelect(panel->FindComponent<AlphaSelect>("Texture_Alpha")) {}

void ColoringDialog::OnNew() {
  for (int part = 0; part < parts; ++part) {
    auto row = m_root->Find(Str("ColorSelect", part));
    AddBtnMsg(row, "Sprite_Left", {this, [this, part] { Step(part, -1); }});
    AddBtnMsg(row, "Sprite_Right", {this, [this, part] { Step(part, 1); }});
    AddBtnMsg(row, "Btn_FreeColor", {this, [this, part] { ClickFreeColoring(part); }});
  }
  AddBtnMsg(m_root, "Btn_RevertColor", {this, [this] { Show(); }});
  AddBtnMsg(m_root, "Btn_Color", {this, [this] { ClickColoring(); }});
  AddBtnMsg(m_root, "Btn_Save", {this, [this] { ClickSaveFreeColor(); }});
  AddBtnMsg(m_root, "Btn_Back", {this, [this] { ClickBack(); }});
  m_colorSelect->ColorChange = {this, &ColoringDialog::FreeColorChange};
  m_alphaSelect->AlphaChange = {this, &ColoringDialog::FreeColorChange};
  m_handlers.On(this, ServerEvents::HandleSetFashionColorCmd, &ColoringDialog::OnDyed);
  m_handlers.On(this, ServerEvents::HandleBuyCustomColorSuccessCmd, &ColoringDialog::OnDyesBought);
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(EventMainType::FromServer, this);
}

void ColoringDialog::Destroy() {
  // Events stop coming before the handlers are emptied; this undoes what OnNew registered.
  VornCore::GetInstance()->GetEventMgr()->UnregisterHandler(this);
  m_handlers.Clear();
  UIBase::Destroy();
}

void ColoringDialog::Show() {
  // Copied first, because ShowMixing(false) forgets m_mixing.
  const Mixing mixing = m_mixing.IsAsLeft() ? m_mixing.Get() : Mixing();
  ShowMixing(false);
  m_fashion = PubMethod::GetLocalPlayerFashionData();
  if (!m_fashion) return;
  // Hair stands first and body second. The index is also cast to EColorStyleType, and
  // ClickColoring unpacks the pair in the same order.
  m_choices = {Choice{m_fashion->hair_plant_id_, m_fashion->custom_hair_color_},
               Choice{m_fashion->body_plant_id_, m_fashion->custom_body_color_}};
  m_character->ResetPlayerFashion();
  if (m_left.IsAsLeft()) {
    m_choices = m_left;
    for (int part = 0; part < parts; ++part) Preview(part);
  }
  Refresh();
  if (mixing.part >= 0) GoOnMixing(mixing);
}

int ColoringDialog::PlanCount(int part) const {
  return getColorStyleDataNumOnProf(m_fashion->guid_, part, game_client_->player_->player_pro_id_);
}
int ColoringDialog::WornPlan(int part) const {
  return part == EColorStyleType_Hair ? m_fashion->hair_plant_id_ : m_fashion->body_plant_id_;
}

void ColoringDialog::Step(int part, int by) {
  // Without clothes or plans nothing is stepped, but the guide still moves on.
  if (int count = m_fashion ? PlanCount(part) : 0) {
    Choice& choice = m_choices[part];
    // Plans count from 1, and 0 stands for a colour without a plan, from which either arrow leads
    // to plan 1. Adding count keeps the remainder from going negative: of 5 plans, one step back
    // from 1 gives (0 - 1 + 5) % 5 + 1 = 5, and one step on from 5 gives 1.
    choice.plan = choice.plan ? (choice.plan - 1 + by + count) % count + 1 : 1;
    // Stepping round to the plan that is worn makes the choice old again, so it costs nothing and
    // isn't sent.
    choice.isNew = choice.plan != WornPlan(part);
    Preview(part);
    Refresh();
  }
  GuideSys::ExcuteNextGuide();
}

void ColoringDialog::Preview(int part) {
  const Choice& choice = m_choices[part];
  auto plan = choice.plan ? getColorStyleData(m_fashion->guid_, part, choice.plan) : nullptr;
  // The choice's own colour is also used when its plan has no record.
  int color = plan ? plan->getFashionColor(game_client_->player_->player_pro_id_) : choice.color;
  m_character->SetPartColor(static_cast<EColorStyleType>(part), color, m_fashion->guid_);
}

// Parts that cost the same are added.
std::vector<ColoringDialog::Cost> ColoringDialog::Costs() const {
  std::vector<Cost> costs;
  for (int part = 0; part < parts; ++part) {
    const Choice& choice = m_choices[part];
    if (!choice.isNew) continue;
    Cost cost;
    if (!choice.plan) {
      cost = {TruncateToInt(getGlobalVar("GV_CustomColorCostItem")),
              TruncateToInt(getGlobalVar("GV_CustomColorCostcount")),
              TruncateToInt(getGlobalVar("GV_BuyCustomColorItemOfMoney"))};
    } else if (auto plan = getColorStyleData(m_fashion->guid_, part, choice.plan)) {
      cost = {plan->cost_item_id_, plan->cost_item_cout_, plan->money_};
    }
    // A plan without a record leaves the cost empty, and it is dropped here like one that needs no
    // items.
    if (!cost.count) continue;
    // Adding up matters for what is missing. If hair needs 2 and body 3 of one item and 4 are
    // owned, the sum of 5 lacks one, while two separate lines would each seem covered. The price
    // stays that of the first.
    auto same = std::ranges::find(costs, cost.item, &Cost::item);
    same == costs.end() ? costs.push_back(cost) : void(same->count += cost.count);
  }
  return costs;
}

void ColoringDialog::Refresh() {
  // Each redraw puts the current choices by, so a change that is followed by Refresh can be found
  // again by Show.
  m_left = m_choices;
  constexpr int mixed = 471;
  for (int part = 0; part < parts; ++part) {
    auto row = m_root->Find(Str("ColorSelect", part));
    const Choice& choice = m_choices[part];
    auto plan = choice.plan ? getColorStyleData(m_fashion->guid_, part, choice.plan) : nullptr;
    SetText(row, "Label_Name", plan ? plan->name_ : choice.plan ? Text("") : Lang(mixed));
  }
  auto costs = Costs();
  m_root->Find("Label_CostName")->SetActive(!costs.empty());
  for (int i = 0; i < parts; ++i) {
    auto cell = m_root->Find(Str("Item", i));
    // Costs gives at most one line for each part, so the cells suffice; those left over are
    // hidden.
    cell->SetActive(i < std::ssize(costs));
    if (!cell->IsActive()) continue;
    auto icon = PubMethod::GetIconNameAndAtlas(ECostType_Item, costs[i].item);
    int owned = OwnedOf(costs[i].item), needed = costs[i].count;
    Widgets::SetSprite(cell, "Sprite_Item", icon.icon, icon.atlas);
    SetText(cell, "Label_Count", RedUnless(owned >= needed, owned, "/", needed));
  }
}

// What is missing can be paid with diamonds.
void ColoringDialog::ClickColoring() {
  if (!m_fashion) return;
  // Relies on the order of hair and body in which Show fills the array.
  auto& [hair, body] = m_choices;
  if (!hair.isNew && !body.isNew) return Toast("色が変わっていません");
  auto factor = static_cast<float>(getGlobalVar("GV_CustomColorOfPer"));
  int money = 0;
  for (const Cost& cost : Costs()) {
    int missing = std::max(cost.count - OwnedOf(cost.item), 0);
    // Each line is rounded down by itself: a factor of 0.5, a price of 5 and 3 missing items add
    // 7.
    money += static_cast<int>(std::floor(factor * static_cast<float>(cost.price * missing)));
  }
  const char* verb = !hair.isNew   ? "setFashionBodyColor"
                     : !body.isNew ? "setFashionHairColor"
                                   : "setFashionAllColor";
  // After the verb and the id comes a pair of plan and colour for each new choice, hair before
  // body, and last a 1 if money is spent or a 0 if not. A mixed colour goes with plan 0. A chosen
  // plan goes with whatever colour the choice still holds.
  Text command = Str(verb, " ", m_fashion->id_);
  for (const Choice& choice : m_choices)
    if (choice.isNew) command = Str(command, " ", choice.plan, " ", choice.color);
  auto terms = Terms().Take(ECostType_Money, money);
  Question question = {"colouring", CostMoneyDialog::For(CostMoneyType::Coloring, terms)};
  // When nothing has to be paid there is no question. AskToSpend gets this same method as its
  // callback, so a call from there works out choices, costs and money afresh instead of using old
  // sums.
  if (money < 1 || AskToSpend(question, terms, {this, &ColoringDialog::ClickColoring}))
    VornCore::HandleGMCmd(Str(command, money ? " 1" : " 0"));
}

void ColoringDialog::OnDyed() {
  constexpr int dyed = 472;
  Show();
  Toast(dyed);
  PubMethod::PlaySound(AudioType::Card_StarUp);
  PubMethod::ResetLocalLobbyPlayerFashion();
}
void ColoringDialog::OnDyesBought() {
  constexpr int bought = 473;
  Toast(bought);
  // Counts the items in the bag again. Refresh reads m_fashion without checking it, hence the
  // condition.
  if (m_fashion) Refresh();
}

// --- Mixing: what isn't kept is gone on the way back.

void ColoringDialog::ShowMixing(bool show) {
  Widgets::Show(m_root, "PlanColorPanel", !show);
  Widgets::Show(m_root, "FreeColorPanel", show);
  // From here on the part being mixed is gone, so callers must read m_mixing before they hide the
  // panel.
  if (!show) m_mixing.Forget();
}

void ColoringDialog::ClickFreeColoring(int part) {
  if (!m_fashion) return;
  m_mixing = {part};
  // Saving before anything is touched keeps this starting colour. The character isn't recoloured
  // until the first change.
  m_mixed = {};
  ShowMixing(true);
  m_colorSelect->Reset();
  m_alphaSelect->Reset();
  m_root->FindComponent<Sprite>("Sprite_Color")->SetColor(m_mixed);
}

// After an errand.
void ColoringDialog::GoOnMixing(const Mixing& left) {
  // This starts from a clean state, and SetColor then writes m_mixing anew through
  // FreeColorChange. The brightness survives because `left` is the copy that Show made.
  ClickFreeColoring(left.part);
  if (left.place) m_colorSelect->SetColor(left.place->x, left.place->y);
  if (left.brightness < 1) m_alphaSelect->Choose(left.brightness);
}

void ColoringDialog::FreeColorChange() {
  // Read before the next line replaces the whole record.
  const int mixed = m_mixing.Get().part;
  m_mixing = {mixed, m_colorSelect->Place(), m_alphaSelect->Alpha()};
  // The brightness darkens the colour: a red of 1 at 0.5 becomes 0.5, packed as 127. Alpha is then
  // set to 1, so the swatch stays opaque.
  m_mixed = m_colorSelect->GetColor() * m_alphaSelect->Alpha();
  m_mixed.a = 1;
  m_root->FindComponent<Sprite>("Sprite_Color")->SetColor(m_mixed);
  m_character->SetPartColor(static_cast<EColorStyleType>(mixed), Packed(m_mixed), m_fashion->guid_);
}

void ColoringDialog::ClickSaveFreeColor() {
  // Has to come before ClickBack, which forgets the part. Plan 0 makes the colour count, and a
  // saved mix is new even if it equals the worn colour.
  m_choices[m_mixing.Get().part] = {0, Packed(m_mixed), true};
  ClickBack();
  Refresh();
}

void ColoringDialog::ClickBack() {
  ShowMixing(false);
  // Puts the kept choices back on the character, in place of a mix that wasn't saved.
  for (int part = 0; part < parts; ++part) Preview(part);
}
