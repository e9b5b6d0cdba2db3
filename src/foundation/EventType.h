#pragma once

#include <cstdint>
#include <string_view>

// The type of an event, made from its name. Types are compared by a hash of the name, which is computed at compile
// time.
struct EventType {
  constexpr EventType() = default;
  constexpr explicit EventType(std::string_view eventName) : name(eventName), hash(hashOf(eventName)) {}

  static constexpr uint64_t hashOf(std::string_view text) {
    uint64_t h = 0xcbf29ce484222325ull;
    for (char c : text) h = (h ^ static_cast<unsigned char>(c)) * 0x100000001b3ull;
    return h;
  }

  std::string_view name;
  uint64_t hash = 0;

  friend constexpr bool operator==(EventType a, EventType b) { return a.hash == b.hash; }
};

// Defines an event type: `DEFINE_EVENT(EVT_MAIL_CHANGED);`
#define DEFINE_EVENT(NAME) \
  inline constexpr EventType NAME { #NAME }
