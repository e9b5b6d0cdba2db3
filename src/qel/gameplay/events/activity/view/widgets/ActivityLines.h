#pragma once

#include <optional>
#include <string>

#include "qel/assets/widgets/BaseWidget.h"

class ActivitySystem;
class Text;

// Base of the lines at the head of an event's page. Each line fills an empty node, from its upper left corner on.
class ActivityLineWidget : public BaseWidget {
 public:
  explicit ActivityLineWidget(Node* node, const Options& = {});
  // Returns the x at which the text begins, after the title.
  float getTitleRightMargin() const;

 protected:
  void showTitle(std::string_view title, std::string_view icon, std::optional<Color> color);
  Node* _line;
  Text* _text;
};

// The line that says from when to when the event runs.
class ActivityTimeWidget : public ActivityLineWidget {
 public:
  struct Time {
    std::string icon;
    // Milliseconds of the server's clock.
    int64_t startTime = 0, endTime = 0;
    std::string title;
    std::optional<Color> color;
  };
  using ActivityLineWidget::ActivityLineWidget;
  void setTime(const Time& time);
};

// The line that counts down to the event's end.
class ActivityCountdownWidget : public ActivityLineWidget {
 public:
  struct Time {
    std::string icon;
    bool notOutLine = false;
    std::string activityId, title;
    std::optional<Color> color;
  };
  using ActivityLineWidget::ActivityLineWidget;
  void setTime(const Time& time);

 private:
  Inject<ActivitySystem> _activitySystem{this};
};

// The line that describes the event, wrapped to the node's width.
class ActivityDescWidget : public ActivityLineWidget {
 public:
  struct Desc {
    std::string desc;
    bool isReset = false;
    std::string title;
  };
  using ActivityLineWidget::ActivityLineWidget;
  void setDesc(const Desc& desc);
  Text* getDescText() const { return _text; }
};
