/*
 * Shows one page for each kind of ticket, and picks what a page shows by the activity's stage:
 * buying, the draw of the hero, or a ticket to scratch. Buttons call ScratchSys, whose answers
 * return through RefreshBuying, ShowTicket and AfterTicket. Update runs each frame for the reels,
 * while UpdateSec renews the times and shows the page again when the stage has changed. A ticket
 * goes round from Open to ShowTicket, then through CheckScratchFinished to Finished and
 * AfterTicket.
 */
#include "game/minigames/scratch/ScratchSysUI.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameResults.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/minigames/scratch/ChangeTexturePixel.h"
#include "game/minigames/slots/SlotsLine.h"
#include "game/native/config/HeroData.h"
#include "game/native/import/Lottery.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr int cells = cellsOfTicket, levels = levelsOfTicket;

Ref<ScratchSys> Sys() {
  return ScratchSys::GetInstance();
}

Text HeadOf(int hero) {
  auto row = getCardData(hero);
  return row ? row->cardIcon_ : Text("");
}

// The heroes who may look out from under the covers.
std::vector<int> Heads() {
  // The library fills a fixed buffer and tells the count. The clamp keeps the range inside the
  // buffer: -1 gives no heads, 300 gives 256.
  std::array<int, 256> heads{};
  int count = ClientImport::getWelfareLotteryActivityHeads(heads);
  return {heads.begin(), heads.begin() + std::clamp<int>(count, 0, std::ssize(heads))};
}

}  // namespace

// --- A page.

ScratchMainPanel::ScratchMainPanel(Ref<GameObject> parent, ScratchTicket ticket)
    : UIBase("ScratchSys/ScratchMainBoard", parent), m_ticket(ticket) {
  Widgets::SetPrice(m_root, "Label_Money", ticket == ScratchTicket::Gold ? ECostType_Coin : ECostType_Money,
                    Sys()->Of(ticket).data.cost_amount);
  GetComponentByName<Sprite>(m_root, "Sprite_Money")
      ->SetSpriteName(ticket == ScratchTicket::Gold ? "coin" : "diamond");
  m_reel = New<SlotsLine>(m_root->Find("Line"));
  AddBtnMsg(m_root, "Button_BuyScratch", {this, [this] { OnBuy(); }});
  AddBtnMsg(m_root, "Button_GoScratch", {this, [this] { OnGoScratch(); }});
  AddBtnMsg(m_root, "Btn_OneMore", {this, [this] { OnOneMore(); }});
  // These come up later: the first when the reel stands, the second after a ticket, the third when
  // there is no ticket, the effect together with the first.
  for (const char* hidden : {"Button_GoScratch", "Btn_OneMore", "Sprite_NoScratch", "FXU_Explored03"}) {
    m_root->Find(hidden)->SetActive(false);
  }
}

void ScratchMainPanel::ShowView(View view) {
  m_root->Find("RouletteBoard")->SetActive(view == View::Roulette);
  // Buying and Ticket share this board and its Label_Hint2, so the text must be written anew at
  // each change between the two.
  m_root->Find("ScratchBoard")->SetActive(view != View::Roulette);
  m_root->Find("Sprite_BuyScratch")->SetActive(view == View::Buying);
  // "Buy tickets and wait for the draw"
  if (view == View::Buying) Widgets::SetText(m_root, "Label_Hint2", Lang(10230));
  if (view == View::Ticket) ShowTicketCount();
}

void ScratchMainPanel::Show() {
  Enable(true);
  switch (Sys()->Stage()) {
    case EWelfareLotStage_Buy:
    case EWelfareLotStage_Buy10:
      ShowView(View::Buying);
      return RefreshBuying();
    case EWelfareLotStage_Open:
      // The draw comes before the first ticket. OnGoScratch marks it as watched, and from then on
      // Show passes this line.
      if (!Sys()->Of(m_ticket).watched) return StartRoulette();
      ShowView(View::Ticket);
      // Asks for a ticket only if none lies here or the last one is finished. Otherwise switching
      // tabs would open another over a half-scratched one.
      if (!m_covers.Count() || m_isFinished) Sys()->Open(m_ticket);
      return;
    case EWelfareLotStage_Empty:
      ShowView(View::Ticket);
      return ShowNoTicket();
    default:
      return;
  }
}

void ScratchMainPanel::ShowTime() {
  bool isOpening = Sys()->Stage() == EWelfareLotStage_Open;
  // "Time left to scratch the tickets (a span follows)", "until the draw (behind a span of time)"
  Widgets::SetText(m_root, "Label_Hint",
                   isOpening ? Str(Lang(10236), " [9cf08c]", PubMethod::Span(Sys()->EndTime()), "[-]")
                             : Str("[9cf08c]", PubMethod::Span(Sys()->BuyTime()), "[-]", Lang(10228)));
}

// --- Buying.

void ScratchMainPanel::RefreshBuying() {
  // "Tickets to buy"
  Widgets::SetText(m_root, "Label_TimeLeft", Str(Lang(10229), "：", Sys()->Of(m_ticket).toBuy));
  // Whoever comes back after a restart has seen the draw already.
  if (Sys()->Of(m_ticket).watched && std::exchange(m_isRolling, false)) Show();
}

void ScratchMainPanel::OnBuy() {
  const auto& kind = Sys()->Of(m_ticket);
  // The cast works because the values of ScratchTicket are those of ECostType; a new kind of
  // ticket must keep to that.
  auto terms = Terms()
                   .Need(kind.toBuy > 0, Lang(507))  // "No purchases left"
                   .Take(static_cast<ECostType>(m_ticket), kind.data.cost_amount);
  // The number left to buy doesn't change here but in OnBought, once the purchase has succeeded.
  if (!terms.TellLack()) Sys()->Buy(m_ticket);
}

// --- The draw: the reel stops on the hero of the activity.

void ScratchMainPanel::StartRoulette() {
  constexpr int turns = 8;
  ShowView(View::Roulette);
  // The reel rolls once in the life of a page. Coming back to the tab shows it as it is, still
  // rolling or already stopped.
  if (std::exchange(m_hasRolled, true)) return;
  constexpr int middle = 1;  // the slot that the window shows
  int offset = RandomInt(0, m_reel->Symbols());
  // Symbol k stops in slot (k + offset) mod n, so this solves for the k that ends in the middle.
  // With 5 symbols and offset 3 it is (1 - 3 + 5) % 5 = 3, and (3 + 3) % 5 = 1. Adding the number
  // of symbols keeps the left side of % from being negative.
  DressReel((middle - offset + m_reel->Symbols()) % m_reel->Symbols());
  m_isRolling = true;
  m_reel->Roll(turns, offset);
}

void ScratchMainPanel::DressReel(int winner) {
  int lucky = Sys()->Of(m_ticket).data.lottery_card_id;
  auto others = Heads();
  // The lucky hero is taken out of the others, so he stands on the winning symbol alone.
  std::erase(others, lucky);
  Ref<GameObject> reel = m_root->Find("Line");
  for (int i = 0; i < reel->ChildCount(); ++i) {
    int hero = lucky;
    if (i != winner) {
      // With too few heroes the remaining symbols keep the picture they have.
      if (others.empty()) continue;
      int drawn = RandomInt(0, static_cast<int>(others.size()));
      hero = others[drawn];
      // A drawn head leaves the list, so it isn't drawn again for another symbol.
      others.erase(others.begin() + drawn);
    }
    GetComponentByName<Sprite>(reel->Child(i), "icon")->SetSpriteName(HeadOf(hero));
  }
}

void ScratchMainPanel::Update() {
  if (!m_isRolling) return;
  m_reel->Update();
  if (m_reel->IsRolling()) return;
  // Cleared first thing after the stop, so the button, the effects and the sound come once and not
  // in each later frame.
  m_isRolling = false;
  m_root->Find("Button_GoScratch")->SetActive(true);
  m_root->Find("FXU_Explored03")->SetActive(true);
  m_root->Find("FXU_Smoke05")->SetActive(false);
  PubMethod::PlaySound(AudioType::CardShow);
}

void ScratchMainPanel::OnGoScratch() {
  // The draw is reported before the ticket is asked for. The heads arrive later through
  // ShowTicket; until then the board shows the count.
  Sys()->RouletteWatched(m_ticket);
  Sys()->Open(m_ticket);
  ShowView(View::Ticket);
}

// --- A ticket: nine heads under covers.

void ScratchMainPanel::ShowTicketCount() {
  // "Your tickets"
  Widgets::SetText(m_root, "Label_Hint2", Str(Lang(10239), "：", Sys()->TicketsOf(m_ticket)));
}

void ScratchMainPanel::ShowNoTicket() {
  for (auto cell : m_root->Find("Grid_HeadIcons")->Children()) cell->DestroyNow();
  // The covers belong to the cells just destroyed, so the list must be emptied along with them.
  m_covers.Clear();
  m_root->Find("Sprite_NoScratch")->SetActive(true);
}

void ScratchMainPanel::ShowTicket(const List<std::int32_t>& heads) {
  ShowNoTicket();
  ShowTicketCount();
  m_root->Find("Btn_OneMore")->SetActive(false);
  // The picture for no ticket, switched on by ShowNoTicket, stays in this case.
  if (!heads) return;
  m_root->Find("Sprite_NoScratch")->SetActive(false);
  std::array<int, cells> shown{};
  // Heads beyond the number of cells are dropped, and cells without a head keep 0.
  for (int i = 0; i < std::min(heads.Count(), cells); ++i) shown[i] = heads[i];
  // Swapping mixes the places but leaves each head as often as it came, so the worth of the ticket
  // stays the same.
  for (int& head : shown) std::swap(head, shown[RandomInt(0, cells)]);
  Ref<GameObject> grid = m_root->Find("Grid_HeadIcons");
  for (int head : shown) {
    auto cell = PubMethod::GetInstanceGObyPath("ScratchSys/ScratchItem", grid);
    GetComponentByName<Sprite>(cell, "icon")->SetSpriteName(HeadOf(head));
    auto cover = cell->First<ChangeTexturePixel>();
    cover->OnTouchEnd = {this, &ScratchMainPanel::CheckScratchFinished};
    m_covers.Add(cover);
  }
  grid->Get<Grid>()->Reposition();
  // From here until the ticket is finished, Show leaves it alone instead of opening the next.
  m_isFinished = false;
}

void ScratchMainPanel::CheckScratchFinished() {
  // A cover counts as scratched once less than nine tenths of it is left: 0.89 will do, 0.9 won't.
  // A single cover above that keeps the ticket open.
  auto isCovered = [](auto& cover) { return cover->GetCovered() >= 0.9; };
  if (m_isFinished || m_covers.FindIndex(isCovered) >= 0) return;
  // Set before the report, so that further touches can't send Finished a second time for the same
  // ticket.
  m_isFinished = true;
  for (auto cover : m_covers) cover->Owner()->SetActive(false);
  Sys()->Finished(m_ticket);
}

void ScratchMainPanel::AfterTicket() {
  ShowTicketCount();
  // The bag is asked again, so the button is offered only while another ticket is there.
  m_root->Find("Btn_OneMore")->SetActive(Sys()->TicketsOf(m_ticket) > 0);
}

void ScratchMainPanel::OnOneMore() {
  Sys()->Open(m_ticket);
}

// --- The window.

ScratchSysUI::ScratchSysUI() : UIBase("ScratchSys/ScratchSys"), m_stage(Sys()->Stage()) {
  Ref<GameObject> pages = m_root->Find("MainPanel");
  m_gold = New<ScratchMainPanel>(pages, ScratchTicket::Gold);
  m_crystal = New<ScratchMainPanel>(pages, ScratchTicket::Crystal);
  AddBtnMsg(m_root, "Btn_Close", {this, [] { Sys()->ExitSys(); }});
  BindHelp(m_root, "Button_Rule", "ScratchSys");
  for (auto [tab, ticket] :
       {std::pair{"Toggle_Crystal", ScratchTicket::Crystal}, std::pair{"Toggle_Gold", ScratchTicket::Gold}}) {
    // The lambda takes its own copy of the ticket, since the loop's variable is gone when the tab
    // is pressed.
    AddBtnMsg(m_root, tab, {this, [this, ticket = ticket] { ShowMainBoard(ticket); }});
  }
  // Fills in the times. The stage was read just before, so the page itself is normally left to
  // Show.
  UpdateSec();
}

void ScratchSysUI::ShowMainBoard(ScratchTicket ticket) {
  m_shown = ticket;
  bool isGold = ticket == ScratchTicket::Gold;
  (isGold ? m_crystal : m_gold)->Enable(false);
  PanelOf(ticket).Show();
  PanelOf(ticket).ShowTime();
  for (auto [tab, isOn] : {std::pair{"Toggle_Crystal", !isGold}, std::pair{"Toggle_Gold", isGold}}) {
    m_root->Find(tab)->Find("Checkmark")->SetActive(isOn);
    m_root->Find(tab)->Find("Background")->SetActive(!isOn);
  }
  RefreshRewardList(ticket);
}

void ScratchSysUI::RefreshRewardList(ScratchTicket ticket) {
  for (int level = 1; level <= levels; ++level) {
    // Declared inside the loop, so a level the library leaves unfilled shows zeros and not the
    // prize of the level before.
    int type = 0, id = 0, count = 0;
    ClientImport::getWelfareLotteryRewardList(static_cast<int>(ticket), level, type, id, count);
    auto look = PubMethod::GetIconNameAndAtlas(PlayerReward::Of(type, id));
    Widgets::SetSprite(m_root, Str("Sprite_Reward", level), look.icon, look.atlas);
    Widgets::SetText(m_root, Str("Label_Reward", level), Str(count));
  }
}

void ScratchSysUI::RefreshBuying() {
  m_gold->RefreshBuying();
  m_crystal->RefreshBuying();
}

void ScratchSysUI::Update() {
  // Both pages are updated, so a reel goes on rolling while the other tab is shown.
  m_gold->Update();
  m_crystal->Update();
}

// The page changes with the activity's stage.
void ScratchSysUI::UpdateSec() {
  Widgets::SetText(m_root, "Label_TotalTime", PubMethod::TimeLeft(Sys()->EndTime()));
  PanelOf(m_shown).ShowTime();
  auto stage = Sys()->Stage();
  // The exchange stores the new stage and compares the old one with it, so the page is shown again
  // once per change. Going from buying to opening starts the draw this way.
  if (std::exchange(m_stage, stage) != stage) ShowMainBoard(m_shown);
}
