// UpdateServer: serves lists of files, and the files, over HTTP on this machine. Who names in "md5=" the
// digest of the page that it asks for has it already and is answered with "null".
//
//   server.Publish("/ClientConfig", {{"Lang.csv", text}});
#pragma once

#include "engine/base/Text.h"
#include "server/LoopbackServer.h"

class UpdateServer {
 public:
  UpdateServer();

  std::string Url(const std::string& page) const { return m_server.Url(page); }
  Text Locations() const;  // the table "NetServerLocation" that leads here

  void Set(const std::string& page, const std::string& content);
  void Remove(const std::string& page);
  // From now on these are the files of that list.
  void Publish(const std::string& list, const std::map<std::string, std::string>& files);

  void StaySilentOnce() { m_isSilent = true; }
  std::string Asked();  // the pages that were asked for since the last question

 private:
  struct Page {
    std::string content, digest;
  };
  void Serve(int socket);

  std::atomic<bool> m_isSilent = false;
  std::mutex m_mutex;
  std::map<std::string, Page> m_pages;
  std::string m_asked;
  LoopbackServer m_server{[this](int socket) { Serve(socket); }};  // last: it serves from now on
};
