// Dyeing: the body and the hair of the clothes that are worn each get one of the colours that there are, or
// one that the player mixes. What is chosen is seen at once, and paid when the player decides.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "game/core/Chosen.h"
#include "game/core/GameEventMgr.h"
#include "game/core/ServerHandlers.h"
#include "game/ui/UIBase.h"

class AlphaSelect;
class ColorSelect;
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
  struct Choice {
    int plan = 0, color = 0;  // the colour counts when there is no plan
    bool isNew = false;
  };
  struct Cost {
    int item = 0, count = 0, price = 0;  // of one that is missing
  };

  int PlanCount(int part) const;
  int WornPlan(int part) const;
  void Step(int part, int by);
  void Preview(int part);
  void Refresh();
  std::vector<Cost> Costs() const;  // one for each kind of item
  void ClickColoring();
  void OnDyed();
  void OnDyesBought();

  // --- Mixing.
  void ShowMixing(bool show);
  struct Mixing {
    int part = -1;                // none
    std::optional<Vec2> place{};  // of the colour; white without
    float brightness = 1;
  };
  void ClickFreeColoring(int part);
  void GoOnMixing(const Mixing& left);
  void FreeColorChange();
  void ClickSaveFreeColor();
  void ClickBack();

  Ref<PlayerSysCharacter> m_character;
  Ref<PlayerFashion> m_fashion;
  using Choices = std::array<Choice, parts>;
  Choices m_choices;
  Chosen<Choices> m_left{"colours"};
  Ref<ColorSelect> m_colorSelect;
  Ref<AlphaSelect> m_alphaSelect;
  Chosen<Mixing> m_mixing{"mixed colour"};
  Color m_mixed;
  ServerHandlers m_handlers;
};
