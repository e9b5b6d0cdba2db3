#pragma once

#include <initializer_list>
#include <string>

#include "engine/anim/Clip.h"

// The clips of a round's art set, each named by a prefix and the set.
class MintageArt {
 public:
  static constexpr std::string_view kDefaultMCName = "shengdantemai";

  explicit MintageArt(std::string_view flash = {}) : _suffix("_" + std::string(flash.empty() ? kDefaultMCName : flash)) {}

  // The first that exists.
  Ref<Clip> getMovieClipByName(std::initializer_list<std::string_view> prefixes) const {
    for (std::string_view prefix : prefixes)
      if (Clip::exists(std::string(prefix) + _suffix)) return Clip::create(std::string(prefix) + _suffix);
    return Clip::create(std::string(*prefixes.begin()) + _suffix);
  }

  // In the middle of the place.
  Clip* addClip(Node* place, std::initializer_list<std::string_view> prefixes) const {
    const Ref<Clip> clip = getMovieClipByName(prefixes);
    clip->setPosition(place->getWidth() / 2, place->getHeight() / 2);
    place->addChild(clip);
    return clip.get();
  }

 private:
  std::string _suffix;
};
