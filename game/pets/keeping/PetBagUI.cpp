/*
 * Fills one scrolling list with either the pets of the player or his fragments, and passes touches
 * on to PetSys by index. Both kinds of data use the same pooled cells, so each fill must set every
 * part that the other kind may have changed. Placeholders for kinds not yet owned come from a
 * second pool under the same parent and have to be emptied when fragments are shown. An index
 * means the position in the list last shown.
 */
#include "game/pets/keeping/PetBagUI.h"

#include "abi/GrowthRecords.h"
#include "engine/ui/Toggle.h"
#include "game/native/config/GrowthData.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/pets/keeping/PetPredefine.h"
#include "game/pets/keeping/PetSys.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;

// --- A cell.

PetBagItemUI::PetBagItemUI(Ref<GameObject> go)
    : UIBase(go),
      m_icon(New<PetCommonItemUI>(go->Find("PetItem"))),
      m_stars(New<PetStarUI>(go->Find("Star"))),
      m_protection(New<PetProtectionItemUI>(go->Find("Protection"))) {}

// Called at each fill, since cells are reused. The buttons are hooked up only the first time, and
// they read m_index when touched: a cell that moves from place 0 to 4 then reports 4.
void PetBagItemUI::Bind(Back<PetSys> sys, int index) {
  m_index = index;
  if (std::exchange(m_sys, sys)) return;
  AddBtnMsg(m_root, {this, [this] { m_sys->OnClickPet(m_index); }});
  // Whether the pet protects somebody or sleeps, a touch there leads to the same choice of a hero.
  for (const char* button : {"Protection", "Sleeping"}) {
    AddBtnMsg(m_root, button, {this, [this] { m_sys->OnGoForSelectCard(m_index); }});
  }
  AddBtnMsg(m_root, "Btn_Synthesis", {this, [this] { m_sys->OnChooseFragment(m_index); }});
  AddBtnMsg(m_root, "Btn_Get", {this, [this] { m_sys->OnGet(m_index); }});
}

void PetBagItemUI::ShowParts(bool isPet) {
  Widgets::Show(m_root, "PetBagItem_List", isPet);
  Widgets::Show(m_root, "PetBagItem_Synthesis", !isPet);
}

void PetBagItemUI::SetData(const Ref<PetItemData>& pet) {
  ShowParts(true);
  m_icon->SetData(pet);
  m_stars->SetStarNum(pet->starLevel);
  m_protection->SetData(pet);
  Widgets::Show(m_root, "Sleeping", !pet->IsProtecting());
  Widgets::Show(m_root, "Sprite_RedTips", pet->StarUpRedTips() || pet->StrengthenRedTips());
}

void PetBagItemUI::SetData(const Ref<PetFragmentData>& fragment) {
  ShowParts(false);
  m_icon->SetData(fragment);
  // Decides the colour and which button appears: 12 of 10 is green with Btn_Synthesis, 7 of 10 has
  // no colour prefix and shows Btn_Get.
  bool enough = fragment->CanSynthesis();
  // "{0}{1}/{2}"
  SetText(m_root, "Label_Num",
          Lang(2014, {enough ? PetPredefine::colorGreen : "", fragment->count, fragment->needCount}));
  Widgets::Show(m_root, "Btn_Synthesis", enough);
  Widgets::Show(m_root, "Btn_Get", !enough);
  // The cell may have held a pet with the mark on before.
  Widgets::Show(m_root, "Sprite_RedTips", false);
}

// --- The place of one that is yet to come.

void PetBagItemHolderUI::Show(const Ref<SPetData>& kind) {
  Widgets::SetSprite(m_root, "Sprite_Icon", kind->normalIcon_,
                     PubMethod::GetAtlasByAtlasName(kind->normalAtlas_));
  SetText(m_root, "Label_Name", kind->petName_);
}

// --- The lists.

namespace {

// The kinds that the player lacks. It counts up from the first sid and stops at the first one
// without data, so sids must have no gaps. With kinds 2001 to 2004 and pets 2001 and 2003 it gives
// 2002 and 2004.
List<Ref<SPetData>> KindsBeside(const List<Ref<PetItemData>>& pets) {
  auto kinds = List<Ref<SPetData>>::New();
  for (int sid = PetPredefine::defaultPetSid; auto kind = getPetData(sid); ++sid) {
    if (!pets.Find([=](auto& pet) { return pet->sid == sid; })) kinds.Add(kind);
  }
  return kinds;
}

}  // namespace

PetBagUI::PetBagUI(Back<PetSys> sys) : UIBase(Text("PetSys/PetBag")), m_sys(sys) {
  auto list = m_root->Find("Pet_List");
  // Both pools put their cells under the same list object, so their order there matters.
  m_cells = CellsOf<PetBagItemUI>(list, "PetSys/PetBagItem");
  m_emptyCells = CellsOf<PetBagItemHolderUI>(list, "PetSys/PetBagItem_Holder");
  m_tabs = m_root->Find("ToggleList")->Children();
  AddBtnMsg(m_root, "Button_Back", {this, [this] { m_sys->OnBack(); }});
  for (int i = 0; i < m_tabs.Count(); ++i) {
    // The index is captured by value, so each tab keeps its own number.
    AddBtnMsg(m_tabs[i], {this, [this, i] { m_sys->OnBagToggle(i); }}, VNCommonFunc::Trigger::OnClick,
              AudioType::TabChange);
  }
}

template <class Data>
void PetBagUI::Show(const List<Ref<Data>>& datas) {
  Enable(true);
  int index = 0;
  m_cells.Update(datas, [&](PetBagItemUI& cell, const Ref<Data>& data) {
    cell.SetData(data);
    // Counts in the order of the data, which is what PetSys gets back on a touch.
    cell.Bind(m_sys, index++);
  });
}

void PetBagUI::ShowPet(List<Ref<PetItemData>> pets) {
  Show(pets);
  m_emptyCells.Update(KindsBeside(pets), [](PetBagItemHolderUI& cell, const Ref<SPetData>& kind) {
    cell.Show(kind);
    // Puts the placeholders behind the pets, also when the pet pool has just added cells after
    // them.
    cell.GetRoot()->MoveToLast();
  });
  // Waits until both pools are filled, so that the list has its final content.
  m_cells.ToStart();
  Widgets::Show(m_root, "NoPets", !pets.Count());
  Widgets::Show(m_root, "NoFragments", false);
}

void PetBagUI::ShowPetFragment(List<Ref<PetFragmentData>> fragments) {
  // Takes away the placeholders that ShowPet may have left among the cells.
  m_emptyCells.Update(List<Ref<SPetData>>::New());
  Show(fragments);
  m_cells.ToStart();
  for (const char* hint : {"NoPets", "NoFragments"}) Widgets::Show(m_root, hint, !fragments.Count());
}

void PetBagUI::SetToggle(int index) {
  // An index outside the tabs is ignored, so a view without a tab of its own can be passed.
  if (index >= 0 && index < m_tabs.Count()) m_tabs[index]->Get<Toggle>()->SetValue(true);
}
void PetBagUI::SetRedTipsActive(int index, bool active) {
  if (index >= 0 && index < m_tabs.Count()) Widgets::Show(m_tabs[index], "Sprite_RedTips", active);
}
