// The login screen: server, account and connection.
#pragma once

#include "game/core/UnbuiltSys.h"

class LoginSys : public UnbuiltSys {
 public:
  LoginSys() : UnbuiltSys(ESubSys::LOGIN) {}
};
