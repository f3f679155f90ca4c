/*
 * Turns closed outlines into the share of each pixel that they enclose. Begin() sets up the rows,
 * AddLine() notes in them how the share changes from pixel to pixel, and Sum() adds these changes
 * up from the left when TakeRows() asks. All rows must be taken before the next Begin(), which
 * doesn't clear old changes: Sum() does that as it reads.
 */
#include "engine/draw/Silhouette.h"

void Silhouette::Begin(const Pieces::Area& area) {
  m_left = area.left, m_top = area.top;
  // The spare columns take the change noted behind the last pixel, and let Sum() work in whole
  // steps of kAtOnce.
  int width = area.right - area.left + 2 * kAtOnce, height = area.bottom - area.top;
  m_parts.resize(width);
  m_changes.resize(std::max<std::size_t>(m_changes.size(), width * height));
  m_rows.clear();
  // With first beyond last, TakeRows() skips a row that no line crosses.
  for (int i = 0; i < height; ++i) m_rows.push_back({width, 0, &m_changes[i * width]});
}

// In each row, it shares the pixels that it crosses with what lies to its right.
void Silhouette::AddLine(Vec2 from, Vec2 to) {
  // Lines up and down count with opposite signs, so that they cancel out behind a closed shape.
  float way = 1;
  if (from.y > to.y) std::swap(from, to), way = -1;
  float height = to.y - from.y;
  if (!(height > 0)) return;
  float slope = (to.x - from.x) / height, x = from.x - m_left, y = from.y - m_top, end = to.y - m_top;
  for (Row* row = &m_rows[static_cast<int>(y)]; y < end; ++row) {
    float next = std::min(static_cast<float>(row - m_rows.data() + 1), end), high = next - y,
          there = x + high * slope;
    float left = std::min(x, there), right = std::max(x, there), each = high * way / (right - left);
    int pixel = static_cast<int>(left), last = static_cast<int>(right);
    row->first = std::min(row->first, pixel), row->last = std::max(row->last, last + 1);
    if (pixel == last) {
      // An upright line at 2.25 through a whole row adds 0.75 to pixel 2 and 0.25 to pixel 3:
      // summed up, 0.75 and then 1.
      float inside = high * way * (pixel + 1 - (left + right) / 2);
      row->changes[pixel] += inside, row->changes[pixel + 1] += high * way - inside;
    } else {
      for (; pixel <= last; ++pixel) {
        float stop = std::min(pixel + 1.f, right), part = (stop - left) * each;
        float inside = part * (pixel + 1 - (left + stop) / 2);
        row->changes[pixel] += inside, row->changes[pixel + 1] += part - inside;
        left = stop;
      }
    }
    x = there, y = next;
  }
}

void Silhouette::Sum(const Row& row, int left, int right) {
  using Changes = float __attribute__((vector_size(32), aligned(4), may_alias));
  Changes before = {}, none = {}, one = none + 1;
  std::uint32_t* parts = m_parts.data();
  for (int i = left; i < right; i += kAtOnce, parts += kAtOnce) {
    auto& changes = *reinterpret_cast<Changes*>(row.changes + i);
    Changes inside = std::exchange(changes, none);
    // Adding copies moved by 1, 2 and 4 places gives all eight running sums in three steps; index
    // 8 brings in a zero.
    inside += __builtin_shuffle(inside, none, Places{8, 0, 1, 2, 3, 4, 5, 6});
    inside += __builtin_shuffle(inside, none, Places{8, 8, 0, 1, 2, 3, 4, 5});
    inside += __builtin_shuffle(inside, none, Places{8, 8, 8, 8, 0, 1, 2, 3});
    inside += before;
    before = __builtin_shuffle(inside, Places{7, 7, 7, 7, 7, 7, 7, 7});
    // The sign only tells which way the outline runs. Where outlines overlap the sum can pass 1,
    // so it is capped.
    Changes part = inside < 0 ? -inside : inside;
    auto whole = __builtin_convertvector((part < one ? part : one) * 256 + 0.5f, Places);
    *reinterpret_cast<Pixels*>(parts) = reinterpret_cast<Pixels>(whole);
  }
}
