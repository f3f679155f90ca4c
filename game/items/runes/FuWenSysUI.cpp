/*
 * Builds the rune screen, passes what the player presses to IFuWenHandler and shows what it is
 * given in return. SetData keeps the hero in m_cardData, and the suits, the marked card and the
 * redraw after a celebration all read it from there, so it must come before EquipRune. EquipRune
 * only starts effects and a timer; EquipHandle then shows the hero anew. The panel of a single
 * rune is filled, shown and given its buttons by separate calls.
 */
#include "game/items/runes/FuWenSysUI.h"

#include "abi/ActivityEnums.h"
#include "engine/stage/Particles.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/items/runes/FuWenPropsListUI.h"
#include "game/items/runes/PropDesPanelUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/SceneLooks.h"

using VNCommonFunc::AddBtnMsg;

namespace {

// Switching off and on starts the effect from the beginning even while it is still active.
void Restart(const Ref<GameObject>& effect) {
  for (auto panner : effect->All<ScreenPannerHelper>()) panner->Reset();
  effect->SetActive(false);
  effect->SetActive(true);
}

}  // namespace

FuWenSysUI::FuWenSysUI(Ref<IFuWenHandler> callBack)
    : m_ui(PubMethod::OnScreen("FuWenSys/FuWenSys")),
      m_detail(m_ui->Find("FuwenDetail")),
      m_callBack(callBack) {
  // Cells are added in slot order, so an index in m_equips is the slot; SetSelectRune and
  // CheckSlotLockNum rely on that.
  for (int slot = 0; slot < runeSlots; ++slot) {
    auto cell = New<FuWenSysItemUI>(
        PubMethod::GetInstanceGObyPath(Str("FuWenSys/Equipment", slot), m_ui->Find("EquipedFuWens")));
    cell->SetClick({this, [this, slot] { m_callBack->OnClickEquipedRune(slot); }});
    m_equips.Add(cell);
  }
  m_props = New<FuWenPropsListUI>(m_ui->Find("Container"), false);
  m_desPanel = New<PropDesPanelUI>();
  Bind();
  BindDetail();
}

void FuWenSysUI::Bind() {
  struct Button {
    const char* name;
    void (*press)(IFuWenHandler& handler);
  };
  // The lambdas capture nothing and so fit a plain function pointer; the handler is passed at the
  // press. Each name must exist under m_ui.
  static const Button buttons[] = {
      {"Button_Back", [](auto& handler) { handler.OnBackBtn(); }},
      {"Button_Bag", [](auto& handler) { handler.OnClickBagBtn(); }},
      {"Button_Heroes", [](auto& handler) { handler.OnClickReSelectBtn(); }},
      {"Button_OneKeyEquip", [](auto& handler) { handler.OnKeyEquipRune(); }},
      {"Button_OneKeyUnEquip", [](auto& handler) { handler.OnKeyUnEquipRune(); }},
      {"Button_Synthesis", [](auto& handler) { handler.OnClickFuncBtn(EFuwenFuncType::Synthesis); }},
      {"Button_Decompose", [](auto& handler) { handler.OnClickFuncBtn(EFuwenFuncType::Decompose); }},
  };
  for (auto& [name, press] : buttons) {
    AddBtnMsg(m_ui, name, {this, [this, press = press] { press(*m_callBack); }});
  }
  AddBtnMsg(m_ui, "Sprite_PropDes", {this, [this] { m_desPanel->Show(); }});
  // Asked once, while the screen is built: a system that opens later doesn't bring its button to
  // this screen. ShowDetailButtons asks anew at each call.
  m_ui->Find("Button_Synthesis")
      ->SetActive(PubMethod::CheckSysOpen(GameClient::ELimitSystemType_RuneNewMerge));
  m_ui->Find("Button_Decompose")
      ->SetActive(PubMethod::CheckSysOpen(GameClient::ELimitSystemType_RuneExplode));
}

void FuWenSysUI::BindDetail() {
  m_detailItem = New<FuWenSysItemUI>(m_detail->Find("FuWenItem"));
  m_detailProps = New<FuWenPropsListUI>(m_detail->Find("FuwenInfo"), false);
  auto work = [this](EFuwenFuncType function) {
    m_callBack->OnClickFuncBtn(function);
    // Comes after the handler, so it holds even if the handler calls ShowFuwenDetail, which sets
    // the same button.
    m_detail->Find("Btn_Close")->SetActive(false);
  };
  // The copy matters: work is a local that is gone when the button is pressed.
  AddBtnMsg(m_detail, "Btn_DetailStrengthen", {this, [=] { work(EFuwenFuncType::Strengthen); }});
  AddBtnMsg(m_detail, "Btn_DetailRecast", {this, [=] { work(EFuwenFuncType::Recast); }});
  AddBtnMsg(m_detail, "Btn_DetailUnequip", {this, [this] {
                                              m_callBack->OnClickUnEquipBtn();
                                              m_detail->SetActive(false);
                                            }});
  for (const char* close : {"Btn_Close", "Sprite_bgclose"}) {
    // The second false turns Btn_Close on again for the next time the panel opens.
    AddBtnMsg(m_detail, close, {this, [this] { ShowFuwenDetail(false, false); }});
  }
}

void FuWenSysUI::Destroy() {
  // Made by its own OnScreen call and not under m_ui, so it has to be destroyed separately.
  m_desPanel->Destroy();
  m_ui->Destroy();
}

// --- The hero's runes.

void FuWenSysUI::SetData(Ref<FuWenCardData> cardData) {
  // A hero shown before a celebration ends cancels its pending redraw, and the message for filling
  // all slots is dropped with it.
  m_timerID.Stop();
  m_autoEquip = false;
  m_cardData = cardData;
  ShowWornRunes(m_equips, *cardData, true);
  ShowSuits();
  for (auto card : m_cards) card->ChangeBgColor(card->CardID() == cardData->m_cardID);
}

// Three and more of a suit glow, each suit in its own colour.
void FuWenSysUI::ShowSuits() {
  // Picked by the order in which suits reach three. Six slots hold at most two such suits, so the
  // index stays within the colours.
  const Color colors[] = {{0, 0, 1, 1}, {240 / 255.f, 0, 1, 1}, {1, 0.4f, 0, 1}};
  constexpr int glowing = 3;
  auto counts = Map<int, int>::New();
  auto suits = List<int>::New();  // that glow, in the order in which they got there
  for (auto rune : m_cardData->m_equips) {
    if (!rune) continue;
    counts.Set(rune->m_suitID, counts.Find(rune->m_suitID) + 1);
    // Equality adds a suit once, at its third rune. For suits 1, 2, 1, 2, 2, 1 the fifth rune adds
    // suit 2, which gets the first colour, and the sixth adds suit 1, which gets the second.
    if (counts[rune->m_suitID] == glowing) suits.Add(rune->m_suitID);
  }
  for (int slot = 0; slot < runeSlots; ++slot) {
    // m_equips needs an entry for each slot, null where the slot is empty.
    auto rune = m_cardData->m_equips[slot];
    auto flag = m_ui->Find("EquipSuitFlags")->Find(Str("Sprite", slot).View());
    flag->SetActive(static_cast<bool>(rune));
    int suit = rune ? suits.IndexOf(rune->m_suitID) : -1;
    auto glow = flag->Find("Glow");
    glow->SetActive(suit >= 0);
    if (suit >= 0) glow->Get<Sprite>()->SetColor(colors[suit]);
  }
}

void FuWenSysUI::SetPropsList(FuWenSysDataMgr::Props runeProps, FuWenSysDataMgr::Props suitProps) {
  m_props->SetData("", "", "", runeProps, suitProps);
  m_ui->Find("NoTotalProp")->SetActive(!runeProps.Count());
  m_ui->Find("Sprite_Suit")->SetActive(suitProps.Count() > 0);
}

// A number that is no slot, such as noRuneSlot, clears the selection. The new marks go in all
// cells, as SetSelection removes them either way.
void FuWenSysUI::SetSelectRune(int slot) {
  for (int i = 0; i < m_equips.Count(); ++i) m_equips[i]->SetSelection(i == slot);
}

// The index of the first locked slot is the number of open ones before it: a first lock at slot 4
// gives 4. This holds because slots are taken to open in order.
int FuWenSysUI::CheckSlotLockNum() const {
  int locked = m_equips.FindIndex([](auto& cell) { return cell->CheckSlotLock(); });
  return locked < 0 ? runeSlots : locked;
}

void FuWenSysUI::ShowKeys(bool canEquip, bool canUnEquip) {
  m_ui->Find("Button_OneKeyEquip")->SetActive(canEquip);
  m_ui->Find("Button_OneKeyUnEquip")->SetActive(canUnEquip);
}

void FuWenSysUI::EquipRune(int slot, bool allEquip) {
  Restart(m_ui->Find(Str("FXU_FuWenXangQian", slot).View()));
  auto all = m_ui->Find("FXU_FuWenXiangQian02");
  // Turned off first, so that one left from an earlier call isn't seen when a single rune is put
  // on.
  all->SetActive(false);
  if (allEquip) Restart(all);
  // The cells keep their old look for 0.6 seconds. The redraw reads m_cardData only then, so
  // changes made to that object in the meantime are shown.
  m_timerID = TimerHelper::SetTimer({this, &FuWenSysUI::EquipHandle}, 0.6f);
}

void FuWenSysUI::EquipHandle() {
  // Taken before SetData, which clears the flag.
  bool wereAll = std::exchange(m_autoEquip, false);
  if (wereAll) Toast(1491);  // "The runes were put on"
  SetData(m_cardData);
}

// --- All heroes.

void FuWenSysUI::SetCardList(List<Ref<FuWenCardData>> heroes) {
  constexpr float smaller = 0.87f;
  auto grid = m_ui->Find("Cards")->FindComponent<Grid>("Grid");
  grid->Owner()->DestroyChildren();
  m_cards.Clear();
  auto select = [this](int cardID) { m_callBack->OnSelectCard(cardID); };
  for (auto hero : heroes) {
    auto card = PubMethod::GetInstanceGObyPath("FuWenSys/FuWenCard", grid->Owner());
    card->SetLocalScale({smaller, smaller, 1});
    m_cards.Add(New<FuWenCardUI>(card, Callback<int>(this, select)));
    m_cards.Last()->SetData(hero);
    // Before the first SetData there is no hero and no card is marked; SetData marks it later, so
    // either order of the two calls works.
    m_cards.Last()->ChangeBgColor(m_cardData && hero->m_cardID == m_cardData->m_cardID);
  }
  grid->Reposition();
  m_ui->FindComponent<ScrollView>("Cards")->ResetPosition();
}

// Renews cards in place, which keeps the scroll position. Heroes without a card are passed over,
// and a card whose hero isn't in the list stays as it is.
void FuWenSysUI::FreshCards(const List<Ref<FuWenCardData>>& heroes) {
  for (auto card : m_cards) {
    if (auto hero = heroes.Find([&](auto& each) { return each->m_cardID == card->CardID(); }))
      card->SetData(hero);
  }
}

// --- A rune's own panel.

void FuWenSysUI::ShowFuwenDetail(bool show, bool hideCloseBtn) {
  m_detail->SetActive(show);
  m_detail->Find("Btn_Close")->SetActive(!hideCloseBtn);
}

// An empty value differs from every function, so without a workshop both function buttons appear
// if their systems are open, and only then can the rune be taken off. With Strengthen under way,
// Recast alone can remain.
void FuWenSysUI::ShowDetailButtons(std::optional<EFuwenFuncType> underWay) {
  using enum EFuwenFuncType;
  auto show = [this](const char* button, bool shows) { m_detail->Find(button)->SetActive(shows); };
  show("Btn_DetailStrengthen",
       underWay != Strengthen && PubMethod::CheckSysOpen(GameClient::ELimitSystemType_RuneStrengthen));
  show("Btn_DetailRecast",
       underWay != Recast && PubMethod::CheckSysOpen(GameClient::ELimitSystemType_RuneRecast));
  show("Btn_DetailUnequip", !underWay);
}

// Only fills the panel; ShowFuwenDetail makes it visible. Without a rune the cell disappears
// altogether, as showBg is false.
void FuWenSysUI::InitFuwenDetail(const Ref<FuWenSysItemData>& rune) {
  m_detailItem->SetData(rune, false, false, false);
  m_detailProps->SetData(rune);
}
