#include "qel/battle/view/combo/ComboProgressBar.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/field/BattleGroundLayer.h"

namespace {

struct Grade {
  int lastFrame;
  std::string_view name;
  Color color;
};
constexpr Grade kGrades[] = {
    {11, "bad", Color::hex(0xaab4c8)},
    {22, "good", Color::hex(0x6ac8ff)},
    {28, "great", Color::hex(0x8dff8a)},
    {36, "perfect", Color::hex(0xffd23a)},
    {ComboProgressBar::kFrames, "great", Color::hex(0x8dff8a)},
};
constexpr float kZoneSize = 96, kWidest = 2.2f;

const Grade& gradeAt(int frame) {
  return *std::find_if(std::begin(kGrades), std::end(kGrades) - 1,
                       [frame](const Grade& grade) { return frame <= grade.lastFrame; });
}

}  // namespace

ComboProgressBar::ComboProgressBar(BattleViewContext* context)
    : _context(context), _zone(make<Image>()), _ring(make<Image>()) {
  setName("ComboProgressBar");
  for (const Ref<Image>& ring : {_zone, _ring}) {
    ring->setPicture("asset/anim/parts/combo-ring.svg");
    ring->setContentSize({kZoneSize, kZoneSize});
    addChild(ring);
  }
  _zone->setOpacity(200);
  _zone->setColor(Color::hex(0xffe9a8));
  setVisible(false);
}

void ComboProgressBar::bindActor(BattleRole* role) {
  _roleId = role ? role->getRoleId() : "";
  show();
}

void ComboProgressBar::reset(double totalSeconds, double leftSeconds, int) {
  _total = totalSeconds;
  _left = leftSeconds;
  setVisible(true);
  stopAllActions();
  setColorTransform({1, 1, 1, 1});
  show();
}

void ComboProgressBar::stop() {
  _left = 0;
  setVisible(false);
}

void ComboProgressBar::setBroken() {
  _left = 0;
  _ring->setColor(Color::hex(0xff4a3a));
  runAction(_context->pace(act::sequence({act::delay(0.4f), act::hide()})));
}

int ComboProgressBar::getCurrentFrame() const {
  if (_left <= 0 || _total <= 0) return 0;
  const double passed = std::min(_total, _total - _left + _delay);
  return std::clamp(static_cast<int>(passed / _total * kFrames) + 1, 1, kFrames);
}

std::string_view ComboProgressBar::getGrade() const {
  const int frame = getCurrentFrame();
  return frame > 0 ? gradeAt(frame).name : "";
}

void ComboProgressBar::advance(float seconds) {
  if (_left <= 0) return;
  _left -= seconds;
  if (_left <= 0) return stop();
  show();
}

void ComboProgressBar::show() {
  auto* ground = _context->get<BattleGroundLayer>();
  BattleRole* role = ground->getRoleObject(_roleId);
  if (role) {
    setPosition(role->getChestPosition());
  } else {
    ground->setRelPosition(this, {0.6f, 0.6f});
  }
  if (_left <= 0) return;
  // The ring has closed at frame 32, in the middle of the perfect frames.
  const double frame = (_total - _left + _delay) / _total * kFrames;
  const double part = std::min(1.0, frame / 32);
  _ring->setScale(static_cast<float>(kWidest - (kWidest - 1) * part));
  _ring->setColor(gradeAt(getCurrentFrame()).color);
}
