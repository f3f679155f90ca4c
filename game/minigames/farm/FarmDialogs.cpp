/*
 * Wires the fixed buttons of each window once, in its constructor, and fills labels, prices and
 * sprites anew on each Refresh. Choices leave through the callback, a row or a time as its
 * position in the list last shown, so the farm must keep that list in the same order. No window
 * remembers what was chosen; counts, costs and times come back as arguments. Rows come from cell
 * pools and are used again, which decides how their clicks are bound.
 */
#include "game/minigames/farm/FarmDialogs.h"

#include "abi/ItemEnums.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/minigames/farm/FarmSysPredefine.h"
#include "game/native/config/MiniGameData.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;
using Widgets::SetText;

static const Theme::Names dialogNames{{"icon_gaojizhongzi", "flower"}, {"icon_dijijizhongzi", "seed"}};

namespace {

// The harvest, with what prayers add to it in green.
Text ProductText(int product, int add) {
  // With 120 and 15 this gives "[ffe957]120[-][5aff7d](+15)", with 120 and 0 just "[ffe957]120".
  // The [-] ends the yellow before the green begins; the last colour stays open, so callers put
  // this text at the end.
  Text text = Str("[ffe957]", product);
  return add < 1 ? text : Str(text, "[-][5aff7d](+", add, ")");
}

// The plant, and what it yields.
void ShowSeed(const Ref<GameObject>& root, const FarmSeedData& seed) {
  auto item = seed.Item;
  Widgets::SetSprite(root, "Sprite_Plant", seed.Plant);
  auto icon = root->FindComponent<Sprite>("Sprite_RewardIcon");
  // The atlas goes in before the name, which is looked up in it, and the size is taken last, from
  // the sprite then set. An item that names no atlas leaves the present one.
  if (item->UseAtlas) icon->SetAtlas(item->UseAtlas);
  icon->SetSpriteName(item->ItemIcon);
  icon->MakeNaturalSize();
  Widgets::SetSprite(root, "Sprite_RewardQuality", item->QualityBgName);
}

void TurnOn(const Ref<GameObject>& toggle) {
  if (toggle) toggle->Get<Toggle>()->SetValue(true);
}

}  // namespace

void FarmDialog::CloseBy(std::initializer_list<const char*> buttons) {
  for (const char* button : buttons) AddBtnMsg(m_root, button, {this, [this] { Show(false); }});
}
// For choices that need no number. The callback is fetched at the click, not when the button is
// bound. The window must have one, so those made with nullptr use CloseBy alone.
void FarmDialog::Tell(const char* button, void (IFarmSysCallback::*what)()) {
  AddBtnMsg(m_root, button, {this, [this, what] { (m_callback.Get().Get()->*what)(); }});
}

// --- What to sow.

FarmSeedItem::FarmSeedItem(Ref<GameObject> item) : UIBase(item) {
  // Bound once to whatever chosen holds at the click, so the list can replace chosen without
  // adding another handler to the button.
  AddBtnMsg(item, {this, [this] { chosen(); }});
}

void FarmSeedItem::Refresh(const FarmSeedData& seed) {
  constexpr int opensAt = 1113;
  Widgets::Show(m_root, "Lock", seed.Lock);
  Widgets::Show(m_root, "UnLock", !seed.Lock);
  // A locked seed shows nothing but the lock, and its labels keep what they had. One that is
  // unlocked but not open still shows plant, yield and price, together with UnOpen.
  if (seed.Lock) return;
  Widgets::Show(m_root, "UnOpen", !seed.Open);
  SetText(m_root, "Label_Tips", Lang(opensAt, {seed.Level}));
  SetText(m_root, "Label_Reward", seed.Name);
  ShowSeed(m_root, seed);
  // SeedType 0 is the normal seed, anything else the advanced one. Icon and currency are chosen by
  // the same test and must stay in step.
  Widgets::SetSprite(m_root, "Sprite_CostIcon", seed.SeedType ? "icon_gaojizhongzi" : "icon_dijijizhongzi");
  Widgets::SetPrice(
      m_root, "Label_CostCount",
      seed.SeedType ? GameClient::ERewardType_FarmAdvanceSeed : GameClient::ERewardType_FarmNormalSeed,
      seed.Cost);
}

FarmSelectSeedDialog::FarmSelectSeedDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback)
    : FarmDialog(dialog, callback),
      m_times(CellsOf<TimeToggle>(dialog->Find("TimeToggles"), "FarmSys/Toggle_Time")),
      m_seeds(CellsOf<FarmSeedItem>(dialog->Find("SeedList"), "FarmSys/SeedItem")) {
  constexpr int captions[] = {1114, 1115};
  // The number ties toggle, caption and choice together: 1 stands for Toggle1, text 1115 and
  // OnSeleceSeedType(1). SetSeedToggle finds the toggle by the same number.
  for (int i = 0; i < 2; ++i) {
    auto toggle = dialog->Find("SeedTypeToggles")->Find(Str("Toggle", i).View());
    SetText(toggle, "Label_Activate", Lang(captions[i]));
    AddBtnMsg(toggle, {this, [this, i] { m_callback->OnSeleceSeedType(i); }});
  }
  CloseBy({"Btn_Close", "Sprite_Black"});
}

void FarmSelectSeedDialog::SetSeedToggle(int index) {
  TurnOn(m_root->Find("SeedTypeToggles")->Find(Str("Toggle", index).View()));
}
void FarmSelectSeedDialog::SetTimeToggle(int index) {
  // An index outside the times shown, such as -1, changes nothing.
  if (index >= 0 && index < m_times.Count()) TurnOn(m_times[index]->GetRoot());
}

void FarmSelectSeedDialog::SetTimeToggleText(List<int> minutes) {
  // Times come in minutes and are shown in whole hours: 480 becomes 8, and 90 becomes 1, the rest
  // being dropped.
  constexpr int hours = 1117, minutesOfHour = 60;
  int index = 0;
  m_times.Update(minutes, [&](TimeToggle& toggle, int time) {
    SetText(toggle.GetRoot(), "Label_Activate", Lang(hours, {time / minutesOfHour}));
    // Toggles are used again when the times change, and a second handler would report one click
    // twice. The first stays right because it carries the toggle's position, not its time.
    if (!std::exchange(toggle.isBound, true))
      AddBtnMsg(toggle.GetRoot(), {this, [this, index] { m_callback->OnSelectTime(index); }});
    ++index;
  });
}

void FarmSelectSeedDialog::Refresh(List<Ref<FarmSeedData>> seeds) {
  int index = 0;
  m_seeds.Show(seeds, [&](FarmSeedItem& item, const Ref<FarmSeedData>& seed) {
    item.Refresh(*seed);
    // Assigned, not added, so a row that is used again reports its present position and nothing
    // else.
    item.chosen = {this, [this, index] { m_callback->OnSelectSeed(index); }};
    ++index;
  });
}

FarmSeedInfoDialog::FarmSeedInfoDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback)
    : FarmDialog(dialog, callback) {
  // The window doesn't say which action was confirmed. The speed-up window calls the same method,
  // so the farm must know from its own state what to do.
  Tell("Btn_Confirm", &IFarmSysCallback::OnCropAction);
  CloseBy({"Btn_Cancel", "Sprite_Black"});
}

void FarmSeedInfoDialog::Refresh(const FarmSeedData& seed, int product, int add,
                                 FarmLandData::LandActionType type) {
  ShowSeed(m_root, seed);
  SetText(m_root, "Label_RewardName", seed.Name);
  bool isSowing = type == FarmLandData::LandActionType::Seed;  // days, prayers and helpers add to it
  // When sowing, the yield is marked as the basic one: product 100 without an addition reads "基本
  // [ffe957]100".
  SetText(m_root, "Label_RewardCount", Str(isSowing ? "基本 " : "", ProductText(product, add)));
  // An action without a text of its own gives 0, and the title stays as it was.
  if (int title = FarmSysPredefine::BtnText(type)) SetText(m_root, "Label_Title", Lang(title));
}

// --- What grows.

FarmPlantDialog::FarmPlantDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback)
    : FarmDialog(dialog, callback), m_item(New<ItemNormalUI>(dialog->Find("RewardItemPrefab"))) {
  // No button here hides the window by itself, not even Btn_Close: the farm is told and has to
  // call Show(false).
  Tell("Btn_Cancel", &IFarmSysCallback::OnDeletePlant);
  Tell("Btn_Confirm", &IFarmSysCallback::OnShowSpeedupTipsDialog);
  Tell("Btn_Close", &IFarmSysCallback::OnClosePlantDialog);
}

void FarmPlantDialog::Refresh(const FarmLandData& land) {
  // Only for land with something planted: the seed and its item are used without a test.
  auto item = land.SeedData->Item;
  m_item->Show(item);
  // The cell's own name and count are hidden, as the label below gives the name together with the
  // harvest.
  m_item->nameAndCountShow(false);
  SetText(m_root, "Label_NameAndCount",
          Str(item->ItemName, "  ", ProductText(land.GetProduct(), land.GetBuffAddProduct())));
}
// Apart from Refresh, so that a countdown can be written without filling the item again.
void FarmPlantDialog::SetTime(Text time) {
  SetText(m_root, "Label_Time", time);
}

FarmSpeedupDialog::FarmSpeedupDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback)
    : FarmDialog(dialog, callback) {
  Tell("Btn_Confirm", &IFarmSysCallback::OnCropAction);
  // Both ways out go through the farm, as in the window of the plant.
  for (const char* button : {"Btn_Cancel", "Btn_Close"}) Tell(button, &IFarmSysCallback::OnCloseSpeedupDialog);
}
void FarmSpeedupDialog::Refresh(int cost) {
  Widgets::SetPrice(m_root, "Label_Cost", GameClient::ECostType_Money, cost);
}

FarmBuySeedDialog::FarmBuySeedDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback)
    : FarmDialog(dialog, callback) {
  // The farm hears of the press with its direction, -1 or 1, and of the release without one, so it
  // can go on counting while the button is held. The new count returns through Refresh.
  for (auto [button, way] : {std::pair{"Btn_Reduce", -1}, std::pair{"Btn_Add", 1}}) {
    AddBtnMsg(dialog, button, {this, [this, way = way] { m_callback->OnPressAddBuyCount(way); }},
              Trigger::OnPress);
    AddBtnMsg(dialog, button, {this, [this] { m_callback->OnReleaseAddBuyCount(); }}, Trigger::OnRelease);
  }
  Tell("Btn_Buy", &IFarmSysCallback::OnBuySeed);
  CloseBy({"Btn_Cancel", "Btn_Close", "Sprite_Black"});
}
void FarmBuySeedDialog::Refresh(int count, int cost) {
  SetText(m_root, "Label_SaleCount", Str(count));
  Widgets::SetPrice(m_root, "Label_SaleRecieveCount", GameClient::ECostType_Money, cost);
}

// --- What happened, and what one should know.

void FarmRecornItem::SetContent(Text text, bool showBg) {
  SetText(m_root, "Label_Content", text);
  Widgets::Show(m_root, "Sprite_Bg", showBg);
}

FarmRecordDialog::FarmRecordDialog(Ref<GameObject> dialog)
    : FarmDialog(dialog, nullptr),
      m_lines(CellsOf<FarmRecornItem>(dialog->Find("RecordList"), "FarmSys/FarmSys_RecordItem")) {
  CloseBy({"Btn_Close", "Sprite_Black"});
}
void FarmRecordDialog::Refresh(List<Text> records, Text title) {
  SetText(m_root, "Label_Title", title);
  int row = 0;
  // Rows 0, 2, 4 and so on get the background. The count starts anew with each Refresh, so the
  // first line has it whatever was shown before.
  m_lines.Show(records, [&](FarmRecornItem& line, Text text) { line.SetContent(text, row++ % 2 == 0); });
  Widgets::Show(m_root, "NoRecords", !records.Count());
}

FarmTipsDialog::FarmTipsDialog(Ref<GameObject> dialog) : FarmDialog(dialog, nullptr) {
  CloseBy({"Btn_Close", "Sprite_Black"});
}
void FarmTipsDialog::Refresh(Text content) {
  SetText(m_root, "Label_Content", content);
}

// --- Prayers for a good harvest.

FarmPersonalBuffPanel::Gift::Gift(Ref<GameObject> cell) : icon(New<ItemNormalUI>(cell)) {
  icon->HideItemName();
}

FarmPersonalBuffPanel::FarmPersonalBuffPanel(Ref<GameObject> panel, Back<IFarmSysCallback> callback)
    : UIBase(panel), m_gifts(CellsOf<Gift>(panel->Find("ItemList"), "SharePrefab/RewardItemPrefab")) {
  // The panel is no FarmDialog and keeps no callback, so the handler carries its own copy.
  AddBtnMsg(panel, "Btn_Open", {this, [=] { callback->OnOpenPersonalBuff(); }});
}

void FarmPersonalBuffPanel::Refresh(int times, int cost, List<Ref<ItemNormalData>> items, Text description) {
  RefreshRemainTimes(times);
  Widgets::SetPrice(m_root, "Label_Cost", GameClient::ECostType_Money, cost);
  SetText(m_root, "Label_Descript", description);
  m_gifts.Show(items, [](Gift& gift, const Ref<ItemNormalData>& item) {
    gift.icon->Show(item);
    // The name is hidden again after the icon was filled with another item; the constructor's call
    // came before any was shown.
    gift.icon->HideItemName();
  });
}
// Also called alone, when the number of prayers changes but price and gifts don't.
void FarmPersonalBuffPanel::RefreshRemainTimes(int times) {
  SetText(m_root, "Label_RemainTimes", Str(times));
}
void FarmPersonalBuffPanel::SetRemainTime(Text time) {
  SetText(m_root, "Label_Time", time);
}

FarmBuffInfoDialog::FarmBuffInfoDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback)
    : FarmDialog(dialog, callback),
      m_panel(New<FarmPersonalBuffPanel>(dialog->Find("PersonalBuffPanel"), callback)) {
  constexpr int personal = 1;
  // Btn_Close is bound twice: the window hides itself, and the farm learns of it through
  // OnCloseBuffDialog.
  CloseBy({"Btn_Close"});
  Tell("Btn_Close", &IFarmSysCallback::OnCloseBuffDialog);
  auto row = GameClient::getFarmBufferTable(personal);
  // A missing row costs only the toggle; panel and buttons are ready by now.
  if (!row) return;
  auto toggle = New<UIBase>(Text("FarmSys/FarmBuffToggle"), dialog->Find("Toggles"))->GetRoot();
  // The toggle has a label for each of its two states, and both get the same name.
  for (const char* label : {"Label_UnActive", "Label_Active"}) SetText(toggle, label, row->m_pBufferName);
}
