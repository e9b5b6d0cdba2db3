/*
 * Makes a label's number roll or count to a new value. The two rolls hide the label behind moving
 * copies: one reuses two copies for every number, the other scrolls a column with one copy for
 * each. Making such an action builds the roll and ends the label's previous one, while running it
 * starts the motion. Both finish through `end()`, which shows the label again and calls back. The
 * plain count writes into the label itself.
 */
#include <cmath>
#include <cstdlib>

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/actions/ActionLibrary.h"

namespace {

constexpr int kAreaTag = 56456;
constexpr int64_t kMostSteps = 100;
constexpr std::string_view kRollKey = "numberRoll";

// The numbers that a roll shows, the first one included: each of them, or 100 even steps if there are more.
class Numbers {
 public:
  Numbers(int64_t start, int64_t end) : _start(start), _end(end), _steps(std::min(std::abs(end - start), kMostSteps)) {}
  int64_t getSteps() const { return _steps; }
  // Reckons from the start each time, so that rounding errors don't add up: from 0 to 250, step 1
  // gives 3 and step 3 gives 8. Equal numbers have 0 steps, and the test for the last step keeps
  // them from the division.
  int64_t at(int64_t step) const {
    if (step >= _steps) return _end;
    return _start + static_cast<int64_t>(std::llround(double(_end - _start) * double(step) / double(_steps)));
  }

 private:
  int64_t _start, _end, _steps;
};

// A roll covers its label with a clip area that holds copies of it. The label remembers its roll, so that
// the next one can end it.
class Roll : public Object {
 public:
  explicit Roll(Text* label) : _label(label), _area(make<Panel>()) {
    Value running = label->getUserValue(kRollKey);
    // The old roll must end before this one registers itself, or it would clear the new entry. Its
    // end may also change the text that the copies start from.
    if (auto* roll = running.asObject<Roll>()) roll->end();
    _area->setClipping(true);
    _area->setAnchorPoint(label->getAnchorPoint());
    _area->setPosition(label->getPosition());
    _area->setTag(kAreaTag);
    if (Node* parent = label->getParent()) parent->addChild(_area, label->getZOrder());
    label->setUserValue(kRollKey, Ref<Roll>(this));
  }

  // Ends the roll, once. The label can be seen again before `finish` tells the caller.
  void end() {
    if (_isOver) return;
    _isOver = true;
    Ref<Roll> self(this);
    _area->removeFromParent();
    if (Ref<Text> label = _label.lock()) {
      // Cleared before `finish`, so that a roll which the caller starts there stays registered.
      // `self` keeps this object alive if the entry was its last reference.
      label->setUserValue(kRollKey, {});
      label->setVisible(true);
      finish(*label);
    }
  }

 protected:
  virtual void finish(Text& label) = 0;
  Ref<Text> copyLabel() {
    Ref<Node> copy = _label->clone();
    // A copy that kept the entry would hold the roll, which holds the copy, so neither would be
    // freed.
    copy->setUserValue(kRollKey, {});
    copy->setAnchorPoint({0.5f, 0.5f});
    copy->setVisible(true);
    _area->addChild(copy);
    return Ref<Text>(static_cast<Text*>(copy.get()));
  }

  WeakRef<Text> _label;
  Ref<Panel> _area;
  bool _isOver = false;
};

class ScrollingNumber : public Roll {
 public:
  // The end lies at least one above the start, so `next()` has a number to bring in even if both
  // are equal.
  explicit ScrollingNumber(const ScrollNumberInfo& info)
      : Roll(info.node), _info(info), _numbers(info.startNum, std::max(info.endNum, info.startNum + 1)) {
    _leaving = copyLabel();
    _entering = copyLabel();
    _leaving->setVisible(false);
    _entering->setVisible(false);
    info.node->setVisible(false);
  }

  void next() {
    if (_isOver) return;
    constexpr float kTime = 0.2f, kGap = 4, kExtraWidth = 10;
    ++_step;
    // The leaving copy takes over the number that has just arrived, at the centre and in full
    // size, so the exchange of the two can't be seen.
    _leaving->setString(StringFormat("{}", _numbers.at(_step - 1)));
    _entering->setString(StringFormat("{}", _numbers.at(_step)));
    Size size = _entering->getContentSize();
    _area->setContentSize({std::max(size.width, _leaving->getWidth()) + kExtraWidth, size.height});
    // Half of the extra width lies on each side, so the number stands where the label will.
    if (_label) _area->setPosition(_label->getPosition() + Vec2{(_area->getAnchorPoint().x - 0.5f) * kExtraWidth, 0});
    if (_info.refreshFunc) _info.refreshFunc(_numbers.at(_step));

    Vec2 centre{_area->getWidth() / 2, size.height / 2};
    place(*_leaving, centre, 1);
    // With a height of 20 the centre is at 10: the new number comes down from 34, and the old one
    // sinks to -6, where at scale 0.6 it lies just below the clipped area.
    place(*_entering, centre + Vec2{0, size.height + kGap}, 1.2f);
    _leaving->runAction(
        act::spawn({act::moveTo(kTime, {centre.x, kGap - size.height / 2}), act::scaleTo(kTime, 0.6f)}));
    // Weak, since the roll owns the copy that carries this action. The lock keeps the roll alive
    // during the call.
    auto arrived = [self = WeakRef<ScrollingNumber>(this)] {
      Ref<ScrollingNumber> roll = self.lock();
      if (!roll) return;
      if (roll->_step < roll->_numbers.getSteps())
        roll->next();
      else
        roll->end();
    };
    _entering->runAction(
        act::sequence({act::spawn({act::moveTo(kTime, centre), act::scaleTo(kTime, 1)}), act::call(arrived)}));
  }

 private:
  static void place(Node& copy, Vec2 position, float scale) {
    copy.stopAllActions();
    copy.setPosition(position);
    copy.setScale(scale);
    copy.setVisible(true);
  }
  void finish(Text& label) override {
    label.setString(StringFormat("{}", _info.endNum));
    _info.endFunc();
  }

  ScrollNumberInfo _info;
  Numbers _numbers;
  int64_t _step = 0;
  Ref<Text> _leaving, _entering;
};

class NumberColumn : public Roll {
 public:
  explicit NumberColumn(const SimpleScrollNumberInfo& info)
      : Roll(info.node), _info(info), _numbers(info.startNum, info.endNum), _rowHeight(info.node->getHeight()) {
    _area->setContentSize({2 * info.node->getWidth(), _rowHeight});
    _column = make<Node>();
    _column->setVisible(false);
    _area->addChild(_column);
    for (int64_t step = 0; step <= _numbers.getSteps(); ++step) {
      Ref<Text> copy = copyLabel();
      copy->setString(StringFormat("{}", _numbers.at(step)));
      // Each number hangs one row below the one before. With rows of 20 and 3 steps the centres
      // lie at 10, -10, -30 and -50, and `run()` moves the column up by 60, which brings the last
      // to 10.
      copy->setPosition(_area->getWidth() / 2, _rowHeight * (0.5f - static_cast<float>(step)));
      copy->changeParent(_column.get());
      if (_info.styleFunc) _info.styleFunc(copy.get(), _numbers.at(step));
    }
  }

  void run() {
    if (_isOver) return;
    if (_label) _label->setVisible(false);
    _column->setVisible(true);
    float steps = static_cast<float>(_numbers.getSteps());
    auto arrived = [self = WeakRef<NumberColumn>(this)] {
      if (Ref<NumberColumn> roll = self.lock()) roll->end();
    };
    _column->runAction(
        act::sequence({act::moveBy(_info.duration * steps, {0, _rowHeight * steps}), act::call(arrived)}));
  }

 private:
  void finish(Text& label) override { _info.endFunc(&label, _info.endNum); }

  SimpleScrollNumberInfo _info;
  Numbers _numbers;
  float _rowHeight;
  Ref<Node> _column;
};

}  // namespace

Ref<Action> ScrollNumberAction(const ScrollNumberInfo& info) {
  auto roll = make<ScrollingNumber>(info);
  return act::sequence({act::call([roll] { roll->next(); })});
}

Ref<Action> SimpleScrollNumberAction(const SimpleScrollNumberInfo& info) {
  auto roll = make<NumberColumn>(info);
  return act::sequence({act::call([roll] { roll->run(); })});
}

Ref<Action> NumScrollAction(const NumScrollInfo& info, Callback<void()> endFunc) {
  // Writes into the node that runs the action, which must therefore be a `Text`. From 10 to 20, a
  // quarter of the way gives 12.5 and shows 13.
  auto count = [info](Node& node, float progress) {
    auto& label = static_cast<Text&>(node);
    auto between = [progress](auto from, auto to) { return double(from) + double(to - from) * progress; };
    label.setString(StringFormat("{}", std::llround(between(info.startNum, info.endNum))));
    if (info.oldSize > 0 && info.newSize > 0)
      label.setFontSize(static_cast<float>(between(info.oldSize, info.newSize)));
  };
  return act::sequence({act::tween(info.duration, count), act::call(std::move(endFunc))});
}
