/*
 * Shows what an item is while its icon is held, and decides when that goes away again. The
 * showTips overloads turn item data into one request, note the time and place of the touch, and
 * fill a single tips object that is reused while its root lives. A release goes through LetGo,
 * which hides at once or, after a short touch, leaves time to read; HideWhenReleased steps in when
 * no release is heard. The start time of the touch also serves as its identity, by which the
 * coroutines know whether the tips are still theirs.
 */
#include "game/ui/dialogs/CommonTipsManager.h"

#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/base/Numbers.h"
#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UICamera.h"
#include "game/activities/common/SignRewardTips.h"
#include "game/core/Coroutiner.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ItemData.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/JewelBoxDialog.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;

namespace {

// Of the touch that asked for tips last.
double touchedSince = 0;
Vec3 touchedAt;

// A touch that began at 10.0 is still short at 10.2 and no longer at 10.4.
bool IsShort(double touchedSince) {
  constexpr double shortTouch = 0.3;
  return Clock::UnscaledTime() < touchedSince + shortTouch;
}

// Builds the request from either a cost type or a reward type; a Costype above 0 takes precedence.
// Returns null when there is no data or nothing is known about the item, and the callers then
// leave everything as it is.
Ref<SignRewardTipsData> TipsOf(const Ref<ItemNormalData>& data, const Text& getRewardRule, int itemCount) {
  if (!data) return nullptr;
  bool isCost = data->Costype > 0;
  auto info = isCost
                  ? PubMethod::GetDropInfoData(data->ItemId, static_cast<ECostType>(data->Costype), itemCount)
                  : PubMethod::GetDropInfoData(data->ItemId, static_cast<ERewardType>(data->RewardType), "",
                                               itemCount);
  if (!info) return nullptr;
  bool isItem = isCost ? data->Costype == ECostType_Item : data->RewardType == ERewardType_Item;
  bool isHero = !isCost && data->RewardType == ERewardType_Card;

  auto request = New<SignRewardTipsData>();
  request->m_type = isItem ? RewardType::Item : isHero ? RewardType::Card : RewardType::Money;
  request->m_haveCount = info->HaveCount;
  request->m_needLevel = info->NeedLevel;
  request->m_rewardInfo = info->BottomDes;
  // The price comes as text; one that is not a number counts as 0.
  request->m_money = ParseInt32(info->SalePrice).value_or(0);
  request->m_getRewardRule = getRewardRule;
  request->ItemNormalData = info->NormalData;
  request->m_bJewelBox = isItem && PubMethod::GetEItemTypeBySId(data->ItemId) == EItemType_GiftBag;
  request->m_DropId = isItem ? PubMethod::GetDropIdBySID(data->ItemId) : -1;
  auto item = request->m_bJewelBox ? getItemData(data->ItemId) : nullptr;
  if (item) request->m_JewelBoxTips = item->showBoxTipsDesc_;
  return request;
}

}  // namespace

void CommonTipsManager::showTips(Ref<GameObject> parent, Ref<ItemNormalData> data, Ref<GameObject> clickGo,
                                 int haveCount, Text getRewardRule) {
  auto request = TipsOf(data, getRewardRule, haveCount);
  if (!request) return;
  request->m_touched = clickGo;
  showTips(parent, request, true);
}

void CommonTipsManager::showTips(Ref<GameObject> parent, Ref<ItemNormalData> data, Vec3 pos, Vec3 offsetPos,
                                 bool useSetPos, Text getRewardRule, int itemCount) {
  auto request = TipsOf(data, getRewardRule, itemCount);
  if (!request) return;
  request->m_position = pos;
  request->m_positionOffset = offsetPos;
  showTips(parent, request, useSetPos);
}

void CommonTipsManager::showTips(Ref<GameObject> parent, Ref<SignRewardTipsData> data, bool useSetPos) {
  touchedSince = Clock::UnscaledTime();
  touchedAt = UICamera::LastTouchWorldPoint();
  // The parent matters only when the tips are made anew; tips that still have their root stay
  // where they were attached.
  if (!m_tips || !m_tips->GetRoot()) m_tips = New<SignRewardTips>(parent);
  auto drops = data->m_bJewelBox ? getAllDropItemCell(data->m_DropId) : nullptr;
  // A bag whose list of drops is empty is treated like an ordinary item and shows its tips.
  bool isGift = drops && drops.Count() > 0;
  m_tips->SetJewelBox(isGift);
  if (isGift) {
    m_tips->SetDropId(data->m_DropId);
    m_tips->SetItemName(data->ItemNormalData->ItemName, data->m_JewelBoxTips);
    // Returns before the watch for the release is started, so the contents of a bag open only when
    // the caller reports the release through LetGo or calls hideTips.
    return m_tips->NoShowTips();
  }
  m_tips->SetSignRewardTipsData(data);
  // If nothing is held any more no watch is started, and the tips wait for LetGo or hideTips.
  if (Input::PrimaryHeld())
    Coroutiner::GetInstance()->StartCoroutine({this, &CommonTipsManager::HideWhenReleased});
  if (!useSetPos && m_tips->GetRoot()) m_tips->GetRoot()->SetLocalPosition({});
}

// Its icon may be made anew while it is held, and hears of no release then.
Task CommonTipsManager::HideWhenReleased() {
  Wait released = Until([] { return !Input::PrimaryHeld(); });
  co_await released;
  // One more frame lets the icon's own release handler run first. If it called LetGo for a short
  // touch, m_letGo now equals touchedSince and HideWhenRead does the hiding; if it has hidden the
  // tips already, hideTips finds none.
  co_await NextFrame();
  if (m_letGo != touchedSince) hideTips();
}

void CommonTipsManager::LetGo() {
  // A bag has nothing to read, so even a short tap goes straight to hideTips, which opens its
  // contents.
  if (!IsShort(touchedSince) || !m_tips || m_tips->m_JewelBox) return hideTips();
  m_letGo = touchedSince;
  Coroutiner::GetInstance()->StartCoroutine({this, &CommonTipsManager::HideWhenRead});
}

// Ends at the next press or 2 seconds after the touch began, not after its release: touched at
// 10.0 and let go at 10.2, it ends at 12.0. For a touch that is no longer short when this starts,
// it ends at once.
Task TimeToRead(double touchedSince) {
  constexpr double toRead = 2;
  if (!IsShort(touchedSince)) co_return;
  Wait released = Until([] { return !Input::PrimaryHeld(); });
  co_await released;
  Wait read = Until([=] { return Input::PrimaryHeld() || Clock::UnscaledTime() >= touchedSince + toRead; });
  co_await read;
}

Task CommonTipsManager::HideWhenRead() {
  double since = touchedSince;
  co_await TimeToRead(since);
  // A newer touch may have filled the same tips object meanwhile; it is then left to that touch.
  if (!m_tips || touchedSince != since) co_return;
  auto shown = std::exchange(m_tips, nullptr);
  if (shown->GetRoot()) shown->Destroy();
}

// Who has held an icon for long wanted to know what it is, and not to press what it lies on.
void CommonTipsManager::hideTips() {
  constexpr double longLook = 0.7;
  constexpr float tapWay = 20;  // beyond it the touch has moved a list
  // Taken out of m_tips first, so that a second call for the same touch does nothing.
  auto shown = std::exchange(m_tips, nullptr);
  if (!shown || !shown->GetRoot()) return;
  if (Clock::UnscaledTime() >= touchedSince + longLook) UICamera::CancelClick();
  // The way is measured from where the touch began, so scrolling a list that starts on a bag does
  // not open it.
  if (shown->m_JewelBox && Distance(UICamera::LastTouchWorldPoint(), touchedAt) <= tapWay) {
    auto contents = JewelBoxDialog::GetInstance();
    contents->SetDropId(shown->m_DropId);
    contents->SetTiltStr(shown->m_ItemName, shown->m_BoxTipsStr);
    contents->Open();
  }
  shown->Destroy();
}

void ShowTipsWhileHeld(Ref<ItemNormalUI> icon, Ref<GameObject> parent, bool countsOwned) {
  using VNCommonFunc::Trigger;
  if (!parent) parent = VornCore::GetInstance()->GetUICameraGO();
  // The icon is captured as a plain pointer, since a counted reference in a handler on its own box
  // could keep it alive. Its data is read at the press, so the tips follow what the icon shows by
  // then.
  auto show = [=, icon = icon.Get()](Ref<GameObject> box) {
    auto data = icon->DialogData();
    CommonTipsManager::GetInstance()->showTips(parent, data, box, countsOwned && data ? data->ItemCount : 0);
  };
  auto hide = [] { CommonTipsManager::GetInstance()->LetGo(); };
  VNCommonFunc::AddBtnMsg(icon->BoxGO(), {icon.Get(), show}, Trigger::OnPress);
  VNCommonFunc::AddBtnMsg(icon->BoxGO(), {icon.Get(), hide}, Trigger::OnRelease);
}
