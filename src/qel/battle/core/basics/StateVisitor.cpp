#include "qel/battle/core/basics/StateVisitor.h"

#include <bit>
#include <cstdio>

void StateChecksum::add(uint64_t value) {
  _sum = (_sum ^ value) * 0x9fb21c651e98df25ull;
  _sum ^= _sum >> 32;
}

void StateChecksum::enter(const std::string& object) {
  for (char c : object) add(static_cast<unsigned char>(c));
}

// Adding 0 makes -0 a plain 0: the two are equal, so they must give the same checksum.
void StateChecksum::visitReal(const char*, double value) { add(std::bit_cast<uint64_t>(value + 0.0)); }
void StateChecksum::visitInteger(const char*, int64_t value) { add(static_cast<uint64_t>(value)); }

void StateLines::visitReal(const char* field, double value) {
  char text[40];
  std::snprintf(text, sizeof text, "%.17g", value);
  _lines.push_back(_object + " " + field + " " + text);
}

void StateLines::visitInteger(const char* field, int64_t value) {
  _lines.push_back(_object + " " + field + " " + std::to_string(value));
}
