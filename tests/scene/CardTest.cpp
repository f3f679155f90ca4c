// Both hands that draw the game, a graphics card's and the painter's, beside each other. OpenGL does without
// a card and without a display, where the machine has it.
#include "engine/draw/Card.h"
#include "engine/draw/Painter.h"
#include "engine/stage/Stage.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "tests/Play.h"

namespace {

constexpr int kWidth = 1280, kHeight = 720;

class BothHands : public Play {
 protected:
  // The card works with the window's renderer and has to go first. Left to itself, m_card would be
  // freed only after this body, when the window is already gone.
  ~BothHands() override {
    m_card.reset();
    if (m_window) SDL_DestroyWindow(m_window);
  }

  // Answers why there is none.
  std::string FindCard() {
    // Has to come before the video part is started, because the driver is chosen there.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return SDL_GetError();
    m_window = SDL_CreateWindow("", 0, 0, kWidth, kHeight, SDL_WINDOW_HIDDEN);
    if (m_window) m_renderer = SDL_CreateRenderer(m_window, -1, SDL_RENDERER_ACCELERATED);
    // Catches a missing window too, since m_renderer then stays null.
    if (!m_renderer) return SDL_GetError();
    m_card = std::make_unique<Card>(m_renderer);
    return "";
  }

  void Compare(const std::string& screen) {
    auto frame = New<DrawList>();
    // Covers the whole frame in black, with the origin in the middle, so that no pixel keeps
    // something from the last screen in only one of the two pictures.
    frame->Add({-kWidth / 2, -kHeight / 2, kWidth, kHeight}, {0, 0, 0, 1});
    frame->Add(Stage::Draw());
    m_card->Take(*frame, kWidth, kHeight);
    m_card->Draw();
    std::vector<Pixel> drawn(kWidth * kHeight);
    // Read before anything is presented, as the content of the back buffer isn't certain
    // afterwards. A row has four bytes for each pixel.
    ASSERT_EQ(SDL_RenderReadPixels(m_renderer, nullptr, SDL_PIXELFORMAT_RGBA32, drawn.data(), kWidth * 4), 0);
    Painter::Paint(*frame, *m_painted);
    const Pixel *one = drawn.data(), *other = m_painted->Rows().data();
    int others = 0;
    for (int i = 0; i < kWidth * kHeight; ++i) others += !IsLike(one[i], other[i]);
    // 20 of 921600 pixels may differ, which leaves room for single pixels at edges but not for a
    // missing glyph or picture.
    EXPECT_LE(others, 20) << screen;
    if (const char* folder = std::getenv("PICTURES")) {
      New<::Picture>(kWidth, kHeight, drawn.data(), kWidth * 4)->Save(Str(folder, "/", screen, "_drawn.png"));
      m_painted->Save(Str(folder, "/", screen, "_painted.png"));
    }
  }

 private:
  static bool IsLike(Pixel a, Pixel b) {
    constexpr int tenth = 25;
    // The channel that is furthest off decides: 100 against 125 is alike, 100 against 126 is not.
    // Alpha isn't compared.
    return std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)}) <= tenth;
  }

  SDL_Window* m_window = nullptr;
  SDL_Renderer* m_renderer = nullptr;
  std::unique_ptr<Card> m_card;
  Ref<::Picture> m_painted = New<::Picture>(kWidth, kHeight);
};

TEST_F(BothHands, DrawTwentyScreensAlike) {
  if (std::string why = FindCard(); !why.empty()) GTEST_SKIP() << "there is no OpenGL: " << why;
  Compare("town");
  Do("level 60");
  for (ESubSys system : {ESubSys::BAG, ESubSys::CARDSBAG, ESubSys::FORMATION, ESubSys::Arena, ESubSys::Shop,
                         ESubSys::MineSys, ESubSys::Rune, ESubSys::Pet, ESubSys::Farm, ESubSys::TravelChina,
                         ESubSys::DailyTask, ESubSys::LotteryCardSys, ESubSys::Expedition}) {
    Open(system);
    Wait(1);
    Compare(NameOf(system).String());
  }
  for (ESubSys system : {ESubSys::FashionSys, ESubSys::RanklingList, ESubSys::General}) {
    Open(system);
    Wait(1);
    Compare(NameOf(system).String());
  }
  Open(ESubSys::LOBBY);
  Do("requestScene 1");
  Do("requestNode 1");
  // Waits for six heroes, so that the picture isn't taken of a field still being filled.
  When([] { return BattleCharactorMgr::GetInstance()->GetHeroIDList().Count() >= 6; });
  Compare("battle_begins");
  Until("Panel_SkillBtns");
  Tap("Button_AutoAttack");
  for (int blow = 1; blow < 4; ++blow) {
    Wait(4);
    Compare(Str("battle_", blow).String());
  }
}

}  // namespace
