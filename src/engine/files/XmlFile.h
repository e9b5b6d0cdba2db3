#pragma once

#include <initializer_list>
#include <optional>
#include <pugixml.hpp>
#include <set>
#include <string>
#include <string_view>

#include "engine/Geometry.h"

// A layout, clip or figure as people write it: one line a thing, attributes for what differs from the
// default. What can't be read is reported with file and line and counts as not written.
//
// For the engine's sources only.
class XmlFile {
 public:
  // False, with one log line, when the file is missing or broken.
  bool load(std::string_view name);
  pugi::xml_node getRoot() const { return _document.document_element(); }

  // Each complaint once, however often the line is read.
  void complain(pugi::xml_node at, std::string_view problem) const;
  // Complains about attributes that are none of these words.
  void expectOnly(pugi::xml_node at, std::initializer_list<std::string_view> attributes) const;

  float readNumber(pugi::xml_node at, const char* attribute, float otherwise = 0) const;
  bool readFlag(pugi::xml_node at, const char* attribute, bool otherwise = false) const;
  // "12,-4"; a single number counts for both.
  Vec2 readPair(pugi::xml_node at, const char* attribute, Vec2 otherwise = {}) const;
  Size readSize(pugi::xml_node at, const char* attribute, Size otherwise = {}) const;
  // "#rrggbb"
  Color readColor(pugi::xml_node at, const char* attribute, Color otherwise = {}) const;

 private:
  pugi::xml_document _document;
  std::string _text, _place;
  mutable std::set<std::string> _told;
};

// The numbers of "1,2.5 -3"; nothing when it holds anything else or more than `most`.
struct NumberList {
  static constexpr int kMost = 8;
  float items[kMost] = {};
  int count = 0;
};
std::optional<NumberList> parseNumbers(std::string_view text, int most = NumberList::kMost);
std::optional<Color> parseColor(std::string_view text);
