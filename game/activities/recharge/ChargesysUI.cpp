/*
 * Draws the recharge screen and hands its button presses to ChargeSys, which holds the state and
 * decides what follows. The constructor puts the prefab on screen and binds the buttons, then
 * ShowPage switches between the store and the VIP page, which hang under one root. Store tiles are
 * filled from the records that the caller passes in, while the VIP page looks up privileges and
 * packs in the native configuration by level. Destroy gives up the root, and the drawing methods
 * use that root unchecked, so they must not be called afterwards.
 */
#include "game/activities/recharge/ChargesysUI.h"

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "abi/RechargeRecords.h"
#include "engine/base/Math.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/activities/recharge/ChargeSys.h"
#include "game/core/VornCore.h"
#include "game/native/config/PlayerData.h"
#include "game/native/config/RechargeData.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// "##" stands for the number as a share, "#" for the number itself.
Text DescriptionOf(const SVipFunc& privilege) {
  // Closes the colour of the line, sets the number in its own colour, then opens e0edf3 again, the
  // colour PrivilegesOf starts a line with. Without the last tag the rest of the line would lose
  // its colour.
  auto marked = [](float number, const char* unit) {
    return Str("[-][ffe957]", number, unit, "[-][e0edf3]");
  };
  // "##" is tested first because a search for "#" would also match each half of it. A vip_func_num
  // of 0.5 with "##" reads 50%, while 3 with "#" reads 3.
  Text text = privilege.func_desc_;
  return text.Contains("##") ? text.Replace("##", marked(privilege.vip_func_num * 100, "%"))
                             : text.Replace("#", marked(privilege.vip_func_num, ""));
}

// None for a level that nobody knows.
List<Text> PrivilegesOf(int level) {
  List<Ref<SVipFunc>> rows;
  if (getSVipFunc(level, rows) == -1) return nullptr;
  auto lines = List<Text>::New();
  // Count() is read before the line is added, so the first line gets number 1.
  auto add = [&](const Text& text) { lines.Add(Str("[e0edf3]", lines.Count() + 1, "．", text)); };
  for (const Ref<SVipFunc>& row : rows) {
    // Rows with the number 0 are left out before they are numbered, so the list has no gaps. This
    // holds for description rows too: they need some other number to appear.
    if (!row || row->vip_func_num == 0) continue;
    // One description row can hold several lines: "a|b" becomes two numbered lines, and its
    // vip_func_num is not written into them.
    if (row->vip_func_type == EVipFuncType_VIPDes) {
      for (Text piece : row->func_desc_.Split("|")) add(piece);
    } else {
      add(DescriptionOf(*row));
    }
  }
  return lines;
}

}  // namespace

Ref<VipShopItemGroup> VipPackOf(int level) {
  // Takes the first pack of that level; null entries in the list are passed over.
  return getVipShopItemGroupList().Find(
      [=](const Ref<VipShopItemGroup>& pack) { return pack && pack->vip_level_ == level; });
}

List<Ref<PlayerReward>> RewardsOf(const VipShopItemGroup& pack) {
  auto rewards = List<Ref<PlayerReward>>::New();
  for (const Ref<SVipShopItem>& item : pack.vip_items_) {
    // Null entries are dropped, so the result can be shorter than vip_items_.
    if (!item) continue;
    rewards.Add(PlayerReward::Of(item->item_type_, item->item_id_, item->item_count_));
  }
  return rewards;
}

PrivilegeLine::PrivilegeLine(Ref<GameObject> line) : m_label(GetComponentByName<Label>(line, "Label")) {}
void PrivilegeLine::Show(const Text& text) {
  m_label->SetText(text);
}

// Each place of the list has its own sparkle.
ChargeItemPrefab::ChargeItemPrefab(Ref<GameObject> tile)
    : m_tile(tile),
      m_sparkle(PubMethod::GetInstanceGObyPath(
          Str("ChargeSystem/FXU_vip_zuanshi_", tile->IndexInParent() + 1), tile->Find("Texture_Item"))) {}
void ChargeItemPrefab::FreshenItemData(Ref<ChargeItemInfo> product) {
  GetComponentByName<Sprite>(m_tile, "Texture_Item")->SetSpriteName(product->IconName);
  Widgets::SetText(m_tile, "Label_Name", product->Name);
  Widgets::SetText(m_tile, "Label_chargeCost", Lang(421, {product->Cost}));  // "{0} yen"
  Widgets::SetText(m_tile, "Label_description", product->Description);
  Widgets::SetText(m_tile, "DiamondsCount", Str(product->Diamonds));
  m_tile->Find("Sprite_chargeTag")->SetActive(product->Tag != 0);
  m_tile->Find("Sprite_Taken")->SetActive(product->IsTaken);
  // The sparkle and the taken mark exclude each other. Both are set on every fill, since a tile
  // may have shown another product before.
  m_sparkle->SetActive(!product->IsTaken);
}

ChargesysUI::ChargesysUI(Back<ChargeSys> callBack)
    : m_callBack(callBack),
      m_root(PubMethod::OnScreen("ChargeSystem/ChargeSys")),
      m_tiles(m_root->Find("Panel_chargeItemList"), PubMethod::Template("ChargeSystem/ChargeItem")),
      m_vipItems(m_root->Find("ItemList")),
      m_privileges(m_root->Find("Panel_Content"), PubMethod::Template("ChargeSystem/VipPriorityItem")) {
  // The handler keeps its own copy of action, because it runs long after bind has returned.
  auto bind = [this](const char* button, auto action) {
    AddBtnMsg(m_root, button, {this, [=](Ref<GameObject>) { action(); }});
  };
  bind("Button_priority", [this] { m_callBack->OnPriority(); });
  bind("Charge_CloseBtn", [this] { m_callBack->OnClose(); });
  bind("Button_LastVipLevel", [this] { m_callBack->OnPageUpDown(EPageUpDown::last); });
  bind("Button_NextVipLevel", [this] { m_callBack->OnPageUpDown(EPageUpDown::next); });
  bind("Button_Buy", [this] { m_callBack->OnBuyVipItems(); });
}

void ChargesysUI::Destroy() {
  // m_root is emptied before the object is destroyed, so a second call does nothing.
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void ChargesysUI::ShowPage(bool vip) {
  m_root->Find("Vip_ShowPriority")->SetActive(vip);
  m_root->Find("ChargePanel")->SetActive(!vip);
  // The title names the open page and the button names the other one: with vip true the title is
  // text 420 and the button 419.
  constexpr int recharge = 419, privileges = 420;
  Widgets::SetText(m_root, "Label_Title", Lang(vip ? privileges : recharge));
  Widgets::SetText(m_root->Find("Button_priority"), "Label", Lang(vip ? recharge : privileges));
}

// --- The store.

void ChargesysUI::ShowProducts(List<Ref<ChargeItemInfo>> products) {
  bool isFirst = !m_tiles.Count();
  auto fill = [this](ChargeItemPrefab& tile, const Ref<ChargeItemInfo>& product) {
    tile.FreshenItemData(product);
    tile.Object()->SetName(Str("chargeItem", product->Id));
    // The id is copied into the handler, so a press reports the product with which the tile was
    // last filled.
    ChangeBtnMsg(tile.Object(),
                 {this, [this, id = product->Id](Ref<GameObject>) { m_callBack->OnCharge(id); }});
  };
  isFirst ? m_tiles.Show(products, fill) : m_tiles.Update(products, fill);
}

void ChargesysUI::ShowVipProgress(int level, int charged, int needed) {
  auto show = [this](const char* label, const Text& text) { Widgets::SetText(m_root, label, text); };
  // At the highest level there is no next one: both labels show the same level, the sum stands
  // without a goal and the hint about the next level is hidden.
  bool isHighest = level >= highestVip;
  show("SpriteLable_before", Str("VIP", level));
  show("SpriteLable_after", Str("VIP", isHighest ? level : level + 1));
  show("Label_exp", isHighest ? Str(charged) : Str(charged, "/", needed));
  show("Label_chargeMoney", Lang(416, {std::max(needed - charged, 0)}));  // "{0} more to recharge for"
  m_root->Find("NextVipInfo")->SetActive(!isHighest);
  // With 200 charged of 500 the bar stands at 0.4 and the label above asks for 300 more. A goal of
  // 0 can't be divided by and counts as reached, so the bar is full.
  GetComponentByName<Slider>(m_root, "ExpSlider")
      ->SetValue(needed > 0 ? static_cast<float>(charged) / static_cast<float>(needed) : 1);
}

// --- What a VIP level gives.

void ChargesysUI::ShowPriority(int level, bool canBuy) {
  GetComponentByName<Button>(m_root, "Button_Buy")->SetEnabled(canBuy);
  ShowPrivileges(level);
  ShowPack(level);
}

void ChargesysUI::ShowPrivileges(int level) {
  auto lines = PrivilegesOf(level);
  // An unknown level leaves the labels, the arrows and the list as they were.
  if (!lines) return;
  for (const char* label : {"SpriteLable_Left", "SpriteLable_Right"})
    Widgets::SetText(m_root, label, Str("VIP", level));
  struct Neighbour {
    const char *button, *logo, *label;
    int level;
  };
  for (auto [button, logo, label, other] :
       {Neighbour{"Button_LastVipLevel", "VIPLogo1", "SpriteLable_Last", level - 1},
        {"Button_NextVipLevel", "VIPLogo2", "SpriteLable_Next", level + 1}}) {
    // Levels run from 0 to highestVip. At level 0 the left neighbour would be -1, so its button,
    // logo and label are hidden; at the top the same happens on the right.
    bool isThere = other >= 0 && other <= highestVip;
    for (const char* part : {button, logo, label}) m_root->Find(part)->SetActive(isThere);
    Widgets::SetText(m_root, label, Str(other));
  }
  m_privileges.Show(lines);
}

void ChargesysUI::ShowPack(int level) {
  auto pack = VipPackOf(level);
  // A pack without items is treated like a missing one: the panel is hidden and no price is
  // written.
  bool isThere = pack && pack->vip_items_.Count() > 0;
  m_root->Find("VipItemPanel")->SetActive(isThere);
  if (!isThere) return;
  m_vipItems.Show(RewardsOf(*pack));
  Widgets::SetText(m_root, "Label_OriginalPrice", Str(TruncateToInt(pack->original_price_)));
  Widgets::SetPrice(m_root, "Label_PresentPrice", ECostType_Money, TruncateToInt(pack->present_price_));
}
