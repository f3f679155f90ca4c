/*
 * Draws one slot of the line-up and works out which marks fit the step in progress. The handlers
 * are bound once and look up m_data when they fire, so they report the slot shown at that moment.
 * SetData redraws the head through the base class, then the marks and the row hint, and ends with
 * ShowOpening, which reads the m_data stored before and keeps the one flag that outlasts a redraw.
 */
#include "game/battle/formation/FormationHeroInSlotUI.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tweener.h"
#include "game/battle/formation/CarriedHero.h"
#include "game/heroes/preview/CardTipsDialogMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

FormationHeroInSlotUI::FormationHeroInSlotUI(Ref<GameObject> instance, Callback<std::uint8_t> ClickSlot,
                                             Callback<std::uint8_t> ClickOut)
    : FormationHeroInfoUI(instance) {
  auto forSlot = [this](Callback<std::uint8_t> call) {
    return UIMsgDelegate(this, [this, call] {
      if (m_data && m_data->slot) call(m_data->slot->slotId);
    });
  };
  VNCommonFunc::AddBtnMsg(instance, forSlot(ClickSlot));
  instance->GetOrAdd<CarriedHero>()->Set(forSlot(ClickSlot), true);
  VNCommonFunc::AddBtnMsg(Mark(EStateType::Out), forSlot(ClickOut));
  VNCommonFunc::AddLongPressListener(instance, {this, [this] {
                                                  // An empty slot has cardId -1, for which there are
                                                  // no tips to show.
                                                  if (!m_data || !m_data->slot || m_data->slot->isEmpty)
                                                    return;
                                                  CardTipsDialogMgr::ShowTips(m_data->slot->cardId);
                                                }});
}

void FormationHeroInSlotUI::SetData(Ref<FormationHeroInSlotData> data) {
  FormationHeroInfoUI::SetData(data);
  m_data = data;
  ClearState();
  if (!data || !data->slot) return;
  const FormationSlot& slot = *data->slot;
  bool heroWaits = data->selectModel == EFormationOprType::Hero;
  bool slotWaits = data->selectModel == EFormationOprType::Slot;
  bool hasRoom = slot.isOpen && slot.isEmpty && !data->enough;

  using enum CarriedHero::State;
  bool isFree = data->selectModel == EFormationOprType::None && !slot.isEmpty && !slot.isLocked;
  // A chosen slot without a hero gets Stays, as there is nobody to carry.
  m_root->Get<CarriedHero>()->SetState(slot.isSelected && !slot.isEmpty ? IsChosen : isFree ? Waits : Stays);
  Show(EStateType::Locked, slot.isOpen && slot.isLocked);
  Show(EStateType::Out,
       slot.isSelected && slotWaits && !data->selectEmptySlot && !slot.isLocked && data->leaderCanOut);
  // With a filled slot picked, the other open slots offer a switch. With an empty one picked, just
  // the filled ones do, since two empty slots have nothing to swap. With a hero picked, a filled
  // slot offers it if its own hero may leave.
  Show(EStateType::Switch,
       (slot.isOpen && !slot.isSelected && slotWaits && !(slot.isEmpty && data->selectEmptySlot)) ||
           (heroWaits && !slot.isEmpty && data->leaderCanOut));
  // Add and Active share hasRoom but differ in heroWaits, so they can't show together.
  Show(EStateType::Add, hasRoom && !heroWaits && (data->selectEmptySlot || !slotWaits));
  Show(EStateType::Selected, slot.isSelected);
  Show(EStateType::Active, hasRoom && heroWaits);
  Show(EStateType::HeroOn, data->heroOn);
  if (data->heroOn) Tweener::PlayAll(Mark(EStateType::HeroOn)->Child(0));
  Show(EStateType::Plot, slot.isPlot);
  if (slot.isPlot) ShowPlotCity(Mark(EStateType::Plot), slot.cardId);
  constexpr int toTheBack = 10746, toTheFront = 10747, firstBehind = 11;
  Widgets::SetText(m_root, "Label_Row",
                   data->isMisplaced ? Lang(slot.slotId < firstBehind ? toTheBack : toTheFront) : Text(""));
  ShowOpening();
}

// The lock springs open once, when the widget is drawn for the first time.
void FormationHeroInSlotUI::ShowOpening() {
  auto mark = Mark(EStateType::SlotOpen);
  auto lock = mark->Find("Sprite");
  auto label = mark->FindComponent<Label>("Label");
  // The first call uses up the flag whatever it shows, even for a closed slot.
  bool isOpen = m_data->slot->isOpen, isFirst = !std::exchange(m_hasShowAnim, true);
  mark->SetActive(m_data->showOpenAnim || !isOpen);
  // A closed slot shows its label without the parts of the lock; they stay on just for the first
  // drawing of an open one.
  if (!isFirst || !isOpen) {
    for (Ref<GameObject> part : lock->Children()) part->SetActive(false);
  }
  if (m_data->showOpenAnim && isFirst) lock->Get<ClipPlayer>()->Play("FXU_Ulock01");
  label->Owner()->SetActive(!m_data->showOpenAnim);
  label->SetText(m_data->openDesc);
}
