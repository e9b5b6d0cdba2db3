#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class BasisArtifact;
class BasisArtifactPoint;
class IconWidget;
class TextFloatWidget;

// An artifact's points as stars around its keepsake, one of them marked. The slots are the layout's "slot1" and on.
class ArtifactRingWidget : public BaseWidget {
 public:
  struct Options {
    // The point is null for an empty slot.
    Callback<void(Node* slot, const BasisArtifactPoint* point, TouchEventType type)> onTouch;
  };
  ArtifactRingWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}
  ~ArtifactRingWidget() override;

  // With animation, points that are new or have risen flash.
  void refreshPointListPanel(const BasisArtifact& artifact, bool isAnimated);

  // Empty for none.
  const std::string& getSelectedPointId() const { return _selectedId; }
  void select(const std::string& pointId);
  // The point of the lowest filled slot.
  void refreshClickPointId();
  void refreshSelectImg();
  // What the point's last level has brought floats up from the marked slot.
  void showGains(const BasisArtifactPoint& point);

 protected:
  void userInject() override;

 private:
  struct Slot {
    Node* node = nullptr;
    Ref<BasisArtifactPoint> point;
    IconWidget *icon = nullptr, *emptyIcon = nullptr;
    int shownLevel = -1;
  };
  void showPoint(Slot& slot, const BasisArtifact& artifact, bool isAnimated);
  void showEmpty(Slot& slot);

  Options _options;
  std::vector<Slot> _slots;
  std::string _selectedId;
  TextFloatWidget* _gains = nullptr;
};
