/*
 * Fills and wires the small screens of the mines. Each finds its window by name below the common
 * root and starts hidden; a set or show method fills it and brings it up. Touches that ask for
 * something go to IMineSystem, which decides what follows, except that opening an extra box sends
 * its command from here. After a dig, closing the rewards hands the system the number of boxes
 * that can still be opened.
 */
#include "game/pvp/mines/MineDialogs.h"

#include <set>

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/ItemEnums.h"
#include "abi/MineResults.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/activities/bonuses/DoubleRevenueSys.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/CompetitionData.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

// Once they are told apart by the table of texts.
Ref<MineralInfo> MineralInfo::Of(EMineralType type) {
  if (type != EMineralType_Crystal && type != EMineralType_Mushroom) return nullptr;
  // Past the check above, what isn't crystal is mushroom, so one flag picks all the texts: 1794
  // and 1795 for crystal, 1796 and 1797 for mushroom.
  bool isCrystal = type == EMineralType_Crystal;
  auto info = New<MineralInfo>();
  info->type = type;
  info->m_itemName = Lang(isCrystal ? 1794 : 1796);
  info->m_content = Lang(isCrystal ? 1795 : 1797);
  info->m_luaStr = isCrystal ? "GV_MineType1Speed" : "GV_MineType2Speed";
  return info;
}

// --- The main screen.

MineMainUI::MineMainUI(Ref<GameObject> root, Ref<IMineSystem> callBack)
    : MineScreen(root, "MineMainUI", callBack),
      m_labelMineState(GetComponentByName<Label>(gameObject, "Label_Info")) {
  AddBtnMsg(gameObject, "Button_Mine", {this, &MineMainUI::OnArea});
  AddBtnMsg(gameObject, "Button_Plunder", {this, &MineMainUI::OnArea});
  AddBtnMsg(gameObject, "Button_Info", {this, [this](auto) { m_callBack->OnInfoBtn(); }});
  DoubleRevenueSys::Mark(gameObject, "DoubleRevenueTipsCircle", ELimitSystemType_Mine);
}

void MineMainUI::OnArea(Ref<GameObject> button) {
  // Both buttons share this handler, and the object's name tells them apart. If Button_Mine were
  // renamed in the prefab, it would lead to plunder as well.
  m_callBack->OnRequestEnterMineBtn(button->Name() == "Button_Mine" ? EMineAreaType::EMineAreaType_Clash
                                                                    : EMineAreaType::MinePlunderPlace);
}

void MineMainUI::setUIInfo(EMinePlayerStatus playerState) {
  Show(true);
  // Stays empty for a status that none of the branches below knows.
  Text state = "";
  if (playerState == EMinePlayerStatus_Done) {
    state = Lang(1826);  // "Mining is done!"
  } else if (playerState == EMinePlayerStatus_Mining) {
    // The time left is worked out once, here. Nothing in this class counts it down, so the label
    // moves on when setUIInfo is called again.
    state = Str(Lang(1825), PubMethod::Span(getMineLastTime(game_client_->miner_db_id_)));  // "Mining; left:"
  } else if (playerState == EMinePlayerStatus_None) {
    state = Lang(1824);  // "Not mining yet"
  }
  m_labelMineState->SetText(state);
}

void MineMainUI::setUIEnabled(bool enable) {
  // Touches reach the buttons through their colliders, so this blocks them while the window looks
  // the same.
  for (const auto& collider : GetComponentsByName<BoxCollider2D>(gameObject)) collider->SetEnabled(enable);
}

// --- The rules.

MineDescriptionUI::MineDescriptionUI(Ref<GameObject> root) : MineScreen(root, "MineDescriptionUI") {
  // Both ways out merely hide the window, so this screen is built without a system to call.
  AddBtnMsg(gameObject, "Close_Btn", {this, &MineDescriptionUI::Hide});
  AddBtnMsg(gameObject, "Shelter", {this, &MineDescriptionUI::Hide});
}

// --- A place, and food.

MinePointCheckUI::MinePointCheckUI(Ref<GameObject> root, Ref<IMineSystem> callBack)
    : MineScreen(root, "MinePointCheckUI", callBack),
      m_conMineItem(gameObject->Find("Con_MineItem")),
      m_conBuyPoint(gameObject->Find("Con_BuyPoint")),
      m_minePointCheckUI(gameObject->Find("FXU_MinePointCheckUI")),
      m_minePointCheckUI01(gameObject->Find("FXU_MinePointCheckUI01")) {
  // Both containers have a Button_Submit, so the search starts at the container and not at the
  // window.
  AddBtnMsg(m_conMineItem, "Button_Submit", {this, [this](auto) { m_callBack->OnMineItemBtn(); }});
  AddBtnMsg(m_conBuyPoint, "Button_Submit", {this, &MinePointCheckUI::OnBuy});
  AddBtnMsg(m_conBuyPoint, "Button_Cancle", {this, &MinePointCheckUI::Hide});
  AddBtnMsg(gameObject, "Button_Close", {this, &MinePointCheckUI::Hide});
  AddBtnMsg(gameObject, "Sprite_CloseBg", {this, &MinePointCheckUI::Hide});
}

void MinePointCheckUI::showPointInfoUI(Ref<MineralInfo> mineralInfo) {
  bool isCrystal = mineralInfo->type == EMineralType_Crystal;
  bool isMushroom = mineralInfo->type == EMineralType_Mushroom;
  Show(true);
  // One window serves both offers: each show method turns its own container on and the other one
  // off, whichever was up before.
  m_conMineItem->SetActive(true);
  m_conBuyPoint->SetActive(false);
  Widgets::SetText(gameObject, "Label_ItemName", Lang(1845, {mineralInfo->m_itemName}));  // "Mine: {0}"
  Widgets::SetText(gameObject, "Label_DescriptionBottom", mineralInfo->m_content);
  // What isn't a mushroom gets the icon of the ore, while the two effects below each want their
  // own kind. A type that is neither would show the ore without an effect.
  GetComponentByName<Sprite>(gameObject, "Sprite_Item")
      ->SetSpriteName(isMushroom ? "mogu_icon" : "kuangshi_icon");
  m_minePointCheckUI->SetActive(isCrystal);
  m_minePointCheckUI01->SetActive(isMushroom);
}

void MinePointCheckUI::showBuyBaoUI(int price, int bunCount, int buyTime, bool) {
  Show(true);
  m_conMineItem->SetActive(false);
  m_conBuyPoint->SetActive(true);
  // "Buy {1} food for {0} diamonds? (bought today: {2})"
  Widgets::SetText(gameObject, "Label_PointCount", Lang(10541, {price, bunCount, buyTime}));
  Widgets::SetPrice(m_conBuyPoint, "Label_MoneyCount", ECostType_Money, price);
}

void MinePointCheckUI::OnBuy(Ref<GameObject>) {
  // The window stays up here; hiding it after a purchase is left to the system.
  m_callBack->OnBuyPointBtn();
}

// --- A lost raid.

MinePlunderFailUI::MinePlunderFailUI(Ref<GameObject> root, Ref<IMineSystem> callBack)
    : MineScreen(root, "MinePlunderFailUI", callBack) {
  for (const char* name : {"Button_Close", "Sprite_CloseBg", "Button_Cancle"})
    AddBtnMsg(gameObject, name, {this, &MinePlunderFailUI::Hide});
  // No player is passed on: the system knows whom it is about.
  AddBtnMsg(gameObject, "Button_Submit", {this, [this](auto) { m_callBack->OnRobPlayer(); }});
}

// --- The end of a mine.

MineFinishUIScript::MineFinishUIScript(Ref<GameObject> root, Ref<IMineSystem> callBack)
    : MineScreen(root, "MineFinishUI", callBack), m_grid(GetComponentByName<Grid>(gameObject, "Grid")) {
  // The box and the background do the same, so leaving this screen also asks for the reward. The
  // window isn't hidden here.
  for (const char* name : {"Sprite_Box", "Sprite_CloseBg"})
    AddBtnMsg(gameObject, name, {this, [this](auto) { m_callBack->OnGetReward(); }});
}

// At most three, each once.
void MineFinishUIScript::setEnemyList(List<Ref<SMineRobbedLog_Pack>> robLogs) {
  constexpr std::size_t most = 3;
  Show(true);
  // Removed at once, so that Reposition below lays out the new rows alone.
  for (const auto& old : m_grid->Owner()->Children()) old->DestroyNow();
  std::set<std::int64_t> listed;
  for (const auto& log : robLogs) {
    // The count is tested first, so the set never grows past three. Raids by the players 7, 7, 5,
    // 9 and 4 give rows for 7, 5 and 9. A player's row stands for the first of their raids in the
    // list, and revenge is asked for that one.
    if (listed.size() < most && listed.insert(log->s_p_id).second) AddRobber(*log);
  }
  m_grid->Reposition();
  gameObject->Find("NotRobbed")->SetActive(listed.empty());
}

void MineFinishUIScript::AddRobber(const SMineRobbedLog_Pack& log) {
  auto item = PubMethod::GetInstanceGObyPath("MineSystem/MineEnemyItem", m_grid->Owner());
  item->First<Label>()->SetText(TextLayout::Literal(log.robber_name_));
  // A template without this texture still gets its name and its touch.
  if (auto head = GetComponentByName<TextureWidget>(item, "Texture_Head")) {
    head->SetMainTexture(nullptr);
    head->SetMaterial(PubMethod::GetPlayerIconMaterialById(log.headIcon_id_));
    PubMethod::ShowPlayerHeadBox(log.headIcon_id_, item->Get<Sprite>(), nullptr, nullptr);
  }
  item->Find("Sprite_Revange")->SetActive(log.revenge_flag != 0);
  // Worked out now and captured by value, like the two ids: the handler runs later, and log is
  // only a reference.
  bool isAvenged = log.revenge_flag == MineRevenge::Avenged;
  AddBtnMsg(item, {this, [this, isAvenged, player = log.s_p_id, raid = log.log_id_](auto) {
                     // "You took this revenge already"
                     isAvenged ? Toast(1792) : m_callBack->OnRevangePlayer(player, raid);
                   }});
}

// --- What was dug out.

MineGetRewardUI::MineGetRewardUI(Ref<GameObject> root, Ref<IMineSystem> callBack)
    : MineScreen(root, "MineGetRewardUI", callBack) {
  AddBtnMsg(gameObject, "Button_Close", {this, &MineGetRewardUI::OnClose});
  AddBtnMsg(gameObject, "Button_Submit", {this, &MineGetRewardUI::OnClose});
}

void MineGetRewardUI::SetGetRewardDialog(Ref<MineGetRewardDialogData> data) {
  Show(data != nullptr);
  if (!data) return;
  // Kept for OnClose, which passes it on when the player is done with this window.
  m_boxes = data->m_boxes;
  Widgets::SetText(gameObject, "Label_Title", data->m_title);
  Widgets::SetText(gameObject, "Label_Description", data->m_content);
  auto rewards = gameObject->Find("Grid_Rewards");
  for (const auto& old : rewards->Children()) old->DestroyNow();
  for (int i = 0; i < data->m_infoList.Count(); ++i) {
    auto box = PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", rewards);
    box->SetName(Str(i));
    New<ItemNormalUI>(box)->Show(PubMethod::GetItemNormalData(data->m_infoList[i]));
  }
  rewards->Get<Grid>()->Reposition();
}

void MineGetRewardUI::OnClose(Ref<GameObject>) {
  // Hidden before the system hears of it, so that a screen it may open next doesn't share the view
  // with this one. The count is passed on even when it is 0.
  Show(false);
  m_callBack->AfterGetReward(m_boxes);
}

// --- More of it.

MineExtraBoxRewardUI::MineExtraBoxRewardUI(Ref<GameObject> root, Ref<IMineSystem> callBack)
    : MineScreen(root, "MineExtraBoxRewardUI", callBack) {
  AddBtnMsg(gameObject, "Btn_Close", {this, &MineExtraBoxRewardUI::OnClose});
  AddBtnMsg(gameObject, "Btn_Open", {this, &MineExtraBoxRewardUI::OnOpen});
}

void MineExtraBoxRewardUI::SetExtraBoxDialog(Ref<MineExtraBoxRewardData> data) {
  // OnOpen takes the cost from here, so the price shown and the price tested are the same. The
  // data must be there: unlike the rewards, this screen has no case for none.
  m_data = data;
  Show(true);
  Widgets::SetPrice(gameObject, "Label_OpenMoney", ECostType_Money, data->costMoney);
}

void MineExtraBoxRewardUI::OnClose(Ref<GameObject>) {
  // Closing counts as a refusal, and the system is told of it.
  Show(false);
  m_callBack->OnWantNoBoxes();
}

void MineExtraBoxRewardUI::OnOpen(Ref<GameObject>) {
  // The command goes out only if TellLack reports no lack of diamonds. Either way the window stays
  // up here.
  if (!Terms().Take(ECostType_Money, m_data->costMoney).TellLack())
    VornCore::HandleGMCmd("mine_miner_lottory");
}
