#pragma once

#include "engine/widgets/Layouts.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactPoint.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"

// The small tip beside a point while a finger rests on it: the point's name, its level, and what it gives.
class ArtifactPointWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode() { return Layouts::load("asset/ui/artifact/point_widget.csb"); }

  using BaseWidget::refreshView;
  void refreshView(const BasisArtifactPoint& point) {
    setText("txt_name", point.getName());
    setText("txt_level",
            Strings::get("Artifact_Text79", {{"num1", point.getShowLevel()}, {"num2", point.getMaxLevel()}}));
    setText("txt_effect", ArtifactParts::describeEffect(point.getAttrEffectIdByStage(), point.getShowLevel()));
  }
};
