#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Tovin {

// Not used by the game yet.
// The words of a BigInteger: two's complement, least significant first, no more of them than needed. Beyond
// the last word its sign goes on forever.
struct DigitsArray {
    static constexpr uint32_t AllBits = 0xFFFFFFFF;
    static constexpr uint32_t HiBitSet = 0x80000000;

    explicit DigitsArray(std::vector<uint32_t> words = {0});
    bool IsNegative() const { return (m_data.back() & HiBitSet) != 0; }
    uint32_t At(size_t i) const { return i < m_data.size() ? m_data[i] : IsNegative() ? AllBits : 0; }
    bool operator==(const DigitsArray&) const = default;

    std::vector<uint32_t> m_data;
};

// A whole number of any size, for counters that outgrow 64 bits. Dividing rounds towards zero and throws
// std::domain_error for a divisor of 0.
class BigInteger {
public:
    BigInteger() = default;
    template <std::integral T>
    BigInteger(T value) : BigInteger(static_cast<uint64_t>(value), std::signed_integral<T> && value < 0) {}
    explicit BigInteger(DigitsArray digits) : m_digits(std::move(digits)) {}
    // Bytes of a number that isn't negative, most significant first.
    explicit BigInteger(std::span<const uint8_t> bytes);
    // Digits of either case, with white space around and a "-" before them. Throws std::out_of_range.
    explicit BigInteger(std::string_view digits, int radix = 10);

    static BigInteger Add(const BigInteger& a, const BigInteger& b);
    static BigInteger Subtract(const BigInteger& a, const BigInteger& b) { return Add(a, Negate(b)); }
    static BigInteger Negate(const BigInteger& a) { return Add(OnesComplement(a), 1); }
    static BigInteger Multiply(const BigInteger& a, const BigInteger& b);
    static BigInteger Divide(const BigInteger& a, const BigInteger& b);
    static BigInteger Modulus(const BigInteger& a, const BigInteger& b);
    static BigInteger Abs(const BigInteger& a) { return a.IsNegative() ? Negate(a) : a; }
    static BigInteger Increment(const BigInteger& a) { return Add(a, 1); }
    static BigInteger Decrement(const BigInteger& a) { return Add(a, -1); }

    static BigInteger BitwiseAnd(const BigInteger& a, const BigInteger& b);
    static BigInteger BitwiseOr(const BigInteger& a, const BigInteger& b);
    static BigInteger Xor(const BigInteger& a, const BigInteger& b);
    static BigInteger OnesComplement(const BigInteger& a);
    static BigInteger LeftShift(const BigInteger& a, int bits);
    static BigInteger RightShift(const BigInteger& a, int bits); // keeps the sign

    // Negative, zero or positive.
    static int Compare(const BigInteger& a, const BigInteger& b);
    int CompareTo(const BigInteger& other) const { return Compare(*this, other); }
    bool Equals(const BigInteger& other) const { return m_digits == other.m_digits; }
    int GetHashCode() const;
    bool IsNegative() const { return m_digits.IsNegative(); }
    bool IsZero() const { return m_digits.m_data.size() == 1 && m_digits.m_data[0] == 0; }

    // Only radix 10 writes a sign. Throws std::out_of_range for a radix outside 2 to 36.
    std::string ToString(int radix = 10) const;
    // The words themselves, so -1 reads "FFFFFFFF".
    std::string ToHexString() const;

    // The lowest bits, as a cast between whole numbers gives them.
    template <std::integral T> explicit operator T() const {
        return static_cast<T>(uint64_t{m_digits.At(1)} << 32 | m_digits.At(0));
    }

    friend BigInteger operator+(const BigInteger& a, const BigInteger& b) { return Add(a, b); }
    friend BigInteger operator-(const BigInteger& a, const BigInteger& b) { return Subtract(a, b); }
    friend BigInteger operator*(const BigInteger& a, const BigInteger& b) { return Multiply(a, b); }
    friend BigInteger operator/(const BigInteger& a, const BigInteger& b) { return Divide(a, b); }
    friend BigInteger operator%(const BigInteger& a, const BigInteger& b) { return Modulus(a, b); }
    friend BigInteger operator&(const BigInteger& a, const BigInteger& b) { return BitwiseAnd(a, b); }
    friend BigInteger operator|(const BigInteger& a, const BigInteger& b) { return BitwiseOr(a, b); }
    friend BigInteger operator^(const BigInteger& a, const BigInteger& b) { return Xor(a, b); }
    BigInteger operator-() const { return Negate(*this); }
    BigInteger operator~() const { return OnesComplement(*this); }
    BigInteger operator<<(int bits) const { return LeftShift(*this, bits); }
    BigInteger operator>>(int bits) const { return RightShift(*this, bits); }
    BigInteger& operator++() { return *this = Increment(*this); }
    BigInteger& operator--() { return *this = Decrement(*this); }
    bool operator==(const BigInteger& other) const { return Equals(other); }
    std::strong_ordering operator<=>(const BigInteger& other) const { return CompareTo(other) <=> 0; }

private:
    BigInteger(uint64_t bits, bool isNegative);

    DigitsArray m_digits;
};

class BigIntHelper {
public:
    // "1234567" in groups of 3 is "1,234,567".
    static std::string Convert2CurrencyFormat(std::string_view msg, int offset);
};

} // namespace Tovin
