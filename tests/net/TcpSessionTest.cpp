// The queued session, with its buffers and queues.
#include <gtest/gtest.h>
#include <sys/socket.h>

#include "game/net/TcpSession.h"
#include "server/LoopbackServer.h"

TEST(StreamBuffer, ReadsAndWritesInPlace) {
  StreamBuffer buffer(10);
  // Ten places hold at most nine bytes, and a write that does not fit is refused.
  EXPECT_FALSE(buffer.Write("0123456789"));  // one byte always stays free
  // ReadStr expects a 16-bit length first: 3 takes "abc" and leaves the byte 2 for ReadBool.
  buffer.WriteData(std::int16_t{3});
  EXPECT_TRUE(buffer.Write("abc\2"));
  EXPECT_EQ(buffer.ReadStr(), "abc");
  EXPECT_FALSE(buffer.ReadBool());  // only 1 is true
  EXPECT_EQ(buffer.ReadByte(), 0);
  // At the end of the data a single byte reads as 0 and a block as null, but a typed number
  // throws.
  EXPECT_EQ(buffer.Read(1), nullptr);
  EXPECT_EQ(buffer.GetBuffer(), nullptr);
  EXPECT_THROW(buffer.Read<int>(), Error);
  buffer.Write("xyz");
  buffer.ReadByte();
  // The unread "yz" moves to the front, which frees the places already read.
  buffer.FormationBuffer();
  EXPECT_EQ(buffer.ReadIndex(), 0);
  EXPECT_EQ(buffer.Unread(), "yz");
}

TEST(NetQueue, KeepsItsOrderWhileItGrows) {
  NetQueue<int> queue(3);
  for (int i : {1, 2, 3}) queue.Enqueue(i);
  queue.Dequeue();
  // 4 takes the place that 1 has left, and 5 makes the queue grow while its contents wrap around
  // the end. The order must survive that.
  for (int i : {4, 5}) queue.Enqueue(i);
  queue.EnqueueFront(1);
  EXPECT_EQ(queue.Capacity(), 11);
  EXPECT_EQ(queue.Peek(4), 5);
  // Beyond the last element Peek gives the default value.
  EXPECT_EQ(queue.Peek(5), 0);
  auto all = List<int>::New();
  EXPECT_EQ(queue.DequeueAll(all), 5);
  for (int i = 0; i < 5; ++i) EXPECT_EQ(all[i], i + 1);
  EXPECT_FALSE(queue.Dequeue());
}

namespace {

struct Listener : ISessionListener {
  void OnConnect() override { heard += "connected "; }
  void OnDisconnect() override { heard += "gone "; }
  void OnPktReceive(Ref<StreamBuffer> packet) override { (heard += packet->Unread()) += ' '; }
  std::string heard;
};

}  // namespace

TEST(TcpSession, ExchangesPacketsAndConnectsAgain) {
  // The server echoes once and hangs up, which is what makes the session connect again.
  LoopbackServer echo([](int socket) {
    char bytes[100];
    if (ssize_t count = recv(socket, bytes, sizeof bytes, 0); count > 0)
      send(socket, bytes, count, MSG_NOSIGNAL);
  });
  Listener listener;
  auto session = New<TcpSession>(&listener);
  auto send = [&] {
    auto packet = New<StreamBuffer>();
    packet->Write("hello!");
    session->SendAsyn(packet);
  };
  auto until = [&](const char* heard) {
    while (listener.heard != heard) session->UpdateSession();
  };
  session->SetReConnectSecond(0);
  session->Connect("127.0.0.1", echo.Port());
  // The packet is sent before the connection stands, so it has to wait in the queue.
  send();
  until("connected hello! connected ");
  // 0 seconds meant connecting again at once, without a word of the loss; a negative number means
  // not at all, so now the loss is told.
  session->SetReConnectSecond(-1);
  send();
  until("connected hello! connected hello! gone ");
}
