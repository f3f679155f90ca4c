#include "engine/device/TcpClient.h"

#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

namespace {

constexpr int mostStalled = 10000;  // milliseconds without room for a single byte
constexpr linger lingering = {1, 3};

// The addresses of a host in reverse order, as they are tried from the back.
std::vector<std::uint32_t> LookUp(const std::string& host) {
  addrinfo hints{}, *found = nullptr;
  hints.ai_family = AF_INET;
  hints.ai_socktype = SOCK_STREAM;
  if (int error = getaddrinfo(host.c_str(), nullptr, &hints, &found))
    Throw(host + ": " + gai_strerror(error));
  std::vector<std::uint32_t> addresses;
  for (addrinfo* one = found; one; one = one->ai_next) {
    auto* address = reinterpret_cast<sockaddr_in*>(one->ai_addr);
    addresses.insert(addresses.begin(), address->sin_addr.s_addr);
  }
  freeaddrinfo(found);
  return addresses;
}

template <class T>
void SetOption(int socket, int level, int option, const T& value) {
  setsockopt(socket, level, option, &value, sizeof value);
}

bool IsReady(int socket, short what, int milliseconds) {
  pollfd asked = {socket, what, 0};
  return poll(&asked, 1, milliseconds) > 0;
}

}  // namespace

TcpClient::TcpClient(std::string_view host, int port)
    : m_port(port), m_addresses(std::make_shared<std::vector<std::uint32_t>>()), m_realWork(std::in_place) {
  m_lookUp = New<Worker>([addresses = m_addresses, host = std::string(host)] { *addresses = LookUp(host); });
}

bool TcpClient::IsConnecting() {
  if (m_lookUp && m_lookUp->IsDone()) {
    m_error = m_lookUp->Error();
    m_lookUp = nullptr;
    m_error.IsEmpty() ? TryNextAddress(0) : Close();
  }
  if (m_socket >= 0 && !m_connected && IsReady(m_socket, POLLOUT, 0)) {
    int error = 0;
    socklen_t size = sizeof error;
    getsockopt(m_socket, SOL_SOCKET, SO_ERROR, &error, &size);
    if (error) {
      TryNextAddress(error);
    } else {
      m_connected = true;
    }
  }
  return m_lookUp || (m_socket >= 0 && !m_connected);
}

void TcpClient::TryNextAddress(int lastError) {
  while (!m_addresses->empty()) {
    if (m_socket >= 0) close(m_socket);
    m_socket = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (m_socket < 0) break;
    SetOption(m_socket, IPPROTO_TCP, TCP_NODELAY, 1);
    SetOption(m_socket, SOL_SOCKET, SO_LINGER, lingering);
    SetOption(m_socket, SOL_SOCKET, SO_REUSEADDR, 1);

    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<std::uint16_t>(m_port));
    address.sin_addr.s_addr = m_addresses->back();
    m_addresses->pop_back();
    if (!connect(m_socket, reinterpret_cast<sockaddr*>(&address), sizeof address) || errno == EINPROGRESS)
      return;
    lastError = errno;
  }
  Close();
  m_error = std::strerror(lastError);
}

int TcpClient::Read(void* buffer, int size) {
  if (!m_connected) Break(ENOTCONN);
  ssize_t count = recv(m_socket, buffer, size, 0);
  if (count >= 0) return static_cast<int>(count);
  if (errno != EAGAIN && errno != EINTR) Break(errno);
  return -1;
}

void TcpClient::Write(std::string_view frame) {
  if (!m_connected) Break(ENOTCONN);
  while (!frame.empty()) {
    ssize_t sent = send(m_socket, frame.data(), frame.size(), MSG_NOSIGNAL);
    if (sent >= 0) {
      frame.remove_prefix(sent);
    } else if (errno == EAGAIN) {
      if (!IsReady(m_socket, POLLOUT, mostStalled)) Break(ETIMEDOUT);
    } else if (errno != EINTR) {
      Break(errno);
    }
  }
}

void TcpClient::Close() {
  m_lookUp = nullptr;
  m_realWork.reset();
  int socket = std::exchange(m_socket, -1);
  if (std::exchange(m_connected, false)) {
    New<Worker>([socket] { close(socket); });  // it may linger for what is still to be sent
  } else if (socket >= 0) {
    close(socket);
  }
}

void TcpClient::Break(int error) {
  Close();
  Throw(std::string("connection: ") + std::strerror(error));
}
