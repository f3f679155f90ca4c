/*
 * Fills the panel of a hero's unique skill and sends the request for its next star. RefreshData
 * keeps the record and the hero's id, then redraws the head and the costs, and after that the
 * attribute rows and stars unless only coins or items have changed. The look of the button and the
 * level-up itself both go by GetTerms, so they judge the same costs. m_opening ties the delayed
 * callbacks of the unlock animation to the rows on show: a key stays in it while its row is
 * opening. The other methods read m_data, so RefreshData has to come first.
 */
#include "game/heroes/skills/CardUniqueSkillPanelUI.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/heroes/details/ICardInfoSystem.h"
#include "game/heroes/skills/CardSkillPanelUI.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace Widgets;
using VNCommonFunc::AddBtnMsg;
using VNCommonFunc::Trigger;

namespace {

// By quality from 0 to 4; 0 and 1 share a colour, and so do 3 and 4.
constexpr Color shines[] = {
    {0.38f, 0.89f, 1, 1}, {0.38f, 0.89f, 1, 1}, {1, 0.38f, 0.98f, 1}, {0.98f, 1, 0, 1}, {0.98f, 1, 0, 1}};
constexpr Color locked{0.7f, 0.7f, 0.7f, 1};
// Goes to the server with the hero's id when a star is asked for.
constexpr int slot = ESkillSlot_5;

// A quality outside the table takes the nearest end: 7 gets the colour of 4, and -1 that of 0.
Color ShineOf(int quality) {
  return shines[std::clamp<int>(quality, 0, std::size(shines) - 1)];
}

}  // namespace

CardUniqueSkillPanelUI::CardUniqueSkillPanelUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack)
    : m_root(PubMethod::GetInstanceGObyPath("CardInfoSys/CardInfoUniqueSkillPanel", parent)),
      m_callBack(callBack) {
  AddBtnMsg(m_root, "Button_SkillLevelUp", {this, [this] { OnLevelUp(); }});
}

void CardUniqueSkillPanelUI::RefreshData(Ref<CardUnqiueSkillData> data, int cardID,
                                         ECardRefreshType changeType) {
  m_data = data;
  // With another hero the rows get other contents. Emptying the list makes the callbacks still
  // waiting find no key and leave the rows alone.
  if (std::exchange(m_cardID, cardID) != cardID) m_opening.Clear();
  const CardUniqueSkillHeadData& head = *data->m_cardSkillHeadData;
  m_icon.Show(m_root->FindComponent<TextureWidget>("Sprite_CardSkillIcon"), head.m_skillIcon,
              head.m_skillIconGray);
  SetText(m_root, "Label_SkillLevel", head.m_skillLevelStr);
  SetText(m_root, "Label_CardSkillName", head.m_skillName);
  SetText(m_root, "Label_SkillType", head.m_skillType);
  SetText(m_root, "Label_Description", Str("[85d8ff]", head.m_skillDesc));
  if (auto shine = m_root->FindComponent<Sprite>("Sprite_Shine")) shine->SetColor(ShineOf(data->m_quality));
  ShowCosts();
  // Coins and items change only what can be paid. Stopping here keeps the list where the player
  // has scrolled it, since ShowAttributes would move it.
  if (changeType == ECardRefreshType::eCoin || changeType == ECardRefreshType::eItem) return;
  ShowAttributes(changeType == ECardRefreshType::eSkillLevel);
  ShowStars();
}

void CardUniqueSkillPanelUI::ShowStars() {
  constexpr int most = 5;
  for (int i = 0; i < most; ++i) {
    SetSprite(m_root, Str("Sprite_SkillStar", i), Str("star3_", m_data->m_quality));
    // At level 3 the stars 0 to 2 are shown, 3 and 4 hidden.
    Widgets::Show(m_root, Str("Sprite_SkillStar", i), i < m_data->m_cardSkillHeadData->m_skillStarLevel);
  }
  m_root->FindComponent<Grid>("StarInfo")->Reposition();
}

// --- What the next star takes.

void CardUniqueSkillPanelUI::ShowCosts() {
  const CardUniqueSkillHeadData& head = *m_data->m_cardSkillHeadData;
  bool isFull = head.m_skillStarLevel >= head.maxSkillStarLevel;
  // The old icons go before the test for the full level, so that none of them stays behind when
  // there is nothing more to pay.
  m_root->Find("ItemsCost")->DestroyChildren();
  Widgets::Show(m_root, "CostInfo", !isFull);
  Widgets::Show(m_root, "Label_MaxLevel", isFull);
  if (isFull) return;
  for (const auto& cost : m_data->m_costItems) AddCost(cost);
  LookUsable(m_root->Find("Button_SkillLevelUp"), GetTerms().AreMet());
  m_root->FindComponent<Grid>("ItemsCost")->Reposition();
}

void CardUniqueSkillPanelUI::AddCost(const Ref<SCostItem>& cost) {
  constexpr float scale = 0.85f;
  auto icon = PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", m_root->Find("ItemsCost"));
  icon->SetLocalScale({scale, scale, scale});
  auto type = static_cast<ECostType>(cost->cost_type_);
  auto data = PubMethod::GetItemNormalData(cost->cost_item_id_, type, cost->cost_item_num_, false);
  bool isCoin = type == ECostType_Coin;
  auto item = New<ItemNormalUI>(icon);
  // Coins show the price alone, other costs what is owned against what is needed, as in "3/10".
  item->Show(data,
             isCoin ? ToText(cost->cost_item_num_) : Str(Price(*cost).owned, "/", cost->cost_item_num_));
  item->HideItemName();
  item->ChangeCountColor(CanPay(*cost) ? enough : tooLittle);
  // The callback copies both references, so the icon and the cost are still there when the press
  // comes, long after this method has returned.
  AddBtnMsg(icon, {this, [=, this] { OnPressCost(icon, *cost); }}, Trigger::OnPress);
  AddBtnMsg(icon, {this, [] { CommonTipsManager::GetInstance()->LetGo(); }}, Trigger::OnRelease);
}

void CardUniqueSkillPanelUI::OnPressCost(const Ref<GameObject>& icon, const SCostItem& cost) {
  // When TellLack returns true, the press has been dealt with and no tip opens.
  if (Terms().Take(cost).TellLack()) return;
  auto data =
      PubMethod::GetItemNormalData(cost.cost_item_id_, static_cast<ECostType>(cost.cost_type_), 0, false);
  CommonTipsManager::GetInstance()->showTips(m_root, data, icon, 0);
}

// Items are entered twice: as a need with its own text for the refusal, and as something to take.
// Coins are only taken.
Terms CardUniqueSkillPanelUI::GetTerms() const {
  Terms terms;
  for (const auto& cost : m_data->m_costItems) {
    if (cost->cost_type_ != ECostType_Coin) terms.Need(CanPay(*cost), Lang(10258));  // "Something that it..."
    terms.Take(*cost);
  }
  return terms;
}

// AskToSpend gets this same method as its callback, so a later call goes through all the checks
// again with the costs as they are then. The request is sent only in a pass where AskToSpend
// returns true.
void CardUniqueSkillPanelUI::OnLevelUp() {
  Text refusal = PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_SkillLevelUp, true, true);
  if (!refusal.IsEmpty()) return Toast(refusal);
  // "The unique skill gets a star"
  if (!AskToSpend({"unique skill", Lang(10814)}, GetTerms(), {this, &CardUniqueSkillPanelUI::OnLevelUp}))
    return;
  m_callBack->Send(Str("uniqueSkillLevelUp ", m_cardID, " ", slot));
}

// --- What the stars give. One that is new opens before the player's eyes, once.

void CardUniqueSkillPanelUI::ShowAttributes(bool hasGrown) {
  auto grid = m_root->FindComponent<Grid>("Attrs_Grid");
  auto list = grid->Owner();
  auto scroll = m_root->FindComponent<ScrollView>("Attrs_Scroll");
  int count = m_data->m_attrList.Count(), newest = -1;
  Provide(list, "CardInfoSys/CardInfoSys_UniqueSkillItem", count);
  for (int i = 0; i < count; ++i) {
    const UniqueSkillActiveAttrData& data = *m_data->m_attrList[i];
    // This has to be asked before ShowAttribute, which notes the key as seen. If several are new,
    // the last one wins.
    if (data.m_finish && !Seen::Has(data.m_aniKey)) newest = i;
    ShowAttribute(list->Child(i), data);
  }
  grid->Reposition();
  // Only a gained level scrolls to the new row; any other refresh that gets here starts the list
  // from its beginning.
  if (hasGrown && newest >= 0) {
    scroll->ShowSpecialOne(list->Child(newest));
  } else {
    scroll->ResetPosition();
  }
}

void CardUniqueSkillPanelUI::ShowAttribute(const Ref<GameObject>& row,
                                           const UniqueSkillActiveAttrData& data) {
  constexpr float opensAfter = 1.1f;
  // The order of the tests matters: Note records the key, so it may run only for an attribute that
  // is unlocked and has one. A locked one noted here would miss its animation later.
  bool isNew = data.m_finish && !data.m_aniKey.IsEmpty() && Seen::Note(data.m_aniKey);
  SetText(row, "Label_Des", data.m_des);
  SetSprite(row, "Unlock_Star", Str("star3_", data.m_quality));
  // Holds copies of the row and the quality, because the delayed callback uses it after this call
  // is over.
  auto show = [row, quality = data.m_quality](bool isOpen) {
    row->FindComponent<Label>("Label_Des")->SetColor(isOpen ? ShineOf(quality) : locked);
    Widgets::Show(row, "Sprite_Lock", !isOpen);
    Widgets::Show(row, "Unlock_Star", isOpen);
  };
  if (isNew) {
    m_opening.Add(data.m_aniKey);
    Widgets::Show(row, "FXU_UnLock_Light", true);
    row->Get<ClipPlayer>()->Play("FXU_UniqueSkillAttr_Active");
    // Remove both asks and clears: it fails if RefreshData has emptied the list for another hero,
    // and otherwise ends the opening, so that later refreshes draw the row open.
    auto open = [=, this, key = data.m_aniKey] {
      if (!m_opening.Remove(key)) return;  // the row is another hero's by now
      show(true);
      Widgets::Show(row, "FXU_UnLock_Light", false);
      Widgets::Replay(row->Find("FXU_UnLock_Finish"));
    };
    row->FindComponent<Label>("Label_Des")->After(opensAfter, {this, open});
  } else if (!m_opening.Contains(data.m_aniKey)) {
    // Rows are used again for other attributes, so a light left on by an earlier one is put out. A
    // row that is still opening keeps its light through a refresh.
    Widgets::Show(row, "FXU_UnLock_Light", false);
  }
  // An unlocked attribute still looks locked while its key is in m_opening. So a refresh half a
  // second into the animation doesn't open the row early; the callback does so after 1.1 seconds.
  show(data.m_finish && !m_opening.Contains(data.m_aniKey));
}
