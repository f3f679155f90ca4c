/*
 * Listens on a free loopback port and hands each accepted connection to a function, on one thread
 * that the constructor starts and the destructor ends. Pages makes such a function, which answers
 * one HTTP request from a map.
 */
#include "tests/LoopbackServer.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

LoopbackServer::LoopbackServer(Serve serve) : m_listener(socket(AF_INET, SOCK_STREAM, 0)) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof address;
  auto* where = reinterpret_cast<sockaddr*>(&address);
  // Port 0, left from the zeroed address, lets the system choose a free one; getsockname then
  // reads back which.
  bind(m_listener, where, size);
  getsockname(m_listener, where, &size);
  listen(m_listener, 8);
  m_port = ntohs(address.sin_port);
  m_thread = std::thread([serve = std::move(serve), listener = m_listener] {
    for (int peer; (peer = accept(listener, nullptr, nullptr)) >= 0; close(peer)) serve(peer);
  });
}

LoopbackServer::~LoopbackServer() {
  // Shutting down makes the waiting accept fail, which ends the loop. Closing comes after the
  // join, so the thread never uses a closed descriptor.
  shutdown(m_listener, SHUT_RDWR);
  m_thread.join();
  close(m_listener);
}

std::string LoopbackServer::Url(const std::string& page) const {
  return "http://127.0.0.1:" + std::to_string(m_port) + page;
}

LoopbackServer::Serve Pages(std::map<std::string, std::string> pages) {
  return [pages = std::move(pages)](int socket) {
    std::string request(4096, '\0');
    request.resize(std::max<ssize_t>(0, recv(socket, request.data(), request.size(), 0)));
    // "GET /a?b HTTP/1.1" gives start 4 and the path "/a?b". With an empty request, npos + 1 wraps
    // to 0 and the path is empty.
    std::size_t start = request.find(' ') + 1;
    auto page = pages.find(request.substr(start, request.find(' ', start) - start));
    std::string head = "200 OK", content = page == pages.end() ? "gone" : page->second;
    if (page == pages.end()) head = "404 Not Found";
    if (content.starts_with("-> ")) head = "302 Found\r\nLocation: " + content.substr(3);
    std::string answer = "HTTP/1.1 " + head +
                         "\r\nConnection: close\r\nContent-Length: " + std::to_string(content.size()) +
                         "\r\n\r\n" + content;
    send(socket, answer.data(), answer.size(), MSG_NOSIGNAL);
  };
}
