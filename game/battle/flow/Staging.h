// Staging: how the blow of a great skill is told, by its nature: where those stand who are struck, from where
// one sees them, how they are thrown, and where he who strikes looms. All is written as if he struck to the
// right; CutIns.csv says which one a hero has.
#pragma once

#include "engine/base/Math.h"
#include "engine/base/Text.h"

struct Staging {
  struct Shot {
    float wide;   // what one sees where they stand; a man is 2 high
    Vec2 at;      // where their middle is in the picture, from -1 to 1
    float slope;  // at which one looks down
  };
  // Side by side, every other one nearer; or in a ring.
  struct Formation {
    float apart, deep = 0;
    bool isRing = false;
    float turn = 0;           // degrees from who watches; in a ring from its middle
    float widest = 100;       // of a row: more stand closer together
    bool isLed = false;       // who helps the others stands at their right, else in their midst
    bool isWedge = false;     // the farther from the middle, the lower they are
    Vec2 own = {0.4f, 1.6f};  // the room he has at each side, and how much nearer he stands
  };
  struct Flight {
    Vec3 way = {};                    // to the right, how high, nearer
    float outwards = 0;               // each another way: from the ring's middle, else more or less near
    float parts = 0;                  // so many times as far from each other as they stood
    float spins = 0, seconds = 0.5f;  // 1 or -1: as the blow turns them
    bool isPressed = false;           // flat, and so he stays
    float holds = 0;                  // seconds, in which what has struck him doesn't let him go
    float stops = 1;                  // so far on his way, and there he stays
    float turns = 0;                  // degrees, as one who turns round
    const char* moves = nullptr;      // all of them alike; else each has a movement of his own
    const char* holder = nullptr;     // from then on they go as this part of the clip BattleParticle/Drawn
  };
  // Where his eyes are on the screen, or the tip of his weapon; how large he is, and from where he storms in.
  struct Giant {
    Vec2 eyes;
    float size;
    Vec2 enters = {-1, 0};
    bool showsTip = false;
    bool looksBack = false;
  };
  enum class Lines { Strokes, Rays, Streaks };
  // What who helps the others has kept for the end: they go on to another place, and one sees it from
  // elsewhere.
  struct Finale {
    static constexpr float begins = 0.95f;  // seconds; what is drawn of it does so at 0.53 of its clip
    Shot shot = {};
    float seconds = 0.2f;  // it takes
    float slope = 0;       // on which they then stand, higher to the right
    Vec3 own = {};         // his way, besides
    float turn = 0;        // by so much he turns
    bool IsThere() const { return shot.wide > 0; }
  };
  // Behind him: how bright it is at the horizon and above, and what is drawn there; up to 255.
  struct Sky {
    int low, high;
    Lines lines;
    int bright;
  };

  const char* name;
  const char* waits;  // the movement of all who see it coming; without one each has his own
  Shot begins, strikes, ends;
  Formation formation;
  Flight flight;
  double apart;           // seconds from one who is struck to the next
  bool isFled = false;    // some run away from it
  bool gladdens = false;  // it helps all
  Giant giant;
  Sky sky;
  Finale finale = {};
  const char* inks[3] = {};  // ink, colour and light, where they aren't those of his realm
  int variety = 0;           // another one for each hero: no two of them throw alike

  static Staging Of(const Text& model);  // with what is his own
  // Of one of several, from the middle of all: x to the right, z nearer.
  Vec3 PlaceOf(int number, int of) const;
  int HelperOf(int of) const { return formation.isLed ? of - 1 : of / 2; }  // who helps the others
  // Where he looks, in degrees from who watches.
  float TurnOf(int number, int of) const;
  // How he sees it come, and how he is thrown: movements, of which no two have the same.
  const char* WaitOf(int number) const;
  const char* ThrowOf(int number) const;
  float SpinsOf(int number) const;
  bool Throws() const { return !waits; }  // else it helps them
  Vec3 WayOf(int number, int of) const;   // on which he is thrown

 private:
  bool Flees(int number) const;
};
