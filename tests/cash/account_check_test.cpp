/*
 * Checks which texts pass as phone numbers and as email addresses, mostly with pairs just inside
 * and just outside the rules.
 */
#include "cash/ui/cashout/account_check.h"

#include <gtest/gtest.h>

#include <string>

namespace AccountCheck = Corvanta::Game::AccountCheck;

TEST(AccountCheck, TellsPhoneNumbers) {
    // Digits and dashes both count towards the length, which must be 9 to 14.
    for (const char* number : {"0812-345-6789", "081234567", "08123456789012", "---------"})
        EXPECT_TRUE(AccountCheck::IsPhoneNumber(number)) << number;
    for (const char* other : {"", "08123456", "081234567890123", "0812345678a", "0812 345 678", "٠١٢٣٤٥٦٧٨٩"})
        EXPECT_FALSE(AccountCheck::IsPhoneNumber(other)) << other;
}

TEST(AccountCheck, TellsEmailAddresses) {
    for (const char* address : {"a@b.c", "jo.ann-e_2@mail.my-host.org", "_@1.2", "a.b.c@d.e"})
        EXPECT_TRUE(AccountCheck::IsEmailAddress(address)) << address;
    for (const char* other : {"", "@", "a@b", "a@b-c", "a@b.c-d", "a..b@c.d", ".a@b.c", "a.@b.c", "a-.b@c.d",
                              "a@.b.c", "a@b.c.", "a@b_c.d", "a@b@c.d", "é@b.c", "a b@c.d", "a@b.c\n"})
        EXPECT_FALSE(AccountCheck::IsEmailAddress(other)) << other;
    // A very long name must get a plain no, without exhausting the stack as a recursive matcher
    // might.
    EXPECT_FALSE(AccountCheck::IsEmailAddress(std::string(100'000, 'a') + "@b.c"));
}
