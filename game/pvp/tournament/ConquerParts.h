// What several of the tournament's screens show alike: heroes of line-ups, marks of victory, and times.
#pragma once

#include "game/pvp/tournament/ConquerRecords.h"

class GameObject;
class Sprite;
struct NormalCardHeadData;

// A hero as it was entered. A player's own one bears that player's name.
Ref<NormalCardHeadData> HeadOf(const SConquerCardInfo& card, const Text& player);

// Hidden while nothing is decided.
void ShowOutcome(const Ref<Sprite>& mark, int status);  // an EConquerUnitStatus

// A player's head: the frame, and the portrait in it.
void ShowPortrait(const Ref<GameObject>& root, int head_icon_id);

// The hour and minute of a moment on this machine's clock, with two digits each, and its date.
struct TimeOfDay {
  explicit TimeOfDay(std::int64_t time);
  Text DateAndTime() const { return Str(date, " ", hour, ":", minute); }
  Text hour, minute, date;
};
