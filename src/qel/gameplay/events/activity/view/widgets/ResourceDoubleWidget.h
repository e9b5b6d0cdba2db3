#pragma once

#include "qel/assets/widgets/BaseWidget.h"

enum class ResourceDoubleIconType { kYellow = 1, kRed = 2 };

// The picture of the badge for multiplied drops. `ResourceDoubleWidget` shows and hides it.
class ResourceDoubleIcon : public Node {
 public:
  ResourceDoubleIcon(std::string_view picture, ResourceDoubleIconType type);
  // Shows the factor. `info` is {`rate`}.
  void refresh(const Value& info);

 private:
  ResourceDoubleIconType _type;
};

// The badge that a stage's tab or title shows while the stage's drops are multiplied. `addTo` centres it on the upper
// right corner of `parent`:
//
//   ResourceDoubleWidget::addTo(ResourceDoubleWidget::createTitleIcon(), button, whileAlive([this] {
//     return _activitySystem->getResourceDoubleActivitySystem()->getDoubleResConfigByEvn({"NORMAL"});
//   }));
class ResourceDoubleWidget : public BaseWidget {
 public:
  // With `kAuto` the badge is updated together with the red points, with `kByHand` only by `refresh`.
  enum class Refresh { kAuto, kByHand };

  ResourceDoubleWidget(const Ref<ResourceDoubleIcon>& view, Callback<Value()> getConfig);
  static ResourceDoubleWidget* addTo(const Ref<ResourceDoubleIcon>& view, Node* parent, Callback<Value()> getConfig,
                                     Refresh refresh = Refresh::kAuto);

  // Return the two forms of the badge: a ribbon, and a speech bubble.
  static Ref<ResourceDoubleIcon> createTitleIcon(const Value& info = {},
                                                 ResourceDoubleIconType type = ResourceDoubleIconType::kYellow);
  static Ref<ResourceDoubleIcon> createTipTitleIcon(const Value& info = {},
                                                    ResourceDoubleIconType type = ResourceDoubleIconType::kYellow);

  void refresh();

 private:
  Callback<Value()> _getConfig;
};
