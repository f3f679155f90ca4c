// CarriedHero: lets the player drag a hero onto a place of the line-up, which is the same as a touch on the
// one and then on the other. It belongs on the heads in the list and on the places.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

class CarriedHero : public Component {
 public:
  enum class State { Stays, Waits, IsChosen };  // chosen: by a touch before

  // `touch` is what a touch does. Only a place takes who is let go over it.
  void Set(Callback<Ref<GameObject>> touch, bool isPlace) { m_touch = touch, m_isPlace = isPlace; }
  void SetState(State state) { m_state = state; }
  void OnDrag(Vec2 pixels) override;
  void OnDragEnd() override;
  void OnDisabled() override { LetGo(); }

 protected:
  void DropReferences() override { m_touch = nullptr; }

 private:
  bool IsPulledOut() const;
  void ShowUnderPointer();
  void LetGo();

  Callback<Ref<GameObject>> m_touch;
  bool m_isPlace = false, m_isPickedUp = false;
  State m_state = State::Stays;
  Ref<GameObject> m_carried;  // what one sees of him on the way
};
