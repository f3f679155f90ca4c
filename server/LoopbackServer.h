// A server that only this machine can reach. It serves one connection after the other on a thread of its own.
#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>

class LoopbackServer {
 public:
  using Serve = std::function<void(int socket)>;  // the socket is closed afterwards
  explicit LoopbackServer(Serve serve);
  ~LoopbackServer();  // ends the connection that it serves

  int Port() const { return m_port; }
  std::string Url(const std::string& page) const;
  void Drop();  // ends the connection that it serves

 private:
  void Listen(const Serve& serve);

  int m_listener, m_port, m_peer = -1;
  std::atomic<bool> m_isOver = false;
  std::mutex m_mutex;  // of the peer
  std::thread m_thread;
};

// Pages by their path, question mark and all. A page that starts with "-> " leads on to another address; one
// that isn't there answers with status 404 and the content "gone".
LoopbackServer::Serve Pages(std::map<std::string, std::string> pages);

// What a request for a web page asks for, and how it is answered.
std::string ReadRequest(int socket);
void AnswerRequest(int socket, const std::string& status, const std::string& content);
