/*
 * Checks the engine's vectors, turns, bounds, colours and curves against answers that can be
 * worked out by hand. The tests share no changing state, only the three axes, Show and a macro
 * that compares vectors by their distance, so they can run in any order. Turns are mostly judged
 * by where they take an axis, since different numbers can describe the same turn.
 */
#include "engine/base/Math.h"

#include <gtest/gtest.h>

#include <limits>

#include "engine/base/Error.h"

namespace {

constexpr Vec3 kRight{1, 0, 0}, kUp{0, 1, 0}, kForward{0, 0, 1};

std::string Show(Vec3 v) {
  return Str(v.x, " ", v.y, " ", v.z).String();
}

// A distance that is not a number fails too, as no comparison with it holds. The preprocessor
// splits arguments at commas that only braces enclose, so a Vec3{0, 4, 0} needs parentheses around
// it. On failure the arguments are evaluated a second time for the message.
#define EXPECT_NEAR_VEC(a, b) EXPECT_LT(Distance(a, b), 1e-4f) << Show(a) << ", not " << Show(b)

TEST(Math, TurnsAboutTheAxesOfTheWorld) {
  EXPECT_NEAR_VEC(Cross(kUp, kForward), kRight);
  EXPECT_NEAR_VEC(Quat::FromEuler({90, 0, 0}) * kForward, -kUp);  // looks down
  EXPECT_NEAR_VEC(Quat::FromEuler({0, 90, 0}) * kForward, kRight);
  EXPECT_NEAR_VEC(Quat::FromEuler({0, 0, 90}) * kRight, kUp);
  // First about z, then x, then y.
  EXPECT_NEAR_VEC(Quat::FromEuler({90, 90, 90}) * kRight, (Quat::About(kUp, 90) * kForward));
  // With three different angles a wrong order cannot pass by chance: 50 about z is applied first,
  // then 30 about x, then 40 about y.
  EXPECT_NEAR_VEC(
      Quat::FromEuler({30, 40, 50}) * Vec3({1, 2, 3}),
      Quat::About(kUp, 40) * (Quat::About(kRight, 30) * (Quat::About(kForward, 50) * Vec3({1, 2, 3}))));
}

TEST(Math, GivesEulerDegreesBack) {
  // At 90 and 270 about x, the turns about y and z share one axis and cannot be told apart. Those
  // cases have z at 0, so Euler() has to give the whole turn to y. {0, 180, 0} must not come back
  // as its equal {180, 0, 180}.
  const Vec3 cases[] = {{0, 0, 0}, {30, 40, 50}, {350, 200, 300}, {90, 70, 0}, {270, 70, 0}, {0, 180, 0}};
  for (Vec3 degrees : cases)
    EXPECT_NEAR(Distance(Quat::FromEuler(degrees).Euler(), degrees), 0, 0.02) << Show(degrees);
  // Here z is not 0, so the degrees themselves need not come back, only the same turn. kRight
  // shows it; kForward would point up whatever y and z are.
  Quat straightUp = Quat::FromEuler({-90, 20, 30});
  EXPECT_NEAR_VEC(Quat::FromEuler(straightUp.Euler()) * kRight, straightUp * kRight);
}

TEST(Math, AcceptsFourNumbersThatAreNotNormalised) {
  // The first has a length of 180 and must still turn without stretching. The second has no length
  // to divide by and counts as no turn, also within a product.
  Quat half{0, 0, 180, 0}, none{0, 0, 0, 0};
  EXPECT_NEAR_VEC(half * kRight, -kRight);
  EXPECT_NEAR_VEC(half * half.Inverse() * kRight, kRight);
  EXPECT_NEAR_VEC(none * kRight, kRight);
  EXPECT_NEAR_VEC(none * half * kRight, -kRight);
}

TEST(Math, TurnsTowardsDirections) {
  // Opposite pairs are among them, for which the axis of the turn is not determined, and straight
  // up and down, where the direction gives no hint of what is upright.
  const Vec3 directions[] = {kRight, -kRight, kUp, -kUp, kForward, -kForward, {1, 2, 3}, {-3, 1, -2}};
  for (Vec3 to : directions) {
    EXPECT_NEAR_VEC(Quat::Looking(to) * kForward, to.Normalised());
    for (Vec3 from : directions)
      EXPECT_NEAR_VEC(Quat::Between(from, to) * from.Normalised(), to.Normalised());
    EXPECT_NEAR((Quat::Looking(to) * kRight).y, 0, 1e-4);  // upright
  }
  EXPECT_NEAR_VEC(Quat::Looking(kForward, kRight) * kUp, kRight);
  EXPECT_NEAR_VEC(Quat::Looking({}) * kForward, kForward);

  Quat quarter = Quat::About(kUp, 90);
  EXPECT_NEAR_VEC(Slerp(Quat(), quarter, 1 / 3.f) * kForward, Quat::About(kUp, 30) * kForward);
  // The short way from 350 to 10 leads through 0. The long way would have its middle at 180 and
  // look back.
  EXPECT_NEAR_VEC(Slerp(Quat::About(kUp, 350), Quat::About(kUp, 10), 0.5f) * kForward, kForward);
  EXPECT_NEAR_VEC(RotateTowards(Quat(), quarter, 20) * kForward, Quat::About(kUp, 20) * kForward);
  // The step is in degrees and larger than the 90 that are left, so it stops at the goal.
  EXPECT_NEAR_VEC(RotateTowards(Quat(), quarter, 200) * kForward, kRight);
}

TEST(Math, Moves) {
  EXPECT_NEAR_VEC(MoveTowards({}, {0, 10, 0}, 4), (Vec3{0, 4, 0}));
  EXPECT_NEAR_VEC(MoveTowards({}, kUp, 4), kUp);
  EXPECT_NEAR_VEC(Vec3().Normalised(), Vec3());
}

TEST(Math, KeepsNumbersInBounds) {
  EXPECT_EQ(TruncateToInt(-2.9), -2);
  // 0.6f is a little more than 0.6, so the quotient lies just under 100 and loses its fraction.
  EXPECT_EQ(TruncateToInt(60 / 0.6f), 99);
  // A plain cast of a number outside the range is undefined in C++; here the nearest bound is
  // expected, and 0 for NaN.
  EXPECT_EQ(TruncateToInt(1e10), std::numeric_limits<std::int32_t>::max());
  EXPECT_EQ(TruncateToInt(-std::numeric_limits<double>::infinity()),
            std::numeric_limits<std::int32_t>::min());
  EXPECT_EQ(TruncateToInt(std::nan("")), 0);
  // The bounds are the wrong way round, and the lower one wins.
  EXPECT_EQ(Clamp(5, 7, 3), 7);
  // In x they share 2 to 4. In y one ends at 4 and the other begins at 6, which gives a height of
  // 0 rather than -2.
  EXPECT_EQ((Rect{0, 0, 4, 4}.Common({2, 6, 4, 4})), (Rect{2, 6, 2, 0}));
}

TEST(Math, ReadsColoursAndCurves) {
  EXPECT_EQ(Color::FromHex("ff8000"), Color::FromBytes(255, 128, 0));
  EXPECT_EQ(Color::FromHex("00000080"), Color::FromBytes(0, 0, 0, 128));
  // Some of these have the right length, but a space or a sign in place of a digit, which the C
  // library's number parsers would let pass at the start.
  for (auto bad : {"", "fff", "gg0000", "ff 000", "-f0000", "#ff0000"})
    EXPECT_EQ(Color::FromHex(bad), Color());
  EXPECT_EQ(Color::FromHex("ff8000").Hex(), "ff8000");
  EXPECT_EQ((Color{2, -1, 0}).Hex(), "ff0000");

  EXPECT_EQ(Curve().At(0.3f), 0.3f);
  // Two keys at 0.5 make a jump: the value climbs from 1 to 2, then falls from 4 to 0. So 0.25
  // gives 1.5 and 0.75 gives 2, and outside the keys the nearest end holds.
  Curve jump = Curve::Parse("0,1 0.5,2 0.5,4 1,0");
  EXPECT_EQ(jump.At(-1), 1);
  EXPECT_EQ(jump.At(0.25f), 1.5f);
  EXPECT_EQ(jump.At(0.75f), 2);
  EXPECT_EQ(jump.At(2), 0);
  EXPECT_THROW(Curve::Parse("0,0 1"), Error);
  // Times that go back are refused, like a key without its value in the line before.
  EXPECT_THROW(Curve::Parse("1,0 0,1"), Error);
}

}  // namespace
