/*
 * Fills the labels of a notice board and passes its button's click on. CreateBulletinBoardUIGo
 * only makes the tree, and whoever receives it constructs the BulletinBoardUI around it.
 */
#include "game/ui/dialogs/BulletinBoardUI.h"

#include "engine/ui/Label.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

void BulletinBoardUI::CreateBulletinBoardUIGo(Callback<Ref<GameObject>> complete) {
  auto board = PubMethod::OnScreen("LobbySys/BulletinBoard");
  if (board) complete(board);
}

BulletinBoardUI::BulletinBoardUI(Ref<GameObject> board, Ref<IBulletinBoardUICallback> callback)
    : UIBase(board), m_callback(callback) {
  AddBtnMsg(board, "Btn_OK", {this, &BulletinBoardUI::OnOk});
}

void BulletinBoardUI::SetTitle(Text title) {
  Widgets::SetText(m_root, "Label_Title", title);
}

void BulletinBoardUI::SetContent(Text content) {
  // SetTitle has no such step, so a title alone doesn't bring up a hidden board.
  Enable(true);
  Widgets::SetText(m_root, "Label_Content", content);
}

void BulletinBoardUI::OnOk(Ref<GameObject>) {
  // Hides nothing itself; closing is left to the callback.
  if (m_callback) m_callback->CloseBulletinBoard();
}
