#pragma once

#include "qel/base/text/Strings.h"
#include "qel/rules/teamGrowth/SectRules.h"

// One of the sect's arts, which help all heroes: six postures, three minds and the manner. Some levels of the manner
// take an exam.
class SectArt {
 public:
  explicit SectArt(std::string_view id) : _id(id), _config(SectRules::getArtConfig(id)) {}
  void sync(const Value& data) {
    _level = data["level"].asInt32();
    _quality = data["quality"].asInt32();
  }

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  SectType getType() const { return SectRules::getType(_id); }
  std::string getName() const { return Strings::get(_config["Name"].text()); }
  // Level and quality are 0 until the art is unlocked.
  int getLevel() const { return _level; }
  int getQuality() const { return _quality; }
  int getMaxLevel() const { return _config["MaxLevel"].asInt32(); }
  AttrSum getAttributes() const { return SectRules::getArtAttributes(_id, _level, _quality); }
  // Returns the art as it would be after that step.
  SectArt after(SectStep::Kind step) const {
    SectArt next = *this;
    ++(step == SectStep::kQuality ? next._quality : next._level);
    next._quality = std::max(next._quality, 1);
    return next;
  }

 private:
  std::string _id;
  Value _config;
  int _level = 0, _quality = 0;
};
