/*
 * Shows the rewards of a purchase as boxes that roll one after another over a background.
 * ShowRewardRollBox puts the records into m_dataQueue after a delay; a repeating timer calls Feed,
 * which pairs the oldest record with a resting box from m_closeList and lets it roll. When a box
 * is done it returns to m_closeList, and the last one hides the background. SkipAnimation drops
 * what still waits and hides everything at once.
 */
#include "game/items/coins/BuyRecordsRollDialog.h"

#include "abi/ItemRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Widget.h"
#include "game/items/coins/BuyCoinDialogUI.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

namespace {

constexpr int MAXITEMUICOUNT = 10;  // boxes on the screen at once
// A box starts every 0.4 seconds and takes 1.5, so about four are in use together and the ten
// suffice.
constexpr float ONETIMEDELAY = 0.3f, MULTIMEDELAY = 1.3f, m_addDelayTime = 0.4f, m_tweenTime = 1.5f;

// The first clip is that of a single purchase, the second that of several.
void PlayClip(const Ref<GameObject>& object, bool isOneTime) {
  auto player = object->Get<ClipPlayer>();
  int clip = isOneTime ? 0 : 1;
  // An object without a player, or with a single clip when the second is wanted, plays nothing.
  if (player && clip < player->GetClips().Count()) player->Play(player->GetClips()[clip]->GetName());
}

}  // namespace

BuyRecordsRollDialog::BuyRecordsRollDialog(Ref<GameObject> parent)
    : m_root(PubMethod::GetInstanceGObyPath("BuyCoinDialog/BuyCoinRecordsRollDialog", parent)) {
  m_backGroundGo = m_root->Find("BackGround");
  m_backGroundGo->SetActive(false);
  AddBtnMsg(m_backGroundGo, "Btn_CloseBg", {this, [this](Ref<GameObject>) { SkipAnimation(); }});
  for (int i = 0; i < MAXITEMUICOUNT; ++i) {
    auto box = PubMethod::GetInstanceGObyPath("BuyCoinDialog/BuyRecordItem", m_root->Find("Items"));
    box->SetActive(false);
    m_closeList.Add(box);
  }
  // Runs for as long as the dialog is kept, purchase or not; Feed returns at once when it has
  // nothing to do.
  m_timerID = TimerHelper::SetRepeatTimer({this, &BuyRecordsRollDialog::Feed}, m_addDelayTime);
}

void BuyRecordsRollDialog::ShowRewardRollBox(List<Ref<GameClient::BuyCoinReward>> records, bool isOneTime) {
  // The background is hidden again by the end of a box, so without a record it would stay.
  if (!records.Count()) return;
  m_isOneTime = isOneTime;
  m_backGroundGo->SetActive(true);
  PlayClip(m_backGroundGo->Find("SpriteXYZ"), isOneTime);
  PubMethod::PlaySound(AudioType::CostDefault);
  // The records wait until the clip of the background has had its start, which takes longer for
  // several.
  m_delayTimerID = TimerHelper::SetTimer({this, [this, records] { m_dataQueue.AddRange(records); }},
                                         isOneTime ? ONETIMEDELAY : MULTIMEDELAY);
}

void BuyRecordsRollDialog::Feed() {
  // If all boxes are busy the record stays in the queue and gets its turn at a later tick.
  if (!m_dataQueue.Count() || !m_closeList.Count()) return;
  auto box = m_closeList[0];
  m_closeList.RemoveAt(0);
  auto record = m_dataQueue[0];
  m_dataQueue.RemoveAt(0);
  Roll(box, *record);
}

void BuyRecordsRollDialog::Roll(const Ref<GameObject>& box, const GameClient::BuyCoinReward& record) {
  ++m_rolling;
  Text mark = BuyCoinDialogUI::CritName(record.crit_rate_);
  box->SetActive(true);
  Widgets::SetText(box, "Label_CoinNum", Str(record.true_coin_reward_));
  GetComponentByName<Sprite>(box, "Sprite_CritNum")->SetSpriteName(mark);
  // A common purchase has an empty mark, and then the sprite is hidden altogether.
  box->Find("Sprite_CritNum")->SetActive(!mark.IsEmpty());
  PlayClip(box, m_isOneTime);
  box->First<Widget>()->After(m_tweenTime, {this, [this, box] {
                                              // The count and the list of resting boxes are put
                                              // right only here, for skipped boxes too. That is
                                              // why SkipAnimation leaves both alone.
                                              --m_rolling;
                                              box->SetActive(false);
                                              m_closeList.Add(box);
                                              HideWhenDone();
                                            }});
}

// Boxes that were skipped end while those of the next purchase may still be waiting.
void BuyRecordsRollDialog::HideWhenDone() {
  if (!m_rolling && !m_dataQueue.Count() && !m_delayTimerID) m_backGroundGo->SetActive(false);
}

void BuyRecordsRollDialog::SkipAnimation() {
  // The delay is stopped as well as the queue cleared, or records that are still held back would
  // start to roll after the skip.
  m_delayTimerID.Stop();
  m_dataQueue.Clear();
  for (auto box : m_root->Find("Items")->Children()) box->SetActive(false);
  m_backGroundGo->SetActive(false);
}

void BuyRecordsRollDialog::Destroy() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}
