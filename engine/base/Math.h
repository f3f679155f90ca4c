// Vectors, rotations, rectangles and colours: plain values. y is up, +z forward, +x right (left-handed), so a
// positive turn about x looks down; a rotation from Euler degrees turns about z, then x, then y.
#pragma once

#include <cmath>
#include <cstdint>
#include <vector>

#include "engine/base/Text.h"

inline float Clamp01(float x) {
  return x > 0 ? (x < 1 ? x : 1) : 0;
}  // not-a-number gives 0
// The lower bound wins when high is below low.
template <class T>
T Clamp(T x, T low, T high) {
  return x > high ? (high < low ? low : high) : x < low ? low : x;
}
inline float Lerp(float a, float b, float t) {
  return a + (b - a) * Clamp01(t);
}
// Truncates toward zero; out of range saturates, not-a-number gives 0.
std::int32_t TruncateToInt(double x);

struct Vec2 {
  float x = 0, y = 0;
  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator*(Vec2 a, float s) { return {a.x * s, a.y * s}; }
  friend bool operator==(Vec2, Vec2) = default;
  float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;
  friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
  friend Vec3 operator*(Vec3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
  friend Vec3 operator/(Vec3 a, float s) { return a * (1 / s); }
  Vec3& operator+=(Vec3 b) { return *this = *this + b; }
  // Equal within 0.00001.
  friend bool operator==(Vec3 a, Vec3 b) { return (a - b).SquaredLength() < 1e-10f; }
  float SquaredLength() const { return x * x + y * y + z * z; }
  float Length() const { return std::sqrt(SquaredLength()); }
  Vec3 Normalised() const;  // zero stays zero
  Vec2 XY() const { return {x, y}; }
};
inline float Dot(Vec3 a, Vec3 b) {
  return a.x * b.x + a.y * b.y + a.z * b.z;
}
inline Vec3 Cross(Vec3 a, Vec3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Distance(Vec3 a, Vec3 b) {
  return (a - b).Length();
}
inline Vec3 Scaled(Vec3 a, Vec3 b) {
  return {a.x * b.x, a.y * b.y, a.z * b.z};
}
Vec3 Lerp(Vec3 a, Vec3 b, float t);  // t clamped to 0..1
Vec3 MoveTowards(Vec3 from, Vec3 to, float most);

struct Vec4 {
  float x = 0, y = 0, z = 0, w = 0;
  friend bool operator==(Vec4, Vec4) = default;
};

// Four numbers that are not normalised are accepted: (0, 0, 180, 0) is half a turn about z, (0, 0, 0, 0)
// none.
struct Quat {
  float x = 0, y = 0, z = 0, w = 1;
  static Quat FromEuler(Vec3 degrees);
  static Quat Between(Vec3 from, Vec3 to);  // turns one direction into the other
  static Quat About(Vec3 axis, float degrees);
  static Quat Looking(Vec3 direction, Vec3 up = {0, 1, 0});  // +z along the direction
  Vec3 Euler() const;                                        // 0 to 360 degrees each
  Quat Normalised() const;
  Quat Inverse() const;
  friend Quat operator*(Quat a, Quat b);  // first b, then a
  friend Vec3 operator*(Quat rotation, Vec3 vector);
  friend bool operator==(Quat, Quat) = default;
};
Quat Slerp(Quat a, Quat b, float t);
Quat RotateTowards(Quat from, Quat to, float mostDegrees);

// Contains its lower edges, not its upper ones; two overlap when they share more than an edge.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;  // the lower left corner
  float Right() const { return x + width; }
  float Top() const { return y + height; }
  Vec2 Centre() const { return {x + width / 2, y + height / 2}; }
  Vec2 Size() const { return {width, height}; }
  bool Contains(Vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
  bool Overlaps(const Rect& o) const { return o.x < Right() && o.Right() > x && o.y < Top() && o.Top() > y; }
  Rect Common(const Rect& o) const;  // what both cover; no size below 0
  friend bool operator==(const Rect&, const Rect&) = default;
};

struct Bounds {
  Vec3 min, max;
  Vec3 Centre() const { return (min + max) * 0.5f; }
  Vec3 Size() const { return max - min; }
  Rect Area() const { return {min.x, min.y, max.x - min.x, max.y - min.y}; }  // seen from the front
  void Include(Vec3 p);
};

struct Ray {
  Vec3 origin, direction;
  Vec3 At(float distance) const { return origin + direction * distance; }
};

struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  static Color FromBytes(int r, int g, int b, int a = 255) {
    return {r / 255.f, g / 255.f, b / 255.f, a / 255.f};
  }
  static Color FromHex(std::string_view rrggbb);  // also rrggbbaa; white when it is neither
  Text Hex() const;                               // "rrggbb"
  friend Color operator*(Color c, float s) { return {c.r * s, c.g * s, c.b * s, c.a * s}; }
  friend Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
  friend bool operator==(Color, Color) = default;
};
Color Lerp(Color a, Color b, float t);

// A curve over 0..1, set in files as points "0,0 0.5,1.2 1,1".
class Curve {
 public:
  Curve() = default;  // the straight line from 0 to 1
  static Curve Parse(std::string_view points);
  float At(float t) const;

 private:
  std::vector<Vec2> m_points;
};
