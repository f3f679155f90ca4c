/*
 * While m_isOK is set, counts frames and at each 150th releases unused assets, then loads every
 * path that AssetIndexMgr lists. The two buttons of the overlay set and clear the flag.
 */
#include "game/tools/developer/text.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Clock.h"
#include "game/resources/AssetBundleManager.h"
#include "game/resources/AssetIndexMgr.h"
#include "game/tools/developer/DebugOverlay.h"

COMPONENT(text);

void text::OnStart() {
  Clock::SetFrameRate(30);
  m_number = GameObject::Create()->Add<AssetBundleManager>();
  AssetIndexMgr::GetInstance()->InitBundleData();
  m_overlay = New<DebugOverlay>();
  m_overlay->AddButton({50, 50}, "begin", {this, [this] { m_isOK = true; }});
  m_overlay->AddButton({200, 50}, "end", {this, [this] { m_isOK = false; }});
}

void text::OnFrame() {
  constexpr int framesBetween = 150;
  // At 30 frames a second 150 frames are five seconds. While stopped the count stands still, so
  // "begin" goes on from where "end" left it.
  if (!m_isOK || ++m_num < framesBetween) return;
  m_num = 0;
  Assets::ReleaseUnused();
  for (Text path : AssetIndexMgr::GetInstance()->GetAssetPaths()) m_number->LoadBundleInmmin(path);
}

void text::clear() {
  m_number->ClearBundle();
}

void text::DropReferences() {
  m_overlay = nullptr;
  m_number = nullptr;
}
