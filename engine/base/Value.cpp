/*
 * Boxes characters as a Text, a null pointer as a none Text, and words the error for As finding
 * another type.
 */
#include "engine/base/Value.h"

Value::Value(const char* text) : Value(Text(text)) {}

void Value::ThrowUnboxing(const std::type_info& wanted) const {
  Throw((IsNone() ? "none" : "a boxed " + ReadableName(m_type->type)) + " was read as " +
        ReadableName(wanted));
}
