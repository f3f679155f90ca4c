/*
 * Runs the dialog that exchanges master fragments, one or ten at a time, for those of a hero. A
 * press goes through OnExchange, which notes the count, locks both buttons for a while and passes
 * the request to the owner. The owner calls SetData, both to open the dialog and to renew it after
 * a change; the noted count then picks the effect, and Fill writes the numbers.
 */
#include "game/heroes/growth/CardMasterFragmentUI.h"

#include "abi/HeroRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Slider.h"
#include "game/heroes/details/ICardInfoSystem.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

namespace {

constexpr double secondsBetween = 2;

// Name and count are taken off the icon, as Fill writes the counts into labels of their own.
void ShowIcon(const Ref<ItemNormalUI>& icon, int itemSid) {
  auto data = PubMethod::GetItemNormalData(itemSid, false);
  data->ItemName = "";
  icon->Show(data);
  icon->HideCount();
}

}  // namespace

CardMasterFragmentUI::CardMasterFragmentUI(Ref<GameObject> dialog, Back<ICardInfoSystem> callBack)
    : m_dialog(dialog), m_callBack(callBack) {
  // Leaving early keeps m_master empty, which SetData tests before it touches the dialog.
  if (!dialog || !callBack) return;
  m_masterId = static_cast<int>(getGlobalVar("AllCardFragmentID"));
  for (const char* close : {"Btn_CloseBg", "Btn_CloseBox"}) {
    AddBtnMsg(dialog, close, {this, [this] { SetActive(false, true); }});
  }
  AddBtnMsg(dialog, "Button_ExchangeTenTimes", {this, [this] { OnExchange(10); }});
  AddBtnMsg(dialog, "Button_ExchangeOneTime", {this, [this] { OnExchange(1); }});
  m_master = New<ItemNormalUI>(dialog->Find("MasterFragment")->Find("RewardItemPrefab"));
  m_fragment = New<ItemNormalUI>(dialog->Find("CardFragment")->Find("RewardItemPrefab"));
  dialog->SetActive(false);
}

void CardMasterFragmentUI::SetActive(bool active, bool playAnim) {
  constexpr const char *open = "FXU_CardMasterFragmentDialog_Open",
                       *close = "FXU_CardMasterFragmentDialog_Close";
  // A hide still pending from an earlier close would otherwise switch off the dialog that is being
  // reopened.
  m_closing.Stop();
  auto clips = m_dialog->Get<ClipPlayer>();
  if (active) m_dialog->SetActive(true);
  if (playAnim) clips->Play(active ? open : close);
  // The qualifier is needed because the member SetActive hides the free function.
  auto hide = [this] { Widgets::SetActive(m_dialog, false); };
  if (!active) m_closing = TimerHelper::SetTimer({this, hide}, playAnim ? clips->GetLength(close) : 0);
}

void CardMasterFragmentUI::OnExchange(int count) {
  // Holds by the clock, whatever the buttons look like: after a press at 100.0 the next one counts
  // from 102.0.
  if (Clock::GameTime() < m_nextTime) return;
  m_nextTime = Clock::GameTime() + secondsBetween;
  m_asked = count;
  SetButtons(false);
  m_dialog->Get<ClipPlayer>()->After(secondsBetween, {this, [this] { SetButtons(true); }});
  m_callBack->OnUseMasterFragment(count, m_masterId);
}

void CardMasterFragmentUI::SetButtons(bool areUsable) {
  bool hasAny = game_client_->item_bag_->getItemCount(m_masterId) > 0;
  for (const char* name : {"Button_ExchangeOneTime", "Button_ExchangeTenTimes"}) {
    auto button = m_dialog->Find(name);
    SetUsable(button, areUsable);
    // With none owned the buttons only look unusable. A press still gets through, and
    // OnUseMasterFragment explains it with a toast.
    if (areUsable) LookUsable(button, hasAny);
  }
}

void CardMasterFragmentUI::SetData(int cardID, bool playAnim) {
  if (!m_master) return;
  if (playAnim) m_asked = 0;
  for (const char* effect : {"FXU_Effect_One", "FXU_Effect_Ten"}) Show(m_dialog, effect, false);
  SetActive(true, playAnim);
  if (m_asked) Replay(m_dialog->Find(m_asked == 1 ? "FXU_Effect_One" : "FXU_Effect_Ten"));
  Fill(cardID);
}

void CardMasterFragmentUI::Fill(int cardID) {
  auto card = game_client_->card_bag_->getGameCard(cardID);
  if (!card) return;
  constexpr int ownedSoMany = 484;
  // News may come before the two seconds are over, and filling the dialog must not unlock the
  // buttons early.
  SetButtons(Clock::GameTime() >= m_nextTime);
  ShowIcon(m_master, m_masterId);
  SetText(m_dialog, "Label_Owned", Lang(ownedSoMany, {game_client_->item_bag_->getItemCount(m_masterId)}));
  ShowIcon(m_fragment, card->card_data_->fragment_id_);
  auto star = getCardStarData(card->game_card_->card_star_level_);
  int owned = game_client_->item_bag_->getItemCount(card->card_data_->fragment_id_);
  // Zero stands for no further star to pay for: the label shows just the owned count and the bar
  // is full, without dividing by zero. With 30 of 80 the bar stands at 0.375.
  int needed = star ? star->next_fragment_num_ : 0;
  SetText(m_dialog, "Label_Debris", needed ? Str(owned, "/", needed) : Str(owned));
  m_dialog->FindComponent<Slider>("Slider_Debris")
      ->SetValue(needed ? static_cast<float>(owned) / static_cast<float>(needed) : 1);
}
