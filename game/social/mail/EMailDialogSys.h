// EMailDialogSys: the mailbox: letters of the last days in a list, one of them open beside it, whose gifts
// can be taken.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"

class EMailDialogUI;
struct GameMail;

class EMailDialogSys : public SubSysBase {
 public:
  EMailDialogSys();
  static bool CheckMailShow();  // some letter is unread, or still holds something

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void ExitSys() override;
  void RegisterHandler() override;

 private:
  List<Ref<GameMail>> GetShownMails() const;
  void Fill();
  void OpenOne();
  void OnRewards(List<Ref<GameClient::PlayerReward>> rewards);
  void OnLevelUp(Ref<FromServerData> fsData);

  void EmailBoxClick(std::int64_t id);
  void DialogBtnClick();
  void GetAll();
  void Close();

  Ref<EMailDialogUI> m_emailDialogUI;          // none while the system is left
  Chosen<std::int64_t> m_curEmaiId{"letter", -1};  // -1 for none
  List<std::int64_t> m_order = m_order.New();  // in which the letters are shown
  int m_awaited = 0;                           // letters that were asked for together
  List<Ref<GameClient::PlayerReward>> m_gains = m_gains.New();
};
