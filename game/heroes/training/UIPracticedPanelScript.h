// The screen of the training ground: a plate over each platform of the scene, page by page, and the dialogs
// that hand out the experience and tell the rules.
#pragma once

#include "abi/RecordNames.h"
#include "game/ui/UIBase.h"

class UIPracticedItemScript;

class UIPracticedPanelScript : public UIBase {
 public:
  UIPracticedPanelScript();
  void Destroy() override;

  int currentPage() const { return m_currentPage; }
  void showItemsByPage(int page);
  void refreshServerData(int platform);
  void update();           // each frame
  void updateByMinutes();  // each second: whole minutes count
  bool HasDialog() const;
  void showTipsPanel(int platform);               // the experience to be handed out
  int PlatformOf(const Ref<GameObject>& object);  // on which that hero of the scene stands, or 0

  // What a hero has gained on a platform, and the level that he reaches by it: no more than the player's own
  // level allows. Zeros while something of it isn't known.
  static void CalculateExp(const Ref<GameClient::SRolePlatform>& platform, int& gain, int& newLevel);
  static void GetCurExp(float currentExp, int maxLevel, float& remaining, int& level);

 private:
  void Bind(const char* button, void (UIPracticedPanelScript::*method)());
  void Turn(int pages);
  void OnLeft() { Turn(-1); }
  void OnRight() { Turn(1); }
  void OnBack();
  void OnInfo();
  void OnCloseInfo();
  void OnCloseTips();
  void OnConfirm();
  void DropItems();

  List<Ref<UIPracticedItemScript>> m_items = m_items.New();
  int m_currentPage = 1, m_maxPage = 1;
  int m_platformId = 0, m_exp = 0;  // of the dialog that hands out experience
};
