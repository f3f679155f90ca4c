// A place where a figure stands for a widget's picture, with a camera: apart from those of the screens below,
// or both figures would be in both pictures.
#pragma once

#include "engine/scene/GameObject.h"

Ref<GameObject> MakeFigureStage();
