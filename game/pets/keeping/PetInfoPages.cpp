/*
 * Fills the pages beside a pet's figure: its description, its feeding, and its stars or awakening.
 * SetData enables a page and writes it anew from a PetItemData, while the growth pages share
 * PetInfoCommonCenterUI for the list of properties before and after the step. Presses go to PetSys
 * as the index of a cell, so the cells in the tree and the lists of needs have to keep the same
 * order. ShowFXU and ShowExpChange play on top of what SetData has written.
 */
#include "game/pets/keeping/PetInfoPages.h"

#include "abi/ItemEnums.h"
#include "engine/base/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "game/core/Changes.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/pets/keeping/PetPredefine.h"
#include "game/pets/keeping/PetSys.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Price.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/SliderRoll.h"

using VNCommonFunc::AddBtnMsg;
using VNCommonFunc::Trigger;
using Widgets::SetText;
using Widgets::Show;

// --- What it is.

PetInfoForBaseUI::PetInfoForBaseUI(const Ref<GameObject>& parent)
    : PetInfoPage("PetSys/PetInfo_Base", parent),
      m_destinies(CellsOf<PetDestinyItemUI>(m_root->Find("DestinyList"), "PetSys/PetSys_DestinyItem")),
      m_properties(CellsOf<PetBasePropertyItemUI>(m_root->Find("BasePropertyList"),
                                                  "PetSys/PetSys_BasePropertyItem_Short")) {}

void PetInfoForBaseUI::SetData(const Ref<PetItemData>& pet) {
  Enable(true);
  New<PetCommonItemUI>(m_root->Find("PetItem"))->SetData(pet);
  New<PetStarUI>(m_root->Find("Star"))->SetStarNum(pet->starLevel);
  Widgets::SetSprite(m_root, "Sprite_Sex", pet->GetPetSexSprite());
  Widgets::SetSprite(m_root, "Sprite_Element", pet->GetPetElementSprite());
  SetText(m_root, "Label_Desc", pet->desc);
  m_properties.Update(pet->m_propertyList, [](auto& row, auto data) { row.SetData(data, true); });
  // A pet without destinies loses the whole section, heading included.
  Show(m_root, "Destiny", pet->m_destinyList.Count() > 0);
  m_destinies.Update(pet->m_destinyList, [](auto& row, auto data) { row.SetData(data); });
  auto list = m_root->Find("ScrollView_Info");
  // The rows may have changed in number and the section may have gone, so the layout is redone
  // first and then the view is scrolled back to its start.
  if (auto layout = list->Get<Layout>()) layout->Reposition();
  list->Get<ScrollView>()->ResetPosition();
}

// --- Its properties.

void PetInfoCommonCenterItemUI::SetData(const PetPropertyItemData& property, bool isMax, bool isEven) {
  Show(m_root, "Sprite_Bg", isEven);
  Show(m_root, "Info_Normal", !isMax);
  Show(m_root, "Info_Max", isMax);
  // Both blocks have labels of the same names, so the search starts from the block being shown.
  auto info = m_root->Find(isMax ? "Info_Max" : "Info_Normal");
  Widgets::SetSprite(info, "Sprite_Property", property.icon);
  SetText(info, "Label_Name", property.name);
  SetText(info, "Label_Cur", PubMethod::Amount(property.value));
  // At the maximum there is no next value, and the remaining labels are left alone.
  if (isMax) return;
  SetText(info, "Label_Next", PubMethod::Amount(property.nextVaule));
  SetText(info, "Label_Addition", Str("+", PubMethod::Amount(property.nextVaule - property.value)));
}

PetInfoCommonCenterUI::PetInfoCommonCenterUI(const Ref<GameObject>& parent)
    : UIBase("PetSys/PetInfo_Common_Center", parent),
      m_rows(CellsOf<PetInfoCommonCenterItemUI>(m_root->Find("ScrollView_Info"),
                                                "PetSys/PetInfo_Common_Center_Item")) {}

void PetInfoCommonCenterUI::SetData(const Ref<PetItemData>& pet, PetChildSysType type) {
  // Whether this is the maximum depends on the page: a pet can be at its highest level and still
  // have stars to gain.
  bool isMax = pet->MaxByType(type);
  auto header = m_root->Find("Header");
  Show(header, "Max", isMax);
  Show(header, "Normal", !isMax);
  // Counts the rows as Update fills them; rows 0, 2 and 4 get the background, which makes stripes.
  int row = 0;
  m_rows.Update(pet->m_propertyList,
                [&](auto& cell, auto property) { cell.SetData(*property, isMax, row++ % 2 == 0); });
  // Ends a light left from an earlier step or another pet; ShowFXU creates the object once and
  // replays it later.
  Widgets::SetActive(m_effect, false);
}

void PetInfoCommonCenterUI::ShowFXU() {
  if (!m_effect) {
    m_effect = PubMethod::GetInstanceGObyPath("ParticleUIPrefab/FXU_SoulType_AttributeChange",
                                              m_root->Find("Header"));
  }
  Widgets::Replay(m_effect);
}

// --- Food.

PetInfoForStrengthenUI::PetInfoForStrengthenUI(Back<PetSys> sys, const Ref<GameObject>& parent)
    : PetInfoPage("PetSys/PetInfo_Strengthen", parent),
      m_center(New<PetInfoCommonCenterUI>(m_root->Find("Center"))) {
  for (auto cell : m_root->Find("Items")->Children()) {
    // The count before the cell is added is its index: the first gets 0, the second 1. It is
    // captured by value, so each handler keeps its own.
    int index = m_items.Count();
    AddBtnMsg(cell, {this, [=] { sys->OnPressStrengthenItem(index); }}, Trigger::OnPress);
    AddBtnMsg(cell, {this, [=] { sys->OnReleaseStrengthenItem(); }}, Trigger::OnRelease);
    m_items.Add(New<PetStrengthenItemUI>(cell));
  }
  // A finger that holds a cell may turn out to be scrolling the list; the start of a drag then
  // stops the feeding that the press began.
  m_root->Find("Items")->InParents<ScrollView>()->dragStarts = {this, [=] { sys->StopFeeding(); }};
}

void PetInfoForStrengthenUI::SetData(const Ref<PetItemData>& pet) {
  Enable(true);
  bool isMax = pet->IsLevelMax();
  New<PetCommonItemUI>(m_root->Find("PetItem"))->SetData(pet);
  SetText(m_root, "Label_CurLevel", Str(Lang(2015), pet->level));       // "Lv."
  SetText(m_root, "Label_NextLevel", Str(Lang(2015), pet->level + 1));  // "Lv."
  Show(m_root, "Label_NextLevel", !isMax);
  // "Highest level", "Experience {0}/{1}"
  SetText(m_root, "Label_Exp", isMax ? Lang(2018) : Lang(2017, {pet->curExp, pet->needExp}));
  // Full at the highest level; a needExp of 0 leaves the bar empty instead of dividing by zero.
  if (auto bar = m_root->FindComponent<Slider>("Slider_Exp"))
    bar->SetValue(isMax ? 1 : pet->needExp > 0 ? pet->curExp / pet->needExp : 0);
  // Above the panel's own parts of that name lie those of the centre.
  Widgets::SetActive(m_root->ChildByPath("Normal"), !isMax);
  Widgets::SetActive(m_root->ChildByPath("Max"), isMax);
  m_center->SetData(pet, PetChildSysType::InfoStrengthen);
  // At the highest level the cells aren't touched. Below it, cells beyond the list of needs are
  // disabled, so with 6 cells and 4 kinds of food the last two vanish.
  for (int i = 0; i < m_items.Count() && !isMax; ++i) {
    bool isThere = i < pet->m_strengthenNeedList.Count();
    m_items[i]->Enable(isThere);
    if (isThere) m_items[i]->SetData(pet->m_strengthenNeedList[i]);
  }
}

void PetInfoForStrengthenUI::ShowExpChange(float lastExp, float curExp, int levelChange) {
  constexpr float interval = 0.01f, step = 0.05f;
  auto bar = m_root->FindComponent<Slider>("Slider_Exp");
  if (!bar) return;
  // SetData may have moved the bar to the new value already, so it is put back to the old one,
  // from which the roll starts.
  bar->SetValue(lastExp);
  // One SliderRoll stays on the bar and is reused for each feeding; its rate and step are set
  // before Play.
  auto roll = bar->Owner()->GetOrAdd<SliderRoll>();
  roll->repeatRate = interval;
  roll->step = step;
  roll->Play(levelChange, curExp, true);
}

// --- Stars and awakenings.

PetInfoForStepUI::PetInfoForStepUI(Back<PetSys> sys, const Ref<GameObject>& parent, PetChildSysType type)
    : PetInfoPage(type == PetChildSysType::InfoStarUp ? "PetSys/PetInfo_StarUp" : "PetSys/PetInfo_Awakening",
                  parent),
      m_type(type),
      m_center(New<PetInfoCommonCenterUI>(m_root->Find("Center"))),
      m_bottom(PubMethod::GetInstanceGObyPath("PetSys/PetInfo_Common_Bottom", m_root->Find("Bottom"))) {
  // m_stars stays empty for a tree without a Star part, which is why SetData and ShowFXU test it.
  if (auto stars = m_root->Find("Star")) m_stars = New<PetStarUI>(stars);
  SetText(m_bottom->Find("Btn_Up"), "Label_Up", PetPredefine::CommonUpBtnName(type));
  AddBtnMsg(m_bottom, "Btn_Up", {this, [=] { sys->OnCommonUpBtn(); }});
  for (auto cell : m_bottom->Find("Items")->Children()) {
    int index = m_needs.Count();
    AddBtnMsg(cell, {this, [=] { sys->OnStrengthenItem(index); }});
    m_needs.Add(New<PetCommonUpItemUI>(cell));
  }
  // The button for the preview isn't in each tree that this class loads.
  if (m_root->Find("Btn_Preview")) AddBtnMsg(m_root, "Btn_Preview", {this, [=] { sys->OnPreview(); }});
}

void PetInfoForStepUI::SetData(const Ref<PetItemData>& pet) {
  Enable(true);
  New<PetCommonItemUI>(m_root->Find("PetItem"))->SetData(pet);
  if (m_stars) m_stars->SetStarNum(pet->starLevel);
  if (m_type == PetChildSysType::InfoAwakening) {
    SetText(m_root, "Label_CurLevel", PetPredefine::AwakenRank(pet->awakenRank));
    SetText(m_root, "Label_NextLevel", PetPredefine::AwakenRank(pet->awakenRank + 1));
    Show(m_root, "Label_NextLevel", !pet->IsAwakenRankMax());
    // The preview is offered only while the human form lies ahead: not for a kind without one, nor
    // for a pet that has it already.
    Show(m_root, "Btn_Preview", pet->CanBeHuman() && !pet->IsHuman());
  }
  m_center->SetData(pet, m_type);
  // The costs depend on what the player owns, so they are handed over as a call to Follow. The
  // lambda copies the Ref, which keeps the pet alive after SetData returns.
  Follow(m_bottom, {this, [=, this] { ShowCosts(*pet); }});
}

void PetInfoForStepUI::ShowCosts(const PetItemData& pet) {
  bool isAwakening = m_type == PetChildSysType::InfoAwakening, isMax = pet.MaxByType(m_type);
  Show(m_bottom, "Max", isMax);
  Show(m_bottom, "Normal", !isMax);
  // Only a star can be too early, when the pet's level is too low for it; at the maximum the
  // question no longer arises.
  bool isTooEarly = !isAwakening && !isMax && !pet.HasLevelForStar();
  // One label serves two cases: the missing level in red for a star, or the rank at which the pet
  // becomes human for an awakening. Otherwise it is hidden, though its text is still written.
  Show(m_bottom, "Label_Tips", isTooEarly || (isAwakening && pet.CanBeHuman() && !pet.IsHuman()));
  SetText(m_bottom, "Label_Tips",
          isTooEarly ? Str(PetPredefine::colorRed, pet.LevelForStarText())
                     : Format(PetPredefine::CommonUpTips(m_type).View(), pet.beHumanAwakenRank_));
  // Normal is hidden at the maximum, so needs and price are left unwritten.
  if (isMax) return;
  auto& needs = isAwakening ? pet.m_awakeningNeedList : pet.m_starUpNeedList;
  for (int i = 0; i < m_needs.Count(); ++i) {
    // Surplus cells are disabled, since the list may be shorter than for the pet shown before.
    m_needs[i]->Enable(i < needs.Count());
    if (i < needs.Count()) m_needs[i]->SetData(needs[i]);
  }
  int coins = isAwakening ? pet.awakeningNeedCoin : pet.starUpNeedCoin;
  // A price that the player can't pay is only coloured red here; the button stays as it is, and
  // the press still reaches PetSys.
  bool canPay = CanPay(GameClient::ECostType_Coin, coins);
  Show(m_bottom, "Coin", coins > 0);
  SetText(m_bottom->Find("Coin"), "Label_Count", Str(canPay ? "" : PetPredefine::colorRed, coins));
}

void PetInfoForStepUI::ShowFXU() {
  m_center->ShowFXU();
  if (m_stars) m_stars->ShowFXU();
}
