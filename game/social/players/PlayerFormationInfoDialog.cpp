/*
 * Fills a dialog built from one of two trees with a player's head, texts and heroes, and reports
 * one button press to whoever opened it. Show throws away the dialog before, builds a new one,
 * keeps the callback and the player's id, and hides the parts that have no text. A button ends the
 * dialog before the caller hears of it, while a touch on a hero opens tips and leaves the dialog
 * open.
 */
#include "game/social/players/PlayerFormationInfoDialog.h"

#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/heroes/preview/CardTipsDialogMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace VNCommonFunc;

namespace {

// Handed on as the line-up's kind whenever another player's hero is touched, whichever mode opened
// the dialog.
constexpr std::uint8_t arenaLineUp = 101;

}

void PlayerFormationInfoDialog::Destroy() {
  m_cardList = nullptr;
  ::Destroy(std::exchange(m_dialog, nullptr));
}

void PlayerFormationInfoDialog::Build(const Text& tree) {
  m_dialog = PubMethod::OnScreen("PlayerFormationInfoDialog/" + tree);
  m_cardList = m_cardList.New();
  for (auto slot : m_dialog->Find("TeamCards")->Children()) {
    auto hero = New<NormalCardHeadWithPropertyUI>(slot);
    // The hero's data is read at the touch, not here, since ShowHeroes fills the slots only after
    // Build.
    AddBtnMsg(slot, {this, [this, hero] { ShowCardTips(hero->BoxData()); }});
    m_cardList.Add(hero);
  }
  static const std::pair<const char*, PlayerFormationEventType> buttons[] = {
      {"Sprite_BlackBg", PlayerFormationEventType::CloseBtn},
      {"Btn_Close", PlayerFormationEventType::CloseBtn},
      {"Button_Left", PlayerFormationEventType::LeftBtn},
      {"Button_Right", PlayerFormationEventType::RightBtn},
      {"Button_Center", PlayerFormationEventType::CenterBtn},
      {"Btn_Share", PlayerFormationEventType::ShareBtn},
      {"Button_AddFriend", PlayerFormationEventType::AddFriend}};
  for (auto& [name, event] : buttons) {
    // The event is copied into the callback, so each button keeps its own value once the loop is
    // over.
    AddBtnMsg(m_dialog, name, {this, [this, event = event] { OnBtnClick(event); }});
  }
}

void PlayerFormationInfoDialog::Show(Ref<PlayerFormationDialogData> data,
                                     Callback<PlayerFormationEventType> actionCall) {
  // A dialog that is still open goes without its caller being told: its callback is replaced
  // below, not called.
  Destroy();
  // The choice hangs on TalkContent alone, not on p_Id: without talk the tree is OwnTroop, for
  // another player too.
  Build(data->TalkContent.IsEmpty() ? "OwnTroop" : "PlayerFormationInfoDialog");
  m_actionCall = actionCall;
  m_playerID = data->p_Id;
  m_dialog->Find("Btn_Share")->SetActive(data->ShowShare);
  m_dialog->Find("Button_AddFriend")->SetActive(data->ShowAddFriend);
  New<NormalPlayerHeadUI>(m_dialog->Find("Panel_HeroHeadInfo"))->Show(data->HeadData);
  GetComponentByName<UISpriteLabel>(m_dialog, "SpriteLabel_Rank")->SetText(data->RankValue);
  m_dialog->Find("RankBox")->SetActive(!data->RankValue.IsEmpty());
  const std::tuple<const char*, const char*, Text> texts[] = {
      {"WarShipBox", "Label_WarShip", data->WarShipCount},
      {"TalkBox", "Label_Talk", data->TalkContent},
      {"Button_Left", "Label_Left", data->LeftBtnName},
      {"Button_Right", "Label_Right", data->RightBtnName},
      {"Button_Center", "Label_Center", data->CenterBtnName}};
  for (auto& [group, label, text] : texts) {
    Ref<GameObject> there = m_dialog->Find(group);
    // Text decides what can be pressed as well: an empty LeftBtnName hides the whole of
    // Button_Left.
    there->SetActive(!text.IsEmpty());
    Widgets::SetText(there, label, text);
  }
  ShowHeroes(*data);
}

void PlayerFormationInfoDialog::ShowHeroes(const PlayerFormationDialogData& data) {
  // The loop goes over the slots, not the heroes: with 6 slots and 4 heroes, slots 4 and 5 get
  // nullptr, and heroes beyond the last slot are left out.
  for (int i = 0; i < m_cardList.Count(); ++i) {
    m_cardList[i]->SetData(i < data.CardList.Count() ? data.CardList[i] : nullptr, true);
  }
}

void PlayerFormationInfoDialog::ShowCardTips(const Ref<NormalCardHeadData>& hero) {
  // With id 0 the line-up is the player's own, and the hero's id is enough to show tips.
  if (!m_playerID) return CardTipsDialogMgr::ShowTips(hero->Id);
  PublicDialogSys::GetInstance()->ShowLineupCardTips(hero, m_playerID, arenaLineUp);
}

void PlayerFormationInfoDialog::OnBtnClick(PlayerFormationEventType button) {
  // The callback is taken out and the dialog destroyed before the call, so the caller may open
  // this dialog again from within it; in the other order, the new dialog and its callback would be
  // lost.
  auto call = std::exchange(m_actionCall, nullptr);
  Destroy();
  call(button);
}
