#pragma once

#include <string_view>

class Node;
class Text;

// Touches of style that the heroines' screens share. Reach them through the System:
// `ArtifactSystem::addPhotoFitToFill(panel, picture, fallback, true)`.
class ArtifactLook {
 public:
  // In place of the photo that is there, covering the panel, which should clip. A locked photo, or one without a file,
  // shows the default picture.
  static void addPhotoFitToFill(Node* panel, std::string_view picture, std::string_view defaultPicture,
                                bool isUnlocked);

  static void setKidGradeTextEffect(Text* label);
  static void setKidCollegeTextEffect(Text* label);

  // Entrances: up from below, and out of nothing.
  static void createBottomMoveAction(Node* node);
  static void createFadeInAction(Node* node);
};
