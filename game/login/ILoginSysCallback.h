// What the player does on the login screen.
#pragma once

class ILoginSysCallback {
 public:
  virtual ~ILoginSysCallback() = default;
  virtual void OnLoginInnerTest() = 0;  // every button that enters the game
  virtual void OnLoginVisitor() = 0;    // the platforms' own logins, which this build doesn't have
  virtual void OnLoginLumo() = 0;
  virtual void OnLoginTL() = 0;
  virtual void OnEnterGame() = 0;
  virtual void OnLogOut() = 0;
  virtual void OnSelectServer() = 0;
  virtual void ServerRangeClick(int index) = 0;      // the lowest show number of the range
  virtual void ServerListClick(int index) = 0;       // the server's show number
  virtual void RecommendServerClick(int index) = 0;  // the lists, which need no number
  virtual void OpenServerClick(int index) = 0;
  virtual void AllServerClick(int index) = 0;
  virtual void BackToEnterGame() = 0;
  virtual void CloseBulletinBoard() = 0;
  virtual void OpenBulletinBoard() = 0;
  virtual void OnClickBullet() = 0;
  virtual void OnClickCancelQueue() = 0;
  virtual void OnClickLeftTopCorner() = 0;
  virtual void OnClickRightTopCorner() = 0;
  virtual void OnClickGameStart() = 0;
  virtual void OnClickDataSucceed() = 0;
  virtual void OnClickDataDelete() = 0;
  virtual void OnClickSucceedBack() = 0;
  virtual void OnClickGameRule() = 0;
  virtual void OnClickGameRuleCancel() = 0;
  virtual void OnClickGameRuleConfirm() = 0;
  virtual void OnClickRuleClose() = 0;
};
