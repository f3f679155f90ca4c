#include "game/appearance/wardrobe/ColoringDialog.h"

#include "abi/AppearanceRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/appearance/player/PlayerSysCharacter.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/HeroWidgets.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;
using HeroWidgets::SetText;
using VNCommonFunc::AddBtnMsg;

ColoringDialog::ColoringDialog(Ref<GameObject> panel, Ref<PlayerSysCharacter> character)
    : UIBase(panel), m_character(character) {}

void ColoringDialog::OnNew() {
  for (int part = 0; part < parts; ++part) {
    auto row = m_root->Find(Str("ColorSelect", part));
    AddBtnMsg(row, "Sprite_Left", {this, [this, part] { Step(part, -1); }});
    AddBtnMsg(row, "Sprite_Right", {this, [this, part] { Step(part, 1); }});
  }
  AddBtnMsg(m_root, "Btn_RevertColor", {this, [this] { Show(); }});
  AddBtnMsg(m_root, "Btn_Color", {this, [this] { ClickColoring(); }});
  VNCommonFunc::SetTexts(m_root,
                         {{"Label_HairName", 474}, {"Label_ClothesName", 475}, {"Label_CostName", 479}});
  m_handlers.On(this, "HandleSetFashionColorCmd", &ColoringDialog::OnDyed);
  VornCore::GetIntance()->GetEventMgr()->RegisterHandler(EventMainType::FromServer, this);
}

void ColoringDialog::Destroy() {
  VornCore::GetIntance()->GetEventMgr()->UnregisterHandler(this);
  m_handlers.Clear();
  UIBase::Destroy();
}

void ColoringDialog::Show() {
  m_fashion = PubMethod::GetLocalPlayerFashionData();
  if (!m_fashion) return;
  m_plans = {m_fashion->hair_plant_id_, m_fashion->body_plant_id_};
  m_character->ResetPlayerFashion();
  Refresh();
}

int ColoringDialog::PlanCount(int part) const {
  return getColorStyleDataNumOnProf(m_fashion->guid_, part, game_client_->player_->player_pro_id_);
}

void ColoringDialog::Step(int part, int by) {
  int count = m_fashion ? PlanCount(part) : 0;
  if (count) m_plans[part] = m_plans[part] ? (m_plans[part] - 1 + by + count) % count + 1 : 1;
  Preview(part);
  Refresh();
  GuideSys::ExcuteNextGuide();
}

void ColoringDialog::Preview(int part) {
  auto plan = m_fashion ? getColorStyleData(m_fashion->guid_, part, m_plans[part]) : nullptr;
  if (!plan) return;
  m_character->SetPartColor(static_cast<EColorStyleType>(part),
                            plan->getFashionColor(game_client_->player_->player_pro_id_), m_fashion->guid_);
}

void ColoringDialog::Refresh() {
  int needed = 0, item = 0;
  const int worn[] = {m_fashion->hair_plant_id_, m_fashion->body_plant_id_};
  for (int part = 0; part < parts; ++part) {
    HeroWidgets::Show(m_root, Str("ColorSelect", part).String(), PlanCount(part) > 0);
    auto plan = getColorStyleData(m_fashion->guid_, part, m_plans[part]);
    SetText(m_root->Find(Str("ColorSelect", part)), "Label_Name", plan ? plan->name_ : Lang(471));
    if (!plan || m_plans[part] == worn[part]) continue;
    item = plan->cost_item_id_;
    needed += plan->cost_item_cout_;
  }
  auto cost = m_root->Find("Item0");
  cost->SetActive(needed > 0);
  if (!needed) return;
  auto icon = PubMethod::GetIconNameAndAtlas(ECostType_Item, item);
  int owned = game_client_->item_bag_->getItemCount(static_cast<std::uint16_t>(item));
  HeroWidgets::SetSprite(cost, "Sprite_Item", icon.icon, icon.atlas);
  SetText(cost, "Label_Count", Str(owned < needed ? "[ff9a80]" : "", owned, "/", needed));
}

// What is missing can be paid with diamonds.
void ColoringDialog::ClickColoring() {
  if (!m_fashion) return;
  const int worn[] = {m_fashion->hair_plant_id_, m_fashion->body_plant_id_};
  bool hair = m_plans[0] != worn[0], body = m_plans[1] != worn[1];
  if (!hair && !body) return Toast("色が変わっていません");
  int missing = 0, price = 0, item = 0, needed = 0;
  for (int part = 0; part < parts; ++part) {
    auto plan =
        m_plans[part] != worn[part] ? getColorStyleData(m_fashion->guid_, part, m_plans[part]) : nullptr;
    if (!plan) continue;
    item = plan->cost_item_id_;
    needed += plan->cost_item_cout_;
    price = plan->money_;
  }
  missing = std::max(needed - game_client_->item_bag_->getItemCount(static_cast<std::uint16_t>(item)), 0);
  Text chosen = hair && body
                    ? Str("setFashionAllColor ", m_fashion->id_, " ", m_plans[0], " 0 ", m_plans[1], " 0 ")
                : hair ? Str("setFashionHairColor ", m_fashion->id_, " ", m_plans[0], " 0 ")
                       : Str("setFashionBodyColor ", m_fashion->id_, " ", m_plans[1], " 0 ");
  if (!missing) return VornCore::HandleGMCmd(Str(chosen, "0"));
  double diamonds = 1.0 * missing * price;
  Ask(Str("足りない染め粉を宝玉", diamonds, "個で補いますか？"),
      {this, [=] {
         if (PubMethod::CheckCanCost(ECostType_Money, diamonds)) VornCore::HandleGMCmd(Str(chosen, "1"));
       }});
}

void ColoringDialog::OnDyed() {
  Show();
  Toast(472);
  PubMethod::PlaySound(AudioType::Card_StarUp);
  PubMethod::ResetLocalLobbyPlayerFashion();
}
