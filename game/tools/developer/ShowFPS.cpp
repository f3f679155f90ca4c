/*
 * Counts frames and, once more than f_UpdateInterval seconds have passed, turns the count into a
 * rate and writes it to an overlay with the heap's figures. OnStart has to make the labels before
 * Show can write to them.
 */
#include "game/tools/developer/ShowFPS.h"

#include <malloc.h>

#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "game/native/config/ClientData.h"
#include "game/tools/developer/DebugOverlay.h"

COMPONENT(ShowFPS).Field("f_UpdateInterval", &ShowFPS::f_UpdateInterval);

namespace {

const Color green{0, 1, 0, 1}, yellow{1, 1, 0, 1}, red{1, 0, 0, 1};

Text Megabytes(std::size_t bytes) {
  return Str(ToText(static_cast<double>(bytes) / (1024 * 1024), "0.00"), "MB");
}

}  // namespace

void ShowFPS::OnStart() {
  m_lastInterval = Clock::UnscaledTime();
  m_overlay = New<DebugOverlay>();
  m_memory = m_overlay->AddLabel({0, 0});
  m_fps = m_overlay->AddLabel({0, 50});
  auto version = m_overlay->AddLabel({0, 100});
  version->SetText(Str("バージョン№:", GameClient::getClientVersion()));
  for (auto label : {m_memory, version}) label->SetColor(green);
  Show();
}

void ShowFPS::OnFrame() {
  ++m_frames;
  double now = Clock::UnscaledTime();
  if (now <= m_lastInterval + f_UpdateInterval) return;
  // Divides by the time that really passed, not by the interval: 31 frames in 0.517 seconds give
  // about 60.
  m_measured = static_cast<float>(m_frames / (now - m_lastInterval));
  m_frames = 0;
  m_lastInterval = now;
  Show();
}

void ShowFPS::Show() {
  auto memory = mallinfo2();
  // arena leaves out the blocks that malloc maps one by one, so hblkhd is added to get the whole.
  m_memory->SetText(Str("MemoryAllocated:", Megabytes(memory.uordblks),
                        "  MemoryReserved:", Megabytes(memory.arena + memory.hblkhd),
                        " MemoryUnusedReserved:", Megabytes(memory.fordblks)));
  m_fps->SetText(Str("FPS:", ToText(m_measured, "0.00")));
  // Exactly 50 is still yellow and exactly 25 is red, as is the 0 before the first measurement.
  m_fps->SetColor(m_measured > 50 ? green : m_measured > 25 ? yellow : red);
}

void ShowFPS::DropReferences() {
  m_overlay = nullptr;
  m_memory = m_fps = nullptr;
}
