/*
 * Does whole number arithmetic of any length on 32-bit words, lowest word first, in two's
 * complement. Each result passes through DigitsArray, which strips surplus sign words, so equal
 * values have equal words. Addition, shifts and bit operations work on the signed words directly
 * and rely on At to continue the sign past the end. Multiplication and division work on absolute
 * values and set the sign afterwards.
 */
#include "framework/core/maths/big_integer.h"

#include <algorithm>
#include <functional>
#include <stdexcept>
#include <utility>

#include "framework/core/text/helper_text.h"

namespace Tovin {
namespace {

using Words = std::vector<uint32_t>;

template <class Join> BigInteger Combine(const DigitsArray& a, const DigitsArray& b, Join&& join) {
    Words words(std::max(a.m_data.size(), b.m_data.size()));
    // The shorter number is continued by its sign, so a negative one acts as if it had endless
    // leading ones.
    for (size_t i = 0; i < words.size(); ++i) words[i] = join(a.At(i), b.At(i));
    return BigInteger(DigitsArray(std::move(words)));
}

// Of a value that isn't negative, in place. Returns the remainder.
uint32_t DivideByWord(Words& words, uint32_t divisor) {
    uint64_t rest = 0;
    for (size_t i = words.size(); i-- > 0;) {
        // The rest is below the divisor, so each quotient fits one word. For 2^32 / 10 the upper
        // word gives 0, rest 1, and the lower one 429496729, rest 6.
        rest = rest << 32 | words[i];
        words[i] = static_cast<uint32_t>(rest / divisor);
        rest %= divisor;
    }
    return static_cast<uint32_t>(rest);
}

// Quotient and remainder of values that aren't negative.
std::pair<BigInteger, BigInteger> DivideSizes(const DigitsArray& dividend, const DigitsArray& divisor) {
    Words quotient = dividend.m_data;
    if (divisor.m_data.size() == 1) {
        const uint32_t rest = DivideByWord(quotient, divisor.m_data[0]);
        return {BigInteger(DigitsArray(std::move(quotient))), rest};
    }
    // Long division by hand, one binary digit at a time: these numbers are short.
    std::fill(quotient.begin(), quotient.end(), 0);
    const BigInteger by(divisor);
    BigInteger rest;
    for (size_t bit = dividend.m_data.size() * 32; bit-- > 0;) {
        // Brings down the next bit. The rest was below the divisor, so after doubling one
        // subtraction is enough. In small numbers, 13 / 5 takes the bits 1101: the rest becomes 1,
        // 3, 6 and, less 5, 1, then 3. The quotient is binary 10, the rest 3.
        rest = (rest << 1) + (dividend.m_data[bit / 32] >> (bit % 32) & 1);
        if (rest < by) continue;
        rest = rest - by;
        quotient[bit / 32] |= 1u << (bit % 32);
    }
    return {BigInteger(DigitsArray(std::move(quotient))), rest};
}

int DigitValue(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'A' && c <= 'Z') return c - 'A' + 10;
    if (c >= 'a' && c <= 'z') return c - 'a' + 10;
    // Above every digit value, so the parser's check against the radix refuses the character.
    return 99;
}

} // namespace

DigitsArray::DigitsArray(std::vector<uint32_t> words) : m_data(std::move(words)) {
    if (m_data.empty()) m_data.push_back(0);
    while (m_data.size() > 1) {
        // The top word may go only if the one below already shows the same sign. {5, 0} becomes
        // {5}, but {0x80000000, 0} keeps its zero, without which it would read as negative.
        const bool isNegative = (m_data[m_data.size() - 2] & HiBitSet) != 0;
        if (m_data.back() != (isNegative ? AllBits : 0)) break;
        m_data.pop_back();
    }
}

// The third word carries the sign, so that 64 bits with the top one set can still be a positive
// value.
BigInteger::BigInteger(uint64_t bits, bool isNegative)
    : m_digits({static_cast<uint32_t>(bits), static_cast<uint32_t>(bits >> 32),
                isNegative ? DigitsArray::AllBits : 0}) {}

BigInteger::BigInteger(std::span<const uint8_t> bytes) {
    // One word more than the full ones leaves a zero byte at the top, so the value is never
    // negative. The bytes come highest first: 01 02 gives 258, and no bytes give 0.
    Words words(bytes.size() / 4 + 1);
    for (size_t i = 0; i < bytes.size(); ++i) {
        words[i / 4] |= uint32_t{bytes[bytes.size() - 1 - i]} << (8 * (i % 4));
    }
    m_digits = DigitsArray(std::move(words));
}

BigInteger::BigInteger(std::string_view digits, int radix) {
    digits = Helper::Trim(digits);
    const bool isNegative = digits.starts_with('-');
    if (isNegative) digits.remove_prefix(1);
    BigInteger value;
    for (const char c : digits) {
        const int digit = DigitValue(c);
        if (digit >= radix) throw std::out_of_range("digits");
        // "ff" in radix 16 goes from 15 to 15 * 16 + 15 = 255. The sign is applied at the end; a
        // text without digits gives 0.
        value = value * radix + digit;
    }
    *this = isNegative ? -value : value;
}

BigInteger BigInteger::Add(const BigInteger& a, const BigInteger& b) {
    // The extra word gives the sum room for its sign: 0x7FFFFFFF + 1 stays positive. A carry out
    // of the top is dropped, which is how -1 + 1 comes to 0.
    Words words(std::max(a.m_digits.m_data.size(), b.m_digits.m_data.size()) + 1);
    uint64_t carry = 0;
    for (size_t i = 0; i < words.size(); ++i) {
        carry += uint64_t{a.m_digits.At(i)} + b.m_digits.At(i);
        words[i] = static_cast<uint32_t>(carry);
        carry >>= 32;
    }
    return BigInteger(DigitsArray(std::move(words)));
}

BigInteger BigInteger::Multiply(const BigInteger& a, const BigInteger& b) {
    const BigInteger sizeA = Abs(a), sizeB = Abs(b);
    const Words &left = sizeA.m_digits.m_data, &right = sizeB.m_digits.m_data;
    Words words(left.size() + right.size() + 1);
    for (size_t i = 0; i < left.size(); ++i) {
        uint64_t carry = 0;
        for (size_t j = 0; j < right.size(); ++j) {
            // Can't overflow: the largest product plus a full word and a full carry is exactly
            // 2^64 - 1.
            carry += uint64_t{left[i]} * right[j] + words[i + j];
            words[i + j] = static_cast<uint32_t>(carry);
            carry >>= 32;
        }
        // Assigned, not added, as no earlier row has reached this word.
        words[i + right.size()] = static_cast<uint32_t>(carry);
    }
    const BigInteger size{DigitsArray(std::move(words))};
    return a.IsNegative() == b.IsNegative() ? size : Negate(size);
}

BigInteger BigInteger::Divide(const BigInteger& a, const BigInteger& b) {
    if (b.IsZero()) throw std::domain_error("Division by zero");
    const BigInteger size = DivideSizes(Abs(a).m_digits, Abs(b).m_digits).first;
    // Rounds toward zero: -7 / 2 is -3.
    return a.IsNegative() == b.IsNegative() ? size : Negate(size);
}

BigInteger BigInteger::Modulus(const BigInteger& a, const BigInteger& b) {
    if (b.IsZero()) throw std::domain_error("Division by zero");
    const BigInteger size = DivideSizes(Abs(a).m_digits, Abs(b).m_digits).second;
    // The remainder takes the dividend's sign, so quotient * b + remainder gives a again: -7 by 2
    // leaves -1, as -3 * 2 - 1 = -7.
    return a.IsNegative() ? Negate(size) : size;
}

BigInteger BigInteger::BitwiseAnd(const BigInteger& a, const BigInteger& b) {
    return Combine(a.m_digits, b.m_digits, std::bit_and<uint32_t>());
}
BigInteger BigInteger::BitwiseOr(const BigInteger& a, const BigInteger& b) {
    return Combine(a.m_digits, b.m_digits, std::bit_or<uint32_t>());
}
BigInteger BigInteger::Xor(const BigInteger& a, const BigInteger& b) {
    return Combine(a.m_digits, b.m_digits, std::bit_xor<uint32_t>());
}
// -1 has all bits set, so each bit flips: 5 becomes -6.
BigInteger BigInteger::OnesComplement(const BigInteger& a) { return Xor(a, -1); }

BigInteger BigInteger::LeftShift(const BigInteger& a, int bits) {
    if (bits < 0) return RightShift(a, -bits);
    const auto whole = static_cast<size_t>(bits / 32);
    const int part = bits % 32;
    Words words(a.m_digits.m_data.size() + whole + 1);
    for (size_t i = whole; i < words.size(); ++i) {
        const uint64_t lower = i > whole ? a.m_digits.At(i - whole - 1) : 0;
        // Joined in 64 bits, so a part of 0 shifts by 32, which is still defined, and gives the
        // word itself. For 5 << 33, whole and part are 1: word 0 stays 0 and word 1 becomes 10.
        words[i] = static_cast<uint32_t>((uint64_t{a.m_digits.At(i - whole)} << 32 | lower) >> (32 - part));
    }
    return BigInteger(DigitsArray(std::move(words)));
}

BigInteger BigInteger::RightShift(const BigInteger& a, int bits) {
    if (bits < 0) return LeftShift(a, -bits);
    const auto whole = static_cast<size_t>(bits / 32);
    const int part = bits % 32;
    const size_t size = a.m_digits.m_data.size();
    // When every word is shifted out, one remains to hold the sign, giving 0 or -1.
    Words words(size > whole ? size - whole : 1);
    for (size_t i = 0; i < words.size(); ++i) {
        const uint64_t upper = a.m_digits.At(i + whole + 1);
        // Sign bits come in from above, so this rounds down: -5 >> 1 is -3, where Divide by 2
        // gives -2.
        words[i] = static_cast<uint32_t>((upper << 32 | a.m_digits.At(i + whole)) >> part);
    }
    return BigInteger(DigitsArray(std::move(words)));
}

int BigInteger::Compare(const BigInteger& a, const BigInteger& b) {
    // Signs are settled first, as the words are compared unsigned. Among numbers of the same sign
    // that order is right: -1 is 0xFFFFFFFF, above -2 as 0xFFFFFFFE.
    if (a.IsNegative() != b.IsNegative()) return a.IsNegative() ? -1 : 1;
    for (size_t i = std::max(a.m_digits.m_data.size(), b.m_digits.m_data.size()); i-- > 0;) {
        const uint32_t left = a.m_digits.At(i), right = b.m_digits.At(i);
        if (left != right) return left < right ? -1 : 1;
    }
    return 0;
}

int BigInteger::GetHashCode() const {
    uint32_t hash = 0;
    for (const uint32_t word : m_digits.m_data) hash = hash * 31 + word;
    return static_cast<int>(hash);
}

std::string BigInteger::ToString(int radix) const {
    if (radix < 2 || radix > 36) throw std::out_of_range("radix");
    if (IsZero()) return "0";
    // Kept apart from DigitsArray, whose words would lose the sign bit's room.
    Words rest = Abs(*this).m_digits.m_data;
    std::string text;
    while (!rest.empty()) {
        // The division takes off the lowest digit first, so the text is built backwards and
        // reversed at the end; the minus is added last to come out in front.
        text += "0123456789abcdefghijklmnopqrstuvwxyz"[DivideByWord(rest, static_cast<uint32_t>(radix))];
        while (!rest.empty() && rest.back() == 0) rest.pop_back();
    }
    if (IsNegative() && radix == 10) text += '-';
    std::reverse(text.begin(), text.end());
    return text;
}

std::string BigInteger::ToHexString() const {
    // Shows the two's complement words, not a signed number: -1 is "FFFFFFFF". Only the top word
    // goes without padding, so 2^32 gives "100000000".
    std::string text = Format("{0:X}", m_digits.m_data.back());
    for (size_t i = m_digits.m_data.size() - 1; i-- > 0;) text += Format("{0:X8}", m_digits.m_data[i]);
    return text;
}

std::string BigIntHelper::Convert2CurrencyFormat(std::string_view msg, int offset) {
    std::string text;
    for (size_t i = 0; i < msg.size(); ++i) {
        text += msg[i];
        // Counts the characters still to come, so groups form from the right: "1234567" with
        // offset 3 gets commas where 6 and 3 are left, giving "1,234,567". The offset must not be
        // 0, as it divides.
        const size_t left = msg.size() - 1 - i;
        if (left > 1 && left % static_cast<size_t>(offset) == 0) text += ',';
    }
    return text;
}

} // namespace Tovin
