/*
 * Shows one of the figures in anims at a time and plays a movement on it; m_playerNum is the index
 * that ties the figure to its row of clips.
 */
#include "game/appearance/lord/ModelViewMgr.h"

COMPONENT(ModelViewMgr)
    .Field("anims", &ModelViewMgr::anims)
    .Operation("PlayIdle", &ModelViewMgr::PlayIdle)
    .Operation("PlayRun", &ModelViewMgr::PlayRun)
    .Operation("PlayDead", &ModelViewMgr::PlayDead)
    .Operation("PlayWin", &ModelViewMgr::PlayWin)
    .Operation("ShowNewPlayer", &ModelViewMgr::ShowNewPlayer)
    .Operation("ChangeToBoy01", &ModelViewMgr::ChangeToBoy01)
    .Operation("ChangeToGirl01", &ModelViewMgr::ChangeToGirl01)
    .Operation("ChangeToBoy02", &ModelViewMgr::ChangeToBoy02)
    .Operation("ChangeToGirl02", &ModelViewMgr::ChangeToGirl02);

void ModelViewMgr::ShowNewPlayer(int index) {
  for (int i = 0; i < anims.Count(); ++i) anims[i]->Owner()->SetActive(i == index);
}

void ModelViewMgr::Play(Movement movement) {
  // Rows follow the order of anims and columns that of Movement: with m_playerNum at 3, Run (1)
  // picks clips[3][1], which is Player_Girl01_Run.
  constexpr const char* clips[][4] = {
      {"Player_Boy01_Scene_Idle", "Player_Boy01_Run", "All_Generic_Dead", "All_Generic_Win"},
      {"Player_Girl01_Scene_Idle", "Player_Girl01_Run", "All_Generic_Dead", "All_Generic_Win"},
      {"Player_Boy02_Scene_Idle", "Player_Boy01_Run", "All_Generic_Dead", "All_Generic_Win"},
      {"Player_Girl02_Scene_Idle", "Player_Girl01_Run", "All_Generic_Dead", "All_Generic_Win"}};
  if (m_playerNum < anims.Count()) anims[m_playerNum]->Play(clips[m_playerNum][movement]);
}

void ModelViewMgr::ChangeTo(int index) {
  // The figure being left goes back to idle while m_playerNum still names it. The index moves
  // after that, so the second PlayIdle reaches the new figure.
  PlayIdle();
  ShowNewPlayer(index);
  m_playerNum = index;
  PlayIdle();
}
