// ScrollView: lets the player move what lies below a clipping panel. It stands on the panel's object; the
// content is everything below. Colliders in the content forward drags to it through DragScroll.
//
// The content moves by moving the object, and the panel's clip offset by the opposite; code may write both.
// Drag amounts run from 0, the content's start, to 1, its end, on each axis.
#pragma once

#include "engine/ui/Widget.h"

class Panel;
class Slider;

ENUM(ScrollMovement, std::int32_t, Horizontal = 0, Vertical = 1, Unrestricted = 2, Custom = 3)

class ScrollView : public Component {
 public:
  enum class OverBoundary : std::int32_t { Up = 0, Down = 1, Left = 2, Right = 3 };

  ScrollMovement GetMovement() const { return m_movement; }
  void SetMovement(ScrollMovement movement) { m_movement = movement; }
  Vec2 GetCustomMovement() const { return m_customMovement; }  // how much each axis follows, for Custom
  void SetCustomMovement(Vec2 movement) { m_customMovement = movement; }
  bool CanMoveHorizontally() const;
  bool CanMoveVertically() const;
  // Where the content starts: at the top left, say.
  Pivot GetContentPivot() const { return m_contentPivot; }
  void SetContentPivot(Pivot pivot) { m_contentPivot = pivot; }
  // Springs back when the content was pulled past its ends. Lists that recycle their rows switch it off.
  bool IsRestricted() const { return m_restricted; }
  void SetRestricted(bool restricted) { m_restricted = restricted; }

  Callback<> dragStarts;
  Callback<> dragEnds;
  // A pull of more than 200 units past an end was let go. Up: past the top.
  Callback<OverBoundary> onOverBoundary;

  // To the content's start. Call it after the layout.
  void ResetPosition();
  // The content by the offset, in the panel's units.
  void MoveRelative(Vec2 offset);
  // As a turn of the wheel does.
  void Scroll(float delta);
  Vec2 GetDragAmount() const;
  void SetDragAmount(float x, float y, bool updateBars);
  // Moves the content back between its ends; false when it was there.
  bool RestrictWithinBounds(bool instant);

  void ShowLastOne(bool moveSmooth);
  void ShowSpecialOne(int childIndex);
  void ShowSpecialOne(Ref<GameObject> specialGO);

  // Round all widgets of the content, in the panel's space. Measured when the content changed; the second
  // tells of changes that nobody saw.
  Bounds GetContentBounds() const;
  void InvalidateBounds();
  bool ShouldMove() const;  // the content is larger than the view

  // Bars show and set the drag amount.
  Ref<Slider> GetHorizontalBar() const { return m_horizontalBar; }
  void SetHorizontalBar(Ref<Slider> bar);
  Ref<Slider> GetVerticalBar() const { return m_verticalBar; }
  void SetVerticalBar(Ref<Slider> bar);
  void FollowBars();

  Ref<Panel> GetPanel() const;

  // What a press on the content does; DragScroll forwards these.
  void Press(bool down);
  void Drag(Vec2 pixels);

  void OnCreated() override;
  void OnStart() override;
  void OnLateFrame() override;
  void OnDisabled() override;

 protected:
  void DropReferences() override;

 private:
  ScrollMovement m_movement = ScrollMovement::Vertical;
  Vec2 m_customMovement = {1, 0};
  Pivot m_contentPivot = Pivot::TopLeft;
  bool m_restricted = true;
  Ref<Slider> m_horizontalBar, m_verticalBar;
};
