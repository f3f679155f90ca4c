// The view points of a battle's camera: row 0 is the usual one.
#pragma once

#include "engine/base/Math.h"
#include "game/config/LocalDataMapBase.h"

class VNCameraParaMap : public LocalDataMapBase {
 public:
  struct CameraPara {
    Vec3 m_position;
    Quat m_rotation;
    float m_fov;
  };

  VNCameraParaMap();
  void SetMapCsv(List<Text> rows) override;

  std::vector<CameraPara> m_cameraParas;
};
