/*
 * Takes the defaults of a new VNQtConfig into the component at the start and writes them back in
 * each frame. The component's values therefore win: a change made directly to the config lasts
 * until the next frame.
 */
#include "game/scene/VNQtConfigComp.h"

COMPONENT(VNQtConfigComp);

static constexpr std::pair<float VNQtConfigComp::*, float VNQtConfig::*> values[] = {
    {&VNQtConfigComp::CellSizeThreshold, &VNQtConfig::CellSizeThreshold},
    {&VNQtConfigComp::CellSwapInDist, &VNQtConfig::CellSwapInDist},
    {&VNQtConfigComp::CellSwapOutDist, &VNQtConfig::CellSwapOutDist},
    {&VNQtConfigComp::SwapTriggerInterval, &VNQtConfig::SwapTriggerInterval},
    {&VNQtConfigComp::SwapPrecessInterval, &VNQtConfig::SwapPrecessInterval}};

void VNQtConfigComp::OnStart() {
  config = New<VNQtConfig>();
  for (auto [mine, its] : values) this->*mine = (*config).*its;
}

void VNQtConfigComp::OnFrame() {
  for (auto [mine, its] : values) (*config).*its = this->*mine;
}
