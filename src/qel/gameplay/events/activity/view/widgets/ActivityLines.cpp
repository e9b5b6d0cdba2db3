/*
 * Builds a line from one shared layout and fills it with an event's period, countdown or
 * description. The constructor loads the line and keeps plain pointers into it, which rely on the
 * node that holds the line. Each setter calls `showTitle` first, since the text's place depends on
 * where the title ends.
 */
#include "qel/gameplay/events/activity/view/widgets/ActivityLines.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/utils/ShownDate.h"

namespace {

constexpr float kLineIconWidth = 30, kLineGap = 10;
// An event that runs longer than this counts as permanent, and its end isn't shown.
constexpr int64_t kLastingMs = int64_t{1000} * 86400 * 1000;

}  // namespace

ActivityLineWidget::ActivityLineWidget(Node* node, const Options&) : BaseWidget(node) {
  const Ref<Node> line = Layouts::load("asset/ui/activity/line");
  line->setPosition(0, node->getHeight());
  node->addChild(line);
  _line = line.get();
  _text = line->child<Text>("txt_text");
}

float ActivityLineWidget::getTitleRightMargin() const {
  return _line->child("txt_title")->getBoundingBox().right() + kLineGap;
}

void ActivityLineWidget::showTitle(std::string_view title, std::string_view icon, std::optional<Color> color) {
  auto* picture = _line->child<Image>("icon");
  picture->setVisible(!icon.empty());
  if (!icon.empty()) picture->setPicture(icon);
  _line->setText("txt_title", title);
  _line->child("txt_title")->setPosition(icon.empty() ? 0 : kLineIconWidth, 0);
  // The title is filled and moved before the text, whose x is measured from it: a title that ends
  // at 110 puts the text at 120.
  _text->setPosition(getTitleRightMargin(), 0);
  if (color) _text->setTextColor(*color);
}

void ActivityTimeWidget::setTime(const Time& time) {
  showTitle(time.title, time.icon, time.color);
  // The whole run counts here, not what is left of it. A run of exactly 1000 days still shows both
  // dates.
  const bool isLasting = time.endTime - time.startTime > kLastingMs;
  _text->setString(isLasting
                       ? Strings::get("Activity_Lasting")
                       : describeDayAndTime(time.startTime / 1000) + " - " + describeDayAndTime(time.endTime / 1000));
}

void ActivityCountdownWidget::setTime(const Time& time) {
  showTitle(time.title, time.icon, time.color);
  if (time.notOutLine) {
    TextLook look = _text->getLook();
    look.outline.reset();
    _text->setLook(look);
  }
  const BaseActivity* activity = _activitySystem->getActivityById(time.activityId);
  // The time left decides here, and it is tested only when `setTime` is called.
  _line->setVisible(_activitySystem->getActivityRemainTime(time.activityId) < kLastingMs);
  // Without an event the end is 0; otherwise its milliseconds become seconds.
  Countdown::start(_text, {.endsAt = activity ? activity->getEndTime() / 1000 : 0});
}

void ActivityDescWidget::setDesc(const Desc& desc) {
  showTitle(desc.title, "", {});
  // In a node 600 wide, a text that begins at 120 wraps at 480.
  _text->setTextArea({getView()->getWidth() - getTitleRightMargin(), 0});
  _text->setString(desc.isReset ? desc.desc + "\n" + Strings::get("Activity_DailyReset") : desc.desc);
}
