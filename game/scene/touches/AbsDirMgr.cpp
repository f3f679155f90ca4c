#include "game/scene/touches/AbsDirMgr.h"

// Both count clockwise from the north, with none at the end.
AbsDir AbsDirMgr::GetAbsDirByBtn(BtnDir dir) {
  return dir <= BtnDir::ALL_UP ? static_cast<AbsDir>(dir) : AbsDir::MAX;
}

Vec3 AbsDirMgr::GetVec3ByAbsDir(AbsDir dir) {
  constexpr Vec3 ways[] = {{0, 0, -1}, {-1, 0, -1}, {-1, 0, 0}, {-1, 0, 1},
                           {0, 0, 1},  {1, 0, 1},   {1, 0, 0},  {1, 0, -1}};
  return dir < AbsDir::MAX ? ways[static_cast<int>(dir)].Normalised() : Vec3();
}

Vec3 AbsDirMgr::GetVec3ByBtn(BtnDir dir) {
  return GetVec3ByAbsDir(GetAbsDirByBtn(dir));
}
