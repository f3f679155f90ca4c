// An IPv4 connection to a game server. Connecting and reading never hold the frame up: they are asked for
// each frame. It can be closed at any time, also while it connects; dropping the last reference does the
// same.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Text.h"
#include "engine/device/Worker.h"
#include "engine/scene/Clock.h"

class TcpClient : public Shared {
 public:
  TcpClient(std::string_view host, int port);  // begins to connect
  ~TcpClient() override { Close(); }

  bool IsConnecting();
  bool IsConnected() const { return m_connected; }  // until it is closed from this side or breaks
  Text Error() const { return m_error; }            // why it didn't connect; "" when it did, or still may

  // What has arrived, up to the buffer's size: the count of bytes, 0 when the peer has closed, -1 when there
  // is nothing yet. Throws when the connection is broken.
  int Read(void* buffer, int size);
  // Returns when all of it is on its way; throws when the connection is broken or stalls.
  void Write(std::string_view frame);
  void Close();

 private:
  void TryNextAddress(int lastError);
  [[noreturn]] void Break(int error);

  int m_port;
  Ref<Worker> m_lookUp;
  std::shared_ptr<std::vector<std::uint32_t>> m_addresses;  // still to try, the last one first
  int m_socket = -1;
  bool m_connected = false;
  std::optional<Clock::RealWork> m_realWork;  // until it is closed
  Text m_error = "";
};
