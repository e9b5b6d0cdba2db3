/*
 * Checks how StringFormat writes numbers, texts and Values, with and without a given form.
 */
#include <gtest/gtest.h>

#include "foundation/Format.h"

TEST(StringFormatTest, WritesNumbersAsPeopleReadThemOrInTheFormAskedFor) {
  // As a double, 0.07 * 100 is 7.000000000000001. An empty Value writes nothing.
  EXPECT_EQ(StringFormat("{} {} {}{}", 0.07 * 100, Value("text"), true, Value()), "7 text true");
  EXPECT_EQ(StringFormat("{:02}:{:02} {:>3}", 5, Value(7), Value("a")), "05:07   a");
  EXPECT_EQ(StringFormat("{:.1f} {:.2f} {:d}", 1.26, Value(3), Value(4.0)), "1.3 3.00 4");
}
