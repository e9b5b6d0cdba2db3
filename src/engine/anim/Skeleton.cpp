/*
 * Plays the animations of figures made of bones, and draws them. `create` takes the bones from a
 * file or, if that gives none, from a shared figure whose parts are drawn in the model's look.
 * `play` and `stopAt` set the frames with `start` and then `jump`; from there the base class
 * passes the time and calls `showFrame`, `hasNews` and `tellNews`. `showFrame` leaves each bone's
 * place and opacity in `_parts`, which has the same indices as the bones in `_data`, and `draw`
 * paints from it, loading pictures that are still missing.
 */
#include "engine/anim/Skeleton.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <unordered_map>

#include "engine/anim/ModelLook.h"
#include "engine/anim/SkeletonData.h"
#include "engine/drawing/ArtDrawing.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Picture.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"

namespace {

// The scales at which the parts of the shared figure are drawn: the figure of all models without a file. Most figures
// are shown smaller than they are drawn. One that is shown larger than `kCloseUpFrom`, since the screen is about it,
// gets finer pictures.
constexpr float kUsualScale = 0.8f, kCloseUpFrom = 1.1f, kCloseUpScale = 1.6f;

// Marks callbacks that wait for an event. The values of `FramePlayer::Moment` mark callbacks that wait for something
// else.
constexpr int kOnEvent = -3;
// The bone whose picture shows the face. `setFace` reloads no other.
constexpr std::string_view kHead = "head";

// Applies an animation's change to a bone's resting pose. Angles in degrees and positions add up,
// while scales multiply: a resting angle of 30 and a change of 15 give 45 degrees.
Affine placeOf(const Pose& rest, const Pose& change) {
  float radians = (rest.rotation + change.rotation) * std::numbers::pi_v<float> / 180;
  float cosine = std::cos(radians), sine = std::sin(radians);
  Vec2 scale{rest.scale.x * change.scale.x, rest.scale.y * change.scale.y};
  Vec2 at = rest.at + change.at;
  return {cosine * scale.x, -sine * scale.x, sine * scale.y, cosine * scale.y, at.x, at.y};
}

// Returns the frames of the animation on which a blow lands.
std::vector<int> findBlows(const SkeletonAnimation& motion) {
  std::vector<int> blows;
  for (const SkeletonAnimation::Event& event : motion.events)
    if (event.name == "hit") blows.push_back(event.frame);
  return blows;
}

// Returns the drawn frame to show at `frame`, so that a blow falls on each wanted frame. If fewer blows are drawn than
// wanted, the last one is repeated: the figure swings through and back, faster if the next blow follows soon.
float findDrawnFrame(float frame, const std::vector<int>& blows, const std::vector<int>& wanted) {
  // Neither list may be empty, and `wanted` must be sorted. `strikeAt` sees to both.
  constexpr float kSwing = 5;
  // Surplus blows are skipped from the front: with three drawn and two wanted, the last two are
  // used.
  const size_t first = blows.size() > wanted.size() ? blows.size() - wanted.size() : 0;
  auto blowAt = [&](size_t i) { return static_cast<float>(blows[std::min(first + i, blows.size() - 1)]); };
  const auto next = static_cast<size_t>(std::upper_bound(wanted.begin(), wanted.end(), frame) - wanted.begin());
  // The way to the first blow is stretched or squeezed. With a blow drawn on 10 and wanted on 20,
  // frame 10 shows drawn frame 5. `wanted[0]` can't be 0 here, since frame 0 would already count
  // as passed.
  if (next == 0) return frame / static_cast<float>(wanted[0]) * blowAt(0);
  const float blow = blowAt(next - 1), passed = frame - static_cast<float>(wanted[next - 1]);
  if (next == wanted.size()) return blow + passed;
  const float gap = static_cast<float>(wanted[next] - wanted[next - 1]);
  if (blowAt(next) > blow) return blow + (blowAt(next) - blow) * passed / gap;
  // Each half of the gap covers at least `kSwing` drawn frames. For a blow drawn on 10 and a gap
  // of 6, the speed is 10/6: after 2 frames the figure shows 13.3, at the middle it goes back to
  // 5, and it reaches 10 again on the next blow.
  const float speed = std::max(1.f, 2 * kSwing / gap);
  return std::max(0.f, blow + speed * (passed < gap / 2 ? passed : passed - gap));
}

// Returns a part of the figure that models without a file share, in the model's look. The part is named as
// "drawing.svg" or "drawing.svg#view". Null if the model has no such part. The picture lives as long as a figure shows
// it.
Ref<Picture> drawFor(const ArtChoice& model, std::string_view part, float detail) {
  static std::unordered_map<std::string, WeakRef<Picture>> known;
  const std::string name = StringFormat("{} {} {} {} {}", part, model.name, model.skin, model.face, detail);
  // The key holds all that changes the drawing, so figures with the same look share a picture,
  // while usual and close-up pictures stay apart.
  WeakRef<Picture>& picture = known[name];
  if (Ref<Picture> shared = picture.lock()) return shared;
  const size_t mark = part.find('#');
  const std::string_view view = mark == part.npos ? "" : part.substr(mark + 1);
  const std::string drawing = makeArt(part.substr(0, part.rfind(".svg")), view, model).value_or("");
  if (drawing.find("<path") == drawing.npos && drawing.find("<ellipse") == drawing.npos) return nullptr;
  Ref<Picture> drawn = Pictures::fromSvg(name, drawing, detail);
  picture = drawn;
  return drawn;
}

}  // namespace

// What a bone shows at this moment, and where.
struct Skeleton::Part {
  // An empty name means that the bone shows nothing. A name without a picture means that `draw`
  // loads the picture once the bone is visible.
  std::string pictureName;
  Ref<Picture> picture;
  Affine place;
  float opacity = 1;
};

Skeleton::Skeleton() { setCascade(true); }

Skeleton::~Skeleton() = default;

MotionGroups& Skeleton::groups() {
  static MotionGroups instance;
  return instance;
}

// The order matters: `setSkin` needs the parts, and loads their pictures at `_detail`, so both
// must be set before it.
Ref<Skeleton> Skeleton::create(std::string_view path, std::string_view group) {
  Ref<Skeleton> figure = Ref<Skeleton>::adopt(new Skeleton);
  figure->setGroup(groups().get(group));
  figure->_path = path;
  figure->_data = SkeletonFiles::find(path);
  figure->_standIn = figure->_data.empty();
  if (figure->_standIn) {
    figure->_data = SkeletonFiles::getStandIn();
    ModelLook look = lookOfModel(path);
    figure->_build = {look.breadth * look.height, look.height};
    figure->_detail = kUsualScale * Stage::getPixelsPerPoint();
  }
  figure->_parts.resize(figure->_data->bones.size());
  figure->setSkin("skin");
  figure->stopAt("stand", 0);
  return figure;
}

bool Skeleton::exists(std::string_view path) { return !SkeletonFiles::find(path).empty(); }

// Starts again from the bones' own pictures, so nothing of the former skin remains, and an unknown
// skin shows just those.
void Skeleton::setSkin(std::string_view skin) {
  _skin = skin;
  for (size_t i = 0; i < _parts.size(); ++i) _parts[i].pictureName = _data->bones[i].picture;
  for (const auto& other : _data->skins)
    if (other.skin == skin) _parts[other.bone].pictureName = other.picture;
  for (size_t i = 0; i < _parts.size(); ++i) {
    _parts[i].picture = nullptr;
    if (!_data->bones[i].isEffect) loadPicture(i);
  }
  redraw();
}

void Skeleton::setFace(std::string_view face) {
  if (!_standIn || face == _face || lookOfModel(_path).kind == "monster") return;
  _face = face;
  for (size_t i = 0; i < _parts.size(); ++i)
    if (_data->bones[i].name == kHead) loadPicture(i);
  redraw();
}

// Pictures of effects are loaded only when they are first seen, since most figures never show theirs.
void Skeleton::loadPicture(size_t index) {
  Part& part = _parts[index];
  if (part.pictureName.empty()) return;
  if (_standIn)
    part.picture = drawFor({.name = _path, .skin = _skin, .face = _data->bones[index].name == kHead ? _face : ""},
                           part.pictureName, _detail);
  else
    part.picture = Pictures::get(part.pictureName);
  // Without this, `draw` would try to make the missing drawing again each time.
  if (_standIn && !part.picture) part.pictureName.clear();
}

// ---- Playing

void Skeleton::start(std::string_view animation) {
  _animation = animation;
  _motion = _data->findAnimation(animation);
  // This doesn't move the current frame, so a `jump` must follow. An unknown animation gets the
  // single frame 0.
  setFrames(0, _motion ? countFrames(*_motion, animation) - 1 : 0, _data->framesPerSecond);
}

void Skeleton::play(std::string_view animation, bool loop, int fromFrame) {
  start(animation);
  // An unknown animation never loops, so its complete handlers are called once instead of again
  // and again.
  setPlayingOnce(!loop || !_motion);
  jump(fromFrame, true);
}

void Skeleton::stopAt(std::string_view animation, int frame) {
  start(animation);
  jump(frame, false);
}

int Skeleton::getFrameCount(std::string_view animation) const {
  const SkeletonAnimation* found = _data->findAnimation(animation);
  return found ? countFrames(*found, animation) : 0;
}

// Call this before `play`, since `start` fixes the last frame. The checks here let
// `findDrawnFrame` and `countFrames` rely on at least one blow and one wanted frame.
void Skeleton::strikeAt(std::string_view animation, std::vector<int> frames) {
  const SkeletonAnimation* motion = _data->findAnimation(animation);
  if (!_standIn || !motion || frames.empty() || findBlows(*motion).empty()) return;
  std::sort(frames.begin(), frames.end());
  _strikes.insert_or_assign(std::string(animation), std::move(frames));
}

const std::vector<int>* Skeleton::findStrikes(std::string_view animation) const {
  auto found = _strikes.find(animation);
  return found == _strikes.end() ? nullptr : &found->second;
}

int Skeleton::countFrames(const SkeletonAnimation& motion, std::string_view animation) const {
  const std::vector<int>* strikes = findStrikes(animation);
  // What is drawn after the last blow follows at its usual pace. With 30 frames, the last blow
  // drawn on 12 and wanted on 20, the animation takes 38 frames.
  return strikes ? strikes->back() + motion.frames - findBlows(motion).back() : motion.frames;
}

// The copy loops even if this figure plays only once. Handlers, added events and wanted blows
// aren't copied.
Ref<Node> Skeleton::createClone() const {
  Ref<Skeleton> copy = Skeleton::create(_path);
  copy->setGroup(getGroup());
  copy->setSpeed(getSpeed());
  copy->setSkin(_skin);
  copy->setFace(_face);
  copy->play(_animation, true, getCurrentFrame());
  if (!isPlaying()) copy->stop();
  return copy;
}

// ---- Callbacks

int Skeleton::addCompleteHandler(Callback<void(const std::string&)> handler) {
  return addHook(kEndOfPass, [this, handler](int) {
    std::string ended = _animation;  // the handler may play another animation
    handler(ended);
  });
}

int Skeleton::addEventHandler(Callback<void(const SkeletonEvent&)> handler) {
  // A hook is given only a frame number, so `tellNews` passes the event through `_event`.
  return addHook(kOnEvent, [this, handler](int) {
    SkeletonEvent event = _event;
    handler(event);
  });
}

void Skeleton::addEvent(std::string_view animation, int frame, std::string_view name, std::string_view text) {
  _events.push_back({std::string(animation), std::string(name), std::string(text), frame});
}

// Removes the added events and silences those of the file for good. Events added afterwards are
// told, so clear first and then add to replace them.
void Skeleton::clearEvents(std::string_view animation) {
  std::erase_if(_events, [&](const SkeletonEvent& event) { return event.animation == animation; });
  if (std::find(_silenced.begin(), _silenced.end(), animation) == _silenced.end()) _silenced.emplace_back(animation);
}

std::vector<SkeletonEvent> Skeleton::findEvents(int frame) const {
  std::vector<SkeletonEvent> found;
  // An event outside the animation moves to its nearest frame: in 30 frames, one set for 40 is
  // told on 29.
  auto isNow = [&](int eventFrame) { return std::clamp(eventFrame, 0, getLastFrame()) == frame; };
  bool isSilenced = std::find(_silenced.begin(), _silenced.end(), _animation) != _silenced.end();
  if (_motion && !isSilenced)
    for (const auto& event : _motion->events)
      if (isNow(event.frame)) found.push_back({_animation, event.name, event.text, event.frame});
  for (const SkeletonEvent& event : _events)
    if (event.animation == _animation && isNow(event.frame)) found.push_back(event);
  return found;
}

bool Skeleton::hasNews(int frame) const { return !findEvents(frame).empty(); }

void Skeleton::tellNews(int frame) {
  // The list is made before any handler runs, so handlers may add or clear events or play another
  // animation without disturbing the loop.
  for (SkeletonEvent& event : findEvents(frame)) {
    _event = std::move(event);
    call(kOnEvent, frame);
  }
}

// ---- Showing

void Skeleton::showFrame(float frame) {
  // The parts keep the places they had.
  if (!_motion) return;
  if (const std::vector<int>* strikes = findStrikes(_animation))
    frame = findDrawnFrame(frame, findBlows(*_motion), *strikes);
  std::vector<Pose> changes(_parts.size());
  for (size_t i = 0; i < _parts.size(); ++i) changes[i].isShown = !_data->bones[i].isEffect;
  for (const auto& [bone, track] : _motion->tracks) {
    size_t cursor = 0;
    changes[bone] = track.read(frame, cursor);
    // Tracks can show or hide effects only. Other bones always count as shown, and vanish only by
    // their opacity.
    changes[bone].isShown |= !_data->bones[bone].isEffect;
  }
  // A parent must come before its children in the list, since they build on its finished place and
  // opacity. A child at 204 of 255 under a parent at 0.5 gets 0.4, and a hidden parent hides them
  // all.
  for (size_t i = 0; i < _parts.size(); ++i) {
    const SkeletonBone& bone = _data->bones[i];
    const Affine above = bone.parent < 0 ? Affine{_build.x, 0, 0, _build.y, 0, 0} : _parts[bone.parent].place;
    _parts[i].place = above * placeOf(bone.rest, changes[i]);
    float opacity = changes[i].isShown ? changes[i].opacity / 255 : 0;
    _parts[i].opacity = opacity * (bone.parent < 0 ? 1 : _parts[bone.parent].opacity);
  }
  redraw();
}

void Skeleton::refineForCloseUp() {
  const float fine = kCloseUpScale * Stage::getPixelsPerPoint();
  if (_detail >= fine) return;
  // The difference cancels the figure's position, so its length is the scale at which the figure
  // is shown, with all nodes above it counted.
  const Vec2 upright = convertToWorldSpace({0, 1}) - convertToWorldSpace({0, 0});
  if (std::hypot(upright.x, upright.y) < kCloseUpFrom) return;
  _detail = fine;
  // `draw` loads the finer pictures as it needs them. The figure keeps them even if it shrinks
  // again.
  for (Part& part : _parts) part.picture = nullptr;
}

void Skeleton::draw(Painter& painter) {
  if (_standIn) refineForCloseUp();
  const Affine base = painter.transform;
  const Tone tone = painter.tone;
  for (int index : _data->drawingOrder) {
    const Part& part = _parts[index];
    if (part.opacity <= 0 || part.pictureName.empty()) continue;
    if (!part.picture) loadPicture(index);
    if (!part.picture) continue;
    Vec2 pivot = _data->bones[index].pivot;
    // Dividing by the detail keeps the size the same for finer pictures: 160 at detail 1.6 and 320
    // at 3.2 both give 100.
    Size size{part.picture->getSize().width / _detail, part.picture->getSize().height / _detail};
    painter.transform = base * part.place;
    // Starts from the saved tone each time, or the opacities of the parts would pile up.
    painter.tone.factors.a = tone.factors.a * part.opacity;
    painter.drawPicture(*part.picture, {}, {-pivot.x * size.width, -pivot.y * size.height, size.width, size.height});
  }
  painter.transform = base;
  painter.tone = tone;
}
