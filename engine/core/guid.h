// The identifier of every row, card, player, offer and prize.
#pragma once

#include <array>
#include <compare>
#include <cstdint>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

/// Raised for a text that can't be read as what it should be.
class FormatError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// 16 bytes in the common mixed order: the first three groups of the text form lie least significant byte first.
/// All zero means "invalid"; ordering and hashing work on the bytes, not on the text.
class GUID {
public:
    static constexpr size_t N = 16;
    static const GUID Invalid;

    constexpr GUID() = default;
    /// An empty text gives the invalid GUID; one that is no GUID raises FormatError.
    explicit GUID(std::string_view text) { Set(text); }
    explicit GUID(std::span<const uint8_t, N> bytes) { Set(bytes); }

    void Set(std::string_view text);
    void Set(std::span<const uint8_t, N> bytes) { std::memcpy(m_bytes.data(), bytes.data(), N); }

    /// A new random GUID.
    static GUID Generate();

    const std::array<uint8_t, N>& ToByteArray() const { return m_bytes; }
    std::string ToString() const;
    bool IsValid() const { return *this != GUID(); }

    /// Compares byte by byte: below, at or above 0, like the difference of the first bytes that differ.
    int CompareTo(const GUID& other) const;
    int32_t GetHashCode() const;

    friend bool operator==(const GUID& a, const GUID& b) {
        return std::memcmp(a.m_bytes.data(), b.m_bytes.data(), N) == 0;
    }
    friend std::strong_ordering operator<=>(const GUID& a, const GUID& b) {
        return std::memcmp(a.m_bytes.data(), b.m_bytes.data(), N) <=> 0;
    }

private:
    alignas(8) std::array<uint8_t, N> m_bytes{};
};

inline constexpr GUID GUID::Invalid{};

}  // namespace engine

/// For look-ups only: quicker than GetHashCode, whose values others rely on.
template <>
struct std::hash<engine::GUID> {
    size_t operator()(const engine::GUID& guid) const noexcept {
        uint64_t halves[2];
        std::memcpy(halves, guid.ToByteArray().data(), sizeof halves);
        uint64_t h = (halves[0] ^ (halves[1] * 0x9E3779B97F4A7C15ull)) * 0xD6E8FEB86659FD93ull;
        return h ^ (h >> 32);
    }
};
