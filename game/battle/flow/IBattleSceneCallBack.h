// Told when an animation of the battle's scene has ended.
#pragma once

class IBattleSceneCallBack {
 public:
  virtual ~IBattleSceneCallBack() = default;
  virtual void OnAnimationFinished() = 0;
};
