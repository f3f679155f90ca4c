// Dyeing: the body and the hair of the clothes that are worn each get one of the colours that there are. What
// is chosen is seen at once, and paid when the player decides.
#pragma once

#include <array>

#include "game/core/GameEventMgr.h"
#include "game/core/ServerHandlers.h"
#include "game/ui/UIBase.h"

class PlayerSysCharacter;
struct PlayerFashion;

class ColoringDialog : public UIBase, public IEventHandler {
 public:
  ColoringDialog(Ref<GameObject> panel, Ref<PlayerSysCharacter> character);
  void Show();  // begins with the colours as they are
  void Destroy() override;

  bool HandleMessage(Ref<GameEvent> evt) override { return m_handlers.Handle(evt); }
  bool IsHasHandler(Ref<GameEvent> evt) override { return m_handlers.Has(evt); }

 protected:
  void OnNew() override;

 private:
  static constexpr int parts = 2;  // by EColorStyleType
  int PlanCount(int part) const;
  void Step(int part, int by);
  void Preview(int part);
  void Refresh();
  void ClickColoring();
  void OnDyed();

  Ref<PlayerSysCharacter> m_character;
  Ref<PlayerFashion> m_fashion;
  std::array<int, parts> m_plans{};
  ServerHandlers m_handlers;
};
