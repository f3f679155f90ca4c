/*
 * Runs the wardrobe as a round of command and answer: a click sends a text command through
 * VornCore, and the Handle methods redraw when the answer comes, so nothing is drawn as worn,
 * moved or sold beforehand. Three fields steer what is drawn: m_type picks clothes or wings,
 * m_curSys the panel, and m_place what the bag lists. Enter builds the screen at its first use and
 * has to come before whatever needs m_ui. Steps the player takes go through ChangeSubSys, which
 * moves the guide on; answers call RefreshCurSys directly and leave the guide alone.
 */
#include "game/appearance/wardrobe/PlayerFashionSys.h"

#include "abi/ActivityEnums.h"
#include "abi/AppearanceEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/appearance/lord/PlayerSys.h"
#include "game/appearance/lord/PlayerSysCharacter.h"
#include "game/appearance/outfits/FashionStones.h"
#include "game/appearance/wardrobe/ColoringDialog.h"
#include "game/appearance/wardrobe/FashionDataMgr.h"
#include "game/appearance/wardrobe/FashionFusePanel.h"
#include "game/appearance/wardrobe/FashionShopPanel.h"
#include "game/appearance/wardrobe/FashionUpgradePanel.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/DestroyOne.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/WingsBag.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/AdaptiveWindow.h"
#include "game/ui/widgets/ReplaceFashionList.h"
#include "game/ui/widgets/RotateViewPlayer.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;
using Widgets::Show;
using Type = PlayerFashionType;
using Sub = FashionSubSys;

static const Theme::Names wardrobeNames{
    {"icon_suozi", "lock"}, {"icon_suozikai", "key"}, {"fashionable", "clothes"}};

namespace {

// Indexed by the value of FashionSubSys, so the order must follow the enum: Upgrade = 4 finds
// "FashionUpgradePanel".
constexpr const char* panels[] = {"FashionMainPanel", "FashionBagPanel",     "FashionShopPanel",
                                  "FashionFusePanel", "FashionUpgradePanel", "ColoringSys"};

}  // namespace

PlayerFashionSys::PlayerFashionSys(Ref<GameObject> root, Back<PlayerSys> sys) : m_root(root), m_sys(sys) {}

Ref<GameObject> PlayerFashionSys::Panel(Sub subSys) const {
  return m_ui->GetRoot()->Find(panels[ToInt(subSys)]);
}
// Counts from 0, unlike m_place and the places in commands and answers, which count from 1.
Ref<GameObject> PlayerFashionSys::PlaceAt(int index) const {
  return m_ui->GetRoot()->Find("FashionList_Worn")->Find(Str("EquipFashion", index));
}

// --- The screen.

void PlayerFashionSys::Build() {
  // The order matters here: the shop is handed m_character and the upgrade panel m_stones, so both
  // must exist first. BindPanels comes last because it hangs its actions on the loaded tree.
  m_ui = New<UIBase>("PlayerSys/PlayerFashionSys/PlayerFashionSys", m_root);
  m_character = New<PlayerSysCharacter>();
  m_valueChangeUi = New<FightingValueChangeUI>("PlayerSys/PowerChange");
  m_stones = New<FashionStones>(m_ui->GetRoot());
  auto root = m_ui->GetRoot();
  Ref<IPlayerFashionSysCallback> callback(this);
  m_bagDetails = New<FashionDetails>(Panel(Sub::Bag)->Find("FashionInfo"), callback);
  m_wornDetails = New<FashionDetails>(root->Find("EquipFashionDialog")->Find("Panel_Content"), callback);
  m_bagCells = CellsOf<PlayerFashionBagItem>(Panel(Sub::Bag)->Find("FashionList"),
                                             "PlayerSys/PlayerFashionSys/FashionBagItem");
  m_shop = New<FashionShopPanel>(Panel(Sub::Shop), m_character);
  m_fuse = New<FashionFusePanel>(Panel(Sub::Fuse), callback);
  m_upgrade = New<FashionUpgradePanel>(Panel(Sub::Upgrade), callback, m_stones);
  auto figure = root->FindComponent<TextureWidget>("Texture_Role");
  figure->SetMainTexture(m_character->GetPicture());
  // A drag over the picture turns the model that is drawn into it.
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
                               // Zero makes the bag list garments for selling and improving
                               // instead of for one place. It must be set before ChangeSubSys,
                               // since RefreshBag reads it at once.
                               m_place = 0;
                               ChangeSubSys(subSys);
                             }});
  }
  auto places = root->Find("FashionList_Worn")->GetOrAdd<ReplaceFashionList>();
  places->ClickAction = {this, &PlayerFashionSys::OnClickPlace};
  places->ReplaceAction = {this, &PlayerFashionSys::OnDrag};
  AddBtnMsg(root, "Toggle_ShowFashion", {this, [] {
                                           // Sends the opposite of the player's present state; the
                                           // toggle itself is set from that state in
                                           // HandleShowAppearance.
                                           int isShown = game_client_->player_->show_appearace_;
                                           VornCore::HandleGMCmd(Str("setShowAppearce ", isShown ? 0 : 1));
                                         }});
  AddBtnMsg(root, "Btn_Equip", {this, [this] { OnEquip(); }});
  AddBtnMsg(root, "Btn_Sell", {this, [this] { OnSell(); }});
  // Choose runs before the panel changes, so that the upgrade panel's Refresh already has its
  // garment. If it refuses, a toast shows and the present panel stays.
  auto improve = [this](const Ref<FashionItemData>& item) {
    if (!item) return;
    m_upgrade->Choose(m_type, item->Id) ? ChangeSubSys(Sub::Upgrade) : Toast(2171);  // "Strengthening..."
  };
  AddBtnMsg(Panel(Sub::Bag), "Btn_Upgrade", {this, [=, this] { improve(Selected()); }});

  auto dialog = root->Find("EquipFashionDialog");
  AddBtnMsg(dialog, "Btn_Remove", {this, [this] { OnTakeOff(); }});
  AddBtnMsg(dialog, "Btn_Upgrade", {this, [=, this] {
                                      dialog->SetActive(false);
                                      // Read at the time of the click, from the place last
                                      // touched: m_place 3 takes index 2.
                                      improve(FashionDataMgr::GetEquipFashions(m_type)[m_place - 1]);
                                    }});
  for (const char* close : {"Btn_Close", "Sprite_BlackBg"}) {
    AddBtnMsg(dialog, close, {this, [=] { dialog->SetActive(false); }});
  }
}

// Switching between clothes and wings comes through here too: the same widgets get other titles,
// and the refresh at the end fills them for the new m_type.
void PlayerFashionSys::Enter(Type type) {
  if (!m_ui) Build();
  m_type = type;
  m_ui->Enable(true);
  auto root = m_ui->GetRoot();
  Widgets::SetName(root, "Label_RoleName", game_client_->player_->playerName_);
  SetText(root, "Label_Title", Lang(type == Type::Wing ? 2159 : 2158));
  SetText(root, "Label_Toggle", Lang(type == Type::Wing ? 2161 : 2160));
  // Wings can't be dyed, and clothes only once that part of the game is open.
  Show(root, "Button_DisplayColor",
       type == Type::Clothes && PubMethod::CheckSysOpen(ELimitSystemType_DisplayColor));
  HandleShowAppearance();
  // Set directly and not by ChangeSubSys, so that merely entering the screen doesn't move the
  // guide on.
  if (!m_curSys.IsAsLeft()) m_curSys = Sub::Main;
  RefreshCurSys();
}

// Before Build there is no m_valueChangeUi, so a call then does nothing.
void PlayerFashionSys::Update(double time) {
  if (m_valueChangeUi) m_valueChangeUi->Update(time);
}

void PlayerFashionSys::Destroy() {
  DestroyOne(m_stones);
  DestroyOne(m_coloring);
  DestroyOne(m_character);
  DestroyOne(m_valueChangeUi);
  DestroyOne(m_ui);
  // With these cleared, answers about fusing and upgrading that come later are dropped by the
  // checks in their handlers.
  m_fuse = nullptr;
  m_shop = nullptr;
  m_upgrade = nullptr;
  m_bagDetails = m_wornDetails = nullptr;
  m_bagCells = {};
}

void PlayerFashionSys::ChangeSubSys(Sub subSys) {
  m_curSys = subSys;
  RefreshCurSys();
  GuideSys::ExcuteNextGuide();
}

// Redraws everything that depends on m_curSys, and may be called again at any time. Each panel is
// shown or hidden first, and then only the one that shows is filled.
void PlayerFashionSys::RefreshCurSys() {
  auto root = m_ui->GetRoot();
  bool isMain = m_curSys == Sub::Main,
       showsFigure = isMain || m_curSys == Sub::Shop || m_curSys == Sub::DisplayColor;
  for (int i = 0; i < static_cast<int>(std::size(panels)); ++i) Show(root, panels[i], i == ToInt(m_curSys));
  Show(root, "Figure", showsFigure);
  Show(root, "FashionList_Worn", isMain);
  Show(root, "SubBar", !isMain);
  // Also indexed by FashionSubSys; the main panel's entry is empty, as SubBar is hidden there.
  constexpr const char* titles[] = {"", "衣装箱", "仕立屋", "融合", "仕立て", "染め物"};
  SetText(root, "Label_SubTitle", titles[ToInt(m_curSys)]);
  m_sys->ShowToggles(isMain);
  m_sys->ShowTicket(m_curSys != Sub::Main && m_curSys != Sub::DisplayColor);
  if (isMain) RefreshMain();
  if (m_curSys == Sub::Bag) RefreshBag();
  if (m_curSys == Sub::Shop) m_shop->Refresh(m_type);
  if (m_curSys == Sub::Fuse) m_fuse->Open(m_type);
  if (m_curSys == Sub::Upgrade) m_upgrade->Refresh();
  if (m_curSys == Sub::DisplayColor) {
    // Made when dyeing is first opened and then kept until Destroy.
    if (!m_coloring) m_coloring = New<ColoringDialog>(Panel(Sub::DisplayColor), m_character);
    m_coloring->Show();
  }
}

// An index outside the list counts as no choice, as with an empty bag or a list that has shrunk
// below it. Callers must expect null.
Ref<FashionItemData> PlayerFashionSys::Selected() const {
  return m_selected >= 0 && m_selected < m_items.Count() ? m_items[m_selected] : nullptr;
}

// --- The main panel: what is worn, and what it gives.

void PlayerFashionSys::RefreshMain() {
  // The shop and the dyeing panel work on this same character, so it is put back before the main
  // panel shows it.
  m_character->ResetPlayerFashion();
  auto worn = FashionDataMgr::GetEquipFashions(m_type);
  // A level of 0 or more means the place is locked until that level; a negative one means it is
  // open.
  auto levels = FashionDataMgr::GetEquipLockLevel(m_type);
  for (int i = 0; i < FashionDataMgr::places; ++i) {
    auto place = PlaceAt(i);
    auto& item = worn[i];
    Show(place, "Lock", levels[i] >= 0);
    Show(place, "Empty", levels[i] < 0 && !item);
    Show(place, "Equip", static_cast<bool>(item));
    Show(place, "Sprite_Tips", FashionDataMgr::IsCalling(m_type, i));
    SetText(place, "Label_Lock", Lang(2141, {levels[i]}));  // "Opens at level {0}"
    if (!item) continue;
    Widgets::SetSprite(place, "Sprite_Quality", PubMethod::GetQualityBGName(item->Quality, 0, false));
    Widgets::SetSprite(place, "Sprite_Fashion", item->Icon, PubMethod::GetAtlasByAtlasName(item->Atlas));
  }
  RefreshTotals();
  m_sys->ShowSubSysTips();
}

// Builds one list from two sources: first a row for each property, then a row for each effect of
// what is worn. Both kinds use the same row template, with one half of it hidden.
void PlayerFashionSys::RefreshTotals() {
  auto own = List<Ref<SProInfo>>::New(), others = List<Ref<SProInfo>>::New();
  m_type == Type::Wing ? game_client_->wings_bag_->getEquipWingAttrAddition(own, others)
                       : game_client_->Fashion_bag_->getEquipFashionAttrAddition(own, others);
  auto grid = Panel(Sub::Main)->Find("PropertyList");
  int rows = 0;
  // Hands out the next row, making one only when the grid has run out. Asking for the larger
  // number keeps rows from an earlier, longer list: with 12 there and 5 needed, it asks for 12
  // each time.
  auto next = [&] {
    Widgets::Provide(grid, "PlayerSys/PlayerFashionSys/AllPropertyItem",
                     std::max(++rows, grid->ChildCount()));
    return grid->Child(rows - 1);
  };
  // The outer loop runs over the keys so that rows follow the order of m_propsInfoList, not that
  // of the bag's answer.
  for (const char* key : CardInfoSystem::m_propsInfoList) {
    for (int i = 0; i < own.Count(); ++i) {
      if (own[i]->pro_index_ != getPropIndex(key)) continue;
      auto row = next();
      Show(row, "PropertyItem", true);
      Show(row, "EffectItem", false);
      Widgets::SetSprite(row, "Sprite_Property", VNPropIconDataMap::IconOf(key));
      SetText(row, "Label_Name", LanguageMap::Named(key));
      SetText(row, "Label_PlayerValue", Str("+", PubMethod::Amount(own[i]->pro_value_)));
      // Read with the index found in own, so the two lists must run in step.
      SetText(row, "Label_CardValue", Str("+", PubMethod::Amount(others[i]->pro_value_)));
    }
  }
  // Effects are not added up: two garments with the same effect give two rows.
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
  // Rows left from a longer list would still show old values.
  for (int i = rows; i < grid->ChildCount(); ++i) grid->Child(i)->SetActive(false);
  Show(Panel(Sub::Main), "NoProperty", !rows);
  grid->Get<Layout>()->Reposition();
  grid->Get<ScrollView>()->ResetPosition();
}

// An open place leads to the bag when it is empty and to the dialog of its garment otherwise; a
// locked one does nothing.
void PlayerFashionSys::OnClickPlace(int index) {
  if (FashionDataMgr::GetEquipLockLevel(m_type)[index] >= 0) return;
  // Set before either way is taken: the bag lists by it, and the dialog's buttons use it to take
  // off or improve.
  m_place = index + 1;
  if (FashionDataMgr::IsCalling(m_type, index)) Settle(index);  // or it calls once something can be worn
  auto item = FashionDataMgr::GetEquipFashions(m_type)[index];
  if (!item) return ChangeSubSys(Sub::Bag);
  ShowWorn(item);
  PlayerSys* sys = m_sys.Get().Get();
  // Repeats the whole click and doesn't keep the item, so the dialog shows what is worn at that
  // place by then.
  Visit::OpensAgain(m_ui->GetRoot()->Find("EquipFashionDialog"),
                    {sys, [=] { sys->Wardrobe()->OnClickPlace(index); }});
}

void PlayerFashionSys::Settle(int place) {
  // Answers pass their place less one, so the range is checked here: a place of 0 becomes -1 and
  // is ignored. When FashionDataMgr::Settle returns false, the tips are left as they are.
  if (place < 0 || place >= FashionDataMgr::places || !FashionDataMgr::Settle(m_type, place)) return;
  Show(PlaceAt(place), "Sprite_Tips", false);
  m_sys->ShowSubSysTips();
}

void PlayerFashionSys::ShowWorn(const Ref<FashionItemData>& item) {
  auto dialog = m_ui->GetRoot()->Find("EquipFashionDialog");
  dialog->SetActive(true);
  m_wornDetails->Refresh(item);
  // The content has to be laid out for the new garment before the window is fitted to it.
  dialog->FindComponent<Layout>("Panel_Content")->Reposition();
  dialog->Get<AdaptiveWindow>()->ReSize();
}

// Both places must be open. Indexes from 0 become places from 1: a drag from 0 to 2 sends
// "dragFashion 1 3", and HandleMoved redraws after the answer.
void PlayerFashionSys::OnDrag(int from, int to) {
  auto levels = FashionDataMgr::GetEquipLockLevel(m_type);
  if (from == to || levels[from] >= 0 || levels[to] >= 0) return;
  VornCore::HandleGMCmd(
      Str(FashionDataMgr::VerbFor(m_type, "dragFashion ", "dragWing "), from + 1, " ", to + 1));
}

// --- The bag: all garments, or those that could be worn at a place.

void PlayerFashionSys::Select(int index) {
  // Stored first, because Selected() reads it for the details below. The cells must already match
  // m_items, which is why RefreshBag fills them before it selects.
  m_selected = index;
  for (int i = 0; i < m_items.Count(); ++i) m_bagCells[i]->SetCurSelect(i == index);
  m_bagDetails->Refresh(Selected());
}

void PlayerFashionSys::RefreshBag() {
  constexpr int least = 35;  // what the bag shows at once
  m_items = m_place ? FashionDataMgr::GetBagFashions(m_type) : FashionDataMgr::GetUpgradeFashions(m_type);
  ShowGarments(m_bagCells, m_items, least, {this, [this](int clicked) {
                                              // There may be more cells than garments: with 10
                                              // garments, a click on the thirteenth cell is
                                              // ignored.
                                              if (clicked < m_items.Count()) Select(clicked);
                                            }});
  auto panel = Panel(Sub::Bag);
  // Equip needs a place to go to, so it never shows together with Sell and Upgrade; with nothing
  // listed, none of the three shows.
  Show(panel, "Btn_Equip", m_place && m_items.Count());
  Show(panel, "Btn_Sell", !m_place && m_items.Count());
  Show(panel, "Btn_Upgrade", !m_place && m_items.Count());
  Show(panel, "NoFashion", !m_items.Count());
  // Select is called even for an empty bag, so that the details are refreshed with null and don't
  // keep the last garment.
  Select(m_selected.IsAsLeft() ? m_selected : 0);
}

void PlayerFashionSys::OnEquip() {
  auto item = Selected();
  if (!item) return;
  // Must come before the command: HandleWorn compares the lord's new value with the one noted
  // here.
  m_valueChangeUi->Note(getPlayerCardSid());
  VornCore::HandleGMCmd(
      Str(FashionDataMgr::VerbFor(m_type, "equipFashion ", "equipWings "), m_place, " ", item->Id));
  GuideSys::ExcuteNextGuide();
}
void PlayerFashionSys::OnTakeOff() {
  // m_place is still the place whose dialog is open; HandleTakenOff closes that dialog when the
  // answer comes.
  VornCore::HandleGMCmd(
      Str(FashionDataMgr::VerbFor(m_type, "unEquipFashion ", "removeEquipWings "), m_place));
}

void PlayerFashionSys::OnSell() {
  auto item = Selected();
  if (!item) return;
  // Checked before the question, so no command is sent for a garment that is worn.
  if (item->Equip) return Toast(Lang(2180, {item->Name}));  // "{0} is worn and can't be sold"
  // "Sell [{1}]{2}[-] for {0} fashion coins?"
  Text question = Lang(2181, {item->SellMoney, PubMethod::GetQualityStringColor(item->Quality), item->Name});
  // The item is captured, so the sale concerns the garment named in the question even if another
  // is selected meanwhile.
  Ask(question,
      {this, [=, this] {
         VornCore::HandleGMCmd(Str(FashionDataMgr::VerbFor(m_type, "sellFashion ", "sellWings "), item->Id));
       }});
}

// --- Answers. Without the screen there is nothing to show.

void PlayerFashionSys::HandleWorn(int place) {
  // The figure in the lobby changes whether or not the wardrobe was ever opened, so this comes
  // before the check of m_ui.
  PubMethod::ResetLocalLobbyPlayerFashion();
  if (!m_ui) return;
  Settle(place - 1);
  // Whatever panel was open, the player is brought back to the figure to see the new garment. The
  // clip plays after the refresh has dressed it.
  m_curSys = Sub::Main;
  RefreshCurSys();
  m_character->PlayShowClip();
  int lord = getPlayerCardSid();
  // Only a rise is told: with 1000 noted, 1050 is announced, while 1000 or 950 passes in silence.
  if (getUnitZhanLi(lord) > m_valueChangeUi->Noted()) m_valueChangeUi->Tell(lord);
}

void PlayerFashionSys::HandleTakenOff() {
  PubMethod::ResetLocalLobbyPlayerFashion();
  if (!m_ui) return;
  Show(m_ui->GetRoot(), "EquipFashionDialog", false);
  // Must be decided before the refresh, which would otherwise fill the upgrade panel without a
  // garment.
  if (m_curSys == Sub::Upgrade && !m_upgrade->HasGarment()) m_curSys = Sub::Bag;  // it was only lent
  if (m_curSys != Sub::Fuse) RefreshCurSys();  // what is fused goes too, and the panel shows what comes of it
}
void PlayerFashionSys::HandleMoved(bool succeeded, int from, int to) {
  // Nothing was moved on screen during the drag, so a refusal needs no undoing.
  if (!succeeded) return;
  PubMethod::ResetLocalLobbyPlayerFashion();
  if (!m_ui) return;
  // Both ends of the move stop calling for attention, as either may now hold another garment.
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
  // The count is checked before Last() is called, so an empty answer ends quietly. The last
  // garment stands for the whole purchase: ids 7, 8 and 9 show garment 9 with a count of 3.
  auto item = m_ui && ids.Count() ? FashionDataMgr::Find(m_type, ids.Last()) : nullptr;
  if (!item) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog({item->GetReward(ids.Count())}, false);
  PubMethod::PlaySound(AudioType::GetReward);
}
void PlayerFashionSys::HandleSold() {
  // The sold garment leaves the list only here, when RefreshBag fetches it anew.
  if (m_ui) RefreshCurSys();
}
void PlayerFashionSys::HandleFusedTwo(int quality, int id) {
  if (m_fuse) m_fuse->HandleFusedTwo(quality, id);
}
void PlayerFashionSys::HandleFused(List<int> succeeded, List<int> failed) {
  if (m_fuse) m_fuse->HandleFused(succeeded, failed);
}
void PlayerFashionSys::HandleUpgraded(int kind, int id) {
  if (m_upgrade) m_upgrade->HandleUpgraded(kind, id);
}
void PlayerFashionSys::OnLockProperty(int index) {
  if (m_upgrade) m_upgrade->OnLock(index);
}
