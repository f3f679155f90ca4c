// What lies in a bag and is worn, eaten or spent: the name tells what it is made of.
#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/LookName.h"

// Painters for single goods, each with the same signature, so that one can stand in for another
// wherever a painter is passed on. The caller supplies the canvas and the name, and the words of
// the name alone select a variant, such as a fragment, a material or a kind of fish. They only add
// to what is already on the canvas and return nothing.
void PaintSwords(Canvas& canvas, const LookName& name);
void PaintHelmet(Canvas& canvas, const LookName& name);
void PaintArmour(Canvas& canvas, const LookName& name);
void PaintBoot(Canvas& canvas, const LookName& name);
void PaintBelt(Canvas& canvas, const LookName& name);
void PaintPendant(Canvas& canvas, const LookName& name);
void PaintThread(Canvas& canvas, const LookName& name);
void PaintNeedle(Canvas& canvas, const LookName& name);
void PaintPowder(Canvas& canvas, const LookName& name);
void PaintSealPaste(Canvas& canvas, const LookName& name);
void PaintPearl(Canvas& canvas, const LookName& name);
void PaintTally(Canvas& canvas, const LookName& name);
void PaintGourd(Canvas& canvas, const LookName& name);
void PaintFish(Canvas& canvas, const LookName& name);
void PaintRod(Canvas& canvas, const LookName& name);
void PaintRedPacket(Canvas& canvas, const LookName& name);
void PaintWings(Canvas& canvas, const LookName& name);
// The name changes nothing here, and is taken to keep the signature the same.
void PaintCoinString(Canvas& canvas, const LookName& name);
void PaintRune(Canvas& canvas, const LookName& name);
void PaintBrush(Canvas& canvas, const LookName& name);
void PaintSlips(Canvas& canvas, const LookName& name);
void PaintFeatherFan(Canvas& canvas, const LookName& name);
void PaintFlute(Canvas& canvas, const LookName& name);
