/*
 * Shows the ten places of the garden and turns clicks on them into requests. Fill passes each
 * PoundItem the record that PoundSys holds, both on a timer and through Follow, and Init derives
 * the whole look of the place from it. A click opens a dialog or sends a request through PoundSys;
 * the place itself changes when a new record arrives. Work that outlasts a call, such as loading a
 * pet's model, checks on its return whether it still applies.
 */
#include "game/minigames/garden/PoundSysUI.h"

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/minigames/farm/FarmPetSelectDialogMgr.h"
#include "game/minigames/garden/PoundSys.h"
#include "game/native/config/MiniGameData.h"
#include "game/pets/figures/PetCharacter.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr int places = 10;

// Yes is the left one of these questions, which turns the buttons round.
void AskReversed(Text question, Callback<> yes) {
  // Any other answer is dropped, so refusing needs no callback.
  auto answer = [yes](DialogEventType button, Value) {
    if (button == DialogEventType::LeftBtn) yes();
  };
  auto dialogs = PublicDialogSys::GetInstance();
  dialogs->ShowTextDialog(question, {dialogs.Get(), answer}, TextDialogType::TwoBtn, 150, true);
}

}  // namespace

// --- A place.

PoundItem::PoundItem(Ref<GameObject> item, int slot)
    : UIBase(item), m_slot(slot), m_head(New<PetCommonItemUI>(item->Find("PetCommonItem"))) {
  AddBtnMsg(item, "PetCommonItem", {this, [this] { OnChangePet(); }});
  AddBtnMsg(item, "Button_Feed", {this, [this] { OnSettle(); }});
  AddBtnMsg(item, "Sprite_Lock", {this, [this] { OnUnlock(); }});
  AddBtnMsg(item, "Sprite_Add", {this, [this] { OnAddPet(); }});
}

void PoundItem::ShowEmpty(bool show) {
  Widgets::Show(m_root, "Empty", show);
  Widgets::Show(m_root, "HaveSet", !show);
}
void PoundItem::ShowLock(bool show) {
  Widgets::Show(m_root, "UnlockText", show);
  Widgets::Show(m_root, "AddText", !show);
}

void PoundItem::Init(Ref<SFarmPetData> data) {
  // True when this record hasn't been shown before. Refills by the timer bring the same one again
  // and don't count as news.
  bool isTold = std::exchange(m_data, data) != data;
  bool isOpen = data && data->state == EFarmPetSlotStatus::E_UNLOCKED;
  // No record or a locked state means locked, an open place with pid 0 is empty, and anything else
  // has a pet.
  bool hasPet = isOpen && data->pet_pid;
  ShowEmpty(!hasPet);
  ShowLock(!isOpen);
  if (!isOpen) ShowUnlockTexts();
  m_itemData = hasPet ? PetDataHelper::GetPetItemDataByPid(data->pet_pid) : nullptr;
  ShowPet();
  if (!hasPet) return;
  InitHead();
  Widgets::SetText(m_root, "Label_Exp", Str(Gained()));
  // The level noted at feeding is used up by the next new record, not by a refill in between. A
  // pet fed at level 12 whose record then finds it at 13 gets the level-up text; a noted 0 tells
  // nothing.
  int before = isTold ? std::exchange(m_levelBeforeSettle, 0) : 0;
  if (before && m_itemData && m_itemData->level > before)
    VornCore::GetInstance()->StartMyCoroutine({this, [this] { return LevelUp(); }});
}

void PoundItem::ShowUnlockTexts() {
  constexpr int level = 2099, opensAt = 1774;
  auto row = getFarmPetSlotData(m_slot);
  if (!row) return;
  // Two sets of labels exist, with and without a price, and one of them is shown.
  bool isFree = row->unlcok_money < 1;
  auto withCost = m_root->Find("UnlockTextWithCost"), withoutCost = m_root->Find("UnlockTextWithoutCost");
  withCost->SetActive(!isFree);
  withoutCost->SetActive(isFree);
  Widgets::SetText(withCost, "Label_UnlockLevel", Lang(level, {row->unlcok_level}));
  Widgets::SetPrice(withCost, "Label_UnlockCost", ECostType_Money, row->unlcok_money);
  Widgets::SetText(withoutCost, "Label_UnlockLevel", Lang(opensAt, {row->unlcok_level}));
}

void PoundItem::InitHead() {
  if (!m_itemData) return;
  auto head = New<PetCommonItemData>(m_itemData);
  head->protectionShow = false;
  m_head->SetData(head);
}

// Replaces the figure if the model has changed. Without this test every refill would destroy the
// pet and load it again.
void PoundItem::ShowPet() {
  Text model = m_itemData ? m_itemData->GetRes() : "";
  if (std::exchange(m_model, model) == model) return;
  if (auto before = std::exchange(m_pet, nullptr)) before->Destroy();
  auto info = New<PetCharacterInfo>();
  info->resName = model;
  PetFactory::CreatePetGo(info, {this, [=, this](Ref<GameObject> pet) {
                                   // Models arrive later than they are asked for. If A was
                                   // requested and the place has since changed to B, m_model no
                                   // longer matches A, and the late figure is destroyed instead of
                                   // standing beside the other.
                                   if (!pet || !(model == m_model)) return ::Destroy(pet);  // another came
                                   m_pet = New<PetCharacter>(info, pet);
                                   m_pet->SetPos({}, m_root->Find("Stand"));
                                   pet->SetLayerTree(m_root->Layer());
                                 }});
}

Task PoundItem::LevelUp() {
  Widgets::Show(m_root, "LevelUpText", true);
  co_await Seconds(1);
  // The place may have been destroyed during that second.
  if (m_root) Widgets::Show(m_root, "LevelUpText", false);
}

// Estimates the experience from the time since begin_time: 90 seconds at 4 per minute give 6.
// Fractions are cut off, so at 1 per minute the first 59 seconds give 0. A pet at its level limit
// gains nothing.
int PoundItem::Gained() const {
  constexpr float minute = 60;
  if (!m_itemData || m_itemData->level >= m_itemData->levelLimit) return 0;
  auto seconds = static_cast<std::int64_t>(getDateSec()) - m_data->begin_time;
  return static_cast<int>(static_cast<float>(seconds) / minute * static_cast<float>(m_data->minute_exp));
}

void PoundItem::OnAddPet() {
  FarmPetSelectDialogMgr::GetInstance()->Show(m_slot);
}
void PoundItem::OnChangePet() {
  constexpr int changes = 10251;
  AskReversed(Lang(changes), {this, [this] { OnAddPet(); }});
}
void PoundItem::OnSettle() {
  constexpr int feeds = 10252, nothingYet = 10749, highest = 213, masterFirst = 10776;
  // Both level tests come before Gained, which is 0 at the limit as well and would lead to the
  // message that there is nothing yet.
  if (m_itemData && m_itemData->IsLevelMax()) return Toast(highest);
  if (m_itemData && m_itemData->level >= m_itemData->levelLimit) return Toast(masterFirst);
  if (!Gained()) return Toast(nothingYet);
  auto feed = [this] {
    // Noted before the request goes out, so that Init can compare it with the level in the answer.
    m_levelBeforeSettle = m_itemData ? m_itemData->level : 0;
    PoundSys::GetInstance()->SettleFarmPet(m_slot);
  };
  AskReversed(Lang(feeds, {Gained()}), {this, feed});
}

// Checks the level and the price through AskToSpend, which gets this same method to call. A
// repeated run therefore reads the row and the player afresh, and the request is sent when
// AskToSpend returns true.
void PoundItem::OnUnlock() {
  constexpr int levelTooLow = 738, question = 8, title = 10253, no = 3673, yes = 79;
  auto row = getFarmPetSlotData(m_slot);
  auto player = game_client_->player_;
  if (!row || !player) return;
  int price = row->unlcok_money;
  auto terms = Terms()
                   .Need(player->player_level_ >= row->unlcok_level, Lang(levelTooLow))
                   .Take(ECostType_Money, price);
  auto ask = ResourcesLackSys::Asks(question, {Str(price), Lang(title)},
                                    {PubMethod::GetIconNameAndAtlas(ECostType_Money, -1).icon}, Lang(title),
                                    Str("poundUnlock_", m_slot), Lang(no), Lang(yes));
  if (AskToSpend({"place", ask}, terms, {this, &PoundItem::OnUnlock}))
    PoundSys::GetInstance()->UnlockFarmPetSlot(m_slot);
}

// --- All of them.

PoundSysUI::PoundSysUI() : UIBase(Text("PoundSys/PoundSys")) {
  AddBtnMsg(m_root, "Button_Close", {this, [this] { Close(); }});
  auto grid = m_root->Find("Grid");
  // Places are numbered from 1, here as in Fill; the count before adding gives 0 for the first,
  // hence the + 1.
  while (m_slots.Count() < places)
    m_slots.Add(
        New<PoundItem>(New<UIBase>(Text("PoundSys/PoundItem"), grid)->GetRoot(), m_slots.Count() + 1));
}

void PoundSysUI::Show() {
  constexpr float interval = 10;
  m_timer = TimerHelper::SetRepeatTimer({this, &PoundSysUI::Fill}, interval);
  // Enabled before Follow, since Fill does nothing while the screen is off.
  Enable(true);
  Follow(m_root, {this, &PoundSysUI::Fill});
  m_root->Find("Grid")->Get<Layout>()->Reposition();
  m_root->FindComponent<ScrollView>("Scroll View")->ResetPosition();
}

void PoundSysUI::Close() {
  Enable(false);
  // Tells PoundSys as well, or its next Show would bring the list back.
  PoundSys::GetInstance()->Close();
}

void PoundSysUI::Fill() {
  // The timer and Follow can still call this after Close.
  if (!IsEnabled()) return;
  for (int i = 0; i < places; ++i) m_slots[i]->Init(PoundSys::GetInstance()->GetSlot(i + 1));
}
