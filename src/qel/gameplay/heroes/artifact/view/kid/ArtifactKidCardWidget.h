#pragma once

#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidWidgets.h"

class ArtifactKid;
class Text;

// A kid as a tall card. While its skill button is held, it shows what the kid gives.
class ArtifactKidCardWidget : public KidPieceHolder<BaseWidget> {
 public:
  struct Options {
    Callback<void(const std::string& kidUid)> onClick;
  };
  ArtifactKidCardWidget(Node* node, Options options);
  ~ArtifactKidCardWidget() override;
  static Ref<Node> createWidgetNode();

  void setupData(const Ref<ArtifactKid>& kid, std::string_view selTag);
  void refreshView() override;
  // Marks the card as chosen if `selTag` is the uid of its kid.
  void setSelected(std::string_view selTag);
  Node* getGradePanel() { return child("grade"); }
  Text* getCollegeLabel();
  void fillSkillPanel();

 protected:
  void userInject() override;

 private:
  void onTouchSkill(Node*, TouchEventType type);
  void showMarks();

  Options _options;
  Ref<ArtifactKid> _kid;
  ArtifactKidRoleWidget* _role = nullptr;
  ArtifactKidNameWidget* _namePlate = nullptr;
};
