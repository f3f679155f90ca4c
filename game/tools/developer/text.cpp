#include "game/tools/developer/text.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Clock.h"
#include "game/resources/AssetBundleManager.h"
#include "game/resources/AssetIndexMgr.h"
#include "game/tools/developer/DebugOverlay.h"

COMPONENT(text);

void text::OnStart() {
  Clock::SetFrameRate(30);
  _ger = GameObject::Create()->Add<AssetBundleManager>();
  AssetIndexMgr::GetInstance()->InitBundleData();
  m_overlay = New<DebugOverlay>();
  m_overlay->AddButton({50, 50}, "begin", {this, [this] { _isOK = true; }});
  m_overlay->AddButton({200, 50}, "end", {this, [this] { _isOK = false; }});
}

void text::OnFrame() {
  constexpr int framesBetween = 150;
  if (!_isOK || ++_num < framesBetween) return;
  _num = 0;
  Assets::ReleaseUnused();
  for (Text path : AssetIndexMgr::GetInstance()->GetAssetPaths()) _ger->LoadBundleInmmin(path);
}

void text::clear() {
  _ger->ClearBundle();
}

void text::DropReferences() {
  m_overlay = nullptr;
  _ger = nullptr;
}
