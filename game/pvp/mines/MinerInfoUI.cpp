/*
 * Shows one miner before a raid or a revenge: portrait, power, heroes, loot and the price in food.
 * MineSys calls SetMinerInfo, possibly twice for one look, first with what the scene knows and
 * then with fresh data, so each call has to replace what the last one left. Presses go back
 * through the callback: the fight button asks for the target to be locked, closing gives it up.
 */
#include "game/pvp/mines/MinerInfoUI.h"

#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Button.h"
#include "engine/ui/ButtonScale.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/native/Client.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/import/Competition.h"
#include "game/pve/preparation/EnemySquadMemberData.h"
#include "game/pvp/mines/PlayerMineInfoData.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/NormalCardHeadUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// A sprite for each digit: "num0" and on below the object. Those past the end show nothing.
void ShowDigits(const Ref<GameObject>& object, const char* prefix, const Text& number) {
  // Power 305 with the prefix "fight_" puts "fight_3", "fight_0" and "fight_5" on num0 to num2,
  // and empties the name of num3. Sprites are looked up by name, so a child without its "num" is
  // passed over.
  for (int i = 0; i < object->ChildCount(); ++i) {
    auto digit = GetComponentByName<Sprite>(object, Str("num", i));
    if (!digit) continue;
    bool isThere = i < static_cast<int>(number.Size());
    digit->SetSpriteName(isThere ? Str(prefix, number.View().substr(i, 1)) : Text(""));
  }
}

}  // namespace

MinerFllowerInfoItem::MinerFllowerInfoItem(Ref<GameObject> memberGo)
    : m_memberGo(memberGo),
      m_dead(memberGo->Find("Sprite_Dead")),
      m_cardHead(New<NormalCardHeadUI>(memberGo)) {}

// Null stands for a place without a hero and hides it, so that no hero of the miner shown before
// remains.
void MinerFllowerInfoItem::SetMemberInfo(Ref<EnemySquadMemberData> data) {
  m_memberGo->SetActive(data != nullptr);
  if (!data) return;
  m_cardHead->SetData(data->m_cardData, true);
  m_dead->SetActive(data->m_isDead);
}

MinerInfoUI::MinerInfoUI(Ref<GameObject> root, Ref<IMineSystem> callBack)
    : MineScreen(root, "MinerInfoUI", callBack) {
  // The places come from the layout: as many heroes can be shown as EnemyList has children, in
  // their order.
  for (const auto& hero : gameObject->Find("EnemyList")->Children()) {
    m_memberList.Add(New<MinerFllowerInfoItem>(hero));
    AddBtnMsg(hero, {this, &MinerInfoUI::ShowCardTips});
  }
  AddBtnMsg(gameObject, "Button_Fight", {this, [this](auto) { m_callBack->OnRobPlayer(); }});
  for (const char* name : {"Button_Close", "Sprite_CloseBg"})
    AddBtnMsg(gameObject, name, {this, &MinerInfoUI::OnCloseBtn});
}

void MinerInfoUI::SetMinerInfo(Ref<PlayerMineInfoData> data, bool isRevenge) {
  // Kept for ShowCardTips, which gets only the pressed object and has to tell whose hero it is.
  m_playerID = data->m_dbPlayerID;
  Show(true);
  auto sprite = [this](const char* name) { return GetComponentByName<Sprite>(gameObject, name); };
  auto label = [this](const char* name) { return GetComponentByName<Label>(gameObject, name); };
  sprite("Sprite_Icon")->SetSpriteName("");
  auto portrait = GetComponentByName<TextureWidget>(gameObject, "Texture_Icon");
  portrait->SetMainTexture(nullptr);
  portrait->SetMaterial(PubMethod::GetPlayerIconMaterialById(data->headIconId));
  if (!sprite("Sprite_HeadBox")) return;
  PubMethod::ShowPlayerHeadBox(data->headIconId, sprite("Sprite_HeadBox"), sprite("Sprite_LevelBox"),
                               sprite("Sprite_VipBox"));
  label("Label_PlayerLevel")->SetText(Str(data->m_playerLv));
  label("Label_PlayerName")->SetText(TextLayout::Literal(data->m_playerName));
  // A revenge is free, so the price is 0 and the check below holds with no food at all.
  int food = isRevenge ? 0 : data->challangeCost;
  Widgets::SetPrice(gameObject, "Label_FightCostValue", Str(food),
                    [=] { return ClientImport::getMineFoodNum(Me()) >= food; });
  ShowDigits(gameObject->Find("Label_FightNumValue"), "fight_", Str(data->m_playerPower));
  // "Family:"
  label("Label_Sociaty")
      ->SetText(data->faminlyName.IsEmpty() ? Lang(2476)  // "Not in a family"
                                            : Str(Lang(2427), TextLayout::Literal(data->faminlyName)));
  ShowFightButton(data->m_canFight);

  Text vip = Str(data->m_vipLevel);
  auto digits = gameObject->Find("VipInfo")->Children();
  // Level 12 with three children turns on the first two as "vip_1" and "vip_2" and turns the third
  // off.
  for (int i = 0; i < digits.Count(); ++i) {
    bool isThere = i < static_cast<int>(vip.Size());
    digits[i]->SetActive(isThere);
    if (isThere) digits[i]->Get<Sprite>()->SetSpriteName(Str("vip_", vip.View().substr(i, 1)));
  }
  ShowLoot(*data);
  for (int i = 0; i < m_memberList.Count(); ++i) {
    // The list may be missing or shorter than the row of places; those left over get null and are
    // hidden.
    bool isThere = data->m_displayInfoList && i < data->m_displayInfoList.Count();
    auto hero = isThere ? New<EnemySquadMemberData>(data->m_displayInfoList[i], false, false) : nullptr;
    // A record may come without card data, so this is checked before the hero is assigned to the
    // miner's team.
    if (hero && hero->m_cardData) PubMethod::InTeamOf(data->m_playerName, hero->m_cardData, data->headIconId);
    m_memberList[i]->SetMemberInfo(hero);
  }
  Widgets::SetText(gameObject->Find("Button_Fight"), "Label_Title", Lang(isRevenge ? 1855 : 1856));
}

// Turns off the press, its scaling and the usable look together, so that the button doesn't seem
// to react when it can't. The first two components are optional.
void MinerInfoUI::ShowFightButton(bool canFight) {
  auto button = gameObject->Find("Button_Fight");
  if (auto press = button->Get<Button>()) press->SetEnabled(canFight);
  if (auto scale = button->Get<ButtonScale>()) scale->SetEnabled(canFight);
  LookUsable(button, canFight);
}

// What a raid would take.
void MinerInfoUI::ShowLoot(const PlayerMineInfoData& data) {
  auto group = gameObject->Find("PlunderItemGroup");
  // Each call adds a new box, so the old ones have to go first or they would pile up in the group.
  for (const auto& old : group->Children()) old->DestroyNow();
  auto reward = getMiningReward(data.mineralType);
  if (!reward) return;
  auto box = PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", group);
  box->SetLocalPosition({});
  box->SetLocalScale({0.5f, 0.5f, 1});
  int loot = ClientImport::getMineRobResNum(game_client_->local_client_id_, data.m_dbPlayerID);
  // The count has to be set before the icon's data is made from this record.
  reward->reward_count_ = static_cast<float>(loot);
  auto icon = New<ItemNormalUI>(box);
  icon->Show(PubMethod::GetItemNormalData(reward));
  // The icon's own name and count are hidden, since the digits below show the amount.
  icon->nameAndCountShow(false);
  ShowDigits(gameObject->Find("Label_RewardCount"), "integral_", Str(loot));
}

// Finds the member by the pressed object, then shows the card for the defending line-up, the same
// form that OpenDefence opens.
void MinerInfoUI::ShowCardTips(Ref<GameObject> hero) {
  for (const auto& member : m_memberList) {
    if (member->GetBoxGo() != hero) continue;
    PublicDialogSys::GetInstance()->ShowLineupCardTips(member->GetHeadUI()->BoxData(), m_playerID,
                                                       EArmyForm_Mine0);
  }
}

void MinerInfoUI::OnCloseBtn(Ref<GameObject>) {
  Show(false);
  // Makes MineSys forget the target, so that an answer still on its way can't open the window
  // again.
  m_callBack->OnCloseMinerInfoUi();
}
