// Card: draws lists with a graphics card, nearly to the pixel as Painter does.
//
// Pictures are handed to it once, and again where they change. Those that show a list it draws itself.
#pragma once

#include <SDL2/SDL.h>

#include <memory>
#include <unordered_map>

#include "engine/draw/Pieces.h"

// Everything throws when the card fails: whoever draws has to paint from then on.
class Card {
 public:
  explicit Card(SDL_Renderer* renderer) : m_renderer(renderer) {}  // which belongs to it
  ~Card();
  Card(const Card&) = delete;
  Card& operator=(const Card&) = delete;

  // Answers whether it is another frame than the last one.
  bool Take(const DrawList& list, int width, int height);
  void Draw();  // the frame that it took
  void Show();  // the same, in the window

 private:
  struct Texture {
    SDL_Texture* texture = nullptr;  // none: colours alone
    int number = 0;                  // another one for other pixels
    bool isDrawn = false;            // by the card: its colours are as strong as they are opaque
    friend bool operator==(const Texture&, const Texture&) = default;
  };
  // What is drawn in one go, up to where the next one begins.
  struct Run {
    Texture texture;
    Pieces::Area clip;
    std::size_t first, firstIndex;
    friend bool operator==(const Run&, const Run&) = default;
  };
  struct Frame {
    std::vector<Run> runs;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;  // of a run's own vertices, three for each triangle
    bool operator==(const Frame& other) const;
  };
  struct Drawing {
    Frame frame, last;
  };
  // What the card has of a picture.
  struct Copy {
    Texture texture;
    std::unique_ptr<SDL_Texture, decltype(&SDL_DestroyTexture)> owner{nullptr, SDL_DestroyTexture};
    int width = 0, height = 0;
    std::uint64_t state = 0;  // of the picture's pixels, when they were handed over
    std::size_t added = 0;    // how many of its later parts, too
    Drawing drawing;          // of the list that it shows
    int lastFrame = 0;        // with it
  };
  class Gatherer;

  // Answers whether it is another one than the last.
  bool Take(Drawing& drawing, const DrawList& list, int width, int height, float scale);
  void Draw(const Frame& frame, int ground);  // how opaque its ground is
  const Texture& TextureOf(Picture& picture);
  void HandOver(Copy& copy, Picture& picture);
  void DrawInto(Copy& copy, Picture& picture, const DrawList& list);
  void MakeRoom(Copy& copy, int width, int height, bool isDrawn);

  SDL_Renderer* m_renderer;
  std::unordered_map<const Picture*, Copy> m_copies;  // of pictures that may be gone
  Drawing m_window;
  int m_frames = 0, m_numbers = 0;  // how many there were
};
