#pragma once

#include <optional>
#include <string>

#include "qel/assets/widgets/BaseWidget.h"

class ActivitySystem;
class Text;

// The lines at the head of an event's page. Each stands on an empty node, whose position is the line's upper left.
class ActivityLineWidget : public BaseWidget {
 public:
  explicit ActivityLineWidget(Node* node, const Options& = {});
  // Where the title ends, and the text begins.
  float getTitleRightMargin() const;

 protected:
  void showTitle(std::string_view title, std::string_view icon, std::optional<Color> color);
  Node* _line;
  Text* _text;
};

// From when to when.
class ActivityTimeWidget : public ActivityLineWidget {
 public:
  struct Time {
    std::string icon;
    // Server milliseconds.
    int64_t startTime = 0, endTime = 0;
    std::string title;
    std::optional<Color> color;
  };
  using ActivityLineWidget::ActivityLineWidget;
  void setTime(const Time& time);
};

// How long still.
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

// What it is about, wrapped to the node's width.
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
