/*
 * Walks a draw list with a Gatherer, which turns it into vertices, indices and runs of equal
 * texture and clip; Draw then hands each run to SDL in one call. Pictures come to the card on the
 * way: TextureOf uploads their pixels or, if they show a list, draws that into a texture by the
 * same Take and Draw. Each drawing keeps its last frame, so that Take can tell whether anything
 * changed. Draw shows what Take left, so Take comes first.
 */
#include "engine/draw/Card.h"

#include <cstring>

#include "engine/base/Error.h"
#include "engine/draw/Pages.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Reader.h"
#include "engine/draw/Sheet.h"

using namespace Pieces;

namespace {

constexpr int kKeptFrames = 600;  // so long a copy stays that nothing shows

void Check(int result) {
  if (result != 0) Throw(std::string("the graphics card refuses: ") + SDL_GetError());
}

}  // namespace

// Makes the card's vertices of a list.
class Card::Gatherer {
 public:
  Gatherer(Card& card, Frame& frame) : m_card(card), m_frame(frame) {
    frame.runs.clear();
    frame.vertices.clear();
    frame.indices.clear();
  }

  void Take(Picture* picture, const Area& clip) {
    Run run = {Texture(), clip, m_frame.vertices.size(), m_frame.indices.size()};
    // Goes on when a picture is missing, so that the rest of the list asks for its pictures too;
    // IsWhole tells of it at the end.
    if (picture) m_isWhole &= Reader::Try([&] { run.texture = m_card.TextureOf(*picture); });
    m_isDrawn = run.texture.isDrawn;
    m_part = picture ? Vec2{1.f / picture->GetWidth(), 1.f / picture->GetHeight()} : Vec2();
    if (!m_frame.runs.empty()) {
      const Run& last = m_frame.runs.back();
      if (last.texture == run.texture && last.clip == clip) return;
    }
    m_frame.runs.push_back(run);
  }

  // Upright ones lie on whole pixels, as the painter's do.
  void Add(const Quad& quad) {
    if (!IsUpright(quad)) {
      constexpr Body::Face face = {0, 1, 2, 3};
      return Add(CornersOf(quad), {&face, 1});
    }
    Vec2 from = quad.corner, to = from + quad.right + quad.down;
    const Rect& pixels = quad.pixels;
    Edge across(from.x, to.x, pixels.x, pixels.width), down(from.y, to.y, pixels.y, pixels.height);
    if (!across.IsSane() || !down.IsSane()) return;
    Pixel top = quad.top, bottom = quad.bottom;
    if (from.y > to.y) std::swap(top, bottom);
    float left = across.BorderAt(across.begin), right = across.BorderAt(across.end);
    float upper = down.BorderAt(down.begin), lower = down.BorderAt(down.end);
    int first = GetNext();
    AddVertex({{across.begin, down.begin}, {left, upper}, top});
    AddVertex({{across.end, down.begin}, {right, upper}, top});
    AddVertex({{across.end, down.end}, {right, lower}, bottom});
    AddVertex({{across.begin, down.end}, {left, lower}, bottom});
    for (int corner : {0, 1, 2, 0, 2, 3}) m_frame.indices.push_back(first + corner);
  }

  bool Begin(const PlacedBody&) { return true; }
  void Add(std::span<const Vertex> corners, std::span<const Body::Face> faces) {
    constexpr float most = 1e6f;  // other places would spoil the whole frame
    // Fails for what isn't a number, too, since comparisons with it are false.
    bool isSane = std::ranges::all_of(corners, [](const Vertex& corner) {
      return std::abs(corner.at.x) < most && std::abs(corner.at.y) < most;
    });
    if (!isSane) return;
    int first = GetNext();
    for (const Vertex& corner : corners) AddVertex(corner);
    std::size_t before = m_frame.indices.size();
    // Makes room for two triangles a face and cuts off what is left over: a square and a triangle
    // get 12 indices and keep 9. A face whose last two corners are the same is a triangle.
    m_frame.indices.resize(before + 6 * faces.size());
    int* next = &m_frame.indices[before];
    for (const auto& [a, b, c, d] : faces) {
      for (int corner : {a, b, c}) *next++ = first + corner;
      if (c == d) continue;
      for (int corner : {a, c, d}) *next++ = first + corner;
    }
    m_frame.indices.resize(next - m_frame.indices.data());
  }

  bool IsWhole() const { return m_isWhole; }

 private:
  // Counted from where its run begins.
  int GetNext() const { return static_cast<int>(m_frame.vertices.size() - m_frame.runs.back().first); }

  // Cards refuse all of them when one takes its pixel from outside.
  void AddVertex(const Vertex& corner) {
    Pixel color = corner.color;
    if (m_isDrawn) {
      // The texture's colours are already multiplied by their opacity, so the vertex's must be
      // too: 200 at an opacity of 128 becomes 100.
      auto shown = [&](int part) { return part * color.a / 255; };
      color = {shown(color.r), shown(color.g), shown(color.b), color.a};
    }
    m_frame.vertices.push_back({{corner.at.x, corner.at.y},
                                {color.r, color.g, color.b, color.a},
                                {Clamp01(corner.pixel.x * m_part.x), Clamp01(corner.pixel.y * m_part.y)}});
  }

  Card& m_card;
  Frame& m_frame;
  Vec2 m_part;  // of the picture, for each of its pixels
  bool m_isDrawn = false;
  bool m_isWhole = true;  // no picture was missing
};

// Comparing bytes errs on the side of another frame, as 0 and -0 differ. Sizes are compared first,
// so memcmp stays within both.
bool Card::Frame::operator==(const Frame& other) const {
  return runs == other.runs && indices == other.indices && vertices.size() == other.vertices.size() &&
         std::memcmp(vertices.data(), other.vertices.data(), vertices.size() * sizeof(SDL_Vertex)) == 0;
}

Card::~Card() {
  // The textures have to go before their renderer. Left to the members' own destruction they would
  // go after it, when SDL has freed them already.
  m_copies.clear();
  SDL_DestroyRenderer(m_renderer);
}

bool Card::Take(const DrawList& list, int width, int height) {
  // Counted before the list is walked, since TextureOf tells by it which copies are already up to
  // date. Copies used now carry this number and stay; at frame 1000 those last used before 400 go.
  ++m_frames;
  bool isNew = Take(m_window, list, width, height, 1);
  std::erase_if(m_copies,
                [this](const auto& copy) { return copy.second.lastFrame < m_frames - kKeptFrames; });
  return isNew;
}

bool Card::Take(Drawing& drawing, const DrawList& list, int width, int height, float scale) {
  std::swap(drawing.frame, drawing.last);
  Gatherer gatherer(*this, drawing.frame);
  Walk(list, width, height, gatherer, scale);
  // Puts the earlier frame back before it gives up, so Draw still has a whole one and the next
  // Take compares with that.
  if (!gatherer.IsWhole()) {
    std::swap(drawing.frame, drawing.last);
    throw Reader::Pending();
  }
  return !(drawing.frame == drawing.last);
}

void Card::Draw() {
  Draw(m_window.frame, 255);
}

void Card::Show() {
  Draw();
  SDL_RenderPresent(m_renderer);
}

void Card::Draw(const Frame& frame, int ground) {
  Check(SDL_RenderSetClipRect(m_renderer, nullptr));
  Check(SDL_SetRenderDrawColor(m_renderer, 0, 0, 0, static_cast<Uint8>(ground)));
  Check(SDL_RenderClear(m_renderer));
  Check(SDL_SetRenderDrawBlendMode(m_renderer, SDL_BLENDMODE_BLEND));
  for (std::size_t i = 0; i < frame.runs.size(); ++i) {
    const Run& run = frame.runs[i];
    bool isLast = i + 1 == frame.runs.size();
    // Runs store only their beginnings. Indices count from a run's first vertex, which is why the
    // pointer handed over below starts there.
    std::size_t end = isLast ? frame.vertices.size() : frame.runs[i + 1].first;
    std::size_t endOfIndices = isLast ? frame.indices.size() : frame.runs[i + 1].firstIndex;
    SDL_Rect clip = {run.clip.left, run.clip.top, run.clip.right - run.clip.left,
                     run.clip.bottom - run.clip.top};
    if (run.firstIndex == endOfIndices || SDL_RectEmpty(&clip)) continue;
    Check(SDL_RenderSetClipRect(m_renderer, &clip));
    Check(SDL_RenderGeometry(m_renderer, run.texture.texture, &frame.vertices[run.first],
                             static_cast<int>(end - run.first), &frame.indices[run.firstIndex],
                             static_cast<int>(endOfIndices - run.firstIndex)));
  }
}

const Card::Texture& Card::TextureOf(Picture& picture) {
  // The reference stays good while DrawInto adds further copies: an unordered_map doesn't move its
  // elements.
  Copy& copy = m_copies[&picture];
  // Marked before the work is done, so a picture whose list shows itself gets its texture as it
  // was instead of calling itself without end.
  if (std::exchange(copy.lastFrame, m_frames) == m_frames) return copy.texture;
  Ref<DrawList> list = Painter::GetShown(picture);
  list ? DrawInto(copy, picture, *list) : HandOver(copy, picture);
  return copy.texture;
}

// All of it, or what was added later.
void Card::HandOver(Copy& copy, Picture& picture) {
  const std::vector<Rect>& added = Sheet::GetDrawn(picture);
  int width = picture.GetWidth(), height = picture.GetHeight();
  auto update = [&](const Rect& part) {
    SDL_Rect rect = {static_cast<int>(part.x), static_cast<int>(part.y), static_cast<int>(part.width),
                     static_cast<int>(part.height)};
    Check(SDL_UpdateTexture(copy.texture.texture, &rect, &picture.Rows()[rect.y * width + rect.x],
                            width * static_cast<int>(sizeof(Pixel))));
  };
  std::uint64_t state = picture.GetState();
  if (copy.state != state) {
    MakeRoom(copy, width, height, false);
    // A new number makes a frame that uses this texture differ from its last one. Parts added
    // later, below, keep the number.
    copy.texture.number = ++m_numbers;
    update({0, 0, width * 1.f, height * 1.f});
    copy.state = state;
  } else {
    for (std::size_t i = copy.added; i < added.size(); ++i) update(added[i]);
  }
  copy.added = added.size();
}

// As sharp as letters are. What lies in it may be the picture itself, as it was.
void Card::DrawInto(Copy& copy, Picture& picture, const DrawList& list) {
  copy.state = 0;
  int scale = static_cast<int>(std::ceil(Sheet::sharpness));
  int width = picture.GetWidth() * scale, height = picture.GetHeight() * scale;
  MakeRoom(copy, width, height, true);
  // A number of 0 means that the texture is new and still empty, so it must be drawn even for an
  // unchanged list.
  if (!Take(copy.drawing, list, width, height, scale) && copy.texture.number) return;
  copy.texture.number = ++m_numbers;
  // Only now, with the list gathered: pictures within it may have been drawn on the way, and each
  // of those sets the target back to the window.
  Check(SDL_SetRenderTarget(m_renderer, copy.texture.texture));
  // On clear ground, blending leaves colours multiplied by their opacity, which is what isDrawn
  // stands for.
  Draw(copy.drawing.frame, 0);
  Check(SDL_SetRenderTarget(m_renderer, nullptr));
}

void Card::MakeRoom(Copy& copy, int width, int height, bool isDrawn) {
  if (copy.owner && copy.width == width && copy.height == height && copy.texture.isDrawn == isDrawn) return;
  copy.width = width, copy.height = height;
  copy.owner.reset(SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_RGBA32,
                                     isDrawn ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC, width,
                                     height));
  copy.texture = {copy.owner.get(), 0, isDrawn};
  Check(copy.owner ? 0 : -1);
  Check(SDL_SetTextureScaleMode(copy.owner.get(), SDL_ScaleModeLinear));
  SDL_BlendMode blend = SDL_BLENDMODE_BLEND;
  if (isDrawn) {
    constexpr auto whole = SDL_BLENDFACTOR_ONE, rest = SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA;
    constexpr auto add = SDL_BLENDOPERATION_ADD;
    // Adds the colour as it is and keeps what its opacity leaves of the ground; the usual mode
    // would multiply by the opacity a second time.
    blend = SDL_ComposeCustomBlendMode(whole, rest, add, whole, rest, add);
  }
  Check(SDL_SetTextureBlendMode(copy.owner.get(), blend));
}
