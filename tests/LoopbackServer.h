// A server that only this machine can reach. It serves one connection after the other on a thread of its own.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <thread>

class LoopbackServer {
 public:
  using Serve = std::function<void(int socket)>;  // the socket is closed afterwards
  explicit LoopbackServer(Serve serve);
  ~LoopbackServer();

  int Port() const { return m_port; }
  std::string Url(const std::string& page) const;

 private:
  int m_listener, m_port;
  std::thread m_thread;
};

// Pages by their path, question mark and all. A page that starts with "-> " leads on to another address; one
// that isn't there answers with status 404 and the content "gone".
LoopbackServer::Serve Pages(std::map<std::string, std::string> pages);
