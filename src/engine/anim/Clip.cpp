#include "engine/anim/Clip.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/anim/ClipLibrary.h"
#include "engine/nodes/Image.h"
#include "engine/widgets/LayoutNode.h"
#include "foundation/Log.h"

namespace {

constexpr int kStandInFrames = 30;
constexpr Size kStandInSlot{100, 40};
constexpr int kDeepest = 8;

void (*gEnableScripts)(Clip*) = nullptr;

// Returns the point turned clockwise around the origin.
Vec2 turnBy(Vec2 point, float degrees) {
  if (degrees == 0) return point;
  float radians = degrees * std::numbers::pi_v<float> / 180, cosine = std::cos(radians), sine = std::sin(radians);
  return {cosine * point.x + sine * point.y, cosine * point.y - sine * point.x};
}

}  // namespace

// The node of a layer, and what the timeline has last set on it.
struct Clip::Layer {
  const ClipLayer* data;
  Node* node;
  Image* image;
  std::string picture;
  float delay, turn;
  size_t cursor = 0;
  Pose pose;
  bool isPlaced = false;
};

Clip::Clip() {
  setAnchorPoint({0.5f, 0.5f});
  setCascade(true);
}

Clip::~Clip() = default;

MotionGroups& Clip::groups() {
  static MotionGroups instance;
  return instance;
}

Ref<Clip> Clip::create(std::string_view name, std::string_view group) {
  Ref<Clip> clip = Ref<Clip>::adopt(new Clip);
  clip->setGroup(groups().get(group));
  clip->build(name);
  if (gEnableScripts && !clip->_symbol->scripts.empty()) gEnableScripts(clip.get());
  return clip;
}

void Clip::setScriptEnabler(void (*enable)(Clip*)) { gEnableScripts = enable; }

bool Clip::exists(std::string_view name) { return !ClipLibrary::find(name).empty(); }
void Clip::loadLibrary(std::string_view name) { ClipLibrary::list(name); }

void Clip::build(std::string_view name) {
  _clipName = ClipLibrary::findInLanguage(name);
  _symbol = ClipLibrary::find(_clipName);
  _standIn = _symbol.empty();
  if (_standIn) _symbol = ClipLibrary::findStandIn(name);
  _frames = std::max(_symbol->frames, _standIn ? kStandInFrames : 1);
  setFrames(1, _frames, _symbol->framesPerSecond);
  setContentSize(_symbol->size);
  for (const ClipLayer& layer : _symbol->layers)
    for (int copy = 0; copy < layer.copies; ++copy) addLayer(layer, copy);
  showFrame(1);
}

void Clip::addLayer(const ClipLayer& data, int copy) {
  static int depth = 0;
  if (depth == kDeepest) return logError("clip \"{}\" contains itself", _clipName);
  ++depth;
  Ref<Node> node = makeLayoutNode(*_symbol->file, data.line, {"copies", "turn", "delay"});
  --depth;
  if (!data.line.attribute("anchor")) node->setAnchorPoint({0.5f, 0.5f});
  addPart(node);
  auto* image = dynamic_cast<Image*>(node.get());
  _layers.push_back(
      {&data, node.get(), image, image ? image->getPictureName() : "", data.delay * copy, data.turn * copy});
}

Ref<Node> Clip::createClone() const {
  Ref<Clip> copy = Clip::create(_clipName);
  copy->setGroup(getGroup());
  copy->setSpeed(getSpeed());
  copy->growTo(_frames);
  copy->jump(getCurrentFrame(), isPlaying());
  return copy;
}

// ---- Playing

// A clip that stands in for a missing file has every frame that the game asks for: this makes it long enough.
void Clip::growTo(int frame) {
  if (!_standIn || frame <= _frames) return;
  _frames = frame;
  setLastFrame(_frames);
}

void Clip::playWhole() {
  setLastFrame(_frames);
  setPlayingOnce(false);
}

void Clip::play() {
  playWhole();
  playOn();
}

void Clip::playFrom(int frame) {
  // If the clip's file is missing, the stand-in plays on for a while after that frame. The game may wait for its end.
  if (frame > kStandInFrames) growTo(frame + kStandInFrames / 2);
  playWhole();
  jump(frame, true);
}

void Clip::playLabel(std::string_view name) {
  auto label =
      std::find_if(_symbol->labels.begin(), _symbol->labels.end(), [&](const auto& l) { return l.name == name; });
  bool isKnown = label != _symbol->labels.end();
  if (!isKnown && !_standIn) logWarning("clip \"{}\" has no label \"{}\"; all of it plays", _clipName, name);
  setLastFrame(isKnown ? std::min(label->to, _frames) : _frames);
  setPlayingOnce(true);
  jump(isKnown ? label->from : 1, true);
}

void Clip::stopAt(float frame) {
  growTo(static_cast<int>(frame));
  playWhole();
  jump(static_cast<int>(frame), false);
}

int Clip::addFrameCallback(int frame, Callback<void()> callback) {
  growTo(frame);
  return addHook(std::clamp(frame, 1, _frames), [callback](int) { callback(); });
}

int Clip::addEndCallback(Callback<void()> callback) {
  return addHook(kEndOfPass, [callback](int) { callback(); });
}

void Clip::setEndCallback(Callback<void()> callback) {
  removeCallback(_endCallback);
  _endCallback = callback ? addEndCallback(std::move(callback)) : 0;
}

void Clip::setScriptInterpreter(Callback<void(const std::string&)> interpreter) {
  _interpreter = std::move(interpreter);
}

bool Clip::hasNews(int frame) const {
  return _interpreter && std::any_of(_symbol->scripts.begin(), _symbol->scripts.end(),
                                     [frame](const auto& script) { return script.frame == frame; });
}

void Clip::tellNews(int frame) {
  for (const auto& script : _symbol->scripts)
    if (script.frame == frame) _interpreter(script.text);
}

// ---- Slots

Node* Clip::getChildByName(std::string_view name) const {
  if (Node* known = Node::getChildByName(name)) return known;
  if (!_standIn || name.empty()) return nullptr;
  // The slot is a clip itself, since the game may play it and ask it for slots of its own.
  Ref<Clip> slot = Ref<Clip>::adopt(new Clip);
  slot->setGroup(getGroup());
  slot->build("");
  slot->setContentSize(kStandInSlot);
  slot->setPosition(getWidth() / 2, getHeight() / 2);
  slot->setName(name);
  const_cast<Clip*>(this)->addPart(slot);
  return slot.get();
}

bool Clip::putInSlot(std::string_view path, const Ref<Node>& node) {
  Node* slot = getSlot(path);
  if (!slot || !node) return false;
  bool keepPlace = _standIn && node->getParent();
  node->changeParent(slot, keepPlace);
  if (keepPlace) return true;
  node->setAnchorPoint({0.5f, 0.5f});
  node->setPosition(slot->getWidth() / 2, slot->getHeight() / 2);
  return true;
}

void Clip::emptySlot(std::string_view path) {
  if (Node* slot = getSlot(path)) slot->removeAllChildren();
}

// ---- Showing

// Sets only what has changed since the last frame. So a screen can move or colour a slot, and that stays until the
// timeline changes the slot.
void Clip::showFrame(float frame) {
  frame = std::min(frame, static_cast<float>(_frames));
  for (Layer& layer : _layers) {
    Pose pose = layer.data->track.read(frame - layer.delay, layer.cursor);
    pose.at = turnBy(pose.at, layer.turn) + Vec2{getWidth() / 2, getHeight() / 2};
    pose.rotation += layer.turn;
    const Pose& old = layer.pose;
    bool isNew = !layer.isPlaced;
    if (isNew || pose.isShown != old.isShown) {
      layer.node->setVisible(pose.isShown);
      // A nested clip starts anew when it comes into sight.
      auto* nested = isNew || !pose.isShown ? nullptr : dynamic_cast<Clip*>(layer.node);
      if (nested && nested->isPlaying()) nested->playFrom(1);
    }
    if (isNew || pose.at != old.at) layer.node->setPosition(pose.at);
    if (isNew || pose.scale != old.scale) layer.node->setScale(pose.scale.x, pose.scale.y);
    if (isNew || pose.rotation != old.rotation) layer.node->setRotation(pose.rotation);
    if (isNew || pose.skew != old.skew) layer.node->setSkew(pose.skew);
    if (isNew || pose.opacity != old.opacity) layer.node->setOpacity(pose.opacity);
    if (isNew || pose.color != old.color) layer.node->setColor(pose.color);
    if (layer.image && layer.data->track.hasPictures()) {
      const std::string& named = layer.data->track.readPicture(layer.cursor);
      const std::string& picture = named.empty() ? layer.picture : named;
      if (picture != layer.image->getPictureName()) layer.image->setPicture(picture);
    }
    layer.pose = pose;
    layer.isPlaced = true;
  }
}
