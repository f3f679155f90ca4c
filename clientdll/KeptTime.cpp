/*
 * Walks through a record and sets kept times that lie too far ahead to now. Describe gives such a
 * type a FieldType of its own, whose address is the key by which SetRight recognises it. SetRight
 * and SetTimesRight call each other to get through lists and nested records.
 */
#include "clientdll/KeptTime.h"

#include <map>

namespace {

auto& KnownTimes() {
  static auto* known = new std::map<const FieldType*, int>;
  return *known;
}

void SetRight(const FieldType& type, void* field, double now) {
  constexpr double slack = 60;  // a clock that is set by the network moves by seconds
  if (auto known = KnownTimes().find(&type); known != KnownTimes().end()) {
    auto& time = *static_cast<double*>(field);
    // With 100 seconds allowed and now at 5000, 5160 may stay and 5161 becomes 5000.
    if (time > now + known->second + slack) time = now;
    return;
  }
  if (type.kind != FieldKind::Items && type.kind != FieldKind::RecordRef) return;
  Ref<Shared> held = type.held(field);
  if (!held) return;
  if (type.kind == FieldKind::Items) {
    type.each(field, [&](void* element, const Text&) { SetRight(*type.element, element, now); });
  } else {
    auto& record = static_cast<Record&>(*held);
    SetTimesRight(record.DynamicType(), &record, now);
  }
}

}  // namespace

const FieldType& kept_time_detail::Describe(FieldType like, int mostAhead) {
  // Never freed, as its address stays a key in KnownTimes.
  auto* type = new FieldType(std::move(like));
  KnownTimes().emplace(type, mostAhead);
  return *type;
}

void SetTimesRight(const RecordType& type, void* record, double now) {
  for (const Field& field : type.Fields())
    SetRight(*field.type, static_cast<char*>(record) + field.offset, now);
}
