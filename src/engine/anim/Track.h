#pragma once

#include <string>
#include <vector>

#include "engine/Geometry.h"

class Node;

// The place and look of a moving thing at one moment.
struct Pose {
  Vec2 at, scale{1, 1}, skew;
  float rotation = 0, opacity = 255;
  Color color;
  bool isShown = true;
};

// How values move from one key to the next.
enum class Ease : uint8_t { kLinear, kHold, kIn, kOut, kInOut, kBackOut, kElasticOut };
// Reads a word such as "in-out". Returns false if it is unknown.
bool parseEase(std::string_view word, Ease& ease);
float applyEase(Ease ease, float progress);

struct PoseKey {
  float frame = 0;
  Pose pose;
  Ease ease = Ease::kLinear;
  std::string picture;  // shown from this key on; empty to keep the one before
};

// The keys of one thing over the frames of a clip or an animation.
class Track {
 public:
  // Adds a key in the order of frames. It replaces an older key of the same frame.
  void addKey(PoseKey key);
  const std::vector<PoseKey>& getKeys() const { return _keys; }

  // Returns the pose at that frame, which is hidden before the first key. `cursor` remembers the place, so that playing
  // on needs no search.
  Pose read(float frame, size_t& cursor) const;
  bool hasPictures() const { return _hasPictures; }
  // Returns the picture that the key at the cursor shows, or an empty string if no key names one so far.
  const std::string& readPicture(size_t cursor) const;

 private:
  std::vector<PoseKey> _keys;
  bool _hasPictures = false;
};
