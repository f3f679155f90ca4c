// Directions of the keys on the ground: north is -z, east is -x.
#pragma once

#include "engine/base/Math.h"
#include "game/lobby/scene/GameBtnDatas.h"

namespace AbsDirMgr {

AbsDir GetAbsDirByBtn(BtnDir dir);
Vec3 GetVec3ByAbsDir(AbsDir dir);  // of length 1; zero for none
Vec3 GetVec3ByBtn(BtnDir dir);

}  // namespace AbsDirMgr
