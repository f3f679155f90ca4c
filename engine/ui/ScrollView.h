// ScrollView: lets the player move what lies below a clipping panel. It stands on the panel's object; the
// content is everything below. Colliders in the content forward drags to it through DragScroll.
//
// The content moves by moving the object, and the panel's clip offset by the opposite; code may write both.
// Drag amounts run from 0, the content's start, to 1, its end, on each axis.
//
// With "restsEvery" it comes to rest at whole cells of that size only, so that none is cut where few are
// seen. Otherwise, with "fades", what is cut fades out.
#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "engine/ui/Panel.h"

class Slider;

ENUM(ScrollMovement, std::int32_t, Horizontal = 0, Vertical = 1, Unrestricted = 2, Custom = 3)

class ScrollView : public Component {
 public:
  enum class OverBoundary : std::int32_t { Up = 0, Down = 1, Left = 2, Right = 3 };

  ScrollMovement GetMovement() const { return m_movement; }
  // Where the content starts: at the top left, say.
  void SetContentPivot(Pivot pivot) { m_contentPivot = pivot; }
  // Keeps the content inside the panel: springs back when it was pulled past its ends. Lists that recycle
  // their rows switch it off.
  bool IsRestricted() const { return m_restricted; }
  void SetRestricted(bool restricted) { m_restricted = restricted; }

  Listeners<> dragStarts;
  Listeners<> dragEnds;
  // The finger has pulled it more than 200 units past an end, and let go. Up: past the top.
  Listeners<OverBoundary> onOverBoundary;

  // While it is set, lists are filled again: each stays where it is, whoever sends it to its start, its end
  // or one of its rows.
  static inline bool allStay = false;
  // Where somebody has left a list to whom it is shown again, as its panel's clip offset: it begins there,
  // whoever sends it to its start, or to one of its rows that can be seen there. Unset if nobody comes back.
  static inline std::optional<Vec2> (*placeLeft)(const ScrollView& list) = nullptr;

  // To the content's start. Call it after the layout.
  void ResetPosition();
  // Back to the content's end, when that has become shorter than what was seen of it.
  void StayInside();
  // The content by the offset, at once and without regard to its ends.
  void MoveRelative(Vec2 offset);
  // The same within a moment, to the content's end at most if it is restricted; then calls back.
  void Glide(Vec2 offset, const Callback<>& done = nullptr);
  Vec2 GetGlide() const { return m_gliding ? m_glide : Vec2(); }  // the way that is left
  bool IsFlung() const;      // and still runs: whoever touches it means to stop it
  void Scroll(float delta);  // by so many notches of the wheel; 4 are about a page
  Vec2 GetDragAmount() const;
  void SetDragAmount(float x, float y, bool updateBars = true);

  void ShowLastOne(bool moveSmooth);
  void ShowSpecialOne(int childIndex);
  void ShowSpecialOne(Ref<GameObject> specialGO);

  // Round all widgets of the content, in the panel's space: always as it is now.
  Bounds GetContentBounds() const { return Widget::BoundsOf(Owner(), Owner()); }
  // The content is larger than the view on an axis on which it moves, or isn't held at its ends.
  bool ShouldMove() const;
  Vec2 Movable() const;  // how much each axis follows the pointer
  Ref<Panel> GetPanel() const;

  // Bars show the drag amount on their axis, and set it.
  void SetHorizontalBar(Ref<Slider> bar);
  void SetVerticalBar(Ref<Slider> bar);
  void FollowBars();

  // What the pointer does on the content: DragScroll forwards it. The content follows the pointer however
  // often it is told, beyond its ends half as far; false when there is nothing to scroll.
  void Press(bool down);
  bool Drag();

  void OnCreated() override;
  void OnStart() override;
  void OnLateFrame() override;
  void OnDisabled() override;

 protected:
  void DropReferences() override;

 private:
  FIELDS(ScrollView);

  std::optional<Vec2> PlaceLeft() const { return placeLeft ? placeLeft(*this) : std::nullopt; }
  Vec2 ToWholeCells(Vec2 glide) const;
  void UpdateBars();
  Vec2 WayBack(Vec2 offset = {}) const;
  Vec2 Way(Vec3 from, Vec3 to) const;
  Vec2 TakeSwing();
  void ForgetOldTrail();
  void GoOnFrom(Vec2 swing);
  void TellOverBoundary();
  void GlideToLast();

  ScrollMovement m_movement = ScrollMovement::Vertical;
  Vec2 m_customMovement = {1, 0};  // how much each axis follows, for Custom
  Pivot m_contentPivot = Pivot::TopLeft;
  bool m_restricted = true;
  float m_restsEvery = 0;
  bool m_fades = false;
  Ref<Slider> m_horizontalBar, m_verticalBar;
  bool m_updatingBars = false;

  bool m_placed = false;            // else it goes to the content's start by itself, once that has its layout
  std::function<void()> m_atFirst;  // what was to be shown before that
  bool m_pressed = false, m_dragged = false;
  struct Touched {
    double time;
    Vec3 finger;  // in the world
  };
  std::deque<Touched> m_trail;  // of the drag, from shortly before now on
  Vec2 m_behind;                // so far from the finger the content stays, since it is beyond an end
  Vec2 m_glide;                 // the way that is left
  float m_glideRate = 0;        // the share of it that is covered in a second
  bool m_gliding = false, m_isFlung = false;
  Listeners<> m_glideDone;
  bool m_moveSmoothToLast = false;
  Vec2 m_toLastOffset;
};
