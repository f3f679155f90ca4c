/*
 * Draws the dialog from prepared data and reports touches through one callback, without knowing
 * how items are made. The main panel is filled first; then either OnlyShowMain closes the side, or
 * ShowTopDrag opens it and one of the two side panels is shown. Material and strip boxes are bound
 * once, by index, and m_materials and m_topItems tell which item each box stands for at the
 * moment. The window height depends on which buttons are active, so FitWindow runs after they are
 * switched.
 */
#include "game/items/synthesis/EquipSynthesisDialogUI.h"

#include "abi/ItemEnums.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/Price.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/ItemGetPathDialog.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

EquipSynthesisDialogUI::EquipSynthesisDialogUI(Ref<GameObject> dialogGO, Call eventCall, bool isShowLable)
    : m_dialogGO(dialogGO),
      m_main(dialogGO->Find("Panel_MainDialog")),
      m_synthesis(dialogGO->Find("Panel_Synthesis")),
      m_getPath(dialogGO->Find("Panel_GetPath")),
      m_top(dialogGO->Find("Panel_TopDrag")),
      m_pathList(New<GetPathListUI>(m_getPath, "CardInfoSys/EquipSynthesisItemPathBox")),
      m_eventCall(eventCall) {
  using enum EquipSyhthesisDialogEvent;
  // The first entry spells out std::pair, from which the type of the others is deduced. Both the
  // close button and the background send Close.
  for (auto [button, event] : {std::pair("Btn_Close", Close),
                               {"Btn_CloseBg", Close},
                               {"Btn_Center", CenterClick},
                               {"Btn_GetPathBack", PathBack},
                               {"Btn_CloseSub", CloseSub},
                               {"Btn_OpenSubDialog", OpenSubDialog},
                               {"Btn_Recipe", Recipe},
                               {"Btn_SynthesisEquip", SynthesisEquip},
                               {"Btn_OnKeySynthesis", OneKeySynth}}) {
    Bind(button, event);
  }
  // Settled once for the life of the dialog; no later call switches these two.
  for (const char* part : {"Label_InfoCotent", "DescripBg"}) m_main->Find(part)->SetActive(isShowLable);

  auto parts = m_synthesis->Find("Panel_ItemPart");
  for (int i = 0; i < parts->ChildCount(); ++i) {
    AddBtnMsg(parts->Child(i), {this, [this, i](Ref<GameObject>) {
                                  // The list is read at the touch and not at binding, so a refill
                                  // needs no new handlers. It works because the boxes in use are
                                  // the first ones, which makes box i match entry i.
                                  m_eventCall(EquipSyhthesisDialogEvent::MaterialClick, m_materials[i]);
                                }});
  }
  for (int i = 0; i < m_top->ChildCount(); ++i) {
    AddBtnMsg(m_top->Child(i), {this, [this, i](Ref<GameObject>) {
                                  m_eventCall(EquipSyhthesisDialogEvent::TopDragBoxClick, m_topItems[i]);
                                }});
  }
}

void EquipSynthesisDialogUI::Bind(const char* button, EquipSyhthesisDialogEvent event) {
  // These buttons carry no item, hence the empty Value; boxes and ways send their own.
  AddBtnMsg(m_dialogGO, button, {this, [this, event](Ref<GameObject>) { m_eventCall(event, Value()); }});
}
void EquipSynthesisDialogUI::ShowIcon(const Ref<GameObject>& box, const Ref<ItemNormalData>& item) {
  New<ItemNormalUI>(box)->Show(item);
}

// --- The item.

void EquipSynthesisDialogUI::ShowMainPanel(Ref<EquipSynthesisDialogData> data, bool showCenterBtn) {
  constexpr int margin = 20;
  ShowIcon(m_main, data->Item);
  Widgets::SetText(m_main, "Label_InfoCotent", data->Descrip);
  // Measured after the text is set, since the background follows the label: a label 60 high gives
  // a background of 80.
  GetComponentByName<Sprite>(m_main, "DescripBg")
      ->SetHeight(margin + GetComponentByName<Label>(m_main, "Label_InfoCotent")->GetHeight());
  Widgets::SetText(m_main, "Label_DecripContent", data->Content2);
  GetComponentByName<Label>(m_main, "Label_DecripContent")->UpdateAnchors();
  Widgets::SetText(m_main, "Label_CardLevel", data->NeedLevel);
  auto center = m_main->Find("Btn_Center"), open = m_main->Find("Btn_OpenSubDialog");
  center->SetActive(showCenterBtn);
  // The two buttons exclude each other, and a worn item has neither.
  open->SetActive(!showCenterBtn && !data->IsWorn);
  // Reads the active state of both buttons, so it can't move above the lines that set them.
  FitWindow();
  Widgets::Show(m_main, "Label_Worn", data->IsWorn);
  for (const char* owned : {"Label_HaveName", "Label_ItemCount", "Label_HaveJian"})
    Widgets::Show(m_main, owned, !data->IsWorn);
  SetUsable(center, data->CanEquip);
  Widgets::SetText(center, "Label_Center", data->CenterBtnName);
  Widgets::SetText(open, "Label_OpenSubDialog", data->OpenSubBtnName);
}

void EquipSynthesisDialogUI::FitWindow() {
  constexpr int withButton = 380, withoutButton = 236;
  bool hasButton = m_main->Find("Btn_Center")->IsActive() || m_main->Find("Btn_OpenSubDialog")->IsActive();
  // Without a button the window is 236 high and its parent moves to 236 - 380 = -144; with one it
  // is 380 high and sits at 0.
  int height = hasButton ? withButton : withoutButton;
  GetComponentByName<Sprite>(m_main, "Sprite_WinBg")->SetHeight(height);
  // Its lower edge stays.
  m_main->Parent()->SetLocalPosition({0, static_cast<float>(height - withButton), 0});
}

// The item makes room for what opens beside it.
void EquipSynthesisDialogUI::Slide(bool isOpen, bool atOnce) {
  constexpr const char* clip = "EquipSynthesisDialog_Animation";
  auto player = m_dialogGO->Get<ClipPlayer>();
  auto state = player ? player->Find(clip) : nullptr;
  // A call for the side that is already taken does nothing, so repeated redraws don't restart the
  // motion. m_isOpen changes only if the clip exists, because the test stops before the exchange
  // otherwise.
  if (!state || std::exchange(m_isOpen, isOpen) == isOpen) return;
  player->Stop();
  state->speed = isOpen ? 1 : -1;
  // Opening and closing share one clip. Closing runs it backwards from its end; at once, it starts
  // at time 0, where the backward run is already over.
  state->time = isOpen || atOnce ? 0 : state->GetLength();
  player->Play(clip);
}

void EquipSynthesisDialogUI::OnlyShowMain() {
  m_dialogGO->Find("Panel_AllSubDialog")->SetActive(false);
  m_top->SetActive(false);
  Slide(false);
}

// --- What lies beside it.

void EquipSynthesisDialogUI::ShowGetPathPanel(Ref<GetPathDialogData> data, bool canBeMade) {
  m_dialogGO->Find("Panel_AllSubDialog")->SetActive(true);
  // The two side panels share their place, so each method hides the other one.
  m_synthesis->SetActive(false);
  m_getPath->SetActive(true);
  ShowIcon(m_getPath, data->ItemNormalData);
  m_pathList->Show(*data, {this, [this](Ref<PathBoxData> path) {
                             m_eventCall(EquipSyhthesisDialogEvent::PathClick, path);
                           }});
  // The way over to the recipe is offered just for items that have one.
  Widgets::Show(m_getPath, "Btn_Recipe", canBeMade);
  m_getPath->FindComponent<Grid>("PathButtons")->Reposition();
}

void EquipSynthesisDialogUI::ShowtSynthesisPanel(Ref<EquipSynthesisNeedData> data) {
  m_dialogGO->Find("Panel_AllSubDialog")->SetActive(true);
  m_getPath->SetActive(false);
  m_synthesis->SetActive(true);
  ShowIcon(m_synthesis->Find("Product"), data->Item);
  Widgets::SetPrice(m_synthesis, "Label_SaleRecieveCount", GameClient::ECostType_Coin, data->SynthesisCost);
  auto one = m_synthesis->Find("Btn_SynthesisEquip");
  // One of the two buttons shows at a time. A press on the single one is checked again by the
  // dialog, which answers with a message if something is missing.
  LookUsable(one, data->CanSynthesis);
  one->SetActive(!data->CanOneKeySynth);
  m_synthesis->Find("Btn_OnKeySynthesis")->SetActive(data->CanOneKeySynth);

  auto grid = GetComponentByName<Grid>(m_synthesis, "Panel_ItemPart");
  m_materials = List<int>::New();
  for (int i = 0; i < grid->Owner()->ChildCount(); ++i) {
    auto box = grid->Owner()->Child(i);
    // With 3 materials and 5 boxes the last 2 are hidden. Hidden boxes add nothing to m_materials,
    // which keeps its indexes equal to those of the boxes.
    box->SetActive(i < data->MaterialList.Count());
    if (!box->IsActive()) continue;
    auto material = data->MaterialList[i];
    ShowIcon(box, material->Item);
    Widgets::SetText(box, "Label_PartItemCount", material->SynthesisNeedCount);
    m_materials.Add(material->Item->ItemId);
  }
  grid->Reposition();
  // Off until ShowParticle plays it, so whoever wants the effect has to draw the panel first.
  m_synthesis->Find("FXU_LightCompositeExplored")->SetActive(false);
}

void EquipSynthesisDialogUI::ShowParticle() {
  Widgets::Replay(m_synthesis->Find("FXU_LightCompositeExplored"));
}

// --- The strip. Of a long chain the last ones show.

void EquipSynthesisDialogUI::ShowTopDrag(const List<Ref<ItemNormalData>>& chain) {
  m_top->SetActive(chain.Count() > 1);                  // one alone is the item that the window tells of
  // ShowMainPanel may just have switched this button on, so the strip comes after it, and the
  // window is fitted again.
  m_main->Find("Btn_OpenSubDialog")->SetActive(false);  // it is open
  FitWindow();
  Slide(true);
  m_topItems = List<int>::New();
  // With 5 boxes a chain of 7 starts at place 2 and shows places 2 to 6; a chain of 3 starts at 0
  // and leaves two boxes hidden.
  int first = std::max(0, chain.Count() - m_top->ChildCount());
  for (int i = 0; i < m_top->ChildCount(); ++i) {
    auto box = m_top->Child(i);
    int place = first + i;
    box->SetActive(place < chain.Count());
    if (!box->IsActive()) continue;
    ShowIcon(box, chain[place]);
    // An arrow leads from the box before, which the first box doesn't have, even when earlier
    // items are cut off.
    box->Find("Sprite_Arrow")->SetActive(i > 0);
    box->Find("CheckMark")->SetActive(place == chain.Count() - 1);
    m_topItems.Add(chain[place]->ItemId);
  }
  m_top->Get<Grid>()->Reposition();
}
