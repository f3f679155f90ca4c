/*
 * Connects the non-blocking client to loopback servers, whose handlers play the other side in
 * threads of their own. The tests poll it: first until it no longer connects, then until Read has
 * something to give. They also cover what happens at the edges, such as a failed connection, a
 * large write and a client closed or dropped early.
 */
#include "engine/device/TcpClient.h"

#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <future>

#include "server/LoopbackServer.h"
#include "tests/RunsAhead.h"

namespace {

void Connect(const Ref<TcpClient>& client) {
  while (client->IsConnecting()) usleep(1000);
}

std::string ReadSome(const Ref<TcpClient>& client) {
  std::string buffer(102400, '\0');
  // A negative count means that nothing has come yet, and 0 that the peer has closed, which gives
  // an empty string.
  int count;
  while ((count = client->Read(buffer.data(), static_cast<int>(buffer.size()))) < 0) usleep(1000);
  buffer.resize(count);
  return buffer;
}

// Sends back what comes, until "end".
void Echo(int socket) {
  std::string bytes(1 << 16, '\0');
  for (ssize_t count; (count = recv(socket, bytes.data(), bytes.size(), 0)) > 0;) {
    if (bytes.starts_with("end")) return;
    // Without the flag, sending to a client that has gone could end the whole process with a
    // signal.
    send(socket, bytes.data(), count, MSG_NOSIGNAL);
  }
}

}  // namespace

TEST(TcpClient, SendsAndReceives) {
  LoopbackServer server(&Echo);
  Ref<TcpClient> client = New<TcpClient>("localhost", server.Port());
  EXPECT_FALSE(client->IsConnected());
  Connect(client);
  ASSERT_TRUE(client->IsConnected()) << client->Error().View();
  char byte;
  EXPECT_EQ(client->Read(&byte, 1), -1);

  client->Write("ping");
  EXPECT_EQ(ReadSome(client), "ping");
  EXPECT_FALSE(RunsAhead(soon));

  client->Write("end");
  EXPECT_EQ(ReadSome(client), "");  // the peer has closed
  client->Close();
  EXPECT_FALSE(client->IsConnected());
  // After Close both calls throw, so a closed client cannot be mistaken for one that just has
  // nothing to read.
  EXPECT_THROW(client->Write("x"), Error);
  EXPECT_THROW(client->Read(&byte, 1), Error);
  while (!RunsAhead(soon)) continue;
}

TEST(TcpClient, WritesWhatDoesntFitAtOnce) {
  std::promise<std::size_t> received;
  LoopbackServer server([&received](int socket) {
    std::string bytes(1 << 20, '\0');
    std::size_t total = 0;
    for (ssize_t count; (count = recv(socket, bytes.data(), bytes.size(), 0)) > 0;) total += count;
    received.set_value(total);
  });
  Ref<TcpClient> client = New<TcpClient>("127.0.0.1", server.Port());
  Connect(client);
  // 20 million bytes are more than a socket usually takes at once, so most are still waiting when
  // Close is called, and they must arrive all the same.
  std::string frame(20000000, 'x');
  client->Write(frame);
  client->Close();
  EXPECT_EQ(received.get_future().get(), frame.size());
}

TEST(TcpClient, TellsWhyItDoesntConnect) {
  constexpr int nobodys = 1;
  Ref<TcpClient> client = New<TcpClient>("127.0.0.1", nobodys);
  Connect(client);
  EXPECT_FALSE(client->IsConnected());
  EXPECT_EQ(client->Error(), "Connection refused");

  // A part of a host name may have at most 63 characters.
  std::string unknown(70, 'x');  // too long to ask anybody for it
  client = New<TcpClient>(unknown, nobodys);
  Connect(client);
  EXPECT_TRUE(client->Error().Contains(unknown));
  EXPECT_TRUE(RunsAhead(sometime));
}

TEST(TcpClient, CanBeClosedWhileItConnects) {
  LoopbackServer server(&Echo);
  Ref<TcpClient> client = New<TcpClient>("127.0.0.1", server.Port());
  client->Close();
  EXPECT_FALSE(client->IsConnecting());
  EXPECT_EQ(client->Error(), "");
  client = New<TcpClient>("127.0.0.1", server.Port());
  // Giving up the last reference while it connects must work as well as Close does.
  client = nullptr;
  while (!RunsAhead(soon)) continue;
}
