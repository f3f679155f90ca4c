/*
 * Fills one ready-made object with a reward's icon, stars and rarity, and answers touches on it.
 * All three touch handlers are attached for good and read NormalData when they run, so they do
 * nothing before setData and again after Destory. The same object can be given new data any number
 * of times until then.
 */
#include "game/items/draws/LotteryRewardShowItem.h"

#include "abi/ItemEnums.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/items/draws/LotteryCardRewardMap.h"
#include "game/native/model/CardBag.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/widgets/ItemNormalUI.h"

static const Theme::Names looks{{"rare_1", "=珍"}, {"rare_2", "=希"}};

using namespace VNCommonFunc;
using GameClient::ERewardType_Card;

LotteryRewardShowItem::LotteryRewardShowItem(Ref<GameObject> ui)
    : go(ui), m_ui(New<ItemNormalUI>(ui->Find("RewardItemPrefab"))) {
  go->SetLocalScale({1, 1, 1});
  // Tap, press and release all hang on the same object for every kind of reward; the handlers
  // themselves sort heroes from other things.
  AddBtnMsg(go, {this, &LotteryRewardShowItem::OnClick});
  AddBtnMsg(go, {this, &LotteryRewardShowItem::OnPress}, Trigger::OnPress, AudioType::MaxCount);
  AddBtnMsg(go, {this, &LotteryRewardShowItem::OnRelease}, Trigger::OnRelease, AudioType::MaxCount);
}

void LotteryRewardShowItem::setData(Ref<ItemNormalData> data) {
  NormalData = data;
  SetShown(true);
  m_ui->Show(data, " ");
  // The inner widget gives up its own collider, as touches are handled on the outer object.
  m_ui->EnableBoxCollider(false);
  auto table = VNLocalDataManager::GetLocalDataMap<LotteryCardRewardMap>();
  bool isHero = data->RewardType == ERewardType_Card;
  // A missing table counts as not rare. Trimming matters because ShowRare compares with "1" and
  // "2" exactly, and a stray space would lose the effect.
  ShowRare(table ? table->GetRareById(data->ItemId, data->RewardType).Trim() : Text(""), isHero);
  auto stars = GetComponentByName<Grid>(go, "Stars");
  stars->Owner()->SetActive(isHero);
  if (!isHero) return;
  // Every star is set, not just the ones needed, so a reused item sheds surplus stars: with a
  // count of 3, children 0 to 2 show and the rest are hidden. The grid is laid out afterwards,
  // once it is settled which are visible.
  for (int i = 0; i < stars->Owner()->ChildCount(); ++i) {
    auto star = stars->Owner()->Child(i);
    star->Get<Sprite>()->SetSpriteName(data->m_starIcon);
    star->SetActive(i < data->m_starIconCount);
  }
  stars->Reposition();
}

// The sign is for heroes only, but the two effects follow the rarity alone, so other things can
// have them too. Rarity "1" gives the sprite "rare_1" and the precious effect.
void LotteryRewardShowItem::ShowRare(const Text& rare, bool isHero) {
  auto sign = GetComponentByName<Sprite>(go, "Rare");
  sign->SetSpriteName(rare.IsEmpty() ? rare : Str("rare_", rare));
  sign->Owner()->SetActive(isHero && !rare.IsEmpty());
  go->Find("FXU_Precious_Quality")->SetActive(rare == "1");
  go->Find("FXU_Rare_Quality")->SetActive(rare == "2");
}

void LotteryRewardShowItem::SetShown(bool isShown) {
  if (go) go->SetActive(isShown);
}
void LotteryRewardShowItem::Destory() {
  // The reference is emptied before the object is destroyed, so a second call, or SetShown
  // afterwards, finds nothing to touch.
  if (go) std::exchange(go, nullptr)->Destroy();
  NormalData = nullptr;
}

void LotteryRewardShowItem::OnClick(Ref<GameObject>) {
  if (!NormalData || NormalData->RewardType != ERewardType_Card) return;
  auto card = VornCore::GetInstance()->GetDataMgr()->GetCardBag()->getGameCard(NormalData->ItemId);
  CardShowDialog::GetInstance()->Show(card, nullptr, 0, true);
}
// The counterpart of OnClick: the two conditions exclude each other, so a hero never brings up a
// tip and a thing never opens the hero's page.
void LotteryRewardShowItem::OnPress(Ref<GameObject>) {
  if (!NormalData || NormalData->RewardType == ERewardType_Card) return;
  CommonTipsManager::GetInstance()->showTips(VornCore::GetInstance()->GetUICameraGO(), NormalData, go, 0);
}
void LotteryRewardShowItem::OnRelease(Ref<GameObject>) {
  if (NormalData && NormalData->RewardType != ERewardType_Card) CommonTipsManager::GetInstance()->LetGo();
}
