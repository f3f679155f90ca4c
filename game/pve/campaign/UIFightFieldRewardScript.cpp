/*
 * Shows the rewards of either a stage's box or a chapter's chest, and sends the request to take
 * them. Each setData remembers its source, rebuilds the row of items through Open, and through
 * Tell sets the hint and whether the button works. Taking or closing both end in Close, which
 * hides the panel, brings the stage circle back and forgets the source.
 */
#include "game/pve/campaign/UIFightFieldRewardScript.h"

#include "abi/BattleRecords.h"
#include "abi/CampaignResults.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/config/BattleData.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/pve/campaign/FightFieldDataMap.h"
#include "game/pve/campaign/FightFieldMapSys.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

UIFightFieldRewardScript::UIFightFieldRewardScript(Ref<GameObject> root) : m_gameObject(root) {
  m_buttonGet = root->FindComponent<Button>("Button_Get");
  m_conItem = root->FindComponent<Grid>("Con_Item");
  m_labelTips = root->FindComponent<Label>("Label_Tips");
  AddBtnMsg(root, "Button_Close", {this, &UIFightFieldRewardScript::OnClose});
  AddBtnMsg(root, "Button_CloseBg", {this, &UIFightFieldRewardScript::OnClose});
  AddBtnMsg(root, "Button_Get", {this, &UIFightFieldRewardScript::OnGet});
  Hide();
}

// Lets go of the references without destroying the scene object, which was handed in from outside.
void UIFightFieldRewardScript::Destory() {
  m_buttonGet = nullptr, m_conItem = nullptr, m_labelTips = nullptr;
  m_fieldData = nullptr, m_chapterData = nullptr;
  m_items.Clear();
}

void UIFightFieldRewardScript::setData(Ref<FightFieldData> stage, int state) {
  // Setting one source clears the other, as OnGet tells from them which reward is meant.
  m_fieldData = stage, m_chapterData = nullptr;
  Open(stage->items, 120, 60);
  Tell(Lang(state == StageChest::Waits   ? 1224
            : state == StageChest::Taken ? 1225
                                         : 10039),
       state == StageChest::Waits);
}

void UIFightFieldRewardScript::setData(Ref<FightFieldChapterData> chapter, int needStar, bool getReward) {
  m_chapterData = chapter, m_fieldData = nullptr;
  Open(chapter->items, 130, 50);
  // Checked before the stars, since a chest already taken must not be offered again however many
  // stars there are.
  if (getReward) return Tell(Lang(1229), false);  // "Taken already"
  // "All stars are won: take the reward", "Win", "more stars to take it"
  Tell(needStar < 1 ? Lang(1228) : Str(Lang(1230), needStar, Lang(1231)), needStar < 1);
}

void UIFightFieldRewardScript::Open(const List<Ref<GameClient::PlayerReward>>& rewards, float step,
                                    float first) {
  m_gameObject->SetActive(true);
  auto grid = m_conItem->Owner();
  // Old slots and old item data go together, so that a slot's number and its place in m_items keep
  // matching.
  grid->DestroyChildren();
  m_items.Clear();
  for (auto reward : rewards) {
    int index = m_items.Count();
    auto slot = PubMethod::GetInstanceGObyPath(RewardItemPrefab, grid);
    // The name carries the index, and OnPress reads it back to find the item.
    slot->SetName(Str(index));
    // With a step of 120 and a first of 60, the slots start at 60, 180 and 300.
    slot->SetLocalPosition({index * step + first, -20, 0});
    m_items.Add(PubMethod::GetItemNormalData(reward));
    New<ItemNormalUI>(slot)->Show(m_items.Last());
    AddBtnMsg(slot, {this, &UIFightFieldRewardScript::OnPress}, Trigger::OnPress);
    AddBtnMsg(slot, {this, &UIFightFieldRewardScript::OnRelease}, Trigger::OnRelease);
  }
  m_conItem->RepositionSoon();
}

void UIFightFieldRewardScript::Tell(Text tips, bool canTake) {
  m_labelTips->SetText(tips);
  m_buttonGet->SetEnabled(canTake);
}

void UIFightFieldRewardScript::Close() {
  Hide();
  FightFieldMapSys::Ask(FightFieldMapSys::SHOW_CIRCLE);
  m_fieldData = nullptr, m_chapterData = nullptr;
}

void UIFightFieldRewardScript::OnClose(Ref<GameObject>) {
  Close();
}

void UIFightFieldRewardScript::OnGet(Ref<GameObject>) {
  // A chapter is sent by the id from its scene data, a stage by its own id. If a chapter has no
  // scene data nothing is sent, because m_fieldData is null then.
  auto scene = m_chapterData ? GameClient::getSceneData(Str(m_chapterData->id)) : nullptr;
  if (scene) {
    VornCore::HandleGMCmd(Str("getSceneChest ", scene->scene_data_id_));
  } else if (m_fieldData) {
    VornCore::HandleGMCmd(Str("getSceneChest ", m_fieldData->id));
  }
  GuideSys::HideGuideTool(true);
  // Has to come after the request, since it clears the data from which the request is built.
  Close();
}

void UIFightFieldRewardScript::OnPress(Ref<GameObject> slot) {
  // A name that is no number becomes -1 and fails the range check, so no tip is shown.
  int index = ParseInt32(slot->Name()).value_or(-1);
  if (index >= 0 && index < m_items.Count()) CommonTipsManager::GetInstance()->showTips(slot, m_items[index]);
}
void UIFightFieldRewardScript::OnRelease(Ref<GameObject>) {
  CommonTipsManager::GetInstance()->LetGo();
}
