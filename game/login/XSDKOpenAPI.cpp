/*
 * Builds, signs and posts requests to the publisher's API and hands each answer to the caller's
 * callback. The public calls only name a path and its members; PostForPlayer puts the player's
 * identity in front, Post sends and waits in a task, and GetProtocol makes the address. The
 * service settings and the values from Setup are read when a request is made, so both must be in
 * place before it.
 */
#include "game/login/XSDKOpenAPI.h"

#include "engine/device/Digest.h"
#include "engine/device/WebRequest.h"
#include "engine/scene/Clock.h"

// clang-format off
#include "engine/base/RecordTables.h"
#include "game/login/XSDKOpenAPI.inc"
// clang-format on

COMPONENT(XSDKOpenAPI);

namespace {

// Writes the members as one JSON object in the order given. A single member gc with the text 7
// becomes "gc":"7" on its own line between the braces. Keys are not escaped, so they have to be
// plain names.
Text BodyOf(const std::vector<std::pair<const char*, Text>>& members) {
  auto lines = List<Text>::New();
  for (auto& [key, value] : members) {
    // A member without a value is sent as empty text, not left out.
    Text written = value.IsNone() ? Text("") : value;
    lines.Add(Str('"', key, "\":", WriteJson(FieldTypeOf<Text>(), &written)));
  }
  return Str("{\r\n", Join(lines, ",\r\n"), "\r\n}");
}

}  // namespace

// Made at the first call and kept over scene changes, so a request under way does not lose its
// component when the scene goes.
Ref<XSDKOpenAPI> XSDKOpenAPI::instance() {
  static auto* only = new Ref<XSDKOpenAPI>;
  if (!*only) {
    *only = GameObject::Create("XSDKOpenAPI")->Add<XSDKOpenAPI>();
    (*only)->Owner()->KeepOverScenes();
  }
  return *only;
}

void XSDKOpenAPI::Setup(Text openid, Text accessToken) {
  m_openid = openid;
  m_accessToken = accessToken;
}

// The signature has the same second as the address.
Text XSDKOpenAPI::GetProtocol(const char* path) const {
  // Whole seconds by the device's local clock, counted from a default DateTime.
  auto now = static_cast<std::int64_t>((Clock::LocalNow() - DateTime()).TotalSeconds());
  return Str(service.PROTOCOL_PREFIX, path, "?timestamp=", now, "&appid=", service.AppID,
             "&sig=", Md5(Str(service.AppKey, now)), "&openid=", m_openid, "&encode=1");
}

void XSDKOpenAPI::Post(const char* path, OnResultHandle onResult, const Members& members) {
  auto request = New<WebRequest>(GetProtocol(path), BodyOf(members));
  // The task copies the request and the callback, since Post returns long before the answer is
  // there.
  StartTask({this, [=]() -> Task {
               co_await Until(request);
               // Success means only that the request reported no error. What the answer says is
               // not looked at, so the callback has to read it even when it gets true.
               bool isOk = request->Error().IsEmpty();
               Text answer = request->Content();
               if (onResult) onResult(isOk, !isOk ? request->Error() : answer.IsNone() ? Text("") : answer);
             }});
}

// The identity comes first, then the call's own members: GetGroupInfo sends appid, openid,
// accessToken, groupOpenid. Nothing removes duplicates, so a call must not pass one of the first
// three again.
void XSDKOpenAPI::PostForPlayer(const char* path, OnResultHandle onResult, Members members) {
  Members all = {{"appid", service.AppID}, {"openid", m_openid}, {"accessToken", m_accessToken}};
  all.insert(all.end(), members.begin(), members.end());
  Post(path, onResult, all);
}

// Goes straight to Post because this request carries no access token.
void XSDKOpenAPI::VerifyLogin(OnResultHandle onResult) {
  Post("/auth/verify_login", onResult,
       {{"appid", service.AppID}, {"openid", m_openid}, {"openkey", service.AppKey}});
}
void XSDKOpenAPI::GetGroupOpenid(OnResultHandle onResult, Text unionid, Text zoneId) {
  PostForPlayer("/relation/get_groupopenid", onResult,
                {{"opt", "0"}, {"unionid", unionid}, {"zoneid", zoneId}});
}
void XSDKOpenAPI::UnLinkGroupV2(OnResultHandle onResult, Text guildId, Text zoneId, Text guildName) {
  PostForPlayer("/relation/unlink_groupv2", onResult,
                {{"guild_id", guildId}, {"zone_id", zoneId}, {"guild_name", guildName}});
}
void XSDKOpenAPI::UnBindGroup(OnResultHandle onResult, Text groupOpenID, Text unionID) {
  PostForPlayer("/relation/unbind_group", onResult, {{"groupOpenid", groupOpenID}, {"unionid", unionID}});
}
void XSDKOpenAPI::GetGroupInfo(OnResultHandle onResult, Text groupOpenid) {
  PostForPlayer("/relation/get_groupinfo", onResult, {{"groupOpenid", groupOpenid}});
}
void XSDKOpenAPI::GetGroupinfov2(OnResultHandle onResult, Text gc) {
  PostForPlayer("/relation/get_groupinfov2", onResult, {{"gc", gc}});
}
void XSDKOpenAPI::GetGroupDetail(OnResultHandle onResult, Text unionid, Text zonid) {
  PostForPlayer("/relation/get_group_detail", onResult, {{"unionid", unionid}, {"zoneid", zonid}});
}
