#pragma once

#include <initializer_list>
#include <string>

#include "engine/anim/Clip.h"
#include "qel/assets/Shorthand.h"

// The clips of the mint. Each event may bring a set of its own; a clip's name is a prefix and the name of the set.
class MintageArt {
 public:
  static constexpr std::string_view kDefaultMCName = "shengdantemai";

  explicit MintageArt(std::string_view flash = {})
      : _suffix("_" + std::string(flash.empty() ? kDefaultMCName : flash)) {}

  // Returns the name of the first clip that exists. If there is none, returns the first name.
  std::string getMovieClipByName(std::initializer_list<std::string_view> prefixes) const {
    for (std::string_view prefix : prefixes)
      if (Clip::exists(std::string(prefix) + _suffix)) return std::string(prefix) + _suffix;
    return std::string(*prefixes.begin()) + _suffix;
  }

  Clip* addClip(Node* place, std::initializer_list<std::string_view> prefixes) const {
    return ui::addClip(place, getMovieClipByName(prefixes));
  }

 private:
  std::string _suffix;
};
