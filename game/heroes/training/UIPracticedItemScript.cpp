/*
 * Keeps one platform: the model and the hero in the scene, and the plate on the screen that
 * follows them. The constructor only wires buttons; setLocalData must come next, since the other
 * steps read its row. refreshServerData then shows one of three states, locked, empty or occupied,
 * and puts up or removes the hero to match. After that, update moves the plate and
 * refreshPlayerInfo renews the gained experience. Choosing or checking a hero goes out as a
 * message, while unlocking calls PracticedSys directly.
 */
#include "game/heroes/training/UIPracticedItemScript.h"

#include "abi/AppearanceRecords.h"
#include "abi/HeroRecords.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/core/VNEnum.h"
#include "game/core/VornCore.h"
#include "game/heroes/training/PracticedSys.h"
#include "game/heroes/training/UIPracticedPanelScript.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/plates/PlateOverScene.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// "1.5#0#-3" becomes (1.5, 0, -3). A part that is absent or can't be read counts as 0, and parts
// after the third are ignored.
Vec3 PlaceOf(const Text& text) {
  auto numbers = text.Split("#");
  auto at = [&](int i) { return i < numbers.Count() ? ParseFloat(numbers[i]).value_or(0) : 0; };
  return {at(0), at(1), at(2)};
}

}  // namespace

UIPracticedItemScript::UIPracticedItemScript(Ref<GameObject> parent)
    : UIBase("PracticedSys/PracticedTableItem", parent) {
  AddBtnMsg(m_root, "Button_Unlock", {this, &UIPracticedItemScript::OnUnlock});
  AddBtnMsg(m_root, "Button_Add", {this, &UIPracticedItemScript::OnAdd});
  AddBtnMsg(m_root, "Button_Check", {this, &UIPracticedItemScript::OnCheck});
}

void UIPracticedItemScript::Destroy() {
  // The figure hangs on the stage, so it goes first. The place was created apart from m_root and
  // has to be destroyed here by itself.
  removeRole();
  ::Destroy(m_place);
  UIBase::Destroy();
}

void UIPracticedItemScript::setLocalData(Ref<SPracticedData> row) {
  m_practicedData = row;
  m_place = GameObject::Create("Platform");
  m_place->SetPosition(PlaceOf(row->p_pos_));
  m_followObj = PubMethod::GetInstanceGObyPath(Str("PracticedSys/", row->p_model_), m_place);
  // The stage must exist by now, because an occupied platform puts its hero on it at once. The
  // plate is placed right after, without waiting for the first update.
  refreshServerData();
  updatePos();
}

// --- What the server tells.

void UIPracticedItemScript::refreshServerData() {
  // All parts are switched off first, so each state below only has to switch on its own and
  // nothing is left over from the state before.
  for (const char* part : {"Con_UnlockLevel", "Con_UnlockPrice", "Label_Free", "Con_AddPlayer",
                           "Con_PlayerInfo", "Button_Unlock"}) {
    m_root->Find(part)->SetActive(false);
  }
  auto state = PracticedSys::GetItemState(m_practicedData->guid_);
  bool isOpen = state && state->state_ == ToInt(VNEnum::PracticedState::UnLocked);
  // A platform without a state counts as locked; the test of isOpen comes first and keeps the null
  // state from being read.
  if (!isOpen || !state->card_sid_) removeRole();
  if (!isOpen) {
    ShowPrice();
  } else if (state->card_sid_) {
    Show("Con_PlayerInfo");
    // The figure has to come before the text: refreshPlayerInfo does nothing while there is no
    // m_role.
    addRole(state->card_sid_);
    refreshPlayerInfo();
  } else {
    Show("Con_AddPlayer");
  }
}

void UIPracticedItemScript::ShowPrice() {
  constexpr int opensAt = 3686;
  Show("Button_Unlock");
  // Level and price are shown independently. With the level too low and a price set, both
  // conditions appear; with the level reached and a price of 0, the free label does. A level too
  // low with no price shows the level alone.
  bool isTooLow = game_client_->player_->player_level_ < m_practicedData->unlcok_level_;
  if (isTooLow) {
    Show("Con_UnlockLevel");
    Widgets::SetText(m_root, "Label_Level", Lang(opensAt, {m_practicedData->unlcok_level_}));
  }
  if (m_practicedData->unlcok_money_) {
    Show("Con_UnlockPrice");
    Widgets::SetPrice(m_root, "Label_Price", ECostType_Money, m_practicedData->unlcok_money_);
  }
  if (!isTooLow && !m_practicedData->unlcok_money_) Show("Label_Free");
  m_root->FindComponent<Grid>("Conditions")->Reposition();
}

void UIPracticedItemScript::refreshPlayerInfo() {
  auto state = PracticedSys::GetItemState(m_practicedData->guid_);
  auto hero = state && m_role ? game_client_->card_bag_->getGameCard(state->card_sid_) : nullptr;
  if (!hero) return;
  Text rank = PubMethod::GetRealNameByQuality("", hero->game_card_->card_official_rank_);
  Widgets::SetText(m_root, "Label_PlayerInfo", Str(hero->card_data_->cardName_, rank));
  int gain = 0, level = 0;
  // Only the gain is shown on the plate; the level that comes with it is dropped.
  UIPracticedPanelScript::CalculateExp(state, gain, level);
  GetComponentByName<UISpriteLabel>(m_root, "Sprite_ExpLabel")->SetText(Str(gain));
}

// --- The hero in the scene.

void UIPracticedItemScript::addRole(int card) {
  constexpr const char *trains = "Generic_EXP", *idles = "_Panel_Idle";
  // An older figure is taken away first, so a repeated refresh can't leave two heroes on the
  // stage.
  removeRole();
  auto hero = game_client_->card_bag_->getGameCard(card);
  if (!hero) return;
  Text model = hero->card_data_->cardRes_;
  auto clips = CharacterAnimPlayer::GetAnimationList({trains});
  if (FashionSys::IsDressedFashion(card)) {
    // The clip is looked up by the hero's basic model, before the next line swaps the model for
    // the worn look. If there is no such clip, the training clip stays.
    if (auto clip = PubMethod::GetSystemCommonAnimClip(model, idles)) clips = {clip};
    model = PubMethod::GetWornLook(hero->card_data_)->cardRes_;
  }
  bool isLord = isLeaderCard(card);
  auto player = game_client_->player_;
  m_role = New<CharacterAnimPlayer>(
      PubMethod::GetRealModelRes(model), clips, isLord ? PubMethod::GetLocalPlayerFashionData() : nullptr,
      isLord ? PubMethod::GetLocalPlayerWingId() : 0,
      static_cast<std::uint8_t>(isLord ? player->show_appearace_ : 0), isLord ? player->player_pro_id_ : 0,
      "RenderTexture", true, "TemplateController", nullptr);
  m_role->SetAvatarPos({}, {}, m_followObj);
  if (clips.Count()) m_role->Play(clips[0]);
}

void UIPracticedItemScript::removeRole() {
  // The member is emptied before the figure is taken down, and an empty member is skipped, so this
  // can be called repeatedly.
  if (m_role) std::exchange(m_role, nullptr)->UnInstantiate();
}

bool UIPracticedItemScript::HasAvatar(const Ref<GameObject>& object) const {
  auto avatar = m_role ? m_role->GetAvatar() : nullptr;
  return avatar && object && object->IsBelow(avatar);
}

void UIPracticedItemScript::update() {
  updatePos();
}

void UIPracticedItemScript::updatePos() {
  if (m_followObj) PlaceOverScene(m_root, Camera::Main(), m_followObj->Position());
}

// --- Buttons.

void UIPracticedItemScript::OnUnlock(Ref<GameObject>) {
  constexpr int tooLow = 738, opening = 3685, no = 3673, yes = 79, payWindow = 8;
  int price = m_practicedData->unlcok_money_, platform = m_practicedData->guid_;
  auto terms = Terms()
                   .Need(game_client_->player_->player_level_ >= m_practicedData->unlcok_level_, Lang(tooLow))
                   .Take(ECostType_Money, price);
  auto ask = ResourcesLackSys::Asks(payWindow, {Str(price), Lang(opening)},
                                    {PubMethod::GetIconNameAndAtlas(ECostType_Money, 0).icon}, Lang(opening),
                                    Str("unLockPlantform_", platform), Lang(no), Lang(yes));
  // Without a price no question is asked: the platform opens unless TellLack reports something
  // missing. With a price, AskToSpend decides, and the callback it gets runs this method again
  // from the top, so level and price are checked afresh.
  if (price ? AskToSpend({"platform", ask}, terms, {this, [this] { OnUnlock(nullptr); }}) : !terms.TellLack())
    PracticedSys::Unlock(platform);
}

void UIPracticedItemScript::OnAdd(Ref<GameObject>) {
  PracticedSys::Ask(PracticedSys::SHOW_PRACTICED_CARD, m_practicedData->guid_);
}
void UIPracticedItemScript::OnCheck(Ref<GameObject>) {
  PracticedSys::Ask(PracticedSys::SHOW_PRACTICED_INFO, m_practicedData->guid_);
}
