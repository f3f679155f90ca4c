// CutIn: a hero's drawing that acts. Hair, cape and ribbons stream behind him; he draws back, and strikes.
// All is drawn as he looks to the left.
//
//   <CutIn name="Hero" size="1280 720" strikesAt="0.72"/>
//   <CutIn name="Guest" size="1280 720" strikes="false" wind="0.3"/>  he only stands there, in a breeze
//   <CutIn name="Giant" size="1280 720" streams="24" sways="0.09"/>  leans into his blow, and breathes
//
// Glare: his eyes alone, from near, in a strip that is torn through the picture; some heroes also show what
// they strike with, if it `varies`. Rush: lines that fly past him, the quicker the nearer they are. InkStrip:
// a stroke of ink from above, on which one can read whatever lies behind it.
#pragma once

#include <vector>

#include "game/battle/tables/CutInMap.h"
#include "game/ui/widgets/MovingPicture.h"

class CutIn : public MovingPicture {
 public:
  void Show(const Ref<Picture>& hero, const CutInMap::Places& places, Color light);
  void Act(float strikesAt) { m_passed = 0, m_strikesAt = strikesAt; }  // from the beginning
  Vec2 Move(Vec2 point, float time) const;  // where that point of the drawing is by then
  // As he is by then, so placed that this point of the drawing comes to lie there once he has struck.
  struct Pin {
    Vec2 point, at;
    float size = 1;
    bool isMirrored = false;
  };
  void DrawPinned(DrawList& list, const Pin& pin, float time) const;
  // How much of an area of the screen he covers, 0 to 1, before he strikes or after: words stand where he
  // leaves room.
  float CoverOf(const Rect& area) const;

 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(CutIn);

  struct Pose {
    float lean = 0, near = 0;  // forward, in radians; how much larger
  };
  Pose PoseAt(float time) const;
  void FindDrawn(Picture& picture) const;
  void DrawFigure(DrawList& list, Color color, float time) const;
  void DrawGlint(DrawList& list) const;

  static constexpr int columns = 24, rows = 12;
  mutable std::vector<bool> m_isDrawn;  // of each part of the picture, row by row, once it is read
  CutInMap::Places m_places;
  Color m_light;
  float m_strikesAt = 0.72f, m_strikesAgain = 100;
  bool m_strikes = true;
  float m_wind = 1;  // how quick it is
  float m_streams = 8;  // what hangs behind him, so far
  float m_sways = 0;    // after he has struck, in radians
};

class Glare : public MovingPicture {
 public:
  void Show(const Ref<Picture>& hero, const CutInMap::Places& places, const Color& ink, const Color& light);
  // His eyes alone, drawn `finer` times as large; none where there is no such picture.
  void ShowFiner(const Ref<Picture>& eyes) { m_eyes = eyes; }

 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(Glare);

  struct Strip {
    Vec2 at;
    float high, slope;
    bool showsTip = false;  // of his weapon
  };
  void Draw(DrawList& list, const Strip& strip) const;

  static constexpr float finer = 3;
  Ref<Picture> m_eyes;
  CutInMap::Places m_places;
  Color m_ink, m_light;
  float m_seconds = 0.2f;  // it is seen for
  bool m_varies = false;
};

class Rush : public Widget {
 public:
  void OnFrame() override;

 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(Rush);

  float m_passed = 0;  // seconds
};

class InkStrip : public MovingPicture {
 public:
  void Show(Color ink, Color rim, float high);  // below its place

 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(InkStrip);

  Color m_ink, m_rim;
  float m_high = 0;
};
