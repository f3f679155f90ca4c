// The window of the scratch tickets: a page for each of the two kinds, the prizes, and the time that is left.
#pragma once

#include "abi/EnumNames.h"
#include "game/core/Chosen.h"
#include "game/minigames/scratch/ScratchSys.h"
#include "game/ui/UIBase.h"

class ChangeTexturePixel;
class SlotsLine;

// One kind's page: tickets to buy, the draw of the hero, or a ticket to scratch.
class ScratchMainPanel : public UIBase {
 public:
  ScratchMainPanel(Ref<GameObject> parent, ScratchTicket ticket);
  void Show();
  void RefreshBuying();
  void ShowTicket(const List<std::int32_t>& heads);  // none: there was no ticket
  void AfterTicket();
  void Update();  // each frame
  void ShowTime();

 private:
  enum class View { Buying, Roulette, Ticket };

  void ShowView(View view);
  void ShowNoTicket();
  void ShowTicketCount();
  void StartRoulette();
  void DressReel(int winner);
  void OnBuy();
  void OnGoScratch();
  void OnOneMore();
  void CheckScratchFinished();

  ScratchTicket m_ticket;
  Ref<SlotsLine> m_reel;
  bool m_isRolling = false, m_hasRolled = false;
  List<Ref<ChangeTexturePixel>> m_covers = m_covers.New();
  bool m_isFinished = false;  // and told so
};

class ScratchSysUI : public UIBase {
 public:
  ScratchSysUI();
  void Show() { ShowMainBoard(m_shown); }
  void ShowMainBoard(ScratchTicket ticket);
  void RefreshBuying();
  void ShowTicket(ScratchTicket ticket, const List<std::int32_t>& heads) {
    PanelOf(ticket).ShowTicket(heads);
  }
  void AfterTicket(ScratchTicket ticket) { PanelOf(ticket).AfterTicket(); }
  void Update();
  void UpdateSec();  // each second

 private:
  ScratchMainPanel& PanelOf(ScratchTicket ticket) {
    return ticket == ScratchTicket::Gold ? *m_gold : *m_crystal;
  }
  void RefreshRewardList(ScratchTicket ticket);

  Ref<ScratchMainPanel> m_gold, m_crystal;
  Chosen<ScratchTicket> m_shown{"kind of ticket", ScratchTicket::Crystal};
  GameClient::EWelfareLotteryStage m_stage;
};
