// Switches the shaders of a model's parts between the plain one and its variant with an outline, as the player's
// settings say.
#pragma once

#include "engine/scene/Component.h"
#include "game/core/GameEventMgr.h"

class ChangeShaderControlScript : public Component, public IEventHandler {
 public:
  List<Ref<GameObject>> ChangeList = List<Ref<GameObject>>::New();  // the parts; those put on later join it
  bool IgnoreOutLine = false;

  static void ChangeShaderEvent();  // tells all of them that a setting or a material has changed
  void SetUseShader(bool useOutLine);
  void CheckUpdate();  // new parts take the places of those that are gone

  void OnStart() override;
  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return true; }
};
