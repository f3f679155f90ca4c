/*
 * Keeps pages in memory with their MD5 digests and serves them over HTTP. Set, Remove and Publish
 * change the pages from outside while Serve reads them on the server's thread, so the mutex guards
 * both the pages and the record of what was asked. It isn't recursive: Publish must not hold it
 * when it calls Set.
 */
#include "server/UpdateServer.h"

#include <sys/socket.h>

#include "engine/base/Xml.h"
#include "engine/device/Digest.h"

UpdateServer::UpdateServer() {
  Set("/NetConfig", "null");
  for (const char* list : {"/ClientConfig", "/ServerConfig"}) Set(list, "<list/>");
  // Publish puts its files under the same "/files/" path that these two pages name.
  for (const char* address : {"/ClientFileUrl", "/SeverFileUrl"}) Set(address, Url("/files/"));
}

Text UpdateServer::Locations() const {
  std::string table = "location,test,stage,production,port\n";
  for (const char* page : {"NetConfig", "ClientConfig", "ServerConfig", "ClientFileUrl", "SeverFileUrl"}) {
    std::string url = Url("/" + std::string(page) + "?");
    // All three stages lead to the same page, and the port column stays empty. The url ends in
    // "?", which Serve cuts off along with whatever follows it.
    table += page + ("," + url) + "," + url + "," + url + ",\n";
  }
  return table;
}

void UpdateServer::Set(const std::string& page, const std::string& content) {
  std::string digest = Md5(content).String();
  std::lock_guard lock(m_mutex);
  m_pages[page] = {content, digest};
}

void UpdateServer::Remove(const std::string& page) {
  std::lock_guard lock(m_mutex);
  m_pages.erase(page);
}

void UpdateServer::Publish(const std::string& list, const std::map<std::string, std::string>& files) {
  XmlElement root("list");
  for (auto& [name, content] : files) {
    root.Add("File").Set("fileLocalName", name).Set("fileServerName", name).Set("MD5", Md5(content));
    Set("/files/" + name, content);
  }
  // The list goes up last, so that a client who reads it finds its files already there. Files from
  // an earlier list stay until they are removed.
  Set(list, WriteXml(root).String());
}

std::string UpdateServer::Asked() {
  std::lock_guard lock(m_mutex);
  return std::exchange(m_asked, "");
}

void UpdateServer::Serve(int socket) {
  std::string address = ReadRequest(socket), page = address.substr(0, address.find('?'));
  // The exchange uses up the silence, so only one request meets it. The recv keeps the connection
  // open without an answer until the client closes it or sends more. Such a request isn't recorded
  // in m_asked.
  if (char byte; m_isSilent.exchange(false)) return (void)recv(socket, &byte, 1, 0);
  std::unique_lock lock(m_mutex);
  // Recorded before the lookup, so pages that are missing show up too, each followed by a space.
  m_asked += page + " ";
  auto there = m_pages.find(page);
  if (there == m_pages.end()) return AnswerRequest(socket, "404 Not Found", "gone");
  // Copied so that the lock can go before the sending: a slow client then doesn't hold up Set, and
  // a change to the page can't touch what is being sent.
  Page found = there->second;
  lock.unlock();
  // The digest has to stand at the very end of the address, as in "/ClientConfig?md5=" and the
  // digest.
  AnswerRequest(socket, "200 OK", address.ends_with("md5=" + found.digest) ? "null" : found.content);
}
