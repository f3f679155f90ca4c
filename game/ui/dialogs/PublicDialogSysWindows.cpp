// The small windows that count as systems: the server may close them while they are open.
#include "abi/ActivityEnums.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/items/coins/BuyCoinDialogSys.h"
#include "game/lobby/screen/WayBack.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

// A type without an entry in SystemWindow::All() opens nothing and is not put on the open list,
// but Changes::Tell() runs all the same.
void PublicDialogSys::ShowSysTypeDialog(ESysTypeDialog type) {
  auto window = SystemWindow::All().find(type);
  if (window != SystemWindow::All().end()) {
    window->second.open();
    m_curSysDialogOpenList.Add(type);
  }
  Changes::Tell();
}

// The window object is made on the first call and kept for later ones. The refusal is asked for
// anew each time: an empty text opens the window, any other is flashed instead.
void PublicDialogSys::ShowBuyCoinDialog() {
  if (!m_buyCoinDialog) m_buyCoinDialog = New<BuyCoinDialogSys>();
  Text refusal = PubMethod::CheckSysOpenWithWarningString(GameClient::ELimitSystemType_BuyCoin, true, true);
  refusal.IsEmpty() ? m_buyCoinDialog->ShowBuyCoinDialog() : ShowFlashDialog(refusal);
}
void PublicDialogSys::HideBuyCoinDialog() {
  if (m_buyCoinDialog) m_buyCoinDialog->CloseBuyCoinSys();
}

void PublicDialogSys::CloseSysTypeDialog(ESysTypeDialog type) {
  m_curSysDialogOpenList.Remove(type);
}

void PublicDialogSys::HideAllSysTypeDialog() {
  WayBack().Leave();
}
