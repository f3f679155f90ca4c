#include "game/appearance/wardrobe/PlayerFashionSys.h"

#include "abi/ActivityEnums.h"
#include "abi/AppearanceEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Theme.h"
#include "engine/scene/Clock.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/appearance/lord/PlayerSys.h"
#include "game/appearance/lord/PlayerSysCharacter.h"
#include "game/appearance/outfits/FashionStones.h"
#include "game/appearance/wardrobe/ColoringDialog.h"
#include "game/appearance/wardrobe/FashionDataMgr.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/WingsBag.h"
#include "game/ui/CellsOf.h"
#include "game/ui/DialogTypes.h"
#include "game/ui/ItemDialogData.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/BuyItemDialogUI.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/ReplaceFashionList.h"
#include "game/ui/widgets/RotateViewPlayer.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;
using Widgets::Show;
using Type = PlayerFashionType;
using Sub = FashionSubSys;

static const Theme::Names names{{"icon_suozi", "lock"}, {"icon_suozikai", "key"}, {"fashionable", "clothes"}};

namespace {

constexpr const char* panels[] = {"FashionMainPanel", "FashionBagPanel",     "FashionShopPanel",
                                  "FashionFusePanel", "FashionUpgradePanel", "ColoringSys"};
constexpr int toggleQualities[] = {2, 4, 7};
constexpr int mostPicks = 20;

int FightValue() {
  return getUnitZhanLi(getPlayerCardSid());
}

// What opens each way of improving, for clothes and for wings.
constexpr ELimitSystemType upgradeSystems[][2] = {
    {ELimitSystemType_FashionTrain, ELimitSystemType_WingTrain},
    {ELimitSystemType_FashionBaptize, ELimitSystemType_WingBaptize},
    {ELimitSystemType_FashionRefine, ELimitSystemType_WingRefine}};

}  // namespace

PlayerFashionSys::PlayerFashionSys(Ref<GameObject> root, PlayerSys* sys) : m_root(root), m_sys(sys) {}
PlayerFashionSys::~PlayerFashionSys() = default;

Ref<GameObject> PlayerFashionSys::Panel(Sub subSys) const {
  return m_ui->GetRoot()->Find(panels[ToInt(subSys)]);
}
Ref<GameObject> PlayerFashionSys::PlaceAt(int index) const {
  return m_ui->GetRoot()->Find("FashionList_Worn")->Find(Str("EquipFashion", index));
}

// --- The screen.

void PlayerFashionSys::Build() {
  m_ui = New<UIBase>("PlayerSys/PlayerFashionSys/PlayerFashionSys", m_root);
  m_character = New<PlayerSysCharacter>();
  m_valueChangeUi = New<FightingValueChangeUI>();
  m_stones = New<FashionStones>(m_ui->GetRoot(), Callback<>{this, &PlayerFashionSys::RefreshCurSys});
  auto root = m_ui->GetRoot();
  Ref<IPlayerFashionSysCallback> callback(this);
  m_bagDetails = New<FashionDetails>(Panel(Sub::Bag)->Find("FashionInfo"), callback);
  m_fuseDetails = New<FashionDetails>(Panel(Sub::Fuse)->Find("FashionInfo"), callback);
  m_upgradeDetails = New<FashionDetails>(Panel(Sub::Upgrade)->Find("FashionInfo"), callback);
  m_wornDetails = New<FashionDetails>(root->Find("EquipFashionDialog")->Find("FashionInfo"), callback);
  constexpr const char* cell = "PlayerSys/PlayerFashionSys/FashionBagItem";
  m_bagCells = CellsOf<PlayerFashionBagItem>(Panel(Sub::Bag)->Find("FashionList"), cell);
  m_fuseCells = CellsOf<PlayerFashionBagItem>(Panel(Sub::Fuse)->Find("List"), cell);
  m_offers =
      CellsOf<UIBase>(Panel(Sub::Shop)->Find("ShopList"), "PlayerSys/PlayerFashionSys/FashionShopItem");
  auto figure = root->FindComponent<TextureWidget>("Texture_Role");
  figure->SetMainTexture(m_character->GetPicture());
  figure->Owner()->GetOrAdd<RotateTexture>()->OnDragAction = {m_character.Get(),
                                                              &PlayerSysCharacter::RotateRoleModel};
  BindPanels();
}

void PlayerFashionSys::BindPanels() {
  auto root = m_ui->GetRoot();
  for (auto [button, subSys] : {std::pair("Button_Back", Sub::Main),
                                {"Button_Bag", Sub::Bag},
                                {"Button_Shop", Sub::Shop},
                                {"Button_Fuse", Sub::Fuse},
                                {"Button_DisplayColor", Sub::DisplayColor}}) {
    AddBtnMsg(root, button, {this, [this, subSys = subSys] {
                               m_place = 0;
                               ChangeSubSys(subSys);
                             }});
  }
  auto places = root->Find("FashionList_Worn")->GetOrAdd<ReplaceFashionList>();
  places->ClickAction = {this, &PlayerFashionSys::OnClickPlace};
  places->ReplaceAction = {this, &PlayerFashionSys::OnDrag};
  AddBtnMsg(root, "Toggle_ShowFashion", {this, [] {
                                           int isShown = game_client_->player_->show_appearace_;
                                           VornCore::HandleGMCmd(Str("setShowAppearce ", isShown ? 0 : 1));
                                         }});
  AddBtnMsg(root, "Btn_Equip", {this, [this] { OnEquip(); }});
  AddBtnMsg(root, "Btn_Sell", {this, [this] { OnSell(); }});
  auto improve = [this](const Ref<FashionItemData>& item) {
    if (item) m_upgradeId = item->Id;
    if (item) ChangeSubSys(Sub::Upgrade);
  };
  AddBtnMsg(Panel(Sub::Bag), "Btn_Upgrade", {this, [=, this] { improve(Selected()); }});
  AddBtnMsg(root, "Btn_Revert", {this, [this] { m_character->ResetPlayerFashion(); }});
  AddBtnMsg(Panel(Sub::Shop), "Btn_Buy", {this, [this] { OnBuy(); }});
  for (auto [toggle, currency] :
       {std::pair("Toggle_Money", EBuyType_Money), {"Toggle_Ticket", EBuyType_Ticket}}) {
    for (Sub panel : {Sub::Shop, Sub::Upgrade})
      AddBtnMsg(Panel(panel), toggle, {this, [this, currency = currency] { m_trainCost = currency; }});
  }

  auto dialog = root->Find("EquipFashionDialog");
  AddBtnMsg(dialog, "Btn_Remove", {this, [this] { OnTakeOff(); }});
  AddBtnMsg(dialog, "Btn_Upgrade", {this, [=, this] {
                                      dialog->SetActive(false);
                                      improve(FashionDataMgr::GetEquipFashions(m_type)[m_place - 1]);
                                    }});
  for (const char* close : {"Btn_Close", "Sprite_BlackBg"}) {
    AddBtnMsg(dialog, close, {this, [=] { dialog->SetActive(false); }});
  }

  auto fuse = Panel(Sub::Fuse);
  for (int i = 0; i < static_cast<int>(std::size(toggleQualities)); ++i)
    AddBtnMsg(fuse, Str("Toggle", i), {this, [this, i] { OnPickQuality(toggleQualities[i]); }});
  AddBtnMsg(fuse, "Btn_Fuse", {this, [this] { OnFuse(); }});

  auto upgrade = Panel(Sub::Upgrade);
  for (int i = 0; i < 3; ++i) {
    AddBtnMsg(upgrade, Str("Toggle", i),
              {this, [this, i] { OnUpgradeType(static_cast<FashionUpgradeType>(i)); }});
    VNCommonFunc::SetTexts(upgrade->Find(Str("Toggle", i)),
                           {{"Label_Active", 2184 + 2 * i}, {"Label_UnActive", 2185 + 2 * i}});
  }
  AddBtnMsg(upgrade, "Btn_DoUpgrade", {this, [this] { OnUpgrade(); }});
  AddBtnMsg(
      upgrade, "Sprite_Tips",
      {this, [this] {
         constexpr const char* keys[] = {"appearance_Strengthen", "appearance_Baptize", "appearance_Refine"};
         NPCWordInstructionDialog::GetInstance()->ShowExplain(keys[ToInt(m_upgradeType)], nullptr);
       }});
}

void PlayerFashionSys::Enter(Type type) {
  if (!m_ui) Build();
  m_type = type;
  m_ui->Enable(true);
  auto root = m_ui->GetRoot();
  Widgets::SetName(root, "Label_RoleName", game_client_->player_->playerName_);
  SetText(root, "Label_Title", Lang(type == Type::Wing ? 2159 : 2158));
  SetText(root, "Label_Toggle", Lang(type == Type::Wing ? 2161 : 2160));
  Show(root, "Button_DisplayColor",
       type == Type::Clothes && PubMethod::CheckSysOpen(ELimitSystemType_DisplayColor));
  HandleShowAppearance();
  m_curSys = Sub::Main;
  RefreshCurSys();
}

void PlayerFashionSys::Update(double time) {
  if (m_valueChangeUi) m_valueChangeUi->Update(time);
}

template <class T>
static void DestroyOne(Ref<T>& object) {
  if (auto old = std::exchange(object, nullptr)) old->Destroy();
}

void PlayerFashionSys::Destroy() {
  TimerHelper::KillTimer(std::exchange(m_timer, -1));
  DestroyOne(m_stones);
  DestroyOne(m_coloring);
  DestroyOne(m_character);
  DestroyOne(m_valueChangeUi);
  DestroyOne(m_ui);
  m_bagDetails = m_fuseDetails = m_upgradeDetails = m_wornDetails = nullptr;
  m_bagCells = m_fuseCells = {};
  m_offers = {};
  m_boundOffers = 0;
}

void PlayerFashionSys::ChangeSubSys(Sub subSys) {
  if (subSys == Sub::Upgrade) {
    auto* open = std::ranges::find_if(
        upgradeSystems, [this](auto& systems) { return PubMethod::CheckSysOpen(systems[ToInt(m_type)]); });
    if (open == std::end(upgradeSystems)) return Toast(2171);
    m_upgradeType = static_cast<FashionUpgradeType>(open - upgradeSystems);
    m_trainCost = EBuyType_Ticket;
    m_locks.Clear();
  }
  m_curSys = subSys;
  RefreshCurSys();
  GuideSys::ExcuteNextGuide();
}

void PlayerFashionSys::RefreshCurSys() {
  auto root = m_ui->GetRoot();
  bool isMain = m_curSys == Sub::Main,
       showsFigure = isMain || m_curSys == Sub::Shop || m_curSys == Sub::DisplayColor;
  for (int i = 0; i < static_cast<int>(std::size(panels)); ++i) Show(root, panels[i], i == ToInt(m_curSys));
  Show(root, "Figure", showsFigure);
  Show(root, "FashionList_Worn", isMain);
  Show(root, "SubBar", !isMain);
  constexpr const char* titles[] = {"", "衣装箱", "仕立屋", "融合", "仕立て", "染め物"};
  SetText(root, "Label_SubTitle", titles[ToInt(m_curSys)]);
  m_sys->ShowToggles(isMain);
  m_sys->ShowTicket(m_curSys != Sub::Main && m_curSys != Sub::DisplayColor);
  if (isMain) RefreshMain();
  if (m_curSys == Sub::Bag) RefreshBag();
  if (m_curSys == Sub::Shop) RefreshShop();
  if (m_curSys == Sub::Fuse) RefreshFuse();
  if (m_curSys == Sub::Upgrade) RefreshUpgrade();
  if (m_curSys == Sub::DisplayColor) {
    if (!m_coloring) m_coloring = New<ColoringDialog>(Panel(Sub::DisplayColor), m_character);
    m_coloring->Show();
  }
}

Ref<FashionItemData> PlayerFashionSys::Selected() const {
  return m_selected >= 0 && m_selected < m_items.Count() ? m_items[m_selected] : nullptr;
}

// --- The main panel: what is worn, and what it gives.

void PlayerFashionSys::RefreshMain() {
  m_character->ResetPlayerFashion();
  auto worn = FashionDataMgr::GetEquipFashions(m_type);
  auto levels = FashionDataMgr::GetEquipLockLevel(m_type);
  for (int i = 0; i < FashionDataMgr::places; ++i) {
    auto place = PlaceAt(i);
    auto& item = worn[i];
    Show(place, "Lock", levels[i] >= 0);
    Show(place, "Empty", levels[i] < 0 && !item);
    Show(place, "Equip", static_cast<bool>(item));
    Show(place, "Sprite_Tips", FashionDataMgr::IsCalling(m_type, i));
    SetText(place, "Label_Lock", Lang(2141, {levels[i]}));
    if (!item) continue;
    Widgets::SetSprite(place, "Sprite_Quality", PubMethod::GetQualityBGName(item->Quality, 0, false));
    Widgets::SetSprite(place, "Sprite_Fashion", item->Icon, PubMethod::GetAtlasByAtlasName(item->Atlas));
  }
  RefreshTotals();
}

void PlayerFashionSys::RefreshTotals() {
  auto own = List<Ref<SProInfo>>::New(), others = List<Ref<SProInfo>>::New();
  m_type == Type::Wing ? game_client_->wings_bag_->getEquipWingAttrAddition(own, others)
                       : game_client_->Fashion_bag_->getEquipFashionAttrAddition(own, others);
  auto grid = Panel(Sub::Main)->Find("PropertyList");
  int rows = 0;
  auto next = [&] {
    Widgets::Provide(grid, "PlayerSys/PlayerFashionSys/AllPropertyItem",
                     std::max(++rows, grid->ChildCount()));
    return grid->Child(rows - 1);
  };
  for (const char* key : CardInfoSystem::m_propsInfoList) {
    for (int i = 0; i < own.Count(); ++i) {
      if (own[i]->pro_index_ != getPropIndex(key)) continue;
      auto row = next();
      Show(row, "PropertyItem", true);
      Show(row, "EffectItem", false);
      Widgets::SetSprite(row, "Sprite_Property", VNPropIconDataMap::IconOf(key));
      SetText(row, "Label_Name", LanguageMap::Named(key));
      SetText(row, "Label_PlayerValue", Str("+", ToText(own[i]->pro_value_, "F0")));
      SetText(row, "Label_CardValue", Str("+", ToText(others[i]->pro_value_, "F1")));
    }
  }
  for (auto item : FashionDataMgr::GetEquipFashions(m_type)) {
    if (!item) continue;
    for (auto effect : item->EffectDatas) {
      auto row = next();
      Show(row, "PropertyItem", false);
      Show(row, "EffectItem", true);
      SetText(row, "Label_Effect",
              Str("[", PubMethod::GetQualityStringColor(effect->Quality), "]", effect->Effect));
    }
  }
  for (int i = rows; i < grid->ChildCount(); ++i) grid->Child(i)->SetActive(false);
  Show(Panel(Sub::Main), "NoProperty", !rows);
  grid->Get<Layout>()->Reposition();
  grid->Get<ScrollView>()->ResetPosition();
}

void PlayerFashionSys::OnClickPlace(int index) {
  if (FashionDataMgr::GetEquipLockLevel(m_type)[index] >= 0) return;
  m_place = index + 1;
  Settle(index);
  auto item = FashionDataMgr::GetEquipFashions(m_type)[index];
  item ? ShowWorn(item) : ChangeSubSys(Sub::Bag);
}

void PlayerFashionSys::Settle(int place) {
  if (place < 0 || place >= FashionDataMgr::places || !FashionDataMgr::Settle(m_type, place)) return;
  Show(PlaceAt(place), "Sprite_Tips", false);
  m_sys->ShowSubSysTips();
}

void PlayerFashionSys::ShowWorn(const Ref<FashionItemData>& item) {
  Show(m_ui->GetRoot(), "EquipFashionDialog", true);
  m_wornDetails->Refresh(item);
}

void PlayerFashionSys::OnDrag(int from, int to) {
  auto levels = FashionDataMgr::GetEquipLockLevel(m_type);
  if (from == to || levels[from] >= 0 || levels[to] >= 0) return;
  VornCore::HandleGMCmd(Str(Verb("dragFashion ", "dragWing "), from + 1, " ", to + 1));
}

// --- The bag: all garments, or those that could be worn at a place.

void PlayerFashionSys::Select(int index) {
  m_selected = index;
  auto& cells = m_curSys == Sub::Fuse ? m_fuseCells : m_bagCells;
  for (int i = 0; i < m_items.Count(); ++i) cells[i]->SetCurSelect(i == index);
  (m_curSys == Sub::Fuse ? m_fuseDetails : m_bagDetails)->Refresh(Selected());
}

// Empty cells fill the list.
static List<Ref<FashionItemData>> Padded(const List<Ref<FashionItemData>>& items, int least) {
  auto padded = items.Copy();
  while (padded.Count() < least) padded.Add(nullptr);
  return padded;
}

void PlayerFashionSys::RefreshBag() {
  constexpr int least = 28;
  m_items = m_place ? FashionDataMgr::GetBagFashions(m_type) : FashionDataMgr::GetUpgradeFashions(m_type);
  int index = 0;
  m_bagCells.Show(Padded(m_items, least), [&](PlayerFashionBagItem& cell, const Ref<FashionItemData>& item) {
    cell.Refresh(item);
    cell.OnClick({this,
                  [this](int clicked) {
                    if (clicked < m_items.Count()) Select(clicked);
                  }},
                 index++);
  });
  auto panel = Panel(Sub::Bag);
  Show(panel, "Btn_Equip", m_place && m_items.Count());
  Show(panel, "Btn_Sell", !m_place && m_items.Count());
  Show(panel, "Btn_Upgrade", !m_place && m_items.Count());
  Show(panel, "NoFashion", !m_items.Count());
  Select(0);
}

void PlayerFashionSys::OnEquip() {
  auto item = Selected();
  if (!item) return;
  m_recordFightNum = FightValue();
  VornCore::HandleGMCmd(Str(Verb("equipFashion ", "equipWings "), m_place, " ", item->Id));
  GuideSys::ExcuteNextGuide();
}
void PlayerFashionSys::OnTakeOff() {
  m_recordFightNum = FightValue();
  VornCore::HandleGMCmd(Str(Verb("unEquipFashion ", "removeEquipWings "), m_place));
}

void PlayerFashionSys::OnSell() {
  auto item = Selected();
  if (!item) return;
  if (item->Equip) return Toast(Lang(2180, {item->Name}));
  Text question = Lang(2181, {item->SellMoney, PubMethod::GetQualityStringColor(item->Quality), item->Name});
  Ask(question,
      {this, [=, this] { VornCore::HandleGMCmd(Str(Verb("sellFashion ", "sellWings "), item->Id)); }});
}

// --- The shop.

void PlayerFashionSys::RefreshShop() {
  m_items = FashionDataMgr::GetShopFashions(m_type);
  m_selected = -1;
  Show(Panel(Sub::Shop), "Offer", false);
  int index = 0;
  m_offers.Show(m_items, [&](UIBase& cell, const Ref<FashionItemData>& item) {
    auto root = cell.GetRoot();
    Widgets::SetSprite(root, "Sprite_Quality", PubMethod::GetQualityBGName(item->Quality, 0, false));
    Widgets::SetSprite(root, "Sprite_Item", item->Icon, PubMethod::GetAtlasByAtlasName(item->Atlas));
    SetText(root, "Label_Name", item->Name);
    SetText(root, "Label_Price",
            item->IsBought() ? Text(Str(item->CostDatas.Find(EBuyType_Ticket))) : Lang(2169));
    Show(root, "Sprite_Ticket", item->IsBought());
    if (index == m_boundOffers) {
      ++m_boundOffers;
      AddBtnMsg(root, {this, [this, index] { OnClickOffer(index); }});
    }
    ++index;
  });
}

void PlayerFashionSys::OnClickOffer(int index) {
  if (index >= m_items.Count()) return;
  m_selected = index;
  auto item = Selected();
  for (int i = 0; i < m_offers.Count(); ++i) Show(m_offers[i]->GetRoot(), "Sprite_CurSelect", i == index);
  m_character->TryFashion(item->Type, item->ItemId);
  auto offer = Panel(Sub::Shop)->Find("Offer");
  offer->SetActive(true);
  SetText(offer, "Label_OfferName",
          Str("[", PubMethod::GetQualityStringColor(item->Quality), "]", item->Name));
  SetText(offer, "Label_Content", item->Destript);
  bool isTooHigh = item->Level > game_client_->player_->player_level_;
  SetText(offer, "Label_Level", Str(isTooHigh ? "[ff9a80]" : "", "Lv.", item->Level));
  SetText(offer, "Label_Buff", item->BuffProperty);
  Text gains = "";
  for (auto line : item->PropertyDatas) gains = Str(gains, line->Name, "+", line->Property, "　");
  SetText(offer, "Label_Gains", gains);
  Text effects = "";
  for (auto line : item->EffectDatas) effects = Str(effects, line->Effect, "　");
  SetText(offer, "Label_Effects", effects);
  Show(offer, "Price", item->IsBought());
  SetText(offer, "Label_Money", Str(item->CostDatas.Find(EBuyType_Money)));
  SetText(offer, "Label_Ticket", Str(item->CostDatas.Find(EBuyType_Ticket)));
  m_trainCost = EBuyType_Ticket;
  offer->FindComponent<Toggle>("Toggle_Ticket")->SetValue(true);
}

void PlayerFashionSys::OnBuy() {
  constexpr int most = 99;
  auto item = Selected();
  if (!item || !item->CostDatas.Contains(m_trainCost)) return;
  int price = item->CostDatas[m_trainCost];
  auto data = New<BuyItemData>();
  data->Count = 1;
  data->MaxCount = most;
  data->BuyType = static_cast<EBuyType>(m_trainCost);
  data->Price = price;
  data->ItemIcon = item->Icon;
  data->UseAtlas = PubMethod::GetAtlasByAtlasName(item->Atlas);
  data->ItemName = item->Name;
  data->OwnCount = FashionDataMgr::GetFashionCount(item->Type, item->ItemId);
  data->QualityBgName = PubMethod::GetQualityBGName(item->Quality, 0, false);
  data->Quality = static_cast<std::uint8_t>(item->Quality);
  int currency = m_trainCost;
  AskCount(data, {this, [=, this](int count) {
                    double cost = 1.0 * price * count;
                    if (currency == EBuyType_Money && !PubMethod::CheckCanCost(ECostType_Money, cost)) return;
                    if (currency == EBuyType_Ticket && game_client_->player_->appearace_ticket_num_ < cost)
                      return PublicDialogSys::GetInstance()->ShowGetPathDialog(ERewardType_AppearanceCoin);
                    VornCore::HandleGMCmd(
                        Str(Verb("buyFashion ", "buyWings "), currency, " ", item->Id, " ", count));
                  }});
}

// --- Fusing: two of a quality, or many at once.

void PlayerFashionSys::RefreshFuse() {
  constexpr int least = 21;
  m_items = FashionDataMgr::GetFuseFashions(m_type);
  m_picks.Clear();
  m_pickQuality = -1;
  int index = 0;
  m_fuseCells.Show(Padded(m_items, least), [&](PlayerFashionBagItem& cell, const Ref<FashionItemData>& item) {
    cell.Refresh(item);
    cell.OnClick({this, &PlayerFashionSys::OnPick}, index++);
  });
  Select(0);
  RefreshPicks();
}

void PlayerFashionSys::RefreshPicks() {
  for (int i = 0; i < m_items.Count(); ++i) m_fuseCells[i]->SetSelected(m_picks.Contains(i));
  auto panel = Panel(Sub::Fuse);
  for (int i = 0; i < static_cast<int>(std::size(toggleQualities)); ++i)
    panel->FindComponent<Toggle>(Str("Toggle", i))->SetValue(m_pickQuality == toggleQualities[i]);
  for (int i = 0; i < 2; ++i) {
    auto slot = panel->Find(Str("Fashion_Add", i));
    auto item = i < m_picks.Count() ? m_items[m_picks[i]] : nullptr;
    Show(slot, "Equip", static_cast<bool>(item));
    if (!item) continue;
    Widgets::SetSprite(slot, "Sprite_Quality", PubMethod::GetQualityBGName(item->Quality, 0, false));
    Widgets::SetSprite(slot, "Sprite_Fashion", item->Icon, PubMethod::GetAtlasByAtlasName(item->Atlas));
  }
  SetText(panel, "Label_Picked",
          m_pickQuality < 0 ? Text(Str(m_picks.Count(), "/2")) : Text(Str(m_picks.Count(), "/", mostPicks)));
}

void PlayerFashionSys::OnPick(int index) {
  if (index >= m_items.Count()) return;
  int quality = m_pickQuality >= 0 ? m_pickQuality : m_picks.Count() ? m_items[m_picks[0]]->Quality : -1;
  int most = m_pickQuality >= 0 ? mostPicks : 2;
  if (!m_picks.Remove(index) && m_picks.Count() < most) {
    if (quality >= 0 && m_items[index]->Quality != quality) {
      Toast(m_type == Type::Wing ? 2163 : 2162);
    } else {
      m_picks.Add(index);
    }
  }
  Select(index);
  RefreshPicks();
}

void PlayerFashionSys::OnPickQuality(int quality) {
  m_pickQuality = m_pickQuality == quality ? -1 : quality;
  m_picks.Clear();
  for (int i = 0; i < m_items.Count() && m_pickQuality >= 0 && m_picks.Count() < mostPicks; ++i) {
    if (m_items[i]->Quality == quality) m_picks.Add(i);
  }
  RefreshPicks();
  GuideSys::ExcuteNextGuide();
}

void PlayerFashionSys::OnFuse() {
  if (m_picks.Count() < 2) return Toast("2つ選んでください");
  auto helper = FashionDataMgr::GetFuseItem(m_type);
  Text command = m_pickQuality < 0
                     ? Str(Verb("FuseFashion ", "FuseWings "), ToInt(helper.type))
                     : Str(Verb("FuseFashionArray ", "FuseWingsArray "), m_pickQuality, " ", m_picks.Count());
  for (int pick : m_picks) command = Str(command, " ", m_items[pick]->Id);
  VornCore::HandleGMCmd(m_pickQuality < 0 ? Str(command, " ", helper.id) : command);
}

// --- Improving.

void PlayerFashionSys::OnUpgradeType(FashionUpgradeType type) {
  m_upgradeType = type;
  m_locks.Clear();
  RefreshUpgrade();
  GuideSys::ExcuteNextGuide();
}

static Ref<SAppearaceBaptizeRefine> CostOf(const FashionItemData& item, FashionUpgradeType type) {
  int row = type == FashionUpgradeType::Baptize  ? 0
            : type == FashionUpgradeType::Refine ? 1
            : item.Type == Type::Clothes         ? 2
                                                 : 3;
  return getAppearaceBaptizeRefine(item.Quality, row);
}

void PlayerFashionSys::RefreshUpgrade() {
  auto panel = Panel(Sub::Upgrade);
  for (int i = 0; i < 3; ++i) {
    panel->Find(Str("Toggle", i))->SetActive(PubMethod::CheckSysOpen(upgradeSystems[i][ToInt(m_type)]));
    panel->FindComponent<Toggle>(Str("Toggle", i))->SetValue(i == ToInt(m_upgradeType));
  }
  auto item = FashionDataMgr::Find(m_type, m_upgradeId);
  m_upgradeDetails->Refresh(item);
  if (!item) return;
  constexpr int fixed = 2;  // a source whose garments have another limit
  int most = item->Source == fixed ? TruncateToInt(getGlobalVar("GV_DisplayFixEffectNum"))
                                   : getDisplayEffectsNum(EAppearaceType_Wing, item->Quality);
  SetText(panel, "Label_Effects", Str(Lang(2112), " (", item->EffectDatas.Count(), "/", most, ")"));
  bool trains = m_upgradeType == FashionUpgradeType::Strengthen,
       refines = m_upgradeType == FashionUpgradeType::Refine;
  m_upgradeDetails->ShowLocks(trains    ? FashionDetails::Lines::Both
                              : refines ? FashionDetails::Lines::Effects
                                        : FashionDetails::Lines::Properties,
                              m_locks);
  constexpr int what[] = {2190, 2191, 2192};
  SetText(panel, "Label_DoUpgrade", Lang(what[ToInt(m_upgradeType)]));
  constexpr const char* tells[] = {"能力を少しずつ最大まで伸ばします。",
                                   "能力の値を引き直します。鍵をかけた能力は変わりません。",
                                   "効果を引き直します。鍵をかけた効果は変わりません。"};
  SetText(panel, "Label_LockHint", tells[ToInt(m_upgradeType)]);
  auto cost = CostOf(*item, m_upgradeType);
  auto lock = getAppearanceLockEffect(m_locks.Count());
  Show(panel, "TrainCost", trains);
  Show(panel, "StoneCost", !trains);
  if (!cost) return;
  if (trains) {
    SetText(panel, "Label_TrainMoney", Str(cost->money_));
    SetText(panel, "Label_TrainTicket", Str(cost->money_));
    panel->FindComponent<Toggle>(m_trainCost == EBuyType_Money ? "Toggle_Money" : "Toggle_Ticket")
        ->SetValue(true);
    return;
  }
  int owned = game_client_->item_bag_->getItemCount(cost->consume_id_);
  auto stone = PubMethod::GetIconNameAndAtlas(ECostType_Item, cost->consume_id_);
  Widgets::SetSprite(panel, "Sprite_Stone", stone.icon, stone.atlas);
  SetText(panel, "Label_Stone",
          Str(owned < cost->consume_num_ ? "[ff9a80]" : "", owned, "/", cost->consume_num_));
  int diamonds = lock ? (refines ? lock->count_ : lock->wash_cost_) : 0;
  int missing = cost->consume_num_ - owned;
  if (missing > 0 && !refines && !m_stones->CanMake(cost->consume_id_, missing))
    diamonds += cost->consume_num_ * cost->money_;
  SetText(panel, "Label_LockMoney", Str(diamonds));
}

// One line at least stays free.
void PlayerFashionSys::OnLock(int index) {
  auto item = FashionDataMgr::Find(m_type, m_upgradeId);
  if (!item || m_upgradeType == FashionUpgradeType::Strengthen) return;
  bool refines = m_upgradeType == FashionUpgradeType::Refine;
  int lines = refines ? item->EffectDatas.Count() : item->PropertyDatas.Count();
  if (!m_locks.Remove(index)) {
    if (m_locks.Count() >= lines - 1) return Toast(refines ? 2173 : 2172);
    m_locks.Add(index);
  }
  RefreshUpgrade();
}

void PlayerFashionSys::OnUpgrade() {
  if (Clock::GameTime() < m_resultUntil) return;  // the last one is still being shown
  auto item = FashionDataMgr::Find(m_type, m_upgradeId);
  auto cost = item ? CostOf(*item, m_upgradeType) : nullptr;
  if (!cost) return;
  auto player = game_client_->player_;
  m_before.Clear();
  for (auto line : item->PropertyDatas) m_before.Add(line->Property);
  if (m_upgradeType == FashionUpgradeType::Strengthen) {
    if (m_trainCost == EBuyType_Money && !PubMethod::CheckCanCost(ECostType_Money, cost->money_)) return;
    if (m_trainCost == EBuyType_Ticket && player->appearace_ticket_num_ < cost->money_)
      return PublicDialogSys::GetInstance()->ShowGetPathDialog(ERewardType_AppearanceCoin);
    return VornCore::HandleGMCmd(Str("appearanceTrain ", ToInt(m_type), " ", item->Id, " ", m_trainCost));
  }
  int owned = game_client_->item_bag_->getItemCount(cost->consume_id_);
  auto lock = getAppearanceLockEffect(m_locks.Count());
  if (m_upgradeType == FashionUpgradeType::Refine) {
    if (item->Quality == 2) return Toast(m_type == Type::Wing ? 2167 : 2166);
    if (!item->EffectDatas.Count()) return Toast(2175);
    if (owned < cost->consume_num_) {
      if (m_stones->Offer(cost->consume_id_, cost->consume_num_ - owned)) return;
      return PublicDialogSys::GetInstance()->ShowGetPathDialog(static_cast<std::uint16_t>(cost->consume_id_));
    }
    if (PubMethod::CheckCanCost(ECostType_Money, lock ? lock->count_ : 0))
      Send(Verb("refineFashion", "refineWings"), false);
    return;
  }
  bool paysStones = owned < cost->consume_num_;
  if (paysStones && m_stones->Offer(cost->consume_id_, cost->consume_num_ - owned)) return;
  double diamonds =
      (lock ? lock->wash_cost_ : 0) + (paysStones ? 1.0 * cost->consume_num_ * cost->money_ : 0);
  auto roll = [=, this] {
    if (PubMethod::CheckCanCost(ECostType_Money, diamonds))
      Send(Verb("baptizeFashion", "baptizeWings"), paysStones);
  };
  if (!m_asksFirst) return roll();
  auto answer = [=, this](DialogEventType button, Value) {
    m_asksFirst = !PublicDialogSys::GetInstance()->GetTextToggleValue();
    if (button == DialogEventType::RightBtn) roll();
  };
  PublicDialogSys::GetInstance()->ShowTextDialog(Lang(2174), {this, answer}, TextDialogType::TwoBtn, 100,
                                                 false, false, false, true);
}

void PlayerFashionSys::Send(const Text& verb, bool paysStones) {
  auto item = FashionDataMgr::Find(m_type, m_upgradeId);
  if (!item) return;
  m_lockIds.Clear();
  Text command = Str(verb, " ", item->Id, " ", paysStones ? 1 : 0, " ", m_locks.Count());
  for (int line : m_locks) {
    int id = m_upgradeType == FashionUpgradeType::Refine ? item->EffectDatas[line]->EffectId
                                                         : item->PropertyIds[line];
    m_lockIds.Add(id);
    command = Str(command, " ", id);
  }
  VornCore::HandleGMCmd(command);
}

// --- Answers. Without the screen there is nothing to show.

void PlayerFashionSys::HandleWorn(int place) {
  constexpr float seconds = 1.2f;
  PubMethod::ResetLocalLobbyPlayerFashion();
  if (!m_ui) return;
  Settle(place - 1);
  m_curSys = Sub::Main;
  RefreshCurSys();
  m_character->PlayShowClip();
  int now = FightValue();
  if (now > m_recordFightNum && m_recordFightNum)
    m_valueChangeUi->PlayerLerper(m_recordFightNum, now, seconds, m_recordFightNum);
  m_recordFightNum = 0;
}

void PlayerFashionSys::HandleTakenOff() {
  PubMethod::ResetLocalLobbyPlayerFashion();
  if (!m_ui) return;
  Show(m_ui->GetRoot(), "EquipFashionDialog", false);
  RefreshCurSys();
}
void PlayerFashionSys::HandleMoved(bool succeeded, int from, int to) {
  if (!succeeded) return;
  PubMethod::ResetLocalLobbyPlayerFashion();
  if (!m_ui) return;
  Settle(from - 1);
  Settle(to - 1);
  RefreshCurSys();
}

void PlayerFashionSys::HandleShowAppearance() {
  PubMethod::ResetLocalLobbyPlayerFashion();
  if (m_ui)
    m_ui->GetRoot()
        ->FindComponent<Toggle>("Toggle_ShowFashion")
        ->SetValue(!game_client_->player_->show_appearace_);
}

void PlayerFashionSys::HandleBought(List<int> ids) {
  auto item = m_ui && ids.Count() ? FashionDataMgr::Find(m_type, ids.Last()) : nullptr;
  if (!item) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog({item->GetReward(ids.Count())}, false, nullptr, "Plan1");
  PubMethod::PlaySound(AudioType::GetReward);
}
void PlayerFashionSys::HandleSold() {
  if (m_ui) RefreshCurSys();
}

// What comes of two of a quality is no better when it failed.
void PlayerFashionSys::HandleFusedTwo(int quality, int id) {
  auto made = FashionDataMgr::Find(m_type, id);
  bool failed = made && made->Quality <= quality;
  failed ? HandleFused(List<int>::New(), {id}) : HandleFused({id}, List<int>::New());
}

void PlayerFashionSys::HandleFused(List<int> succeeded, List<int> failed) {
  constexpr float untilShown = 1.0f;
  if (!m_ui) return;
  auto rewards = List<Ref<PlayerReward>>::New();
  for (auto& ids : {succeeded, failed}) {
    for (int id : ids) {
      if (auto item = FashionDataMgr::Find(m_type, id)) rewards.Add(item->GetReward(1));
    }
  }
  PubMethod::PlaySound("Sound_Strengthen");
  Widgets::Replay(m_ui->GetRoot()->Find("FXU_FashionFusePanel"));
  bool isFailure = !succeeded.Count();
  Text tips = m_pickQuality < 0
                  ? Text(isFailure ? "融合に失敗しました。同じ品質の品が1つ残ります。" : "")
                  : Lang(m_type == Type::Wing ? 2165 : 2164,
                         {2 * (succeeded.Count() + failed.Count()), succeeded.Count(), failed.Count()});
  auto show = [=, this] {
    if (isFailure) RewardBoxDialogUIMgr::GetInstance()->SetTitle(ERewardBoxDialogTitleType::SynthesisFailure);
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false, nullptr, "Plan1");
    if (!tips.IsEmpty()) RewardBoxDialogUIMgr::GetInstance()->SetTips(tips);
    if (m_curSys == Sub::Fuse) RefreshFuse();
  };
  TimerHelper::KillTimer(m_timer);
  m_timer = TimerHelper::SetTimer({this, show}, untilShown);
}

void PlayerFashionSys::HandleUpgraded(int kind, int id) {
  if (!m_ui || m_curSys != Sub::Upgrade) return;
  constexpr double resultShows = 1;
  m_resultUntil = Clock::GameTime() + resultShows;
  PubMethod::PlaySound(AudioType::JobDone);
  Widgets::Replay(m_ui->GetRoot()->Find("FXU_FuWenQiangHua"));
  // What was locked may stand at another line now.
  m_locks.Clear();
  auto item = FashionDataMgr::Find(m_type, id);
  for (int line = 0; item && kind == 0 && line < item->PropertyIds.Count(); ++line)
    if (m_lockIds.Contains(item->PropertyIds[line])) m_locks.Add(line);
  for (int line = 0; item && kind == 1 && line < item->EffectDatas.Count(); ++line)
    if (m_lockIds.Contains(item->EffectDatas[line]->EffectId)) m_locks.Add(line);
  RefreshUpgrade();
  auto changes = List<int>::New();
  for (int i = 0; item && kind != 1 && i < item->PropertyDatas.Count(); ++i)
    changes.Add(item->PropertyDatas[i]->Property - (i < m_before.Count() ? m_before[i] : 0));
  m_upgradeDetails->ShowChanges(changes);
}
