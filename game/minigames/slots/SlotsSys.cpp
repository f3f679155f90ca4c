/*
 * Keeps the open turn of the slot machine apart from its window, so that the window can be left
 * and built again. A result from the server is stored here and then spun in the window if there is
 * one; taking the reward ends the turn. Fill works out the plays and resets left and the price of
 * the next reset.
 */
#include "game/minigames/slots/SlotsSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/ItemEnums.h"
#include "game/core/Changes.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/minigames/slots/SlotsSysUI.h"
#include "game/native/Client.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/MiniGameData.h"
#include "game/native/events/MiniGameEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/Player.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

static const RedTip tip(ELimitSystemType_Slot, &SlotsSys::ChekShowRedTips);

namespace {

struct Numbers {
  int plays = 0, resets = 0;
};

Numbers Used() {
  Numbers used;
  getSlotNum(used.plays, used.resets);
  return used;
}

// Of a day, by the level of the family's building.
Numbers Allowed() {
  // Without a family nothing is allowed, so both numbers stay 0.
  Numbers allowed;
  if (auto family = game_client_->family_active_)
    getSlotMaxNum(family->GetBuildLev(enum_family_build_slot), allowed.plays, allowed.resets);
  return allowed;
}

int PriceOfReset() {
  std::uint8_t type = ECostType_Money;
  int free = Allowed().resets;
  int price = getPlayerBuyCurrencyCost(EBuyCurrencyType_Slot, Used().resets - free, 0, type);
  auto back = game_client_->backflow_info;
  // The half price holds for a limited number of resets, counted after the free ones: with 2 free
  // and 3 at half price, totals of 0 to 4 pass and 5 doesn't. Halving rounds down, so 25 becomes
  // 12.
  bool isHalf = back->is_open && back->logout_days_ >= back->level2Days &&
                back->slotResetTotal < free + back->slotHalfPriceNum;
  return isHalf ? price / 2 : price;
}

}  // namespace

SlotsSys::SlotsSys() : SubSysBase(ESubSys::Slots) {}

// Or the last turn's reward is still to be taken.
bool SlotsSys::ChekShowRedTips() {
  bool isWon = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<SlotsSys>()->m_hasEntered;
  return PubMethod::CheckSysOpen(ELimitSystemType_Slot, true) && (isWon || Allowed().plays > Used().plays);
}

void SlotsSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  m_slotsUI = New<SlotsSysUI>();
  // An open turn is shown again from the stored count and offsets, without rolling; its rewards
  // follow from the count.
  if (m_hasEntered) m_slotsUI->ShowResult(m_specialCount, m_intArray, getSlotReward(m_specialCount));
  // Must come after the window is made, since Fill uses it unchecked.
  Follow(m_slotsUI->GetRoot(), {this, &SlotsSys::Fill});
}

void SlotsSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleSlotResultCmd, &SlotsSys::HandleSlotsResultStatus);
  On(ServerEvents::handleRewardSlotCmd, &SlotsSys::HandleRewardSlotStatus);
}

void SlotsSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_slotsUI) m_slotsUI->UpdateSysUI();
}

void SlotsSys::ExitSys() {
  SubSysBase::ExitSys();
  // Only the window goes. The count, the offsets and the flag stay for the next EnterSys.
  if (auto ui = std::exchange(m_slotsUI, nullptr)) ui->Destroy();
}

void SlotsSys::Fill() {
  Numbers allowed = Allowed(), used = Used();
  m_slotsUI->SetLeftNum(std::max(allowed.plays - used.plays, 0), std::max(allowed.resets - used.resets, 0),
                        PriceOfReset());
}

void SlotsSys::HandleSlotsResultStatus(int num, int, int, List<Ref<PlayerReward>> list) {
  // Compares the count before with the new one: 2 then 4 is a gain, 4 then 4 is not.
  bool hasMore = std::exchange(m_specialCount, num) < num;
  m_hasEntered = true;
  // Made even without a window, so that a later EnterSys finds offsets that fit the count.
  m_intArray = SlotsSysUI::RandomArray(num);
  if (m_slotsUI) m_slotsUI->Spin(num, m_intArray, list, hasMore);
}

void SlotsSys::HandleRewardSlotStatus() {
  m_hasEntered = false;
  // Back to 0, so that the lucky symbols of the next turn count as new.
  m_specialCount = 0;
}
