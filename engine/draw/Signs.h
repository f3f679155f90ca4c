// Signs of powers and elements, of what one has and what one may do: where a word would be too long.
#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/LookName.h"

// All of these take the same arguments, whether or not they use the name, so a caller can treat
// them alike.
void PaintGem(Canvas& canvas, const LookName& name);
void PaintFlash(Canvas& canvas, const LookName& name);
void PaintScroll(Canvas& canvas, const LookName& name);
void PaintBowl(Canvas& canvas, const LookName& name);
void PaintWine(Canvas& canvas, const LookName& name);
void PaintSeedling(Canvas& canvas, const LookName& name);
void PaintBell(Canvas& canvas, const LookName& name);
void PaintDie(Canvas& canvas, const LookName& name);
void PaintMoon(Canvas& canvas, const LookName& name);
void PaintSun(Canvas& canvas, const LookName& name);
void PaintFire(Canvas& canvas, const LookName& name);
// A red drop if the name has "blood bleed", else a blue one.
void PaintWater(Canvas& canvas, const LookName& name);
void PaintLeaf(Canvas& canvas, const LookName& name);
void PaintHeart(Canvas& canvas, const LookName& name);
void PaintShield(Canvas& canvas, const LookName& name);
void PaintFlag(Canvas& canvas, const LookName& name);
void PaintTarget(Canvas& canvas, const LookName& name);
void PaintFist(Canvas& canvas, const LookName& name);
// Open if the name has "unlock", else closed.
void PaintLock(Canvas& canvas, const LookName& name);
// The letter on it is 術 if the name has "skill", else 護.
void PaintCharm(Canvas& canvas, const LookName& name);
void PaintEye(Canvas& canvas, const LookName& name);
