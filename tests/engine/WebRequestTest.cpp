/*
 * Fetches content by location, from files of the device, from its package and from a small server
 * run by the test itself. A request is started by constructing it and then either polled with
 * IsDone or waited for. Failures don't throw: they are left in Error, so the tests look at that
 * and at the content together. Content that is none differs from content that is empty, which is a
 * valid answer.
 */
#include "engine/device/WebRequest.h"

#include <gtest/gtest.h>
#include <sys/socket.h>

#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "server/LoopbackServer.h"
#include "tests/RunsAhead.h"

namespace {

Ref<WebRequest> Fetch(std::string_view location) {
  Ref<WebRequest> request = New<WebRequest>(location);
  request->Wait();
  return request;
}

}  // namespace

TEST(WebRequest, ReadsFilesOfThisDevice) {
  Text path = Paths::Persistent() + "/a b.csv";
  Files::Write(path, "id,name\r\n");
  Files::CreateFolder(Paths::Home() + "/package/sharedata");
  Files::Write(Paths::Home() + "/package/sharedata/x", "packaged");
  Paths::SetPackaged(Paths::Home() + "/package");

  // A bare path and both forms of the prefix lead to the same file, with the blank in its name
  // left unescaped.
  for (const char* before : {"", "file://", "file:///"}) {
    Ref<WebRequest> request = New<WebRequest>(before + path);
    EXPECT_FALSE(request->IsDone());  // never in the call that asked
    EXPECT_TRUE(request->IsDone());
    EXPECT_EQ(request->Error(), "") << before;
    EXPECT_EQ(request->Content(), "id,name\r\n");
  }
  // What follows "!/assets/" is looked up in the packaged folder. The doubled slash does no harm,
  // and the part before the "!" may be another one, as the next location shows.
  EXPECT_EQ(Fetch(Str("jar:file://", Paths::Data(), "!/assets//sharedata/x"))->Content(), "packaged");

  EXPECT_EQ(Fetch("jar:file://game!/assets/sharedata/x?md5=1&lang=jp")->Content(), "packaged");
  // The query is no part of a file's name and is dropped.
  EXPECT_EQ(Fetch(Str("file:///", path, "?md5=1"))->Content(), "id,name\r\n");

  Ref<WebRequest> missing = Fetch("file:///" + path + ".old");
  EXPECT_FALSE(missing->Error().IsEmpty());
  EXPECT_TRUE(missing->Content().IsNone());
  EXPECT_TRUE(RunsAhead(sometime));
}

TEST(WebRequest, FetchesPages) {
  std::string large(3000000, 'x');
  // An entry that starts with "-> " sends the request on to another location.
  LoopbackServer server(
      Pages({{"/list?md5=1", "null"}, {"/empty", ""}, {"/large", large}, {"/old", "-> /large"}}));
  EXPECT_EQ(Fetch(server.Url("/list?md5=1"))->Content(), "null");
  EXPECT_EQ(Fetch(server.Url("/empty"))->Content(), "");

  Ref<WebRequest> moved = Fetch(server.Url("/old"));
  EXPECT_EQ(moved->Error(), "");
  EXPECT_EQ(moved->Content().Size(), large.size());
  EXPECT_EQ(moved->FinalUrl(), server.Url("/large"));
  EXPECT_EQ(moved->Progress(), 1);
  // Gives the content up early, while the request itself lives on.
  moved->Release();
  EXPECT_TRUE(moved->Content().IsNone());

  Ref<WebRequest> missing = Fetch(server.Url("/other"));
  EXPECT_TRUE(missing->Error().Contains("404"));
  // The page that comes with an error is kept, unlike a missing file, which leaves no content.
  EXPECT_EQ(missing->Content(), "gone");
}

TEST(WebRequest, FailsWithoutContent) {
  LoopbackServer server(Pages({{"/file", "-> file:///etc/passwd"}}));
  Ref<WebRequest> inside = Fetch(server.Url("/file"));  // the web doesn't lead into this device
  EXPECT_FALSE(inside->Error().IsEmpty());
  // "root" would stand in the file if it had been read.
  EXPECT_FALSE(inside->Content().Contains("root"));
  // In turn: a port where nothing should listen, a scheme that isn't supported, a location without
  // a scheme, and none at all.
  for (const char* location : {"http://127.0.0.1:1/", "ftp://127.0.0.1/x", "x", ""}) {
    Ref<WebRequest> request = Fetch(location);
    EXPECT_FALSE(request->Error().IsEmpty()) << location;
    EXPECT_TRUE(request->Content().IsNone());
  }
}

TEST(WebRequest, TakesNoMoreThanItMay) {
  // 3 << 20 is 3145728 bytes, more than ofWebList lets through. The 3000000 bytes of the large
  // page above were fetched without that argument.
  LoopbackServer server(Pages({{"/list", std::string(3 << 20, ' ')}}));
  auto request = New<WebRequest>(server.Url("/list"), ofWebList);
  request->Wait();
  EXPECT_TRUE(request->IsBeyondLimits());  // nobody asks for it again
}

TEST(WebRequest, CanBeHandedOnUnfinished) {
  // Reads until the other side closes, so the connection stays open without an answer for as long
  // as the request holds it.
  LoopbackServer server([](int socket) {
    char byte;
    while (recv(socket, &byte, 1, 0) > 0) continue;  // never answers
  });
  Ref<WebRequest> request = New<WebRequest>(server.Url("/"));
  for (int i = 0; i < 100; ++i) ASSERT_FALSE(request->IsDone());
  // An empty error alone doesn't mean success: an unfinished request has neither error nor
  // content, so IsDone has to be asked first.
  EXPECT_EQ(request->Error(), "");
  EXPECT_TRUE(request->Content().IsNone());
  EXPECT_LT(request->Progress(), 1);
  EXPECT_FALSE(RunsAhead(soon));
  // Dropping the last reference is enough to give the request up. It needn't finish first.
  request = nullptr;
  EXPECT_TRUE(RunsAhead(sometime));
}
