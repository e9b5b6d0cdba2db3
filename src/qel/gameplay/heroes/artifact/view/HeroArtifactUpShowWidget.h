#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ArtifactSystem;
class BasisArtifact;

// A card over another screen: a hero's artifact, what its stages give, and a button that leads to the heroines'
// screens. A tap beside the card hides it.
class HeroArtifactUpShowWidget : public BaseWidget {
 public:
  HeroArtifactUpShowWidget(Node* node, const Options& = {}) : BaseWidget(node) {}
  static Ref<Node> createWidgetNode();

  // Opens the card. `hero` is {`heroId`}.
  void refreshView(const Value& hero);
  using BaseWidget::refreshView;

 protected:
  void userInject() override;

 private:
  void showArtifact(const BasisArtifact& artifact);
  void hide() { setVisible(false); }

  Inject<ArtifactSystem> _artifactSystem{this};
};
