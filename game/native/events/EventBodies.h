// Before a list of events is read a second time, for the functions themselves; see EventList.h.
#include "engine/base/Value.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

#undef EVENT
#undef EVENT_AS
#undef HANDLER
#undef SILENT

#define EVENT(name, parameters, payload, ...) EVENT_AS(name, #name, parameters, payload)
#define EVENT_AS(name, command, parameters, payload, ...) \
  void name parameters {                                  \
    Send(command, Pack payload);                          \
  }
#define HANDLER(name, parameters)  // in BridgeHandlers.cpp
#define SILENT(name, parameters) \
  void name parameters {}

namespace ServerEvents {

void Send(const char* command, Values arguments);

template <class... T>
Values Pack(const T&... arguments) {
  Values values = Values::New();
  (values.Add(Value(arguments)), ...);
  return values;
}

}  // namespace ServerEvents
