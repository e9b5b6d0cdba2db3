#include "qel/battle/view/field/BuffRow.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/field/BattleRoleModel.h"

namespace {

constexpr size_t kMost = 5;
constexpr float kSize = 18, kStep = 19;
constexpr int64_t kClockStepMs = 250;
constexpr const char* kOtherIcon = "buff_arrow_up_blue.png";

}  // namespace

void BuffRow::refresh(int64_t logicTime) {
  std::vector<std::string> displays;
  for (const BattleRoleModel::Buff& buff : _model.getBuffs())
    for (const std::string& display : buff.displays)
      if (displays.size() < kMost && std::find(displays.begin(), displays.end(), display) == displays.end())
        displays.push_back(display);
  if (std::ranges::equal(displays, _icons, {}, {}, &Icon::display)) return;

  const std::vector<Icon> before = std::exchange(_icons, {});
  removeAllChildren();
  for (const std::string& display : displays) {
    const auto known = std::ranges::find(before, display, &Icon::display);
    const bool isNew = known == before.end();
    addIcon(display, _icons.size(), isNew ? logicTime : known->since, isNew);
  }
  _shownTime = 0;
  showTime(logicTime);
}

void BuffRow::addIcon(const std::string& display, size_t place, int64_t since, bool isNew) {
  const std::string_view picture = ConfigReader::getDataByNameIdAndKey("BattleBuff", display, "Icon").text();
  const std::string_view name = picture.empty() ? kOtherIcon : picture;
  auto icon = make<Image>(name);
  icon->setContentSize({kSize, kSize});
  icon->setBrightness(0.4f);
  icon->setPosition(kSize / 2 + kStep * static_cast<float>(place), 0);
  auto clock = make<RadialImage>(name);
  clock->setContentSize({kSize, kSize});
  clock->setPosition(icon->getPosition());
  addChild(icon);
  addChild(clock);
  _icons.push_back({display, clock, since});
  if (!isNew) return;
  clock->setScale(0.2f);
  clock->runAction(_context->pace(act::easeBackOut(act::scaleTo(0.25f, 1))));
}

void BuffRow::showTime(int64_t logicTime) {
  if (_shownTime && logicTime - _shownTime < kClockStepMs) return;
  _shownTime = logicTime;
  for (const Icon& icon : _icons) {
    const std::optional<int64_t> end = _model.getMaxEndTimeByDisplay(icon.display);
    if (!end || *end <= icon.since) continue;
    const double left = static_cast<double>(*end - logicTime) / static_cast<double>(*end - icon.since);
    icon.clock->setPercent(static_cast<float>(std::clamp(left, 0.0, 1.0) * 100));
  }
}
