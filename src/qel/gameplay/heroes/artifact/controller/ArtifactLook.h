#pragma once

#include <string_view>

class Node;
class Text;

// How the heroines' screens show photos and labels, and how parts of them appear. `ArtifactSystem` inherits these
// functions.
class ArtifactLook {
 public:
  // Puts a photo into the panel in place of the old one, scaled so that it covers the panel. The panel should clip what
  // lies outside. For a locked photo, or one without a file, the default picture is shown.
  static void addPhotoFitToFill(Node* panel, std::string_view picture, std::string_view defaultPicture,
                                bool isUnlocked);

  static void setKidGradeTextEffect(Text* label);
  static void setKidCollegeTextEffect(Text* label);

  // Animate how a node appears: the first function moves it up from below, the second fades it in.
  static void createBottomMoveAction(Node* node);
  static void createFadeInAction(Node* node);
};
