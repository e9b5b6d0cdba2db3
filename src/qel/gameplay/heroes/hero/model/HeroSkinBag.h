#pragma once

#include <map>
#include <string>

#include "foundation/Value.h"

// Another look for a hero: a record of "Skin". Its attributes count while it is owned.
class HeroSkin {
 public:
  explicit HeroSkin(const Value& config) : _config(config) {}
  void sync(const Value& data) { _state = data["state"].asInt32(_state); }

  const Value& getConfig() const { return _config; }
  // 0 not owned, 1 owned, 2 worn.
  int getState() const { return _state; }
  std::string getAttrEffect() const { return _config["SkinAttr"].asText(); }

 private:
  Value _config;
  int _state = 0;
};

// All skins that belong to a hero, owned or not.
class HeroSkinBag : public Object {
 public:
  // Takes over {`skins`: skin id to {`state`}}.
  void sync(const Value& diffData);

  const std::map<std::string, HeroSkin, std::less<>>& getSkins() const;
  // Returns null for an unknown id.
  const HeroSkin* getSkin(std::string_view skinId) const;
  const HeroSkin* getSkinById(std::string_view skinId) const { return getSkin(skinId); }

 private:
  // Read from the table when first needed.
  mutable std::map<std::string, HeroSkin, std::less<>> _skins;
};
