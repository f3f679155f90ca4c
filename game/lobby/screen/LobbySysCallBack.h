// What the lobby screen reports: a touch on each feature's button, and on the few that are its own.
#pragma once

class InLobby;

class LobbySysCallBack {
 public:
  virtual ~LobbySysCallBack() = default;
  virtual void OnFeature(const InLobby& feature) = 0;
  virtual void OnOpenMenuClick() = 0;
  virtual void LeftBtnsShowOrHide() = 0;
  virtual void OnShowSetting() = 0;
  virtual void OnClickPlayer() = 0;  // the head of whom the player has touched in the scene
  virtual void OnNextBulletin() = 0;
};
