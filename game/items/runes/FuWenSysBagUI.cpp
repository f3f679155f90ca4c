/*
 * Runs the rune bag window: it shows a list of runes and the details of the chosen one, and passes
 * every press on to the handler instead of acting on it. Open sets the mode first, because Show,
 * SetSelect and SetCompare all read it to decide what may appear. Show clears the details, fills
 * the cells and, except when joining, asks the handler to select a rune. SetSelect and SetCompare
 * then fill the two panels when they are called. Close only hides the window, so the same object
 * can be opened again.
 */
#include "game/items/runes/FuWenSysBagUI.h"

#include "abi/ActivityEnums.h"
#include "abi/HeroEnums.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/items/runes/FuWenPropsListUI.h"
#include "game/items/runes/IFuWenHandler.h"
#include "game/items/runes/RuneCells.h"
#include "game/items/runes/filters/FuwenFiltrateToggleUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

using VNCommonFunc::AddBtnMsg;

FuWenSysBagUI::FuWenSysBagUI(Ref<IFuWenHandler> callBack)
    : m_ui(PubMethod::OnScreen("FuWenSys/FunWenBagUI")),
      m_callBack(callBack),
      m_cells(New<RuneCells>(m_ui->Find("ScrollView"), 25,
                             Callback<Ref<FuWenSysItemData>>{this, &FuWenSysBagUI::OnClick})),
      m_selectRuneList(New<FuWenPropsListUI>(m_ui->Find("SelectFuwenInfo"), false)),
      m_compareRuneList(New<FuWenPropsListUI>(m_ui->Find("EquipedRuneCompare"), true)) {
  m_filtrateUI =
      New<FuwenFiltrateToggleUI>(m_ui->Find("FuwenFiltrateSelect"),
                                 FuwenFiltrateToggleUI::Chosen{callBack, &IFuWenHandler::StartFiltrateBag});
  Bind();
}

void FuWenSysBagUI::Bind() {
  struct Button {
    const char* name;
    void (*press)(IFuWenHandler& handler);
  };
  // The table holds plain function pointers, so its lambdas can't capture anything; that is why
  // each one takes the handler as a parameter.
  static const Button buttons[] = {
      {"Button_Strength", [](auto& handler) { handler.OnClickFuncBtn(EFuwenFuncType::Strengthen); }},
      {"Button_Recast", [](auto& handler) { handler.OnClickFuncBtn(EFuwenFuncType::Recast); }},
      {"Button_UnEquip", [](auto& handler) { handler.OnClickUnEquipBtn(); }},
      {"Button_Equip", [](auto& handler) { handler.OnClickEquipBtn(); }},
      {"Button_Filtrate", [](auto& handler) { handler.OnFiltrate(); }},
      {"Button_MultiSynthMode", [](auto& handler) { handler.OnClickMultiSynthBtn(); }},
      {"Button_MultiSynth", [](auto& handler) { handler.OnMultiSynthFuwen(); }},
  };
  for (auto& [name, press] : buttons) {
    // The pointer is copied into the lambda, since the names bound by the loop are gone by the
    // time a button is pressed.
    AddBtnMsg(m_ui, name, {this, [this, press = press] { press(*m_callBack); }});
  }
  // The window needs a child named "Toggle" plus the number for each quality from white to purple,
  // and those numbers must follow one another without gaps.
  for (int quality = ERuneQuality_White; quality <= ERuneQuality_Purple; ++quality) {
    auto toggle = m_ui->Find(Str("Toggle", quality).View());
    toggle->Get<Toggle>()->SetValue(quality == ERuneQuality_White);  // which shows first
    AddBtnMsg(toggle, {this, [this, quality] { m_callBack->OnClickFuwenQuality(quality); }});
  }
  AddBtnMsg(m_ui, "Button_Background", {this, [this] { Close(); }});
  // Unlike a touch on the background, this button also moves the guide one step on.
  AddBtnMsg(m_ui, "Button_Close", {this, [this] {
                                     Close();
                                     GuideSys::ExcuteNextGuide();
                                   }});
}

void FuWenSysBagUI::Open(Mode mode, Runes runes, int runeID) {
  m_mode = mode;
  m_ui->SetActive(true);
  Widgets::SetText(m_ui, "Label_Title", Lang(mode == Mode::MultiSynth ? 1445 : 1443));
  m_ui->Find("NormalMode")->SetActive(mode == Mode::Slot);
  m_ui->Find("MulitSynthMode")->SetActive(mode == Mode::MultiSynth);
  m_ui->Find("StrengthenMode")->SetActive(mode == Mode::All);
  Show(runes, runeID);
}

void FuWenSysBagUI::ForgetFilter() {
  m_filtrateUI->ResetAllToggle();
}

// Resetting the filter here means that the next opening doesn't start with toggles left on from
// this one.
void FuWenSysBagUI::Close() {
  m_cells->Clear();
  ForgetFilter();
  m_ui->SetActive(false);
}

// Worn runes count as owned: a player with none in the bag and three on heroes reads that none are
// like that, not that there are none yet.
void FuWenSysBagUI::Show(Runes runes, int runeID) {
  constexpr int noneYet = 1441, noneLikeThat = 10720;
  auto owned = game_client_->rune_bag_;
  bool ownsAny = owned->runes_.Count() + owned->equip_runes_.Count() > 0;
  Widgets::SetText(m_ui, "Label_4", Lang(ownsAny ? noneLikeThat : noneYet));
  m_ui->Find("NoRuneInfo")->SetActive(!runes.Count());
  m_selectRuneList->SetActive(runes.Count() > 0);
  // The comparison and the four buttons are cleared before any selection, so nothing of the former
  // rune stays when the list is empty or when the window is for joining.
  SetCompare(nullptr, nullptr, nullptr);
  for (const char* button : {"Button_Equip", "Button_UnEquip", "Button_Strength", "Button_Recast"}) {
    m_ui->Find(button)->SetActive(false);
  }
  m_cells->Show(runes);
  if (!runes.Count() || m_mode == Mode::MultiSynth) return;
  // A rune that isn't in the list gives way to the first one: with runes 7 and 9 listed, asking
  // for 5 selects 7. Filtrate passes 0 to get this.
  bool isListed = runes.FindIndex([=](auto& rune) { return rune->m_fuWenID == runeID; }) >= 0;
  m_callBack->OnSelectRune(isListed ? runeID : runes[0]->m_fuWenID);
}

// When joining, a touch ticks runes through another call of the handler, and the guide doesn't
// move on.
void FuWenSysBagUI::OnClick(Ref<FuWenSysItemData> rune) {
  if (m_mode == Mode::MultiSynth) return m_callBack->OnSelectMultiSynthRune(rune->m_fuWenID);
  m_callBack->OnSelectRune(rune->m_fuWenID);
  GuideSys::ExcuteNextGuide();
}

// The rune must be there, unlike in SetCompare, where none is allowed.
void FuWenSysBagUI::SetSelect(const Ref<FuWenSysItemData>& rune, const List<int>& ticked) {
  m_cells->Select(rune->m_fuWenID);
  m_cells->Tick(ticked);
  m_selectRuneList->SetActive(true);
  m_selectRuneList->SetData(rune);
  // Wearing and taking off exclude each other, and neither shows while joining. Strengthening and
  // recasting need the mode for all runes, and their own system must be open to the player as
  // well.
  bool canWear = m_mode != Mode::MultiSynth, canWork = m_mode == Mode::All;
  m_ui->Find("Button_Equip")->SetActive(canWear && !rune->m_fuWenEquip);
  m_ui->Find("Button_UnEquip")->SetActive(canWear && rune->m_fuWenEquip);
  m_ui->Find("Button_Strength")
      ->SetActive(canWork && PubMethod::CheckSysOpen(ELimitSystemType_RuneStrengthen));
  m_ui->Find("Button_Recast")->SetActive(canWork && PubMethod::CheckSysOpen(ELimitSystemType_RuneRecast));
}

void FuWenSysBagUI::SetCompare(const Ref<FuWenSysItemData>& worn, FuWenSysDataMgr::Props props,
                               FuWenSysDataMgr::Props suitProps) {
  m_compareRuneList->SetActive(static_cast<bool>(worn));
  m_ui->Find("NothingWorn")->SetActive(!worn && m_mode != Mode::MultiSynth);
  if (!worn) return;
  // Only the texts come from RuneDetails; the properties shown are those of the caller, which can
  // be set against the selected rune.
  RuneDetails details(worn);
  m_compareRuneList->SetData(details.name, details.quality, details.equipState, props, suitProps);
}
