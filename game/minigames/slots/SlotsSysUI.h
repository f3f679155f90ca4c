// The slot machine's screen: six reels, what their lucky symbols bring, and a figure that is glad of each new
// one.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/Task.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"
#include "game/ui/widgets/ItemNormalUI.h"

class CharacterAnimPlayer;
class SlotsLine;

class SlotsSysUI : public UIBase {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  SlotsSysUI();
  void Destroy() override;

  // The lucky symbols fill the reels from the left: those have an offset of 0, the others any other one.
  static List<int> RandomArray(int count);

  void SetLeftNum(int playNum, int resetNum, int coinNum);
  void ShowResult(int specials, const List<int>& offsets, Rewards rewards);  // at once
  void Spin(int specials, const List<int>& offsets, Rewards rewards, bool hasMore);
  void UpdateSysUI();  // each frame

 private:
  void CreatePlayer();
  void PlayerLove();
  Task CalmDown();
  void IsClickEnter(bool isEnter);  // may a new turn begin? else one is open
  void LetTouch(std::initializer_list<const char*> buttons, bool isOn);
  void SetRewardLst();

  void OnPlay();
  void OnReset();
  void OnGetReward();
  void OnToggle();
  void OnRule();

  List<Ref<SlotsLine>> m_lines = m_lines.New();
  CellPool<ItemNormalUI> m_grid;
  int m_specials = 0;         // reels that are held
  bool m_hasStarted = false;  // the reels are running
  bool m_skipsReels = true;   // resets show their result at once
  bool m_isPlayAni = true;    // the next result runs the reels
  bool m_hasNewSpecial = false;
  Rewards m_rewards = Rewards::New();
  int m_playNum = 0, m_resetNum = 0, m_coinNum = 0;

  Ref<GameObject> m_camera;
  Ref<CharacterAnimPlayer> m_player;
  bool m_isIdle = true;
};
