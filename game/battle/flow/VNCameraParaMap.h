// The view points of a battle's camera; the first one is the usual.
#pragma once

#include "game/config/LocalDataMapBase.h"
#include "game/scene/camera/CameraPara.h"

class VNCameraParaMap : public LocalDataMapBase {
 public:
  VNCameraParaMap();
  void SetMapCsv(List<Text> rows) override;

  List<Ref<CameraPara>> m_cameraParas;
};
