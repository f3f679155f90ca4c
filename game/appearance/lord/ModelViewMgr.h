// A scene in which the four figures of a player are looked at: its buttons show one and let it move.
#pragma once

#include "engine/motion/Animator.h"

class ModelViewMgr : public Component {
 public:
  List<Ref<Animator>> anims = anims.New();  // boy 1, girl 1, boy 2, girl 2

  void PlayIdle() { Play(Idle); }
  void PlayRun() { Play(Run); }
  void PlayDead() { Play(Dead); }
  void PlayWin() { Play(Win); }

  void ShowNewPlayer(int index);
  void ChangeToBoy01() { ChangeTo(0); }
  void ChangeToGirl01() { ChangeTo(1); }
  void ChangeToBoy02() { ChangeTo(2); }
  void ChangeToGirl02() { ChangeTo(3); }

 protected:
  void DropReferences() override { anims.Clear(); }

 private:
  enum Movement { Idle, Run, Dead, Win };
  void Play(Movement movement);
  void ChangeTo(int index);

  int m_playerNum = 0;
};
