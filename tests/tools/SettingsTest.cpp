// The settings, and what the offline game keeps of them.
#include "abi/PlayerRecords.h"
#include "engine/assets/Assets.h"
#include "engine/play/Diary.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Particles.h"
#include "engine/ui/TextInput.h"
#include "game/config/PreserveSetting.h"
#include "game/native/Client.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/scene/camera/CameraAdapter.h"
#include "game/tools/Performance.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

using PlayerSettings = Play;

// The name is streamed into the expectation so that a failure tells which of the renderers it was.
TEST(PerformanceRank, FollowsTheNameOfTheGraphics) {
  const std::pair<const char*, int> renderers[] = {{"Adreno (TM) 330", 3600},
                                                   {"Adreno (TM) 331", 3600},
                                                   {"Mali-400 MP", 430},
                                                   {"Mali-T760 MP8", 48888},
                                                   {"NVIDIA Tegra 3", 1600}};
  for (auto& [name, rank] : renderers) EXPECT_EQ(Performance::estimateRankForRenderer(name), rank) << name;
}

// The balance is read once before the loop, so the first code must bring 50 and the others
// nothing: the same word in capitals, no word at all, and another word.
TEST_F(PlayerSettings, AGiftCodeIsOfUseOnce) {
  double money = game_client_->player_->money_;
  for (const char* code :
       {"playerStrGift sangoku ", "playerStrGift SANGOKU", "playerStrGift", "playerStrGift 桃"}) {
    Do(code);
    EXPECT_EQ(game_client_->player_->money_, money + 50) << code;
  }
}

TEST_F(PlayerSettings, ANameThatOneHasAlreadyCostsNothing) {
  Do("money 1000");
  // The present name is tried first, while it still is the present one; the new name then takes
  // 1000 down to 900.
  Do(Str("updatePlayerName ", game_client_->player_->playerName_));
  EXPECT_EQ(game_client_->player_->money_, 1000);
  Do("updatePlayerName 桃園の客人");
  EXPECT_EQ(game_client_->player_->money_, 900);
  EXPECT_EQ(getPlayerGameCard()->cardName_, "桃園の客人");
}

// The first says that the name is done, and brings the question what it costs.
TEST_F(PlayerSettings, EnterStruckTwiceBuysNoName) {
  Do("money 1000");
  Open(ESubSys::SettingSys);
  Tap("Btn_ChangeName");
  Type("Input_Name", "桃園の客人");
  // The first Return finishes the name and opens the question; the second follows at once and must
  // not be taken for the answer, so the 1000 stay.
  for (int strikes = 0; strikes < 2; ++strikes) Key("Return");
  EXPECT_TRUE(Shown("CostMoneyDialog"));
  EXPECT_EQ(game_client_->player_->money_, 1000);
  Wait(0.7);
  Key("Return");
  EXPECT_LT(game_client_->player_->money_, 1000);
}

TEST_F(PlayerSettings, LinesReachTheServiceAsOne) {
  Open(ESubSys::SettingSys);
  Tap("tg_Setting");
  Tap("Btn9");
  Type("Input_MailAddress", "lord@example.com");
  // Set on the component itself, so the text holds a carriage return and a line feed; the pair
  // must become a single "&nbsp", not two.
  core->GetUICameraGO()->FindComponent<TextInput>("Input_Content")->SetValue("一行目\r\n二行目");
  Tap("Btn_Submit");
  Wait(0.1);
  EXPECT_TRUE(Diary::Read().Contains("一行目&nbsp二行目"));
}

// The loop compares with the head from before it, so each refused pair must leave it as it was.
// "changeHeadIcon 5 7" is among them, and is accepted further down once the item has been used.
TEST_F(PlayerSettings, OnlyAFrameThatThePlayerHasGoesRoundTheHead) {
  int head = game_client_->player_->headIcon_id_;
  for (const char* refused : {"changeHeadIcon 5 1", "changeHeadIcon 5 7", "changeHeadIcon 0 0",
                              "changeHeadIcon 100 0", "changeHeadIcon 5 99", "changeHeadIcon 5 -1"}) {
    Do(refused);
    EXPECT_EQ(game_client_->player_->headIcon_id_, head) << refused;
  }
  Do("reward 4 30953 1");
  Do("useItem 30953 1 0");
  Do("changeHeadIcon 5 7");
  // Head and frame share one number: 7 * 100 + 5 = 705.
  EXPECT_EQ(game_client_->player_->headIcon_id_, 705);
  EXPECT_EQ(game_client_->player_->frameIcon_id_, 7);
}

// A figure and sparks, far from everything else, and how much there is to paint.
class Studio {
 public:
  Studio() : m_root(GameObject::Create("Studio")) {
    m_root->SetPosition({9000, 0, 0});
    auto eye = GameObject::Create("Eye", m_root);
    eye->SetLocalPosition({0, 1.2f, -5});
    m_camera = eye->Add<Camera>();
    eye->Add<CameraAdapter>();
    Instantiate(Assets::Load<GameObject>("Guanyu"), m_root);
    GameObject::Create("Sparks", m_root)->Add<Particles>();
  }
  ~Studio() { m_root->Destroy(); }
  int Vertices() const { return CountIn(*m_camera->Draw()); }

 private:
  static int CountIn(const DrawList& list) {
    int count = 0;
    // A batch with a part stands for a nested list, which is counted instead of the batch itself:
    // a batch of 6 beside a part with batches of 4 and 8 makes 18.
    for (auto& batch : list.GetBatches()) count += batch.part ? CountIn(*batch.part) : batch.count;
    return count;
  }

  Ref<GameObject> m_root;
  Ref<Camera> m_camera;
};

TEST_F(PlayerSettings, OfGraphicsChangeWhatIsPainted) {
  auto settings = PreserveSetting::GetInstance();
  // The starting point is set outright before the studio is built, and each change below is taken
  // back before the next, since the counts are compared with the same usual one.
  settings->SetRoleEffectLevel(2);
  settings->SetOpenParticleEffect(false);
  settings->SetOpenOutLine(false);
  Studio studio;
  Wait(2);
  int usual = studio.Vertices();
  settings->SetOpenOutLine(true);
  EXPECT_GT(studio.Vertices(), usual * 3 / 2);
  settings->SetOpenOutLine(false);
  settings->SetOpenCameraEffect(true);
  EXPECT_GT(studio.Vertices(), usual);
  settings->SetOpenCameraEffect(false);
  settings->SetRoleEffectLevel(0);
  // With a usual count of 1000 this asks for fewer than 900, and the outline above for more than
  // 1500.
  EXPECT_LT(studio.Vertices(), usual * 9 / 10);
  settings->SetRoleEffectLevel(2);
  // An equal count shows that the changes so far have left nothing behind.
  EXPECT_EQ(studio.Vertices(), usual);
  settings->SetOpenParticleEffect(true);
  Wait(2);
  EXPECT_GT(studio.Vertices(), usual);
}

TEST_F(PlayerSettings, TheScreenLeadsToAllPanels) {
  Open(ESubSys::SettingSys);
  Until("Btn_ChangeName");
  Tap("Btn_ChangeHeadIcon");
  Tap("Btn_ChangeBox");
  Tap("Btn_OK");
  Gone("ChangeHeadIcon");
  EXPECT_GT(game_client_->player_->headIcon_id_, 0);  // the one that showed all the time

  // From here on each label is read before its toggle is touched and compared after, so the walk
  // doesn't depend on how the settings stood.
  Tap("tg_Setting");
  ::Text music = Text("lb_music");
  Tap("Toggle_Music");
  EXPECT_NE(Text("lb_music"), music);
  Tap("Toggle_Music");
  EXPECT_EQ(Text("lb_music"), music);

  Tap("Btn_Push");
  ::Text stamina = Text("tg_Stamina/Label_EffectMark");
  Tap("tg_Stamina");
  Wait(0.5);
  EXPECT_NE(Text("tg_Stamina/Label_EffectMark"), stamina);
  Tap("Btn_ClosePush");

  Tap("Btn_Study");
  ::Text duels = Text("tg_duel/Label_EffectMark");
  Tap("tg_duel");
  Wait(0.5);
  EXPECT_NE(Text("tg_duel/Label_EffectMark"), duels);
  Tap("btn_closeDuel");

  Tap("SettingInfo/Btn_Logout");
  Tap("Btn_Right");
  When([&] { return core->CurSubSys() == ESubSys::LOGIN; });
}

}  // namespace
