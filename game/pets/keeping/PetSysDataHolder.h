// Which of the pets the player looks at, and the lists that the screens show.
#pragma once

#include "game/pets/keeping/PetItemData.h"

class PetSysDataHolder {
 public:
  void Read();  // all anew; the player goes on looking at the same pet
  void Clear();
  void SortPets();
  void SortFragments();

  Ref<PetItemData> Current() const { return At(pets, curPetIndex); }
  Ref<PetFragmentData> CurrentFragment() const { return At(fragments, curPetFragmentIndex); }
  Ref<PetItemData> Find(int pid) const;
  void CountFragments(int itemSid);
  void Step(int by);  // round the list
  // The universal fragment that serves for a pet.
  std::uint16_t GetAllPetFragmentId(const Ref<PetItemData>& pet) const;

  template <class T>
  static Ref<T> At(const List<Ref<T>>& list, int index) {
    return index >= 0 && index < list.Count() ? list[index] : nullptr;
  }

  PetChildSysType curType = PetChildSysType::BagList;
  int curPetIndex = 0, curPetFragmentIndex = 0;
  List<Ref<PetItemData>> pets = List<Ref<PetItemData>>::New();
  List<Ref<PetFragmentData>> fragments = List<Ref<PetFragmentData>>::New();

 private:
  int m_lastPet = 0;  // that was looked at when the lists were emptied
};
