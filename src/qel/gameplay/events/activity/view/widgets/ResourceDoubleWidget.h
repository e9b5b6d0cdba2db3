#pragma once

#include "qel/assets/widgets/BaseWidget.h"

enum class ResourceDoubleIconType { kYellow = 1, kRed = 2 };

// The look of a double-drop badge.
class ResourceDoubleIcon : public Node {
 public:
  ResourceDoubleIcon(std::string_view picture, ResourceDoubleIconType type);
  // {`rate`}
  void refresh(const Value& info);

 private:
  ResourceDoubleIconType _type;
};

// The badge at the upper right corner of a stage's entry while its drops are multiplied. It goes with its view:
//
//   ResourceDoubleWidget::addTo(ResourceDoubleWidget::createTitleIcon(), button, whileAlive([this] {
//     return _activitySystem->getResourceDoubleActivitySystem()->getDoubleResConfigByEvn({"NORMAL"});
//   }));
class ResourceDoubleWidget : public BaseWidget {
 public:
  // Otherwise it asks again with the red points.
  enum class Refresh { kAuto, kByHand };

  ResourceDoubleWidget(const Ref<ResourceDoubleIcon>& view, Callback<Value()> getConfig);
  static ResourceDoubleWidget* addTo(const Ref<ResourceDoubleIcon>& view, Node* parent, Callback<Value()> getConfig,
                                     Refresh refresh = Refresh::kAuto);

  // A ribbon, and a speech bubble.
  static Ref<ResourceDoubleIcon> createTitleIcon(const Value& info = {},
                                                 ResourceDoubleIconType type = ResourceDoubleIconType::kYellow);
  static Ref<ResourceDoubleIcon> createTipTitleIcon(const Value& info = {},
                                                    ResourceDoubleIconType type = ResourceDoubleIconType::kYellow);

  void refresh();

 private:
  Callback<Value()> _getConfig;
};
