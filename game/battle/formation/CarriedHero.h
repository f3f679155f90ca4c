// CarriedHero: lets the player drag a hero onto a place of the line-up, which is the same as a touch on the
// one and then on the other. It belongs on the heads in the list and on the places; heads need no DragScroll
// of their own, which would hear of a drag first.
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
  bool IsPulledAway() const;
  void PickUp();
  void LetListMove(bool moves);  // the one in which he lies
  bool LetGo();                  // whether he was carried

  Callback<Ref<GameObject>> m_touch;
  bool m_isPlace = false, m_isPickedUp = false;
  State m_state = State::Stays;
  Vec2 m_way;                 // of the pointer since the press
  Ref<GameObject> m_carried;  // what one sees of him on the way
};
