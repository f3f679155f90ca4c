// What the player does on the login screen.
#pragma once

class ILoginSysCallback {
 public:
  virtual ~ILoginSysCallback() = default;
  virtual void OnLoginInnerTest() = 0;  // enter the game
  virtual void OnLogOut() = 0;
  virtual void OnSelectServer() = 0;
  virtual void ServerListClick(int index) = 0;
  virtual void OpenServerClick(int index) = 0;
  virtual void BackToEnterGame() = 0;
  virtual void CloseBulletinBoard() = 0;
  virtual void OpenBulletinBoard() = 0;
  virtual void OnClickBullet() = 0;
  virtual void OnClickLeftTopCorner() = 0;
  virtual void OnClickRightTopCorner() = 0;
  virtual void OnClickGameStart() = 0;
  virtual void OnClickDataSucceed() = 0;
  virtual void OnClickDataDelete() = 0;
  virtual void OnClickGameRule() = 0;
  virtual void OnClickGameRuleCancel() = 0;
  virtual void OnClickGameRuleConfirm() = 0;
  virtual void OnClickRuleClose() = 0;
};
