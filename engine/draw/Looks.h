// The painted looks of the theme: surfaces that stretch, and signs that keep their shape. The name tells
// which of its kind is wanted: its colour, state or direction.
#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/LookName.h"

void PaintWindow(Canvas& canvas, const LookName& name);
void PaintTopbar(Canvas& canvas, const LookName& name);
void PaintRaised(Canvas& canvas, const LookName& name);
void PaintRow(Canvas& canvas, const LookName& name);
void PaintPlate(Canvas& canvas, const LookName& name);
void PaintPaper(Canvas& canvas, const LookName& name);
void PaintSpeechTip(Canvas& canvas, const LookName& name);
void PaintShade(Canvas& canvas, const LookName& name);
void PaintCellShade(Canvas& canvas, const LookName& name);
void PaintToast(Canvas& canvas, const LookName& name);
void PaintWhite(Canvas& canvas, const LookName& name);  // for whatever has a colour of its own
void PaintTitle(Canvas& canvas, const LookName& name);
void PaintButton(Canvas& canvas, const LookName& name);
bool IsOff(const LookName& button);  // painted grey: it can't be pressed now
// Whether the theme shows a picture of that name, at that size, as a button that can be pressed.
bool LooksPressable(const Text& name, Vec2 size);
// Whether it tells something, as stars, locks and whatever shows a hero or a thing do: no surface on which
// they lie, and no light behind them.
bool IsSign(const Text& name, Vec2 size);
void PaintTab(Canvas& canvas, const LookName& name);
void PaintBar(Canvas& canvas, const LookName& name);
void PaintClose(Canvas& canvas, const LookName& name);
void PaintPlus(Canvas& canvas, const LookName& name);
void PaintMinus(Canvas& canvas, const LookName& name);
void PaintQuestion(Canvas& canvas, const LookName& name);
void PaintArrow(Canvas& canvas, const LookName& name);
void PaintCheck(Canvas& canvas, const LookName& name);
void PaintDot(Canvas& canvas, const LookName& name);
void PaintFrame(Canvas& canvas, const LookName& name);
void PaintCell(Canvas& canvas, const LookName& name);
void PaintGlow(Canvas& canvas, const LookName& name);
void PaintLine(Canvas& canvas, const LookName& name);
void PaintStar(Canvas& canvas, const LookName& name);
void PaintEmblem(Canvas& canvas, const LookName& name);
void PaintDisc(Canvas& canvas, const LookName& name);
void PaintHalo(Canvas& canvas, const LookName& name);
void PaintPennant(Canvas& canvas, const LookName& name);
void PaintRibbon(Canvas& canvas, const LookName& name);
void PaintMedal(Canvas& canvas, const LookName& name);
void PaintCarpet(Canvas& canvas, const LookName& name);
