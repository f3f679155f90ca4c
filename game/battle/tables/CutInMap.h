// Where the eyes of each hero are in his picture of CutIns, and the tip of what he strikes with, which
// gleams.
#pragma once

#include "engine/base/Math.h"
#include "game/config/LocalDataMapBase.h"

class CutInMap : public LocalDataMapBase {
 public:
  // From the picture's middle, in units of the screen, which it fills.
  struct Places {
    Vec2 eyes = {160, 60}, tip;
    int strikes = 0;               // in so many blows of his great skill one sees him
    float again = 0;               // seconds after the first one comes the second; 0: there is none
    Text staging;                  // how that is told
    bool shoots = false;           // his bow stays where he aims
    bool isFromOtherSide = false;  // he comes from there
    Text head;                     // where he looms: see Staging::Giant
    Text thrown;                   // how: see Staging::Flight
    Text ending = "Halve";         // what undoes the picture: see Undoing
    float waits = 0;               // there the clip BattleParticle/Drawn does, until what strikes comes in
    Text wins;                     // how one sees him then: see VictorPose
  };

  void SetMapCsv(List<Text> rows) override;
  static Places Of(const Text& model);

 private:
  Map<Text, Places> m_places = Map<Text, Places>::New();
};
