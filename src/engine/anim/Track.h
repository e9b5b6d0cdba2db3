#pragma once

#include <string>
#include <vector>

#include "engine/Geometry.h"

class Node;

// Place and look of a moving thing at one moment.
struct Pose {
  Vec2 at, scale{1, 1}, skew;
  float rotation = 0, opacity = 255;
  Color color;
  bool isShown = true;
};

// How values move from a key to the next one.
enum class Ease : uint8_t { kLinear, kHold, kIn, kOut, kInOut, kBackOut, kElasticOut };
// "in-out"; false for an unknown word.
bool parseEase(std::string_view word, Ease& ease);
float applyEase(Ease ease, float progress);

struct PoseKey {
  float frame = 0;
  Pose pose;
  Ease ease = Ease::kLinear;
  std::string picture;  // shown from here on; empty: as before
};

// The keys of one thing over the frames of a clip or an animation.
class Track {
 public:
  // Sorted by frame; a later key of the same frame replaces the earlier one.
  void addKey(PoseKey key);
  const std::vector<PoseKey>& getKeys() const { return _keys; }

  // Hidden before the first key. `cursor` remembers the place, so that playing on costs no search.
  Pose read(float frame, size_t& cursor) const;
  bool hasPictures() const { return _hasPictures; }
  // Of the key in force; empty when none names one.
  const std::string& readPicture(size_t cursor) const;

 private:
  std::vector<PoseKey> _keys;
  bool _hasPictures = false;
};
