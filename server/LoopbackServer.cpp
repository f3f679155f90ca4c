/*
 * Runs a small TCP server on the loopback address, with helpers for plain HTTP on top. The
 * constructor opens the listener and starts the thread, Listen hands over one connection at a
 * time, and the destructor stops both. The current peer is shared between threads under the mutex,
 * so that Drop can end a connection while the serving thread is blocked in it.
 */
#include "server/LoopbackServer.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

LoopbackServer::LoopbackServer(Serve serve) : m_listener(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
  // The port stays zero, so the system picks a free one, and getsockname then tells which.
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof address;
  auto* where = reinterpret_cast<sockaddr*>(&address);
  bind(m_listener, where, size);
  getsockname(m_listener, where, &size);
  listen(m_listener, 8);
  m_port = ntohs(address.sin_port);
  // Started last, when the port is known and the listener is open. The thread keeps this object's
  // address, so the object must stay where it is.
  m_thread = std::thread([this, serve = std::move(serve)] { Listen(serve); });
}

LoopbackServer::~LoopbackServer() {
  // The flag comes before Drop. A peer that Listen registers too late for Drop then finds the flag
  // set and isn't served. The listener is closed only after the join, as the thread uses it until
  // then.
  m_isOver = true;
  shutdown(m_listener, SHUT_RDWR);
  Drop();
  m_thread.join();
  close(m_listener);
}

void LoopbackServer::Listen(const Serve& serve) {
  for (int peer; (peer = accept4(m_listener, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;) {
    auto set = [this](int now) {
      std::lock_guard lock(m_mutex);
      m_peer = now;
    };
    set(peer);
    if (!m_isOver) serve(peer);
    set(-1);
    // The peer is forgotten before it is closed, or Drop could shut down a descriptor that the
    // system has already given to something else.
    close(peer);
  }
}

void LoopbackServer::Drop() {
  std::lock_guard lock(m_mutex);
  // Only shuts the connection down, which wakes a blocked recv; closing is left to Listen.
  if (m_peer >= 0) shutdown(m_peer, SHUT_RDWR);
}

std::string LoopbackServer::Url(const std::string& page) const {
  return "http://127.0.0.1:" + std::to_string(m_port) + page;
}

std::string ReadRequest(int socket) {
  std::string request(4096, '\0');
  // One read has to hold the whole request line. A failed read counts as empty.
  request.resize(std::max<ssize_t>(0, recv(socket, request.data(), request.size(), 0)));
  // "GET /a?b HTTP/1.1" has its first space at 3 and the next at 8, which leaves "/a?b". Without a
  // space, npos + 1 wraps to 0, so an empty request gives an empty address.
  std::size_t start = request.find(' ') + 1;
  return request.substr(start, request.find(' ', start) - start);
}

void AnswerRequest(int socket, const std::string& status, const std::string& content) {
  std::string answer = "HTTP/1.1 " + status +
                       "\r\nConnection: close\r\nContent-Length: " + std::to_string(content.size()) +
                       "\r\n\r\n" + content;
  // send may take only a part, so it goes on from there. MSG_NOSIGNAL turns a lost client into an
  // error instead of a signal that ends the process.
  for (std::size_t sent = 0; sent < answer.size();) {
    ssize_t count = send(socket, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
    if (count <= 0) return;
    sent += count;
  }
}

LoopbackServer::Serve Pages(std::map<std::string, std::string> pages) {
  return [pages = std::move(pages)](int socket) {
    auto page = pages.find(ReadRequest(socket));
    if (page == pages.end()) return AnswerRequest(socket, "404 Not Found", "gone");
    bool leadsOn = page->second.starts_with("-> ");
    // The status goes into the answer as it is, so it can carry a header line too: "-> /b" becomes
    // a 302 with "Location: /b". The body still holds the whole text, arrow included.
    AnswerRequest(socket, leadsOn ? "302 Found\r\nLocation: " + page->second.substr(3) : "200 OK",
                  page->second);
  };
}
