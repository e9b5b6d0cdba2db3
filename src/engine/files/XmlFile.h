#pragma once

#include <initializer_list>
#include <optional>
#include <pugixml.hpp>
#include <set>
#include <string>
#include <string_view>

#include "engine/Geometry.h"

// An XML file that people write, such as a layout, clip or figure: one line a thing, attributes for what differs from
// the default. The getters return `otherwise` if the attribute is missing or can't be read; the latter is logged with
// file and line.
class XmlFile {
 public:
  // Returns false and logs an error if the file is missing or broken.
  bool load(std::string_view name);
  pugi::xml_node getRoot() const { return _document.document_element(); }

  // Logs the problem with the file and the line of `at`. The same complaint is logged only once, however often the line
  // is read.
  void complain(pugi::xml_node at, std::string_view problem) const;
  // Complains about each attribute of `at` whose name isn't in the list.
  void expectOnly(pugi::xml_node at, std::initializer_list<std::string_view> attributes) const;

  float readNumber(pugi::xml_node at, const char* attribute, float otherwise = 0) const;
  bool readFlag(pugi::xml_node at, const char* attribute, bool otherwise = false) const;
  // Reads a text such as "12,-4". A single number stands for both.
  Vec2 readPair(pugi::xml_node at, const char* attribute, Vec2 otherwise = {}) const;
  Size readSize(pugi::xml_node at, const char* attribute, Size otherwise = {}) const;
  // Reads a text such as "#ff8800".
  Color readColor(pugi::xml_node at, const char* attribute, Color otherwise = {}) const;

 private:
  pugi::xml_document _document;
  std::string _text, _place;
  mutable std::set<std::string> _told;
};

// Up to 8 numbers that were read from a text.
struct NumberList {
  static constexpr int kMost = 8;
  float items[kMost] = {};
  int count = 0;
};
// Reads numbers between commas or blanks, such as "1,2.5 -3". Returns std::nullopt if the text holds anything else, or
// more numbers than `most`.
std::optional<NumberList> parseNumbers(std::string_view text, int most = NumberList::kMost);
// Returns std::nullopt unless the text has the form "#rrggbb".
std::optional<Color> parseColor(std::string_view text);
