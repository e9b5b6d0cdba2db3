#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class BasisArtifact;
class BasisArtifactPoint;
class IconWidget;
class TextFloatWidget;

// An artifact's points as stars around its keepsake, one of them marked. The layout has a node for each: "slot1",
// "slot2" and so on.
class ArtifactRingWidget : public BaseWidget {
 public:
  struct Options {
    // `point` is null if the slot is empty.
    Callback<void(Node* slot, const BasisArtifactPoint* point, TouchEventType type)> onTouch;
  };
  ArtifactRingWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}
  ~ArtifactRingWidget() override;

  // Shows the artifact's points. With `isAnimated`, points that are new or have risen flash.
  void refreshPointListPanel(const BasisArtifact& artifact, bool isAnimated);

  // The id of the marked point, or "" if there is none.
  const std::string& getSelectedPointId() const { return _selectedId; }
  void select(const std::string& pointId);
  // Marks the point in the first slot that isn't empty.
  void refreshClickPointId();
  void refreshSelectImg();
  // Shows what the point's last level has added, by texts that float up from the marked slot.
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
