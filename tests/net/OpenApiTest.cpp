/*
 * Sends one request to a server in the same process and checks it from both ends. The server's
 * handler collects the bytes and answers, while the main thread runs frames until the callback has
 * filled in its text. Only then is the request examined, so the handler is done adding to it.
 */
#include <gtest/gtest.h>
#include <sys/socket.h>

#include "engine/device/Digest.h"
#include "engine/scene/World.h"
#include "game/login/XSDKOpenAPI.h"
#include "server/LoopbackServer.h"

// The publisher's API hears one signed request, whatever a player has named the family.
TEST(OpenApi, SignsAndPostsItsRequests) {
  std::string asked;
  LoopbackServer server([&](int socket) {
    char bytes[1000];
    // One recv may bring only part of the request; the brace that closes the body ends it.
    while (!asked.ends_with("}")) {
      ssize_t count = recv(socket, bytes, sizeof bytes, 0);
      if (count <= 0) return;
      asked.append(bytes, count);
    }
    AnswerRequest(socket, "200 OK", "{\"ret\":0}");
  });
  std::string url = server.Url("");
  while (url.ends_with("/")) url.pop_back();
  XSDKOpenAPI::service = {url, "1000000001", "key"};
  auto api = XSDKOpenAPI::instance();
  api->Setup("me", "token");
  Text heard;
  api->UnLinkGroupV2({api.Get(), [&](bool isOk, Text content) { heard = Str(isOk, " ", content); }}, "7", "1",
                     "a\"b");
  while (heard.IsNone()) World::Frame();
  EXPECT_EQ(heard, "True {\"ret\":0}");
  EXPECT_TRUE(asked.starts_with("POST /relation/unlink_groupv2?timestamp=")) << asked;
  EXPECT_TRUE(asked.ends_with(
      "\r\n\r\n{\r\n\"appid\":\"1000000001\",\r\n\"openid\":\"me\",\r\n\"accessToken\":\"token\",\r\n"
      "\"guild_id\":\"7\",\r\n\"zone_id\":\"1\",\r\n\"guild_name\":\"a\\\"b\"\r\n}"))
      << asked;
  std::string time = asked.substr(asked.find("timestamp=") + 10, 11);
  // The time differs at each run, so the signature is computed again from the one sent.
  EXPECT_NE(asked.find("&sig=" + Md5("key" + time).String() + "&"), asked.npos) << asked;
}
