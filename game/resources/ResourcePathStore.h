// The paths that assets can be asked for by their last part alone, and what each is for.
#pragma once

#include "game/config/LocalDataMapBase.h"

ENUM(ResourceType, std::uint8_t, CameraAnimResource = 0, ParentCameraAnim = 1, ZeroAnimation = 2,
     CameraHeroResource = 3, GamePlayerResource = 4, Controller = 5, HeroTexture = 6, ParticleResource = 7,
     AudioResource = 8, Weather = 9, CameraMask = 10, UIParticle = 11, Animation = 12, OperaResource = 13,
     Count = 14)

class ResourcePathStore : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;  // all are data; a repeated path throws

  Map<Text, ResourceType> m_paths = Map<Text, ResourceType>::New();
};
