#include "engine/device/WebRequest.h"

#include <curl/curl.h>

#include "engine/base/Math.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/scene/World.h"

namespace {

constexpr long stalledSeconds = 30;

// One handle for all, since it keeps connections for the next request to the same server.
CURLM* Transfers() {
  static CURLM* transfers = curl_multi_init();
  return transfers;
}

// Of a file of this device; none for everything else. A file doesn't care for the parameters of its address.
Text PathOf(const Text& location) {
  std::string_view address = location.View().substr(0, location.View().find('?')), package = "!/assets/";
  std::size_t inside = address.find(package);
  if (address.starts_with("jar:file://") && inside != address.npos) {
    return Str(Paths::Packaged(), "/", address.substr(inside + package.size()));
  }
  if (address.starts_with("file:///")) return address.substr(7);
  return location.StartsWith("/") ? location : Text();
}

}  // namespace

WebRequest::WebRequest(std::string_view location, WebLimits limits) : m_url(location), m_limits(limits) {
  Text path = PathOf(m_url);
  if (path.IsNone()) {
    StartTransfer();
  } else {
    m_content = Files::Read(path);
    if (m_content.IsNone()) m_error = Str("no file ", path);
  }
}

WebRequest::WebRequest(std::string_view address, std::string_view body) : m_url(address) {
  StartTransfer(body);
}

std::size_t WebRequest::Receive(char* bytes, std::size_t size, std::size_t count, void* request) {
  auto& self = *static_cast<WebRequest*>(request);
  if (self.m_received.size() + size * count > self.m_limits.bytes) return 0;  // which ends the transfer
  self.m_received.append(bytes, size * count);
  return size * count;
}

void WebRequest::StartTransfer(std::string_view body) {
  [[maybe_unused]] static const bool moves = (World::On(Phase::Input, &MoveOn), true);
  m_transfer = curl_easy_init();
  m_realWork.emplace();
  auto set = [this](CURLoption option, auto value) { curl_easy_setopt(m_transfer, option, value); };
  set(CURLOPT_URL, m_url.Replace(" ", "%20").CStr());  // names of files may have blanks
  set(CURLOPT_PROTOCOLS_STR, "http,https");
  set(CURLOPT_FOLLOWLOCATION, 1L);
  set(CURLOPT_MAXREDIRS, 10L);
  set(CURLOPT_ACCEPT_ENCODING, "");  // all that can be unpacked here
  set(CURLOPT_CONNECTTIMEOUT, stalledSeconds);
  set(CURLOPT_TIMEOUT, m_limits.seconds);
  set(CURLOPT_LOW_SPEED_LIMIT, m_limits.slowest);
  set(CURLOPT_LOW_SPEED_TIME, stalledSeconds);
  set(CURLOPT_QUICK_EXIT, 1L);  // releasing a request doesn't wait for the look-up of its server
  set(CURLOPT_PRIVATE, this);
  if (!body.empty()) {
    set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
    set(CURLOPT_COPYPOSTFIELDS, body.data());
  }
  set(CURLOPT_WRITEFUNCTION, &Receive);
  set(CURLOPT_WRITEDATA, this);
  curl_multi_add_handle(Transfers(), m_transfer);
  MoveOn();
}

void WebRequest::MoveOn() {
  int count = 0;
  curl_multi_perform(Transfers(), &count);
  while (CURLMsg* message = curl_multi_info_read(Transfers(), &count)) {
    WebRequest* request = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &request);
    request->Finish(message->data.result);
  }
}

void WebRequest::Finish(int result) {
  long status = 0;
  const char* url = nullptr;
  curl_easy_getinfo(m_transfer, CURLINFO_RESPONSE_CODE, &status);
  curl_easy_getinfo(m_transfer, CURLINFO_EFFECTIVE_URL, &url);
  m_url = url;
  bool isTooSlow = result == CURLE_OPERATION_TIMEDOUT && !m_received.empty();
  m_isBeyondLimits = isTooSlow || result == CURLE_WRITE_ERROR;  // the latter by Receive
  if (result != CURLE_OK) {
    m_error = curl_easy_strerror(static_cast<CURLcode>(result));
  } else if (status >= 400) {
    m_error = Str("the server answered with status ", status);
  }
  if (m_error.IsEmpty() || !m_received.empty()) m_content = m_received;
  EndTransfer();
}

void WebRequest::EndTransfer() {
  if (!m_transfer) return;
  curl_multi_remove_handle(Transfers(), m_transfer);
  curl_easy_cleanup(m_transfer);
  m_transfer = nullptr;
  m_received = {};
  m_realWork.reset();
}

bool WebRequest::IsDone() {
  if (!std::exchange(m_asked, true)) return false;
  if (m_transfer) MoveOn();
  return !m_transfer;
}

void WebRequest::Wait() {
  m_asked = true;
  while (!IsDone()) curl_multi_poll(Transfers(), nullptr, 0, 1000, nullptr);
}

float WebRequest::Progress() {
  if (!m_transfer) return 1;
  MoveOn();
  if (!m_transfer) return 1;
  curl_off_t total = 0;
  curl_easy_getinfo(m_transfer, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
  double received = static_cast<double>(m_received.size());
  double expected = total > 0 ? static_cast<double>(total) : received + 1e6;
  return Clamp01(static_cast<float>(received / expected));
}

void WebRequest::Release() {
  EndTransfer();
  m_content = nullptr;
}
