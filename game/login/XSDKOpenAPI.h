// XSDKOpenAPI: the publisher's open HTTP API: verifies a login, and ties a family to a group of a messenger.
// Each request is signed and posted; its answer comes as it is, for the records below.
//
//   XSDKOpenAPI::service = {"https://api.example.com", "1000000001", key};     once, before the first request
//   XSDKOpenAPI::instance()->Setup(openid, accessToken);
//   XSDKOpenAPI::instance()->GetGroupInfo({this, &FamilySys::OnGroup}, group);
#pragma once

#include "engine/base/Record.h"
#include "engine/scene/Component.h"

// clang-format off
#include "engine/base/RecordStructs.h"
#include "game/login/XSDKOpenAPI.inc"
// clang-format on

class XSDKOpenAPI : public Component {
 public:
  struct Service {
    Text PROTOCOL_PREFIX, AppID, AppKey;
  };
  static inline Service service;

  using OnResultHandle = Callback<bool, Text>;  // whether it was answered; the answer, or what went wrong

  static Ref<XSDKOpenAPI> instance();
  void Setup(Text openid, Text accessToken);

  void VerifyLogin(OnResultHandle onResult);
  void GetGroupOpenid(OnResultHandle onResult, Text unionid, Text zoneId);
  void UnLinkGroupV2(OnResultHandle onResult, Text guildId, Text zoneId, Text guildName);
  void UnBindGroup(OnResultHandle onResult, Text groupOpenID, Text unionID);
  void GetGroupInfo(OnResultHandle onResult, Text groupOpenid);
  void GetGroupinfov2(OnResultHandle onResult, Text gc);
  void GetGroupDetail(OnResultHandle onResult, Text unionid, Text zonid);

 private:
  using Members = std::vector<std::pair<const char*, Text>>;

  void Post(const char* path, OnResultHandle onResult, const Members& members);
  void PostForPlayer(const char* path, OnResultHandle onResult, Members members);
  Text GetProtocol(const char* path) const;

  Text m_openid = "", m_accessToken = "";
};
