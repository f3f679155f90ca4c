// The server's notice, on a board with a button to close it.
#pragma once

#include "engine/base/Callback.h"
#include "game/ui/UIBase.h"

class IBulletinBoardUICallback {
 public:
  virtual ~IBulletinBoardUICallback() = default;
  virtual void CloseBulletinBoard() = 0;
};

class BulletinBoardUI : public UIBase {
 public:
  BulletinBoardUI(Ref<GameObject> board, Ref<IBulletinBoardUICallback> callback);
  // Hands the board over; nobody is called when there is no template.
  static void CreateBulletinBoardUIGo(Callback<Ref<GameObject>> complete);
  void SetTitle(Text title);
  void SetContent(Text content);  // and shows it

 private:
  void OnOk(Ref<GameObject>);

  Ref<IBulletinBoardUICallback> m_callback;
};
