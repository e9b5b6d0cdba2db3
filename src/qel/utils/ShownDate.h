#pragma once

#include <cstdint>
#include <string>

// These functions return a time as the player's language writes it. The examples are English.

// "2026-06-13"
std::string describeDate(int64_t seconds);
// "2026-06-13 18:30"
std::string describeDateAndTime(int64_t seconds);
// "13 Jun"
std::string describeDay(int64_t seconds);
// "13 Jun 18:30"
std::string describeDayAndTime(int64_t seconds);
// "Saturday 18:30"
std::string describeWeekdayAndTime(int64_t seconds);
