/*
 * Keeps the keys of a moving thing sorted by frame and works out the pose between two of them.
 * Track::read finds the last key at or before the frame, applyEase bends the progress towards the
 * next key, and mix blends the two poses. The caller owns the cursor, which read updates and
 * readPicture then uses.
 */
#include "engine/anim/Track.h"

#include <cmath>
#include <numbers>

namespace {

float mix(float a, float b, float t) { return a + (b - a) * t; }
Vec2 mix(Vec2 a, Vec2 b, float t) { return {mix(a.x, b.x, t), mix(a.y, b.y, t)}; }
Color mix(Color a, Color b, float t) {
  return {mix(a.r, b.r, t), mix(a.g, b.g, t), mix(a.b, b.b, t), mix(a.a, b.a, t)};
}

// Rotation is mixed as a plain number, so halfway from 350 to 10 is 180. isShown can't be mixed
// and stays that of the earlier key.
Pose mix(const Pose& a, const Pose& b, float t) {
  return {mix(a.at, b.at, t),
          mix(a.scale, b.scale, t),
          mix(a.skew, b.skew, t),
          mix(a.rotation, b.rotation, t),
          mix(a.opacity, b.opacity, t),
          mix(a.color, b.color, t),
          a.isShown};
}

constexpr std::pair<std::string_view, Ease> kEases[] = {
    {"linear", Ease::kLinear},
    {"hold", Ease::kHold},
    {"in", Ease::kIn},
    {"out", Ease::kOut},
    {"in-out", Ease::kInOut},
    {"back-out", Ease::kBackOut},
    {"elastic-out", Ease::kElasticOut},
};

}  // namespace

bool parseEase(std::string_view word, Ease& ease) {
  for (auto [name, value] : kEases)
    if (name == word) return ease = value, true;
  return false;
}

float applyEase(Ease ease, float t) {
  constexpr float kPi = std::numbers::pi_v<float>;
  switch (ease) {
    case Ease::kLinear: return t;
    case Ease::kHold: return 0;
    case Ease::kIn: return t * t;
    case Ease::kOut: return t * (2 - t);
    case Ease::kInOut: return 0.5f - 0.5f * std::cos(kPi * t);
    // Overshoots the goal and comes back: 0 gives 0, 0.5 gives about 1.09, and 1 gives 1.
    case Ease::kBackOut: return 1 + (t - 1) * (t - 1) * (2.7f * (t - 1) + 1.7f);
    case Ease::kElasticOut: return 1 - std::exp2(-10 * t) * std::cos(2 * kPi * t / 0.4f);
  }
  return t;
}

void Track::addKey(PoseKey key) {
  _hasPictures |= !key.picture.empty();
  // Finds the first key that isn't earlier than the new one. Replacing a key of the same frame
  // keeps the frames distinct, so that read has no zero distance to divide by.
  auto place = std::lower_bound(_keys.begin(), _keys.end(), key.frame,
                                [](const PoseKey& k, float frame) { return k.frame < frame; });
  if (place != _keys.end() && place->frame == key.frame)
    *place = std::move(key);
  else
    _keys.insert(place, std::move(key));
}

Pose Track::read(float frame, size_t& cursor) const {
  if (_keys.empty()) return {};
  // Searches from the start if the frame went back or the cursor lies beyond this track's keys.
  if (cursor >= _keys.size() || _keys[cursor].frame > frame) cursor = 0;
  while (cursor + 1 < _keys.size() && _keys[cursor + 1].frame <= frame) ++cursor;
  const PoseKey& key = _keys[cursor];
  if (frame < key.frame) {
    Pose hidden = key.pose;
    hidden.isShown = false;
    return hidden;
  }
  if (cursor + 1 == _keys.size()) return key.pose;
  const PoseKey& next = _keys[cursor + 1];
  return mix(key.pose, next.pose, applyEase(key.ease, (frame - key.frame) / (next.frame - key.frame)));
}

const std::string& Track::readPicture(size_t cursor) const {
  static const std::string kNone;
  // Goes back from the cursor to the nearest key that names a picture. The limit covers a cursor
  // past the end and a track without keys.
  for (size_t i = std::min(cursor + 1, _keys.size()); i-- > 0;)
    if (!_keys[i].picture.empty()) return _keys[i].picture;
  return kNone;
}
