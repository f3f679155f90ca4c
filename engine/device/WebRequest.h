// A request for a whole file, from the web or from this device:
//
//   http://...  https://...                    follows redirections
//   /folder/file  file:///folder/file          four slashes are fine, too
//   jar:file://<application>!/assets/file      a packaged file
// What follows a "?" is for servers; files ignore it.
//
//   m_request = New<WebRequest>(location);
//   co_await Until(m_request);                 or IsDone() each frame
//   if (m_request->Error().IsEmpty()) Use(m_request->Content());
//
// Transfers move on once a frame, and whenever one of them is asked. A transfer fails by itself that hardly
// moves, brings more, or takes longer than its limits allow.
#pragma once

#include <optional>

#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"

struct WebLimits {
  std::size_t bytes = 256 << 20;  // unpacked; the largest packages of updates are far smaller
  long seconds = 600;
  long slowest = 500;  // bytes a second, for half a minute
};
constexpr WebLimits ofWebList{1 << 20, 30};  // a list that the start waits for

class WebRequest : public Shared {
 public:
  explicit WebRequest(std::string_view location, WebLimits limits = {});
  WebRequest(std::string_view address, std::string_view body);  // posted to the web
  ~WebRequest() override { Release(); }

  // False when asked for the first time: an answer never comes in the call that asked for it.
  bool IsDone();
  void Wait();                                    // holds the program until it is done
  float Progress();                               // 0 to 1; grows as long as something comes
  Text Error() const { return m_error; }          // "" when there is none, or none yet
  bool IsBeyondLimits() const { return m_isBeyondLimits; }  // why it failed: asking again won't help
  // All bytes as they came. None before it is done; a failed request may have some.
  Text Content() const { return m_content; }
  Text FinalUrl() const { return m_url; }  // after redirections
  void Release();                          // drops the content, and what is still under way

 private:
  void StartTransfer(std::string_view body = {});
  void EndTransfer();
  void Finish(int result);
  static void MoveOn();

  static std::size_t Receive(char* bytes, std::size_t size, std::size_t count, void* request);

  Text m_url, m_error = "", m_content;
  WebLimits m_limits;
  bool m_asked = false, m_isBeyondLimits = false;
  void* m_transfer = nullptr;
  std::string m_received;
  std::optional<Clock::RealWork> m_realWork;  // while it transfers
};
