// A painted bust for heroes without a picture of their own: face, hair, hat, beard and robe follow from a
// number.
#pragma once

class Canvas;

void PaintPortrait(Canvas& canvas, unsigned number, bool isWoman);
