/*
 * Does the arithmetic of vectors, rotations, rectangles, colours and curves. Rotations are
 * quaternions, while callers give and get angles in degrees; kRadians converts by multiplying, and
 * back by dividing. The rotation functions normalise the quaternions they are given, so callers
 * may pass ones that have drifted from unit length.
 */
#include "engine/base/Math.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <limits>
#include <numbers>

#include "engine/base/List.h"
#include "engine/base/Numbers.h"

namespace {

constexpr float kRadians = std::numbers::pi_v<float> / 180;

float Dot(Quat a, Quat b) {
  return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
}

// Turns by a hair below 0 are none.
float FullCircle(float radians) {
  float degrees = radians / kRadians;
  // -90 becomes 270, while a rounding error such as -0.001 becomes 0 instead of nearly 360.
  return degrees < -0.005f ? degrees + 360 : std::max(degrees, 0.f);
}

}  // namespace

std::int32_t TruncateToInt(double x) {
  using Int = std::numeric_limits<std::int32_t>;
  // Converting NaN or a number out of range to an integer is undefined, hence both guards: 3e9
  // gives 2147483647. A double holds both limits exactly.
  return std::isnan(x) ? 0 : static_cast<std::int32_t>(std::clamp<double>(x, Int::min(), Int::max()));
}

Vec3 Vec3::Normalised() const {
  float length = Length();
  return length > 1e-5f ? *this / length : Vec3();
}

Vec3 Lerp(Vec3 a, Vec3 b, float t) {
  return a + (b - a) * Clamp01(t);
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float most) {
  float distance = Distance(from, to);
  // With 10 to go and at most 4 allowed, this goes 0.4 of the way. The test for 0 prevents a
  // division by zero when `most` is negative.
  return distance <= most || distance == 0 ? to : from + (to - from) * (most / distance);
}

Quat Quat::FromEuler(Vec3 degrees) {
  Vec3 half = degrees * (kRadians / 2);  // first about z, then x, then y
  float sx = std::sin(half.x), cx = std::cos(half.x), sy = std::sin(half.y), cy = std::cos(half.y),
        sz = std::sin(half.z), cz = std::cos(half.z);
  return {cy * sx * cz + sy * cx * sz, sy * cx * cz - cy * sx * sz, cy * cx * sz - sy * sx * cz,
          cy * cx * cz + sy * sx * sz};
}

Quat Quat::About(Vec3 axis, float degrees) {
  // A quaternion holds the sine and cosine of half the angle.
  Vec3 part = axis.Normalised() * std::sin(degrees / 2 * kRadians);
  return {part.x, part.y, part.z, std::cos(degrees / 2 * kRadians)};
}

Quat Quat::Between(Vec3 from, Vec3 to) {
  from = from.Normalised(), to = to.Normalised();
  Vec3 axis = Cross(from, to);
  // The cross product and 1 + cosine are the wanted quaternion times a common factor, so
  // normalising yields the half angle without trigonometry. For a right angle both parts have
  // length 1 and become 0.707, the sine and cosine of 45 degrees.
  float w = 1 + Dot(from, to);
  if (w > 1e-6f) return Quat{axis.x, axis.y, axis.z, w}.Normalised();
  // Opposite directions: half a turn about whatever stands upright on them.
  axis = Cross(from, std::abs(from.y) < 0.9f ? Vec3{0, 1, 0} : Vec3{1, 0, 0});
  return About(axis, 180);
}

Quat Quat::Looking(Vec3 direction, Vec3 up) {
  float yaw = std::atan2(direction.x, direction.z);
  // Turning about x by a positive angle tips the view down, hence the minus.
  float pitch = std::atan2(-direction.y, std::hypot(direction.x, direction.z));
  Quat look = FromEuler(Vec3{pitch, yaw, 0} / kRadians);
  // `up` as seen from the turned view: what it leans in x and y is the roll still to be made. When
  // `up` runs along the direction nothing remains to measure, and the roll stays 0.
  Vec3 seenUp = look.Inverse() * up.Normalised();
  if (seenUp.XY().Length() < 1e-4f) return look;
  return look * About({0, 0, 1}, std::atan2(-seenUp.x, seenUp.y) / kRadians);
}

Vec3 Quat::Euler() const {
  // The angles are read from where the axes end up. Pitch comes out between -90 and 90 before
  // FullCircle, so other angles than those given to FromEuler may return for the same rotation:
  // {120, 0, 0} comes back as about {60, 180, 180}.
  Vec3 right = *this * Vec3{1, 0, 0}, up = *this * Vec3{0, 1, 0}, forward = *this * Vec3{0, 0, 1};
  float level = std::hypot(forward.x, forward.z);
  float pitch = std::atan2(-forward.y, level);
  // Looking straight up or down, turns about y and z are the same: all of it counts as y.
  if (level < 1e-3f) return {FullCircle(pitch), FullCircle(std::atan2(-right.z, right.x)), 0};
  return {FullCircle(pitch), FullCircle(std::atan2(forward.x, forward.z)),
          FullCircle(std::atan2(right.y, up.y))};
}

Quat Quat::Normalised() const {
  float square = Dot(*this, *this);
  // What is already of unit length returns unchanged, so repeated calls add no rounding.
  if (std::abs(square - 1) < 1e-6f) return *this;
  float length = std::sqrt(square);
  return length > 0 ? Quat{x / length, y / length, z / length, w / length} : Quat();
}

Quat Quat::Inverse() const {
  Quat unit = Normalised();
  // Negating the axis inverts a rotation only at unit length.
  return {-unit.x, -unit.y, -unit.z, unit.w};
}

Quat operator*(Quat a, Quat b) {
  a = a.Normalised(), b = b.Normalised();
  // The product applies b first, then a.
  return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x,
          a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vec3 operator*(Quat rotation, Vec3 vector) {
  rotation = rotation.Normalised();
  Vec3 axis{rotation.x, rotation.y, rotation.z};
  // Turns the vector with two cross products. Half a turn about z has w = 0: for {1, 0, 0},
  // `turned` is {0, 2, 0}, the last product is {-2, 0, 0}, and the sum {-1, 0, 0}.
  Vec3 turned = Cross(axis, vector) * 2;
  return vector + turned * rotation.w + Cross(axis, turned);
}

Quat Slerp(Quat a, Quat b, float t) {
  a = a.Normalised(), b = b.Normalised(), t = Clamp01(t);
  // A quaternion and its negative are the same rotation, so b's weight is negated when the two lie
  // more than 90 degrees apart as quaternions.
  float cosine = Dot(a, b), sign = cosine < 0 ? -1 : 1;  // the shorter way round
  float angle = std::acos(std::min(std::abs(cosine), 1.f));
  float fromA = 1 - t, fromB = t;
  // For tiny angles the plain weights are close enough. The usual division by the sine of the
  // angle is left out, since normalising the result does the same.
  if (angle > 1e-3f) fromA = std::sin(fromA * angle), fromB = std::sin(fromB * angle);
  fromB *= sign;
  return Quat{a.x * fromA + b.x * fromB, a.y * fromA + b.y * fromB, a.z * fromA + b.z * fromB,
              a.w * fromA + b.w * fromB}
      .Normalised();
}

Quat RotateTowards(Quat from, Quat to, float mostDegrees) {
  float cosine = std::min(std::abs(Dot(from.Normalised(), to.Normalised())), 1.f);
  // The angle between quaternions is half the turn between rotations, hence the 2. With a turn of
  // 90 degrees and a limit of 30, Slerp gets a third.
  float degrees = 2 * std::acos(cosine) / kRadians;
  return degrees <= mostDegrees ? to.Normalised() : Slerp(from, to, mostDegrees / degrees);
}

Rect Rect::Common(const Rect& o) const {
  float left = std::max(x, o.x), bottom = std::max(y, o.y);
  // Rectangles that don't meet give size 0, not a negative one: spans 0 to 2 and 5 to 6 give left
  // 5 and width 0.
  return {left, bottom, std::max(std::min(Right(), o.Right()) - left, 0.f),
          std::max(std::min(Top(), o.Top()) - bottom, 0.f)};
}

void Bounds::Include(Vec3 p) {
  min = {std::min(min.x, p.x), std::min(min.y, p.y), std::min(min.z, p.z)};
  max = {std::max(max.x, p.x), std::max(max.y, p.y), std::max(max.z, p.z)};
}

Color Color::FromHex(std::string_view rrggbb) {
  std::uint32_t bits = 0;
  auto [end, error] = std::from_chars(rrggbb.data(), rrggbb.data() + rrggbb.size(), bits, 16);
  bool isWhole = error == std::errc() && end == rrggbb.data() + rrggbb.size();
  if (!isWhole || (rrggbb.size() != 6 && rrggbb.size() != 8)) return Color();
  // Six digits mean full opacity: "ff8000" is read as "ff8000ff".
  if (rrggbb.size() == 6) bits = bits << 8 | 0xFF;
  return FromBytes(bits >> 24, bits >> 16 & 0xFF, bits >> 8 & 0xFF, bits & 0xFF);
}

Text Color::Hex() const {
  // Adding 0.5 rounds to the nearest byte, so 0.5 gives 128. Alpha is not written.
  auto byte = [](float part) { return static_cast<unsigned>(Clamp01(part) * 255 + 0.5f); };
  char hex[7];
  std::snprintf(hex, sizeof hex, "%02x%02x%02x", byte(r), byte(g), byte(b));
  return hex;
}

Color Lerp(Color a, Color b, float t) {
  t = Clamp01(t);
  return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

Curve Curve::Parse(std::string_view points) {
  Curve curve;
  for (const Text& point : Text(points).SplitFilled(" ")) {
    int comma = std::max(point.Find(","), 0);
    auto x = ParseFloat(point.Sub(0, comma)), y = ParseFloat(point.Sub(comma + 1));
    // Two points may share an x, which makes a step; At() then takes the later one's y from that x
    // on.
    if (!x || !y || (!curve.m_points.empty() && *x < curve.m_points.back().x)) {
      Throw("no curve of points from left to right: " + std::string(points));
    }
    curve.m_points.push_back({*x, *y});
  }
  return curve;
}

float Curve::At(float t) const {
  if (m_points.empty()) return Clamp01(t);
  auto next = std::find_if(m_points.begin(), m_points.end(), [t](Vec2 point) { return point.x > t; });
  // Left of the first point its y holds; this must return before next[-1] is read.
  if (next == m_points.begin()) return next->y;
  Vec2 last = next[-1];
  // Here last.x <= t < next->x, so the divisor is above 0. Between points 0,0 and 2,10, a t of 0.5
  // gives 2.5.
  return next == m_points.end() ? last.y : Lerp(last.y, next->y, (t - last.x) / (next->x - last.x));
}
