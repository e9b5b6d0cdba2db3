#include "engine/anim/FramePlayer.h"

#include <algorithm>
#include <cmath>

#include "foundation/ErrorTrap.h"

FramePlayer::FramePlayer() { setUpdating(true); }

void FramePlayer::setFrames(int first, int last, float framesPerSecond) {
  _first = first;
  _last = std::max(first, last);
  _framesPerSecond = framesPerSecond;
  _resting = _ended = false;
}

void FramePlayer::jump(int frame, bool playing) {
  frame = std::clamp(frame, _first, _last);
  _resting &= frame == getCurrentFrame();
  _ended &= _resting && !playing;
  if (!_resting || playing) _toldFrame = frame - 1;
  if (!_resting) _stopper = 0;
  _resting &= !playing;
  _frame = static_cast<float>(frame);
  _playing = playing;
  ++_jumps;
  showFrame(_frame);
}

void FramePlayer::playOn() {
  _resting = false;
  _stopper = 0;
  _playing = true;
}

void FramePlayer::update(float seconds) {
  float pace = _speed * (_group ? _group->getPace() : 1);
  if (!_playing || pace <= 0) return;
  Ref<FramePlayer> keep(this);
  if (_ended) {
    _ended = false;
    _frame = static_cast<float>(_first);
    _toldFrame = _first - 1;
  }
  float next = _frame + seconds * pace * _framesPerSecond;
  if (!playUpTo(std::min(static_cast<int>(next), _last))) return;
  if (next >= _last + 1) {
    if (!end()) return;
    // Only one pass can end in an update, however fast the node plays.
    next = std::min(next - (_last + 1 - _first), _last + 0.5f);
    _toldFrame = _first - 1;
    if (!playUpTo(static_cast<int>(next))) return;
  }
  const bool isShown = _shownEvery <= 1 || std::floor(next / _shownEvery) != std::floor(_frame / _shownEvery);
  _frame = next;
  if (isShown) showFrame(next);
}

// The following functions return false if the node doesn't play on: it plays only once and has ended, or a callback has
// stopped, moved or removed it. The update then ends.

bool FramePlayer::playUpTo(int frame) {
  while (_toldFrame < frame)
    if (!reach(_toldFrame + 1)) return false;
  return true;
}

bool FramePlayer::reach(int frame) {
  _toldFrame = frame;
  if (!hasNews(frame) && !isAwaited(frame)) return true;
  _frame = static_cast<float>(frame);
  showFrame(_frame);
  int jumps = _jumps;
  if (hasNews(frame)) trycall([&] { tellNews(frame); });
  call(frame, frame);
  call(kEveryFrame, frame);
  bool goesOn = goesOnFrom(frame, jumps);
  if (goesOn) _stopper = 0;
  return goesOn;
}

bool FramePlayer::end() {
  int last = _last, jumps = _jumps;
  _frame = static_cast<float>(last);
  if (_once) _playing = false;
  showFrame(_frame);
  call(kEndOfPass, last);
  bool goesOn = goesOnFrom(last, jumps);
  _ended = _resting;
  return goesOn;
}

// Called after the callbacks of a frame. Returns true if the node plays on.
bool FramePlayer::goesOnFrom(int frame, int jumpsBefore) {
  _resting = !_playing && getCurrentFrame() == frame;
  if (_resting) _toldFrame = frame;
  return _playing && isRunning() && _jumps == jumpsBefore;
}

// ---- Callbacks

int FramePlayer::addHook(int moment, Callback<void(int)> callback) {
  _hooks.push_back({_nextHookId, moment, std::move(callback)});
  return _nextHookId++;
}

void FramePlayer::removeCallback(int id) {
  std::erase_if(_hooks, [id](const Hook& hook) { return hook.id == id; });
}

bool FramePlayer::isAwaited(int frame) const {
  return std::any_of(_hooks.begin(), _hooks.end(),
                     [frame](const Hook& hook) { return hook.moment == frame || hook.moment == kEveryFrame; });
}

// Callbacks that still wait when the node has left the stage aren't called, since their screen may be gone.
void FramePlayer::call(int moment, int frame) {
  std::vector<Hook> waiting;
  for (const Hook& hook : _hooks)
    if (hook.moment == moment) waiting.push_back(hook);
  for (const Hook& hook : waiting) {
    bool isStillThere = std::any_of(_hooks.begin(), _hooks.end(), [&](const Hook& h) { return h.id == hook.id; });
    if (!isStillThere || !isRunning() || hook.id == _stopper) continue;
    bool wasPlaying = _playing;
    trycall([&] { hook.callback(frame); });
    if (wasPlaying && !_playing && moment == frame) _stopper = hook.id;
  }
}
