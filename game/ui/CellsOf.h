// The cells of a list from a template that lies in a tree of its own:
//
//   m_pets = CellsOf<PetCell>(m_root->Find("Pet_List"), "PetSys/PetBagItem");
#pragma once

#include "game/ui/CellPool.h"
#include "game/ui/pubmethod/Templates.h"

template <class Cell>
CellPool<Cell> CellsOf(Ref<GameObject> list, Text path) {
  return {list, PubMethod::Template(path)};
}
