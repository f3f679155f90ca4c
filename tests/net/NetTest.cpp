// The client's connection to a game server, and what the native library sends as JSON.
#include <gtest/gtest.h>

#include "abi/CityWarRecords.h"
#include "abi/ClientEnums.h"
#include "engine/device/TcpClient.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/import/Callbacks.h"
#include "game/net/JsonMessages.h"
#include "game/net/NetSession.h"
#include "server/GameServer.h"

using enum NetSessionStatusType;

namespace {

// Keeps the names of the events that the native library's side raises.
struct Events : Shared, IEventHandler {
  bool HandleMessage(Ref<GameEvent> evt) override {
    last = evt->Para.As<Ref<FromServerData>>();
    names.push_back(last->m_cmd.String());
    return false;
  }
  bool IsHasHandler(Ref<GameEvent>) override { return false; }

  std::vector<std::string> names;
  Ref<FromServerData> last;
};

class Net : public testing::Test {
 protected:
  Net() {
    // Time moves by 1/30 second a frame, so the limits below are counted in frames: 0.5 seconds
    // are about 15.
    Clock::UseFixedSteps(1 / 30.);  // a slow machine is no silence
    core->GetEventMgr()->RegisterHandler(EventMainType::FromServer, events);
    GameClientAdapter::initGameClientEnv();
    core->initGameClient();
    session = core->Net();
    // The first number is the time between pings, the second the silence after which the server is
    // given up. For the login both are long, so that neither disturbs a test that does not ask for
    // it.
    session->setRunPingPong(0.1, 0.5);
    session->setLoginPingPong(10, 10);
  }

  void Connect(int port) {
    core->setClientMode(GameClient::EClientMode_Online, "127.0.0.1", port, {}, "guan");
  }
  // Logged in.
  void Play(int port) {
    Connect(port);
    Await("handleNetConnectOK");
    // The states are set by hand, which spares the tests a real login.
    core->client_work_state_ = GameClient::EWorkState_Running;
    session->changeStatus(Running);
    RunFor(0);
  }
  void RunFor(double seconds) {
    double end = Clock::UnscaledTime() + seconds;
    // The body runs before the time is looked at, so RunFor(0) is exactly one frame.
    do {
      World::Frame();
      GameClientAdapter::gameUpdate();
    } while (Clock::UnscaledTime() < end);
  }
  // Waits up to 2000 frames for an event, then drops it and all before it. Awaiting the same name
  // again therefore needs a new event, and successive waits also check the order. A failure leaves
  // only this function, not the test that called it.
  void Await(const std::string& event) {
    auto at = events->names.end();
    // The search is repeated after each frame, because new names may move the vector and make the
    // old iterator invalid.
    for (int i = 0; i < 2000 && (at = std::ranges::find(events->names, event)) == events->names.end(); ++i)
      RunFor(0);
    ASSERT_NE(at, events->names.end()) << event;
    events->names.erase(events->names.begin(), at + 1);
    RunFor(0);
  }

  Ref<VornCore> core = VornCore::GetInstance();
  Ref<Events> events = New<Events>();
  // This is set in the constructor's body, after initGameClient, while the members above are ready
  // before it.
  Ref<NetSession> session;
};

}  // namespace

TEST_F(Net, FramesArriveWholeHoweverTheyAreCutOrJoined) {
  // Static, because the callback below captures nothing; that is also why it is set to 0 in each
  // round.
  static int answers;
  for (std::size_t pieces : {1, 7, 1000}) {
    GameServer server(pieces);
    Connect(server.Port());
    EXPECT_EQ(session->Status(), Closed);  // until the next frame
    Await("handleNetConnectOK");
    EXPECT_EQ(session->Status(), Connected);
    Await("HandleConnectOKCmd");  // the server has answered the native library's first frame
    EXPECT_EQ(server.Received(MessageId::Connect), 1);
    core->client_work_state_ = GameClient::EWorkState_Load;
    // While loading, the message is dropped. Had it been sent, one of the three counted below
    // would be this one.
    core->sendRawMessage("Reconnect", {});  // not yet
    core->client_work_state_ = GameClient::EWorkState_Running;
    ClientImport::set_handleReconnectOK([](int) { ++answers; });  // for which the native library hasn't asked
    answers = 0;
    // A name that is no message sends nothing and does no harm to the connection.
    core->sendRawMessage("Unknown", {1, 2});
    for (int size : {0, 1, 5000}) core->sendRawMessage("Reconnect", List<std::uint8_t>::New(size));
    int received = 0;
    for (int i = 0; i < 1000 && received < 3; ++i) {
      RunFor(0);
      // Received gives what has come since it was last asked, so the numbers have to be added up.
      received += server.Received(MessageId::Reconnect);
    }
    // The answers get a little time to arrive, or the check that none is passed on would prove
    // nothing.
    RunFor(0.05);
    EXPECT_EQ(received, 3) << pieces;
    EXPECT_EQ(answers, 0);
    EXPECT_EQ(session->Status(), Connected);
    session->release();
    RunFor(0);
  }
}

TEST_F(Net, WrongLengthWordIsRefused) {
  // Write takes the bytes as they are: first a whole frame with one byte too many, then three
  // bytes that are no frame.
  for (std::string frame : {WriteFrame({MessageId::Reconnect, "abc"}) + "d", std::string("abc")}) {
    GameServer server;
    Play(server.Port());
    session->Write(frame);
    Await("HandleNetworkDrop");
    EXPECT_FALSE(session->HasChannel());
    EXPECT_EQ(session->Status(), Reconnect);
    // Not even the good beginning of the first frame has counted as a message.
    EXPECT_EQ(server.Received(MessageId::Reconnect), 0);
    session->CloseNetwork(0);
  }
}

TEST_F(Net, NobodyIsThere) {
  Connect(1);
  RunFor(0);
  EXPECT_EQ(session->Status(), Connecting);
  for (int i = 0; i < 1000 && session->Status() != Closed; ++i) RunFor(0);
  EXPECT_EQ(session->Status(), Closed);
  // A first connection that fails raises no event; only the status tells of it.
  EXPECT_TRUE(events->names.empty());
}

// In the login there is nothing to come back to.
TEST_F(Net, BrokenLoginsEnd) {
  const std::pair<ServerMood, int> cases[] = {{ServerMood::Rubbish, NetSession::Refused},
                                              {ServerMood::HangsUp, NetSession::ClosedByPeer},
                                              {ServerMood::Silent, NetSession::SilentAtLogin}};
  // The silence allowed in the login is cut to 0.3 seconds, while the session's own pings stay 10
  // seconds apart and out of the way.
  session->setLoginPingPong(10, 0.3);
  for (auto [mood, error] : cases) {
    GameServer server;
    server.mood = mood;
    Connect(server.Port());
    Await("handleNetConnectOK");
    // This gives the server something to answer in its mood.
    session->WriteRawMessage("Ping", {});
    Await("HandleClientCloseCmd");
    // The second parameter of the closing event is the cause, kept as a byte.
    EXPECT_EQ(events->last->Get<std::uint8_t>(1), error);
    EXPECT_EQ(session->Status(), Closed);
  }
}

TEST_F(Net, ThePingCommandReachesTheServerAndBack) {
  static double answered;
  // An answer may take 0 seconds, so a negative number stands for none yet. It is set apart from
  // the declaration, because a static is initialized only once even if the test is repeated.
  answered = -1;
  ClientImport::set_handlePingRsp([](int, double seconds) { answered = seconds; });
  GameServer server;
  Play(server.Port());
  GameClient::setCommand("ping");
  for (int i = 0; i < 1000 && answered < 0; ++i) RunFor(0);
  EXPECT_GE(answered, 0);
  EXPECT_GE(server.Received(MessageId::Ping), 1);
}

TEST_F(Net, SilentServerIsLeftAndFoundAgainOnce) {
  GameServer server;
  Play(server.Port());
  RunFor(0.8);  // its answers to the pings keep the connection
  EXPECT_EQ(session->Status(), Running);
  // 0.8 seconds are 24 frames, and at three or four frames a ping that makes six to eight.
  EXPECT_NEAR(server.Received(MessageId::Ping), 7, 2);

  session->PausePing(true);
  // This is longer than the 0.5 seconds of silence allowed, so the pause must also stop the watch
  // for silence.
  RunFor(0.7);
  EXPECT_EQ(session->Status(), Running);
  EXPECT_LE(server.Received(MessageId::Ping), 1);  // which was on its way
  session->PausePing(false);
  // The silence of the pause must not be counted afterwards, or the connection would drop now.
  RunFor(0.2);
  EXPECT_EQ(session->Status(), Running);
  server.mood = ServerMood::Silent;
  Await("HandleNetworkDrop");
  EXPECT_EQ(session->Status(), Reconnect);

  session->Reconnect();
  Await("handleNetReconnectOK");
  EXPECT_EQ(session->Status(), Running);
  // The server is still silent. A second loss before anything was received closes the session
  // instead of dropping it for another try.
  Await("HandleClientCloseCmd");  // nothing has come since
  EXPECT_EQ(events->last->Get<std::uint8_t>(1), NetSession::Lost);
}

// Whatever part of an answer came, the next connection begins with a whole one.
TEST_F(Net, AnAnswerMayBreakOffAnywhere) {
  GameServer server;
  Play(server.Port());
  for (int bytes = 0; bytes <= 5; ++bytes) {  // a whole one has 6
    // If the session kept the bytes of a broken answer, say 2 of 6, the next connection's first
    // answer would be read from the wrong place.
    server.CutAfter(bytes);
    Await("HandleNetworkDrop");
    session->Reconnect();
    Await("HandleReconnectOKCmd");
    // Longer than a ping takes, shorter than the silence allowed.
    RunFor(0.2);  // pings are answered again
    EXPECT_EQ(session->Status(), Running) << bytes;
  }
}

TEST_F(Net, FailedReconnectionEnds) {
  {
    GameServer server;
    Play(server.Port());
  }
  Await("HandleNetworkDrop");
  session->Reconnect();
  Await("HandleClientCloseCmd");
  EXPECT_EQ(events->last->Get<std::uint8_t>(1), NetSession::Lost);
  // The session is already closed, and asking again must not revive it.
  session->Reconnect();  // too late
  RunFor(0.1);
  EXPECT_EQ(session->Status(), Closed);
}

TEST(LoopbackServers, EndWhoeverIsStillConnected) {
  // The client outlives the server and never sends, so the server's end must not wait for it to
  // speak or leave.
  Ref<TcpClient> silent;
  {
    LoopbackServer server(Pages({}));
    silent = New<TcpClient>("127.0.0.1", server.Port());
    while (silent->IsConnecting()) continue;
    EXPECT_TRUE(silent->IsConnected());
  }
}

// --- JSON messages.

TEST_F(Net, JsonMessagesBecomeEvents) {
  using enum EMacroJsonId;
  using MacroProtocolProcessor::handleMacroJsonResp;
  // Keys are matched with their case, so 8 does not replace 7. Unknown keys are skipped with all
  // they contain, and the family's number needs more than 32 bits.
  handleMacroJsonResp(
      PSC_FamWar_SimpleCityInfo_Sync,
      R"({"CityId": 7, "cityid": 8, "New": [{"a": null}], "WinnerFamily": 90000000001, "Cards": [3, 4]})");
  EXPECT_EQ(events->names.back(), "SimpleCityInfo_Sync");
  auto city = events->last->Get<Ref<PFamWarSimpleInfoOne>>(0);
  EXPECT_EQ(city->CityId, 7);
  EXPECT_EQ(city->WinnerFamily, 90000000001);
  EXPECT_EQ(city->Cards[1], 4);
  EXPECT_TRUE(city->ChairmanName.IsNone());
  handleMacroJsonResp(PSC_FamCrossWar_SimpleCityInfo_Sync, "{}");
  EXPECT_EQ(events->names.back(), "PSC_FamCrossWar_SimpleCityInfo_Sync");
  // An empty object still gives a record, with its fields at their defaults.
  EXPECT_EQ(events->last->Get<Ref<PFamWarSimpleInfoOne>>(0)->CityId, 0);

  handleMacroJsonResp(PSC_FamCrossWar_SetTeam_Resp, "no JSON");
  // This event carries no parameters, and its text is not even looked at as JSON.
  EXPECT_EQ(events->last->m_paraList.Count(), 0);

  std::size_t count = events->names.size();
  handleMacroJsonResp(PSC_FamWar_CityInfo_Resp, "{}");  // nobody wants it
  for (const char* text : {"", "{", "[]", R"({"CityId": "seven"})"}) {
    // The error has to come before any event is raised, as the unchanged count below shows. An
    // array is good JSON but no record.
    EXPECT_THROW(handleMacroJsonResp(PSC_FamWar_SimpleCityInfo_Sync, text), Error) << text;
  }
  EXPECT_EQ(events->names.size(), count);
}

TEST_F(Net, StageOfTheWarIsKept) {
  using enum EMacroJsonId;
  MacroProtocolProcessor::handleMacroJsonResp(PSC_FamWar_Stage_Sync, R"({"StateId": 3})");
  EXPECT_EQ(events->names.back(), "FamilyBigWarStageSync");
  // The event and the core share one record here, while for the cross war below the core keeps
  // another one with the same stage.
  EXPECT_TRUE(core->famBigWarState == events->last->Get<Ref<PBroadcastFamWarStage>>(0));
  MacroProtocolProcessor::handleMacroJsonResp(PSC_FamCrossWar_Stage_Sync, R"({"StateId": 4})");
  EXPECT_FALSE(core->famCrossWarState == events->last->Get<Ref<PBroadcastFamWarStage>>(0));
  EXPECT_EQ(core->famCrossWarState->StateId, 4);
}

TEST_F(Net, NativeLibrarySaysWhichSideIsWhich) {
  using ClientOnlyProtocolProcessor::handleClientOnlyJsonResp;
  for (auto [text, isSwapped] :
       {std::pair(R"({"InversePosition": 2})", true), {R"({"InversePosition": -1})", false}}) {
    handleClientOnlyJsonResp(EClientOnlyJsonId::ECID_InitFightField, text);
    EXPECT_EQ(VornCore::InverseTeamPosition, isSwapped);
  }
  // Setting the sides raises no event, so whoever needs them has to read the flag.
  EXPECT_TRUE(events->names.empty());
  handleClientOnlyJsonResp(EClientOnlyJsonId::ECID_NoRecord, "");
  EXPECT_EQ(events->names.back(), "ECID_NoRecord");
}
