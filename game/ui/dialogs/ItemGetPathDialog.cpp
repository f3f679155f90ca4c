/*
 * Lists the ways to get an item or a currency and takes the player to the one touched. ShowDialog
 * stores what is wanted, GetData turns it into rows, and Fill hands them to the view. Clicks
 * travel back from a row through the list and the view to OnUIEvent, which follows a way, shows a
 * hero or reports to the owner. Follow and the row list do not depend on the dialog, so other
 * windows can use them.
 */
#include "game/ui/dialogs/ItemGetPathDialog.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/config/LanguageMap.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/pve/campaign/CampaignProgress.h"
#include "game/pve/preparation/PrepareSysPara.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// Text id of the unit put after a count; only rewards of the item type get it, currencies stand
// bare.
constexpr int pieces = 2433;

}  // namespace

// --- A row.

void GetPathBoxUI::SetData(Ref<PathBoxData> boxData) {
  m_pathData = boxData;
  auto label = [&](const char* name, const Text& text) { Widgets::SetText(m_pathGO, name, text); };
  auto sprite = [&](const char* name, const Text& picture) {
    if (auto found = GetComponentByName<Sprite>(m_pathGO, name)) found->SetSpriteName(picture);
  };
  auto show = [&](const char* name, bool shown) {
    if (auto found = m_pathGO->Find(name)) found->SetActive(shown);
  };
  // A way without a limit system is a stage; everything else is a system. The two halves of the
  // prefab, "Node" and "Sys", are shown in turn, so a reused row has to set both.
  bool isStage = boxData->m_limitSystemType == ELimitSystemType_None;
  m_pathGO->SetActive(true);
  label("Label_Info0", boxData->UpContent);
  label("Label_Info1", boxData->downContent);
  label("Label_SceneType", boxData->m_nodeType);
  show("Sprite_BossNode", boxData->m_bossNode);
  show("Sprite_BigNode", !boxData->m_bossNode);
  sprite("Sprite_Open", boxData->m_openSprite);
  sprite("Sprite_Bg", boxData->OpenBgSprite);
  show("Node", isStage);
  show("Sys", !isStage);
  if (isStage) return;
  label("Label_Info2", boxData->UpContent);
  sprite("Sprite_Sys", boxData->SpriteName);
}

// --- The rows.

GetPathListUI::GetPathListUI(Ref<GameObject> window, Text rowPath)
    : m_window(window), m_list(window->Find("Panel_GetPathList")), m_rowPath(rowPath) {}

void GetPathListUI::AddRow(Clicked clicked) {
  auto object = PubMethod::GetInstanceGObyPath(m_rowPath, m_list);
  object->SetName(Str(m_rows.Count()));
  auto row = New<GetPathBoxUI>(object);
  // PathData is read at the click, so a refilled row reports its new way. The bare pointer avoids
  // a row that owns itself through its own button; m_rows keeps it alive.
  AddBtnMsg(object, {row.Get(), [clicked, row = row.Get()] { clicked(row->PathData()); }});
  m_rows.Add(row);
}

// Rows are reused and never removed: after five ways, a list of two hides the last three. A row
// keeps the handler it was made with, so `clicked` matters only for rows added by this call.
void GetPathListUI::Show(const GetPathDialogData& data, Clicked clicked) {
  Widgets::SetText(m_window, "Label_NoGetWay", data.NoPathShow);
  while (m_rows.Count() < data.boxData.Count()) AddRow(clicked);
  for (int i = 0; i < m_rows.Count(); ++i) {
    if (i < data.boxData.Count()) {
      m_rows[i]->SetData(data.boxData[i]);
    } else {
      m_rows[i]->HideUI();
    }
  }
  // Comes after the rows are shown or hidden, so the layout and the scroll limits match what is
  // visible.
  m_list->Get<Grid>()->Reposition();
  m_list->Get<ScrollView>()->StayInside();
}

// Kept apart from Show, so refilling the list does not throw the player back to the top.
void GetPathListUI::ToStart() {
  m_list->Get<ScrollView>()->ResetPosition();
}

// --- The view.

ItemGetPathDialogUI::ItemGetPathDialogUI(Ref<GameObject> dialogGO, Report dialogEventCall)
    : m_dialogGO(dialogGO),
      m_itemNormalUI(New<ItemNormalUI>(dialogGO->Find("HeadInfo"))),
      m_pathList(New<GetPathListUI>(dialogGO, "PublicDialog/GetItemPathBox")),
      m_dialogEventCall(dialogEventCall) {
  for (const char* name : {"Sprite_BlackBg", "Btn_Close", "Btn_HeroInfo"}) {
    AddBtnMsg(dialogGO, name, {this, &ItemGetPathDialogUI::OnBtnClick});
  }
}

void ItemGetPathDialogUI::OnBtnClick(Ref<GameObject> button) {
  // The background and the close button both count as Close; only the hero button is told apart by
  // its name.
  m_dialogEventCall(
      button->Name() == "Btn_HeroInfo" ? GetPathDialogEvent::HeroInfo : GetPathDialogEvent::Close, nullptr);
}

void ItemGetPathDialogUI::RefreshData(Ref<GetPathDialogData> data, int needCount) {
  // Without item data the head and the needed count are left as they were, while the ways are
  // still refreshed.
  if (auto item = data->ItemNormalData) {
    Text unit = item->RewardType == ERewardType_Item ? Lang(pieces) : "";
    m_itemNormalUI->Show(item, Str("[e0edf3]", item->ItemCount, unit));
    // "Needed: {0}"
    Widgets::SetText(m_dialogGO, "Label_Needed", needCount > 0 ? Str(Lang(10847, {needCount}), unit) : "");
  }
  m_pathList->Show(*data, {this, &ItemGetPathDialogUI::OnPathClick});
  m_dialogGO->Find("Btn_HeroInfo")->SetActive(data->ShowHeroInfoBtn);
}

// --- The dialog.

ItemGetPathDialog::ItemGetPathDialog(Ref<GameObject> parent, DialogReport dialogEventCall)
    : m_dialogGO(PubMethod::GetInstanceGObyPath("PublicDialog/ItemGetFromDialog", parent)),
      m_dialogEventCall(dialogEventCall) {
  if (!m_dialogGO) return;
  m_dialogUI =
      New<ItemGetPathDialogUI>(m_dialogGO, ItemGetPathDialogUI::Report{this, &ItemGetPathDialog::OnUIEvent});
}

void ItemGetPathDialog::ShowDialog(std::uint16_t sId, int needCount, bool custom) {
  // An item is marked by its id, with -1 and 0 standing for "no reward type" and "no cost type". A
  // negative count becomes 0, which hides the "needed" label.
  Show(sId, std::max(needCount, 0), -1, 0, custom);
}
void ItemGetPathDialog::ShowDialog(ERewardType rewardType, int needCount, bool custom) {
  Show(0, needCount, rewardType, 0, custom);
}
void ItemGetPathDialog::ShowDialog(ECostType costType, int needCount, bool custom) {
  Show(0, needCount, -1, costType, custom);
}

void ItemGetPathDialog::Show(int sId, int needCount, int rewardType, int costType, bool custom) {
  m_sId = sId;
  m_needCount = needCount;
  m_rewardType = rewardType;
  m_costType = costType;
  m_customOnPathClick = custom;
  ShowDialog();
}

void ItemGetPathDialog::ShowDialog() {
  if (!m_dialogGO) return;
  // The `::` below is needed: inside this class a plain Follow would find the static member that
  // leads to a stage or system.
  m_dialogGO->SetActive(true);
  ::Follow(m_dialogGO, {this, &ItemGetPathDialog::Fill});
  m_dialogUI->ToStart();
}

// The first one set wins: item id, then reward type, then cost type. Null when none is set.
Ref<GetPathDialogData> ItemGetPathDialog::GetData() const {
  if (m_sId) return PubMethod::GetPathDialogDataBySId(m_sId);
  if (m_rewardType != -1) {
    return PubMethod::GetPathDialogDataBySpecialItemInfo(
        PubMethod::GetSpecialItemInfo(static_cast<ERewardType>(m_rewardType)));
  }
  if (!m_costType) return nullptr;
  return PubMethod::GetPathDialogDataBySpecialItemInfo(
      PubMethod::GetSpecialItemInfo(static_cast<ECostType>(m_costType)));
}

void ItemGetPathDialog::Fill() {
  // With no data the view keeps what it showed last.
  if (auto data = GetData()) m_dialogUI->RefreshData(data, m_needCount);
}

void ItemGetPathDialog::HideUI() {
  if (m_dialogGO) m_dialogGO->SetActive(false);
}

void ItemGetPathDialog::OnUIEvent(GetPathDialogEvent event, Ref<PathBoxData> path) {
  if (event == GetPathDialogEvent::PathClick) return OnPathClick(path);
  if (event == GetPathDialogEvent::HeroInfo) return ShowHero();
  // Only Close and CenterBtn get this far. The item is forgotten and the owner is told; hiding the
  // window is left to HideUI.
  m_sId = 0;
  m_dialogEventCall(
      ::EDialogType::ItemGetPathDialog,
      event == GetPathDialogEvent::Close ? DialogEventType::CloseBtn : DialogEventType::CenterBtn, nullptr);
}

void ItemGetPathDialog::OnPathClick(Ref<PathBoxData> path) {
  // With the custom flag a system is only reported, as ToggleBtn with its way. Stages are followed
  // here in either case.
  if (m_customOnPathClick && path->m_limitSystemType != ELimitSystemType_None) {
    m_dialogEventCall(::EDialogType::ItemGetPathDialog, DialogEventType::ToggleBtn, path);
  } else if (Follow(*path, m_sId && m_needCount > 0 ? m_sId : -1, m_needCount)) {
    OnUIEvent(GetPathDialogEvent::Close, nullptr);
  }
}

// False when it isn't open.
static bool GoToStage(const PathBoxData& path, int wantedItem, int wantedCount) {
  auto scene = getSceneData(path.SceneId);
  auto field = scene ? getFieldDatasOfScene(path.SceneId).Find(path.NodeId, nullptr) : nullptr;
  // An unknown scene or node counts as followed though nothing opens, so the caller closes its
  // window.
  if (!field) return true;
  bool isHard = !path.m_nodeType.IsEmpty();
  // An empty string means open. Elite stages have to pass two locks, that of the whole system and
  // that of the stage itself.
  Text tooEarly = isHard ? PubMethod::GetUnOpenWarningString(ELimitSystemType_FieldHard, true) : Text("");
  Text why = WhyClosed(*field);
  if (!tooEarly.IsEmpty() || !why.IsEmpty()) {
    Text closed = !tooEarly.IsEmpty() ? Lang(2430)  // "Elite stages aren't open yet"
                  : isHard            ? LanguageMap::Named("Dialog_NodeNotOpen")
                                      : Lang(2429);  // "This stage isn't open yet"
    // The reason under the headline is the system's if it is locked, otherwise the stage's own. An
    // elite stage behind an open system therefore gets "Dialog_NodeNotOpen" and the text from
    // WhyClosed.
    Toast(Str(closed, "\n", tooEarly.IsEmpty() ? why : tooEarly));
    return false;
  }
  VornCore::EnterScene(scene->sceneName_);
  auto request = New<PrepareSysPara>(true, scene, field, wantedItem, wantedCount, FieldEnterType::Scene);
  request->m_leadsBackHere = true;
  PubMethod::ChangeSys(request);
  return true;
}

bool ItemGetPathDialog::Follow(const PathBoxData& path, int wantedItem, int wantedCount) {
  // Read before going, because going may change it. The result is false both when the way was
  // refused, so the window stays, and when the player ended up in another subsystem.
  const ESubSys here = VornCore::GetInstance()->CurSubSys();
  bool goes = path.m_limitSystemType == ELimitSystemType_None ? GoToStage(path, wantedItem, wantedCount)
                                                              : GoTo(path.m_limitSystemType);
  return goes && VornCore::GetInstance()->CurSubSys() == here;
}

void ItemGetPathDialog::ShowHero() {
  auto item = getItemData(m_sId);
  // Only a card fragment leads to a hero: its first effect parameter is the id looked up in the
  // bag. Other items, or a bag that isn't there yet, do nothing.
  if (!item || item->sitem_data_->item_type_ != EItemType_CardFragment) return;
  auto bag = VornCore::GetInstance()->card_bag_;
  auto hero = bag ? bag->getGameCard(item->sitem_data_->item_effect_param1_) : nullptr;
  if (hero) CardShowDialog::GetInstance()->Show(hero, nullptr, 0, true);
}
