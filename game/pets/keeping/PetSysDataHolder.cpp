/*
 * Holds the lists of pets and fragments, and carries the player's choice across each new reading
 * by pid, because a place in the list doesn't survive refilling or sorting. Clear notes the pid,
 * Read looks it up again, and the other methods work on the lists as Read left them.
 */
#include "game/pets/keeping/PetSysDataHolder.h"

#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "engine/base/Math.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/GameItemBag.h"
#include "game/pets/keeping/PetDataHelper.h"

using namespace GameClient;

void PetSysDataHolder::Read() {
  // This reference keeps the old pet alive past Clear, so that its food list can be handed to the
  // new object.
  auto before = Current();
  Clear();
  pets = PetDataHelper::GetAllPetItemData();
  pets.Sort(&PetDataHelper::PetItemDataComparison);
  curPetIndex = pets.FindIndex([this](auto& pet) { return pet->pid == m_lastPet; });
  // Food that is eaten up keeps its place, so that the next touch doesn't take other food.
  if (auto current = before ? Current() : nullptr) {
    current->m_strengthenNeedList = before->m_strengthenNeedList;
    current->RefreshStrengthenNeedList();
  }
  for (int item : getAllPetFragIds()) fragments.Add(New<PetFragmentData>(getItemData(item)));
}

void PetSysDataHolder::Clear() {
  // Must come before the lists are emptied. On lists that are already empty the pid noted earlier
  // stays, so a later Read still finds the pet.
  if (auto current = Current()) m_lastPet = current->pid;
  pets.Clear();
  fragments.Clear();
}

// The pet that is looked at stays the same one.
void PetSysDataHolder::SortPets() {
  // Held as an object, since after sorting the old index may point to another pet.
  auto current = Current();
  pets.Sort(&PetDataHelper::PetItemDataComparison);
  if (current) curPetIndex = pets.IndexOf(current);
}
void PetSysDataHolder::SortFragments() {
  fragments.Sort(&PetDataHelper::PetFragmentDataComparison);
}

Ref<PetItemData> PetSysDataHolder::Find(int pid) const {
  return pets.Find([=](auto& pet) { return pet->pid == pid; });
}
void PetSysDataHolder::CountFragments(int itemSid) {
  for (auto fragment : fragments) {
    if (fragment->sId == itemSid) fragment->RefreshCount();
  }
}

void PetSysDataHolder::Step(int by) {
  int count = pets.Count();
  // Adding count keeps the sum from going negative as long as by is not below -count: with 5 pets,
  // -1 from index 0 gives 4, and 1 from index 4 gives 0. An empty list is left alone, as the
  // remainder would divide by zero.
  if (count) curPetIndex = (std::max(curPetIndex, 0) + by + count) % count;
}

std::uint16_t PetSysDataHolder::GetAllPetFragmentId(const Ref<PetItemData>& pet) const {
  auto common = static_cast<std::uint16_t>(TruncateToInt(getGlobalVar("UniversalPetFragmentID1")));
  auto precious = static_cast<std::uint16_t>(TruncateToInt(getGlobalVar("UniversalPetFragmentID2")));
  if (!pet) return common;
  // Pets above commonPets take only the precious fragment. The others use the common one while the
  // bag has any, then the precious one, whose count is not looked at here.
  if (pet->quality > commonPets) return precious;
  return game_client_->item_bag_->getItemCount(common) > 0 ? common : precious;
}
