/*
 * Draws the buildings page: three tabs, the hall's panel, the lists of other buildings, a window
 * for one building, a confirmation dialog and a result panel. FamilyBulidMgrSys pushes data in
 * through SetData and SetRetPoint, and taps go back to it through m_owner, so no command is sent
 * from here. What a tap does is decided by flags in the last data shown. The dialog keeps the
 * callback it was given until the player confirms.
 */
#include "game/family/buildings/FamilyBulidMgrSysUI.h"

#include "abi/FamilyRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Changes.h"
#include "game/family/buildings/FamilyBulidMgrSys.h"
#include "game/family/buildings/FamilyBulidMgrSysPredefine.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/native/Client.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using VNCommonFunc::AddBtnMsg;
using Widgets::SetSprite;
using Widgets::SetText;

namespace {

// The keys are the same ten picture names that the Elements() table gives out as icons.
const Theme::Names names{{"juntuan_Active_1", "helmet"}, {"juntuan_Active_2", "sword"},
                         {"juntuan_Active_3", "bell"},   {"juntuan_Active_4", "reels"},
                         {"juntuan_Active_5", "chat"},   {"juntuan_Active_6", "shop"},
                         {"juntuan_Active_7", "coin"},   {"juntuan_picture_8", "hongbao"},
                         {"juntuan_picture_9", "gem"},   {"juntuan_picture_10", "Sky_Iron"}};

struct Page {
  FamilyFuncType type;
  const char* tab;
  int title;
};
// The constructor, SetData and SetRetPoint all walk this table, so a tab's type, button and title
// text are paired only here.
constexpr Page pages[] = {{FamilyFuncType::Chamber, "Button_Chamber", 685},
                          {FamilyFuncType::Welfare, "Button_Welfare", 683},
                          {FamilyFuncType::WorkShop, "Button_WorkShop", 684}};

void ShowPicture(const Ref<GameObject>& root, const char* name, const Text& picture) {
  if (auto sprite = root->FindComponent<Sprite>(name)) sprite->SetSpriteName(picture);
}

// Serves both the hall's panel and a building's window, since the data of both derives from
// FamilyStock. The root must hold both sliders.
void ShowStock(const Ref<GameObject>& root, const FamilyStock& stock) {
  root->FindComponent<Slider>("Slider_Coin")->SetValue(stock.m_coinHave);
  root->FindComponent<Slider>("Slider_HuFu")->SetValue(stock.m_hufuHave);
  SetText(root, "Label_Coin", stock.m_curCoin);
  SetText(root, "Label_HuFu", stock.m_curHufu);
}

// What the building is called; the row also tells when it opens.
Ref<FamilyLevelUpData> ShowName(const Ref<GameObject>& root, const char* label,
                                const WorkShopItemData& data) {
  auto row = FamilyLevelUpDataMap::RowOf(data.m_giftType);
  SetText(root, label, row ? row->m_sysName : Text(""));
  return row;
}

// A line beyond the end of the list is hidden rather than left with its old text: with two texts,
// index 1 is shown and index 2 is not.
void ShowLine(const Ref<GameObject>& line, const List<Text>& lines, int index) {
  line->SetActive(index < lines.Count());
  if (index < lines.Count()) SetText(line, "Label_Des", lines[index]);
}

}  // namespace

// --- A building in a list.

void WorkShopItem::Show(const Ref<WorkShopItemData>& data) {
  // Kept because the tap handler set up in FamilyBulidMgrSysUI::SetData reads it at the time of
  // the tap.
  m_data = data;
  ShowPicture(m_root, "ItemIcon", data->m_icon);
  Widgets::Show(m_root, "Open", data->m_activate);
  Widgets::Show(m_root, "Close", !data->m_activate);
  auto row = ShowName(m_root, "Label_Name", *data);
  SetText(m_root, "Label_Lev", Str("Lv.", data->m_curLev));
  SetText(m_root, "Label_Locked", row ? Lang(865, {row->m_limitLevel}) : Text(""));  // "at family level {0}"
}
void WorkShopItem::ShowRedPoint(bool active) {
  Widgets::Show(m_root, "Sprite_Point", active);
}

// --- The window of one.

ElementPanel::ElementPanel(Ref<GameObject> parent, Back<FamilyBulidMgrSys> owner)
    : UIBase("FamilySys/FamilyBulidMgrSys/WorkShopElementPanel", parent), m_owner(owner) {
  // Both looks of the button share one handler, so a tap on the unavailable one still gets an
  // explanation.
  for (const char* button : {"GetCoin", "NoGetCoin"}) {
    AddBtnMsg(m_root, button, {this, [this] { OnLevelUp(); }});
  }
  for (const char* name : {"Button_Close", "Sprite_BlackBg"})
    AddBtnMsg(m_root, name, {this, [this] { Enable(false); }});
  Enable(false);
}

void ElementPanel::OnLevelUp() {
  // The type tells the owner whose answer to expect, and the build index is what goes into the
  // command.
  if (m_data->m_isUpLev) return m_owner->ElementLevelUp(m_data->m_giftType, m_data->m_defType);
  Toast(m_data->m_chamberLevUp ? m_data->m_power : Lang(709));  // "Your post may not raise the level"
}

// The data is stored before Fill is registered, because Fill takes the building's type from it.
void ElementPanel::SetData(const Ref<WorkShopItemData>& data) {
  m_data = data;
  Enable(true);
  Follow(m_root, {this, &ElementPanel::Fill});
}

void ElementPanel::Fill() {
  // Only the type is kept from the earlier data; everything else is computed again. The new object
  // also replaces m_data, so OnLevelUp judges by the same figures the player sees.
  auto data = m_data = New<WorkShopItemData>(m_data->m_giftType);
  Widgets::Show(m_root, "GetCoin", data->m_isUpLev);
  Widgets::Show(m_root, "NoGetCoin", !data->m_isUpLev);
  ShowPicture(m_root, "Sprite_Icon", data->m_icon);
  ShowName(m_root, "Label_Title", *data);
  SetText(m_root, "Label_Lev", Str(data->m_curLev));
  SetText(m_root, "Label_Des", data->m_des);
  ShowStock(m_root, *data);
  auto showCost = [this](const char* name, int cost, bool isLacking) {
    auto label = m_root->FindComponent<Label>(name);
    label->SetText(Str(cost));
    // A cost the family can't meet turns reddish, the other stays white.
    label->SetColor(isLacking ? Color{1, 0.6f, 0.5f, 1} : Color{1, 1, 1, 1});
  };
  // At the highest level there is no further price to show.
  Widgets::Show(m_root, "Costs", !data->m_isFull);
  SetText(m_root, "Label_NextGain", Lang(10708, {data->m_nextGain}));  // "What the next level of a..."
  showCost("Label_HaveCoin", data->m_costCoin, data->m_coinRed);
  showCost("Label_HaveHuFu", data->m_costHuf, data->m_hufuRed);
  // The window has room for two lines, so a third or fourth one from the table does not appear
  // here.
  ShowLine(m_root->Find("Welfares1"), data->m_upLevWelfareList, 0);
  ShowLine(m_root->Find("Welfares2"), data->m_upLevWelfareList, 1);
}

// --- The page.

FamilyBulidMgrSysUI::FamilyBulidMgrSysUI(Back<FamilyBulidMgrSys> owner)
    : UIBase(Text("FamilySys/FamilyBulidMgrSys/FamilyBuildMgrSys")),
      m_owner(owner),
      m_dialogGo(PubMethod::GetInstanceGObyPath("FamilySys/FamilyBulidMgrSys/Dialog", m_root)),
      m_resultGo(PubMethod::GetInstanceGObyPath("FamilySys/FamilyBulidMgrSys/BuildUpParticle", m_root)),
      m_elementUI(New<ElementPanel>(m_root, owner)),
      m_items(
          CellsOf<WorkShopItem>(m_root->Find("Scroll View"), "FamilySys/FamilyBulidMgrSys/WorkShopItem")) {
  // Without the table, or without a row for a tab, the labels are blanked but the tab still works.
  auto table = VNLocalDataManager::GetLocalDataMap<FamilyLevelUpDataMap>();
  for (const Page& page : pages) {
    Ref<GameObject> tab = m_root->Find(page.tab);
    auto row = table ? table->GetFamilyLevelUpData(page.type) : nullptr;
    for (const char* label : {"Label", "Label_white"}) SetText(tab, label, row ? row->m_sysName : Text(""));
    // The type is copied into the handler, which needs nothing from the loop once it has run.
    AddBtnMsg(tab, {this, [this, type = page.type] { m_owner->FamilyBuildType(type); }},
              VNCommonFunc::Trigger::OnClick, AudioType::TabChange);
  }
  // There is no data until the first SetData, and a tap before then does nothing. The button also
  // responds when the hall can't be raised, so that BuildLevelUp can say why.
  AddBtnMsg(m_root, "Button_LevelUp", {this, [this] {
                                         if (m_data)
                                           m_owner->BuildLevelUp(m_data->m_canLevelUp, m_data->m_costCoin,
                                                                 m_data->m_costStone);
                                       }});
  // Cancelling only hides the dialog; the stored callback stays until the next ShowDialog replaces
  // it.
  for (const char* name : {"Button_Cancel", "Button_CloseDialog"})
    AddBtnMsg(m_dialogGo, name, {this, [this] { m_dialogGo->SetActive(false); }});
  AddBtnMsg(m_dialogGo, "Button_Submit", {this, [this] { std::exchange(m_submitCall, nullptr)(); }});
  AddBtnMsg(m_resultGo, "Sprite_BuildWinBg", {this, [this] { m_resultGo->SetActive(false); }});
  // The dialog and the result panel start closed, and the page itself stays hidden until it is
  // enabled.
  HideDialog();
  Enable(false);
}

// Hiding the page also closes the dialog, the result panel and the building's window, so none of
// them is still open when the page returns.
void FamilyBulidMgrSysUI::Enable(bool enable) {
  UIBase::Enable(enable);
  if (enable) return;
  HideDialog();
  m_elementUI->Enable(false);
}

void FamilyBulidMgrSysUI::SetData(const Ref<FamilyBulidMgrData>& data) {
  m_data = data;
  bool isHall = data->m_type == FamilyFuncType::Chamber;
  // Every tab is set, not just the chosen one, which clears the mark of the tab chosen before.
  for (const Page& page : pages) {
    bool isChosen = page.type == data->m_type;
    Widgets::Show(m_root->Find(page.tab), "Checkmark", isChosen);
    Widgets::Show(m_root->Find(page.tab), "Background", !isChosen);
    if (isChosen) SetText(m_root, "Label_CurName", Lang(page.title));
  }
  // Despite its name, WelfarePanel belongs to the hall. An open hall shows it, a closed one shows
  // Close instead, and the Welfare and WorkShop pages both use WorkShopPanel for their lists.
  Widgets::Show(m_root, "WelfarePanel", isHall && data->m_open);
  Widgets::Show(m_root, "WorkShopPanel", !isHall);
  Widgets::Show(m_root, "Button_LevelUp", data->m_showBtn);
  Widgets::Show(m_root, "Close", isHall && !data->m_open);
  // The hall has no list, so the rows of the page shown before keep their data behind the hidden
  // panel.
  if (isHall) return ShowHall(*data);
  m_items.Show(FamilyBulidMgrSys::GetItemDates(data->m_type), [this](WorkShopItem& row,
                                                                     const Ref<WorkShopItemData>& item) {
    // Must be read before Show, which sets m_data. Rows are used again on later refreshes, and
    // this makes sure that each gets its tap handler only once. The handler looks up row.m_data
    // when tapped, so it follows whatever building the row shows by then.
    bool isNew = !row.m_data;
    row.Show(item);
    if (!isNew) return;
    // "Not open yet"
    AddBtnMsg(row.GetRoot(),
              {&row, [this, &row] { row.m_data->m_activate ? SucShowItemUI(row.m_data) : Toast(702); }});
  });
}

void FamilyBulidMgrSysUI::ShowHall(const FamilyBulidMgrData& data) {
  Ref<GameObject> button = m_root->Find("Button_LevelUp"), panel = m_root->Find("WelfarePanel");
  // The button's look and the colour of its letters follow the same flag that BuildLevelUp
  // receives, so what the player sees and what a tap does agree.
  LookUsable(button, data.m_canLevelUp);
  button->FindComponent<Label>("Label")->SetColor(data.m_canLevelUp
                                                      ? FamilyBulidMgrSysPredefine::m_canClickColor
                                                      : FamilyBulidMgrSysPredefine::m_noClickColor);
  auto active = GameClient::game_client_->family_active_;
  if (active)
    SetText(panel, "Label_CurLev",
            Str(active->GetBuildLev(FamilyBulidMgrData::GetBuildDefIndex(data.m_type))));
  ShowStock(panel, data);
  SetText(panel, "Label_LevLimit", data.m_des);
  // The costs disappear at the highest level, where the description already says that it has been
  // reached.
  Widgets::Show(panel, "Costs", !data.m_isFull);
  SetText(panel, "label_upLevCoin", data.m_coinCost);
  SetText(panel, "label_upLevHufu", data.m_hufuCost);
  Ref<GameObject> lines = panel->Find("Welfares");
  // The layout decides how many lines fit; places without a text are hidden by ShowLine.
  for (int i = 0; i < lines->ChildCount(); ++i) ShowLine(lines->Child(i), data.m_upLevWelfareList, i);
}

// A type that has a tab marks the tab and ends there. Any other is looked for among the list's
// rows, and a building that is not in the list changes nothing, which lets Fill pass in the items
// of both pages.
void FamilyBulidMgrSysUI::SetRetPoint(FamilyFuncType type, bool active) {
  for (const Page& page : pages) {
    if (page.type == type) return Widgets::Show(m_root->Find(page.tab), "Sprite_Point", active);
  }
  for (int i = 0; i < m_items.Count(); ++i) {
    if (m_items[i]->m_data->m_giftType == type) m_items[i]->ShowRedPoint(active);
  }
}

// A new callback replaces the old one, so confirming always acts on the request made last. The
// costs are shown as they were when the dialog opened.
void FamilyBulidMgrSysUI::ShowDialog(Callback<> submit, int coinCost, int stoneCost) {
  m_submitCall = submit;
  m_dialogGo->SetActive(true);
  SetText(m_dialogGo, "Label_Coin", Str(coinCost));
  SetText(m_dialogGo, "Label_HuFu", Str(stoneCost));
}
// Closes the result panel along with the dialog, so it has to be called before ShowResult and not
// after it.
void FamilyBulidMgrSysUI::HideDialog() {
  m_dialogGo->SetActive(false);
  m_resultGo->SetActive(false);
}

// Each text has a place for its number: after the hall's rise to level 5, text 692 gets 4 and text
// 693 gets 5. The panel stays until its background is tapped or the page closes it.
void FamilyBulidMgrSysUI::ShowResult(int textBefore, int before, int textNow, int now) {
  m_resultGo->SetActive(true);
  SetText(m_resultGo, "Label_BuildCurLev", Lang(textBefore, {before}));
  SetText(m_resultGo, "Label_BuildNextLev", Lang(textNow, {now}));
}
